/// <summary>Shows the cabin's progress on all floor displays and on the cabin's floor buttons.</summary>
internal sealed class CabinReadout : FloorReadoutBase
{
    static readonly Color _lit = Color.Hex("#FFC247");

    internal required IReadOnlyList<FloorDisplay> Displays;

    /// <summary>The floor buttons' labels, lowest floor first. The current floor's label lights up.</summary>
    internal readonly List<Text> ButtonLabels = [];

    Color[] _baseColors = [];

    int Direction => Math.Sign(_destinationFloor!.Data.FloorNumber - _startingFloor!.Data.FloorNumber);

    /// <summary>Also updates the displays, so that the arrow lights up before the cabin moves.</summary>
    public override void SetFloorInfo(Floor startingFloor, Floor destinationFloor)
    {
        base.SetFloorInfo(startingFloor, destinationFloor);
        Show(startingFloor.Data.FloorNumber);
    }

    protected override void OnCreate() => _baseColors = [.. ButtonLabels.Select(static number => number.TextColor)];

    protected override void UpdateReadout(float percentProgress, int readoutNumber)
    {
        if (readoutNumber == CurrentFloorNumber && Direction != 0)
            return;

        if (readoutNumber != CurrentFloorNumber)
            RaiseFloorChanged(readoutNumber);

        Show(readoutNumber);
    }

    void Show(int number)
    {
        var floor = FloorManager.GetFloor(number)?.Data;
        foreach (var display in Displays)
            display.Show(number, floor, Direction);

        for (var i = 0; i < ButtonLabels.Count; i++)
            ButtonLabels[i].TextColor = i == number ? _lit : _baseColors[i];
    }
}
