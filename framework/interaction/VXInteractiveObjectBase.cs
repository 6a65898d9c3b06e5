namespace Vorlix.InteractionSystem;

/// <summary>
/// Base of everything that a hand or a pointer can hover and select. Interactors find the object through its colliders; the object
/// decides whether it can be selected and raises the hover and select callbacks.
/// </summary>
internal abstract class VXInteractiveObjectBase : Component, ILoadable, IHandTarget
{
    public sealed class InteractiveObjectEvent : VXEvent<VXInteractiveObjectBase, VXInteractorBase?>;

    const string NO_COLLISION_LAYER_NAME = "NoCollision";

    /// <summary>Seconds after its creation or restoring in which an object puts off changes of its selectability.</summary>
    public const float SELECTABILITY_LOCK_TIME = 0.25f;

    /// <summary>Defaults to the first body on the object or its descendants.</summary>
    internal Body? _Rigidbody;

    /// <summary>Defaults to the hand pose settings on the same scene object.</summary>
    internal VXHandPoseSettings? _OptionalHandPoseSettings;

    /// <summary>Objects whose interaction this one can block, such as items attached to it.</summary>
    internal readonly List<VXInteractiveObjectBase> _ChildInteractiveObjects = [];

    internal bool startCanBeSelected = true;

    /// <summary>False for an object on a layer that only other interactors find, so that the desk doesn't reach for it in vain.</summary>
    internal bool _isForPlayerHands = true;

    /// <summary>Per-level overrides of the starting selectability; the first match wins.</summary>
    internal IReadOnlyList<LevelSelectability> _startingSelectabilityOverrides = [];

    /// <summary>Whether child objects are blocked while this object is itself attached.</summary>
    internal bool _blockChildInteractionWhenAttached = true;

    /// <summary>Whether the object's own animations run in unscaled time.</summary>
    internal bool _IgnoreTimescale;

    protected VXHighlight? _Highlight;
    protected bool _canBeSelected = true;
    protected bool _childInteractionBlockedHover;

    /// <summary>Whether a hand keeps updating its hover while it selects this object, so that the object gets hover exits.</summary>
    protected bool _checkHoverEventsWhileInteracted;

    readonly List<VXInteractorBase> _hoveringInteractors = [];
    VXRigidbody? _vxRigidbody;
    VXInteractorBase? _Interactor;
    int _layerOverride;
    bool _areChildObjectLayersOverridden;
    bool _interactionBlockedByParent,
        _interactionBlockedByParentAttach,
        _interactionBlockedByParentHover;
    bool _childInteractionBlockedAttach;
    bool _selectableStateCanBeAltered = true;

    /// <summary>The last change of selectability that was asked for while it couldn't be altered.</summary>
    bool? _askedSelectability;

    readonly LockOwners _selectionLocks = new();

    /// <summary>The kind of interaction. Hands grab each kind differently.</summary>
    public enum Type
    {
        None = 0,
        Physics = 1,
        Equippable = 2,
        Activated = 3,
        Touch = 4,
        UI = 5,
        Teleport = 6,
        Anchored = 7,
    }

    /// <summary>
    /// Runs just before the grab. A listener can refuse it by making the object unselectable, and the deselect callbacks follow.
    /// </summary>
    public VXCallback<VXInteractiveObjectBase, VXInteractorBase> OnSelectByInteractor { get; } = new();
    public VXCallback<VXInteractiveObjectBase, VXInteractorBase> OnDeselectByInteractor { get; } = new();
    public VXCallback<VXInteractiveObjectBase, VXInteractorBase> OnHoverEnterByInteractor { get; } = new();
    public VXCallback<VXInteractiveObjectBase, VXInteractorBase> OnHoverExitByInteractor { get; } = new();

    /// <summary>Runs whenever selectability is set, even if the value is unchanged.</summary>
    public VXCallback<bool> OnCanBeSelectedUpdated { get; } = new();

    public virtual bool IsSavable { get; set; }

    public virtual bool LoadedFromSave { get; set; }

    public Type InteractionType { get; protected set; }

    public VXCollider[] Colliders { get; private set; } = [];

    public int CachedCollidersCount => Colliders.Length;

