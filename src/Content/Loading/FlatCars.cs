namespace Orvel.Content.Loading;

/// <summary>The cars from the side, facing right, about 400 units long. They stand on y = 0, rock and spin their wheels.</summary>
internal static class FlatCars
{
    private const string Folder = "Prefabs/FlatCars/";
    private const float WheelRadius = 54f;

    public static readonly eVehicleID[] All = [eVehicleID.Razazi, eVehicleID.Zovo, eVehicleID.Dizu, eVehicleID.Dedodo, eVehicleID.Rozur];

    public static void Register(ResourceStore resources)
    {
        foreach (var id in All) resources.RegisterTemplate(Folder + id, () => Build(id));
    }

    public static SplashMotion Add(eVehicleID id, Transform parent) => Resources.Load<SplashMotion>(Folder + id)!.Clone(parent);

    private static SceneObject Build(eVehicleID id)
    {
        var body = FlatShapes.Begin();
        var (rear, front) = id switch
        {
            eVehicleID.Zovo => Zovo(body),
            eVehicleID.Dizu => Dizu(body),
            eVehicleID.Dedodo => Dedodo(body),
            eVehicleID.Rozur => Rozur(body),
            _ => Razazi(body),
        };
        var car = new SceneObject($"Flat {id}").Add<SplashMotion>();
        car.Body = body.Build("Body", car.Transform).Transform;
        car.Wheels = [AddWheel(rear, car.Transform), AddWheel(front, car.Transform)];
        return car.SceneObject;
    }

    // Broad chin, bull bar, lamps on the roof, a bolt of lightning.
    private static (Wheel, Wheel) Razazi(ModelBuilder car)
    {
        const string Shape = "M4 62 C4 40 14 34 40 32 L74 8 C80 3 86 0 96 0 H146 C160 0 168 4 178 14 L196 32 C232 34 262 40 270 56 L276 84 C276 90 272 94 266 94 H12 C6 94 3 90 3 84 Z";
        car.Shape(Outline.Rounded(22f, 22f, 8f), -24f, 192f, 9f).Repeat(3, 30f, 0f, 0f).Paint(Palette.Sun, Palette.Cream);
        car.Inked(Outline.Path(Shape, 1.5f), 0f, 108f, 7f).Paint(Color.FromHex("#C01F35"), Color.FromHex("#FF5A50"));
        car.Shape(Outline.Path("M0 24 L26 4 C30 1 34 0 40 0 H48 V28 H2 Z", 1.5f), -42f, 146f, 6f).Paint(Palette.Floor, Palette.Sky);
        car.Shape(Outline.Path("M0 0 H22 C32 0 38 3 44 9 L60 28 H0 Z", 1.5f), 48f, 146f, 6f).Paint(Palette.Night);
        car.Shape(Outline.Path("M30 0 L0 24 H16 L8 46 L44 18 H26 L40 0 Z", 1.15f), 0f, 86f, 6f).Paint(Palette.Orange, Palette.Sun);
        car.Shape(Outline.Rounded(24f, 34f, 11f), 178f, 98f, 6f).Paint(Palette.Sun, Palette.Cream);
        car.Inked(Outline.Rounded(20f, 64f, 10f), 210f, 62f, 5f).Paint(Palette.Orange, Palette.Sun);
        AddEyes(car, 50f, 148f);
        return (new(-112f, 54f, Palette.Sun), new(112f, 54f, Palette.Sun));
    }

    // A long nose with its engine showing, flames, big rear wheels.
    private static (Wheel, Wheel) Zovo(ModelBuilder car)
    {
        const string Shape = "M4 50 L14 12 C17 3 24 0 34 0 H88 C100 0 106 6 110 16 L118 46 L250 58 C266 60 274 68 274 80 V88 C274 94 270 98 264 98 H14 C6 98 0 92 0 84 Z";
        for (var i = 0; i < 3; i++) car.Inked(Outline.Rounded(16f, 54f, 6f), 34f + 32f * i, 132f - 3f * i, 9f).Paint(Color.FromHex("#7C88B8"), Palette.Cream);
        car.Inked(Outline.Path(Shape, 1.5f), 0f, 108f, 7f).Paint(Color.FromHex("#E0620F"), Color.FromHex("#FFAA45"));
        car.Shape(Outline.Rounded(96f, 46f, 18f), -104f, 148f, 6f).Paint(Palette.Night);
        car.Shape(Outline.Path("M130 14 C110 0 90 6 60 0 C70 6 74 8 78 12 C50 14 30 8 0 14 C30 22 50 20 72 22 C64 26 56 28 46 32 C80 36 112 34 130 14 Z", 1.3f), 36f, 72f, 6f)
            .Paint(Palette.Red, Palette.Sun);
        car.Shape(Outline.Circle(13f, 16), 186f, 70f, 6f).Paint(Palette.Sun, Palette.Cream);
        AddEyes(car, -92f, 150f);
        return (new(-126f, 64f, Palette.Red), new(138f, 42f, Palette.Red));
    }

