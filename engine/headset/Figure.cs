namespace Engine;

/// <summary>
/// The person in the emulated headset: a head that looks around, feet that may take a small step, two arms. Whoever steers it
/// says what to do; how a body does that, and how long it takes, is written here once.
/// </summary>
internal sealed class Figure
{
    /// <summary>Metres that the player can step from the middle of his room, each way.</summary>
    public const float PLAY_AREA = 0.5f;

    /// <summary>Metres from the shoulder to the palm.</summary>
    public const float ARM_LENGTH = 0.75f;

    /// <summary>Metres that the player bends over, one foot ahead, to reach what lies farther away.</summary>
    const float LEAN = 0.55f;
    const float LEANING_PACE = 1.4f;          // metres a second

    // Metres: what lies so far below his eyes makes him bend his knees, and how far those go.
    const float KNEES_FROM = 0.85f;
    const float DEEPEST_STOOP = 0.7f;

    const float SHOULDER = -0.22f;            // metres from the eyes
    const float PALM = 0.02f;                 // metres from the middle of the hand to its skin
    const float TO_TAKE = 0.04f;              // metres from there to a thing that the fingers close on
    const float CLEARANCE = 0.06f;            // metres
    const float STEEP = 2;                    // metres down for one ahead, when a hand comes down on a thing
    const float STEEPEST = 85;                // degrees that a neck bends up or down
    const float STEPPING_PACE = 0.9f;         // metres a second
    const float MOST_LIFE = 0.004f;           // metres that a resting hand breathes

    readonly List<Performance> _performances = [];
    Glide _steps, _leaning;
    Vector3 _place, _lean;
    float _time;

    public Eyesight Eyesight { get; } = new();

    public Arm Left { get; } = new(isRight: false);
    public Arm Right { get; } = new(isRight: true);

    /// <summary>Degrees to the right of where the room looks.</summary>
    public float Yaw { get; private set; }

    /// <summary>Degrees down.</summary>
    public float Pitch { get; private set; }

    /// <summary>Where the feet are in the room.</summary>
    public Vector3 Feet { get; private set; }

    public bool IsStanding => Vector3.DistanceSquared(Feet, _place) < 1e-4f;

    public Pose View => ViewAfter(Vector2.Zero);

    /// <summary>Where the player faces, on eye height and level. It stays upright when he bends over.</summary>
    public Pose Body => new(Feet + new Vector3(0, Headset.STANDING_HEIGHT, 0), Rotations.Euler(0, Yaw, 0));

    /// <summary>Somebody who bends over a table to move a lever stays there until it is done. Asked for anew each tick.</summary>
    public bool KeepsLeaning { get; set; }

    // Who bends over also comes down a little.
    Vector3 Eyes => Body.Position + _lean - new Vector3(0, 0.3f * (_lean with { Y = 0 }).Length(), 0);

    /// <summary>While he stands upright.</summary>
    Vector3 ShoulderOf(Arm arm) => Body.ToOuter(new Vector3(0.2f * arm.Side, SHOULDER, 0));

    public Pose FrameOf(Anchor anchor) => anchor switch
    {
        Anchor.View => View,
        Anchor.Body => Body,
        _ => Pose.Identity,
    };

    /// <summary>Whether the hand gets to this point of the room without a step.</summary>
    public bool CanReach(Arm arm, Vector3 point) => LackTo(arm, point) <= LEAN;

    /// <summary>The point itself; or if it is out of reach, as far towards it as a stretched arm goes.</summary>
    public Vector3 Within(Arm arm, Vector3 point) => CanReach(arm, point) ? point : Vectors.Towards(ShoulderOf(arm) - StoopFor(point), point, ARM_LENGTH);

    /// <summary>The hand this far from a thing, at the side it would come from and out of the line of sight, turned towards it.</summary>
    public Pose Waiting(Arm arm, Vector3 point, float distance)
    {
        // The farther away the thing is, the farther out the hand must come from, or it hides it.
        var aside = Math.Max(0.75f, 1.4f * Vector3.Distance(Body.Position, point));
        var place = Eyesight.FindRoomAbove(Vectors.Towards(point, Body.ToOuter(new Vector3(aside * arm.Side, -0.4f * aside, 0.1f)), distance));
        var taking = Taking(arm, point);
        var palm = (point - place).Direction() - taking.Up;
        return new Pose(place, Rotations.Look(Vectors.ProjectOnPlane(taking.Forward, palm), -palm));
    }

