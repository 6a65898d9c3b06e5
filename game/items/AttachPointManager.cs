/// <summary>Knows all attach points by their kinds, inactive ones too.</summary>
internal static class AttachPointManager
{
    static Dictionary<AttachPointData, List<ItemAttachPoint>> AttachPoints => Run.Get<State>().AttachPoints;

    public static void Register(ItemAttachPoint point)
    {
        if (AttachPoints.TryGetValue(point.Data, out var known))
            known.Add(point);
        else
            AttachPoints[point.Data] = [point];
    }

    public static void Unregister(ItemAttachPoint point)
    {
        if (AttachPoints.TryGetValue(point.Data, out var known) && known.Remove(point) && known.Count == 0)
            AttachPoints.Remove(point.Data);
    }

    /// <summary>The first of its kind.</summary>
    public static ItemAttachPoint? GetAttachPoint(AttachPointData kind) => AttachPoints.GetValueOrDefault(kind)?[0];

    public static ItemAttachPoint? GetAttachPoint(AttachPointData kind, int uniqueID) =>
        AttachPoints.GetValueOrDefault(kind)?.Find(point => point.UniqueID == uniqueID);

    public static ItemAttachPoint? GetAttachPoint(AttachPointData kind, SceneObject obj) =>
        AttachPoints.GetValueOrDefault(kind)?.Find(point => point.Object == obj);

    /// <summary>Lets a thing settle where it already is.</summary>
    public static void Reconsider(SceneObject thing, AttachAction? except = null)
    {
        foreach (var points in AttachPoints.Values)
        {
            foreach (var point in points)
            {
                if (point != except)
                    point.Reconsider(thing);
            }
        }
    }

    sealed class State
    {
        public Dictionary<AttachPointData, List<ItemAttachPoint>> AttachPoints { get; } = [];
    }
}

/// <summary>Names an attach point that may not be there yet.</summary>
internal sealed record AttachPointReference(AttachPointData _Data, int _uniqueID = 0)
{
    public ItemAttachPoint? Component => AttachPointManager.GetAttachPoint(_Data, _uniqueID);
}
