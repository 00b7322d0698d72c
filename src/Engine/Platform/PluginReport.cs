using System.Reflection;

namespace Orvel.Engine;

/// <summary>Brings a plugin's message to a method that it knows by name.</summary>
internal static class PluginReport
{
    private const BindingFlags AnyOfObject = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    /// <summary>The method may take the message or nothing.</summary>
    public static void Deliver(string sceneObject, string method, string message)
    {
        if (SceneObject.Find(sceneObject) is not { } home) return;
        foreach (var component in home.Components)
            if (component.GetType().GetMethod(method, AnyOfObject, [typeof(string)]) is { } withMessage) withMessage.Invoke(component, [message]);
            else component.GetType().GetMethod(method, AnyOfObject, [])?.Invoke(component, null);
    }
}
