namespace Orvel.Engine;

/// <summary>
/// A component that works on the samples themselves: on an object with sources on each of their sounds, on the listener's object on everything.
/// </summary>
public interface ISampleFilter
{
    /// <summary>Changes a block of samples, left and right in turn. Runs on the sound thread, so it must neither wait nor allocate.</summary>
    void Filter(Span<float> samples, int channels);
}
