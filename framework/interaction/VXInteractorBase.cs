namespace Vorlix.InteractionSystem;

/// <summary>Pointer or hand. Interactive objects have separate hooks for each type, and a controller has at most one of each.</summary>
internal enum VXInteractorType
{
    Reticle = 0,
    Hand = 1,
}

/// <summary>
/// Base of hands and pointers. An interactor follows its controller's tracked node, hovers one object at a time, and selects it
/// while the select button is held. Subclasses find the hovered object. The manager updates every interactor each tick.
/// </summary>
internal abstract class VXInteractorBase : Component
{
    internal AttachParams attachParams;
    internal VXInput.Controller controller;
    internal VXInput.Button selectButton = VXInput.Button.PrimaryTrigger;
    internal bool hideInteractorVisualsOnSelect = true;

    /// <summary>The point that distances are measured from. Defaults to this transform.</summary>
    internal Transform interactionCenter = null!;

    /// <summary>Reach in metres, multiplied by the camera rig's scale on creation.</summary>
    internal float interactionRadius = 0.1f;

    internal uint layerMask = Layers.ALL;
    internal TriggerMode queryTriggers;

    /// <summary>Distance in metres beyond which a held item is dropped, multiplied by the rig's scale. Zero never drops.</summary>
    internal float dropDistance = 0.1f;

    internal bool _startActive = true;

    /// <summary>Subclasses set this before calling the base <c>OnCreate</c>.</summary>
    protected VXInteractorType _interactorType;

    protected Renderer[] _Renderers = [];
    protected Collider? _hoveredCollider;

    // The best hover candidate of the current search.
    protected VXInteractiveObjectBase? _potentialHoveredInteractiveObject;
    protected Collider? _potentialHoveredCollider;
    protected float _distToPotentialHoveredObject = float.PositiveInfinity;

    protected SceneObject? _hoveredUIObject,
        _selectedUIObject;

    Transform _PickupTransform = null!;
    VXInteractiveObjectBase? _selectedInteractiveObject;
    float _sqrInteractionRadius;
    bool _subscribedToNodeAttachEvent,
        _isRegistered;

    VXInteractiveObjectBase? Hovered
    {
        get;
        set
        {
            field?.SetHoveredBy(this, false);
            field = value;
            value?.SetHoveredBy(this, true);
        }
    }

    public InteractorEvents Events { get; } = new();

    public float SqrDropDistance { get; private set; }

    /// <summary>The game time at which the interactor last took or gripped something.</summary>
    public float LastSelectTime { get; private set; } = float.NegativeInfinity;

    /// <summary>Whether the interactor responds to input. Independent of its scene object's active state.</summary>
    public new bool IsActive { get; private set; }

    /// <summary>False for one that touches buttons only by chance.</summary>
    public virtual bool PushesButtons => true;

    /// <summary>The controller whose select button is read.</summary>
    protected virtual VXInput.Controller SelectController => controller;

    /// <summary>False for an interactor that stays where the scene has put it.</summary>
    protected virtual bool FollowsTrackedNode => true;

    // ---- called by the manager

    /// <summary>Handles one tick's input. Returns false, doing nothing, if the interactor is inactive.</summary>
    public virtual bool UpdateInteractor()
    {
        if (!IsActive)
            return false;

        if (_selectedInteractiveObject is { IsDestroyed: true })
            OnSelectedObjectDestroyed();

        if (VXInput.GetButtonDown(selectButton, SelectController))
            Select(null);
        else if (VXInput.GetButtonUp(selectButton, SelectController))
            Deselect();

        return true;
    }

    /// <summary>Called just before the manager unregisters the interactor.</summary>
    public virtual void Remove() { }

    // ---- for game code

    public virtual void SetActive(bool active) => IsActive = active;

    /// <summary>The point with which the interactor would touch the given one.</summary>
    public virtual Vector3 GetTouchPoint(Vector3 target) => interactionCenter.Position;

    public virtual void ForceSelect(VXInteractiveObjectBase obj) => Select(obj);

    /// <summary>Releases the selected object, whatever the button's state.</summary>
    public void ForceDeselect() => Deselect();

    public VXInteractorType GetInteractorType() => _interactorType;

    public float GetSqrInteractionRadius() => _sqrInteractionRadius;

    public Transform GetPickupTransform() => _PickupTransform;

