/// <summary>Counts the floors of a trip where everybody sees it.</summary>
internal abstract class FloorReadoutBase : Component
{
    const int NO_FLOOR = -100;

    protected Floor? _startingFloor, _destinationFloor;

    int _currentFloorNumber = NO_FLOOR;

    public static event Action<int> OnReadoutFloorChanged
    {
        add => Run.Get<State>().FloorChanged += value;
        remove => Run.Get<State>().FloorChanged -= value;
    }

    public int CurrentFloorNumber => _currentFloorNumber;

    /// <summary>A trip begins.</summary>
    public virtual void SetFloorInfo(Floor startingFloor, Floor destinationFloor) => (_startingFloor, _destinationFloor) = (startingFloor, destinationFloor);

    /// <returns>The floor that is nearest by now.</returns>
    public virtual int UpdateProgress(float percentProgress)
    {
        var (start, end) = (_startingFloor!.Data.FloorNumber, _destinationFloor!.Data.FloorNumber);
        var number = (int)MathF.Round(start + (end - start) * percentProgress, MidpointRounding.ToEven);
        UpdateReadout(percentProgress, number);
        return _currentFloorNumber = number;
    }

    /// <summary>No trip, or the end of one.</summary>
    public void SetCurrentFloor(Floor floor)
    {
        (_startingFloor, _destinationFloor) = (floor, floor);
        UpdateProgress(1);
    }

    protected abstract void UpdateReadout(float percentProgress, int readoutNumber);

    protected static void RaiseFloorChanged(int floorNumber) => Run.Get<State>().FloorChanged.Raise(floorNumber);

    sealed class State
    {
        public Action<int>? FloorChanged { get; set; }
    }
}
