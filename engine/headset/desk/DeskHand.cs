namespace Engine;

/// <summary>What a click of a hand's button would do now.</summary>
internal enum ClickAction
{
    None,
    Take,
    Fetch,
    Push,
    Work,
    GripPair,
    Point,
    Touch,
    Put,
    Seat,
    StepToSeat,
    Drop,
    DropThere,
    HoldOut,
    TooFarToPut,
    OutOfReach,
    DoesNotFit,
    PushWithOther,
    NoFreeHand,
    OpenFirst,
    Clench,
}

/// <summary>
/// One hand at a desk. A button, the use key or the wheel starts a move, which is a routine that steers the arm for some ticks.
/// Between moves the hand carries what it has, waits beside what the player looks at, or rests.
/// </summary>
internal sealed partial class DeskHand(EmulatedBody body, Arm arm, Gaze gaze, DesktopInput input, HandHints hints, DesktopAction button)
{
    // Seconds.
    const float LONG_PRESS = 0.35f;
    const float PRESS_BUFFER = 0.5f; // a press during a move waits this long for its end
    const float BUTTON_REST = 0.8f; // after a push, in which buttons may ignore the hand
    const float SECONDS_TO_OPEN = 0.07f; // after a release, or the hand would drag the thing along

    readonly Stack<IEnumerator> _move = new();
    float _time,
        _pressTime = float.NegativeInfinity,
        _releaseTime = float.NegativeInfinity,
        _pushTime = float.NegativeInfinity,
        _moveTime = float.NegativeInfinity; // when the last move was still running
    bool _isPressPending,
        _isTaking;

    // The seat under the crosshair that would take the load if it were in reach.
    ISeat? _farSeat;

    // The seat from which the hand has fetched its load from afar.
    ISeat? _fetchedFrom;

    // The player looks right beside the seat. A click means it, and a long press what is there.
    bool _isBesideSeat;

    // What the player looked at when clicking. By the time that the hand is free, or the button works again, they may look at the next one.
    GazeHit _pressedTarget;

    // Buttons that were pressed after that one, before the hand got to it.
    readonly List<GazeHit> _nextButtons = [];

    public Arm Arm => arm;

    public DesktopAction Button => button;

    public DeskHand Other { get; set; } = null!;

    /// <summary>What the hand carries, if anything.</summary>
    public CarriedThing? Load { get; private set; }

    /// <summary>The hand has taken its load in this tick.</summary>
    public bool HasNewLoad { get; private set; }

    /// <summary>The glove that the hand wears, if any.</summary>
    public SceneObject? Worn => Avatar?.Seat?.Occupant;

    /// <summary>A move or a gesture is steering the arm.</summary>
    public bool IsBusy => _move.Count > 0 || body.IsBusy(arm);

    /// <summary>
    /// The hand holds and wears nothing, so it can make a sign or help the other. One that waits at a handle for the wheel lets go for that.
    /// </summary>
    public bool IsEmpty => (Avatar?.Held is null || IsAtWheel) && Worn is null;

    /// <summary>The hand is still on its way to a thing that it will hold.</summary>
    public bool IsTaking => _isTaking && _move.Count > 0;

    /// <summary>The seat that a click would put the load into.</summary>
    public ISeat? AimedSeat { get; private set; }

    public ClickAction Click { get; private set; }

    /// <summary>What the player looks at with a full hand is too far away for the load, or a seat for something else.</summary>
    public bool IsClickFar =>
        Click is ClickAction.Drop or ClickAction.StepToSeat or ClickAction.TooFarToPut or ClickAction.OutOfReach or ClickAction.DoesNotFit;

    /// <summary>Whoever the load would be held out to takes nothing by hand.</summary>
    public bool IsHeldOutInVain => gaze.Surface.Recipient is { TakesByHand: false };

    /// <summary>A few steps would bring what the player looks at within reach.</summary>
    public bool CanStepCloser =>
        body.CanStepWithinReach(arm, _farSeat is { } seat ? Headset.ToRoom(seat.Trigger.Bounds.Centre) : gaze.Target.Point);

    /// <summary>What the hand carries fits where the player looks, and no step brings that within reach.</summary>
    public bool IsSeatUnreachable => _farSeat is not null && !CanStepCloser;

