namespace Orvel.Racing.Rendering;

/// <summary>The preview stage for an item as the tray shows it.</summary>
public sealed class TrayItemPreviewStage : PreviewStageGeneric<TrayItemVisual>
{
    public TrayItemVisual? TrayItemVisual => m_PreviewComponent;

    protected override string GetDefaultVisualPath() => AssetLoader.Instance.GetTrayItemVisualPath(m_ID);

    protected override void OnVisualLoaded()
    {
        if (TrayItemVisual?.m_RotatedVisualContainer is { } container) ItemPose.Reset(container);
        base.OnVisualLoaded();
    }
}
