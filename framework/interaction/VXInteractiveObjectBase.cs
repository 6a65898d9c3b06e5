namespace Vorlix.InteractionSystem;

/// <summary>
/// Whatever a hand or a pointer can hover and select. An interactor finds it through its colliders and tells it; the object says
/// whether it can be selected now, and those who listen hear of all that is done to it.
/// </summary>
internal abstract class VXInteractiveObjectBase : Component, ILoadable, IHandTarget
{
    const string NO_COLLISION_LAYER_NAME = "NoCollision";
    const float SELECTABILITY_LOCK_TIME = 0.25f;        // seconds

    /// <summary>The first one on the object or below it, if not set.</summary>
    internal Body? _Rigidbody;

    /// <summary>Those on the object itself, if not set.</summary>
    internal VXHandPoseSettings? _OptionalHandPoseSettings;

    /// <summary>Things on this one that it can take out of the player's reach, such as what sticks in it.</summary>
    internal readonly List<VXInteractiveObjectBase> _ChildInteractiveObjects = [];

    internal bool startCanBeSelected = true;

    /// <summary>Levels in which it starts otherwise; the first that fits counts.</summary>
    internal IReadOnlyList<LevelSelectability> _startingSelectabilityOverrides = [];

    /// <summary>What is on this one can't be taken while it is attached itself.</summary>
    internal bool _blockChildInteractionWhenAttached = true;

    /// <summary>Its own movements go on while time stands still.</summary>
    internal bool _IgnoreTimescale;

    protected VXHighlight? _Highlight;
    protected bool _canBeSelected = true;
    protected bool _childInteractionBlockedHover;

    /// <summary>A hand that selects it goes on searching, since the object has to know when the hand leaves.</summary>
    protected bool _checkHoverEventsWhileInteracted;

    VXRigidbody? _vxRigidbody;
    VXInteractorBase? _Interactor;
    int _layerOverride;
    bool _areChildObjectLayersOverridden;
    bool _interactionBlockedByParent, _interactionBlockedByParentAttach, _interactionBlockedByParentHover;
    bool _childInteractionBlockedAttach;
    bool _selectableStateCanBeAltered = true;

    /// <summary>What kind of thing it is. Hands take hold of each kind in their own way.</summary>
    public enum Type { None = 0, Physics = 1, Equippable = 2, Activated = 3, Touch = 4, UI = 5, Teleport = 6, Anchored = 7 }

    public VXCallback<VXInteractiveObjectBase, VXInteractorBase> OnSelectByInteractor { get; } = new();
    public VXCallback<VXInteractiveObjectBase, VXInteractorBase> OnDeselectByInteractor { get; } = new();
    public VXCallback<VXInteractiveObjectBase, VXInteractorBase> OnHoverEnterByInteractor { get; } = new();
    public VXCallback<VXInteractiveObjectBase, VXInteractorBase> OnHoverExitByInteractor { get; } = new();

    /// <summary>Run whenever it is said whether the object can be selected, also if that is no news.</summary>
    public VXCallback<bool> OnCanBeSelectedUpdated { get; } = new();

    public virtual bool IsSavable { get; set; }

    public virtual bool LoadedFromSave { get; set; }

    public Type InteractionType { get; protected set; }

    public VXCollider[] Colliders { get; private set; } = [];

    public int CachedCollidersCount => Colliders.Length;

    public VXHandPoseSettings? HandPoseSettings => _OptionalHandPoseSettings;

    public bool HasHandPoseSettings => _OptionalHandPoseSettings is not null;

    public VXHighlight? Highlight => _Highlight;

    public IReadOnlyList<VXInteractiveObjectBase> ChildInteractiveObjects => _ChildInteractiveObjects;

    bool IHandTarget.IsInteractable => CanBeSelected();

    bool IHandTarget.IsHeld => HasInteractor();

    /// <summary>An object without a body gets one that is taken away.</summary>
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

    // ---- what interactors tell it; each answers whether it did anything

