namespace Engine;

/// <summary>A hand of the scripted player. Points, ways and axes are in the world.</summary>
public sealed class ScriptedHand
{
    const float PRESSING = 0.01f;

    readonly ScriptedPlayer _player;
    readonly Figure _figure;
    readonly Arm _arm;
    IEnumerator? _course;

    internal ScriptedHand(ScriptedPlayer player, Figure figure, Arm arm)
    {
        (_player, _figure, _arm) = (player, figure, arm);
        _figure.Rest(_arm);
    }

    /// <summary>Where the middle of the palm is.</summary>
    public Vector3 Position => Headset.ToWorld(_arm.Pose.Position);

    /// <summary>Brings the open hand to a thing, ready to take it.</summary>
    public void ReachFor(Vector3 point) => Do(GoIn(_figure.Taking(_arm, Reachable(point))), $"reach {point}");

    /// <summary>The same, with the hand where it best takes hold of the thing.</summary>
    public void ReachFor(Collider thing) => ReachFor(Headset.ToWorld(Sight.GripOn(thing, Headset.ToRoom(thing.ClosestPoint(Position)))));

    /// <summary>Lays the open palm on a thing: to press, to pet, to feel.</summary>
    public void Touch(Vector3 point) => Do(GoIn(_figure.Touching(_arm, Reachable(point), Vector3.Zero, PRESSING)), $"touch {point}");

    public void Grab() => Do(Close(Fingers.Fist), "grab");

    public void Release() => Do(Close(Fingers.Open), "let go");

    public void Move(Vector3 way) => MoveTo(Position + way);

    public void Move(float x, float y, float z) => Move(new Vector3(x, y, z));

    public void MoveTo(Vector3 point) => Do(GoTo(_arm.Pose with { Position = Reachable(point) }), $"move to {point}");

    /// <summary>Turns the hand on the spot.</summary>
    public void Turn(Vector3 axis, float degrees) => Do(TurnBy(Headset.DirectionToRoom(axis), degrees), $"turn its hand by {degrees} degrees");

    /// <summary>Holds the hand as it does when the player wants nothing with it.</summary>
    public void Rest()
    {
        _figure.Rest(_arm);
        Do(UntilArrived(), "rest its hand");
    }

    public void Perform(Gesture gesture) => Do(Perform(gesture, default), $"do {gesture}");

    /// <summary>Throws what it holds so that it comes down on the point.</summary>
    public void ThrowAt(Vector3 point) => Do(Perform(Gesture.Throw, Headset.ToRoom(point)), "throw");

    /// <summary>Presses a button, and keeps it down for a while if asked.</summary>
    public void Press(HandButtons button, float seconds = 0.1f) => Do(Hold(button, seconds), $"press {button}");

    /// <summary>Presses a button and keeps it down until told otherwise.</summary>
    public void Hold(HandButtons button) => _arm.Buttons |= button;

    public void LetGo(HandButtons button) => _arm.Buttons &= ~button;

    /// <summary>Leans the stick to the right and forward, -1 to 1, until told otherwise.</summary>
    public void Lean(float right, float forward) => _arm.Stick = new Vector2(right, forward);

    internal void Go()
    {
        if (_course is not null && !_course.MoveNext())
            _course = null;
    }

    void Do(IEnumerator course, string name)
    {
        _course = course;
        _player.Do(() => _course is null, name);
    }

    Vector3 Reachable(Vector3 point)
    {
        var place = Headset.ToRoom(point);
        return _figure.CanReach(_arm, place) ? place : throw new InvalidOperationException($"{point} is out of the player's reach");
    }

    IEnumerator GoIn(Pose goal)
    {
        _arm.Fingers = Fingers.Open;
        do
        {
            _figure.GoIn(_arm, goal);
            yield return null;
        }
        while (!_arm.HasArrived);
    }

    IEnumerator GoTo(Pose pose)
    {
        _arm.Send(Anchor.Room, pose);
        return UntilArrived();
    }

    IEnumerator UntilArrived()
    {
        while (!_arm.HasArrived)
            yield return null;
    }

    IEnumerator TurnBy(Vector3 axis, float degrees)
    {
        // A large turn has no shortest way of its own: it goes in steps that have.
        var steps = (int)MathF.Ceiling(MathF.Abs(degrees) / 60);
        for (var i = 0; i < steps; i++)
        {
            _arm.Send(Anchor.Room, _arm.Pose with { Rotation = Quaternion.Normalize(Rotations.About(axis, degrees / steps) * _arm.Pose.Rotation) });
            while (!_arm.HasArrived)
                yield return null;
        }
    }

    IEnumerator Close(Fingers fingers)
    {
        _arm.Fingers = fingers;
        while (!_arm.AreFingersSet)
            yield return null;
    }

    IEnumerator Hold(HandButtons button, float seconds)
    {
        _arm.Buttons |= button;
        for (var left = seconds; left > 0; left -= Time.UnscaledDelta)
            yield return null;

        _arm.Buttons &= ~button;
    }

    IEnumerator Perform(Gesture gesture, Vector3 target)
    {
        _figure.Perform(gesture, _arm, target);
        while (_figure.IsBusy(_arm))
            yield return null;
    }
}
