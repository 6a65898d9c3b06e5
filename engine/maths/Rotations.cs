namespace Engine;

/// <summary>
/// Rotations in the game's left-handed space: +X right, +Y up, +Z forward, a positive pitch looks down. Angles are degrees.
/// Degenerate input is safe: a zero direction gives the identity.
/// </summary>
public static class Rotations
{
    const float EPSILON = 1e-6f;

    /// <summary>A rotation from Euler angles, applied about Z, then X, then Y.</summary>
    public static Quaternion Euler(float x, float y, float z) =>
        Quaternion.CreateFromYawPitchRoll(float.DegreesToRadians(y), float.DegreesToRadians(x), float.DegreesToRadians(z));

    public static Quaternion Euler(Vector3 degrees) => Euler(degrees.X, degrees.Y, degrees.Z);

    /// <summary>The rotation's Euler angles, each from 0 to 360.</summary>
    public static Vector3 ToEuler(Quaternion rotation)
    {
        var forward = Vector3.Transform(Vector3.UnitZ, rotation);
        var right = Vector3.Transform(Vector3.UnitX, rotation);
        var up = Vector3.Transform(Vector3.UnitY, rotation);
        var looksStraightUpOrDown = MathF.Abs(forward.Y) > 0.99999f;

        var pitch = MathF.Asin(Math.Clamp(-forward.Y, -1, 1));
        var yaw = looksStraightUpOrDown ? MathF.Atan2(-right.Z, right.X) : MathF.Atan2(forward.X, forward.Z);
        var roll = looksStraightUpOrDown ? 0 : MathF.Atan2(right.Y, up.Y);
        return new Vector3(ToPositiveDegrees(pitch), ToPositiveDegrees(yaw), ToPositiveDegrees(roll));
    }

    public static Quaternion AxisAngle(Vector3 axis, float degrees) =>
        axis.LengthSquared() < EPSILON * EPSILON
            ? Quaternion.Identity
            : Quaternion.CreateFromAxisAngle(Vector3.Normalize(axis), float.DegreesToRadians(degrees));

    public static Quaternion Look(Vector3 forward) => Look(forward, Vector3.UnitY);

    public static Quaternion Look(Vector3 forward, Vector3 up)
    {
        if (forward.LengthSquared() < EPSILON * EPSILON)
            return Quaternion.Identity;

        var z = Vector3.Normalize(forward);
        var x = Vector3.Cross(up.Normalized(), z);
        if (x.LengthSquared() < EPSILON)
            return FromTo(Vector3.UnitZ, z);

        x = Vector3.Normalize(x);
        var y = Vector3.Cross(z, x);
        return Quaternion.CreateFromRotationMatrix(new Matrix4x4(x.X, x.Y, x.Z, 0, y.X, y.Y, y.Z, 0, z.X, z.Y, z.Z, 0, 0, 0, 0, 1));
    }

    /// <summary>The shortest rotation from one direction to another.</summary>
    public static Quaternion FromTo(Vector3 from, Vector3 to)
    {
        if (from.LengthSquared() < EPSILON * EPSILON || to.LengthSquared() < EPSILON * EPSILON)
            return Quaternion.Identity;

        from = Vector3.Normalize(from);
        to = Vector3.Normalize(to);
        var cosine = Vector3.Dot(from, to);
        if (cosine < -0.99999f)
            return AxisAngle(Vectors.AnyPerpendicular(from), 180);

        return Quaternion.Normalize(new Quaternion(Vector3.Cross(from, to), 1 + cosine));
    }

    /// <summary>Degrees between two rotations, 0 to 180.</summary>
    public static float Angle(Quaternion a, Quaternion b)
    {
        var cosine = Math.Min(1, MathF.Abs(Quaternion.Dot(a, b)));
        return cosine > 1 - 1e-7f ? 0 : float.RadiansToDegrees(2 * MathF.Acos(cosine));
    }

    /// <summary>Axis and degrees (0 to 180) of a rotation.</summary>
    public static (Vector3 Axis, float Degrees) ToAxisAngle(Quaternion rotation)
    {
        if (rotation.W < 0)
            rotation = -rotation;

        var axis = new Vector3(rotation.X, rotation.Y, rotation.Z);
        var sine = axis.Length();
        return sine < EPSILON ? (Vector3.UnitX, 0) : (axis / sine, float.RadiansToDegrees(2 * MathF.Atan2(sine, rotation.W)));
    }

    /// <summary>A rotation about the vector's direction by its length in degrees.</summary>
    public static Quaternion FromRotationVector(Vector3 degrees) => AxisAngle(degrees, degrees.Length());

    /// <summary>The rotation as axis times degrees, along the shortest arc. Half turns keep their sign.</summary>
    public static Vector3 ToRotationVector(Quaternion rotation)
    {
        if (rotation.W < -EPSILON)
            rotation = -rotation;

        var axis = new Vector3(rotation.X, rotation.Y, rotation.Z);
        return axis.Normalized() * float.RadiansToDegrees(2 * MathF.Atan2(axis.Length(), rotation.W));
    }

    public static Quaternion Towards(Quaternion from, Quaternion to, float maxDegrees)
    {
        var angle = Angle(from, to);
        return angle <= maxDegrees || angle == 0 ? to : Quaternion.Slerp(from, to, maxDegrees / angle);
    }

    static float ToPositiveDegrees(float radians)
    {
        var degrees = float.RadiansToDegrees(radians);
        // Rounding just below zero must not read as a full turn.
        return MathF.Abs(degrees) < 1e-4f ? 0
            : degrees < 0 ? degrees + 360
            : degrees;
    }
}
