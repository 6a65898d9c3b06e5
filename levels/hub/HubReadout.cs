/// <summary>Shows every trip on all boards of the building.</summary>
internal sealed class HubReadout : FloorReadoutBase
{
    internal required IReadOnlyList<FloorDisplay> Displays;

    /// <summary>
    /// Gives 1 for up, -1 for down and 0 for a trip to the same floor: from 2 to 0 it is -1. Both
    /// floors must be set before it is read.
    /// </summary>
    int Direction => Math.Sign(_destinationFloor!.Data.FloorNumber - _startingFloor!.Data.FloorNumber);

    /// <summary>The arrow lights up before anything moves.</summary>
    public override void SetFloorInfo(Floor startingFloor, Floor destinationFloor)
    {
        // The base call comes first because Show reads Direction, which needs both floors.
        base.SetFloorInfo(startingFloor, destinationFloor);
        Show(startingFloor.Data.FloorNumber);
    }

    protected override void UpdateReadout(float percentProgress, int readoutNumber)
    {
        // An unchanged number is not drawn again during a real trip; with direction 0 it still is.
        if (readoutNumber == CurrentFloorNumber && Direction != 0)
            return;

        if (readoutNumber != CurrentFloorNumber)
            TellOfChange(readoutNumber);

        Show(readoutNumber);
    }

    void Show(int number)
    {
        var floor = FloorManager.GetFloor(number)?.Data;
        foreach (var display in Displays)
            display.Show(number, floor, Direction);
    }
}
