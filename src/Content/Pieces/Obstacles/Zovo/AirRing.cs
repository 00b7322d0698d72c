using Orvel.Content.Materials;
using Orvel.Content.Pieces.Building;
using Orvel.Content.Toys;
using static Orvel.Racing.Audio.RacingAudioEvents.eEventType;

namespace Orvel.Content.Pieces.Obstacles;

/// <summary>A winged hoop over a crest on clouds, with a blast to pick up.</summary>
internal sealed class AirRing() : ObstacleToy<TrackObstacleComponent>(YELLOW_GATE)
{
    private const float Middle = 1.42f;
    private const float Radius = 0.74f;

    private static readonly (string Name, float Side)[] s_wings = [("LeftWing", -1f), ("RightWing", 1f)];

    protected override void Shape(ModelBuilder model)
    {
        model.Dome(0.5f, 12).Stretch(1.1f, 0.85f, 1.3f).At(0f, 0.45f, 0f).Paint(Palette.Pale, Color.White);
        model.Dome(0.27f, 10).At(0.48f, 0.45f, 0.36f).MirrorX().MirrorZ().Paint(Palette.Pale, Color.White);
        var hoop = model.Child("Hoop", 0f, Middle, 0f);
        hoop.Ring(Radius, 0.2f, model.IsCoarse ? 26 : 22, 8).AlongZ().Paint(Palette.Orange).Of(ToyMaterials.Neon);
        if (!model.IsCoarse)
            hoop.Plate(Outline.Star(4, 0.17f, 0.075f), 0.24f, 0f).At(0f, Radius, 0f)
                .RepeatAbout(6, Vector3.UnitZ).Paint(Palette.Sun).Of(ToyMaterials.Neon);
        Vector2[] feathers =
        [
            new(0f, -0.12f), new(0.24f, -0.1f), new(0.2f, 0.02f), new(0.4f, 0.1f),
            new(0.32f, 0.2f), new(0.5f, 0.44f), new(0.2f, 0.36f), new(0f, 0.14f),
        ];
        foreach (var (name, side) in s_wings)
            model.Child(name, side * (Radius - 0.03f), Middle + 0.3f, 0f).Plate(feathers, 0.09f, model.FineBevel(0.025f))
                .Turn(0f, side < 0f ? 180f : 0f, 0f).Paint(Palette.Sky, Color.White).Of(ToyMaterials.Neon);
    }

    protected override void Rig(SceneObject visual)
    {
        visual.Spin("Hoop", new Vector3(0f, 0f, 40f));
        foreach (var (name, side) in s_wings) visual.Rock(name, new Vector3(0f, 0f, side * 18f), 0.8f);
        visual.AddPickup(new(0f, 1.1f, 0f), "BoostPickup", eFullMetalType.NONE);
    }
}
