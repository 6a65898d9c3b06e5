namespace Engine;

// The moves at the pack: one hand holds the waistband out, and the other works the wells.
internal sealed partial class DeskHand
{
    const float PACK_SPEED = 3.6f; // metres per second

    /// <summary>The hand that holds the band at a full pull, with its fingers hooked over it from outside.</summary>
    static readonly AnchoredPose _bandPulled = new(Anchor.Torso, new(0.37f, -0.55f, 0.36f), new(-0.75f, -0.1f, 0.65f), new(-0.1f, -1, 0));

    /// <summary>The empty hand that waits beside the open pack.</summary>
    static readonly AnchoredPose _besidePack = new(Anchor.Torso, new(0.35f, -0.46f, 0.17f), new(-0.6f, -0.1f, 0.8f), new(-0.3f, -1, 0));

    public bool Holds(SceneObject thing) => Avatar?.Held == thing;

    /// <summary>Takes the waistband by the hand's own side. It may fail, if the game offers the hand something else.</summary>
    public IEnumerator TakeBand(IPack pack)
    {
        const float NEAR = 0.05f; // metres
        const float MAX_HIPS_LAG = 50; // degrees
        const float HIPS_TIMEOUT = 0.6f; // seconds

        // After a quick turn the hips have yet to follow. Opened now, the pack would swing through the other hand's load and catch it.
        for (
            var end = _time + HIPS_TIMEOUT;
            _time < end && Vectors.Angle(body.Torso.Forward, (Headset.ToRoom(pack.BandMiddle) - body.Feet) with { Y = 0 }) > MAX_HIPS_LAG;

        )
        {
            WaitBesidePack();
            yield return null;
        }

        if (!IsEmpty)
        {
            yield return HookBand(pack);
            yield break;
        }

        var rotation = body.Torso.Rotation * _bandPulled.PoseOf(arm).Rotation;
        arm.Fingers = FingerPose.Reaching;
        for (var end = _time + REACH_TIMEOUT; _time < end && Avatar is { Held: null } avatar; )
        {
            // From above, since the game offers nothing that is behind the palm.
            var grip =
                Headset.ToRoom(pack.GetSideGrip(arm.Side)) + 0.015f * Vector3.UnitY - Vector3.Transform(EmulatedBody.GripCentre, rotation);
            var isAtBand = avatar.Hovered == pack.Band && Vector3.Distance(arm.Pose.Position, grip) < NEAR;
            TryToClose(isAtBand, FingerPose.Reaching);

            arm.DartTo(new Pose(grip, rotation), PACK_SPEED);
            yield return null;
        }
    }

    /// <summary>Takes the waistband with a spare finger of the full hand.</summary>
    IEnumerator HookBand(IPack pack)
    {
        const float NEAR = 0.06f; // metres
        for (var end = _time + REACH_TIMEOUT; _time < end; )
        {
            var grip = Headset.ToRoom(pack.GetSideGrip(arm.Side)) - Vector3.Transform(EmulatedBody.GripCentre, arm.Pose.Rotation);
            if (Vector3.Distance(arm.Pose.Position, grip) < NEAR)
                break;

            arm.MoveTo(Anchor.Room, arm.Pose with { Position = grip }, PACK_SPEED);
            yield return null;
        }

        pack.Hook(arm.IsRight);
    }

    /// <summary>Holds the waistband out. Call every tick.</summary>
    public void PullBand()
    {
        var pulled = _bandPulled.PoseOf(arm);
        // What else the hand has stays upright, and beside the wells.
        if (Load is not null)
            pulled = pulled with { Rotation = CarryGrip.HandRotation(arm.IsRight) };

        arm.MoveTo(Anchor.Torso, pulled, PACK_SPEED);
    }

    /// <summary>Moves the hand that holds the waistband until the band's middle is before the eyes.</summary>
    public IEnumerator DrawBandUp(IPack pack)
    {
        const float SECONDS = 0.9f;
        const float SHARE = 0.6f; // of the middle's way that a hand at the side has to go
        for (var end = _time + SECONDS; _time < end && Holds(pack.Band); )
        {
            var offset = body.Torso.ToParent(new Vector3(0, -0.11f, 0.13f)) - Headset.ToRoom(pack.BandMiddle);
            arm.MoveTo(Anchor.Room, arm.Pose with { Position = arm.Pose.Position + SHARE * offset });
            yield return null;
        }
    }

