namespace Orvel.Racing.Payoff;

/// <summary>Marks an authored field that holds a pack's name.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class PackDefinitionPackAttribute : Attribute;
