namespace Orvel.Engine;

/// <summary>Finds what a script names, and where it is seen.</summary>
internal static class ScriptFinder
{
    /// <summary>Where an object is seen in the picture, in pixels. Throws when it isn't there or no camera shows it.</summary>
    public static Vector2 PlaceOf(SceneObject thing)
    {
        var center = CenterOf(thing, out var layer);
        Camera? best = null;
        foreach (var camera in Pictures.Cameras)
            if (Shows(camera, layer, center) && (best is null || camera.Depth >= best.Depth)) best = camera;
        if (best is null) throw new ScriptException($"\"{thing.Name}\" is nowhere in the picture");
        var place = best.WorldToScreen(center);
        return new Vector2(place.X, place.Y);
    }

    public static SceneObject Find(string name) =>
        SceneObject.Find(name) ?? throw new ScriptException($"there is no active object \"{name}\"");

    /// <summary>True when a text can be read somewhere, in one line or in several; parts of a longer one count.</summary>
    public static bool ShowsText(string text)
    {
        foreach (var mesh in SceneObject.FindAll<TextMesh>())
            if (mesh.Enabled && mesh.Text.Replace('\n', ' ').Contains(text, StringComparison.Ordinal)) return true;
        return false;
    }

    /// <summary>True when the object that holds a finger belongs to the one that was meant.</summary>
    public static bool Belongs(SceneObject holder, SceneObject meant) =>
        holder.Transform.IsWithin(meant.Transform) || meant.Transform.IsWithin(holder.Transform);

    // What can be touched has a collider; else its picture counts, else its place.
    private static Vector3 CenterOf(SceneObject thing, out int layer)
    {
        layer = thing.Layer;
        if (thing.GetInChildren<Collider>() is { } solid) return CenterOf(solid, solid.Bounds, out layer);
        if (thing.GetInChildren<Collider2D>() is { } flat) return CenterOf(flat, flat.Bounds, out layer);
        if (thing.GetInChildren<Renderer>() is { } picture) return CenterOf(picture, picture.Bounds, out layer);
        return thing.Transform.Position;
    }

    private static Vector3 CenterOf(Component part, in Bounds bounds, out int layer)
    {
        layer = part.SceneObject.Layer;
        return bounds.Center;
    }

    private static bool Shows(Camera camera, int layer, Vector3 point)
    {
        if (camera.TargetTexture.Exists() || (camera.CullingMask & (1 << layer)) == 0) return false;
        var seen = camera.WorldToViewport(point);
        return seen is { X: >= 0f and <= 1f, Y: >= 0f and <= 1f } && seen.Z > 0f;
    }
}
