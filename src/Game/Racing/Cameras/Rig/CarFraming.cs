namespace Orvel.Racing.Races;

/// <summary>Lifts a virtual camera's gaze so that the sky is seen, but never turns so far that the car would leave the picture. All are shares of the field of view.</summary>
public sealed partial class CarFraming : RigExtension
{
    [Copied] public float m_Lift = 0.1f;

    /// <summary>How far from the middle the car may be: to the side, as a share of the width, and up or down.</summary>
    [Copied] public Vector2 m_Reach = new(0.11f, 0.25f);

    protected override void AfterStage(VirtualCamera camera, RigStage stage, ref RigState state, float deltaTime)
    {
        if (stage != RigStage.Final || !camera.Follow.Exists()) return;
        state.RotationCorrection *= Rotations.FromEuler(-m_Lift * state.FieldOfView, 0f, 0f);
        var car = Quaternion.Conjugate(state.Rotation).Rotate(camera.Follow.Position - state.Position);
        var seen = new Vector2(MathF.Atan2(car.X, MathF.Sqrt(car.Y * car.Y + car.Z * car.Z)), MathF.Atan2(car.Y, car.Z)) * Numbers.RadiansToDegrees;
        var reach = m_Reach * new Vector2(camera.Aspect, 1f) * state.FieldOfView;
        var beyond = seen - Vector2.Clamp(seen, -reach, reach);
        state.RotationCorrection *= Rotations.FromEuler(-beyond.Y, 0f, 0f) * Rotations.FromEuler(0f, beyond.X, 0f);
    }
}
