namespace Vorlix.InteractionSystem;

/// <summary>A thing with a right way to hold it, such as a tool by its handle: taken, it turns its nearest grip into the hand.</summary>
internal class VXEquippableInteractiveObject : VXPhysicsInteractiveObject
{
    const float SECONDS_TO_HAND = 0.1f;

    /// <summary>Where the middle of the hand comes to lie, and how it is turned there.</summary>
    internal Transform[] leftEquipPoints = [], rightEquipPoints = [];

    Transform? _closestInteractionPoint;

    protected bool HasEquipPointsForInteractor(VXInteractorBase interactor) => interactor.controller switch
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
            AnchorTo(interactor);
            return;
        }

        HangOn(interactor);
        var centre = interactor.interactionCenter;
        var turn = centre.LocalRotation * Quaternion.Conjugate(_closestInteractionPoint.LocalRotation);
        Tween.LocalRotation(Transform, turn, SECONDS_TO_HAND).OnStart(() => SetTravellingToHand(true));
        Tween.LocalPosition(Transform, centre.LocalPosition - Vector3.Transform(_closestInteractionPoint.LocalPosition, turn), SECONDS_TO_HAND)
            .OnComplete(() => SetTravellingToHand(false));
    }

    protected override void CalculateVelocityDeltas(out Quaternion rotDelta, out Vector3 posDelta)
    {
        base.CalculateVelocityDeltas(out rotDelta, out posDelta);
        if (_closestInteractionPoint is not { } grip)
            return;

        var centre = GetInteractor()!.interactionCenter;
        rotDelta = centre.Rotation * Quaternion.Conjugate(grip.Rotation);
        posDelta = centre.Position - grip.Position;
    }

    protected override bool CheckForDrop()
    {
        if (_closestInteractionPoint is not { } grip || GetInteractor() is not { } interactor)
            return base.CheckForDrop();

        var distance = Vector3.Distance(interactor.interactionCenter.Position, grip.Position);
        if (interactor.dropDistance <= 0 || distance <= interactor.dropDistance)
            return false;

        Log.Info(FormattableString.Invariant($"Dropped because of distance: {distance}"), this);
        DroppedBecauseOfDistance();
        return true;
    }

    Transform GetClosestInteractionPoint(VXInteractorBase interactor)
    {
        var points = interactor.controller == VXInput.Controller.LHandController ? leftEquipPoints : rightEquipPoints;
        return points.MinBy(point => Vector3.DistanceSquared(point.Position, interactor.Transform.Position))!;
    }
}
