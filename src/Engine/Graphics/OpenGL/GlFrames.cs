using Silk.NET.OpenGL;

namespace Orvel.Engine;

/// <summary>Remembers what is drawn into, since asking the device would make it stop and think.</summary>
internal sealed class GlFrames(GL gl, GlFences fences)
{
    private uint _drawn;

    public GlFences Fences => fences;

    /// <summary>The render texture that a camera or a copy draws into now; it can't be shown at the same time.</summary>
    public RenderTexture? Target { get; set; }

    /// <summary>Draws and reads here from now on.</summary>
    public void Use(uint frame)
    {
        Leave(frame);
        gl.BindFramebuffer(GLEnum.Framebuffer, frame);
    }

    /// <summary>Draws here from now on and goes on reading where it did.</summary>
    public void Draw(uint frame)
    {
        Leave(frame);
        gl.BindFramebuffer(GLEnum.DrawFramebuffer, frame);
    }

    /// <summary>Reads here from now on.</summary>
    public void Read(uint frame)
    {
        fences.EndBatch();
        gl.BindFramebuffer(GLEnum.ReadFramebuffer, frame);
    }

    /// <summary>Clears what is drawn into.</summary>
    public void Clear(GLEnum what)
    {
        gl.Clear((uint)what);
        fences.Add(1);
    }

    /// <summary>The same, wherever a camera may draw at present.</summary>
    public void ClearWhole(GLEnum what)
    {
        gl.Disable(GLEnum.ScissorTest);
        Clear(what);
        gl.Enable(GLEnum.ScissorTest);
    }

    /// <summary>Copies the colours of a frame into another of the same size and goes on drawing where it did.</summary>
    public void Copy(uint from, uint to, int width, int height)
    {
        Read(from);
        gl.BindFramebuffer(GLEnum.DrawFramebuffer, to);
        Copy((0, 0, width, height), (0, 0, width, height), GLEnum.Nearest);
        gl.BindFramebuffer(GLEnum.DrawFramebuffer, _drawn);
    }

    /// <summary>Copies colours from what is read into what is drawn into.</summary>
    public void Copy((int Left, int Bottom, int Right, int Top) from, (int Left, int Bottom, int Right, int Top) to, GLEnum filter)
    {
        gl.Disable(GLEnum.ScissorTest);
        gl.BlitFramebuffer(from.Left, from.Bottom, from.Right, from.Top, to.Left, to.Bottom, to.Right, to.Top, (uint)GLEnum.ColorBufferBit, filter);
        gl.Enable(GLEnum.ScissorTest);
        // The driver has ended a batch for this by itself. Its fence can be had until the next one ends.
        fences.Add(1);
        fences.EndBatch();
    }

    private void Leave(uint next)
    {
        if (_drawn != next) fences.EndBatch();
        _drawn = next;
    }
}
