namespace Engine;

/// <summary>
/// The body that wears the emulated headset: a head, feet that can take a small step, and two arms. Input sources set its targets,
/// and it supplies the human-like motion and timing. All positions are in room space.
/// </summary>
internal sealed class EmulatedBody
{
    /// <summary>How far the player can step from the centre of the play area along each axis, in metres.</summary>
    public const float PLAY_AREA_EXTENT = 0.5f;

    /// <summary>Metres from the shoulder to the palm of an arm that is held out.</summary>
    public const float ARM_LENGTH = 0.75f;

    /// <summary>Metres from the shoulder to which an arm stretches. The head doesn't lean after it, or the aim would shift.</summary>
    const float MAX_REACH = 1.3f;

    // In metres: how far below the eyes a target must be for the shoulder to drop towards it, and by how much at most.
    const float STOOP_THRESHOLD = 0.85f;
    const float MAX_STOOP = 0.7f;

    // The eyes sink only for what lies on the floor: below this height, by this much, at this speed.
    const float FLOOR_HEIGHT = 0.4f,
        CROUCH_DEPTH = 0.3f,
        CROUCH_SPEED = 0.6f;

    const float SHOULDER_OFFSET = -0.22f; // metres, relative to eye height
    const float PALM_OFFSET = 0.02f; // metres from the hand's centre to its skin
    const float GRAB_OFFSET = 0.04f; // metres from the hand's centre to an object being grabbed
    const float CLEARANCE = 0.06f; // metres
    const float APPROACH_SLOPE = 2; // metres down per metre sideways on the final approach
    const float STEP_SPEED = 0.9f; // metres per second
    const float IDLE_SWAY = 0.004f; // metres, for a resting hand

    readonly List<GesturePlayback> _gestures = [];
    MinimumJerkMotion _stepMotion,
        _crouchMotion;
    Vector3 _stepTarget,
        _crouch;
    HeadLook _look;
    float _time,
        _stepSpeed = STEP_SPEED;

    public SpatialQueries Queries { get; } = new();

    public Arm Left { get; } = new(isRight: false);
    public Arm Right { get; } = new(isRight: true);

    /// <summary>Degrees from room forward to the way that the body faces.</summary>
    public float Yaw => _look.BodyYaw;

    /// <summary>In degrees, ahead of the body; positive looks down.</summary>
    public float Pitch => _look.Glance.Y;

    /// <summary>Degrees by which the head is turned to the right, out of the body's way ahead.</summary>
    public float Glance => _look.Glance.X;

    /// <summary>The position of the feet in room space.</summary>
    public Vector3 Feet { get; private set; }

    /// <summary>Where the feet are going, or stand.</summary>
    public Vector3 StepTarget => _stepTarget;

    public bool IsStanding => Vector3.DistanceSquared(Feet, _stepTarget) < 1e-4f;

    public Pose View => new(EyePosition, _look.Rotation);

    /// <summary>The upright body frame: at eye height above the feet, with yaw only. Crouching doesn't move it.</summary>
    public Pose Torso => new(Feet + new Vector3(0, Headset.STANDING_HEIGHT, 0), Rotations.Euler(0, Yaw, 0));

    /// <summary>The point that the player looks at. The head tilts to keep it in the centre while the eyes sink or rise.</summary>
    public Vector3? Focus { get; set; }

    /// <summary>Where the game's hand takes things, relative to the hand's pose.</summary>
    public static Vector3 GripCentre => new(0, -0.03f, 0.02f);

    Vector3 EyePosition => Torso.Position - _crouch;

    /// <summary>The shoulder position of the upright body.</summary>
    public Vector3 ShoulderOf(Arm arm) => Torso.ToParent(new Vector3(0.2f * arm.Side, SHOULDER_OFFSET, 0));

    public Pose FrameOf(Anchor anchor) =>
        anchor switch
        {
            Anchor.View => View,
            Anchor.Torso => Torso,
            _ => Pose.Identity,
        };

    /// <summary>Whether the hand can reach the point without a step.</summary>
    public bool CanReach(Arm arm, Vector3 point) => Vector3.Distance(StoopedShoulder(arm, point), point) <= MAX_REACH;

