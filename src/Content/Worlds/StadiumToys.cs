using Orvel.Content.Materials;
using static Orvel.Content.Worlds.StadiumSize;

namespace Orvel.Content.Worlds;

/// <summary>What stands between the track and the wall: cones, stacks of tyres, flags, balls. One calm mesh.</summary>
internal static class StadiumToys
{
    private const int Groups = 24;

    private static readonly Color[] s_colors = [Palette.Red, Palette.Cream, Palette.Sky, Palette.Sun, Palette.Pink, Palette.Lime];

    public static ModelBuilder Build()
    {
        var toys = new ModelBuilder(ToyMaterials.Toy);
        for (var i = 0; i < Groups; i++)
        {
            var place = At((i + 0.3f * (i % 3)) / Groups, -0.9f - 0.35f * (i % 2), Floor);
            var along = Rotations.FromEuler(0f, TurnAt(place), 0f).Rotate(Vector3.UnitX);
            switch (i % 4)
            {
                case 0:
                    AddTyres(toys, place, 3, i);
                    AddTyres(toys, place + along * 0.46f, 2, i + 1);
                    break;
                case 1:
                    for (var cone = -1; cone <= 1; cone++) AddCone(toys, place + along * (cone * 0.5f));
                    break;
                case 2:
                    AddFlag(toys, place, i);
                    AddFlag(toys, place + along * 0.7f, i + 1);
                    break;
                default:
                    toys.Ball(0.24f, 18).At(place.X, place.Y + 0.24f, place.Z).Paint(Palette.Red, Palette.Pink);
                    AddCone(toys, place + along * 0.55f);
                    break;
            }
        }

        return toys;
    }

    private static void AddTyres(ModelBuilder toys, Vector3 place, int count, int color)
    {
        for (var i = 0; i < count; i++)
            toys.Ring(0.15f, 0.14f, 10, 5).At(place.X, place.Y + 0.07f + i * 0.13f, place.Z).Paint(s_colors[(color + i) % 2 == 0 ? color % s_colors.Length : 1]);
    }

    private static void AddCone(ModelBuilder toys, Vector3 place)
    {
        toys.Box(0.3f, 0.05f, 0.3f, 0.015f).At(place.X, place.Y + 0.025f, place.Z).Paint(Palette.Orange);
        toys.Cone(0.12f, 0.085f, 0.14f, 0f, 8).At(place.X, place.Y + 0.12f, place.Z).Paint(Palette.Orange);
        toys.Cone(0.085f, 0.06f, 0.1f, 0f, 8).At(place.X, place.Y + 0.24f, place.Z).Paint(Palette.Cream);
        toys.Cone(0.06f, 0.025f, 0.13f, 0.01f, 8).At(place.X, place.Y + 0.355f, place.Z).Paint(Palette.Orange, Palette.Sun);
    }

    private static void AddFlag(ModelBuilder toys, Vector3 place, int color)
    {
        toys.Cylinder(0.03f, 0.95f, 0.01f, 6).At(place.X, place.Y + 0.47f, place.Z).Paint(Palette.Cream);
        toys.Ball(0.055f, 6).At(place.X, place.Y + 0.97f, place.Z).Paint(Palette.Sun);
        var way = Rotations.FromEuler(0f, TurnAt(place), 0f).Rotate(new Vector3(0.2f, 0f, 0f));
        toys.Plate([new(-0.2f, -0.16f), new(-0.2f, 0.16f), new(0.2f, 0f)], 0.04f, 0.01f).Turn(0f, TurnAt(place), 0f)
            .At(place.X + way.X, place.Y + 0.76f, place.Z + way.Z).Paint(s_colors[(color + 2) % s_colors.Length]);
    }
}
