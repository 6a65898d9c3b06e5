namespace Engine;

// The moves of an empty hand: waiting, taking, pushing, touching, pointing.
internal sealed partial class DeskHand
{
    // Metres from the target. A waiting hand must be too far for the game to count it as touching, and near enough for a quick push.
    const float WAIT_DISTANCE = 0.24f;
    const float BUTTON_WAIT_DISTANCE = 0.21f;
    const float HAND_WIDTH = 0.08f;
    const float PANEL_GAP = 0.165f; // sideways from a panel's outermost button
    const float PLUNGER_WAIT_DISTANCE = 0.165f; // low, so as not to hide what plungers are for

    /// <summary>Metres from the shoulder by which the arm adds to the range of a distance grab.</summary>
    const float FETCH_ARM_LENGTH = 0.95f;

    /// <summary>Metres from a thing at which a hand stops to take it.</summary>
    const float TAKING_GAP = 0.065f;

    const float PRESS_DEPTH = 0.012f; // metres that a palm pushes into a surface
    const float JAB_SPEED = 1.6f; // metres per second
    const float STROKE_SPEED = 1.2f;
    const float REACH_TIMEOUT = 1.2f; // seconds

    /// <summary>The middle of the fingers, relative to the hand's pose.</summary>
    static readonly Vector3 _fingers = new(0, 0, 0.08f);

    /// <summary>What the player looks at, if a hand that waited there would hide a face. People move, and the hand would come and go.</summary>
    SceneObject? _targetAtFace;

    /// <summary>The term that the touch zone under the crosshair has for a long press, if any.</summary>
    public string? TouchTerm => AimedZone?.HoldTerm;

    ITouchZone? AimedZone => gaze.Target.Collider.Live()?.Object.GetInParents<ITouchZone>();

    /// <summary>Reaches for a loose thing and closes on it. The hand comes as upright as it will carry, so nothing spills.</summary>
    /// <param name="target">The thing.</param>
    /// <param name="from">The side that the hand comes from. By default the best one.</param>
    public IEnumerator Take(GazeHit target, Vector3? from = null)
    {
        // The game takes the thing nearest to the hand, so the hand comes closer for as long as that is a neighbour.
        const float LAST_GAP = 0.01f,
            CLOSING_SPEED = 0.3f;
        const float LAST_TRY = 0.4f; // seconds before giving up
        const float PART_GAP = 0.17f,
            BACKING_SPEED = 0.8f;
        if (target.Collider is not { } collider)
            yield break;

        var (spot, approach) = from is { } side ? (target.GrabPoint, side) : ChooseApproach(target, collider);
        var (owner, outlined, point) = (target.Owner!, Avatar?.Hovered, new TrackedPoint(collider, spot));
        var rotation = body.Torso.Rotation * CarryGrip.HandRotation(arm.IsRight);
        // From the side, the palm must face the thing, or the fingers would push it away.
        if (from is null && MathF.Abs(approach.Y) < 0.01f)
            rotation = Rotations.FromTo(Vector3.Transform(Vector3.UnitY, rotation), approach) * rotation;

        // A lid or a chip is met head-on, from farther off: on the way there the hand must not brush what it is on.
        var gap = collider.Body?.Object == owner ? TAKING_GAP : PART_GAP;
        arm.Fingers = FingerPose.Reaching;
        for (var end = _time + 1.5f * REACH_TIMEOUT; _time < end && !point.IsGone && Avatar is { Held: null } avatar; )
        {
            // What lies under something else can't be got at: in the end the hand takes what is on top, if that was outlined.
            var isAtBand = avatar.Hovered is { } hovered && hovered == WornPack.Current?.Band;
            var isAtThing =
                !avatar.IsHoveredFar
                && (avatar.Hovered == owner || (avatar.Hovered is { } other && other == outlined && !isAtBand && end - _time < LAST_TRY));
            TryToClose(isAtThing, FingerPose.Reaching);

            var position = body.ClampToReach(arm, point.Position) + approach * gap - Vector3.Transform(EmulatedBody.GripCentre, rotation);
            // The game keeps offering the part of a body that the hand met first, a lid for its jar, until the hand has left.
            if (
                avatar.Hovered is { } offered
                && offered != owner
                && !avatar.IsHoveredFar
                && offered.GetInParents<Body>() == collider.Body
                && body.Queries.FindNearestTarget(arm.Pose.ToParent(EmulatedBody.GripCentre), 2 * TAKING_GAP) == owner
            )
                gap += BACKING_SPEED * Time.UnscaledDelta;
            else if (
                gap > TAKING_GAP
                && (avatar.Hovered is null || avatar.IsHoveredFar || isAtThing)
                && Vectors.ProjectOnPlane(arm.Pose.Position - position, approach).Length() < 0.04f
            )
                gap = TAKING_GAP;
            else if (Vector3.Distance(arm.Pose.Position, position) < 0.02f)
                gap = Math.Max(LAST_GAP, gap - CLOSING_SPEED * Time.UnscaledDelta);

            // After a step into a table, what is on it may lie behind the pack's waistband.
            if (isAtBand && gap == LAST_GAP)
                body.StepAwayFrom(point.Position);

            body.Approach(arm, new Pose(position, rotation), approach, collider);
            yield return null;
        }

        // What turns out to be fixed is held for as long as the button is down.
        while (IsAtHandle && IsButtonDown)
            yield return null;
    }