    /// <summary>
    /// The empty other hand gets what the player looks at from here, so nobody needs to step closer: there is no seat for the load.
    /// </summary>
    public bool IsTargetForOther => _farSeat is null && Other.Click is ClickAction.Take or ClickAction.Fetch or ClickAction.Work;

    /// <summary>The pair of handles that the other hand holds one of, or that the player looks at.</summary>
    public HandlePair? AimedPair => (Other.Drag?.Owner ?? gaze.Target.Owner)?.Get<HandlePair>();

    /// <summary>The button or plunger that the pending press is meant for, if any.</summary>
    GazeHit? PressedButton =>
        (_pressedTarget.IsButton ? IsEmpty || PushesWithLoad : IsEmpty && _pressedTarget.Fixture is { IsPlunger: true })
        && IsInReach(_pressedTarget)
            ? _pressedTarget
            : null;

    /// <summary>A click would only stretch the empty hand out to somebody, who then speaks.</summary>
    public bool IsAddressing =>
        IsEmpty
        && Click is ClickAction.None or ClickAction.Touch
        && TouchTerm is null
        && Addressees.All.Exists(static somebody => somebody.WouldSpeak);

    /// <summary>The player looks at a button that doesn't work for now.</summary>
    public bool IsButtonDead => gaze.Target is { IsButton: true, IsInteractable: false };

    /// <summary>With both hands full, a button is pushed with what the hand carries.</summary>
    bool PushesWithLoad => Load is not null && !Other.IsEmpty && AimedSeat is null;

    /// <summary>
    /// A button may ignore the hand for a moment after a push. A click waits until the button works again, instead of just touching it.
    /// </summary>
    bool AwaitsButton => PressedButton is { IsInteractable: false } && !IsPressOutdated;

    bool IsPressOutdated => _time >= _pressTime + PRESS_BUFFER && !(PressedButton is { IsButton: true } && _time < _pushTime + BUTTON_REST);

    IAvatarHand? Avatar => AvatarHands.On(arm.IsRight);

    bool IsButtonDown => input.IsHeld(button);

    /// <summary>The last press has lasted long enough not to be a click. Until its button comes up, that may still change.</summary>
    bool IsLongPress => (IsButtonDown ? _time : _releaseTime) - _pressTime >= LONG_PRESS;

    /// <summary>Starts a move in place of the running one. It may yield null to wait a tick, or another move to wait for that.</summary>
    public void Start(IEnumerator move)
    {
        End();
        _move.Push(move);
        LetGoOfHandle();
    }

    /// <summary>Ends the running move or sign. The hand keeps what it carries, and lets go of a handle.</summary>
    public void Stop()
    {
        End();
        LetGoOfHandle();
    }

    void End()
    {
        _move.Clear();
        body.CancelSign(arm);
        Drag = null;
        IsAtWheel = false;
        _isUseForTwo = _isTaking = false;
    }

    /// <summary>Comes before anything else that the hand does, or the hand would take the handle along.</summary>
    void LetGoOfHandle()
    {
        if (IsAtHandle)
            _move.Push(LetGo());
    }

    /// <summary>Looks at what the game's hand holds, and works out what a click would do. Call first in each tick.</summary>
    public void Observe(float seconds)
    {
        _time += seconds;
        var carried = Avatar is { IsCarrying: true } avatar ? avatar.Held : null;
        HasNewLoad = carried is not null && carried != Load?.Object;
        if (carried != Load?.Object)
            SetLoad(carried);
        if (Worn is null)
            _gloveAim = Vector2.Zero;
        if (gaze.Target.Owner != _targetAtFace)
            _targetAtFace = null;

        Load?.FindUsables();
        _farSeat = null;
        _isBesideSeat = false;
        AimedSeat = Load is null
            ? null
            : gaze.FindSeat(Load.Object, arm)
                ?? FindSeatBehind(Other.Drag?.Owner, Load.Object, isShut: false)
                ?? FindSeatOfRecipient(Load.Object);
        Click = ChooseClick();
        if (IsButtonDown)
            _releaseTime = _time;
    }

