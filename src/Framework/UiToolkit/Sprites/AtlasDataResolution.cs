using System.Globalization;

namespace Orvel.Sprites;

/// <summary>All sprites of an atlas, painted for one size of screen.</summary>
[Record]
public sealed partial class AtlasDataResolution
{
    /// <summary>How many pixels an interface unit has; see <see cref="OrvelSprite.ScreenScale"/>.</summary>
    public float Scale = 1f;

    /// <summary>The sprites by their names.</summary>
    public Dictionary<string, SpriteData> SpriteDataList = [];

    public void ClearData() => SpriteDataList.Clear();

    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"@{Scale}x");
}
