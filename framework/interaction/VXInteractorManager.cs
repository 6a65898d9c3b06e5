/*
 * Keeps the registered interactors grouped by controller and updates them in order on each tick
 * while interaction is on. The groups belong to the live manager instance, while the instance
 * reference, the lock owners and the select event sit in a State object fetched through Run.Get,
 * so the static members work without an instance. Lookups go from the controller to a group index
 * and then to an interactor type, and a miss comes back as null or false. Interactors have to be
 * registered before they are updated or found.
 */
using System.Diagnostics.CodeAnalysis;

namespace Vorlix.InteractionSystem;

/// <summary>The interactors of one controller, in registration order.</summary>
internal struct VXInteractorGroup(VXInput.Controller controller, VXInteractorBase[] interactors)
{
    public VXInput.Controller controller = controller;
    /// <summary>
    /// The manager creates a group with one interactor and drops the group along with its last one,
    /// so it leaves no empty groups behind.
    /// </summary>
    public VXInteractorBase[] interactors = interactors;
}

/// <summary>
/// Registry of all interactors; updates them every tick while interaction is enabled. The first scene's instance lasts for the
/// whole run.
/// </summary>
[Order(Order.MANAGERS)]
internal sealed class VXInteractorManager : Component
{
    readonly bool _useItemRetrieval = true;
    /// <summary>
    /// Recall halves this value for the glow: 1.5 gives 0.75 seconds.
    /// </summary>
    readonly float _itemRetrievalCooldownTime = 1.5f;

    /// <summary>
    /// Empty, not null, before the first registration. The elements are structs, so a change to a
    /// group must go through the array index or a ref; a change to a local copy would be lost.
    /// </summary>
    VXInteractorGroup[] _interactorGroups = [];
    bool _useDistancePush;
    bool _interactionEnabled = true;

    static State RunState => Run.Get<State>();

    public static bool Exists => RunState.Instance.Live() is not null;

    /// <summary>
    /// Throws instead of returning null, so code that may run without a manager should test Exists
    /// first.
    /// </summary>
    public static VXInteractorManager instance =>
        RunState.Instance.Live() ?? throw new InvalidOperationException("No VXInteractorManager is alive: the first scene needs one");

    /// <summary>True if the game has enabled interaction and no lock is held.</summary>
    public bool InteractionEnabled => _interactionEnabled && !RunState.LockOwners.IsLocked;

    /// <summary>
    /// Suspends all interactors until the owner removes its lock. <see cref="SetInteractionEnabled"/> takes effect afterwards.
    /// </summary>
    public static void AddLock(object owner) => RunState.LockOwners.Add(owner);

    /// <summary>
    /// Leaves the game's own flag alone: interaction resumes only if that flag is on and no other
    /// lock is held.
    /// </summary>
    public static void RemoveLock(object owner) => RunState.LockOwners.Remove(owner);

    /// <summary>While interaction is off, interactors ignore input: held items stay in the hand.</summary>
    public void SetInteractionEnabled(bool on) => _interactionEnabled = on;

    /// <summary>Whether hands can activate touch objects from a distance.</summary>
    public void SetDistancePush(bool on) => _useDistancePush = on;

    public bool UsingDistancePush() => _useDistancePush;

    /// <summary>Whether lost items are retrieved.</summary>
    public bool UsingItemRetrieval() => _useItemRetrieval;

    /// <summary>Seconds. A lost item glows for half of it before it is moved.</summary>
    public float GetItemRetrievalCooldown() => _itemRetrievalCooldownTime;

    // ---- registry

    /// <summary>A controller has one interactor of each type; a second one is refused.</summary>
    public bool RegisterInteractor(VXInteractorBase interactor, VXInteractorType type, VXInput.Controller controller)
    {
        var group = FindGroup(controller);
        if (group < 0)
        {
            // The first interactor of a controller opens its group, so there is no type to clash
            // with yet.
            _interactorGroups = _interactorGroups.AddToArray(new VXInteractorGroup(controller, [interactor]));
            return true;
        }

        // Refusing duplicates here is what lets FindInGroup stop at its first match.
        if (FindInGroup(group, type) is not null)
        {
            Log.Error("Interactor type " + type + " is already registered for controller " + controller + "!", interactor);
            return false;
        }

        _interactorGroups[group].interactors = _interactorGroups[group].interactors.AddToArray(interactor);
        return true;
    }

