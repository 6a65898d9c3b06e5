using Vorlix;

/// <summary>A hole in the comb. While the player is on its floor, it sends a swarm after anything near it that is wet with honey.</summary>
internal sealed class BeeSource : VXObjectBase
{
    const float SEARCH_INTERVAL = 0.25f;        // seconds

    internal required FloorData _FloorData;

    /// <summary>Follows the honey by itself, and tells its target so.</summary>
    internal required Template _BeesPrefab;

    internal float _searchRadius = 5;           // metres

    Floor _Floor = null!;
    Routine? _SearchRoutine;

    protected override void OnCreate() => _Floor = FloorManager.GetFloor(_FloorData)!;

    protected override void OnEnable()
    {
        _Floor.OnElevatorArrived += StartSearch;
        _Floor.OnElevatorDeparted += StopSearch;
    }

    protected override void OnDisable()
    {
        _Floor.OnElevatorArrived -= StartSearch;
        _Floor.OnElevatorDeparted -= StopSearch;
    }

    void StartSearch()
    {
        StopSearch();
        _SearchRoutine = StartRoutine(Search());
    }

    void StopSearch() => StopRoutine(_SearchRoutine);

    IEnumerator Search()
    {
        while (true)
        {
            if (WettableManager.GetNearestWettableWithType(Transform.Position, LiquidData.Type.Honey, _searchRadius)?.FollowTarget is { IsFollowed: false })
                PoolManager.Instance?.Spawn(_BeesPrefab, Transform.Position, Quaternion.Identity);

            yield return VXYielders.WaitForSeconds(SEARCH_INTERVAL);
        }
    }
}

/// <summary>A swarm that thins out in smoke, and can be smoked out for good.</summary>
internal sealed class BeeSwarm : Component
{
    internal required SmokableProperty _SmokableProperty;
    internal required ParticleSystem _Particles;
    internal bool _disableWhenEntirelySmoked;
    internal readonly Delegates _Delegates = new();

    float _startingEmission;

    protected override void OnCreate() => _startingEmission = _Particles.Rate;

    protected override void OnEnable() => _SmokableProperty.OnSmoked += OnSmoked;

    protected override void OnDisable() => _SmokableProperty.OnSmoked -= OnSmoked;

    void OnSmoked(float smokedAmount)
    {
        _Particles.Rate = float.Lerp(0, _startingEmission, 1 - smokedAmount);
        if (smokedAmount < 1 || !_disableWhenEntirelySmoked)
            return;

        _Delegates.OnBeesRemoved?.Invoke();
        Object.ActiveSelf = false;
    }

    internal sealed class Delegates
    {
        public BasicEventData? OnBeesRemoved;
    }
}
