namespace Engine;

/// <summary>
/// A behaviour on a scene object. The lifecycle hooks run in the order they are declared here; override those you need.
/// An exception in a hook is logged with the object, and the game continues.
/// </summary>
public abstract class Component : Entity
{
    [Flags]
    internal enum LifecycleFlags
    {
        None = 0,
        Registered = 1,
        Created = 2,
        Enabled = 4,
        Started = 8,
    }

    internal readonly ComponentTypeInfo TypeInfo;
    internal LifecycleFlags Flags;
    internal List<Routine>? Routines;
    List<Action>? _unsubscriptions;
    SceneObject? _object;
    bool _enabled = true;
    bool _isMarkedForDestroy;

    protected Component() => TypeInfo = ComponentTypeInfo.Of(GetType());

    public SceneObject Object => _object ?? throw new InvalidOperationException($"{GetType().Name} is not attached to an object yet");

    /// <summary>False until the component has been added to an object.</summary>
    public bool HasObject => _object is not null;

    public Transform Transform => Object.Transform;

    /// <summary>The component's own enabled flag. Its hooks run while this is set and its object is active in the hierarchy.</summary>
    public bool Enabled
    {
        get => _enabled;
        set
        {
            if (_enabled == value)
                return;

            _enabled = value;
            if (_object is not null)
                Lifecycle.UpdateEnabled(this);
        }
    }

    public bool IsActive => _enabled && _object is { ActiveInHierarchy: true };

    /// <summary>True between OnEnable and OnDisable.</summary>
    internal bool IsHookEnabled => HasFlag(LifecycleFlags.Enabled);

    internal bool IsPendingDestroy => _isMarkedForDestroy || Object.IsPendingDestroy;

    /// <summary>Removes the component at the end of the tick; until then it keeps running.</summary>
    public void Destroy()
    {
        if (_isMarkedForDestroy || IsDestroyed)
            return;

        _isMarkedForDestroy = true;
        Run.Get<Scenes>().MarkForDestroy(this);
    }

    internal bool HasFlag(LifecycleFlags flag) => (Flags & flag) != 0;

    internal void AttachTo(SceneObject owner)
    {
        if (_object is not null)
            throw new InvalidOperationException($"{this} is already attached to an object");

        _object = owner;
    }

    public override string ToString() => $"{GetType().Name} on {_object?.Name ?? "nothing"}";

    // ---- lifecycle hooks, in order

    /// <summary>
    /// Add to registries here only: all components of a scene register before any does a lookup. Runs on inactive objects too.
    /// </summary>
    protected internal virtual void OnRegister() { }

    /// <summary>Called once, when the object is first active.</summary>
    protected internal virtual void OnCreate() { }

    protected internal virtual void OnEnable() { }

    /// <summary>Called once, in the tick after the component was first enabled, before its first <see cref="OnTick"/>.</summary>
    protected internal virtual void OnStart() { }

    protected internal virtual void OnStep() { }

    protected internal virtual void OnTick() { }

    /// <summary>Called after all ticks, routines and tweens. Animation clips and constraints are applied here.</summary>
    protected internal virtual void OnAnimate() { }

    /// <summary>Called after animation, before rendering.</summary>
    protected internal virtual void OnLate() { }

    protected internal virtual void OnDisable() { }

    /// <summary>Called on every component that registered, even if <see cref="OnCreate"/> never ran.</summary>
    protected internal virtual void OnDestroy() { }

    // ---- channels and callbacks

    /// <summary>Listens until the component is disabled. Usually called in <see cref="OnEnable"/>.</summary>
    /// <param name="source">Null for a channel that isn't wired.</param>
    protected void Hear<TListener>(IEventSource<TListener>? source, TListener listener)
        where TListener : Delegate
    {
        if (source is null)
            return;

        source.Subscribe(listener);
        (_unsubscriptions ??= []).Add(() => source.Unsubscribe(listener));
    }

    /// <summary>Called just before <see cref="OnDisable"/>.</summary>
    internal void StopHearing()
    {
        if (_unsubscriptions is null)
            return;

        foreach (var unsubscribe in _unsubscriptions)
            unsubscribe();

        _unsubscriptions.Clear();
    }

    // ---- collision callbacks: sent after a physics step to all components on the collider's and its body's object, even disabled ones

    /// <summary>Called on both sides when a trigger and another collider begin to overlap.</summary>
    protected internal virtual void OnTriggerEnter(CollisionPair touch) { }

    /// <summary>Called once for every enter, with the same body, whatever ended the overlap.</summary>
    protected internal virtual void OnTriggerExit(CollisionPair touch) { }

    /// <summary>Called when two non-trigger colliders begin to touch.</summary>
    protected internal virtual void OnContactEnter(in Contact contact) { }

    /// <summary>Called every step while two colliders touch and one of them is awake.</summary>
    protected internal virtual void OnContactStay(in Contact contact) { }

    protected internal virtual void OnContactExit(CollisionPair touch) { }

    // ---- routines and delayed calls

    /// <summary>
    /// Starts a coroutine and runs it to its first yield. Deactivating the object stops it; disabling the component doesn't.
    /// </summary>
    public Routine StartRoutine(IEnumerator iterator) => RoutineScheduler.Start(this, iterator);

    /// <summary>Starts a coroutine that must not run twice at a time. While the last one runs, this does nothing.</summary>
    /// <param name="running">The field that keeps the routine.</param>
    /// <returns>Whether it was started.</returns>
    public bool StartOnce(ref Routine? running, IEnumerator iterator)
    {
        if (running is { IsRunning: true })
            return false;

        RoutineScheduler.Start(this, iterator, ref running);
        return true;
    }

    /// <summary>Starts a coroutine that must not run twice at a time. If the last one still runs, it is stopped first.</summary>
    /// <inheritdoc cref="StartOnce" path="/param"/>
    public Routine Restart(ref Routine? running, IEnumerator iterator)
    {
        running?.Stop();
        return RoutineScheduler.Start(this, iterator, ref running);
    }

    public static void StopRoutine(Routine? routine) => routine?.Stop();

    public void StopRoutines() => RoutineScheduler.StopAll(this);

    /// <summary>
    /// Invokes the callback after scaled seconds, even if the object is inactive by then. It may be scheduled several times.
    /// </summary>
    public void CallLater(Action callback, float seconds) => DelayedCalls.Add(this, callback, seconds, interval: 0);

    public void CallEvery(Action callback, float seconds, float initialDelay) => DelayedCalls.Add(this, callback, initialDelay, seconds);

    /// <summary>Cancels the pending calls of the callback, or with null all of this component's.</summary>
    public void CancelCalls(Action? callback = null) => DelayedCalls.Cancel(this, callback);
}
