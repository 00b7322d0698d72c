namespace Orvel.Engine;

/// <summary>Where the 16:9 picture lies in a window of any shape, in pixels from the lower left; bars fill the rest.</summary>
public readonly record struct Letterbox(int X, int Y, int Width, int Height)
{
    public const float Aspect = 16f / 9f;

    /// <summary>The largest picture that fits, in the middle.</summary>
    public static Letterbox Fit(int windowWidth, int windowHeight)
    {
        var width = Math.Max(1, Math.Min(windowWidth, Numbers.RoundToInt(windowHeight * Aspect)));
        var height = Math.Max(1, Math.Min(windowHeight, Numbers.RoundToInt(width / Aspect)));
        return new Letterbox((windowWidth - width) / 2, (windowHeight - height) / 2, width, height);
    }

    /// <summary>Leads from a point in the window, in pixels from the upper left, to the picture's pixels from the lower left.</summary>
    public Vector2 FromWindow(Vector2 point, int windowHeight) => new(point.X - X, windowHeight - point.Y - Y);
}
