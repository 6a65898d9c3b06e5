/// <summary>The last customer: a policeman who shows a photo and a tape recorder, and takes the lighter as evidence.</summary>
internal sealed class CopCustomer : CustomerCharacter
{
    internal required ItemData _LighterItemData;
    internal required SceneObject _Photo,
        _TapeRecorder;
    internal readonly Delegates _Delegates = new();
    internal readonly Listeners _Listeners = new();

    public CopCustomerAnim Anim { get; private set; } = null!;

    /// <summary>
    /// Looked up afresh on each use, and null when the body has no left hand point. CopVisit adds
    /// that point after seating the cop.
    /// </summary>
    ItemAttachPoint? LeftHandAttachPoint => GetBodyAttachPoint(BodyPart.HandLeft);

    public void TogglePhoto(bool visible) => _Photo.ActiveSelf = visible;

    public void ToggleTapeRecorder(bool visible) => _TapeRecorder.ActiveSelf = visible;

    /// <summary>
    /// The cast throws if the cop is seated with another kind of animation component.
    /// </summary>
    protected override void InitAnimReferences() => Anim = (CopCustomerAnim)_Anim;

    protected override void OnCreate()
    {
        // Both props start hidden, and stay so until the clips' events show them.
        base.OnCreate();
        TogglePhoto(false);
        ToggleTapeRecorder(false);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Hear(LeftHandAttachPoint?.OnItemAttached, OnHandedItem);
        Hear(_Listeners.OnReachForLighter, OnReachForLighter);
    }

    /// <summary>
    /// Without a hand point the reach does nothing here, though the arm's clip still plays from the
    /// same cue.
    /// </summary>
    void OnReachForLighter() => LeftHandAttachPoint?.Activate();

    void OnHandedItem(AttachableItem item)
    {
        // Compared by item data, so another item that attaches to the hand raises nothing and the
        // visit goes on waiting.
        if (item.Item.Data == _LighterItemData)
            _Delegates.OnReceivedLighter?.Invoke();
    }

    internal sealed class Delegates
    {
        public BasicEventData? OnReceivedLighter;
    }

    internal sealed class Listeners
    {
        public BasicEventData? OnReachForLighter;
    }
}

/// <summary>
/// Adds nothing to its base, but gives CopCustomer a type of its own to cast to.
/// </summary>
internal sealed class CopCustomerAnim : CustomerAnim;

/// <summary>The cop's clips show a prop with a number above 0, and hide it with any other.</summary>
internal sealed class CopCustomerAnimEvents : CustomerAnimEvents
{
    CopCustomer Cop => (CopCustomer)_Character;

    /// <summary>
    /// CopVisit puts this method's name into the clip events through nameof, with 1 to show and 0
    /// to hide.
    /// </summary>
    public void TogglePhoto_AE(int visible) => Cop.TogglePhoto(visible > 0);

    public void ToggleTapeRecorder_AE(int visible) => Cop.ToggleTapeRecorder(visible > 0);
}
