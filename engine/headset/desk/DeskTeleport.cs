namespace Engine;

/// <summary>
/// The teleport key. After a teleport it centres the player in the play area and turns the view to the nearest <see cref="Outlook"/>.
/// </summary>
internal sealed class DeskTeleport(EmulatedBody body, DesktopInput input)
{
    const float TELEPORT_WINDOW = 1; // seconds after the teleport key is released
    const float TELEPORT_DISTANCE = 0.5f; // metres in one tick: only a teleport is that fast

    // Exponential rate per second. Most of the turn is hidden by the fade; the rest shows the player which way it went.
    const float TURN_RATE = 13;
    const float TURN_RATE_ON_THE_SPOT = 3; // without a fade

    // Seconds.
    const float TAP_TIME = 0.25f;
    const float CALL_OFF_TIME = 0.05f; // after the key is let go

    // Degrees between the direction of travel and an outlook, beyond which the player has to look for what was ahead of them.
    const float MAX_TURN_ON_WAY_BACK = 75;

    const float MAX_ANGLE_AHEAD = 45; // degrees between the direction of travel and a place to which it may go on

    const float MIN_OPPOSITE_ANGLE = 120; // degrees from an elevator's doors

    // Degrees to the side and up or down from the view's centre, within which an object is well in view.
    static readonly Vector2 _comfortableView = new(38, 26);

    // The same for the next place on the way back, which the teleport key has to mark.
    static readonly Vector2 _markedView = new(15, 26);

    // The places from the way out to the present one, as the player would go back. Empty where there is no way out.
    readonly List<Outlook> _way = [];

    float _heldSeconds;
    bool _isCalledOff;
    Vector3? _target; // what the player is teleporting to reach, in world space
    float _secondsSinceTeleportKey = float.PositiveInfinity;
    Vector3 _roomOrigin; // in world space
    Outlook? _outlook;
    Vector3 _viewBeforeDetour; // a direction in world space
    Vector2 _remainingTurn; // degrees right and down
    float _turnRate = TURN_RATE;

    public bool IsAtOnlyTeleportPoint => _outlook.Live() is { IsOnlyTeleportPoint: true };

    /// <summary>The teleport key is held to look around, so that a click calls the teleport off.</summary>
    public bool TakesClick => PressesStick && _heldSeconds > TAP_TIME && !TeleportCue.Current.IsLocked;

    /// <summary>The controller's stick is pressed, which aims the teleport.</summary>
    public bool PressesStick => input.IsHeld(DesktopAction.Teleport);

    /// <summary>Where the stick is pushed to aim, or pulled to call the teleport off. Null while the player does neither.</summary>
    public Vector2? Stick =>
        _isCalledOff ? -Vector2.UnitY
        : PressesStick ? Vector2.UnitY
        : null;

    public void AddHints(KeyHints hints)
    {
        var cue = TeleportCue.Current;
        if (cue.IsLocked || cue.IsRefusalShown)
            return;

        if (TakesClick && !_isCalledOff)
        {
            hints.Add(
                cue.HasDestination
                    ? KeyHint.Hold(DesktopAction.Teleport, "Teleport_LetGo")
                    : new KeyHint("Teleport_LookAround", HintIcon.Mouse),
                HintPriority.Prompt
            );
            hints.Add(KeyHint.Tap(DesktopAction.RightHand, "Teleport_Stay"), HintPriority.Primary);
        }
        else if (cue is { HasDestination: true, Target: not null } && input.Aim == AimState.OutOfReach)
            hints.Add(KeyHint.Tap(DesktopAction.Teleport, "Teleport_GoNearer"), HintPriority.Primary);
        else if (cue.HasDestination)
            hints.Add(KeyHint.Tap(DesktopAction.Teleport, "Desk_Go"), HintPriority.Background);
        else if (!IsAtOnlyTeleportPoint)
            hints.Add(KeyHint.Hold(DesktopAction.Teleport, "Teleport_ShowPlaces"), HintPriority.Background);
    }

    /// <summary>Tells a player whose steps have ended how to get farther.</summary>
    public static void AddEdgeHint(KeyHints hints)
    {
        const string TERM = "Desk_GoFarther";
        hints.Add(
            TeleportCue.Current.HasDestination ? KeyHint.Tap(DesktopAction.Teleport, TERM) : KeyHint.Hold(DesktopAction.Teleport, TERM),
            HintPriority.Prompt
        );
    }

    /// <summary>Lets the player stay, whatever is marked when they let go of the key.</summary>
    public void CallOff() => _isCalledOff = true;

