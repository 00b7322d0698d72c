namespace Orvel.Colors;

/// <summary>A colour by hue (0 to 360), saturation, lightness and alpha (0 to 1).</summary>
public struct HSLColor(float h, float s, float l, float a)
{
    private readonly float _h = Math.Clamp(h, 0f, 360f);
    private readonly float _s = Numbers.Clamp01(s);
    private float _l = Numbers.Clamp01(l);
    private readonly float _a = Numbers.Clamp01(a);

    public readonly float H => _h;
    public readonly float S => _s;
    public readonly float A => _a;

    public float L
    {
        readonly get => _l;
        set => _l = Numbers.Clamp01(value);
    }

    public static HSLColor FromRGBA(Color color)
    {
        var (r, g, b, a) = color;
        float max = MathF.Max(r, MathF.Max(g, b)), min = MathF.Min(r, MathF.Min(g, b));
        var l = (max + min) / 2f;
        if (max == min) return new HSLColor(0f, 0f, l, a);
        var range = max - min;
        var s = range / (l <= 0.5f ? max + min : 2f - max - min);
        var sector = max == r ? (g - b) / range : max == g ? (b - r) / range + 2f : (r - g) / range + 4f;
        return new HSLColor(Numbers.Repeat(sector * 60f, 360f), s, l, a);
    }

    public readonly Color ToRGBA()
    {
        if (_s == 0f) return new Color(_l, _l, _l, _a);
        var high = _l <= 0.5f ? _l * (1f + _s) : _l + _s - _l * _s;
        var low = 2f * _l - high;
        return new Color(Value(low, high, _h + 120f), Value(low, high, _h), Value(low, high, _h - 120f), _a);
    }

    private static float Value(float low, float high, float hue)
    {
        hue = Numbers.Repeat(hue, 360f);
        return hue switch
        {
            < 60f => low + (high - low) * hue / 60f,
            < 180f => high,
            < 240f => low + (high - low) * (240f - hue) / 60f,
            _ => low,
        };
    }
}
