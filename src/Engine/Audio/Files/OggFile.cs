using System.IO;
using NVorbis;

namespace Orvel.Engine;

/// <summary>An Ogg Vorbis file.</summary>
public sealed class OggFile : ISampleSource
{
    private readonly string _path;

    public OggFile(string path)
    {
        _path = path;
        using var reader = new VorbisReader(path);
        Samples = (int)reader.TotalSamples;
        Frequency = reader.SampleRate;
        Channels = Math.Min(reader.Channels, 2);
    }

    public int Samples { get; }

    public int Frequency { get; }

    public int Channels { get; }

    public void Read(Span<float> left, Span<float> right)
    {
        using var reader = new VorbisReader(_path);
        var width = reader.Channels;
        var block = new float[4096 * width];
        for (var from = 0; from < Samples;)
        {
            var count = reader.ReadSamples(block, 0, block.Length) / width;
            if (count == 0) throw new InvalidDataException($"It ends after {from} of {Samples} samples.");
            for (var i = 0; i < count && from < Samples; i++, from++)
            {
                left[from] = block[i * width];
                if (Channels == 2) right[from] = block[i * width + 1];
            }
        }
    }
}
