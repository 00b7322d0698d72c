namespace Orvel.Content.Models;

/// <summary>The cars under their ids, in the skin that each of them starts out in.</summary>
public static class CarTemplates
{
    public const string Folder = "Prefabs/Vehicles/";

    public static void Register(ResourceStore resources)
    {
        resources.RegisterTemplate(Folder + "Razazi", static () => RazaziModel.Build(new CarSkin(Palette.Red, Palette.Sun, Palette.Orange)));
        resources.RegisterTemplate(Folder + "Dizu", static () => DizuModel.Build(new CarSkin(Palette.Purple, Palette.Sky, Palette.Pink)));
    }
}
