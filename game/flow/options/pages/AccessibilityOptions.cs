using static OptionsManager;

/// <summary>
/// The comfort page: how the stick turns the player, and giant mode, seated mode and distance push. Giant and seated mode exclude each
/// other, and seated mode keeps distance push on.
/// </summary>
internal sealed class AccessibilityOptions : Component
{
    const float SILENCE_AFTER_REFRESH = 2; // seconds
    const float MIN_SMOOTH_SENSITIVITY = 0.1f;

    /// <summary>Its stops are in the order of <see cref="VXTurningMode"/>.</summary>
    internal required AnchoredSpinner _dialTurnMode;

    /// <summary>Its stops are 90, 45 and 15 degrees, from full travel down.</summary>
    internal required AnchoredSlider _snapSensitivity;

    internal required AnchoredSlider _smoothSensitivity;
    internal required PushButtonAdvanced _buttonGiantMode,
        _buttonSeatedMode,
        _buttonStretchyPush;
    internal Color _activeTurnColor,
        _inactiveTurnColor;
    internal required Listeners _listeners;

    float _resetTime;

    /// <summary>Sets all controls from the stored options.</summary>
    public void RefreshSliders()
    {
        // A copy: the controls write to the options as they move.
        var stored = Data.Movement;
        _resetTime = Time.UnscaledNow;
        _dialTurnMode.LoadedFromSave = _snapSensitivity.LoadedFromSave = _smoothSensitivity.LoadedFromSave = true;
        _smoothSensitivity.SetCurrentMovementAmountFromSave(stored.SmoothSensitivity, valueIsNormalized: true);
        _snapSensitivity.SetCurrentMovementAmountFromSave(
            stored.SnapMode switch
            {
                VXSnapMode.Snap90 => 1,
                VXSnapMode.Snap15 => 0,
                _ => 0.5f,
            },
            valueIsNormalized: true
        );

        var mode = Enum.IsDefined(stored.TurningMode) ? stored.TurningMode : VXTurningMode.None;
        _dialTurnMode.SettleIntoLockLocation((int)mode, instantly: true, speedMultiplier: 1);
        SetTurningMode(mode);

        _buttonGiantMode.SetActivationStateFromSave(stored.CameraScaleBoost);
        _buttonSeatedMode.SetActivationStateFromSave(stored.SeatedMode);
        SetStretchyPush(stored.StretchyPush || stored.SeatedMode);
    }

    // ---- turning

    public void DisableAllTurns() => SetTurningMode(VXTurningMode.None);

    public void EnableSnapTurn() => SetTurningMode(VXTurningMode.Snap);

    public void EnableSmoothTurn() => SetTurningMode(VXTurningMode.Smooth);

    /// <param name="position">The dial's stop.</param>
    public void UpdateTurnAssist(int position) => GetPair((VXTurningMode)position)?.OnActivate?.Invoke();

    /// <param name="position">The slider's stop.</param>
    public void UpdateSnapSensitivity(int position) =>
        SnapMode = position switch
        {
            0 => VXSnapMode.Snap90,
            1 => VXSnapMode.Snap45,
            2 => VXSnapMode.Snap15,
            _ => SnapMode,
        };

    public void UpdateSmoothSensitivity(float raw, float normalized) => SmoothSensitivity = Math.Max(MIN_SMOOTH_SENSITIVITY, normalized);

    // ---- body

    public void EnableGiantMode()
    {
        CameraScaleBoost = true;
        if (SeatedMode)
            _buttonSeatedMode.ForceDeactivate();
    }

    public void DisableGiantMode() => CameraScaleBoost = false;

    public void EnableSeatedMode()
    {
        if (CameraScaleBoost)
            _buttonGiantMode.ForceDeactivate();

        SeatedMode = true;
        SetStretchyPush(true);
    }

    public void DisableSeatedMode()
    {
        SeatedMode = false;
        SetStretchyPush(false);
    }

    public void EnableStretchyPush() => SetStretchyPush(true);

    public void DisableStretchyPush()
    {
        if (SeatedMode)
            _listeners.StretchyPush.OnActivate?.Invoke();
        else
            SetStretchyPush(false);
    }

    /// <summary>Scales the camera rig by half as much again for 1, and back for anything else. It changes no option.</summary>
    public static void OnScaleToggled(int toggle) => VXCameraRig.instance.SetScale(toggle == 1 ? 1.5f : 1);

    // ---- lifecycle

    protected override void OnEnable()
    {
        Hear(_buttonSeatedMode.OnActivate, EnableSeatedMode);
        Hear(_buttonSeatedMode.OnDeactivate, DisableSeatedMode);
        Hear(_buttonGiantMode.OnActivate, EnableGiantMode);
        Hear(_buttonGiantMode.OnDeactivate, DisableGiantMode);
        Hear(_listeners.StretchyPush.OnActivate, EnableStretchyPush);
        Hear(_listeners.StretchyPush.OnDeactivate, DisableStretchyPush);
        Hear(_listeners.MovementNone.OnActivate, DisableAllTurns);
        Hear(_listeners.MovementSnap.OnActivate, EnableSnapTurn);
        Hear(_listeners.MovementSmooth.OnActivate, EnableSmoothTurn);
        Hear(_listeners.OnSmoothSensitivityChanged, UpdateSmoothSensitivity);
        Hear(_listeners.OnSnapSensitivityChanged, UpdateSnapSensitivity);
        Hear(_listeners.OnTurnAssistChanged, UpdateTurnAssist);
        RefreshSliders();
    }

    ButtonPair? GetPair(VXTurningMode mode) =>
        mode switch
        {
            VXTurningMode.None => _listeners.MovementNone,
            VXTurningMode.Snap => _listeners.MovementSnap,
            VXTurningMode.Smooth => _listeners.MovementSmooth,
            _ => null,
        };

    void SetTurningMode(VXTurningMode chosen)
    {
        TurningMode = chosen;
        Scenes.FindFirst<PlayerSnapTurnController>()?.Enabled = chosen == VXTurningMode.Snap;
        Scenes.FindFirst<PlayerSmoothTurnController>()?.Enabled = chosen == VXTurningMode.Smooth;
        foreach (var mode in Enum.GetValues<VXTurningMode>())
        {
            GetPair(mode)?.BackgroundImage?.Color = mode == chosen ? _activeTurnColor : _inactiveTurnColor;
            if (mode != chosen)
                GetPair(mode)?.OnDeactivate?.Invoke();
        }

        if (Time.UnscaledNow - _resetTime > SILENCE_AFTER_REFRESH)
            VXAudioManager.PlaySound3DAtTransform("Button_Decompress_Fat", _listeners.MovementNone.BackgroundImage?.Transform ?? Transform);
    }

    /// <summary>Seated mode switches distance push too, so its button has to follow the option.</summary>
    void SetStretchyPush(bool on)
    {
        StretchyPush = on;
        if (_buttonStretchyPush.IsActivated != on)
            _buttonStretchyPush.SetActivationStateFromSave(on);
    }

    /// <summary>The channels of one choice, and the image behind its name.</summary>
    internal sealed class ButtonPair
    {
        [Hears, Raises]
        public BasicEventData? OnActivate,
            OnDeactivate;
        public Image? BackgroundImage;
    }

    internal sealed class Listeners
    {
        public required ButtonPair MovementNone,
            MovementSnap,
            MovementSmooth,
            StretchyPush;
        public IntEventData? OnSnapSensitivityChanged,
            OnTurnAssistChanged;
        public TwoFloatEventData? OnSmoothSensitivityChanged;
    }
}
