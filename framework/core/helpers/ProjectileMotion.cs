namespace Vorlix;

/// <summary>Ballistic trajectories: launch velocity, and position and velocity over time.</summary>
internal static class ProjectileMotion
{
    /// <summary>
    /// Calculates a launch towards a destination, at an angle in degrees above the horizontal. The speed is the level-ground solution
    /// plus a height term: with a height difference, the arc meets the line to the destination slightly short of it.
    /// </summary>
    public static MotionParams CalculateMotion(Vector3 startPos, Vector3 destPos, float launchAngle)
    {
        var gravity = Space.Gravity.Length();
        var displacement = destPos - startPos;
        var forward = Vectors.ProjectOnPlane(displacement, Vector3.UnitY).Normalized();
        var elevation = float.DegreesToRadians(Vectors.Angle(displacement, forward)) * (startPos.Y > destPos.Y ? -1 : 1);
        var angle = float.DegreesToRadians(launchAngle);

        var speed = MathF.Sqrt((displacement.Length() + displacement.Y / MathF.Tan(angle)) * gravity / MathF.Sin(2 * angle));
        var direction = forward * MathF.Cos(angle) + (forward == Vector3.Zero ? Vector3.Zero : Vector3.UnitY * MathF.Sin(angle));
        return new MotionParams
        {
            startPos = startPos,
            initialVelocity = direction == Vector3.Zero ? Vector3.Zero : direction * speed,
            totalTravelTime = 2 * speed * MathF.Sin(angle - elevation) / (gravity * MathF.Cos(elevation)),
        };
    }

    /// <summary>The elevation of a transform's forward axis in degrees, which is that of an item on a launcher. Never negative.</summary>
    public static float GetLaunchAngle(Transform projectile) =>
        float.RadiansToDegrees(MathF.Asin(Math.Clamp(MathF.Abs(projectile.Forward.Y), 0, 1)));

    /// <summary>
    /// The nearest launch angle from which there is an arc to the destination: steeper than the line of sight, and not vertical. Other
    /// angles give <see cref="CalculateMotion(Vector3, Vector3, float)"/> no solution, and the projectile a pose that isn't a number.
    /// </summary>
    public static float ClampLaunchAngle(Vector3 startPos, Vector3 destPos, float launchAngle)
    {
        const float MARGIN = 5; // degrees
        var displacement = destPos - startPos;
        var slope = displacement.Y / Math.Max(displacement.Length(), 1e-5f);
        var sight = float.RadiansToDegrees(slope > 0 ? MathF.Asin(Math.Min(slope, 1)) : MathF.Atan(-slope));
        var margin = Math.Min(MARGIN, (90 - sight) / 2);
        return Math.Clamp(launchAngle, sight + margin, 90 - margin);
    }

    /// <summary>Calculates a launch with a given velocity. The flight ends when it returns to the launch height.</summary>
    public static MotionParams CalculateMotion(Vector3 startPos, Vector3 initialVelocity)
    {
        var forward = Vectors.ProjectOnPlane(initialVelocity, Vector3.UnitY).Normalized();
        var angle = float.DegreesToRadians(Vectors.Angle(forward, initialVelocity));
        return new MotionParams
        {
            startPos = startPos,
            initialVelocity = initialVelocity,
            totalTravelTime = 2 * initialVelocity.Length() * MathF.Sin(angle) / Space.Gravity.Length(),
        };
    }

    /// <summary>Returns seconds since launch. A normalised time runs from 0 to 1 over the flight and is clamped.</summary>
    public static float GetTime(in MotionParams motionParams, float time, bool timeIsNormalized) =>
        timeIsNormalized ? Math.Clamp(time, 0, 1) * motionParams.totalTravelTime : time;

    public static Vector3 GetPosition(in MotionParams motionParams, float time, bool timeIsNormalized)
    {
        var seconds = GetTime(motionParams, time, timeIsNormalized);
        return motionParams.startPos + motionParams.initialVelocity * seconds + Space.Gravity * (0.5f * seconds * seconds);
    }

    public static Vector3 GetVelocity(in MotionParams motionParams, float time, bool timeIsNormalized) =>
        motionParams.initialVelocity + Space.Gravity * GetTime(motionParams, time, timeIsNormalized);

    /// <summary>Hook for an authoring tool that draws trajectories. Does nothing in the game.</summary>
    [System.Diagnostics.CodeAnalysis.SuppressMessage("Style", "IDE0060", Justification = "The parameters are for the authoring tool")]
    public static void DebugDraw(in MotionParams motionParams, Color color, float duration) { }

    public struct MotionParams
    {
        public Vector3 startPos;
        public Vector3 initialVelocity;

        /// <summary>Flight time in seconds.</summary>
        public float totalTravelTime;
    }
}
