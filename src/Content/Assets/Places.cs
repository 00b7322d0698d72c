namespace Orvel.Content.Assets;

/// <summary>Empty objects and volumes that mark a place of their parent's.</summary>
internal static class Places
{
    public static Transform AddPlace(this Transform parent, string name, Vector3 position)
    {
        var place = new SceneObject(name, parent).Transform;
        place.LocalPosition = position;
        return place;
    }

    /// <summary>A place that looks at a point, both in the parent's frame.</summary>
    public static Transform AddPlace(this Transform parent, string name, Vector3 position, Vector3 lookAt)
    {
        var place = parent.AddPlace(name, position);
        place.LocalRotation = Rotations.Look(lookAt - position);
        return place;
    }

    /// <summary>A box in its parent's frame, on a child that stands at its middle.</summary>
    public static BoxCollider AddBox(this Transform parent, string name, Vector3 middle, Vector3 size)
    {
        var box = parent.AddPlace(name, middle).SceneObject.Add<BoxCollider>();
        box.Size = size;
        return box;
    }
}
