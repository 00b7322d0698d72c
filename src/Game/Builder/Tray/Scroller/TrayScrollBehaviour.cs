using Orvel.UI.Scrollers;
using Orvel.UI.Scrollers.Behaviours;

namespace Orvel.Racing.Builder;

/// <summary>Coasts after a flick. In a tray that snaps, the first and the last item too can come to the middle, where they are chosen.</summary>
internal sealed class TrayScrollBehaviour(ScrollItemController scroller) : MomentumScrollBehaviour(scroller)
{
    protected override float GapToEnd(SceneObject container, bool upwards) => ScrollItemController is { SnapItems: true, CenterPoint: { } center }
        ? Axis.Place(container.Transform.Position) - Axis.Place(center.Position)
        : base.GapToEnd(container, upwards);
}
