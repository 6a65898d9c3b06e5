namespace Engine;

/// <summary>
/// One bone of a <see cref="ChainSolver"/>. Create it while the skeleton is in its rest pose: hinge angles count from there.
/// </summary>
public sealed class ChainBone(Transform transform, float weight = 1, HingeLimit? hinge = null)
{
    readonly Quaternion _inverseRest = Quaternion.Conjugate(transform.LocalRotation);

    public Transform Transform { get; } = transform;

    /// <summary>The share of a wanted turn that this bone makes in each iteration, 0 to 1. At 0 it keeps its animated rotation.</summary>
    public float Weight { get; set; } = weight;

    /// <summary>Null for a ball joint.</summary>
    public HingeLimit? Hinge { get; } = hinge is { } given ? given with { Axis = given.Axis.Normalized() } : null;

    /// <summary>
    /// The local rotation that swings one direction towards another, as far as weight and hinge allow. Both directions are in the
    /// space of the bone at the given local rotation.
    /// </summary>
    internal Quaternion Swing(Quaternion localRotation, Vector3 from, Vector3 to)
    {
        if (Hinge is not { } limit)
            return localRotation * Quaternion.Slerp(Quaternion.Identity, Rotations.FromTo(from, to), Weight);

        var axis = limit.Axis;
        var wanted = Vectors.SignedAngle(Vectors.ProjectOnPlane(from, axis), Vectors.ProjectOnPlane(to, axis), axis);
        var angle = TwistAbout(axis, _inverseRest * localRotation);
        var allowed = Math.Clamp(angle + wanted * Weight, limit.MinAngle, limit.MaxAngle) - angle;
        return localRotation * Quaternion.CreateFromAxisAngle(axis, float.DegreesToRadians(allowed));
    }

    static float TwistAbout(Vector3 axis, Quaternion rotation)
    {
        if (rotation.W < 0)
            rotation = -rotation;

        return float.RadiansToDegrees(2 * MathF.Atan2(Vector3.Dot(new Vector3(rotation.X, rotation.Y, rotation.Z), axis), rotation.W));
    }
}

/// <summary>
/// Limits a bone to turning about one of its own axes, between two angles in degrees from the rest pose. What the animation turns
/// about other axes, such as the spread of a finger, is kept.
/// </summary>
public readonly record struct HingeLimit(Vector3 Axis, float MinAngle = -180, float MaxAngle = 180);
