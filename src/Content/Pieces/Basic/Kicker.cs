using Orvel.Content.Assets;
using Orvel.Content.Roads;
using Orvel.Content.Toys;

namespace Orvel.Content.Pieces.Basic;

/// <summary>The wedge under a ramp, with arrows up its deck and a lamp on each side of its lip.</summary>
internal class Kicker(Road road) : PieceToy
{
    protected override void Shape(ModelBuilder model)
    {
        var line = road.Sample(model.IsCoarse ? 3 : 6);
        var lip = line[^1].Position;
        Vector2[] side =
        [
            new(lip.Z + 0.03f, GridObjectTemplates.GroundTop - 0.02f),
            new(line[0].Position.Z + 0.06f, GridObjectTemplates.GroundTop - 0.02f),
            .. Array.ConvertAll(line[1..], Under),
        ];
        model.Profile(side, 1.02f, 0.015f).Paint(Palette.Orange, Palette.Sun);
        model.Pillar(0.5f, lip.Z - 0.1f, lip.Y + 0.12f, 0.075f).MirrorX().Paint(Palette.Orange);
        if (!model.IsCoarse) model.Lamp(0.5f, lip.Y + 0.19f, lip.Z - 0.1f, 0.095f, Palette.Sun).MirrorX();
        foreach (var place in road.Sample(1 + (int)(road.Length * 2.5f))[1..^1])
            model.Chevron(0.42f).Turn(place.Euler.X, 0f, 0f).At(0f, place.Position.Y + 0.004f, place.Position.Z).Paint(Palette.Sun);
    }

    private static Vector2 Under(RoadPlace place) => new(place.Position.Z, place.Position.Y - 0.02f);
}
