/// <summary>
/// Picks the teleport point that the player means: the linked one nearest to the crosshair. One that reaches the distant object or piece of
/// furniture under the crosshair, or whose <see cref="TeleportLandmark"/> that is, counts as being there. Walls hide a point and furniture
/// doesn't, except that a look straight at the way out means it also through a wall. It depends on the head's pose alone, so recordings replay.
/// </summary>
internal sealed class TeleportTargeting
{
    /// <summary>Metres above a teleport point's floor at which its pin floats.</summary>
    public const float PIN_HEIGHT = 1.3f;

    // Degrees.
    const float MAX_ANGLE = 38; // so that nobody comes to a place at the edge of the picture, which they didn't look at
    const float MAX_ANGLE_AT_WORK = 22; // for a player who looks at something within reach
    const float HYSTERESIS = 0.5f; // in favour of the point that is already marked
    const float EXIT_PENALTY = 4; // against a level's exit: a slip must not cost a loading screen
    const float PIN_RADIUS = 2; // within it, a look is straight at a pin or mark, and means it whatever lies behind
    const float SUGGESTION_RADIUS = 12; // within it, only a look straight at another pin wins over a tutorial's arrow

    // Metres.
    const float REACH = 1.3f; // horizontally, from a teleport point
    const float PLACE_RADIUS = 1; // around a spot on furniture
    const float MAX_DISTANCE = 30;
    const float GAZE_RADIUS = 0.04f;
    const float CROSSHAIR_RADIUS = 0.004f; // for a coin, or a thing behind an edge: the wide gaze meets the table first
    const float MIN_WALL_HEIGHT = 2.4f; // scenery that ends lower is furniture
    const float PEEK = 0.4f; // a point counts as seen if a spot this far beside it is

    const int TICKS_PER_SIGHTING = 9; // for eyes that stay where they are: only a moving door changes what they see

    // What the crosshair touches, nearest first, and what stands between the eyes and a point.
    readonly RaycastHit[] _gazeHits = new RaycastHit[16],
        _wallHits = new RaycastHit[16];
    readonly Dictionary<int, Sighting> _sightings = []; // by the points' ids
    readonly uint _gazeMask = Layers.Mask(GameLayers.INTERACTABLE, GameLayers.NO_HAND_PUSH) | (1u << Layers.DEFAULT);

    /// <summary>The marked point, which may be blocked.</summary>
    public VXTeleportPoint? Point
    {
        get => field.Live();
        private set;
    }

    /// <summary>The position of the object under the crosshair, if <see cref="Point"/> was picked because it reaches that.</summary>
    public Vector3? Target { get; private set; }

    /// <summary>The target, or the spot on furniture or a landmark for which <see cref="Point"/> was picked.</summary>
    public Vector3? Sight { get; private set; }

    /// <summary>
    /// Where a point's pin floats: above its mark, or in an aim trigger that stands in a doorway and hides the mark. The way out, which shows
    /// through walls, has it in the doorway only for a player who sees that: in the cabin it would be on the bare wall beside the doors.
    /// </summary>
    public static Vector3 PinPosition(VXTeleportPoint point, Collider trigger) =>
        (point.IsWayOut && !Run.Get<DoorwaySight>().IsSeen(trigger) ? point.Transform.Position : trigger.Bounds.Centre) with
        {
            Y = point.Transform.Position.Y + PIN_HEIGHT,
        };

