/// <summary>Base class of displays that show the cabin's floor during a trip.</summary>
internal abstract class FloorReadoutBase : Component
{
    /// <summary>Passes the number of a floor.</summary>
    public sealed class DoorEvent : VXEvent<int>;

    const int NO_FLOOR = -100;

    protected Floor? _startingFloor,
        _destinationFloor;

    int _currentFloorNumber = NO_FLOOR;

    public static DoorEvent OnReadoutFloorChanged => Run.Get<State>().FloorChanged;

    public int CurrentFloorNumber => _currentFloorNumber;

    /// <summary>Called at the start of a trip.</summary>
    public virtual void SetFloorInfo(Floor startingFloor, Floor destinationFloor) =>
        (_startingFloor, _destinationFloor) = (startingFloor, destinationFloor);

    /// <returns>The number of the nearest floor.</returns>
    public virtual int UpdateProgress(float percentProgress)
    {
        var (start, end) = (_startingFloor!.Data.FloorNumber, _destinationFloor!.Data.FloorNumber);
        var number = (int)MathF.Round(start + (end - start) * percentProgress, MidpointRounding.ToEven);
        UpdateReadout(percentProgress, number);
        return _currentFloorNumber = number;
    }

    /// <summary>Shows the cabin at rest on a floor.</summary>
    public void SetCurrentFloor(Floor floor)
    {
        (_startingFloor, _destinationFloor) = (floor, floor);
        UpdateProgress(1);
    }

    protected abstract void UpdateReadout(float percentProgress, int readoutNumber);

    protected static void RaiseFloorChanged(int floorNumber) => Run.Get<State>().FloorChanged.Raise(floorNumber);

    sealed class State
    {
        public DoorEvent FloorChanged { get; } = new();
    }
}
