namespace Orvel.Racing.Rendering;

/// <summary>What <see cref="CameraUtilities.TakeScreenshot"/> captures, with which camera, and where the picture goes.</summary>
public sealed class CameraUtilityParams(Camera screenshotCam, string renderTexName)
{
    public const string SCREENSHOT_LAYER = "Screenshot";

    private readonly Dictionary<Renderer, int> m_LayerDictionary = [];

    public Camera ScreenshotCam { get; set; } = screenshotCam;

    public string RenderTexName { get; set; } = renderTexName;

    /// <summary>Gets the pixels, for code to read.</summary>
    public Texture2D? ConvertedTexture { get; set; }

    /// <summary>Shows the picture, and is fitted over what was captured.</summary>
    public Renderer? TargetRenderer { get; set; }

    /// <summary>When set, its renderers are captured in place of <see cref="Renderers"/>.</summary>
    public Transform? RootObject { get; set; }

    public List<Renderer>? Renderers { get; set; }

    /// <summary>Where the renderers lie during the capture; null leaves them on their own layers.</summary>
    public int? Layer { get; set; } = Layers.Find(SCREENSHOT_LAYER) is >= 0 and var layer ? layer : null;

    public float ResultMultiplier { get; set; } = 1f;

    public float BoundsMultiplier { get; set; } = 1f;

    public RenderTextureFormat RenderTexFormat { get; set; }

    public string RenderTexProperty { get; set; } = "_MainTex";

    public Vector3? BoundsCentre { get; set; }

    /// <summary>Moves the renderers out of the way of other things during the capture.</summary>
    public Vector3? ScreenshotOffset { get; set; }

    public Bounds? ForcedBounds { get; set; }

    public CameraUtilities.ePowerOfTwo PowerOfTwo { get; set; } = CameraUtilities.ePowerOfTwo.CLOSEST;

    public bool IsPooled { get; set; }

    /// <summary>Collects the renderers; false when there is nothing to capture.</summary>
    public bool Initialize()
    {
        if (RootObject.Exists()) Renderers = RootObject.SceneObject.GetAllInChildren<Renderer>();
        return Renderers is { Count: > 0 };
    }

    public void SetRendererLayers()
    {
        if (Layer is not { } layer || Renderers is null) return;
        m_LayerDictionary.Clear();
        // All are read first: two renderers may share an object.
        foreach (var renderer in Renderers) m_LayerDictionary.TryAdd(renderer, renderer.SceneObject.Layer);
        SceneObjectUtility.SetLayer(Renderers, layer);
    }

    public void ResetRendererLayers()
    {
        foreach (var (renderer, layer) in m_LayerDictionary)
            if (renderer.Exists()) renderer.SceneObject.Layer = layer;
    }
}