    public void Update(Transform eyes)
    {
        Point = FindNearestToView(eyes, out var angle);
        Target = null;
        Sight = null;
        var seen = Look(eyes, CROSSHAIR_RADIUS);
        if (Point is not null && angle < PIN_RADIUS)
        {
            // What lies beside the mark may be what the player goes for.
            if (FindDistantTarget(eyes, seen) is { } thing && HorizontalDistance(Point.Transform.Position, thing) < REACH)
                (Target, Sight) = (thing, thing);

            return;
        }

        if (angle > MAX_ANGLE_AT_WORK && IsAtHand(eyes, seen))
            Point = null;

        if (Point is not null && FindPlaceBeforeDoors(eyes, seen) is { } first)
        {
            Point = first;
            return;
        }

        var (aimedTarget, aimedPlace, cabin) = (FindDistantTarget(eyes, seen), FindDistantPlace(eyes, seen), FindCabin(eyes, seen));
        seen = Look(eyes, GAZE_RADIUS);
        if ((aimedTarget ?? FindDistantTarget(eyes, seen)) is { } target && FindPointThatReaches(target, eyes) is { } reaching)
        {
            Point = reaching;
            Target = target;
            Sight = target;
        }
        else if (cabin is not null)
            Point = cabin;
        else if (FindLandmark(eyes, seen) is { } landmark)
            (Point, Sight) = landmark;
        else if (aimedPlace is { } place && FindPointThatReaches(place, eyes, PLACE_RADIUS) is { } beside)
            (Point, Sight) = (beside, place);
    }

    ReadOnlySpan<RaycastHit> Look(Transform eyes, float radius)
    {
        var count = Space.SphereCastAll(eyes.Position, radius, eyes.Forward, MAX_DISTANCE, _gazeHits, _gazeMask, TriggerMode.Ignore);
        return _gazeHits.AsSpan(0, count);
    }

    static Vector3? FindDistantTarget(Transform eyes, ReadOnlySpan<RaycastHit> seen)
    {
        foreach (var hit in seen)
        {
            var handTarget = hit.Collider.Object.GetInParents<IHandTarget>();
            if (handTarget is { IsHeld: true })
                continue;

            var isForHands =
                handTarget is { IsInteractable: true } || hit.Collider.Object.GetInParents<ITouchZone>() is { HoldTerm: not null };
            return isForHands && HorizontalDistance(eyes.Position, hit.Point) > REACH ? hit.Point : null;
        }

        return null;
    }

    /// <summary>Whether the player looks at furniture, or at something on it, that a hand reaches from here.</summary>
    static bool IsAtHand(Transform eyes, ReadOnlySpan<RaycastHit> seen)
    {
        foreach (var hit in seen)
        {
            if (hit.Collider.Object.GetInParents<IHandTarget>() is not { IsHeld: true })
                return IsOnFurniture(hit) && HorizontalDistance(eyes.Position, hit.Point) <= REACH;
        }

        return false;
    }

    /// <summary>Whether a look met neither a wall nor the floor.</summary>
    static bool IsOnFurniture(in RaycastHit hit)
    {
        const float MIN_HEIGHT = 0.3f; // metres
        var floorHeight = VXCameraRig.instance.Transform.Position.Y;
        return hit.Point.Y > floorHeight + MIN_HEIGHT && hit.Collider.Bounds.Max.Y < floorHeight + MIN_WALL_HEIGHT;
    }

    /// <summary>
    /// The spot on a piece of furniture or on somebody that the player looks at. A look at a wall means only its direction, and one at the
    /// floor is weighed by <see cref="AngleFromView"/>.
    /// </summary>
    static Vector3? FindDistantPlace(Transform eyes, ReadOnlySpan<RaycastHit> seen)
    {
        foreach (var hit in seen)
        {
            if (hit.Collider.Object.GetInParents<IHandTarget>() is { IsHeld: true })
                continue;

            return IsOnFurniture(hit) && HorizontalDistance(eyes.Position, hit.Point) > REACH ? hit.Point : null;
        }

        return null;
    }

    /// <summary>
    /// The elevator's point, if the first thing under the crosshair is in the cabin or its doorway: from the side, the place before the doors
    /// is nearer to the view's centre.
    /// </summary>
    VXTeleportPoint? FindCabin(Transform eyes, ReadOnlySpan<RaycastHit> seen)
    {
        const float SILL = 0.25f; // metres before the doorway
        if (ElevatorManager.ActiveElevator is not { TeleportPoint: { AimTrigger: { } doorway } cabin } elevator)
            return null;

        foreach (var hit in seen)
        {
            if (hit.Collider.Object.GetInParents<IHandTarget>() is { IsHeld: true })
                continue;

            var isInCabin =
                hit.Collider.Transform.IsSelfOrDescendantOf(elevator.Transform) || doorway.Bounds.Expanded(SILL).Contains(hit.Point);
            return isInCabin && CanBeMarked(cabin, doorway, eyes) ? cabin : null;
        }

        return null;
    }

