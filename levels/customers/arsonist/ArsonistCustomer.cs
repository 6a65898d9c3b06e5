/// <summary>The customer who is freed from a finger trap, is disguised with a hat and glasses, and gives his lighter away.</summary>
internal sealed class ArsonistCustomer : CustomerCharacter
{
    /// <summary>
    /// The hat and the glasses.
    /// </summary>
    const int DISGUISE_SIZE = 2; // items

    internal required ItemData _LighterItemData;
    internal readonly Delegates _Delegates = new();
    internal readonly Listeners _Listeners = new();

    int _attachedItemsCount;

    public ArsonistCustomerAnim Anim { get; private set; } = null!;

    /// <summary>
    /// Looked up at each use and null while the character has no such point, hence the conditional
    /// calls below.
    /// </summary>
    ItemAttachPoint? HeadAttachPoint => GetBodyAttachPoint(BodyPart.Head);

    ItemAttachPoint? FaceAttachPoint => GetBodyAttachPoint(BodyPart.Face);

    ItemAttachPoint? HandAttachPoint => GetBodyAttachPoint(BodyPart.HandLeft);

    /// <summary>
    /// The cast throws if this customer is seated with another kind of anim, so ArsonistVisit
    /// passes the two together.
    /// </summary>
    protected override void InitAnimReferences() => Anim = (ArsonistCustomerAnim)_Anim;

    protected override void OnEnable()
    {
        base.OnEnable();
        Hear(_Listeners.OnFingerTrapSequenceStart, Anim.StartFingerTrapSequence);
        Hear(_Listeners.OnFingerTrapButtered, OnFingerTrapButtered);
        Hear(_Listeners.OnFingerTrapBreak, Anim.BreakFingerTrap);
        Hear(_Listeners.OnDisguiseSequenceStart, OnDisguiseSequenceStart);
        // Head and face share one handler, because it does not matter which of the two items comes
        // first.
        Hear(HeadAttachPoint?.OnItemAttached, OnHatOrGlassesAttached);
        Hear(FaceAttachPoint?.OnItemAttached, OnHatOrGlassesAttached);
        Hear(HandAttachPoint?.OnItemDetached, OnPlayerTakeLighter);
    }

    void OnFingerTrapButtered(WetnessInfo info)
    {
        // Another liquid may wet the trap too, but it must not move the animation. With butter, an
        // amount of 0.5 puts the arms halfway between the "tug" and "heave" clips.
        if (info.lastLiquidType == LiquidData.Type.Butter)
            Anim.SetFingerTrapProgress(info.amount);
    }

    void OnDisguiseSequenceStart()
    {
        // Both points are activated by the cue that the disguise line raises, not at the start of
        // the visit.
        HeadAttachPoint?.Activate();
        FaceAttachPoint?.Activate();
    }

    /// <summary>Nothing counts down, so hat and glasses must attach for good.</summary>
    void OnHatOrGlassesAttached(AttachableItem item)
    {
        // The first item makes 1 and raises nothing, the second makes 2 and raises the channel.
        if (++_attachedItemsCount >= DISGUISE_SIZE)
            _Delegates.OnWearingDisguise?.Invoke();
    }

    void OnPlayerTakeLighter(AttachableItem item)
    {
        // The hand point reports whatever leaves it, so the item is compared with the lighter's
        // data.
        if (item.Item.Data == _LighterItemData)
            _Delegates.OnPlayerTakeLighter?.Invoke();
    }

    /// <summary>
    /// Channels that the customer raises. One left null is skipped.
    /// </summary>
    internal sealed class Delegates
    {
        public BasicEventData? OnWearingDisguise,
            OnPlayerTakeLighter;
    }

    /// <summary>
    /// Channels that the customer hears. OnEnable reads them, so they must be set before it runs.
    /// </summary>
    internal sealed class Listeners
    {
        public BasicEventData? OnFingerTrapSequenceStart,
            OnFingerTrapBreak,
            OnDisguiseSequenceStart;
        public WetnessInfoEventData? OnFingerTrapButtered;
    }
}

/// <summary>
/// Turns the customer's calls into animator parameters. The graph that ArsonistVisit builds must
/// declare each of them, or the arms will not follow the puzzle.
/// </summary>
internal sealed class ArsonistCustomerAnim : CustomerAnim
{
    protected override IEnumerable<int> RequiredParameters =>
        [
            .. base.RequiredParameters,
            AnimHashIDs.FINGER_TRAP_PROGRESS_FLOAT,
            AnimHashIDs.START_FINGER_TRAP_SEQUENCE_TRIGGER,
            AnimHashIDs.BREAK_FINGER_TRAP_TRIGGER,
        ];

    public void SetFingerTrapProgress(float progress) => SetFloat(AnimHashIDs.FINGER_TRAP_PROGRESS_FLOAT, progress);

    public void StartFingerTrapSequence() => SetTrigger(AnimHashIDs.START_FINGER_TRAP_SEQUENCE_TRIGGER);

    public void BreakFingerTrap() => SetTrigger(AnimHashIDs.BREAK_FINGER_TRAP_TRIGGER);
}

internal sealed class ArsonistCustomerAnimEvents : CustomerAnimEvents;
