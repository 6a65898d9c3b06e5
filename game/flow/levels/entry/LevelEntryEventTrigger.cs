/// <summary>Chooses a level without a scanner: once unlocked, for as long as the player is on the adjacent teleport point.</summary>
internal sealed class LevelEntryEventTrigger : Component
{
    /// <summary>The teleport point in front of the entrance.</summary>
    internal VXTeleportPointData? _AdjacentPoint;

    internal required LevelData _LevelData;
    internal readonly Delegates _Delegates = new();
    internal readonly Listeners _Listeners = new();

    VXTeleportPoint? _point;
    bool _elevatorUnlocked;

    public bool IsEntryPointAvailable() => _elevatorUnlocked;

    protected override void OnCreate() => _point = VXTeleportManager.GetPoint(_AdjacentPoint);

    protected override void OnEnable()
    {
        Hear(_point?.OnPointEntered, ChooseLevel);
        Hear(_point?.OnPointExited, ClearLevel);
        Hear(_Listeners.OnUnlockElevator, Unlock);
        Hear(_Listeners.OnLockElevator, Lock);
    }

    void Unlock()
    {
        _elevatorUnlocked = true;
        ChooseLevel();
    }

    void Lock() => _elevatorUnlocked = false;

    void ChooseLevel()
    {
        if (_elevatorUnlocked)
            _Delegates.OnLevelChosen?.Invoke(_LevelData);
    }

    void ClearLevel()
    {
        if (_elevatorUnlocked)
            _Delegates.OnLevelChosen?.Invoke(null);
    }

    internal sealed class Delegates
    {
        public LevelDataEventData? OnLevelChosen;
    }

    internal sealed class Listeners
    {
        public BasicEventData? OnUnlockElevator,
            OnLockElevator;
    }
}
