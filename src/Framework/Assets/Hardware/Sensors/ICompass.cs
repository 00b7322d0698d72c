namespace Orvel.Hardware;

/// <summary>Feels where north is. Headings are degrees clockwise from it.</summary>
public interface ICompass : IHardwareDevice
{
    /// <summary>By how many degrees the heading may be wrong; below 0 when it can't be trusted.</summary>
    float HeadingAccuracy { get; }

    bool IsEnabled { get; set; }

    float MagneticHeading { get; }

    /// <summary>The magnetic field in microteslas.</summary>
    Vector3 RawVector { get; }

    /// <summary>When it measured last, in seconds since 1970.</summary>
    double Timestamp { get; }

    float TrueHeading { get; }
}
