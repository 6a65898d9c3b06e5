namespace Engine;

/// <summary>
/// What the crosshair is on in this tick, with aim assist. It looks through the player's own body and what the hands carry.
/// </summary>
internal sealed class Gaze(EmulatedBody body)
{
    const float RANGE = 12; // metres
    const float ASSIST_RANGE = 3;
    const float RAY_RADIUS = 0.004f;

    // Degrees by which the crosshair may miss.
    const float TARGET_ASSIST = 2.8f;
    const float SEAT_ASSIST = 3.5f,
        OWNER_ASSIST = 60;

    // Degrees by which the player looks beside a handle that the wheel moves, and by which they leave it to the wheel no longer.
    const float LOOKING_AWAY_AT_WHEEL = 2.5f,
        LEAVING_WHEEL = 15;

    const float LEAVING = 0.1f; // metres by which the player leaves a handle

    readonly RaycastHit[] _hits = new RaycastHit[24];
    readonly Collider[] _candidates = new Collider[96];
    Scene? _scene;

    // The handle that last turned the head, where the player looked when they took it, and how far they have turned by themselves since.
    SceneObject? _watchedHandle;
    (Vector3 Eye, Vector3 Direction) _viewAtGrip;
    Vector2 _lookedAside;
    bool _isLookingBack;

    // The handle that the wheel has moved, where the player stood then, and how far they have turned away from it since.
    Collider? _wheeledHandle;
    Vector3 _eyeAtWheel;
    Vector2 _turnedFromWheel;

    /// <summary>The surface under the crosshair.</summary>
    public GazeHit Surface { get; private set; }

    /// <summary>
    /// What the player means: an interactable under or narrowly beside the crosshair, else a button that the surface stands for, a touch
    /// zone, what sits in a small vessel or a small fixed thing, one of two handles that the crosshair is between, else the surface.
    /// </summary>
    public GazeHit Target { get; private set; }

    /// <summary>
    /// What the wheel moves: the handle that the player means, or else the one that it has last moved, until the player has turned away.
    /// </summary>
    public GazeHit? WheelHandle => Target.IsHandle ? Target : FindWheeledHandle(LEAVING_WHEEL);

    /// <summary>The player has turned away from the handle that the wheel moves.</summary>
    public bool HasLeftWheel => _turnedFromWheel.Length() > LEAVING_WHEEL;

    (Vector3 Eye, Vector3 Direction) ViewInWorld
    {
        get
        {
            var eye = Headset.ToWorld(body.View.Position);
            return (eye, Headset.ToWorld(body.View.Position + body.View.Forward) - eye);
        }
    }

    public void Update()
    {
        // A collider that stayed in a query's buffer would keep its whole scene in memory.
        if (_scene != Scenes.Active)
        {
            _scene = Scenes.Active;
            _watchedHandle = null;
            _wheeledHandle = null;
            _isLookingBack = false;
            Array.Clear(_hits);
            Array.Clear(_candidates);
            body.Queries.ClearBuffers();
        }

        var view = body.View;
        Surface = Cast(view.Position, view.Forward, RANGE);
        var nearMiss = FindNearMiss(view);
        var seen = nearMiss is { IsInteractable: true } interactable ? interactable : Surface;
        if (HasLeftWheel || Vector3.Distance(ViewInWorld.Eye, _eyeAtWheel) > LEAVING)
            _wheeledHandle = null;
        else if (_wheeledHandle is not null && seen.Collider == _wheeledHandle)
            _turnedFromWheel = Vector2.Zero;

        Target =
            _isLookingBack && _watchedHandle.Live() is { } handle && GazeHit.On(handle) is { IsInteractable: true } watched ? watched
            : seen.IsInteractable ? seen
            : FindWheeledHandle(LOOKING_AWAY_AT_WHEEL)
                ?? FindShownButton(view)
                ?? FindTouchZone(view)
                ?? FindContent(Surface)
                ?? FindContent(nearMiss)
                ?? FindPairedHandle(view)
                ?? nearMiss
                ?? Surface;
    }

