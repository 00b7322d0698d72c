namespace Orvel.Engine;

/// <summary>Where the picture and the sound of a <see cref="VideoPlayer"/> go.</summary>
[Record]
public sealed partial class VideoOutput
{
    public VideoOutputRenderMode RenderMode = VideoOutputRenderMode.RenderTexture;

    /// <summary>For the modes on a camera's planes.</summary>
    public Camera? Camera;
    public float CameraAlpha = 1f;
    public VideoFitMode FitMode = VideoFitMode.FitInside;

    /// <summary>For <see cref="VideoOutputRenderMode.RenderTexture"/>; without one the player has a texture of its own.</summary>
    public RenderTexture? Texture;

    /// <summary>For <see cref="VideoOutputRenderMode.MaterialTexture"/>.</summary>
    public Renderer? Renderer;
    public string MaterialProperty = "_MainTex";

    public VideoAudioRouting AudioRouting;

    /// <summary>The one track that is heard.</summary>
    public int AudioTrack;

    /// <summary>Only so many of the first tracks can be heard.</summary>
    public int ControlledAudioTrackCount = 1;

    /// <summary>For <see cref="VideoAudioRouting.AudioSource"/>.</summary>
    public AudioSource? AudioSource;

    /// <summary>For <see cref="VideoAudioRouting.Direct"/>, 0 to 1.</summary>
    public float DirectVolume = 1f;
}
