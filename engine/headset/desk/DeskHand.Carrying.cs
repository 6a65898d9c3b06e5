namespace Engine;

// The moves of a full hand: carrying, putting down, holding to something, throwing.
internal sealed partial class DeskHand
{
    const float CARRY_SPEED = 3; // metres per second
    const float CONTACT_SPEED = 0.7f; // of a thing that meets a surface: enough to strike a match
    const float GENTLE_ACCELERATION = 22; // metres per second squared
    const float MOVE_TIMEOUT = 1; // seconds
    const float MAX_WAY_TIME = 2; // seconds to or from somebody at arm's length
    const float SETTLE_SECONDS = 0.6f; // after taking, in which a thing may still grow or snap into the grip
    const float WAY_SECONDS = 1; // to the place where the hand carries a thing
    const float FLAT_TILT = 50; // degrees by which a flat thing is raised to be seen
    const float MIN_OFFSET = -0.2f; // metres nearer
    const float MAX_OFFSET = 0.45f; // metres farther

    // Of what a hand carries, at a distance of 1. Whatever looks larger is partly held out of the picture.
    const float MAX_APPARENT_RADIUS = 0.2f;

    // How a carried thing makes room for what stands in its usual place, from the least change in the picture on. Sideways and up are at a
    // distance of 1.
    static readonly (float Aside, float Up, float Scale)[] _detours =
    [
        .. from aside in new[] { 0, 0.15f, 0.3f, 0.5f, 0.7f }
        from up in new[] { 0, 0.12f, 0.24f, 0.36f, 0.5f }
        from scale in new[] { 1, 0.84f, 0.7f }
        orderby aside + up + 2 * Math.Max(0, up - 0.2f) + 2.5f * (1 - scale)
        select (aside, up, scale),
    ];

    float _takenTime,
        _offset;

    // The last click that was refused, and where the player looked.
    (string Term, float Time, Vector3 Way) _refused = ("", float.NegativeInfinity, default);

    // What the turn key has added, relative to the player's heading.
    Quaternion _turn = Quaternion.Identity;

    /// <summary>Where a click would put the load. Null if it would drop, and while the hand is at work.</summary>
    public Placement? Placement =>
        Load is not { } load || IsBusy ? null
        : AimedSeat is { } seat ? new(Headset.ToRoom(seat.Place), -body.View.Forward, Math.Min(load.Radius, seat.Trigger.Bounds.Size.Y / 2))
        : Click == ClickAction.Put ? new(gaze.Surface.Point, gaze.Surface.Normal, Math.Max(load.Bounds.Size.X, load.Bounds.Size.Z) / 2)
        : null;

    /// <summary>Turns what the hand carries or wears: about the vertical, and away from the player.</summary>
    public void Turn(float degreesRight, float degreesAway)
    {
        if (Load is null)
        {
            AimGlove(GLOVE_TURN_SHARE * new Vector2(degreesRight, -degreesAway));
            return;
        }

        var turn = Rotations.AxisAngle(Vector3.UnitY, degreesRight) * Rotations.AxisAngle(Vector3.UnitX, degreesAway);
        _turn = Quaternion.Normalize(turn * _turn);
    }

    /// <summary>Holds the load farther away, or nearer for negative metres.</summary>
    public void Extend(float metres) => _offset = Math.Clamp(_offset + metres, MIN_OFFSET, MAX_OFFSET);

    /// <summary>Throws the load at what the player looks at.</summary>
    public void Throw()
    {
        Stop();
        body.PlayGesture(Gesture.Throw, arm, gaze.FindThrowPoint());
    }

    /// <summary>Brings the load into a seat's trigger, and lets go.</summary>
    public IEnumerator PutInto(ISeat seat)
    {
        const float SECONDS_INSIDE = 0.12f;
        if (Load is not { } load)
            yield break;

        var end = _time + MOVE_TIMEOUT;
        while (Load == load && _time < end)
        {
            ArcTo(load, SeatPose(load, seat));
            if (seat.IsOffered(load.Object))
                end = Math.Min(end, _time + SECONDS_INSIDE);

            yield return null;
        }

        arm.Halt();
        yield return LetGo();
    }

