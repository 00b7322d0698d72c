namespace Orvel.SystemUi;

/// <summary>Something that a style can colour.</summary>
public interface IOTKStylable;

/// <inheritdoc cref="IOTKStylable"/>
public interface IOTKStylable<in T> : IOTKStylable
{
    T? Style { set; }
}

/// <summary>The parts of a control that a style may change.</summary>
[Flags]
public enum OTKStyleMask
{
    Background = 1,
    SoundEffects = 2,
    Text = 4,
    Default = int.MaxValue,
}
