namespace Vorlix.InteractionSystem;

/// <summary>
/// A hand of the player. While empty it hovers the nearest selectable object that is not behind the palm. With nothing in reach
/// it tries a distance grab, on an object that the palm points at and the player looks at.
/// </summary>
internal class VXInteractorHand : VXInteractorBase
{
    const int MAX_NEARBY_COLLIDERS = 100;

    /// <summary>Minimum cosine between the palm direction and the direction to a hover candidate.</summary>
    const float MIN_PALM_DOT = -0.75f;

    /// <summary>Maximum angle in degrees between the view direction and a distance grab candidate.</summary>
    const float MAX_GAZE_ANGLE = 35;

    /// <summary>The palm faces this transform's +Z on the left hand and -Z on the right. Defaults to the interaction centre.</summary>
    internal Transform _PalmLocation = null!;

    internal uint _distanceGrabRaycastLayerMask = Layers.ALL;

    protected Body _Rigidbody = null!;
    protected bool _holdingObject;
    protected bool _canGrabObjects = true;

    // ---- distance grab; metres, not scaled with the rig

    protected internal bool _useDistanceGrab = true;
    protected bool _distanceGrabbing;
    protected bool _distanceHover;
    protected bool _hoveringTouchObject;
    protected float _distanceToNearestCollider;
    protected float _distanceInteractionRadius = 0.3f;
    protected float _distanceGrabRange = 1.5f;

    // The last distance grab raycast. The hit's collider is null after a miss.
    protected (Vector3 Origin, Vector3 Direction) _distanceRay;
    protected RaycastHit _distanceHit;

    readonly Collider[] _nearbyColliders = new Collider[MAX_NEARBY_COLLIDERS];
    Vector3 _localPalmDirection = -Vector3.UnitY;

    public Transform PalmLocation => _PalmLocation;

    public float DistanceGrabRange => _distanceGrabRange;

    /// <summary>The hovered object is out of the hand's own reach.</summary>
    public bool IsDistanceHover => _distanceHover;

    public Vector3 GetWorldPalmDirection() => _PalmLocation.DirectionToWorld(_localPalmDirection);

    public override bool UpdateInteractor()
    {
        if (!base.UpdateInteractor())
            return false;

        if (!_holdingObject && _canGrabObjects)
            FindNearestInteractiveObject();

        return true;
    }

    /// <summary>False also clears the hover. An item already held stays in the hand.</summary>
    public void SetCanGrabObjects(bool val)
    {
        _canGrabObjects = val;
        if (val)
            return;

        SetHoveredCollider(null);
        SetHoveredInteractiveObject(null);
    }

    /// <summary>For code that puts an item into the hand without selecting it.</summary>
    public void SetHoldingObject(bool val) => _holdingObject = val;

    protected override void OnCreate()
    {
        _interactorType = VXInteractorType.Hand;
        base.OnCreate();
        _PalmLocation ??= interactionCenter;
        _Rigidbody = Object.Get<Body>() ?? Object.Add(new Body());
        _Rigidbody.IsKinematic = true;
        _localPalmDirection = controller switch
        {
            VXInput.Controller.RHandController => -Vector3.UnitZ,
            VXInput.Controller.LHandController => Vector3.UnitZ,
            _ => _localPalmDirection,
        };
    }

    protected override void OnSelect(VXInteractiveObjectBase obj)
    {
        if (!obj.CanBeSelected())
            return;

        // A hand holds one object at a time.
        if (_holdingObject && GetSelectedInteractiveObject() is { } held && held != obj)
            ForceDeselect();

        // The other hand lets go first, which may deactivate the object or make it unselectable.
        if (obj.HasInteractor())
        {
            obj.PassOn();
            if (!obj.Object.ActiveInHierarchy || !obj.CanBeSelected())
                return;
        }

        base.OnSelect(obj);
        // A listener may have made the hand let go again.
        if (!obj.CheckHoverEventsWhileInteracted())
            _holdingObject = GetSelectedInteractiveObject() == obj;
    }

    protected override void OnDeselect(VXInteractiveObjectBase obj)
    {
        base.OnDeselect(obj);
        if (!obj.CheckHoverEventsWhileInteracted() && !HasSelectedInteractiveObject())
            _holdingObject = false;
    }

    protected override void OnSelectedObjectDestroyed()
    {
        base.OnSelectedObjectDestroyed();
        _holdingObject = false;
    }

    protected virtual void FindNearestInteractiveObject()
    {
        if (_distanceGrabbing)
            return;

        var count = FindCandidateColliders();
        if (count == 0)
        {
            OnHoverEnter(null);
            return;
        }

        ResetPotentialHoveredObject();
        var hand = interactionCenter.Position;
        foreach (var collider in _nearbyColliders.AsSpan(0, count))
        {
            var closest = collider.ClosestPoint(hand);
            _distanceToNearestCollider = Vector3.Distance(hand, closest);
            if (
                (_distanceHover ? IsLookedAt(closest) : IsInPalmCone(closest))
                && VXInteractiveObjectManager.GetInteractiveObjectFromCollider(collider) is { } obj
                && obj.CanBeSelected()
            )
                EvaluateForHover(obj, collider, closest);
        }

        OnHoverEnter(_potentialHoveredCollider);
    }

    protected override bool IsObjectValidForHover(VXInteractiveObjectBase obj)
    {
        if (!base.IsObjectValidForHover(obj))
            return false;

        if (_distanceHover)
        {
            if (obj.HasInteractor())
                return false;

            if (obj is VXTouchInteractiveObject)
            {
                _hoveringTouchObject = true;
                return VXInteractorManager.instance.UsingDistancePush();
            }
        }

        _hoveringTouchObject = false;
        return true;
    }

    /// <summary>Fills the buffer with the colliders around the hand, or else around the distance grab target. Returns the count.</summary>
    int FindCandidateColliders()
    {
        var hand = interactionCenter.Position;
        var count = Space.FindInSphere(hand, interactionRadius, _nearbyColliders, layerMask, queryTriggers);
        SetDistanceHover(count == 0 && _useDistanceGrab);
        if (!_distanceHover)
            return count;

        var palm = GetWorldPalmDirection();
        _distanceRay = (hand, palm);
        var isBlocked = Space.Raycast(hand, palm, _distanceGrabRange, out _distanceHit, _distanceGrabRaycastLayerMask, TriggerMode.Ignore);
        var target = isBlocked ? _distanceHit.Point : hand + palm * _distanceGrabRange;
        return Space.FindInSphere(target, _distanceInteractionRadius, _nearbyColliders, layerMask, queryTriggers);
    }

    /// <summary>Switches between near and distance hover. An object found in both modes gets no second hover enter.</summary>
    void SetDistanceHover(bool on)
    {
        if (on != _distanceHover)
            SetHoveredCollider(null);

        _distanceHover = on;
    }

    bool IsInPalmCone(Vector3 point) =>
        Vector3.Dot(GetWorldPalmDirection(), (point - interactionCenter.Position).Normalized()) >= MIN_PALM_DOT;

    bool IsLookedAt(Vector3 point)
    {
        var head = VXCameraRig.instance.GetCenter();
        return Vectors.Angle(point - head.Position, head.Forward) <= MAX_GAZE_ANGLE;
    }
}
