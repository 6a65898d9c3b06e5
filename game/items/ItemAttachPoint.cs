using Vorlix;

/// <summary>
/// A place for some kinds of items: a lock, a socket, a hook. An <see cref="AttachableItem"/> that comes into its trigger
/// knows whether it fits.
/// </summary>
internal class ItemAttachPoint : AttachAction
{
    const string DEFAULT_LAYER_NAME = "Default";

    /// <summary>No hand looks for anything there.</summary>
    const string NO_GRAB_LAYER_NAME = "NoGrab";

    internal required AttachPointData _Data;

    /// <summary>Tells several points of one kind apart.</summary>
    internal int _uniqueID;

    /// <summary>Which parts of a thing count when it comes to whether it has left.</summary>
    internal uint _CollidingLayerMask = Layers.ALL;

    /// <inheritdoc cref="_CollidingLayerMask"/>
    internal TriggerMode _queryTriggers = TriggerMode.Ignore;

    internal readonly Delegates _Delegates = new();

    readonly List<AttachableItem> _pendingItems = [];
    readonly List<AttachableItem> _attachedItems = [];

    // A thing is in there until the last part of it has left.
    readonly List<(SceneObject Thing, Collider Part)> _collidersInTrigger = new(32);
    bool _canAttachWithTrigger;
    bool _hasPendingItems;

    public VXCallback<AttachableItem> OnItemAttached { get; } = new();
    public VXCallback<AttachableItem> OnItemDetached { get; } = new();

    /// <summary>One has settled here that will never leave.</summary>
    public VXCallback<AttachableItem> OnFinalItemAttached { get; } = new();

    /// <summary>One has settled here that may leave again.</summary>
    public VXCallback<AttachableItem> OnItemReactionComplete { get; } = new();

    /// <summary>Whether a hand holds something here that fits.</summary>
    public VXCallback<bool> OnHasPendingItemsUpdated { get; } = new();

    /// <summary>Not run while the point is full.</summary>
    public VXCallback<ItemAttachPoint, SceneObject> OnItemLeaveTrigger { get; } = new();

    public AttachPointData Data => _Data;

    public int UniqueID => _uniqueID;

    /// <summary>In the order in which they came.</summary>
    public IReadOnlyList<AttachableItem> AttachedItems => _attachedItems;

    /// <summary>The first of them.</summary>
    public AttachableItem? AttachedItem => _attachedItems.Count > 0 ? _attachedItems[0] : null;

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

    /// <summary>For a thing that came in before it could settle here: only its coming is noticed otherwise.</summary>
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

    /// <summary>An item that was attached here has come to rest on its seat.</summary>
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

    protected override void OnRegister() => AttachPointManager.Register(this);

    protected override void OnCreate()
    {
        if (Object.Layer == Layers.Find(DEFAULT_LAYER_NAME))
            Object.Layer = Layers.Define(NO_GRAB_LAYER_NAME);

        base.OnCreate();
    }

    protected override void OnStart() => StartRoutine(EnableTriggerAfterDelay());

    protected override void OnDisable()
    {
        base.OnDisable();
        DropPendingItems();
        _canAttachWithTrigger = true;
    }

    protected override void OnDestroy() => AttachPointManager.Unregister(this);

    protected override void OnTriggerEnter(CollisionPair touch)
    {
        if (touch.Own != GetAttachTrigger || touch.Body is not { } body)
            return;

        // Only its first part is news. Otherwise one that was just pulled off would be caught again by the next part of it.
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
        // Thrown out again by who heard of it: the channels have told of that already.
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
        // The other hand may hold the next one ready.
        for (var i = 0; i < _collidersInTrigger.Count; i++)
        {
            var target = _collidersInTrigger[i].Thing;
            if (target != item.Object && ItemManager.IsItem(target, out var heldItem) && heldItem.InteractiveObject.HasInteractor())
                RetryAttach(target);
        }
    }

    bool PassesFilter(Collider collider) => _CollidingLayerMask.Contains(collider.Object.Layer) && (_queryTriggers == TriggerMode.Include || !collider.IsTrigger);

    bool IsInTrigger(SceneObject target)
    {
        foreach (var (owner, _) in _collidersInTrigger)
        {
            if (owner == target)
                return true;
        }

        return false;
    }

    /// <summary>What lies here when a scene starts is not attached by that.</summary>
    IEnumerator EnableTriggerAfterDelay()
    {
        yield return null;
        yield return null;
        _canAttachWithTrigger = true;
    }

    /// <summary>No seat is left for those who are still held before it.</summary>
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
        public BasicEventData? OnItemAttached, OnItemDetached, OnFinalItemAttached;
    }
}
