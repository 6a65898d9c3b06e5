namespace Engine;

/// <summary>
/// The teleport key. After a teleport it centres the player in the play area, and has in view what they came for.
/// </summary>
internal sealed class DeskTeleport(EmulatedBody body, DesktopInput input, DeskPack pack, DeskHand left, DeskHand right)
{
    const float TELEPORT_WINDOW = 1; // seconds after the teleport key is released
    const float TELEPORT_DISTANCE = 0.5f; // metres in one tick: only a teleport is that fast

    // Exponential rate per second. Most of the turn is hidden by the fade; the rest shows the player which way it went.
    const float TURN_RATE = 13;
    const float TURN_RATE_ON_THE_SPOT = 3; // without a fade

    // Seconds.
    const float TAP_TIME = 0.25f;
    const float CALL_OFF_TIME = 0.05f; // after the key is let go

    const float MIN_OPPOSITE_ANGLE = 120; // degrees from an elevator's doors

    readonly HashSet<int> _knownPlaces = []; // ids, since a reference would keep a left scene

    float _heldSeconds;
    bool _isCalledOff;
    Vector3? _target; // what the player is teleporting to reach, in world space
    float _secondsSinceTeleportKey = float.PositiveInfinity;
    Vector3 _roomOrigin; // in world space
    Outlook? _outlook;
    int? _placeId;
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
            var placeId = outlook?.PlaceId;
            _turnRate = placeId == _placeId ? TURN_RATE_ON_THE_SPOT : TURN_RATE;
            if (placeId != _placeId)
            {
                // The head's way back from the open pack would add to the place's own turn.
                pack.ShutAtOnce();
                Arrive(outlook, isComingBack: placeId is { } id && !_knownPlaces.Add(id) && hasArrived);
            }
            else if (outlook is { IsOnlyTeleportPoint: true })
            {
                // A menu's next panel may be right in front of whoever has stepped forward.
                body.StepTo(Vector3.Zero);
                TurnTowards(outlook.Direction);
            }

            _placeId = placeId;
        }

        if (hasArrived && _target is { } target && !(outlook is { IsWayOut: true } && IsSeenInPassing(target, outlook)))
            BringIntoView(target);

        _outlook = outlook;
        var step = _remainingTurn.Length() < 0.2f ? _remainingTurn : _remainingTurn * (1 - MathF.Exp(-_turnRate * seconds));
        body.Turn(step.X, step.Y);
        _remainingTurn -= step;
    }

    /// <summary>
    /// The view is the player's: a place turns them to its sight only on their first visit, or if the game brings them. Whoever comes back has
    /// the sight in the picture, unless they came for a thing there, or are only passing. An elevator always turns them to its doors, and a detour
    /// to its sight and back.
    /// </summary>
    void Arrive(Outlook? outlook, bool isComingBack)
    {
        // What the hands were about to do is far out of their reach.
        if (_outlook is { IsDetour: true } || outlook is { IsDetour: true })
        {
            left.CallOff();
            right.CallOff();
        }

        // A detour that has gone with its scene has no way back.
        if (_outlook.Live() is { IsDetour: true })
        {
            TurnTowards(_viewBeforeDetour);
            return;
        }

        if (outlook is { IsDetour: true })
        {
            _viewBeforeDetour = Headset.ToWorld(body.View.Forward) - Headset.ToWorld(Vector3.Zero);
            body.ResetToCentre();
        }

        TurnTowards(outlook?.Direction);
        if (isComingBack && outlook is { IsDetour: false, IsWayOut: false })
            _remainingTurn.X = _target is null && !outlook.IsPassage ? EmulatedBody.LeastTurnTo(_remainingTurn).X : 0;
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
    void BringIntoView(Vector3 target)
    {
        var turn = body.AnglesTo(Headset.ToRoom(target) - body.View.Position);
        _remainingTurn += EmulatedBody.LeastTurnTo(new Vector2(Scalars.DeltaAngle(_remainingTurn.X, turn.X), turn.Y - _remainingTurn.Y));
    }
}