    void SetLoad(SceneObject? thing)
    {
        Load = arm.Load = thing is null ? null : new CarriedThing(Avatar!, thing);
        Load?.Measure();
        hints.Withdraw();
        if (thing is null)
            _fetchedFrom = null;

        _takenTime = _time;
        _offset = 0;
        _turn = Quaternion.Identity;
    }

    /// <summary>Holds the load low and to the side, upright, with the hand behind it.</summary>
    void Carry(CarriedThing load)
    {
        if (_time - _takenTime < SETTLE_SECONDS)
            load.Measure();

        var pose = CarryPose(load);
        var next = WaypointTo(load, pose.Position, mayPassBeside: IsClear(load, pose));
        arm.MoveWithView(body, pose with { Position = WayFromUnder(load, next.Y) ?? next }, CARRY_SPEED);
        // On its way from where it was taken or held, the thing has yet to come out from among others.
        var isOnWay = _time - Math.Max(_takenTime, _moveTime) < WAY_SECONDS;
        (arm.Fingers, arm.AvoidsObjects, arm.WaitsForLoad) = (FingerPose.Fist, true, isOnWay);
        // A quick look around must not count as a shake.
        if (load.Usables.Exists(static usable => usable.Verb == UseVerb.Shake))
            arm.MaxAcceleration = GENTLE_ACCELERATION;
    }

    /// <summary>
    /// Nearer to the player, if the load would knock against a shelf or a table top from below on its way up to a height, and has free way to
    /// the front.
    /// </summary>
    Vector3? WayFromUnder(CarriedThing load, float height)
    {
        const float STEP = 0.2f; // metres
        const float MIN_RISE = 0.02f; // metres
        const float MAX_RADIUS = 0.1f;
        var (hand, radius) = (arm.Pose.Position, Math.Min(load.Radius, MAX_RADIUS));
        var centre = arm.Pose.ToParent(load.InHand.ToParent(load.Bounds.Centre));
        var back = Vectors.Towards(hand, body.View.Position with { Y = hand.Y }, STEP);
        return
            height - hand.Y > MIN_RISE
            && body.Queries.IsBlocked(centre, centre with { Y = centre.Y + height - hand.Y }, radius)
            && !body.Queries.IsBlocked(centre, centre + back - hand, radius)
            ? back
            : null;
    }

    /// <summary>Where the hand goes next on its way, so that the load passes over loose things and not through them.</summary>
    Vector3 WaypointTo(CarriedThing load, Vector3 destination, bool mayPassBeside = false)
    {
        var centre = arm.Pose.ToParent(load.InHand.ToParent(load.Bounds.Centre)) - arm.Pose.Position;
        // Around hand and load together.
        var (offset, radius) = (centre / 2, Math.Max(0.07f, centre.Length() / 2 + 0.7f * load.Radius));
        return body.Queries.NextWaypoint(arm.Pose.Position + offset, destination + offset, radius: radius, mayPassBeside: mayPassBeside)
            - offset;
    }

    /// <summary>Moves the load in an arc, and lowers it onto its place from above.</summary>
    void ArcTo(CarriedThing load, Pose pose)
    {
        const float NEAR = 0.06f; // metres, sideways
        var over = EmulatedBody.ArcTowards(arm, pose.Position);
        var isAbove = ((pose.Position - arm.Pose.Position) with { Y = 0 }).Length() < NEAR;
        arm.MoveTo(Anchor.Room, pose with { Position = isAbove ? over : WaypointTo(load, over) });
    }

