namespace Orvel.Engine;

/// <summary>Deep copies of templates and live objects.</summary>
public static class Cloning
{
    /// <summary>
    /// Copies an object with all below it. Without a parent the copy stands at the root of the active scene; under one it keeps its local placement.
    /// </summary>
    public static SceneObject Clone(this SceneObject source, Transform? parent = null)
    {
        using var map = CloneMap.Take();
        return Place(map.CopyTree(source), parent);
    }

    /// <summary>The same with a place in the world, which the copy has already in its first callback.</summary>
    public static SceneObject Clone(this SceneObject source, Vector3 position, Quaternion rotation, Transform? parent = null)
    {
        using var map = CloneMap.Take();
        var copy = map.CopyTree(source);
        var (localPosition, localRotation) = parent is null
            ? (position, rotation)
            : (parent.InverseTransformPoint(position), Quaternion.Normalize(Quaternion.Conjugate(parent.Rotation) * rotation));
        copy.Transform.SetLocal(localPosition, localRotation);
        return Place(copy, parent);
    }

    /// <summary>Copies the component's object with all below it and answers the copy of the component.</summary>
    public static T Clone<T>(this T source, Transform? parent = null) where T : Component
    {
        using var map = CloneMap.Take();
        var tree = map.CopyTree(source.SceneObject);
        var copy = map.Map(source);
        Place(tree, parent);
        return copy;
    }

    /// <summary>Copies a thing of whatever kind: an object tree, a component with its object, a data asset or a material.</summary>
    public static EngineObject CloneAny(this EngineObject source) => source switch
    {
        SceneObject tree => tree.Clone(),
        Component component => component.Clone(),
        DataAsset asset => asset.Clone(),
        Material material => material.Clone(),
        _ => throw new NotSupportedException($"{source.GetType().Name} can't be copied."),
    };

    private static SceneObject Place(SceneObject copy, Transform? parent)
    {
        copy.Place(parent, parent?.SceneObject.Scene ?? GameEngine.Current.Scenes.ForNewObjects);
        return copy;
    }
}
