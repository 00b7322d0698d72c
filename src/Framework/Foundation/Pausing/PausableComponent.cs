namespace Orvel.Pausing;

/// <summary>Something that can be held and let go on.</summary>
public interface IPausable
{
    void OnPause();

    void OnResume();
}

/// <summary>Passes a pause on to an object and remembers it. To follow the global pause, see <see cref="PausableBehaviour"/>.</summary>
public sealed class PausableComponent(IPausable pausableObj)
{
    public IPausable PausableObj { get; } = pausableObj;

    public bool IsPaused { get; private set; }

    public void PauseBegin()
    {
        PausableObj.OnPause();
        IsPaused = true;
    }

    public void PauseEnd()
    {
        PausableObj.OnResume();
        IsPaused = false;
    }
}
