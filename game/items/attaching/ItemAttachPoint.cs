/// <summary>
/// An attach point for items: a lock, a socket, a hook. An <see cref="AttachableItem"/> that enters its trigger decides for itself
/// whether it fits.
/// </summary>
internal class ItemAttachPoint : AttachAction, ISeat
{
    const string DEFAULT_LAYER_NAME = "Default";
    const string NO_GRAB_LAYER_NAME = GameLayers.NO_GRAB;

    internal required AttachPointData _Data;

    /// <summary>
    /// The counter over which a character's hand serves, or the door that a lock keeps shut. With a fitting item, a click on it means this point.
    /// </summary>
    internal SceneObject? _Front;

    /// <summary>A socket or a cup, from which whatever doesn't fit would fall out of reach. It stays in the hand.</summary>
    internal bool _isForFittingOnly;

    /// <summary>What marks the point for the eye, if things sit out of sight in it.</summary>
    internal Transform? _Mark;

    /// <summary>Distinguishes attach points that share a data asset.</summary>
    internal int _uniqueID;

    /// <summary>Filters which of an object's colliders count as being inside the trigger.</summary>
    internal uint _CollidingLayerMask = Layers.ALL;

    /// <inheritdoc cref="_CollidingLayerMask"/>
    internal TriggerMode _queryTriggers = TriggerMode.Ignore;

    internal readonly Delegates _Delegates = new();

    readonly List<AttachableItem> _pendingItems = [];
    readonly List<AttachableItem> _attachedItems = [];

    // An object counts as inside until its last collider has left.
    readonly List<(SceneObject Thing, Collider Part)> _collidersInTrigger = new(32);
    bool _canAttachWithTrigger;
    bool _hasPendingItems;

    public VXCallback<AttachableItem> OnItemAttached { get; } = new();
    public VXCallback<AttachableItem> OnItemDetached { get; } = new();

    /// <summary>Raised when an item finishes its reaction here and is attached permanently.</summary>
    public VXCallback<AttachableItem> OnFinalItemAttached { get; } = new();

    /// <summary>Raised when an item finishes its reaction here and is not attached permanently.</summary>
    public VXCallback<AttachableItem> OnItemReactionComplete { get; } = new();

    /// <summary>Reports whether a matching item is being held inside the trigger.</summary>
    public VXCallback<bool> OnHasPendingItemsUpdated { get; } = new();

    /// <summary>Raised when an object's last collider leaves the trigger, unless the point is full.</summary>
    public VXCallback<ItemAttachPoint, SceneObject> OnItemLeaveTrigger { get; } = new();

    public AttachPointData Data => _Data;

    public int UniqueID => _uniqueID;

    /// <summary>In the order they were attached.</summary>
    public IReadOnlyList<AttachableItem> AttachedItems => _attachedItems;

    /// <summary>The first attached item, or null.</summary>
    public AttachableItem? AttachedItem => _attachedItems.Count > 0 ? _attachedItems[0] : null;

    Collider ISeat.Trigger => GetAttachTrigger;

    Vector3 ISeat.Place => (_Mark ?? AttachLocation).Position;

    bool ISeat.IsForFittingOnly => _isForFittingOnly;

    SceneObject? ISeat.Occupant => AttachedItem?.Object;

    public bool Fits(SceneObject thing) =>
        thing.Get<AttachableItem>()?.ItemAttachData.GetAttachSettingsForPoint(_Data) is { IsNull: false };

    bool ISeat.Accepts(SceneObject thing) =>
        HasRoom && _canAttachWithTrigger && (!_mustBeActivated || IsActivated()) && Fits(thing) && thing.Get<AttachableItem>()!.CanAttach;

    bool ISeat.IsMeantBy(Collider? surface) =>
        surface is not null
        && (
            (_Front is { } front && surface.Transform.IsSelfOrDescendantOf(front.Transform))
            || (surface.Object.GetInParents<CharacterBase>() is { } owner && owner == Object.GetInParents<CharacterBase>())
        );

    bool ISeat.IsOffered(SceneObject thing) => thing.Get<AttachableItem>() is { } item && _pendingItems.Contains(item);

    public override void AttachObject(AttachableProperty obj)
    {
        base.AttachObject(obj);
        if (obj is AttachableItem item)
            AttachItem(item);
    }

    public override void DetachObject(AttachableProperty obj)
    {
        base.DetachObject(obj);
        if (obj is AttachableItem item)
            DetachItem(item);
    }

    /// <summary>Retries an object that entered the trigger while it couldn't attach. Otherwise only trigger entry is detected.</summary>
    public void RetryAttach(SceneObject target)
    {
        if (IsActive && _canAttachWithTrigger && HasRoom && IsInTrigger(target))
            TriggerAction(target, null);
    }

