using Orvel.Content.Assets;
using Orvel.Content.Pieces;
using Orvel.Content.Pieces.Building;
using Orvel.Content.Tracks;

namespace Orvel.Content.Tests.Decorations;

public sealed class LoopGateTests : StageTest
{
    [Theory]
    [InlineData(false, "back front back")]
    [InlineData(true, "front back front")]
    public void A_car_swings_the_gate_of_its_own_lane_as_it_comes_passes_the_middle_and_goes(bool isBackwards, string doors)
    {
        var piece = OpenBuilder(SampleTracks.OvalWith(PieceTable.Straight, isBackwards))[1];
        var gates = AddGates(piece);
        var seen = new List<string>();
        AddCar();
        Until(() =>
        {
            var shown = piece.SceneObject.GetAllInChildren<Transform>().FindAll(part => part.Parent == gates.Transform);
            if (shown is [var door] && (seen.Count == 0 || seen[^1] != door.Name)) seen.Add(door.Name);
            return seen.Count == 3;
        }, "The gate didn't swing three times", 6f);
        Assert.Equal(doors, string.Join(' ', seen));
    }

    private OneLineLoopAnimationComponent AddGates(GridObject piece)
    {
        Resources.RegisterVisual("Prefabs/Gates", static () =>
        {
            var gates = new SceneObject("Gates").Add<OneLineLoopAnimationComponent>();
            gates.m_RightForwardDoor = Door("front");
            gates.m_RightBackDoor = Door("back");
            gates.m_LeftForwardDoor = Door("front");
            gates.m_LeftBackDoor = Door("back");
            return gates.SceneObject;

            SceneObject Door(string name)
            {
                var door = new SceneObject(name, gates.Transform);
                door.SetActive(name == "front");
                return door;
            }
        });
        var track = TrackOf(piece);
        var show = piece.SceneObject.Add<OneLineLoopEffectsHandler>();
        var look = new SceneObject("Look", piece.Transform).Add<Decoration>();
        (show.m_EnteredEventLeftForward, show.m_EnteredEventLeftBack, show.m_EnteredEventLeftMiddle,
            show.m_ExitEventLeftForward, show.m_ExitEventLeftBack) = Places(0);
        (show.m_EnteredEventRightForward, show.m_EnteredEventRightBack, show.m_EnteredEventRightMiddle,
            show.m_ExitEventRightForward, show.m_ExitEventRightBack) = Places(1);
        look.m_AssetLink = TieredAssetLink.To("Prefabs/Gates");
        track.m_TrackAttachedEvents.ForEach(static place => place.Init());
        piece.AddGridObjectComponent([show, look], true, false);
        Until(() => look.IsLoaded, "The gates weren't loaded");
        return piece.GetGridObjectComponent<OneLineLoopAnimationComponent>()!;

        (OVTrackAttachedEvent, OVTrackAttachedEvent, OVTrackAttachedEvent, OVTrackAttachedEvent, OVTrackAttachedEvent) Places(int lane)
        {
            var path = track.Lanes()[lane];
            var middle = track.AddEvent(path, 0.5f);
            middle.m_DirectionalCheckVehicles = false;
            return (track.AddEvent(path, 0.1f), track.AddEvent(path, 0.9f, true),
                middle, track.AddEvent(path, 0.9f), track.AddEvent(path, 0.1f, true));
        }
    }
}
