/// <summary>Lets a hand wear an item, such as a glove. A hand either wears or holds something, never both.</summary>
internal sealed class PlayerHandAttachPoint : Component
{
    internal required VXInteractorHand _Hand;
    internal required ItemAttachPoint _AttachPoint;

    protected override void OnEnable()
    {
        Hear(_Hand.Events.OnInteractiveObjectSelect, OnHandSelect);
        Hear(_Hand.Events.OnInteractiveObjectDeselect, OnHandDeselect);
        Hear(_AttachPoint.OnItemAttached, OnItemAttached);
        Hear(_AttachPoint.OnItemDetached, OnItemDetached);
    }

    /// <summary>
    /// Closing the attach point while the hand holds something keeps one half of the either-or
    /// rule; SetWearing keeps the other, by barring grabs while an item is worn.
    /// </summary>
    void OnHandSelect(VXInteractiveObjectBase? obj) => _AttachPoint.Deactivate();

    void OnHandDeselect(VXInteractiveObjectBase? obj) => _AttachPoint.Activate();

    void OnItemAttached(AttachableItem item) => SetWearing(true);

    void OnItemDetached(AttachableItem item) => SetWearing(false);

    /// <summary>
    /// A hand that is no HavrelHand skips the wearing flag, but still has its grabbing switched.
    /// </summary>
    void SetWearing(bool isWearing)
    {
        (_Hand as HavrelHand)?.IsWearingItem = isWearing;
        _Hand.SetCanGrabObjects(!isWearing);
        // False on attaching as well as detaching: a worn item isn't reported as held.
        _Hand.SetHoldingObject(false);
    }
}
