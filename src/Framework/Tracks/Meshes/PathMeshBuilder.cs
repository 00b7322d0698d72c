namespace Orvel.Gameplay.Tracks;

/// <summary>
/// Makes the meshes that path renderers show, when a template is built: one ring of the sweep after the other, as densely as the renderer says.
/// </summary>
public sealed class PathMeshBuilder
{
    /// <summary>Leaves out the rings on straight stretches. Off for meshes that are coloured ring by ring.</summary>
    public bool SkipsStraights { get; init; } = true;

    /// <summary>Closes both ends of a swept cross-section.</summary>
    public bool ClosesEnds { get; init; } = true;

    /// <summary>Makes the mesh and gives it to the renderer.</summary>
    public Mesh Build(TrackPathRenderer renderer)
    {
        var path = renderer.Path.IfExists() ??
            throw new InvalidOperationException($"\"{renderer.Name}\" has no path to sweep along; call SetPath first.");
        renderer.UpdateMesh();
        var quads = Math.Max(renderer.GetQuadCount(renderer.TrackDefinition), 2);
        var rings = PathRing.Sample(path, quads, SkipsStraights);
        var sweep = new SweptMesh();
        for (var i = 0; i < rings.Count; i++) AddRing(sweep, renderer, path, i, rings[i]);
        if (renderer is MeshExtrusionRenderer { SilhouetteShape: not null } extrusion) ExtrusionLayout.Finish(sweep, extrusion, ClosesEnds);
        renderer.CurrentQuadCount = rings.Count - 1;
        return renderer.Mesh = sweep.ToMesh(renderer.GetMeshName());
    }

    private static void AddRing(SweptMesh sweep, TrackPathRenderer renderer, TrackPath path, int index, PathRing ring)
    {
        var toMesh = path.Transform == renderer.Transform ? Matrix4x4.Identity : path.Transform.ToWorld * renderer.Transform.ToLocal;
        var position = Vector3.Transform(ring.Position, toMesh);
        var forward = Vector3.TransformNormal(ring.Forward, toMesh).Normalized();
        var up = Vector3.TransformNormal(ring.Up, toMesh).Normalized();
        var firstNormal = sweep.Normals.Count;
        var extrusion = renderer as MeshExtrusionRenderer;
        if (extrusion is not null) extrusion.LastUvPosition = ring.Ratio * path.Length / renderer.BaseVLength;
        renderer.AddVertices(index, ring.Ratio, position, forward, Vector3.Cross(up, forward), up,
            sweep.Vertices, sweep.Triangles[0], sweep.UVs, sweep.Normals);
        if (extrusion is null) return;
        // A ring brings the shading directions of the flat cross-section.
        var turn = Rotations.Look(forward, up);
        for (var i = firstNormal; i < sweep.Normals.Count; i++) sweep.Normals[i] = turn.Rotate(sweep.Normals[i]);
    }
}