    /// <summary>
    /// Has the wheel stay with a handle until the player turns away. The handle also stays the target once it has moved out from under the
    /// crosshair, until the player looks beside it or at something else for hands.
    /// </summary>
    public void KeepForWheel(Collider handle)
    {
        if (handle != _wheeledHandle)
            _turnedFromWheel = Vector2.Zero;

        (_wheeledHandle, _eyeAtWheel) = (handle, ViewInWorld.Eye);
    }

    /// <param name="turn">Degrees by which the player has turned the head in this tick.</param>
    public void CountTurn(Vector2 turn) => _turnedFromWheel += turn;

    /// <summary>Turns the head to what a handle moves.</summary>
    public void Watch(HandleView view, float seconds)
    {
        var subject = Headset.ToRoom(view.Subject.Position);
        (_lookedAside, _isLookingBack) = (Vector2.Zero, false);
        if (_watchedHandle != view.Object)
        {
            // A turn to what is seen anyway would only take the crosshair off the handle, which matters unless it is pulled in one sweep.
            _watchedHandle = body.Sees(subject) && !view.AbsorbsOvershoot ? null : view.Object;
            if (_watchedHandle is null)
                return;

            _viewAtGrip = ViewInWorld;
        }

        body.KeepInView(subject, seconds);
    }

    /// <summary>The view stays where it is, and isn't turned back to a handle any more.</summary>
    public void CancelLookBack() => (_watchedHandle, _isLookingBack) = (null, false);

    /// <summary>
    /// Once a handle that has turned the head is let go, turns it back, so that nobody has to search for the handle. Until then the handle
    /// stays the target. Players who have looked elsewhere meanwhile are left alone.
    /// </summary>
    /// <param name="turn">Degrees by which the player has turned the head in this tick.</param>
    /// <param name="isHandleHeld">Any handle.</param>
    /// <param name="isWheelInUse">The player turns the handle notch by notch, and watches what that does.</param>
    public void LookBack(Vector2 turn, bool isHandleHeld, bool isWheelInUse, float seconds)
    {
        const float RATE = 8; // per second
        // Degrees. At a handle's stop the rest of a pull turns the head, while the wheel leaves the mouse for looking.
        const float LOOKING_AWAY = 15,
            ALMOST_BACK = 0.5f;
        if (_watchedHandle is null)
            return;

        _lookedAside += turn;
        var angles = body.AnglesTo(Headset.DirectionToRoom(_viewAtGrip.Direction));
        var isOver =
            _lookedAside.Length() > (isWheelInUse ? LOOKING_AWAY_AT_WHEEL : LOOKING_AWAY)
            || Vector3.Distance(ViewInWorld.Eye, _viewAtGrip.Eye) > LEAVING;
        _isLookingBack = !isOver && !isHandleHeld && angles.Length() > ALMOST_BACK;
        if (isOver || !(isHandleHeld || _isLookingBack))
            _watchedHandle = null;
        else if (_isLookingBack && !isWheelInUse)
            body.Turn(angles.X * Math.Min(1, RATE * seconds), angles.Y * Math.Min(1, RATE * seconds));
    }

