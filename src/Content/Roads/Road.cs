using Orvel.Gameplay.Tracks;

namespace Orvel.Content.Roads;

/// <summary>A turn of the road's up at a share of its length, as Euler angles in degrees.</summary>
public readonly record struct UpKey(float Ratio, Vector3 Euler);

/// <summary>The middle line of a road in its piece's frame, as a chain of cubic curves, with the keys that bank it.</summary>
public sealed record Road(string Name, Vector3[] Points, params UpKey[] UpKeys)
{
    private const float PointDistance = 0.05f;
    private const int Precision = 250;

    /// <summary>Cars slide along it on two bars.</summary>
    public bool IsRail { get; init; }

    /// <summary>Gives a path this road's shape, sampled as finely as the lanes are.</summary>
    public void Shape(TrackPath path)
    {
        path.Points = [.. Points];
        path.AreTipsInitialized = true;
        path.CurveDefinition = CurveDefinition.Distance;
        path.PointDistance = PointDistance;
        path.Precision = Precision;
        path.Normals.Clear();
        foreach (var key in UpKeys) path.Normals.Add(new NormalData { Ratio = key.Ratio, Normal = key.Euler });
        path.OnPathUpdated();
    }
}
