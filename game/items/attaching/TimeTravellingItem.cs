/// <summary>
/// An item that can travel between two <see cref="TimeTravelAttachPoint"/>s. Its young and its old form are separate items.
/// </summary>
internal sealed class TimeTravellingItem : Component, IContentCheck
{
    public sealed class TimeTravelEvent : VXEvent;

    internal required AttachableItem _AttachableItem;
    internal required ItemAge _thisItemAge;

    /// <summary>The type of the other form, which usually starts inactive. Null for an item that doesn't change.</summary>
    internal ItemData? _ConnectedItemData;

    bool _isHeld;

    public enum ItemAge
    {
        Young = 0,
        Old = 1,
    }

    /// <summary>Raised when the player grabs any time-travelling item.</summary>
    public static TimeTravelEvent OnPlayerGrab => Run.Get<State>().Grabbed;

    public static TimeTravelEvent OnPlayerRelease => Run.Get<State>().Released;

    /// <summary>Raised on the form that was replaced.</summary>
    public TimeTravelEvent OnAged { get; } = new();

    public ItemAge Age => _thisItemAge;

    public AttachableItem AttachableItem => _AttachableItem;

    // Looked up at each use: the other form may be created later than this one.
    TimeTravellingItem? ConnectedItem =>
        _ConnectedItemData is null ? null : ItemManager.GetComponentOnItem<TimeTravellingItem>(_ConnectedItemData);

    string MissingForm => $"There is no time-travelling item {_ConnectedItemData?.Name} to turn into";

    public void MoveToAttachPoint(ItemAttachPoint point) => _AttachableItem.ForceAttach(point, forceDetachFirst: true);

    /// <summary>Puts the other form on the point and deactivates this one. An item without another form goes there itself.</summary>
    public void SwapWithConnectedItem(ItemAttachPoint point)
    {
        if (_ConnectedItemData is null)
        {
            MoveToAttachPoint(point);
        }
        else if (ConnectedItem is { } other)
        {
            other.Object.ActiveSelf = true;
            other.MoveToAttachPoint(point);
            _AttachableItem.ForceDetach(useAttachTimeout: true);
            Object.ActiveSelf = false;
        }
        else
        {
            Log.Error(MissingForm, this);
            return;
        }

        OnAged.Raise();
    }

    public IEnumerable<string> FindContentProblems() => _ConnectedItemData is not null && ConnectedItem is null ? [MissingForm] : [];

    protected override void OnEnable()
    {
        Hear(_AttachableItem.InteractiveObject.OnSelectByInteractor, OnGrabbed);
        Hear(_AttachableItem.InteractiveObject.OnDeselectByInteractor, OnReleased);
    }

    protected override void OnDisable()
    {
        // The hand reports its release only later: one that has been eaten is no longer held.
        SetHeld(false);
    }

    void OnGrabbed(VXInteractiveObjectBase obj, VXInteractorBase interactor) => SetHeld(true);

    void OnReleased(VXInteractiveObjectBase obj, VXInteractorBase interactor) =>
        SetHeld(obj.GetInteractor() is { } holder && holder != interactor);

    void SetHeld(bool isHeld)
    {
        if (isHeld == _isHeld)
            return;

        _isHeld = isHeld;
        (isHeld ? OnPlayerGrab : OnPlayerRelease).Raise();
    }

    sealed class State
    {
        public TimeTravelEvent Grabbed { get; } = new();
        public TimeTravelEvent Released { get; } = new();
    }
}