    /// <summary>Whether a few steps inside the play area would bring the point within reach.</summary>
    public bool CanStepWithinReach(Arm arm, Vector3 point)
    {
        var nearest = new Vector3(
            Math.Clamp(point.X, -PLAY_AREA_EXTENT, PLAY_AREA_EXTENT),
            0,
            Math.Clamp(point.Z, -PLAY_AREA_EXTENT, PLAY_AREA_EXTENT)
        );
        return Vector3.Distance(StoopedShoulder(arm, point) - Feet + nearest, point) <= MAX_REACH;
    }

    /// <summary>Steps towards a point for as far as the arm needs.</summary>
    public void StepWithinReach(Arm arm, Vector3 point)
    {
        const float STRIDE = 0.05f; // metres
        const float MARGIN = 0.05f; // metres
        var (offset, place) = (StoopedShoulder(arm, point) - Feet, Feet);
        for (var i = 0; i < 2 * PLAY_AREA_EXTENT / STRIDE && Vector3.Distance(offset + place, point) > MAX_REACH - MARGIN; i++)
            place = Vectors.Towards(place, point with { Y = 0 }, STRIDE);

        StepTo(place);
    }

    /// <summary>The point if it is in reach, otherwise the farthest one in its direction.</summary>
    public Vector3 ClampToReach(Arm arm, Vector3 point) => Vectors.Towards(StoopedShoulder(arm, point), point, MAX_REACH);

    /// <summary>
    /// A hand pose at the given distance from the target and facing it, on the hand's own side and out of the line of sight.
    /// Where the hand would rather take a neighbour, or touch one by waiting there, it waits more to the front.
    /// </summary>
    public Pose HoverPose(Arm arm, GazeHit target, float distance)
    {
        const float HAND_RANGE = 0.135f; // metres; a little beyond what the game's hand can take
        const float MIN_SHARE = 0.2f;
        var point = target.GrabPoint;
        // The farther the target, the wider the approach, or the hand would hide it.
        var sideways = Math.Max(0.75f, 1.4f * Vector3.Distance(Torso.Position, point));
        var position = WaitingPosition(sideways);
        for (var share = 0.8f; share > MIN_SHARE && IsTaken(position); share -= 0.2f)
            position = WaitingPosition(share * sideways);

        return PalmAt(arm, position, target);

        bool IsTaken(Vector3 position) =>
            (Queries.FindNearestTarget(position, HAND_RANGE) is { } nearest && nearest != target.Owner)
            || Queries.IsNearTouchZone(position, besides: target.Owner);

        // Over a table the hand rises to be clear; at a wall it stays nearer to the player.
        Vector3 WaitingPosition(float sideways)
        {
            var beside = Vectors.Towards(point, Torso.ToParent(new Vector3(sideways * arm.Side, -0.3f * sideways, 0.1f)), distance);
            var above = Queries.FindFreeSpaceAbove(beside);
            // Beside somebody's body there is no free space above, and the hand would only rise to their face.
            return OverhandWeight(point) == 1 && Queries.IsFree(above) ? above : Queries.SweepHand(ShoulderOf(arm), beside);
        }
    }

    /// <summary>A hand at this position whose palm points at the target, since the game offers what the palm points at.</summary>
    public Pose PalmAt(Arm arm, Vector3 position, GazeHit target)
    {
        var offset = target.InnerPoint - position;
        var fingers = Vectors.ProjectOnPlane(GrabPose(arm, target.GrabPoint).Forward, offset).Normalized();
        var palm = offset - GripCentre.Z * fingers;
        return new Pose(position, Rotations.Look(Vectors.ProjectOnPlane(fingers, palm), -palm));
    }

    /// <summary>
    /// A hand pose in front of the body, with the index finger aimed at a point. The palm faces inwards, away from any table.
    /// </summary>
    public Pose PointingPose(Arm arm, Vector3 point)
    {
        const float MIN_GAP = 0.3f; // metres
        var position = Torso.ToParent(new Vector3(0.22f * arm.Side, -0.24f, Math.Clamp(Torso.ToLocal(point).Z - MIN_GAP, 0.1f, 0.42f)));
        return new Pose(position, Rotations.Look(point - position, arm.Side * Torso.Right));
    }

