namespace Engine;

/// <summary>What the use key would do now.</summary>
internal enum UseAction
{
    None,
    Eat,
    Shake,
    Pour,
    Open,
    Shut,
    Turn,
    TakeFrom,
    Strike,
    Stroke,
    PutOn,
    TakeOff,
}

/// <param name="Usable">What says so, for the verbs that a thing names itself.</param>
/// <param name="Seat">Where it is put on or taken off.</param>
internal readonly record struct UseOffer(UseAction Action, Usable? Usable = null, ISeat? Seat = null);

// The moves of the use key, and of a hand that wears a glove.
internal sealed partial class DeskHand
{
    const float HEAD_RADIUS = 0.35f; // metres from the eyes, within which a seat on the player is on the head

    /// <summary>Just below the view, so that what is eaten doesn't fill the window.</summary>
    static readonly Vector3 _mouth = new(0, -0.125f, 0.085f);

    // A glove steers something, so the mouse turns it more finely than a carried thing.
    const float GLOVE_TURN_SHARE = 0.4f;
    const float MAX_GLOVE_ANGLE = 80;

    // Degrees to the right of the player's heading, and down.
    Vector2 _gloveAim;

    bool _isUseForTwo;

    /// <summary>The running move is a use in which the other hand helps.</summary>
    public bool IsHelped => _isUseForTwo && _move.Count > 0;

    bool IsUseDown => input.IsHeld(DesktopAction.Use);

    /// <summary>Whether a use can't begin until the other hand is empty. A button is also pushed with what that carries.</summary>
    public bool LacksOtherHand(UseOffer offer) =>
        !Other.IsEmpty
        && IsForTwo(offer)
        && !(Other.Load is not null && IsAtPart(offer.Action) && GazeHit.On(PartOf(offer.Usable!)!).IsButton);

    public UseOffer FindUse()
    {
        if (Load is { } load)
            return FindUseOf(load);
        if (Worn is not null)
            return new(UseAction.TakeOff, Seat: Avatar!.Seat);
        if (!IsEmpty)
            return default;
        // A creature in hiding, which can't be taken yet, doesn't feel a palm either.
        if (
            gaze.Target.IsInteractable
            && IsInReach(gaze.Target)
            && gaze.Target.Collider!.Object.GetInParents<Usable>() is { Verb: UseVerb.Stroke, IsActive: true } creature
        )
            return new(UseAction.Stroke, creature);

        return FindSeatOnHead(thing: null) is { } seat ? new(UseAction.TakeOff, Seat: seat) : default;
    }

    public void Use(UseOffer offer)
    {
        var isOnHand = IsOnAHand(offer.Seat);
        Load?.Measure();
        Start(
            offer.Action switch
            {
                UseAction.Eat => Eat(Load!, offer.Usable!),
                UseAction.Shake => Shake(Load!),
                UseAction.Pour => Pour(Load!, offer.Usable!),
                UseAction.Strike => StrikeTogether(),
                var action when IsAtPart(action) => PresentPart(PartOf(offer.Usable!)!),
                UseAction.Stroke => Load is null ? Stroke(gaze.Target) : PresentForStroking(offer.Usable!.Object),
                UseAction.PutOn when offer.Seat == Avatar!.Seat => PassOverAndPutOn(offer.Seat!),
                UseAction.PutOn => isOnHand ? PullOverOtherHand(offer.Seat!) : PutOnHead(Load!, offer.Seat!),
                _ => isOnHand ? PresentPart(Worn!) : TakeOffHead(offer.Seat!.Occupant!),
            }
        );
        _isUseForTwo = IsForTwo(offer);
    }

    /// <summary>The other hand works or takes a part of the thing.</summary>
    static bool IsAtPart(UseAction action) => action is UseAction.Open or UseAction.Shut or UseAction.Turn or UseAction.TakeFrom;

    bool IsForTwo(UseOffer offer) =>
        IsAtPart(offer.Action) || (offer.Action == UseAction.Stroke && Load is not null) || IsOnAHand(offer.Seat);