    /// <summary>
    /// The place before the elevator's doors, if the player stands in the cabin and looks at its walls or panels. They say nothing of where on
    /// the floor the player wants to go.
    /// </summary>
    VXTeleportPoint? FindPlaceBeforeDoors(Transform eyes, ReadOnlySpan<RaycastHit> seen)
    {
        if (
            ElevatorManager.ActiveElevator is not { TeleportPoint: { } cabin } elevator
            || VXTeleportManager.GetCurrentPoint() != cabin
            || !IsOfCabin(seen)
        )
            return null;

        var (first, nearest) = (default(VXTeleportPoint), float.PositiveInfinity);
        var points = VXTeleportManager.Points;
        for (var i = 0; i < points.Count; i++)
        {
            var distance = HorizontalDistance(points[i].Transform.Position, cabin.Transform.Position);
            if (points[i] != cabin && distance < nearest && points[i].AimTrigger is { } trigger && CanBeMarked(points[i], trigger, eyes))
                (first, nearest) = (points[i], distance);
        }

        return first;

        bool IsOfCabin(ReadOnlySpan<RaycastHit> hits)
        {
            foreach (var hit in hits)
            {
                if (hit.Collider.Object.GetInParents<IHandTarget>() is not { IsHeld: true })
                    return hit.Collider.Transform.IsSelfOrDescendantOf(elevator.Transform);
            }

            return false;
        }
    }

    /// <summary>The seen spot of a landmark, and its point. Looks through what lies on the landmark, or stands before it.</summary>
    (VXTeleportPoint Point, Vector3 Spot)? FindLandmark(Transform eyes, ReadOnlySpan<RaycastHit> seen)
    {
        foreach (var hit in seen)
        {
            if (
                hit.Collider.Object.GetInParents<TeleportLandmark>() is not { } landmark
                || (landmark.SeenFrom is { } place && VXTeleportManager.GetCurrentPoint()?.Data != place)
            )
                continue;

            var point = VXTeleportManager.GetPoint(landmark.Point);
            return point?.AimTrigger is { } trigger && CanBeMarked(point, trigger, eyes) ? (point, hit.Point) : null;
        }

        return null;
    }

    VXTeleportPoint? FindPointThatReaches(Vector3 target, Transform eyes, float reach = REACH)
    {
        var (best, bestDistance) = (default(VXTeleportPoint), reach);
        var points = VXTeleportManager.Points;
        for (var i = 0; i < points.Count; i++)
        {
            var distance = HorizontalDistance(points[i].Transform.Position, target);
            if (
                distance < bestDistance
                && points[i] is not LevelEntryTeleportPoint
                && points[i].AimTrigger is { } trigger
                && CanBeMarked(points[i], trigger, eyes)
            )
                (best, bestDistance) = (points[i], distance);
        }

        return best;
    }

    /// <param name="eyes">The player's.</param>
    /// <param name="bestAngle">Degrees from the crosshair to the point.</param>
    VXTeleportPoint? FindNearestToView(Transform eyes, out float bestAngle)
    {
        VXTeleportPoint? best = null;
        bestAngle = MAX_ANGLE;
        var points = VXTeleportManager.Points;
        for (var i = 0; i < points.Count; i++)
        {
            if (points[i].AimTrigger is not { } trigger)
                continue;

            var angle = AngleFromView(points[i], trigger, eyes);
            var isSeenThroughWalls = points[i].IsWayOut && angle < PIN_RADIUS;
            if (points[i].IsSuggested && angle < SUGGESTION_RADIUS)
                angle = Math.Min(angle, PIN_RADIUS / 2);

            angle += (points[i] is LevelEntryTeleportPoint ? EXIT_PENALTY : 0) - (points[i] == Point ? HYSTERESIS : 0);
            if (angle < bestAngle && (isSeenThroughWalls || CanBeMarked(points[i], trigger, eyes)))
                (best, bestAngle) = (points[i], angle);
        }

        return best;
    }

