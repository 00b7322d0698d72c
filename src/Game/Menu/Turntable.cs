namespace Orvel.Racing.Menu;

/// <summary>Turns its object slowly to and fro about the up direction.</summary>
public sealed partial class Turntable : Behaviour
{
    /// <summary>The direction in the middle of the swing, in degrees.</summary>
    [Copied] public float Heading;

    /// <summary>How far it swings to each side, in degrees.</summary>
    [Copied] public float Reach = 30f;

    /// <summary>Seconds for the way there and back.</summary>
    [Copied] public float Period = 40f;

    protected override void OnFrame() =>
        Transform.LocalEuler = new Vector3(0f, Heading + MathF.Sin((float)(Clock.Time / Period % 1.0) * MathF.Tau) * Reach, 0f);
}