    bool IsOnAHand(ISeat? seat) => seat is not null && (seat == Avatar?.Seat || seat == Other.Avatar?.Seat);

    UseOffer FindUseOf(CarriedThing load)
    {
        foreach (var usable in load.Usables)
        {
            var action = !usable.IsActive
                ? UseAction.None
                : usable.Verb switch
                {
                    UseVerb.Eat => UseAction.Eat,
                    UseVerb.Shake => UseAction.Shake,
                    UseVerb.Pour => UseAction.Pour,
                    UseVerb.Stroke => UseAction.Stroke,
                    UseVerb.Open when PartOf(usable) is { } part => usable.IsOpen?.Invoke() ?? IsOpen(part)
                        ? UseAction.Shut
                        : UseAction.Open,
                    UseVerb.Turn when PartOf(usable) is not null => UseAction.Turn,
                    UseVerb.TakeFrom when PartOf(usable) is not null => UseAction.TakeFrom,
                    UseVerb.Strike when (FindStriker(load, Other.Load) ?? FindStriker(Other.Load, load)) is not null => UseAction.Strike,
                    _ => UseAction.None,
                };
            if (action != UseAction.None)
                return new(action, usable);
        }

        var seat = Accepting(Other.Avatar?.Seat) ?? Accepting(Avatar?.Seat) ?? FindSeatOnHead(load.Object);
        return seat is null ? default : new(UseAction.PutOn, Seat: seat);

        ISeat? Accepting(ISeat? onHand) => onHand?.Fits(load.Object) == true ? onHand : null;
    }

    /// <summary>The lid, valve or contents that the other hand would take. Null once it is off.</summary>
    static SceneObject? PartOf(Usable usable)
    {
        if (usable.Part.Live() is not { } part || !part.IsSelfOrDescendantOf(usable.Transform))
            return null;

        return part.Object.Get<ISeat>() is { } seat ? seat.Occupant : part.Object;
    }

    /// <summary>The part of the box on which the match is struck, if the two are that.</summary>
    static Transform? FindStriker(CarriedThing? match, CarriedThing? box)
    {
        if (match is null)
            return null;

        var isMatch = false;
        foreach (var usable in match.Usables)
            // A match that is still in its box is no match in the hand.
            isMatch |= usable is { Verb: UseVerb.Strike, IsActive: true, Part: null } && usable.Object == match.Object;

        return isMatch
            ? box?.Usables.Find(static usable => usable is { Verb: UseVerb.Strike, IsActive: true, Part: not null })?.Part
            : null;
    }

    /// <summary>A valve or a hinged lid is shut at its back stop.</summary>
    static bool IsOpen(SceneObject part) => part.Get<IFixture>() is { RemainingTravel: var (back, on) } && back > on;

    /// <summary>The seat on the head that takes the thing; for no thing, the highest one that is occupied.</summary>
    ISeat? FindSeatOnHead(SceneObject? thing)
    {
        ISeat? found = null;
        var eyes = Headset.ToWorld(body.View.Position);
        foreach (var seat in Seats.All)
        {
            var position = seat.Trigger.Transform.Position;
            var isOnHead = Vector3.Distance(position, eyes) < HEAD_RADIUS && Headset.IsOnPlayer(seat.Trigger) && !IsOnAHand(seat);
            if (
                isOnHead
                && (thing is null ? seat.Occupant is not null : seat.Accepts(thing))
                && (found is null || position.Y > found.Trigger.Transform.Position.Y)
            )
                found = seat;
        }

        return found;
    }

