/// <summary>Sends the cabin one floor up or down, whichever way its lever is pulled.</summary>
internal sealed class ElevatorLever : Component
{
    internal required AnchoredLever _Lever;

    bool _isPulled;

    protected override void OnEnable() => _Lever.OnMove += OnLeverMove;

    protected override void OnDisable() => _Lever.OnMove -= OnLeverMove;

    /// <summary>Fires once per pull, at the lever's limit. Re-arms only near the middle, because a departing cabin shakes the lever.</summary>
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

/// <summary>Moves the cabin up or down by hand crank: one full turn per floor.</summary>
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