    /// <summary>
    /// Queues a press of the hand's button. It takes the last one's place, but different buttons are all pushed, in turn: a code may be
    /// entered faster than the hand moves.
    /// </summary>
    public void Press() => Press((IsEmpty ? gaze.FindCarriedButton() : null) ?? gaze.Target);

    void Press(GazeHit target)
    {
        var last =
            _nextButtons.Count > 0 ? _nextButtons[^1]
            : _isPressPending ? PressedButton
            : null;
        if (!target.IsButton || last is not { IsButton: true })
        {
            _nextButtons.Clear();
            SetPressed(target);
        }
        else if (last.Value.Owner != target.Owner)
        {
            _nextButtons.Add(target);
        }
    }

    /// <param name="attention">
    /// What an idle hand does about the gaze target: at 1 it waits beside it, below that it rests and turns towards it.
    /// </param>
    public void Update(float attention)
    {
        if (!_isPressPending && _nextButtons.Count > 0)
        {
            SetPressed(_nextButtons[0]);
            _nextButtons.RemoveAt(0);
        }

        if (_isPressPending && _move.Count == 0 && !body.IsThrowing(arm) && !AwaitsButton)
        {
            _isPressPending = false;
            var isTaking = PressedButton is null && Click is ClickAction.Take or ClickAction.Fetch;
            if (ClickMove() is { } move)
                Start(move);

            _isTaking = isTaking;
        }

        _isPressPending &= !IsPressOutdated;
        // A collider would keep its whole scene in memory.
        if (!_isPressPending)
            _pressedTarget = default;

        if (StepMove() || body.IsBusy(arm))
        {
            _moveTime = _time;
            return;
        }

        if (Load is not null)
            Carry(Load);
        else if (Worn is not null)
            HoldGloveOut();
        else
            Wait(attention);
    }

    void SetPressed(GazeHit target) => (_isPressPending, _pressTime, _pressedTarget) = (true, _time, target);

    /// <summary>Opens the hand, and waits for the thing to have left it.</summary>
    public IEnumerator LetGo()
    {
        // Only when this move is stepped: while the window has no focus, the game doesn't notice that a hand opens.
        arm.Fingers = FingerPose.Open;
        var isAtDial = IsAtHandle && Avatar!.Held!.Get<IFixture>() is { Motion: FixtureMotion.Twist };
        yield return isAtDial ? TurnBackFromDial() : Pause(SECONDS_TO_OPEN);
    }

    public IEnumerator Pause(float seconds)
    {
        for (var end = _time + seconds; _time < end; )
            yield return null;
    }

    /// <summary>Forgets what was clicked, and ends what the hand does about it. The button's release then does nothing.</summary>
    public void CallOff()
    {
        _isPressPending = false;
        _nextButtons.Clear();
        Stop();
    }

    /// <summary>
    /// Finds the seat for a thing behind a door. While the other hand holds a door, the player need not look at the seat: dragging the door
    /// past its stop has often turned the head away.
    /// </summary>
    /// <param name="isShut">
    /// Looks for a free seat that will take the thing once the door is open, in place of one that takes it now.
    /// </param>
    ISeat? FindSeatBehind(SceneObject? door, SceneObject thing, bool isShut)
    {
        if (door is null)
            return null;

        foreach (var seat in Seats.All)
        {
            if (IsBehind(door, seat) && body.CanReach(arm, Headset.ToRoom(seat.Trigger.Bounds.Centre)) && IsWanted(seat))
                return seat;
        }

        return null;

        bool IsWanted(ISeat seat) => isShut ? seat.Occupant is null && seat.Fits(thing) && !seat.Accepts(thing) : seat.Accepts(thing);
    }

    static bool IsBehind(SceneObject door, ISeat seat)
    {
        const float MAX_DISTANCE = 0.3f; // metres from the hinge
        return Vector3.Distance(seat.Trigger.Bounds.Centre, door.Transform.Position) < MAX_DISTANCE
            && !SpatialQueries.MovesWithPlayer(seat.Trigger);
    }

