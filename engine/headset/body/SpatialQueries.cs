namespace Engine;

/// <summary>
/// Allocation-free physics queries that keep the hands from knocking things over. They ignore the player and what the hands carry.
/// </summary>
internal sealed class SpatialQueries
{
    // Metres. A little beyond what the game's hand can take, or a waiting hand would light up a neighbour.
    const float WAITING_RADIUS = 0.135f;

    readonly RaycastHit[] _hits = new RaycastHit[16];
    readonly Collider[] _overlaps = new Collider[24];

    public void ClearBuffers()
    {
        Array.Clear(_hits);
        Array.Clear(_overlaps);
    }

    /// <summary>Sweeps a hand-sized sphere between two points and returns where it stops. All points are in room space.</summary>
    public Vector3 SweepHand(Vector3 from, Vector3 to, float radius = 0.1f)
    {
        var (start, offset) = (Headset.ToWorld(from), Headset.ToWorld(to) - Headset.ToWorld(from));
        var count = Space.SphereCastAll(start, radius, offset, offset.Length(), _hits, triggers: TriggerMode.Ignore);
        foreach (var hit in _hits.AsSpan(0, count))
        {
            if (!MovesWithPlayer(hit.Collider))
                return Vector3.Lerp(from, to, hit.Distance / offset.Length());
        }

        return to;
    }

    /// <summary>Whether a sphere would meet walls or furniture between two points in room space. Loose things don't count.</summary>
    public bool IsBlocked(Vector3 from, Vector3 to, float radius)
    {
        var (start, offset) = (Headset.ToWorld(from), Headset.ToWorld(to) - Headset.ToWorld(from));
        var count = Space.SphereCastAll(start, radius, offset, offset.Length(), _hits, triggers: TriggerMode.Ignore);
        foreach (var hit in _hits.AsSpan(0, count))
        {
            if (!IsDynamic(hit.Collider) && !MovesWithPlayer(hit.Collider))
                return true;
        }

        return false;
    }

    /// <summary>Whether a hand hides anything solid near the player. The points are in room space.</summary>
    public bool IsAnythingBehind(Vector3 eyes, Vector3 hand)
    {
        const float RANGE = 1.9f; // metres from the eyes: the floor is farther away
        const float HAND_RADIUS = 0.11f; // with its fingers
        var direction = (hand - eyes).Normalized();
        var end = eyes + RANGE * direction;
        return SweepHand(hand + HAND_RADIUS * direction, end, HAND_RADIUS) != end;
    }

    /// <summary>Whether a thing that is let go at an upright surface comes to rest close by, as beside a cup on a table.</summary>
    public bool HasSupportBelow(GazeHit surface)
    {
        const float GAP = 0.05f; // metres
        const float MAX_FALL = 0.25f; // metres
        const float RADIUS = 0.03f; // metres
        var start = surface.Point + GAP * surface.Normal;
        var end = start - MAX_FALL * Vector3.UnitY;
        return SweepHand(start, end, RADIUS) != end;
    }

    /// <summary>The hand's next waypoint in room space: the destination, or a point that clears a loose object in between.</summary>
    /// <param name="from">The hand's position.</param>
    /// <param name="to">The destination.</param>
    /// <param name="target">The object being reached for. The hand may touch it and anything right next to it.</param>
    /// <param name="radius">Of the hand, with what it carries.</param>
    /// <param name="mayPassBeside">The destination is clear, so what is that near to it is no reason to stay above.</param>
    public Vector3 NextWaypoint(Vector3 from, Vector3 to, Collider? target = null, float radius = 0.075f, bool mayPassBeside = false)
    {
        const float CLEARANCE = 0.03f;
        const float MAX_RISE = 0.4f;
        const float TARGET_MARGIN = 0.05f;
        var (start, offset) = (Headset.ToWorld(from), Headset.ToWorld(to) - Headset.ToWorld(from));
        var count = Space.SphereCastAll(start, radius, offset, offset.Length(), _hits, triggers: TriggerMode.Ignore);
        foreach (var hit in _hits.AsSpan(0, count))
        {
            var isAtTarget = target is not null && (IsSameBody(hit.Collider, target) || hit.Distance > offset.Length() - TARGET_MARGIN);
            var end = (start + offset) with { Y = hit.Point.Y };
            var isBeside = mayPassBeside && Vector3.Distance(hit.Collider.ClosestPoint(end), end) < radius;
            if (!IsDynamic(hit.Collider) || MovesWithPlayer(hit.Collider) || isAtTarget || isBeside)
                continue;

            var top = Headset.ToRoom(hit.Point with { Y = TopOf(hit.Collider) }).Y + radius + CLEARANCE;
            // Too tall to reach over.
            if (top > from.Y + MAX_RISE)
                return to;

            return top > from.Y + CLEARANCE ? Vector3.Lerp(from, to, 0.2f) with { Y = top } : to with { Y = Math.Max(top, to.Y) };
        }

        return to;
    }

