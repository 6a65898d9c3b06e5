/// <summary>
/// The lift's console: two levers and a button for honey. It works while a charged battery is in its slot and the player stands at it.
/// </summary>
internal sealed class MechanicalScaffoldingControlPanel : Component
{
    const float DEACTIVATE_HONEY_BUTTON_DELAY = 0.25f; // seconds

    const float OVERDRIVE_FLASH_TIME = 0.1f; // seconds
    /// <summary>
    /// One swing of the warning blink takes 0.2 seconds, so the 3 seconds of a warning hold about
    /// 15 swings between dark and red.
    /// </summary>
    const float WARNING_FLASH_TIME = 0.2f; // seconds
    const float WARNING_TIME = 3; // seconds

    // Of the click that begins or ends the flashing. With one as loud at each flash, the console would sound like a clock.
    const float FLASH_VOLUME = 0.05f;

    [SoundName]
    const string LIGHT_ON_SOUND = "BeeConsole_Light_On",
        LIGHT_OFF_SOUND = "BeeConsole_Light_Off";

    static readonly Color _unpoweredColor = new(1, 0, 0),
        _poweredColor = new(0, 1, 0),
        _off = new(0, 0, 0);

    internal required ItemAttachPoint _BatteryAttachPoint;
    internal required ItemData _SpaceStationBatteryData,
        _BeeBatteryData;
    internal required PushButtonAdvanced _HoneyButton;

    /// <summary>The levers.</summary>
    internal required AnchoredInteractiveObject[] _Controls;

    internal required VXTeleportPointData _ControlPanelTPData;

    /// <summary>The indicator light.</summary>
    internal required Renderer _Renderer;

    internal readonly Delegates _Delegates = new();
    internal readonly Listeners _Listeners = new();

    VXTeleportPoint _ControlPanelTP = null!;
    Battery? _attachedBattery;
    /// <summary>
    /// The colour shown last, also in the middle of a blink. The fade to dark starts from it, so
    /// the light doesn't jump.
    /// </summary>
    Color _lightColor;
    /// <summary>
    /// _isWarning is true from the start of a low power warning until QuitFlashingLowPowerLight,
    /// and keeps a second one from starting.
    /// </summary>
    bool _isPlayerAtControls,
        _isWarning;

    public static bool IsPowered => Shared.IsPowered;

    public static VXCallback<bool> OnPoweredUpdated => Shared.PoweredUpdated;

    /// <summary>Runs with the battery in the slot, or null: when it comes or goes, and when its charge changes there.</summary>
    public static VXCallback<Battery?> OnBatteryAttachmentUpdated => Shared.BatteryAttachmentUpdated;

    /// <summary>
    /// Kept by the run and not by this component, so the static members work without a reference to
    /// the panel.
    /// </summary>
    static State Shared => Run.Get<State>();

    bool IsInOverdrive => _attachedBattery?.Item.Data == _SpaceStationBatteryData && _attachedBattery.IsInState(Battery.State.Full);

    // ---- power

    public void EvaluatePoweredState() => SetIsPowered(_isPlayerAtControls && _attachedBattery?.IsInState(Battery.State.Empty) == false);

    /// <summary>
    /// Acts on changes alone. The shared value is written before the callback runs, so listeners
    /// that read IsPowered, as the lift's MaxSpeed does, get the new one.
    /// </summary>
    public void SetIsPowered(bool value)
    {
        if (value == IsPowered)
            return;

        Shared.IsPowered = value;
        StopFlashing();
        OnPoweredUpdated.Run(value);
        if (value)
            ShowPower();
        else
            QuitFlashingLowPowerLight();
    }

    // ---- the light

    /// <summary>Blinks between two colours until something else is shown.</summary>
    public void FlashIndiactorLight(Color startColor, Color endColor, float time)
    {
        // Ends an earlier blink or fade first, or two tweens would write the colour in turn.
        StopFlashing();
        ShowColor(startColor);
        Play(LIGHT_ON_SOUND);
        // The yoyo runs to the end colour and back, one way per loop, with a faint click at each
        // turn. Having this as target lets StopFlashing find it.
        Tween
            .Value(startColor, endColor, time, ShowColor)
            .Ease(Ease.OutExpo)
            .Loops(Tween.INFINITE, LoopKind.Yoyo)
            .Target(this)
            .OnLoop(() => Play(LIGHT_OFF_SOUND, FLASH_VOLUME));
    }

    /// <summary>Blinks red for a while, when the player tries to use the console without power.</summary>
    public void FlashLowPowerLight()
    {
        // Grabbing a lever again during a warning neither restarts the blink nor prolongs it.
        if (IsPowered || _isWarning)
            return;

        _isWarning = true;
        FlashIndiactorLight(_off, _unpoweredColor, WARNING_FLASH_TIME);
        CallLater(QuitFlashingLowPowerLight, WARNING_TIME);
    }

    /// <summary>
    /// Reached from the timer of a warning and from SetIsPowered when the power goes.
    /// </summary>
    public void QuitFlashingLowPowerLight()
    {
        // Drops the timer that may still be pending, which could otherwise cut short a later
        // warning.
        CancelCalls(QuitFlashingLowPowerLight);
        // If the power came on during the warning, the light already shows that and must be left
        // alone; just the flag is cleared.
        if (!IsPowered)
        {
            StopFlashing();
            Tween.Value(_lightColor, _off, WARNING_FLASH_TIME, ShowColor).Target(this);
        }

        _isWarning = false;
        Play(LIGHT_OFF_SOUND);
    }

    public void DeactivateHoneyButton() => _HoneyButton.ForceDeactivate();

