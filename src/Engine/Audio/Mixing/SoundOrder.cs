using System.Threading;

namespace Orvel.Engine;

internal enum OrderKind : byte
{
    Start,
    Change,
    Stop,
}

/// <summary>What the main thread tells the mixer of one voice, and for which sample of the clock.</summary>
/// <param name="Clock">The sample for which it was said.</param>
/// <param name="Start">The sample at which a new sound begins.</param>
/// <param name="StartIsFixed">The start stays where it is when the order comes late.</param>
/// <param name="Position">Where in its clip a new sound begins.</param>
internal readonly record struct SoundOrder(
    OrderKind Kind, Voice Voice, long Clock, in Tone Tone, long Start = 0, bool StartIsFixed = false, long Position = 0);

/// <summary>Carries orders from the main thread to the sound thread; neither waits for the other.</summary>
internal sealed class OrderRing
{
    private const int Size = 4096;

    private readonly SoundOrder[] _orders = new SoundOrder[Size];
    private long _written;
    private long _published;
    private long _read;

    /// <summary>Adds an order that is seen with the next <see cref="Publish"/>; false when the mixer has stopped listening.</summary>
    public bool Add(in SoundOrder order)
    {
        if (_written - Volatile.Read(ref _read) >= Size) return false;
        _orders[_written++ % Size] = order;
        return true;
    }

    /// <summary>Shows the mixer everything that was added, at once.</summary>
    public void Publish() => Volatile.Write(ref _published, _written);

    public bool TryPeek(out SoundOrder order)
    {
        var any = _read < Volatile.Read(ref _published);
        order = any ? _orders[_read % Size] : default;
        return any;
    }

    public void Drop()
    {
        _orders[_read % Size] = default;
        Volatile.Write(ref _read, _read + 1);
    }
}
