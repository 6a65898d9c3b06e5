/// <summary>Base class of conditions that watch the first item of a kind.</summary>
internal abstract class ItemCondition : ConditionBase
{
    internal required ItemData _ItemData;

    protected Item? _Item;

    protected override void OnCreate()
    {
        base.OnCreate();
        _Item = Require(ItemManager.GetItem(_ItemData), "item", _ItemData);
    }
}

/// <summary>Follows the changes of an item's selectability.</summary>
internal sealed class ItemCanBeSelectedCondition : ItemCondition
{
    protected override void OnEnable()
    {
        Hear(_Item?.InteractiveObject.OnCanBeSelectedUpdated, OnCanBeSelectedUpdated);
        base.OnEnable();
    }

    protected override bool? ReadSource() => _Item?.InteractiveObject.CanBeSelected();

    void OnCanBeSelectedUpdated(bool canBeSelected) => IsMet = canBeSelected;
}

/// <summary>Met from when an item of the kind is put into the inventory until one is taken out.</summary>
internal sealed class ItemInInventoryCondition : ItemCondition
{
    protected override void OnEnable()
    {
        Hear(Inventory.OnItemAdded, OnItemAdded);
        Hear(Inventory.OnItemRemoved, OnItemRemoved);
        base.OnEnable();
    }

    protected override bool? ReadSource() => Inventory.Contains(_ItemData);

    void OnItemAdded(Item item) => UpdateCondition(item, isInInventory: true);

    void OnItemRemoved(Item item) => UpdateCondition(item, isInInventory: false);

    void UpdateCondition(Item item, bool isInInventory)
    {
        if (item.Data == _ItemData)
            IsMet = isInInventory;
    }
}

/// <summary>Base class of conditions that watch an <see cref="AttachableItem"/>.</summary>
internal abstract class AttachableItemCondition : ConditionBase
{
    internal required AttachableItem _AttachableItem;
}

/// <summary>Met while an item is attached to any point.</summary>
internal sealed class AttachableItemAttachCondition : AttachableItemCondition
{
    protected override void OnEnable()
    {
        Hear(_AttachableItem.OnAttached, OnAttached);
        Hear(_AttachableItem.OnDetached, OnDetached);
        base.OnEnable();
    }

    protected override bool? ReadSource() => _AttachableItem.IsAttached;

    void OnAttached() => IsMet = true;

    void OnDetached() => IsMet = false;
}

/// <summary>
/// Base class of conditions that watch an interactive object: the item's if a kind is set, else the mechanism, else the reference.
/// </summary>
internal abstract class InteractiveObjectCondition : ConditionBase
{
    internal ItemData? _ItemData;
    internal AnchoredObjectData? _AnchoredObjectData;
    internal VXInteractiveObjectBase? _InteractiveObject;

    protected override void OnCreate()
    {
        base.OnCreate();
        if (_ItemData is not null)
            _InteractiveObject = ItemManager.GetItem(_ItemData)?.InteractiveObject;
        else if (_AnchoredObjectData is not null)
            _InteractiveObject = AnchoredObjectManager.GetAnchoredObject(_AnchoredObjectData);

        Require(_InteractiveObject, "interactive object", (DataAsset?)_ItemData ?? _AnchoredObjectData);
    }
}

/// <summary>Met while an item or a handle is held, also through a pass from hand to hand.</summary>
internal sealed class SelectInteractiveObjectCondition : InteractiveObjectCondition
{
    protected override void OnEnable()
    {
        Hear(_InteractiveObject?.OnSelectByInteractor, OnSelect);
        Hear(_InteractiveObject?.OnDeselectByInteractor, OnDeselect);
        base.OnEnable();
    }

    protected override bool? ReadSource() => _InteractiveObject?.HasInteractor();

    void OnSelect(VXInteractiveObjectBase obj, VXInteractorBase interactor) => IsMet = true;

    void OnDeselect(VXInteractiveObjectBase obj, VXInteractorBase interactor) => CallLater(VerifyInteractiveObjectDeselect, Time.Step);

    void VerifyInteractiveObjectDeselect()
    {
        if (_InteractiveObject?.HasInteractor() != true)
            IsMet = false;
    }
}

/// <summary>Met while either hand holds an item. It reports a moment late, so that a pass from hand to hand leaves no gap.</summary>
internal sealed class PlayerHoldingItemCondition : ConditionBase
{
    const float INVOKE_TIME = 0.1f; // seconds

    internal bool _anyItem;
    internal ItemData? _SpecificItem;

    readonly HandWatcher _HandLeft,
        _HandRight;

    // Kept, since every grab in the level would otherwise make a new delegate.
    readonly Action _updateCondition;

    bool _holdingItemInLeft,
        _holdingItemInRight;

    public PlayerHoldingItemCondition()
    {
        _updateCondition = UpdateCondition;
        _HandLeft = new HandWatcher(VXInput.Controller.LHandController, held => OnHandChanged(ref _holdingItemInLeft, held));
        _HandRight = new HandWatcher(VXInput.Controller.RHandController, held => OnHandChanged(ref _holdingItemInRight, held));
    }

    protected override void OnEnable()
    {
        WatchHands();
        base.OnEnable();
    }

    protected override void OnStart() => WatchHands();

    protected override void OnDisable()
    {
        _HandLeft.Stop();
        _HandRight.Stop();
        CancelCalls();
    }

    protected override bool? ReadSource() => _holdingItemInLeft || _holdingItemInRight;

    void WatchHands()
    {
        _HandLeft.Start();
        _HandRight.Start();
        (_holdingItemInLeft, _holdingItemInRight) = (IsRequired(_HandLeft.HeldObject), IsRequired(_HandRight.HeldObject));
    }

    void OnHandChanged(ref bool isHolding, VXInteractiveObjectBase? held)
    {
        if (held is null && !isHolding)
            return;

        isHolding = IsRequired(held);
        CancelCalls();
        CallLater(_updateCondition, INVOKE_TIME);
    }

    bool IsRequired(VXInteractiveObjectBase? held) =>
        held is not null && ItemManager.IsItem(held.Object, out var item) && (_anyItem || item.Data == _SpecificItem);

    void UpdateCondition() => IsMet = _holdingItemInLeft || _holdingItemInRight;
}
