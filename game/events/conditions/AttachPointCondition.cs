/// <summary>Met while an accepted item is attached to an attach point.</summary>
internal sealed class AttachPointCondition : ConditionBase
{
    internal ItemAttachPoint? _AttachPoint;

    /// <summary>Used to look the attach point up when it can't be referenced directly.</summary>
    internal AttachPointReference? _AttachPointRef;

    internal bool _anyItemAcceptible;
    internal IReadOnlyList<ItemData> _acceptibleItems = [];

    protected override void OnCreate()
    {
        base.OnCreate();
        _AttachPoint ??= Require(_AttachPointRef?.Component, "attach point", _AttachPointRef);
    }

    protected override void OnEnable()
    {
        Hear(_AttachPoint?.OnItemAttached, OnItemAttached);
        Hear(_AttachPoint?.OnItemDetached, OnItemDetached);
        base.OnEnable();
    }

    protected override bool? ReadSource() => _AttachPoint?.AttachedItems.Any(Accepts);

    void OnItemAttached(AttachableItem item) => UpdateCondition(item, isAttached: true);

    void OnItemDetached(AttachableItem item) => UpdateCondition(item, isAttached: false);

    void UpdateCondition(AttachableItem item, bool isAttached)
    {
        if (Accepts(item))
            IsMet = isAttached;
    }

    bool Accepts(AttachableItem item) => _anyItemAcceptible || _acceptibleItems.Contains(item.Item.Data);
}
