// The distance grab: the hand's tracked node is pinned to a tracker, which flies out to the hovered object and back.
internal sealed partial class HavrelHand
{
    // Share of the remaining distance that the tracker covers, per second.
    const float LAUNCH_RATE = 15,
        APPROACH_RATE = 5,
        RETURN_RATE = 12;

    /// <summary>Metres by which the palm is pushed into a far button.</summary>
    const float PUSH_DEPTH = 0.025f;

    /// <summary>Seconds in which the last stretch of the way back is closed, so that the hand doesn't jump.</summary>
    const float LANDING_TIME = 0.07f;

    /// <summary>Degrees from the view direction within which a real player's slack hand hovers far objects.</summary>
    const float RESTING_GAZE_ANGLE = 4;

    /// <summary>The running launch, push or return.</summary>
    Routine? _flight;

    bool _isNodePinned;
    float _usualDropDistance;

    public Transform DistanceGrabTransform { get; private set; } = null!;

    /// <summary>True while a distance grab has the hand away from its controller.</summary>
    public bool IsFlying => _isNodePinned;

    VXTrackingNodeBase? Node => VXTracking.GetNode(attachParams.nodeToAttachWith);

    bool IsHoveringTouchObject => _hoveringTouchObject && GetHoveredInteractiveObject() is VXTouchInteractiveObject;

    /// <summary>Of several far objects, the one that the palm points at wins, and not its neighbour on the near side.</summary>
    public override void EvaluateForHover(VXInteractiveObjectBase obj, Collider hoveredCollider, Vector3 closestPointOnCollider)
    {
        // On its way back the hand would press the same button again.
        if (obj is VXTouchInteractiveObject && IsFlying)
            return;

        if (!_distanceHover)
        {
            base.EvaluateForHover(obj, hoveredCollider, closestPointOnCollider);
            return;
        }

        if (obj.HasInteractor() || (obj is VXTouchInteractiveObject && !VXInteractorManager.instance.UsingDistancePush()))
            return;

        // A slack hand points at things by chance, and must not light up any but the one that the player looks at.
        if (IsSlack && !IsMeant(obj, hoveredCollider))
            return;

        var (origin, direction) = _distanceRay;
        var onRay = origin + Vectors.Project(hoveredCollider.Bounds.Centre - origin, direction);
        var miss = hoveredCollider == _distanceHit.Collider ? -1 : Vector3.DistanceSquared(hoveredCollider.ClosestPoint(onRay), onRay);
        if (miss < _distToPotentialHoveredObject)
        {
            _potentialHoveredInteractiveObject = obj;
            _potentialHoveredCollider = hoveredCollider;
            _distToPotentialHoveredObject = miss;
        }
    }

    /// <summary>A button is pressed once for each hover, so one that stays hovered from afar has to be hovered anew.</summary>
    protected override void FindNearestInteractiveObject()
    {
        var (wasFar, hovered) = (_distanceHover, GetHoveredInteractiveObject());
        base.FindNearestInteractiveObject();
        if (_distanceHover && !wasFar && hovered is VXTouchInteractiveObject && hovered == GetHoveredInteractiveObject())
            hovered.OnHoverExit(null, this);
    }

    static bool IsMeant(VXInteractiveObjectBase obj, Collider collider) =>
        Headset.IsAtDesk ? obj.IsAimedAt : GazeAngleTo(collider) <= RESTING_GAZE_ANGLE;

    /// <summary>Degrees between the player's look and the nearest part of a collider.</summary>
    static float GazeAngleTo(Collider collider)
    {
        var head = VXCameraRig.instance.GetCenter();
        var onGaze = head.Position + Vectors.Project(collider.Bounds.Centre - head.Position, head.Forward);
        return Vectors.Angle(collider.ClosestPoint(onGaze) - head.Position, head.Forward);
    }

    void Fly(IEnumerator routine) => Restart(ref _flight, routine);

