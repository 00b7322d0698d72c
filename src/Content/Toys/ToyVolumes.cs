namespace Orvel.Content.Toys;

/// <summary>What flying cars bounce off. The toy's grid object needs a <see cref="CollisionInfoComponent"/>.</summary>
public static class ToyVolumes
{
    /// <summary>A solid box in the visual's frame.</summary>
    public static CollisionBoundsData AddSolid(this SceneObject visual, Vector3 middle, Vector3 size)
    {
        var box = new ModelBuilder();
        box.Box(size.X, size.Y, size.Z, 0f).Hard();
        var volume = new SceneObject("Solid", visual.Transform).Add<CollisionBoundsData>();
        volume.Transform.LocalPosition = middle;
        volume.m_MeshCollider = volume.SceneObject.Add<MeshCollider>();
        volume.m_MeshCollider.Mesh = box.BuildMesh("Solid");
        return volume;
    }
}
