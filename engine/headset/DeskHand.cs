namespace Engine;

/// <summary>How mouse and keyboard lead one hand: it waits, goes in, closes or touches, carries and puts down.</summary>
internal sealed class DeskHand(Figure figure, Arm arm, Control button)
{
    enum Doing { Nothing, GoingIn, Touching, Holding, PuttingDown, Pointing }

    const float SHORT_OF_IT = 0.15f;          // metres that a waiting hand keeps from what the player looks at
    const float PRESSING = 0.02f;             // metres that a touching palm goes in
    const float CLOSE = 0.025f;               // metres before the hand is there: fingers are not that quick
    const float STRAIGHT = 3;                 // how much the way in of a button counts for the hand that pushes it
    const float PUSHED = 0.012f;              // metres before the hand is there, for a button that has to go in
    const float STROKING_PACE = 1.2f;         // metres a second
    const float SHORTEST_GRIP = 0.08f;        // seconds: a click is a whole tap, however short
    const float LONGEST_TAP = 0.3f;           // seconds
    const float LONGEST_WAY = 0.8f;           // seconds
    const float LONGEST_REACH = 1.3f;         // seconds: for some things the player has to bend over
    const float SECONDS_TO_OPEN = 0.1f;       // the hand stays for so long, or it would take the thing along
    const float IN_HAND = 0.1f;               // metres from the palm up to which a thing is in the hand
    const float LEFT_BEHIND = 0.07f;          // metres that a thing lags when the game has not let the hand take it
    const float FLAT = 0.045f;                // metres
    const float LIFT = 0.18f;                 // metres
    const float SECONDS_TO_LIFT = 0.2f;
    const float CARRYING_PACE = 1.6f;         // metres a second

    readonly List<Collider> _parts = [];
    Doing _doing;
    float _seconds;
    bool _isOpen, _isWaiting, _isPointing;
    Sight _target;
    Vector3 _spot;                            // of the target, in its own space
    Collider? _held;
    float _distance;                          // metres between the two at that moment
    Vector3 _size, _middle;                   // of the thing: as it stands there, and seen from the hand
    Pose _grip;                               // of the hand as it took hold, seen from the eyes
    Pose _stay;                               // the same in the room
    Quaternion _showing = Quaternion.Identity; // how the wrist is turned so that he sees what he carries
    Operation? _operation;                    // of what gives way in one manner only
    IFixture? _button;                        // that the open hand pushes

    public Arm Arm => arm;

    /// <summary>It stays where it is, and closed if it was, whatever the player does.</summary>
    public bool IsFixed { get; private set; }

    /// <summary>It is beside what the player looks at, ready for a click, or has just got one.</summary>
    public bool IsWaiting => _isWaiting && _doing is Doing.Nothing or Doing.GoingIn;

    /// <summary>The player looks at something for hands, and this one doesn't get there.</summary>
    public bool IsTooShort { get; private set; }

    /// <summary>What it would do with that, if it is no loose thing.</summary>
    public Give? WaitsFor { get; private set; }

    /// <summary>The mouse moves a lever or a dial, and not the head.</summary>
    public bool IsOperating => _operation is not null && !IsFixed;

    /// <summary>Its finger is on a panel that is out of reach.</summary>
    public bool IsPointing => _doing == Doing.Pointing || (_isPointing && _doing == Doing.Nothing);

    /// <summary>It has something to do. Gestures had better take the other one.</summary>
    public bool IsTaken => IsFixed || _doing != Doing.Nothing;

    /// <summary>What wheel and mouse have moved the hand by: right, up and away as the player sees it.</summary>
    public Vector3 Nudge { get; set; }

    public Quaternion Twist { get; set; } = Quaternion.Identity;

    /// <summary>The thing in this hand, if there is one.</summary>
    public Collider? Held => _held.Live();

    /// <summary>What it holds goes where it goes.</summary>
    public bool IsCarrying => Held is { } thing && (Eyesight.IsLoose(thing) || Headset.IsOwn(thing));

    float DistanceTo(Collider? thing) => thing is null ? 0 : Vector3.Distance(thing.ClosestPoint(Palm), Palm);

    Vector3 Palm => Headset.ToWorld(arm.Pose.ToOuter(new Vector3(0, -0.03f, 0.02f)));

