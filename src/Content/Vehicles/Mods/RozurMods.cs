using static Orvel.Content.Palette;

namespace Orvel.Content.Vehicles;

internal static class RozurMods
{
    public static readonly CarMod[] All =
    [
        new(eBoostType.SPIKE_SHIELD) { Smashes = true, AddParts = AddShell, AddEffects = Bristle },
        new(eBoostType.TWIN_HOOKS, eBoostTrigger.SAFE_LANDING)
        {
            AddParts = static parts => AddLaunchers(parts, 0.125f), AddShowpiece = static parts => AddLaunchers(parts, 0.046f),
            AddEffects = static mod => mod.AddWinch("HookLeft", "HookRight"),
        },
        new(eBoostType.LAVA_TIRES, eBoostTrigger.ON_TERRAIN_CHANGE)
        {
            Paint = (eRoadPaintType.LAVA, 0.6f), Hum = "SFX_Mod_LavaTires", AddWheel = AddLavaWheel, AddEffects = Blaze,
        },
    ];

    // A turtle's shell, with spikes too round to hurt.
    private static void AddShell(ModelBuilder parts)
    {
        var shell = parts.Child("Shield", 0f, 0.185f, -0.1f);
        shell.Dome(0.15f, 14).Stretch(1f, 0.72f, 1.05f).Plastic(Purple, Pink);
        shell.Ring(0.15f, 0.034f, 16, 5).Stretch(1f, 1f, 1.05f).Plastic(Cream);
        shell.Cone(0.028f, 0.009f, 0.065f, 0.005f, 6).Turn(48f, 0f, 0f).At(0f, 0.082f, 0.125f).RepeatRound(7).Plastic(Cream);
        shell.Cone(0.034f, 0.01f, 0.075f, 0.005f, 6).At(0f, 0.135f, 0f).Plastic(Cream);
    }

    private static void Bristle(ModRig mod) => mod.Work.Scale("Shield", (0f, 1f, 1f, 1f), (0.5f, 1.03f, 1.1f, 1.03f), (1f, 1f, 1f, 1f));

    private static void AddLaunchers(ModelBuilder parts, float x)
    {
        parts.Cone(0.034f, 0.042f, 0.17f, 0f, 10).AlongZ().At(x, 0.235f, -0.11f).MirrorX().Chrome();
        parts.Ring(0.042f, 0.02f, 10, 5).AlongZ().At(x, 0.235f, -0.03f).MirrorX().Trim();
        parts.Cylinder(0.036f, 0.05f, 0f, 10).AlongX().At(x, 0.24f, -0.215f).MirrorX().Plastic(Cream);
        parts.Cylinder(0.048f, 0.02f, 0.005f, 10).AlongX().At(x - 0.03f, 0.24f, -0.215f).Repeat(2, 0.06f, 0f, 0f).MirrorX().Plastic(Sun);
        DedodoMods.AddHook(parts.Child("HookLeft", -x, 0.235f, -0.025f), Sun);
        DedodoMods.AddHook(parts.Child("HookRight", x, 0.235f, -0.025f), Sun);
    }

    // Plates of rock on a glowing core.
    private static void AddLavaWheel(ModelBuilder wheel, float radius)
    {
        wheel.Cylinder(radius * 0.92f, 0.09f, 0.01f, 14).AlongX().Lamp(Orange);
        wheel.Box(0.1f, 0.032f, radius * 0.62f, 0.007f).At(0f, radius * 0.84f, 0f).RepeatAbout(7, Vector3.UnitX).Rubber(Color.FromHex("#3A1F4A"));
        wheel.Plate(Outline.Star(7, radius * 0.56f, radius * 0.32f), 0.1f, 0f).Turn(0f, 90f, 0f).Lamp(Sun);
    }

    private static void Blaze(ModRig mod)
    {
        var wheel = mod.Behind.WithX(mod.Rig.Frame.Track);
        mod.SprayBothSides(wheel, 45f, 50f, static flames => flames.FromCone(0.02f, 15f).Fire().Falling(-3f).Attached());
        mod.Effect.m_TrailRenderers = mod.Holder.Transform.Trails(wheel.WithY(0.02f), Orange, 0.3f, 0.07f);
    }
}
