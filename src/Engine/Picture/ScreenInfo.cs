namespace Orvel.Engine;

/// <summary>The picture that the game draws: always 16:9, whatever shape the window has. The host keeps it up to date.</summary>
public sealed class ScreenInfo
{
    /// <summary>The height of interface units under the usual interface camera.</summary>
    public const float InterfaceHeight = 768f;

    /// <summary>The picture's size in pixels.</summary>
    public int Width { get; private set; } = 1280;

    public int Height { get; private set; } = 720;

    public float Aspect => (float)Width / Height;

    /// <summary>Dots an inch of the display that shows the window.</summary>
    public float Dpi { get; private set; } = 96f;

    public Rect SafeArea => new(0f, 0f, Width, Height);

    /// <summary>Raised after the size or the density changed.</summary>
    public event Action? Changed;

    internal void Set(int width, int height, float dpi)
    {
        if (width == Width && height == Height && dpi == Dpi) return;
        (Width, Height, Dpi) = (width, height, dpi);
        Changed?.Invoke();
    }
}
