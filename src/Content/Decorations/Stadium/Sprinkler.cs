using Orvel.Content.Toys;
using static Orvel.Content.Materials.ToyMaterials;
using static Orvel.Content.Palette;

namespace Orvel.Content.Decorations;

/// <summary>A laughing flower whose blossom turns and sprays in circles.</summary>
internal sealed class Sprinkler : Toy
{
    // Makes a petal of six corners as wide and high as the round one.
    private static readonly Vector2 s_petal = new(0.87f, 1.4f);

    protected override void Shape(ModelBuilder model)
    {
        model.Dome(0.26f, 14).Stretch(1f, 1.2f, 1f).Paint(Color.FromHex("#3FA548"), Lime);
        model.Stare(0.085f, 0.17f, -0.2f, 0.07f);
        var blossom = model.Child("Blossom", 0f, 0.32f, 0f).Place("Nozzle", 0.06f, 0.1f, 0f, turnZ: -38f);
        var petal = model.IsFine ? Outline.Rounded(0.17f, 0.25f, 0.08f, 2) : Array.ConvertAll(Outline.Circle(0.1f, 6), static at => at * s_petal);
        blossom.Plate(petal, 0.05f, 0f).Turn(72f, 0f, 0f)
            .At(0f, 0.02f, 0.19f).RepeatRound(model.IsCoarse ? 2 : 5).Paint(Pink, Color.FromHex("#FFB0D8")).Of(Neon);
        if (model.IsCoarse) return;
        model.Grin(0.13f, 0.06f, 0.06f).At(0f, 0.085f, -0.235f);
        blossom.Dome(0.12f, 10).Stretch(1f, 1.4f, 1f).At(0f, -0.03f, 0f).Paint(Orange, Sun).Of(Neon);
    }

    protected override void Rig(SceneObject visual)
    {
        visual.Spin("Blossom", new Vector3(0f, 220f, 0f));
        visual.Stream("Nozzle", "SprinklerSpray");
        visual.Hum(StadiumAudioEvents.eEventType.START_SPRINKLER);
    }
}
