using Orvel.UI.Components.Text;

namespace Orvel.Racing.Payoff;

/// <summary>A line of words that is written twice, in rich and in plain letters; the language decides which is seen.</summary>
internal sealed class BannerLine
{
    private readonly BoundedText _shown;
    private readonly TextMesh _letters;

    public BannerLine(BoundedText rich, BoundedText plain)
    {
        _shown = PayoffTexts.IsRichTextSupported ? rich : plain;
        rich.SceneObject.SetActive(_shown == rich);
        plain.SceneObject.SetActive(_shown == plain);
        _letters = _shown.Get<TextMesh>()!;
    }

    public float Alpha
    {
        get => _letters.Color.A;
        set => _letters.Color = _letters.Color.WithAlpha(value);
    }

    public void Write(string text) => _shown.UpdateText(text);

    public Tween FadeTo(float alpha, float seconds) =>
        Tweens.To(this, static line => line.Alpha, static (line, value) => line.Alpha = value, alpha, seconds).Ease(Ease.Linear);
}
