/// <summary>An object that the player can pick up, identified by its <see cref="ItemData"/>: a key, a light bulb, a trophy.</summary>
internal class Item : VXObjectBase, ILoadable
{
    internal required ItemData _Data;

    /// <summary>Defaults to the interactive object on this object.</summary>
    internal VXPhysicsInteractiveObject? _InteractiveObject;

    AttachableItem? _AttachableItem;
    SurfaceTag[] _SurfaceTags = [];
    Renderer[] _Renderers = [];

    /// <summary>True while the item is reparented for an elevator move.</summary>
    bool _needsMoveCompleteCalled;

    public ItemData Data => _Data;

    public VXPhysicsInteractiveObject InteractiveObject =>
        _InteractiveObject ??= Object.Get<VXPhysicsInteractiveObject>()
            ?? throw new InvalidOperationException($"{Object.Name} is an item but has no VXPhysicsInteractiveObject");

    /// <summary>Null for an item that can't be attached anywhere.</summary>
    public AttachableItem? AttachableItem => _AttachableItem ??= Object.Get<AttachableItem>();

    public bool IsAttachable => AttachableItem is not null;

    /// <summary>True if the inventory holds an item with the same data, not necessarily this one.</summary>
    public bool IsInInventory => Inventory.Contains(_Data);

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

    /// <summary>The closest point on the combined bounds of the item's renderers.</summary>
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
        Hear(Elevator.OnMoveStart, OnElevatorMoveStart);
        Hear(Elevator.OnMoveComplete, OnElevatorMoveComplete);
    }

    /// <summary>An item that authors no hand pose gets one from its colliders, and the default grip.</summary>
    protected override void OnStart()
    {
        if (Object.Get<VXInteractiveObjectBase>() is not { HasHandPoseSettings: false })
            return;

        HandPoses.FromColliders(Object);
        if (Object.Get<ItemGrip>() is null)
            Object.Add(new ItemGrip());
    }

    protected override void OnDestroy() => ItemManager.Unregister(this);

    /// <summary>Parents a loose item in the cabin to the cabin for the duration of the move.</summary>
    protected virtual void OnElevatorMoveStart(FloorData? from, FloorData to)
    {
        // Kinematic and attached items already follow their parent, and a held one is carried by its hand.
        if (
            !InteractiveObject.HasRigidbody
            || InteractiveObject.Rigidbody.isKinematic
            || InteractiveObject.HasInteractor()
            || FindCabin() is not { } cabin
        )
            return;

        _needsMoveCompleteCalled = true;
        ToggleKinematic(true);
        Transform.SetParent(cabin);
    }

    protected virtual void OnElevatorMoveComplete(FloorData? from, FloorData to)
    {
        if (!_needsMoveCompleteCalled)
            return;

        _needsMoveCompleteCalled = false;
        // Leave the item alone if it has since been attached, been parented to a hand, or left the cabin.
        var isHeld = InteractiveObject.HasInteractor();
        var isParentedToHand = isHeld && !InteractiveObject.physicsOptions.collideWithStaticGeoWhileHeld;
        if (isParentedToHand || AttachableItem is { IsAttached: true } || (!isHeld && FindCabin() is null))
            return;

        Transform.SetParent(null);
        ToggleKinematic(false);
    }

    /// <summary>The cabin's transform if the item is inside it, otherwise null.</summary>
    Transform? FindCabin() =>
        ElevatorManager.ActiveElevator is { } elevator && elevator.IsInsideElevator(Transform.Position) ? elevator.Transform : null;
}