    /// <summary>Whether a seat is there, whatever it is for.</summary>
    static bool IsAtSeat(GazeHit surface)
    {
        const float SURROUNDINGS = 0.05f; // metres
        var point = Headset.ToWorld(surface.Point);
        foreach (var seat in Seats.All)
        {
            if (Vector3.Distance(seat.Trigger.ClosestPoint(point), point) < SURROUNDINGS)
                return true;
        }

        return false;
    }

    /// <summary>What somebody near wants may also be let go before them, if the hand doesn't quite get to its place.</summary>
    ISeat? FindSeatOfRecipient(SceneObject thing)
    {
        if (gaze.Surface.Recipient is null || !IsInReach(gaze.Surface) || gaze.FindSeat(thing, arm: null) is not { } seat)
            return null;

        var nearest = seat.Trigger.ClosestPoint(Headset.ToWorld(body.ShoulderOf(arm)));
        return body.CanReach(arm, Headset.ToRoom(nearest)) ? seat : null;
    }

    ClickAction ChooseClick()
    {
        if (Avatar is not { } avatar)
            return IsInReach(gaze.Surface) ? ClickAction.Touch : ClickAction.None;
        if (Load is not null)
            return ChooseClickWithLoad();
        if (Worn is not null)
            return ClickAction.Clench;

        if (AimedPair is { } pair && body.CanReach(arm, Headset.ToRoom(pair.HandleFor(arm.IsRight).Transform.Position)))
            return ClickAction.GripPair;

        var target = gaze.Target;
        if (target.IsOnPanel)
            return ClickAction.Point;
        if (IsInReach(target))
            return ChooseClickInReach(target);

        var isFetchable = target.IsInteractable && (target.Fixture is null || (target.IsButton && avatar.PushesFromAfar));
        return isFetchable && IsInFetchRange(target, avatar) ? ClickAction.Fetch : ClickAction.None;
    }

    ClickAction ChooseClickInReach(GazeHit target)
    {
        if (!target.IsInteractable || target.Owner == Other.Drag?.Owner)
            return ClickAction.Touch;

        return target.IsButton ? ClickAction.Push
            : target.IsHandle ? ClickAction.Work
            : ClickAction.Take;
    }

    ClickAction ChooseClickWithLoad()
    {
        const float TABLE_RANGE = 3; // metres
        const float MIN_TABLE_HEIGHT = 0.3f; // metres
        const float SEAT_SURROUNDINGS = 0.25f; // metres around a seat in which a click would otherwise drop the load
        if (AimedSeat is not null)
            return ClickAction.Seat;

        // A click on what a click works is meant for that, so the empty hand does it.
        var isForClick = gaze.Target.IsButton || gaze.Target.Fixture is { ClickTerm: not null };
        if (
            isForClick
            && Other.IsEmpty
            && Other.ChooseClick() is ClickAction.Push or ClickAction.Work or ClickAction.Touch or ClickAction.Fetch
        )
            return ClickAction.PushWithOther;
        if (!Other.IsEmpty && Other.Drag?.Owner != gaze.Target.Owner && IsInReach(gaze.Target))
        {
            if (gaze.Target.IsButton)
                return ClickAction.Push;
            // Whoever clicks what a click works, or where a palm is wanted, doesn't mean to lay the load there.
            if (TouchTerm is not null || (isForClick && gaze.Target.IsInteractable && CarrierOf(gaze.Target) is null))
                return ClickAction.NoFreeHand;
        }

        if (gaze.Surface.IsButton)
            return ClickAction.OutOfReach;

        // From a shut lid the load would slide to the floor.
        if (gaze.Target.IsHandle && FindSeatBehind(gaze.Target.Owner, Load!.Object, isShut: true) is not null)
            return ClickAction.OpenFirst;

        if (gaze.Surface.Recipient is not null && gaze.FindSeat(Load!.Object, arm: null) is null)
            return ClickAction.HoldOut;

        if (gaze.IsAtSeatForOthers(Load!.Object))
            return ClickAction.DoesNotFit;

        var surface = gaze.Surface;
        var isSupported = IsInReach(surface) && (surface.IsLevel || body.Queries.HasSupportBelow(surface));
        // Whoever holds a lid open means to put something under it, and not to drop it. From a seat that is for other things, it would roll off.
        if (Other is { Drag: { } lid, IsButtonDown: true } && (!isSupported || Other.HasMouse || IsAtSeat(surface)))
            return FindSeatBehind(lid.Owner, Load!.Object, isShut: true) is null ? ClickAction.DoesNotFit : ClickAction.OpenFirst;

        if (isSupported)
            return ClickAction.Put;

        // A click on a table or a seat that is just out of reach must not drop the load on the floor. Nor must one right beside a seat, or on a
        // far handle or thing: whoever means to drop the load looks at the floor or a wall.
        AimedSeat = gaze.FindSeat(Load!.Object, arm, SEAT_SURROUNDINGS);
        _isBesideSeat = AimedSeat is not null;
        if (_isBesideSeat)
            return ClickAction.Seat;

        _farSeat = gaze.FindSeat(Load.Object, arm: null, SEAT_SURROUNDINGS);
        if (_farSeat is not null)
            return _farSeat == _fetchedFrom && CanStepCloser ? ClickAction.StepToSeat : ClickAction.TooFarToPut;
        if (IsInReach(surface))
            return ClickAction.DropThere;

        var isTable =
            surface is { Collider: not null, IsLevel: true, Point.Y: > MIN_TABLE_HEIGHT }
            && Vector3.Distance(surface.Point, body.View.Position) < TABLE_RANGE;
        return isTable && gaze.Target.Fixture is null ? ClickAction.TooFarToPut
            : gaze.Target.IsInteractable || gaze.Target.IsForHands || TouchTerm is not null ? ClickAction.OutOfReach
            : ClickAction.Drop;
    }

