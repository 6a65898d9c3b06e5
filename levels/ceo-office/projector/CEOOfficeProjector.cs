using static CEOOfficeProjectorSlidesData;

/// <summary>
/// The slide projector in the CEO's desk. It runs while it is switched on and every socket holds a battery, and what is in its drum
/// decides on the slide.
/// </summary>
internal sealed class CEOOfficeProjector : StateMachine
{
    internal required ItemData _CartridgeData;
    internal required ItemAttachPoint _CartridgeAttachPoint;
    internal required ItemAttachPoint[] _BatteryAttachPoints;
    internal required CEOOfficeProjectorSlidesData _SlidesData;
    internal readonly Listeners _Listeners = new();

    CEOProjectorCartridge? _Cartridge;
    bool _hasCartridge;
    int _batteryAttachPointsCount,
        _attachedBatteriesCount;

    public enum State
    {
        NoPower = 0,
        Powered = 1,
    }

    public VXCallback<bool> OnActivationUpdated { get; } = new();

    /// <summary>Raised whenever the state is set, even to the same one.</summary>
    public VXCallback<bool> OnPowerUpdated { get; } = new();

    public VXCallback<int> OnSlideUpdated { get; } = new();

    /// <summary>Whether the projector is switched on, which it is while it stands on the desk.</summary>
    public new bool IsActive { get; private set; }

    public bool IsPowered => (State)CurrentStateIndex == State.Powered;

    /// <summary>-1 until the first slide is chosen.</summary>
    public int CurrentSlideIndex { get; private set; } = -1;

    public override void SetState(int stateIndex)
    {
        base.SetState(stateIndex);
        if (IsPowered)
            EvaluateSlide();

        OnPowerUpdated.Run(IsPowered);
    }

    public void SetActive(bool active)
    {
        if (IsActive == active)
            return;

        IsActive = active;
        SetSocketsBusy(!active);
        OnActivationUpdated.Run(active);
        EvaluatePower();
    }

    public void SetCurrentSlideIndex(int index)
    {
        if (CurrentSlideIndex == index)
            return;

        CurrentSlideIndex = index;
        OnSlideUpdated.Run(index);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        _Cartridge = ItemManager.GetComponentOnItem<CEOProjectorCartridge>(_CartridgeData);
        _batteryAttachPointsCount = _BatteryAttachPoints.Length;
        SetSocketsBusy(true);
    }

    protected override void OnEnable()
    {
        Hear(_Listeners.OnProjectorButtonPushed, ToggleActive);
        Hear(_Listeners.OnPlayerAtDeskUpdated, OnPlayerAtDeskUpdated);
        Hear(_Listeners.OnEndingScenarioComplete, Deactivate);
        Hear(_Listeners.LockDownForEnding, LockDown);
        Hear(_CartridgeAttachPoint.OnItemAttached, OnCartridgeAttached);
        Hear(_CartridgeAttachPoint.OnItemDetached, OnCartridgeDetached);
        foreach (var socket in _BatteryAttachPoints)
        {
            Hear(socket.OnItemAttached, OnBatteryAttached);
            Hear(socket.OnItemDetached, OnBatteryDetached);
        }
    }

    protected override void SetType() => StateMachineType = Type.Generic;

    // ---- the switch

    void ToggleActive() => SetActive(!IsActive);

    void Deactivate() => SetActive(false);

    void OnPlayerAtDeskUpdated(bool isAtDesk)
    {
        if (!isAtDesk)
            SetActive(false);
    }

    /// <summary>Nothing goes into a projector that is sunk in the closed desk, or out of it.</summary>
    void SetSocketsBusy(bool areBusy)
    {
        _CartridgeAttachPoint.SetBusy(areBusy);
        foreach (var socket in _BatteryAttachPoints)
            socket.SetBusy(areBusy);
    }

    void LockDown()
    {
        _CartridgeAttachPoint.SetAttachedObjectsSelectable(false);
        foreach (var socket in _BatteryAttachPoints)
            socket.SetAttachedObjectsSelectable(false);
    }

    // ---- power

    void OnBatteryAttached(AttachableItem battery) => SetAttachedBatteriesCount(_attachedBatteriesCount + 1);

    void OnBatteryDetached(AttachableItem battery) => SetAttachedBatteriesCount(_attachedBatteriesCount - 1);

    void SetAttachedBatteriesCount(int count)
    {
        _attachedBatteriesCount = Math.Max(0, count);
        EvaluatePower();
    }

    void EvaluatePower()
    {
        var hasPower = IsActive && _attachedBatteriesCount == _batteryAttachPointsCount;
        SetState((int)(hasPower ? State.Powered : State.NoPower));
    }

    // ---- slides

    void OnCartridgeAttached(AttachableItem cartridge) => SetHasCartridge(true);

    void OnCartridgeDetached(AttachableItem cartridge) => SetHasCartridge(false);

    void SetHasCartridge(bool hasCartridge)
    {
        if (_hasCartridge == hasCartridge)
            return;

        _hasCartridge = hasCartridge;
        EvaluateSlide();
    }

    void EvaluateSlide() =>
        SetCurrentSlideIndex(
            !_hasCartridge ? _SlidesData.GetFirstSlideIndexOfType(SlideType.Blank)
            : _Cartridge is { HasPopcorn: true } ? _SlidesData.GetFirstSlideIndexOfType(SlideType.Popcorn)
            : _SlidesData.GetRandomSlideIndexOfType(SlideType.Presentation)
        );

    internal sealed class Listeners
    {
        public BasicEventData? OnProjectorButtonPushed,
            OnEndingScenarioComplete;

        /// <summary>Nothing can be taken out of the projector any more.</summary>
        public BasicEventData? LockDownForEnding;

        /// <summary>Leaving the desk switches the projector off.</summary>
        public BoolEventData? OnPlayerAtDeskUpdated;
    }
}
