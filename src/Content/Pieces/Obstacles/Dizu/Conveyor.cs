using Orvel.Content.Materials;
using Orvel.Content.Pieces.Building;
using Orvel.Content.Toys;
using Orvel.Content.Vehicles;
using static Orvel.Racing.Audio.RacingAudioEvents.eEventType;

namespace Orvel.Content.Pieces.Obstacles;

/// <summary>A belt with running arrows between turning cogs: it hurries cars one way, and holds them back the other.</summary>
internal sealed class Conveyor : ObstacleToy<TrackObstacleConveyorComponent>
{
    private const int Arrows = 4;
    private const float Pitch = 0.55f;
    private const float First = -Arrows * Pitch / 2f;

    private static readonly (string Name, float End, Color Color)[] s_rollers = [("Near", -1f, Palette.Sky), ("Far", 1f, Palette.Sun)];
    private static readonly (string Name, float Side)[] s_cogs = [("LeftCog", -1f), ("RightCog", 1f)];

    protected override void Shape(ModelBuilder model)
    {
        model.Box(0.84f, 0.03f, 2.5f, 0f).At(0f, 0.497f, 0f).Paint(Palette.Night);
        model.Box(0.16f, 0.2f, 2.6f, model.FineBevel(0.05f)).At(0.5f, 0.55f, 0f).MirrorX().Paint(Palette.Purple);
        var belt = model.Child("Belt", 0f, 0.512f, 0f);
        for (var i = 0; i < Arrows; i++) belt.Child($"Arrow{i}", 0f, 0f, First + (i + 0.5f) * Pitch).Chevron(0.62f).Paint(Palette.Lime);
        model.Box(0.14f, 0.8f, 0.14f, 0f).Lean(0.2f, 0f).At(0.54f, 0.95f, 0f).MirrorX().Paint(Palette.Purple);
        foreach (var (name, side) in s_cogs)
        {
            model.Child(name, side * 0.78f, 1.35f, 0f).Plate(Outline.Gear(model.IsCoarse ? 3 : model.IsFine ? 8 : 5, 0.4f, 0.29f), 0.18f, 0f).Paint(side < 0f ? Palette.Pink : Palette.Orange).Of(ToyMaterials.Neon);
            model.Face(1.36f, 0.38f, 0.18f, side * 0.78f);
        }

        if (model.IsCoarse) return;
        foreach (var (name, end, color) in s_rollers)
            model.Child(name, 0f, 0.72f, end * 0.9f).Profile(model.IsFine ? Outline.Gear(7, 0.28f, 0.2f) : Outline.Star(3, 0.28f, 0.18f), 0.14f, 0f).At(0.62f, 0f, 0f).MirrorX().Paint(color);
    }

    protected override void Rig(SceneObject visual)
    {
        visual.Hum(StadiumAudioEvents.eEventType.START_BELT);
        foreach (var (name, _, _) in s_rollers) visual.Spin(name, new Vector3(200f, 0f, 0f));
        foreach (var (name, side) in s_cogs) visual.Spin(name, new Vector3(0f, 0f, side * 90f));
        // Each arrow runs to the next one's place, while the first grows and the last shrinks.
        var run = new AnimationClip("Run", 1f, WrapMode.Loop).Scale("Arrow0", (0f, 0f), (0.5f, 1f), (1f, 1f)).Scale($"Arrow{Arrows - 1}", (0f, 1f), (0.5f, 1f), (1f, 0f));
        for (var i = 0; i < Arrows; i++) run.Move($"Arrow{i}", (0f, 0f, 0f, First + i * Pitch), (1f, 0f, 0f, First + (i + 1) * Pitch, Ease.Linear));
        visual.Part("Belt").Add<Animator>().Controller = new AnimatorController("Belt").State("Run", run, 2f);
    }

    protected override void SetUp(TrackObstacleConveyorComponent obstacle, GridObject piece, TrackPieceComponent track)
    {
        var belt = obstacle.AddZone<TrackZoneEffect>(0.1f, 0.9f);
        (belt.m_IsDirectionalModifier, belt.m_StatsModifier, belt.m_ReverseModifier) = (true, Modifiers.BeltWith, Modifiers.BeltAgainst);
        (belt.m_NormalAudioEvent, belt.m_ReverseAudioEvent) = (LAUNCH_PAD, BOUNCE);
    }
}
