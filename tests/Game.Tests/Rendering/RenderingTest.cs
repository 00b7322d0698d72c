using Orvel.Game.Tests.Core;

namespace Orvel.Game.Tests.Rendering;

/// <summary>Base of tests that need layers, quality levels and things to look at.</summary>
public abstract class RenderingTest : SessionTest
{
    protected RenderingTest()
    {
        Layers.SetName(20, HighlightEffect.LAYER_NAME);
        Layers.SetName(21, PreviewRenderer.LayerName);
        Layers.SetName(22, CameraUtilityParams.SCREENSHOT_LAYER);
    }

    protected static T At<T>(int level) where T : TierSetting, new() => new() { m_Min3DMark = level, m_MinMemMark = level };

    /// <summary>Bloom comes with level 2.</summary>
    protected static TierMatrixBenchmark FourLevels() => new()
    {
        m_FramerateSettings = [new() { m_Framerate = 50f }],
        m_PostProcessSettings = [new(), new() { m_Min3DMark = 2, m_MinMemMark = 2, m_BloomOn = true }],
        m_GridSettings = [At<GridSetting>(3)],
    };

    protected static TierManager Tiers()
    {
        Resources.Register<TierMatrix>(TierManager.MatrixPath, FourLevels);
        return TierManager.Instance;
    }

    protected static T New<T>(Transform? parent = null) where T : Component, new() => new SceneObject(typeof(T).Name, parent).Add<T>();

    protected static Material NewMaterial(string shader = "Engine/Unlit") => new(Shader.Find(shader)!);

    protected static MeshRenderer Box(params Material?[] materials)
    {
        var model = new ModelBuilder();
        model.Box(1f, 1f, 1f, 0f);
        var box = New<MeshRenderer>();
        box.Mesh = model.BuildMesh();
        box.SharedMaterials = materials;
        return box;
    }
}
