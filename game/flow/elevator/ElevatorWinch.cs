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
        // Turning back subtracts, so only the net rotation counts.
        _accumulatedAngle += Scalars.DeltaAngle(_lastAngle, amount);
        _lastAngle = amount;
        if (MathF.Abs(_accumulatedAngle) < DEGREES_PER_FLOOR)
            return;

        ElevatorManager.ActiveElevator?.MoveToNextFloor(Math.Sign(_accumulatedAngle));
        // Overshoot is dropped: steps of 50 reach 400 at the eighth, move one floor and leave 0,
        // not 40. _lastAngle stays, so the next step is measured from the crank's present angle.
        _accumulatedAngle = 0;
    }
}