    /// <summary>
    /// The hand pose for grabbing at a point. The lower the point is below the shoulder, the more the hand comes from above.
    /// </summary>
    public Pose GrabPose(Arm arm, Vector3 point) =>
        PalmFacing(arm, point, new Vector3(0, OverhandWeight(point), 0) - 0.5f * Torso.Forward, GRAB_OFFSET);

    /// <summary>How much a grab comes from above: 0 at shoulder height or higher, 1 well below it.</summary>
    public static float OverhandWeight(Vector3 point) => Math.Clamp((Headset.STANDING_HEIGHT + SHOULDER_OFFSET - point.Y) / 0.25f, 0, 1);

    /// <summary>The hand pose with the flat palm pressed into a surface by the given depth.</summary>
    public Pose TouchPose(Arm arm, Vector3 point, Vector3 normal, float depth) => PalmFacing(arm, point, normal, PALM_OFFSET - depth);

    /// <summary>
    /// Moves the hand to the target, the last few centimetres from a given side, so that it doesn't push the object away. Given the
    /// target's collider, the hand also avoids other loose objects. Call every tick.
    /// </summary>
    public void Approach(Arm arm, Pose target, Vector3 from, Collider? targetCollider = null)
    {
        var sideways = Vectors.ProjectOnPlane(arm.Pose.Position - target.Position, from).Length();
        var over = target.Position + from * Math.Min(APPROACH_SLOPE * sideways, CLEARANCE);
        arm.MoveTo(
            Anchor.Room,
            target with
            {
                Position = targetCollider is null ? over : Queries.NextWaypoint(arm.Pose.Position, over, targetCollider),
            }
        );
    }

    /// <summary>The target raised by the remaining horizontal distance, so that the hand arcs over objects on the way.</summary>
    public static Vector3 ArcTowards(Arm arm, Vector3 target)
    {
        var offset = target - arm.Pose.Position;
        return target + Vector3.UnitY * Math.Min(0.1f, 0.5f * new Vector2(offset.X, offset.Z).Length());
    }

    /// <summary>The rotation that an anchor applies to a hand. Yaw only, so that looking up or down doesn't tilt a held cup.</summary>
    public Quaternion HeadingOf(Anchor anchor) => anchor == Anchor.Room ? Quaternion.Identity : Torso.Rotation;

    /// <summary>The view pose after a turn of the head by the given degrees right and down.</summary>
    /// <param name="degrees">To the right and down.</param>
    /// <param name="isBodyStill">The body doesn't turn along.</param>
    public Pose ViewAfterTurn(Vector2 degrees, bool isBodyStill) =>
        new(EyePosition, (isBodyStill ? _look.TurnAlone(degrees) : _look.Turn(degrees)).Rotation);

    /// <summary>The degrees right and down that the head must turn to face a direction in room space.</summary>
    public Vector2 AnglesTo(Vector3 direction)
    {
        var angles = Rotations.ToEuler(Rotations.Look(direction));
        return new Vector2(Scalars.DeltaAngle(_look.Yaw, angles.Y), Scalars.DeltaAngle(_look.Pitch, angles.X));
    }

    /// <summary>Turns the head, and the body with it.</summary>
    public void Turn(float right, float down) => _look = _look.Turn(new Vector2(right, down));

    /// <summary>Turns the head, and leaves the body as it is.</summary>
    public void TurnHeadAlone(Vector2 degrees) => _look = _look.TurnAlone(degrees);

    /// <summary>Whether a point is in the picture, well off its edges, even in the narrowest field of view.</summary>
    public bool Sees(Vector3 point)
    {
        const float WIDTH = 0.73f,
            HEIGHT = 0.4f; // half of what is seen at a distance of 1
        var seen = View.ToLocal(point);
        return MathF.Abs(seen.X) < WIDTH * seen.Z && MathF.Abs(seen.Y) < HEIGHT * seen.Z;
    }

    /// <summary>Turns the head, gently and no more than needed, to have a point well inside the view.</summary>
    public void KeepInView(Vector3 point, float seconds)
    {
        const float RATE = 5; // per second
        var turn = LeastTurnTo(AnglesTo(point - EyePosition)) * Math.Min(1, RATE * seconds);
        Turn(turn.X, turn.Y);
    }

