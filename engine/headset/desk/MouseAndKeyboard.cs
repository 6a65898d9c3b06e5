namespace Engine;

/// <summary>
/// Drives the headset from a desk: the mouse looks, its buttons are the hands, and keys move the rest of the body. It only moves head,
/// hands, fingers and controller buttons, as a headset reports them, so a recording replays.
/// </summary>
public sealed class MouseAndKeyboard : IHeadsetSource
{
    internal const float LOOK_SENSITIVITY = 0.1f; // degrees per mouse count

    const float TURN_SENSITIVITY = 0.4f;
    const float METRES_PER_NOTCH = 0.04f;
    const float STRIDE = 0.25f; // metres from the feet to the step target while a key is held
    const float PULL_PAUSE = 0.3f; // seconds of a still mouse that end a pull

    // Mouse counts. A player who circles the mouse stays around the middle of that much of its path, and is elsewhere only to look around.
    const float CIRCLING_PATH = 600,
        CIRCLING_RADIUS = 300;

    const float WHEEL_PAUSE = 4; // seconds without a notch that end the work at a handle
    const float EDGE_HINT_TIME = 2.5f; // seconds after a step that the play area's edge has ended

    // A hand comes up only once the gaze has dwelt on a thing, not when the gaze sweeps past.
    const float GAZE_DWELL_TIME = 0.12f; // seconds
    const float STEADY_GAZE_SPEED = 90; // degrees per second

    /// <summary>How far the hand that wasn't used last turns towards the gaze target.</summary>
    const float SECOND_HAND_ATTENTION = 0.25f;

    readonly EmulatedBody _body = new();
    readonly DesktopInput _input;
    readonly Gaze _gaze;
    readonly DeskTeleport _teleport;
    readonly DeskSigns _signs;
    readonly HandHints _hints;
    readonly DeskPack _pack;
    readonly DeskHand _left,
        _right;

    DeskHand _lastUsed;
    float _steadyGazeSeconds,
        _stillMouseSeconds,
        _wheelSecondsLeft,
        _edgeHintSecondsLeft;

    // Outlasts the game taking the handle away, and the stop of one that absorbs overshoot: the rest of the pull must not turn the head.
    (DeskHand Hand, HandleView? View, bool IsCircling)? _pull;

    /// <summary>The mouse's place, as seen from the middle of its latest path.</summary>
    Vector2 _fromMiddle;

    public MouseAndKeyboard(DesktopInput input)
    {
        _input = input;
        _gaze = new Gaze(_body);
        _signs = new DeskSigns(_body, input);
        _hints = new HandHints(input.Hints);
        _left = new DeskHand(_body, _body.Left, _gaze, input, _hints, DesktopAction.LeftHand);
        _right = _lastUsed = new DeskHand(_body, _body.Right, _gaze, input, _hints, DesktopAction.RightHand) { Other = _left };
        _left.Other = _right;
        _pack = new DeskPack(_body, _gaze, input, _left, _right, _hints);
        _teleport = new DeskTeleport(_body, input, _pack, _left, _right);
    }

    /// <summary>The hand that the keys for use, throw and turn go to: the only full one, or else the one used last.</summary>
    DeskHand KeyHand => HasThing(_lastUsed) || !HasThing(_lastUsed.Other) ? _lastUsed : _lastUsed.Other;

    /// <summary>The hand whose button is down, if any. The keys for use and throw mean that hand and no other.</summary>
    DeskHand? PressedHand =>
        _input.IsHeld(_lastUsed.Button) ? _lastUsed
        : _input.IsHeld(_lastUsed.Other.Button) ? _lastUsed.Other
        : null;

    /// <summary>
    /// The hand that the use key goes to. If what the first one carries has no use, that is the other one, with its thing or to stroke.
    /// </summary>
    DeskHand UseHand
    {
        get
        {
            if (PressedHand is { } pressed)
                return pressed;

            var hand = KeyHand;
            var isOthers =
                hand.Load is not null
                && hand.FindUse().Action == UseAction.None
                && (hand.Other.Load is not null || hand.Other.FindUse().Action == UseAction.Stroke);
            return isOthers ? hand.Other : hand;
        }
    }

    /// <summary>The hand whose handle the mouse works, if any.</summary>
    DeskHand? DraggingHand =>
        _lastUsed.HasMouse ? _lastUsed
        : _lastUsed.Other.HasMouse ? _lastUsed.Other
        : null;

    /// <summary>
    /// Whether a key went down in this tick, for developers' tools. False unless mouse and keyboard are the headset's source.
    /// </summary>
    public static bool WasPressed(DesktopAction key) => Headset.Source is MouseAndKeyboard desk && desk._input.WasPressedBeforePoll(key);

