using System.Runtime.InteropServices;
using Silk.NET.OpenGL;
using static SDL.SDL3;

namespace Orvel.Engine;

/// <summary>
/// Stands between the engine and its driver, and fills new memory for pictures with magenta. Graphics cards hand it out as somebody else has
/// left it; drivers that draw in software hand it out clean, and so hide what we forget to clear.
/// </summary>
internal static unsafe class GlLoudMemory
{
    private const byte Red = 253, Green = 1, Blue = 252;

    /// <summary>As the bytes of a pixel lie in memory. Not quite pure, since some aids for developers draw in that.</summary>
    private const uint Magenta = 0xFFu << 24 | Blue << 16 | Green << 8 | Red;

    private static delegate* unmanaged<uint, int, int, uint, uint, int, uint, uint, void*, void> s_makeTexture;
    private static delegate* unmanaged<uint, uint, uint, uint, void> s_attachBuffer;
    private static delegate* unmanaged<uint, int, float*, void> s_clear;
    private static delegate* unmanaged<uint, void> s_enable, s_disable;

    /// <summary>Has the driver say once that it has lost everything, as it may after the computer's sleep.</summary>
    public static bool FeignsLoss { get; set; }

    public static bool IsIn(ReadOnlySpan<byte> pixels) => MemoryMarshal.Cast<byte, uint>(pixels).Contains(Magenta);

    /// <summary>The driver's function of that name, or the one that listens in on it.</summary>
    public static nint Find(string name)
    {
        var real = SDL_GL_GetProcAddress(name);
        switch (name)
        {
            case "glTexImage2D":
                s_makeTexture = (delegate* unmanaged<uint, int, int, uint, uint, int, uint, uint, void*, void>)real;
                return (nint)(delegate* unmanaged<uint, int, int, uint, uint, int, uint, uint, void*, void>)&MakeTexture;
            case "glFramebufferRenderbuffer":
                s_attachBuffer = (delegate* unmanaged<uint, uint, uint, uint, void>)real;
                s_clear = (delegate* unmanaged<uint, int, float*, void>)SDL_GL_GetProcAddress("glClearBufferfv");
                s_enable = (delegate* unmanaged<uint, void>)SDL_GL_GetProcAddress("glEnable");
                s_disable = (delegate* unmanaged<uint, void>)SDL_GL_GetProcAddress("glDisable");
                return (nint)(delegate* unmanaged<uint, uint, uint, uint, void>)&AttachBuffer;
            case NativeWindow.StatusFunction:
                return (nint)(delegate* unmanaged<uint>)&GetStatus;
            default:
                return real;
        }
    }

    [UnmanagedCallersOnly]
    private static uint GetStatus()
    {
        var status = FeignsLoss ? (uint)GLEnum.UnknownContextReset : 0u;
        FeignsLoss = false;
        return status;
    }

    [UnmanagedCallersOnly]
    private static void MakeTexture(uint target, int level, int kind, uint width, uint height, int border, uint format, uint type, void* pixels)
    {
        if (pixels is not null || format != (uint)GLEnum.Rgba)
        {
            s_makeTexture(target, level, kind, width, height, border, format, type, pixels);
            return;
        }

        var memory = NativeMemory.Alloc(width * height, sizeof(uint));
        new Span<uint>(memory, (int)(width * height)).Fill(Magenta);
        s_makeTexture(target, level, kind, width, height, border, format, type, memory);
        NativeMemory.Free(memory);
    }

    // Memory with several samples a pixel takes no pixels; it can only be cleared, once it is part of a frame.
    [UnmanagedCallersOnly]
    private static void AttachBuffer(uint target, uint attachment, uint kind, uint buffer)
    {
        s_attachBuffer(target, attachment, kind, buffer);
        if (attachment != (uint)GLEnum.ColorAttachment0) return;
        var magenta = stackalloc float[] { Red / 255f, Green / 255f, Blue / 255f, 1f };
        s_disable((uint)GLEnum.ScissorTest);
        s_clear((uint)GLEnum.Color, 0, magenta);
        s_enable((uint)GLEnum.ScissorTest);
    }
}
