using Orvel.Content.Materials;
using Orvel.Content.Toys;

namespace Orvel.Content.Pieces.Start;

/// <summary>
/// The two lifts of the start. A pit is a lid on the road that looks like a lit shaft: cars come up through it, and the platform then covers it.
/// </summary>
internal static class StartLifts
{
    private const float Rise = 0.65f;

    // A pit's width and length, in tiles.
    private static readonly Vector2 s_pit = new(0.35f, 0.66f);

    public static void AddTo(SceneObject visual)
    {
        var pit = new ModelBuilder(ToyMaterials.Neon);
        pit.Box(s_pit.X, 0.004f, s_pit.Y, 0f).Paint(Palette.Pink).Of(DeepLook());
        pit.Box(0.022f, 0.016f, 0.704f, 0f).At(0.184f, 0f, 0f).MirrorX().Paint(Palette.Cream);
        pit.Box(0.39f, 0.016f, 0.022f, 0f).At(0f, 0f, 0.341f).MirrorZ().Paint(Palette.Cream);
        var platform = pit.Child("Platform", 0f, 0f, 0f).Place("Vehicle", 0f, 0f, 0f);
        platform.Box(0.345f, 0.04f, 0.655f, 0f).At(0f, -0.014f, 0f).Paint(Palette.Purple);
        platform.Chevron(0.24f).At(0f, -0.001f, -0.12f).Repeat(2, 0f, 0f, 0.24f).Paint(Palette.Lime);
        pit.Place("Up", 0f, 0f, 0f).Place("Down", 0f, -Rise, 0f);
        pit.Child("Shaft", 0f, 0f, 0f).Lathe([new(0.17f, 0f), new(0.24f, 1.3f)], 0f, 20)
            .Stretch(1f, 1f, 1.8f).Paint(Color.White, Color.Clear).Of(new Material(Shader.Find("Track/Shaft")!));
        Add(pit.Build(RaceStartTrackPieceComponent.LEFT_ELEVATOR_NAME, visual.Transform), -1f);
        Add(pit.Build(RaceStartTrackPieceComponent.RIGHT_ELEVATOR_NAME, visual.Transform), 1f);
    }

    private static Material DeepLook()
    {
        var look = new Material(Shader.Find("Track/Pit")!);
        look.SetVector("_Size", new Vector4(s_pit / 2f, 0f, 0f));
        return look;
    }

    private static void Add(SceneObject pit, float side)
    {
        pit.Transform.LocalPosition = StartArch.RightStart * new Vector3(side, 1f, 1f);
        var lift = pit.Add<StartPieceVehicleElevator>();
        lift.m_AnimationTransform = pit.Part("Platform").Transform;
        lift.m_VehicleAnchor = pit.Part("Vehicle").Transform;
        lift.m_ShowAnchor = pit.Part("Up").Transform;
        lift.m_HideAnchor = pit.Part("Down").Transform;
        lift.m_LightShaftRenderer = pit.Part("Shaft").Get<MeshRenderer>()!;
        lift.m_LightShaftRenderer.CastsShadow = false;
    }
}
