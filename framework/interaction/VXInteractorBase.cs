namespace Vorlix.InteractionSystem;

/// <summary>What acts for a controller: a pointer or a hand. An object has other hooks for each, and a controller one of each.</summary>
internal enum VXInteractorType { Reticle = 0, Hand = 1 }

/// <summary>
/// Acts for one controller: hangs on its tracked node, hovers one object at a time, selects it when the select button goes down and
/// releases it when the button comes up. Subclasses say what is hovered. The manager gives it its turn in every tick.
/// </summary>
internal abstract class VXInteractorBase : Component
{
    internal AttachParams attachParams;
    internal VXInput.Controller controller;
    internal VXInput.Button selectButton = VXInput.Button.PrimaryTrigger;
    internal bool hideInteractorVisualsOnSelect = true;

    /// <summary>Where distances are measured from; its own place, if not set.</summary>
    internal Transform interactionCenter = null!;

    /// <summary>Metres of a player of usual size.</summary>
    internal float interactionRadius = 0.1f;

    internal uint layerMask = Layers.ALL;
    internal TriggerMode queryTriggers;

    /// <summary>Metres, likewise, that something held may be away before it falls. Zero for any.</summary>
    internal float dropDistance = 0.1f;

    internal bool _startActive = true;

    /// <summary>Set by the subclass before this one's creation step.</summary>
    protected VXInteractorType _interactorType;

    protected Renderer[] _Renderers = [];
    protected Collider? _hoveredCollider;

    // The best find of the search under way.
    protected VXInteractiveObjectBase? _potentialHoveredInteractiveObject;
    protected Collider? _potentialHoveredCollider;
    protected float _distToPotentialHoveredObject = float.PositiveInfinity;

    protected SceneObject? _hoveredUIObject, _selectedUIObject;

    Transform _PickupTransform = null!;
    VXInteractiveObjectBase? _hoveredInteractiveObject, _selectedInteractiveObject;
    float _sqrInteractionRadius;
    bool _subscribedToNodeAttachEvent, _isRegistered;

    /// <summary>Everything that this interactor does.</summary>
    public InteractorEvents Events { get; } = new();

    public float SqrDropDistance { get; private set; }

    /// <summary>It acts only while this is on, whatever its object is.</summary>
    public new bool IsActive { get; private set; }

    // ---- called by the manager

    /// <summary>One turn. False if it is not active, and then nothing happens.</summary>
    public virtual bool UpdateInteractor()
    {
        if (!IsActive)
            return false;

        if (_selectedInteractiveObject is { IsDestroyed: true })
            OnSelectedObjectDestroyed();

        if (VXInput.GetButtonDown(selectButton, controller))
            Select(null);
        else if (VXInput.GetButtonUp(selectButton, controller))
            Deselect();

        return true;
    }

    /// <summary>The manager is about to forget it.</summary>
    public virtual void Remove() { }

    // ---- for the game

    public virtual void SetActive(bool active) => IsActive = active;

    public virtual void ForceSelect(VXInteractiveObjectBase obj) => Select(obj);

    /// <summary>Makes it let go of what it holds.</summary>
    public void ForceDeselect() => Deselect();

    public VXInteractorType GetInteractorType() => _interactorType;

    public float GetSqrInteractionRadius() => _sqrInteractionRadius;

    public Transform GetPickupTransform() => _PickupTransform;

    /// <summary>Anchors what is picked up: from now on this place goes where the interactor goes.</summary>
    public void SetPickupTransformPosAndRot(Vector3 pos, Quaternion rot) => _PickupTransform.SetPose(pos, rot);

    public virtual Collider? GetHoveredCollider() => _hoveredCollider.Live();

    public virtual bool HasHoveredCollider() => GetHoveredCollider() is not null;

    public virtual VXInteractiveObjectBase? GetSelectedInteractiveObject() => _selectedInteractiveObject.Live();

    public virtual VXInteractiveObjectBase? GetHoveredInteractiveObject() => _hoveredInteractiveObject.Live();

    public virtual bool HasSelectedInteractiveObject() => GetSelectedInteractiveObject() is not null;

    public virtual bool HasHoveredInteractiveObject() => GetHoveredInteractiveObject() is not null;

    public virtual bool HasHoveredUIObject() => _hoveredUIObject.Live() is not null;

    public virtual bool HasSelectedUIObject() => _selectedUIObject.Live() is not null;

