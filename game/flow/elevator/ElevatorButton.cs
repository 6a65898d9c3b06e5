/// <summary>Sends the cabin to a floor, and stays lit until it arrives.</summary>
internal sealed class ElevatorButton : PushButton
{
    public sealed class ElevatorButtonEvent : VXEvent<FloorData>;

    const float ACTIVATION_COOLDOWN = 0.5f; // seconds

    internal required FloorData _FloorData;
    internal required Text _NumberLabel;
    internal required Renderer _ButtonRenderer;
    internal Color _LitColor;

    Floor? _Floor;
    bool _canBeActivated = true;

    /// <summary>Raised when any elevator button is pressed, with that button's floor.</summary>
    public static ElevatorButtonEvent OnButtonSelected => Run.Get<State>().Selected;

    public override bool Activate(VXInteractorBase? interactor, bool sendActivationEvent)
    {
        // The cabin can't be called back, so a hand that reaches in from outside must not send it away.
        var isFromOutside =
            interactor is not null
            && VXTeleportManager.GetCurrentPoint() is { } point
            && point != ElevatorManager.ActiveElevator?.TeleportPoint;
        if (isFromOutside || !_canBeActivated || !base.Activate(interactor, sendActivationEvent))
            return false;

        _canBeActivated = false;
        CallLater(SetCanBeActivatedTrue, ACTIVATION_COOLDOWN);
        Run.Get<State>().Selected.Raise(_FloorData);
        ElevatorManager.ActiveElevator?.MoveToFloor(_FloorData, instantly: false);
        SetLit(true);
        return true;
    }

    public void SetCanBeActivated(bool value) => _canBeActivated = value;

    public void SetCanBeActivatedTrue() => SetCanBeActivated(true);

    protected override void OnCreate()
    {
        base.OnCreate();
        _Floor = FloorManager.GetFloor(_FloorData);
        _NumberLabel.Content = _FloorData.FloorLabel;
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Hear(_Floor?.OnElevatorArrived, Release);
        Hear(Elevator.OnTravelCanceled, Release);
        Hear(OnButtonSelected, ReleaseIfOtherFloor);
    }

    void ReleaseIfOtherFloor(FloorData floorData)
    {
        if (floorData != _FloorData)
            Release();
    }

    void Release()
    {
        if (!_activated)
            return;

        SetLit(false);
        Deactivate();
    }

    // An opaque black would paint the ring black; a transparent one gives it its own colour back.
    void SetLit(bool isLit) =>
        _ButtonRenderer.SetInstancedProperty(ShaderProps.EMISSION_COLOR, isLit ? _LitColor : Color.BLACK.WithAlpha(0));

    sealed class State
    {
        public ElevatorButtonEvent Selected { get; } = new();
    }
}
