namespace Engine;

/// <summary>What the player at a desk does when he finds himself at another place: he stands in its middle, and turns to what is there.</summary>
internal sealed class TeleportArrival(EmulatedBody body)
{
    const float TELEPORT_WINDOW = 1;                     // seconds after the key
    const float TELEPORT_DISTANCE = 0.5f;                   // metres in one tick: nothing else moves a player like that

    // A second. Most of the turn is over before the curtain is open; the rest tells which way it went.
    const float TURN_RATE = 13;

    float _secondsSinceTeleportKey = float.PositiveInfinity;
    Vector3 _roomOrigin;                          // of his room, in the world
    Outlook? _outlook;
    Vector2 _remainingTurn;                            // degrees to the right and down that are still to go

    public bool IsAtOnlyTeleportPoint => _outlook.Live() is { IsOnlyTeleportPoint: true };

    public void Advance(bool isTeleportKeyHeld, float seconds)
    {
        var roomOrigin = Headset.ToWorld(Vector3.Zero);
        _secondsSinceTeleportKey = isTeleportKeyHeld ? 0 : _secondsSinceTeleportKey + seconds;
        // So he has a step to every side again.
        if (_secondsSinceTeleportKey < TELEPORT_WINDOW && Vector3.Distance(roomOrigin, _roomOrigin) > TELEPORT_DISTANCE)
            body.ResetToCentre();

        _roomOrigin = roomOrigin;
        var outlook = Outlook.FindNearest(roomOrigin);
        // An elevator is a tick ahead of its rider when it changes floors. It is still the place that he knows.
        if (outlook is null && _secondsSinceTeleportKey >= TELEPORT_WINDOW)
            outlook = _outlook;

        if (outlook != _outlook)
            _remainingTurn = outlook is null ? Vector2.Zero : body.AnglesTo(Headset.DirectionToRoom(outlook.Direction));

        _outlook = outlook;
        var step = _remainingTurn.Length() < 0.2f ? _remainingTurn : _remainingTurn * (1 - MathF.Exp(-TURN_RATE * seconds));
        body.Turn(step.X, step.Y);
        _remainingTurn -= step;
    }
}
