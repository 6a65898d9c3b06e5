namespace Engine;

public readonly partial struct Tween
{
    public static Tween Position(Transform place, Vector3 to, float seconds) =>
        Of(place, static place => place.Position, static (place, value) => place.Position = value, to, seconds);

    public static Tween LocalPosition(Transform place, Vector3 to, float seconds) =>
        Of(place, static place => place.LocalPosition, static (place, value) => place.LocalPosition = value, to, seconds);

    /// <summary>Sideways only; the other two axes are left to others.</summary>
    public static Tween LocalX(Transform place, float to, float seconds) =>
        Of(place, static place => place.LocalPosition.X, static (place, x) => place.LocalPosition = place.LocalPosition with { X = x }, to, seconds);

    /// <summary>Up and down only.</summary>
    public static Tween LocalHeight(Transform place, float to, float seconds) =>
        Of(place, static place => place.LocalPosition.Y, static (place, y) => place.LocalPosition = place.LocalPosition with { Y = y }, to, seconds);

    /// <summary>Forward and back only.</summary>
    public static Tween LocalZ(Transform place, float to, float seconds) =>
        Of(place, static place => place.LocalPosition.Z, static (place, z) => place.LocalPosition = place.LocalPosition with { Z = z }, to, seconds);

    public static Tween Rotation(Transform place, Quaternion to, float seconds) =>
        Of(place, static place => place.Rotation, static (place, value) => place.Rotation = value, to, seconds);

    public static Tween LocalRotation(Transform place, Quaternion to, float seconds) =>
        Of(place, static place => place.LocalRotation, static (place, value) => place.LocalRotation = value, to, seconds);

    public static Tween Scale(Transform place, Vector3 to, float seconds) =>
        Of(place, static place => place.LocalScale, static (place, value) => place.LocalScale = value, to, seconds);

    public static Tween Scale(Transform place, float to, float seconds) => Scale(place, new Vector3(to), seconds);

    /// <summary>Travels softly through the points, from where it stands, at an even pace.</summary>
    /// <param name="lookAhead">The share of the way that it looks ahead; 0 leaves its rotation alone.</param>
    /// <param name="isUpright">Looks ahead without tilting.</param>
    public static Tween Path(Transform place, ReadOnlySpan<Vector3> points, float seconds, float lookAhead = 0, bool isUpright = false)
    {
        var ride = new PathRide(place, points.ToArray(), lookAhead, isUpright);
        return Start(PathKind.INSTANCE, ride, writer: null, Pack(1), seconds).On(place);
    }
}
