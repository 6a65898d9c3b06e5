/// <summary>The station's outer door. Its prop is saved, and reopens it after a load.</summary>
internal sealed class AirlockDoor : Component
{
    /// <summary>The door's two poses: forward is open.</summary>
    internal required TriggeredObjectBase _DoorTriggeredObject;

    /// <summary>On from the moment the door is to open until it has closed.</summary>
    internal required SpaceStationWarningLight _WarningLight;

    internal readonly Listeners _Listeners = new();
    internal readonly Delegates _Delegates = new();

    public static bool IsOpen
    {
        get => Run.Get<State>().IsOpen;
        private set => Run.Get<State>().IsOpen = value;
    }

    /// <summary>Runs on every change of <see cref="IsOpen"/>.</summary>
    public static VXCallback<bool> OnOpenStatusUpdated => Run.Get<State>().OpenStatusUpdated;

    public void Open()
    {
        SetOpen(true);
        _WarningLight.Activate();
        _DoorTriggeredObject.PlayForward();
    }

    public void Close()
    {
        SetOpen(false);
        _DoorTriggeredObject.PlayReverse();
    }

    // The status belongs to the run: a door left open in an earlier visit would never report that it opens.
    protected override void OnRegister() => IsOpen = false;

    protected override void OnEnable()
    {
        Hear(_DoorTriggeredObject.OnReverseComplete, OnClosed);
        Hear(_DoorTriggeredObject.OnStateUpdated, OnDoorStateUpdated);
        Hear(_Listeners.OnDoorOpen, Open);
        Hear(_Listeners.OnDoorClose, Close);
    }

    static void SetOpen(bool isOpen)
    {
        if (isOpen == IsOpen)
            return;

        IsOpen = isOpen;
        OnOpenStatusUpdated.Run(isOpen);
    }

    void OnClosed()
    {
        _WarningLight.Deactivate();
        _Delegates.OnDoorClosedComplete?.Invoke();
    }

    void OnDoorStateUpdated(int state)
    {
        if (state != (int)TriggeredObjectBase.State.Forward)
            return;

        SetOpen(true);
        _WarningLight.Activate();
    }

    internal sealed class Listeners
    {
        public BasicEventData? OnDoorOpen,
            OnDoorClose;
    }

    internal sealed class Delegates
    {
        public BasicEventData? OnDoorClosedComplete;
    }

    sealed class State
    {
        public bool IsOpen { get; set; }

        public VXCallback<bool> OpenStatusUpdated { get; } = new();
    }
}
