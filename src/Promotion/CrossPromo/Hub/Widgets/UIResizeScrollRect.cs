using Orvel.Engine.UI;

namespace Orvel.CrossPromo;

/// <summary>Moves the lower edge of a list when its section isn't the only one.</summary>
public sealed partial class UIResizeScrollRect : Behaviour
{
    private const float BottomBesideOthers = -275f;

    [Copied] public RectTransform? m_ScrollRect;

    protected override void OnFirstFrame()
    {
        if (Transform.Parent is { Children.Count: > 1 }) m_ScrollRect?.OffsetMin = m_ScrollRect.OffsetMin with { Y = BottomBesideOthers };
    }
}