    /// <summary>The hand before the body, its index finger straight at something far away.</summary>
    public Pose PointingAt(Arm arm, Vector3 point)
    {
        var place = Body.ToOuter(new Vector3(0.2f * arm.Side, -0.24f, 0.42f));
        return new Pose(place, Rotations.Look(point - place));
    }

    /// <summary>The hand over a thing that it will take, coming from above as far as that lies lower than the shoulder.</summary>
    /// <param name="normal">Of a large thing's surface: a hand that came at a slant would shove it with its wrist.</param>
    public Pose Taking(Arm arm, Vector3 point, Vector3 normal = default) =>
        PalmOn(arm, point, new Vector3(0, DepthOf(point), 0) - 0.5f * Body.Forward + 3 * normal, TO_TAKE);

    /// <summary>0 for what is as high as the shoulder, 1 for what a hand comes down on.</summary>
    public static float DepthOf(Vector3 point) => Math.Clamp((Headset.STANDING_HEIGHT + SHOULDER - point.Y) / 0.25f, 0, 1);

    /// <summary>The hand with its flat palm pressed into a surface.</summary>
    public Pose Touching(Arm arm, Vector3 point, Vector3 normal, float depth) => PalmOn(arm, point, normal, PALM - depth);

    /// <summary>
    /// Sends the hand there straight down the last few centimetres, so that it doesn't push away what it comes for. If the thing is known,
    /// nothing else is swept aside either.
    /// </summary>
    public void GoIn(Arm arm, Pose goal, Collider? thing = null, float pace = Arm.PACE)
    {
        var way = arm.Pose.Position - goal.Position;
        var aside = Vectors.ProjectOnPlane(way, goal.Up).Length();
        var over = goal.Position + goal.Up * Math.Min(STEEP * aside, CLEARANCE);
        arm.Send(Anchor.Room, goal with { Position = thing is null ? over : Eyesight.FindWay(arm.Pose.Position, over, thing) }, pace);
    }

    /// <summary>Where a hand carries things: so high that they show below it, beside the way of the eyes, and higher than a table when the player looks down on one.</summary>
    public Vector3 CarryingPlaceOf(Arm arm, Collider held)
    {
        var tilt = Rotations.Euler(Pitch > 0 ? 0.6f * Pitch : Pitch, 0, 0);
        return Eyesight.KeepClear(ShoulderOf(arm), Body.ToOuter(Vector3.Transform(new Vector3(0.24f * arm.Side, -0.05f, 0.48f), tilt)), held);
    }

    /// <summary>On its way to a place a hand goes over the things in between, not through them.</summary>
    public static Vector3 Over(Arm arm, Vector3 goal)
    {
        var way = goal - arm.Pose.Position;
        return goal + Vector3.UnitY * Math.Min(0.1f, 0.5f * new Vector2(way.X, way.Z).Length());
    }

    /// <summary>What an anchor turns the hand by. Looking up or down tilts no cup.</summary>
    public Quaternion LevelOf(Anchor anchor) => anchor == Anchor.Room ? Quaternion.Identity : Body.Rotation;

    /// <summary>What the player sees once he has turned his head so many degrees right and down.</summary>
    public Pose ViewAfter(Vector2 turn) => new(Eyes, Rotations.Euler(Math.Clamp(Pitch + turn.Y, -STEEPEST, STEEPEST), Yaw + turn.X, 0));

    /// <summary>Degrees to the right and down that the head must turn to look along a direction of the room.</summary>
    public Vector2 TurnTo(Vector3 direction)
    {
        var angles = Rotations.ToEuler(Rotations.Look(direction));
        return new Vector2(Scalars.DeltaAngle(Yaw, angles.Y), Scalars.DeltaAngle(Pitch, angles.X));
    }

    public void Turn(float right, float down)
    {
        Yaw = Scalars.Wrap(Yaw + right, 360);
        Pitch = Math.Clamp(Pitch + down, -STEEPEST, STEEPEST);
    }

    public void StandInTheMiddle() => Feet = _place = Vector3.Zero;

    public void StepTo(Vector3 place) =>
        _place = new Vector3(Math.Clamp(place.X, -PLAY_AREA, PLAY_AREA), 0, Math.Clamp(place.Z, -PLAY_AREA, PLAY_AREA));

