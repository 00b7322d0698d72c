using Silk.NET.OpenGL;

namespace Orvel.Engine;

/// <summary>
/// A render texture on the device. With several samples a pixel it is drawn in a buffer of its own, which flows into the texture when somebody looks.
/// </summary>
internal sealed unsafe class GlTarget : GlThing
{
    private readonly GL _gl;
    private readonly GlFrames _frames;
    private readonly uint _texture, _frame, _depth;
    private readonly uint _manyFrame, _manyColors;
    private readonly uint _width, _height;
    private readonly int _samples;
    private bool _isDrawn;
    private uint _batch;
    private (TextureWrap, TextureFilter) _look = ((TextureWrap)(-1), default);

    private GlTarget(RenderTexture texture, GL gl, GlFrames frames, GlTrash trash, int samples, GlTarget? lender) : base(trash)
    {
        _gl = gl;
        _frames = frames;
        _samples = samples;
        var info = texture.Info;
        _width = (uint)info.Width;
        _height = (uint)info.Height;
        var format = info.Format == RenderTextureFormat.Rgba16F ? GLEnum.Rgba16f : GLEnum.Rgba8;
        _texture = gl.GenTexture();
        gl.BindTexture(GLEnum.Texture2D, _texture);
        gl.TexImage2D(GLEnum.Texture2D, 0, (int)format, _width, _height, 0, GLEnum.Rgba, GLEnum.UnsignedByte, null);
        _frame = NewFrame();
        gl.FramebufferTexture2D(GLEnum.Framebuffer, GLEnum.ColorAttachment0, GLEnum.Texture2D, _texture, 0);
        if (samples > 1)
        {
            _manyFrame = NewFrame();
            _manyColors = NewBuffer(format, GLEnum.ColorAttachment0, samples);
        }

        // The device keeps a buffer for as long as any frame has it, also after its lender is gone.
        if (lender is { _depth: not 0 } && lender._samples == samples)
            gl.FramebufferRenderbuffer(GLEnum.Framebuffer, GLEnum.DepthAttachment, GLEnum.Renderbuffer, lender._depth);
        // Without a stencil, which nobody uses: clearing one and not the other reads the whole buffer first.
        else if (info.DepthBits > 0) _depth = NewBuffer(GLEnum.DepthComponent24, GLEnum.DepthAttachment, samples);
        gl.ClearColor(0f, 0f, 0f, 0f);
        gl.ColorMask(true, true, true, true);
        frames.ClearWhole(GLEnum.ColorBufferBit);
        // So the clear start also flows into the texture behind.
        _isDrawn = true;
    }

    public static GlTarget Of(RenderTexture texture, GL gl, GlFrames frames, GlTrash trash, int usualSamples)
    {
        if (texture.DeviceCopy is GlTarget { IsLost: false } copy) return copy;
        var samples = texture.Info.Samples > 0 ? texture.Info.Samples : texture.Info.DepthBits > 0 ? usualSamples : 1;
        var lender = texture.DepthLender is { } other && other.Info == texture.Info ? other.DeviceCopy as GlTarget : null;
        if (lender is { IsLost: true }) lender = null;
        copy = new GlTarget(texture, gl, frames, trash, samples, lender);
        texture.DeviceCopy = copy;
        return copy;
    }

    /// <summary>Makes it what is drawn into.</summary>
    public void BindToDraw()
    {
        _frames.Use(_manyFrame != 0 ? _manyFrame : _frame);
        _isDrawn = true;
        _batch = _frames.Fences.Batch;
    }

    /// <summary>Makes it what is drawn into and leaves alone what is read from.</summary>
    public void BindToDrawOnly()
    {
        _frames.Draw(_manyFrame != 0 ? _manyFrame : _frame);
        _isDrawn = true;
        _batch = _frames.Fences.Batch;
    }

    /// <summary>Makes its finished pixels what is read from.</summary>
    public void BindToRead()
    {
        Flow();
        _frames.Read(_frame);
    }

    /// <summary>Binds it as a texture to the active unit.</summary>
    public void BindTexture(RenderTexture texture)
    {
        Flow();
        _frames.Fences.Follow(_batch);
        _gl.BindTexture(GLEnum.Texture2D, _texture);
        if (_look == (texture.Wrap, texture.Filter)) return;
        _look = (texture.Wrap, texture.Filter);
        GlTexture.SetLook(_gl, GLEnum.Texture2D, texture, false);
    }

    protected override void Throw(GlTrash into)
    {
        into.Add(GlKind.Texture, _texture);
        into.Add(GlKind.Framebuffer, _frame);
        into.Add(GlKind.Framebuffer, _manyFrame);
        into.Add(GlKind.Renderbuffer, _manyColors);
        into.Add(GlKind.Renderbuffer, _depth);
    }

    private uint NewFrame()
    {
        var frame = _gl.GenFramebuffer();
        _frames.Use(frame);
        return frame;
    }

    private uint NewBuffer(GLEnum format, GLEnum attachment, int samples)
    {
        var buffer = _gl.GenRenderbuffer();
        _gl.BindRenderbuffer(GLEnum.Renderbuffer, buffer);
        _gl.RenderbufferStorageMultisample(GLEnum.Renderbuffer, samples > 1 ? (uint)samples : 0u, format, _width, _height);
        _gl.FramebufferRenderbuffer(GLEnum.Framebuffer, attachment, GLEnum.Renderbuffer, buffer);
        return buffer;
    }

    private void Flow()
    {
        if (!_isDrawn || _manyFrame == 0) return;
        _isDrawn = false;
        _frames.Copy(_manyFrame, _frame, (int)_width, (int)_height);
    }
}
