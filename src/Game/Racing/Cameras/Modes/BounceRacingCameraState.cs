namespace Orvel.Racing.Races;

/// <summary>Keeps its height while the car bounces before it.</summary>
public sealed partial class BounceRacingCameraState : CinematicCameraState
{
    /// <summary>Tiles from the car.</summary>
    [Copied] public float m_DeltaDistanceZ;

    /// <summary>Tiles above where the car was when the mode began.</summary>
    [Copied] public float m_DeltaDistanceY;

    private float _height;

    private Transform Car => PlayerVehicle.GridObject.m_GridAnchor;

    public override void StartState()
    {
        base.StartState();
        _height = Car.Position.Y + m_DeltaDistanceY;
        StandBy(Car.Forward.WithY(0f).Normalized());
    }

    public override void UpdateState(float deltaTime)
    {
        base.UpdateState(deltaTime);
        StandBy(-Car.Forward);
    }

    private void StandBy(Vector3 direction) => m_VirtualCamera.Transform.Position = (Car.Position + direction * m_DeltaDistanceZ).WithY(_height);
}
