namespace Engine;

/// <summary>
/// Turns a head, and with it a little of what carries it, to something worth looking at. It stands on the body, whose front
/// is where the eyes can go. Who walks behind the body's back is let out of sight.
/// </summary>
public sealed class LookAtSolver : IKSolver
{
    // Beyond the limits a target is followed from the corner of the eye for so many degrees, then no more.
    const float YAW_MARGIN = 40;

    Vector3 _headForward, _lookDirection;
    float _lookWeight;

    /// <summary>From below up to the head, each with its share of the turn that is left to do; the head's is usually 1.</summary>
    public required (Transform Bone, float Share)[] Bones { get; init; }

    /// <summary>None: the clips have the head to themselves.</summary>
    public Transform? Target { get; set; }

    /// <summary>Degrees to both sides.</summary>
    public float MaxYaw { get; set; } = 70;

    /// <summary>Degrees up and down.</summary>
    public float MaxPitch { get; set; } = 40;

    /// <summary>Seconds in which the eyes do two thirds of their way.</summary>
    public float DampTime { get; set; } = 0.15f;

    Transform Head => Bones[^1].Bone;

    /// <summary>At rest the head looks where the body does.</summary>
    protected internal override void OnCreate() => _headForward = Head.DirectionToLocal(Transform.Forward);

    protected override void OnSolve()
    {
        var t = DampTime > 0 ? 1 - MathF.Exp(-Time.Delta / DampTime) : 1;
        var hasTarget = TryGetLookDirection(out var targetDirection);
        if (hasTarget)
            _lookDirection = _lookWeight < 0.01f ? targetDirection : Vectors.Slerp(_lookDirection, targetDirection, t);

        _lookWeight = float.Lerp(_lookWeight, hasTarget ? 1 : 0, t);
        foreach (var (bone, share) in Bones)
        {
            var rotation = Rotations.FromTo(Head.DirectionToWorld(_headForward), Transform.DirectionToWorld(_lookDirection));
            SetBoneRotation(bone, Quaternion.Slerp(Quaternion.Identity, rotation, share * Weight * _lookWeight) * bone.Rotation);
        }
    }

    /// <summary>The direction to look in, in the body's space and within its limits. False if there is nothing to see.</summary>
    bool TryGetLookDirection(out Vector3 direction)
    {
        direction = Vector3.UnitZ;
        if (Target.Live() is not { } target)
            return false;

        var toTarget = Transform.DirectionToLocal(target.Position - Head.Position).Normalized();
        var yaw = float.RadiansToDegrees(MathF.Atan2(toTarget.X, toTarget.Z));
        var pitch = float.RadiansToDegrees(MathF.Asin(Math.Clamp(-toTarget.Y, -1, 1)));
        if (toTarget == Vector3.Zero || MathF.Abs(yaw) > MaxYaw + YAW_MARGIN)
            return false;

        var rotation = Rotations.Euler(Math.Clamp(pitch, -MaxPitch, MaxPitch), Math.Clamp(yaw, -MaxYaw, MaxYaw), 0);
        direction = Vector3.Transform(Vector3.UnitZ, rotation);
        return true;
    }
}
