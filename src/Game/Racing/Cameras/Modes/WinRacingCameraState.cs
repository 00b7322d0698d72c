namespace Orvel.Racing.Races;

/// <summary>The last view of a race: it swings round the car, opens wide and fades.</summary>
public sealed partial class WinRacingCameraState : CinematicCameraState
{
    public const float END_FOV = 170f;

    private const float LoopingTime = 1.5f;
    private const float OpenTime = 0.75f;

    // A car that leans further is on a steep hill or in a loop, where there is no room behind it.
    private const float Upright = 0.93f;

    private const string NoAnchor = "Cannot find {0} HologramLapCountComponent.WinCamAnchor. Winning camera will not look good";

    /// <summary>Seconds for which the finish is shown before the view opens and fades.</summary>
    [Copied] public float m_HoldTime;

    /// <summary>
    /// In place of <see cref="CinematicCameraState.m_StartAngle"/> where the car has only just left a loop, whose road stands behind it.
    /// </summary>
    [Copied] public float m_StartAngleAfterLoops;

    /// <summary>Tiles by which it looks over a hill that ends at the line.</summary>
    [Copied] public float m_OverHilltops = 0.2f;

    private Tween _opening;
    private float _lift;

    private bool IsLooping => Elements.RaceConfigurationManager.IsTrackLooping;

    public override void Initialize(MachineContext context)
    {
        base.Initialize(context);
        var line = IsLooping ? Elements.GridObjectManager.GetStartPiece() : Elements.GridObjectManager.GetFinishLine();
        var anchor = line?.GetGridObjectComponent<HologramLapCountComponent>()?.WinCamAnchor;
        if (anchor.Exists()) StandAt(anchor);
        else RORadarev.LogWarning(GameConstants.GRID_VUDIROR_TAG, string.Format(NoAnchor, IsLooping ? "Race Start piece" : "Finish Line"));
    }

    public override void StartState()
    {
        base.StartState();
        Orbit?.Enabled = true;
        if (CurrentRacingCameraContext is { IsLeavingLoop: true }) Orbit?.AxisValue = m_StartAngleAfterLoops;
        LookOverHilltops();
        _opening.Kill();
        _opening = Tweens.After(m_HoldTime, OpenAndFade).Of(this);
    }

    public override void UpdateState(float deltaTime)
    {
        base.UpdateState(deltaTime);
        if (FollowTarget.Up.Y < Upright) Orbit?.Enabled = false;
    }

    public override void CleanUp()
    {
        base.CleanUp();
        _opening.Kill();
    }

    // The speed has no say in it any more.
    protected override void UpdateFOV()
    {
    }

    // Behind a car that has just come down a hill or a bridge, the usual place of the eye is within it.
    private void LookOverHilltops()
    {
        if (Orbit is null || CurrentRacingCameraContext is not { } context) return;
        var usual = Orbit.FollowOffset.Y - _lift;
        var needed = context.Trail.HeightToSee(FollowTarget, -Orbit.FollowOffset.Z) + m_OverHilltops - FollowTarget.Position.Y;
        _lift = context.IsLeavingLoop ? 0f : MathF.Max(needed - usual, 0f);
        Orbit.FollowOffset.Y = usual + _lift;
    }

    private void OpenAndFade()
    {
        PlayerVehicle.Race()?.FadeCameras(false, Color.Black);
        _opening =
            Tweens.Value(m_VirtualCamera, m_VirtualCamera.FieldOfView, END_FOV,
                IsLooping ? LoopingTime : OpenTime, static (camera, now) => camera.FieldOfView = now);
    }
}
