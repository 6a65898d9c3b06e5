namespace Engine;

/// <summary>
/// The body that wears the emulated headset: a head, feet that can take a small step, and two arms. Input sources set its targets,
/// and it supplies the human-like motion and timing. All positions are in room space.
/// </summary>
internal sealed class EmulatedBody
{
    /// <summary>How far the player can step from the centre of the play area along each axis, in metres.</summary>
    public const float PLAY_AREA_EXTENT = 0.5f;

    /// <summary>Metres from the shoulder to the palm.</summary>
    public const float ARM_LENGTH = 0.75f;

    /// <summary>How far the player can lean forward to extend a reach, in metres.</summary>
    const float MAX_LEAN = 0.55f;
    const float LEAN_SPEED = 1.4f;          // metres per second

    // In metres: how far below the eyes a target must be to cause a crouch, and the deepest crouch.
    const float CROUCH_THRESHOLD = 0.85f;
    const float MAX_CROUCH = 0.7f;

    const float SHOULDER_OFFSET = -0.22f;            // metres, relative to eye height
    const float PALM_OFFSET = 0.02f;                 // metres from the hand's centre to its skin
    const float GRAB_OFFSET = 0.04f;              // metres from the hand's centre to an object being grabbed
    const float CLEARANCE = 0.06f;            // metres
    const float APPROACH_SLOPE = 2;                    // metres down per metre sideways on the final approach
    const float MAX_PITCH = 85;                // degrees up or down
    const float STEP_SPEED = 0.9f;         // metres per second
    const float IDLE_SWAY = 0.004f;           // metres, for a resting hand

    readonly List<GesturePlayback> _gestures = [];
    MinimumJerkMotion _stepMotion, _leanMotion;
    Vector3 _stepTarget, _lean;
    float _time;

    public SpatialQueries Queries { get; } = new();

    public Arm Left { get; } = new(isRight: false);
    public Arm Right { get; } = new(isRight: true);

    /// <summary>Degrees to the right of room forward.</summary>
    public float Yaw { get; private set; }

    /// <summary>In degrees; positive looks down.</summary>
    public float Pitch { get; private set; }

    /// <summary>The position of the feet in room space.</summary>
    public Vector3 Feet { get; private set; }

    public bool IsStanding => Vector3.DistanceSquared(Feet, _stepTarget) < 1e-4f;

    public Pose View => ViewAfterTurn(Vector2.Zero);

    /// <summary>The upright body frame: at eye height above the feet, with yaw only. Leaning doesn't move it.</summary>
    public Pose Torso => new(Feet + new Vector3(0, Headset.STANDING_HEIGHT, 0), Rotations.Euler(0, Yaw, 0));

    /// <summary>Freezes the current lean, for example while a hand works a lever. Must be set again every tick.</summary>
    public bool KeepsLeaning { get; set; }

    // Leaning also lowers the head a little.
    Vector3 EyePosition => Torso.Position + _lean - new Vector3(0, 0.3f * (_lean with { Y = 0 }).Length(), 0);

    /// <summary>The shoulder position without lean or crouch.</summary>
    Vector3 ShoulderOf(Arm arm) => Torso.ToParent(new Vector3(0.2f * arm.Side, SHOULDER_OFFSET, 0));

    public Pose FrameOf(Anchor anchor) => anchor switch
    {
        Anchor.View => View,
        Anchor.Torso => Torso,
        _ => Pose.Identity,
    };

    /// <summary>Whether the hand can reach the point by leaning and crouching, without a step.</summary>
    public bool CanReach(Arm arm, Vector3 point) => ReachShortfall(arm, point) <= MAX_LEAN;

    /// <summary>The point if it is in reach, otherwise the point at arm's length in its direction.</summary>
    public Vector3 ClampToReach(Arm arm, Vector3 point) => CanReach(arm, point) ? point : Vectors.Towards(ShoulderOf(arm) - CrouchFor(point), point, ARM_LENGTH);

