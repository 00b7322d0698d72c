namespace Orvel.Content.Vehicles;

/// <summary>
/// Gives the renderer of a close-up its mesh when it is first shown. Most mods and toppers are never worn, and each mesh takes memory.
/// </summary>
internal sealed partial class CloseUp : Behaviour
{
    /// <summary>The meshes of the whole part. All copies of a car share them.</summary>
    [Copied] public RoundMeshes Meshes = null!;

    [Copied] public int Index;

    protected override void OnEnable() => SceneObject.Get<MeshRenderer>()!.Mesh ??= Meshes.At(Index);
}

/// <summary>The round meshes of a part and of its moving pieces, built when the first of them is needed.</summary>
internal sealed class RoundMeshes(Func<SceneObject> build)
{
    private Func<SceneObject>? _build = build;
    private List<Mesh?> _meshes = [];

    public Mesh? At(int index)
    {
        if (_build is not null)
        {
            var model = _build();
            _meshes = model.GetAllInChildren<MeshRenderer>(includeInactive: true).ConvertAll(static piece => piece.Mesh);
            model.DestroyNow();
            _build = null;
        }

        return _meshes[index];
    }
}