    public void UpdateLightColor() => _Renderer.SetInstancedProperty(ShaderProps.EMISSION_COLOR, _lightColor);

    protected override void OnCreate()
    {
        // The run still has the value of the last visit.
        Shared.IsPowered = false;
        _ControlPanelTP = VXTeleportManager.GetPoint(_ControlPanelTPData)!;
        ShowColor(_off);
    }

    protected override void OnEnable()
    {
        Hear(_BatteryAttachPoint.OnItemAttached, OnItemAttached);
        Hear(_BatteryAttachPoint.OnItemDetached, OnItemDetached);
        Hear(_ControlPanelTP.OnPointEntered, OnPlayerEntered);
        Hear(_ControlPanelTP.OnPointExited, OnPlayerExited);
        Hear(_Listeners.OnScaffoldingCanMoveUpdated, OnScaffoldingCanMoveUpdated);
        Hear(_HoneyButton.OnActivate, OnHoneyButtonActivated);
        foreach (var lever in _Controls)
            Hear(lever.OnSelectByInteractor, OnLeverGrabbed);
    }

    // A visit may begin right here.
    protected override void OnStart()
    {
        // Keeps a true that OnPlayerEntered may have set already, and adds the case where the
        // player stands here without having entered.
        _isPlayerAtControls |= VXTeleportManager.GetCurrentPoint() == _ControlPanelTP;
        EvaluatePoweredState();
    }

    /// <summary>
    /// The slot may hold something that is no battery of these two kinds. That counts as an empty
    /// slot.
    /// </summary>
    void OnItemAttached(AttachableItem item)
    {
        var isBattery = item.Item.Data == _SpaceStationBatteryData || item.Item.Data == _BeeBatteryData;
        SetAttachedBattery(isBattery ? item.Object.Get<Battery>() : null);
    }

    void OnItemDetached(AttachableItem item) => SetAttachedBattery(null);

    void SetAttachedBattery(Battery? battery)
    {
        // Stops listening to the old battery first, or its charge would go on driving the console
        // from outside the slot.
        _attachedBattery?.OnStateUpdated.RemoveCallback(OnChargeUpdated);
        _attachedBattery = battery;
        battery?.OnStateUpdated.AddCallback(OnChargeUpdated);
        // Before the power is evaluated, so that the lift knows about overdrive when
        // OnPoweredUpdated runs.
        OnBatteryAttachmentUpdated.Run(battery);
        EvaluatePoweredState();
    }

    /// <summary>A load restores the charge of a battery that already sits in the slot.</summary>
    void OnChargeUpdated(int state)
    {
        OnBatteryAttachmentUpdated.Run(_attachedBattery);
        var wasPowered = IsPowered;
        EvaluatePoweredState();
        // A change of power has already set the light through SetIsPowered. This covers power that
        // stays on, as when a partly charged station battery becomes full and the steady green
        // must start to flash.
        if (wasPowered && IsPowered)
            ShowPower();
    }

    void OnPlayerEntered()
    {
        _isPlayerAtControls = true;
        EvaluatePoweredState();
    }

    void OnPlayerExited()
    {
        _isPlayerAtControls = false;
        EvaluatePoweredState();
    }

    /// <summary>
    /// While the bee fills a cell the lift can't move, and the levers can't be grabbed.
    /// </summary>
    void OnScaffoldingCanMoveUpdated(bool canMove)
    {
        foreach (var lever in _Controls)
            lever.SetCanBeSelected(canMove);
    }

    /// <summary>
    /// Does nothing while there is power, since FlashLowPowerLight returns at once.
    /// </summary>
    void OnLeverGrabbed(VXInteractiveObjectBase lever, VXInteractorBase hand) => FlashLowPowerLight();

    void OnHoneyButtonActivated()
    {
        if (IsPowered)
        {
            _Delegates.OnHoneyButtonPressed?.Invoke();
            return;
        }

        FlashLowPowerLight();
        // Without power the press orders no honey, and the button is released again after a
        // moment.
        CallLater(DeactivateHoneyButton, DEACTIVATE_HONEY_BUTTON_DELAY);
    }

    /// <summary>
    /// Flashes between green and white in overdrive and shows a steady green otherwise.
    /// </summary>
    void ShowPower()
    {
        if (IsInOverdrive)
        {
            FlashIndiactorLight(_poweredColor, Color.WHITE, OVERDRIVE_FLASH_TIME);
            return;
        }

        StopFlashing();
        ShowColor(_poweredColor);
        Play(LIGHT_ON_SOUND);
    }

    /// <summary>
    /// Kills the tweens that have this component as their target, which covers the blinking and the
    /// fade to dark. The light keeps its last colour until ShowColor is called.
    /// </summary>
    void StopFlashing() => Tween.Kill(this);

    void ShowColor(Color color)
    {
        _lightColor = color;
        UpdateLightColor();
    }

    void Play(string sound, float volume = 1) => VXAudioManager.PlaySound3DAtTransform(sound, _Renderer.Transform, volume)?.Release();

    internal sealed class Delegates
    {
        public BasicEventData? OnHoneyButtonPressed;
    }

    internal sealed class Listeners
    {
        public BoolEventData? OnScaffoldingCanMoveUpdated;
    }

    /// <summary>
    /// One instance serves the run, so the callbacks outlast a single panel.
    /// </summary>
    sealed class State
    {
        public bool IsPowered { get; set; }
        public VXCallback<bool> PoweredUpdated { get; } = new();
        public VXCallback<Battery?> BatteryAttachmentUpdated { get; } = new();
    }
}
