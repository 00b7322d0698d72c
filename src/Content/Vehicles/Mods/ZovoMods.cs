using static Orvel.Content.Palette;
using static Orvel.Content.Vehicles.CarPaint;

namespace Orvel.Content.Vehicles;

internal static class ZovoMods
{
    public static readonly CarMod[] All =
    [
        new(eBoostType.GRINDING_WHEELS, eBoostTrigger.ON_GRINDING)
        {
            Speed = 1f,
            Acceleration = 2f,
            Hum = "SFX_Mod_GrindingWheels",
            AddWheel = AddRailWheel,
            AddEffects = Grind,
        },
        new(eBoostType.WATER_THRUSTER, eBoostTrigger.ON_TERRAIN_CHANGE)
        {
            Paint = (eRoadPaintType.WATER, 0.6f), Hum = "SFX_Mod_WaterThruster",
            AddParts = AddThruster, AddShowpiece = AddFanOnFloats, AddEffects = Churn,
        },
        new(eBoostType.SUPER_ZOOMER)
        {
            Speed = 0.3f, AddParts = static parts => AddRockets(parts, 0.135f),
            AddShowpiece = static parts => AddRockets(parts, 0.043f), AddEffects = Burn,
        },
    ];

    // A groove between two flanges, as on a pulley.
    private static void AddRailWheel(ModelBuilder wheel, float radius)
    {
        wheel.Cone(radius * 0.72f, radius * 1.04f, 0.034f, 0.007f, 14).AlongX().At(0.027f, 0f, 0f).MirrorX().Chrome();
        wheel.Cylinder(radius * 0.8f, 0.024f, 0f, 12).AlongX().Lamp(Sky);
        wheel.Plate(Outline.Star(6, radius * 0.7f, radius * 0.4f), 0.102f, 0f).Turn(0f, 90f, 0f).Trim();
    }

    private static void Grind(ModRig mod)
    {
        var wheel = mod.Behind.WithX(mod.Rig.Frame.Track);
        mod.SprayBothSides(wheel, 55f, 35f, static sparks => sparks.FromCone(0.01f, 25f).Sparks(Sky, Color.White));
        mod.Effect.m_TrailRenderers = mod.Holder.Transform.Trails(wheel, Sky, 0.25f, 0.05f);
    }

    // The fan of a swamp boat, and a float on each side.
    private static void AddThruster(ModelBuilder parts)
    {
        parts.Capsule(0.034f, 0.2f, 8).AlongZ().At(0.135f, 0.075f, 0.025f).MirrorX().Plastic(Sky, Cream);
        AddFan(parts);
    }

    private static void AddFanOnFloats(ModelBuilder parts)
    {
        parts.Capsule(0.03f, 0.2f, 8).AlongZ().At(0.075f, 0.135f, -0.24f).MirrorX().Plastic(Sky, Cream);
        parts.Box(0.15f, 0.024f, 0.08f, 0.006f).At(0f, 0.162f, -0.24f).Trim();
        AddFan(parts);
    }

    private static void AddFan(ModelBuilder parts)
    {
        parts.Tube(0.098f, 0.08f, 0.05f, 0.008f, 16).AlongZ().At(0f, 0.27f, -0.255f).Plastic(Sky);
        parts.Box(0.03f, 0.1f, 0.03f, 0.006f).At(0f, 0.22f, -0.225f).Chrome();
        var fan = parts.Child("Fan", 0f, 0.27f, -0.26f);
        fan.Ball(0.024f, 8).Stretch(1f, 1f, 1.4f).Trim();
        fan.Ball(0.036f, 6).Stretch(0.6f, 1f, 0.25f).Turn(0f, 25f, 0f).At(0f, 0.044f, 0f).RepeatAbout(3, Vector3.UnitZ).Plastic(Cream);
    }

    private static void Churn(ModRig mod)
    {
        mod.Spin("Fan", Vector3.UnitZ, 0.25f);
        mod.SprayBothSides(new Vector3(0.14f, 0.05f, -0.08f), 55f, 55f,
            static water => water.FromCone(0.02f, 25f).Drops(Sky, Color.White).Sized(0.04f, 0.08f).Flying(1.4f, 2.2f));
    }

    private static void AddRockets(ModelBuilder parts, float x)
    {
        parts.Lathe([new(0.028f, -0.1f), new(0.043f, -0.06f), new(0.043f, 0.05f)], 0f, 10)
            .Smooth(60f).AlongZ().At(x, 0.23f, -0.15f).MirrorX().Plastic(Cream);
        parts.Cone(0.044f, 0.008f, 0.075f, 0f, 10).AlongZ().At(x, 0.23f, -0.064f).MirrorX().Trim();
        parts.Tube(0.038f, 0.026f, 0.03f, 0f, 10).AlongZ().At(x, 0.23f, -0.255f).MirrorX().Plastic(Dark);
        parts.Ball(0.027f, 8).At(x, 0.23f, -0.25f).MirrorX().Lamp(Sky, Color.White);
        parts.Profile([new(-0.25f, 0.26f), new(-0.265f, 0.32f), new(-0.23f, 0.32f), new(-0.16f, 0.265f)], 0.02f, 0.005f)
            .At(x, 0f, 0f).MirrorX().Trim();
    }

    private static void Burn(ModRig mod) =>
        mod.SprayBothSides(new Vector3(0.135f, 0.23f, -0.28f), 36f, 0f,
            static flame => flame.FromCone(0.005f, 5f).Fire().Colored(Sky, Cream).Sized(0.06f, 0.09f).Attached());
}
