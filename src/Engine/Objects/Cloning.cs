namespace Orvel.Engine;

/// <summary>Deep copies of templates and live objects.</summary>
public static class Cloning
{
    /// <summary>
    /// Copies an object with all below it. Without a parent the copy stands at the root of the active scene; under one it keeps its local placement.
    /// </summary>
    public static SceneObject Clone(this SceneObject source, Transform? parent = null)
    {
        var scenes = GameEngine.Current.Scenes;
        var map = new CloneMap();
        var copy = scenes.BuildIn(scenes.Templates, () => CopyTree(source, null, map));
        Wire(source, copy, map);
        copy.Name = source.Name + "(Clone)";
        if (parent is not null) copy.Transform.SetParent(parent, false);
        else copy.MoveToScene(scenes.ForNewObjects);
        return copy;
    }

    /// <summary>Copies the component's object with all below it and answers the copy of the component.</summary>
    public static T Clone<T>(this T source, Transform? parent = null) where T : Component
    {
        var index = 0;
        while (source.SceneObject.Components[index] != source) index++;
        return (T)source.SceneObject.Clone(parent).Components[index];
    }

    private static SceneObject CopyTree(SceneObject source, Transform? parent, CloneMap map)
    {
        var copy = new SceneObject(source.Name, parent) { Tag = source.Tag, Layer = source.Layer };
        map.Add(source, copy);
        map.Add(source.Transform, copy.Transform);
        for (var i = 1; i < source.Components.Count; i++)
        {
            var component = source.Components[i];
            map.Add(component, copy.Add(component.GetType()));
        }

        foreach (var child in source.Transform.Children) CopyTree(child.SceneObject, copy.Transform, map);
        copy.SetActive(source.ActiveSelf);
        return copy;
    }

    private static void Wire(SceneObject source, SceneObject copy, CloneMap map)
    {
        for (var i = 0; i < source.Components.Count; i++)
        {
            copy.Components[i].CallCopyFrom(source.Components[i], map);
            if (copy.Components[i] is Behaviour behaviour) behaviour.CopyEnabled((Behaviour)source.Components[i]);
        }

        for (var i = 0; i < source.Transform.ChildCount; i++)
            Wire(source.Transform.Children[i].SceneObject, copy.Transform.Children[i].SceneObject, map);
    }
}
