namespace Orvel.Flow;

/// <summary>An action that waits until the change under way is done.</summary>
/// <param name="Action">Triggers it again.</param>
/// <param name="ViewNode">The screen to which it belongs: it runs only there. Null for one that can run on whichever screen comes next.</param>
internal sealed record QueuedAction(Action Action, ViewNode? ViewNode);
