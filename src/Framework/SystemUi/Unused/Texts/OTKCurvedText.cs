namespace Orvel.SystemUi;

/// <summary>A text that is bent along a circle. The top of the circle is at the object's position.</summary>
public sealed partial class OTKCurvedText : OTKText
{
    /// <summary>The circle's radius in units is this times <see cref="scaleFactor"/>.</summary>
    [Copied] public float radius = 0.5f;

    /// <summary>The arc that the label's width is spread over, in degrees.</summary>
    [Copied] public float wrapAngle = 360f;

    [Copied] public float scaleFactor = 100f;

    private float _bentRadius = -1f;

    public float Circumference => MathF.Tau * radius * scaleFactor;

    protected override void OnFrame()
    {
        RectTransform.SizeDelta = RectTransform.SizeDelta with { X = Circumference * wrapAngle / 360f };
        if (_bentRadius == radius * scaleFactor) return;
        _bentRadius = radius * scaleFactor;
        Bend = _bentRadius == 0f ? null : OntoCircle;
    }

    private Vector3 OntoCircle(Vector3 point)
    {
        var (sin, cos) = MathF.SinCos(point.X / _bentRadius);
        return new Vector3(sin * (_bentRadius + point.Y), cos * (_bentRadius + point.Y) - _bentRadius, 0f);
    }
}
