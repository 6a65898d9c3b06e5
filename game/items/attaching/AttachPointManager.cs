/// <summary>Registry of all attach points by data asset, including inactive ones.</summary>
internal static class AttachPointManager
{
    static Dictionary<AttachPointData, List<ItemAttachPoint>> _attachPoints => Run.Get<State>().AttachPoints;

    public static void Register(ItemAttachPoint point)
    {
        if (_attachPoints.TryGetValue(point.Data, out var registered))
            registered.Add(point);
        else
            _attachPoints[point.Data] = [point];
    }

    public static void Unregister(ItemAttachPoint point)
    {
        if (_attachPoints.TryGetValue(point.Data, out var registered) && registered.Remove(point) && registered.Count == 0)
            _attachPoints.Remove(point.Data);
    }

    /// <summary>The first attach point registered with this data, or null.</summary>
    public static ItemAttachPoint? GetAttachPoint(AttachPointData data) => _attachPoints.GetValueOrDefault(data)?[0];

    public static ItemAttachPoint? GetAttachPoint(AttachPointData data, int uniqueID) =>
        _attachPoints.GetValueOrDefault(data)?.Find(point => point.UniqueID == uniqueID);

    public static ItemAttachPoint? GetAttachPoint(AttachPointData data, SceneObject obj) =>
        _attachPoints.GetValueOrDefault(data)?.Find(point => point.Object == obj);

    /// <summary>Offers an item again to the attach points whose triggers it is already inside.</summary>
    public static void RetryAttach(AttachableItem item, AttachAction? except)
    {
        foreach (var points in _attachPoints.Values)
        {
            foreach (var point in points)
            {
                if (point != except)
                    point.RetryAttach(item.Object);

                // Stop at once: an attach listener may have registered new points, which invalidates the enumerators.
                if (item.IsAttached)
                    return;
            }
        }
    }

    sealed class State
    {
        public Dictionary<AttachPointData, List<ItemAttachPoint>> AttachPoints { get; } = [];
    }
}

/// <summary>A lazy reference to an attach point that may not exist yet. Resolved once, on first use.</summary>
internal sealed class AttachPointReference(AttachPointData data, int uniqueID = 0)
{
    internal readonly AttachPointData _Data = data;
    internal readonly int _uniqueID = uniqueID;

    bool _hasComponentReference;
    ItemAttachPoint? _AttachPoint;

    public ItemAttachPoint? Component
    {
        get
        {
            CacheComponentReference();
            return _AttachPoint.Live();
        }
    }

    public void CacheComponentReference()
    {
        if (!_hasComponentReference)
            (_AttachPoint, _hasComponentReference) = (AttachPointManager.GetAttachPoint(_Data, _uniqueID), true);
    }

    public override string ToString() => $"{_Data} {_uniqueID}";
}