    /// <summary>
    /// An empty registry logs an error, whereas an unknown controller or type returns silently.
    /// </summary>
    public void RemoveInteractor(VXInteractorType type, VXInput.Controller controller)
    {
        if (_interactorGroups.Length == 0)
        {
            Log.Error("Unable to remove interactor because the interactor group array is null.", this);
            return;
        }

        var group = FindGroup(controller);
        if (group < 0 || FindInGroup(group, type) is not { } interactor)
            return;

        // The interactor is still registered while its Remove runs. If Remove throws, it is
        // unregistered all the same and the exception goes on to the caller.
        try
        {
            interactor.Remove();
        }
        finally
        {
            RemoveFromGroup(group, interactor);
        }
    }

    /// <summary>
    /// An empty registry gives null without a log entry; once any group exists, a miss also logs a
    /// warning.
    /// </summary>
    public VXInteractorBase? GetInteractor(VXInteractorType type, VXInput.Controller controller)
    {
        if (_interactorGroups.Length == 0)
            return null;

        var group = FindGroup(controller);
        if (group >= 0 && FindInGroup(group, type) is { } interactor)
            return interactor;

        Log.Warning("Could not find interactor of type " + type + " for controller " + controller + ".", this);
        return null;
    }

    public int GetInteractorGroupCount() => _interactorGroups.Length;

    /// <summary>
    /// Hands out the registry's own array, not a copy. Adding or dropping a group assigns a new
    /// array, so a reference kept by the caller goes stale.
    /// </summary>
    public VXInteractorGroup[] GetInteractorGroups() => _interactorGroups;

    /// <summary>
    /// Null can mean either that no such interactor is registered or that it hovers over nothing.
    /// </summary>
    public Collider? GetHoveredCollider(VXInput.Controller controller, VXInteractorType type) =>
        FindInteractor(controller, type)?.GetHoveredCollider();

    public bool HasHoveredCollider(VXInput.Controller controller, VXInteractorType type) =>
        FindInteractor(controller, type)?.HasHoveredCollider() ?? false;

    public VXInteractiveObjectBase? GetSelectedInteractiveObject(VXInput.Controller controller, VXInteractorType type) =>
        FindInteractor(controller, type)?.GetSelectedInteractiveObject();

    public VXInteractiveObjectBase? GetHoveredInteractiveObject(VXInput.Controller controller, VXInteractorType type) =>
        FindInteractor(controller, type)?.GetHoveredInteractiveObject();

    public bool HasSelectedInteractiveObject(VXInput.Controller controller, VXInteractorType type) =>
        FindInteractor(controller, type)?.HasSelectedInteractiveObject() ?? false;

    public bool HasHoveredInteractiveObject(VXInput.Controller controller, VXInteractorType type) =>
        FindInteractor(controller, type)?.HasHoveredInteractiveObject() ?? false;

    /// <summary>
    /// Matches only the interactor's own object; for its child objects use IsChildOfInteractor.
    /// </summary>
    public bool IsInteractor(SceneObject obj, [NotNullWhen(true)] out VXInteractorBase? interactor)
    {
        foreach (var group in _interactorGroups)
        {
            foreach (var candidate in group.interactors)
            {
                if (candidate.Object != obj)
                    continue;

                interactor = candidate;
                return true;
            }
        }

        interactor = null;
        return false;
    }

    /// <summary>Whether a transform is part of an interactor's hierarchy, such as a finger of a hand.</summary>
    public bool IsChildOfInteractor(Transform objectTransform, [NotNullWhen(true)] out VXInteractorBase? interactor)
    {
        foreach (var group in _interactorGroups)
        {
            foreach (var candidate in group.interactors)
            {
                // The interactor's own transform counts too. If several interactors match, the
                // first in group order wins.
                if (!objectTransform.IsSelfOrDescendantOf(candidate.Transform))
                    continue;

                interactor = candidate;
                return true;
            }
        }

        interactor = null;
        return false;
    }