    /// <summary>
    /// Where to take hold, and from which side: from above, unless a lid, a valve or a neighbour would be taken there instead.
    /// </summary>
    (Vector3 Point, Vector3 From) ChooseApproach(GazeHit target, Collider collider)
    {
        const float HAND_SIZE = 0.09f; // metres
        var (outside, front) = (arm.Side * body.Torso.Right, -body.Torso.Forward);
        // Fingers that point at a thing reach it before the palm does, and push it over. So a high or tall one is taken by its side.
        var isFromAbove =
            EmulatedBody.OverhandWeight(target.GrabPoint) == 1
            && Headset.ToRoom(collider.Bounds.Max).Y < target.GrabPoint.Y + HAND_SIZE / 2;
        var usual = isFromAbove ? (target.GrabPoint, Vector3.UnitY) : Flank(outside + 0.5f * front);
        var seen = (target.Point, (body.View.Position - target.Point).Normalized());
        ReadOnlySpan<(Vector3, Vector3)> approaches =
        [
            usual,
            Flank(outside + 0.5f * front),
            Flank(outside - 0.3f * front),
            Flank(front + 0.3f * outside),
            seen,
        ];
        foreach (var (point, from) in approaches)
        {
            var inTheWay = body.Queries.FindNearestTarget(point + from * (TAKING_GAP + HAND_SIZE), HAND_SIZE);
            if (
                body.Queries.FindNearestTarget(point + from * TAKING_GAP, 2 * TAKING_GAP) == target.Owner
                && (inTheWay is null || inTheWay == target.Owner)
            )
                return (point, from);
        }

        return usual;

        (Vector3, Vector3) Flank(Vector3 side) => (GazeHit.SurfaceTowards(collider, side.Normalized()), side.Normalized());
    }

    /// <summary>Closes the hand while it is at its target. A fist that has caught nothing opens for another try. Call every tick.</summary>
    void TryToClose(bool isAtTarget, FingerPose open)
    {
        if (!isAtTarget || arm.AreFingersSettled)
            arm.Fingers = isAtTarget && !arm.IsClosed ? FingerPose.Fist : open;
    }

    /// <summary>Points the palm at a far thing and closes the hand, for the game's distance grab to fetch it.</summary>
    IEnumerator Fetch(GazeHit target)
    {
        const float FLIGHT_TIMEOUT = 0.8f; // seconds
        const float MAX_AIM_ERROR = 8; // degrees
        var (owner, point) = (target.Owner, new TrackedPoint(target.Collider!, target.Point));
        _fetchedFrom = Seats.All.Find(seat => seat.Occupant == owner);
        arm.Fingers = FingerPose.Open;
        for (var end = _time + REACH_TIMEOUT; !arm.IsClosed || !arm.AreFingersSettled; )
        {
            if (_time > end || point.IsGone)
            {
                hints.Refuse("Desk_CannotFetch");
                _fetchedFrom = null;
                yield break;
            }

            // The fingers close only while the game offers the right thing: the palm's aim passes its neighbours on the way.
            var pose = end - _time > REACH_TIMEOUT / 2 ? FetchPose(target.InnerPoint) : FetchPose(point.Position, isOnLineOfSight: true);
            var isAimed = Avatar?.Hovered == owner && Rotations.Angle(arm.Pose.Rotation, pose.Rotation) < MAX_AIM_ERROR;
            arm.Fingers = isAimed ? FingerPose.Fist : FingerPose.Open;
            arm.MoveTo(Anchor.Room, pose);
            yield return null;
        }

        yield return null;
        yield return null;
        if (target.Fixture is null)
            arm.MoveTo(Anchor.Room, arm.Pose with { Rotation = body.Torso.Rotation * CarryGrip.HandRotation(arm.IsRight) });

        for (var end = _time + FLIGHT_TIMEOUT; _time < end && Avatar?.Held is null; )
            yield return null;
    }

