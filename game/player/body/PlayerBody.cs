/// <summary>
/// A skeleton that hangs from the tracked head. It faces where the head does while the hands agree, and follows the hands the more
/// they don't. The object itself stays on the floor.
/// </summary>
[Order(Order.BODIES)]
internal sealed class PlayerBody : VXObjectBase
{
    public const float TORSO_TARGET_DISTANCE = 2; // metres

    /// <summary>Whether <see cref="_TorsoIKTarget"/> is placed.</summary>
    internal bool _updateTarget;

    /// <summary>What the torso's solver aims at.</summary>
    internal required Transform _TorsoIKTarget;

    internal required Transform _SkeletonRoot;

    /// <summary>The point of the skeleton that is kept at the tracked head.</summary>
    internal required Transform _PlayerHeadAttachPoint;

    internal required BoneRefs Bones;

    ControlPoints _ControlPoints = null!;

    protected override void OnCreate()
    {
        var head = VXTracking.GetTransformForNode(VXNode.Head)!;
        // The settings may know of no hand controllers.
        _ControlPoints = new ControlPoints(
            head,
            VXTracking.GetTransformForNode(VXNode.LeftHand) ?? head,
            VXTracking.GetTransformForNode(VXNode.RightHand) ?? head
        );
    }

    protected override void OnLate()
    {
        var (head, leftHand, rightHand) = _ControlPoints;
        var headForward = BodyFacing.OfHead(head);
        var handsForward = BodyFacing.OfHands(leftHand.Position, rightHand.Position);
        var disagreement = BodyFacing.Disagreement(headForward, handsForward);
        Transform.Face(Vectors.Slerp(headForward, handsForward, disagreement));
        if (_updateTarget)
        {
            var gazeAcrossHands = Vectors
                .ProjectOnPlane(head.Forward, BodyFacing.Flat(leftHand.Position - rightHand.Position))
                .Normalized();
            var target = Bones.Neck.Position + Vectors.Slerp(head.Forward, gazeAcrossHands, disagreement) * TORSO_TARGET_DISTANCE;
            _TorsoIKTarget.Position = target with { Y = Math.Max(target.Y, Transform.Position.Y) };
        }

        _SkeletonRoot.Position += head.Position - _PlayerHeadAttachPoint.Position;
    }

    internal sealed class BoneRefs
    {
        public required Transform Neck;
        public Transform? Hips,
            Spine0,
            Spine1,
            Spine2,
            Head,
            LeftShoulder,
            LeftArm,
            RightShoulder,
            RightArm;
    }

    sealed record ControlPoints(Transform Head, Transform HandLeft, Transform HandRight);
}
