/// <summary>A floor of the building.</summary>
internal sealed class FloorData : DataAsset;

/// <inheritdoc cref="FloorData"/>
internal sealed class Floor : Component
{
    internal required FloorData _Data;

    public FloorData Data => _Data;

    protected override void OnRegister() => FloorManager.Register(this);

    protected override void OnDestroy() => FloorManager.Unregister(this);
}

/// <summary>Knows the floors of the present scene.</summary>
internal static class FloorManager
{
    static Dictionary<FloorData, Floor> Floors => Run.Get<State>().Floors;

    /// <summary>
    /// Null when no floor with this data is registered, so a caller has to check before it sends
    /// anything there.
    /// </summary>
    public static Floor? GetFloor(FloorData data) => Floors.GetValueOrDefault(data);

    /// <summary>
    /// If two floors share the same data, the one that registers first stays, and the later one is
    /// left out without an error.
    /// </summary>
    public static void Register(Floor f) => Floors.TryAdd(f.Data, f);

    public static void Unregister(Floor f) => Floors.Remove(f.Data);

    sealed class State
    {
        public Dictionary<FloorData, Floor> Floors { get; } = [];
    }
}
