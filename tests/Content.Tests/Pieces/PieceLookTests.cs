using System.Linq;
using Orvel.Content.Decorations;
using Orvel.Content.Pieces;
using Orvel.Content.Tests.Screens;
using Orvel.Core;
using Orvel.Gameplay.Tracks;
using Orvel.Localization;

namespace Orvel.Content.Tests.Pieces;

public sealed class PieceLookTests : StartedGameTest
{
    [Theory]
    [InlineData(TrackDefinition.High, 1500, 800)]
    [InlineData(TrackDefinition.Mid, 700, 350)]
    [InlineData(TrackDefinition.Low, 250, 120)]
    public void Every_toy_keeps_to_its_triangles_and_three_materials(TrackDefinition tier, int onAPiece, int onATile)
    {
        var over = new List<string>();
        var decorations = DecorationTable.All.Select(ornament => (ornament.Id, ornament.Toy, ornament.Size is { X: > 1f, Z: > 1f } ? 2 * onATile : onATile));
        foreach (var (id, toy, most) in decorations.Concat(PieceTable.All.Where(piece => piece.Toy is not null).Select(piece => (piece.Id, (Toys.Toy)piece.Toy!, onAPiece))))
        {
            var parts = toy.BuildModel(id, tier).GetAllInChildren<MeshRenderer>(true);
            var triangles = parts.Sum(part => part.Mesh!.Triangles.Sum(corners => corners.Length / 3));
            var materials = parts.SelectMany(part => part.SharedMaterials).Distinct().Count();
            if (triangles > most || materials > 3) over.Add($"{id} has {triangles} triangles and {materials} materials");
        }

        Assert.True(over.Count == 0, string.Join('\n', over));
    }

    [Fact]
    public void Every_toy_that_can_be_won_has_a_name_and_a_description()
    {
        GoTo("MAIN_MENU");
        Assert.All(PieceTable.Special.Select(piece => piece.Id).Concat(DecorationTable.All.Select(ornament => ornament.Id)), id =>
        {
            LocalizationUtility.SetTrackLocalizationKeys(id, out var name, out var description);
            Assert.All([name, description], key => Assert.False(string.IsNullOrEmpty(CoreServices.Get<ILocalizationService>()!.GetText(key)), key));
        });
    }
}
