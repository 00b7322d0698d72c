using Orvel.Platforms;

namespace Orvel.Racing.Builder;

/// <summary>How the builder's camera frames the board on one class of screen.</summary>
/// <param name="MaxZoom">The nearest distance.</param>
/// <param name="DeadZoneDepth">By how much the distance may be wrong while a piece is held.</param>
/// <param name="ClampGrid">How far the view may roam, in widths and depths of the board. That depth is also what the farthest view shows.</param>
/// <param name="MinZoomDepth">How far it may roam at the farthest, in depths of the board.</param>
/// <param name="ViewportLimit">The right and the lower edge of what counts as seen.</param>
/// <param name="ScreenOffset">Where the followed place stands, from the upper left.</param>
internal sealed record BuilderFraming(float MaxZoom, float DeadZoneDepth, Vector2 ClampGrid, float MinZoomDepth, Vector2 ViewportLimit, Vector2 ScreenOffset)
{
    private static readonly BuilderFraming IPHONE = new(12.5f, 3.1f, new(0.6f, 1.05f), 0.45f, new(0.9f, 0f), new(0.44f, 0.41f));
    private static readonly BuilderFraming IPAD = new(16.5f, 5f, new(1.33f, 1.15f), 0.25f, new(1f, 0.29f), new(0.5f, 0.35f));

    public static BuilderFraming OfScreen => DeviceInfo.IsIpad ? IPAD : IPHONE;
}