    public void AddPendingItem(AttachableItem item)
    {
        if (!_pendingItems.Contains(item))
            _pendingItems.Add(item);

        UpdateHasPendingItems();
    }

    public void RemovePendingItem(AttachableItem item)
    {
        _pendingItems.Remove(item);
        UpdateHasPendingItems();
    }

    public void SetCanAttachWithTrigger(bool canAttach) => _canAttachWithTrigger = canAttach;

    /// <summary>Called by an attached item when its reaction ends.</summary>
    public virtual void OnAttachReactionComplete(AttachableItem item, AttachSettings settings)
    {
        if (!IsActive)
            return;

        if (!settings.IsFinalAttachPoint)
        {
            OnItemReactionComplete.Run(item);
            return;
        }

        OnFinalItemAttached.Run(item);
        _Delegates.OnFinalItemAttached?.Invoke();
    }

    protected override void OnRegister()
    {
        AttachPointManager.Register(this);
        // Before an item that the point is on remembers the layers of its colliders, to which they return after the pack.
        if (Object.Layer == Layers.Find(DEFAULT_LAYER_NAME))
            Object.Layer = Layers.Define(NO_GRAB_LAYER_NAME);
    }

    protected override void OnStart() => StartRoutine(EnableTriggerAfterDelay());

    protected override void OnEnable()
    {
        base.OnEnable();
        Seats.All.Add(this);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        Seats.All.Remove(this);
        DropPendingItems();
        _canAttachWithTrigger = true;
    }

    protected override void OnDestroy() => AttachPointManager.Unregister(this);

    protected override void OnTriggerEnter(CollisionPair touch)
    {
        if (touch.Own != GetAttachTrigger || touch.Body is not { } body)
            return;

        // Only an object's first collider counts as entering, or an item being pulled off would reattach through its next one.
        var isNew = !IsInTrigger(body.Object);
        if (PassesFilter(touch.Other))
            _collidersInTrigger.Add((body.Object, touch.Other));

        if (isNew && _canAttachWithTrigger)
            base.OnTriggerEnter(touch);
    }

    protected override void OnTriggerExit(CollisionPair touch)
    {
        if (touch.Own != GetAttachTrigger || touch.Body is not { } body)
            return;

        _collidersInTrigger.Remove((body.Object, touch.Other));
        if (HasRoom && !IsInTrigger(body.Object))
            OnItemLeaveTrigger.Run(this, body.Object);
    }

    protected override void SendActionEvents(ActionPayload payload, SceneObject? target, Contact? contact)
    {
        if (target is not null && ItemManager.IsItem(target))
            base.SendActionEvents(payload, target, contact);
    }

    void AttachItem(AttachableItem item)
    {
        if (_attachedItems.Contains(item))
            return;

        _attachedItems.Add(item);
        OnItemAttached.Run(item);
        // A listener detached the item again, and the detach channel has already been raised.
        if (!_attachedItems.Contains(item))
            return;

        _Delegates.OnItemAttached?.Invoke();
        if (!HasRoom)
            DropPendingItems();
    }

    void DetachItem(AttachableItem item)
    {
        if (!_attachedItems.Remove(item))
            return;

        OnItemDetached.Run(item);
        _Delegates.OnItemDetached?.Invoke();
        // The other hand may already be holding the next item inside the trigger.
        for (var i = 0; i < _collidersInTrigger.Count; i++)
        {
            var target = _collidersInTrigger[i].Thing;
            if (target != item.Object && ItemManager.IsItem(target, out var heldItem) && heldItem.InteractiveObject.HasInteractor())
                RetryAttach(target);
        }
    }

    bool PassesFilter(Collider collider) =>
        _CollidingLayerMask.Contains(collider.Object.Layer) && (_queryTriggers == TriggerMode.Include || !collider.IsTrigger);

    bool IsInTrigger(SceneObject target)
    {
        foreach (var (owner, _) in _collidersInTrigger)
        {
            if (owner == target)
                return true;
        }

        return false;
    }

    /// <summary>Waits two frames, so that items that overlap the trigger at scene start don't attach.</summary>
    IEnumerator EnableTriggerAfterDelay()
    {
        yield return null;
        yield return null;
        _canAttachWithTrigger = true;
    }

    /// <summary>Removes this point from the candidates of all items held inside its trigger.</summary>
    void DropPendingItems()
    {
        while (_pendingItems.Count > 0)
            _pendingItems[^1].RemoveNearbyAttachPoint(this);
    }

    void UpdateHasPendingItems()
    {
        var hasPendingItems = _pendingItems.Count > 0;
        if (hasPendingItems == _hasPendingItems)
            return;

        _hasPendingItems = hasPendingItems;
        OnHasPendingItemsUpdated.Run(hasPendingItems);
    }

    internal sealed class Delegates
    {
        public BasicEventData? OnItemAttached,
            OnItemDetached,
            OnFinalItemAttached;
    }
}
