namespace Orvel.Racing.Core;

/// <summary>The builder counted anew how many pieces lie on supercharged tiles.</summary>
public sealed class SuperchargedCellUsedGameEvent(int superchargedCellUsed) : BaseGameEvent
{
    public int SuperchargedCellUsed { get; } = superchargedCellUsed;
}
