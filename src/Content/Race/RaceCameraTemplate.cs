namespace Orvel.Content.Race;

/// <summary>A child's camera and its modes. Distances are tiles behind and above the car's middle.</summary>
internal static class RaceCameraTemplate
{
    // Seconds in which a camera catches up: to the side, upwards, forward.
    private static readonly Vector3 s_tight = new(0.3f, 0.15f, 0.15f), s_loose = new(0.4f, 0.4f, 0.25f);

    public static SceneObject Build()
    {
        var home = new SceneObject("RaceCamera");
        var controller = home.Add<RacingModeCameraController>();
        AddLens(controller, new SceneObject("Lens", home.Transform));
        controller.m_ShakeSources = [AddShake(home, RacingModeCameraController.SHAKE_LAYERS[0]), AddShake(home, RacingModeCameraController.SHAKE_LAYERS[1])];
        var modes = controller.m_RacingCameraContext = home.Add<RacingCameraContext>();
        (modes.m_UseEngineUpdate, modes.m_StartMachineOnInitialize, modes.m_SpeedBasedFOV) = (false, false, new Vector2(66f, 56f));
        AddDriving(modes);
        AddFlying(modes);
        AddShots(modes);
        LensEffects.AddTo(controller);
        return home;
    }

    private static void AddDriving(RacingCameraContext modes)
    {
        var normal = AddMode<NormalRacingCameraState>(modes, eRacingCameraMode.NORMAL_RACING, Following(modes, 1.6f, 0.78f, s_tight));
        (normal.m_LookAheadTime, normal.m_ResetCamera) = (0.26f, Following(modes, 1.6f, 0.78f, Vector3.Zero));

        // Its view first narrows to 20 degrees, which must still hold the car; and it ends wide open, where it stays.
        var blast = AddMode<SpeedBoostCameraState>(modes, eRacingCameraMode.SPEED_BOOST, Following(modes, 1.3f, 0.7f, s_tight));
        (blast.m_LookAheadTime, blast.m_OverrideFOV, blast.m_SpeedBasedFOV, blast.m_VirtualCamera.BlendTime) = (0.1f, true, new Vector2(80f), 0.5f);

        AddMode<JumpAnticipationRacingCameraState>(modes, eRacingCameraMode.JUMP_ANTICIPATION, Following(modes, 1.8f, 0.75f, s_loose)).m_LookAheadTime = 0.3f;
    }

    private static void AddFlying(RacingCameraContext modes)
    {
        AddMode<JumpRacingCameraState>(modes, eRacingCameraMode.JUMP, Level(Following(modes, 2f, 1f, s_loose))).m_DoubleJumpCam = Level(Following(modes, 2.5f, 1.3f, s_loose));
        AddMode<AirbornRacingCameraState>(modes, eRacingCameraMode.AIRBORN, Level(Following(modes, 1.9f, 0.95f, s_loose))).m_VerticalDampening = 0.5f;
        var bounce = AddMode<BounceRacingCameraState>(modes, eRacingCameraMode.BOUNCE, Standing(modes));
        (bounce.m_DeltaDistanceZ, bounce.m_DeltaDistanceY) = (2.5f, 1.2f);
    }

    private static void AddShots(RacingCameraContext modes)
    {
        var intro = AddMode<IntroRacingCameraState>(modes, eRacingCameraMode.INTRO, Standing(modes));
        (intro.m_VirtualCamera.BlendTime, intro.m_OverrideFOV, intro.m_SpeedBasedFOV) = (0f, true, new Vector2(50f));
        AddMode<WarpToStartCameraState>(modes, eRacingCameraMode.WARP_TO_START, Level(Standing(modes)));

        // Its view opens to 170 degrees, so it comes close.
        var win = AddMode<WinRacingCameraState>(modes, eRacingCameraMode.WIN, Level(Standing(modes)));
        var orbit = win.m_VirtualCamera.SceneObject.Add<RigOrbit>();
        (orbit.FollowOffset, orbit.Damping, orbit.TurnDamping) = (new Vector3(0f, 0.35f, -0.7f), Vector3.Zero, 0f);
        (win.m_StartAngle, win.m_RotationSpeed, win.m_VirtualCamera.FieldOfView) = (20f, 110f, 30f);
    }

    private static void AddLens(RacingModeCameraController controller, SceneObject lens)
    {
        var camera = controller.m_MainCamera = lens.Add<Camera>();
        (camera.Clear, camera.CullingMask, camera.Near, camera.Far) = (CameraClear.Depth, Layers.Mask("Default", "NoBloom"), 0.1f, 120f);
        (camera.Depth, camera.Enabled) = (1f, false);
        (controller.m_RigDriver = lens.Add<RigDriver>()).BlendTime = 0.5f;
        (controller.m_PostProcessCamera, controller.m_AudioListener) = (lens.Add<PostProcessCamera>(), lens.Add<AudioListener>());
        var flash = controller.m_MultiplyEffect = lens.Add<MultiplyPostProcess>();
        (flash.m_Camera, flash.m_Material) = (controller.m_PostProcessCamera, new Material(Shader.Find("Engine/ImageMultiply")!) { Color = Palette.Sky });
    }

    private static ShakeSource AddShake(SceneObject home, int channel)
    {
        var source = home.Add<ShakeSource>();
        (source.Channel, source.DefaultVelocity, source.DecayTime) = (channel, new Vector3(3f, -5f, 0f), 0.15f);
        return source;
    }

    private static T AddMode<T>(RacingCameraContext modes, eRacingCameraMode id, VirtualCamera camera) where T : RacingCameraState, new()
    {
        var mode = new SceneObject(id, modes.Transform).Add<T>();
        var listener = camera.SceneObject.Add<ShakeListener>();
        listener.Gain = 0.003f;
        (mode.m_RacingCameraMode, mode.m_VirtualCamera, mode.m_ShakeListeners) = (id, camera, [listener]);
        mode.m_CameraOffsetExtension = camera.SceneObject.Add<OVCameraOffsetExtension>();
        modes.m_States.Add(mode);
        return mode;
    }

    private static VirtualCamera Standing(RacingCameraContext modes)
    {
        var camera = new SceneObject("View", modes.Transform).Add<VirtualCamera>();
        camera.StandbyUpdate = StandbyUpdate.Never;
        return camera;
    }

    private static VirtualCamera Following(RacingCameraContext modes, float behind, float above, Vector3 damping)
    {
        var camera = Standing(modes);
        var follow = camera.SceneObject.Add<RigFollow>();
        (follow.FollowOffset, follow.Binding, follow.Damping, follow.TurnDamping) = (new Vector3(0f, above, -behind), RigBinding.Target, damping, damping.X);
        return camera;
    }

    // A car that tumbles must not take the horizon along.
    private static VirtualCamera Level(VirtualCamera camera)
    {
        camera.SceneObject.Add<WorldUpOverrideExtension>();
        camera.Get<RigFollow>()?.Binding = RigBinding.TargetHeading;
        return camera;
    }
}
