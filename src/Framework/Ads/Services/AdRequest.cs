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

    /// <summary>The name of the view that asked. Nothing is shown on another one.</summary>
    public string? ViewLocation { get; set; }
}

public static class AdRequestQueue
{
    private static readonly PerEngine<Queue<AdRequest>> s_requests = new(static () => new Queue<AdRequest>());

    public static void Add(AdRequest request) => s_requests.Value.Enqueue(request);

    /// <summary>Takes out the oldest; null when none waits.</summary>
    public static AdRequest? Get() => s_requests.Value.TryDequeue(out var request) ? request : null;
}
