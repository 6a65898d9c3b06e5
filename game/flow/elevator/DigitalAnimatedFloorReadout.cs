/// <summary>Shows the floor with a marker that moves along a drawing of the building and flashes on arrival.</summary>
internal sealed class DigitalAnimatedFloorReadout : FloorReadoutBase
{
    const float MIN_PROGRESS_STEP = 0.05f; // fraction of the trip
    const int FLASH_COUNT = 3;
    const float FLASH_TIME = 0.25f; // seconds

    internal required Image _readoutSprite;

    /// <summary>The marker's Y position for each floor, lowest floor first.</summary>
    internal required float[] _positions;

    /// <summary>
    /// The two heights are the ends of the current trip; the progress is that of the last redraw,
    /// not of the last update.
    /// </summary>
    float _startPos,
        _targetPos,
        _lastProgress;
    int _floorNumberOffset;
    Color _defaultColor;

    /// <summary>Not cleared when the routine ends, so that the marker flashes only once per trip.</summary>
    Routine? _flashRoutine;

    public override void SetFloorInfo(Floor startingFloor, Floor destinationFloor)
    {
        base.SetFloorInfo(startingFloor, destinationFloor);
        _startPos = GetPosition(startingFloor);
        _targetPos = GetPosition(destinationFloor);
        _lastProgress = 0;
        SetHeight(_startPos);
        // A redirected trip can get here in the middle of a flash, while the marker is
        // transparent, so the colour is restored after the routine stops.
        _flashRoutine?.Stop();
        _flashRoutine = null;
        _readoutSprite.Color = _defaultColor;
    }

    protected override void OnCreate() => _defaultColor = _readoutSprite.Color;

    /// <summary>
    /// Makes the lowest floor index 0 in the positions: if it is number 2, floor 4 has index 2.
    /// </summary>
    protected override void OnStart() => _floorNumberOffset = FloorManager.GetLowestFloor()?.Data.FloorNumber ?? 0;

    protected override void UpdateReadout(float percentProgress, int readoutNumber)
    {
        // Moves the marker in steps: after a redraw at 0.06, progress 0.10 is skipped and 0.12 is
        // drawn.
        if (percentProgress - _lastProgress > MIN_PROGRESS_STEP)
        {
            _lastProgress = percentProgress;
            SetHeight(float.Lerp(_startPos, _targetPos, percentProgress));
        }

        // The exact comparison relies on Elevator.Ride finishing with a literal 1. The last step
        // may have stopped short, so the height is set outright.
        if (percentProgress == 1)
        {
            SetHeight(GetPosition(_destinationFloor!));
            _flashRoutine ??= StartRoutine(Flash());
        }

        if (readoutNumber != CurrentFloorNumber)
            RaiseFloorChanged(readoutNumber);
    }

    float GetPosition(Floor floor)
    {
        var index = floor.Data.FloorNumber - _floorNumberOffset;
        if (index >= 0 && index < _positions.Length)
            return _positions[index];

        // A floor without a position is logged and gets height 0, the middle of the shaft that
        // CabinBuilder draws.
        Log.Info("Invalid floor position config on animated floor readout.", this);
        return 0;
    }

    void SetHeight(float height) => _readoutSprite.Position = _readoutSprite.Position with { Y = height };

    IEnumerator Flash()
    {
        // Each round lasts 0.5 seconds and ends in the default colour, so three take 1.5 seconds.
        for (var i = 0; i < FLASH_COUNT; i++)
        {
            yield return VXYielders.WaitForSeconds(FLASH_TIME);
            _readoutSprite.Color = Color.WHITE.WithAlpha(0);
            yield return VXYielders.WaitForSeconds(FLASH_TIME);
            _readoutSprite.Color = _defaultColor;
        }
    }
}
