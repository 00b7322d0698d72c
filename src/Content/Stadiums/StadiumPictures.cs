using System.Linq;

namespace Orvel.Content.Stadiums;

/// <summary>What the screens of the stadium and beside the road show: the game's own icons before rays of colour.</summary>
internal static class StadiumPictures
{
    private const string Folder = "Textures/Stadium/";
    private const string SponsorsPath = Folder + "Sponsors";
    private const int Width = 256;
    private const int Height = 128;

    private static readonly (string Icon, Color Color)[] s_posters =
        [("Trophy", Palette.Purple), ("Car", Palette.Red), ("Spark", Palette.Sky), ("Heart", Palette.Pink)];

    public static List<Texture?> OnScreens => [.. s_posters.Select(static poster => Resources.Load<Texture2D>(Folder + poster.Icon))];

    /// <summary>All four in one picture, a quarter each.</summary>
    public static Texture2D Sponsors => Resources.Load<Texture2D>(SponsorsPath)!;

    public static void Register(ResourceStore resources)
    {
        foreach (var (icon, color) in s_posters) resources.Register(Folder + icon, () => Paint(icon, 1, [(icon, color)]));
        resources.Register(SponsorsPath, static () => Paint("Sponsors", 2, s_posters));
    }

    private static Texture2D Paint(string name, int across, (string Icon, Color Color)[] posters)
    {
        var texture = new Texture2D(Width * across, Height * across) { Name = name };
        for (var i = 0; i < posters.Length; i++) Poster(posters[i].Icon, posters[i].Color).DrawInto(texture, i % across * Width, i / across * Height);
        return texture;
    }

    private static SvgPicture Poster(string icon, Color color)
    {
        var drawing = SvgPicture.At("Pictures/Icons/" + icon);
        var rays = string.Concat(Enumerable.Range(0, 10).Select(static ray => $"""<path d="M0 0 L200 -32 V32 Z" transform="rotate({ray * 36})"/>"""));
        return new SvgPicture($"{icon} poster", FormattableString.Invariant($"""
            <svg xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink"
                 width="{Width}" height="{Height}" viewBox="0 0 {Width} {Height}">
              <rect width="{Width}" height="{Height}" fill="{(color * 0.8f).ToHex()}"/>
              <g transform="translate({Width / 2} {Height / 2})">
                <g fill="{color.ToHex()}">{rays}</g>
                <g transform="scale({116f / drawing.Size.Y}) translate({-drawing.Size.X / 2f} {-drawing.Size.Y / 2f})">{drawing.Svg}</g>
              </g>
            </svg>
            """));
    }
}
