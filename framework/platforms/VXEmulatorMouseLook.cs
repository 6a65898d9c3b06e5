namespace Vorlix;

/// <summary>Mouse look for the emulator.</summary>
internal class VXEmulatorMouseLook : VXEmulatorControlsBase
{
    const float DEGREES_PER_PIXEL = 0.1f;

    /// <summary>Pitch limit in degrees, both up and down.</summary>
    internal float _mouseVerticalLookClamp = 30;

    internal bool _hideMouseWhenFocused,
        _lockMouseWhenFocused,
        _dropFocusOnEscape;

    /// <summary>Speed for code that applies <see cref="MouseRotation"/> to the head.</summary>
    internal float _lookSpeed = 2;

    // The mouse axes for pitch and yaw.
    internal string _mouseY = "Mouse Y";
    internal string _mouseX = "Mouse X";

    /// <summary>Look rotation in degrees: X is pitch (down), Y is yaw (right).</summary>
    public Vector2 MouseRotation { get; private set; }

    /// <summary>This tick's mouse movement, as pitch and yaw in degrees.</summary>
    protected Vector2 MouseDelta => new(-ReadAxis(_mouseY), ReadAxis(_mouseX));

    protected override void OnUpdate()
    {
        if (!_hasFocus)
            return;

        UpdateMouseMovement();
        if (_dropFocusOnEscape)
            CheckEscapeInput();
    }

    protected virtual void UpdateMouseMovement()
    {
        var rotation = MouseRotation + MouseDelta;
        MouseRotation = rotation with { X = Math.Clamp(rotation.X, -_mouseVerticalLookClamp, _mouseVerticalLookClamp) };
    }

    /// <summary>Drops focus on Escape. The window consumes that key, so this checks whether the mouse is still captured.</summary>
    protected virtual void CheckEscapeInput()
    {
        if (!_desk.HasFocus)
            SetFocus(false);
    }

    protected override void SetFocus(bool on)
    {
        base.SetFocus(on);
        if (_hideMouseWhenFocused)
            Cursor.IsHidden = on;
        if (_lockMouseWhenFocused)
            Cursor.IsLocked = on;
    }

    /// <summary>This tick's movement on a mouse axis, in degrees. Positive is right or up.</summary>
    float ReadAxis(string axis) =>
        DEGREES_PER_PIXEL
        * axis switch
        {
            "Mouse X" => _desk.MouseDelta.X,
            "Mouse Y" => -_desk.MouseDelta.Y,
            _ => 0,
        };
}

/// <summary>Mouse look with a modifier key that rotates the hand instead of the head.</summary>
internal class VXEmulatorMouseLookWithHands : VXEmulatorMouseLook
{
    internal DesktopAction _handRotationButton = DesktopAction.TurnHand;

    /// <summary>The hand rotation key toggles instead of being held.</summary>
    internal bool _handRotationIsToggle;

    // Hand rotation limits in degrees, in each direction.
    internal float _handHorizontalClamp = 35;
    internal float _handVerticalClamp = 35;

    bool _rotationMode;

    /// <summary>Hand rotation in degrees: X is pitch (down), Y is yaw (right).</summary>
    public Vector2 HandRotation { get; private set; }

    protected override void UpdateMouseMovement()
    {
        UpdateHandPosition();
        UpdateHandRotation();
        if (!_rotationMode)
            base.UpdateMouseMovement();
    }

    /// <summary>Hook for subclasses that also move the hand.</summary>
    protected virtual void UpdateHandPosition() { }

    protected virtual void UpdateHandRotation()
    {
        _rotationMode = _handRotationIsToggle ? _rotationMode ^ _desk.WasPressed(_handRotationButton) : _desk.IsHeld(_handRotationButton);
        if (!_rotationMode)
            return;

        var limits = new Vector2(_handVerticalClamp, _handHorizontalClamp);
        HandRotation = Vector2.Clamp(HandRotation + MouseDelta, -limits, limits);
    }
}
