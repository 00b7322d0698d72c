using System.Globalization;
using Orvel.Analytics;
using Orvel.OrvelNetwork.Data;
using Orvel.Saving;

namespace Orvel.Advertisements.Telemetry;

/// <summary>How much and how regularly the app is used. Times are minutes; a day or a month is active when it had a launch.</summary>
public sealed class PlayTimeTracking
{
    public int TotalPlaytime { get; set; }

    public int TotalPlaytimeCurrentInstall { get; set; }

    /// <summary>The average of the active days.</summary>
    public int DailyPlayTime { get; set; }

    public int ActiveDays { get; set; } = 1;

    public int ActiveCalendarMonths { get; set; } = 1;

    public int Active30DayMonths { get; set; } = 1;

    public int SessionsCurrentInstall { get; set; } = 1;
}

/// <summary>Keeps the <see cref="Telemetry.PlayTimeTracking"/>, by the local calendar, and tells it as user properties.</summary>
public static class PlayTimeTrackerEvents
{
    public const string PlayTimeTrackingTelemetryKey = "PlayTimeTrackingTelemetry";
    public const string LastLaunchDateTrackerKey = "LastLaunchDateTracker";
    public const string Last30DayPeriodStartTrackerKey = "Last30DayPeriodStartTracker";

    private static readonly PerEngine<PlayTimeTracking?> s_playTimeTracking = new(static () => null);

    /// <summary>Null until <see cref="Initialize"/>.</summary>
    public static PlayTimeTracking? PlayTimeTracking => s_playTimeTracking.Value;

    private static SaveManager Saves => SaveManager.Instance;

    /// <summary>Counts this launch.</summary>
    public static void Initialize()
    {
        var record = s_playTimeTracking.Value = UserRecords.Load<PlayTimeTracking>(PlayTimeTrackingTelemetryKey) ?? FromOldKeys();
        var today = Device.LocalNow.Date;
        if (LoadDate(LastLaunchDateTrackerKey) is { } last)
        {
            if (last != today) record.ActiveDays++;
            if ((last.Year, last.Month) != (today.Year, today.Month)) record.ActiveCalendarMonths++;
        }

        SaveDate(LastLaunchDateTrackerKey, today);
        CountPeriod(record, today);
        if (Saves.IsFirstLaunch) (record.TotalPlaytimeCurrentInstall, record.SessionsCurrentInstall) = (0, 1);
        else record.SessionsCurrentInstall++;
        Publish(record);
    }

    /// <summary>Counts a minute.</summary>
    public static void UpdatePlayTimeTelemetry()
    {
        if (PlayTimeTracking is not { } record)
        {
            Log.Error("PlayTimeTracking not initialized from Initialization.Launch");
            return;
        }

        record.TotalPlaytime++;
        record.TotalPlaytimeCurrentInstall++;
        Publish(record);
    }

    private static PlayTimeTracking FromOldKeys() => new()
    {
        ActiveDays = Saves.Load("ActiveDays", 1),
        TotalPlaytime = Saves.Load("TotalPlayTime", 0),
        TotalPlaytimeCurrentInstall = Saves.Load("TotalPlayTimeCurrentInstall", 0),
        SessionsCurrentInstall = Saves.Load("SessionsCurrentInstall", 1),
    };

    // A period begins with the first launch that is more than 30 days after the last one's, or in an earlier year.
    private static void CountPeriod(PlayTimeTracking record, DateTime today)
    {
        if (LoadDate(Last30DayPeriodStartTrackerKey) is { } start)
        {
            if ((today - start).Days <= 30 && today.Year >= start.Year) return;
            record.Active30DayMonths++;
        }

        SaveDate(Last30DayPeriodStartTrackerKey, today);
    }

    private static void Publish(PlayTimeTracking record)
    {
        (record.ActiveDays, record.ActiveCalendarMonths, record.Active30DayMonths) =
            (Math.Max(1, record.ActiveDays), Math.Max(1, record.ActiveCalendarMonths), Math.Max(1, record.Active30DayMonths));
        record.DailyPlayTime = record.TotalPlaytime / record.ActiveDays;
        UserRecords.Save(PlayTimeTrackingTelemetryKey, record);
        OrvelTelemetry.SetUserProperties(new Dictionary<string, int>
        {
            ["TOTAL_PLAYTIME_MIN"] = record.TotalPlaytime,
            ["TOTAL_PLAYTIME_MIN_CURRENT_INSTALL"] = record.TotalPlaytimeCurrentInstall,
            ["DAILY_PLAYTIME"] = record.DailyPlayTime,
            ["TOTAL_NB_SESSIONS_CURRENT_INSTALL"] = record.SessionsCurrentInstall,
            ["TOTAL_NB_ACTIVE_DAYS"] = record.ActiveDays,
            ["TOTAL_PLAYTIME_CALENDAR_MONTHS"] = record.ActiveCalendarMonths,
            ["TOTAL_PLAYTIME_30DAY_MONTHS"] = record.Active30DayMonths,
        });
    }

    private static DateTime? LoadDate(string key) => DateTime.TryParse(Saves.Load(key, ""), CultureInfo.InvariantCulture, out var date) ? date.Date : null;

    private static void SaveDate(string key, DateTime date) => Saves.Save(key, date.ToString(CultureInfo.InvariantCulture));
}
