using Orvel.Content.Assets;
using Orvel.Content.Materials;
using Orvel.Content.Pieces.Building;
using Orvel.Content.Roads;
using Orvel.Content.Toys;

namespace Orvel.Content.Pieces.Basic;

/// <summary>A fat toy bridge: it carries one road over a wide gate, through which another runs.</summary>
internal sealed class RoadBridge(Road road) : PieceToy
{
    private const float Ground = GridObjectTemplates.GroundTop - 0.02f;
    private const float Rail = 0.505f;

    // Half as wide as the gate, and how high its keystone is.
    private const float GateReach = 0.6f;
    private const float GateTop = 1.2f;

    private const float HalfWidth = 0.52f;

    public override void Equip(GridObject piece, TrackPieceComponent track, TieredAssetLink visual)
    {
        base.Equip(piece, track, visual);
        var gate = piece.Attach<Underpass>("Gate");
        (gate.m_Roof, gate.m_HalfLength, gate.Transform.LocalEuler) = (GateTop, HalfWidth, Crossings.Across);
    }

    protected override void Shape(ModelBuilder model)
    {
        var line = road.Sample(model.IsCoarse ? 8 : 16)[1..^1];
        List<Vector2> side = [new(line[0].Position.Z - 0.05f, Ground), .. Array.ConvertAll(line, static place => new Vector2(place.Position.Z, place.Position.Y - 0.04f))];
        side.Add(new(line[^1].Position.Z + 0.05f, Ground));
        var steps = model.IsCoarse ? 4 : 10;
        for (var i = 0; i <= steps; i++) side.Add(Gate(MathF.PI * i / steps));
        model.Profile([.. side], 2f * HalfWidth, model.FineBevel(0.02f)).Paint(Color.FromHex("#3FA548"), Palette.Lime);
        var rail = Array.ConvertAll(road.Sample(model.IsCoarse ? 6 : 12)[1..^1], static place => place.Beside(Rail) + new Vector3(0f, 0.12f, 0f));
        model.Bar(0.06f, rail, 1f, 8, 1).Smooth(60f).MirrorX().Paint(Palette.Orange, Palette.Sun);
        model.Pillar(ToyParts.Roadside, 0.72f, 1.45f, 0.1f).MirrorX().MirrorZ().Paint(Palette.Orange, Palette.Sun);
        if (!model.IsCoarse) model.Dome(0.115f, 12).At(ToyParts.Roadside, 1.49f, 0.72f).MirrorX().MirrorZ().Paint(Palette.Cream).Of(ToyMaterials.Neon);
    }

    // Between a half circle and a rectangle, so that the corners leave room for a car's roof.
    private static Vector2 Gate(float angle)
    {
        var (sin, cos) = MathF.SinCos(angle);
        return new(GateReach * MathF.Sign(cos) * Squared(MathF.Abs(cos)), Ground + (GateTop - Ground) * Squared(MathF.Max(sin, 0f)));
    }

    private static float Squared(float share) => MathF.Pow(share, 0.6f);
}
