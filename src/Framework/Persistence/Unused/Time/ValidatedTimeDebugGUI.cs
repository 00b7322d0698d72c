namespace Orvel.Ntp;

/// <summary>Shows developers the time, green while it can be trusted, else red.</summary>
public sealed partial class ValidatedTimeDebugGUI : Behaviour
{
    private OverlayStyle _style = OverlayStyle.Usual;

    protected override void OnFrame()
    {
        if (ValidatedTime.IsInstanceNull) return;
        var size = Numbers.RoundToInt(Screen.Height / 50f);
        var color = ValidatedTime.IsTrusted ? Color.Green : Color.Red;
        if (_style.FontSize != size || _style.TextColor != color)
            _style = new OverlayStyle { FontSize = size, TextColor = color, IsBold = true, Anchor = new Vector2(0.5f, 1f), Fill = Color.Clear };
        Overlay.Box(new Rect(0f, 0f, Screen.Width, Screen.Height), ValidatedTime.Instance.ToString(), _style);
    }
}
