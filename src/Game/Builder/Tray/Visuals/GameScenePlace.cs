using Orvel.Flow;

namespace Orvel.Racing.Builder;

/// <summary>Cars sit a little lower in the builder's tray than wherever else their pictures are shown.</summary>
internal static class GameScenePlace
{
    public static bool IsCurrent => !FlowManager.IsInstanceNull && FlowManager.Instance.CurrentView is GameSceneView;
}
