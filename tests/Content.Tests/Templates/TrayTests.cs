using Orvel.Cameras;
using Orvel.Content.Templates;
using Orvel.TouchInput;
using Orvel.UI.Scrollers.Draggable;

namespace Orvel.Content.Tests.Templates;

public sealed class TrayTests : ContentTest
{
    private DraggableScrollItemController _tray = null!;

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_toy_is_lifted_out_of_the_tray_and_shrinks_away_when_it_is_let_go(bool isVertical)
    {
        Show(isVertical);
        var toy = _tray.ItemContainers[2];
        var away = _tray.Axis.WithAcross(default, 250f);
        Touch(FingerPhase.Began, toy.Transform.Position);
        Touch(FingerPhase.Moved, toy.Transform.Position + away * 0.3f);
        Touch(FingerPhase.Moved, toy.Transform.Position + away);
        Frames(20);
        var (size, rest) = (toy.Transform.Children[0].WorldScale.X, _tray.ItemContainers[2].Transform);
        Assert.Equal(1.25f, size, 0.01f);
        Assert.Equal(1f, rest.Children[0].WorldScale.X, 0.01f);
        Touch(FingerPhase.Ended, toy.Transform.Position);
        Frames(5);
        Assert.True(toy.Exists());
        Frames(10);
        Assert.False(toy.Exists());
        Assert.True(rest.Children[0].SceneObject.IsActive);
        Assert.Empty(Problems);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_flung_tray_shows_no_hole_at_either_end(bool isVertical)
    {
        Show(isVertical);
        var place = _tray.ItemContainers[1].Transform.Position;
        Touch(FingerPhase.Began, place);
        for (var step = 1; step <= 6; step++) Touch(FingerPhase.Moved, place + _tray.Axis.WithPlace(default, -35f * step));
        Touch(FingerPhase.Ended, place);
        Assert.True(_tray.IsScrollingMomentum);
        while (_tray.IsScrolling)
        {
            Frames(1);
            var places = _tray.ItemContainers.ConvertAll(toy => _tray.Axis.Place(toy.Transform.Position));
            places.Sort();
            var (begin, end) = (_tray.Axis.Place(_tray.BeginClippingPoint!.Position), _tray.Axis.Place(_tray.EndClippingPoint!.Position));
            Assert.True(places[0] < begin + 100f && places[^1] > end - 100f, $"Toys stand from {places[0]} to {places[^1]}.");
        }
    }

    private void Show(bool isVertical)
    {
        TouchManager.PrewarmInstance();
        CameraManager.Init();
        Scenes.Register("Tray", () =>
        {
            _tray = Trays.Add("Tray", isVertical);
            for (var i = 0; i < 20; i++) Trays.AddItem(_tray, $"{i}", "Race");
        });
        Scenes.Load("Tray");
        Frames(3);
    }

    private void Touch(FingerPhase phase, Vector3 place)
    {
        Engine.Touches.Feed(1, phase, CameraManager.Instance.GUICamera!.WorldToScreen(place).XY());
        Frames(1);
    }
}
