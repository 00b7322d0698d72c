using Orvel.Content.Assets;
using Orvel.Content.Materials;
using Orvel.Content.Pieces.Building;
using Orvel.Content.Toys;
using Orvel.Content.Vehicles;

namespace Orvel.Content.Pieces.Special;

/// <summary>
/// Four whirling brushes and an arch with a sponge on it. Cars go slower through the foam, which splashes the screen, and come out shining.
/// </summary>
internal sealed class CarWash : ObstacleToy<TrackObstacleComponent>
{
    private const float BrushZ = 0.65f;
    private const float Tall = 0.6f;

    private static readonly (string Name, float Side, float End)[] s_brushes =
        [("NearLeft", -1f, -1f), ("NearRight", 1f, -1f), ("FarLeft", -1f, 1f), ("FarRight", 1f, 1f)];

    protected override void Shape(ModelBuilder model)
    {
        model.Archway(0f, 0.12f).Paint(Palette.Deep, Palette.Sky);
        foreach (var (name, side, end) in s_brushes)
        {
            // No higher than the race's camera, which passes between them.
            var brush = model.Child(name, side * ToyParts.Roadside, 0.81f, end * BrushZ);
            var color = side == end ? Palette.Pink : Palette.Sky;
            var tufts = model.IsCoarse ? 5 : model.IsFine ? 13 : 9;
            brush.Plate(Outline.Star(tufts, 0.23f, 0.175f), Tall, 0f).Turn(90f, 0f, 0f).Paint(Color.Lerp(color, Color.White, 0.22f), color);
            if (model.IsCoarse) continue;
            // Suds at its foot.
            brush.Dome(0.29f, model.IsFine ? 10 : 9).Stretch(1f, 0.42f, 1f).At(0f, 0.05f - Tall / 2f, 0f).Paint(Palette.Cream, Color.White);
            if (model.IsFine) brush.Cone(0.13f, 0.07f, 0.1f, 0f, 12).At(0f, Tall / 2f + 0.05f, 0f).Paint(Palette.Sun);
        }

        if (model.IsCoarse) return;
        var sponge = model.Child("Sponge", 0f, ToyParts.Headroom + 0.3f, 0f);
        sponge.Box(0.74f, 0.48f, 0.34f, model.FineBevel(0.08f)).Paint(Palette.Sun).Of(ToyMaterials.Neon);
        sponge.Face(0f, 0.46f, 0.34f);
        if (model.IsFine) sponge.Ball(0.19f, 10).Stretch(1.5f, 1f, 1f).At(0.1f, 0.3f, 0f).Paint(Palette.Sky, Color.White).Of(ToyMaterials.Neon);
    }

    protected override void AddEvents(TrackPieceComponent track) =>
        track.Greet(0.8f, RacingAudioEvents.eEventType.RIDE_SHINE, Puffs.Glitter, new Vector3(0f, 0.75f, 1.4f));

    protected override void Rig(SceneObject visual)
    {
        visual.Veil();
        visual.Hum(StadiumAudioEvents.eEventType.START_CAR_WASH);
        foreach (var (name, side, _) in s_brushes) visual.Spin(name, new Vector3(0f, side * 300f, 0f));
        visual.Rock("Sponge", new Vector3(0f, 0f, 10f), 1.2f);
        visual.Stream("Sponge", "Bubbles");
    }

    protected override void SetUp(TrackObstacleComponent obstacle, GridObject piece, TrackPieceComponent track)
    {
        var foam = piece.AddPuff("Suds", new Vector3(0f, 0.75f, 0f));
        var zone = obstacle.AddZone<ParticleTrackZoneEffect>(0.15f, 0.85f);
        zone.m_StatsModifier = Modifiers.Brushes;
        zone.m_ParticleSystemComponent = foam;
        track.m_TrackSpaceEvents.Add(new SceneObject("Splash", track.Transform).Add<CarWashTrackSpaceEvent>());
        piece.Attach<ZoneCollectionPreviewBehaviourComponent>("Preview");
    }
}