    IEnumerator? ClickMove() =>
        Click switch
        {
            _ when PressedButton is { IsInteractable: true } button => Load is { } load ? PushOnRelease(load, button)
            : button.IsButton ? Push(button)
            : WorkByMouse(button),
            ClickAction.Take => Take(gaze.Target),
            ClickAction.Fetch => Fetch(gaze.Target),
            ClickAction.Push => Load is { } load ? PushOnRelease(load, gaze.Target) : Push(gaze.Target),
            ClickAction.Work => WorkByMouse(gaze.Target),
            ClickAction.GripPair => WorkByMouse(GazeHit.On(AimedPair!.HandleFor(arm.IsRight))),
            ClickAction.Point => Point(),
            ClickAction.Touch => Touch(),
            ClickAction.Put
            or ClickAction.Seat
            or ClickAction.StepToSeat
            or ClickAction.Drop
            or ClickAction.DropThere
            or ClickAction.HoldOut
            or ClickAction.TooFarToPut
            or ClickAction.OutOfReach
            or ClickAction.DoesNotFit
            or ClickAction.NoFreeHand
            or ClickAction.OpenFirst => PutOrApply(Load!),
            ClickAction.PushWithOther => PassPressOn(Load!),
            ClickAction.Clench => Clench(),
            _ => CloseOnAir(),
        };

    /// <summary>With a full hand, a click counts when the button comes up: until then, the use or throw key may take its place.</summary>
    IEnumerator AwaitRelease(CarriedThing load)
    {
        while (IsButtonDown && Load == load)
        {
            Carry(load);
            yield return null;
        }
    }

    IEnumerator PushOnRelease(CarriedThing load, GazeHit button)
    {
        yield return AwaitRelease(load);
        yield return PushWith(load, button);
    }

    IEnumerator PassPressOn(CarriedThing load)
    {
        var target = gaze.Target;
        yield return AwaitRelease(load);
        if (Load == load)
            Other.Press(target);
    }

    bool IsInFetchRange(GazeHit hit, IAvatarHand avatar) =>
        Vector3.Distance(body.ShoulderOf(arm), hit.Point) < FETCH_ARM_LENGTH + avatar.DistanceGrabRange;

    public bool IsInReach(GazeHit hit) => hit.Collider is not null && body.CanReach(arm, hit.Point);

    /// <summary>Runs the move up to its next wait. Returns false once it has ended.</summary>
    bool StepMove()
    {
        while (_move.TryPeek(out var move))
        {
            if (!move.MoveNext())
                _move.Pop();
            else if (move.Current is IEnumerator inner)
                _move.Push(inner);
            else
                return true;
        }

        return false;
    }
}
