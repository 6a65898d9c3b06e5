/// <summary>The order of lifecycle hooks as scenes load and unload. All of the game's registries rely on it.</summary>
public sealed class LifeTests : IDisposable
{
    readonly Run _run = new();
    /// <summary>
    /// Shared by the hook loggers of a test, so the list shows the order across objects. TakeEvents
    /// empties it, and each check sees what is new.
    /// </summary>
    readonly List<string> _events = [];

    public void Dispose() => _run.Dispose();

    [Fact]
    public void A_scene_registers_before_creation_and_is_destroyed_before_the_next_loads()
    {
        Scenes.Add(new BareScene("One", () =>
            {
                Put("late", new HookLogger(_events));
                // The object is switched off after its component was added, yet no create is
                // expected: hooks wait until the scene is built. Asleep, it registers but is
                // neither created nor enabled.
                Put("asleep", new HookLogger(_events)).ActiveSelf = false;
                Put("core", new EarlyHookLogger(_events));
                Put("hand", new HandHookLogger(_events));
            }), new BareScene("Two", () => Put("new", new HookLogger(_events))));

        Scenes.Load("One");
        _run.Tick();
        // The objects were built as late, asleep, core, hand, but the hooks follow the Order
        // attributes. The core component is even created before the others register, so they can
        // already rely on it. Start and tick wait for the next tick.
        Assert.Equal(
            "core create, core register, hand register, late register, asleep register, hand create, late create, core enable, hand enable, late enable",
            TakeEvents()
        );

        _run.Tick();
        Assert.Equal("core start, hand start, late start, core tick, hand tick, late tick", TakeEvents());

        Scenes.Load("Two");
        _run.Tick();
        // The old scene ticks once more and is then taken down in the order in which it was built,
        // not by Order. Each object is disabled and destroyed before the next one's turn, and
        // "asleep", which was never enabled, gets no disable.
        Assert.Equal(
            "core tick, hand tick, late tick, late disable, late destroy, asleep destroy, core disable, core destroy, hand disable, hand destroy, new register, new create, new enable",
            TakeEvents()
        );
    }

    [Fact]
    public void Objects_that_a_level_drops_are_gone_before_registration()
    {
        Scenes.Add(new BareScene("Level", () =>
            {
                // The Dropper's order puts its creation before the others' registration. It
                // destroys its object there, so the logger beside it must stay silent altogether.
                var dropped = Put("dropped", new Dropper());
                dropped.Add(new HookLogger(_events));
                Put("kept", new HookLogger(_events));
            }));

        Scenes.Load("Level");
        _run.Tick();

        Assert.Equal("kept register, kept create, kept enable", TakeEvents());
        Assert.Null(Scenes.FindObject("dropped"));
    }

    [Fact]
    public void Deactivation_reaches_all_descendants_at_once_and_activation_creates_only_once()
    {
        // The parent is inactive before the child exists, so the child is never active for a
        // moment.
        var parent = new SceneObject("parent") { ActiveSelf = false };
        var child = new SceneObject("child", parent.Transform);
        child.Add(new HookLogger(_events));
        // Outside a scene's build the hooks run within the call itself, so this test needs no
        // tick.
        Assert.Equal("child register", TakeEvents());

        parent.ActiveSelf = true;
        Assert.Equal("child create, child enable", TakeEvents());

        parent.ActiveSelf = false;
        Assert.Equal("child disable", TakeEvents());
        // The child's own switch stays on; it is inactive just because of its parent. That is why
        // it wakes when it leaves the parent below, with an enable but no second create.
        Assert.True(child.ActiveSelf);

        child.Transform.SetParent(null);
        Assert.Equal("child enable", TakeEvents());

        child.Transform.SetParent(parent.Transform);
        Assert.Equal("child disable", TakeEvents());
    }

