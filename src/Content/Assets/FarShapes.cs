namespace Orvel.Content.Assets;

/// <summary>For things that have no tiers of their own: what a split screen, which draws everything twice, shows of them from afar.</summary>
internal static class FarShapes
{
    /// <summary>The <see cref="ModelBuilder.Detail"/> of such a shape.</summary>
    public const float Detail = 0.49f;

    /// <summary>How high a race's view is where "afar" begins, in tiles: about seven tiles away.</summary>
    private const float ViewHeight = 10f;

    /// <param name="coarse">With the same slots; null leaves the thing out.</param>
    public static void ShowFromAfar(this MeshRenderer fine, Mesh? coarse)
    {
        var group = new SceneObject("Levels", fine.Transform).Add<LodGroup>();
        group.Transform.LocalPosition = fine.Mesh!.Bounds.Center;
        group.LeastSize = fine.Mesh.Bounds.Size.Length();
        // Only a camera that goes one level down gets to the last.
        group.SetLevels([new(group.LeastSize / ViewHeight, [fine]), new(0f, [fine]), new(0f, coarse is null ? [] : [Beside(fine, coarse)])]);
    }

    private static MeshRenderer Beside(MeshRenderer fine, Mesh mesh)
    {
        var coarse = new SceneObject("From afar", fine.Transform).Add<MeshRenderer>();
        coarse.Mesh = mesh;
        coarse.SharedMaterials = fine.SharedMaterials;
        coarse.CastsShadow = fine.CastsShadow;
        coarse.ReceivesShadow = fine.ReceivesShadow;
        return coarse;
    }
}