    /// <param name="inwards">0 at the side of the view, 1 in its middle.</param>
    Pose CarryPose(CarriedThing load, float inwards = 0)
    {
        // Metres below the eyes. Looking down draws the thing in rather than lowering it to where it would sweep a counter.
        const float MAX_DEPTH = 0.35f;
        const float MIN_SCALE = 0.72f;
        const float MAX_RADIUS_DRAWN_IN = 0.4f; // at a distance of 1: a crate would fill much of the picture
        const float MIN_DISTANCE = 0.28f; // metres from the eyes to the thing
        const float MAX_RISE = 18; // degrees; any higher, and the game would see a raised hand
        // Metres by which the thing makes room for the view of what the other hand works at.
        const float ASIDE = 0.05f,
            DOWN = 0.12f;
        // The larger the thing, the farther away it is held, or it would fill the picture. Any farther, and it would be behind what stands on a
        // counter, or whoever stands there.
        const float FARTHEST = 0.75f; // metres
        const float LARGE = 0.2f; // metres; whatever is larger is also held lower
        const float LOWEST = 0.36f; // metres below the eyes: any lower, and a thing that is taken would catch on what it stood in
        var radius = load.Radius;
        var distance = Math.Max(0.42f + radius, Math.Min(radius / MAX_APPARENT_RADIUS, FARTHEST));
        var down = Math.Min(0.21f + 2.5f * Math.Max(0, radius - LARGE), LOWEST);
        var inView = new Vector3((1 - inwards) * arm.Side * (0.32f + 0.37f * radius), -down, distance + _offset);
        if (Other.Drag is { } drag && !drag.Owner.Transform.IsSelfOrDescendantOf(load.Object.Transform))
            inView += new Vector3(ASIDE * arm.Side, -DOWN, 0);

        var frame = new Pose(
            body.View.Position,
            Rotations.Euler(body.Pitch > 0 ? 0.8f * body.Pitch : Math.Max(body.Pitch, -MAX_RISE), body.Yaw, 0)
        );
        var depth = frame.Position.Y - frame.ToParent(inView).Y + radius / 2;
        var minScale = Math.Clamp(radius / MAX_RADIUS_DRAWN_IN / distance, MIN_SCALE, 1);
        inView *= _offset > 0 || inwards > 0 ? 1 : Math.Max(minScale, MAX_DEPTH / Math.Max(MAX_DEPTH, depth));
        var tilt = Rotations.Euler(load.IsFlatAt(CarryGrip.HandRotation(arm.IsRight)) && !Pours(load) ? -FLAT_TILT : 0, 0, 0);
        var rotation = CarriedRotation(load, tilt);
        var wanted = inwards == 0 ? ClearOfGaze(frame.ToParent(inView), radius) : frame.ToParent(inView);
        if (
            inwards == 0
            && !IsClear(load, load.HandPoseFor(load.Bounds.Centre, wanted, rotation))
            && FindRoomNear(wanted, load, rotation) is { } free
        )
            return free;

        var centre = body.Queries.SweepHand(
            frame.ToParent(new Vector3(0.15f * arm.Side, -0.05f, 0.1f)),
            wanted,
            Math.Clamp(radius, 0.08f, 0.15f)
        );
        // What stands in the way would push a large thing into the player's face. It goes down beside the player instead.
        if (centre != wanted && Vector3.Distance(centre, frame.Position) < MIN_DISTANCE + radius)
            centre = body.Queries.SweepHand(
                body.ShoulderOf(arm),
                body.Torso.ToParent(new Vector3((0.3f + radius) * arm.Side, -0.55f, 0.1f))
            );

        return load.HandPoseFor(load.Bounds.Centre, centre, rotation);
    }

    /// <summary>Whether a hand in this pose, with its load, would touch no loose thing.</summary>
    bool IsClear(CarriedThing load, Pose hand) => body.Queries.HasRoomFor(load, hand, looseOnly: true);

    /// <summary>
    /// The hand pose in which the load touches nothing, and changes the picture least. Null if it would fill the picture or leave it.
    /// </summary>
    Pose? FindRoomNear(Vector3 wanted, CarriedThing load, Quaternion rotation)
    {
        const float MAX_SIZE = 0.6f; // radius at a distance of 1
        const float MAX_HEIGHT = 0.3f; // above the middle of the view, at a distance of 1
        const float MIN_DEPTH = 0.07f; // metres below the eyes: any higher, and it would hide faces
        const float WAY_RADIUS = 0.06f; // metres that are free around the way there
        var inView = body.View.ToLocal(wanted);
        var start = body.View.ToParent(new Vector3(0.15f * arm.Side, -0.05f, 0.1f));
        foreach (var (aside, up, scale) in _detours)
        {
            var place = scale * (inView + inView.Z * new Vector3(aside * arm.Side, up, 0));
            var centre = body.View.ToParent(place);
            if (
                (up > 0 && (place.Y > MAX_HEIGHT * place.Z || centre.Y > body.View.Position.Y - MIN_DEPTH))
                || (scale < 1 && load.Radius > MAX_SIZE * place.Z)
            )
                continue;

            var pose = load.HandPoseFor(load.Bounds.Centre, centre, rotation);
            if (body.Queries.HasRoomFor(load, pose) && body.Queries.SweepHand(start, centre, WAY_RADIUS) == centre)
                return pose;
        }

        return null;
    }