    /// <summary>Degrees from the crosshair to the point's pin or to its mark on the floor, whichever is nearer.</summary>
    static float AngleFromView(VXTeleportPoint point, Collider trigger, Transform eyes)
    {
        return Math.Min(AngleTo(PinPosition(point, trigger)), AngleTo(point.Transform.Position));

        float AngleTo(Vector3 position) => Vectors.Angle(position - eyes.Position, eyes.Forward);
    }

    bool CanBeMarked(VXTeleportPoint point, Collider trigger, Transform eyes)
    {
        if (!VXTeleportPointInteractiveObject.IsFacing(eyes, point))
            return false;

        if (!_sightings.TryGetValue(point.Id, out var last) || last.Eyes != eyes.Position || Time.Tick - last.Tick >= TICKS_PER_SIGHTING)
            _sightings[point.Id] = last = new Sighting(eyes.Position, Time.Tick, IsInSight(point, trigger, eyes.Position));

        return last.IsInSight;
    }

    /// <summary>Whether no wall stands between the eyes and the point.</summary>
    bool IsInSight(VXTeleportPoint point, Collider trigger, Vector3 eyes)
    {
        var (bounds, floorHeight) = (trigger.Bounds, point.Transform.Position.Y);
        var offset = bounds.Centre with { Y = floorHeight + Headset.STANDING_HEIGHT } - eyes;
        var aside = PEEK * Vector3.Cross(Vector3.UnitY, offset).Normalized();
        // The line of sight ends where it enters the trigger.
        var length = offset.Length() - Math.Min(bounds.Size.X, bounds.Size.Z) / 2;
        return length < MAX_DISTANCE && (!HitsWall(offset) || !HitsWall(offset + aside) || !HitsWall(offset - aside));

        bool HitsWall(Vector3 direction)
        {
            var count =
                length > 0
                    ? Space.SphereCastAll(eyes, GAZE_RADIUS, direction, length, _wallHits, 1u << Layers.DEFAULT, TriggerMode.Ignore)
                    : 0;
            foreach (var hit in _wallHits.AsSpan(0, count))
            {
                if (hit.Collider.Bounds.Max.Y > floorHeight + MIN_WALL_HEIGHT)
                    return true;
            }

            return false;
        }
    }

    static float HorizontalDistance(Vector3 a, Vector3 b) => ((a - b) with { Y = 0 }).Length();

    readonly record struct Sighting(Vector3 Eyes, long Tick, bool IsInSight);

    /// <summary>Whether the elevator's doorway can be seen from where the player stands. Looked for once at each teleport point.</summary>
    public sealed class DoorwaySight
    {
        const float HEIGHT = 2; // metres: above most furniture, and below the doorway's arch
        const float DOOR_GAP = 0.9f; // metres from the doorway: its doors may still be shut, and it lies deep in its wall

        // No reference, which would keep a left scene.
        int _placeId;
        bool _isSeen;

        public bool IsSeen(Collider doorway)
        {
            if (VXTeleportManager.GetCurrentPoint() is not { } here || here.Id == _placeId)
                return _isSeen;

            _placeId = here.Id;
            var start = here.Transform.Position + HEIGHT * Vector3.UnitY;
            var way = doorway.Bounds.Centre with { Y = start.Y } - start;
            var length = Math.Max(0, way.Length() - DOOR_GAP);
            return _isSeen = !Space.Raycast(start, way.Normalized(), length, out _, 1u << Layers.DEFAULT, TriggerMode.Ignore);
        }
    }
}
