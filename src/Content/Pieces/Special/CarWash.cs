using Orvel.Content.Assets;
using Orvel.Content.Materials;
using Orvel.Content.Pieces.Building;
using Orvel.Content.Toys;
using Orvel.Content.Vehicles;

namespace Orvel.Content.Pieces.Special;

/// <summary>Four whirling brushes and an arch with a crown of bubbles. Cars go slower through the foam, which splashes the screen.</summary>
internal sealed class CarWash : ObstacleToy<TrackObstacleComponent>
{
    private const float BrushZ = 0.65f;

    private static readonly (string Name, float Side, float End)[] s_brushes = [("NearLeft", -1f, -1f), ("NearRight", 1f, -1f), ("FarLeft", -1f, 1f), ("FarRight", 1f, 1f)];

    protected override void Shape(ModelBuilder model)
    {
        model.Archway(0f, 0.12f).Paint(Palette.Sky, Palette.Cream);
        foreach (var (name, side, end) in s_brushes)
        {
            var brush = model.Child(name, side * ToyParts.Roadside, 0.9f, end * BrushZ);
            var bristles = model.IsCoarse ? Outline.Star(3, 0.24f, 0.14f) : Outline.Star(model.IsFine ? 9 : 7, 0.24f, 0.15f);
            brush.Plate(bristles, 0.8f, model.FineBevel(0.03f)).Turn(90f, 0f, 0f).Paint(side == end ? Palette.Pink : Palette.Orange, Palette.Sun);
        }

        if (model.IsCoarse) return;
        var foam = model.Child("Bubbles", 0f, ToyParts.Headroom + 0.3f, 0f);
        foam.Ball(0.26f, 14).Paint(Palette.Sky, Color.White).Of(ToyMaterials.Neon);
        foam.Ball(0.18f, 10).At(0.34f, -0.1f, 0f).MirrorX().Paint(Palette.Sky, Color.White).Of(ToyMaterials.Neon);
    }

    protected override void Rig(SceneObject visual)
    {
        foreach (var (name, side, _) in s_brushes) visual.Spin(name, new Vector3(0f, side * 300f, 0f));
        visual.Bob("Bubbles", new Vector3(0f, 0.05f, 0f), 1.8f);
    }

    protected override void SetUp(TrackObstacleComponent obstacle, GridObject piece, TrackPieceComponent track)
    {
        var foam = piece.Attach<ParticleSystemComponent>("Foam");
        (foam.m_SystemToLoad, foam.m_PlayOnStart) = ("WaterGeyserPrewarmWater", false);
        foreach (var z in (ReadOnlySpan<float>)[-BrushZ, BrushZ]) foam.m_Anchors.Add(foam.Transform.AddPlace("Nozzle", new(0f, 0.6f, z), new(0f, 0.6f, z + 1f)));
        var zone = obstacle.AddZone<ParticleTrackZoneEffect>(0.15f, 0.85f);
        (zone.m_StatsModifier, zone.m_ParticleSystemComponent) = (Modifiers.Brushes, foam);
        track.m_TrackSpaceEvents.Add(new SceneObject("Splash", track.Transform).Add<CarWashTrackSpaceEvent>());
    }
}
