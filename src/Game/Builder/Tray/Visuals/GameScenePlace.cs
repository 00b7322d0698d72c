using Orvel.Flow;

namespace Orvel.Racing.Builder;

/// <summary>Tells whether the stage is the screen in front, with no popup over it.</summary>
internal static class GameScenePlace
{
    public static bool IsCurrent => !FlowManager.IsInstanceNull && FlowManager.Instance.CurrentView is GameSceneView;
}
