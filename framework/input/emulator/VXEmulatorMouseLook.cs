namespace Vorlix;

/// <summary>The mouse turns the head.</summary>
internal class VXEmulatorMouseLook : VXEmulatorControlsBase
{
    const float DEGREES_PER_PIXEL = 0.1f;

    /// <summary>Degrees up and down.</summary>
    internal float _mouseVerticalLookClamp = 30;

    internal bool _hideMouseWhenFocused, _lockMouseWhenFocused, _dropFocusOnEscape;

    /// <summary>For whoever turns a head by <see cref="MouseRotation"/>.</summary>
    internal float _lookSpeed = 2;

    // Which way of the mouse turns up and down, and which to the sides.
    internal string _mouseY = "Mouse Y";
    internal string _mouseX = "Mouse X";

    /// <summary>Degrees down and to the right.</summary>
    public Vector2 MouseRotation { get; private set; }

    /// <summary>What the mouse adds to such a rotation in this tick.</summary>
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

    /// <summary>The window keeps that key to itself, and says that the player has left his desk.</summary>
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

    /// <summary>Degrees to the right, or up.</summary>
    float ReadAxis(string axis) => DEGREES_PER_PIXEL * axis switch
    {
        "Mouse X" => _desk.MouseDelta.X,
        "Mouse Y" => -_desk.MouseDelta.Y,
        _ => 0,
    };
}

/// <summary>The mouse turns the head, or with a key the hand.</summary>
internal class VXEmulatorMouseLookWithHands : VXEmulatorMouseLook
{
    internal DesktopAction _handRotationButton = DesktopAction.TurnHand;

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
        UpdateHandPosition();
        UpdateHandRotation();
        if (!_rotationMode)
            base.UpdateMouseMovement();
    }

    /// <summary>For controls that also move the hand. These leave it where it is.</summary>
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
