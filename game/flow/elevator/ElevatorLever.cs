/// <summary>Sends the cabin one floor up or down, whichever way its lever is pulled.</summary>
internal sealed class ElevatorLever : Component
{
    internal required AnchoredLever _Lever;

    bool _isPulled;

    protected override void OnEnable() => _Lever.OnMove += OnLeverMove;

    protected override void OnDisable() => _Lever.OnMove -= OnLeverMove;

    /// <summary>Once for each pull, as soon as it is at its end.</summary>
    void OnLeverMove(float amount, float normalized)
    {
        var wasPulled = _isPulled;
        _isPulled = normalized is <= 0 or >= 1;
        if (_isPulled && !wasPulled && _Lever.HasInteractor())
            Go(normalized > 0 ? 1 : -1);
    }

    void Go(int direction)
    {
        if (ElevatorManager.ActiveElevator is { IsMoving: false, CurrentFloor: { } floor } elevator && FloorManager.GetNextFloor(floor, direction) is { } next)
            elevator.MoveToFloor(next.Data, instantly: false);
    }
}
