namespace Orvel.Hardware;

/// <summary>Where the program's sound comes out.</summary>
public interface ISpeaker : IHardwareDevice
{
    float Volume { get; }

    /// <summary>The volume from 0 to 1.</summary>
    float VolumeRatio { get; }

    /// <summary>The name of the way that the sound takes, such as "Speaker".</summary>
    string AudioSource { get; }
}

/// <summary>The program's own volume; what the system does behind that it doesn't tell.</summary>
public sealed class GenericSpeaker : ISpeaker
{
    public float Volume => Sound.Volume;

    public float VolumeRatio => Volume;

    public string AudioSource => "Speaker";
}
