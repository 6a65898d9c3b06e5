namespace Engine;

/// <summary>The hit of a cast from the centre of the view, in room space.</summary>
/// <param name="Collider">Null if nothing was hit.</param>
/// <param name="Normal">The surface normal at the hit point.</param>
internal readonly record struct GazeHit(Collider? Collider, Vector3 Point, Vector3 Normal)
{
    /// <summary>The hit is on a UI panel, which can be used from a distance.</summary>
    public bool IsOnPanel => Collider?.Object.GetInParents<Canvas>() is not null;

    /// <summary>The button, lever or other fixture that was hit, if any.</summary>
    public IFixture? Fixture => FixtureAt(Collider);

    public static IFixture? FixtureAt(Collider? collider) => collider?.Object.GetInParents<IHandTarget>() as IFixture;

    /// <summary>Where a hand grabs the object: over the centre of a small one, at the hit point on a large one.</summary>
    public Vector3 GrabPoint => Collider is { } collider ? GrabPointOn(collider, Point) : Point;

    /// <summary>The normal that the palm aligns with to grab a large loose object. Zero for any other object.</summary>
    public Vector3 GrabNormal => Collider.Live() is { } collider && SpatialQueries.IsDynamic(collider) && IsLarge(collider.Bounds) ? Normal : Vector3.Zero;

    /// <summary>The point on the hit surface that is directly over the button's centre.</summary>
    public Vector3 PushPointOf(IFixture button)
    {
        var centre = Headset.ToRoom(button.Pivot);
        return centre + Vectors.Project(Point - centre, Normal);
    }

    /// <param name="collider">The collider to grab.</param>
    /// <param name="surfacePoint">A point on the collider in room space, used if the collider is large.</param>
    public static Vector3 GrabPointOn(Collider collider, Vector3 surfacePoint)
    {
        var bounds = collider.Bounds;
        if (IsLarge(bounds))
            return surfacePoint;

        var centre = Headset.ToRoom(bounds.Centre);
        var overhand = EmulatedBody.OverhandWeight(centre);
        if (overhand == 1)
            return Headset.ToRoom(bounds.Centre with { Y = TopAbove(bounds, collider.Body) });

        // Objects near shoulder height are grabbed from the front.
        var side = Vector3.Lerp(((Headset.State.Head.Position - centre) with { Y = 0 }).Normalized(), Vector3.UnitY, overhand).Normalized();
        var reach = Vector3.Abs(Headset.ToWorld(centre + side) - bounds.Centre) / (bounds.Size / 2);
        return centre + side / Math.Max(reach.X, Math.Max(reach.Y, reach.Z));
    }

    static bool IsLarge(Bounds bounds)
    {
        const float MAX_HAND_SIZED = 0.16f;
        return Math.Max(bounds.Size.X, bounds.Size.Z) >= MAX_HAND_SIZED;
    }

    /// <summary>The top of the body's colliders over the part's centre: a hand that reaches for a lamp's socket lands on the bulb.</summary>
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

/// <summary>Allocation-free physics queries for the gaze and the hands. They ignore the colliders of the player's rig.</summary>
internal sealed class SpatialQueries
{
    const float GAZE_RADIUS = 0.005f;               // metres
    const float AIM_ASSIST_RADIUS = 0.03f;

    readonly RaycastHit[] _hits = new RaycastHit[8];
    readonly Collider[] _overlaps = new Collider[24];

    /// <param name="view">The head pose in room space.</param>
    /// <param name="held">The held object, which the cast ignores.</param>
    /// <param name="maxDistance">In metres.</param>
    public GazeHit CastGaze(Pose view, Collider? held, float maxDistance = 5)
    {
        var gaze = CastGaze(view, held, maxDistance, GAZE_RADIUS, interactableOnly: false);
        if (held is not null || (gaze.Collider is { } collider && IsInteractable(collider)))
            return gaze;

        // Aim assist: prefer an interactable that was narrowly missed to whatever is behind it.
        var distance = gaze.Collider is null ? maxDistance : Vector3.Distance(view.Position, gaze.Point);
        var assisted = CastGaze(view, held, distance, AIM_ASSIST_RADIUS, interactableOnly: true);
        return assisted.Collider is null ? gaze : assisted;
    }

    /// <summary>Sweeps a hand-sized sphere between two points and returns where it stops. All points are in room space.</summary>
    public Vector3 SweepHand(Vector3 from, Vector3 to, Collider? held)
    {
        const float HAND_RADIUS = 0.1f;
        var (start, offset) = (Headset.ToWorld(from), Headset.ToWorld(to) - Headset.ToWorld(from));
        var count = Space.SphereCastAll(start, HAND_RADIUS, offset, offset.Length(), _hits, triggers: TriggerMode.Ignore);
        foreach (var hit in _hits.AsSpan(0, count))
        {
            if (!Headset.IsOnPlayer(hit.Collider) && (held is null || !MovesWith(hit.Collider, held)))
                return Vector3.Lerp(from, to, hit.Distance / offset.Length());
        }

        return to;
    }

    /// <summary>The hand's next waypoint in room space: the destination, or a point that clears a loose object in between.</summary>
    /// <param name="from">The hand's position.</param>
    /// <param name="to">The destination.</param>
    /// <param name="target">The object being reached for. The hand may touch it and anything right next to it.</param>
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
            // Too tall to reach over.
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

    /// <summary>Whether a short move takes the hand too close to a loose object. Moving away from one doesn't count.</summary>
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

    /// <summary>The position, raised by a limited amount until a hand there touches nothing.</summary>
    public Vector3 FindFreeSpaceAbove(Vector3 position)
    {
        const float HAND_RADIUS = 0.1f;
        const float STEP = 0.04f;
        const int MAX_STEPS = 6;
        for (var i = 0; i < MAX_STEPS && FindNearest(Headset.ToWorld(position), HAND_RADIUS) is not null; i++)
            position.Y += STEP;

        return position;
    }

    /// <summary>The collider nearest to a point in world space. Held objects take priority.</summary>
    public Collider? FindNearest(Vector3 point, float radius)
    {
        Collider? nearest = null;
        var nearestDistance = float.MaxValue;
        var count = Space.FindInSphere(point, radius, _overlaps, triggers: TriggerMode.Ignore);
        foreach (var collider in _overlaps.AsSpan(0, count))
        {
            // Some items are parented to the hand as soon as they are grabbed.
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
            if (Headset.IsOnPlayer(hit.Collider) || (held is not null && MovesWith(hit.Collider, held)) || (interactableOnly && !IsInteractable(hit.Collider)))
                continue;

            var point = Headset.ToRoom(hit.Point);
            return new GazeHit(hit.Collider, point, Headset.DirectionToRoom(hit.Normal));
        }

        return default;
    }

    /// <summary>Whether a hand can do something with the collider, as opposed to a wall or a table.</summary>
    public static bool IsInteractable(Collider collider) => collider.Object.GetInParents<IHandTarget>()?.IsInteractable ?? IsDynamic(collider);

    public static bool IsHeld(Collider collider) => collider.Object.GetInParents<IHandTarget>() is { IsHeld: true };

    /// <summary>Whether the collider belongs to a non-kinematic body, which a hand can carry off.</summary>
    public static bool IsDynamic(Collider collider) => collider.Body is { IsKinematic: false };

    /// <summary>Whether the collider is on the held object, or on a body mounted on it, such as a canister's valve.</summary>
    static bool MovesWith(Collider collider, Collider held) =>
        IsSameBody(collider, held) || (held.Body is { } body && collider.Body?.Transform.Parent?.Object.GetInParents<Body>() == body);

    public static bool IsSameBody(Collider a, Collider b) => a == b || (a.Body is { } body && body == b.Body);
}
