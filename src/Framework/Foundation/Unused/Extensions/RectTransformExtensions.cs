using Orvel.Engine.UI;

namespace Orvel.Extensions;

public static class RectTransformExtensions
{
    public static void SetSizeWithCurrentAnchors(this RectTransform self, Vector2 size)
    {
        self.SetSize(Axis.X, size.X);
        self.SetSize(Axis.Y, size.Y);
    }
}
