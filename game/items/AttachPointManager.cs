/// <summary>Knows all attach points by their kinds, inactive ones too.</summary>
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

    /// <summary>The first of its kind.</summary>
    public static ItemAttachPoint? GetAttachPoint(AttachPointData data) => _attachPoints.GetValueOrDefault(data)?[0];

    public static ItemAttachPoint? GetAttachPoint(AttachPointData data, int uniqueID) =>
        _attachPoints.GetValueOrDefault(data)?.Find(point => point.UniqueID == uniqueID);

    public static ItemAttachPoint? GetAttachPoint(AttachPointData data, SceneObject obj) =>
        _attachPoints.GetValueOrDefault(data)?.Find(point => point.Object == obj);

    /// <summary>Lets an item settle where it already is.</summary>
    public static void RetryAttach(AttachableItem item, AttachAction? except)
    {
        foreach (var points in _attachPoints.Values)
        {
            foreach (var point in points)
            {
                if (point != except)
                    point.RetryAttach(item.Object);

                // It has found its seat, and who heard of that may have made new points.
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

/// <summary>Names an attach point that may not be there yet. It is looked for once, when it is first needed.</summary>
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
