namespace Orvel.Engine.Tests.Rendering;

/// <summary>One of each shape of the kit, and a small car made of them.</summary>
internal static class ToyParts
{
    private static readonly string[] s_colors = ["#F2363C", "#FF8A1E", "#FFD23F", "#7ED957", "#2FB4FF", "#8B4DFF", "#FF4FA3", "#FFF6E0"];

    public static void Build(Material plastic)
    {
        Func<ModelBuilder, ModelPart>[] parts =
        [
            kit => kit.Box(0.28f, 0.2f, 0.25f, 0.03f).Standing(),
            kit => kit.Pillow(0.28f, 0.2f, 0.25f, 0.08f).Standing(),
            kit => kit.Wedge(0.28f, 0.2f, 0.25f, 0.03f).Turn(0f, 140f, 0f).Standing(),
            kit => kit.Cylinder(0.13f, 0.2f, 0.025f).Standing(),
            kit => kit.Cone(0.13f, 0.03f, 0.26f, 0.025f).Standing(),
            kit => kit.Capsule(0.08f, 0.28f).Standing(),
            kit => kit.Ball(0.12f).Standing(),
            kit => kit.Dome(0.14f),
            kit => kit.Tube(0.14f, 0.07f, 0.12f, 0.03f).Standing(),
            kit => kit.Ring(0.1f, 0.07f).Standing(),
            kit => kit.Plate(Outline.Star(5, 0.15f, 0.08f), 0.08f, 0.02f).Standing(),
            kit => kit.Plate(Outline.Gear(9, 0.14f, 0.105f), 0.08f, 0.012f).Standing(),
            kit => kit.Bar(0.03f, [new(-0.12f, 0f, 0f), new(-0.1f, 0.2f, 0f), new(0.1f, 0.2f, 0.05f), new(0.12f, 0f, 0f)]),
            kit => kit.Lathe([new(0.05f, 0f), new(0.12f, 0.04f), new(0.12f, 0.1f), new(0.05f, 0.17f), new(0.05f, 0.22f), new(0.08f, 0.25f)], 0.015f),
            kit => kit.Plate(Outline.Path("M10 0 L0 55 L35 50 L20 100 L75 35 L40 40 L55 0 Z", 0.0026f), 0.08f, 0.015f).Standing(),
            kit => kit.Box(0.26f, 0.16f, 0.26f, 0.03f).Taper(0.6f, 0.5f).Lean(0f, -0.04f).Standing(),
        ];
        for (var i = 0; i < parts.Length; i++)
        {
            var kit = new ModelBuilder(plastic) { Color = Color.FromHex(s_colors[i % 8]) };
            parts[i](kit);
            kit.Build("Part").Transform.Position = new Vector3(-1.4f + i % 8 * 0.4f, 0f, 1.05f - i / 8 * 0.62f);
        }
    }

    public static SceneObject BuildCar(Material plastic)
    {
        Color red = Color.FromHex("#F2363C"), deep = Color.FromHex("#B31F35"), cream = Color.FromHex("#FFF6E0"), sun = Color.FromHex("#FFD23F");
        var car = new ModelBuilder(plastic) { Color = red };
        car.Box(0.3f, 0.1f, 0.52f, 0.035f).At(0f, 0.12f, 0f).Taper(0.92f, 0.95f).Paint(deep, red);
        car.Box(0.24f, 0.09f, 0.22f, 0.03f).At(0f, 0.2f, -0.04f).Taper(0.78f, 0.62f).Paint(Color.FromHex("#2FB4FF"), Color.FromHex("#BFE9FF"));
        car.Box(0.2f, 0.02f, 0.14f, 0.01f).At(0f, 0.25f, -0.04f);
        car.Box(0.3f, 0.05f, 0.06f, 0.02f).At(0f, 0.09f, 0.26f).Paint(cream);
        car.Ball(0.032f, 10).At(0.09f, 0.135f, 0.245f).MirrorX().Paint(cream);
        car.Box(0.26f, 0.02f, 0.07f, 0.008f).At(0f, 0.26f, -0.24f).Paint(sun);
        car.Box(0.025f, 0.09f, 0.04f, 0.006f).At(0.09f, 0.21f, -0.24f).MirrorX().Paint(deep);
        var wheel = new ModelBuilder { Color = Color.FromHex("#2A2E4A") };
        wheel.Tube(0.075f, 0.04f, 0.07f, 0.02f).AlongX();
        wheel.Cylinder(0.045f, 0.06f, 0.01f, 10).AlongX().Paint(sun);
        wheel.Ball(0.02f, 8).At(0.03f, 0f, 0f).MirrorX().Paint(cream);
        foreach (var x in (ReadOnlySpan<float>)[-0.145f, 0.145f])
            foreach (var z in (ReadOnlySpan<float>)[-0.16f, 0.16f]) car.Child("Wheel", x, 0.075f, z, wheel);
        var built = car.Build("Car");
        built.Transform.Euler = new Vector3(0f, 130f, 0f);
        return built;
    }
}
