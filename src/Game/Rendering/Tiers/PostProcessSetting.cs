namespace Orvel.Racing.Rendering;

/// <summary>Whether bright things glow; those who own a bloom ask.</summary>
public sealed class PostProcessSetting : TierSetting
{
    public bool m_BloomOn;

    public override void ApplySetting() =>
        RORadarev.LogFormat(TierManager.LogTag, "Applied post process setting:\n\tBloom: {0}", m_BloomOn ? "ON" : "OFF");
}