    public void ToggleFixed()
    {
        IsFixed = !IsFixed;
        if (IsFixed)
            arm.Send(Anchor.Room, arm.Pose);

        // From where it is now, all counts anew.
        Settle();
    }

    /// <summary>A hand that has stayed only to hold something out is free once the other one has taken that.</summary>
    public void GiveWayTo(DeskHand other)
    {
        if (!IsFixed || !IsCarrying || Held is not { } thing || other.Held is not { } taken || !Eyesight.AreOne(thing, taken))
            return;

        ToggleFixed();
        LetGo();
    }

    public void Operate(Desk desk) => _operation?.Pull(figure.View, desk.Mouse, desk.Wheel);

    public void Lead(Desk desk, Sight sight, bool isCalm, bool mayWait, float seconds)
    {
        if (IsFixed && desk.WasPressed(button))
            ToggleFixed();

        if (IsFixed)
            return;

        _seconds += seconds;
        if (_doing is Doing.Holding or Doing.Touching && !desk.IsHeld(button) && _seconds > SHORTEST_GRIP)
            Stop(sight, isCalm);

        // Who sets out takes along what he carries, but no outstretched arm: it would sweep the next table.
        if (desk.WasPressed(Control.Go) && _doing is Doing.Holding or Doing.Touching && !IsCarrying)
            LetGo();

        // A gesture moves the hand by itself; only letting go is still the player's.
        if (figure.IsBusy(arm))
            return;

        if (_doing == Doing.Nothing && desk.WasPressed(button))
        {
            if (CanPointAt(sight))
                (_doing, _seconds, arm.Fingers) = (Doing.Pointing, 0, Fingers.Pointing);
            else
                Begin(sight, isOpen: desk.IsHeld(Control.Open));
        }

        switch (_doing)
        {
            case Doing.GoingIn:
                GoIn();
                break;
            case Doing.Holding:
                Hold(sight, isPressing: desk.IsHeld(Control.Open));
                break;
            case Doing.Touching:
                Touch(sight);
                break;
            case Doing.PuttingDown when desk.WasPressed(button):
                // It was lifted long ago, and from another place.
                (_doing, _seconds) = (Doing.Holding, Math.Max(_seconds, SECONDS_TO_LIFT));
                break;
            case Doing.PuttingDown:
                PutDown();
                break;
            case Doing.Pointing:
                Press(sight, isHeld: desk.IsHeld(button));
                break;
            case Doing.Nothing when _seconds < SECONDS_TO_OPEN:
                break;
            case Doing.Nothing:
                _isWaiting = isCalm && mayWait && IsOfInterest(sight);
                _isPointing = isCalm && mayWait && CanPointAt(sight);
                IsTooShort = isCalm && mayWait && !_isWaiting && !_isPointing && sight.Thing is { } thing && Eyesight.IsForHands(thing);
                WaitsFor = !_isWaiting ? null : sight.IsOnPanel ? Give.In : sight.Fixture?.Give;
                if (_isWaiting)
                    WaitAt(sight);
                else if (_isPointing)
                {
                    PointAt(sight.Point);
                    arm.Fingers = Fingers.Pointing;
                }
                else
                    Rest();
                break;
        }
    }

    /// <summary>For a wall or a table top no hand comes into the view.</summary>
    bool IsOfInterest(Sight sight) => sight.Thing is { } thing && Eyesight.IsForHands(thing) && figure.CanReach(arm, sight.Point);

    bool CanPointAt(Sight sight) => sight.IsOnPanel && !figure.CanReach(arm, sight.Point);

    void PointAt(Vector3 point) => arm.Send(Anchor.Room, figure.PointingAt(arm, point));

    /// <summary>Pulls the trigger as soon as the finger is on the spot, for as long as the player likes but never for less than a click.</summary>
    void Press(Sight sight, bool isHeld)
    {
        // It goes on where the player looks, also beyond the panel: so a slider is pulled to its end.
        PointAt(sight.Thing is null ? figure.View.ToOuter(new Vector3(0, 0, 2)) : sight.Point);
        if (arm.HasArrived || _seconds > LONGEST_WAY)
            arm.Fingers = Fingers.Pressing;

        if (!isHeld && arm.Fingers == Fingers.Pressing && arm.AreFingersSet)
            LetGo();
    }

