namespace Orvel.Flow;

/// <summary>What the flow tables say: the screens and the actions that hold on all of them, by their keys.</summary>
public sealed class FlowManagerXMLData
{
    public Dictionary<string, ViewNode> Views { get; } = new(StringComparer.Ordinal);

    public Dictionary<string, ActionNode> FlowActions { get; } = new(StringComparer.Ordinal);

    /// <summary>False when a table could not be read, so that its screens and actions are missing.</summary>
    public bool IsComplete { get; internal set; } = true;
}
