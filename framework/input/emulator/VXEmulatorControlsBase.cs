namespace Vorlix;

/// <summary>
/// Base of what a developer without a headset steers the game with. Here everybody has one, if only an emulated one below the
/// framework: so these controls go as soon as they are made, and a scene may keep them for other devices.
/// </summary>
internal abstract class VXEmulatorControlsBase : Component
{
    bool _subscribed;

    /// <summary>The mouse and the keys that they listen to.</summary>
    internal required Desk _desk;

    protected bool HasFocus { get; private set; }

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

    protected void SetFocus(bool on) => HasFocus = on;

    void OnApplicationFocus(bool hasFocus)
    {
        if (!hasFocus || VXCore.GetEmulatorMode() != EmulatorMode.Headset)
            SetFocus(hasFocus);
    }
}

/// <summary>The mouse turns the head.</summary>
internal class VXEmulatorMouseLook : VXEmulatorControlsBase
{
    const float DEGREES_A_DOT = 0.1f;

    /// <summary>Degrees up and down.</summary>
    internal float _mouseVerticalLookClamp = 30;

    /// <summary>Degrees down and to the right.</summary>
    public Vector2 MouseRotation { get; private set; }

    protected Vector2 MouseTurn => new Vector2(_desk.Mouse.Y, _desk.Mouse.X) * DEGREES_A_DOT;

    protected override void OnUpdate()
    {
        if (HasFocus)
            UpdateMouseMovement();
    }

    protected virtual void UpdateMouseMovement()
    {
        var turned = MouseRotation + MouseTurn;
        MouseRotation = turned with { X = Math.Clamp(turned.X, -_mouseVerticalLookClamp, _mouseVerticalLookClamp) };
    }
}

/// <summary>The mouse turns the head, or with a key the hand.</summary>
internal sealed class VXEmulatorMouseLookWithHands : VXEmulatorMouseLook
{
    internal Control _handRotationButton = Control.TurnHand;

    /// <summary>The key turns it on and off, and need not be held.</summary>
    internal bool _handRotationIsToggle;

    // Degrees each way.
    internal float _handHorizontalClamp = 35;
    internal float _handVerticalClamp = 35;

    bool _rotationMode;

    /// <summary>Degrees down and to the right.</summary>
    public Vector2 HandRotation { get; private set; }

    protected override void UpdateMouseMovement()
    {
        _rotationMode = _handRotationIsToggle ? _rotationMode ^ _desk.WasPressed(_handRotationButton) : _desk.IsHeld(_handRotationButton);
        if (!_rotationMode)
        {
            base.UpdateMouseMovement();
            return;
        }

        var most = new Vector2(_handVerticalClamp, _handHorizontalClamp);
        HandRotation = Vector2.Clamp(HandRotation + MouseTurn, -most, most);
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

    internal Control _fastButton = Control.Open;

    public float Speed { get; private set; }

    protected override void OnUpdate()
    {
        if (HasFocus)
            Speed = _desk.IsHeld(_fastButton) ? _fastSpeed : _normalSpeed;
    }
}
