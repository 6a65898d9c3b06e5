/// <summary>Bobs up and down in the tar for as long as it is enabled, and sways if told to.</summary>
internal sealed class TarPitFloater : VXObjectBase
{
    internal float _startDelay; // seconds
    internal float _distance = 1; // metres
    internal float _speed = 1; // metres a second
    internal Ease _ease = Ease.InOutSine;
    internal bool _rotate;
    internal Vector3 _rotateAmount; // degrees about each axis, from one end to the other
    internal float _rotateSpeed = 1; // sways a second

    Quaternion _startRotation,
        _endRotation;
    Pose _rest;

    protected override void OnCreate() => _rest = new Pose(Transform.LocalPosition, Transform.LocalRotation);

    protected override void OnEnable() => StartRoutine(FloatRoutine());

    // Back to rest, or each further start would begin where the last one was cut short, and drift away.
    protected override void OnDisable()
    {
        StopRoutines();
        Tween.Kill(this);
        Transform.SetLocalPose(_rest.Position, _rest.Rotation);
    }

    IEnumerator FloatRoutine()
    {
        yield return VXYielders.WaitForSeconds(_startDelay);
        Tween
            .Position(Transform, Transform.Position + _distance * Vector3.UnitY, _speed)
            .SpeedBased()
            .Ease(_ease)
            .Loops(Tween.INFINITE, LoopKind.Yoyo)
            .Target(this);
        if (!_rotate)
            yield break;

        _startRotation = Transform.Rotation * Rotations.Euler(-0.5f * _rotateAmount);
        _endRotation = _startRotation * Rotations.Euler(_rotateAmount);
        SetSway(0);
        Tween.Value(0, 1, _rotateSpeed, SetSway).SpeedBased().Ease(_ease).Loops(Tween.INFINITE, LoopKind.Yoyo).Target(this);
    }

    void SetSway(float amount) => Transform.Rotation = Quaternion.Slerp(_startRotation, _endRotation, amount);
}