    /// <summary>Sets the world pose of the pickup anchor, a child of the interactor that the held item follows.</summary>
    public void SetPickupTransformPosAndRot(Vector3 pos, Quaternion rot) => _PickupTransform.SetPose(pos, rot);

    public virtual Collider? GetHoveredCollider() => _hoveredCollider.Live();

    public virtual bool HasHoveredCollider() => GetHoveredCollider() is not null;

    public virtual VXInteractiveObjectBase? GetSelectedInteractiveObject() => _selectedInteractiveObject.Live();

    public virtual VXInteractiveObjectBase? GetHoveredInteractiveObject() => Hovered.Live();

    public virtual bool HasSelectedInteractiveObject() => GetSelectedInteractiveObject() is not null;

    public virtual bool HasHoveredInteractiveObject() => GetHoveredInteractiveObject() is not null;

    public virtual bool HasHoveredUIObject() => _hoveredUIObject.Live() is not null;

    public virtual bool HasSelectedUIObject() => _selectedUIObject.Live() is not null;

    // ---- called by interactive objects

    public virtual void SetSelectedInteractiveObject(VXInteractiveObjectBase? obj)
    {
        _selectedInteractiveObject = obj;
        if (obj is not null)
            LastSelectTime = Time.Now;

        Events.OnInteractiveObjectSelect.Raise(obj);
    }

    /// <summary>Clears the selection only if the object is still hovered; otherwise it lasts until the button is released.</summary>
    public virtual void UnsetSelectedInteractiveObject(VXInteractiveObjectBase obj)
    {
        if (obj == Hovered)
            _selectedInteractiveObject = null;

        Events.OnInteractiveObjectDeselect.Raise(obj);
    }

    public virtual void SetHoveredInteractiveObject(VXInteractiveObjectBase? obj)
    {
        if (GetHoveredInteractiveObject() is { } last && last != obj)
            last.OnHoverExit(null, this);

        Hovered = obj;
        Events.OnInteractiveObjectHoverEnter.Raise(obj);
        ResetPotentialHoveredObject();
    }

    public virtual void UnsetHoveredInteractiveObject(VXInteractiveObjectBase obj)
    {
        if (obj == Hovered)
            (Hovered, _hoveredCollider) = (null, null);

        Events.OnInteractiveObjectHoverExit.Raise(obj);
        ResetPotentialHoveredObject();
    }

    // ---- called by the UI input module

    public virtual void SetHoveredUIObject(SceneObject? go) =>
        ChangeUIObject(ref _hoveredUIObject, go, Events.OnUIHoverExit, Events.OnUIHoverEnter);

    public virtual void SetSelectedUIObject(SceneObject? go) =>
        ChangeUIObject(ref _selectedUIObject, go, Events.OnUIDeselect, Events.OnUISelect);

    // ---- lifecycle

    protected override void OnCreate()
    {
        SetActive(_startActive);
        InitRenderers();
        interactionCenter ??= Transform;
        _PickupTransform = new SceneObject("PickupTransform", Transform).Transform;

        var rigScale = VXCameraRig.instance?.Transform.LocalScale.X ?? 1;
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
        if (!FollowsTrackedNode)
            return;

        if (VXTracking.GetTransformForNode(attachParams.nodeToAttachWith) is { } node)
        {
            AttachToNode(attachParams.nodeToAttachWith, node);
            return;
        }

        VXTracking.OnNodeCreated.Subscribe(AttachToNode);
        _subscribedToNodeAttachEvent = true;
    }

