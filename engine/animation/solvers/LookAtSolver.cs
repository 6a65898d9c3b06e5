namespace Engine;

/// <summary>
/// Look-at IK: turns the head, and partly the spine, towards a target. Add it to the body, whose forward axis centres the angle
/// limits. A target behind the body is ignored.
/// </summary>
public sealed class LookAtSolver : IKSolver
{
    // Degrees past the yaw limit within which a target is still tracked, clamped to the limit.
    const float YAW_MARGIN = 40;

    // How far a palm is from the head when the hand begins to stay behind, and when it does so altogether; and how high above the neck the
    // hand has to be. In the head's own units.
    const float NEAR_HEAD = 0.2f,
        OFF_HEAD = 0.26f,
        ABOVE_NECK = 0.12f;

    // Before the palm, from the wrist: a hand that is held out palm first isn't laid on the head, however near it is.
    static readonly Vector3 _palm = new(0, 0.075f, 0.075f);

    Vector3 _headForward,
        _lookDirection = Vector3.UnitZ;
    float _lookWeight;

    /// <summary>The chain from spine to head, each bone with its share of the remaining rotation; the head's is usually 1.</summary>
    public required (Transform Bone, float Share)[] Bones { get; init; }

    /// <summary>The target to look at; null leaves the head to the animation.</summary>
    public Transform? Target { get; set; }

    /// <summary>Limit in degrees to either side.</summary>
    public float MaxYaw { get; set; } = 70;

    /// <summary>Limit in degrees up and down.</summary>
    public float MaxPitch { get; set; } = 40;

    /// <summary>
    /// How many degrees the head may be bowed to the first bone, such as until its mouth meets the collar. An additive look stops there, and
    /// leaves alone what a clip bows further.
    /// </summary>
    public float MaxNod { get; init; } = 90;

    /// <summary>Seconds in which the look direction covers two thirds of the gap to the target.</summary>
    public float DampTime { get; set; } = 0.15f;

    /// <summary>Where the line of sight starts; null uses the head's pivot.</summary>
    public Transform? Eyes { get; init; }

    /// <summary>Adds the turn to the animation, so that a nod stays a nod. Otherwise the head is held on the target.</summary>
    public bool IsAdditive { get; init; }

    /// <summary>
    /// Hands that aren't moved by the head's bones. While a clip holds one to the head, it turns along, or it would end up in the face.
    /// </summary>
    public Transform[] Hands { get; init; } = [];

    /// <summary>In the head's own units. Only needed with <see cref="Hands"/>.</summary>
    public float HeadRadius { get; init; }

    Transform Head => Bones[^1].Bone;

    /// <summary>Assumes that the head faces the body's forward direction in the rest pose.</summary>
    protected internal override void OnCreate() => _headForward = Head.DirectionToLocal(Transform.Forward);

    protected override void OnSolve()
    {
        var t = DampTime > 0 ? 1 - MathF.Exp(-Time.Delta / DampTime) : 1;
        var hasTarget = TryGetLookDirection(out var targetDirection);
        if (hasTarget)
            _lookDirection = _lookWeight < 0.01f ? targetDirection : Vectors.Slerp(_lookDirection, targetDirection, t);

        _lookWeight = float.Lerp(_lookWeight, hasTarget ? 1 : 0, t);
        var (position, rotation) = (Head.Position, Head.Rotation);
        if (IsAdditive)
            AddTurn();
        else
            AimHead();

        foreach (var hand in Hands)
            TurnAlong(hand, position, rotation);
    }

    /// <summary>Moves a hand with the head, as far as it touches it.</summary>
    /// <param name="neck">Where the head's bone was before it turned.</param>
    /// <param name="rotation">The head's before it turned.</param>
    void TurnAlong(Transform hand, Vector3 neck, Quaternion rotation)
    {
        var fromNeck = hand.Position - neck;
        var (wrist, palm) = (ToHead(fromNeck), ToHead(hand.PointToWorld(_palm) - neck));
        var distance = new Vector2(palm.X, palm.Z).Length() - HeadRadius;
        var share = Math.Clamp((OFF_HEAD - distance) / (OFF_HEAD - NEAR_HEAD), 0, 1) * Math.Clamp(wrist.Y / ABOVE_NECK, 0, 1);
        if (share == 0)
            return;

        var turn = Head.Rotation * Quaternion.Conjugate(rotation);
        SetBonePose(
            hand,
            Vector3.Lerp(hand.Position, Head.Position + Vector3.Transform(fromNeck, turn), share),
            Quaternion.Slerp(Quaternion.Identity, turn, share) * hand.Rotation
        );

        Vector3 ToHead(Vector3 way) => Vector3.Transform(way, Quaternion.Conjugate(rotation)) / Head.Scale.X;
    }

    void AimHead()
    {
        foreach (var (bone, share) in Bones)
            Turn(bone, Rotations.FromTo(Head.DirectionToWorld(_headForward), Transform.DirectionToWorld(_lookDirection)), share);
    }

    void AddTurn()
    {
        var turn = Transform.Rotation * Rotations.Look(_lookDirection) * Quaternion.Conjugate(Transform.Rotation);
        var remaining = 1f;
        var maxNod = Math.Max(MaxNod, FindNod());
        foreach (var (bone, share) in Bones)
        {
            Turn(bone, turn, remaining * share);
            remaining *= 1 - share;
        }

        var excess = float.DegreesToRadians(FindNod() - maxNod);
        if (excess > 0)
        {
            var sideways = Vector3.Cross(Bones[0].Bone.Up, Head.DirectionToWorld(_headForward)).Normalized();
            SetBoneRotation(Head, Quaternion.CreateFromAxisAngle(sideways, -excess) * Head.Rotation);
        }
    }

    /// <summary>The degrees by which the head is bowed to the first bone.</summary>
    float FindNod() =>
        float.RadiansToDegrees(MathF.Asin(Math.Clamp(-Vector3.Dot(Bones[0].Bone.Up, Head.DirectionToWorld(_headForward)), -1, 1)));

    void Turn(Transform bone, Quaternion rotation, float share) =>
        SetBoneRotation(bone, Quaternion.Slerp(Quaternion.Identity, rotation, share * Weight * _lookWeight) * bone.Rotation);

    /// <summary>The direction to the target in body space, clamped to the limits. False if there is no target in range.</summary>
    bool TryGetLookDirection(out Vector3 direction)
    {
        direction = Vector3.UnitZ;
        if (Target.Live() is not { } target)
            return false;

        var toTarget = Transform.DirectionToLocal(target.Position - (Eyes ?? Head).Position).Normalized();
        var yaw = float.RadiansToDegrees(MathF.Atan2(toTarget.X, toTarget.Z));
        var pitch = float.RadiansToDegrees(MathF.Asin(Math.Clamp(-toTarget.Y, -1, 1)));
        if (toTarget == Vector3.Zero || MathF.Abs(yaw) > MaxYaw + YAW_MARGIN)
            return false;

        var rotation = Rotations.Euler(Math.Clamp(pitch, -MaxPitch, MaxPitch), Math.Clamp(yaw, -MaxYaw, MaxYaw), 0);
        direction = Vector3.Transform(Vector3.UnitZ, rotation);
        return true;
    }
}
