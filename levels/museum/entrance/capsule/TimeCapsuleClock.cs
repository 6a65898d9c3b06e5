/// <summary>The capsule's clock. Its hand takes a year for a turn.</summary>
internal sealed class TimeCapsuleClock : VXObjectBase
{
    const float SLOW_SPEED = 1; // degrees a second
    const float FAST_SPEED = 30; // degrees a second
    const float FULL_TURN = 360;

    /// <summary>Turns about its up axis.</summary>
    internal required Transform _ClockHand;

    float _currentSpeed,
        _currentMoveAmount;

    public VXCallback OnRevolutionComplete { get; } = new();

    public void SetSpeed(bool isFast) => _currentSpeed = isFast ? FAST_SPEED : SLOW_SPEED;

    public void IncrementMoveAmount(float amount) => SetCurrentMoveAmount(_currentMoveAmount + amount);

    /// <param name="moveAmount">Degrees. A full turn begins anew.</param>
    public void SetCurrentMoveAmount(float moveAmount)
    {
        var wrapped = moveAmount - FULL_TURN * MathF.Floor(moveAmount / FULL_TURN);
        if (wrapped < _currentMoveAmount)
            OnRevolutionComplete.Run();

        _currentMoveAmount = wrapped;
    }

    protected override void OnCreate() => SetSpeed(isFast: false);

    protected override void OnEnable() => SubscribeToUpdate(true);

    protected override void OnDisable() => SubscribeToUpdate(false);

    protected override void OnUpdate()
    {
        var step = _currentSpeed * Time.Delta;
        IncrementMoveAmount(step);
        _ClockHand.LocalRotation *= Rotations.Euler(0, step, 0);
    }
}
