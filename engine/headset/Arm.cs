namespace Engine;

/// <summary>One arm of the emulated player. It brings its hand where it is sent, as a person would, and closes the fingers.</summary>
internal sealed class Arm(bool isRight)
{
    /// <summary>Metres a second of a brisk reach.</summary>
    public const float PACE = 2.5f;

    /// <summary>Metres a second of a strong swing.</summary>
    public const float THROWING_PACE = 8;

    /// <summary>Metres a second that a swing gains each second.</summary>
    public const float SWING_ACCELERATION = 150;

    const float TURNING_PACE = 12;            // radians a second
    const float SECONDS_TO_CLOSE = 0.09f;
    const float ARRIVED_WITHIN = 0.006f;
    const float TURNED_WITHIN = 6;            // degrees

    Glide _path, _turn;
    Anchor _anchor = Anchor.Body, _anchorBefore = Anchor.Body;
    Pose _frame = Pose.Identity;
    Quaternion _level = Quaternion.Identity;
    Pose _goal;
    float _pace = PACE;
    Vector3? _swing;
    Vector3 _velocity;
    float _index, _others;

    public bool IsRight => isRight;

    /// <summary>1 on the right, -1 on the left.</summary>
    public float Side => isRight ? 1 : -1;

    /// <summary>Where the hand is in the room.</summary>
    public Pose Pose { get; private set; } = isRight ? DeviceState.Standing.Right.Pose : DeviceState.Standing.Left.Pose;

    /// <summary>How the hand closes; it takes a moment.</summary>
    public Fingers Fingers { get; set; } = Fingers.Relaxed;

    /// <summary>Buttons that a finger presses beside trigger and grip.</summary>
    public HandButtons Buttons { get; set; }

    public Vector2 Stick { get; set; }

    /// <summary>Where in the room it is sent to, unless it goes along with the body.</summary>
    public Vector3? Destination => _anchor == Anchor.Room && _swing is null ? _goal.Position : null;

    /// <summary>It has no business with anything, and knocks nothing over on its way. Lasts until it is sent elsewhere.</summary>
    public bool IsCareful { get; set; }

    public bool HasArrived { get; private set; }

    public bool IsClosed => Fingers == Fingers.Fist;

    public bool AreFingersSet => _index == Fingers.Index && _others == Fingers.Others;

    /// <summary>From now on the hand goes there and stays there.</summary>
    public void Send(Anchor anchor, Pose goal, float pace = PACE)
    {
        // One who follows a wandering goal is asked again each tick, and is there all the while.
        HasArrived &= anchor == _anchor && _swing is null && Vector3.Distance(goal.Position, _goal.Position) < ARRIVED_WITHIN
            && Rotations.Angle(goal.Rotation, _goal.Rotation) < TURNED_WITHIN;
        (_anchor, _goal, _pace, _swing, IsCareful) = (anchor, goal, pace, null, false);
    }

    public void Send(Stance stance, float pace = PACE) => Send(stance.Anchor, stance.PoseOf(this), pace);

    /// <summary>Where the hand is as seen from the anchor: sent there, it stays.</summary>
    public Pose SeenFrom(Anchor anchor, Figure figure) => new(
        figure.FrameOf(anchor).ToInner(Pose.Position), Quaternion.Normalize(Quaternion.Conjugate(figure.LevelOf(anchor)) * Pose.Rotation));

    /// <summary>Swings the hand straight on at this velocity until it is sent somewhere.</summary>
    public void Swing(Vector3 velocity) => _swing = velocity;

    /// <summary>Where it is sent next, it gets there in a bow and doesn't stop short.</summary>
    public void SwingOut() => _path = new Glide(_velocity);

    public void Advance(Figure figure, float seconds)
    {
        var (frame, level) = (figure.FrameOf(_anchor), figure.LevelOf(_anchor));
        Pose = _swing is { } swing ? Pose with { Position = Pose.Position + SwingOn(swing, seconds) } : Travel(frame, level, figure.Eyesight, seconds);
        (_frame, _level, _anchorBefore) = (frame, level, _anchor);
        Close(seconds);
    }

    public void Write(ref HandState state)
    {
        state.Pose = Pose;
        state.Trigger = _index;
        state.Grip = _others;
        state.Stick = Stick;
        state.Pressed = Buttons;
        state.Touched = Fingers.Thumb | (_index > 0 ? HandButtons.Trigger : 0);
        state.IsTracked = true;
    }

    Pose Travel(Pose frame, Quaternion level, Eyesight eyesight, float seconds)
    {
        // First carried along by what the goal hangs on, then on its own way in there.
        var carried = Pose;
        if (_anchorBefore == _anchor)
            carried = new Pose(frame.ToOuter(_frame.ToInner(Pose.Position)), Quaternion.Normalize(level * Quaternion.Conjugate(_level) * Pose.Rotation));

        var way = frame.ToOuter(_goal.Position) - carried.Position;
        var moved = carried.Position - Pose.Position + _path.Advance(way, _pace, seconds);
        var longest = _pace * seconds;
        if (moved.LengthSquared() > longest * longest)
            moved *= longest / moved.Length();

        if (IsCareful && eyesight.WouldBump(Pose, moved))
            moved = Vector3.UnitY * new Vector2(moved.X, moved.Z).Length();

        var (axis, degrees) = Rotations.ToAxisAngle(level * _goal.Rotation * Quaternion.Conjugate(carried.Rotation));
        var turn = _turn.Advance(axis * float.DegreesToRadians(degrees), TURNING_PACE, seconds);
        HasArrived = way.LengthSquared() < ARRIVED_WITHIN * ARRIVED_WITHIN && degrees < TURNED_WITHIN;
        _velocity = moved / seconds;
        return new Pose(Pose.Position + moved, Quaternion.Normalize(Rotations.About(turn, float.RadiansToDegrees(turn.Length())) * carried.Rotation));
    }

    Vector3 SwingOn(Vector3 swing, float seconds)
    {
        _velocity = Vectors.Towards(_velocity, swing, SWING_ACCELERATION * seconds);
        HasArrived = _velocity == swing;
        return _velocity * seconds;
    }

    void Close(float seconds)
    {
        _index = Scalars.Towards(_index, Fingers.Index, seconds / SECONDS_TO_CLOSE);
        _others = Scalars.Towards(_others, Fingers.Others, seconds / SECONDS_TO_CLOSE);
    }
}
