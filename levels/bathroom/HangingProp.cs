/// <summary>
/// A thing that hangs from its origin. After each turn of the room it falls to where down is now, and swings until it rests.
/// </summary>
internal sealed class HangingProp : Component
{
    const float DAMPING = 0.7f; // share of the speed lost a second
    const float TOLERANCE = 0.2f; // degrees, and degrees a second
    const float PUSH_SWING = 34; // degrees, whatever its length
    const float MAX_SWING = 70; // degrees: more would strike through what it hangs on

    internal required FloorRotator _Rotator;

    /// <summary>Metres. A short pendulum swings faster.</summary>
    internal float _length = 0.5f;

    /// <summary>Level, and the line of sight of a player who pushes it: a swing towards them would hardly be seen.</summary>
    internal Vector3 _pushAxis = Vector3.UnitZ;

    // In degrees about the axis, away from straight down. A turn of the room swings it about the room's own axis.
    float _angle,
        _speed;
    Vector3 _axis = Vector3.UnitZ;
    Quaternion _hanging;

    /// <summary>Sets it swinging, as a hand would.</summary>
    public void Push()
    {
        if (_angle == 0 && _speed == 0)
            _axis = _pushAxis;

        _speed += PUSH_SWING * MathF.Sqrt(Space.Gravity.Length() / _length);
    }

    // As modelled, it hangs while its deck is down.
    protected override void OnCreate() => _hanging = Transform.LocalRotation;

    protected override void OnEnable()
    {
        Hear(_Rotator.OnFloorRotateComplete, OnRotated);
        Swing();
    }

    protected override void OnTick()
    {
        if (_angle == 0 && _speed == 0)
            return;

        var pull = Space.Gravity.Length() / _length * MathF.Sin(float.DegreesToRadians(_angle));
        _speed -= (float.RadiansToDegrees(pull) + DAMPING * _speed) * Time.Delta;
        _angle += _speed * Time.Delta;
        if (MathF.Abs(_angle) < TOLERANCE && MathF.Abs(_speed) < TOLERANCE)
            _angle = _speed = 0;

        Swing();
    }

    void OnRotated(FloorRotator.RotationSettings from, FloorRotator.RotationSettings to)
    {
        _angle = Math.Clamp(Scalars.DeltaAngle(from.RotationAmount, to.RotationAmount), -MAX_SWING, MAX_SWING);
        _speed = 0;
        _axis = Vector3.UnitZ;
        Swing();
    }

    void Swing() => Transform.Rotation = Rotations.AxisAngle(_axis, _angle) * _hanging;
}
