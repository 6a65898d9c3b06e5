/// <summary>A pat of butter on the back of the hand. It slides downhill within a circle, and turns as it goes.</summary>
internal sealed class WaffleHandSkinBehavior : HandSkinBehaviorBase
{
    /// <summary>Its place is the middle of the circle, and its up axis points out of the waffle.</summary>
    internal required Transform _ButterRoot;

    /// <summary>The visible butter. It is first placed when the skin is worn.</summary>
    internal required Template _ButterTemplate;

    internal required HarmonicMotion.SpringSettings _springSettings;

    internal float _moveRadius; // metres
    internal float _maxMoveSpeed = 1;

    /// <summary>Degrees a tick, at a speed of one metre a second.</summary>
    internal float _maxRotSpeed = 1;

    Transform? _ButterArt;
    Vector3 _butterStartLocalPos,
        _butterTarget,
        _currentPos,
        _currentVelocity;
    float _lastSpeed;

    public override void Activate()
    {
        _ButterArt ??= _ButterTemplate.Instantiate(_ButterRoot).Transform;
        _springSettings.Calculate();
        _ButterRoot.LocalPosition = _butterTarget = _currentPos = _butterStartLocalPos;
        (_currentVelocity, _lastSpeed) = (Vector3.Zero, 0);
        _ButterRoot.Object.ActiveSelf = true;
        base.Activate();
    }

    public override void Deactivate()
    {
        base.Deactivate();
        _ButterRoot.Object.ActiveSelf = false;
    }

    protected override void OnCreate()
    {
        _butterStartLocalPos = _ButterRoot.LocalPosition;
        _ButterRoot.Object.ActiveSelf = false;
    }

    protected override IEnumerator BehaviorRoutine()
    {
        while (true)
        {
            Slide(Time.Delta * _maxMoveSpeed);
            yield return null;
        }
    }

    void Slide(float step)
    {
        var slope = Vectors.ProjectOnPlane(-Vector3.UnitY, _ButterRoot.Up);
        var downhill = _ButterRoot.Parent!.DirectionToLocal(slope).Normalized();
        var goal = _butterTarget + downhill * (step * slope.Length());
        if (Vector3.Distance(goal, _butterStartLocalPos) > _moveRadius)
            goal = _butterStartLocalPos + downhill * _moveRadius;

        _butterTarget = Vector3.Lerp(_butterTarget, goal, step);
        HarmonicMotion.Calculate(ref _currentPos, ref _currentVelocity, _butterTarget, _springSettings.MotionParams);
        _ButterRoot.LocalPosition = _currentPos;

        var right = Vector3.Transform(Vector3.UnitX, _ButterRoot.LocalRotation);
        _lastSpeed = float.Lerp(_lastSpeed, float.CopySign(_currentVelocity.Length(), Vector3.Dot(_currentVelocity, right)), step);
        _ButterArt!.LocalRotation = Quaternion.Normalize(_ButterArt.LocalRotation * Rotations.Euler(0, _lastSpeed * _maxRotSpeed, 0));
    }
}
