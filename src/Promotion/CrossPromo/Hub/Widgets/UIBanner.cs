using Orvel.Engine.UI;
using Orvel.OrvelNetwork.Utilities;

namespace Orvel.CrossPromo;

/// <summary>A wide picture of an app beside its icon. It owns the banner's texture, not the icon's.</summary>
public sealed partial class UIBanner : Component
{
    [Copied] public Image? m_IconImage, m_BannerImage;
    [Copied] public TappableHubAsset.eType m_AssetType;

    public Action<UIIcon.IconMetadata?>? ButtonTapped;

    private Texture? m_BannerTextureToAssign;
    private UIIcon.IconMetadata? m_IconMetadata;

    public void SetupBanner(Texture iconTexture, Texture bannerTexture, string? storeKey, string bannerName, string? assetName)
    {
        m_IconMetadata = new UIIcon.IconMetadata(bannerName, assetName, storeKey, iconTexture);
        m_BannerTextureToAssign = bannerTexture;
        m_IconImage?.Sprite = iconTexture.SpriteFromTexture();
        m_BannerImage?.Sprite = bannerTexture.SpriteFromTexture();
    }

    public void OnIconClicked()
    {
        if (m_IconMetadata is not { } app) return;
        TappableHubAsset.RecordTap(m_AssetType, app.AppAcronym, app.AppAssetName);
        ButtonTapped?.Invoke(app);
    }

    protected override void OnDestroy()
    {
        m_BannerTextureToAssign.IfExists().Destroy();
        m_BannerImage?.Sprite = null;
    }
}
