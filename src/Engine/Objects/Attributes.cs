namespace Orvel.Engine;

/// <summary>
/// The field's value goes into copies of its object. References inside the copied tree point into the copy; all else is shared.
/// The class must be partial: the code that copies is generated.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Event | AttributeTargets.Property)]
public sealed class CopiedAttribute : Attribute;

/// <summary>
/// A partial event whose handlers are held once, however often they are added. Its class raises or clears it by the field behind it, named
/// <c>m_</c> and the event's name.
/// </summary>
[AttributeUsage(AttributeTargets.Event)]
public sealed class UniqueListenersAttribute : Attribute;

/// <summary>
/// A plain class whose instances belong to one owner: a copy of the owner gets a copy of the record, with all its fields.
/// Structs need the mark only when they hold references into a tree. The type must be partial.
/// </summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Struct)]
public sealed class RecordAttribute : Attribute;

/// <summary>What every <see cref="RecordAttribute"/> type can do; the generated part brings it.</summary>
public interface IRecord
{
    /// <summary>Called on a fresh copy whose fields still lead to the source's things: puts their copies in place.</summary>
    void TakeReferences(CloneMap map);
}

/// <summary>The place of a type in frame calls and app notices: lower ranks come first, 0 is usual.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class FrameRankAttribute(int rank) : Attribute
{
    public int Rank { get; } = rank;
}

/// <summary>Adding the component first adds the one it needs, when the object lacks it.</summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true)]
public sealed class NeedsAttribute(Type component) : Attribute
{
    public Type Component { get; } = component;
}
