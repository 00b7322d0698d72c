namespace Orvel.Engine;

/// <summary>Ends objects and components, after the frame's late calls or at once.</summary>
public static class Destruction
{
    /// <summary>Destroys an object with all below it, a component or a data asset when the frame's late calls are done.</summary>
    public static void Destroy(this EngineObject? thing)
    {
        if (thing.Exists()) GameEngine.Current.Destructions.Add(thing);
    }

    /// <summary>Destroys within this call.</summary>
    public static void DestroyNow(this EngineObject? thing)
    {
        if (!thing.Exists()) return;
        switch (thing)
        {
            case Transform transform:
                throw new InvalidOperationException($"The transform of \"{transform.Name}\" can't be destroyed alone; destroy its object.");
            case SceneObject tree:
                tree.End();
                break;
            case Component component:
                component.End();
                component.SceneObject.Remove(component);
                component.MarkDestroyed();
                break;
            case DataAsset asset:
                asset.End();
                break;
            default:
                thing.MarkDestroyed();
                Guard.Call(thing, static other => other.CallDestroy());
                break;
        }
    }
}
