namespace Engine;

/// <summary>
/// A piece of behaviour on a scene object. Its life runs through the hooks below in the order they stand here; each is empty,
/// and a class fills those it needs. An exception in a hook is logged with the object, and the game goes on.
/// </summary>
public abstract class Component : Entity
{
    [Flags]
    internal enum LifecycleFlags { None = 0, Registered = 1, Created = 2, Enabled = 4, Started = 8 }

    internal readonly ComponentTypeInfo TypeInfo;
    internal LifecycleFlags Flags;
    internal List<Routine>? Routines;
    SceneObject? _object;
    bool _enabled = true;
    bool _isMarkedForDestroy;

    protected Component() => TypeInfo = ComponentTypeInfo.Of(GetType());

    public SceneObject Object => _object ?? throw new InvalidOperationException($"{GetType().Name} is not attached to an object yet");

    public Transform Transform => Object.Transform;

    /// <summary>The component's own switch. Its hooks run while this is on and its object is active in the hierarchy.</summary>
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

    /// <summary>Whether the enable step has run and the disable step has not.</summary>
    internal bool IsHookEnabled => HasFlag(LifecycleFlags.Enabled);

    internal bool IsPendingDestroy => _isMarkedForDestroy || Object.IsPendingDestroy;

    /// <summary>Takes the component off its object at the end of the tick; until then it lives on.</summary>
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

    // ---- the component's life, in order

    /// <summary>Enter registries here, and only here: every component of a scene does so before any looks something up. Runs on inactive objects too.</summary>
    protected internal virtual void OnRegister() { }

    /// <summary>Once, when the object is first active.</summary>
    protected internal virtual void OnCreate() { }

    protected internal virtual void OnEnable() { }

    /// <summary>Once, in the tick after the component was first enabled, before its first <see cref="OnTick"/>.</summary>
    protected internal virtual void OnStart() { }

    protected internal virtual void OnStep() { }

    protected internal virtual void OnTick() { }

    /// <summary>After all ticks, routines and tweens: what moves by clips takes its pose here, and what is tied to something follows it.</summary>
    protected internal virtual void OnAnimate() { }

    /// <summary>After animation and all ticks, before drawing.</summary>
    protected internal virtual void OnLate() { }

    protected internal virtual void OnDisable() { }

    /// <summary>Runs for all that registered, created or not.</summary>
    protected internal virtual void OnDestroy() { }

    // ---- touches: told after a physics step to all components of the collider's object and of its body's, also to those switched off

    /// <summary>Two colliders overlap, one of them a trigger. Both sides hear it.</summary>
    protected internal virtual void OnTriggerEnter(CollisionPair touch) { }

    /// <summary>Comes once for every enter that was heard, with the same body, whatever has ended it.</summary>
    protected internal virtual void OnTriggerExit(CollisionPair touch) { }

    /// <summary>Two solid colliders meet.</summary>
    protected internal virtual void OnContactEnter(in Contact contact) { }

    /// <summary>In every step while they press on each other and one of them is awake.</summary>
    protected internal virtual void OnContactStay(in Contact contact) { }

    protected internal virtual void OnContactExit(CollisionPair touch) { }

    // ---- routines and delayed calls

    /// <summary>Runs the routine at once up to its first wait. It ends with its object's deactivation, not when only this component is switched off.</summary>
    public Routine StartRoutine(IEnumerator iterator) => Engine.RoutineScheduler.Start(this, iterator);

    public static void StopRoutine(Routine? routine) => routine?.Stop();

    public void StopRoutines() => Engine.RoutineScheduler.StopAll(this);

    /// <summary>Calls the operation after scaled seconds, also if the object is inactive by then. The same one may wait several times.</summary>
    public void CallLater(Action callback, float seconds) => DelayedCalls.Add(this, callback, seconds, interval: 0);

    public void CallEvery(Action callback, float seconds, float initialDelay) => DelayedCalls.Add(this, callback, initialDelay, seconds);

    /// <summary>Drops all pending calls of the operation; without one, all of this component.</summary>
    public void CancelCalls(Action? callback = null) => DelayedCalls.Cancel(this, callback);

    public bool IsCallPending(Action callback) => DelayedCalls.IsPending(this, callback);
}
