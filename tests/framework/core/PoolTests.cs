/*
 * Checks how pools hand out, take back and reuse scene objects, at three levels: one VXObjectPool,
 * a PoolManager that finds templates by name, and the global PoolManager that a PoolingManager
 * sets up. An instance's own active flag decides whether it is free, so tests spawn, deactivate or
 * despawn, and spawn again to see whether the same object returns. A last test covers when
 * StartDisabled switches its object off.
 */
using Vorlix.Pooling;

public sealed class PoolTests : IDisposable
{
    readonly Run _run = new();

    public PoolTests() => Log.IsSilent = true;

    public void Dispose() => _run.Dispose();

    [Fact]
    public void A_pool_spawns_the_first_free_instance_and_none_when_exhausted()
    {
        var errors = 0;
        Log.Written.AddCallback(_ => errors++);
        var pool = new SceneObject("Pool").Add(new VXObjectPool<VXPoolableObject> { _PooledTemplate = Fish(), _poolSize = 2 });
        var first = pool.SpawnInPool(new Vector3(1, 2, 3), Quaternion.Identity)!;
        var second = pool.Spawn()!;
        Assert.Equal(new Vector3(1, 2, 3), first.Transform.Position);
        Assert.True(first.IsActive && second.IsActive);
        Assert.False(pool.HasAvailableInstances());
        Assert.Null(pool.Spawn());
        // An exhausted pool returns null and logs one entry; the size of 2 is a hard limit here.
        Assert.Equal(1, errors);

        // Deactivating an instance frees it; deactivating only its parent doesn't.
        first.Object.ActiveSelf = false;
        Assert.Same(first, pool.Spawn());
        // An inactive parent hides the instance but leaves its own flag set. If that counted as
        // free, the pool could hand it out twice.
        pool.Object.ActiveSelf = false;
        Assert.True(first.IsSpawned);
        pool.Object.ActiveSelf = true;

        // The last spawn was the reused first instance, so the first call frees it. The second
        // call doesn't go on to the one spawned before, and logs nothing.
        pool.DespawnLastSpawned();
        pool.DespawnLastSpawned();
        Assert.True(second.IsSpawned);
        pool.Despawn(second.Transform);
        Assert.False(second.IsActive);
        // An object that isn't from the pool is reported, which makes the second entry.
        pool.Despawn(new SceneObject("Stranger").Transform);
        Assert.Equal(2, errors);
    }

    [Fact]
    public void An_instance_spawned_by_name_is_returned_and_reused()
    {
        var pools = new SceneObject("Pools").Add(new PoolManager { Templates = [Fish(), Effects.Puff] });
        var fish = pools.Spawn("Fish", Vector3.One, Quaternion.Identity)!;
        pools.Despawn(fish.Transform);
        Assert.False(fish.ActiveInHierarchy);
        // Getting the same object back shows that it was kept and not built anew.
        Assert.Same(fish, pools.Spawn("Fish", Vector3.Zero, Quaternion.Identity));

        var puff = pools.Spawn("Puff", Vector3.One, Quaternion.Identity)!;
        // The puff ends by itself in this time and has to be deactivated, not destroyed, so that
        // it can be reused.
        _run.Play(2);

        Assert.False(puff.ActiveSelf);
        Assert.False(puff.IsDestroyed);
        Assert.Null(pools.Spawn("Whale", Vector3.One, Quaternion.Identity));
    }

    [Fact]
    public void The_global_pool_is_created_in_the_first_level_that_needs_it()
    {
        var (menu, swamp) = (new LevelData { Name = "Menu" }, new LevelData { Name = "Swamp" });
        TestScene.Enter("One", () => new SceneObject("Game").Add(
                new VXGameCore
                {
                    presetManagers =
                    [
                        () => new LevelManager { isSuperManager = true },
                        () =>
                            new PoolingManager
                            {
                                isSuperManager = true,
                                _skipLoadLevels = [menu],
                                _poolManagerObject = new() { Templates = [Fish()] },
                            },
                    ],
                }
            ));

        // This level is on the skip list, so a tick must not create the pool.
        LevelManager.instance!.OverrideLevelData(menu);
        _run.Tick();
        Assert.Null(PoolManager.Instance);

        LevelManager.instance.OverrideLevelData(swamp);
        // The pool appears once a scene is entered with a level that isn't skipped. The second
        // entry must keep the same pool.
        TestScene.Enter("One");
        var pools = PoolManager.Instance;
        TestScene.Enter("One");
        Assert.NotNull(pools);
        Assert.Same(pools, PoolManager.Instance);
    }

    /// <summary>
    /// AtCreation takes effect within Add, BeforeFirstFrame at the first tick. The last row is an
    /// object restored from a save, which stays active.
    /// </summary>
    [Theory]
    [InlineData(StartDisabled.StartupTime.AtCreation, false, false, false)]
    [InlineData(StartDisabled.StartupTime.BeforeFirstFrame, false, true, false)]
    [InlineData(StartDisabled.StartupTime.BeforeFirstFrame, true, true, true)]
    internal void StartDisabled_deactivates_its_object_unless_loaded_from_a_save(
        StartDisabled.StartupTime when,
        bool isSaved,
        bool atFirst,
        bool later
    )
    {
        var thing = new SceneObject("Thing");
        thing.Add(new StartDisabled { _WhenToDisable = when, LoadedFromSave = isSaved });
        Assert.Equal(atFirst, thing.ActiveSelf);
        _run.Tick();
        Assert.Equal(later, thing.ActiveSelf);
    }

    /// <summary>
    /// The factory builds a new object on each call, so instances share nothing. The
    /// VXPoolableObject on it is the component type that the pool hands out.
    /// </summary>
    static Template Fish() => new("Fish", static () =>
        {
            var fish = new SceneObject("Fish");
            fish.Add(new VXPoolableObject());
            return fish;
        });
}
