namespace Orvel.Engine;

/// <summary>The picture that the game draws: always 16:9, whatever shape the window has. The host keeps it up to date.</summary>
public sealed class ScreenInfo
{
    /// <summary>The height of interface units under the usual interface camera.</summary>
    public const float InterfaceHeight = 768f;

    private float _scale = 1f;

    /// <summary>The picture's size in pixels as it is drawn; touches are told in these.</summary>
    public int Width { get; private set; } = 1280;

    public int Height { get; private set; } = 720;

    /// <summary>The size in pixels that the picture has on the display.</summary>
    public int SystemWidth { get; private set; } = 1280;

    public int SystemHeight { get; private set; } = 720;

    /// <summary>
    /// How many pixels interface cameras draw for each of the picture's, along either side: letters stay legible in a coarse picture.
    /// </summary>
    public int InterfaceFineness { get; set; } = 1;

    public float Aspect => (float)Width / Height;

    public ScreenOrientation Orientation => Width < Height ? ScreenOrientation.Portrait : ScreenOrientation.LandscapeLeft;

    /// <summary>How a device may be held for the picture to turn with it; none for all ways. A window never turns.</summary>
    public IReadOnlyList<ScreenOrientation> AllowedOrientations { get; set; } = [];

    /// <summary>Dots an inch of the display that shows the window.</summary>
    public float Dpi { get; private set; } = 96f;

    /// <summary>How many pictures the display shows in a second.</summary>
    public float RefreshRate { get; set; } = 60f;

    /// <summary>Whether the picture fills the display, with no window's frame around it.</summary>
    public bool IsFullScreen
    {
        get => Window?.IsFullScreen ?? field;
        set
        {
            field = value;
            Window?.IsFullScreen = value;
        }
    }

    /// <summary>Keeps the display from going dark while nobody touches anything.</summary>
    public bool StaysAwake
    {
        get;
        set
        {
            field = value;
            Window?.StaysAwake = value;
        }
    } = true;

    public Rect SafeArea => new(0f, 0f, Width, Height);

    /// <summary>Raised after the size or the density changed.</summary>
    public event Action? Changed;

    /// <summary>
    /// Draws the picture with about so many pixels and shows it stretched; the ratio to the display's own stays when the window changes.
    /// </summary>
    public void SetResolution(int width, int height)
    {
        _scale = Math.Clamp(MathF.Max((float)width / SystemWidth, (float)height / SystemHeight), 0.05f, 1f);
        Apply(Dpi);
    }

    /// <summary>Whether the game runs in a window, for somebody who waits.</summary>
    public bool HasWindow => Window is not null;

    /// <summary>What shows the picture; null under a host without a window.</summary>
    internal NativeWindow? Window { get; set; }

    internal void Set(int width, int height, float dpi)
    {
        SystemWidth = width;
        SystemHeight = height;
        Apply(dpi);
    }

    private void Apply(float dpi)
    {
        var width = Math.Max(1, Numbers.RoundToInt(SystemWidth * _scale));
        var height = Math.Max(1, Numbers.RoundToInt(SystemHeight * _scale));
        if (width == Width && height == Height && dpi == Dpi) return;
        Width = width;
        Height = height;
        Dpi = dpi;
        Guard.Raise(Changed);
    }
}
