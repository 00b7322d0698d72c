using System.Linq;
using Orvel.Localization.Locales;

namespace Orvel.Localization;

/// <summary>A font for languages that others don't serve well.</summary>
[Record]
public sealed partial class LocalizedFont
{
    public Font? Font;

    /// <summary>Moves the texts that it is used for, in units.</summary>
    public Vector3 Offset = Vector3.One;

    /// <summary>A factor on the size of the letters; 0 means 1.</summary>
    public float Scale = 1f;

    /// <summary>The languages that it is for.</summary>
    public List<Locale?> Locales = [];

    /// <summary>The fonts in whose place it comes; none for all.</summary>
    public List<Font?> ReplacedFonts = [];

    public LocalizedFont()
    {
    }

    public LocalizedFont(Font font, params Locale?[] locales)
    {
        ArgumentNullException.ThrowIfNull(font);
        Font = font;
        Locales = [.. locales];
    }

    /// <summary>What it does, for people: "ja, ko: Title → Kana".</summary>
    public string Name
    {
        get
        {
            var locales = string.Join(", ", Locales.Select(static locale => locale?.ID).Where(static id => !string.IsNullOrEmpty(id)));
            var replaced = string.Join(", ", ReplacedFonts.Where(static font => font.Exists()).Select(static font => font!.Name));
            return $"{locales}{(locales.Length > 0 ? ": " : "")}{(replaced.Length > 0 ? replaced : "*")} {(Font.Exists() ? "→ " + Font.Name : "")}";
        }
    }

    internal bool Replaces(Font? font) => ReplacedFonts.Count == 0 || font.Exists() && ReplacedFonts.Contains(font);
}
