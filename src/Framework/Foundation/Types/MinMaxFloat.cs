namespace Orvel.Types;

/// <summary>A range for tuning; the maximum may lie below the minimum.</summary>
public struct MinMaxFloat(float min, float max)
{
    /// <summary>The value at ratio 0.</summary>
    public float Min = min;

    /// <summary>The value at ratio 1.</summary>
    public float Max = max;

    public readonly float Lerp(float ratio) => Numbers.Lerp(Min, Max, ratio);
}
