namespace Orvel.Racing.Rendering;

/// <summary>Gives one camera a bloom, on screens that have no stage.</summary>
public sealed partial class BloomEffectHandler : Behaviour
{
    /// <summary>The camera whose image glows.</summary>
    [Copied] public PostProcessCamera m_RenderCamera = null!;

    [Copied] public BloomPostProcess m_BloomEffect = null!;

    protected override void OnDestroy() => CleanUp();

    /// <summary>Readies a bloom for one view, and takes back what a stage has told the shaders about its light.</summary>
    public static void Prepare(BloomPostProcess bloom)
    {
        bloom.Initalize();
        bloom.OnGameModeChange(1);
        Graphics.Globals.SetTexture(SkyBoxAmbienceHandler.AMBIENCE_TEXTURE, Texture2D.White);
        LightingCameraRenderHandler.SetDefaultKeywords();
    }

    public void Initialize()
    {
        Prepare(m_BloomEffect);
        m_RenderCamera.OnRenderImageAction += m_BloomEffect.Operation;
    }

    /// <summary>For a screen that is seen again: meanwhile a parent may have chosen the first quality level with a bloom.</summary>
    public void FollowQuality()
    {
        if (!m_BloomEffect.IsInitialized && TierManager.Instance.BloomOn) Initialize();
    }

    public void CleanUp()
    {
        if (!m_BloomEffect.Exists()) return;
        if (m_RenderCamera.Exists()) m_RenderCamera.OnRenderImageAction -= m_BloomEffect.Operation;
        m_BloomEffect.CleanUp();
    }
}
