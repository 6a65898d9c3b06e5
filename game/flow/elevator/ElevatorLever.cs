/// <summary>Sends the cabin one floor up or down, whichever way its lever is pulled.</summary>
internal sealed class ElevatorLever : Component
{
    internal required AnchoredLever _Lever;

    bool _isPulled;

    protected override void OnEnable() => _Lever.OnMove += OnLeverMove;

    protected override void OnDisable() => _Lever.OnMove -= OnLeverMove;

    /// <summary>Once for each pull, as soon as it is at its end. The next one begins near the middle: a cabin that sets out shakes its lever.</summary>
    void OnLeverMove(float amount, float normalized)
    {
        if (normalized is > 0.25f and < 0.75f)
        {
            _isPulled = false;
        }
        else if (!_isPulled && normalized is (<= 0 or >= 1) && _Lever.HasInteractor())
        {
            _isPulled = true;
            ElevatorManager.ActiveElevator?.MoveToNextFloor(normalized > 0 ? 1 : -1);
        }
    }
}

/// <summary>Winds the cabin up or down by hand: a whole turn for a floor.</summary>
internal sealed class ElevatorWinch : Component
{
    const float DEGREES_PER_FLOOR = 360;

    internal required AnchoredLever _Crank;

    float _accumulatedAngle, _lastAngle;

    protected override void OnEnable() => _Crank.OnMove += OnCrankMove;

    protected override void OnDisable() => _Crank.OnMove -= OnCrankMove;

    void OnCrankMove(float amount, float normalized)
    {
        _accumulatedAngle += Scalars.DeltaAngle(_lastAngle, amount);
        _lastAngle = amount;
        if (MathF.Abs(_accumulatedAngle) < DEGREES_PER_FLOOR)
            return;

        ElevatorManager.ActiveElevator?.MoveToNextFloor(Math.Sign(_accumulatedAngle));
        _accumulatedAngle = 0;
    }
}
