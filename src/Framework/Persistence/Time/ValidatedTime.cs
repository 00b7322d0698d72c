using System.Globalization;
using Orvel.Debugging;
using Orvel.Networking;
using Orvel.Patterns.Singleton;
using Orvel.Saving;

namespace Orvel.Ntp;

/// <summary>
/// The present time. Once a time server has answered, it goes on from that answer, and the computer's clock can be set to anything. Until then the
/// clock holds.
/// </summary>
public sealed partial class ValidatedTime : SingletonComponent<ValidatedTime>
{
    private const float StepTimeout = 1f;

    private static readonly PerEngine<TimeAnchor?> s_anchor = new(() => null);
    private static readonly PerEngine<Action<ValidatedTime>?> s_responseReceived = new(() => null);
    private static readonly PerEngine<Action<bool>?> s_trustChanged = new(() => null);

    private readonly NtpClient _ntpClient = new();
    private ValidatedTimeConfiguration? _configuration;
    private int _lastCheckedSecond = -1;

    /// <summary>Raised when the time server's answer was taken.</summary>
    public static event Action<ValidatedTime>? ResponseReceived
    {
        add => s_responseReceived.Value += value;
        remove => s_responseReceived.Value -= value;
    }

    /// <summary>Raised when the server's answer changed <see cref="IsTrusted"/>.</summary>
    public static event Action<bool>? TrustChanged
    {
        add => s_trustChanged.Value += value;
        remove => s_trustChanged.Value -= value;
    }

    // The engine's clock stands while the computer sleeps; the computer's goes on.
    public static DateTime UtcTime => s_anchor.Value?.Now ?? Device.Platform.UtcNow;

    /// <summary>The time in the computer's time zone.</summary>
    public static DateTime LocalTime => TimeZoneInfo.ConvertTimeFromUtc(UtcTime, Device.Platform.TimeZone);

    /// <summary>True when a server has confirmed the time, not too long ago.</summary>
    public static bool IsTrusted => !IsInstanceNull &&
        IsClientTimeTrusted(UtcTime, ServerTimeRecord.UtcServerTime, ServerTimeRecord.SecondsSinceServerResponse, Instance._configuration);

    /// <summary>Runs when the first scene is there.</summary>
    public static void InitializeOnLoad() => PrewarmInstance();

    public override string ToString() =>
        string.Create(CultureInfo.InvariantCulture, $"IsTrusted=\"{IsTrusted}\", LocalTime=\"{LocalTime}\", UtcTime=\"{UtcTime}\"");

    public override void Clear()
    {
        base.Clear();
        _ntpClient.Cancel();
    }

    protected override void Initialize()
    {
        base.Initialize();
        // What the server says is kept there.
        SaveManager.PrewarmInstance();
        _configuration = DataAsset.Create<ValidatedTimeConfiguration>();
        Refresh();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        if (!OrvelInternetReachability.IsInstanceNull) OrvelInternetReachability.Instance.ReachabilityChanged += OnNetworkReachabilityChanged;
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        if (!OrvelInternetReachability.IsInstanceNull) OrvelInternetReachability.Instance.ReachabilityChanged -= OnNetworkReachabilityChanged;
    }

    protected override void OnFrame()
    {
        if (!_configuration.Exists() || !CountTime(_configuration.RefreshInterval)) return;
        if (!IsTrusted || s_anchor.Value is { HasSlept: true }) Refresh();
    }

    protected override void OnAppPause(bool paused)
    {
        if (!paused) Refresh();
    }

    private static bool IsClientTimeTrusted(DateTime clientTime, DateTime serverTime, int drift, ValidatedTimeConfiguration? configuration) =>
        configuration.Exists() && configuration.ErrorMargin.TotalSeconds > drift && (clientTime - serverTime).Duration() <= configuration.ErrorMargin;

    private void OnNetworkReachabilityChanged(bool isReachable)
    {
        if (isReachable) Refresh();
    }

    private void Refresh()
    {
        if (OrvelInternetReachability.Instance.IsInternetReachable) _ntpClient.RequestInternetTime(OnInternetTimeReceived, null, StepTimeout);
    }

    /// <summary>Counts the intervals that ended since the last frame; true when a check is due.</summary>
    private bool CountTime(int interval)
    {
        if (interval <= 0) return true;
        var second = (int)Clock.RealTime;
        // One more interval than has passed: the first is counted at the start.
        var count = (second + interval) / interval - (_lastCheckedSecond + interval) / interval;
        _lastCheckedSecond = second;
        if (count > 0) ServerTimeRecord.SecondsSinceServerResponse += count * interval;
        return count > 0;
    }

    internal void OnInternetTimeReceived(DateTime time)
    {
        Vudiror.LogFormat(nameof(ValidatedTime), "NTP Time Received: {0}", time);
        if (time <= ServerTimeRecord.UtcServerTime) return;
        var wasTrusted = IsTrusted;
        ServerTimeRecord.SecondsSinceServerResponse = 0;
        ServerTimeRecord.UtcServerTime = time;
        s_anchor.Value = new TimeAnchor(time);
        Guard.Raise(s_responseReceived.Value, this);
        if (IsTrusted != wasTrusted) Guard.Raise(s_trustChanged.Value, !wasTrusted);
    }

    /// <summary>A server's time, and when it was so by the engine's clock, which nobody can set.</summary>
    private sealed class TimeAnchor(DateTime time)
    {
        private const double LargestDrift = 60d;

        private readonly double _realTime = Clock.RealTime;
        private readonly DateTime _computerTime = Device.Platform.UtcNow;

        public DateTime Now => time.AddSeconds(Elapsed);

        /// <summary>True when the computer's clock has gone on by minutes without the engine's, or was set: only the server knows which.</summary>
        public bool HasSlept => Math.Abs((Device.Platform.UtcNow - _computerTime).TotalSeconds - Elapsed) > LargestDrift;

        private double Elapsed => Clock.RealTime - _realTime;
    }
}