    /// <summary>A hand pose at the given distance from the point and facing it, on the hand's own side and out of the line of sight.</summary>
    public Pose HoverPose(Arm arm, Vector3 point, float distance)
    {
        // The farther the target, the wider the approach, or the hand would hide it.
        var sideways = Math.Max(0.75f, 1.4f * Vector3.Distance(Torso.Position, point));
        var position = Queries.FindFreeSpaceAbove(Vectors.Towards(point, Torso.ToParent(new Vector3(sideways * arm.Side, -0.4f * sideways, 0.1f)), distance));
        var grabPose = GrabPose(arm, point);
        var palm = (point - position).Normalized() - grabPose.Up;
        return new Pose(position, Rotations.Look(Vectors.ProjectOnPlane(grabPose.Forward, palm), -palm));
    }

    /// <summary>A hand pose in front of the body, with the index finger aimed at a distant point.</summary>
    public Pose PointingPose(Arm arm, Vector3 point)
    {
        var position = Torso.ToParent(new Vector3(0.2f * arm.Side, -0.24f, 0.42f));
        return new Pose(position, Rotations.Look(point - position));
    }

    /// <summary>The hand pose for grabbing at a point. The lower the point is below the shoulder, the more the hand comes from above.</summary>
    /// <param name="normal">The surface normal of a large object, which a slanted hand would shove with its wrist.</param>
    public Pose GrabPose(Arm arm, Vector3 point, Vector3 normal = default) =>
        PalmFacing(arm, point, new Vector3(0, OverhandWeight(point), 0) - 0.5f * Torso.Forward + 3 * normal, GRAB_OFFSET);

    /// <summary>How much a grab comes from above: 0 at shoulder height or higher, 1 well below it.</summary>
    public static float OverhandWeight(Vector3 point) => Math.Clamp((Headset.STANDING_HEIGHT + SHOULDER_OFFSET - point.Y) / 0.25f, 0, 1);

    /// <summary>The hand pose with the flat palm pressed into a surface by the given depth.</summary>
    public Pose TouchPose(Arm arm, Vector3 point, Vector3 normal, float depth) => PalmFacing(arm, point, normal, PALM_OFFSET - depth);

    /// <summary>
    /// Moves the hand to the target with the last few centimetres palm first, so that it doesn't push the object away. Given the target's
    /// collider, the hand also avoids other loose objects. Call every tick.
    /// </summary>
    public void Approach(Arm arm, Pose target, Collider? targetCollider = null, float maxSpeed = Arm.REACH_SPEED)
    {
        var offset = arm.Pose.Position - target.Position;
        var sideways = Vectors.ProjectOnPlane(offset, target.Up).Length();
        var over = target.Position + target.Up * Math.Min(APPROACH_SLOPE * sideways, CLEARANCE);
        arm.MoveTo(Anchor.Room, target with { Position = targetCollider is null ? over : Queries.NextWaypoint(arm.Pose.Position, over, targetCollider) }, maxSpeed);
    }

    /// <summary>Where a hand carries an item: beside the line of sight, high enough to show the item and to clear a table.</summary>
    public Vector3 CarryPosition(Arm arm, Collider held)
    {
        var tilt = Rotations.Euler(Pitch > 0 ? 0.6f * Pitch : Pitch, 0, 0);
        return Queries.SweepHand(ShoulderOf(arm), Torso.ToParent(Vector3.Transform(new Vector3(0.24f * arm.Side, -0.05f, 0.48f), tilt)), held);
    }

    /// <summary>The target raised by the remaining horizontal distance, so that the hand arcs over objects on the way.</summary>
    public static Vector3 ArcTowards(Arm arm, Vector3 target)
    {
        var offset = target - arm.Pose.Position;
        return target + Vector3.UnitY * Math.Min(0.1f, 0.5f * new Vector2(offset.X, offset.Z).Length());
    }

    /// <summary>The rotation that an anchor applies to a hand. Yaw only, so that looking up or down doesn't tilt a held cup.</summary>
    public Quaternion HeadingOf(Anchor anchor) => anchor == Anchor.Room ? Quaternion.Identity : Torso.Rotation;

    /// <summary>The view pose after turning the head by the given degrees right and down.</summary>
    public Pose ViewAfterTurn(Vector2 turn) => new(EyePosition, Rotations.Euler(Math.Clamp(Pitch + turn.Y, -MAX_PITCH, MAX_PITCH), Yaw + turn.X, 0));

    /// <summary>The degrees right and down that the head must turn to face a direction in room space.</summary>
    public Vector2 AnglesTo(Vector3 direction)
    {
        var angles = Rotations.ToEuler(Rotations.Look(direction));
        return new Vector2(Scalars.DeltaAngle(Yaw, angles.Y), Scalars.DeltaAngle(Pitch, angles.X));
    }

