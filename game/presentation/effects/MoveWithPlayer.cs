/// <summary>
/// Keeps its object at a fixed offset from the player's head while the cabin is on a floor, so that it seems very far away. From other
/// floors it can't be seen, however large it is.
/// </summary>
internal sealed class MoveWithPlayer : VXObjectBase
{
    internal required FloorData _ActiveFloorData;

    Floor? _ActiveFloor;
    Vector3 _homePos,
        _offset;
    bool _isPlayerOnFloor;

    static Vector3 HeadPosition => Player.instance!.Head.Transform.Position;

    public void SetPlayerOnFloor(bool isPlayerOnFloor)
    {
        if (isPlayerOnFloor == _isPlayerOnFloor)
            return;

        _isPlayerOnFloor = isPlayerOnFloor;
        Show(isPlayerOnFloor);
        if (isPlayerOnFloor)
            _offset = Transform.Position - HeadPosition;
        else
            Transform.Position = _homePos;
    }

    public void OnPlayerArriveOnFloor() => SetPlayerOnFloor(true);

    public void OnPlayerLeaveFloor() => SetPlayerOnFloor(false);

    protected override void OnCreate()
    {
        (_ActiveFloor, _homePos) = (FloorManager.GetFloor(_ActiveFloorData), Transform.Position);
        Show(false);
    }

    protected override void OnEnable()
    {
        Hear(_ActiveFloor?.OnElevatorArrived, OnPlayerArriveOnFloor);
        Hear(_ActiveFloor?.OnElevatorDeparted, OnPlayerLeaveFloor);
        SetPlayerOnFloor(ElevatorManager.IsAt(_ActiveFloor));
    }

    protected override void OnLate()
    {
        if (_isPlayerOnFloor)
            Transform.Position = HeadPosition + _offset;
    }

    void Show(bool on)
    {
        foreach (var renderer in Object.GetAllInChildren<Renderer>())
            renderer.Enabled = on;
    }
}
