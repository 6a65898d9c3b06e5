/// <summary>
/// A trigger volume that attaches the objects that enter it, up to its capacity. Those objects need an
/// <see cref="AttachableProperty"/>, which reacts to this as to any other action.
/// </summary>
internal class AttachAction : ActionBase
{
    /// <summary>Identifies the attach point in saved games. Defaults to the instance id on this object.</summary>
    internal VXInstanceID? _VXID;

    /// <summary>Defaults to the collider on this object.</summary>
    internal Collider? _AttachTrigger;

    /// <summary>The interactive object that the attach point belongs to, such as a portable box or a machine.</summary>
    internal VXInteractiveObjectBase? _OptionalInteractiveObject;

    /// <summary>Parent for attached objects. Defaults to this transform.</summary>
    internal Transform? _OptionalAttachLocation;

    /// <summary>Zero or negative for unlimited.</summary>
    internal int _maxObjectsToAttach = 1;

    internal bool _startAttachedObjectSelectable = true;
    internal bool _canAttachedObjectsSaveAttachState = true;

    readonly List<AttachableProperty> _attachedObjects = [];
    int _attachedObjectCount;
    bool _isBusy;

    public enum ColliderType
    {
        Sphere = 0,
        Box = 1,
        Capsule = 2,
    }

    /// <summary>Raised to attach the target to the action in the payload.</summary>
    public static ActionEvent OnAttach => EventOf<AttachAction>();

    public VXInstanceID? VXID => _VXID ??= Object.Get<VXInstanceID>();

    public VXInteractiveObjectBase? InteractiveObject => _OptionalInteractiveObject.Live();

    public Transform AttachLocation => _OptionalAttachLocation ?? Transform;

    public Collider GetAttachTrigger =>
        _AttachTrigger ??= Object.Get<Collider>()
            ?? throw new InvalidOperationException($"{Object.Name} is an attach point but has no trigger collider");

    public ColliderType TriggerShape =>
        GetAttachTrigger switch
        {
            SphereCollider => ColliderType.Sphere,
            BoxCollider => ColliderType.Box,
            _ => ColliderType.Capsule,
        };

    public bool HasMaxObjectsAttached => _attachedObjectCount >= _maxObjectsToAttach;

    public bool AreAttachedObjectsSelectable { get; private set; } = true;

    public bool CanAttachedObjectsSaveAttachState => _canAttachedObjectsSaveAttachState;

    /// <summary>Whether the point takes and gives nothing for the moment, see <see cref="SetBusy"/>.</summary>
    public bool IsBusy => _isBusy;

    protected bool HasRoom => !_isBusy && (_maxObjectsToAttach <= 0 || !HasMaxObjectsAttached);

    public virtual void AttachObject(AttachableProperty obj)
    {
        if (_attachedObjects.Contains(obj))
            return;

        _attachedObjects.Add(obj);
        IncrementAttachedObjectCount();
        obj.SetCanBeSelected(AreAttachedObjectsSelectable);
        if (_isBusy)
            obj.InteractiveObject.LockSelection(this);
    }

    public virtual void DetachObject(AttachableProperty obj)
    {
        if (!_attachedObjects.Remove(obj))
            return;

        DecrementAttachedObjectCount();
        obj.InteractiveObject.UnlockSelection(this);
    }

    public virtual void DetachAll()
    {
        // Iterate over a copy: each object removes itself from the list.
        foreach (var obj in Enumerable.Reverse(_attachedObjects))
            obj.Detach(detachBecauseDisable: false, useAttachTimeout: true);
    }

    /// <summary>
    /// Sets whether the player can grab attached objects, including those attached later. This is saved with each of them: for what lasts
    /// only a moment, use <see cref="SetBusy"/>.
    /// </summary>
    public virtual void SetAttachedObjectsSelectable(bool selectable)
    {
        AreAttachedObjectsSelectable = selectable;
        for (var i = 0; i < Math.Min(_attachedObjectCount, _attachedObjects.Count); i++)
            _attachedObjects[i].SetCanBeSelected(selectable);
    }

    /// <summary>While it is busy, the player can neither take what is attached nor attach anything else. This is never saved.</summary>
    public void SetBusy(bool isBusy)
    {
        _isBusy = isBusy;
        foreach (var obj in _attachedObjects)
        {
            if (isBusy)
                obj.InteractiveObject.LockSelection(this);
            else
                obj.InteractiveObject.UnlockSelection(this);
        }
    }

    /// <summary>Overrides the count, for objects that use capacity without being attached, or the reverse.</summary>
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
        OnAttach.Raise(payload, target, contact);
}
