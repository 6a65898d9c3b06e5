/// <summary>A clock whose hands go with the time of the game.</summary>
internal sealed class WallClock : Component
{
    const double SECONDS_PER_HOUR = 3600;

    /// <summary>They are authored at twelve, and turn about Z.</summary>
    internal required Transform _HourHand,
        _MinuteHand;

    /// <summary>The time that it shows at first.</summary>
    internal double _hours;

    /// <summary>1 is the pace of the game's time, and a negative speed turns the hands back.</summary>
    internal float _speed = 1;

    public void SetTime(double hours) => (_hours, _speed) = (hours, 1);

    public void SetSpeed(float speed) => _speed = speed;

    protected override void OnTick()
    {
        _hours = (_hours + Time.Delta * _speed / SECONDS_PER_HOUR + 12) % 12;
        _HourHand.LocalRotation = Rotations.Euler(0, 0, (float)_hours * 30);
        _MinuteHand.LocalRotation = Rotations.Euler(0, 0, (float)(_hours % 1) * 360);
    }
}
