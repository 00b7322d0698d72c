namespace Orvel.Racing.Menu;

/// <summary>Goes through a list of views, one after the other, without end.</summary>
public sealed partial class ShowCameras : Behaviour
{
    [Copied] public List<VirtualCamera> Shots = [];

    /// <summary>Seconds from one view to the next.</summary>
    [Copied] public float ShotTime = 14f;

    private const int Shown = 20;
    private const int Waiting = 10;

    private int _shot;
    private float _left;

    protected override void OnFirstFrame() => Show(0);

    protected override void OnFrame()
    {
        _left -= Clock.Delta;
        if (_left <= 0f) Show((_shot + 1) % Shots.Count);
    }

    /// <summary>Changes to a view at once, as fast as its blend allows.</summary>
    public void Show(int shot)
    {
        Shots[_shot].Priority = Waiting;
        Shots[shot].Priority = Shown;
        (_shot, _left) = (shot, ShotTime);
    }
}