    /// <summary>Whether a click at a desk is for this object, whichever of its parts the player looks at.</summary>
    public bool IsAimedAt
    {
        get
        {
            foreach (var ownCollider in Colliders)
            {
                if (!ownCollider.Collider.IsTrigger && Headset.IsAimedAt(ownCollider.Collider))
                    return true;
            }

            return false;
        }
    }

    public VXHandPoseSettings? HandPoseSettings => _OptionalHandPoseSettings;

    public bool HasHandPoseSettings => _OptionalHandPoseSettings is not null;

    public VXHighlight? Highlight => _Highlight;

    /// <summary>The hands and pointers that hover the object now, one that holds it included.</summary>
    public IReadOnlyList<VXInteractorBase> HoveringInteractors => _hoveringInteractors;

    public bool IsHoveredByHand =>
        _hoveringInteractors.Exists(static interactor => interactor.GetInteractorType() == VXInteractorType.Hand);

    /// <summary>Whether the object is being passed from hand to hand: this release doesn't lay it down.</summary>
    public bool IsChangingHands { get; private set; }

    public IReadOnlyList<VXInteractiveObjectBase> ChildInteractiveObjects => _ChildInteractiveObjects;

    bool IHandTarget.IsInteractable => _isForPlayerHands && CanBeSelected();

    bool IHandTarget.IsHeld => HasInteractor();

    /// <summary>The body's wrapper. An object without a body gets a disabled one.</summary>
    public VXRigidbody Rigidbody
    {
        get
        {
            if (_vxRigidbody is not null)
                return _vxRigidbody;

            GetRigidbodyReference(checkNullFirst: true);
            return _vxRigidbody = new VXRigidbody(_Rigidbody ?? Object.Add(new Body { Enabled = false }));
        }
        set => _vxRigidbody = value;
    }

    public bool HasRigidbody => Rigidbody.HasRigidbody;

    // ---- called by interactors; each returns whether it was handled

    public virtual bool OnSelect(VXInteractorBase interactor)
    {
        if (!CanBeSelected())
            return false;

        SetInteractor(interactor);
        OnSelectByInteractor.Run(this, interactor);
        // A listener may have refused the grab.
        if (!CanBeSelected())
        {
            OnDeselectByInteractor.Run(this, interactor);
            SetInteractor(null);
            return false;
        }

        interactor.SetSelectedInteractiveObject(this);
        if (interactor.GetInteractorType() == VXInteractorType.Hand)
            OnHandSelect(interactor);
        else
            OnReticleSelect(interactor);

        return true;
    }

    public virtual bool OnDeselect(VXInteractorBase interactor)
    {
        interactor.UnsetSelectedInteractiveObject(this);
        if (interactor.GetInteractorType() == VXInteractorType.Hand)
            OnHandDeselect(interactor);
        else
            OnReticleDeselect(interactor);

        OnDeselectByInteractor.Run(this, interactor);
        SetInteractor(null);
        return true;
    }

    public virtual bool OnHoverEnter(Collider? c, VXInteractorBase interactor)
    {
        interactor.SetHoveredInteractiveObject(this);
        if (interactor.GetInteractorType() == VXInteractorType.Hand)
            OnHandHoverEnter(interactor);
        else
            OnReticleHoverEnter(interactor);

        OnHoverEnterByInteractor.Run(this, interactor);
        return true;
    }

    public virtual bool OnHoverExit(Collider? c, VXInteractorBase interactor)
    {
        interactor.UnsetHoveredInteractiveObject(this);
        if (interactor.GetInteractorType() == VXInteractorType.Hand)
            OnHandHoverExit(interactor);
        else
            OnReticleHoverExit(interactor);

        OnHoverExitByInteractor.Run(this, interactor);
        return true;
    }

    public virtual bool OnHoverEvaluate(Collider? c, VXInteractorBase interactor) => true;

    /// <summary>Makes the hand that holds the object let go, so that another can take it.</summary>
    public void PassOn()
    {
        IsChangingHands = true;
        GetInteractor()?.ForceDeselect();
        IsChangingHands = false;
    }

