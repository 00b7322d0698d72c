using System.Linq;
using Orvel.Content.Pieces;
using Orvel.Content.Tests.Screens;
using Orvel.Core;
using Orvel.Gameplay.Tracks;
using Orvel.Localization;

namespace Orvel.Content.Tests.Pieces;

public sealed class PieceLookTests : StartedGameTest
{
    [Theory]
    [InlineData(TrackDefinition.High, 1500)]
    [InlineData(TrackDefinition.Mid, 700)]
    [InlineData(TrackDefinition.Low, 250)]
    public void Every_toy_keeps_to_its_triangles_and_three_materials(TrackDefinition tier, int most)
    {
        var over = new List<string>();
        foreach (var piece in PieceTable.All.Where(piece => piece.Toy is not null))
        {
            var parts = piece.Toy!.BuildModel(piece.Id, tier).GetAllInChildren<MeshRenderer>(true);
            var triangles = parts.Sum(part => part.Mesh!.Triangles.Sum(corners => corners.Length / 3));
            var materials = parts.SelectMany(part => part.SharedMaterials).Distinct().Count();
            if (triangles > most || materials > 3) over.Add($"{piece.Id} has {triangles} triangles and {materials} materials");
        }

        Assert.True(over.Count == 0, string.Join('\n', over));
    }

    [Fact]
    public void Every_piece_that_can_be_won_has_a_name_and_a_description()
    {
        GoTo("MAIN_MENU");
        Assert.All(PieceTable.Special, piece =>
        {
            LocalizationUtility.SetTrackLocalizationKeys(piece.Id, out var name, out var description);
            Assert.All([name, description], key => Assert.False(string.IsNullOrEmpty(CoreServices.Get<ILocalizationService>()!.GetText(key)), key));
        });
    }
}
