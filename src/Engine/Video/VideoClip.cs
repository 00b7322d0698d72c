namespace Orvel.Engine;

/// <summary>The sound of a video in one language.</summary>
/// <param name="Language">Its code of three letters; empty for sound without words.</param>
public readonly record struct VideoAudioTrack(AudioClip Clip, string Language = "");

/// <summary>A part of a video's set that can stand as it does at any moment; for motion that is easier to compute than to key.</summary>
public interface IVideoPose
{
    /// <summary>Takes the pose of so many seconds after the video's start.</summary>
    void Pose(float seconds);
}

/// <summary>
/// A film: a small set with a camera, drawn anew for each of its frames. Its <see cref="SequencePlayer"/>s and <see cref="IVideoPose"/>s move it.
/// </summary>
/// <param name="setPath">The template of the set; it is built when the video is first played.</param>
/// <param name="length">Seconds.</param>
public sealed class VideoClip(string setPath, float length, int width = 640, int height = 360) : EngineObject
{
    public string SetPath { get; } = setPath;

    public float Length { get; } = length;

    public int Width { get; } = width;

    public int Height { get; } = height;

    /// <summary>Frames a second.</summary>
    public float FrameRate { get; init; } = 30f;

    public IReadOnlyList<VideoAudioTrack> AudioTracks { get; init; } = [];

    /// <summary>Seconds of the film that are drawn unseen before it starts, one a frame, so that the device knows what they show.</summary>
    public IReadOnlyList<float> Rehearsals { get; init; } = [];
}