    // A pointed nose, a dome, a tall fin, a reactor that glows.
    private static (Wheel, Wheel) Dizu(ModelBuilder car)
    {
        car.Shape(Outline.Path("M60 0 C30 0 14 10 0 18 C14 26 30 36 60 36 Z", 1.2f), -212f, 92f, 10f).Paint(Palette.Pink, Palette.Sun);
        car.Inked(Outline.Path("M0 0 H22 L76 78 H22 Z", 1.3f), -140f, 172f, 9f).Paint(Palette.Purple, Palette.Sky);
        car.Inked(Outline.Rounded(124f, 100f, 50f, 6), 6f, 136f, 9f).Paint(Color.FromHex("#1B7FD1"), Color.FromHex("#8FDBFF"));
        car.Inked(Outline.Path("M0 20 C0 8 8 2 24 0 H120 C180 4 230 22 262 42 C268 48 264 56 254 58 H18 C6 58 0 50 0 40 Z", 1.5f), 10f, 88f, 7f)
            .Paint(Color.FromHex("#5F2BD1"), Color.FromHex("#AE7DFF"));
        car.Shape(Outline.Rounded(96f, 12f, 6f), 0f, 98f, 6f).Paint(Palette.Pink);
        car.Inked(Outline.Circle(17f, 18), 200f, 62f, 5f).Paint(Palette.Sky, Palette.Cream);
        AddEyes(car, 22f, 156f);
        return (new(-112f, 48f, Palette.Sky), new(108f, 42f, Palette.Sky));
    }

    // Tall and short on huge tyres, with barrels at its back and a winch at its nose.
    private static (Wheel, Wheel) Dedodo(ModelBuilder car)
    {
        const string Shape = "M0 56 H78 V14 C78 5 84 0 92 0 H146 C156 0 162 4 166 14 L180 50 H208 C218 50 224 56 224 66 V92 C224 98 220 102 214 102 H10 C4 102 0 98 0 92 Z";
        for (var i = 0; i < 2; i++) car.Inked(Outline.Rounded(44f, 66f, 12f), -138f + 54f * i, 192f, 9f).Paint(Palette.Red, Palette.Orange);
        car.Shape(Outline.Rectangle(44f, 9f), -138f, 200f, 8f).Repeat(2, 54f, 0f, 0f).Paint(Palette.Sun);
        car.Inked(Outline.Path(Shape, 1.5f), 0f, 172f, 7f).Paint(Color.FromHex("#479E35"), Color.FromHex("#A2EE73"));
        car.Shape(Outline.Path("M0 0 H48 C54 0 58 3 60 8 L70 34 H0 Z", 1.5f), 24f, 208f, 6f).Paint(Palette.Night);
        car.Shape(Outline.Rounded(20f, 26f, 9f), 152f, 152f, 6f).Paint(Palette.Sun, Palette.Cream);
        car.Inked(Outline.Circle(19f, 18), 184f, 118f, 5f).Paint(Palette.Orange, Palette.Sun);
        AddEyes(car, 30f, 208f);
        return (new(-98f, 70f, Palette.Orange), new(92f, 70f, Palette.Orange));
    }

    // Horns, a spiky back, a jaw full of harmless teeth.
    private static (Wheel, Wheel) Rozur(ModelBuilder car)
    {
        var spike = Outline.Path("M0 40 L10 0 L42 36 Z", 1.1f);
        for (var i = 0; i < 3; i++) car.Inked(spike, -158f + 52f * i, 158f + 17f * i, 9f).Paint(Palette.Red, Palette.Orange);
        car.Inked(Outline.Path("M0 50 C20 44 36 28 40 0 C56 26 50 54 26 68 Z", 1.1f), 64f, 204f, 9f).Paint(Palette.Sun, Palette.Cream);
        car.Inked(Outline.Path("M0 70 C0 30 60 0 140 0 C176 0 190 14 200 34 C240 36 268 44 268 66 V88 C268 94 264 98 258 98 H12 C4 98 0 92 0 86 Z", 1.5f), 0f, 110f, 7f)
            .Paint(Color.FromHex("#6B3419"), Color.FromHex("#C9794A"));
        car.Shape(Outline.Rectangle(46f, 28f), 180f, 72f, 6f).Paint(Palette.Night);
        car.Shape(Outline.Path("M0 0 H20 L10 20 Z"), 169f, 76f, 5f).Repeat(2, 21f, 0f, 0f).Paint(Color.White);
        car.Shape(Outline.Rounded(84f, 46f, 22f), 40f, 148f, 6f).Paint(Palette.Night);
        AddEyes(car, 42f, 149f);
        return (new(-116f, 56f, Palette.Red), new(92f, 52f, Palette.Red));
    }

    private static void AddEyes(ModelBuilder car, float x, float y)
    {
        car.Shape(Outline.Circle(17f, 24), x - 16f, y, 4f).Repeat(2, 32f, 0f, 0f).Paint(Color.White);
        car.Shape(Outline.Circle(8f, 18), x - 10f, y - 1f, 3f).Repeat(2, 32f, 0f, 0f).Paint(Palette.Night);
    }

    private static Transform AddWheel(Wheel wheel, Transform car)
    {
        var model = FlatShapes.Begin();
        model.Shape(Outline.Circle(WheelRadius, 32), 0f, 0f, 2f).Paint(Palette.Night);
        model.Shape(Outline.Circle(46f, 32), 0f, 0f, 1.5f).Paint(Color.FromHex("#3A4280"));
        model.Shape(Outline.Star(5, 34f, 19f), 0f, 0f, 1f).Paint(wheel.Hub);
        model.Shape(Outline.Circle(8f, 12), 0f, 0f, 0.5f).Paint(Palette.Night);
        var built = model.Build("Wheel", car).Transform;
        built.LocalPosition = new Vector3(wheel.X, wheel.Radius, 0f);
        built.LocalScale = new Vector3(new Vector2(wheel.Radius / WheelRadius), 1f);
        return built;
    }

    private readonly record struct Wheel(float X, float Radius, Color Hub);
}
