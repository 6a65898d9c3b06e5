/// <summary>Identifies a mechanism, for code that can't reference it directly.</summary>
internal sealed class AnchoredObjectData : ObjectDataBase;

/// <summary>Registry of the scene's mechanisms by data asset.</summary>
internal static class AnchoredObjectManager
{
    static Dictionary<AnchoredObjectData, AnchoredInteractiveObject> _Objects => Run.Get<State>().Objects;

    /// <summary>If two mechanisms share a data asset, the first one registered wins.</summary>
    public static void Register(AnchoredInteractiveObject mechanism)
    {
        if (mechanism.Data is { } data)
            _Objects.TryAdd(data, mechanism);
    }

    public static void Unregister(AnchoredInteractiveObject mechanism)
    {
        if (mechanism.Data is { } data && _Objects.GetValueOrDefault(data) == mechanism)
            _Objects.Remove(data);
    }

    public static AnchoredInteractiveObject? GetAnchoredObject(AnchoredObjectData data)
    {
        if (_Objects.TryGetValue(data, out var mechanism))
            return mechanism;

        Log.Warning($"Could not find Anchored Object {data.Name} in the dictionary.");
        return null;
    }

    sealed class State
    {
        public Dictionary<AnchoredObjectData, AnchoredInteractiveObject> Objects { get; } = [];
    }
}
