/// <summary>A transform that rides on a <see cref="BendyLimb"/>'s curve and points at the next one.</summary>
internal sealed class BendyJoint : Component
{
    BendyJoint? _NextJoint;

    /// <summary>How much of its twist the joint takes from the next one, rather than from the shoulder.</summary>
    float _remappedCurveSampleValue;

    Vector3 _relativePositionCache;

    /// <summary>The curve parameter, 0 at the shoulder and 1 at the wrist.</summary>
    public float CurveSampleValue { get; private set; }

    public void Init(float curveSampleValue, BendyJoint? nextJoint)
    {
        CurveSampleValue = curveSampleValue;
        _NextJoint = nextJoint;
        _remappedCurveSampleValue = curveSampleValue * nextJoint?.CurveSampleValue ?? 0;
    }

    /// <summary>The next joint must have been updated first.</summary>
    public void UpdateJoint(BezierCurve curve, Vector3 startControlPointUp)
    {
        Transform.Position = curve.GetPoint(CurveSampleValue);
        if (_NextJoint?.Transform is { } next)
            Transform.LookAt(next.Position, Vector3.Lerp(startControlPointUp, next.Up, _remappedCurveSampleValue));
    }

    public void CacheRelativePosition(Vector3 shoulderPos) => _relativePositionCache = Transform.Position - shoulderPos;

    public void ApplyCachedPosition(Vector3 shoulderPos) => Transform.Position = shoulderPos + _relativePositionCache;
}