    /// <summary>Lets the hand hang where it is seen at the lower edge of the view, out of the way.</summary>
    public void Rest(Arm arm)
    {
        const float LOWEST = -0.35f;          // metres from the eyes
        const float NEAREST = 0.1f;

        // Down it goes with the eyes, or it would be in their way; up it stays behind.
        var tilt = Rotations.Euler(Pitch > 0 ? 1.2f * Pitch : Pitch / 2, 0, 0);
        var seen = Vector3.Transform(new Vector3(0.36f, -0.3f, 0.48f), tilt);
        // But never as low as what stands on a table, which it would sweep off: it comes to the chest instead.
        var share = LOWEST / Math.Min(seen.Y, LOWEST);
        var rest = seen with { Y = share * seen.Y, Z = Math.Max(NEAREST, share * seen.Z) };
        var breath = MOST_LIFE * new Vector3(MathF.Sin(_time * 0.7f + arm.Side), MathF.Sin(_time * 1.3f + arm.Side * 0.6f), 0);
        var fingers = Vector3.Transform(new Vector3(-0.3f, 0.8f, 0.6f), tilt);
        var palm = Vector3.Transform(new Vector3(0.05f, -0.6f, 0.8f), tilt);
        var pose = new Stance(Anchor.Body, rest + breath, fingers, palm).PoseOf(arm);
        var place = Eyesight.KeepClear(ShoulderOf(arm), Body.ToOuter(pose.Position), null);
        arm.Send(Anchor.Body, pose with { Position = Body.ToInner(Eyesight.FindWay(arm.Pose.Position, place)) });
        (arm.Fingers, arm.IsCareful) = (Fingers.Relaxed, true);
    }

    /// <summary>Begins a gesture, unless the arms that it takes are busy with another.</summary>
    public Performance? Perform(Gesture gesture, Arm arm, Vector3 target = default)
    {
        var performance = new Performance(this, arm, gesture) { Target = target };
        if (IsBusy(arm) || (performance.NeedsBoth && IsBusy(OtherThan(arm))))
            return null;

        _performances.Add(performance);
        return performance;
    }

    /// <summary>The arm is taken up by a gesture.</summary>
    public bool IsBusy(Arm arm)
    {
        foreach (var performance in _performances)
        {
            if (performance.Arm == arm || performance.NeedsBoth)
                return true;
        }

        return false;
    }

    public Arm OtherThan(Arm arm) => arm.IsRight ? Left : Right;

    public void Advance(float seconds)
    {
        _time += seconds;
        Feet += _steps.Advance(_place - Feet, STEPPING_PACE, seconds);
        if (!KeepsLeaning)
        {
            var (left, right) = (LeanFor(Left), LeanFor(Right));
            _lean += _leaning.Advance((left + right) with { Y = Math.Min(left.Y, right.Y) } - _lean, LEANING_PACE, seconds);
        }

        KeepsLeaning = false;
        for (var i = _performances.Count - 1; i >= 0; i--)
        {
            _performances[i].Advance(seconds);
            if (_performances[i].IsOver)
                _performances.RemoveAt(i);
        }

        Left.Advance(this, seconds);
        Right.Advance(this, seconds);
    }

    /// <summary>Metres that an arm is too short for a point unless the player bends over.</summary>
    float LackTo(Arm arm, Vector3 point) => Vector3.Distance(ShoulderOf(arm) - StoopFor(point), point) - ARM_LENGTH;

    /// <summary>How far down his knees take him, for what lies on the floor. A table he reaches upright.</summary>
    Vector3 StoopFor(Vector3 point) => new(0, Math.Clamp(Headset.STANDING_HEIGHT - KNEES_FROM - point.Y, 0, DEEPEST_STOOP), 0);

    Vector3 LeanFor(Arm arm)
    {
        if (arm.Destination is not { } point)
            return Vector3.Zero;

        var way = (point - Feet) with { Y = 0 };
        return way.Direction() * Math.Clamp(1.3f * LackTo(arm, point), 0, LEAN) - StoopFor(point);
    }

    /// <param name="arm">Whose hand.</param>
    /// <param name="point">What the palm faces.</param>
    /// <param name="normal">Out of the surface there; a hand that comes at a slant turns towards it.</param>
    /// <param name="gap">From the middle of the hand to the point.</param>
    Pose PalmOn(Arm arm, Vector3 point, Vector3 normal, float gap)
    {
        var way = (point - ShoulderOf(arm)).Direction();
        var palm = (way - 2 * normal).Direction();
        var fingers = Vectors.ProjectOnPlane(Body.Forward + 0.8f * Vector3.UnitY - 0.3f * arm.Side * Body.Right, palm);
        return new Pose(point - palm * gap, Rotations.Look(fingers, -palm));
    }

    public void Write(ref DeviceState state)
    {
        state.Head = View;
        Left.Write(ref state.Left);
        Right.Write(ref state.Right);
    }
}
