/// <summary>
/// A chain of hinges that works its way towards a point by gradient descent, one small step for each call: a camera mount, a lamp,
/// a flower's stem. Unlike an <see cref="IKSolver"/> it keeps its pose from tick to tick, and needs no animation. Add it to the
/// first joint's parent, and scale none of them.
/// </summary>
internal sealed class SimpleIKArm : Component
{
    /// <summary>From base to tip, each a child of the one before. The last one's pivot is the end of the chain.</summary>
    internal required SimpleIKJoint[] _Joints;

    /// <summary>
    /// Degrees of turn for each unit of the gradient. About 150 over the square of the arm's length in metres settles within a second.
    /// </summary>
    internal required float _LearningRate;

    /// <summary>The trial turn that measures the gradient, in degrees.</summary>
    internal float _SamplingDistance = 0.1f;

    /// <summary>Metres from the target at which the arm comes to rest.</summary>
    internal float _DistanceThreshold = 0.1f;

    JointDef[] _JointDefs = [];

    public SimpleIKJoint[] Joints => _Joints;

    public int CachedJointsLength => _JointDefs.Length;

    protected override void OnCreate()
    {
        _JointDefs = [.. _Joints.Select(joint => new JointDef(joint))];
        for (var i = 0; i < _Joints.Length; i++)
            _Joints[i].Index = i;
    }

    /// <summary>One pass of the descent, from tip to base.</summary>
    public void InverseKinematics(Vector3 target)
    {
        var sqrThreshold = _DistanceThreshold * _DistanceThreshold;
        for (var i = _JointDefs.Length - 1; i >= 0 && DistanceFromTarget(target, _JointDefs) >= sqrThreshold; i--)
            _JointDefs[i].SetJointAngle(_JointDefs[i].Angle - PartialGradient(target, _JointDefs, i) * _LearningRate);
    }

    /// <summary>Where the chain would end at the given working angles.</summary>
    public Vector3 ForwardKinematics(JointDef[] defs)
    {
        var (position, rotation) = (defs[0].Joint.Transform.Position, Transform.Rotation);
        for (var i = 0; i < defs.Length - 1; i++)
        {
            rotation *= Rotations.AxisAngle(defs[i].Joint._Axis, defs[i].Angle);
            position += Vector3.Transform(defs[i + 1].Joint.StartOffset, rotation);
        }

        return position;
    }

    /// <summary>The squared distance between the chain's end and the target.</summary>
    public float DistanceFromTarget(Vector3 target, JointDef[] defs) => Vector3.DistanceSquared(ForwardKinematics(defs), target);

    /// <summary>How much the squared distance grows for each degree of one joint, whatever its limits.</summary>
    public float PartialGradient(Vector3 target, JointDef[] defs, int i)
    {
        var (angle, before) = (defs[i].Angle, DistanceFromTarget(target, defs));
        defs[i].Angle += _SamplingDistance;
        var after = DistanceFromTarget(target, defs);
        defs[i].Angle = angle;
        return (after - before) / _SamplingDistance;
    }

    /// <summary>Tweens every joint back to its starting angle. <c>Tween.Kill(arm)</c> stops that.</summary>
    public void ReturnToDefaultPose(float duration, Ease ease)
    {
        Tween.Kill(this);
        foreach (var def in _JointDefs)
            Tween
                .Of(def, static def => def.Angle, static (def, angle) => def.SetJointAngle(angle), def.StartingAngle, duration)
                .Ease(ease)
                .Target(this);
    }

    public JointDef GetLastJoint() => _JointDefs[^1];

    /// <summary>A joint with the angle that the descent works on, in degrees.</summary>
    internal sealed class JointDef
    {
        public JointDef(SimpleIKJoint joint) => (Joint, Angle) = (joint, StartingAngle = joint.GetStartingAngle());

        public SimpleIKJoint Joint { get; }
        public float StartingAngle { get; }
        public float Angle { get; set; }

        /// <summary>Turns the joint to the angle, or as far as its limits allow.</summary>
        public void SetJointAngle(float degrees) => Joint.SetAngle(Angle = Joint._Constraints.GetConstrainedAngle(degrees));
    }
}

/// <summary>Makes a <see cref="SimpleIKArm"/> follow an object, with one pass of the descent in each tick.</summary>
internal sealed class SimpleIKFollowTarget : Component
{
    internal required Transform _Target;
    internal required SimpleIKArm _Arm;

    protected override void OnTick() => _Arm.InverseKinematics(_Target.Position);
}
