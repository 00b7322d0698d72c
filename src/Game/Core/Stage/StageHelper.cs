namespace Orvel.Racing.Core;

public static class StageHelper
{
    /// <summary>A game scene's accessor with the same references, whatever the kind of the source.</summary>
    public static StageElementsAccessor? Clone(StageElementsAccessor? accessor)
    {
        if (accessor is null) return null;
        var copy = new GameSceneStageElementsAccessor();
        copy.TakeElementsOf(accessor);
        return copy;
    }
}
