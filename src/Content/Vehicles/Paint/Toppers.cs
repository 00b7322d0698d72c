using static Orvel.Content.Palette;

namespace Orvel.Content.Vehicles;

/// <summary>The small things that skins put on a car's roof, where its driver sees them all through the race. Each stands on its origin.</summary>
internal static class Toppers
{
    public static void Crown(ModelBuilder top)
    {
        top.Cone(0.04f, 0.05f, 0.034f, 0.005f, 10).At(0f, 0.014f, 0f).Plastic(Orange, Sun);
        top.Cone(0.017f, 0.005f, 0.036f, 0f, 5).At(0f, 0.045f, 0.036f).RepeatRound(5).Plastic(Sun);
        top.Ball(0.011f, 6).At(0f, 0.068f, 0.036f).RepeatRound(5).Lamp(Cream);
        top.Dome(0.032f, 8).At(0f, 0.03f, 0f).Plastic(Red);
    }

    public static void Bolt(ModelBuilder top) =>
        top.Plate(Outline.Path("M10 0 L0 55 L35 50 L20 100 L75 35 L40 40 L55 0 Z", 0.0011f), 0.024f, 0.006f).At(0f, 0.052f, 0f).TrimLamp();

    public static void Bubble(ModelBuilder top)
    {
        top.Ball(0.046f, 12).At(0f, 0.04f, 0f).Plastic(Pink, Cream);
        top.Ball(0.02f, 8).At(0.056f, 0.014f, -0.01f).Plastic(Sky, Cream);
    }

    public static void Surfboard(ModelBuilder top)
    {
        top.Ball(0.05f, 12).Stretch(1f, 0.24f, 2.6f).Turn(8f, 0f, 0f).At(0f, 0.02f, 0f).Plastic(Sun);
        top.Profile([new(-0.11f, 0.035f), new(-0.115f, 0.09f), new(-0.05f, 0.03f)], 0.02f, 0.005f).Plastic(Red);
    }

    public static void IceCream(ModelBuilder top)
    {
        top.Cone(0.014f, 0.032f, 0.05f, 0.003f, 8).At(0f, 0.02f, 0f).Plastic(Orange, Sun);
        top.Ball(0.036f, 10).At(0f, 0.062f, 0f).Plastic(Pink, Cream);
        top.Ball(0.012f, 6).At(0f, 0.102f, 0f).Plastic(Red);
    }

    public static void Star(ModelBuilder top)
    {
        top.Cylinder(0.01f, 0.06f, 0f, 6).At(0f, 0.025f, 0f).Trim();
        top.Plate(Outline.Star(5, 0.044f, 0.022f), 0.02f, 0.005f).At(0f, 0.085f, 0f).Lamp(Sun);
    }

    public static void Planet(ModelBuilder top)
    {
        top.Cylinder(0.01f, 0.05f, 0f, 6).At(0f, 0.02f, 0f).Trim();
        top.Ball(0.028f, 10).At(0f, 0.07f, 0f).Plastic(Orange, Sun);
        top.Ring(0.046f, 0.014f, 12, 4).Turn(18f, 0f, 20f).At(0f, 0.07f, 0f).Glowing();
    }

    public static void Ears(ModelBuilder top)
    {
        top.Ball(0.036f, 10).Stretch(1f, 1.1f, 0.45f).At(0.07f, 0.022f, -0.02f).MirrorX().Plastic(Orange);
        top.Ball(0.02f, 8).Stretch(1f, 1.1f, 1f).At(0.07f, 0.024f, -0.02f).MirrorX().Plastic(Cream);
    }

    public static void Cherry(ModelBuilder top)
    {
        top.Lathe([new(0.055f, 0f), new(0.058f, 0.016f), new(0.036f, 0.024f), new(0.036f, 0.036f), new(0.012f, 0.046f)], 0.005f, 10)
            .At(0f, 0f, -0.02f).Trim();
        top.Ball(0.022f, 8).At(0f, 0.06f, -0.02f).Plastic(Red);
    }

    public static void BobbleHat(ModelBuilder top)
    {
        top.Cone(0.042f, 0.012f, 0.075f, 0.005f, 10).At(0f, 0.045f, 0f).Plastic(Red);
        top.Ring(0.04f, 0.024f, 10, 5).At(0f, 0.01f, 0f).Plastic(Color.White);
        top.Ball(0.02f, 8).At(0f, 0.09f, 0f).Plastic(Color.White);
    }

    public static void Toadstool(ModelBuilder top)
    {
        top.Cylinder(0.018f, 0.06f, 0f, 8).At(0f, 0.025f, 0f).Plastic(Cream);
        top.Dome(0.052f, 10).Stretch(1f, 0.75f, 1f).At(0f, 0.05f, 0f).Plastic(Red);
        top.Ball(0.012f, 5).At(0f, 0.072f, 0.034f).RepeatRound(5).Plastic(Cream);
    }
}
