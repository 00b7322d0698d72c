using Orvel.Gameplay.Tracks.Navigation;
using Orvel.Gameplay.Tracks.Navigation.AutoPilot;
using Orvel.Gameplay.Tracks.Vehicle;

namespace Orvel.Framework.Tests.Tracks;

/// <summary>A straight of 100 units, with slow gates at 30 and 70 and the stop gates between them.</summary>
public sealed class AutoPilotTests : TrackTest
{
    private readonly Player _player;
    private readonly AutoPilotZone _zone;
    private int _arrivals;

    public AutoPilotTests()
    {
        _player = new SceneObject("Car").Add<Player>();
        _zone = new SceneObject("Zone").Add<AutoPilotZone>();
        _player.SceneObject.Add<BoxCollider>();
        (_player.Vehicle = _player.SceneObject.Add<VehicleBase>())
            .InitPosition(MakeStraight("road", Vector3.Zero, new Vector3(0f, 0f, 100f)), Vector3.Zero);
        new SceneObject("Players").Add<PlayerManager>().Players = [_player];
        _zone.SlowDetector1 = Gate(30f);
        _zone.StopDetector1 = Gate(52f);
        _zone.StopDetector2 = Gate(48f);
        _zone.SlowDetector2 = Gate(70f);
        _zone.DeactivateOnStart = false;
        _zone.OnPlayerArrived = _ => _arrivals++;
    }

    private float Place => _player.Transform.Position.Z;

    [Theory]
    [InlineData(20f, 15f, AutoPilotGateName.Gate1, 51f)]
    [InlineData(80f, -10f, AutoPilotGateName.Gate2, 49f)]
    public void A_player_is_slowed_to_a_crawl_and_stopped(float from, float velocity, AutoPilotGateName gate, float stop)
    {
        Drive(from, velocity);
        Assert.True(Host.RunUntil(() => _zone.SlowDownTrain, 5f));
        Assert.Equal((gate, 0.5f), (_zone.EnterFromGate, _zone.StartVelocityRatio));
        Host.RunSeconds(1f);
        Assert.True(_player.IsAutoPilotOn);
        Assert.InRange(_player.TargetVelocityRatio * MathF.Sign(velocity), 0.2f, 0.21f);
        Host.RunSeconds(6f);
        Assert.Equal((1, 0f, false), (_arrivals, _player.CurrentVelocity, _player.IsAutoPilotOn));
        Assert.Equal(stop, Place, 0.2f);

        Drive(20f, 15f);
        Host.RunSeconds(4f);
        Assert.Equal((1, 15f), (_arrivals, _player.CurrentVelocity));
    }

    [Fact]
    public void A_gate_that_faces_the_other_way_lets_the_player_pass()
    {
        _zone.CheckDirection = true;
        _zone.SlowDetector1.Transform.Forward = -Vector3.UnitZ;
        Drive(20f, 15f);
        Host.RunSeconds(3f);
        Assert.Equal((AutoPilotGateName.None, 15f), (_zone.EnterFromGate, _player.CurrentVelocity));
    }

    [Fact]
    public void A_plain_stop_halts_whoever_touches_it()
    {
        Volume(10f).Add<AutoPilotStop>().OnPlayerStop = _ => _arrivals++;
        Drive(0f, 15f);
        Host.RunSeconds(2f);
        Assert.Equal(1, _arrivals);
        Assert.Equal(9f, Place, 0.35f);
    }

    [Theory]
    [InlineData(false, false, "in out ")]
    [InlineData(true, false, "in in out out ")]
    [InlineData(false, true, "in out ")]
    public void A_detector_heeds_other_vehicles_only_when_told(bool detectsOthers, bool waitsForTrailer, string expected)
    {
        var detector = Gate(10f);
        var trailer = new SceneObject("Trailer").Add<VehicleBase>();
        var heard = "";
        new SceneObject("Body", trailer.Transform).Add<BoxCollider>();
        detector.CanDetectOtherVehicles = detectsOthers;
        detector.TargetVehicle = waitsForTrailer ? trailer : null;
        detector.OnPlayerEnter = _ => heard += "in ";
        detector.OnPlayerExit = _ => heard += "out ";
        Frames(1);
        foreach (var z in (float[])[10f, 15f])
        {
            _player.Transform.Position = trailer.Transform.Position = new Vector3(0f, 0f, z);
            Frames(1);
        }

        Assert.Equal(expected, heard);
    }

    private static PlayerDetector Gate(float z) => Volume(z).Add<PlayerDetector>();

    private static SceneObject Volume(float z)
    {
        var box = new SceneObject("Gate").Add<BoxCollider>();
        box.Transform.Position = new Vector3(0f, 0f, z);
        return box.SceneObject;
    }

    private void Drive(float from, float velocity)
    {
        _player.Vehicle!.InitPosition(_player.Vehicle.CurrentTrackPath!, new Vector3(0f, 0f, from));
        _player.TotalDistance = 1000f;
        _player.CurrentVelocity = velocity;
        _player.TargetVelocity = velocity;
    }
}
