using Vorlix;
using Vorlix.InteractionSystem;

/// <summary>A thing that the player can take and that the game knows by its kind: a key, a light bulb, a trophy.</summary>
internal class Item : VXObjectBase, ILoadable
{
    internal required ItemData _Data;

    /// <summary>The one on the same object, if not set.</summary>
    internal VXPhysicsInteractiveObject? _InteractiveObject;

    AttachableItem? _AttachableItem;
    SurfaceTag[] _SurfaceTags = [];
    Renderer[] _Renderers = [];

    /// <summary>It is on its way with the elevator.</summary>
    bool _needsMoveCompleteCalled;

    public ItemData Data => _Data;

    public VXPhysicsInteractiveObject InteractiveObject => _InteractiveObject ??= Object.Get<VXPhysicsInteractiveObject>()
        ?? throw new InvalidOperationException($"{Object.Name} is an item but has no VXPhysicsInteractiveObject");

    /// <summary>Null for an item that fits nowhere.</summary>
    public AttachableItem? AttachableItem => _AttachableItem ??= Object.Get<AttachableItem>();

    public bool IsAttachable => AttachableItem is not null;

    /// <summary>The player has one of this kind in his pocket, this or another.</summary>
    public bool IsInInventory { get; private set; }

    public virtual bool IsSavable { get; set; }

    public virtual bool LoadedFromSave { get; set; }

    public bool HasSurfaceType(SurfaceTag.Type type)
    {
        foreach (var tag in _SurfaceTags)
        {
            if (tag.IsType(type))
                return true;
        }

        return false;
    }

    /// <summary>Of the box around all that is seen of it.</summary>
    public Vector3 GetClosestPointOnBounds(Vector3 point)
    {
        var bounds = Bounds.EMPTY;
        foreach (var renderer in _Renderers)
            bounds = bounds.Including(renderer.Bounds);

        return bounds.IsEmpty ? Transform.Position : bounds.ClosestPoint(point);
    }

    public virtual void ToggleKinematic(bool kinematic) => InteractiveObject.SetKinematic(kinematic, applyChachedVelocities: true);

    protected override void OnRegister() => ItemManager.Register(this);

    protected override void OnCreate()
    {
        _SurfaceTags = [.. Object.GetAllInChildren<SurfaceTag>()];
        _Renderers = Object.Get<VXLODObject>() is { } lod ? [.. lod.HighDetail.Renderers] : [.. Object.GetAllInChildren<Renderer>()];
    }

    protected override void OnEnable()
    {
        Elevator.OnMoveStart += OnElevatorMoveStart;
        Elevator.OnMoveComplete += OnElevatorMoveComplete;
        Inventory.OnItemAdded.AddCallback(OnItemAddedToInventory);
        Inventory.OnItemRemoved.AddCallback(OnItemRemovedFromInventory);
    }

    protected override void OnDisable()
    {
        Elevator.OnMoveStart -= OnElevatorMoveStart;
        Elevator.OnMoveComplete -= OnElevatorMoveComplete;
        Inventory.OnItemAdded.RemoveCallback(OnItemAddedToInventory);
        Inventory.OnItemRemoved.RemoveCallback(OnItemRemovedFromInventory);
    }

    protected override void OnDestroy() => ItemManager.Unregister(this);

    /// <summary>What lies loose in the cabin goes along with it, and what a hand holds there with the hand.</summary>
    protected virtual void OnElevatorMoveStart(FloorData? from, FloorData to)
    {
        // One that hangs on a hand or sits on a seat goes where that goes.
        if (!InteractiveObject.HasRigidbody || InteractiveObject.Rigidbody.isKinematic || FindCabin() is not { } cabin)
            return;

        _needsMoveCompleteCalled = true;
        ToggleKinematic(true);
        Transform.SetParent(InteractiveObject.GetInteractor()?.Transform ?? cabin);
    }

    protected virtual void OnElevatorMoveComplete(FloorData? from, FloorData to)
    {
        if (!_needsMoveCompleteCalled)
            return;

        _needsMoveCompleteCalled = false;
        // One that has come to a seat or to hang on a hand meanwhile stays there, and one that got out of the cabin stays where it is.
        var isHeld = InteractiveObject.HasInteractor();
        var isParentedToHand = isHeld && !InteractiveObject.physicsOptions.collideWithStaticGeoWhileHeld;
        if (isParentedToHand || AttachableItem is { IsAttached: true } || (!isHeld && FindCabin() is null))
            return;

        Transform.SetParent(null);
        ToggleKinematic(false);
    }

    void OnItemAddedToInventory(Item item) => IsInInventory |= item.Data == _Data;

    void OnItemRemovedFromInventory(Item item) => IsInInventory &= item.Data != _Data;

    /// <summary>The elevator's, if the item is inside.</summary>
    Transform? FindCabin() => ElevatorManager.ActiveElevator is { } elevator && elevator.IsInsideElevator(Transform.Position) ? elevator.Transform : null;
}
