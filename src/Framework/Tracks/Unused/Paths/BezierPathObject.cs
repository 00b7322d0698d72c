namespace Orvel.Gameplay.Tracks;

/// <summary>Moves its object along a path at an even speed and stops at the end.</summary>
public sealed partial class BezierPathObject : Behaviour
{
    /// <summary>Length units a second.</summary>
    [Copied] public float Velocity = 0.5f;

    /// <summary>How far ahead the object looks, in length units; 0 leaves its rotation alone.</summary>
    [Copied] public float LookAtDistance;

    /// <summary>The path to follow.</summary>
    [Copied] public TrackPath? Path;

    /// <summary>Length units from the path's start.</summary>
    [Copied] public float CurrentDistance;

    protected override void OnFrame()
    {
        if (!Path.Exists() || !(Path.Length > 0f)) return;
        CurrentDistance += Velocity * Clock.Delta;
        var ratio = Numbers.Clamp01(CurrentDistance / Path.Length);
        Transform.Position = Path.GetPointOnPath(ratio);
        var ahead = (CurrentDistance + LookAtDistance) / Path.Length;
        if (ahead < 1f && LookAtDistance > 0f) Transform.LookAt(Path.GetPointOnPath(ahead), Path.GetUp(ratio).Normalized());
    }
}
