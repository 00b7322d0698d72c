using System.Collections;
using System.Globalization;
using System.Linq;
using Orvel.Saving;

namespace Orvel.Advertising;

public static class AdConfig
{
    public enum AdType
    {
        None = 0,
        Interstitial = 1,
        Video = 2,
        Banner = 3,
        Reward = 4,
        HubButton = 5,
    }

    public enum eCurrencyType
    {
        None = 0,
        Coins = 1,
        Time = 2,
    }

    /// <summary>One advertisement of a service at one location. In a document its keys are named like its properties.</summary>
    public readonly record struct AdEntry()
    {
        private static readonly Hashtable s_noKeys = [];

        public static AdEntry Empty { get; } = new();

        public bool Enabled { get; init; }

        /// <summary>Only for requests with this prefix; empty for all.</summary>
        public string? LocationPrefix { get; init; } = "";

        public string? Location { get; init; } = "Default";

        /// <summary>What the service's source calls it.</summary>
        public string? Id { get; init; } = "";

        /// <summary>The name of an <see cref="AdType"/>.</summary>
        public string? Type { get; init; } = nameof(AdType.Video);

        /// <summary>The lowest is tried first.</summary>
        public int Priority { get; init; }

        /// <summary>It shows at every so many attempts; never at 0.</summary>
        public int PaidFrequency { get; init; }

        /// <summary>The least time between two at this location.</summary>
        public int SecondsBetweenInterstitials { get; init; }

        /// <summary>Of a reward; 0 for no limit.</summary>
        public int MaxAdsPerDay { get; init; }

        /// <summary>Conditional rules don't stop it.</summary>
        public bool IsWhiteListed { get; init; }

        /// <summary>Saved values that must hold, by their keys.</summary>
        public Hashtable? RequiredKeys { get; init; } = s_noKeys;

        public int CurrencyValue { get; init; }

        /// <summary>The name of an <see cref="eCurrencyType"/>.</summary>
        public string? CurrencyType { get; init; } = nameof(eCurrencyType.None);

        // The rest is for the service that shows it.
        public string EntryPoint { get; init; } = "Default";
        public int UnpaidFrequency { get; init; }
        public int Orientation { get; init; }
        public int CloseButtonTimer { get; init; }
        public int ConfigLocation { get; init; } = 1;
        public bool UseAgeGate { get; init; }
        public bool UseBumperPage { get; init; }
        public bool ShowRewardGate { get; init; } = true;
        public bool ShowExitGate { get; init; } = true;
        public bool ShowCloseButton { get; init; } = true;
        public bool CloseAutomatically { get; init; } = true;
        public bool CanSmallClick { get; init; } = true;

        /// <summary>Throws <see cref="FormatException"/> for a flag or a number that is none.</summary>
        public static AdEntry FromHashtable(Hashtable? table)
        {
            if (table is null) return Empty;
            return new AdEntry
            {
                Enabled = Flag(nameof(Enabled), false),
                LocationPrefix = Of(nameof(LocationPrefix), Empty.LocationPrefix),
                Location = Of(nameof(Location), Empty.Location),
                Id = Of(nameof(Id), Empty.Id),
                Type = Of(nameof(Type), Empty.Type),
                Priority = table[nameof(Priority)] is "" ? 0 : Number(nameof(Priority)),
                PaidFrequency = Number(nameof(PaidFrequency)),
                SecondsBetweenInterstitials = Number(nameof(SecondsBetweenInterstitials)),
                MaxAdsPerDay = Number(nameof(MaxAdsPerDay)),
                IsWhiteListed = Flag(nameof(IsWhiteListed), false),
                RequiredKeys = Of(nameof(RequiredKeys), s_noKeys),
                CurrencyValue = Number(nameof(CurrencyValue)),
                CurrencyType = Of(nameof(CurrencyType), Empty.CurrencyType),
                UnpaidFrequency = Number(nameof(UnpaidFrequency)),
                Orientation = Number(nameof(Orientation)),
                CloseButtonTimer = Number(nameof(CloseButtonTimer)),
                ConfigLocation = Number(nameof(ConfigLocation), Empty.ConfigLocation),
                UseBumperPage = Flag(nameof(UseBumperPage), false),
                ShowRewardGate = Flag(nameof(ShowRewardGate), true),
                ShowCloseButton = Flag(nameof(ShowCloseButton), true),
                CloseAutomatically = Flag(nameof(CloseAutomatically), true),
                CanSmallClick = Flag(nameof(CanSmallClick), true),
            };

            T? Of<T>(string key, T? otherwise) where T : class => table.ContainsKey(key) ? table[key] as T : otherwise;

            bool Flag(string key, bool otherwise) => !table.ContainsKey(key) ? otherwise : table[key] as bool? ?? throw new FormatException($"\"{key}\" must be true or false.");

            int Number(string key, int otherwise = 0) => table[key] switch
            {
                null => otherwise,
                int or long or double and >= int.MinValue and <= int.MaxValue or string => Convert.ToInt32(table[key], CultureInfo.InvariantCulture),
                _ => throw new FormatException($"\"{key}\" must be a number."),
            };
        }

        /// <summary>A sample of the least that a document should say.</summary>
        public static ArrayList JsonData() =>
            [new Hashtable(Empty.ToList().Where(static pair => pair.Key is nameof(Enabled) or nameof(Id) or nameof(Location) or nameof(PaidFrequency) or nameof(UnpaidFrequency)).ToDictionary())];

        public Hashtable ToHashtable() => new(ToList().ToDictionary());

        public List<KeyValuePair<string, object?>> ToList() =>
        [
            new(nameof(Enabled), Enabled), new(nameof(LocationPrefix), LocationPrefix), new(nameof(Location), Location), new(nameof(Id), Id),
            new(nameof(Orientation), Orientation), new(nameof(CloseButtonTimer), CloseButtonTimer), new(nameof(Type), Type), new(nameof(IsWhiteListed), IsWhiteListed),
            new(nameof(UnpaidFrequency), UnpaidFrequency), new(nameof(PaidFrequency), PaidFrequency), new(nameof(SecondsBetweenInterstitials), SecondsBetweenInterstitials),
            new(nameof(ShowCloseButton), ShowCloseButton), new(nameof(CloseAutomatically), CloseAutomatically), new(nameof(UseBumperPage), UseBumperPage),
            new(nameof(ConfigLocation), ConfigLocation), new(nameof(CanSmallClick), CanSmallClick), new(nameof(Priority), Priority), new(nameof(RequiredKeys), RequiredKeys),
            new(nameof(EntryPoint), EntryPoint), new(nameof(CurrencyValue), CurrencyValue), new(nameof(CurrencyType), CurrencyType), new(nameof(MaxAdsPerDay), MaxAdsPerDay),
            new(nameof(ShowRewardGate), ShowRewardGate),
        ];

        public bool CheckRequiredKeys() => RequiredKeys is null || RequiredKeys.Cast<DictionaryEntry>().All(static pair => pair.Key is string key && Holds(key, pair.Value));

        // The saves don't tell a value's kind, so each is tried.
        private static bool Holds(string key, object? expected)
        {
            var (saves, culture) = (SaveManager.Instance, CultureInfo.InvariantCulture);
            var text = Convert.ToString(expected, culture);
            return saves.ContainsKey(key) && (
                (expected is string { Length: > 0 } && saves.Load(key, "") == text)
                || (expected is bool flag && saves.Load(key, !flag) == flag)
                || (int.TryParse(text, NumberStyles.Any, culture, out var whole) && saves.Load(key, int.MinValue) == whole)
                || (float.TryParse(text, NumberStyles.Any, culture, out var number) && saves.Load(key, float.MinValue) == number));
        }
    }
}
