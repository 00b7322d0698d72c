using System.Diagnostics;
using SDL;
using static SDL.SDL3;

namespace Orvel.Engine;

/// <summary>Runs an engine in a native window: events in, frames at the screen's pace, pictures out.</summary>
public sealed class WindowHost : IDisposable
{
    private const int MostHurriedFrames = 12;

    /// <summary>Ten a second: a driver that is renewed takes some seconds.</summary>
    private const int MostTries = 300;

    private readonly GameEngine _engine;
    private readonly NativeWindow _window;
    private readonly WindowEvents _events;
    private readonly FramePacer _pacer = new();
    private readonly QuitSignals _signals;
    private int _speed = 1;
    private bool _hasSound;
    private bool _hearsOfDevices;
    private readonly WindowOptions _options;
    private GlGraphicsDevice _picture;

    /// <summary>Opens the window; throws <see cref="NoWindowException"/> with a clear message where there can be none.</summary>
    public WindowHost(GameEngine engine, WindowOptions options)
    {
        _engine = engine;
        _options = options;
        _hasSound = options.IsUnseen;
        ProcessMemory.ReturnLargeBlocks();
        engine.Screen.Window = _window = new NativeWindow(options);
        _events = new WindowEvents(engine, _window, options);
        _events.Fit();
        _picture = OpenPicture();
        _signals = new QuitSignals();
    }

    /// <summary>Game steps for each picture: 1 as in play, more to run faster.</summary>
    public int Speed
    {
        get => _speed;
        set
        {
            _speed = Math.Max(value, 1);
            _engine.Sound.FollowsFrames = _speed > 1;
        }
    }

    public bool IsFullScreen
    {
        get => _window.IsFullScreen;
        set => _window.IsFullScreen = value;
    }

    /// <summary>The picture by which the desktop shows the window.</summary>
    public Texture2D Icon
    {
        set => _window.SetIcon(value);
    }

    /// <summary>Off, the window shows the picture as it was drawn, without smoothing its edges. For frames at which nobody looks closely.</summary>
    internal bool SmoothsEdges { get; set; } = true;

    /// <summary>The way in for the fingers and keys of scripts.</summary>
    internal IScriptInput ScriptInput => new WindowInput(_window, _events);

    /// <summary>Runs until the game quits or the window is closed.</summary>
    public void Run()
    {
        while (RunFrame())
        {
        }
    }

    /// <summary>
    /// One round: events, the frame, its picture. It lasts as long as it takes, or the fixed step of the engine. False when it was the last.
    /// </summary>
    public bool RunFrame()
    {
        _events.Take();
        if (_events.IsClosing || _signals.HaveCome) _engine.Quit();
        if (_events.IsPaused && !_engine.IsQuitting)
        {
            _pacer.Measure();
            return true;
        }

        if (_engine.Options.FixedStep is null) Hurry();
        var seconds = _engine.Options.FixedStep ?? _pacer.Measure();
        for (var left = Speed; left > 0; left--) _engine.Step(seconds, left == 1);
        _picture.Show(_engine.Graphics.ScreenTexture, _events.Area, SmoothsEdges);
        _window.Present();
        if (_window.HasLostGraphics) RenewPicture();
        OpenSound();
        if (_engine.Options.FixedStep is null) _pacer.Wait(_window.RefreshRate);
        return !_engine.IsQuitting;
    }

    /// <summary>A round of the engine's fixed step whose picture isn't drawn.</summary>
    internal void RunUnseenFrame()
    {
        _events.Take();
        if (_events.IsClosing || _signals.HaveCome) _engine.Quit();
        _engine.Step(_engine.Options.FixedStep!.Value, false);
    }

    public void Dispose()
    {
        // The device frees its things while the window's graphics are still there.
        _engine.Graphics.Use(new HeadlessGraphicsDevice(_engine.Graphics));
        _engine.Screen.Window = null;
        _window.Dispose();
        _signals.Dispose();
        if (_hearsOfDevices) SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        _hearsOfDevices = false;
    }

    private GlGraphicsDevice OpenPicture()
    {
        var picture = new GlGraphicsDevice(_window.LoadOpenGL(), _engine.Graphics, _options.Samples) { Bars = _options.Bars };
        _engine.Graphics.Use(picture);
        return picture;
    }

    // After the computer's sleep, or when its driver was renewed. The game stands still meanwhile.
    private void RenewPicture()
    {
        Log.Info("The graphics driver has lost its pictures; all of them are made again.");
        _picture.Forget();
        for (var tries = 0; !_window.TryRenewGraphics(); tries++)
        {
            if (tries == MostTries) throw new NoWindowException("The graphics driver has stopped, and doesn't start again.");
            SDL_Delay(100);
        }

        var quality = _engine.Graphics.Quality;
        var (edges, shadows, size) = (quality.Edges, quality.Shadows, quality.ShadowSize);
        _picture = OpenPicture();
        (quality.Edges, quality.Shadows, quality.ShadowSize) = (edges, shadows, size);
        _engine.Graphics.TellLost();
        _pacer.Measure();
    }

    private void Hurry()
    {
        var began = Stopwatch.GetTimestamp();
        for (var left = MostHurriedFrames; left > 0 && _engine.Clock.IsHurried && !_engine.IsQuitting; left--)
        {
            _engine.Step(_pacer.Measure(), false);
            if (Stopwatch.GetElapsedTime(began).TotalSeconds * _window.RefreshRate > 1.0) return;
        }
    }

    // After the first picture, which it would hold up.
    private void OpenSound()
    {
        if (_hasSound) return;
        _hasSound = true;
        // Stays on without a device too: the system then tells when one is plugged in.
        _hearsOfDevices = SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        if (!_engine.Sound.OpenDevice()) Log.Info("There is no sound device; the game goes on without sound.");
    }
}
