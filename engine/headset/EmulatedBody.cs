namespace Engine;

/// <summary>
/// The person in the emulated headset: a head that looks around, feet that may take a small step, two arms. Whoever steers it
/// says what to do; how a body does that, and how long it takes, is written here once.
/// </summary>
internal sealed class EmulatedBody
{
    /// <summary>Metres that the player can step from the middle of his room, each way.</summary>
    public const float PLAY_AREA_EXTENT = 0.5f;

    /// <summary>Metres from the shoulder to the palm.</summary>
    public const float ARM_LENGTH = 0.75f;

    /// <summary>Metres that the player bends over, one foot ahead, to reach what lies farther away.</summary>
    const float MAX_LEAN = 0.55f;
    const float LEAN_SPEED = 1.4f;          // metres a second

    // Metres: what lies so far below his eyes makes him bend his knees, and how far those go.
    const float CROUCH_THRESHOLD = 0.85f;
    const float MAX_CROUCH = 0.7f;

    const float SHOULDER_OFFSET = -0.22f;            // metres from the eyes
    const float PALM_OFFSET = 0.02f;                 // metres from the middle of the hand to its skin
    const float GRAB_OFFSET = 0.04f;              // metres from there to a thing that the fingers close on
    const float CLEARANCE = 0.06f;            // metres
    const float APPROACH_SLOPE = 2;                    // metres down for one ahead, when a hand comes down on a thing
    const float MAX_PITCH = 85;                // degrees that a neck bends up or down
    const float STEP_SPEED = 0.9f;         // metres a second
    const float IDLE_SWAY = 0.004f;           // metres that a resting hand breathes

    readonly List<GesturePlayback> _gestures = [];
    MinimumJerkMotion _stepMotion, _leanMotion;
    Vector3 _stepTarget, _lean;
    float _time;

    public SpatialQueries Queries { get; } = new();

    public Arm Left { get; } = new(isRight: false);
    public Arm Right { get; } = new(isRight: true);

    /// <summary>Degrees to the right of where the room looks.</summary>
    public float Yaw { get; private set; }

    /// <summary>Degrees down.</summary>
    public float Pitch { get; private set; }

    /// <summary>Where the feet are in the room.</summary>
    public Vector3 Feet { get; private set; }

    public bool IsStanding => Vector3.DistanceSquared(Feet, _stepTarget) < 1e-4f;

    public Pose View => ViewAfterTurn(Vector2.Zero);

    /// <summary>Where the player faces, on eye height and level. It stays upright when he bends over.</summary>
    public Pose Torso => new(Feet + new Vector3(0, Headset.STANDING_HEIGHT, 0), Rotations.Euler(0, Yaw, 0));

    /// <summary>Somebody who bends over a table to move a lever stays there until it is done. Asked for anew each tick.</summary>
    public bool KeepsLeaning { get; set; }

    // Who bends over also comes down a little.
    Vector3 EyePosition => Torso.Position + _lean - new Vector3(0, 0.3f * (_lean with { Y = 0 }).Length(), 0);

    /// <summary>While he stands upright.</summary>
    Vector3 ShoulderOf(Arm arm) => Torso.ToParent(new Vector3(0.2f * arm.Side, SHOULDER_OFFSET, 0));

    public Pose FrameOf(Anchor anchor) => anchor switch
    {
        Anchor.View => View,
        Anchor.Torso => Torso,
        _ => Pose.Identity,
    };

    /// <summary>Whether the hand gets to this point of the room without a step.</summary>
    public bool CanReach(Arm arm, Vector3 point) => ReachShortfall(arm, point) <= MAX_LEAN;

    /// <summary>The point itself; or if it is out of reach, as far towards it as a stretched arm goes.</summary>
    public Vector3 ClampToReach(Arm arm, Vector3 point) => CanReach(arm, point) ? point : Vectors.Towards(ShoulderOf(arm) - CrouchFor(point), point, ARM_LENGTH);

    /// <summary>The hand this far from a thing, at the side it would come from and out of the line of sight, turned towards it.</summary>
    public Pose HoverPose(Arm arm, Vector3 point, float distance)
    {
        // The farther away the thing is, the farther out the hand must come from, or it hides it.
        var sideways = Math.Max(0.75f, 1.4f * Vector3.Distance(Torso.Position, point));
        var position = Queries.FindFreeSpaceAbove(Vectors.Towards(point, Torso.ToParent(new Vector3(sideways * arm.Side, -0.4f * sideways, 0.1f)), distance));
        var grabPose = GrabPose(arm, point);
        var palm = (point - position).Normalized() - grabPose.Up;
        return new Pose(position, Rotations.Look(Vectors.ProjectOnPlane(grabPose.Forward, palm), -palm));
    }

    /// <summary>The hand before the body, its index finger straight at something far away.</summary>
    public Pose PointingPose(Arm arm, Vector3 point)
    {
        var position = Torso.ToParent(new Vector3(0.2f * arm.Side, -0.24f, 0.42f));
        return new Pose(position, Rotations.Look(point - position));
    }

    /// <summary>The hand over a thing that it will take, coming from above as far as that lies lower than the shoulder.</summary>
    /// <param name="normal">Of a large thing's surface: a hand that came at a slant would shove it with its wrist.</param>
    public Pose GrabPose(Arm arm, Vector3 point, Vector3 normal = default) =>
        PalmFacing(arm, point, new Vector3(0, OverhandWeight(point), 0) - 0.5f * Torso.Forward + 3 * normal, GRAB_OFFSET);

