namespace Engine;

public readonly partial struct Tween
{
    public static Tween Position(Transform transform, Vector3 to, float seconds) =>
        Of(transform, static transform => transform.Position, static (transform, value) => transform.Position = value, to, seconds);

    public static Tween LocalPosition(Transform transform, Vector3 to, float seconds) =>
        Of(
            transform,
            static transform => transform.LocalPosition,
            static (transform, value) => transform.LocalPosition = value,
            to,
            seconds
        );

    /// <summary>Tweens the local X position only, leaving the other axes alone.</summary>
    public static Tween LocalX(Transform transform, float to, float seconds) =>
        Of(
            transform,
            static transform => transform.LocalPosition.X,
            static (transform, x) => transform.LocalPosition = transform.LocalPosition with { X = x },
            to,
            seconds
        );

    /// <summary>Tweens the local Y position only.</summary>
    public static Tween LocalHeight(Transform transform, float to, float seconds) =>
        Of(
            transform,
            static transform => transform.LocalPosition.Y,
            static (transform, y) => transform.LocalPosition = transform.LocalPosition with { Y = y },
            to,
            seconds
        );

    /// <summary>Tweens the local Z position only.</summary>
    public static Tween LocalZ(Transform transform, float to, float seconds) =>
        Of(
            transform,
            static transform => transform.LocalPosition.Z,
            static (transform, z) => transform.LocalPosition = transform.LocalPosition with { Z = z },
            to,
            seconds
        );

    public static Tween Rotation(Transform transform, Quaternion to, float seconds) =>
        Of(transform, static transform => transform.Rotation, static (transform, value) => transform.Rotation = value, to, seconds);

    public static Tween LocalRotation(Transform transform, Quaternion to, float seconds) =>
        Of(
            transform,
            static transform => transform.LocalRotation,
            static (transform, value) => transform.LocalRotation = value,
            to,
            seconds
        );

    public static Tween Scale(Transform transform, Vector3 to, float seconds) =>
        Of(transform, static transform => transform.LocalScale, static (transform, value) => transform.LocalScale = value, to, seconds);

    public static Tween Scale(Transform transform, float to, float seconds) => Scale(transform, new Vector3(to), seconds);

    /// <summary>Moves the transform from its current position along a spline through the points, at constant speed.</summary>
    /// <param name="lookAhead">The fraction of the path that the transform looks ahead; 0 leaves its rotation alone.</param>
    /// <param name="isUpright">Restricts the look-ahead rotation to yaw.</param>
    public static Tween Path(Transform transform, ReadOnlySpan<Vector3> points, float seconds, float lookAhead = 0, bool isUpright = false)
    {
        var path = new TweenPath(transform, points.ToArray(), lookAhead, isUpright);
        return Start(PathInterpolator.INSTANCE, path, setter: null, Pack(1), seconds).Target(transform);
    }
}
