/// <summary>
/// The lock of the station's airlock: it wants a medal, and power. Pushed home with both, its slider unlocks the door. It counts as
/// unlocked for good only once the astronaut is inside.
/// </summary>
internal sealed class AirlockInterface : StateMachine, IPowerable
{
    // Settle locations of the slider.
    const int HOME = 0,
        FAR_END = 1;

    internal required AnchoredInteractiveObject _ActivationSlider;
    internal required ItemAttachPoint _MedalAttachPoint;
    internal required ItemData _MedalItemData;
    internal required CharacterData _AstronautData;
    internal readonly Delegates _Delegates = new();

    BeeMedal? _Medal;
    AstronautCharacter? _Astronaut;
    /// <summary>
    /// Set by the attach point's event and not cleared in this class, so once the medal is in, only
    /// missing power can still refuse the slider.
    /// </summary>
    bool _isMedalAttached;

    public enum State
    {
        AirlockLocked = 0,
        AirlockUnlocked = 1,
    }

    /// <summary>
    /// Read only at the moment the slider settles at the far end. Power that arrives later unlocks
    /// nothing until the slider is pushed again.
    /// </summary>
    public bool IsPowered { get; set; }

    public VXCallback? OnInteractionStart { get; set; } = new();

    public VXCallback? OnInteractionEnd { get; set; } = new();

    public void SetPowered(bool powered) => IsPowered = powered;

    public override void LoadIntoState(int stateIndex)
    {
        base.LoadIntoState(stateIndex);
        // Or its own start, which is yet to come, would send it home.
        _ActivationSlider.LoadedFromSave = true;
        MoveSliderForState(instantly: false);
    }

    public override void OverrideInitialState(int stateIndex)
    {
        base.OverrideInitialState(stateIndex);
        MoveSliderForState(instantly: true);
    }

    protected override void SetType() => StateMachineType = Type.Generic;

    protected override void OnCreate()
    {
        base.OnCreate();
        // Both lookups must be done before OnEnable subscribes: without an astronaut, Hear gets
        // null in place of his event.
        _Medal = ItemManager.GetComponentOnItem<BeeMedal>(_MedalItemData);
        _Astronaut = CharacterManager.GetCharacter<AstronautCharacter>(_AstronautData);
    }

    protected override void OnEnable()
    {
        Hear(_ActivationSlider.OnMove, OnSliderMoved);
        Hear(_ActivationSlider.OnSettle, OnSliderSettled);
        Hear(_ActivationSlider.OnSelectByInteractor, OnSliderGrabbed);
        Hear(_ActivationSlider.OnDeselectByInteractor, OnSliderReleased);
        Hear(_MedalAttachPoint.OnFinalItemAttached, OnMedalAttached);
        Hear(_Astronaut?.OnStateUpdated, OnAstronautStateUpdated);
    }

    void MoveSliderForState(bool instantly)
    {
        var isUnlocked = CurrentStateIndex == (int)State.AirlockUnlocked;
        _ActivationSlider.SettleIntoLockLocation(isUnlocked ? FAR_END : HOME, instantly, speedMultiplier: 1);
        // Unlocked, the slider can't be grabbed; locked and instant, it can. Locked but not
        // instant, as after a load, leaves the setting as it was.
        if (isUnlocked || instantly)
            _ActivationSlider.SetCanBeSelected(!isUnlocked);
    }

    void OnMedalAttached(AttachableItem medal) => _isMedalAttached = true;

    void OnSliderMoved(float amount, float normalizedAmount)
    {
        if (_isMedalAttached)
            _Medal?.SetGlowAmount(normalizedAmount);
    }

    void OnSliderGrabbed(VXInteractiveObjectBase slider, VXInteractorBase hand) => OnInteractionStart?.Run();

    void OnSliderReleased(VXInteractiveObjectBase slider, VXInteractorBase hand) => OnInteractionEnd?.Run();

    void OnSliderSettled(int location)
    {
        // Sending the slider back ends in another settle, at HOME, which stops here. So does the
        // settle at the far end that follows from a state already unlocked.
        if (location != FAR_END || CurrentStateIndex == (int)State.AirlockUnlocked)
            return;

        if (!_isMedalAttached || !IsPowered)
        {
            _Delegates.OnRefused?.Invoke();
            _ActivationSlider.SettleIntoLockLocation(HOME, instantly: false, speedMultiplier: 1);
            return;
        }

        _Delegates.OnAirlockUnlocked?.Invoke();
        // The state is still AirlockLocked here, so the guard above would let a second push raise
        // the event again. Blocking the grab prevents that.
        _ActivationSlider.SetCanBeSelected(false);
    }

    void OnAstronautStateUpdated(int state)
    {
        // Any state but InSpace counts as being inside. Until then a save holds AirlockLocked, and
        // loading it sends the slider home.
        if (state != (int)AstronautCharacter.State.InSpace)
            SetState((int)State.AirlockUnlocked);
    }

    internal sealed class Delegates
    {
        public BasicEventData? OnAirlockUnlocked;

        /// <summary>The slider was pushed home in vain.</summary>
        public BasicEventData? OnRefused;
    }
}