    /// <summary>Keeps the hand and its load beside the open pack, clear of the wells and of the view of them. Call every tick.</summary>
    public void WaitBesidePack()
    {
        if (Load is not { } load)
        {
            arm.MoveTo(_besidePack);
            arm.Fingers = Worn is null ? FingerPose.Reaching : FingerPose.Relaxed;
            return;
        }

        if (_time - _takenTime < SETTLE_SECONDS)
            load.Measure();

        var width = Math.Max(load.Bounds.Size.X, load.Bounds.Size.Z);
        var beside = new Vector3(arm.Side * (0.28f + 0.5f * width), -0.43f - 0.25f * load.Bounds.Size.Y, 0.2f + 0.3f * load.Bounds.Size.Y);
        var centre = body.Queries.SweepHand(body.ShoulderOf(arm), body.Torso.ToParent(beside), Math.Clamp(width / 2, 0.05f, 0.12f));
        arm.MoveTo(Anchor.Torso, body.Torso.ToLocal(load.HandPoseFor(load.Bounds.Centre, centre, RestingRotation(load))), CARRY_SPEED);
        arm.Fingers = FingerPose.Fist;
    }

    /// <summary>Lowers the load into a well. The game chooses the well by the thing's origin, so that is what is aimed.</summary>
    public IEnumerator PutIntoWell(IWell well)
    {
        // Less than half the distance between two wells.
        const float NEAR = 0.055f; // metres
        if (Load is not { } load)
            yield break;

        for (var end = _time + MOVE_TIMEOUT; Load == load; )
        {
            var seat = Headset.ToRoom(well.SeatOf(load.Object));
            if (well.IsOffered(load.Object) && (Vector3.Distance(load.Pose.Position, seat) < NEAR || _time > end))
                break;

            // Something is in the way. The thing stays in the hand.
            if (_time > end)
                yield break;

            // In an arc, or another well would take it on the way.
            var pose = load.HandPoseFor(Vector3.Zero, seat, RestingRotation(load));
            arm.MoveTo(Anchor.Room, pose with { Position = pose.Position + ArcHeight(pose.Position) * Vector3.UnitY });
            yield return null;
        }

        arm.Halt();
        yield return LetGo();

        float ArcHeight(Vector3 target) => Math.Min(0.12f, ((target - arm.Pose.Position) with { Y = 0 }).Length());
    }

    /// <summary>Takes a well's thing with the hand tipped as the thing lies, so that it is upright once it is carried.</summary>
    public IEnumerator TakeFromWell(IWell well)
    {
        const float NEAR = 0.03f; // metres
        const float SINKING_SPEED = 0.25f; // metres per second
        if (well.Occupant is not { } thing || LargestCollider(thing) is not { } collider)
            yield break;

        var depth = 0f;
        arm.Fingers = FingerPose.Open;
        for (var end = _time + REACH_TIMEOUT; _time < end && well.Occupant == thing && Avatar is { Held: null } avatar; )
        {
            // The hand comes from its own side, and sinks into the thing for as long as the game offers a neighbour.
            var (centre, up) = (collider.Bounds.Centre, thing.Transform.Up);
            var from = (0.9f * arm.Side * well.Floor.Right - 0.5f * well.Floor.Forward + 0.4f * up).Normalized();
            var grip = Headset.ToRoom(Vectors.Towards(collider.ClosestPoint(centre + 0.2f * from) + 0.02f * from, centre, depth));
            var rotation =
                Rotations.FromTo(Vector3.UnitY, Headset.DirectionToRoom(up)) * body.Torso.Rotation * CarryGrip.HandRotation(arm.IsRight);
            var position = grip - Vector3.Transform(EmulatedBody.GripCentre, rotation);

            var isThere = Vector3.Distance(arm.Pose.Position, position) < NEAR && Rotations.Angle(arm.Pose.Rotation, rotation) < 10;
            var isAtThing = isThere && avatar.Hovered == thing;
            if (isThere && !isAtThing)
                depth += SINKING_SPEED * Time.UnscaledDelta;
            TryToClose(isAtThing, FingerPose.Open);

            arm.MoveTo(Anchor.Room, new Pose(position, rotation), PACK_SPEED);
            yield return null;
        }

        // Straight up, clear of the wells and of the other hand.
        if (Holds(thing))
            yield return Dart(
                new Pose(arm.Pose.Position + 0.12f * Vector3.UnitY, body.Torso.Rotation * CarryGrip.HandRotation(arm.IsRight)),
                JAB_SPEED
            );
    }

    /// <summary>The body of a thing, as opposed to its lid or valve.</summary>
    static Collider? LargestCollider(SceneObject thing) =>
        thing
            .GetAllInChildren<Collider>()
            .Where(static collider => !collider.IsTrigger)
            .MaxBy(static collider => collider.Bounds.Size.LengthSquared());
}
