namespace Orvel.Gameplay.Tracks.Vehicle;

/// <summary>Holds the scene's players and puts their vehicles on their paths at the start.</summary>
public partial class PlayerManager : Behaviour
{
    private static readonly PerEngine<PlayerManager?> s_instance = new(static () => null);

    public static PlayerManager? Instance => s_instance.Value.IfExists();

    public static bool IsInstanceNull => !s_instance.Value.Exists();

    [Copied] public List<Player> Players { get; set; } = [];

    /// <summary>The first player; there must be one.</summary>
    public Player FirstPlayer => Players[0];

    protected override void OnCreate() => s_instance.Value = this;

    protected override void OnFirstFrame()
    {
        foreach (var player in Players)
            if (player.Vehicle is { CurrentTrackPath: { } path } vehicle) vehicle.InitPosition(path, vehicle.Transform.Position);
    }

    protected override void OnDestroy()
    {
        if (s_instance.Value == this) s_instance.Value = null;
    }
}
