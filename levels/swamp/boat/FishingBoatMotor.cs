/// <summary>The outboard motor, which turns with the boat and spins its propeller.</summary>
internal sealed class FishingBoatMotor : VXObjectBase
{
    const float MAX_MOTOR_TURN_ANGLE = 40; // degrees
    const float MAX_PROPELLER_TURN_SPEED = 1700; // degrees a second

    internal required Transform _Propeller;

    float _normalizedPower;
    /// <summary>
    /// The motor's rotations at either end of its turn, built in OnCreate before movement updates
    /// blend between them.
    /// </summary>
    Quaternion _minRot,
        _maxRot;

    public void SetNormalizedPower(float normalizedPower) => _normalizedPower = normalizedPower;

    public void UpdateValues(float normalizedMoveSpeed, float normalizedTurnAmt, float deltaTime)
    {
        SetNormalizedPower(Math.Clamp(normalizedMoveSpeed + normalizedTurnAmt, 0, 1));
        // The spin adds up from frame to frame: full power over 0.02 seconds turns the propeller
        // by 34 degrees.
        _Propeller.LocalRotation *= Rotations.AxisAngle(Vector3.UnitZ, MAX_PROPELLER_TURN_SPEED * _normalizedPower * deltaTime);
        // Turn 0 gives -40 degrees, 0.5 points straight and 0.75 gives 20.
        Transform.LocalRotation = Quaternion.Slerp(_minRot, _maxRot, normalizedTurnAmt);
    }

    protected override void OnCreate()
    {
        _minRot = Rotations.AxisAngle(Vector3.UnitY, -MAX_MOTOR_TURN_ANGLE);
        _maxRot = Rotations.AxisAngle(Vector3.UnitY, MAX_MOTOR_TURN_ANGLE);
    }

    protected override void OnEnable() => Hear(FishingBoat.OnMovementUpdated, UpdateValues);
}

/// <summary>The boat's wake, which grows with its speed.</summary>
internal sealed class FishingBoatParticles : Component
{
    internal required ParticleSystem _Particles;

    FloatRange _startSize;

    /// <summary>
    /// Scales the remembered range and not the current one, or the wake would shrink with each
    /// update and never recover from a stop.
    /// </summary>
    public void OnBoatMove(float normalizedSpeed, float normalizedTurnAmount, float deltaTime) =>
        _Particles.Size = new(_startSize.Min * normalizedSpeed, _startSize.Max * normalizedSpeed);

    protected override void OnCreate()
    {
        // Must be read before the call below, which sets the size to zero.
        _startSize = _Particles.Size;
        OnBoatMove(0, 0, 0);
    }

    protected override void OnEnable() => Hear(FishingBoat.OnMovementUpdated, OnBoatMove);
}