    /// <summary>Moves a thing's centre aside and down, until the thing doesn't hide what the player looks at.</summary>
    Vector3 ClearOfGaze(Vector3 centre, float radius)
    {
        const float GAP = 0.16f; // of the distance to the thing
        var inView = body.View.ToLocal(centre);
        var excess = Math.Max(0, radius - MAX_APPARENT_RADIUS * inView.Z) / 2;
        var (offset, needed) = (new Vector2(inView.X, inView.Y), radius + excess + GAP * inView.Z);
        var aside = new Vector2(0.8f * arm.Side, -0.6f);
        if (offset.Length() >= needed)
            return centre;

        var along = Vector2.Dot(offset, aside);
        offset += aside * (MathF.Sqrt(along * along + needed * needed - offset.LengthSquared()) - along);
        return body.View.ToParent(new Vector3(offset, inView.Z));
    }

    Quaternion CarriedRotation(CarriedThing load, Quaternion tilt) =>
        load.RotationAt(body.Torso.Rotation * _turn * tilt * CarryGrip.HandRotation(arm.IsRight));

    /// <summary>How the thing is set down: upright, unless the player has turned it.</summary>
    Quaternion RestingRotation(CarriedThing load)
    {
        var carried = CarriedRotation(load, Quaternion.Identity);
        return _turn.IsIdentity
            ? Quaternion.Normalize(Rotations.FromTo(Vector3.Transform(Vector3.UnitY, carried), Vector3.UnitY) * carried)
            : carried;
    }

    /// <summary>The hand pose in which the thing is in a seat's trigger. A taller one stands in it, and clears the edge of the table on its way.</summary>
    Pose SeatPose(CarriedThing load, ISeat seat)
    {
        var (rotation, trigger) = (RestingRotation(load), seat.Trigger.Bounds);
        var height = load.Bounds.Transformed(Matrix4x4.CreateFromQuaternion(rotation)).Size.Y;
        var centre = trigger.Centre + Math.Max(0, height - trigger.Size.Y) / 2 * Vector3.UnitY;
        return load.HandPoseFor(load.Bounds.Centre, Headset.ToRoom(centre), rotation);
    }

    /// <summary>The hand pose in which the thing stands on, or leans against, a surface.</summary>
    Pose RestingPose(CarriedThing load, GazeHit surface, float gap)
    {
        var rotation = RestingRotation(load);
        var inwards = Vector3.Transform(-surface.Normal, Quaternion.Conjugate(rotation));
        var height = Vector3.Dot(load.Extreme(inwards) - load.Bounds.Centre, inwards);
        return load.HandPoseFor(load.Bounds.Centre, surface.Point + surface.Normal * (height + gap), rotation);
    }

