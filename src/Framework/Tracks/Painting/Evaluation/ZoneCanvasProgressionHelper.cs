namespace Orvel.Painting;

/// <summary>Finishes a colouring page zone by zone.</summary>
public class ZoneCanvasProgressionHelper : CanvasProgressionHelper
{
    public ZoneCanvasEvaluation? ZoneEvaluation => Evaluation as ZoneCanvasEvaluation;

    protected override void SimulateDrawing()
    {
        if (AutofillCanvas is not ZoneCanvas page || ZoneEvaluation is not { AllZoneGreenValues: { Count: > 0 } zones })
        {
            FillCanvas();
            return;
        }

        foreach (var zone in zones)
        {
            page.CurrentZoneGreenValue = zone;
            FillCanvas();
        }
    }
}
