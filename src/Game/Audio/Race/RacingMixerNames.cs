namespace Orvel.Racing.Audio;

/// <summary>What the race's mixer must have.</summary>
public static class RacingMixerNames
{
    public static class Channels
    {
        public const string SFX_DEFAULT = "SFXDefault";
        public const string BOOST = "Boost";
    }

    public static class Snapshots
    {
        public const string RACE_START_SNAPSHOT = "RaceStart";
        public const string DEFAULT_SNAPSHOT = "Default";
    }
}
