/// <summary>Saves where an item is: on an attach point, in the elevator or on a floor.</summary>
internal sealed class SavableAttachable : SavableBase<AttachableSaveData>
{
    /// <summary>Defaults to the attachable item on this object.</summary>
    internal AttachableItem? _AttachableItem;

    /// <summary>Where an item that was left loose on a floor is restored.</summary>
    internal LoadBehavior _loadBehaviorWhenNotAttached;

    /// <summary>Saves only whether the item is in the pack. From anywhere else it returns to its starting point.</summary>
    internal bool _savesOnlyPack;

    public enum Location
    {
        None = 0,
        Elevator = 1,
        Floor = 2,
    }

    public enum LoadBehavior
    {
        LastPosition = 0,
        InitialPosition = 1,
        ReturnToElevator = 2,
        StartingAttachPoint = 3,
    }

    protected override ILoadable Target => Item;

    AttachableItem Item => _AttachableItem ??= RequireComponent<AttachableItem>();

    public override void Save()
    {
        var point = Item.IsAttached && (!_savesOnlyPack || Item.AttachPoint is InventorySlotPoint) ? Item.AttachPoint : null;
        var savesAttachment = point is { CanAttachedObjectsSaveAttachState: true, VXID: not null };
        SaveData.isAttached = savesAttachment;
        SaveData.attachPoint = savesAttachment ? point!.VXID!.Data.ID : "";
        // An attach point that isn't saved must not leave the item unselectable after a load.
        SaveData.isSelectable =
            point is { CanAttachedObjectsSaveAttachState: false } || (_savesOnlyPack && point is null) || Item.CanBeSelected;
        SaveLocation();
        base.Save();
    }

    public override void ApplyLoadedData()
    {
        if (!SaveData.isAttached || !TryAttach())
        {
            if (_savesOnlyPack)
                Item.TryAttachToStartingPoint();
            else
                RestoreLocation();
        }

        // A seat that gives its item away can't hold one that nobody can take: it was saved while something went on with it.
        var isGivenAway = Item.CurrentAttachSettings is { } settings && Item.IsRemovable(settings);
        Item.InteractiveObject.SetStartingSelectability(SaveData.isSelectable || isGivenAway);
    }

    void SaveLocation()
    {
        var position = FindRestingPlace();
        (SaveData.lastLocation, SaveData.currentFloor) = (Location.None, "");
        if (ElevatorManager.ActiveElevator is { } elevator && elevator.IsInsideElevator(position))
        {
            SaveData.lastLocation = Location.Elevator;
            position -= elevator.Transform.Position;
        }
        else if (FloorManager.GetContainingFloor(position) is { VXInstanceID: { } id } floor)
        {
            (SaveData.lastLocation, SaveData.currentFloor) = (Location.Floor, id.Data.ID);
            position -= floor.Transform.Position;
        }

        (SaveData.position, SaveData.rotation) = (position, Transform.Rotation);
    }

    /// <summary>
    /// A thing in hand may have just been taken out of something that shuts behind it. It is saved where lost things come back to the player,
    /// and that of the left hand above the other one.
    /// </summary>
    Vector3 FindRestingPlace()
    {
        if (Item.InteractiveObject.GetInteractor() is not VXInteractorHand hand || VXTeleportManager.GetCurrentPoint() is not { } point)
            return Transform.Position;

        var place = Item.Item.InteractiveObject.FindRetrievalPosition(point);
        if (hand.controller == VXInput.Controller.LHandController && AvatarHands.On(isRight: true)?.Held?.Get<Item>() is { } other)
        {
            var half = other.InteractiveObject.GetColliderBounds(recalculateFirst: true).Size.Y / 2;
            place.Y += half + Math.Max(half, VXTeleportPoint.RETRIEVAL_LIFT);
        }

        return place;
    }

    bool TryAttach()
    {
        if (VXInstanceIDManager.GetObject(SaveData.attachPoint) is not { } pointId)
        {
            Log.Warning($"The attach point {SaveData.attachPoint} isn't registered with the VXID Manager yet.", Object);
            return false;
        }

        if (pointId.Object.GetInChildren<ItemAttachPoint>(includeInactive: true) is not { CanAttachedObjectsSaveAttachState: true } point)
            return false;

        Item.StartAttached(point);
        return true;
    }

    void RestoreLocation()
    {
        if (SaveData.lastLocation == Location.Floor && _loadBehaviorWhenNotAttached == LoadBehavior.StartingAttachPoint)
        {
            Item.TryAttachToStartingPoint();
            return;
        }

        // With no pose to restore, the item stays where the scene placed it.
        if (FindRestorePose() is not { } pose)
            return;

        Transform.SetPose(pose.Position, pose.Rotation);
        Transform.MarkTeleport();
    }

    Pose? FindRestorePose()
    {
        var elevator = ElevatorManager.ActiveElevator;
        if (SaveData.lastLocation == Location.Elevator)
            return elevator is null ? null : FindSavedPose(elevator.Transform, elevator.IsInsideElevator);

        if (SaveData.lastLocation == Location.None || _loadBehaviorWhenNotAttached == LoadBehavior.ReturnToElevator)
            return elevator is null ? null : new Pose(elevator.Transform.Position + Vector3.UnitY, Quaternion.Identity);

        return
            _loadBehaviorWhenNotAttached == LoadBehavior.LastPosition
            && VXInstanceIDManager.GetObject(SaveData.currentFloor)?.Object.Get<Floor>() is { } floor
            ? FindSavedPose(floor.Transform, floor.Contains)
            : null;
    }

    /// <summary>Null if the pose is outside of the place that it was saved in, where the player could never reach it.</summary>
    Pose? FindSavedPose(Transform place, Func<Vector3, bool> contains)
    {
        var position = place.Position + SaveData.position;
        if (contains(position))
            return new Pose(position, SaveData.rotation);

        Log.Warning($"The saved position {SaveData.position} is outside of {place.Object.Name}, and is left out", Object);
        return null;
    }
}
