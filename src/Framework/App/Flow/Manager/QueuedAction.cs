namespace Orvel.Flow;

/// <summary>An action that waits until the change under way is done.</summary>
/// <param name="Action">Triggers it again.</param>
/// <param name="ViewNode">The screen to which it belongs: it runs only there. Null for an action that can run on the next screen, whichever that is.</param>
internal sealed record QueuedAction(Action Action, ViewNode? ViewNode);
