using Orvel.Content.Boards;
using Orvel.Content.Loading;
using Orvel.Content.Stages;

namespace Orvel.Content.Building;

/// <summary>The lights on tiles and the arcs of jumps.</summary>
internal static class BoardHints
{
    private const string TilePath = "Prefabs/StageElements/TileGridHint";
    private const string ArcPath = "Prefabs/StageElements/JumpHint";
    private const float RoadEndLength = 2f;

    private static readonly Vector2 s_ring = new(0.6f);

    public static void Register(ResourceStore resources)
    {
        resources.RegisterTemplate(TilePath, BuildTile);
        resources.RegisterTemplate(ArcPath, BuildArc);
    }

    public static GridHint AddTo(Stage stage)
    {
        var hints = stage.AddElement<GridHint>();
        hints.m_TileGridHintManager = hints.SceneObject.Add<TileGridHintManager>();
        hints.m_TileGridHintManager.m_TileGridHintAsset = Resources.Load<TileGridHint>(TilePath)!;
        hints.m_GridJumpHintsHandler = hints.SceneObject.Add<GridJumpHintsHandler>();
        hints.m_GridJumpHintsHandler.m_JumpHintAsset = Resources.Load<LineRendererJumpHint>(ArcPath)!;
        hints.m_Gradient = hints.m_JumpCurveColor =
            new Gradient(new(0f, Palette.Lime), new(0.5f, Palette.Sun), new(0.9f, Palette.Orange), new(1f, Palette.Red));
        hints.m_BloomGradient = new Gradient(new(0f, Palette.Lime), new(1f, Palette.Sun));
        hints.m_DefaultBloomColor = Palette.Sky;
        return hints;
    }

    /// <summary>The lights at the open end of the road.</summary>
    public static RoadEndHint AddRoadEnd(Transform parent)
    {
        var hint = new SceneObject("RoadEnd", parent).Add<RoadEndHint>();
        hint.m_Lights = AddPatch("Arrows", hint.Transform, "Builder/RoadEnd", new Vector2(1f, RoadEndLength));
        hint.m_Lights.Transform.LocalPosition = new Vector3(0f, BoardSetup.GroundTop + 0.03f, RoadEndLength / 2f);
        return hint;
    }

    private static SceneObject BuildTile()
    {
        var hint = new SceneObject("TileGridHint").Add<TileGridHint>();
        hint.m_Renderer = AddPatch("Light", hint.Transform, "Builder/TileHint", new Vector2(1.4f));
        hint.m_Renderer.Transform.LocalPosition = new Vector3(0f, BoardSetup.GroundTop + 0.03f, 0f);
        return hint.SceneObject;
    }

    private static SceneObject BuildArc()
    {
        var arc = new SceneObject("JumpHint").Add<LineRendererJumpHint>();
        var line = arc.m_LineRenderer = arc.SceneObject.Add<LineRenderer>();
        line.SharedMaterial = new Material(Shader.Find("Builder/JumpDots")!);
        line.InWorld = true;
        line.StartWidth = 0.26f;
        line.EndWidth = 0.26f;

        // A dot for each 0.3 units of the arc, which makes them round.
        arc.m_MaxHintLength = 8f;
        arc.m_MaxXTilingMultiplier = 28f;
        arc.m_EdgeCircles =
            [AddPatch("Take-off", arc.Transform, "Builder/JumpRing", s_ring), AddPatch("Landing", arc.Transform, "Builder/JumpRing", s_ring)];
        return arc.SceneObject;
    }

    private static MeshRenderer AddPatch(string name, Transform parent, string shader, Vector2 size)
    {
        var patch = FlatShapes.Quad(name, parent, new Material(Shader.Find(shader)!), size);
        patch.Transform.LocalEuler = new Vector3(90f, 0f, 0f);
        patch.CastsShadow = false;
        return patch;
    }
}
