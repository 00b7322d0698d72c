namespace Orvel.Racing.Rendering;

/// <summary>The frames a second that a level must reach to pass.</summary>
public sealed class BenchmarkFramerateSetting : TierSetting
{
    public float m_Framerate;
}