    protected override void OnDisable()
    {
        if (_subscribedToNodeAttachEvent)
            VXTracking.OnNodeCreated.Unsubscribe(AttachToNode);

        _subscribedToNodeAttachEvent = false;
        GetHoveredInteractiveObject()?.OnHoverExit(null, this);
        // A rejected duplicate must not unregister the working interactor.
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

    protected virtual void InitRenderers() =>
        _Renderers = [.. Object.GetAllInChildren<Renderer>().Where(static renderer => renderer is not Line)];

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

    /// <param name="obj">The object to select; null for the hovered one.</param>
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

    /// <summary>Called when the selected object has been destroyed, and so will get no deselect.</summary>
    protected virtual void OnSelectedObjectDestroyed() => _selectedInteractiveObject = null;

    protected virtual void OnSelect(VXInteractiveObjectBase obj)
    {
        VXInteractorManager.Events.RaiseSelect(obj.Object, this);
        obj.OnSelect(this);
    }

    /// <summary>Also clears the hover, without a hover exit on the object, so the next search enters it again.</summary>
    protected virtual void OnDeselect(VXInteractiveObjectBase obj)
    {
        obj.OnDeselect(this);
        UnsetHoveredInteractiveObject(obj);
        // A listener may have selected another object.
        if (_selectedInteractiveObject == obj)
            _selectedInteractiveObject = null;
    }

    // ---- hovering

    /// <summary>Subclasses report here the collider found in this tick, or null for none.</summary>
    protected virtual void OnHoverEnter(Collider? c)
    {
        var (hovered, last) = (GetHoveredInteractiveObject(), GetHoveredCollider());
        var found = c is null ? null : VXInteractiveObjectManager.GetInteractiveObjectFromCollider(c);
        // An object's colliders on one body count as one. The body alone doesn't tell: what is attached has given up its own.
        if (found is not null && found == hovered && last?.Body is { } body && body == c!.Body)
            return;

        // After a change between near and far no collider is known, and the same object stays hovered.
        if (found != hovered || (last is not null && last != c))
            hovered?.OnHoverExit(c, this);

        // An object that was refused earlier is tried again: the other hand may have let go.
        if (found is not null && IsObjectValidForHover(found))
            found.OnHoverEnter(c, this);

        _hoveredCollider = c;
    }

    protected virtual void OnHoverExit(Collider c) => VXInteractiveObjectManager.GetInteractiveObjectFromCollider(c)?.OnHoverExit(c, this);

    protected virtual bool IsObjectValidForHover(VXInteractiveObjectBase obj) => obj != GetHoveredInteractiveObject();

    /// <summary>Considers one hover candidate. The nearest wins, and the first in a tie.</summary>
    public virtual void EvaluateForHover(VXInteractiveObjectBase obj, Collider hoveredCollider, Vector3 closestPointOnCollider)
    {
        var distance = Vector3.DistanceSquared(closestPointOnCollider, interactionCenter.Position);
        if (distance < _distToPotentialHoveredObject)
        {
            _potentialHoveredInteractiveObject = obj;
            _potentialHoveredCollider = hoveredCollider;
            _distToPotentialHoveredObject = distance;
        }
    }

    protected void ResetPotentialHoveredObject()
    {
        _potentialHoveredInteractiveObject = null;
        _potentialHoveredCollider = null;
        _distToPotentialHoveredObject = float.PositiveInfinity;
    }

    public virtual void SetHoveredCollider(Collider? c) => _hoveredCollider = c;

    static void ChangeUIObject(
        ref SceneObject? current,
        SceneObject? next,
        InteractorEvents.UIEvent onExit,
        InteractorEvents.UIEvent onEnter
    )
    {
        if (next == current)
            return;

        if (current is not null)
            onExit.Raise(current);

        current = next;
        if (next is not null)
            onEnter.Raise(next);
    }

    /// <summary>The tracked node that an interactor is parented to, and its offset.</summary>
    public struct AttachParams
    {
        public VXNode nodeToAttachWith;
        public Vector3 localPositionOffset;

        /// <summary>Euler angles.</summary>
        public Vector3 localRotationOffset;
    }

    public sealed class InteractorEvents
    {
        public sealed class InteractorBoolEvent : VXEvent<bool>;

        public sealed class InteractorEvent : VXEvent;

        public sealed class UIEvent : VXEvent<SceneObject>;

        public sealed class InteractiveObjectEvent : VXEvent<VXInteractiveObjectBase?>;

        public InteractorBoolEvent OnInteractorPaused { get; } = new();
        public InteractorEvent OnSelectDown { get; } = new();
        public InteractorEvent OnSelectUp { get; } = new();
        public UIEvent OnUIHoverEnter { get; } = new();
        public UIEvent OnUIHoverExit { get; } = new();
        public UIEvent OnUISelect { get; } = new();
        public UIEvent OnUIDeselect { get; } = new();
        public InteractiveObjectEvent OnInteractiveObjectHoverEnter { get; } = new();
        public InteractiveObjectEvent OnInteractiveObjectHoverExit { get; } = new();
        public InteractiveObjectEvent OnInteractiveObjectSelect { get; } = new();
        public InteractiveObjectEvent OnInteractiveObjectDeselect { get; } = new();
    }
}
