namespace Engine;

/// <summary>Vector helpers that System.Numerics lacks. All accept zero vectors.</summary>
public static class Vectors
{
    const float EPSILON = 1e-12f;

    /// <summary>The unit vector, or zero for a zero vector.</summary>
    public static Vector3 Normalized(this Vector3 vector)
    {
        var length = vector.LengthSquared();
        return length < EPSILON ? Vector3.Zero : vector / MathF.Sqrt(length);
    }

    /// <summary>Degrees between two vectors, 0 to 180; 0 if either is zero. Accurate for tiny angles, as slow hand motion needs.</summary>
    public static float Angle(Vector3 a, Vector3 b) => float.RadiansToDegrees(MathF.Atan2(Vector3.Cross(a, b).Length(), Vector3.Dot(a, b)));

    /// <summary>Degrees from a to b, positive if the rotation is about the axis and negative if against it.</summary>
    public static float SignedAngle(Vector3 a, Vector3 b, Vector3 axis) =>
        Angle(a, b) * (Vector3.Dot(Vector3.Cross(a, b), axis) < 0 ? -1 : 1);

    public static Vector3 Project(Vector3 vector, Vector3 onto)
    {
        var length = onto.LengthSquared();
        return length < EPSILON ? Vector3.Zero : onto * (Vector3.Dot(vector, onto) / length);
    }

    public static Vector3 ProjectOnPlane(Vector3 vector, Vector3 normal) => vector - Project(vector, normal);

    public static Vector3 Towards(Vector3 from, Vector3 to, float maxDistance)
    {
        var delta = to - from;
        var length = delta.Length();
        return length <= maxDistance || length == 0 ? to : from + delta * (maxDistance / length);
    }

    /// <summary>Spherical interpolation of the direction, linear interpolation of the length.</summary>
    public static Vector3 Slerp(Vector3 a, Vector3 b, float t)
    {
        t = Math.Clamp(t, 0, 1);
        var angle = float.DegreesToRadians(Angle(a, b));
        if (angle < 1e-4f)
            return Vector3.Lerp(a, b, t);

        var axis = angle > MathF.PI - 1e-3f ? AnyPerpendicular(a) : Vector3.Cross(a, b);
        var length = float.Lerp(a.Length(), b.Length(), t);
        return Vector3.Transform(a.Normalized(), Quaternion.CreateFromAxisAngle(Vector3.Normalize(axis), angle * t)) * length;
    }

    /// <summary>An arbitrary unit vector perpendicular to the given one.</summary>
    public static Vector3 AnyPerpendicular(Vector3 vector)
    {
        var other = MathF.Abs(vector.X) < 0.7f * vector.Length() ? Vector3.UnitX : Vector3.UnitY;
        return Vector3.Normalize(Vector3.Cross(vector.LengthSquared() < EPSILON ? Vector3.UnitZ : vector, other));
    }
}