    IEnumerator Eat(CarriedThing load, Usable food)
    {
        var bite = load.Pose.ToLocal(GazeHit.On(food.Object).Point);
        var rotation = CarriedRotation(load, Quaternion.Identity);
        // Food on the end of a fork comes from below, with the hand out of sight.
        if (load.TipDirection is { } tip)
            rotation =
                Rotations.FromTo(Vector3.Transform(tip, rotation), body.View.Up - body.View.Forward - 0.5f * arm.Side * body.View.Right)
                * rotation;

        var turn = Quaternion.Conjugate(body.Torso.Rotation) * rotation;
        // The mouth has its time once the food is there, from however far away it comes.
        for (var end = _time + MAX_WAY_TIME + MOVE_TIMEOUT; _time < end && Load == load && food.Live() is { IsActive: true }; )
        {
            arm.MoveWithView(body, load.HandPoseFor(bite, body.View.ToParent(_mouth), body.Torso.Rotation * turn), STROKE_SPEED);
            if (arm.HasArrived)
                end = Math.Min(end, _time + MOVE_TIMEOUT);

            yield return null;
        }
    }

    IEnumerator Shake(CarriedThing load)
    {
        // Some 50 m/s² at the turning points.
        const float AMPLITUDE = 0.05f,
            RATE = 5,
            MIN_SECONDS = 1;
        for (var end = _time + 0.25f; _time < end && Load == load; )
        {
            arm.MoveWithView(body, CarryPose(load, inwards: 0.4f));
            yield return null;
        }

        for (var start = _time; (_time < start + MIN_SECONDS || IsUseDown) && Load == load; )
        {
            var pose = CarryPose(load, inwards: 0.4f);
            arm.DartTo(
                pose with
                {
                    Position = pose.Position + body.View.Up * AMPLITUDE * MathF.Sin(MathF.Tau * RATE * (_time - start)),
                },
                Arm.REACH_SPEED
            );
            yield return null;
        }
    }

    /// <summary>Tips the vessel towards the middle of the view with its spout over the crosshair, so that the stream can be seen.</summary>
    IEnumerator Pour(CarriedThing load, Usable vessel)
    {
        const float TILT = 100; // degrees
        const float TILT_SPEED = 320; // degrees per second
        const float FALL = 0.08f; // metres
        const float MIN_SECONDS = 1;
        var spout = vessel.Part is { } part ? load.ToLocal(part) : load.Extreme(Vector3.UnitY);
        var clearance = Math.Max(spout.Y - load.Bounds.Min.Y, load.Bounds.Size.X / 2 + FALL);
        // The hand stays on the outer side, where it hides neither spout nor stream.
        var upright = RestingRotation(load);
        var fromHand = Vector3.Transform(spout - load.InHand.ToLocal(Vector3.Zero), upright) with { Y = 0 };
        upright = Rotations.AxisAngle(Vector3.UnitY, Vectors.SignedAngle(fromHand, -arm.Side * body.Torso.Right, Vector3.UnitY)) * upright;
        var (tilt, end) = (0f, _time + MOVE_TIMEOUT + MIN_SECONDS);
        while (Load == load && (tilt > 0 || _time < end))
        {
            var target = gaze.Target.IsInteractable ? gaze.Target.GrabPoint : gaze.Target.Point;
            var height = float.Lerp(clearance + 0.02f, load.Bounds.Size.X / 2 + FALL, tilt / TILT);
            var above = body.ClampToReach(arm, target) + height * Vector3.UnitY;
            var pose = load.HandPoseFor(spout, above, Rotations.AxisAngle(body.Torso.Forward, arm.Side * tilt) * upright);
            if (tilt == 0 && Vector3.Distance(arm.Pose.Position, pose.Position) < 0.03f)
                end = Math.Min(end, _time + MIN_SECONDS);

            var isTipping = (_time < end || IsUseDown) && (tilt > 0 || end - _time <= MIN_SECONDS);
            tilt = Scalars.Towards(tilt, isTipping ? TILT : 0, TILT_SPEED * Time.UnscaledDelta);
            arm.MoveTo(Anchor.Room, pose);
            yield return null;
        }
    }

