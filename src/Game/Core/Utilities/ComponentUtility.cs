namespace Orvel.Racing.Utilities;

public static class ComponentUtility
{
    /// <summary>Switches the component's object on or off.</summary>
    public static void SetObjectActive(this Component component, bool isActive)
    {
        if (!component.Exists()) throw new ArgumentNullException(nameof(component));
        component.SceneObject.SetActive(isActive);
    }
}
