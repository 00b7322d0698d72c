using System.Linq;
using Orvel.Content.Assets;
using Orvel.Content.BuilderTray;
using Orvel.Content.Models;
using Orvel.Content.Pieces;
using Orvel.Content.Templates;

namespace Orvel.Content.Lessons;

/// <summary>What the popup of each new tab shows: up to three of its toys, hopping in turn.</summary>
internal static class TabToys
{
    private const float Round = 1.8f;

    public static string PathOf(eGridTrayType tab) => $"Prefabs/TabToys/{tab}";

    public static void Register(ResourceStore resources)
    {
        Add(eGridTrayType.EPIC_GRID_OBJECTS, static () => [FromTray(PieceTable.Loop.Id)]);
        Add(eGridTrayType.DECORATIONS, () => [.. TrayLists.Decorations(resources).Take(3).Select(FromTray)]);
        Add(eGridTrayType.TERRAINS, static () => [.. Array.ConvertAll(TrayLists.Grounds[1..4], static ground => FromTray(ground.Id))]);
        Add(eGridTrayType.CARS, static () => [Car()]);

        void Add(eGridTrayType tab, Func<List<SceneObject>> toys) => resources.RegisterTemplate(PathOf(tab), () => Build(toys()));
    }

    private static SceneObject FromTray(string id) => Resources.Load<SceneObject>(AssetMaps.TrayVisuals + id)!.Clone();

    private static SceneObject Car()
    {
        var car = CarModels.Build(nameof(eVehicleID.Razazi));
        (car.Transform.LocalPosition, car.Transform.LocalScale) = (new Vector3(0f, -30f, 0f), new Vector3(210f));
        car.Transform.LocalRotation = Rotations.FromEuler(-20f, 0f, 0f) * Rotations.FromEuler(0f, 140f, 0f);
        return car;
    }

    private static SceneObject Build(List<SceneObject> toys)
    {
        var row = Widgets.AddPart("Toys", null);
        var (hops, size) = (new AnimationClip("Hops", Round, WrapMode.Loop), toys.Count == 1 ? 2.6f : 1.6f);
        for (var i = 0; i < toys.Count; i++)
        {
            var (x, begins) = ((i - (toys.Count - 1) / 2f) * 190f, i * 0.3f);
            var place = row.Transform.AddPlace($"Toy{i}", x);
            place.LocalScale = new Vector3(size, size, 1f);
            toys[i].Transform.SetParent(place, keepWorld: false);
            hops.Move($"Toy{i}", (begins, x, 0f, 0f), (begins + 0.25f, x, 26f, 0f, Ease.OutQuad), (begins + 0.9f, x, 0f, 0f, Ease.OutBounce));
        }

        row.SetLayerOfTree(row.Layer);
        row.Add<Animator>().Controller = new AnimatorController("Toys").State("Hops", hops);
        return row;
    }
}
