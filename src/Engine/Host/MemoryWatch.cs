namespace Orvel.Engine;

/// <summary>Tells the game when the computer runs short of memory, and each minute in which that lasts. A phone's system says so by itself.</summary>
internal sealed class MemoryWatch(GameEngine engine)
{
    /// <summary>In seconds.</summary>
    private const double BetweenLooks = 5.0, BetweenWarnings = 60.0;

    private double _nextLook;

    /// <summary>Once a frame.</summary>
    public void Look()
    {
        var now = engine.Clock.RealTime;
        if (now < _nextLook || !engine.Notices.IsLowMemoryHeard) return;
        var isShort = engine.Device.Platform.IsShortOfMemory;
        _nextLook = now + (isShort ? BetweenWarnings : BetweenLooks);
        if (isShort) engine.Notices.TellLowMemory();
    }
}
