using Orvel.Engine.UI;

namespace Orvel.Legal;

/// <summary>On an upright screen, makes its rectangle as much higher as the screen is.</summary>
public sealed class AspectRatioHeightScaler : CanvasBehaviour
{
    public static bool IsEqualToScreenOrientation() => Screen.Width < Screen.Height;

    protected override void OnCreate()
    {
        if (IsEqualToScreenOrientation()) RectTransform.SizeDelta = new Vector2(0f, RectTransform.SizeDelta.Y * Screen.Height / Screen.Width);
    }
}
