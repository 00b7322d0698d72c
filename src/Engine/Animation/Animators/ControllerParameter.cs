namespace Orvel.Engine;

public enum ParameterKind
{
    Float = 1,
    Int = 3,
    Bool = 4,

    /// <summary>Set once and used up by the first transition that waits for it.</summary>
    Trigger = 9,
}

/// <summary>A value by which code steers an animator.</summary>
public sealed record ControllerParameter(string Name, ParameterKind Kind, float Default)
{
    public int Hash { get; } = Animator.Hash(Name);
}
