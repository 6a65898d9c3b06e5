/// <summary>One hinge of a <see cref="SimpleIKArm"/>. Its local rotation is a turn about its axis and nothing else.</summary>
internal sealed class SimpleIKJoint : VXObjectBase
{
    internal required Vector3 _Axis;
    internal readonly Constraint _Constraints = new();

    /// <summary>The local position at creation.</summary>
    public Vector3 StartOffset { get; private set; }

    /// <summary>The joint's place in its arm, counted from the base.</summary>
    public int Index { get; set; }

    /// <summary>Makes a part a hinge that turns between two angles, in degrees.</summary>
    public static SimpleIKJoint AddTo(SceneObject part, Vector3 axis, float min, float max) =>
        part.Add(
            new SimpleIKJoint
            {
                _Axis = axis,
                _Constraints =
                {
                    _useConstraints = true,
                    _MinAngle = min,
                    _MaxAngle = max,
                },
            }
        );

    protected override void OnCreate()
    {
        base.OnCreate();
        StartOffset = Transform.LocalPosition;
    }

    /// <summary>The degrees by which the joint is turned about its axis now.</summary>
    public float GetStartingAngle()
    {
        _Axis = _Axis.Normalized();
        return Vector3.Dot(Rotations.ToRotationVector(Transform.LocalRotation), _Axis);
    }

    public void SetAngle(float degrees) => Transform.LocalRotation = Rotations.AxisAngle(_Axis, degrees);

    internal sealed class Constraint
    {
        internal bool _useConstraints;
        internal float _MinAngle; // degrees
        internal float _MaxAngle; // degrees

        public float GetConstrainedAngle(float degrees) => _useConstraints ? Math.Clamp(degrees, _MinAngle, _MaxAngle) : degrees;
    }
}