    /// <summary>Called by an interactor whenever its hovered object changes.</summary>
    internal void SetHoveredBy(VXInteractorBase interactor, bool isHovered)
    {
        _hoveringInteractors.Remove(interactor);
        if (isHovered)
            _hoveringInteractors.Add(interactor);
    }

    public VXInteractorBase? GetInteractor() => _Interactor.Live();

    public bool HasInteractor() => GetInteractor() is not null;

    public bool CheckHoverEventsWhileInteracted() => _checkHoverEventsWhileInteracted;

    // ---- selectability

    public virtual bool CanBeSelected() => _canBeSelected && !_interactionBlockedByParent && !_selectionLocks.IsLocked;

    /// <summary>
    /// What <see cref="SetCanBeSelected"/> has set, whatever keeps the object from being selected for the moment. Saved games hold this.
    /// </summary>
    public bool IsSelectable => _canBeSelected;

    /// <summary>
    /// Frees the object for good, or takes it from the player until a puzzle frees it. False also makes the holding interactor let go. Just
    /// after <see cref="SetStartingSelectability"/>, this takes effect only once the start is over.
    /// </summary>
    public virtual void SetCanBeSelected(bool val)
    {
        if (!_selectableStateCanBeAltered)
        {
            _askedSelectability = val;
            return;
        }

        _canBeSelected = val;
        if (!val)
            GetInteractor()?.ForceDeselect();

        OnCanBeSelectedUpdated.Run(val && !_selectionLocks.IsLocked);
    }

    /// <summary>
    /// Keeps the object from being selected while something is under way. This is never saved, and ends only with the owner's own
    /// <see cref="UnlockSelection"/>.
    /// </summary>
    public void LockSelection(object owner)
    {
        if (!_selectionLocks.Add(owner))
            return;

        GetInteractor()?.ForceDeselect();
        OnCanBeSelectedUpdated.Run(CanBeSelected());
    }

    public void UnlockSelection(object owner)
    {
        if (_selectionLocks.Remove(owner))
            OnCanBeSelectedUpdated.Run(CanBeSelected());
    }

    /// <summary>
    /// Sets selectability, and puts off other changes until the level has started: what a restored puzzle asks for goes last.
    /// </summary>
    public void SetStartingSelectability(bool canBeSelected)
    {
        (_selectableStateCanBeAltered, _askedSelectability) = (true, null);
        SetCanBeSelected(canBeSelected);
        _selectableStateCanBeAltered = false;
        CancelCalls(SetSelectableStateCanBeAlteredTrue);
        CallLater(SetSelectableStateCanBeAlteredTrue, SELECTABILITY_LOCK_TIME);
    }

    public virtual void SetInteractionBlockedByParentAttach(bool val)
    {
        _interactionBlockedByParentAttach = val;
        UpdateInteractionBlockStatus();
    }

    public virtual void SetInteractionBlockedByParentHover(bool val)
    {
        _interactionBlockedByParentHover = val;
        UpdateInteractionBlockStatus();
    }

    public virtual void SetChildInteractionAttachBlocker(bool blocked)
    {
        if (!_blockChildInteractionWhenAttached)
            return;

        _childInteractionBlockedAttach = blocked;
        foreach (var child in _ChildInteractiveObjects)
            child.Live()?.SetInteractionBlockedByParentAttach(blocked);
    }

    public void AddChildInteractiveObject(VXInteractiveObjectBase obj)
    {
        if (_ChildInteractiveObjects.Contains(obj))
            return;

        _ChildInteractiveObjects.Add(obj);
        obj.SetInteractionBlockedByParentAttach(_childInteractionBlockedAttach);
        obj.SetInteractionBlockedByParentHover(_childInteractionBlockedHover);
        if (_areChildObjectLayersOverridden)
            obj.OverrideColliderLayers(_layerOverride, includeChildInteractiveObjects: false);
    }

    public void RemoveChildInteractiveObject(VXInteractiveObjectBase obj)
    {
        if (!_ChildInteractiveObjects.Remove(obj))
            return;

        obj.SetInteractionBlockedByParentAttach(false);
        obj.SetInteractionBlockedByParentHover(false);
        if (_areChildObjectLayersOverridden)
            obj.RestoreDefaultColliderLayers(includeChildInteractiveObjects: false);
    }

