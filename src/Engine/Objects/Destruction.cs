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
                EndTree(tree);
                break;
            case Component component:
                EndComponent(component);
                component.SceneObject.Remove(component);
                component.MarkDestroyed();
                break;
            case DataAsset asset:
                asset.End();
                break;
            default:
                Guard.Call(thing, static other => other.CallDestroy());
                thing.MarkDestroyed();
                break;
        }
    }

    private static void EndTree(SceneObject tree)
    {
        if (!GameEngine.Current.Ending.Add(tree)) return;
        AnnounceEnd(tree);
        if (tree.Transform.Parent is null) tree.Scene.RemoveRoot(tree);
        else tree.Transform.SetParentOnly(null);
        MarkTree(tree);
        GameEngine.Current.Ending.Remove(tree);
    }

    // The whole tree hears of its end while it still reads as existing.
    private static void AnnounceEnd(SceneObject at)
    {
        for (var i = 0; i < at.Components.Count; i++) EndComponent(at.Components[i]);
        for (var i = 0; i < at.Transform.ChildCount; i++) AnnounceEnd(at.Transform.Children[i].SceneObject);
    }

    private static void EndComponent(Component component)
    {
        if (component.IsDestroyed) return;
        component.Sleep();
        if (component.IsCreated) Guard.Call(component, static ended => ended.CallDestroy());
    }

    private static void MarkTree(SceneObject at)
    {
        foreach (var component in at.Components) component.MarkDestroyed();
        at.MarkDestroyed();
        foreach (var child in at.Transform.Children) MarkTree(child.SceneObject);
    }
}
