namespace Orvel.Racing.Payoff;

/// <summary>Marks an authored field that holds the name of a pack's item.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class PackDefinitionItemAttribute(
    string pack, PackDefinitionItemAttribute.PackDefinitionAffectedAttribute attributeType = default) : Attribute
{
    /// <summary>Whether the pack is given by its name, or by the field that holds its name.</summary>
    public enum PackDefinitionAffectedAttribute
    {
        PackName = 0,
        VariableName = 1,
    }

    public string Pack { get; } = pack;

    public PackDefinitionAffectedAttribute AttributeType { get; } = attributeType;
}
