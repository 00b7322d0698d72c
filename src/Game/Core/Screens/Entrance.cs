namespace Orvel.Racing.Core;

/// <summary>How one thing comes onto a screen.</summary>
[Record]
public sealed partial class Entrance
{
    public Transform? Thing;

    /// <summary>Seconds after the screen opens.</summary>
    public float Delay;

    /// <summary>Where it comes from, in units from its place; zero lets it grow from nothing.</summary>
    public Vector3 From;
}
