using Silk.NET.OpenGL;

namespace Orvel.Engine;

/// <summary>Remembers what is drawn into, since asking the device would make it stop and think.</summary>
internal sealed class GlFrames(GL gl, GlFences fences)
{
    private uint _drawn;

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

    /// <summary>Copies the colours of a frame into another of the same size and goes on drawing where it did.</summary>
    public void Copy(uint from, uint to, int width, int height)
    {
        gl.Disable(GLEnum.ScissorTest);
        gl.BindFramebuffer(GLEnum.ReadFramebuffer, from);
        gl.BindFramebuffer(GLEnum.DrawFramebuffer, to);
        gl.BlitFramebuffer(0, 0, width, height, 0, 0, width, height, (uint)GLEnum.ColorBufferBit, GLEnum.Nearest);
        gl.BindFramebuffer(GLEnum.DrawFramebuffer, _drawn);
        gl.Enable(GLEnum.ScissorTest);
    }

    private void Leave(uint next)
    {
        if (_drawn != next) fences.EndBatch();
        _drawn = next;
    }
}