    [Fact]
    public void A_destroyed_object_stays_live_until_the_tick_ends_and_then_reads_as_null()
    {
        var thing = new SceneObject("thing");
        var component = thing.Add(new HookLogger(_events));
        _run.Tick();
        // Throws away the hooks of the first tick, so that the list below starts with the
        // destruction.
        TakeEvents();

        thing.Destroy();
        // Destroy just marks the object. Until the tick is over it counts as live, and it even
        // ticks once more, as the events below show.
        Assert.NotNull(component.Live());
        Assert.True(component.IsActive);

        _run.Tick();
        Assert.Equal("thing tick, thing disable, thing destroy", TakeEvents());
        Assert.Null(component.Live());
        Assert.Null(thing.Live());
    }

    [Fact]
    public void Children_may_leave_a_dying_parent_in_its_disable_step()
    {
        var parent = new SceneObject("parent");
        var child = new SceneObject("child", parent.Transform);
        child.Transform.Position = new Vector3(1, 2, 3);
        // The child is handed over ready made. When the parent is disabled on its way out, the
        // Rescuer moves the child to the root, and the destruction must then pass it by.
        parent.Add(new Rescuer { Rescued = child });

        parent.Destroy();
        _run.Tick();

        Assert.NotNull(child.Live());
        Assert.True(child.ActiveInHierarchy);
        Assert.Equal(new Vector3(1, 2, 3), child.Transform.Position);
    }

    /// <summary>
    /// Covers both ways out of a scene: unloading an added one, and replacing the active one by
    /// another.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_object_unparented_during_unload_is_destroyed_with_the_scene(bool isAdded)
    {
        // Filled when the scene is built, which happens in the tick after the load and not in the
        // call.
        SceneObject child = null!;
        Scenes.Add(new BareScene("Empty", () => { }), new BareScene("Room", () =>
            {
                child = Put("child", new HookLogger(_events));
                // The child must be assigned by now, as the Rescuer takes it in its initializer.
                child.Transform.SetParent(Put("parent", new Rescuer { Rescued = child }).Transform);
            }));
        Scenes.Load("Empty");
        var load = isAdded ? Scenes.LoadAdditive("Room") : Scenes.Load("Room");
        // The scene of the load is read after this tick, once the load has been carried out.
        _run.Tick();

        if (isAdded)
            Scenes.Unload(load.Scene!);
        else
            Scenes.Load("Empty");
        _run.Tick();

        // The Rescuer hangs the child at the root while the scene goes down. It must still be
        // disabled and destroyed, as it would otherwise survive its scene.
        Assert.EndsWith("child disable, child destroy", TakeEvents());
        Assert.Null(child.Live());
    }

    [Fact]
    public void A_reused_pooled_object_has_its_own_scale_and_belongs_to_the_scene()
    {
        Scenes.Add(new BareScene("Room", () => { }));
        Scenes.Load("Room");
        _run.Tick();
        var pool = new SceneObject("pool").Add(new PoolManager { Templates = [new Template("fish", static () => new SceneObject(""))] });
        // The pool outlives scenes, so a fish that comes out of it must be assigned to the active
        // scene again.
        pool.Object.MakePersistent();
        var bowl = new SceneObject("bowl").Transform;
        var fish = pool.Spawn("fish", Vector3.Zero, Quaternion.Identity, bowl)!;
        // Below a parent of scale zero the fish has a world scale of zero too. If the pool kept
        // that when it takes the fish back, the fish would stay invisible at its next use.
        bowl.LocalScale = Vector3.Zero;
        fish.ActiveSelf = false;
        pool.Despawn(fish.Transform);

        Assert.Same(fish, pool.Spawn("fish", Vector3.Zero, Quaternion.Identity));
        Assert.Equal(Vector3.One, fish.Transform.Scale);
        Assert.Same(Scenes.Active, fish.Scene);
    }

    [Fact]
    public void Switching_off_and_on_leaves_no_garbage()
    {
        // Made outside the measured action, so the cost of its creation doesn't count. The Idler
        // has a tick hook, so switching it also takes it out of the ticking components and back.
        var thing = Put("thing", new Idler());
        Assert.Equal(
            0,
            Garbage.Of(() =>
            {
                thing.ActiveSelf = false;
                _run.Tick();
                thing.ActiveSelf = true;
                _run.Tick();
            })
        );
    }

