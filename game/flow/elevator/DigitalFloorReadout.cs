/// <summary>Shows the floor's label or number as text.</summary>
internal sealed class DigitalFloorReadout : FloorReadoutBase
{
    internal required Text _TextMesh;

    protected override void UpdateReadout(float percentProgress, int readoutNumber)
    {
        if (readoutNumber == CurrentFloorNumber)
            return;

        RaiseFloorChanged(readoutNumber);
        // A number that has no floor in the scene, or whose floor has a null label, is shown as
        // plain digits.
        _TextMesh.Content = FloorManager.GetFloor(readoutNumber)?.Data.FloorLabel ?? $"{readoutNumber}";
    }
}
