using Vorlix.Pooling;

/// <summary>A hole in the comb. While the player is on its floor, it sends a swarm after anything near it that is wet with honey.</summary>
internal sealed class BeeSource : VXObjectBase
{
    // Seconds.
    const float SEARCH_INTERVAL = 0.25f;
    const float REST_TIME = 20; // after a swarm has been smoked out

    internal required FloorData _FloorData;

    /// <summary>Follows the honey by itself, and tells its target so.</summary>
    internal required Template _BeesPrefab;

    internal float _searchRadius = 5; // metres

    Floor _Floor = null!;
    BeeSwarm? _lastSwarm;
    Routine? _SearchRoutine;

    bool IsResting => _lastSwarm is { } swarm && Time.Now < swarm.SmokedOutTime + REST_TIME;

    protected override void OnCreate() => _Floor = FloorManager.GetFloor(_FloorData)!;

    protected override void OnEnable()
    {
        Hear(_Floor.OnElevatorArrived, StartSearch);
        Hear(_Floor.OnElevatorDeparted, StopSearch);
    }

    void StartSearch() => Restart(ref _SearchRoutine, Search());

    void StopSearch() => StopRoutine(_SearchRoutine);

    IEnumerator Search()
    {
        while (true)
        {
            if (!IsResting && IsHoneyFree())
                _lastSwarm = PoolManager.Instance?.Spawn(_BeesPrefab, Transform.Position, Quaternion.Identity)?.Get<BeeSwarm>();

            yield return VXYielders.WaitForSeconds(SEARCH_INTERVAL);
        }
    }

    /// <summary>Whether there is enough honey for a swarm to stay, and none that follows it.</summary>
    bool IsHoneyFree() =>
        WettableManager.GetNearestWettableWithType(Transform.Position, LiquidData.Type.Honey, _searchRadius)
            is { FollowTarget.IsFollowed: false } wet
        && wet.GetLiquidOfType(LiquidData.Type.Honey)?.Amount >= FollowLiquid.MIN_LIQUID;
}

/// <summary>A swarm that thins out in smoke, and can be smoked out for good.</summary>
internal sealed class BeeSwarm : Component
{
    internal required SmokableProperty _SmokableProperty;
    internal required ParticleSystem _Particles;
    internal bool _disableWhenEntirelySmoked;
    internal readonly Delegates _Delegates = new();

    float _startingEmission;

    /// <summary>Game time in seconds.</summary>
    public float SmokedOutTime { get; private set; } = float.NegativeInfinity;

    protected override void OnCreate() => _startingEmission = _Particles.Rate;

    protected override void OnEnable()
    {
        Hear(_SmokableProperty.OnSmoked, OnSmoked);
        // One from the pool may have been smoked before.
        _SmokableProperty.SetSmokedAmount(0);
    }

    void OnSmoked(float smokedAmount)
    {
        _Particles.Rate = float.Lerp(0, _startingEmission, 1 - smokedAmount);
        if (smokedAmount < 1 || !_disableWhenEntirelySmoked)
            return;

        SmokedOutTime = Time.Now;
        _Delegates.OnBeesRemoved?.Invoke();
        if (Object.Get<VXPoolableObject>() is { } pooled)
            pooled.Despawn(immediately: true);
        else
            Object.ActiveSelf = false;
    }

    internal sealed class Delegates
    {
        public BasicEventData? OnBeesRemoved;
    }
}