    bool IsTurningThing => _input.IsHeld(DesktopAction.TurnHand) && HasThing(KeyHand);

    bool MovesHead => _input.HasFocus && !IsTurningThing && DraggingHand is null && _pull is null;

    void IHeadsetSource.Poll(ref DeviceState state)
    {
        var seconds = Time.UnscaledDelta;
        // No key-up events arrive while the window has no focus.
        if (_input.HasFocus)
        {
            ProcessInput(seconds);
        }
        else
        {
            // A menu that opens while the player aims must not send them off.
            if (_teleport.PressesStick)
                _teleport.CallOff();
            // Nor must the hands go on with it afterwards. Only the pack stays open.
            if (!_pack.IsOpen)
            {
                _left.CallOff();
                _right.CallOff();
            }

            _input.ReleaseAll();
        }

        _body.Advance(seconds);
        _body.Write(ref state);
        state.HasFocus = _input.HasFocus || Application.IsLoading();
        state.IsMounted = _input.IsVisible;
        state.IsRecentred = _input.WasPressed(DesktopAction.Recentre);
        state.IsAtDesk = true;
        state.Aim = FindAim();
        _input.EndTick();
    }

    Pose IHeadsetSource.PredictHead(Pose head) =>
        MovesHead ? _body.ViewAfterTurn(_input.LookDelta * LOOK_SENSITIVITY, _input.TurnsHeadAlone) : head;

    Vector3? FindAim()
    {
        if (_pack.IsOpen)
            return _pack.Offered is { } thing ? GazeHit.On(thing).Point : null;

        if (_gaze.Target is not { IsInteractable: true } target)
            return null;

        // Of a jar with a lid or a valve that stays on it, the player may look at the part.
        var taken = (target.IsHandle ? DeskHand.CarrierOf(target) : null) ?? target.Owner;
        var isPart = taken is not null && target.Collider!.Object.GetInParents<IHandTarget>() is Component part && part.Object != taken;
        return isPart ? GazeHit.On(taken!).Point : target.Point;
    }

    static bool HasThing(DeskHand hand) => hand.Load is not null || hand.Worn is not null;

    void ProcessInput(float seconds)
    {
        ProcessMouse(seconds);
        _teleport.Advance(seconds);
        _gaze.Update();
        _body.Focus = _gaze.Surface.Point;
        _left.Observe(seconds);
        _right.Observe(seconds);
        // The hand that takes something out of the other one's bag was never clicked. After a change of scene, both take their things anew.
        if (_left.HasNewLoad != _right.HasNewLoad)
            _lastUsed = _left.HasNewLoad ? _left : _right;

        _pack.Update(seconds);
        if (_pack.IsOpen)
        {
            _lastUsed = _pack.LastUsed ?? _lastUsed;
        }
        else
        {
            ProcessHandKeys();
            ProcessWheel();
        }

        // With the pack open, the key of this sign draws the waistband up instead.
        if (!(_pack.IsOpen && _input.WasPressed(DesktopAction.HandToFace)) && !_signs.Update(_right))
            _hints.Refuse("Desk_NeedEmptyHand");

        var isAtBoundary = ProcessSteps();
        ProcessButtons();
        UpdateHands();
        Describe(isAtBoundary, seconds);
    }

    void ProcessMouse(float seconds)
    {
        var delta = _input.MouseDelta;
        _stillMouseSeconds = delta == Vector2.Zero ? _stillMouseSeconds + seconds : 0;
        _fromMiddle = (_fromMiddle + delta) * MathF.Exp(-delta.Length() / CIRCLING_PATH);
        if (_pull is { } last && DraggingHand is null && IsOver(last.Hand, last.View, last.IsCircling))
            _pull = null;

        if (DraggingHand is { Drag: { } drag } hand)
        {
            drag.Move(_body.View, delta);
            var view = drag.Owner.GetInParents<HandleView>();
            _pull = (hand, view is { AbsorbsOvershoot: true } ? view : null, drag.IsCrank);
            if (view is not null)
                _gaze.Watch(view, seconds);
        }
        else if (_pull is { } pull)
        {
            if (pull.View is { } view)
                _gaze.Watch(view, seconds);
        }
        else if (IsTurningThing)
        {
            KeyHand.Turn(delta.X * TURN_SENSITIVITY, -delta.Y * TURN_SENSITIVITY);
        }
        else
        {
            var turn = _input.LookDelta * LOOK_SENSITIVITY;
            if (_input.TurnsHeadAlone)
                _body.TurnHeadAlone(turn);
            else
                _body.Turn(turn.X, turn.Y);

            _gaze.CountTurn(turn);
            _wheelSecondsLeft = _input.WheelDelta != 0 ? WHEEL_PAUSE : _wheelSecondsLeft - seconds;
            if (!_pack.ControlsView)
                _gaze.LookBack(turn, isHandleHeld: (_left.Drag ?? _right.Drag) is not null, isWheelInUse: _wheelSecondsLeft > 0, seconds);

            _steadyGazeSeconds = turn.Length() < STEADY_GAZE_SPEED * seconds ? _steadyGazeSeconds + seconds : 0;
            // While the other hand has something to do, a look must not be taken for a pull.
            if (_lastUsed.Other is { IsEmpty: true, IsBusy: false })
                _lastUsed.Drag?.WatchLook(delta);
        }
    }