    /// <param name="point">The far thing.</param>
    /// <param name="isOnLineOfSight">For a thing that is hidden from the shoulder.</param>
    Pose FetchPose(Vector3 point, bool isOnLineOfSight = false)
    {
        const float MIN_ARM_LENGTH = 0.6f,
            MAX_ARM_LENGTH = 1.2f,
            PREFERRED_GAP = 1.1f;
        var shoulder = isOnLineOfSight ? body.View.Position : body.ShoulderOf(arm) + 0.1f * arm.Side * body.Torso.Right;
        var armLength = Math.Clamp(Vector3.Distance(shoulder, point) - PREFERRED_GAP, MIN_ARM_LENGTH, MAX_ARM_LENGTH);
        var position = Vectors.Towards(
            shoulder,
            isOnLineOfSight ? point : point with { Y = Math.Max(point.Y, shoulder.Y - 0.4f) },
            armLength
        );
        var palm = (point - position).Normalized();
        var rotation = Rotations.Look(Vectors.ProjectOnPlane(Vector3.UnitY + 0.3f * body.Torso.Forward, palm), -palm);
        return new Pose(position - Vector3.Transform(EmulatedBody.GripCentre, rotation), rotation);
    }

    /// <summary>Jabs a button from the waiting pose, stays on it while the mouse button is down, and draws back as quickly.</summary>
    IEnumerator Push(GazeHit target)
    {
        const float NEAR = 0.07f; // metres from the waiting pose
        var (waiting, pressing) = (ButtonPose(target, isPressing: false), ButtonPose(target, isPressing: true));
        yield return ReachOut(waiting, NEAR, target);
        yield return Dart(pressing, JAB_SPEED);
        _pushTime = _time;
        while (IsButtonDown && !_isPressPending)
            yield return null;

        yield return Dart(waiting, JAB_SPEED);
    }

    /// <summary>Brings the hand before what it is to touch. It opens only there: a flat hand pushes all buttons that it passes.</summary>
    /// <param name="pose">Before the target.</param>
    /// <param name="gap">Metres from the pose that are near enough.</param>
    /// <param name="target">What the hand is to touch.</param>
    IEnumerator ReachOut(Pose pose, float gap, GazeHit target)
    {
        const float OPENING_DISTANCE = 0.2f; // metres
        var end = _time + REACH_TIMEOUT;
        while (Vector3.Distance(arm.Pose.Position, pose.Position) is var distance && distance > gap && _time < end)
        {
            arm.Fingers = distance < OPENING_DISTANCE ? FingerPose.Open : FingerPose.Reaching;
            body.Approach(arm, pose, pose.Up, target.Collider.Live());
            yield return null;
        }

        arm.Fingers = FingerPose.Open;
    }