    /// <summary>A click and a long press both begin by going towards the target, so neither waits for the other to be ruled out.</summary>
    IEnumerator PutOrApply(CarriedThing load)
    {
        const float UNDECIDED_GAP = 0.08f; // metres
        var (click, seat, surface) = (Click, AimedSeat ?? _farSeat, gaze.Surface);
        // Behind a seat the gaze may meet a far wall. A move that set out for it would keep that slow pace, and time out short of the seat.
        var isSurfaceFar = IsClickFar || (seat is not null && !body.CanReach(arm, surface.Point));
        load.Measure();
        while (IsButtonDown && !IsLongPress && Load == load)
        {
            ArcTo(load, isSurfaceFar ? CarryPose(load, inwards: 0.4f) : RestingPose(load, surface, UNDECIDED_GAP));
            yield return null;
        }

        if (Load == load && IsLongPress && !IsInReach(gaze.Target) && FindUseOf(load).Action == UseAction.Strike)
        {
            yield return StrikeTogether();
            yield break;
        }

        // The game may have taken it on the way.
        if (Load != load)
            yield break;

        if (click == ClickAction.StepToSeat || IsLongPress)
        {
            yield return click == ClickAction.StepToSeat
                ? StepTo(seat!, load)
                : Apply(load, isFar: click is ClickAction.TooFarToPut or ClickAction.OutOfReach && !IsInReach(gaze.Target));
            yield break;
        }

        var refusal = click switch
        {
            ClickAction.TooFarToPut => "Desk_TooFarToPut",
            ClickAction.OutOfReach => HandHints.OUT_OF_REACH,
            ClickAction.DoesNotFit => "Desk_DoesNotFit",
            ClickAction.NoFreeHand => "Desk_NeedOtherHand",
            ClickAction.OpenFirst => "Desk_OpenFirst",
            ClickAction.Drop when IsSecondTry() => _refused.Term,
            _ => null,
        };
        if (refusal is null)
        {
            yield return seat is not null ? PutInto(seat)
            : click == ClickAction.HoldOut ? HoldOut(load)
            : click is ClickAction.Put or ClickAction.DropThere ? PutDown(load, surface)
            : DropAhead(load);
            yield break;
        }

        hints.Refuse(refusal);
        // Not for a second try, or a player who goes on clicking would never get rid of the load.
        if (click != ClickAction.Drop)
            _refused = (refusal, _time, body.View.Forward);
    }

    /// <summary>Whether a click repeats one that was just refused. What it was meant for may have moved out from under the crosshair.</summary>
    bool IsSecondTry()
    {
        const float SECONDS = 1;
        const float DEGREES = 3;
        return _time - _refused.Time < SECONDS && Vectors.Angle(body.View.Forward, _refused.Way) < DEGREES;
    }

    /// <summary>Puts the load back into a seat that is a step away, from which the hand has fetched it without any.</summary>
    IEnumerator StepTo(ISeat seat, CarriedThing load)
    {
        body.StepWithinReach(arm, Headset.ToRoom(seat.Trigger.Bounds.Centre));
        for (var end = _time + MOVE_TIMEOUT; _time < end && !body.IsStanding; )
        {
            Carry(load);
            yield return null;
        }

        yield return PutInto(seat);
    }

    IEnumerator PutDown(CarriedThing load, GazeHit surface)
    {
        // Metres. Rather than shove a neighbour aside, the hand lets go from a little higher.
        const float GAP = 0.004f,
            MAX_DROP = 0.06f;
        var hand = RestingPose(load, surface, GAP).Position;
        var rise = SpatialQueries.IsDynamic(surface.Collider!)
            ? 0
            : body.Queries.FindFreeSpaceAbove(hand, MAX_DROP, looseOnly: true).Y - hand.Y;
        for (var end = _time + MOVE_TIMEOUT; _time < end && Load == load; )
        {
            ArcTo(load, RestingPose(load, surface, GAP + rise));
            if (arm.HasArrived)
                break;

            yield return null;
        }

        yield return Drop();
        // Up and away, so that the hand sweeps nothing off the table.
        yield return Dart(arm.Pose with { Position = arm.Pose.Position + 0.1f * Vector3.UnitY + 0.03f * arm.Pose.Up }, STROKE_SPEED);
    }

    /// <summary>Lets the load fall in plain view, and beyond the player's own belly.</summary>
    IEnumerator DropAhead(CarriedThing load)
    {
        var dropPoint = FindDropPoint(load);
        for (var end = _time + MOVE_TIMEOUT; dropPoint is { } point && _time < end && Load == load; )
        {
            arm.MoveTo(Anchor.Room, load.HandPoseFor(load.Bounds.Centre, point, RestingRotation(load)), CARRY_SPEED);
            if (arm.HasArrived)
                break;

            yield return null;
        }

        yield return Drop();
    }

