using Silk.NET.OpenGL;

namespace Orvel.Engine;

/// <summary>The places of all that a pass draws, sent to the device in one go.</summary>
internal sealed unsafe class GlPlaces(GL gl)
{
    private readonly uint _buffer = gl.GenBuffer();
    private DrawPlace[] _places = new DrawPlace[1024];
    private int _count;

    public void Begin() => _count = 0;

    /// <summary>Adds places that follow each other; answers where they begin.</summary>
    public int Add(ReadOnlySpan<DrawPlace> places)
    {
        var start = _count;
        Reserve(places.Length);
        places.CopyTo(_places.AsSpan(start));
        return start;
    }

    public int Add(in DrawPlace place)
    {
        Reserve(1);
        _places[_count - 1] = place;
        return _count - 1;
    }

    /// <summary>Sends them and leaves the buffer bound for drawing.</summary>
    public void Send()
    {
        gl.BindBuffer(GLEnum.ArrayBuffer, _buffer);
        fixed (DrawPlace* start = _places) gl.BufferData(GLEnum.ArrayBuffer, (nuint)(Math.Max(_count, 1) * sizeof(DrawPlace)), start, GLEnum.StreamDraw);
    }

    public void Bind() => gl.BindBuffer(GLEnum.ArrayBuffer, _buffer);

    private void Reserve(int more)
    {
        _count += more;
        if (_count > _places.Length) Array.Resize(ref _places, Math.Max(_count, _places.Length * 2));
    }
}