    /// <param name="isCircling">The handle was a crank. Nobody circles evenly, so a pause says nothing.</param>
    bool IsOver(DeskHand hand, HandleView? absorbing, bool isCircling)
    {
        var isAtStop = hand.Drag is not null;
        var hasPaused = isCircling && !isAtStop ? _fromMiddle.Length() > CIRCLING_RADIUS : _stillMouseSeconds > PULL_PAUSE;
        return !_input.IsHeld(hand.Button)
            || (absorbing is null ? isAtStop || hasPaused : (isAtStop && hasPaused) || absorbing.Live() is null);
    }

    void ProcessHandKeys()
    {
        var (useHand, isUsed) = (UseHand, _input.WasPressed(DesktopAction.Use));
        var use = isUsed ? useHand.FindUse() : default;
        // With empty hands, the use key does what a click does wherever it has nothing else to do. A hand that is taking something is no longer
        // empty.
        var clicks =
            isUsed
            && use.Action == UseAction.None
            && PressedHand is null
            && _left is { IsEmpty: true, IsTaking: false }
            && _right is { IsEmpty: true, IsTaking: false };
        foreach (var hand in (ReadOnlySpan<DeskHand>)[_left, _right])
        {
            var isClicked = _input.WasPressed(hand.Button) || (clicks && hand == _right);
            if (isClicked && _teleport.TakesClick)
            {
                _teleport.CallOff();
            }
            else if (isClicked)
            {
                _lastUsed = hand;
                hand.Press();
            }

            // An outstretched arm would sweep the next table.
            if (_input.WasPressed(DesktopAction.Teleport))
                hand.Stop();
        }

        var isThrown = _input.WasPressed(DesktopAction.Throw);
        if ((isUsed || isThrown) && PressedHand is { Load: not null } pressed)
            pressed.CallOff();

        var throwHand = PressedHand ?? KeyHand;
        if (isThrown && throwHand.Load is not null)
            throwHand.Throw();

        if (!isUsed || clicks)
            return;

        if (use.Action == UseAction.None)
        {
            if (useHand.Load is not null)
                _hints.Refuse("Desk_NoUse");
        }
        else if (useHand.LacksOtherHand(use))
        {
            _hints.Refuse("Desk_NeedOtherHand");
        }
        else
        {
            useHand.Use(use);
        }
    }

    void ProcessWheel()
    {
        var notches = _input.WheelDelta;
        if (notches == 0)
            return;

        var free = _lastUsed.IsEmpty ? _lastUsed : _lastUsed.Other;
        if (_lastUsed.Scroll(notches) || _lastUsed.Other.Scroll(notches))
            return;

        if (_gaze.WheelHandle is not { } handle || !(KeyHand.IsEmpty || KeyHand.IsInReach(handle)))
            KeyHand.Extend(notches * METRES_PER_NOTCH);
        else if (!free.IsEmpty)
            _hints.Refuse("Desk_NeedOtherHand");
        else if (free.CanWork(handle))
            free.WorkByWheel(handle, notches);
        else
            free.RefuseTarget();
    }

    /// <summary>Returns whether the player steps against the edge of the play area.</summary>
    bool ProcessSteps()
    {
        var direction = new Vector3(Axis(DesktopAction.Left, DesktopAction.Right), 0, Axis(DesktopAction.Back, DesktopAction.Forward));
        if (direction == Vector3.Zero)
            return false;

        var target = _body.Feet + Vector3.Transform(direction.Normalized() * STRIDE, _body.Torso.Rotation);
        _body.StepTo(target);
        return Math.Max(MathF.Abs(target.X), MathF.Abs(target.Z)) > EmulatedBody.PLAY_AREA_EXTENT;
    }