    /// <summary>A point at arm's length, as far ahead as there is floor below it. Null if there is none, as on a pier's edge.</summary>
    Vector3? FindDropPoint(CarriedThing load)
    {
        const float FARTHEST = 0.85f; // metres from the eyes
        const float NEAREST = 0.5f; // metres from the eyes
        const float STEP = 0.1f; // metres
        const float HEIGHT = -0.35f; // metres from the eyes
        const float FLOOR_TOLERANCE = 0.15f;
        for (var distance = FARTHEST; distance > NEAREST; distance -= STEP)
        {
            var (start, point) = (body.ShoulderOf(arm), body.Torso.ToParent(new Vector3(0, HEIGHT, distance)));
            var below = point with { Y = body.Feet.Y };
            var isFree = body.Queries.SweepHand(start, point, Math.Clamp(load.Radius, 0.08f, 0.15f)) == point;
            if (
                isFree
                && body.Queries.SweepHand(point, below - FLOOR_TOLERANCE * Vector3.UnitY, radius: 0.03f).Y is var floor
                && MathF.Abs(floor - below.Y) < FLOOR_TOLERANCE / 2
            )
                return point;
        }

        return null;
    }

    /// <summary>Comes to a stop first: the game throws a thing with the hand's speed of the last few ticks.</summary>
    IEnumerator Drop()
    {
        arm.Halt();
        yield return Pause(0.05f);
        yield return LetGo();
    }

    /// <summary>
    /// Holds the load to what the player looks at, and follows the eyes while the button is down. A seat that fits then keeps it.
    /// </summary>
    /// <param name="load">What the hand carries.</param>
    /// <param name="isFar">The hand doesn't get there. A long thing still may.</param>
    IEnumerator Apply(CarriedThing load, bool isFar)
    {
        const float APPROACH_GAP = 0.05f; // metres
        const float DEPTH = 0.012f;
        const float FOLLOW_RATE = 18; // per second
        var isTouching = false;
        while (IsButtonDown && Load == load)
        {
            if (!isTouching)
            {
                var near = ApplyPose(load, APPROACH_GAP);
                ArcTo(load, near);
                isTouching =
                    Vector3.Distance(arm.Pose.Position, near.Position) < APPROACH_GAP / 3
                    && Rotations.Angle(arm.Pose.Rotation, near.Rotation) < 8;
                if (isTouching && isFar && !GetsTo(load, gaze.Target.Point))
                    hints.Refuse(HandHints.OUT_OF_REACH);
            }
            else
            {
                var pose = ApplyPose(load, -DEPTH);
                arm.DartTo(
                    pose,
                    Math.Clamp(FOLLOW_RATE * Vector3.Distance(arm.Pose.Position, pose.Position), CONTACT_SPEED, Arm.REACH_SPEED)
                );
            }

            yield return null;
        }

        if (Load == load && !_isBesideSeat && AimedSeat is { } seat)
            yield return PutInto(seat);
        else if (isTouching && Load == load)
            yield return Dart(
                arm.Pose with
                {
                    Position = Vectors.Towards(arm.Pose.Position, body.View.Position, APPROACH_GAP),
                },
                STROKE_SPEED
            );
    }

    /// <summary>Knocks on a button with the load.</summary>
    IEnumerator PushWith(CarriedThing load, GazeHit button)
    {
        const float GAP = 0.07f; // metres
        const float MIN_SECONDS = 0.12f; // for the load to follow the hand
        load.Measure();
        for (
            var end = _time + REACH_TIMEOUT;
            _time < end && Load == load && Vector3.Distance(arm.Pose.Position, Before().Position) > GAP / 3;

        )
        {
            ArcTo(load, Before());
            yield return null;
        }

        arm.Fingers = FingerPose.Pinch;
        while (!arm.AreFingersSettled)
            yield return null;

        for (var end = _time + MIN_SECONDS; Load == load && (_time < end || !arm.HasArrived); )
        {
            arm.DartTo(ContactPose(load, Cap(), -PRESS_DEPTH), CONTACT_SPEED);
            yield return null;
        }

        arm.Fingers = FingerPose.Fist;
        if (Load == load)
            yield return Dart(Before(), STROKE_SPEED);

        Pose Before() => ContactPose(load, Cap(), GAP);

        GazeHit Cap()
        {
            var axis = button.Fixture!.Axis;
            return button with
            {
                Point = Headset.ToRoom(button.Fixture.Pivot),
                Normal = axis == Vector3.Zero ? button.Normal : Headset.DirectionToRoom(axis),
            };
        }
    }