    /// <summary>
    /// The seat under the crosshair that takes the thing, or one within a hand's breadth: who sets a battery down there means its socket.
    /// </summary>
    /// <param name="thing">The thing.</param>
    /// <param name="arm">Must reach the seat. Null for any seat near enough to be meant.</param>
    /// <param name="surroundings">Metres from the seat within which a surface under the crosshair means it, too.</param>
    public ISeat? FindSeat(SceneObject thing, Arm? arm, float surroundings = 0)
    {
        // A seat may lie a little inside its machine, but not behind a wall.
        const float MAX_DEPTH = 0.3f;
        const float HAND_BREADTH = 0.09f;
        const float FAR_SEAT_RANGE = 4; // metres
        var view = body.View;
        var (best, smallestMiss) = ((ISeat?)null, float.PositiveInfinity);
        foreach (var seat in Seats.All)
        {
            var bounds = seat.Trigger.Bounds;
            var centre = Headset.ToRoom(bounds.Centre);
            var distance = Vector3.Distance(view.Position, centre);
            var isNear = arm is null ? distance < FAR_SEAT_RANGE : body.CanReach(arm, centre);
            if (!isNear || SpatialQueries.MovesWithPlayer(seat.Trigger) || !seat.Accepts(thing))
                continue;

            var miss =
                Vectors.Angle(view.Forward, centre - view.Position) - float.RadiansToDegrees(MathF.Atan2(bounds.Size.Y / 2, distance));
            var assist = Math.Max(SEAT_ASSIST, float.RadiansToDegrees(MathF.Atan2(HAND_BREADTH, distance)));
            var isMeant =
                seat.IsMeantBy(Surface.Collider)
                || Vector3.Distance(Headset.ToRoom(seat.Trigger.ClosestPoint(Headset.ToWorld(Surface.Point))), Surface.Point)
                    < surroundings;
            if (
                miss < Math.Min(smallestMiss, isMeant ? OWNER_ASSIST : assist)
                && (isMeant || distance < Vector3.Distance(view.Position, Surface.Point) + MAX_DEPTH)
            )
                (best, smallestMiss) = (seat, miss);
        }

        return best;
    }

    /// <summary>Whether the player looks at a seat from which this thing would fall.</summary>
    public bool IsAtSeatForOthers(SceneObject thing)
    {
        const float RADIUS = 0.12f; // metres around the seat
        var view = body.View;
        foreach (var seat in Seats.All)
        {
            if (!seat.IsForFittingOnly || seat.Fits(thing))
                continue;

            var way = Headset.ToRoom(seat.Place) - view.Position;
            var isUnderCrosshair =
                way.Length() < Vector3.Distance(view.Position, Surface.Point) + RADIUS
                && Vectors.Angle(view.Forward, way) < float.RadiansToDegrees(MathF.Atan2(RADIUS, way.Length()));
            if (isUnderCrosshair || seat.IsMeantBy(Surface.Collider))
                return true;
        }

        return false;
    }

    /// <summary>The button that the crosshair is on or right beside, on a thing that a hand holds out.</summary>
    public GazeHit? FindCarriedButton()
    {
        const float ASSIST = 0.06f; // metres
        var (start, end) = (Headset.ToWorld(body.View.Position), Headset.ToWorld(body.View.Position + body.View.Forward));
        var count = Space.SphereCastAll(start, RAY_RADIUS, end - start, Vector3.Distance(start, end), _hits, triggers: TriggerMode.Ignore);
        var first = Array.FindIndex(_hits, 0, count, static hit => !Headset.IsOnPlayer(hit.Collider));
        if (first < 0 || !SpatialQueries.IsCarried(_hits[first].Collider))
            return null;

        count = Space.FindInSphere(_hits[first].Point, ASSIST, _candidates, triggers: TriggerMode.Ignore);
        foreach (var part in _candidates.AsSpan(0, count))
        {
            var button = new GazeHit(part, Headset.ToRoom(part.Bounds.Centre), Headset.DirectionToRoom(_hits[first].Normal));
            if (button.IsButton && SpatialQueries.IsCarried(part))
                return button;
        }

        return null;
    }

    /// <summary>Where a throw should land, in room space: in the vessel under the crosshair, or else on what the player means.</summary>
    public Vector3 FindThrowPoint()
    {
        const float MARGIN = 0.05f; // metres beyond the surface
        var view = body.View;
        var length = Vector3.Distance(view.Position, Surface.Point) + MARGIN;
        var (start, end) = (Headset.ToWorld(view.Position), Headset.ToWorld(view.Position + length * view.Forward));
        var count = Space.SphereCastAll(start, RAY_RADIUS, end - start, Vector3.Distance(start, end), _hits, triggers: TriggerMode.Include);
        foreach (var hit in _hits.AsSpan(0, count))
        {
            if (hit.Collider.Object.GetInParents<IThrowTarget>() is { } vessel)
                return Headset.ToRoom(vessel.Mouth);
        }

        return Target.Point;
    }

