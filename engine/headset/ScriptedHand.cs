namespace Engine;

/// <summary>One hand of a <see cref="ScriptedPlayer"/>. Points, offsets and axes are in world space.</summary>
public sealed class ScriptedHand
{
    const float PRESS_DEPTH = 0.01f;

    readonly ScriptedPlayer _player;
    readonly EmulatedBody _body;
    readonly Arm _arm;
    IEnumerator? _routine;

    internal ScriptedHand(ScriptedPlayer player, EmulatedBody body, Arm arm)
    {
        _player = player;
        _body = body;
        _arm = arm;
        _body.Rest(_arm);
    }

    /// <summary>The centre of the palm.</summary>
    public Vector3 Position => Headset.ToWorld(_arm.Pose.Position);

    /// <summary>Moves the open hand to a point, ready to grab.</summary>
    public void ReachFor(Vector3 point) => Execute(Approach(_body.GrabPose(_arm, RequireReachable(point))), $"reach {point}");

    /// <summary>Moves the open hand to the collider's best grab point.</summary>
    public void ReachFor(Collider collider) =>
        ReachFor(Headset.ToWorld(GazeHit.GrabPointOn(collider, Headset.ToRoom(collider.ClosestPoint(Position)))));

    /// <summary>Presses the open palm against a point, for pushing or petting.</summary>
    public void Touch(Vector3 point) =>
        Execute(Approach(_body.TouchPose(_arm, RequireReachable(point), Vector3.Zero, PRESS_DEPTH)), $"touch {point}");

    public void Grab() => Execute(SetFingers(FingerPose.Fist), "grab");

    public void Release() => Execute(SetFingers(FingerPose.Open), "let go");

    public void Move(Vector3 offset) => MoveTo(Position + offset);

    public void Move(float x, float y, float z) => Move(new Vector3(x, y, z));

    public void MoveTo(Vector3 point) => Execute(GoTo(_arm.Pose with { Position = RequireReachable(point) }), $"move to {point}");

    /// <summary>Rotates the hand in place.</summary>
    public void Turn(Vector3 axis, float degrees) =>
        Execute(TurnBy(Headset.DirectionToRoom(axis), degrees), $"turn its hand by {degrees} degrees");

    /// <summary>Returns the hand to its idle pose.</summary>
    public void Rest()
    {
        _body.Rest(_arm);
        Execute(UntilArrived(), "rest its hand");
    }

    public void Perform(Gesture gesture) => Execute(Perform(gesture, default), $"do {gesture}");

    /// <summary>Throws the held item so that it lands on the point.</summary>
    public void ThrowAt(Vector3 point) => Execute(Perform(Gesture.Throw, Headset.ToRoom(point)), "throw");

    /// <summary>Presses a button and releases it after the given time.</summary>
    public void Press(HandButtons button, float seconds = 0.1f) => Execute(Hold(button, seconds), $"press {button}");

    internal void Advance()
    {
        if (_routine is not null && !_routine.MoveNext())
            _routine = null;
    }

    void Execute(IEnumerator routine, string name)
    {
        _routine = routine;
        _player.WaitUntil(() => _routine is null, name);
    }

    Vector3 RequireReachable(Vector3 point)
    {
        var position = Headset.ToRoom(point);
        return _body.CanReach(_arm, position) ? position : throw new InvalidOperationException($"{point} is out of the player's reach");
    }

    IEnumerator Approach(Pose target)
    {
        _arm.Fingers = FingerPose.Open;
        do
        {
            _body.Approach(_arm, target, target.Up);
            yield return null;
        } while (!_arm.HasArrived);
    }

    IEnumerator GoTo(Pose pose)
    {
        _arm.MoveTo(Anchor.Room, pose);
        return UntilArrived();
    }

    IEnumerator UntilArrived()
    {
        while (!_arm.HasArrived)
            yield return null;
    }

    IEnumerator TurnBy(Vector3 axis, float degrees)
    {
        // Rotations take the shortest arc, so split a large one into steps.
        var steps = (int)MathF.Ceiling(MathF.Abs(degrees) / 60);
        for (var i = 0; i < steps; i++)
        {
            _arm.MoveTo(
                Anchor.Room,
                _arm.Pose with
                {
                    Rotation = Quaternion.Normalize(Rotations.AxisAngle(axis, degrees / steps) * _arm.Pose.Rotation),
                }
            );
            while (!_arm.HasArrived)
                yield return null;
        }
    }

    IEnumerator SetFingers(FingerPose fingers)
    {
        _arm.Fingers = fingers;
        while (!_arm.AreFingersSettled)
            yield return null;
    }

    IEnumerator Hold(HandButtons button, float seconds)
    {
        _arm.Buttons |= button;
        for (var secondsLeft = seconds; secondsLeft > 0; secondsLeft -= Time.UnscaledDelta)
            yield return null;

        _arm.Buttons &= ~button;
    }

    IEnumerator Perform(Gesture gesture, Vector3 target)
    {
        _body.PlayGesture(gesture, _arm, target);
        while (_body.IsBusy(_arm))
            yield return null;
    }
}
