namespace Orvel.Extensions;

public static class GameObjectExtensions
{
    /// <summary>Puts the object and all below it on a layer, inactive ones included.</summary>
    public static void ChangeLayersRecursively(this SceneObject self, int layerIndex)
    {
        ArgumentNullException.ThrowIfNull(self);
        self.SetLayerOfTree(layerIndex);
    }

    public static void ChangeLayersRecursively(this SceneObject self, string layerName) =>
        self.ChangeLayersRecursively(Layers.Find(layerName));

    /// <summary>The component of that kind, added first when the object lacks it.</summary>
    public static T GetOrAddComponent<T>(this SceneObject self) where T : Component, new()
    {
        ArgumentNullException.ThrowIfNull(self);
        return self.GetOrAdd<T>();
    }
}
