namespace Orvel.Racing.Rendering;

/// <summary>Dresses each side of the stadium in the colours of the car on that lane.</summary>
public sealed partial class BannerController : Component
{
    /// <summary>For the car on the left lane.</summary>
    [Copied] public List<Banner> m_LeftBanners = [];

    /// <summary>For the car on the right lane.</summary>
    [Copied] public List<Banner> m_RightBanners = [];

    public static void UpdateBanners(List<Banner> banners, eTrackTheme trackTheme)
    {
        foreach (var banner in banners) banner.IfExists()?.Initialize(trackTheme, Banner.eBannerSize.NONE);
    }

    public void InitializeBanners(eTrackTheme leftTrackTheme, eTrackTheme rightTrackTheme)
    {
        UpdateBanners(m_LeftBanners, leftTrackTheme);
        UpdateBanners(m_RightBanners, rightTrackTheme);
    }

    /// <summary>A car that is alone gets both sides.</summary>
    public void UpdateBanners(IReadOnlyList<VehicleComponent> vehicles)
    {
        foreach (var vehicle in vehicles)
        {
            if (!vehicle.Exists()) continue;
            if (vehicles.Count == 1) InitializeBanners(vehicle.AssociatedTheme, vehicle.AssociatedTheme);
            else UpdateBanners(
                vehicle.LastUpdateLaneType == VehicleComponent.eLaneType.LEFT ? m_LeftBanners : m_RightBanners, vehicle.AssociatedTheme);
        }
    }
}