    public void Advance(float seconds)
    {
        // The game must see the stick pulled back when the key is let go.
        if (input.WasPressed(DesktopAction.Teleport) || (!PressesStick && _secondsSinceTeleportKey > CALL_OFF_TIME))
            _isCalledOff = false;

        var roomOrigin = Headset.ToWorld(Vector3.Zero);
        var travel = roomOrigin - _roomOrigin;
        _secondsSinceTeleportKey = PressesStick ? 0 : _secondsSinceTeleportKey + seconds;
        _heldSeconds = PressesStick ? _heldSeconds + seconds : 0;
        if (PressesStick)
            _target = TeleportCue.Current.Sight;

        var hasArrived = _secondsSinceTeleportKey < TELEPORT_WINDOW && travel.Length() > TELEPORT_DISTANCE;
        // Centring leaves room for a step in every direction.
        if (hasArrived)
            body.ResetToCentre();

        _roomOrigin = roomOrigin;
        var outlook = Outlook.FindNearest(roomOrigin);
        // When the cabin changes floors it moves one tick before the player. Keep the outlook, or the view would turn again.
        if (outlook is null && _secondsSinceTeleportKey >= TELEPORT_WINDOW && _outlook is not { IsDetour: true })
            outlook = _outlook;

        if (outlook != _outlook)
        {
            var isOnTheSpot = _outlook is { IsDetour: false } && travel.Length() < TELEPORT_DISTANCE;
            _turnRate = isOnTheSpot ? TURN_RATE_ON_THE_SPOT : TURN_RATE;
            // What is to be seen may be right in front of whoever has stepped forward.
            if (isOnTheSpot)
                body.StepTo(Vector3.Zero);

            TurnTo(outlook, hasArrived ? travel : null);
        }

        if (hasArrived && _target is { } target && !(outlook is { IsWayOut: true } && IsSeenInPassing(target, outlook)))
            BringIntoView(target, _comfortableView);

        _outlook = outlook;
        var step = _remainingTurn.Length() < 0.2f ? _remainingTurn : _remainingTurn * (1 - MathF.Exp(-_turnRate * seconds));
        body.Turn(step.X, step.Y);
        _remainingTurn -= step;
    }

    /// <param name="outlook">The outlook of the place at which the player has arrived.</param>
    /// <param name="travel">From the last place to this one, in world space. Null if the game has moved the player.</param>
    void TurnTo(Outlook? outlook, Vector3? travel)
    {
        if (outlook is { IsDetour: true })
        {
            _viewBeforeDetour = Headset.ToWorld(body.View.Forward) - Headset.ToWorld(Vector3.Zero);
            body.ResetToCentre();
        }

        // A detour that has gone with its scene has no way back.
        var isBackFromDetour = _outlook.Live() is { IsDetour: true };
        var next = outlook is null or { IsDetour: true } || isBackFromDetour ? null : FollowWay(outlook);
        if (
            next is not null
            && travel is { } ahead
            && Vectors.Angle(ahead with { Y = 0 }, outlook!.Direction with { Y = 0 }) > MAX_TURN_ON_WAY_BACK
        )
        {
            TurnTowards(ahead with { Y = 0 });
            // Whoever has another place ahead may as well be on the way there, and doesn't turn round.
            if (
                AngleTo(next) < 90
                || !EnabledComponents<Outlook>.All.Exists(place => place.IsReachableFrom(outlook) && AngleTo(place) < MAX_ANGLE_AHEAD)
            )
                BringIntoView(next.Transform.Position + Headset.STANDING_HEIGHT * Vector3.UnitY, _markedView);
            return;

            float AngleTo(Outlook place) =>
                Vectors.Angle(ahead with { Y = 0 }, (place.Transform.Position - outlook.Transform.Position) with { Y = 0 });
        }

        TurnTowards(isBackFromDetour ? _viewBeforeDetour : outlook?.Direction);
    }

    /// <summary>Notes where the player has come to. Returns the next place on the way back if they are on it, otherwise null.</summary>
    Outlook? FollowWay(Outlook place)
    {
        // A way doesn't lead into another scene.
        if (place.IsWayOut || _way.Exists(static passed => passed.Live() is null))
            _way.Clear();

        var index = _way.IndexOf(place);
        if (index >= 0)
            _way.RemoveRange(index + 1, _way.Count - index - 1);
        else if (place.IsWayOut || _way.Count > 0)
            _way.Add(place);

        // A player who could have gone straight to the next place has come for this one. If the next is the way out, that can't be told.
        var next = index > 0 ? _way[index - 1] : null;
        return next is { IsWayOut: false } && _outlook.Live() is { } last && next.IsReachableFrom(last) ? null : next;
    }

    /// <param name="direction">In world space. Null stops the turn.</param>
    void TurnTowards(Vector3? direction) =>
        _remainingTurn = direction is { } world ? body.AnglesTo(Headset.DirectionToRoom(world)) : Vector2.Zero;

    /// <summary>
    /// Whether the player has merely looked past an elevator's doors at what stands opposite. A player who brings what goes there has come
    /// for that.
    /// </summary>
    static bool IsSeenInPassing(Vector3 target, Outlook doors) =>
        Vectors.Angle((target - doors.Transform.Position) with { Y = 0 }, doors.Direction) > MIN_OPPOSITE_ANGLE
        && !Brings(AvatarHands.On(isRight: false), target)
        && !Brings(AvatarHands.On(isRight: true), target);

    /// <summary>Whether the hand carries something that a seat at the target is for.</summary>
    static bool Brings(IAvatarHand? hand, Vector3 target)
    {
        const float SEAT_DISTANCE = 0.5f; // metres
        return hand is { IsCarrying: true, Held: { } thing }
            && Seats.All.Exists(seat => Vector3.Distance(seat.Trigger.Transform.Position, target) < SEAT_DISTANCE && seat.Fits(thing));
    }

    /// <summary>Changes the turn on arrival by as little as shows the target.</summary>
    void BringIntoView(Vector3 target, Vector2 view)
    {
        var turn = body.AnglesTo(Headset.ToRoom(target) - body.View.Position);
        var offCentre = new Vector2(Scalars.DeltaAngle(_remainingTurn.X, turn.X), turn.Y - _remainingTurn.Y);
        _remainingTurn += offCentre - Vector2.Clamp(offCentre, -view, view);
    }
}
