/// <summary>The capsule's cap, with a button that opens it once it is unlocked, and a light for either state.</summary>
internal sealed class TimeCapsuleCap : Component
{
    [SoundName]
    const string ERROR_SOUND = "TimeCapsule_Error",
        OPEN_SOUND = "TimeCapsule_Open";

    const float BUTTON_RELEASE_TIME = 0.5f; // seconds
    const float BASE_SATURATION = 0.3f;
    const float GLOW = 2;

    internal required TriggeredObjectBase _TriggeredObject;
    internal required Renderer _LockedLight,
        _UnlockedLight,
        _ButtonRenderer;
    internal required PushButtonAdvanced _Button;

    /// <summary>Shows why the cap stays shut when its button is pushed too early.</summary>
    internal required TriggeredObjectBase _Refusal;

    internal Color _lockedColor = Color.WHITE,
        _unlockedColor = Color.WHITE;

    Color _lockedBaseColor,
        _unlockedBaseColor;

    /// <summary>Null until it is set for the first time, so that either value sets the lights then.</summary>
    bool? _locked;

    public bool IsOpened { get; private set; }

    public VXCallback<bool> OnOpenStateUpdated { get; } = new();

    public void SetOpened(bool opened)
    {
        if (opened == IsOpened)
            return;

        IsOpened = opened;
        OnOpenStateUpdated.Run(opened);
        if (!opened)
        {
            _TriggeredObject.PlayReverse();
            return;
        }

        _TriggeredObject.PlayForward();
        VXAudioManager.PlaySound3DAtTransform(OPEN_SOUND, Transform);
    }

    /// <summary>Has the cap stand open without a sound, as when the game was saved.</summary>
    public void RestoreOpened()
    {
        IsOpened = true;
        _TriggeredObject.LoadIntoForwardState();
        OnOpenStateUpdated.Run(true);
    }

    public void SetLocked(bool locked)
    {
        if (locked == _locked)
            return;

        _locked = locked;
        var (lockedGlow, unlockedGlow) = (_lockedColor.WithIntensity(GLOW), _unlockedColor.WithIntensity(GLOW));
        _LockedLight.SetInstancedProperty(ShaderProps.EMISSION_COLOR, locked ? lockedGlow : Color.BLACK);
        _UnlockedLight.SetInstancedProperty(ShaderProps.EMISSION_COLOR, locked ? Color.BLACK : unlockedGlow);
        _ButtonRenderer.SetInstancedProperty(ShaderProps.COLOR, locked ? _lockedBaseColor : _unlockedBaseColor);
        _ButtonRenderer.SetInstancedProperty(ShaderProps.EMISSION_COLOR, locked ? lockedGlow : unlockedGlow);
    }

    protected override void OnCreate()
    {
        (_lockedBaseColor, _unlockedBaseColor) = (Fade(_lockedColor), Fade(_unlockedColor));
        _LockedLight.SetInstancedProperty(ShaderProps.COLOR, _lockedBaseColor);
        _UnlockedLight.SetInstancedProperty(ShaderProps.COLOR, _unlockedBaseColor);
        _ButtonRenderer.SetInstancedProperty(ShaderProps.COLOR, _lockedBaseColor);
    }

    protected override void OnEnable() => Hear(_Button.OnActivate, OnButtonPushed);

    protected override void OnDisable()
    {
        _Button.ForceDeactivate();
    }

    void OnButtonPushed()
    {
        if (_locked != true)
        {
            SetOpened(true);
            return;
        }

        CallLater(DeactivateButton, BUTTON_RELEASE_TIME);
        VXAudioManager.PlaySound3DAtTransform(ERROR_SOUND, Transform);
        _Refusal.PlayForward();
    }

    void DeactivateButton() => _Button.ForceDeactivate();

    /// <summary>The same hue and brightness, with less saturation.</summary>
    static Color Fade(Color color)
    {
        var brightness = Math.Max(color.R, Math.Max(color.G, color.B));
        return Color.Lerp(new Color(brightness, brightness, brightness), color, BASE_SATURATION);
    }
}
