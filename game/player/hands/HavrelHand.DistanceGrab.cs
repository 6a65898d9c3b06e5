using Vorlix;
using Vorlix.InteractionSystem;

// The distance grab: the hand's tracked node is pinned to a tracker, which flies out to the hovered object and back.
internal sealed partial class HavrelHand
{
    // Share of the remaining distance that the tracker covers, per second.
    const float LAUNCH_RATE = 15, APPROACH_RATE = 5, RETURN_RATE = 12;

    /// <summary>Metres by which the palm is pushed into a far button.</summary>
    const float PUSH_DEPTH = 0.025f;

    /// <summary>Seconds in which the last stretch of the way back is closed, so that the hand doesn't jump.</summary>
    const float LANDING_TIME = 0.07f;

    /// <summary>The running launch, push or return.</summary>
    Routine? _flight;

    bool _isNodePinned;

    public Transform DistanceGrabTransform { get; private set; } = null!;

    /// <summary>True while a distance grab has the hand away from its controller.</summary>
    public bool IsFlying => _isNodePinned;

    VXTrackingNodeBase? Node => VXTracking.GetNode(attachParams.nodeToAttachWith);

    bool IsHoveringTouchObject => _hoveringTouchObject && GetHoveredInteractiveObject() is VXTouchInteractiveObject;

    void Fly(IEnumerator routine)
    {
        StopRoutine(_flight);
        _flight = StartRoutine(routine);
    }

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
        tracker.LocalPosition = node.Transform.LocalPosition;
        node.TogglePositionOverride(true, tracker);

        var target = collider.ClosestPoint(interactionCenter.Position) + tracker.Position - PalmLocation.Position;
        if (IsHoveringTouchObject && VXInteractorManager.instance.UsingDistancePush())
        {
            node.PauseRotationTracking(true);
            target += GetWorldPalmDirection() * PUSH_DEPTH;
        }

        while (!HasSelectedInteractiveObject() && Vector3.DistanceSquared(tracker.Position, target) is var sqrDistance && sqrDistance > GetSqrInteractionRadius())
        {
            MoveTracker(target, sqrDistance > 2 * GetSqrInteractionRadius() ? LAUNCH_RATE : APPROACH_RATE);
            yield return null;
        }

        if (!HasSelectedInteractiveObject())
        {
            yield return null;
            GrabAtDestination();
            yield return null;
            yield return null;
        }

        Fly(IsHoveringTouchObject ? WaitForHoverEnd(target) : ReturnHand());
    }

    void GrabAtDestination()
    {
        if (GetHoveredInteractiveObject() is { } hovered && VXInput.GetButton(selectButton, controller))
            OnSelect(hovered);
        else
            Log.Info("Reached destination, but object was no longer hovered!", this);
    }

    /// <summary>Keeps pressing a far button. The launch alone ends one interaction radius short of it.</summary>
    IEnumerator WaitForHoverEnd(Vector3 target)
    {
        while (IsHoveringTouchObject)
        {
            MoveTracker(target, LAUNCH_RATE);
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
                tracker.LocalPosition = Vector3.Lerp(tracker.LocalPosition, node.GetRawTrackedPosition(), Math.Min(1, Time.UnscaledDelta * RETURN_RATE));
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

    void MoveTracker(Vector3 target, float rate) =>
        DistanceGrabTransform.Position = Vector3.Lerp(DistanceGrabTransform.Position, target, Math.Min(1, Time.UnscaledDelta * rate));

    void EndFlight()
    {
        if (_isNodePinned && Node is { } node)
        {
            node.TogglePositionOverride(false);
            node.PauseRotationTracking(false);
        }

        StopRoutine(_flight);
        (_flight, _distanceGrabbing, _isNodePinned) = (null, false, false);
    }
}
