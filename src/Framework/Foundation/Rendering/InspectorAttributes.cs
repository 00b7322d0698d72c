namespace Orvel.Attributes;

// Notes on authored fields for the tools that show them; the program itself doesn't read them.

/// <summary>The field holds bits of an enumeration.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class BitmaskAttribute(Type propertyType) : Attribute
{
    public readonly Type PropertyType = propertyType;
}

/// <summary>The field isn't shown.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class OrvelHideInEditorAttribute : Attribute;

/// <summary>Whether the field is shown depends on another field.</summary>
[AttributeUsage(AttributeTargets.Field)]
public class ConditionalAttribute : Attribute
{
    public readonly string ConditionalFieldName;
    public readonly bool IsInverted;

    public ConditionalAttribute(string conditionalFieldName, bool isInverted)
    {
        ArgumentNullException.ThrowIfNull(conditionalFieldName);
        ConditionalFieldName = conditionalFieldName;
        IsInverted = isInverted;
    }
}

/// <summary>The field is hidden while the other one is set.</summary>
public sealed class ConditionalHideAttribute(string conditionalFieldName) : ConditionalAttribute(conditionalFieldName, true);

/// <summary>The field is shown while the other one is set.</summary>
public sealed class ConditionalShowAttribute(string conditionalFieldName) : ConditionalAttribute(conditionalFieldName, false);

/// <summary>The field is shown under another name.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class DisplayNameAttribute(string displayName) : Attribute
{
    public readonly string DisplayName = displayName;
}

/// <summary>The field takes no number below zero.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class NonNegativeAttribute : Attribute;

/// <summary>The field is shown but can't be changed.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class ReadOnlyAttribute : Attribute;
