using Orvel.Racing.Core;

namespace Orvel.Content.Screens;

/// <summary>What all screens begin with. Places are interface units from the middle of the picture.</summary>
internal static class Screens
{
    /// <summary>A view with its entrances; its scene has the same name.</summary>
    public static T Add<T>(string name) where T : StagedView, new()
    {
        var view = new SceneObject(name) { Layer = Layers.Find("UI") }.Add<T>();
        view.Entrances = view.SceneObject.Add<Entrances>();
        return view;
    }

    public static Transform Place(string name, float x, float y, Transform parent)
    {
        var place = new SceneObject(name, parent) { Layer = parent.SceneObject.Layer }.Transform;
        place.LocalPosition = new Vector3(x, y, 0f);
        return place;
    }

    /// <summary>Moves a widget in its plane.</summary>
    public static void Put(Component widget, float x, float y) => widget.Transform.LocalPosition = new Vector3(x, y, widget.Transform.LocalPosition.Z);
}
