namespace Engine;

/// <summary>What the middle of the view rests on, in the player's room.</summary>
/// <param name="Thing">Null if the view rests on nothing.</param>
/// <param name="Normal">Out of its surface.</param>
internal readonly record struct Sight(Collider? Thing, Vector3 Point, Vector3 Normal)
{
    /// <summary>It belongs to a panel, which can be worked from afar.</summary>
    public bool IsOnPanel => Thing?.Object.GetInParents<Canvas>() is not null;

    /// <summary>If it is a button, a lever or the like.</summary>
    public IFixture? Fixture => FixtureAt(Thing);

    public static IFixture? FixtureAt(Collider? thing) => thing?.Object.GetInParents<IHandled>() as IFixture;

    /// <summary>Where a hand takes hold of it: small things over their middle, large ones where the player looks.</summary>
    public Vector3 Grip => Thing is { } thing ? GripOn(thing, Point) : Point;

    /// <summary>What a hand lies flat on when it takes hold, if the thing is more than a handful. Otherwise zero.</summary>
    public Vector3 GripNormal => Thing.Live() is { } thing && Eyesight.IsLoose(thing) && IsLarge(thing.Bounds) ? Normal : Vector3.Zero;

    /// <summary>On the surface where the player looks, but right above the middle: a button wants to be pushed there.</summary>
    public Vector3 OverTheMiddleOf(IFixture button)
    {
        var middle = Headset.ToRoom(button.Pivot);
        return middle + Vectors.Project(Point - middle, Normal);
    }

    /// <param name="thing">To take hold of.</param>
    /// <param name="spot">On its surface, in the player's room.</param>
    public static Vector3 GripOn(Collider thing, Vector3 spot)
    {
        var bounds = thing.Bounds;
        if (IsLarge(bounds))
            return spot;

        var middle = Headset.ToRoom(bounds.Centre);
        var depth = Figure.DepthOf(middle);
        if (depth == 1)
            return Headset.ToRoom(bounds.Centre with { Y = TopOver(bounds, thing.Body) });

        // What stands as high as the shoulder is taken from the front.
        var side = Vector3.Lerp(((Headset.State.Head.Position - middle) with { Y = 0 }).Direction(), Vector3.UnitY, depth).Direction();
        var reach = Vector3.Abs(Headset.ToWorld(middle + side) - bounds.Centre) / (bounds.Size / 2);
        return middle + side / Math.Max(reach.X, Math.Max(reach.Y, reach.Z));
    }

    static bool IsLarge(Bounds thing)
    {
        const float HANDFUL = 0.16f;
        return Math.Max(thing.Size.X, thing.Size.Z) >= HANDFUL;
    }

    /// <summary>Who wants a lamp by its socket comes down on its bulb.</summary>
    static float TopOver(Bounds part, Body? whole)
    {
        var top = part.Max.Y;
        if (whole?.Solid is not { } solid)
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
internal sealed class Eyesight
{
    const float POINT = 0.005f;               // metres: the middle of the view
    const float BESIDE = 0.03f;

    readonly Hit[] _hits = new Hit[8];
    readonly Collider[] _near = new Collider[24];

    /// <param name="view">The eyes, in the player's room.</param>
    /// <param name="held">Something in a hand: no place to put itself.</param>
    /// <param name="length">How far to look, in metres.</param>
    public Sight Look(Pose view, Collider? held, float length = 5)
    {
        var sight = Look(view, held, length, POINT, isForHands: false);
        if (held is not null || (sight.Thing is { } thing && IsForHands(thing)))
            return sight;

        // Who looks just past such a thing means it, not what is behind it.
        var distance = sight.Thing is null ? length : Vector3.Distance(view.Position, sight.Point);
        var beside = Look(view, held, distance, BESIDE, isForHands: true);
        return beside.Thing is null ? sight : beside;
    }

    /// <summary>How far a hand gets from here to there before it touches anything. All points are in the player's room.</summary>
    public Vector3 KeepClear(Vector3 from, Vector3 to, Collider? held)
    {
        const float AROUND_A_HAND = 0.1f;
        var (start, way) = (Headset.ToWorld(from), Headset.ToWorld(to) - Headset.ToWorld(from));
        var count = Space.SphereCastAll(start, AROUND_A_HAND, way, way.Length(), _hits, triggers: TriggerMode.Ignore);
        foreach (var hit in _hits.AsSpan(0, count))
        {
            if (!Headset.IsOwn(hit.Collider) && (held is null || !AreOne(hit.Collider, held)))
                return Vector3.Lerp(from, to, hit.Distance / way.Length());
        }

        return to;
    }

    /// <summary>Where a hand goes next on its way: straight there, or first over loose things that stand in between.</summary>
    /// <param name="from">The hand.</param>
    /// <param name="to">Where it wants to be.</param>
    /// <param name="goal">It may touch that, and what lies right beside it.</param>
    public Vector3 FindWay(Vector3 from, Vector3 to, Collider? goal = null)
    {
        const float AROUND_A_HAND = 0.075f;
        const float ABOVE = 0.1f;
        const float HIGHEST = 0.4f;
        const float BESIDE_IT = 0.05f;
        var (start, way) = (Headset.ToWorld(from), Headset.ToWorld(to) - Headset.ToWorld(from));
        var count = Space.SphereCastAll(start, AROUND_A_HAND, way, way.Length(), _hits, triggers: TriggerMode.Ignore);
        foreach (var hit in _hits.AsSpan(0, count))
        {
            var isAtGoal = goal is not null && (AreOne(hit.Collider, goal) || hit.Distance > way.Length() - BESIDE_IT);
            if (!IsLoose(hit.Collider) || Headset.IsOwn(hit.Collider) || isAtGoal)
                continue;

            var top = Headset.ToRoom(hit.Point with { Y = TopOf(hit.Collider) }).Y + ABOVE;
            // Nobody reaches over a tower.
            if (top > from.Y + HIGHEST)
                return to;

            return top > from.Y + 0.3f * ABOVE ? Vector3.Lerp(from, to, 0.2f) with { Y = top } : to with { Y = Math.Max(top, to.Y) };
        }

        return to;
    }

    static float TopOf(Collider thing)
    {
        var top = thing.Bounds.Max.Y;
        if (thing.Body?.Solid is not { } solid)
            return top;

        foreach (var part in solid.Colliders)
            top = Math.Max(top, part.Bounds.Max.Y);

        return top;
    }

    /// <summary>Whether a hand that goes this short way comes too near to something loose. From what it is near already it may go away.</summary>
    public bool WouldBump(Pose hand, Vector3 way)
    {
        const float AROUND_A_HAND = 0.11f;
        var middle = hand.ToOuter(new Vector3(0, 0, 0.025f));
        var (from, to) = (Headset.ToWorld(middle), Headset.ToWorld(middle + way));
        var count = Space.FindInSphere(to, AROUND_A_HAND, _near, triggers: TriggerMode.Ignore);
        foreach (var thing in _near.AsSpan(0, count))
        {
            if (IsLoose(thing) && !Headset.IsOwn(thing) && Vector3.Dot(thing.ClosestPoint(from) - from, to - from) > 0)
                return true;
        }

        return false;
    }

    /// <summary>The place itself, or the next one above it where a hand touches nothing.</summary>
    public Vector3 FindRoomAbove(Vector3 place)
    {
        const float AROUND_A_HAND = 0.1f;
        const float STEP = 0.04f;
        const int MOST_STEPS = 6;
        for (var i = 0; i < MOST_STEPS && Nearest(Headset.ToWorld(place), AROUND_A_HAND) is not null; i++)
            place.Y += STEP;

        return place;
    }

    /// <summary>The thing next to a point of the world. One that is in a hand comes before all others.</summary>
    public Collider? Nearest(Vector3 point, float radius)
    {
        Collider? nearest = null;
        var least = float.MaxValue;
        var count = Space.FindInSphere(point, radius, _near, triggers: TriggerMode.Ignore);
        foreach (var thing in _near.AsSpan(0, count))
        {
            // Some things hang on the hand from the moment that it has them.
            if (Headset.IsOwn(thing) && !IsInHand(thing))
                continue;

            var distance = Vector3.DistanceSquared(thing.ClosestPoint(point), point) - (IsInHand(thing) ? radius * radius : 0);
            if (distance < least)
                (nearest, least) = (thing, distance);
        }

        return nearest;
    }

    Sight Look(Pose view, Collider? held, float length, float radius, bool isForHands)
    {
        var eye = Headset.ToWorld(view.Position);
        var way = Headset.ToWorld(view.Position + view.Forward * length) - eye;
        var count = Space.SphereCastAll(eye, radius, way, way.Length(), _hits, triggers: TriggerMode.Ignore);
        foreach (var hit in _hits.AsSpan(0, count))
        {
            if (Headset.IsOwn(hit.Collider) || (held is not null && AreOne(hit.Collider, held)) || (isForHands && !IsForHands(hit.Collider)))
                continue;

            var point = Headset.ToRoom(hit.Point);
            return new Sight(hit.Collider, point, Headset.DirectionToRoom(hit.Normal));
        }

        return default;
    }

    /// <summary>A hand has something to do there. Walls and tables are in the way at most.</summary>
    public static bool IsForHands(Collider thing) => thing.Object.GetInParents<IHandled>()?.IsReady ?? IsLoose(thing);

    public static bool IsInHand(Collider thing) => thing.Object.GetInParents<IHandled>() is { IsInHand: true };

    /// <summary>Goes where a hand takes it, unlike a lever or a rail.</summary>
    public static bool IsLoose(Collider thing) => thing.Body is { IsKinematic: false };

    public static bool AreOne(Collider a, Collider b) => a == b || (a.Body is { } body && body == b.Body);
}
