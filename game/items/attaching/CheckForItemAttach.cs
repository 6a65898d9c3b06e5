/// <summary>Raises channels when one type of item attaches to, or detaches from, the first attach point of one type.</summary>
internal sealed class CheckForItemAttach : Component, IContentCheck
{
    internal required AttachPointData _AttachPointData;
    internal required ItemData _ItemToAttachData;
    internal readonly Delegates _Delegates = new();

    ItemAttachPoint? _AttachPoint;

    string MissingPoint => $"There is no attach point {_AttachPointData.Name} to watch";

    /// <summary>
    /// Does its own lookup instead of reading _AttachPoint, so the answer doesn't depend on
    /// OnCreate having run.
    /// </summary>
    public IEnumerable<string> FindContentProblems() => AttachPointManager.GetAttachPoint(_AttachPointData) is null ? [MissingPoint] : [];

    protected override void OnCreate()
    {
        // The only place the field is set: a point that can't be found now isn't looked for again
        // when the component is re-enabled.
        _AttachPoint = AttachPointManager.GetAttachPoint(_AttachPointData);
        if (_AttachPoint is null)
            Log.Error(MissingPoint, this);
    }

    protected override void OnEnable()
    {
        Hear(_AttachPoint?.OnItemAttached, OnItemAttached);
        Hear(_AttachPoint?.OnItemDetached, OnItemDetached);
    }

    void OnItemAttached(AttachableItem item)
    {
        // Compares the data asset, not the instance, so any item sharing that data counts. Item
        // throws if the object has no Item component.
        if (item.Item.Data == _ItemToAttachData)
            _Delegates.OnItemAttached?.Invoke();
    }

    void OnItemDetached(AttachableItem item)
    {
        // Same filter as on attaching, so another type of item coming and going raises neither
        // channel.
        if (item.Item.Data == _ItemToAttachData)
            _Delegates.OnItemDetached?.Invoke();
    }

    internal sealed class Delegates
    {
        /// <summary>
        /// Either may stay null, in which case that event is skipped.
        /// </summary>
        public BasicEventData? OnItemAttached,
            OnItemDetached;
    }
}
