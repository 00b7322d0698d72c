using Orvel.Content.Toys;
using static Orvel.Content.Materials.ToyMaterials;
using static Orvel.Content.Palette;

namespace Orvel.Content.Decorations;

/// <summary>A goggle-eyed pipe in a puddle of slime. It gurgles, gushes and gets its breath back.</summary>
internal sealed class SewerSpewer : Toy
{
    protected override void Shape(ModelBuilder model)
    {
        model.Lathe([new(0.48f, 0f), new(0f, 0.07f)], 0f, 14).Smooth(80f).Paint(Color.FromHex("#4FB82E"), Lime).Of(Neon);
        var pipe = model.Child("Pipe", 0f, 0f, 0.22f);
        Vector3[] bend = [new(0f, 0f, 0f), new(0f, 0.36f, 0.02f), new(0f, 0.58f, -0.1f), new(0f, 0.62f, -0.36f)];
        pipe.Bar(0.21f, bend, 1f, model.IsCoarse ? 24 : 12, model.IsFine ? 2 : 1)
            .Paint(Red, Orange);
        foreach (var x in (ReadOnlySpan<float>)[-0.12f, 0.12f]) pipe.PopEye(x, 0.91f, -0.22f, 0.125f);
        pipe.Child("Mouth", 0f, 0.62f, -0.41f).Spot(0.19f, pipe.Round(0.19f)).Paint(Color.FromHex("#1E5A30"), Lime).Of(Neon);
        if (model.IsCoarse) return;
        pipe.Cylinder(0.295f, 0.12f, model.FineBevel(0.03f), pipe.Round(0.2f)).AlongZ().At(0f, 0.62f, -0.33f).Paint(Sun);
        pipe.Bar(0.1f, [new(0f, 0.52f, -0.4f), new(0f, 0.42f, -0.52f), new(0f, 0.02f, -0.54f)], 0.7f, 6, 1).Paint(Lime).Of(Neon);
    }

    protected override void Rig(SceneObject visual)
    {
        visual.Rock("Pipe", new Vector3(4f, 10f, 3f), 2.2f);
        var mouth = visual.Part("Mouth");
        var gurgle = mouth.Add<PreSpewingAnimationStateComponent>();
        var gush = mouth.Add<SpewingAnimationStateComponent>();
        gurgle.m_ParticleMesh = gush.m_ParticleMesh = mouth.GetAllInChildren<MeshRenderer>(true)[0];
        var rhythm = visual.Add<ContextBasedAnimationComponent>();
        rhythm.m_TimeBetweenStates = 2f;
        rhythm.m_RandomStartTime = 2f;
        rhythm.m_OrderedAnimationStates = [gurgle, gush, mouth.Add<AnimationStateComponent>()];
    }
}
