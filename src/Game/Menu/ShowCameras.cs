namespace Orvel.Racing.Menu;

/// <summary>Goes through a list of views, one after the other, without end.</summary>
public sealed partial class ShowCameras : Behaviour
{
    [Copied] public List<ShowShot> Shots = [];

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

    /// <summary>Changes to a view now, as fast as its blend allows.</summary>
    public void Show(int shot)
    {
        Shots[_shot].View!.Priority = Waiting;
        Shots[shot].View!.Priority = Shown;
        (_shot, _left) = (shot, Shots[shot].Seconds);
    }
}
