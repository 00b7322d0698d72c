using static Orvel.Content.Stadiums.StadiumSize;

namespace Orvel.Content.Stadiums;

/// <summary>Banners over the stands, with a colour and a sign for each family of cars. Those at the ends of the stadium are large.</summary>
internal static class StadiumBanners
{
    private const float LargeScale = 1.3f;

    private static readonly float[] s_places = [0.055f, 0.1f, 0.19f, 0.31f, 0.4f, 0.445f];

    private static readonly (eTrackTheme Theme, Color Cloth, Color Sign, Vector2[] Shape)[] s_themes =
    [
        (eTrackTheme.BUILDER_MODE, Palette.Sky, Palette.Cream, Outline.Gear(8, 0.27f, 0.19f)),
        (eTrackTheme.DARUDI_DERE, Palette.Red, Palette.Sun, Outline.Path("M10 0 L0 55 L35 50 L20 100 L75 35 L40 40 L55 0 Z", 0.006f)),
        (eTrackTheme.VAZER_ADA, Palette.Purple, Palette.Cream, Outline.Star(4, 0.33f, 0.12f)),
        (eTrackTheme.RARO_VIZADO, Palette.Lime * 0.85f, Palette.Sun, Outline.Star(9, 0.3f, 0.19f)),
        (eTrackTheme.VODIRA_DAZED, Palette.Orange, Palette.Cream, Outline.Path("M0 0 L25 30 L40 0 L55 30 L80 0 L70 70 L40 100 L10 70 Z", 0.006f)),
        (eTrackTheme.STREAM, Palette.Pink, Palette.Cream, Outline.Star(5, 0.3f, 0.15f)),
    ];

    public static BannerController AddTo(Transform parent)
    {
        var banners = parent.SceneObject.Add<BannerController>();
        var meshes = Array.ConvertAll(s_themes, static theme => Cloth(theme.Cloth, theme.Sign, theme.Shape));
        foreach (var share in s_places)
        {
            banners.m_RightBanners.Add(Add(parent, share, meshes));
            banners.m_LeftBanners.Add(Add(parent, 1f - share, meshes));
        }

        banners.InitializeBanners(eTrackTheme.DARUDI_DERE, eTrackTheme.VAZER_ADA);
        return banners;
    }

    private static Banner Add(Transform parent, float share, Mesh[] meshes)
    {
        var banner = new SceneObject("Banner", parent).Add<Banner>();
        var isLarge = MathF.Abs(share % 0.5f - 0.25f) < 0.1f;
        Put(banner.Transform, share, Rim.X + 0.2f, Rim.Y);
        (banner.m_DefaultSize, banner.Transform.LocalScale) = isLarge
            ? (Banner.eBannerSize.LARGE, new Vector3(LargeScale))
            : (Banner.eBannerSize.SMALL, Vector3.One);
        for (var i = 0; i < meshes.Length; i++)
        {
            var data = new Banner.BannerData { m_Theme = s_themes[i].Theme };
            (isLarge ? data.m_LargeBanners : data.m_SmallBanners)
                .Add(StadiumTemplate.Show($"{data.m_Theme}", meshes[i], banner.Transform, StadiumMaterials.Steps));
            banner.m_BannerDatas.Add(data);
        }

        return banner;
    }

    private static Mesh Cloth(Color cloth, Color sign, Vector2[] shape)
    {
        var banner = new ModelBuilder { Color = Palette.Cream };
        banner.Cylinder(0.045f, 1.9f, 0f, 5).At(0f, 0.95f, -0.06f);
        banner.Box(0.95f, 0.09f, 0.1f, 0f).At(0f, 1.75f, 0f).Paint(Palette.Sun);
        banner.Plate([new(-0.4f, -0.4f), new(-0.4f, 0.65f), new(0.4f, 0.65f), new(0.4f, -0.4f), new(0f, -0.68f)], 0.04f, 0f)
            .At(0f, 1.07f, 0f).Paint(cloth * 0.85f, cloth);
        banner.Plate(shape, 0.04f, 0f).At(0f, 1.2f, 0.03f).Paint(sign);
        return banner.BuildMesh("Banner");
    }
}
