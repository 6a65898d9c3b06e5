/// <summary>
/// The flies round the lamp, while there is a bulb in it. Once a second the swarm sends one of them to the most attractive thing in reach
/// that drips with honey.
/// </summary>
internal sealed class FlySwarm : VXObjectBase
{
    const int FLY_POOL_SIZE = 30;
    const int MAX_ACTIVE_FLY_COUNT = 20;
    const int FRAMES_PER_FLY = 3; // between two new destinations
    const float LIQUID_CHECK_TIME = 1; // seconds

    internal required Template _FlyTemplate;
    internal required AttachPointReference _LightbulbAttachPoint;
    internal ItemData _LightbulbItemData = DozewellItems.Bulb;

    // Metres. The flies keep between two spheres, and find honey in the outer one.
    internal float _innerRadius = 0.5f;
    internal float _outterRadius = 1;

    // Degrees that a fly goes round the lamp at a time.
    internal float _minAngleToNextDestination = 10;
    internal float _maxAngleToNextDestination = 90;

    // Flies that buzz, and all others: those that are free, and those that stick to something.
    readonly List<Fly> _activeFlies = new(FLY_POOL_SIZE);
    readonly List<Fly> _flyPool = new(FLY_POOL_SIZE);

    bool _lightbulbAttached;
    Routine? _swarmRoutine,
        _liquidRoutine;

    public IReadOnlyList<Fly> ActiveFlies => _activeFlies;

    static RandomSource Random => RandomSource.Gameplay;

    public void SpawnFly()
    {
        if (_flyPool.Count == 0)
        {
            Log.Error("Not enough flies in pool to spawn more!", this);
            return;
        }

        if (GetAvailableFlyFromPool() is not { } fly)
            return;

        AddActiveFly(fly);
        var spawnPoint = GetSpawnPoint();
        fly.Spawn(spawnPoint, GetDestinationPoint(spawnPoint));
    }

    /// <summary>Sends the first of the buzzing flies to the best target in reach, if that has room for it.</summary>
    public void SearchForNearestLiquid()
    {
        if (
            _activeFlies.Count == 0
            || WettableManager.GetNearestWettableWithType(Transform.Position, LiquidData.Type.Honey, _outterRadius)?.FollowTarget
                is not { } target
        )
            return;

        var fly = _activeFlies[0];
        if (!target.AddFollower(fly, out var location))
            return;

        RemoveActiveFly(fly);
        fly.SetTargetAndStick(target, location);
    }

    public void DespawnAllActiveFlies()
    {
        while (_activeFlies.Count > 0)
            DespawnFly(_activeFlies[^1]);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        for (var i = 0; i < FLY_POOL_SIZE; i++)
        {
            var fly = _FlyTemplate.Instantiate().Get<Fly>()!;
            fly.Init(this);
            _flyPool.Add(fly);
        }
    }

    protected override void OnEnable()
    {
        Hear(_LightbulbAttachPoint.Component?.OnItemAttached, OnItemAttached);
        Hear(_LightbulbAttachPoint.Component?.OnItemDetached, OnItemDetached);
        if (_lightbulbAttached)
            StartSwarming();
    }

    void OnItemAttached(AttachableItem item)
    {
        if (item.Item.Data != _LightbulbItemData)
            return;

        _lightbulbAttached = true;
        StartSwarming();
    }

    void OnItemDetached(AttachableItem item)
    {
        if (item.Item.Data != _LightbulbItemData)
            return;

        _lightbulbAttached = false;
        DespawnAllActiveFlies();
    }

    void StartSwarming()
    {
        // A bulb that is put back at once would find the routines of the last time still waiting.
        Restart(ref _swarmRoutine, SwarmRoutine());
        Restart(ref _liquidRoutine, CheckForNearestLiquidRoutine());
    }

    IEnumerator SwarmRoutine()
    {
        while (_lightbulbAttached)
        {
            if (_activeFlies.Count < MAX_ACTIVE_FLY_COUNT)
                SpawnFly();

            var count = _activeFlies.Count;
            // With every fly stuck to something, there is nothing below that would wait.
            if (count == 0)
                yield return null;

            for (var i = 0; i < Math.Min(count, _activeFlies.Count); i++)
            {
                _activeFlies[i].SetDestination(GetDestinationPoint(_activeFlies[i].Transform.Position));
                for (var frame = 0; frame < FRAMES_PER_FLY; frame++)
                    yield return null;
            }
        }
    }

    IEnumerator CheckForNearestLiquidRoutine()
    {
        while (_lightbulbAttached)
        {
            yield return VXYielders.WaitForSeconds(LIQUID_CHECK_TIME);
            if (_lightbulbAttached)
                SearchForNearestLiquid();
        }
    }

    Fly? GetAvailableFlyFromPool()
    {
        foreach (var fly in _flyPool)
        {
            if (fly.AvailableForSpawn)
                return fly;
        }

        return null;
    }

    void AddActiveFly(Fly fly)
    {
        _activeFlies.Add(fly);
        _flyPool.Remove(fly);
    }

    void RemoveActiveFly(Fly fly)
    {
        if (_activeFlies.Remove(fly))
            _flyPool.Add(fly);
    }

    void DespawnFly(Fly fly)
    {
        fly.Despawn(instantly: false);
        RemoveActiveFly(fly);
    }

    Vector3 GetSpawnPoint() => Transform.Position + Random.Direction() * Random.Range(_innerRadius, _outterRadius);

    Vector3 GetDestinationPoint(Vector3 currentPos)
    {
        var direction = (currentPos - Transform.Position).Normalized();
        var angle = Random.Range(_minAngleToNextDestination, _maxAngleToNextDestination) * (Random.Value < 0.5f ? -1 : 1);
        var axis = new Vector3(Random.Value, Random.Value, Random.Value).Normalized();
        return Transform.Position
            + Vector3.Transform(direction, Rotations.AxisAngle(axis, angle)) * Random.Range(_innerRadius, _outterRadius);
    }
}
