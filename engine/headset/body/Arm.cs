namespace Engine;

/// <summary>One arm of the emulated body. Moves its hand to a target pose with human-like motion, and animates the fingers.</summary>
internal sealed class Arm(bool isRight)
{
    /// <summary>Top speed of a normal reach, in metres per second.</summary>
    public const float REACH_SPEED = 2.5f;

    /// <summary>In metres per second.</summary>
    public const float MAX_THROW_SPEED = 8;

    /// <summary>In metres per second squared.</summary>
    public const float SWING_ACCELERATION = 150;

    const float TURN_SPEED = 12; // radians per second
    const float SECONDS_TO_CLOSE = 0.07f;
    const float POSITION_TOLERANCE = 0.006f;
    const float ANGLE_TOLERANCE = 6; // degrees

    MinimumJerkMotion _positionMotion,
        _rotationMotion;
    Anchor _anchor = Anchor.Torso,
        _previousAnchor = Anchor.Torso;
    Pose _previousFrame = Pose.Identity;
    Quaternion _previousHeading = Quaternion.Identity;
    Pose _target;
    float _maxSpeed = REACH_SPEED;
    bool _isDarting;
    Vector3? _swingVelocity;
    Vector3 _velocity;
    float _trigger,
        _grip;

    public bool IsRight => isRight;

    /// <summary>1 on the right, -1 on the left.</summary>
    public float Side => isRight ? 1 : -1;

    /// <summary>The hand's pose in room space.</summary>
    public Pose Pose { get; private set; } = isRight ? DeviceState.Standing.Right.Pose : DeviceState.Standing.Left.Pose;

    /// <summary>The target finger pose. The fingers take a moment to reach it.</summary>
    public FingerPose Fingers { get; set; } = FingerPose.Relaxed;

    /// <summary>The pressed buttons, apart from trigger and grip.</summary>
    public HandButtons Buttons { get; set; }

    public Vector2 Stick { get; set; }

    /// <summary>The target position in room space. Null while the hand swings or is anchored to the torso or the view.</summary>
    public Vector3? Destination => _anchor == Anchor.Room && _swingVelocity is null ? _target.Position : null;

    /// <summary>The hand rises over loose objects instead of knocking them over. Cleared by the next MoveTo.</summary>
    public bool AvoidsObjects { get; set; }

    /// <summary>
    /// The hand waits for a load that is caught on something, instead of tearing it off, which would fling it away. Cleared by the next MoveTo.
    /// </summary>
    public bool WaitsForLoad { get; set; }

    /// <summary>What the hand keeps clear of loose objects as well, if anything.</summary>
    public CarriedThing? Load { get; set; }

    /// <summary>In metres per second squared, for a hand that must not jolt what it holds. Cleared by the next MoveTo.</summary>
    public float MaxAcceleration { get; set; } = float.PositiveInfinity;

    public bool HasArrived { get; private set; }

    public bool IsClosed => Fingers == FingerPose.Fist;

    public bool AreFingersSettled => _trigger == Fingers.Trigger && _grip == Fingers.Grip;

    /// <summary>Sets the pose that the hand moves to and then holds, relative to the anchor.</summary>
    public void MoveTo(Anchor anchor, Pose target, float maxSpeed = REACH_SPEED)
    {
        // Callers that track a moving target call this every tick, so a small change must not clear HasArrived.
        HasArrived &=
            anchor == _anchor
            && _swingVelocity is null
            && Vector3.Distance(target.Position, _target.Position) < POSITION_TOLERANCE
            && Rotations.Angle(target.Rotation, _target.Rotation) < ANGLE_TOLERANCE;
        _anchor = anchor;
        _target = target;
        _maxSpeed = maxSpeed;
        _swingVelocity = null;
        _isDarting = false;
        AvoidsObjects = WaitsForLoad = false;
        MaxAcceleration = float.PositiveInfinity;
    }

    /// <summary>Moves to a pose in room space, and goes along with the view from there.</summary>
    public void MoveWithView(EmulatedBody body, Pose target, float maxSpeed = REACH_SPEED) =>
        MoveTo(
            Anchor.View,
            new Pose(body.View.ToLocal(target.Position), Quaternion.Conjugate(body.HeadingOf(Anchor.View)) * target.Rotation),
            maxSpeed
        );

    /// <summary>Moves to a pose in room space in a straight line and without easing: for a jab, or to follow a path closely.</summary>
    public void DartTo(Pose target, float speed)
    {
        MoveTo(Anchor.Room, target, speed);
        (_isDarting, _positionMotion) = (true, default);
    }

    /// <summary>Stops the hand where it is.</summary>
    public void Halt()
    {
        DartTo(Pose, REACH_SPEED);
        _rotationMotion = default;
    }

