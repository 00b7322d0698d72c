using Orvel.Engine.UI;

namespace Orvel.Legal;

/// <summary>On a portrait screen, multiplies the height of its rectangle by the ratio of screen height to width.</summary>
public sealed class AspectRatioHeightScaler : CanvasBehaviour
{
    public static bool IsEqualToScreenOrientation() => Screen.Width < Screen.Height;

    protected override void OnCreate()
    {
        if (IsEqualToScreenOrientation()) RectTransform.SizeDelta = new Vector2(0f, RectTransform.SizeDelta.Y * Screen.Height / Screen.Width);
    }
}
