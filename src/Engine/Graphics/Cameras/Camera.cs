namespace Orvel.Engine;

/// <summary>What a camera does to its part of the picture before it draws.</summary>
public enum CameraClear
{
    /// <summary>Fills it with the sky.</summary>
    Sky,

    /// <summary>Fills it with <see cref="Camera.Background"/>.</summary>
    Color,

    /// <summary>Keeps the colours and draws in front of all that is there.</summary>
    Depth,

    Nothing,
}

/// <summary>Looks along its object's forward axis and draws what it sees: every frame while enabled, and whenever it is asked to.</summary>
public sealed partial class Camera : Behaviour
{
    /// <summary>The tag by which <see cref="Main"/> is found.</summary>
    public const string MainTag = "MainCamera";

    /// <summary>Parallel lines stay parallel: interfaces and maps.</summary>
    [Copied] public bool IsOrthographic;

    /// <summary>Half the height that an orthographic camera sees, in units.</summary>
    [Copied] public float OrthographicSize = 5f;

    /// <summary>The vertical angle that a perspective camera sees, in degrees.</summary>
    [Copied] public float FieldOfView = 60f;

    /// <summary>Things nearer than this are not drawn, in units.</summary>
    [Copied] public float Near = 0.3f;

    /// <summary>Things farther than this are not drawn, in units.</summary>
    [Copied] public float Far = 1000f;

    /// <summary>Cameras draw in the order of their depths, the highest last and so on top.</summary>
    [Copied] public float Depth;

    /// <summary>The part of the target that the camera fills; 0 to 1 from the lower left.</summary>
    [Copied] public Rect Viewport = Rect.Unit;

    /// <summary>The layers that the camera sees, a bit each.</summary>
    [Copied] public int CullingMask = Layers.All;

    /// <summary>What happens to the target first.</summary>
    [Copied] public CameraClear Clear = CameraClear.Sky;

    /// <summary>The colour for <see cref="CameraClear.Color"/>.</summary>
    [Copied] public Color Background = new(0.07f, 0.09f, 0.23f, 0f);

    /// <summary>The texture to draw into; null for the picture in the window.</summary>
    [Copied] public RenderTexture? TargetTexture;

    /// <summary>It and all that is drawn after it have the pixels of <see cref="ScreenInfo.InterfaceFineness"/>.</summary>
    [Copied] public bool IsInterface;

    /// <summary>Sees what has levels of detail so many levels coarser, as far as it has them.</summary>
    [Copied] public int CoarserLevels;

    /// <summary>Shows the backs of solids in place of their fronts, as mirrored views need.</summary>
    [Copied] public bool InvertCulling;

    /// <summary>Draws everything with this shader, chosen by <see cref="ReplacementTag"/>; null for each thing's own.</summary>
    [Copied] public Shader? ReplacementShader;

    /// <summary>
    /// Only materials with a value for this tag are drawn by the replacement shader, in its version for that value. Empty: all, in its first version.
    /// </summary>
    [Copied] public string ReplacementTag = "";

    /// <summary>The first enabled camera whose object has the tag "MainCamera".</summary>
    public static Camera? Main => Doors.Graphics.FindMain();

    /// <summary>Raised each time this camera has drawn, before its image passes through hooks; code may draw more into the same target.</summary>
    public event Action<Camera>? Drawn;

    /// <summary>Draws now, with everything as it stands; also when the camera is switched off or stands under an inactive object.</summary>
    public void Render() => Doors.Graphics.Render(this);

    /// <summary>
    /// Draws the flat colours of the replacement shader into a small picture, without graphics hardware; each channel keeps its brightest.
    /// </summary>
    public void RenderFlat(Texture2D picture) => Doors.Graphics.RenderFlat(this, picture);

    /// <summary>The shader, and its version, that draws a material under this camera; false when the camera leaves it out.</summary>
    internal bool ChooseShader(Material material, out Shader shader, out int version)
    {
        shader = material.Shader;
        version = -1;
        if (!ReplacementShader.Exists()) return true;
        shader = ReplacementShader;
        var versions = shader.Text.Versions;
        if (versions.Count > 0) version = 0;
        if (ReplacementTag.Length == 0) return true;
        var value = material.GetTag(ReplacementTag);
        if (value.Length == 0 || versions.Count == 0) return value.Length > 0;
        version = versions.IndexOf(value);
        return version >= 0;
    }

    internal void RaiseDrawn() => Drawn?.Invoke(this);

    internal override void RunningChanged(bool running) => Doors.Graphics.SetRunning(this, running);
}
