using Orvel.Content.Toys;
using static Orvel.Content.Palette;

namespace Orvel.Content.Decorations;

/// <summary>A merry-go-round of lamps under a striped roof; two of them throw sparks.</summary>
internal sealed class Spinner : Toy
{
    protected override void Shape(ModelBuilder model)
    {
        model.Lathe([new(0.34f, 0f), new(0.31f, 0.08f), new(0.1f, 0.18f), new(0.06f, 0.6f)], 0f, 14).Smooth(50f).Paint(Orange, Sun);
        var top = model.Child("Top", 0f, 0.56f, 0f).Place("SparksLeft", -0.44f, -0.16f, 0f, turnZ: 70f)
            .Place("SparksRight", 0.44f, -0.16f, 0f, turnZ: -70f);
        var (stripes, half) = model.IsCoarse ? (2, 0.32f) : (4, 0.18f);
        foreach (var (colour, turn) in (ReadOnlySpan<(Color, float)>)[(Red, 0f), (Cream, 180f / stripes)])
            top.Plate([new(0f, 0f), new(half, 0.44f), new(-half, 0.44f)], 0.07f, 0f).Lean(0f, 0.28f)
                .Turn(90f, turn, 0f).At(0f, 0.3f, 0f).RepeatRound(stripes).Paint(colour);
        if (model.IsCoarse) return;
        top.Lamp(0.4f, -0.12f, 0f, 0.1f, Sky).RepeatRound(2).Paint(Sky, Color.Lerp(Sky, Color.White, 0.5f));
        top.Lamp(0f, -0.12f, 0.4f, 0.1f, Lime).RepeatRound(2).Paint(Lime, Color.Lerp(Lime, Color.White, 0.5f));
        top.Star(0.15f).At(0f, 0.44f, 0f);
    }

    protected override void Rig(SceneObject visual)
    {
        visual.Hum(StadiumAudioEvents.eEventType.START_SPINNING_LASERS);
        var spin = visual.Part("Top").Add<RotatingLasersAnimation>();
        spin.m_TurnSpeed = new Vector3(0f, 150f, 0f);
        spin.m_ParticleAnchors = [visual.Part("SparksLeft").Transform, visual.Part("SparksRight").Transform];
    }
}
