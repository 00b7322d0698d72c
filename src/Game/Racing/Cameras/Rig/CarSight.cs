namespace Orvel.Racing.Races;

/// <summary>
/// Tells shaders where the car is that a race camera follows, so that a ride's road leaves out what would hide it, and toys fade
/// that stand right before the lens. Another car that comes between turns sheer.
/// </summary>
internal sealed class CarSight(Camera camera, RacingCameraContext context)
{
    private const string Place = "_CarInSight";
    private const string InTheWay = "_CarInTheWay";

    /// <summary>Tiles before the lens in which toys fade. They fill half a screen sooner than a whole one.</summary>
    private const float Room = 1.2f, RoomOnHalfAScreen = 1.4f;

    /// <summary>There the lens is low, and the lifts lie right before it.</summary>
    private const float RoomAtStart = 0.7f;

    /// <summary>The share of its pixels that another car loses at most: it is still seen, and the child's own through it.</summary>
    private const float MostSheer = 0.7f;

    /// <summary>Tiles from the line of sight at which another car covers the child's own, to the side, and above or below.</summary>
    private const float Beside = 0.29f, Below = 0.22f;

    /// <summary>What is added right before the lens, where it would fill the picture below the child's car. It ends half-way to that car.</summary>
    private const float BelowLens = 0.4f;

    /// <summary>In so many tiles around that another car turns sheer.</summary>
    private const float Softness = 0.18f;

    private bool IsAtStart => context.CurrentMode is IntroRacingCameraState || context is { IsBlending: true, PreviousMode: IntroRacingCameraState };

    public void Open()
    {
        Graphics.BeforeCamera -= Tell;
        Graphics.BeforeCamera += Tell;
    }

    public void Close()
    {
        Graphics.BeforeCamera -= Tell;
        Graphics.Globals.SetVector(Place, default);
        Graphics.Globals.SetVector(InTheWay, default);
    }

    private void Tell(Camera drawn)
    {
        if (drawn != camera || !context.Vehicle.Exists()) return;
        var room = IsAtStart ? RoomAtStart : camera.Aspect > 1f ? Room : RoomOnHalfAScreen;
        Graphics.Globals.SetVector(Place, new Vector4(context.CarInSight, room));
        Graphics.Globals.SetVector(InTheWay, IsAtStart ? default : FindCarInTheWay());
    }

    private Vector4 FindCarInTheWay()
    {
        var own = camera.Transform.InverseTransformPoint(context.CarInSight);
        foreach (var car in context.StageElementsAccessor.VehicleManager.Vehicles)
        {
            if (car == context.Vehicle || !car.Exists()) continue;
            var place = car.m_VehicleCameraAnchors.m_FollowParent.Position;
            var other = camera.Transform.InverseTransformPoint(place);
            var ahead = other.Z / own.Z;
            if (ahead is <= 0f or >= 1f) continue;
            var away = Vector3.Abs(other - own * ahead);
            var sheer = Covers(Beside - away.X) * Covers(Below + BelowLens * MathF.Max(1f - 2f * ahead, 0f) - away.Y);
            if (sheer > 0f) return new Vector4(place, MostSheer * sheer);
        }

        return default;
    }

    private static float Covers(float tiles) => Numbers.Smooth(Numbers.InverseLerp(-Softness / 2f, Softness / 2f, tiles));
}