    /// <summary>Holds the load out, and keeps it there for a moment, without touching anybody.</summary>
    IEnumerator HoldOut(CarriedThing load)
    {
        const float SHOWING_TIME = 0.4f; // seconds
        const float GAP = 0.08f; // metres
        var (end, isThere) = (_time + MAX_WAY_TIME, false);
        while (_time < end && Load == load)
        {
            var pose = ApplyPose(load, GAP);
            ArcTo(load, pose);
            arm.WaitsForLoad = true;
            if (!isThere && Vector3.Distance(arm.Pose.Position, pose.Position) < GAP)
                (end, isThere) = (_time + SHOWING_TIME, true);

            yield return null;
        }
    }

    /// <summary>Whether the load is near enough to a point for the game to answer it, as logs do a flame.</summary>
    static bool GetsTo(CarriedThing load, Vector3 point)
    {
        const float RANGE = 0.2f; // metres
        var (pose, way) = (load.Pose, load.Pose.ToLocal(point) - load.Bounds.Centre);
        return Vector3.Distance(pose.ToParent(load.Extreme(way.Normalized())), point) < RANGE;
    }

    Pose ApplyPose(CarriedThing load, float gap)
    {
        var view = body.View;
        if (!_isBesideSeat && AimedSeat is { } seat)
            return SeatPose(load, seat);

        // A large thing is held out farther, or it would fill the picture.
        const float FARTHEST = 1.1f; // metres
        // Somebody who leans back a little is still meant.
        const float MAX_LACK = 0.35f; // metres
        var nearest = body.ClampToReach(arm, gaze.Target.Point);
        var target =
            IsInReach(gaze.Target) || (gaze.Target.Collider?.Body is not null && Vector3.Distance(nearest, gaze.Target.Point) < MAX_LACK)
                ? gaze.Target with
                {
                    Point = nearest,
                }
                : new GazeHit(
                    null,
                    view.ToParent(new Vector3(0, 0, Math.Min(EmulatedBody.ARM_LENGTH + load.Radius, FARTHEST))),
                    -view.Forward
                );
        return ContactPose(
            load,
            target with
            {
                Point = target.Point + view.Forward * (target.Collider is null ? _offset : Math.Min(0, _offset)),
            },
            gap
        );
    }

    /// <summary>
    /// Holds the load to a surface. A long thing touches with its tip, a compact one with its side. Both come from the hand's side, so the
    /// target stays in sight.
    /// </summary>
    Pose ContactPose(CarriedThing load, GazeHit target, float gap)
    {
        const float MAX_SHIFT = 0.035f; // metres to the side
        const float MAX_COVER = 0.04f; // metres above the point
        var view = body.View;
        var point = target.Point + target.Normal * gap;
        var rotation = CarriedRotation(load, Quaternion.Identity);
        if (load.TipDirection is { } tip && !Pours(load))
        {
            var slant = (0.2f * view.Forward - target.Normal - 1.1f * arm.Side * view.Right).Normalized();
            return load.HandPoseFor(load.Extreme(tip), point, Rotations.FromTo(Vector3.Transform(tip, rotation), slant) * rotation);
        }

        var aside = Vectors.ProjectOnPlane(arm.Side * view.Right, target.Normal) * Math.Min(MAX_SHIFT, load.Radius / 3);
        var toLocal = Quaternion.Conjugate(rotation);
        var contact = load.Extreme(Vector3.Transform(-target.Normal, toLocal));
        if (!target.IsLevel)
        {
            // A high thing touches with its upper end, which leaves in sight what it is held to.
            var up = Vector3.Transform(Vectors.ProjectOnPlane(view.Up, target.Normal).Normalized(), toLocal);
            contact += Math.Max(0, Vector3.Dot(load.Extreme(up) - contact, up) - MAX_COVER) * up;
        }

        return load.HandPoseFor(contact, point + aside, rotation);
    }

    static bool Pours(CarriedThing load) => load.Usables.Exists(static usable => usable.Verb == UseVerb.Pour);
}
