namespace Orvel.Racing.Core;

public static class StageHelper
{
    /// <summary>Returns a game scene's accessor with the same references, whatever the type of the original.</summary>
    public static StageElementsAccessor? Clone(StageElementsAccessor? accessor)
    {
        if (accessor is null) return null;
        var copy = new GameSceneStageElementsAccessor();
        foreach (var element in typeof(StageElementsAccessor).GetProperties())
            if (element.CanWrite) element.SetValue(copy, element.GetValue(accessor));
        return copy;
    }
}