    Pose ButtonPose(GazeHit target, bool isPressing)
    {
        var fixture = target.Fixture!;
        var centre = Headset.ToRoom(fixture.Pivot);
        // Along the button's axis where it has one, or a bell would be pushed across the table.
        var hasAxis = fixture.Axis != Vector3.Zero;
        var normal = hasAxis
            ? Headset.DirectionToRoom(fixture.Axis)
            : (target.Normal + (body.View.Position - centre).Normalized()).Normalized();
        var pose = body.TouchPose(
            arm,
            centre + normal * Math.Max(0.02f, hasAxis ? Vector3.Dot(target.Point - centre, normal) : 0),
            3 * normal,
            depth: 0
        );
        if (isPressing)
            return pose with { Position = pose.Position - EmulatedBody.GripCentre.Z * pose.Forward };

        // Aside and below, so that the button and whatever is above it stay in sight.
        // A screen that shows the game must be clear of the fingers.
        const float SHARE_STEP = 0.2f,
            MAX_SHARE = 2;
        var (down, share) = ButtonView.Shows(target.Collider.Live()) ? (1.4f, 1) : (0.35f, 0.65f);
        var aside = Vectors.ProjectOnPlane(0.6f * arm.Side * body.View.Right - down * body.View.Up, normal);
        // On a wall that is seen at an angle, a hand in front of the button may still be before it.
        while (share < MAX_SHARE && IsBeforeButton(WaitingPlace()))
            share += SHARE_STEP;

        return pose with
        {
            Position = WaitingPlace(),
        };

        Vector3 WaitingPlace() => pose.Position + (normal + share * aside).Normalized() * BUTTON_WAIT_DISTANCE;

        bool IsBeforeButton(Vector3 hand) => Vectors.ProjectOnPlane(hand - centre, centre - body.View.Position).Length() < HAND_WIDTH;
    }

    /// <summary>Null for a button that stands alone.</summary>
    Pose? PoseBesidePanel(GazeHit target)
    {
        const float HEIGHT = 0.13f, // metres
            HEIGHT_IN_BOW = 0.22f;
        if (target.Collider.Live()?.Object.GetInParents<ButtonPanel>() is not { } panel)
            return null;

        var (pose, centre) = (ButtonPose(target, isPressing: true), Headset.ToRoom(panel.Transform.Position));
        var (normal, height) = panel.IsCurved
            ? ((body.View.Position - centre).Normalized(), HEIGHT_IN_BOW)
            : (Headset.DirectionToRoom(target.Fixture!.Axis), HEIGHT);
        var beside = Vectors.ProjectOnPlane(arm.Side * body.View.Right, normal).Normalized() * (panel.Radius + PANEL_GAP);
        return pose with { Position = centre + beside + normal * height };
    }

    /// <summary>Lays the open palm on what the player looks at. A click pats it; in a long press the palm rests there.</summary>
    IEnumerator Touch()
    {
        const float HOVER_GAP = 0.07f; // metres
        var target = gaze.Target;
        if (AimedZone?.PalmPlace is { } place)
            target = target with { Point = Headset.ToRoom(place), Normal = Vector3.UnitY };
        else if (AimedZone is { IsTouchedFromAbove: true })
            target = target with { Point = GazeHit.SurfaceTowards(target.Collider!, Vector3.UnitY), Normal = Vector3.UnitY };

        yield return ReachOut(body.TouchPose(arm, target.Point, target.Normal, -HOVER_GAP), HOVER_GAP / 2, target);
        yield return Dart(body.TouchPose(arm, target.Point, target.Normal, PRESS_DEPTH), STROKE_SPEED);
        yield return null;
        while (IsButtonDown && !_isPressPending)
            yield return null;

        yield return Dart(arm.Pose with { Position = arm.Pose.Position + HOVER_GAP * arm.Pose.Up }, STROKE_SPEED);
    }

    /// <summary>Says why the hand can't have what the player looks at.</summary>
    public void RefuseTarget() =>
        hints.Refuse(
            !gaze.Target.IsInteractable && Avatar is { } avatar && IsInFetchRange(gaze.Target, avatar)
                ? HandHints.NOT_NOW
                : HandHints.OUT_OF_REACH
        );

    /// <summary>
    /// With nothing in reach the hand closes on air, at arm's length, so that it is seen by the player and by what is meant. In a long press
    /// it opens again, and stays out along the gaze.
    /// </summary>
    IEnumerator CloseOnAir()
    {
        const float SHOWING_TIME = 0.15f; // seconds
        if (gaze.Target.IsForHands)
            RefuseTarget();

        var (end, shownUntil) = (_time + LONG_PRESS, _time + REACH_TIMEOUT);
        while (_time < end || IsButtonDown || (_time < shownUntil && !_isPressPending))
        {
            // The hand must not close on what the game offers by chance.
            arm.Fingers = _time < end && Avatar?.Hovered is null ? FingerPose.Fist : FingerPose.Open;
            var view = body.View;
            arm.MoveTo(
                Anchor.Room,
                body.TouchPose(arm, view.ToParent(new Vector3(0.1f * arm.Side, -0.08f, EmulatedBody.ARM_LENGTH)), -view.Forward, depth: 0)
            );
            yield return null;
            if (arm.HasArrived)
                shownUntil = Math.Min(shownUntil, _time + SHOWING_TIME);
        }
    }

