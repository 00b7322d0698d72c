using Orvel.Platforms;

namespace Orvel.Racing.Core;

/// <summary>Scales and shifts its object once, by the class of the picture's shape.</summary>
public partial class ScaleByScreenRatio : Behaviour
{
    /// <summary>Acts as soon as it is created; else in its first frame.</summary>
    [Copied] public bool m_ApplyOnAwake = true;

    /// <summary>The first that names the picture's class counts.</summary>
    [Copied] public ScaleByScreenRatioData[] m_ScreenRatioData = [];

    public virtual void UpdateScaleWithAspectRatio()
    {
        if (Array.Find(m_ScreenRatioData, entry => entry.m_ScreenRatios.Contains(DeviceInfo.ScreenRatio)) is not { } data) return;
        if (data.m_UseThreeVectorScale) ApplyChanges(data.m_ThreeVectorScaleRatio, data.m_LocalOffset);
        else ApplyChanges(data.m_ScaleRatio, data.m_LocalOffset);
    }

    /// <summary>Leaves the depth as it is.</summary>
    public void ApplyChanges(float ratio, Vector3 offset) => ApplyChanges(new Vector3(ratio, ratio, 1f), offset);

    public void ApplyChanges(Vector3 ratio, Vector3 offset)
    {
        Transform.LocalScale *= ratio;
        Transform.LocalPosition += offset;
    }

    protected override void OnCreate()
    {
        if (m_ApplyOnAwake) UpdateScaleWithAspectRatio();
    }

    protected override void OnFirstFrame()
    {
        if (!m_ApplyOnAwake) UpdateScaleWithAspectRatio();
    }

    [Record]
    public sealed partial class ScaleByScreenRatioData
    {
        public string m_Name = "";
        public List<DeviceInfo.eScreenRatio> m_ScreenRatios = [];
        public bool m_UseThreeVectorScale;
        public float m_ScaleRatio = 1f;
        public Vector3 m_ThreeVectorScaleRatio = Vector3.One;
        public Vector3 m_LocalOffset;
    }
}
