using Orvel.Flow;

namespace Orvel.Racing.VehicleSelection;

/// <summary>What the parts of the choice of cars ask about the screen that they are on.</summary>
public static class SelectionScreen
{
    /// <summary>Seconds of a fade, unless another time is asked for.</summary>
    public const float FadeSeconds = 0.5f;

    public static bool IsForTwo => CurrentView is MultiplayerVehicleSelectionView;

    public static bool IsForOne => CurrentView is VehicleSelectionView and not MultiplayerVehicleSelectionView;

    /// <summary>The first track is built and waits for its first race: nothing but the way on shall be tried.</summary>
    public static bool IsBeforeFirstRace => GameStatus.Instance.FTUXController.FTUXBetweenFirstBuildAndFirstRace;

    private static View? CurrentView => FlowManager.IsInstanceNull ? null : FlowManager.Instance.CurrentView;

    /// <summary>The layer that a player's camera sees.</summary>
    public static int LayerOf(ePlayerID player) =>
        !IsForTwo ? GameConstants.LayerInfo.Layers.UI_LAYER
        : player == ePlayerID.PLAYER_TWO ? GameConstants.LayerInfo.Layers.RACE_CAM_2_LAYER
        : GameConstants.LayerInfo.Layers.RACE_CAM_LAYER;

    /// <summary>Fades out from 1, or in from 0; −1 seconds stand for the usual time.</summary>
    internal static Tween Fade(float target, float seconds, Action<float> set) =>
        Tweens.Value(target == 0f ? 1f : 0f, target, seconds < 0f ? FadeSeconds : seconds, set);
}
