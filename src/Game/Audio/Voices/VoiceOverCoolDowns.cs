using Orvel.Utilities;

namespace Orvel.Racing.Audio;

/// <summary>Names that may not be said again just yet, on game time.</summary>
internal sealed class VoiceOverCoolDowns
{
    private readonly Dictionary<string, Timer> m_VOTimers = [];

    public bool IsReady(string name) => !m_VOTimers.ContainsKey(name);

    /// <summary>False when that cool-down is running already.</summary>
    public bool TryStart(string name, float seconds)
    {
        if (!IsReady(name)) return false;
        var timer = m_VOTimers[name] = new Timer(seconds);
        timer.Start();
        return true;
    }

    public void UpdateVOTimers()
    {
        foreach (var (name, timer) in m_VOTimers)
        {
            timer.Update();
            if (timer.IsDone) m_VOTimers.Remove(name);
        }
    }
}
