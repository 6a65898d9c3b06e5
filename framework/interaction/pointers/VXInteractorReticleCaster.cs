namespace Vorlix.InteractionSystem;

/// <summary>
/// A pointer: casts a ray from a hand or the head and places a reticle at its end. It hovers and selects like any interactor,
/// and operates canvases through the <see cref="VXInputModule"/>.
/// </summary>
internal class VXInteractorReticleCaster : VXInteractorBase
{
    /// <summary>The reticle. A pointer without one can't operate canvases.</summary>
    internal Transform? reticleTransform;

    /// <summary>Uses a sphere cast instead of a raycast, which makes aiming more forgiving.</summary>
    internal bool useSphereCast;

    // Metres.
    internal float spherecastRadius = 0.05f;
    internal float raycastDistance = 10;

    internal bool applyEasing;

    /// <summary>Whether the reticle aligns with the hit surface instead of facing the camera.</summary>
    internal bool orientToSurface;

    internal bool flipSurfaceNormal;

    /// <summary>Whether the reticle keeps a constant apparent size.</summary>
    internal bool scaleWithDistance;

    /// <summary>The ray's origin and direction. Defaults to this transform.</summary>
    internal Transform _pointerSourceTransform = null!;

    protected RaycastHit _hit;
    protected bool _raycastIsHittingObject;

    /// <summary>Maximum change of the reticle distance per frame in metres, when easing is on.</summary>
    protected float _maxDistanceChangePerFrame = 100;

    int _interactorIndex = -1;
    float _defaultScale = 1;
    float _savedRaycastDistance,
        _savedLastDistance,
        _lastDistance;
    bool _raycastingActive = true;

    public Transform? GetReticleTransform() => reticleTransform;

    /// <summary>The distance from the ray's origin to the reticle, in metres.</summary>
    public float GetLastDistance() => _lastDistance;

    public Transform GetPointerSourceTransform() => _pointerSourceTransform;

    public bool IsRaycastingActive() => _raycastingActive;

    public bool RaycastingIsPaused() => !_raycastingActive;

    public void SetIndexFromUIInputModule(int index) => _interactorIndex = index;

    /// <summary>
    /// Updates the pointer even while it is inactive. The button events are raised after the press or release is handled.
    /// </summary>
    public override bool UpdateInteractor()
    {
        DoRaycast();
        if (reticleTransform is { } reticle)
        {
            PlaceReticle(reticle);
            if (scaleWithDistance)
                UpdateReticleScale();
        }

        if (VXInput.GetButtonDown(selectButton, controller))
        {
            Press();
            Events.OnSelectDown.Raise();
        }
        else if (VXInput.GetButtonUp(selectButton, controller))
        {
            Release();
            Events.OnSelectUp.Raise();
        }

        return true;
    }

    protected virtual void DoRaycast() => Cast(_pointerSourceTransform.Position, _pointerSourceTransform.Forward);

    /// <summary>Pauses or resumes the raycast. A paused pointer hits nothing.</summary>
    public virtual void SetRaycastingActive(bool active, bool showReticleArt)
    {
        if (active == _raycastingActive)
            return;

        if (active)
            (raycastDistance, _lastDistance) = (_savedRaycastDistance, _savedLastDistance);
        else
        {
            _savedRaycastDistance = raycastDistance;
            _savedLastDistance = _lastDistance;
            raycastDistance = 0;
        }

        _raycastingActive = active;
        Events.OnInteractorPaused.Raise(!active);
    }

    public virtual void SetRaycastDistance(float d)
    {
        if (_raycastingActive)
            raycastDistance = d;
        else
            _savedRaycastDistance = d;
    }

    protected virtual void UpdateReticleScale() => reticleTransform!.LocalScale = new Vector3(_lastDistance * _defaultScale);

    protected override void OnCreate()
    {
        base.OnCreate();
        _pointerSourceTransform ??= Transform;
        _defaultScale = reticleTransform?.LocalScale.X ?? 1;
        _savedRaycastDistance = raycastDistance;
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        VXInputModule.instance?.AddReticleCaster(this);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        VXInputModule.instance?.RemoveReticleCaster(this);
        SetSelectedUIObject(null);
        SetHoveredUIObject(null);
    }

    protected void Cast(Vector3 origin, Vector3 direction)
    {
        _raycastIsHittingObject = useSphereCast
            ? Space.SphereCast(origin, spherecastRadius, direction, raycastDistance, out _hit, layerMask, queryTriggers)
            : Space.Raycast(origin, direction, raycastDistance, out _hit, layerMask, queryTriggers);
        OnHoverEnter(_raycastIsHittingObject ? _hit.Collider : null);
    }

    void Press()
    {
        if (HasHoveredUIObject() && VXInputModule.instance is { } module)
        {
            module.OnSelectReticle(_interactorIndex);
            SetSelectedUIObject(_hoveredUIObject);
        }
        else if (GetHoveredInteractiveObject() is { } hovered)
        {
            OnSelect(hovered);
        }
    }

    void Release()
    {
        // No liveness check: a control destroyed by its own click must be released too.
        if (_selectedUIObject is not null)
        {
            VXInputModule.instance?.OnDeselectReticle(_interactorIndex);
            SetSelectedUIObject(null);
        }
        else if (GetSelectedInteractiveObject() is { } selected)
        {
            OnDeselect(selected);
        }
    }

    void PlaceReticle(Transform reticle)
    {
        var source = _pointerSourceTransform;
        var isOnCollider = HasHoveredCollider();
        var distance =
            isOnCollider ? Vector3.Distance(source.Position, _hit.Point)
            : _raycastingActive ? _lastDistance
            : 0;
        var canvasDistance = raycastDistance + 1;
        var module = VXInputModule.instance;
        if (!HasSelectedInteractiveObject() && module is not null)
        {
            var isOnCanvas = module.allowReticleInteractions && module.IsPointingAtUIObject(_interactorIndex);
            canvasDistance = Vector3.Distance(source.Position, module.GetCursorPosition(_interactorIndex));
            // An unobstructed ray reaches a canvas at any distance.
            var isUnobstructed = !isOnCollider && _raycastingActive;
            SetHoveredUIObject(
                isOnCanvas && (isUnobstructed || canvasDistance < distance) ? module.GetHoveredObject(_interactorIndex) : null
            );
        }

        var isOverCanvas = HasHoveredUIObject();
        if (isOverCanvas)
            distance = canvasDistance;

        _lastDistance = applyEasing ? Scalars.Towards(_lastDistance, distance, _maxDistanceChangePerFrame) : distance;
        reticle.Position = source.Position + source.Forward * _lastDistance;
        if (orientToSurface && isOverCanvas && module is not null)
            reticle.Rotation = module.GetCursorRotation(_interactorIndex);
        else if (orientToSurface && !isOverCanvas && _raycastIsHittingObject)
            reticle.Rotation = Rotations.Look(flipSurfaceNormal ? -_hit.Normal : _hit.Normal);
        else
            reticle.FaceCamera();
    }
}