    void Begin(Sight sight, bool isOpen)
    {
        // Nothing there: the hand stretches out to where the player looks and closes on air, or on what is only just too far.
        _target = sight.Thing is not null ? sight : sight with { Point = figure.View.ToOuter(new Vector3(0, 0, 2)) };
        _button = sight.Fixture is { Give: Give.In } button ? button : null;
        isOpen |= _button is not null;
        // Straight in, or a bell would be pushed along the table.
        if (_button is not null && _button.Axis != Vector3.Zero)
            _target = sight with { Normal = STRAIGHT * Headset.DirectionToRoom(_button.Axis) };

        if (_button is not null)
            _target = _target with { Point = sight.OverTheMiddleOf(_button) };

        _spot = sight.Thing?.Transform.PointToLocal(Headset.ToWorld(isOpen ? sight.Point : sight.Grip)) ?? Vector3.Zero;
        (_doing, _seconds, _isOpen) = (Doing.GoingIn, 0, isOpen);
        Settle();
        arm.Fingers = Fingers.Open;
    }

    void GoIn()
    {
        // It follows what it wants to take. A button gives way, and a hand that followed it would never be done pushing.
        var followed = _button is null ? _target.Thing.Live() : null;
        var point = figure.Within(arm, followed is null ? _target.Point : Headset.ToRoom(followed.Transform.PointToWorld(_spot)));
        var goal = _isOpen ? figure.Touching(arm, point, _target.Normal, _button is null ? PRESSING : 0) : figure.Taking(arm, point, _target.GripNormal);
        figure.GoIn(arm, goal, _target.Thing.Live());

        var isClose = Vector3.Distance(arm.Pose.Position, goal.Position) < (_button is not null ? PUSHED : _isOpen ? CLOSE + PRESSING : CLOSE);
        if (isClose && !_isOpen)
            arm.Fingers = Fingers.Fist;

        // Some things run away from a hand. It doesn't go after them for ever.
        var isThere = _isOpen ? isClose : arm is { IsClosed: true, AreFingersSet: true };
        if (!isThere && _seconds < LONGEST_REACH)
            return;

        _seconds = 0;
        Settle();
        _doing = _isOpen ? Doing.Touching : Doing.Holding;
        // A tool that turns its handle into the hand may be anywhere on its way.
        var hangsOnIt = followed is not null && Headset.IsOwn(followed) && Eyesight.IsInHand(followed);
        _held = _isOpen ? null : hangsOnIt ? followed : figure.Eyesight.Nearest(Palm, IN_HAND);
        if (_held is not { } held)
            return;

        Measure(held);
        if (Sight.FixtureAt(held) is { Give: not Give.In } fixture)
            _operation = new Operation(fixture, held.Transform, arm.Pose);
    }

    /// <summary>Takes the hand's present pose for the one that mouse and wheel move it from.</summary>
    void Settle()
    {
        (_grip, _stay) = (arm.SeenFrom(Anchor.View, figure), arm.Pose);
        (Nudge, Twist, _showing) = (Vector3.Zero, Quaternion.Identity, Quaternion.Identity);
    }

    /// <summary>How large the thing is, and how it lies in the hand: it stays so.</summary>
    void Measure(Collider held)
    {
        _distance = DistanceTo(held);
        var bounds = held.Bounds;
        _parts.Clear();
        held.Body?.Object.Collect(_parts);
        foreach (var part in _parts)
            bounds = bounds.With(part.Bounds);

        _size = bounds.Size;
        _middle = arm.Pose.ToInner(Headset.ToRoom(bounds.Centre));
        // A mug shows below the hand, and has to stay upright. A key or a coin would be hidden.
        _showing = IsCarrying && _size.Y < FLAT ? Rotations.Euler(0, -25 * arm.Side, -125 * arm.Side) : Quaternion.Identity;
    }

    void Hold(Sight sight, bool isPressing)
    {
        if (_operation is not null)
        {
            figure.KeepsLeaning = true;
            arm.Send(Anchor.Room, _operation.Hand);
            return;
        }

        // On something that hands are made for but can't take along, it stays while the player looks around.
        if (!IsCarrying && Held?.Object.GetInParents<IHandled>() is not null)
        {
            figure.KeepsLeaning = true;
            var body = figure.Body.Rotation;
            var turn = body * Twist * Quaternion.Conjugate(body);
            arm.Send(Anchor.Room, new Pose(_stay.Position + Vector3.Transform(Nudge, body), Quaternion.Normalize(turn * _stay.Rotation)));
            return;
        }

        // Not everything that fingers close on may be taken along: what stays behind is let be, and the hand goes back to it.
        if (Held is { } thing && !Eyesight.IsInHand(thing) && DistanceTo(thing) > _distance + LEFT_BEHIND)
            _held = null;

        if (IsCarrying && Held is { } held)
        {
            Carry(held, sight, isPressing);
            return;
        }

        figure.KeepsLeaning = true;
        HoldInView(_grip.Position);
    }

