namespace Orvel.Racing.Races;

/// <summary>Gives one virtual camera another up than its rig has.</summary>
public sealed partial class WorldUpOverrideExtension : RigExtension
{
    /// <summary>Whose up it takes; the world's without one.</summary>
    [Copied] public Transform? m_WorldUpOverride;

    public bool ApplyOverride { get; set; } = true;

    protected override void AfterStage(VirtualCamera camera, RigStage stage, ref RigState state, float deltaTime)
    {
        if (ApplyOverride) state.ReferenceUp = m_WorldUpOverride.Exists() ? m_WorldUpOverride.Up : Vector3.UnitY;
    }
}
