namespace Orvel.Racing.Debug;

/// <summary>Marks what a <see cref="BoxColliderCaster"/> is meant to meet.</summary>
public sealed class BoxColliderCastReceiver : Component;