    /// <summary>The least turn that brings what is seen at these angles well inside the view.</summary>
    /// <param name="angles">Degrees to the right and down.</param>
    public static Vector2 LeastTurnTo(Vector2 angles)
    {
        var margin = new Vector2(28, 18); // degrees from the centre
        return angles - Vector2.Clamp(angles, -margin, margin);
    }

    public void ResetToCentre() => Feet = _stepTarget = Vector3.Zero;

    /// <param name="position">Clamped to the play area.</param>
    /// <param name="speed">Metres per second.</param>
    public void StepTo(Vector3 position, float speed = STEP_SPEED)
    {
        _stepTarget = new Vector3(
            Math.Clamp(position.X, -PLAY_AREA_EXTENT, PLAY_AREA_EXTENT),
            0,
            Math.Clamp(position.Z, -PLAY_AREA_EXTENT, PLAY_AREA_EXTENT)
        );
        _stepSpeed = speed;
    }

    /// <summary>Steps out of a thing that lies inside the body, backwards if it is right in the middle.</summary>
    public void StepAwayFrom(Vector3 point)
    {
        const float STRIDE = 0.12f; // metres
        const float MIDDLE = 0.03f; // metres
        var offset = (Feet - point) with { Y = 0 };
        StepTo(Feet + STRIDE * (offset.Length() < MIDDLE ? -Torso.Forward : offset.Normalized()));
    }

    /// <summary>Moves the hand to its idle pose at the lower edge of the view.</summary>
    /// <param name="arm">The arm to rest.</param>
    /// <param name="isRepeated">
    /// The caller does this every tick. An outstretched arm then draws back before it turns with the body,
    /// or it would sweep along the wall.
    /// </param>
    public void Rest(Arm arm, bool isRepeated = false)
    {
        const float NEAR = 0.25f; // metres
        var pose = RestPose(arm);
        var next = pose with { Position = Queries.NextWaypoint(arm.Pose.Position, pose.Position) };
        if (isRepeated && Vector3.Distance(arm.Pose.Position, pose.Position) > NEAR)
            arm.MoveTo(Anchor.Room, next);
        else
            arm.MoveTo(Anchor.Torso, Torso.ToLocal(next));

        (arm.Fingers, arm.AvoidsObjects) = (FingerPose.Relaxed, true);
    }

    public Pose RestPose(Arm arm)
    {
        const float MIN_HEIGHT = -0.35f; // metres from the eyes
        const float MIN_FORWARD = 0.1f;
        const float MIN_HAND_TILT = 5; // degrees forward
        const float LOW_GAZE = 12; // degrees

        // The hand follows a downward look to stay out of the way, and lags behind an upward one.
        var tilt = Rotations.Euler(Pitch > 0 ? 1.2f * Pitch : Pitch / 2, 0, 0);
        var tilted = Vector3.Transform(new Vector3(0.4f, -0.34f, 0.48f), tilt);
        // Before anything near, both hands keep to the corners of the view, or they would hide what could be read or taken. Whoever looks
        // down looks at something, even if it isn't solid.
        var aside = IsInTheWay(tilted) || IsInTheWay(tilted with { X = -tilted.X }) ? 1 : Math.Clamp(Pitch / LOW_GAZE, 0, 1);
        tilted = Vector3.Lerp(tilted, Vector3.Transform(new Vector3(0.42f, -0.44f, 0.4f), tilt), aside);

        // Pull it in to the chest rather than lower it to where it would sweep items off a table.
        var scale = MIN_HEIGHT / Math.Min(tilted.Y, MIN_HEIGHT);
        var rest = tilted with { Y = scale * tilted.Y, Z = Math.Max(MIN_FORWARD, scale * tilted.Z) };
        var sway = IDLE_SWAY * new Vector3(MathF.Sin(_time * 0.7f + arm.Side), MathF.Sin(_time * 1.3f + arm.Side * 0.6f), 0);
        // The fingers don't follow a look upwards, or a resting hand would pass for a raised one.
        var handTilt = Rotations.Euler(Math.Max(1.2f * Pitch, MIN_HAND_TILT), 0, 0);
        var fingers = Vector3.Transform(new Vector3(-0.3f, 0.8f, 0.6f), handTilt);
        var palm = Vector3.Transform(new Vector3(0.05f, -0.6f, 0.8f), handTilt);
        var pose = Torso.ToParent(new AnchoredPose(Anchor.Torso, rest + sway, fingers, palm).PoseOf(arm));
        return pose with { Position = Queries.SweepHand(ShoulderOf(arm), pose.Position) };

        bool IsInTheWay(Vector3 hand) => Queries.IsAnythingBehind(View.Position, Torso.ToParent(hand));
    }

