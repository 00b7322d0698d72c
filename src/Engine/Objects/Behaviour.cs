using System.Collections;

namespace Orvel.Engine;

/// <summary>A component with an on-off switch, frame calls, app notices and routines.</summary>
public abstract class Behaviour : Component
{
    private bool _enabled = true;
    private bool _running;

    /// <summary>A disabled behaviour gets no frame calls and no notices; its methods still work.</summary>
    public bool Enabled
    {
        get => _enabled;
        set
        {
            if (_enabled == value) return;
            _enabled = value;
            if (!value) Halt();
            else if (IsCreated && !HasEnded && SceneObject.IsAwake) Run();
        }
    }

    /// <summary>True when enabled on an active object of a loaded scene.</summary>
    public bool IsActiveAndEnabled => _running;

    internal bool IsStarted { get; private set; }

    /// <summary>Where the behaviour stands in the lists of frame calls.</summary>
    internal CallPlaces Places;

    /// <summary>The routines that end with this behaviour, as a chain.</summary>
    internal Routine? FirstRoutine { get; set; }

    protected virtual void OnEnable()
    {
    }

    /// <summary>Runs once, in the first frame after the behaviour is enabled, before its first <see cref="OnFrame"/>.</summary>
    protected virtual void OnFirstFrame()
    {
    }

    protected virtual void OnFrame()
    {
    }

    /// <summary>Runs when all <see cref="OnFrame"/> calls of the frame are done.</summary>
    protected virtual void OnLateFrame()
    {
    }

    protected virtual void OnDisable()
    {
    }

    /// <summary>Another window came in front (false) or ours came back (true).</summary>
    protected virtual void OnAppFocus(bool focused)
    {
    }

    /// <summary>The window was minimised (true) or restored (false).</summary>
    protected virtual void OnAppPause(bool paused)
    {
    }

    /// <summary>The program ends; nothing is destroyed yet.</summary>
    protected virtual void OnAppQuit()
    {
    }

    /// <summary>
    /// Starts a routine: its first step runs at once, up to its first wait. It ends with this component or when its object is switched off.
    /// </summary>
    public Routine StartRoutine(IEnumerator steps) => GameEngine.Current.Routines.Start(this, steps);

    public void StopRoutine(Routine? routine) => routine?.Stop();

    public void StopAllRoutines()
    {
        while (FirstRoutine is { } routine) routine.Stop();
    }

    /// <summary>For kinds that the engine itself keeps lists of; runs before <see cref="OnEnable"/> and <see cref="OnDisable"/>.</summary>
    internal virtual void RunningChanged(bool running)
    {
    }

    internal override void Wake()
    {
        if (_enabled) Run();
    }

    internal override void Sleep()
    {
        Halt();
        StopAllRoutines();
    }

    internal void CallFirstFrame()
    {
        IsStarted = true;
        OnFirstFrame();
    }

    internal void CallFrame() => OnFrame();

    internal void CallLateFrame() => OnLateFrame();

    internal void CallAppFocus(bool focused) => OnAppFocus(focused);

    internal void CallAppPause(bool paused) => OnAppPause(paused);

    internal void CallAppQuit() => OnAppQuit();

    internal void CopyEnabled(Behaviour source) => _enabled = source._enabled;

    private void Run()
    {
        if (_running) return;
        _running = true;
        GameEngine.Current.Calls.Add(this);
        RunningChanged(true);
        Guard.Call(this, static behaviour => behaviour.OnEnable());
    }

    private void Halt()
    {
        if (!_running) return;
        _running = false;
        GameEngine.Current.Calls.Remove(this);
        RunningChanged(false);
        Guard.Call(this, static behaviour => behaviour.OnDisable());
    }
}
