namespace Orvel.Racing.Menu;

/// <summary>A view of <see cref="ShowCameras"/>.</summary>
[Record]
public sealed partial class ShowShot
{
    public VirtualCamera? View;

    /// <summary>How long it is shown, the blend to it included.</summary>
    public float Seconds = 12f;
}
