using System.Runtime.CompilerServices;
using Orvel.Types;

namespace Orvel.Gameplay.Tracks.Camera3D;

/// <summary>The names by which a <see cref="CameraContext"/> finds its states.</summary>
public sealed class StateId([CallerMemberName] string name = "") : TypeSafeEnum(name)
{
    public static readonly StateId FollowState = new();
    public static readonly StateId ZoomOutState = new();
    public static readonly StateId MoveToState = new();
    public static readonly StateId MoveToNoLerpState = new();
    public static readonly StateId PiggyBackState = new();
    public static readonly StateId DragState = new();
}
