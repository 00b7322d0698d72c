namespace Orvel.Analytics;

/// <summary>An event that waits until somebody can take it.</summary>
public readonly record struct QueuedEvent(string EventName, Dictionary<string, string?>? Parameters);
