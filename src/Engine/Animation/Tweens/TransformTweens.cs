namespace Orvel.Engine;

/// <summary>
/// Movements of a transform. "To" names a place, "By" a change; all begin from where the transform then is. Angles are in degrees.
/// </summary>
public static class TransformTweens
{
    extension(Transform transform)
    {
        public Tween MoveTo(Vector3 position, float seconds) => new(Start(transform, TweenChannel.Position, position, seconds));

        public Tween MoveTo(Axis axis, float position, float seconds) => new(Start(transform, TweenChannel.Position, axis, position, seconds));

        public Tween LocalMoveTo(Vector3 position, float seconds) => new(Start(transform, TweenChannel.LocalPosition, position, seconds));

        public Tween LocalMoveTo(Axis axis, float position, float seconds) =>
            new(Start(transform, TweenChannel.LocalPosition, axis, position, seconds));

        public Tween LocalMoveBy(Vector3 way, float seconds) => new(Start(transform, TweenChannel.LocalPosition, way, seconds).By());

        /// <summary>Moves smoothly through points in the world, at an even pace.</summary>
        public Tween MoveAlong(ReadOnlySpan<Vector3> points, float seconds) =>
            new(Start(transform, TweenChannel.Position, default, seconds).Along(points));

        public Tween LocalMoveAlong(ReadOnlySpan<Vector3> points, float seconds) =>
            new(Start(transform, TweenChannel.LocalPosition, default, seconds).Along(points));

        public Tween ScaleTo(Vector3 scale, float seconds) => new(Start(transform, TweenChannel.LocalScale, scale, seconds));

        public Tween ScaleTo(float scale, float seconds) => transform.ScaleTo(new Vector3(scale), seconds);

        public Tween ScaleTo(Axis axis, float scale, float seconds) => new(Start(transform, TweenChannel.LocalScale, axis, scale, seconds));

        /// <summary>Turns to Euler angles in the world: the shortest way, or through all degrees between the two.</summary>
        public Tween TurnTo(Vector3 angles, float seconds, TurnWay way = TurnWay.Shortest) => way == TurnWay.Full
            ? new Tween(Start(transform, TweenChannel.Euler, angles, seconds))
            : transform.TurnTo(Rotations.FromEuler(angles), seconds);

        public Tween TurnTo(Quaternion rotation, float seconds) => new(Turn(transform, TweenChannel.Rotation, rotation, seconds));

        public Tween LocalTurnTo(Vector3 angles, float seconds, TurnWay way = TurnWay.Shortest) => way == TurnWay.Full
            ? new Tween(Start(transform, TweenChannel.LocalEuler, angles, seconds))
            : transform.LocalTurnTo(Rotations.FromEuler(angles), seconds);

        public Tween LocalTurnTo(Quaternion rotation, float seconds) =>
            new(Turn(transform, TweenChannel.LocalRotation, rotation, seconds));

        /// <summary>Turns about the transform's own axes by any number of degrees, or by what the shortest way leaves of them.</summary>
        public Tween TurnBy(Vector3 angles, float seconds, TurnWay way = TurnWay.Full)
        {
            if (way == TurnWay.Shortest)
                angles = new Vector3(Numbers.DeltaAngle(0f, angles.X), Numbers.DeltaAngle(0f, angles.Y), Numbers.DeltaAngle(0f, angles.Z));
            return new Tween(Start(transform, TweenChannel.LocalRotation, angles, seconds).Shaped(TweenShape.OwnTurn).By());
        }

        /// <summary>Shakes the position, ever less unless told otherwise. Randomness of 0 swings evenly, of 90 by chance.</summary>
        public Tween ShakePosition(Vector3 strength, float seconds, float swingsASecond = 10f, float randomness = 90f, bool fadesOut = true) =>
            new(Start(transform, TweenChannel.LocalPosition, default, seconds).Shaking(strength, swingsASecond, randomness, fadesOut));

        /// <summary>Shakes the angles, ever less unless told otherwise.</summary>
        public Tween ShakeRotation(Vector3 strength, float seconds, float swingsASecond = 10f, float randomness = 90f, bool fadesOut = true) =>
            new(Start(transform, TweenChannel.LocalEuler, default, seconds).Shaking(strength, swingsASecond, randomness, fadesOut));

        /// <summary>Pushes the transform once and lets it spring back; elasticity of 0 never swings to the other side, of 1 as far.</summary>
        public Tween PunchPosition(Vector3 strength, float seconds, float swingsASecond = 10f, float elasticity = 1f) =>
            new(Start(transform, TweenChannel.LocalPosition, default, seconds).Punching(strength, swingsASecond, elasticity));

        /// <summary>Blows the size up once and lets it spring back.</summary>
        public Tween PunchScale(Vector3 strength, float seconds, float swingsASecond = 10f, float elasticity = 1f) =>
            new(Start(transform, TweenChannel.LocalScale, default, seconds).Punching(strength, swingsASecond, elasticity));
    }

    private static ValueTween Start(Transform transform, TweenChannel channel, Vector3 goal, float seconds) =>
        Doors.Tweens.Start(transform, channel, new Vector4(goal, 0f), seconds);

    private static ValueTween Start(Transform transform, TweenChannel channel, Axis axis, float goal, float seconds) =>
        Start(transform, channel, new Vector3(goal), seconds).Only((int)axis);

    private static ValueTween Turn(Transform transform, TweenChannel channel, Quaternion goal, float seconds) =>
        Doors.Tweens.Start(transform, channel, goal.AsVector4(), seconds).Shaped(TweenShape.NearestTurn);
}