    public void Turn(float right, float down)
    {
        Yaw = Scalars.Wrap(Yaw + right, 360);
        Pitch = Math.Clamp(Pitch + down, -MAX_PITCH, MAX_PITCH);
    }

    public void ResetToCentre() => Feet = _stepTarget = Vector3.Zero;

    public void StepTo(Vector3 position) =>
        _stepTarget = new Vector3(Math.Clamp(position.X, -PLAY_AREA_EXTENT, PLAY_AREA_EXTENT), 0, Math.Clamp(position.Z, -PLAY_AREA_EXTENT, PLAY_AREA_EXTENT));

    /// <summary>Moves the hand to its idle pose at the lower edge of the view.</summary>
    public void Rest(Arm arm)
    {
        const float MIN_HEIGHT = -0.35f;          // metres from the eyes
        const float MIN_FORWARD = 0.1f;

        // The hand follows a downward look to stay out of the way, and lags behind an upward one.
        var tilt = Rotations.Euler(Pitch > 0 ? 1.2f * Pitch : Pitch / 2, 0, 0);
        var tilted = Vector3.Transform(new Vector3(0.36f, -0.3f, 0.48f), tilt);
        // Pull it in to the chest rather than lower it to where it would sweep items off a table.
        var scale = MIN_HEIGHT / Math.Min(tilted.Y, MIN_HEIGHT);
        var rest = tilted with { Y = scale * tilted.Y, Z = Math.Max(MIN_FORWARD, scale * tilted.Z) };
        var sway = IDLE_SWAY * new Vector3(MathF.Sin(_time * 0.7f + arm.Side), MathF.Sin(_time * 1.3f + arm.Side * 0.6f), 0);
        var fingers = Vector3.Transform(new Vector3(-0.3f, 0.8f, 0.6f), tilt);
        var palm = Vector3.Transform(new Vector3(0.05f, -0.6f, 0.8f), tilt);
        var pose = new AnchoredPose(Anchor.Torso, rest + sway, fingers, palm).PoseOf(arm);
        var position = Queries.SweepHand(ShoulderOf(arm), Torso.ToParent(pose.Position), null);
        arm.MoveTo(Anchor.Torso, pose with { Position = Torso.ToLocal(Queries.NextWaypoint(arm.Pose.Position, position)) });
        (arm.Fingers, arm.AvoidsObjects) = (FingerPose.Relaxed, true);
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

    public Arm OtherArm(Arm arm) => arm.IsRight ? Left : Right;

    public void Advance(float seconds)
    {
        _time += seconds;
        Feet += _stepMotion.Advance(_stepTarget - Feet, STEP_SPEED, seconds);
        if (!KeepsLeaning)
        {
            var (left, right) = (LeanFor(Left), LeanFor(Right));
            _lean += _leanMotion.Advance((left + right) with { Y = Math.Min(left.Y, right.Y) } - _lean, LEAN_SPEED, seconds);
        }

        KeepsLeaning = false;
        for (var i = _gestures.Count - 1; i >= 0; i--)
        {
            _gestures[i].Advance(seconds);
            if (_gestures[i].IsFinished)
                _gestures.RemoveAt(i);
        }

        Left.Advance(this, seconds);
        Right.Advance(this, seconds);
    }

    /// <summary>By how many metres the arm falls short of the point without leaning.</summary>
    float ReachShortfall(Arm arm, Vector3 point) => Vector3.Distance(ShoulderOf(arm) - CrouchFor(point), point) - ARM_LENGTH;

    /// <summary>The crouch depth for reaching a point near the floor. Zero at table height.</summary>
    Vector3 CrouchFor(Vector3 point) => new(0, Math.Clamp(Headset.STANDING_HEIGHT - CROUCH_THRESHOLD - point.Y, 0, MAX_CROUCH), 0);

    Vector3 LeanFor(Arm arm)
    {
        if (arm.Destination is not { } point)
            return Vector3.Zero;

        var offset = (point - Feet) with { Y = 0 };
        return offset.Normalized() * Math.Clamp(1.3f * ReachShortfall(arm, point), 0, MAX_LEAN) - CrouchFor(point);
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
