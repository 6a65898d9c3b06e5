namespace Engine;

/// <summary>Drives the headset from the desktop: the mouse looks, its buttons are the hands, and keys move the rest of the body.</summary>
public sealed class MouseAndKeyboard : IHeadsetSource
{
    const float LOOK_SENSITIVITY = 0.1f;
    const float TWIST_SENSITIVITY = 0.4f;           // degrees per mouse count
    const float MOVE_SENSITIVITY = 0.0008f;
    const float METRES_PER_NOTCH = 0.03f;
    const float MAX_HAND_OFFSET = 0.45f;        // metres
    const float MAX_THROW_DISTANCE = 12;          // metres
    const float STRIDE = 0.25f;               // metres from the feet to the step target while a key is held

    // A hand only hovers at an object once the gaze has dwelt on it, not when the gaze sweeps past.
    const float GAZE_DWELL_TIME = 0.12f;           // seconds
    const float STEADY_GAZE_SPEED = 90;              // degrees per second

    readonly EmulatedBody _body = new();
    readonly DesktopInput _input;
    readonly DeskTeleport _teleport;
    readonly DesktopHand _left, _right;
    readonly (DesktopAction Key, Gesture Gesture)[] _gestureKeys =
    [
        (DesktopAction.ThumbsUp, Gesture.ThumbsUp),
        (DesktopAction.ThumbsDown, Gesture.ThumbsDown),
        (DesktopAction.Clap, Gesture.Clap),
        (DesktopAction.RaiseHand, Gesture.RaiseHand),
        (DesktopAction.HandToMouth, Gesture.HandToMouth),
        (DesktopAction.HandToFace, Gesture.HandToFace),
        (DesktopAction.HandsOut, Gesture.HandsOut),
        (DesktopAction.Throw, Gesture.Throw),
    ];

    DesktopHand _activeHand;
    (DesktopAction Key, GesturePlayback? Performance) _gesture;
    GesturePlayback? _waistband;
    float _steadyGazeSeconds;
    bool _isAtBoundary;                       // stepping against the edge of the play area

    public MouseAndKeyboard(DesktopInput input)
    {
        _input = input;
        _teleport = new DeskTeleport(_body, input);
        _left = new DesktopHand(_body, _body.Left, DesktopAction.LeftHand);
        _right = _activeHand = new DesktopHand(_body, _body.Right, DesktopAction.RightHand);
    }

    DesktopHand OtherHand => _activeHand == _right ? _left : _right;

    void IHeadsetSource.Poll(ref DeviceState state)
    {
        var seconds = Time.UnscaledDelta;
        if (_input.HasFocus)
            ProcessInput(seconds);
        else
            HandleFocusLoss();

        _body.Advance(seconds);
        _body.Write(ref state);
        state.HasFocus = _input.HasFocus;
        state.IsMounted = _input.IsVisible;
        state.IsRecentred = _input.WasPressed(DesktopAction.Recentre);
        _input.HintContext = GetHintContext();
        _input.Hints.Clear();
        KeyPrompt.AddAllTo(_input.Hints);
        _teleport.AddHints(_input.Hints);
        _input.ActiveHand = _activeHand == _left ? DesktopAction.LeftHand : DesktopAction.RightHand;
        _input.EndTick();
    }

    Pose IHeadsetSource.PredictHead(Pose head) => MovesHead ? _body.ViewAfterTurn(_input.LookDelta * LOOK_SENSITIVITY) : head;

    bool MovesHead => _input.HasFocus && !_input.IsHeld(DesktopAction.TurnHand) && !_input.IsHeld(DesktopAction.MoveHand) && !_activeHand.IsDragging;

    HintContext GetHintContext()
    {
        if (!_input.HasFocus)
            return HintContext.Unfocused;
        if (_input.IsHeld(DesktopAction.Teleport))
            return HintContext.AimingTeleport;
        if (_isAtBoundary)
            return HintContext.AtBoundary;
        if (_activeHand.IsCarrying)
            return HintContext.Carrying;
        if (_activeHand.IsDragging)
            return HintContext.Dragging;
        if (_activeHand.Held is not null)
            return HintContext.Gripping;
        if (_activeHand.IsPointing)
            return HintContext.Pointing;
        if (_activeHand.IsTargetOutOfReach)
            return HintContext.TooFar;
        if (!_activeHand.IsHovering)
            return _teleport.IsAtOnlyTeleportPoint ? HintContext.Stationary : HintContext.Looking;

        return _activeHand.HoveredMotion switch { null => HintContext.NearItem, FixtureMotion.Push => HintContext.NearButton, _ => HintContext.NearHandle };
    }

    void ProcessInput(float seconds)
    {
        if (_input.WasPressed(DesktopAction.LeftHand))
            _activeHand = _left;
        if (_input.WasPressed(DesktopAction.RightHand))
            _activeHand = _right;
        if (_input.WasPressed(DesktopAction.LockHand))
            _activeHand.ToggleLock();

        ProcessMouse(seconds);
        _teleport.Advance(seconds);
        ProcessSteps();
        ProcessGestures();
        ProcessButtons();
        UpdateHand(_activeHand, canHover: true, seconds);
        OtherHand.HandOverTo(_activeHand);
        UpdateHand(OtherHand, canHover: false, seconds);
    }

    /// <summary>Locks hands that hold something, so that nothing drops while the game has no focus. A click unlocks them.</summary>
    void HandleFocusLoss()
    {
        foreach (var hand in (ReadOnlySpan<DesktopHand>)[_left, _right])
        {
            if (hand is { Held: not null, IsLocked: false })
                hand.ToggleLock();
        }

        _input.ReleaseAll();
    }