    /// <summary>Aims the finger at a panel, and holds the trigger while the button is down, for one full click at least.</summary>
    IEnumerator Point()
    {
        arm.Fingers = FingerPose.Pointing;
        for (var end = _time + REACH_TIMEOUT; IsButtonDown || arm.Fingers != FingerPose.Pressing || !arm.AreFingersSettled; )
        {
            // Also beyond the panel, so that a slider can be dragged to its end.
            arm.MoveTo(Anchor.Room, body.PointingPose(arm, gaze.Surface.Point));
            if (arm.HasArrived || _time > end)
                arm.Fingers = FingerPose.Pressing;

            yield return null;
        }

        arm.Fingers = FingerPose.Pointing;
        yield return Pause(SECONDS_TO_OPEN);
    }

    /// <summary>Moves in a straight line at an even speed, and ends on arrival.</summary>
    IEnumerator Dart(Pose pose, float speed)
    {
        arm.DartTo(pose, speed);
        while (Vector3.DistanceSquared(arm.Pose.Position, pose.Position) > 1e-6f)
            yield return null;
    }

    /// <summary>Shows what a click would do, by waiting beside the target.</summary>
    void Wait(float attention)
    {
        var target = gaze.Target;
        // From button to button the hand stays where it is: going along with the view, it would brush them.
        if (
            Click == ClickAction.Push
            && PoseBesidePanel(target) is { } beside
            && (attention == 1 || Vector3.Distance(arm.Pose.Position, beside.Position) < PANEL_GAP)
        )
        {
            arm.MoveTo(Anchor.Room, beside);
            (arm.Fingers, arm.AvoidsObjects) = (FingerPose.Reaching, true);
            return;
        }

        Pose? waiting =
            attention == 0 || target.Owner?.Get<ReadableHandle>() is not null
                ? null
                : Click switch
                {
                    ClickAction.Work when IsUprightPlunger(target.Fixture!) => body.TouchPose(
                        arm,
                        target.GrabPoint,
                        3 * Vector3.UnitY,
                        -PLUNGER_WAIT_DISTANCE
                    ),
                    ClickAction.Take or ClickAction.Work => body.HoverPose(arm, target, WAIT_DISTANCE),
                    ClickAction.Push => ButtonPose(target, isPressing: false),
                    ClickAction.Fetch => FetchPose(target.InnerPoint),
                    ClickAction.Point => body.PointingPose(arm, target.Point),
                    _ => null,
                };
        if (waiting is not { } pose)
        {
            body.Rest(arm, isRepeated: true);
            return;
        }

        if (Face.IsHidden(Headset.ToWorld(body.View.Position), Headset.ToWorld(pose.ToParent(_fingers))))
            _targetAtFace = target.Owner;

        // A hand that only turns towards the target stays out of the picture. Its palm still makes the target glow. Not from afar: the hand
        // would close on it before the arm is stretched out.
        var rest = body.RestPose(arm);
        var staysOut = attention < 1 || _targetAtFace is not null;
        if (_targetAtFace is not null)
            pose = Click == ClickAction.Fetch ? rest : body.PalmAt(arm, rest.Position, target);

        var position = body.Queries.NextWaypoint(arm.Pose.Position, staysOut ? rest.Position : pose.Position);
        arm.MoveWithView(body, new Pose(position, Quaternion.Slerp(rest.Rotation, pose.Rotation, attention)));
        // Never flat, not even before something far away: only a hand that tries to have it is answered.
        arm.Fingers =
            staysOut ? FingerPose.Relaxed
            : Click == ClickAction.Point ? FingerPose.Pointing
            : FingerPose.Reaching;
        arm.AvoidsObjects = true;

        // Plungers stand close together, so the hand waits right over the one that it would take.
        bool IsUprightPlunger(IFixture handle) =>
            handle.IsPlunger && MathF.Abs(handle.Axis.Y) > 0.9f && EmulatedBody.OverhandWeight(target.Point) == 1;
    }
}
