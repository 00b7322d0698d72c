using Silk.NET.OpenGL;

namespace Orvel.Engine;

/// <summary>
/// Has a driver that draws in software begin what it was given, and keeps the fence of each such batch of work. The driver itself may free a fence while the last of
/// its threads still writes to it, and that damages the memory of the whole process.
/// </summary>
internal sealed class GlFences(GL gl, GraphicsSystem pictures)
{
    /// <summary>More than such a driver has under way at once; when a later batch has begun, all threads have left this one.</summary>
    private const int Kept = 128;

    private readonly nint[] _fences = new nint[Kept];
    private uint _next;

    /// <summary>To be called wherever the driver would otherwise end a batch by itself.</summary>
    public void EndBatch()
    {
        if (!pictures.Card.IsSoftware) return;
        ref var fence = ref _fences[_next++ % Kept];
        gl.DeleteSync(fence);
        fence = gl.FenceSync(SyncCondition.SyncGpuCommandsComplete, SyncBehaviorFlags.None);
        gl.Flush();
    }
}