    GazeHit Cast(Vector3 from, Vector3 direction, float distance)
    {
        var (start, end) = (Headset.ToWorld(from), Headset.ToWorld(from + direction * distance));
        var count = Space.SphereCastAll(start, RAY_RADIUS, end - start, Vector3.Distance(start, end), _hits, triggers: TriggerMode.Ignore);
        foreach (var hit in _hits.AsSpan(0, count))
        {
            if (!SpatialQueries.MovesWithPlayer(hit.Collider))
                return new GazeHit(hit.Collider, Headset.ToRoom(hit.Point), Headset.DirectionToRoom(hit.Normal));
        }

        return new GazeHit(null, from + direction * distance, -direction);
    }

    /// <param name="maxTurn">Degrees that the player may have turned away from the handle.</param>
    GazeHit? FindWheeledHandle(float maxTurn)
    {
        if (_wheeledHandle.Live() is not { Object.ActiveInHierarchy: true } collider || _turnedFromWheel.Length() > maxTurn)
            return null;

        var handle = new GazeHit(collider, Headset.ToRoom(collider.Bounds.Centre), Vector3.UnitY);
        return handle.IsInteractable ? handle : null;
    }

    /// <summary>The button whose <see cref="ButtonView"/> is under the crosshair.</summary>
    GazeHit? FindShownButton(Pose view)
    {
        if (Surface.Collider?.Object.GetInParents<ButtonView>() is not { } shown)
            return null;

        var hit = Cast(view.Position, (Headset.ToRoom(shown.Button.Position) - view.Position).Normalized(), ASSIST_RANGE);
        return hit.IsButton ? hit : null;
    }

    /// <summary>A handle of the <see cref="HandlePair"/> that the player looks between: no farther from the middle than the handles are.</summary>
    GazeHit? FindPairedHandle(Pose view)
    {
        foreach (var pair in EnabledComponents<HandlePair>.All)
        {
            var left = Headset.ToRoom(pair.HandleFor(isRight: false).Transform.Position) - view.Position;
            var right = Headset.ToRoom(pair.HandleFor(isRight: true).Transform.Position) - view.Position;
            var middle = (left + right) / 2;
            if (Vectors.Angle(view.Forward, middle) > Vectors.Angle(left, middle))
                continue;

            var hit = Cast(view.Position, (GazeHit.On(pair.Object).Point - view.Position).Normalized(), ASSIST_RANGE);
            if (hit.IsInteractable && hit.Owner == pair.Object)
                return hit;
        }

        return null;
    }

    /// <summary>
    /// The thing that sits in a small vessel or on a small stand: a bag means what can be taken out of it, however little of that shows.
    /// </summary>
    static GazeHit? FindContent(GazeHit? seen)
    {
        // Metres across.
        const float MAX_VESSEL_SIZE = 0.25f,
            MAX_STAND_SIZE = 0.35f;
        if (
            seen is not { Collider: { Transform.Parent: { } vessel, Bounds: var bounds }, Point: var point }
            || bounds.Size.Length() > MAX_STAND_SIZE
        )
            return null;

        var isVessel = bounds.Size.Length() <= MAX_VESSEL_SIZE;

        foreach (var seat in Seats.All)
        {
            if (
                seat.Occupant is { } thing
                && seat.Trigger.Transform.IsSelfOrDescendantOf(vessel)
                && GazeHit.On(thing) is { IsInteractable: true } content
                && Vector3.Distance(content.Point, point) < MAX_VESSEL_SIZE
                && (isVessel || bounds.Contains(seat.Place with { Y = bounds.Centre.Y }))
            )
                return content;
        }

        return null;
    }