    [Fact]
    public void A_copy_of_a_template_is_complete_when_the_call_returns()
    {
        var template = new Template("pair", () =>
        {
            // The nameless top object takes the name of its template, which is why the events
            // speak of "pair".
            var top = new SceneObject("");
            top.Add(new HookLogger(_events));
            new SceneObject("inner", top.Transform).Add(new HookLogger(_events));
            return top;
        });

        var copy = template.Instantiate(new Vector3(0, 1, 0), Quaternion.Identity);

        // The hooks go through the whole copy step by step: both objects are registered before
        // either is created, and both are created before either is enabled. No tick is needed.
        Assert.Equal("pair register, inner register, pair create, inner create, pair enable, inner enable", TakeEvents());
        Assert.Equal(1, copy.Find("inner")!.Transform.Position.Y);
    }

    [Fact]
    public void A_throwing_component_is_logged_once_per_fault_and_stops_no_other()
    {
        Log.IsSilent = true;
        var errors = new List<LogEntry>();
        // This listener comes first and throws at each entry, so the second one gets its entries
        // only if the log carries on after a failure.
        Log.Written.AddCallback(_ => throw new InvalidOperationException("a broken listener"));
        Log.Written.AddCallback(errors.Add);
        new SceneObject("broken").Add(new Thrower());
        new SceneObject("sound").Add(new HookLogger(_events));

        _run.Tick(5);

        Assert.EndsWith("sound tick, sound tick", TakeEvents());
        // One entry for the failed creation and one for the tick, though several ticks fail in the
        // same way.
        Assert.Equal(2, errors.Count(error => $"{error.Context}" == "Thrower on broken"));
        // The third entry is the broken listener's own fault, which is logged once as well.
        Assert.Equal(3, errors.Count);
    }

    /// <summary>What has happened since the last call.</summary>
    string TakeEvents() => string.Join(", ", _events.Drain());

    static SceneObject Put(string name, Component component)
    {
        var placed = new SceneObject(name);
        placed.Add(component);
        return placed;
    }

    /// <summary>
    /// Takes its name as an argument, so that one class can serve as several scenes within a test.
    /// </summary>
    sealed class BareScene(string name, Action build) : SceneBuilder
    {
        public override string Name => name;

        public override void Build() => build();
    }

    /// <summary>
    /// Not sealed, because the order is an attribute of the class: the loggers for other orders
    /// derive from it and add nothing else.
    /// </summary>
    class HookLogger(List<string> log) : Component
    {
        protected override void OnRegister() => Tell("register");

        protected override void OnCreate() => Tell("create");

        protected override void OnEnable() => Tell("enable");

        protected override void OnStart() => Tell("start");

        protected override void OnTick() => Tell("tick");

        protected override void OnDisable() => Tell("disable");

        protected override void OnDestroy() => Tell("destroy");

        void Tell(string what) => log.Add($"{Object.Name} {what}");
    }

    [Order(Order.CORE)]
    sealed class EarlyHookLogger(List<string> log) : HookLogger(log);

    [Order(Order.HANDS)]
    sealed class HandHookLogger(List<string> log) : HookLogger(log);

    [Order(Order.SELECTION)]
    sealed class Dropper : Component
    {
        protected override void OnCreate() => Object.Destroy();
    }

    sealed class Idler : Component
    {
        protected override void OnTick() { }
    }

    sealed class Rescuer : Component
    {
        public required SceneObject Rescued { get; init; }

        protected override void OnDisable() => Rescued.Transform.SetParent(null);
    }

    sealed class Thrower : Component
    {
        protected override void OnCreate() => throw new InvalidOperationException("born broken");

        protected override void OnTick() => throw new InvalidOperationException("still broken");
    }
}
