namespace Orvel.Content.Templates;

/// <summary>The game's name as it stands on the splash and in the menu.</summary>
internal static class Logo
{
    public static TextMesh Add(string name, float size, Transform parent)
    {
        var text = new SceneObject(name, parent) { Layer = parent.SceneObject.Layer }.Add<TextMesh>();
        (text.Text, text.CharacterSize, text.Anchor) = ("Zoomvale", size, TextAnchor.MiddleCenter);
        (text.Color, text.LowerColor, text.Gloss) = (Palette.Sun, Palette.Orange, 0.85f);
        (text.OutlineColor, text.OutlineWidth) = (Palette.Night, 0.085f);
        (text.ShadowColor, text.ShadowOffset) = (Palette.Purple, new Vector2(0f, -0.085f));
        text.SceneObject.Add<ArchedText>();
        return text;
    }
}
