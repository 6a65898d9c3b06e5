namespace Engine;

/// <summary>What the middle of the view rests on, in the player's room.</summary>
/// <param name="Collider">Null if the view rests on nothing.</param>
/// <param name="Normal">Out of its surface.</param>
internal readonly record struct GazeHit(Collider? Collider, Vector3 Point, Vector3 Normal)
{
    /// <summary>It belongs to a panel, which can be worked from afar.</summary>
    public bool IsOnPanel => Collider?.Object.GetInParents<Canvas>() is not null;

    /// <summary>If it is a button, a lever or the like.</summary>
    public IFixture? Fixture => FixtureAt(Collider);

    public static IFixture? FixtureAt(Collider? collider) => collider?.Object.GetInParents<IHandTarget>() as IFixture;

    /// <summary>Where a hand takes hold of it: small things over their middle, large ones where the player looks.</summary>
    public Vector3 GrabPoint => Collider is { } collider ? GrabPointOn(collider, Point) : Point;

    /// <summary>What a hand lies flat on when it takes hold, if the thing is more than a handful. Otherwise zero.</summary>
    public Vector3 GrabNormal => Collider.Live() is { } collider && SpatialQueries.IsDynamic(collider) && IsLarge(collider.Bounds) ? Normal : Vector3.Zero;

    /// <summary>On the surface where the player looks, but right above the middle: a button wants to be pushed there.</summary>
    public Vector3 PushPointOf(IFixture button)
    {
        var centre = Headset.ToRoom(button.Pivot);
        return centre + Vectors.Project(Point - centre, Normal);
    }

    /// <param name="collider">To take hold of.</param>
    /// <param name="surfacePoint">On its surface, in the player's room.</param>
    public static Vector3 GrabPointOn(Collider collider, Vector3 surfacePoint)
    {
        var bounds = collider.Bounds;
        if (IsLarge(bounds))
            return surfacePoint;

        var centre = Headset.ToRoom(bounds.Centre);
        var overhand = EmulatedBody.OverhandWeight(centre);
        if (overhand == 1)
            return Headset.ToRoom(bounds.Centre with { Y = TopAbove(bounds, collider.Body) });

        // What stands as high as the shoulder is taken from the front.
        var side = Vector3.Lerp(((Headset.State.Head.Position - centre) with { Y = 0 }).Normalized(), Vector3.UnitY, overhand).Normalized();
        var reach = Vector3.Abs(Headset.ToWorld(centre + side) - bounds.Centre) / (bounds.Size / 2);
        return centre + side / Math.Max(reach.X, Math.Max(reach.Y, reach.Z));
    }

    static bool IsLarge(Bounds bounds)
    {
        const float MAX_HAND_SIZED = 0.16f;
        return Math.Max(bounds.Size.X, bounds.Size.Z) >= MAX_HAND_SIZED;
    }

    /// <summary>Who wants a lamp by its socket comes down on its bulb.</summary>
    static float TopAbove(Bounds part, Body? body)
    {
        var top = part.Max.Y;
        if (body?.SimBody is not { } solid)
            return top;

        foreach (var other in solid.Colliders)
        {
            var bounds = other.Bounds;
            if (bounds.Contains(part.Centre with { Y = bounds.Centre.Y }))
                top = Math.Max(top, bounds.Max.Y);
        }

        return top;
    }
}

/// <summary>Looks for things around the player without leaving garbage. What hangs on the player himself is never found.</summary>
internal sealed class SpatialQueries
{
    const float GAZE_RADIUS = 0.005f;               // metres: the middle of the view
    const float AIM_ASSIST_RADIUS = 0.03f;

    readonly RaycastHit[] _hits = new RaycastHit[8];
    readonly Collider[] _overlaps = new Collider[24];

    /// <param name="view">The eyes, in the player's room.</param>
    /// <param name="held">Something in a hand: no place to put itself.</param>
    /// <param name="maxDistance">How far to look, in metres.</param>
    public GazeHit CastGaze(Pose view, Collider? held, float maxDistance = 5)
    {
        var gaze = CastGaze(view, held, maxDistance, GAZE_RADIUS, interactableOnly: false);
        if (held is not null || (gaze.Collider is { } collider && IsInteractable(collider)))
            return gaze;

        // Who looks just past such a thing means it, not what is behind it.
        var distance = gaze.Collider is null ? maxDistance : Vector3.Distance(view.Position, gaze.Point);
        var assisted = CastGaze(view, held, distance, AIM_ASSIST_RADIUS, interactableOnly: true);
        return assisted.Collider is null ? gaze : assisted;
    }

    /// <summary>How far a hand gets from here to there before it touches anything. All points are in the player's room.</summary>
    public Vector3 SweepHand(Vector3 from, Vector3 to, Collider? held)
    {
        const float HAND_RADIUS = 0.1f;
        var (start, offset) = (Headset.ToWorld(from), Headset.ToWorld(to) - Headset.ToWorld(from));
        var count = Space.SphereCastAll(start, HAND_RADIUS, offset, offset.Length(), _hits, triggers: TriggerMode.Ignore);
        foreach (var hit in _hits.AsSpan(0, count))
        {
            if (!Headset.IsOnPlayer(hit.Collider) && (held is null || !IsSameBody(hit.Collider, held)))
                return Vector3.Lerp(from, to, hit.Distance / offset.Length());
        }

        return to;
    }

