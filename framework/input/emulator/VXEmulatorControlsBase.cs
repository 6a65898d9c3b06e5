namespace Vorlix;

/// <summary>
/// Base of what a developer without a headset steers the game with. Here everybody has one, if only an emulated one below the
/// framework: so these controls go as soon as they are made, and a scene may keep them for other devices.
/// </summary>
internal abstract class VXEmulatorControlsBase : Component
{
    protected bool _hasFocus;
    bool _subscribed;

    /// <summary>The mouse and the keys that they listen to.</summary>
    internal required DesktopInput _desk;

    protected override void OnCreate() => Destroy();

    protected override void OnEnable()
    {
        VXCore.Events.OnEmulatorToggled += OnEmulatorToggled;
        Application.FocusChanged += OnApplicationFocus;
        OnEmulatorToggled(VXCore.GetEmulatorMode() != EmulatorMode.Headset);
    }

    protected override void OnDisable()
    {
        VXCore.Events.OnEmulatorToggled -= OnEmulatorToggled;
        Application.FocusChanged -= OnApplicationFocus;
        OnEmulatorToggled(false);
    }

    protected virtual void OnEmulatorToggled(bool on)
    {
        if (on == _subscribed)
            return;

        _subscribed = on;
        if (on)
            VXCore.OnUpdate += OnUpdate;
        else
            VXCore.OnUpdate -= OnUpdate;

        SetFocus(on);
    }

    protected virtual void OnUpdate() { }

    protected virtual void SetFocus(bool on) => _hasFocus = on;

    protected virtual void OnApplicationFocus(bool hasFocus)
    {
        if (!hasFocus || VXCore.GetEmulatorMode() != EmulatorMode.Headset)
            SetFocus(hasFocus);
    }
}

/// <summary>Says over the picture that there is no headset.</summary>
internal sealed class VXEmulatorOverlay : VXEmulatorControlsBase
{
    Canvas? _canvas;

    protected override void OnCreate()
    {
        _canvas = Object.GetInChildren<Canvas>(includeInactive: true);
        _canvas?.Object.Destroy();
        base.OnCreate();
    }

    protected override void OnEmulatorToggled(bool on)
    {
        _canvas?.Enabled = VXCore.GetEmulatorMode() == EmulatorMode.Emulator;
        base.OnEmulatorToggled(on);
    }
}

/// <summary>How fast the player would walk by his keys. Nothing moves him: that is the headset's business.</summary>
internal sealed class VXEmulatorWASDMovement : VXEmulatorControlsBase
{
    // Metres a second.
    internal float _normalSpeed = 2;
    internal float _fastSpeed = 5;

    internal DesktopAction _fastButton = DesktopAction.Touch;

    public float Speed { get; private set; }

    protected override void OnUpdate() => UpdateWASDMovement();

    void UpdateWASDMovement()
    {
        if (_hasFocus)
            Speed = _desk.IsHeld(_fastButton) ? _fastSpeed : _normalSpeed;
    }
}
