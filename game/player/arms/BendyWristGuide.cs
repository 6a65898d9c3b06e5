/// <summary>Placed on a mechanism: gives the player's arm a point to come from while the hand works it.</summary>
internal sealed class BendyWristGuide : Component
{
    internal required AnchoredInteractiveObject _AnchoredObject;

    /// <summary>A child of the mechanism's moving part, about 15 cm behind the wrist.</summary>
    internal required Transform _WristTarget;

    Vector3 _defaultTargetLocalPos;

    // The cone around a rotating mechanism's axis on which the target lies.
    float _targetDistance,
        _angleBtwnAxisAndTarget;

    Transform MovementParent => _AnchoredObject.MovementTransform;

    Vector3 Axis => _AnchoredObject.Movement.GetWorldAxis(MovementParent);

    /// <summary>Gives a mechanism a guide.</summary>
    /// <param name="target">In the moving part's local space.</param>
    public static BendyWristGuide AddTo(SceneObject part, AnchoredInteractiveObject mechanism, Vector3 target) =>
        part.Add(
            new BendyWristGuide
            {
                _AnchoredObject = mechanism,
                _WristTarget = new SceneObject("Wrist target", part.Transform) { Transform = { LocalPosition = target } }.Transform,
            }
        );

    public void InitVars()
    {
        var offset = _WristTarget.Position - MovementParent.Position;
        (_angleBtwnAxisAndTarget, _targetDistance) = (Vectors.Angle(Axis, offset), offset.Length());
        _defaultTargetLocalPos = _WristTarget.LocalPosition;
    }

    public Vector3 GetDefaultTargetWorldPos() => MovementParent.Position + MovementParent.DirectionToWorld(_defaultTargetLocalPos);

    /// <summary>Moves the target to the side from which the arm arrives. From then on it travels with the mechanism.</summary>
    /// <param name="controlPoint">The arm's end, at the wrist.</param>
    /// <param name="handle">The curve handle behind the wrist.</param>
    public Transform GetWristTarget(Transform controlPoint, Transform handle)
    {
        var (pivot, axis) = (MovementParent.Position, Axis);
        if (_AnchoredObject.MoveType == AnchoredInteractiveObject.MovementType.Slider)
        {
            _WristTarget.Position = controlPoint.Position + Vectors.Project(GetDefaultTargetWorldPos() - controlPoint.Position, axis);
        }
        else
        {
            var towardsArm = Rotations.AxisAngle(Vector3.Cross(axis, handle.Position - pivot), _angleBtwnAxisAndTarget);
            _WristTarget.Position = pivot + _targetDistance * Vector3.Transform(axis, towardsArm);
        }

        return _WristTarget;
    }

    protected override void OnCreate() => InitVars();
}
