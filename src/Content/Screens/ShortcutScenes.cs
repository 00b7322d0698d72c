using Orvel.Content.Loading;
using Orvel.Content.Templates;

namespace Orvel.Content.Screens;

/// <summary>The shortest way round a race: no choice of cars before it.</summary>
internal static class ShortcutScenes
{
    public const string Selection = "ShortcutSelection";

    public static void BuildSelection()
    {
        var view = new SceneObject(Selection).Add<ShortcutSelectionView>();
        view.Frame = VersusTemplate.PreviewFrame;
        view.LeftCamera = AddCar(eVehicleID.Razazi, -1f, view.Transform);
        view.RightCamera = AddCar(eVehicleID.Dizu, 1f, view.Transform);
    }

    private static Camera AddCar(eVehicleID id, float side, Transform parent)
    {
        var layer = Layers.Find("Previews");
        var place = FlatShapes.Place($"{id} place", parent, side * 1000f);
        var car = FlatCars.Add(id, place).Transform;
        (car.LocalPosition, car.LocalScale) = (new Vector3(0f, -98f, 0f), new Vector3(-side * 0.95f, 0.95f, 1f));
        place.SceneObject.SetLayerOfTree(layer);
        var camera = SplashTemplate.AddCamera(place.SceneObject, layer, 0f);
        (camera.Enabled, camera.OrthographicSize, camera.Clear, camera.Background) = (false, VersusTemplate.PreviewFrame.Y / 2f, CameraClear.Color, default);
        return camera;
    }
}
