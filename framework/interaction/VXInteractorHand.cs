namespace Vorlix.InteractionSystem;

/// <summary>
/// A hand of the player. While it holds nothing it looks for the nearest thing around it that it could take, but not behind the palm;
/// if nothing is there, for one farther away that the palm points at and the player looks at.
/// </summary>
internal class VXInteractorHand : VXInteractorBase
{
    const int MAX_NEARBY_COLLIDERS = 100;

    /// <summary>How far behind the palm something may be: the cosine of the angle to where the palm faces.</summary>
    const float MIN_PALM_DOT = -0.75f;

    /// <summary>Degrees from the middle of the view in which something far away is looked at.</summary>
    const float MAX_GAZE_ANGLE = 35;

    /// <summary>The palm faces along its Z axis on the left hand and against it on the right one. The interaction centre, if not set.</summary>
    internal Transform _PalmLocation = null!;

    internal uint _distanceGrabRaycastLayerMask = Layers.ALL;

    protected Body _Rigidbody = null!;
    protected bool _holdingObject;
    protected bool _canGrabObjects = true;

    // ---- far away; metres, whatever the player's size

    protected internal bool _useDistanceGrab = true;
    protected bool _distanceGrabbing;
    protected bool _distanceHover;
    protected bool _hoveringTouchObject;
    protected float _distanceToNearestCollider;
    protected float _distanceInteractionRadius = 0.3f;
    protected float _distanceGrabRange = 1.5f;

    // Of the last search far away. The hit has no collider if nothing was in the way.
    protected (Vector3 Origin, Vector3 Direction) _distanceRay;
    protected RaycastHit _distanceHit;

    readonly Collider[] _nearbyColliders = new Collider[MAX_NEARBY_COLLIDERS];
    Vector3 _localPalmDirection = -Vector3.UnitY;

    public Transform PalmLocation => _PalmLocation;

    public Vector3 GetWorldPalmDirection() => _PalmLocation.DirectionToWorld(_localPalmDirection);

    public override bool UpdateInteractor()
    {
        if (!base.UpdateInteractor())
            return false;

        if (!_holdingObject && _canGrabObjects)
            FindNearestInteractiveObject();

        return true;
    }

    /// <summary>A hand that may not grab hovers nothing either. What it holds it keeps.</summary>
    public void SetCanGrabObjects(bool val)
    {
        _canGrabObjects = val;
        if (val)
            return;

        SetHoveredCollider(null);
        SetHoveredInteractiveObject(null);
    }

    /// <summary>For those who put something into the hand by themselves.</summary>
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

        // It holds one thing at a time.
        if (_holdingObject && GetSelectedInteractiveObject() is { } held && held != obj)
            ForceDeselect();

        // The other hand has to give it up first, and that may be the end of it.
        if (obj.GetInteractor() is { } holder)
        {
            holder.ForceDeselect();
            if (!obj.Object.ActiveInHierarchy || !obj.CanBeSelected())
                return;
        }

        base.OnSelect(obj);
        // Those who heard of it may have made the hand let go again.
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
            if ((_distanceHover ? IsLookedAt(closest) : IsInPalmCone(closest))
                && VXInteractiveObjectManager.GetInteractiveObjectFromCollider(collider) is { } obj && obj.CanBeSelected())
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

    /// <summary>Fills the buffer with what is around the hand, or else with what the palm points at.</summary>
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

    /// <summary>The same thing found in the other way stays hovered without being entered again.</summary>
    void SetDistanceHover(bool on)
    {
        if (on != _distanceHover)
            SetHoveredCollider(null);

        _distanceHover = on;
    }

    bool IsInPalmCone(Vector3 point) => Vector3.Dot(GetWorldPalmDirection(), (point - interactionCenter.Position).Normalized()) >= MIN_PALM_DOT;

    static bool IsLookedAt(Vector3 point)
    {
        var head = VXCameraRig.instance.GetCenter();
        return Vectors.Angle(point - head.Position, head.Forward) <= MAX_GAZE_ANGLE;
    }
}
