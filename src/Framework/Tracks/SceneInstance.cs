namespace Orvel.Gameplay.Tracks;

/// <summary>The one component of its kind in the scenes: found when first asked for, or made on a hidden object. It ends with its scene.</summary>
internal sealed class SceneInstance<T> where T : Component, new()
{
    private readonly PerEngine<T?> _known = new(static () => null);

    public bool IsNull => !_known.Value.Exists();

    public T Value => _known.Value.IfExists() ?? (_known.Value = FindOrMake());

    private static T FindOrMake() =>
        SceneObject.FindFirst<T>() ?? new SceneObject(typeof(T).Name) { IsHidden = true }.Add<T>();
}
