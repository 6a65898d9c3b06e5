/// <summary>
/// Turns a floor to the orientation that a dial shows, when the cabin goes there after a push of the button. When the cabin leaves,
/// the floor turns back, unless its orientation says to stay.
/// </summary>
internal sealed class FloorRotatorButtonListener : PushButtonListenerBase
{
    internal required FloorData _FloorToRotateData;

    /// <summary>The dial's settle index.</summary>
    [Hears]
    internal required IntEventData _settleEventData;

    internal required IReadOnlyList<RotationSettings> _RotationSettings;

    FloorRotator? _FloorRotator;
    int _currentSettleIndex;
    bool _rotateFloor;

    /// <param name="index">A settle index of the dial. One that no setting lists changes nothing.</param>
    public void RotateFloor(int index)
    {
        if (_RotationSettings.FirstOrDefault(settings => settings._settleIndices.Contains(index)) is { } found)
            _FloorRotator?.Rotate(found._floorRotationIndex);
    }

    protected override void OnCreate() => _FloorRotator = FloorManager.GetFloor(_FloorToRotateData)?.Object.Get<FloorRotator>();

    protected override void OnEnable()
    {
        base.OnEnable();
        Hear(_settleEventData, OnDialSettled);
        Hear(Elevator.OnMoveStart, OnMoveStart);
    }

    protected override void OnButtonActivated() => _rotateFloor = true;

    protected override void OnButtonDeactivated() { }

    void OnDialSettled(int index) => _currentSettleIndex = index;

    void OnMoveStart(FloorData? fromFloor, FloorData toFloor)
    {
        if (toFloor == _FloorToRotateData && _rotateFloor)
        {
            _rotateFloor = false;
            RotateFloor(_currentSettleIndex);
        }
        else if (
            toFloor != _FloorToRotateData
            && fromFloor == _FloorToRotateData
            && _FloorRotator?.ShouldStayInCurrentOrientation() == false
        )
        {
            _FloorRotator.Rotate(0);
        }
    }

    /// <summary>The dial's settle indices that mean one orientation.</summary>
    internal sealed record RotationSettings(int[] _settleIndices, int _floorRotationIndex);
}