    /// <summary>
    /// The touch zone under the crosshair. One that names what a hand does there may also be missed narrowly: it lies on top of a book that
    /// is to be shut, and the player looks at the cover.
    /// </summary>
    GazeHit? FindTouchZone(Pose view)
    {
        const float NAMED_RADIUS = 0.05f, // metres
            NAMED_MARGIN = 0.1f; // metres beyond the surface
        return Find(RAY_RADIUS, margin: 0, isNamed: false) ?? Find(NAMED_RADIUS, NAMED_MARGIN, isNamed: true);

        GazeHit? Find(float radius, float margin, bool isNamed)
        {
            var length = Math.Min(ASSIST_RANGE, Vector3.Distance(view.Position, Surface.Point) + margin);
            var (start, end) = (Headset.ToWorld(view.Position), Headset.ToWorld(view.Position + length * view.Forward));
            var count = Space.SphereCastAll(start, radius, end - start, Vector3.Distance(start, end), _hits, triggers: TriggerMode.Include);
            foreach (var hit in _hits.AsSpan(0, count))
            {
                if (hit.Collider.Object.GetInParents<ITouchZone>() is { } zone && (!isNamed || zone.HoldTerm is not null))
                    return new GazeHit(hit.Collider, Headset.ToRoom(hit.Point), Headset.DirectionToRoom(hit.Normal));
            }

            return null;
        }
    }

    GazeHit? FindNearMiss(Pose view)
    {
        const float MARGIN = 0.15f; // metres beyond the surface
        var length = Math.Min(ASSIST_RANGE, Vector3.Distance(view.Position, Surface.Point) + MARGIN);
        var (eye, end) = (Headset.ToWorld(view.Position), Headset.ToWorld(view.Position + view.Forward * length));
        var direction = (end - eye).Normalized();
        var count = Space.FindInCapsule(
            eye,
            end,
            Vector3.Distance(eye, end) * float.DegreesToRadians(TARGET_ASSIST),
            _candidates,
            triggers: TriggerMode.Ignore
        );
        var (best, bestScore) = ((GazeHit?)null, float.MaxValue);
        foreach (var collider in _candidates.AsSpan(0, count))
        {
            var isInteractable = SpatialQueries.IsInteractable(collider);
            if (!StandsOut(collider, isInteractable) || SpatialQueries.MovesWithPlayer(collider))
                continue;

            // Projecting back and forth between the ray and the collider closes in on their nearest points.
            var point = collider.Bounds.Centre;
            for (var i = 0; i < 3; i++)
                point = collider.ClosestPoint(eye + Vectors.Project(point - eye, direction));

            var miss = Vectors.Angle(direction, point - eye);
            var score = isInteractable ? miss : miss + TARGET_ASSIST;
            if (miss < TARGET_ASSIST && score < bestScore && Sight(view, collider, point) is { } hit)
                (best, bestScore) = (hit, score);
        }

        return best;
    }

    /// <summary>Whether a collider beside the crosshair is more likely meant than the surface under it.</summary>
    bool StandsOut(Collider collider, bool isInteractable)
    {
        const float MAX_THING_SIZE = 0.4f; // metres across
        const float MIN_BACKGROUND_SIZE = 1; // metres across
        if (Surface is { IsInteractable: true, Collider: { } under })
            return isInteractable
                && IsSlender(collider)
                && !IsSlender(under)
                && new GazeHit(collider, default, default).Owner != Surface.Owner;

        return isInteractable
            || (collider.Bounds.Size.Length() < MAX_THING_SIZE && !(Surface.Collider?.Bounds.Size.Length() < MIN_BACKGROUND_SIZE));
    }

    /// <summary>Too thin to be hit reliably, like a match.</summary>
    static bool IsSlender(Collider collider)
    {
        const float MAX_WIDTH = 0.02f; // metres
        return collider is BoxCollider { Size: var size }
            && (size.X < MAX_WIDTH ? 1 : 0) + (size.Y < MAX_WIDTH ? 1 : 0) + (size.Z < MAX_WIDTH ? 1 : 0) >= 2;
    }

    /// <summary>The hit on the collider a little inside its outline, or null if something hides it there.</summary>
    GazeHit? Sight(Pose view, Collider collider, Vector3 outlinePoint)
    {
        const float INSET = 0.012f; // metres
        var offset = Headset.ToRoom(Vectors.Towards(outlinePoint, collider.Bounds.Centre, INSET)) - view.Position;
        var hit = Cast(view.Position, offset.Normalized(), offset.Length() + INSET);
        return hit.IsInteractable || hit.Collider == collider ? hit : null;
    }
}
