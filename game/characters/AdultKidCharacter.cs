/// <summary>What the grown kids need of the living room's television.</summary>
internal interface ITelevision
{
    bool HasAntennae { get; }

    /// <summary>The channel shown.</summary>
    int CurrentStateIndex { get; }

    VXCallback<int> OnTVDialSettled { get; }

    VXCallback OnAntennaeAttachedToTV { get; }
}

/// <summary>A grown kid, who is on its floor only while the television has its antennae and shows the kid's channel.</summary>
internal abstract class AdultKidCharacter : CharacterBase
{
    /// <summary>
    /// Only the clamp in OnAntennaeAttachedToTV uses this: a state index of 5 counts there as
    /// channel 3, and -1 as channel 0.
    /// </summary>
    const int LAST_CHANNEL = 3;

    internal required VXInstanceIDData _TVInstanceIDData;

    /// <summary>The region of the kid's floor.</summary>
    internal VXTeleportRegionData? _Region;

    internal int _tvChannelIndexToEnable = 1;
    internal readonly AdultKidDelegates _AdultKidDelegates = new();

    ITelevision? _TV;

    public override void ToggleVisibility(bool visible)
    {
        // The base method has the same guard, but it returns only from itself. Without this one,
        // the channel and VisibilityUpdated would also run when nothing changed.
        if (IsVisible == visible)
            return;

        // Runs first, so that whoever hears the channel already finds IsVisible and the object
        // switched.
        base.ToggleVisibility(visible);
        _AdultKidDelegates.OnAdultKidToggled?.Invoke(visible);
        VisibilityUpdated(visible);
    }

    public void OnTVDialSettle(int settleIndex) => ToggleVisibility(IsOnAir(settleIndex));

    /// <summary>
    /// Compares the clamped channel alone and doesn't ask HasAntennae, unlike IsOnAir.
    /// </summary>
    public void OnAntennaeAttachedToTV() =>
        ToggleVisibility(_TV is not null && Math.Clamp(_TV.CurrentStateIndex, 0, LAST_CHANNEL) == _tvChannelIndexToEnable);

    public void OnRegionEnter()
    {
        // Arriving on the floor of a hidden kid raises nothing.
        if (IsVisible)
            _AdultKidDelegates.OnFloorArrivedWhenActive?.Invoke();
    }

    public override IEnumerable<string> FindContentProblems() =>
        VXInstanceIDManager.GetComponentOnObject<ITelevision>(_TVInstanceIDData) is null
            ? base.FindContentProblems().Append($"No television has the id {_TVInstanceIDData.ID}")
            : base.FindContentProblems();

    protected override void OnCreate()
    {
        base.OnCreate();
        // Looked up once and kept for the subscriptions in OnEnable. If it is null, IsOnAir is
        // false for every channel.
        _TV = VXInstanceIDManager.GetComponentOnObject<ITelevision>(_TVInstanceIDData);
    }

    protected override void OnEnable()
    {
        Hear(_TV?.OnTVDialSettled, OnTVDialSettle);
        Hear(_TV?.OnAntennaeAttachedToTV, OnAntennaeAttachedToTV);
        Hear(VXTeleportManager.GetRegion(_Region)?.OnRegionEntered, OnRegionEnter);
    }

    /// <summary>After a load, the restored television reports its channel.</summary>
    protected override void DetermineStartingVisibility()
    {
        // IsVisible begins as true, so a kid that is off the air is hidden here, which raises
        // OnAdultKidToggled with false. One that is on the air raises nothing.
        if (!LoadedFromSave)
            ToggleVisibility(_TV is not null && IsOnAir(_TV.CurrentStateIndex));
    }

    /// <summary>
    /// Called only on a real change, after OnAdultKidToggled was raised.
    /// </summary>
    protected virtual void VisibilityUpdated(bool on) { }

    bool IsOnAir(int channel) => _TV is { HasAntennae: true } && channel == _tvChannelIndexToEnable;

    internal sealed class AdultKidDelegates
    {
        public BoolEventData? OnAdultKidToggled;
        public BasicEventData? OnFloorArrivedWhenActive;
    }
}
