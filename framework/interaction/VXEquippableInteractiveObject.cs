/*
 * Holds an item by a chosen grip instead of by wherever the hand touched it. Selection picks the
 * nearest grip for that hand, then either anchors the item, leaving the velocity deltas to pull
 * the grip to the hand, or parents it and tweens it into place. The chosen grip is kept until
 * deselection and also decides when distance makes the hand drop the item. A hand without grips
 * gets the base behaviour throughout.
 */
namespace Vorlix.InteractionSystem;

/// <summary>An item with fixed grips, such as a tool with a handle. When grabbed, its nearest equip point snaps to the hand.</summary>
internal class VXEquippableInteractiveObject : VXPhysicsInteractiveObject
{
    const float SNAP_DURATION = 0.1f;

    /// <summary>Grip poses, which are aligned with the hand's interaction centre.</summary>
    internal Transform[] leftEquipPoints = [],
        rightEquipPoints = [];

    // Cached so that a grab allocates no delegates.
    readonly Action _onSnapStart,
        _onSnapComplete;

    /// <summary>
    /// Null unless the item is held by a grip; null sends the velocity and drop overrides back to
    /// the base class.
    /// </summary>
    Transform? _closestInteractionPoint;

    public VXEquippableInteractiveObject()
    {
        _onSnapStart = () => SetTravellingToHand(true);
        _onSnapComplete = () => SetTravellingToHand(false);
    }

    protected bool HasEquipPointsForInteractor(VXInteractorBase interactor) =>
        interactor.controller switch
        {
            VXInput.Controller.RHandController => rightEquipPoints.Length > 0,
            VXInput.Controller.LHandController => leftEquipPoints.Length > 0,
            _ => false,
        };

    protected override void SetInteractionType() => InteractionType = Type.Equippable;

    protected override void OnHandDeselect(VXInteractorBase interactor)
    {
        base.OnHandDeselect(interactor);
        _closestInteractionPoint = null;
    }

    protected override void ObjectSelectionBehavior(VXInteractorBase interactor)
    {
        if (!HasEquipPointsForInteractor(interactor))
        {
            base.ObjectSelectionBehavior(interactor);
            return;
        }

        _closestInteractionPoint = GetClosestInteractionPoint(interactor);
        if (physicsOptions.collideWithStaticGeoWhileHeld)
        {
            AnchorToHand(interactor);
            return;
        }

        // The tweens run in local space, so the hand must be the parent before the hand-space pose
        // applies. Both last equally long, so one can mark the start of the travel and the other
        // its end.
        ParentToHand(interactor);
        var pose = GetLocalPoseInHand(interactor, _closestInteractionPoint);
        Tween.LocalRotation(Transform, pose.Rotation, SNAP_DURATION).OnStart(_onSnapStart);
        Tween.LocalPosition(Transform, pose.Position, SNAP_DURATION).OnComplete(_onSnapComplete);
    }

    protected override void CalculateVelocityDeltas(out Quaternion rotDelta, out Vector3 posDelta)
    {
        base.CalculateVelocityDeltas(out rotDelta, out posDelta);
        if (_closestInteractionPoint is not { } grip)
            return;

        // A grip is set only during a hold, hence the non-null interactor. These deltas replace
        // the base ones and carry the grip, not the item's origin, onto the centre.
        var centre = GetInteractor()!.interactionCenter;
        rotDelta = centre.Rotation * Quaternion.Conjugate(grip.Rotation);
        posDelta = centre.Position - grip.Position;
    }

    protected override bool CheckForDrop()
    {
        if (_closestInteractionPoint is not { } grip || GetInteractor() is not { } interactor)
            return base.CheckForDrop();

        var distance = Vector3.Distance(interactor.interactionCenter.Position, grip.Position);
        // A drop distance of zero or less turns this drop off. With 0.3, a grip 0.3 away stays
        // held and one 0.31 away is dropped.
        if (interactor.dropDistance <= 0 || distance <= interactor.dropDistance)
            return false;

        Log.Info(FormattableString.Invariant($"Dropped because of distance: {distance}"), this);
        DroppedBecauseOfDistance();
        return true;
    }

    Transform GetClosestInteractionPoint(VXInteractorBase interactor)
    {
        // The caller has checked that this hand has grips, so the first element exists. It is also
        // the result if every grip is destroyed.
        var points = interactor.controller == VXInput.Controller.LHandController ? leftEquipPoints : rightEquipPoints;
        var (closest, minDistance) = (points[0], float.PositiveInfinity);
        foreach (var point in points)
        {
            var distance = Vector3.DistanceSquared(point.Position, interactor.Transform.Position);
            if (distance < minDistance && !point.Object.IsDestroyed)
                (closest, minDistance) = (point, distance);
        }

        return closest;
    }

    /// <summary>The item's pose in hand space that aligns the grip with the interaction centre, at any nesting depth and scale.</summary>
    Pose GetLocalPoseInHand(VXInteractorBase interactor, Transform grip)
    {
        var (hand, centre) = (interactor.Transform, interactor.interactionCenter);
        var rotationDelta = centre.Rotation * Quaternion.Conjugate(grip.Rotation);
        // Turns the offset from grip to item along with the grip. Without rotation, an item at 0
        // with its grip at 0.1 and the centre at 1 goes to 0.9, which puts the grip at 1.
        var position = centre.Position + Vector3.Transform(Transform.Position - grip.Position, rotationDelta);
        return new Pose(
            hand.PointToLocal(position),
            Quaternion.Normalize(Quaternion.Conjugate(hand.Rotation) * rotationDelta * Transform.Rotation)
        );
    }
}
