namespace Vorlix;

/// <summary>
/// Base class of developer controls for playing without a headset. The engine already emulates one below the framework, so these
/// components destroy themselves on creation; a scene may still include them for other platforms.
/// </summary>
internal abstract class VXEmulatorControlsBase : Component
{
    protected bool _hasFocus;
    bool _subscribed;

    /// <summary>The source of mouse and keyboard input.</summary>
    internal required DesktopInput _desk;

    protected override void OnCreate() => Destroy();

    protected override void OnEnable()
    {
        Hear(VXCore.Events.OnEmulatorToggled, OnEmulatorToggled);
        Hear(Application.FocusChanged, OnApplicationFocus);
        OnEmulatorToggled(VXCore.GetEmulatorMode() != EmulatorMode.Headset);
    }

    protected override void OnDisable()
    {
        OnEmulatorToggled(false);
    }

    protected virtual void OnEmulatorToggled(bool on)
    {
        if (on == _subscribed)
            return;

        _subscribed = on;
        if (on)
            VXCore.OnUpdate.Subscribe(OnUpdate);
        else
            VXCore.OnUpdate.Unsubscribe(OnUpdate);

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

/// <summary>An on-screen notice that the emulator is active.</summary>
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

/// <summary>Tracks the keyboard walking speed. It doesn't move the player: the emulated headset does that.</summary>
internal sealed class VXEmulatorWASDMovement : VXEmulatorControlsBase
{
    // Speeds in metres per second.
    internal float _normalSpeed = 2;
    internal float _fastSpeed = 5;

    internal DesktopAction _fastButton = DesktopAction.Fast;

    public float Speed { get; private set; }

    protected override void OnUpdate() => UpdateWASDMovement();

    void UpdateWASDMovement()
    {
        if (_hasFocus)
            Speed = _desk.IsHeld(_fastButton) ? _fastSpeed : _normalSpeed;
    }
}
