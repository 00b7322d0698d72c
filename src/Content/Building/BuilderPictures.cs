using Orvel.Content.Loading;
using Orvel.Content.Templates;
using Orvel.Sprites;

namespace Orvel.Content.Building;

/// <summary>The builder's own drawings, from Pictures/Builder, and the parts that its interface is put together from.</summary>
internal static class BuilderPictures
{
    private const string Path = "Atlases/Builder";

    public static void Register(ResourceStore resources) => resources.RegisterTemplate(Path, () => AtlasImport.Build(Path, SpriteAtlas.OfFolder("Pictures/Builder")));

    public static OrvelSprite AddPicture(this Transform parent, string name, string picture, float x = 0f, float y = 0f, float z = -1f)
    {
        var sprite = parent.AddPlace(name, x, y, z).SceneObject.Add<OrvelSprite>();
        sprite.SwitchCollectionAndSprite(Resources.Load<OrvelSpriteAtlasData>(Path), picture);
        return sprite;
    }

    /// <summary>An icon of the widgets, so many units across.</summary>
    public static OrvelSprite AddIcon(this Transform parent, string icon, float size, float x = 0f, float y = 0f)
    {
        var sprite = Widgets.AddSprite(icon, icon, parent).At(x, y);
        sprite.Transform.LocalScale = new Vector3(new Vector2(size / WidgetAtlas.Pictures.Find(icon)!.Size.X), 1f);
        return sprite;
    }

    /// <summary>An empty part of the interface.</summary>
    public static Transform AddPlace(this Transform parent, string name, float x = 0f, float y = 0f, float z = 0f)
    {
        var place = Widgets.AddPart(name, parent).Transform;
        place.LocalPosition = new Vector3(x, y, z);
        return place;
    }

    /// <summary>A place that slides out of sight by a way, and begins there.</summary>
    public static EliteUIPanel AddSlide(this Transform parent, string name, float byX, float byY, float z)
    {
        var panel = parent.AddPlace(name, z: z).SceneObject.Add<EliteUIPanel>();
        (panel.m_HiddenPositionDiff, panel.m_HideOnStart, panel.m_EaseType, panel.m_EnableButtonsWhileMovingIn) = (new Vector3(byX, byY, 0f), true, Ease.OutBack, true);
        return panel;
    }

    /// <summary>A rectangle of one colour; without a size it covers the screen.</summary>
    public static MeshRenderer AddSheet(this Transform? parent, string name, Color colour, float z, Vector2? size = null, string shader = "Engine/Sprite")
    {
        var sheet = FlatShapes.Quad(name, parent, new Material(Shader.Find(shader)!) { Name = name, Color = colour }, size ?? new Vector2(1400f, 800f));
        (sheet.SceneObject.Layer, sheet.Transform.LocalPosition, sheet.CastsShadow) = (Layers.Find("UI"), new Vector3(0f, 0f, z), false);
        return sheet;
    }

    /// <summary>The lime button of 164 units, on a place of its own that calls for a finger.</summary>
    public static (Orvel.UI.Components.UIButton Button, Beckoning Beckoning) AddWayOn(this Transform parent, string name, string icon)
    {
        var beckoning = parent.AddPlace($"{name} beckoning").SceneObject.Add<Beckoning>();
        var button = Widgets.AddBigButton(name, icon, beckoning.Transform);
        (button.Transform.LocalScale, button.ButtonDisableSpriteName) = (new Vector3(0.82f, 0.82f, 1f), WidgetAtlas.BigName("OffRound"));
        return (button, beckoning);
    }

    public static T At<T>(this T widget, float x, float y) where T : Component
    {
        Screens.Screens.Put(widget, x, y);
        return widget;
    }
}
