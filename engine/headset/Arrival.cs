namespace Engine;

/// <summary>What the player at a desk does when he finds himself at another place: he stands in its middle, and turns to what is there.</summary>
internal sealed class Arrival(Figure figure)
{
    const float SOON = 1;                     // seconds after the key
    const float FAR = 0.5f;                   // metres in one tick: nothing else moves a player like that

    // A second. Most of the turn is over before the curtain is open; the rest tells which way it went.
    const float TURNING_RATE = 13;

    float _sinceGo = float.PositiveInfinity;
    Vector3 _middle;                          // of his room, in the world
    Outlook? _outlook;
    Vector2 _turn;                            // degrees to the right and down that are still to go

    public bool IsAtOnlyPlace => _outlook.Live() is { IsOnlyPlace: true };

    public void Advance(bool wantsToGo, float seconds)
    {
        var middle = Headset.ToWorld(Vector3.Zero);
        _sinceGo = wantsToGo ? 0 : _sinceGo + seconds;
        // So he has a step to every side again.
        if (_sinceGo < SOON && Vector3.Distance(middle, _middle) > FAR)
            figure.StandInTheMiddle();

        _middle = middle;
        var outlook = Outlook.At(middle);
        // An elevator is a tick ahead of its rider when it changes floors. It is still the place that he knows.
        if (outlook is null && _sinceGo >= SOON)
            outlook = _outlook;

        if (outlook != _outlook)
            _turn = outlook is null ? Vector2.Zero : figure.TurnTo(Headset.DirectionToRoom(outlook.Direction));

        _outlook = outlook;
        var step = _turn.Length() < 0.2f ? _turn : _turn * (1 - MathF.Exp(-TURNING_RATE * seconds));
        figure.Turn(step.X, step.Y);
        _turn -= step;
    }
}
