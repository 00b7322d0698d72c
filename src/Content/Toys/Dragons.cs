using Orvel.Content.Materials;

namespace Orvel.Content.Toys;

/// <summary>What the dragons of pieces and decorations have in common.</summary>
public static class Dragons
{
    public static readonly Color DarkScales = Color.FromHex("#C0203C"), Scales = Color.FromHex("#FF5A48");

    /// <summary>A head round the model's origin that looks along -z, with the place "Nose".</summary>
    /// <param name="size">Its width.</param>
    public static void DragonFace(this ModelBuilder head, float size, bool isAsleep = false)
    {
        head.Place("Nose", 0f, 0.1f * size, -0.75f * size);
        head.Ball(0.5f * size, 18).Stretch(1f, 0.9f, 1f).Paint(DarkScales, Scales);
        head.Box(0.72f * size, 0.34f * size, 0.7f * size, 0.1f * size).Smooth(60f).At(0f, -0.1f * size, -0.55f * size).Paint(Scales, Palette.Orange);
        head.Thorn(0.13f * size, 0.55f * size).Turn(20f, 0f, -20f)
            .At(0.24f * size, 0.3f * size, 0.05f * size).MirrorX().Paint(Palette.Sun, Palette.Cream);
        if (isAsleep) head.Grin(0.24f * size, 0.06f * size, 0.16f * size).Turn(0f, 0f, -10f).At(0.19f * size, 0.2f * size, -0.36f * size).MirrorX();
        else head.Stare(0.21f * size, 0.24f * size, -0.39f * size, 0.19f * size);
        if (head.IsCoarse) return;
        head.Spot(0.06f * size, 8).At(0.16f * size, -0.06f * size, -0.91f * size).MirrorX().Paint(Palette.Night);
        head.Thorn(0.07f * size, 0.18f * size).Turn(180f, 0f, 0f)
            .At(0.22f * size, -0.24f * size, -0.78f * size).MirrorX().Paint(Color.White).Of(ToyMaterials.Neon);
        if (!isAsleep)
            head.Box(0.58f * size, 0.13f * size, 0.62f * size, head.FineBevel(0.04f * size))
                .Turn(-16f, 0f, 0f).At(0f, -0.4f * size, -0.46f * size).Paint(Palette.Sun, Palette.Pink);
    }

    /// <param name="side">-1 for the left wing, 1 for the right one.</param>
    public static void AddWingFlap(this SceneObject visual, string wing, float side)
    {
        var flap = visual.Part(wing).Add<DragonWingsFlapAnimation>();
        flap.m_RotationVector = new Vector3(0f, side * 20f, side * 32f);
        flap.m_AnimationCooldown = 3f;
    }
}
