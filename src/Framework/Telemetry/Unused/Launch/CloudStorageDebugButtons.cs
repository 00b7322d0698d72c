namespace Orvel.Analytics;

/// <summary>Marks the object that holds a tester's buttons for the cloud storage; it does nothing itself.</summary>
public sealed class CloudStorageDebugButtons : Component;
