namespace Orvel.Gameplay.Tracks.Navigation;

/// <summary>Drives a given distance and tells when it is there.</summary>
public class DistanceProbe : Probe
{
    public Action<DistanceProbe>? OnDistanceReached;

    public float TargetDistance { get; set; }

    public override void UpdateProbe(float deltaTime)
    {
        MoveBy(Math.Clamp(SearchVelocity * deltaTime, 0f, SearchMinDistanceTrigger));
        if (TraveledDistance > TargetDistance) OnDistanceReached?.Invoke(this);
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        OnDistanceReached = null;
    }
}
