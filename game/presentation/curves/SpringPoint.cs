/// <summary>A control point of a bent tube, which trails its home on a spring. Its transform must be a child of the tube's owner.</summary>
internal abstract class SpringPoint
{
    internal required Transform _Point;
    internal required HarmonicMotion.SpringSettings _springSettings;

    Transform _parent = null!;
    Vector3 _localHomePos,
        _currentPos,
        _currentVelocity;

    public Vector3 Position => _Point.Position;

    /// <summary>Makes the point's present place its home.</summary>
    public void Init(Transform parentTransform)
    {
        (_parent, _localHomePos) = (parentTransform, _Point.LocalPosition);
        OverwriteCurrentPosWithTransformValue();
    }

    public void InitSpringSettings()
    {
        if (!_springSettings.IsInitialized)
            _springSettings.Calculate();
    }

    public void ResetToHomePosition()
    {
        (_Point.LocalPosition, _currentVelocity) = (_localHomePos, Vector3.Zero);
        OverwriteCurrentPosWithTransformValue();
    }

    /// <summary>Keeps the spring from swinging after the owner has been teleported.</summary>
    public void OverwriteCurrentPosWithTransformValue() => _currentPos = _Point.Position;

    /// <summary>One step towards the home position, scaled.</summary>
    public void UpdateSpring(float homeMultiplier = 1) => StepTowards(_parent.PointToWorld(_localHomePos * homeMultiplier));

    protected void StepTowards(Vector3 target)
    {
        InitSpringSettings();
        HarmonicMotion.Calculate(ref _currentPos, ref _currentVelocity, target, _springSettings.MotionParams);
        _Point.Position = _currentPos;
    }
}
