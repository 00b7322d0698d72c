namespace Orvel.Racing.Debug;

/// <summary>Logs what enters and leaves the colliders of its object.</summary>
public sealed class CollisionFunctionLog : TriggerListener
{
    protected override void OnTriggerEnter(Collider other) => Tell(nameof(OnTriggerEnter), other);

    protected override void OnTriggerExit(Collider other) => Tell(nameof(OnTriggerExit), other);

    private void Tell(string notice, Collider other) => Log.Info($"[Collsion Log] {notice} between {Name} and {other.Name}", this);
}