    static float TopOf(Collider collider)
    {
        var top = collider.Bounds.Max.Y;
        if (collider.Body?.SimBody is not { } solid)
            return top;

        foreach (var part in solid.Colliders)
            top = Math.Max(top, part.Bounds.Max.Y);

        return top;
    }

    /// <summary>
    /// Whether a short move takes the hand, or what it carries, too close to a loose object. Moving away from one doesn't count.
    /// </summary>
    public bool WouldCollide(Pose hand, Vector3 offset, CarriedThing? load)
    {
        const float HAND_RADIUS = 0.11f;
        var centre = hand.ToParent(new Vector3(0, 0, 0.025f));
        var (from, to) = (Headset.ToWorld(centre), Headset.ToWorld(centre + offset));
        var count = Space.FindInSphere(to, HAND_RADIUS, _overlaps, triggers: TriggerMode.Ignore);
        return IsAnyLooseAhead(count, from, to, load) || (load is not null && WouldCollide(load, hand, offset));
    }

    bool WouldCollide(CarriedThing load, Pose hand, Vector3 offset)
    {
        const float GAP = 0.03f; // metres
        var centre = Headset.ToWorld(hand.ToParent(load.InHand).ToParent(load.Bounds.Centre));
        var count = FindAround(load, hand with { Position = hand.Position + offset }, GAP, out var to);
        return IsAnyLooseAhead(count, centre, to, load);
    }

    /// <summary>Whether a hand in this pose, with its load, would touch nothing.</summary>
    /// <param name="looseOnly">The load may touch tables and walls. The hand always may.</param>
    public bool HasRoomFor(CarriedThing load, Pose hand, bool looseOnly = false)
    {
        // Metres. A little more than what the hand keeps clear of on its way, or it would never arrive.
        const float GAP = 0.035f,
            HAND_RADIUS = 0.115f;
        var count = FindAround(load, hand, GAP, out _);
        foreach (var collider in _overlaps.AsSpan(0, count))
        {
            if (!MovesWithPlayer(collider) && !load.Supports(collider) && (!looseOnly || IsDynamic(collider)))
                return false;
        }

        return !IsOccupied(hand.ToParent(new Vector3(0, 0, 0.025f)), HAND_RADIUS, looseOnly: true);
    }

    /// <summary>Finds what is closer than a gap to the box around a load, as it would be with the hand in the given pose.</summary>
    int FindAround(CarriedThing load, Pose hand, float gap, out Vector3 centre)
    {
        var pose = hand.ToParent(load.InHand);
        var inRoom = pose.ToParent(load.Bounds.Centre);
        centre = Headset.ToWorld(inRoom);
        var rotation = Rotations.Look(Headset.ToWorld(inRoom + pose.Forward) - centre, Headset.ToWorld(inRoom + pose.Up) - centre);
        return Space.FindInBox(centre, load.Bounds.Expanded(gap).Size, rotation, _overlaps, triggers: TriggerMode.Ignore);
    }

    bool IsAnyLooseAhead(int count, Vector3 from, Vector3 to, CarriedThing? load)
    {
        foreach (var collider in _overlaps.AsSpan(0, count))
        {
            if (
                IsDynamic(collider)
                && !MovesWithPlayer(collider)
                && Vector3.Dot(collider.ClosestPoint(from) - from, to - from) > 0
                && load?.Supports(collider) != true
            )
                return true;
        }

        return false;
    }

    /// <summary>The position, raised by a limited amount until a hand there touches nothing.</summary>
    /// <param name="position">Of the hand.</param>
    /// <param name="maxRise">In metres.</param>
    /// <param name="looseOnly">The hand may touch tables and walls.</param>
    public Vector3 FindFreeSpaceAbove(Vector3 position, float maxRise = 0.24f, bool looseOnly = false)
    {
        const float STEP = 0.02f;
        for (var top = position.Y + maxRise; position.Y < top && IsOccupied(position, WAITING_RADIUS, looseOnly); )
            position.Y += STEP;

        return position;
    }

