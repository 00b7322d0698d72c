namespace Orvel.Racing.Rendering;

/// <summary>Reads and sets the layers of many objects at once; destroyed ones are passed over.</summary>
public static class SceneObjectUtility
{
    public static void GetLayers<T>(List<T> components, List<int> layers) where T : Component
    {
        layers.Clear();
        ArgumentNullException.ThrowIfNull(components);
        foreach (var component in components) layers.Add(component.Exists() ? component.SceneObject.Layer : 0);
    }

    public static void SetLayer<T>(List<T> components, int layer) where T : Component
    {
        ArgumentNullException.ThrowIfNull(components);
        foreach (var component in components)
            if (component.Exists()) component.SceneObject.Layer = layer;
    }

    public static void SetLayers<T>(List<T> components, List<int> layers) where T : Component
    {
        ArgumentNullException.ThrowIfNull(components);
        ArgumentNullException.ThrowIfNull(layers);
        ArgumentOutOfRangeException.ThrowIfNotEqual(layers.Count, components.Count);
        for (var i = 0; i < components.Count; i++)
            if (components[i].Exists()) components[i].SceneObject.Layer = layers[i];
    }

    public static void SetLayer(SceneObject tree, int layer) => tree.SetLayerOfTree(layer);
}