    // ---- called by the objects

    public virtual void SetSelectedInteractiveObject(VXInteractiveObjectBase? obj)
    {
        _selectedInteractiveObject = obj;
        Events.OnInteractiveObjectSelect.Raise(obj);
    }

    /// <summary>One that is still hovered is forgotten. Any other stays selected until the button comes up.</summary>
    public virtual void UnsetSelectedInteractiveObject(VXInteractiveObjectBase obj)
    {
        if (obj == _hoveredInteractiveObject)
            _selectedInteractiveObject = null;

        Events.OnInteractiveObjectDeselect.Raise(obj);
    }

    public virtual void SetHoveredInteractiveObject(VXInteractiveObjectBase? obj)
    {
        if (GetHoveredInteractiveObject() is { } last && last != obj)
            last.OnHoverExit(null, this);

        _hoveredInteractiveObject = obj;
        Events.OnInteractiveObjectHoverEnter.Raise(obj);
        ResetPotentialHoveredObject();
    }

    public virtual void UnsetHoveredInteractiveObject(VXInteractiveObjectBase obj)
    {
        if (obj == _hoveredInteractiveObject)
            (_hoveredInteractiveObject, _hoveredCollider) = (null, null);

        Events.OnInteractiveObjectHoverExit.Raise(obj);
        ResetPotentialHoveredObject();
    }

    // ---- called by the interface's input module

    public virtual void SetHoveredUIObject(SceneObject? go) => ChangeUIObject(ref _hoveredUIObject, go, Events.OnUIHoverExit, Events.OnUIHoverEnter);

    public virtual void SetSelectedUIObject(SceneObject? go) => ChangeUIObject(ref _selectedUIObject, go, Events.OnUIDeselect, Events.OnUISelect);

    // ---- its life

    protected override void OnCreate()
    {
        SetActive(_startActive);
        InitRenderers();
        interactionCenter ??= Transform;
        _PickupTransform = new SceneObject("PickupTransform", Transform).Transform;

        var rigScale = VXCameraRig.Exists ? VXCameraRig.instance.Transform.LocalScale.X : 1;
        interactionRadius *= rigScale;
        dropDistance *= rigScale;
        _sqrInteractionRadius = interactionRadius * interactionRadius;
        SqrDropDistance = dropDistance * dropDistance;
    }

    protected override void OnEnable()
    {
        if (!VXCore.Exists)
            return;

        _isRegistered = VXInteractorManager.instance.RegisterInteractor(this, _interactorType, controller);
        if (VXTracking.GetTransformForNode(attachParams.nodeToAttachWith) is { } node)
        {
            AttachToNode(attachParams.nodeToAttachWith, node);
            return;
        }

        VXTracking.OnNodeCreated += AttachToNode;
        _subscribedToNodeAttachEvent = true;
    }

    protected override void OnDisable()
    {
        if (_subscribedToNodeAttachEvent)
            VXTracking.OnNodeCreated -= AttachToNode;

        _subscribedToNodeAttachEvent = false;
        // One that was refused must not take away the one that works.
        if (_isRegistered && VXInteractorManager.Exists)
            Unregister();

        _isRegistered = false;
    }

    void Unregister()
    {
        try
        {
            VXInteractorManager.instance.RemoveInteractor(_interactorType, controller);
        }
        catch (Exception exception)
        {
            Log.Warning("Interacter Group Array was null when " + Object.Name + " tried to remove itself. Unsusbscribing anyways.", this);
            Log.Exception(exception, this);
        }
    }

    protected virtual void InitRenderers() => _Renderers = [.. Object.GetAllInChildren<Renderer>().Where(static renderer => renderer is not Line)];

    protected virtual void ToggleInteractorVisuals(bool on)
    {
        foreach (var renderer in _Renderers)
            renderer.Enabled = on;
    }

    protected virtual void AttachToNode(VXNode node, Transform t)
    {
        if (node != attachParams.nodeToAttachWith)
            return;

        if (_interactorType == VXInteractorType.Hand)
        {
            var offsets = VXInput.GetControllerTrackingOffsets(controller);
            Transform.SetParent(t, keepWorldPose: false);
            Transform.LocalPosition = attachParams.localPositionOffset + offsets.positionOffset;
            Transform.LocalEuler = attachParams.localRotationOffset + offsets.rotationOffset;
        }
        else if (Transform.Parent != t)
        {
            Transform.MakeZeroedChildOf(t);
        }
    }