    /// <summary>Turns the hand on the spot, in no time.</summary>
    public void TurnAtOnce(Quaternion rotation)
    {
        Pose = Pose with { Rotation = rotation };
        Halt();
    }

    public void MoveTo(AnchoredPose pose, float maxSpeed = REACH_SPEED) => MoveTo(pose.Anchor, pose.PoseOf(this), maxSpeed);

    /// <summary>Accelerates the hand to this velocity and keeps it going until the next MoveTo.</summary>
    public void Swing(Vector3 velocity) => _swingVelocity = velocity;

    /// <summary>Carries the current velocity into the next move, so that the hand arcs there instead of stopping dead.</summary>
    public void FollowThrough() => _positionMotion = new MinimumJerkMotion(_velocity);

    public void Advance(EmulatedBody body, float seconds)
    {
        var (frame, heading) = (body.FrameOf(_anchor), body.HeadingOf(_anchor));
        Pose = _swingVelocity is { } swing
            ? Pose with
            {
                Position = Pose.Position + StepSwing(swing, seconds),
            }
            : StepTowardsTarget(frame, heading, body.Queries, seconds);
        _previousFrame = frame;
        _previousHeading = heading;
        _previousAnchor = _anchor;
        StepFingers(seconds);
    }

    public void Write(ref HandState state)
    {
        state.Pose = Pose;
        state.Trigger = _trigger;
        state.Grip = _grip;
        state.Stick = Stick;
        state.Pressed = Buttons;
        state.Touched = Fingers.Thumb | (_trigger > 0 ? HandButtons.Trigger : 0);
        state.IsTracked = true;
    }

    Pose StepTowardsTarget(Pose frame, Quaternion heading, SpatialQueries queries, float seconds)
    {
        // First move along with the anchor, then towards the target within the anchor's frame.
        var carried = Pose;
        if (_previousAnchor == _anchor)
            carried = new Pose(
                frame.ToParent(_previousFrame.ToLocal(Pose.Position)),
                Quaternion.Normalize(heading * Quaternion.Conjugate(_previousHeading) * Pose.Rotation)
            );

        var offset = frame.ToParent(_target.Position) - carried.Position;
        var step = carried.Position - Pose.Position + (_isDarting ? offset : _positionMotion.Advance(offset, _maxSpeed, seconds));
        var maxStep = _maxSpeed * seconds;
        if (step.LengthSquared() > maxStep * maxStep)
            step *= maxStep / step.Length();

        if (float.IsFinite(MaxAcceleration))
            step = Vectors.Towards(_velocity, step / seconds, MaxAcceleration * seconds) * seconds;

        // On a slant, a wide load would come down on what it is just leaving behind.
        if (AvoidsObjects && step.Y < 0 && queries.WouldCollide(Pose, step * Vector3.UnitY, Load))
            step.Y = 0;

        if (AvoidsObjects && queries.WouldCollide(Pose, step, Load))
            step = Vector3.UnitY * new Vector2(step.X, step.Z).Length();

        var (axis, degrees) = Rotations.ToAxisAngle(heading * _target.Rotation * Quaternion.Conjugate(carried.Rotation));
        var turn = _rotationMotion.Advance(axis * float.DegreesToRadians(degrees), TURN_SPEED, seconds);
        HasArrived = offset.LengthSquared() < POSITION_TOLERANCE * POSITION_TOLERANCE && degrees < ANGLE_TOLERANCE;
        // The wrist is no faster when the player turns quickly, or a large thing in the hand would be swung so hard that it comes loose.
        var rotation = Quaternion.Normalize(Rotations.AxisAngle(turn, float.RadiansToDegrees(turn.Length())) * carried.Rotation);
        var next = new Pose(Pose.Position + step, Rotations.Towards(Pose.Rotation, rotation, float.RadiansToDegrees(TURN_SPEED * seconds)));
        if (WaitsForLoad && Load?.IsCaught(carried, next) == true)
        {
            (next, step) = (carried, carried.Position - Pose.Position);
            _positionMotion = _rotationMotion = default;
        }

        _velocity = step / seconds;
        return next;
    }

    Vector3 StepSwing(Vector3 swing, float seconds)
    {
        _velocity = Vectors.Towards(_velocity, swing, SWING_ACCELERATION * seconds);
        HasArrived = _velocity == swing;
        return _velocity * seconds;
    }

    void StepFingers(float seconds)
    {
        _trigger = Scalars.Towards(_trigger, Fingers.Trigger, seconds / SECONDS_TO_CLOSE);
        _grip = Scalars.Towards(_grip, Fingers.Grip, seconds / SECONDS_TO_CLOSE);
    }
}
