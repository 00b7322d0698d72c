using Orvel.Gameplay.Tracks.Vehicle;

namespace Orvel.Gameplay.Tracks.Track.AttachedEvents;

/// <summary>An effect that an event on a track runs. What derives from it calls the base <see cref="Trigger"/> first.</summary>
public partial class TrackAttachedEventComponent : Behaviour
{
    /// <summary>Hears of each run.</summary>
    [UniqueListeners] public partial event Action<TrackAttachedEventComponent, VehicleBase> OnComponentTriggered;

    /// <summary>The event that runs this effect.</summary>
    public TrackAttachedEvent? TrackAttachedEvent { get; set; }

    public Type ComponentType => GetType();

    protected override void OnDestroy() => m_OnComponentTriggered = null;

    public virtual void Init(TrackAttachedEvent trackAttachedEvent) => TrackAttachedEvent = trackAttachedEvent;

    public virtual void Load()
    {
    }

    public virtual void Reset()
    {
    }

    public virtual void Trigger(VehicleBase vehicle) => m_OnComponentTriggered?.Invoke(this, vehicle);

    /// <summary>A vehicle has passed the end of the zone that the effect's event begins.</summary>
    public virtual void OnEndTrackAttachedEventTriggered(TrackAttachedEvent endEvent, VehicleBase vehicle)
    {
    }
}
