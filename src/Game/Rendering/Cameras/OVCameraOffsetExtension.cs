namespace Orvel.Racing.Races;

/// <summary>Moves and turns a virtual camera a little, whenever its owner says so.</summary>
public sealed partial class OVCameraOffsetExtension : RigExtension
{
    /// <summary>Added to the camera's place, in the world.</summary>
    [Copied] public Vector3 m_Offset;

    /// <summary>Added to the camera's turn, in degrees.</summary>
    [Copied] public Vector3 m_AngleCorrection;

    /// <summary>Asked after each step of the rig whether to correct now.</summary>
    [UniqueListeners] public partial event Func<bool> OnPostUpdate;

    protected override void AfterStage(VirtualCamera camera, RigStage stage, ref RigState state, float deltaTime)
    {
        if (m_OnPostUpdate?.Invoke() != true) return;
        state.PositionCorrection += m_Offset;
        state.RotationCorrection *= Rotations.FromEuler(m_AngleCorrection);
    }
}