    /// <summary>One hand holds the box out, whichever was asked, and the other draws the match over it.</summary>
    IEnumerator StrikeTogether()
    {
        const float TIMEOUT = 3; // seconds
        if (FindStriker(Load, Other.Load) is { } striker)
        {
            Other.Start(Other.Present(until: () => !IsBusy, TIMEOUT));
            yield return StrikeOn(striker);
        }
        else if (FindStriker(Other.Load, Load) is { } ownStriker)
        {
            Other.Start(Other.StrikeOn(ownStriker));
            yield return Present(until: () => !Other.IsBusy, TIMEOUT);
        }
    }

    IEnumerator StrikeOn(Transform striker)
    {
        const float GAP = 0.05f; // metres
        const float SECONDS = 0.25f;
        var timeout = _time + MOVE_TIMEOUT;
        // A hand at rest counts as arrived until it has been sent on.
        do
        {
            if (Load is not { } match)
                yield break;

            arm.MoveTo(Anchor.Room, ContactPose(match, Surface(), GAP));
            yield return null;
        } while (_time < timeout && !(arm.HasArrived && Other.Arm.HasArrived));

        for (var end = _time + SECONDS; _time < end && Load is { } load; )
        {
            arm.DartTo(ContactPose(load, Surface(), -PRESS_DEPTH), CONTACT_SPEED);
            yield return null;
        }

        GazeHit Surface() => new(null, Headset.ToRoom(striker.Position), Headset.DirectionToRoom(striker.Up));
    }

    IEnumerator Stroke(GazeHit creature)
    {
        const float LENGTH = 0.025f,
            RATE = 1.6f,
            MIN_SECONDS = 1.3f;
        const float GAP = 0.012f; // metres, or a small creature would be pushed away
        // A tall creature is stroked on its flank, since the palm has to be near its middle.
        var size = creature.Collider!.Bounds.Size;
        var side =
            size.Y > Math.Min(size.X, size.Z)
                ? arm.Side * body.Torso.Right
                : (Vector3.UnitY + 0.3f * arm.Side * body.Torso.Right).Normalized();
        var back = new TrackedPoint(creature.Collider, GazeHit.SurfaceTowards(creature.Collider, side));
        arm.Fingers = FingerPose.Open;
        for (
            var end = _time + REACH_TIMEOUT;
            _time < end && !back.IsGone && Vector3.Distance(arm.Pose.Position, PoseAt(0).Position) > GAP;

        )
        {
            body.Approach(arm, PoseAt(0), side, creature.Collider);
            yield return null;
        }

        for (var start = _time; (_time < start + MIN_SECONDS || IsUseDown) && !back.IsGone; )
        {
            arm.DartTo(PoseAt(LENGTH * MathF.Sin(MathF.Tau * RATE * (_time - start))), STROKE_SPEED);
            yield return null;
        }

        Pose PoseAt(float along)
        {
            var pose = body.TouchPose(arm, back.Position, 6 * side, -GAP);
            return pose with { Position = pose.Position + pose.Forward * along };
        }
    }

    /// <summary>Holds the load or the glove out in the middle, for the other hand to take a part of it or work it.</summary>
    IEnumerator PresentPart(SceneObject part)
    {
        yield return Present(until: () => arm.HasArrived);
        if (part.Live() is null)
            yield break;

        var target = GazeHit.On(part);
        // The other hand may have taken something meanwhile.
        if (!Other.IsEmpty && !(target.IsButton && Other.Load is not null))
            yield break;

        Other.Start(
            target.IsButton
                ? Other.Load is { } load
                    ? Other.PushWith(load, target)
                    : Other.Push(target)
                : target.IsHandle
                    ? Other.MoveToOtherStop(target)
                    : Other.Take(target)
        );
        yield return Present(until: () => !Other.IsBusy, timeout: 3);
    }

    IEnumerator PresentForStroking(SceneObject creature)
    {
        yield return Present(until: () => arm.HasArrived);
        if (!Other.IsEmpty || creature.Live() is null)
            yield break;

        Other.Start(Other.Stroke(GazeHit.On(creature)));
        yield return Present(until: () => !Other.IsBusy, timeout: float.PositiveInfinity);
    }

