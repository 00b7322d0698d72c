using Orvel.TouchInput;
using Orvel.TouchInput.Transformables;

namespace Orvel.UI.Scrollers.Draggable;

/// <summary>What an item of a list becomes when it was dropped: something that fingers can move, turn and size.</summary>
public partial class DroppedItem : Component
{
    /// <summary>Lower values are offered fingers first.</summary>
    [Copied] public TouchPriority TouchPriority = TouchPriority.High;

    [Copied] public AudioClip? SfxTouchBegin;

    [Copied] public AudioClip? SfxTouchEnd;

    public string ItemId { get; private set; } = "";

    /// <summary>Takes in what belongs to an item. Answers false, and goes, when there is nothing for it.</summary>
    public bool LoadDropItem(string itemId)
    {
        ItemId = itemId;
        if (ScrollItemAssetManager.Instance.LoadDropItem(itemId) is not { } dropItem)
        {
            SceneObject.Destroy();
            return false;
        }

        if (!TakeCollider(dropItem)) Log.Error("DroppedItem has no Collider !", this);
        dropItem.Transform.SetParent(Transform);
        dropItem.Transform.LocalPosition = Vector3.Zero;
        var controller = GetInChildren<TransformableController>() ?? SceneObject.Add<TransformableController>();
        controller.SfxTouchBegin = SfxTouchBegin;
        controller.SfxTouchEnd = SfxTouchEnd;
        controller.TouchPriority = TouchPriority;
        controller.UpdateTouchHandlerProperties();
        return true;
    }

    public bool LoadDropItem(string itemId, Dictionary<string, string> parameters)
    {
        if (!LoadDropItem(itemId)) return false;
        LoadParameters(parameters);
        return true;
    }

    /// <summary>What a kind of item wants kept about itself.</summary>
    public virtual Dictionary<string, string>? GetParameters() => null;

    public virtual void LoadParameters(Dictionary<string, string> parameters)
    {
    }

    // Fingers feel this object, not what lies below it.
    private bool TakeCollider(SceneObject dropItem)
    {
        if (dropItem.GetInChildren<PolygonCollider2D>() is { } polygon)
        {
            var taken = SceneObject.Add<PolygonCollider2D>();
            taken.Points = [.. polygon.Points];
            taken.Offset = polygon.Offset;
        }
        else if (dropItem.GetInChildren<Collider2D>() is { } flat)
        {
            var taken = SceneObject.Add<BoxCollider2D>();
            taken.Size = flat is BoxCollider2D area ? area.Size * dropItem.Transform.LocalScale.XY() : flat.Bounds.Size.XY();
            taken.Offset = flat.Offset;
        }
        else if (dropItem.GetInChildren<Collider>() is { } solid)
        {
            var taken = SceneObject.Add<BoxCollider>();
            taken.Size = solid is BoxCollider box ? box.Size * dropItem.Transform.LocalScale : solid.Bounds.Size;
            if (solid is BoxCollider { Center: var center }) taken.Center = center;
        }
        else
        {
            return false;
        }

        return true;
    }
}
