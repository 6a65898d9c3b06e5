/// <summary>Registry of the enabled wettables, in which followers look for their liquid.</summary>
internal static class WettableManager
{
    static List<WettableProperty> _Wettables => Run.Get<State>().Wettables;

    public static void Register(WettableProperty wettable)
    {
        if (!_Wettables.Contains(wettable))
            _Wettables.Add(wettable);
    }

    public static void Unregister(WettableProperty wettable) => _Wettables.Remove(wettable);

    /// <summary>
    /// The most important wettable in range that this liquid hit last. Distance only limits the range: of equally important ones,
    /// the last registered wins.
    /// </summary>
    public static WettableProperty? GetNearestWettableWithType(Vector3 position, LiquidData.Type type, float maxDist)
    {
        WettableProperty? best = null;
        foreach (var wettable in _Wettables)
        {
            if (wettable.GetLastLiquidToHit()?.Settings.Type != type || wettable.FollowTarget is not { } target)
                continue;

            var isInRange = Vector3.Distance(position, target.FollowTransform.Position) <= maxDist;
            if (isInRange && (best is null || target.Importance >= best.FollowTarget!.Importance))
                best = wettable;
        }

        return best;
    }

    sealed class State
    {
        public List<WettableProperty> Wettables { get; } = [];
    }
}
