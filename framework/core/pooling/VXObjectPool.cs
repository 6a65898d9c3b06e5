/*
 * Hands out instances made in OnCreate instead of creating them on demand. Each spawn method takes
 * the first instance whose IsSpawned is false, and the instance then activates and places itself.
 * Despawning returns it to the pool's transform and makes it free again. The pool keeps no
 * separate free list, so the instances' own flags decide what is available.
 */
namespace Vorlix.Pooling;

/// <summary>A fixed-size pool of instances, created up front.</summary>
internal class VXObjectPool<T> : Component
    where T : VXPoolableObject
{
    internal Template? _PooledTemplate;
    internal int _poolSize = 10;

    protected T[] _pooledObjects = [];
    T? _lastSpawnedInstance;

    public bool HasAvailableInstances() => FindFree() is not null;

    /// <summary>Spawns the first free instance at its current pose. Returns null if the pool is exhausted.</summary>
    public T? Spawn()
    {
        var free = GetFirstAvailableObject();
        free?.Spawn();
        return free;
    }

    public T? SpawnInPool(Vector3 position, Quaternion rotation, bool applyInLocalSpace = false)
    {
        var free = GetFirstAvailableObject();
        free?.Spawn(position, rotation, applyInLocalSpace);
        return free;
    }

    /// <summary>
    /// The instance is reparented before it is posed, so a local pose is relative to the new
    /// parent.
    /// </summary>
    public T? SpawnOutsidePool(Vector3 position, Quaternion rotation, Transform parent, bool applyInLocalSpace = false)
    {
        var free = GetFirstAvailableObject();
        free?.SpawnOutsidePool(position, rotation, parent, applyInLocalSpace);
        return free;
    }

    public void Despawn(T? obj, bool immediately = false) => obj?.Despawn(immediately);

    /// <summary>
    /// Matches by transform id, so pass the transform of the pooled instance itself, not of a
    /// child.
    /// </summary>
    public void Despawn(Transform transform, bool immediately = false)
    {
        foreach (var pooled in _pooledObjects)
        {
            if (pooled.TransformInstanceID != transform.Id)
                continue;

            pooled.Despawn(immediately);
            return;
        }

        Log.Error($"Could not despawn {transform.Object.Name} because the object is not an instance of pool {Object.Name}.", Object);
    }

    /// <summary>
    /// Remembers one instance only; a second call in a row does nothing.
    /// </summary>
    public void DespawnLastSpawned(bool immediately = false)
    {
        _lastSpawnedInstance?.Despawn(immediately);
        _lastSpawnedInstance = null;
    }

    public void DespawnAll(bool immediately = false)
    {
        foreach (var pooled in _pooledObjects)
            pooled.Despawn(immediately);
    }

    protected override void OnCreate() => CreatePool();

    /// <summary>Override to pool existing scene objects: fill <see cref="_pooledObjects"/> with them and call Init on each.</summary>
    protected virtual void CreatePool()
    {
        // A negative size gives an empty pool, from which every spawn logs an error and returns
        // null.
        _pooledObjects = new T[Math.Max(0, _poolSize)];
        for (var i = 0; i < _pooledObjects.Length; i++)
        {
            var copy = _PooledTemplate!.Instantiate();
            // An instance copies ActiveSelf into IsSpawned when enabled or disabled, so it must be
            // inactive to count as free.
            copy.ActiveSelf = false;
            copy.Transform.SetParent(Transform);
            _pooledObjects[i] = copy.Get<T>()!;
            // Gives the instance the parent it returns to on despawn and the id that Despawn looks
            // up.
            _pooledObjects[i].Init(Transform);
        }
    }

    T? GetFirstAvailableObject()
    {
        // Recorded only on success, so a failed spawn leaves the previous instance as the last
        // spawned.
        if (FindFree() is { } free)
            return _lastSpawnedInstance = free;

        Log.Error("No objects available for spawn!", Object);
        return null;
    }

    T? FindFree()
    {
        foreach (var pooled in _pooledObjects)
        {
            if (!pooled.IsSpawned)
                return pooled;
        }

        return null;
    }
}