    /// <summary>Maps keys to controller buttons. Both controllers share one set of keys, which goes to the hand used last.</summary>
    void ProcessButtons()
    {
        // Teleport aiming both pushes the stick forward and presses it, so it works with either control scheme.
        var isAiming = _teleport.PressesStick;
        var stick = new Vector2(
            Axis(DesktopAction.StickLeft, DesktopAction.StickRight),
            Axis(DesktopAction.StickDown, DesktopAction.StickUp)
        );
        _lastUsed.Arm.Stick = _teleport.Stick ?? stick;
        _lastUsed.Arm.Buttons =
            (isAiming ? HandButtons.Stick : 0)
            | Button(DesktopAction.PrimaryButton, HandButtons.Primary)
            | Button(DesktopAction.SecondaryButton, HandButtons.Secondary);
        (_lastUsed.Other.Arm.Stick, _lastUsed.Other.Arm.Buttons) = (Vector2.Zero, HandButtons.None);

        // Only the left controller has a menu button.
        _body.Left.Buttons |= Button(DesktopAction.Menu, HandButtons.Menu);

        HandButtons Button(DesktopAction action, HandButtons button) => _input.IsHeld(action) ? button : HandButtons.None;
    }

    /// <summary>One idle hand waits at the gaze target, and the other turns towards it.</summary>
    void UpdateHands()
    {
        var first = _lastUsed.IsEmpty ? _lastUsed : _lastUsed.Other;
        var attention = _steadyGazeSeconds > GAZE_DWELL_TIME && DraggingHand is null ? 1 : 0;
        // Beside a carried thing, a hand that waits at every loose item and button would only be in the way.
        var isAside = first.Other.Load is not null && first.Click is ClickAction.Take or ClickAction.Fetch or ClickAction.Push;
        first.Update(
            first.Other.IsBusy ? 0
            : isAside ? attention * SECOND_HAND_ATTENTION
            : attention
        );
        first.Other.Update(first.IsBusy ? 0 : attention * SECOND_HAND_ATTENTION);
    }

    /// <summary>Fills the line of keys and chooses the crosshair.</summary>
    void Describe(bool isAtBoundary, float seconds)
    {
        _input.Hints.Clear();
        KeyPrompt.AddAllTo(
            _input.Hints,
            _signs,
            emptyHands: (_left.IsEmpty ? 1 : 0) + (_right.IsEmpty ? 1 : 0),
            hasClicks: !_teleport.TakesClick
        );
        _hints.AddRefusal(_gaze.Target.Owner, _body.View.Forward, _input.WasAnythingPressed, seconds);
        var keyHand = KeyHand;
        _input.Placement = null;
        _edgeHintSecondsLeft = isAtBoundary ? EDGE_HINT_TIME : _edgeHintSecondsLeft - seconds;
        var isAtEdge = _edgeHintSecondsLeft > 0;
        // A scene that is only watched has no hands.
        if (AvatarHands.On(isRight: true) is null && !isAtEdge)
        {
            _input.Aim = AimState.Hidden;
            return;
        }

        if (!MovesHead)
        {
            _input.Aim = AimState.Hidden;
            if (DraggingHand is not null || IsTurningThing)
                _hints.AddMouseHints(DraggingHand);

            return;
        }

        if (_pack.IsOpen)
        {
            _pack.DescribeOpen();
            return;
        }

        var free = keyHand.IsEmpty ? keyHand : keyHand.Other;
        _input.Aim =
            keyHand.AimedSeat is not null || keyHand.Click == ClickAction.StepToSeat ? AimState.Seat
            : !free.IsEmpty || !(_gaze.Target.IsInteractable || free.TouchTerm is not null) ? AimState.Nothing
            : free.Click == ClickAction.None ? AimState.OutOfReach
            : AimState.Target;
        _input.Placement = keyHand.Placement;
        if (isAtEdge && !_teleport.PressesStick)
            DeskTeleport.AddEdgeHint(_input.Hints);
        else
            _teleport.AddHints(_input.Hints);

        // Nothing else that a click would do.
        if (_teleport.TakesClick)
            return;

        var hand = keyHand.IsEmpty && keyHand.Other.IsEmpty ? _right : keyHand;
        _hints.AddHandHints(hand, UseHand.FindUse());
        _pack.AddOffer();
        _hints.AddLastingHints(hand, _input.Aim, canThrow: (PressedHand ?? hand) == hand);
    }

    float Axis(DesktopAction negative, DesktopAction positive) => (_input.IsHeld(positive) ? 1 : 0) - (_input.IsHeld(negative) ? 1 : 0);
}
