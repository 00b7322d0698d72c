namespace Orvel.Audio.Voiceovers;

/// <summary>A line interrupts one of a lower priority.</summary>
public enum VoiceoverInterruptPriority
{
    Default = 0,
    VeryLow = -2000,
    Low = -1000,
    Medium = 0,
    High = 1000,
    VeryHigh = 2000,
}
