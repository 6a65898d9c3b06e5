using Vorlix;
using Vorlix.InteractionSystem;

/// <summary>
/// A space that attaches what comes into it, as many things as it has room for. Each is an <see cref="AttachableProperty"/>, which
/// hears of it as it hears of any action.
/// </summary>
internal class AttachAction : ActionBase
{
    /// <summary>Names the point where an attachment is saved. The one on the same object, if not set.</summary>
    internal VXInstanceID? _VXID;

    /// <summary>The one on the same object, if not set.</summary>
    internal Collider? _AttachTrigger;

    /// <summary>What the point is a part of: a box that can be carried, a machine.</summary>
    internal VXInteractiveObjectBase? _OptionalInteractiveObject;

    /// <summary>What is attached hangs on this; on the point itself, if not set.</summary>
    internal Transform? _OptionalAttachLocation;

    /// <summary>Zero or less for any number.</summary>
    internal int _maxObjectsToAttach = 1;

    internal bool _startAttachedObjectSelectable = true;
    internal bool _canAttachedObjectsSaveAttachState = true;

    readonly List<AttachableProperty> _attachedObjects = [];
    int _attachedObjectCount;

    public enum ColliderType { Sphere = 0, Box = 1, Capsule = 2 }

    /// <summary>Something is to be attached to the action that the payload names.</summary>
    public static event ActionEvent OnAttach
    {
        add => Run.Get<State>().Attach += value;
        remove => Run.Get<State>().Attach -= value;
    }

    public VXInstanceID? VXID => _VXID ??= Object.Get<VXInstanceID>();

    public VXInteractiveObjectBase? InteractiveObject => _OptionalInteractiveObject.Live();

    public Transform AttachLocation => _OptionalAttachLocation ?? Transform;

    public Collider GetAttachTrigger => _AttachTrigger ??= Object.Get<Collider>()
        ?? throw new InvalidOperationException($"{Object.Name} is an attach point but has no trigger collider");

    public ColliderType TriggerShape => GetAttachTrigger switch { SphereCollider => ColliderType.Sphere, BoxCollider => ColliderType.Box, _ => ColliderType.Capsule };

    public bool HasMaxObjectsAttached => _attachedObjectCount >= _maxObjectsToAttach;

    public bool AreAttachedObjectsSelectable { get; private set; } = true;

    public bool CanAttachedObjectsSaveAttachState => _canAttachedObjectsSaveAttachState;

    protected bool HasRoom => _maxObjectsToAttach <= 0 || !HasMaxObjectsAttached;

    public virtual void AttachObject(AttachableProperty obj)
    {
        if (_attachedObjects.Contains(obj))
            return;

        _attachedObjects.Add(obj);
        IncrementAttachedObjectCount();
        obj.SetCanBeSelected(AreAttachedObjectsSelectable);
    }

    public virtual void DetachObject(AttachableProperty obj)
    {
        if (_attachedObjects.Remove(obj))
            DecrementAttachedObjectCount();
    }

    public virtual void DetachAll()
    {
        // A copy, since each takes itself off the list.
        foreach (var obj in Enumerable.Reverse(_attachedObjects))
            obj.Detach(detachBecauseDisable: false, useAttachTimeout: true);
    }

    /// <summary>Whether the player can take off what is attached, now and later.</summary>
    public virtual void SetAttachedObjectsSelectable(bool selectable)
    {
        AreAttachedObjectsSelectable = selectable;
        for (var i = 0; i < Math.Min(_attachedObjectCount, _attachedObjects.Count); i++)
            _attachedObjects[i].SetCanBeSelected(selectable);
    }

    /// <summary>For those who take up room without being attached, or the other way round.</summary>
    public void SetAttachedObjectCount(int count) => _attachedObjectCount = count;

    public void IncrementAttachedObjectCount() => _attachedObjectCount++;

    public void DecrementAttachedObjectCount() => _attachedObjectCount--;

    protected override void OnCreate()
    {
        _OptionalAttachLocation ??= Transform;
        base.OnCreate();
        GetAttachTrigger.IsTrigger = true;
        SetAttachedObjectsSelectable(_startAttachedObjectSelectable);
    }

    protected override void OnTriggerEnter(CollisionPair touch)
    {
        if (touch.Own == GetAttachTrigger && touch.Body is { } body && HasRoom)
            TriggerAction(body.Object, null);
    }

    protected override void SendActionEvents(ActionPayload payload, SceneObject? target, Contact? contact) =>
        Raise(Run.Get<State>().Attach, payload, target, contact);

    sealed class State
    {
        public ActionEvent? Attach { get; set; }
    }
}