    /// <summary>Whether a hand that waits at a position in room space touches nothing.</summary>
    public bool IsFree(Vector3 position) => !IsOccupied(position, WAITING_RADIUS, looseOnly: false);

    /// <summary>The thing or handle that a hand would take at a position in room space: the nearest within the radius.</summary>
    public SceneObject? FindNearestTarget(Vector3 position, float radius)
    {
        var (centre, nearest) = (Headset.ToWorld(position), (Collider?)null);
        var count = Space.FindInSphere(centre, radius, _overlaps, triggers: TriggerMode.Ignore);
        foreach (var collider in _overlaps.AsSpan(0, count))
        {
            var distance = Vector3.Distance(collider.ClosestPoint(centre), centre);
            if (distance < radius && IsInteractable(collider))
                (nearest, radius) = (collider, distance);
        }

        return new GazeHit(nearest, position, Vector3.Zero).Owner;
    }

    /// <summary>Whether something is near that answers to a hand which only comes close, as a crystal ball does.</summary>
    public bool IsNearTouchZone(Vector3 position, SceneObject? besides)
    {
        const float RADIUS = 0.3f;
        var count = Space.FindInSphere(Headset.ToWorld(position), RADIUS, _overlaps);
        foreach (var collider in _overlaps.AsSpan(0, count))
        {
            if (collider.Object.GetInParents<ITouchZone>() is Component zone && zone.Object != besides)
                return true;
        }

        return false;
    }

    /// <summary>Whether anything solid is inside a box, which is given relative to an upright frame in room space.</summary>
    public bool IsOccupied(Bounds box, Pose frame)
    {
        var rotation = Rotations.Look(Headset.ToWorld(frame.Position + frame.Forward) - Headset.ToWorld(frame.Position));
        return AnyBesidesPlayer(
            Space.FindInBox(Headset.ToWorld(frame.ToParent(box.Centre)), box.Size, rotation, _overlaps, triggers: TriggerMode.Ignore),
            looseOnly: false
        );
    }

    bool IsOccupied(Vector3 position, float radius, bool looseOnly) =>
        AnyBesidesPlayer(Space.FindInSphere(Headset.ToWorld(position), radius, _overlaps, triggers: TriggerMode.Ignore), looseOnly);

    bool AnyBesidesPlayer(int count, bool looseOnly)
    {
        foreach (var collider in _overlaps.AsSpan(0, count))
        {
            if ((!looseOnly || IsDynamic(collider)) && !MovesWithPlayer(collider))
                return true;
        }

        return false;
    }

    /// <summary>Whether the collider is on the player, or on something that a hand carries.</summary>
    public static bool MovesWithPlayer(Collider collider) => Headset.IsOnPlayer(collider) || IsCarried(collider);

    /// <summary>Whether the collider is on something that a hand carries.</summary>
    public static bool IsCarried(Collider collider) =>
        IsCarriedBy(AvatarHands.On(isRight: true), collider) || IsCarriedBy(AvatarHands.On(isRight: false), collider);

    static bool IsCarriedBy(IAvatarHand? hand, Collider collider) =>
        hand is { IsCarrying: true, Held: { } held } && collider.Transform.IsSelfOrDescendantOf(held.Transform);

    /// <summary>Whether a hand can do something with the collider, as opposed to a wall or a table.</summary>
    public static bool IsInteractable(Collider collider) => HandTargetOf(collider.Object)?.IsInteractable ?? IsDynamic(collider);

    /// <summary>The hand target that a part belongs to. A lid or valve that can't be worked now counts as part of what it is on.</summary>
    public static IHandTarget? HandTargetOf(SceneObject part)
    {
        var target = part.GetInParents<IHandTarget>();
        return
            target is Component { Transform.Parent: { } parent } and IHandTarget { IsInteractable: false }
            && HandTargetOf(parent.Object) is { IsInteractable: true } whole
            ? whole
            : target;
    }

    /// <summary>Whether the collider belongs to a non-kinematic body, which a hand can carry off.</summary>
    public static bool IsDynamic(Collider collider) => collider.Body is { IsKinematic: false };

    public static bool IsSameBody(Collider a, Collider b) => a == b || (a.Body is { } body && body == b.Body);
}
