using Orvel.Framework.Tests.UiToolkit;
using Orvel.Gameplay.Tracks;
using Orvel.Gameplay.Tracks.Utilities.Tools;

namespace Orvel.Framework.Tests.Tracks;

public sealed class TrackToolTests : TouchTest
{
    [Fact]
    public void A_button_switches_the_path_of_its_first_link()
    {
        var button = AddBox("Button", 0f, 0f).Add<TrackHandlerButton>();
        var on = new Material(Shader.Find("Engine/Unlit")!);
        button.Renderer = button.SceneObject.Add<MeshRenderer>();
        button.EnabledMaterial = on;
        button.DisabledMaterial = on.Clone();
        var piece = new SceneObject("Piece");
        piece.SetActive(false);
        var paths = new SceneObject("Paths");
        paths.SetActive(false);
        TrackPath first = paths.Add<TrackPath>(), second = paths.Add<TrackPath>();
        var handler = piece.Add<TrackPieceConfigurationHandler>();
        handler.Links = [new() { Button = button, Path = first }, new() { Button = button, Path = second }];
        piece.SetActive(true);

        foreach (var isOn in (bool[])[false, true])
        {
            Press(0f, 0f);
            Lift(0f, 0f);
            Assert.Equal((isOn, isOn, true), (first.IsPathActive, button.Renderer.SharedMaterial == on, second.IsPathActive));
        }

        handler.SetVisible(false);
        Press(0f, 0f);
        Assert.True(first.IsPathActive);
    }
}