    void Carry(Collider held, Sight sight, bool isPressing)
    {
        if (isPressing && CanPutTo(sight))
            arm.Send(Anchor.Room, Putting(sight, PRESSING + Nudge.Z));
        else if (_seconds < SECONDS_TO_LIFT)
            Lift(held);
        else
            HoldInView(figure.View.ToInner(Figure.Over(arm, figure.CarryingPlaceOf(arm, held))));
    }

    /// <summary>Up first, or it would be dragged through what stands before it.</summary>
    void Lift(Collider held)
    {
        // Meanwhile a tool finds its place in the hand.
        if (Headset.IsOwn(held))
            Measure(held);

        figure.KeepsLeaning = true;
        var lift = LIFT * Figure.DepthOf(_stay.Position - _size.Y * Vector3.UnitY);
        arm.Send(Anchor.Room, _stay with { Position = _stay.Position + lift * Vector3.UnitY }, CARRYING_PACE);
    }

    void HoldInView(Vector3 place) =>
        arm.Send(Anchor.View, new Pose(place + Nudge, Quaternion.Normalize(Twist * _showing * _grip.Rotation)), CARRYING_PACE);

    void PutDown()
    {
        var goal = Putting(_target, depth: 0);
        arm.Send(Anchor.Room, goal with { Position = Figure.Over(arm, goal.Position) });
        if (arm.HasArrived || _seconds > LONGEST_WAY)
            LetGo();
    }

    bool CanPutTo(Sight sight) => sight.Thing is not null && figure.CanReach(arm, sight.Point);

    /// <summary>Where the hand goes to bring what it holds to a surface.</summary>
    Pose Putting(Sight sight, float depth)
    {
        // As it lay, unless the player has turned it: then as he sees it.
        var twist = Twist.IsIdentity ? Twist : Twist * _showing;
        var turn = Quaternion.Normalize(figure.LevelOf(Anchor.View) * twist * _grip.Rotation);
        var thickness = Vector3.Dot(Vector3.Abs(sight.Normal), _size) / 2;
        return new Pose(sight.Point + sight.Normal * (thickness - depth) - Vector3.Transform(_middle, turn), turn);
    }

    void Touch(Sight sight)
    {
        // A button is held down where it is, wherever the eyes go.
        if (_button is not null)
            return;

        if (sight.Thing is null || !figure.CanReach(arm, sight.Point))
            return;

        // Over the surface as the eyes go, and after the thing if it gives way.
        var palm = figure.Touching(arm, sight.Point, sight.Normal, PRESSING + Nudge.Z);
        arm.Send(Anchor.Room, palm with { Rotation = Twist * palm.Rotation }, STROKING_PACE);
    }

    void WaitAt(Sight sight)
    {
        var pose = figure.Waiting(arm, sight.Grip, Math.Max(0, SHORT_OF_IT - Nudge.Z));
        arm.Send(Anchor.View, new Pose(figure.View.ToInner(figure.Eyesight.FindWay(arm.Pose.Position, pose.Position)), Quaternion.Conjugate(figure.LevelOf(Anchor.View)) * pose.Rotation));
        (arm.Fingers, arm.IsCareful) = (Fingers.Relaxed, true);
    }

    void Rest()
    {
        Nudge = Vector3.Zero;
        figure.Rest(arm);
    }

    /// <summary>The button is up. What the hand carries it puts where the player looks, unless he has only tapped it or is swinging it.</summary>
    void Stop(Sight sight, bool isCalm)
    {
        if (isCalm && IsCarrying && _seconds > LONGEST_TAP && CanPutTo(sight))
            (_doing, _target, _seconds) = (Doing.PuttingDown, sight, 0);
        else
            LetGo();
    }

    void LetGo()
    {
        (_doing, _seconds, _held, _target, _operation, _button) = (Doing.Nothing, 0, null, default, null, null);
        arm.Fingers = Fingers.Open;
    }
}
