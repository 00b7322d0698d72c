using Orvel.Content.Assets;
using Orvel.Content.Rewards;
using Orvel.Content.Templates;
using Orvel.Content.Worlds;
using Orvel.UI.Components;
using static Orvel.Content.Winning.PodiumSet;

namespace Orvel.Content.Winning;

/// <summary>After the race: two drums, the banner and the meter.</summary>
internal static class PayoffScene
{
    public const string Name = "Payoff";

    /// <summary>Its interface lies so far back, where the reward's screen doesn't see it.</summary>
    private const float InterfaceDepth = 400f;

    private const float SmallerCar = 0.76f, Leap = 0.8f;

    /// <summary>The low drum's top, from the high one's.</summary>
    private static readonly Vector3 s_low = new(1.08f, -0.06f, 0.7f);

    public static void Build()
    {
        var view = new SceneObject(Name).Add<PayoffView>();
        (view.m_SceneAmbientLight, view.m_Music) = (Light, "OVX_Music_Payoff");
        var context = view.m_Context = view.SceneObject.Add<PayoffContext>();
        var set = new PodiumSet(view.Transform);
        var front = view.Transform.AddPlace("Interface", z: InterfaceDepth);
        var results = new SceneObject("Results", view.Transform).Add<ResultsSequence>();
        var podium = AddPodiums(set, results, context);
        AddMeter(context, front);
        AddPreviews(context, front);

        var banner = results.m_SparkEarnSequence = BannerTemplate.Add(front);
        (banner.m_PayoffView, banner.m_PowerCorePosition) = (view, context.m_XPMeter.m_PowerCore!.Transform);
        (results.m_BannerSpriteRenderer, results.m_ResultsPanel) = (banner.m_BackgroundPanelSprites[0].MeshRenderer, results.SceneObject.Add<ResultsPanel>());
        (results.m_Confettis, results.m_ExitDelayDuration) = (PayoffEffects.AddConfetti(front, 20f), 2f);

        var intro = AddState<PayoffIntroState>("INTRO", context);
        (intro.m_VehicleCamera, intro.m_Light, intro.m_LightBeams, intro.m_Background) = (set.Camera, set.Sun, set.Beams, set.Backdrop);
        var winner = AddState<RaceResultsState>("RESULTS", context);
        var sparks = AddState<StylePointsState>("STYLE_POINTS", context);
        var retry = AddState<RestartPopupState>("RESTART", context);
        AddState<OutroState>("OUTRO", context).m_AutoEndStateOnLateUpdate = true;
        (winner.m_WinnerSequence, winner.m_EndState, winner.m_Camera, retry.m_PayoffView) = (results, retry, set.Effects, view);

        (sparks.m_WinnerPodiumTransform, sparks.m_SparksEarnSequence, sparks.m_SlideDirectorAnimation) = (podium, banner, DrivingOff());
        (sparks.m_FireWorks, sparks.m_LightShafts, sparks.m_Camera) = (PayoffEffects.AddFireworks(front, 30f), set.Beams, set.Camera);
        (sparks.m_CameraZoomTargetLocation, sparks.m_PowerCoreTransform) = (set.Home.AddPlace("Close by", new Vector3(0f, 0f, 0.2f)), banner.m_PowerCorePosition);
        sparks.m_WinnerCarAnchor = set.Home.AddPlace("Look here", High + new Vector3(0f, 0.31f, 0f));
        set.Finish();
    }

    /// <summary>Each follows the one that was added before.</summary>
    public static T AddState<T>(string id, MachineContext machine) where T : MachineState, new()
    {
        var state = new SceneObject(id, machine.Transform).Add<T>();
        state.m_StateID = id;
        if (machine.m_States is [.., var last]) last.m_NextState = state;
        machine.m_InitialState ??= state;
        machine.m_States.Add(state);
        return state;
    }

    private static Transform AddPodiums(PodiumSet set, ResultsSequence results, PayoffContext context)
    {
        var podium = AddDrum("Podium", set.Home, High);
        results.m_VehicleAnchor = AddCarPlace(podium.AddPlace("Winner", Vector3.Zero), 145f, 0.09f, 1.5f);

        var second = set.Home.AddPlace("Second", High);
        results.m_SecondPodium = AddDrum("Low podium", second, s_low, 0.38f).SceneObject;
        var other = second.AddPlace("Other", s_low);
        other.LocalScale = new Vector3(SmallerCar);
        results.m_VehicleAnchor2 = AddCarPlace(other, 238f, 0.04f, 2.3f);
        (context.m_VehiclesDirector, results.m_AIWonAnimation) = (set.Home.SceneObject.Add<SequencePlayer>(), Swapping());
        return podium;
    }

    // One leaps high and the other low, so that they pass.
    private static AnimationClip Swapping() => new AnimationClip("Swapping")
        .Move("Winner", Key(0f, s_low), Key(Leap / 2f, s_low / 2f + new Vector3(0f, 0.3f, 0.25f)), Key(Leap, Vector3.Zero))
        .Move("Other", Key(0f, Vector3.Zero), Key(Leap / 2f, s_low / 2f + new Vector3(0f, 0.08f, -0.25f)), Key(Leap, s_low))
        .Scale("Winner", (0f, SmallerCar), (Leap, 1f))
        .Scale("Other", (0f, 1f), (Leap, SmallerCar));

    private static AnimationClip DrivingOff() => new AnimationClip("Driving off")
        .Turn("Other", (0f, 0f, 0f, 0f), (0.35f, 0f, -148f, 0f))
        .Move("Other", Key(0f, s_low), Key(0.35f, s_low), (1f, s_low.X + 1.8f, s_low.Y, s_low.Z, Ease.InBack))
        .Move("Low podium", Key(0.8f, s_low), (1.3f, s_low.X, s_low.Y - 0.45f, s_low.Z, Ease.InQuad))
        .Switch("Second", (0f, true), (1.3f, false));

    private static ClipKey Key(float time, Vector3 place) => (time, place.X, place.Y, place.Z);

    private static void AddMeter(PayoffContext context, Transform front)
    {
        var panel = context.m_XPMeterPanel = front.AddPlace("Meter panel", 0f, -296f - UserInputState.XP_METER_HEIGHT_DIFF, -20f).SceneObject.Add<UIPanel>();
        (panel.HiddenPositionDiff, panel.IsHiddenAtStart) = (new Vector3(0f, -UserInputState.XP_METER_HEIGHT_DIFF, 0f), true);
        context.m_XPMeter = MeterTemplate.AddForCar("Meter", panel.Transform);
        (context.m_XPMeter.Transform.LocalScale, context.m_XPMeter.m_Room) = (new Vector3(RewardScene.MeterScale), 12f);
        MeterTemplate.AddCentringAnchors(context.m_XPMeter);
    }

    private static void AddPreviews(PayoffContext context, Transform front)
    {
        context.m_PreviewRenderer = PayoffPreviews.AddRenderer(context.Transform, 256, -1000f);
        context.m_PreviewRenderer.m_BloomEffect = WorldLights.AddBloom(context.Transform);
        context.m_PreviewRenderer.m_PostProcessCamera = context.m_PreviewRenderer.m_Camera!.SceneObject.Add<PostProcessCamera>();
        context.m_VehicleLevelBarStageLink = context.m_RewardsVehicleStageLink = AssetLink.To(PayoffPreviews.CarStage);
        context.m_RewardsVehicleFrame = PayoffPreviews.AddFrame("Winner's picture", front, 256f);
        context.m_RewardsVehicleFrame.SceneObject.SetActive(false);
    }
}
