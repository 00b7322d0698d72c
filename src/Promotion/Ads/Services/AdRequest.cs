using Orvel.Flow;

namespace Orvel.Advertising.Services;

/// <summary>What a screen asks for.</summary>
public sealed record Advertisement(string Location, float RewardValue, string LocationPrefix)
{
    public bool IgnoreTimersValue { get; set; }
}

public sealed class AdRequest(Advertisement? ad, AdRequest.eType type)
{
    public enum eType
    {
        NONE = 0,
        PRELOAD_AD = 1,
        PRELOAD_REWARD_AD = 2,
        SHOW_AD = 3,
        SHOW_REWARD_AD = 4,
    }

    public Advertisement? Ad { get; } = ad;

    public eType Type { get; } = type;

    /// <summary>The view that asked. Nothing is shown on another one, also when that has the same name, as the builder and a race have.</summary>
    public View? ViewLocation { get; init; }

    internal bool IsSameAs(AdRequest other) => Type == other.Type && Ad == other.Ad && ViewLocation == other.ViewLocation;
}

public static class AdRequestQueue
{
    private static readonly PerEngine<Queue<AdRequest>> s_requests = new(static () => new Queue<AdRequest>());

    /// <summary>What a view asks for while the same waits already is left out: the builder asks at each change of its tray.</summary>
    public static void Add(AdRequest request)
    {
        foreach (var waiting in s_requests.Value)
            if (waiting.IsSameAs(request)) return;
        s_requests.Value.Enqueue(request);
    }

    /// <summary>Forgets what waits to be shown at a location.</summary>
    public static void Withdraw(string location)
    {
        for (var i = s_requests.Value.Count; i > 0; i--)
        {
            var request = s_requests.Value.Dequeue();
            if (request.Type != AdRequest.eType.SHOW_AD || request.Ad?.Location != location) s_requests.Value.Enqueue(request);
        }
    }

    /// <summary>Takes out the oldest; null when none waits.</summary>
    public static AdRequest? Get() => s_requests.Value.TryDequeue(out var request) ? request : null;
}