    IEnumerator Present(Func<bool> until, float timeout = MOVE_TIMEOUT)
    {
        var pose = Load is { } load
            ? CarryPose(load, inwards: 0.85f)
            : body.View.ToParent(new Pose(new Vector3(0.05f * arm.Side, -0.17f, 0.48f), Quaternion.Identity)) with
            {
                Rotation = body.Torso.Rotation,
            };
        arm.MoveTo(Anchor.Room, pose);
        for (var end = _time + timeout; _time < end && !until(); )
            yield return null;
    }

    IEnumerator PullOverOtherHand(ISeat seat)
    {
        if (!Other.IsEmpty)
            yield break;

        Other.Arm.Fingers = FingerPose.Open;
        Other.Start(Other.Present(until: () => !IsBusy, timeout: 3));
        yield return Pause(0.25f);
        yield return PutInto(seat);
    }

    /// <summary>A glove that is carried by the hand that it fits must change hands first.</summary>
    IEnumerator PassOverAndPutOn(ISeat seat)
    {
        var thing = Load!.Object;
        yield return PresentPart(thing);
        if (!Other.Holds(thing))
            yield break;

        yield return LetGo();
        // The glove must enter the seat anew, so it has to leave it first.
        Other.Start(PauseAndPull());

        IEnumerator PauseAndPull()
        {
            for (var end = Other._time + 0.5f; Other._time < end && Other.Load is { } glove; )
            {
                Other.Carry(glove);
                yield return null;
            }

            yield return Other.PullOverOtherHand(seat);
        }
    }

    IEnumerator PutOnHead(CarriedThing load, ISeat seat)
    {
        // Past the side of the view and not through its middle, where the thing would fill the window.
        var beside = Headset.ToRoom(seat.Trigger.Bounds.Centre) + 0.22f * body.View.Forward + 0.22f * arm.Side * body.View.Right;
        arm.MoveTo(Anchor.Room, load.HandPoseFor(load.Bounds.Centre, beside, RestingRotation(load)));
        yield return Pause(0.25f);
        yield return PutInto(seat);
    }

    IEnumerator TakeOffHead(SceneObject worn)
    {
        var target = GazeHit.On(worn);
        var rotation = body.Torso.Rotation * CarryGrip.HandRotation(arm.IsRight);
        arm.MoveTo(Anchor.Room, new Pose(target.Point + 0.25f * arm.Side * body.View.Right, rotation));
        arm.Fingers = FingerPose.Open;
        yield return Pause(0.3f);
        yield return Take(target, from: arm.Side * body.View.Right);
        // Off to the side first, and not down through the view.
        yield return Dart(
            arm.Pose with
            {
                Position = arm.Pose.Position + 0.3f * arm.Side * body.View.Right + 0.1f * body.View.Forward,
            },
            JAB_SPEED
        );
    }

    void HoldGloveOut()
    {
        var position = body.Queries.SweepHand(body.ShoulderOf(arm), body.View.ToParent(new Vector3(0.26f * arm.Side, -0.17f, 0.46f)));
        arm.MoveWithView(body, new Pose(position, body.Torso.Rotation * Rotations.Euler(_gloveAim.Y, _gloveAim.X, 0)));
        arm.Fingers = FingerPose.Relaxed;
    }

    /// <summary>Points the gloved hand as one points the view, so that it never rolls.</summary>
    void AimGlove(Vector2 degrees) => _gloveAim = Vector2.Clamp(_gloveAim + degrees, new(-MAX_GLOVE_ANGLE), new(MAX_GLOVE_ANGLE));

    /// <summary>Closes the gloved hand, which tips with the eyes for as long as the button is down.</summary>
    IEnumerator Clench()
    {
        for (var pitch = body.Pitch; Worn is not null && (IsButtonDown || _time - _pressTime < LONG_PRESS); pitch = body.Pitch)
        {
            HoldGloveOut();
            arm.Fingers = FingerPose.Fist;
            yield return null;
            AimGlove(new Vector2(0, body.Pitch - pitch));
        }
    }
}