    // ---- colliders and body

    public bool IsColliderOnThisObject(Collider c)
    {
        foreach (var ownCollider in Colliders)
        {
            if (ownCollider.InstanceID == c.Id)
                return true;
        }

        return false;
    }

    public void ToggleColliders(bool on)
    {
        foreach (var ownCollider in Colliders)
            ownCollider.Toggle(on);
    }

    public void OverrideColliderLayers(int layer, bool includeChildInteractiveObjects)
    {
        (_layerOverride, _areChildObjectLayersOverridden) = (layer, includeChildInteractiveObjects);
        foreach (var ownCollider in Colliders)
            ownCollider.OverrideLayer(layer);

        if (!includeChildInteractiveObjects)
            return;

        foreach (var child in _ChildInteractiveObjects)
            child.Live()?.OverrideColliderLayers(layer, includeChildInteractiveObjects: false);
    }

    public void RestoreDefaultColliderLayers(bool includeChildInteractiveObjects)
    {
        foreach (var ownCollider in Colliders)
            ownCollider.RestoreDefaultLayer();

        if (includeChildInteractiveObjects)
        {
            foreach (var child in _ChildInteractiveObjects)
                child.Live()?.RestoreDefaultColliderLayers(includeChildInteractiveObjects: false);
        }

        _areChildObjectLayersOverridden = false;
    }

    /// <summary>Disables or restores collisions between this object and a collider.</summary>
    public void IgnoreCollider(Collider? c, bool ignore)
    {
        if (c is null)
            return;

        foreach (var ownCollider in Colliders)
            ownCollider.Collider.Ignore(c, ignore);
    }

    public void IgnoreColliders(Collider[]? colliders, bool ignore)
    {
        foreach (var other in colliders ?? [])
            IgnoreCollider(other, ignore);
    }

    public void IgnoreCollidersOfInteractiveObject(VXInteractiveObjectBase? obj, bool ignore)
    {
        foreach (var other in obj?.Colliders ?? [])
            IgnoreCollider(other.Collider, ignore);
    }

    /// <summary>The closest point on any of the object's colliders, or its position if it has none.</summary>
    public Vector3 GetClosestPointOnObject(Vector3 location)
    {
        var (closest, minDistance) = (Transform.Position, float.PositiveInfinity);
        foreach (var ownCollider in Colliders)
        {
            var point = ownCollider.ClosestPoint(location);
            var distance = Vector3.DistanceSquared(point, location);
            if (distance < minDistance)
                (closest, minDistance) = (point, distance);
        }

        return closest;
    }

    /// <param name="applyChachedVelocities">Used by subclasses that cache their velocities when they turn kinematic.</param>
    public virtual void SetKinematic(bool kinematic, bool applyChachedVelocities) => Rigidbody.isKinematic = kinematic;

    // ---- lifecycle

    protected override void OnRegister() => VXInteractiveObjectManager.Register(this);

    protected override void OnCreate()
    {
        InitRigidbody();

        // Nested interactive objects gather first, from the inside out: a collider belongs to the first object that registers it.
        foreach (var nested in Enumerable.Reverse(Object.GetAllInChildren<VXInteractiveObjectBase>()))
        {
            if (nested != this && nested.CachedCollidersCount == 0)
                nested.GatherColliderReferences();
        }

        GatherColliderReferences();
        SetInteractionType();
        if (!LoadedFromSave)
            SetStartingSelectability(GetStartingSelectability());

        _OptionalHandPoseSettings ??= Object.Get<VXHandPoseSettings>();
        if (VXHighlightManager.instance is not null)
            _Highlight = Object.Get<VXHighlight>() ?? Object.Add(new VXHighlightInteractiveObject());
    }

    protected override void OnDisable()
    {
        // The interactor keeps its selection until the button is released.
        if (GetInteractor() is { } interactor)
        {
            interactor.UnsetHoveredInteractiveObject(this);
            interactor.UnsetSelectedInteractiveObject(this);
        }

        SetSelectableStateCanBeAlteredTrue();
    }

