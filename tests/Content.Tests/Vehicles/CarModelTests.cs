using System.Linq;
using Orvel.Content.Models;
using Orvel.Content.Vehicles;

namespace Orvel.Content.Tests.Vehicles;

public sealed class CarModelTests : ContentTest
{
    public static TheoryData<string> Cars => [.. Array.ConvertAll(CarTable.All, static car => car.Id)];

    [Theory]
    [MemberData(nameof(Cars))]
    public void A_car_fits_on_its_lane_and_keeps_within_its_triangles(string id)
    {
        var parts = CarModels.Build(id).GetAllInChildren<MeshRenderer>();
        var box = default(Bounds);
        foreach (var part in parts) box.Encapsulate(part.Bounds);
        Assert.True(box.Size.X <= 0.342f && box.Size.Z <= 0.56f && box.Size.Y <= 0.38f, $"{id} is {box.Size}.");
        Assert.Equal(0f, box.Min.Y, 2e-3f);
        Assert.InRange(parts.Sum(Triangles), 1000, 4000);
        var template = Resources.Load<SceneObject>(VehicleTemplates.Folder + id)!;
        Assert.InRange(Triangles(template.GetAllInChildren<MeshRenderer>(true).Single(part => part.Name == "Coarse")), 200, 1000);
        Assert.Empty(Problems);
    }

    private static int Triangles(MeshRenderer part) => part.Mesh!.Triangles.Sum(corners => corners.Length / 3);
}