    /// <summary>Where a hand goes next on its way: straight there, or first over loose things that stand in between.</summary>
    /// <param name="from">The hand.</param>
    /// <param name="to">Where it wants to be.</param>
    /// <param name="target">It may touch that, and what lies right beside it.</param>
    public Vector3 NextWaypoint(Vector3 from, Vector3 to, Collider? target = null)
    {
        const float HAND_RADIUS = 0.075f;
        const float CLEARANCE = 0.1f;
        const float MAX_RISE = 0.4f;
        const float TARGET_MARGIN = 0.05f;
        var (start, offset) = (Headset.ToWorld(from), Headset.ToWorld(to) - Headset.ToWorld(from));
        var count = Space.SphereCastAll(start, HAND_RADIUS, offset, offset.Length(), _hits, triggers: TriggerMode.Ignore);
        foreach (var hit in _hits.AsSpan(0, count))
        {
            var isAtTarget = target is not null && (IsSameBody(hit.Collider, target) || hit.Distance > offset.Length() - TARGET_MARGIN);
            if (!IsDynamic(hit.Collider) || Headset.IsOnPlayer(hit.Collider) || isAtTarget)
                continue;

            var top = Headset.ToRoom(hit.Point with { Y = TopOf(hit.Collider) }).Y + CLEARANCE;
            // Nobody reaches over a tower.
            if (top > from.Y + MAX_RISE)
                return to;

            return top > from.Y + 0.3f * CLEARANCE ? Vector3.Lerp(from, to, 0.2f) with { Y = top } : to with { Y = Math.Max(top, to.Y) };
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

    /// <summary>Whether a hand that goes this short way comes too near to something loose. From what it is near already it may go away.</summary>
    public bool WouldCollide(Pose hand, Vector3 offset)
    {
        const float HAND_RADIUS = 0.11f;
        var centre = hand.ToParent(new Vector3(0, 0, 0.025f));
        var (from, to) = (Headset.ToWorld(centre), Headset.ToWorld(centre + offset));
        var count = Space.FindInSphere(to, HAND_RADIUS, _overlaps, triggers: TriggerMode.Ignore);
        foreach (var collider in _overlaps.AsSpan(0, count))
        {
            if (IsDynamic(collider) && !Headset.IsOnPlayer(collider) && Vector3.Dot(collider.ClosestPoint(from) - from, to - from) > 0)
                return true;
        }

        return false;
    }

    /// <summary>The place itself, or the next one above it where a hand touches nothing.</summary>
    public Vector3 FindFreeSpaceAbove(Vector3 position)
    {
        const float HAND_RADIUS = 0.1f;
        const float STEP = 0.04f;
        const int MAX_STEPS = 6;
        for (var i = 0; i < MAX_STEPS && FindNearest(Headset.ToWorld(position), HAND_RADIUS) is not null; i++)
            position.Y += STEP;

        return position;
    }

    /// <summary>The thing next to a point of the world. One that is in a hand comes before all others.</summary>
    public Collider? FindNearest(Vector3 point, float radius)
    {
        Collider? nearest = null;
        var nearestDistance = float.MaxValue;
        var count = Space.FindInSphere(point, radius, _overlaps, triggers: TriggerMode.Ignore);
        foreach (var collider in _overlaps.AsSpan(0, count))
        {
            // Some things hang on the hand from the moment that it has them.
            if (Headset.IsOnPlayer(collider) && !IsHeld(collider))
                continue;

            var distance = Vector3.DistanceSquared(collider.ClosestPoint(point), point) - (IsHeld(collider) ? radius * radius : 0);
            if (distance < nearestDistance)
                (nearest, nearestDistance) = (collider, distance);
        }

        return nearest;
    }

    GazeHit CastGaze(Pose view, Collider? held, float maxDistance, float radius, bool interactableOnly)
    {
        var eye = Headset.ToWorld(view.Position);
        var offset = Headset.ToWorld(view.Position + view.Forward * maxDistance) - eye;
        var count = Space.SphereCastAll(eye, radius, offset, offset.Length(), _hits, triggers: TriggerMode.Ignore);
        foreach (var hit in _hits.AsSpan(0, count))
        {
            if (Headset.IsOnPlayer(hit.Collider) || (held is not null && IsSameBody(hit.Collider, held)) || (interactableOnly && !IsInteractable(hit.Collider)))
                continue;

            var point = Headset.ToRoom(hit.Point);
            return new GazeHit(hit.Collider, point, Headset.DirectionToRoom(hit.Normal));
        }

        return default;
    }

    /// <summary>A hand has something to do there. Walls and tables are in the way at most.</summary>
    public static bool IsInteractable(Collider collider) => collider.Object.GetInParents<IHandTarget>()?.IsInteractable ?? IsDynamic(collider);

    public static bool IsHeld(Collider collider) => collider.Object.GetInParents<IHandTarget>() is { IsHeld: true };

    /// <summary>Goes where a hand takes it, unlike a lever or a rail.</summary>
    public static bool IsDynamic(Collider collider) => collider.Body is { IsKinematic: false };

    public static bool IsSameBody(Collider a, Collider b) => a == b || (a.Body is { } body && body == b.Body);
}
