using Silk.NET.OpenGL;

namespace Orvel.Engine;

/// <summary>
/// Has a driver that draws in software begin what it was given, and keeps the fence of each such batch of work. The driver itself may
/// free a fence while the last of its threads still writes to it, and that damages the memory of the whole process.
/// </summary>
internal sealed class GlFences(GL gl, GraphicsSystem pictures)
{
    /// <summary>More than such a driver has under way at once; when a later batch has begun, all threads have left this one.</summary>
    private const int Kept = 128;

    /// <summary>So many triangles are worth waking the driver's threads for.</summary>
    private const int Handful = 5000;

    private readonly nint[] _fences = new nint[Kept];
    private int _waiting;

    /// <summary>The number of the batch that is being gathered.</summary>
    public uint Batch { get; private set; }

    /// <summary>
    /// Counts the triangles that the driver was given; a clear is one. It works out corners on our thread, and fills pixels on its
    /// own ones, which begin only when they are told. Told early, they fill while we go on.
    /// </summary>
    public void Add(int triangles)
    {
        _waiting += triangles;
        if (_waiting >= Handful) EndBatch();
    }

    /// <summary>
    /// To be called before something is shown that was drawn in an earlier batch: while that one is under way, the driver ends the next by itself.
    /// </summary>
    public void Follow(uint batch)
    {
        if (Batch - batch < Kept) EndBatch();
    }

    /// <summary>
    /// To be called wherever the driver would otherwise end a batch by itself: before another frame is drawn into, and before
    /// something that waiting work may use is changed or read. Costs nothing when no work is waiting.
    /// </summary>
    public void EndBatch()
    {
        if (_waiting == 0) return;
        _waiting = 0;
        if (!pictures.Card.IsSoftware) return;
        ref var fence = ref _fences[Batch++ % Kept];
        gl.DeleteSync(fence);
        fence = gl.FenceSync(SyncCondition.SyncGpuCommandsComplete, SyncBehaviorFlags.None);
        gl.Flush();
    }
}
