namespace Orvel.Painting;

/// <summary>A checkpoint that lies in a zone.</summary>
public class ZoneCanvasEvaluationCheckpoint(Vector2 position, float zoneGreenValue = 1f) : CanvasEvaluationCheckpoint(position)
{
    public float ZoneGreenValue { get; set; } = zoneGreenValue;
}
