using Orvel.Engine.UI;

namespace Orvel.Content.Forms;

/// <summary>Says where a part of a form stands. Each answers the part, so that they can follow where it is made.</summary>
public static class FormPlaces
{
    extension<T>(T part) where T : Component
    {
        /// <summary>From the middle of its parent.</summary>
        public T At(float x, float y, float width, float height) => part.Pinned(new Vector2(0.5f), x, y, width, height);

        /// <summary>From a point of its parent, 0 to 1 from the lower left. A row or a column around it leaves it there.</summary>
        public T Pinned(Vector2 anchor, float x, float y, float width, float height) =>
            part.Placed(anchor, anchor, new Vector2(x, y), new Vector2(width, height));

        /// <summary>As high as its parent, from a place across it: 0 is the left edge, 1 the right.</summary>
        public T Beside(float anchor, float x, float width) =>
            part.Placed(new Vector2(anchor, 0f), new Vector2(anchor, 1f), new Vector2(x, 0f), new Vector2(width, 0f));

        /// <summary>All of its parent but for margins.</summary>
        public T Filling(float left = 0f, float right = 0f, float top = 0f, float bottom = 0f) =>
            part.Placed(Vector2.Zero, Vector2.One, new Vector2(left - right, bottom - top) / 2f, -new Vector2(left + right, top + bottom));

        /// <summary>What it asks of the row or the column that holds it; -1 leaves that to its content.</summary>
        public T Preferring(float width, float height)
        {
            var element = part.SceneObject.GetOrAdd<LayoutElement>();
            element.PreferredWidth = width;
            element.PreferredHeight = height;
            element.IgnoreLayout = false;
            return part;
        }

        private T Placed(Vector2 anchorMin, Vector2 anchorMax, Vector2 position, Vector2 size)
        {
            var rect = part.SceneObject.GetOrAdd<RectTransform>();
            rect.AnchorMin = anchorMin;
            rect.AnchorMax = anchorMax;
            rect.SizeDelta = size;
            rect.AnchoredPosition = position;
            if (rect.Parent?.Get<LayoutGroup>() is not null) part.SceneObject.GetOrAdd<LayoutElement>().IgnoreLayout = true;
            return part;
        }
    }
}
