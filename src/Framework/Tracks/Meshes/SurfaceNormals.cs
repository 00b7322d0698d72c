namespace Orvel.Gameplay.Tracks;

/// <summary>Corrects shading directions where a road twists or its rings stand askew: there the surface looks elsewhere than its rings.</summary>
internal static class SurfaceNormals
{
    /// <summary>The first and the last ring keep theirs, so that neighbours shade alike where they meet.</summary>
    public static void Square(SweptMesh sweep, List<PathRing> rings)
    {
        var size = sweep.Vertices.Count / rings.Count;
        for (var i = size; i < sweep.Vertices.Count - size; i++)
        {
            var normal = sweep.Normals[i];
            var across = Vector3.Cross(rings[i / size].Forward, normal);
            var along = sweep.Vertices[i + size] - sweep.Vertices[i - size];
            var squared = Vector3.Cross(along, across).Normalized();
            if (squared != Vector3.Zero) sweep.Normals[i] = Vector3.Dot(squared, normal) < 0f ? -squared : squared;
        }
    }
}