    IEnumerator LaunchHand()
    {
        yield return null;
        if (Node is not { } node || GetHoveredCollider() is not { } collider)
        {
            Fly(ReturnHand());
            yield break;
        }

        var tracker = DistanceGrabTransform;
        (_distanceGrabbing, _isNodePinned) = (true, true);
        // The hand flies back faster than an item can follow.
        if (dropDistance > 0)
        {
            _usualDropDistance = dropDistance;
            dropDistance = 0;
        }

        tracker.LocalPosition = node.Transform.LocalPosition;
        node.TogglePositionOverride(true, tracker);

        // The nearest edge of a wide button may be too far from its middle to press it.
        var from = GetHoveredInteractiveObject() is VXTouchInteractiveObject button
            ? Vectors.Towards(button._TouchOverrideLocation.Position, interactionCenter.Position, button._distanceToActivate)
            : interactionCenter.Position;
        var target = collider.ClosestPoint(from) + tracker.Position - PalmLocation.Position;
        if (IsHoveringTouchObject && VXInteractorManager.instance.UsingDistancePush())
        {
            node.PauseRotationTracking(true);
            target += GetWorldPalmDirection() * PUSH_DEPTH;
        }

        // Kept in the tracking volume, the goal comes along when the player is moved in mid-flight.
        var volume = VXCameraRig.instance.GetTrackingVolume();
        var goal = volume.PointToLocal(target);
        while (
            !HasSelectedInteractiveObject()
            && Vector3.DistanceSquared(tracker.Position, volume.PointToWorld(goal)) is var sqrDistance
            && sqrDistance > GetSqrInteractionRadius()
        )
        {
            MoveTracker(goal, sqrDistance > 2 * GetSqrInteractionRadius() ? LAUNCH_RATE : APPROACH_RATE);
            yield return null;
        }

        if (!HasSelectedInteractiveObject())
        {
            yield return null;
            GrabAtDestination();
            yield return null;
            yield return null;
        }

        Fly(IsHoveringTouchObject ? WaitForHoverEnd(goal) : ReturnHand());
    }

    void GrabAtDestination()
    {
        if (GetHoveredInteractiveObject() is { } hovered && VXInput.GetButton(selectButton, controller))
            OnSelect(hovered);
        else
            Log.Info("Reached destination, but object was no longer hovered!", this);
    }

    /// <summary>Keeps pressing a far button. The launch alone ends one interaction radius short of it.</summary>
    IEnumerator WaitForHoverEnd(Vector3 goal)
    {
        while (IsHoveringTouchObject)
        {
            MoveTracker(goal, LAUNCH_RATE);
            yield return null;
        }

        Fly(ReturnHand());
    }

    IEnumerator ReturnHand()
    {
        _distanceGrabbing = false;
        if (_isNodePinned && Node is { } node)
        {
            var tracker = DistanceGrabTransform;
            node.PauseRotationTracking(false);
            while (Vector3.DistanceSquared(tracker.LocalPosition, node.GetRawTrackedPosition()) >= GetSqrInteractionRadius())
            {
                tracker.LocalPosition = Vector3.Lerp(
                    tracker.LocalPosition,
                    node.GetRawTrackedPosition(),
                    Math.Min(1, Time.UnscaledDelta * RETURN_RATE)
                );
                yield return null;
            }

            var offset = tracker.LocalPosition - node.GetRawTrackedPosition();
            for (var left = LANDING_TIME - Time.UnscaledDelta; left > 0; left -= Time.UnscaledDelta)
            {
                tracker.LocalPosition = node.GetRawTrackedPosition() + offset * (left / LANDING_TIME);
                yield return null;
            }
        }

        EndFlight();
    }

    /// <param name="goal">In the tracking volume.</param>
    void MoveTracker(Vector3 goal, float rate) =>
        DistanceGrabTransform.LocalPosition = Vector3.Lerp(
            DistanceGrabTransform.LocalPosition,
            goal,
            Math.Min(1, Time.UnscaledDelta * rate)
        );

    void EndFlight()
    {
        if (_isNodePinned && Node is { } node)
        {
            node.TogglePositionOverride(false);
            node.PauseRotationTracking(false);
            dropDistance = _usualDropDistance;
        }

        StopRoutine(_flight);
        _flight = null;
        _distanceGrabbing = false;
        _isNodePinned = false;
    }
}
