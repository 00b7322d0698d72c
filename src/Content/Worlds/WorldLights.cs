using Orvel.Content.Materials;
using Orvel.Content.Stadiums;

namespace Orvel.Content.Worlds;

/// <summary>The lights and effects of a stadium, for the stage and for screens that show toys without one.</summary>
public static class WorldLights
{
    /// <summary>Warm, from above and a little from the viewer's left.</summary>
    public static SunLight AddSun(Transform parent, int layers)
    {
        var sun = new SceneObject("Floodlight", parent).Add<SunLight>();
        sun.Transform.Euler = new Vector3(58f, 28f, 0f);
        sun.Color = new Color(1f, 0.95f, 0.84f);
        sun.Intensity = 1.4f;
        sun.CullingMask = layers | 1 << Layers.Video;
        sun.ShadowStrength = 0.75f;
        sun.ShadowDistance = 32f;
        return sun;
    }

    /// <summary>Cool and pink highlights from behind, which wander slowly over glossy toys, and the stadium for them to mirror.</summary>
    public static void AddHighlights(Transform parent)
    {
        var lights = new SceneObject("Highlights", parent).Add<SpecularLightHandler>();
        lights.m_UpdateSkyBox = true;
        lights.m_SkyBox = StadiumReflection.Cube;
        lights.m_AnimationAnchor = lights.Transform;
        lights.m_LightSpecularLightSources =
        [
            AddHighlight(lights.Transform, StageLightManager.eSpecularLightIndex.TWO, 160f, Color.FromHex("#6FD0FF"), 0.9f),
            AddHighlight(lights.Transform, StageLightManager.eSpecularLightIndex.THREE, 255f, Palette.Pink, 0.6f),
        ];
    }

    /// <summary>Does nothing at quality levels without bloom.</summary>
    public static BloomPostProcess AddBloom(Transform parent)
    {
        var bloom = new SceneObject("Bloom", parent).Add<BloomPostProcess>();
        bloom.m_CameraRenderHandler = AddCamera<BloomCameraRenderHandler>(bloom.SceneObject, "Effects/BloomMask");
        bloom.m_BloomMaterial = ToyMaterials.Of("Bloom", "Engine/Bloom");
        bloom.m_TextureDepth = 0;
        bloom.m_Threshold = 0.2f;
        bloom.m_SoftThreshold = 0.5f;
        bloom.m_Intensity = 0.55f;
        bloom.m_Iterations = 5;
        return bloom;
    }

    public static GroundLight AddGroundLight(Transform parent, int layers)
    {
        var light = AddCamera<GroundLight>(new SceneObject("Ground light", parent), "World/GroundLight");
        light.m_ReplacementShaderData.m_ReplacementTag = GroundLight.Tag;
        light.m_Height = 4f;
        light.m_Camera!.CullingMask = layers;
        light.m_Soften = ToyMaterials.Of("Soften", "World/Soften");
        return light;
    }

    /// <summary>A second camera that draws with another shader, at half size and only when it is asked to.</summary>
    internal static T AddCamera<T>(SceneObject home, string shader) where T : CameraRenderHandler, new()
    {
        var handler = home.Add<T>();
        var camera = handler.m_Camera = new SceneObject("Camera", home.Transform).Add<Camera>();
        camera.Enabled = false;
        camera.Clear = CameraClear.Color;
        camera.Background = Color.Clear;
        handler.m_RenderOnUpdate = false;
        handler.m_Resolution = CameraRenderHandler.eRenderResolution.HALF_RES;
        handler.m_ReplacementShaderData.m_ReplacementShader = Shader.Find(shader);
        return handler;
    }

    private static SpecularLightSource AddHighlight(
        Transform parent, StageLightManager.eSpecularLightIndex index, float turn, Color color, float intensity)
    {
        var light = new SceneObject($"{index}", parent).Add<SpecularLightSource>();
        light.m_Index = index;
        light.m_Direction = light.Transform;
        light.m_Color = color;
        light.m_Intensity = intensity;
        light.Transform.LocalEuler = new Vector3(30f, turn, 0f);
        return light;
    }
}
