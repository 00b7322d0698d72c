namespace Orvel.Racing.VehicleSelection;

/// <summary>A spinning can in the colours of a skin.</summary>
public sealed partial class VehicleSelectionPaintCan : Component
{
    public const float FADE_ANIMATION_DURATION = 0.5f;
    public const float ROTATION_DURATION_FOR_360 = 3f;
    public static readonly Vector3 ROTATION_Y_360 = new(0f, 360f, 0f);

    /// <summary>One tier for each skin.</summary>
    [Copied] public MaterialMap? m_TextureMap;

    private Renderer? m_Renderer;
    private Material? m_OriginalMaterial, m_MaterialCopy;
    private Color m_CurrentColor = Color.White;
    private Tween m_FadeTween, m_RotateTween;

    public void Init(Renderer renderer)
    {
        CleanUp();
        m_Renderer = renderer;
        m_OriginalMaterial = renderer.SharedMaterial;
        renderer.SharedMaterial = m_MaterialCopy = m_OriginalMaterial!.Clone();
        m_CurrentColor = m_MaterialCopy.Color;
        m_RotateTween = Transform.TurnBy(-ROTATION_Y_360, ROTATION_DURATION_FOR_360).Ease(Ease.Linear).Loop();
    }

    public void CleanUp()
    {
        KillTweens();
        if (m_MaterialCopy is null) return;
        m_TextureMap.IfExists()?.ReleaseMaterial(m_OriginalMaterial, m_MaterialCopy);
        m_Renderer.IfExists()?.SharedMaterial = m_OriginalMaterial;
        m_MaterialCopy.Destroy();
        m_MaterialCopy = m_OriginalMaterial = null;
    }

    public void SetPaintCanTexture(string? skinId)
    {
        if (!m_TextureMap.Exists() || m_MaterialCopy is null) return;
        m_TextureMap.ReleaseMaterial(m_OriginalMaterial, m_MaterialCopy);
        m_TextureMap.LoadTierTextures(m_OriginalMaterial, skinId, null, m_MaterialCopy);
    }

    public void SetPaintCanAlpha(float alpha)
    {
        if (m_MaterialCopy is not null) m_MaterialCopy.Color = m_CurrentColor = m_MaterialCopy.Color.WithAlpha(alpha);
    }

    public void FadeAnimation(float target)
    {
        m_FadeTween.Kill();
        m_FadeTween = Tweens.Value(this, m_CurrentColor.A, target, FADE_ANIMATION_DURATION, static (can, alpha) => can.SetPaintCanAlpha(alpha));
    }

    public void SetRendererLayer(ePlayerID player) => m_Renderer.IfExists()?.SceneObject.Layer = SelectionScreen.LayerOf(player);

    public void KillTweens()
    {
        m_FadeTween.Kill();
        m_RotateTween.Kill();
    }

    protected override void OnDestroy() => CleanUp();
}