    // ---- selecting

    /// <param name="obj">What is hovered, if not given.</param>
    protected virtual void Select(VXInteractiveObjectBase? obj)
    {
        Events.OnSelectDown.Raise();
        if ((obj ?? GetHoveredInteractiveObject()) is { } selected)
            OnSelect(selected);
    }

    protected virtual void Deselect()
    {
        Events.OnSelectUp.Raise();
        if (GetSelectedInteractiveObject() is { } selected)
            OnDeselect(selected);
    }

    /// <summary>What it held is no more, and will never be released.</summary>
    protected virtual void OnSelectedObjectDestroyed() => _selectedInteractiveObject = null;

    protected virtual void OnSelect(VXInteractiveObjectBase obj)
    {
        VXInteractorManager.Events.RaiseSelect(obj.Object, this);
        obj.OnSelect(this);
    }

    /// <summary>The hover ends with it, without a word to the object: found again, it is hovered afresh.</summary>
    protected virtual void OnDeselect(VXInteractiveObjectBase obj)
    {
        obj.OnDeselect(this);
        UnsetHoveredInteractiveObject(obj);
        // Those who heard of it may have given it something else.
        if (_selectedInteractiveObject == obj)
            _selectedInteractiveObject = null;
    }

    // ---- hovering

    /// <summary>Subclasses tell here what they have found in this tick, or that they found nothing.</summary>
    protected virtual void OnHoverEnter(Collider? c)
    {
        var last = GetHoveredCollider();
        if (c is null)
        {
            GetHoveredInteractiveObject()?.OnHoverExit(null, this);
        }
        else
        {
            // The parts of one body are one thing. What was refused, since the other hand had it, may be free by now.
            if (HasHoveredInteractiveObject() && last?.Body is { } body && body == c.Body)
                return;

            if (last is not null && last != c)
                GetHoveredInteractiveObject()?.OnHoverExit(c, this);

            if (VXInteractiveObjectManager.GetInteractiveObjectFromCollider(c) is { } obj && IsObjectValidForHover(obj))
                obj.OnHoverEnter(c, this);
        }

        _hoveredCollider = c;
    }

    protected virtual void OnHoverExit(Collider c) => VXInteractiveObjectManager.GetInteractiveObjectFromCollider(c)?.OnHoverExit(c, this);

    protected virtual bool IsObjectValidForHover(VXInteractiveObjectBase obj) => obj != GetHoveredInteractiveObject();

    /// <summary>One find of a search. The nearest counts, and of equals the first.</summary>
    public virtual void EvaluateForHover(VXInteractiveObjectBase obj, Collider hoveredCollider, Vector3 closestPointOnCollider)
    {
        var distance = Vector3.DistanceSquared(closestPointOnCollider, interactionCenter.Position);
        if (distance < _distToPotentialHoveredObject)
            (_potentialHoveredInteractiveObject, _potentialHoveredCollider, _distToPotentialHoveredObject) = (obj, hoveredCollider, distance);
    }

    protected void ResetPotentialHoveredObject() =>
        (_potentialHoveredInteractiveObject, _potentialHoveredCollider, _distToPotentialHoveredObject) = (null, null, float.PositiveInfinity);

    public virtual void SetHoveredCollider(Collider? c) => _hoveredCollider = c;

    static void ChangeUIObject(ref SceneObject? current, SceneObject? next, UIEvent? onExit, UIEvent? onEnter)
    {
        if (next == current)
            return;

        if (current is not null)
            onExit.Raise(current);

        current = next;
        if (next is not null)
            onEnter.Raise(next);
    }

    /// <summary>The tracked node that it hangs on, and how.</summary>
    public struct AttachParams
    {
        public VXNode nodeToAttachWith;
        public Vector3 localPositionOffset;

        /// <summary>Euler angles.</summary>
        public Vector3 localRotationOffset;
    }

    public sealed class InteractorEvents
    {
        public InteractorBoolEvent? OnInteractorPaused;
        public InteractorEvent? OnSelectDown, OnSelectUp;
        public UIEvent? OnUIHoverEnter, OnUIHoverExit, OnUISelect, OnUIDeselect;
        public Action<VXInteractiveObjectBase?>? OnInteractiveObjectHoverEnter, OnInteractiveObjectHoverExit, OnInteractiveObjectSelect, OnInteractiveObjectDeselect;
    }
}
