namespace Vorlix;

/// <summary>Ballistic arcs: what to throw how, and where it is when.</summary>
internal static class ProjectileMotion
{
    /// <summary>
    /// A launch towards a destination, in degrees above the horizontal. The speed is that for level ground with a term for the
    /// height: with a difference in height the arc comes back to the straight line to the destination somewhat before it.
    /// </summary>
    public static MotionParams CalculateMotion(Vector3 startPos, Vector3 destPos, float launchAngle)
    {
        var gravity = Space.Gravity.Length();
        var way = destPos - startPos;
        var ahead = Vectors.ProjectOnPlane(way, Vector3.UnitY).Direction();
        var elevation = float.DegreesToRadians(Vectors.Angle(way, ahead)) * (startPos.Y > destPos.Y ? -1 : 1);
        var angle = float.DegreesToRadians(launchAngle);

        var speed = MathF.Sqrt((way.Length() + way.Y / MathF.Tan(angle)) * gravity / MathF.Sin(2 * angle));
        var direction = ahead * MathF.Cos(angle) + (ahead == Vector3.Zero ? Vector3.Zero : Vector3.UnitY * MathF.Sin(angle));
        return new MotionParams
        {
            startPos = startPos,
            initialVelocity = direction == Vector3.Zero ? Vector3.Zero : direction * speed,
            totalTravelTime = 2 * speed * MathF.Sin(angle - elevation) / (gravity * MathF.Cos(elevation)),
        };
    }

    /// <summary>A launch with a given velocity, until it is back at its height.</summary>
    public static MotionParams CalculateMotion(Vector3 startPos, Vector3 initialVelocity)
    {
        var ahead = Vectors.ProjectOnPlane(initialVelocity, Vector3.UnitY).Direction();
        var angle = float.DegreesToRadians(Vectors.Angle(ahead, initialVelocity));
        return new MotionParams
        {
            startPos = startPos,
            initialVelocity = initialVelocity,
            totalTravelTime = 2 * initialVelocity.Length() * MathF.Sin(angle) / Space.Gravity.Length(),
        };
    }

    /// <summary>Seconds into the flight; a normalised time ends with the arc.</summary>
    public static float GetTime(in MotionParams motionParams, float time, bool timeIsNormalized) =>
        timeIsNormalized ? Math.Clamp(time, 0, 1) * motionParams.totalTravelTime : time;

    public static Vector3 GetPosition(in MotionParams motionParams, float time, bool timeIsNormalized)
    {
        var seconds = GetTime(motionParams, time, timeIsNormalized);
        return motionParams.startPos + motionParams.initialVelocity * seconds + Space.Gravity * (0.5f * seconds * seconds);
    }

    public static Vector3 GetVelocity(in MotionParams motionParams, float time, bool timeIsNormalized) =>
        motionParams.initialVelocity + Space.Gravity * GetTime(motionParams, time, timeIsNormalized);

    /// <summary>Where a tool that shows arcs to their authors comes in. The game itself draws none.</summary>
    [System.Diagnostics.CodeAnalysis.SuppressMessage("Style", "IDE0060", Justification = "What such a tool would need")]
    public static void DebugDraw(in MotionParams motionParams, Color color, float duration) { }

    public struct MotionParams
    {
        public Vector3 startPos;
        public Vector3 initialVelocity;

        /// <summary>In seconds.</summary>
        public float totalTravelTime;
    }
}
