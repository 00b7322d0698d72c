namespace Orvel.Racing.Builder;

/// <summary>A meter that fills as the track gets long enough for a race.</summary>
public sealed partial class TrackLengthIndicator : Behaviour
{
    public const string SHADER_CUTOFF_KEYWORD = "_Cutoff";
    public const float MAX_RATIO = 1f;
    public const float MIN_RATIO = 0f;

    /// <summary>The meter's fill. Its material needs the property "_Cutoff".</summary>
    [Copied] public MeshRenderer m_FillMeterRenderer = null!;

    private Material? m_MaterialCopy;

    public float CurrentRatio { get; private set; }

    public void Initialize()
    {
        if (m_MaterialCopy is not null) return;
        m_FillMeterRenderer.SharedMaterial = m_MaterialCopy = m_FillMeterRenderer.SharedMaterial?.Clone();
        SetRatio(MIN_RATIO);
    }

    public void CleanUp()
    {
        m_MaterialCopy?.Destroy();
        m_MaterialCopy = null;
    }

    public void SetRatio(float ratio)
    {
        if (m_MaterialCopy is null) return;
        CurrentRatio = Math.Clamp(ratio, MIN_RATIO, MAX_RATIO);
        m_MaterialCopy.SetFloat(SHADER_CUTOFF_KEYWORD, CurrentRatio);
    }
}
