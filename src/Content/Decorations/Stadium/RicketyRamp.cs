using Orvel.Content.Toys;
using static Orvel.Content.Materials.ToyMaterials;
using static Orvel.Content.Palette;

namespace Orvel.Content.Decorations;

/// <summary>A crooked ramp of planks, one of them loose, on which a ball rolls up and down.</summary>
internal sealed class RicketyRamp : Toy
{
    private const float Rise = 0.62f, Run = 1.7f, BallRadius = 0.2f;

    private static readonly Color s_wood = Color.FromHex("#D9903F"), s_darkWood = Color.FromHex("#8A5A34");
    private static readonly float[] s_crooked = [3f, -4f, 2f, -2f, 5f, -3f];
    private static readonly Vector3 s_high = OnDeck(0.72f, BallRadius + 0.04f), s_low = OnDeck(0.08f, BallRadius + 0.04f);

    protected override void Shape(ModelBuilder model)
    {
        var slope = -MathF.Atan2(Rise, Run) * Numbers.RadiansToDegrees;
        for (var i = 0; i < s_crooked.Length; i++)
        {
            var at = OnDeck(i / (s_crooked.Length - 1f), 0f);
            var colour = i == 1 ? Sky : i == 4 ? Red : i % 2 == 0 ? s_wood : ToyFigures.Sandstone;
            model.Child($"Plank{i}", at.X, at.Y, at.Z).Box(0.9f, 0.09f, 0.31f, model.FineBevel(0.03f)).Turn(slope, s_crooked[i], 0f)
                .Paint(Color.Lerp(colour, Dusk, 0.25f), colour);
        }

        model.Box(0.11f, Rise + 0.2f, 0.11f, 0f).Turn(0f, 0f, 5f).At(0.42f, Rise / 2f + 0.1f, 0.8f).MirrorX().Paint(s_darkWood, s_wood);
        var ball = model.Child("Ball", s_high.X, s_high.Y, s_high.Z);
        if (model.IsCoarse) return;
        model.Box(0.1f, 0.12f, 1.36f, 0f).Turn(slope, 0f, 0f).At(0.33f, 0.34f, 0.15f).MirrorX().Paint(s_darkWood);
        model.Box(0.11f, 0.36f, 0.11f, 0f).At(0.38f, 0.18f, 0.1f).MirrorX().Paint(s_darkWood);
        model.Box(0.05f, 0.09f, 0.9f, 0f).Turn(-28f, 0f, 0f).At(0.42f, 0.28f, 0.45f).MirrorX().Paint(s_wood);
        ball.Ball(BallRadius, 14).Paint(Pink, Cream).Of(Neon);
        ball.Plate(Outline.Star(5, 0.1f, 0.05f), BallRadius * 2f, 0f).Paint(Purple);
        model.Box(0.07f, 0.09f, 1.3f, model.FineBevel(0.02f)).Turn(slope, 0f, 0f).At(0.44f, 0.68f, 0.2f).MirrorX().Paint(Sun);
        model.Box(0.06f, 0.3f, 0.06f, 0f).At(0.44f, 0.38f, -0.32f).MirrorX().Paint(s_darkWood);
        model.Plate([new(0f, -0.13f), new(-0.36f, 0f), new(0f, 0.13f)], 0.04f, 0f).At(0.42f, 1f, 0.8f).Paint(Lime).Of(Neon);
        model.Box(0.05f, 0.34f, 0.05f, 0f).At(0.41f, 0.97f, 0.8f).Paint(s_wood);
    }

    protected override void Rig(SceneObject visual)
    {
        visual.Hum(StadiumAudioEvents.eEventType.START_CREAKING);
        visual.Rock($"Plank{s_crooked.Length - 1}", new Vector3(5f, 0f, 7f), 1.3f);
        var path = visual.Add<Gameplay.Tracks.BezierPath>();
        path.Points = [s_high, Vector3.Lerp(s_high, s_low, 1f / 3f), Vector3.Lerp(s_high, s_low, 2f / 3f), s_low];
        path.PreCalculatePoints();
        path.OnPathUpdated();
        var roll = visual.Part("Ball").Add<PathMovementComponent>();
        roll.m_Path = path;
        roll.m_Speed = 0.5f;
        roll.m_RotationAnchor = roll.Transform;
        roll.m_Radius = BallRadius;
    }

    private static Vector3 OnDeck(float share, float above) => new(0f, 0.08f + share * Rise + above, (share - 0.5f) * Run);
}
