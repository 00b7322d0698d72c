namespace Orvel.Gameplay.Tracks.Navigation.AutoPilot;

/// <summary>The two approaches of an <see cref="AutoPilotZone"/>.</summary>
public enum AutoPilotGateName
{
    None = 0,
    Gate1 = 1,
    Gate2 = 2,
}
