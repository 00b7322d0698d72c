using Orvel.Content.Toys;
using static Orvel.Content.Materials.ToyMaterials;
using static Orvel.Content.Palette;

namespace Orvel.Content.Decorations;

/// <summary>A laughing hopper ball with two handles, which can't keep still.</summary>
internal sealed class BouncyBall : Toy
{
    protected override void Shape(ModelBuilder model)
    {
        var ball = model.Child("Ball", 0f, 0.29f, 0f);
        ball.Ball(0.25f, model.Round(0.22f)).Paint(Red, Color.FromHex("#FF6A5A"));
        ball.Cone(0.03f, 0.05f, 0.2f, model.FineBevel(0.025f), 8).Turn(0f, 0f, -22f).At(0.1f, 0.29f, 0f).MirrorX().Paint(Orange, Sun);
        ball.Stare(0.085f, 0.085f, -0.215f, 0.08f);
        if (!model.IsCoarse) ball.Grin(0.22f, 0.11f, 0.08f).Turn(-12f, 0f, 0f).At(0f, -0.025f, -0.215f).Paint(Cream).Of(Neon);
    }

    protected override void Rig(SceneObject visual)
    {
        visual.Hum(StadiumAudioEvents.eEventType.START_BOUNCY_BALL);
        visual.Bob("Ball", new Vector3(0f, 0.06f, 0f), 0.7f);
        visual.Rock("Ball", new Vector3(0f, 25f, 12f), 1.4f);
    }
}