    /// <summary>0 for what is as high as the shoulder, 1 for what a hand comes down on.</summary>
    public static float OverhandWeight(Vector3 point) => Math.Clamp((Headset.STANDING_HEIGHT + SHOULDER_OFFSET - point.Y) / 0.25f, 0, 1);

    /// <summary>The hand with its flat palm pressed into a surface.</summary>
    public Pose TouchPose(Arm arm, Vector3 point, Vector3 normal, float depth) => PalmFacing(arm, point, normal, PALM_OFFSET - depth);

    /// <summary>
    /// Sends the hand there straight down the last few centimetres, so that it doesn't push away what it comes for. If the thing is known,
    /// nothing else is swept aside either.
    /// </summary>
    public void Approach(Arm arm, Pose target, Collider? targetCollider = null, float maxSpeed = Arm.REACH_SPEED)
    {
        var offset = arm.Pose.Position - target.Position;
        var sideways = Vectors.ProjectOnPlane(offset, target.Up).Length();
        var over = target.Position + target.Up * Math.Min(APPROACH_SLOPE * sideways, CLEARANCE);
        arm.MoveTo(Anchor.Room, target with { Position = targetCollider is null ? over : Queries.NextWaypoint(arm.Pose.Position, over, targetCollider) }, maxSpeed);
    }

    /// <summary>Where a hand carries things: so high that they show below it, beside the way of the eyes, and higher than a table when the player looks down on one.</summary>
    public Vector3 CarryPosition(Arm arm, Collider held)
    {
        var tilt = Rotations.Euler(Pitch > 0 ? 0.6f * Pitch : Pitch, 0, 0);
        return Queries.SweepHand(ShoulderOf(arm), Torso.ToParent(Vector3.Transform(new Vector3(0.24f * arm.Side, -0.05f, 0.48f), tilt)), held);
    }

    /// <summary>On its way to a place a hand goes over the things in between, not through them.</summary>
    public static Vector3 ArcTowards(Arm arm, Vector3 target)
    {
        var offset = target - arm.Pose.Position;
        return target + Vector3.UnitY * Math.Min(0.1f, 0.5f * new Vector2(offset.X, offset.Z).Length());
    }

    /// <summary>What an anchor turns the hand by. Looking up or down tilts no cup.</summary>
    public Quaternion HeadingOf(Anchor anchor) => anchor == Anchor.Room ? Quaternion.Identity : Torso.Rotation;

    /// <summary>What the player sees once he has turned his head so many degrees right and down.</summary>
    public Pose ViewAfterTurn(Vector2 turn) => new(EyePosition, Rotations.Euler(Math.Clamp(Pitch + turn.Y, -MAX_PITCH, MAX_PITCH), Yaw + turn.X, 0));

    /// <summary>Degrees to the right and down that the head must turn to look along a direction of the room.</summary>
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

    /// <summary>Lets the hand hang where it is seen at the lower edge of the view, out of the way.</summary>
    public void Rest(Arm arm)
    {
        const float MIN_HEIGHT = -0.35f;          // metres from the eyes
        const float MIN_FORWARD = 0.1f;

        // Down it goes with the eyes, or it would be in their way; up it stays behind.
        var tilt = Rotations.Euler(Pitch > 0 ? 1.2f * Pitch : Pitch / 2, 0, 0);
        var tilted = Vector3.Transform(new Vector3(0.36f, -0.3f, 0.48f), tilt);
        // But never as low as what stands on a table, which it would sweep off: it comes to the chest instead.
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

    /// <summary>Begins a gesture, unless the arms that it takes are busy with another.</summary>
    public GesturePlayback? PlayGesture(Gesture gesture, Arm arm, Vector3 target = default)
    {
        var playback = new GesturePlayback(this, arm, gesture) { Target = target };
        if (IsBusy(arm) || (playback.UsesBothHands && IsBusy(OtherArm(arm))))
            return null;

        _gestures.Add(playback);
        return playback;
    }

    /// <summary>The arm is taken up by a gesture.</summary>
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

    /// <summary>Metres that an arm is too short for a point unless the player bends over.</summary>
    float ReachShortfall(Arm arm, Vector3 point) => Vector3.Distance(ShoulderOf(arm) - CrouchFor(point), point) - ARM_LENGTH;

    /// <summary>How far down his knees take him, for what lies on the floor. A table he reaches upright.</summary>
    Vector3 CrouchFor(Vector3 point) => new(0, Math.Clamp(Headset.STANDING_HEIGHT - CROUCH_THRESHOLD - point.Y, 0, MAX_CROUCH), 0);

    Vector3 LeanFor(Arm arm)
    {
        if (arm.Destination is not { } point)
            return Vector3.Zero;

        var offset = (point - Feet) with { Y = 0 };
        return offset.Normalized() * Math.Clamp(1.3f * ReachShortfall(arm, point), 0, MAX_LEAN) - CrouchFor(point);
    }

    /// <param name="arm">Whose hand.</param>
    /// <param name="point">What the palm faces.</param>
    /// <param name="normal">Out of the surface there; a hand that comes at a slant turns towards it.</param>
    /// <param name="gap">From the middle of the hand to the point.</param>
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
