using Orvel.UI.Components.Text;

namespace Orvel.Racing.Core;

/// <summary>A translated label with one shadow.</summary>
public partial class LocalizedTextShadow : LocalizedText
{
    [Copied] public TextMesh? m_ShadowText;

    /// <summary>The shadow's local position while the label's letters have their full size.</summary>
    [Copied] public Vector3 m_Offset;

    public TextMesh OriginalText => TextMesh;

    public override void UpdateText(string text)
    {
        base.UpdateText(text);
        SetShadow();
    }

    public void SetShadow() => sShadowText.Follow(m_ShadowText, m_Offset, TextMesh, DefaultCharacterSize);

    public void SetMainColor(Color color) => TextMesh.Color = color;

    public void SetShadowColor(Color color) => m_ShadowText.IfExists()?.Color = color;
}
