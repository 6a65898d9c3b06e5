/// <summary>A dispenser that keeps one pooled item on its attach point, and offers the next a moment after that is taken.</summary>
internal class ItemSpawner : StateMachine
{
    /// <summary>Should have <c>_mustBeActivated</c> set, so that nothing attaches while the next item is on its way.</summary>
    internal required ItemAttachPoint _AttachPoint;

    /// <summary>Its root needs an <see cref="AttachableItem"/> that fits the point.</summary>
    internal required Template _itemTemplate;

    /// <summary>Plays forward from its reverse pose with each new item.</summary>
    internal TriggeredObjectBase? _DispenserTriggeredObject;

    internal float _itemSpawnDelay = 1; // seconds

    protected bool _itemAvailable;

    // Set on a dispenser that can be carried.
    VXInteractiveObjectBase? _InteractiveObject;
    bool _initialized;

    public virtual void SpawnItem()
    {
        if (_itemAvailable)
            return;

        // In the first level of a run, the pool is created a tick after the scene has started.
        if (PoolManager.Instance is not { } pool)
        {
            CallLater(SpawnItem, 0);
            return;
        }

        _DispenserTriggeredObject?.GoToState(TriggeredObjectBase.State.Reverse);
        _AttachPoint.Activate();
        var location = _AttachPoint.AttachLocation;
        if (pool.Spawn(_itemTemplate, location.Position, location.Rotation).Get<AttachableItem>() is not { } item)
        {
            Log.Error($"Can't offer {_itemTemplate.Name}: it has no AttachableItem", this);
            return;
        }

        // A reused item may still be in the cooldown of its last detach.
        item.SetCanAttachTrue();
        item.ForceAttach(_AttachPoint);
        _DispenserTriggeredObject?.PlayForward();
    }

    protected virtual void SetItemAvailable(bool isAvailable) => _itemAvailable = isAvailable;

    protected override void SetType() => StateMachineType = Type.Item;

    protected override void OnCreate()
    {
        base.OnCreate();
        _InteractiveObject = Object.Get<VXInteractiveObjectBase>();
    }

    protected override void OnEnable()
    {
        Hear(_AttachPoint.OnItemAttached, OnItemAttached);
        Hear(_AttachPoint.OnItemDetached, OnItemDetached);
        if (_initialized)
            SpawnItem();
    }

    protected override void OnStart()
    {
        base.OnStart();
        _initialized = true;
        SpawnItem();
    }

    protected override void OnDisable()
    {
        // An item spawned now would go unnoticed, and enabling would add a second one.
        CancelCalls(SpawnItem);
    }

    void OnItemAttached(AttachableItem item)
    {
        _InteractiveObject?.AddChildInteractiveObject(item.InteractiveObject);
        SetItemAvailable(true);
    }

    void OnItemDetached(AttachableItem item)
    {
        _AttachPoint.Deactivate();
        SetItemAvailable(false);
        _InteractiveObject?.RemoveChildInteractiveObject(item.InteractiveObject);
        CallLater(SpawnItem, _itemSpawnDelay);
    }
}
