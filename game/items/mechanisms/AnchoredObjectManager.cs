/// <summary>Says which mechanism it is, for those who can't refer to it.</summary>
internal sealed class AnchoredObjectData : ObjectDataBase;

/// <summary>Knows the mechanisms of the present scene by what they are.</summary>
internal static class AnchoredObjectManager
{
    static Dictionary<AnchoredObjectData, AnchoredInteractiveObject> _Objects => Run.Get<State>().Objects;

    /// <summary>The first of its data stays the one.</summary>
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