    /// <summary>Makes every interactor release its selected object.</summary>
    public void ForceDeselectAll()
    {
        foreach (var group in _interactorGroups)
        {
            foreach (var interactor in group.interactors)
                interactor.ForceDeselect();
        }
    }

    protected override void OnCreate()
    {
        // A live manager from an earlier scene keeps its place, and the newcomer destroys itself
        // before it can replace the shared reference.
        if (Exists)
        {
            Object.Destroy();
            return;
        }

        RunState.Instance = this;
        Object.MakePersistent();
    }

    protected override void OnTick()
    {
        // Tested once per tick, so a lock taken during an update stops the interactors from the
        // next tick on.
        if (!InteractionEnabled)
            return;

        // The arrays are re-read each iteration: an update may register or remove interactors.
        for (var group = 0; group < _interactorGroups.Length; group++)
        {
            // The group bound is tested again because an update may drop the group. With two
            // groups, if group 1 loses its last interactor, the length becomes 1 and 1 < 1 ends
            // the loop before the index is used.
            for (var i = 0; group < _interactorGroups.Length && i < _interactorGroups[group].interactors.Length; i++)
                _interactorGroups[group].interactors[i].UpdateInteractor();
        }
    }

    void RemoveFromGroup(int group, VXInteractorBase interactor)
    {
        // The ref points at the field inside the array element, so the assignment below reaches
        // the registry itself.
        ref var interactors = ref _interactorGroups[group].interactors;
        if (interactors.Length > 1)
            interactors = interactors.RemoveFromArray(Array.IndexOf(interactors, interactor));
        else
            _interactorGroups = _interactorGroups.RemoveFromArray(group);
    }

    /// <summary>
    /// Like FindGroup, but logs a miss; either way the result is -1.
    /// </summary>
    int GetControllerGroupID(VXInput.Controller controller)
    {
        if (_interactorGroups.Length == 0)
        {
            Log.Info("Attempted to access a controller's interactor group before the interactor groups were initialized.", this);
            return -1;
        }

        var group = FindGroup(controller);
        if (group < 0)
            Log.Info("No group exists for requested controller type.", this);

        return group;
    }

    /// <summary>
    /// A missing controller is logged by GetControllerGroupID, a missing type is not.
    /// </summary>
    VXInteractorBase? FindInteractor(VXInput.Controller controller, VXInteractorType type)
    {
        var group = GetControllerGroupID(controller);
        return group < 0 ? null : FindInGroup(group, type);
    }

    int FindGroup(VXInput.Controller controller)
    {
        for (var i = 0; i < _interactorGroups.Length; i++)
        {
            if (_interactorGroups[i].controller == controller)
                return i;
        }

        return -1;
    }

    /// <summary>
    /// Needs a valid index: callers rule out -1 first, since it would throw here.
    /// </summary>
    VXInteractorBase? FindInGroup(int group, VXInteractorType type)
    {
        foreach (var interactor in _interactorGroups[group].interactors)
        {
            if (interactor.GetInteractorType() == type)
                return interactor;
        }

        return null;
    }

    /// <summary>
    /// Subscriptions are held in the run's state, not in the manager, so they can be made before
    /// one exists.
    /// </summary>
    public static class Events
    {
        /// <summary>Raised when an interactor tries to select an object, which may still refuse.</summary>
        public static VXEvent<SceneObject, VXInteractorBase> OnSelect => RunState.Selected;

        internal static void RaiseSelect(SceneObject obj, VXInteractorBase interactor) => RunState.Selected.Raise(obj, interactor);
    }

    sealed class State
    {
        /// <summary>
        /// Set only in OnCreate and not cleared on destruction, which is why readers go through
        /// Live().
        /// </summary>
        public VXInteractorManager? Instance { get; set; }
        public LockOwners LockOwners { get; } = new();
        public VXEvent<SceneObject, VXInteractorBase> Selected { get; } = new();
    }
}