    void ProcessMouse(float seconds)
    {
        var delta = _input.MouseDelta;
        if (_activeHand.IsDragging)
        {
            _activeHand.Drag(_input);
            return;
        }

        _activeHand.ManualOffset += new Vector3(0, 0, _input.WheelDelta * METRES_PER_NOTCH);
        _steadyGazeSeconds = _input.LookDelta.Length() * LOOK_SENSITIVITY < STEADY_GAZE_SPEED * seconds ? _steadyGazeSeconds + seconds : 0;

        if (_input.IsHeld(DesktopAction.TurnHand))
        {
            // Horizontal movement twists about the palm normal, as on a dial; vertical movement tilts towards or away from the player.
            var palm = Vector3.Transform(-Vector3.UnitY, _activeHand.Arm.PoseRelativeTo(Anchor.Torso, _body).Rotation);
            var turn = Rotations.AxisAngle(palm, -delta.X * TWIST_SENSITIVITY) * Rotations.AxisAngle(Vector3.UnitX, delta.Y * TWIST_SENSITIVITY);
            _activeHand.ManualRotation = Quaternion.Normalize(turn * _activeHand.ManualRotation);
        }
        else if (_input.IsHeld(DesktopAction.MoveHand))
            _activeHand.ManualOffset += new Vector3(delta.X, -delta.Y, 0) * MOVE_SENSITIVITY;
        else
            _body.Turn(_input.LookDelta.X * LOOK_SENSITIVITY, _input.LookDelta.Y * LOOK_SENSITIVITY);

        _activeHand.ManualOffset = Vectors.Towards(Vector3.Zero, _activeHand.ManualOffset, MAX_HAND_OFFSET);
    }

    void ProcessSteps()
    {
        var direction = new Vector3(Axis(DesktopAction.Left, DesktopAction.Right), 0, Axis(DesktopAction.Back, DesktopAction.Forward));
        var target = _body.Feet + Vector3.Transform(direction.Normalized() * STRIDE, _body.Torso.Rotation);
        _isAtBoundary = direction != Vector3.Zero && Math.Max(MathF.Abs(target.X), MathF.Abs(target.Z)) > EmulatedBody.PLAY_AREA_EXTENT;
        if (direction != Vector3.Zero)
            _body.StepTo(target);
    }

    void ProcessGestures()
    {
        foreach (var (key, gesture) in _gestureKeys)
        {
            if (!_input.WasPressed(key) || PlayGesture(gesture) is not { } playback)
                continue;

            _gesture.Performance?.IsHeld = false;
            _gesture = (key, playback);
        }

        _gesture.Performance?.IsHeld = _input.IsHeld(_gesture.Key);

        if (!_input.WasPressed(DesktopAction.Pack))
            return;

        // A toggle: the left hand holds the waistband open until the next press, so that the right hand can reach in.
        if (_waistband is { IsFinished: false })
            _waistband.IsHeld = false;
        else if (_body.PlayGesture(Gesture.PullWaistband, _body.Left) is { } pull)
            (_waistband, pull.IsHeld) = (pull, true);
    }

    GesturePlayback? PlayGesture(Gesture gesture)
    {
        // A two-handed gesture is not possible while a hand is locked.
        if (GesturePlayback.IsTwoHanded(gesture) && (_left.IsLocked || _right.IsLocked))
            return null;

        // Eating and throwing use the active hand; other gestures use the other hand if the active one is busy.
        var usesActiveHand = gesture is Gesture.Throw or Gesture.HandToMouth || !_activeHand.IsBusy;
        var target = gesture == Gesture.Throw ? _body.Queries.CastGaze(_body.View, _activeHand.Held, MAX_THROW_DISTANCE) : default;
        return _body.PlayGesture(gesture, usesActiveHand ? _activeHand.Arm : OtherHand.Arm, target.Collider is null ? _body.View.ToParent(new Vector3(0, 0, 5)) : target.Point);
    }

    /// <summary>Maps keys to controller buttons. Both controllers share one set of keys, which goes to the active hand.</summary>
    void ProcessButtons()
    {
        // Teleport aiming both pushes the stick forward and presses it, so it works with either control scheme.
        var isAiming = _teleport.PressesStick;
        var stick = new Vector2(Axis(DesktopAction.StickLeft, DesktopAction.StickRight), Axis(DesktopAction.StickDown, DesktopAction.StickUp));
        _activeHand.Arm.Stick = isAiming ? Vector2.UnitY : stick;
        _activeHand.Arm.Buttons = (isAiming ? HandButtons.Stick : 0) | Button(DesktopAction.PrimaryButton, HandButtons.Primary) | Button(DesktopAction.SecondaryButton, HandButtons.Secondary);
        (OtherHand.Arm.Stick, OtherHand.Arm.Buttons) = (Vector2.Zero, HandButtons.None);

        // Only the left controller has a menu button.
        _body.Left.Buttons |= Button(DesktopAction.Menu, HandButtons.Menu);

        HandButtons Button(DesktopAction action, HandButtons button) => _input.IsHeld(action) ? button : HandButtons.None;
    }

    void UpdateHand(DesktopHand hand, bool canHover, float seconds) => hand.Update(_input, _body.Queries.CastGaze(_body.View, hand.Held), isGazeSteady: _steadyGazeSeconds > GAZE_DWELL_TIME, canHover, seconds);

    float Axis(DesktopAction negative, DesktopAction positive) => (_input.IsHeld(positive) ? 1 : 0) - (_input.IsHeld(negative) ? 1 : 0);
}