    protected override void OnDestroy()
    {
        VXInteractiveObjectManager.Unregister(this);
        UnregisterOwnedColliders();
    }

    /// <summary>Sets <see cref="InteractionType"/> during creation.</summary>
    protected abstract void SetInteractionType();

    /// <summary>Wraps the body. A wrapper that was created or assigned earlier is kept, with its state.</summary>
    protected void InitRigidbody()
    {
        GetRigidbodyReference(checkNullFirst: true);
        if (_Rigidbody is null)
            Log.Warning("There was no Rigidbody found on object " + Object.Name, Object);
        else
            _vxRigidbody ??= new VXRigidbody(_Rigidbody);
    }

    /// <param name="checkNullFirst">Whether to keep a body that is already assigned.</param>
    protected void GetRigidbodyReference(bool checkNullFirst)
    {
        if (!checkNullFirst || _Rigidbody is null)
            _Rigidbody = Object.Get<Body>() ?? Object.GetInChildren<Body>();
    }

    /// <summary>Collects and registers the colliders of the object and its descendants.</summary>
    protected virtual void GatherColliderReferences()
    {
        UnregisterOwnedColliders();

        var noCollision = Layers.Find(NO_COLLISION_LAYER_NAME);
        var found = Object.GetAllInChildren<Collider>();
        found.RemoveAll(collider => collider.Object.Layer == noCollision);
        Colliders = [.. found.Select(static collider => new VXCollider(collider))];
        foreach (var collider in found)
            VXInteractiveObjectManager.RegisterCollider(collider, this);
    }

    protected virtual void SetInteractor(VXInteractorBase? interactor) => _Interactor = interactor;

    protected virtual void UpdateInteractionBlockStatus() =>
        _interactionBlockedByParent = _interactionBlockedByParentAttach || _interactionBlockedByParentHover;

    // ---- hooks for subclasses

    protected virtual void OnHandSelect(VXInteractorBase interactor) { }

    protected virtual void OnHandDeselect(VXInteractorBase interactor) { }

    protected virtual void OnReticleSelect(VXInteractorBase interactor) { }

    protected virtual void OnReticleDeselect(VXInteractorBase interactor) { }

    protected virtual void OnHandHoverEnter(VXInteractorBase interactor) { }

    protected virtual void OnHandHoverExit(VXInteractorBase interactor) { }

    protected virtual void OnReticleHoverEnter(VXInteractorBase interactor) { }

    protected virtual void OnReticleHoverExit(VXInteractorBase interactor) { }

    // ---- void wrappers for callback lists

    protected void OnHoverEnterCallback(Collider? c, VXInteractorBase interactor) => OnHoverEnter(c, interactor);

    protected void OnHoverExitCallback(Collider? c, VXInteractorBase interactor) => OnHoverExit(c, interactor);

    protected void OnHoverEvaluateCallback(Collider? c, VXInteractorBase interactor) => OnHoverEvaluate(c, interactor);

    /// <summary>The gathered colliders include those of nested objects, which keep them.</summary>
    void UnregisterOwnedColliders()
    {
        foreach (var gathered in Colliders)
        {
            if (VXInteractiveObjectManager.GetInteractiveObjectFromCollider(gathered.Collider) == this)
                VXInteractiveObjectManager.UnregisterCollider(gathered.Collider);
        }
    }

    bool GetStartingSelectability()
    {
        var level = LevelManager.instance?.ActiveLevel;
        foreach (var levelOverride in _startingSelectabilityOverrides)
        {
            if (levelOverride.Level == level)
                return levelOverride.IsSelectable;
        }

        return startCanBeSelected;
    }

    void SetSelectableStateCanBeAlteredTrue()
    {
        _selectableStateCanBeAltered = true;
        if (_askedSelectability is not { } asked)
            return;

        _askedSelectability = null;
        SetCanBeSelected(asked);
    }

    /// <summary>Whether an object can be selected when a level starts.</summary>
    public sealed class LevelSelectability(LevelData level, bool selectable)
    {
        readonly LevelData _level = level;
        readonly bool _selectable = selectable;

        public LevelData Level => _level;
        public bool IsSelectable => _selectable;
    }
}
