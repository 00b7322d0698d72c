namespace Orvel.Racing.Debug;

/// <summary>Marks an object for a developer's tools for the rewards; it does nothing itself.</summary>
public sealed class ProgressionDebugger : Component;
