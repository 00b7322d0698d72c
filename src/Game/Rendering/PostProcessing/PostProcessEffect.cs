namespace Orvel.Racing.Rendering;

/// <summary>An effect in the chain of a <see cref="PostProcessCamera"/>; it may own a second camera that follows the first.</summary>
public partial class PostProcessEffect : Behaviour
{
    /// <summary>The effect's own camera and textures.</summary>
    [Copied] public CameraRenderHandler? m_CameraRenderHandler;

    [UniqueListeners] public partial event Action? OnPreRender;
    [UniqueListeners] public partial event Action? OnPostRender;

    public bool IsInitialized { get; private set; }

    /// <summary>True while it would leave the image as it is; the chain then passes it over.</summary>
    public virtual bool IsIdle => false;

    /// <summary><see cref="RenderPostProcessEffect"/> for those who chain it in every frame.</summary>
    public Func<Camera, RenderTexture, RenderTexture, RenderTexture?> Operation => field ??= RenderPostProcessEffect;

    public virtual void Initalize()
    {
        m_CameraRenderHandler.IfExists()?.Initialize();
        IsInitialized = true;
    }

    public virtual void CleanUp()
    {
        m_CameraRenderHandler.IfExists()?.CleanUp();
        IsInitialized = false;
    }

    /// <summary>Draws the source into the destination and answers it; this base only lets the own camera follow.</summary>
    public virtual RenderTexture? RenderPostProcessEffect(Camera camera, RenderTexture source, RenderTexture destination)
    {
        m_CameraRenderHandler.IfExists()?.UpdateCameraTransform(camera);
        return null;
    }

    /// <summary>Tells how many views share the screen from now on.</summary>
    public virtual void OnGameModeChange(int textureCount) => m_CameraRenderHandler.IfExists()?.CreateRenderTexture(textureCount, false);

    protected void RaisePreRender() => m_OnPreRender?.Invoke();

    protected void RaisePostRender() => m_OnPostRender?.Invoke();
}
