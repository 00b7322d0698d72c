using Orvel.UI.Components.Text;

namespace Orvel.Racing.Core;

/// <summary>A fitted label with any number of shadows.</summary>
public partial class BoundedTextShadows : BoundedText
{
    [Copied] public List<sShadowText> m_ShadowTexts = [];

    public TextMesh OriginalText => TextMesh;

    public override void UpdateText(string text)
    {
        base.UpdateText(text);
        SetShadow();
    }

    public void SetShadow() => sShadowText.Follow(m_ShadowTexts, TextMesh, DefaultCharacterSize);

    public void SetMainColor(Color color) => TextMesh.Color = color;

    public void SetShadowColor(int index, Color color) => sShadowText.SetColor(m_ShadowTexts, index, color);
}
