namespace Orvel.Content.Models;

/// <summary>The cars under their ids, in the skin that each of them starts out in.</summary>
public static class CarTemplates
{
    public const string Folder = "Prefabs/Vehicles/";

    private static readonly (string Id, CarSkin Skin, Func<CarSkin, float, SceneObject> Build)[] s_cars =
    [
        ("Razazi", new(Palette.Red, Palette.Sun, Palette.Orange), RazaziModel.Build),
        ("Zovo", new(Palette.Orange, Palette.Red, Palette.Sun), ZovoModel.Build),
        ("Dizu", new(Palette.Purple, Palette.Sky, Palette.Pink), DizuModel.Build),
        ("Dedodo", new(Palette.Lime, Palette.Orange, Palette.Sun), DedodoModel.Build),
        ("Rozur", new(Color.FromHex("#8A4B2A"), Palette.Red, Palette.Orange), RozurModel.Build),
        ("Zizod", new(Color.FromHex("#5B6B8C"), Palette.Floor, Palette.Sky), ZizodModel.Build),
    ];

    public static IEnumerable<string> Ids
    {
        get
        {
            foreach (var (id, _, _) in s_cars) yield return id;
        }
    }

    public static void Register(ResourceStore resources)
    {
        foreach (var (id, skin, build) in s_cars) resources.RegisterTemplate(Folder + id, () => build(skin, 1f));
    }

    /// <summary>Builds a car in other colours, or with fewer triangles for far away; see <see cref="ModelBuilder.Detail"/>.</summary>
    public static SceneObject Build(string id, CarSkin skin, float detail = 1f) => Array.Find(s_cars, car => car.Id == id).Build(skin, detail);
}
