/// <summary>A body that the VR body solver poses. The further the head turns away from it, the more its pelvis follows the hands.</summary>
[Order(Order.BODIES)]
internal sealed class PlayerIKBody : Component
{
    internal required VRBodySolver _BodySolver;
    internal required PlayerIKBodyCalibrator _Calibrator;
    internal required Transform _LeftArmAttachPoint,
        _RightArmAttachPoint;
    internal required Targets _Targets;

    public VRBodySolver BodySolver => _BodySolver;
    public PlayerIKBodyCalibrator Calibrator => _Calibrator;
    public Transform LeftArmAttachPoint => _LeftArmAttachPoint;
    public Transform RightArmAttachPoint => _RightArmAttachPoint;

    protected override void OnCreate()
    {
        _Calibrator.Init(this);
        // The parent comes first, because the pose set next is local: it puts the body at the
        // rig's origin, on its axes.
        Transform.SetParent(VXCameraRig.instance.Transform);
        Transform.SetLocalPose(Vector3.Zero, Quaternion.Identity);
    }

    protected override void OnLate()
    {
        // With one hand straight above the other the heading is zero, and Face keeps the last
        // rotation.
        _Targets.Pelvis.Face(BodyFacing.OfHands(_Targets.HandLeft.Position, _Targets.HandRight.Position));
        // The weight is one minus the cosine of the angle between head and body: 0 when they
        // agree, 0.5 at 60 degrees, 1 from 90 degrees on.
        _BodySolver.Spine.PelvisRotationWeight = BodyFacing.Disagreement(BodyFacing.OfHead(_Targets.Head), _BodySolver.Root.Forward);
    }

    internal sealed record Targets(Transform Head, Transform Pelvis, Transform HandLeft, Transform HandRight);
}
