using Orvel.Content.Assets;
using Orvel.Content.Pieces.Building;
using Orvel.Content.Roads;
using Orvel.Content.Toys;

namespace Orvel.Content.Pieces.Basic;

/// <summary>A toy bridge with fat handrails, whose wide gate lets another road through.</summary>
internal sealed class RoadBridge(Road road) : HillBridge(road, pillarZ: 0.72f)
{
    // Half as wide as the gate, and how high its keystone is.
    private const float GateReach = 0.6f;
    private const float GateTop = 1.2f;

    public override void Equip(GridObject piece, TrackPieceComponent track, TieredAssetLink visual)
    {
        base.Equip(piece, track, visual);
        var gate = piece.Attach<Underpass>("Gate");
        (gate.m_Roof, gate.m_HalfLength, gate.Transform.LocalEuler) = (GateTop, Width / 2f, Crossings.Across);
    }

    protected override void Shape(ModelBuilder model)
    {
        base.Shape(model);
        var rail = Array.ConvertAll(Road.Sample(model.IsCoarse ? 6 : 12)[1..^1], static place => place.Beside(0.505f) + new Vector3(0f, 0.12f, 0f));
        model.Bar(0.06f, rail, 1f, 8, 1).Smooth(60f).MirrorX().Paint(Palette.Orange, Palette.Sun);
    }

    protected override IEnumerable<Vector2> Opening(ModelBuilder model, float crest)
    {
        var steps = model.IsCoarse ? 4 : 10;
        for (var i = 0; i <= steps; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.PI * i / steps);
            yield return new(GateReach * MathF.Sign(cos) * Squared(MathF.Abs(cos)), Ground + (GateTop - Ground) * Squared(MathF.Max(sin, 0f)));
        }
    }

    // Between a half circle and a rectangle, so that the corners leave room for a car's roof.
    private static float Squared(float share) => MathF.Pow(share, 0.6f);
}