    /// <summary>Starts a gesture. Returns null if an arm that it needs is busy with another.</summary>
    public GesturePlayback? PlayGesture(Gesture gesture, Arm arm, Vector3 target = default)
    {
        var playback = new GesturePlayback(this, arm, gesture) { Target = target };
        if (IsBusy(arm) || (playback.UsesBothHands && IsBusy(OtherArm(arm))))
            return null;

        _gestures.Add(playback);
        return playback;
    }

    /// <summary>Whether a gesture is using the arm.</summary>
    public bool IsBusy(Arm arm)
    {
        foreach (var playback in _gestures)
        {
            if (playback.Arm == arm || playback.UsesBothHands)
                return true;
        }

        return false;
    }

    public bool IsThrowing(Arm arm) => _gestures.Exists(playback => playback.Arm == arm && playback.Gesture == Gesture.Throw);

    /// <summary>Ends the gesture that uses the arm, unless it is a throw.</summary>
    public void CancelSign(Arm arm)
    {
        foreach (var playback in _gestures)
        {
            if ((playback.Arm == arm || playback.UsesBothHands) && playback.Gesture != Gesture.Throw)
                playback.Cancel();
        }

        _gestures.RemoveAll(static playback => playback.IsFinished);
    }

    public Arm OtherArm(Arm arm) => arm.IsRight ? Left : Right;

    public void Advance(float seconds)
    {
        _time += seconds;
        Feet += _stepMotion.Advance(_stepTarget - Feet, _stepSpeed, seconds);
        Crouch(seconds);
        for (var i = _gestures.Count - 1; i >= 0; i--)
        {
            _gestures[i].Advance(seconds);
            if (_gestures[i].IsFinished)
                _gestures.RemoveAt(i);
        }

        Left.Advance(this, seconds);
        Right.Advance(this, seconds);
    }

    Vector3 StoopedShoulder(Arm arm, Vector3 point) =>
        ShoulderOf(arm) - new Vector3(0, Math.Clamp(Headset.STANDING_HEIGHT - STOOP_THRESHOLD - point.Y, 0, MAX_STOOP), 0);

    void Crouch(float seconds)
    {
        var isAtFloor = Left.Destination?.Y < FLOOR_HEIGHT || Right.Destination?.Y < FLOOR_HEIGHT;
        var step = _crouchMotion.Advance((isAtFloor ? CROUCH_DEPTH : 0) * Vector3.UnitY - _crouch, CROUCH_SPEED, seconds);
        if (step != Vector3.Zero && Focus is { } focus)
            Turn(0, AnglesTo(focus - EyePosition + step).Y - AnglesTo(focus - EyePosition).Y);

        _crouch += step;
    }

    /// <param name="arm">The arm to pose.</param>
    /// <param name="point">The point that the palm faces.</param>
    /// <param name="normal">The surface normal at the point. The longer it is, the more the palm aligns with it.</param>
    /// <param name="gap">Metres from the hand's centre to the point.</param>
    Pose PalmFacing(Arm arm, Vector3 point, Vector3 normal, float gap)
    {
        var offset = (point - ShoulderOf(arm)).Normalized();
        var palm = (offset - 2 * normal).Normalized();
        var fingers = Vectors.ProjectOnPlane(Torso.Forward + 0.8f * Vector3.UnitY - 0.3f * arm.Side * Torso.Right, palm);
        return new Pose(point - palm * gap, Rotations.Look(fingers, -palm));
    }

    public void Write(ref DeviceState state)
    {
        state.Head = View;
        Left.Write(ref state.Left);
        Right.Write(ref state.Right);
    }
}
