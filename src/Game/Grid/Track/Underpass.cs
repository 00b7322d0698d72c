namespace Orvel.Racing.Grids;

/// <summary>The gate under a road that crosses over another. It looks along the lower road, where flights and cameras keep below its roof.</summary>
public sealed partial class Underpass : GridObjectComponent
{
    private const float HalfRoad = 0.5f;
    private const float SameWay = 0.7f;

    /// <summary>The height of its roof over the board's plane, in tiles.</summary>
    [Copied] public float m_Roof = 1.2f;

    /// <summary>How thick the roof is, with the road on it.</summary>
    [Copied] public float m_Thickness = 0.25f;

    /// <summary>From its middle to each of its ends, in tiles along the lower road.</summary>
    [Copied] public float m_HalfLength = 0.5f;

    public static Underpass? At(GridHandler? board, Vector3 place) =>
        board?.GetGridObjectAtWorldPosition(place).IfExists()?.GetContainerGridObject().GetGridObjectComponent<Underpass>();

    /// <summary>How high something may be over a place of the lower road; infinite over any other.</summary>
    /// <param name="slope">By which the roof rises before the gate, so that nothing has to dive.</param>
    public float CeilingOver(Vector3 road, float slope)
    {
        var at = Transform.InverseTransformPoint(road);
        return MathF.Abs(at.X) > HalfRoad || at.Y > m_Roof ? float.PositiveInfinity : m_Roof + MathF.Max(MathF.Abs(at.Z) - m_HalfLength, 0f) * slope;
    }

    /// <summary>Whether a flight goes through the gate, or would hit its roof, in place of crossing over it.</summary>
    public bool IsFlownThrough(List<VehicleSimulationDataPoint> flight, Vector3 heading)
    {
        if (MathF.Abs(Vector3.Dot(heading, Transform.Forward)) < SameWay) return false;
        foreach (var point in flight)
            if (point.WorldPosition.Y < m_Roof + m_Thickness && CeilingOver(point.WorldPosition.WithY(0f), 1f) <= m_Roof) return true;
        return false;
    }
}
