namespace Orvel.Racing.Core;

/// <summary>A second text mesh that lies behind a label as its shadow.</summary>
[Record]
public sealed partial class sShadowText
{
    public TextMesh? TextMesh;

    /// <summary>The shadow's local position while the label's letters have their full size.</summary>
    public Vector3 Offset;

    /// <summary>Copies the text and the layout of a label to its shadow. The shadow moves closer as the label's letters get smaller.</summary>
    internal static void Follow(TextMesh? shadow, Vector3 offset, TextMesh label, float fullSize)
    {
        if (!shadow.Exists()) return;
        shadow.Alignment = label.Alignment;
        shadow.Anchor = label.Anchor;
        shadow.CharacterSize = label.CharacterSize;
        shadow.LineSpacing = label.LineSpacing;
        shadow.FontSize = label.FontSize;
        shadow.Text = label.Text;
        shadow.Transform.LocalPosition = fullSize > 0f ? offset * (label.CharacterSize / fullSize) : offset;
    }

    internal static void Follow(List<sShadowText> shadows, TextMesh label, float fullSize)
    {
        foreach (var shadow in shadows) Follow(shadow.TextMesh, shadow.Offset, label, fullSize);
    }

    internal static void SetColor(List<sShadowText> shadows, int index, Color color)
    {
        if (index >= 0 && index < shadows.Count) shadows[index].TextMesh.IfExists()?.Color = color;
    }
}