    public virtual bool OnSelect(VXInteractorBase interactor)
    {
        if (!CanBeSelected())
            return false;

        SetInteractor(interactor);
        OnSelectByInteractor.Run(this, interactor);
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

    public VXInteractorBase? GetInteractor() => _Interactor.Live();

    public bool HasInteractor() => GetInteractor() is not null;

    public bool CheckHoverEventsWhileInteracted() => _checkHoverEventsWhileInteracted;

    // ---- whether it can be selected

    public virtual bool CanBeSelected() => _canBeSelected && !_interactionBlockedByParent;

    /// <summary>An object that can't be selected any more falls out of the hand. Not heard just after the start of a level.</summary>
    public virtual void SetCanBeSelected(bool val)
    {
        if (!_selectableStateCanBeAltered)
            return;

        _canBeSelected = val;
        if (!val)
            GetInteractor()?.ForceDeselect();

        OnCanBeSelectedUpdated.Run(val);
    }

    /// <summary>Keeps it so for a moment, against all that others say while a level starts.</summary>
    public void SetStartingSelectability(bool canBeSelected)
    {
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

    /// <summary>Lets the object and a collider pass through each other, or no longer.</summary>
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

    /// <summary>The nearest point of all its colliders; without any, its own place.</summary>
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

    /// <param name="applyChachedVelocities">For those that remember how they moved.</param>
    public virtual void SetKinematic(bool kinematic, bool applyChachedVelocities) => Rigidbody.isKinematic = kinematic;

    // ---- its life

    protected override void OnRegister() => VXInteractiveObjectManager.Register(this);

    protected override void OnCreate()
    {
        InitRigidbody();

        // What is on it and can be taken by itself comes first: a collider belongs to whoever asks first.
        foreach (var nested in Object.GetAllInChildren<VXInteractiveObjectBase>())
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
        // The interactor goes on holding it until its button comes up.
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
        foreach (var ownCollider in Colliders)
            VXInteractiveObjectManager.UnregisterCollider(ownCollider.Collider);
    }

    /// <summary>Says what kind of thing it is.</summary>
    protected abstract void SetInteractionType();

    /// <summary>A wrapper that somebody has asked for or given it earlier stays, with all that it remembers.</summary>
    protected void InitRigidbody()
    {
        GetRigidbodyReference(checkNullFirst: true);
        if (_Rigidbody is null)
            Log.Warning("There was no Rigidbody found on object " + Object.Name, Object);
        else
            _vxRigidbody ??= new VXRigidbody(_Rigidbody);
    }

    /// <param name="checkNullFirst">One that is known already stays.</param>
    protected void GetRigidbodyReference(bool checkNullFirst)
    {
        if (!checkNullFirst || _Rigidbody is null)
            _Rigidbody = Object.GetInChildren<Body>();
    }

    /// <summary>Takes stock of all colliders on the object and below it.</summary>
    protected virtual void GatherColliderReferences()
    {
        foreach (var ownCollider in Colliders)
            VXInteractiveObjectManager.UnregisterCollider(ownCollider.Collider);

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

    // ---- for subclasses to fill

    protected virtual void OnHandSelect(VXInteractorBase interactor) { }

    protected virtual void OnHandDeselect(VXInteractorBase interactor) { }

    protected virtual void OnReticleSelect(VXInteractorBase interactor) { }

    protected virtual void OnReticleDeselect(VXInteractorBase interactor) { }

    protected virtual void OnHandHoverEnter(VXInteractorBase interactor) { }

    protected virtual void OnHandHoverExit(VXInteractorBase interactor) { }

    protected virtual void OnReticleHoverEnter(VXInteractorBase interactor) { }

    protected virtual void OnReticleHoverExit(VXInteractorBase interactor) { }

    // ---- for lists that want no answer

    protected void OnHoverEnterCallback(Collider? c, VXInteractorBase interactor) => OnHoverEnter(c, interactor);

    protected void OnHoverExitCallback(Collider? c, VXInteractorBase interactor) => OnHoverExit(c, interactor);

    protected void OnHoverEvaluateCallback(Collider? c, VXInteractorBase interactor) => OnHoverEvaluate(c, interactor);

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

    void SetSelectableStateCanBeAlteredTrue() => _selectableStateCanBeAltered = true;

    /// <summary>Whether an object can be selected when a level starts.</summary>
    public sealed class LevelSelectability(LevelData level, bool selectable)
    {
        readonly LevelData _level = level;
        readonly bool _selectable = selectable;

        public LevelData Level => _level;
        public bool IsSelectable => _selectable;
    }
}
