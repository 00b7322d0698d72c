using Orvel.Debugging;

namespace Orvel.CrossPromo;

/// <summary>Puts a corner or an edge of a button on the origin of its container's parent. The button's scale is taken for its size.</summary>
public sealed partial class OrvelNetworkHubButtonUIAnchorScale : Component
{
    [Copied] public eScreenPosition m_ScreenPosition = eScreenPosition.BOTTOM_LEFT;
    [Copied] public Transform? m_OrvelNetworkHubButtonContainer;
    [Copied] public Transform? m_OrvelNetworkHubButtonTransform;

    public enum eScreenPosition
    {
        TOP_LEFT = 0,
        TOP_RIGHT = 1,
        BOTTOM_RIGHT = 2,
        BOTTOM_LEFT = 3,
        RIGHT_EDGE = 4,
        LEFT_EDGE = 5,
        TOP_EDGE = 6,
        BOTTOM_EDGE = 7,
    }

    private Vector2 Inwards => m_ScreenPosition switch
    {
        eScreenPosition.TOP_LEFT => new(1f, -1f),
        eScreenPosition.TOP_RIGHT => new(-1f, -1f),
        eScreenPosition.BOTTOM_RIGHT => new(-1f, 1f),
        eScreenPosition.BOTTOM_LEFT => new(1f, 1f),
        eScreenPosition.RIGHT_EDGE => new(-1f, 0f),
        eScreenPosition.LEFT_EDGE => new(1f, 0f),
        eScreenPosition.TOP_EDGE => new(0f, -1f),
        _ => new(0f, 1f),
    };

    public void SetAnchorPoint()
    {
        var container = m_OrvelNetworkHubButtonContainer;
        var button = m_OrvelNetworkHubButtonTransform;
        if (!container.Exists() || !button.Exists())
        {
            Vudiror.LogError(
                "OrvelNetworkHubButton button and/or the container have not been set. Check the prefab and make sure they're set in the Editor.");
            return;
        }

        container.LocalPosition = Vector3.Zero;
        container.LocalPosition = new Vector3(Inwards * button.LocalScale.XY() / 2f, button.Position.Z);
    }

    protected override void OnCreate() => SetAnchorPoint();
}
