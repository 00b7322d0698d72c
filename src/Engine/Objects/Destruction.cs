namespace Orvel.Engine;

/// <summary>Ends objects and components, after the frame's late calls or at once.</summary>
public static class Destruction
{
    /// <summary>Destroys an object with all below it, a component or a data asset when the frame's late calls are done.</summary>
    public static void Destroy(this EngineObject? thing)
    {
        if (!thing.Exists()) return;
        RefuseTransform(thing);
        GameEngine.Current.Destructions.Add(thing);
    }

    /// <summary>Destroys within this call.</summary>
    public static void DestroyNow(this EngineObject? thing)
    {
        if (!thing.Exists()) return;
        RefuseTransform(thing);
        switch (thing)
        {
            case SceneObject tree:
                tree.End();
                break;
            case Component { HasEnded: true }:
                break; // it is ending at this moment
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

    private static void RefuseTransform(EngineObject thing)
    {
        if (thing is Transform)
            throw new InvalidOperationException($"The transform of \"{thing.Name}\" can't be destroyed alone; destroy its object.");
    }
}
