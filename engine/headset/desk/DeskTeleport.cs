namespace Engine;

/// <summary>The teleport key. After a teleport it centres the player in the play area and turns the view to the nearest <see cref="Outlook"/>.</summary>
internal sealed class DeskTeleport(EmulatedBody body, DesktopInput input)
{
    const float TELEPORT_WINDOW = 1;                     // seconds after the teleport key is released
    const float TELEPORT_DISTANCE = 0.5f;                   // metres in one tick: only a teleport is that fast

    // Exponential rate per second. Most of the turn is hidden by the fade; the rest shows the player which way it went.
    const float TURN_RATE = 13;

    const float TAP_TIME = 0.25f;               // seconds

    // Degrees to the side and up or down from the view's centre, within which an object is well in view.
    static readonly Vector2 _comfortableView = new(38, 26);

    float _heldSeconds;
    Vector3? _target;                           // what the player is teleporting to reach, in world space
    float _secondsSinceTeleportKey = float.PositiveInfinity;
    Vector3 _roomOrigin;                          // in world space
    Outlook? _outlook;
    Vector3 _viewBeforeDetour;                  // a direction in world space
    Vector2 _remainingTurn;                            // degrees right and down

    public bool IsAtOnlyTeleportPoint => _outlook.Live() is { IsOnlyTeleportPoint: true };

    /// <summary>The controller's stick is pressed, which aims the teleport.</summary>
    public bool PressesStick => input.IsHeld(DesktopAction.Teleport);

    public void AddHints(KeyHints hints)
    {
        var cue = TeleportCue.Current;
        if (cue.IsLocked)
            return;

        if (PressesStick && _heldSeconds > TAP_TIME)
            hints.Add(cue.HasDestination ? KeyHint.Hold(DesktopAction.Teleport, "Going_LetGo") : new KeyHint("Going_LookAround", HintIcon.Mouse), HintPriority.Prompt);
        else if (cue is { HasDestination: true, Target: not null } && input.Aim == AimState.OutOfReach)
            hints.Add(KeyHint.Tap(DesktopAction.Teleport, "Going_GoNearer"), HintPriority.Primary);
        else if (cue.HasDestination)
            hints.Add(KeyHint.Tap(DesktopAction.Teleport, "Desk_Go"), HintPriority.Background);
        else if (!IsAtOnlyTeleportPoint)
            hints.Add(KeyHint.Hold(DesktopAction.Teleport, "Going_ShowPlaces"), HintPriority.Background);
    }

    public void Advance(float seconds)
    {
        var roomOrigin = Headset.ToWorld(Vector3.Zero);
        _secondsSinceTeleportKey = PressesStick ? 0 : _secondsSinceTeleportKey + seconds;
        _heldSeconds = PressesStick ? _heldSeconds + seconds : 0;
        if (PressesStick)
            _target = TeleportCue.Current.Target;

        var hasArrived = _secondsSinceTeleportKey < TELEPORT_WINDOW && Vector3.Distance(roomOrigin, _roomOrigin) > TELEPORT_DISTANCE;
        // Centring leaves room for a step in every direction.
        if (hasArrived)
            body.ResetToCentre();

        _roomOrigin = roomOrigin;
        var outlook = Outlook.FindNearest(roomOrigin);
        // When the cabin changes floors it moves one tick before the player. Keep the outlook, or the view would turn again.
        if (outlook is null && _secondsSinceTeleportKey >= TELEPORT_WINDOW && _outlook is not { IsDetour: true })
            outlook = _outlook;

        if (outlook != _outlook)
            TurnTo(outlook);

        if (hasArrived && _target is { } target)
            BringIntoView(target);

        _outlook = outlook;
        var step = _remainingTurn.Length() < 0.2f ? _remainingTurn : _remainingTurn * (1 - MathF.Exp(-TURN_RATE * seconds));
        body.Turn(step.X, step.Y);
        _remainingTurn -= step;
    }

    void TurnTo(Outlook? outlook)
    {
        if (outlook is { IsDetour: true })
        {
            _viewBeforeDetour = Headset.ToWorld(body.View.Forward) - Headset.ToWorld(Vector3.Zero);
            body.ResetToCentre();
        }

        // A detour that has gone with its scene has no way back.
        var direction = _outlook.Live() is { IsDetour: true } ? _viewBeforeDetour : outlook?.Direction;
        _remainingTurn = direction is { } world ? body.AnglesTo(Headset.DirectionToRoom(world)) : Vector2.Zero;
    }

    /// <summary>Changes the turn on arrival by as little as shows the target.</summary>
    void BringIntoView(Vector3 target)
    {
        var turn = body.AnglesTo(Headset.ToRoom(target) - body.View.Position);
        var offCentre = new Vector2(Scalars.DeltaAngle(_remainingTurn.X, turn.X), turn.Y - _remainingTurn.Y);
        _remainingTurn += offCentre - Vector2.Clamp(offCentre, -_comfortableView, _comfortableView);
    }
}
