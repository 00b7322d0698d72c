using System.Runtime.InteropServices;

namespace Orvel.Engine;

/// <summary>Finds what a camera sees: solids gathered into groups of equal things, see-through ones in the order in which they must be drawn.</summary>
internal sealed class CameraDraws
{
    /// <summary>From this draw order on things shine through, are drawn from back to front and throw no shadow.</summary>
    public const int FirstSheerQueue = 2500;

    private static readonly Comparison<DrawGroup> s_byState = CompareState;
    private static readonly Comparison<SheerDraw> s_byOrder = CompareOrder;

    private readonly DrawGroups _groups = new();
    private readonly List<SheerDraw> _sheer = new(256);

    /// <summary>One see-through thing; its order is by queue, sorting order and distance.</summary>
    public struct SheerDraw
    {
        public ulong Order;
        public int Id;
        public DrawLook Look;
        public DrawPlace Place;
    }

    public List<DrawGroup> Solids => _groups.Filled;

    public List<SheerDraw> Sheer => _sheer;

    /// <summary>The box around all solids that receive a shadow; empty when there are none.</summary>
    public Bounds Shadowed { get; private set; }

    public bool HasShadowed { get; private set; }

    public void Find(Camera camera, ReadOnlySpan<Renderer> renderers)
    {
        _groups.Begin();
        _sheer.Clear();
        HasShadowed = false;
        var view = camera.WorldToCamera;
        var frustum = new Frustum(view * camera.Projection);
        var depth = new Vector4(view.M13, view.M23, view.M33, view.M43);
        foreach (var renderer in renderers)
        {
            if ((camera.CullingMask & 1 << renderer.SceneObject.Layer) == 0 || renderer.TakeMesh() is not { IsDestroyed: false } mesh) continue;
            var matrix = renderer.TakeMatrix();
            var bounds = renderer.LocalBounds.Transformed(matrix);
            if (frustum.Sees(bounds)) Add(renderer, mesh, matrix, bounds, depth);
        }

        Solids.Sort(s_byState);
        CollectionsMarshal.AsSpan(_sheer).Sort(s_byOrder);
    }

    private static bool IsMirrored(in Matrix4x4 m) =>
        m.M11 * (m.M22 * m.M33 - m.M23 * m.M32) - m.M12 * (m.M21 * m.M33 - m.M23 * m.M31) + m.M13 * (m.M21 * m.M32 - m.M22 * m.M31) < 0f;

    private static int CompareState(DrawGroup a, DrawGroup b)
    {
        Material first = a.Look.Material!, second = b.Look.Material!;
        if (ReferenceEquals(first, second)) return a.Look.Mesh.InstanceId - b.Look.Mesh.InstanceId;
        var byQueue = first.RenderQueue - second.RenderQueue;
        if (byQueue != 0) return byQueue;
        var byShader = first.Shader.InstanceId - second.Shader.InstanceId;
        return byShader != 0 ? byShader : first.InstanceId - second.InstanceId;
    }

    private static int CompareOrder(SheerDraw a, SheerDraw b) => a.Order == b.Order ? a.Id.CompareTo(b.Id) : a.Order.CompareTo(b.Order);

    private static ulong OrderOf(Material material, int sortingOrder, float distance)
    {
        var queue = (ulong)Math.Clamp(material.RenderQueue, 0, 0xFFFF) << 48;
        var order = (ulong)(Math.Clamp(sortingOrder, short.MinValue, short.MaxValue) - short.MinValue) << 32;
        // The bits of a float sort like the number once negative ones are turned over; farther comes first.
        var bits = BitConverter.SingleToUInt32Bits(distance);
        bits = (bits & 0x80000000) != 0 ? ~bits : bits | 0x80000000;
        return queue | order | ~bits;
    }

    private void Add(Renderer renderer, Mesh mesh, in Matrix4x4 matrix, in Bounds bounds, Vector4 depth)
    {
        var materials = renderer.SharedMaterials;
        var slots = Math.Min(mesh.Triangles.Length, materials.Length);
        if (renderer.Groups.Length < slots) renderer.Groups = new DrawGroup?[slots];
        var isMirrored = IsMirrored(matrix);
        for (var slot = 0; slot < slots; slot++)
        {
            if (materials[slot] is not { IsDestroyed: false } material) continue;
            var look = new DrawLook(mesh, slot, material, isMirrored, renderer.ReceivesShadow);
            if (material.RenderQueue < FirstSheerQueue)
            {
                renderer.Groups[slot] = _groups.Add(renderer.Groups[slot], look, matrix);
                if (renderer.ReceivesShadow) Grow(bounds);
                continue;
            }

            var distance = Vector4.Dot(depth, new Vector4(bounds.Center, 1f));
            _sheer.Add(new SheerDraw
            {
                Order = OrderOf(material, renderer.SortingOrder, distance),
                Id = renderer.InstanceId,
                Look = look,
                Place = new DrawPlace(matrix),
            });
        }
    }

    private void Grow(in Bounds bounds)
    {
        var all = Shadowed;
        if (HasShadowed) all.Encapsulate(bounds);
        else all = bounds;
        (Shadowed, HasShadowed) = (all, true);
    }
}
