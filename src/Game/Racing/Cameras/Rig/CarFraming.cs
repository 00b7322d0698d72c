namespace Orvel.Racing.Races;

/// <summary>
/// Lifts a virtual camera's gaze so that the sky is seen, but never turns so far that the car would leave the picture. All
/// are shares of the field of view.
/// </summary>
public sealed partial class CarFraming : RigExtension
{
    /// <summary>Knows where the car is.</summary>
    [Copied] public RacingCameraContext m_Context = null!;

    [Copied] public float m_Lift = 0.1f;

    /// <summary>How far from the middle the car may be: to the side, as a share of the width, and up or down.</summary>
    [Copied] public Vector2 m_Reach = new(0.11f, 0.25f);

    /// <summary>On half a screen the buttons are near: so far beside the middle the car stays, away from them.</summary>
    [Copied] public float m_AwayFromButtons = 0.05f;

    /// <summary>Degrees from the car's middle to its roof or wheels, which the narrowest view of a blast must hold too.</summary>
    private const float HalfACar = 8f;

    protected override void AfterStage(VirtualCamera camera, RigStage stage, ref RigState state, float deltaTime)
    {
        if (stage != RigStage.Final || !camera.Follow.Exists()) return;
        state.RotationCorrection *= Rotations.FromEuler(-m_Lift * state.FieldOfView, 0f, 0f);
        var car = Quaternion.Conjugate(state.Rotation).Rotate(m_Context.CarInSight - state.Position);
        var seen = new Vector2(MathF.Atan2(car.X, MathF.Sqrt(car.Y * car.Y + car.Z * car.Z)), MathF.Atan2(car.Y, car.Z)) * Numbers.RadiansToDegrees;
        var reach = m_Reach * new Vector2(camera.Aspect, 1f) * state.FieldOfView;
        reach.Y = MathF.Min(reach.Y, MathF.Max(state.FieldOfView / 2f - HalfACar, 0f));
        if (camera.Aspect < 1f)
        {
            var away = m_AwayFromButtons * camera.Aspect * state.FieldOfView;
            seen.X -= m_Context.Vehicle.PlayerID == ePlayerID.PLAYER_TWO ? -away : away;
            reach.X = 0f;
        }

        var beyond = seen - Vector2.Clamp(seen, -reach, reach);
        state.RotationCorrection *= Rotations.FromEuler(-beyond.Y, 0f, 0f) * Rotations.FromEuler(0f, beyond.X, 0f);
    }
}
