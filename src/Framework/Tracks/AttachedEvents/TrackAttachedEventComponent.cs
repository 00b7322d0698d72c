using Orvel.Gameplay.Tracks.Vehicle;

namespace Orvel.Gameplay.Tracks.Track.AttachedEvents;

/// <summary>An effect that an event on a track runs. What derives from it calls the base <see cref="Trigger"/> first.</summary>
public partial class TrackAttachedEventComponent : Behaviour
{
    private Action<TrackAttachedEventComponent, VehicleBase>? _onComponentTriggered;

    /// <summary>Hears of each run; a handler is held once, however often it is added.</summary>
    public event Action<TrackAttachedEventComponent, VehicleBase> OnComponentTriggered
    {
        add => _onComponentTriggered = _onComponentTriggered - value + value;
        remove => _onComponentTriggered -= value;
    }

    /// <summary>The event that runs this effect.</summary>
    public TrackAttachedEvent? TrackAttachedEvent { get; set; }

    public Type ComponentType => GetType();

    protected override void OnDestroy() => _onComponentTriggered = null;

    public virtual void Init(TrackAttachedEvent trackAttachedEvent) => TrackAttachedEvent = trackAttachedEvent;

    public virtual void Load()
    {
    }

    public virtual void Reset()
    {
    }

    public virtual void Trigger(VehicleBase vehicle) => _onComponentTriggered?.Invoke(this, vehicle);

    /// <summary>A vehicle has passed the end of the zone that the effect's event begins.</summary>
    public virtual void OnEndTrackAttachedEventTriggered(TrackAttachedEvent endEvent, VehicleBase vehicle)
    {
    }
}
