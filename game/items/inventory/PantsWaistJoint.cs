/// <summary>
/// A bone of the waistband. It blends between its rest pose and its point on the band's spline, where it looks at the next joint.
/// </summary>
internal sealed class PantsWaistJoint : VXObjectBase
{
    /// <summary>Degrees of roll at a full vertical pull.</summary>
    public const float MAX_INWARD_ROT = -90;

    PantsWaistJoint? _NextJoint;
    float _sampleValue,
        _inwardRotSampleValue;
    Vector3 _startLocalPos;
    Quaternion _startLocalRot;

    /// <summary>Records the current pose as the rest pose.</summary>
    /// <param name="sampleValue">The joint's spline parameter.</param>
    /// <param name="inwardRotSampleValue">Its share of the roll, 0 to 1.</param>
    public void Init(float sampleValue, float inwardRotSampleValue, PantsWaistJoint? nextJoint)
    {
        _sampleValue = sampleValue;
        _inwardRotSampleValue = inwardRotSampleValue;
        _NextJoint = nextJoint;
        (_startLocalPos, _startLocalRot) = (Transform.LocalPosition, Transform.LocalRotation);
    }

    /// <param name="spline">In world space.</param>
    /// <param name="verticalPull">0 to 1.</param>
    /// <param name="influence">0 for the rest pose, 1 for the spline.</param>
    public void UpdateJoint(BezierSpline spline, float verticalPull, float influence)
    {
        var position = Vector3.Lerp(_startLocalPos, Transform.Parent!.PointToLocal(spline.GetPoint(_sampleValue)), influence);
        var rotation = _NextJoint is null
            ? _startLocalRot
            : Rotations.Look(_NextJoint.Transform.LocalPosition - position)
                * Rotations.Euler(0, 0, MAX_INWARD_ROT * verticalPull * _inwardRotSampleValue);
        Transform.SetLocalPose(position, Quaternion.Slerp(_startLocalRot, rotation, influence));
    }
}
