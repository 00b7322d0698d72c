namespace Orvel.Racing.VehicleSelection;

/// <summary>The paint can of a card.</summary>
public sealed partial class PaintCanShowcaseObject : ShowcaseObject
{
    [Copied] public VehicleSelectionPaintCan m_VehicleSelectionPaintCan = null!;

    public override void Init() => m_VehicleSelectionPaintCan.Init(Renderers[0]);

    public override void CleanUp() => m_VehicleSelectionPaintCan.CleanUp();
}
