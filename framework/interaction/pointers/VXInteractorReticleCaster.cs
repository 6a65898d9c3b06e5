namespace Vorlix.InteractionSystem;

/// <summary>
/// Points with a ray, from a hand or from the head, and shows with a mark where it ends. It hovers and selects like any interactor,
/// and operates canvases with the help of the <see cref="VXInputModule"/>.
/// </summary>
internal class VXInteractorReticleCaster : VXInteractorBase
{
    /// <summary>The mark. Only a pointer that has one can operate canvases.</summary>
    internal Transform? reticleTransform;

    /// <summary>Points with a ball instead of a ray, and so needs less aim.</summary>
    internal bool useSphereCast;

    // Metres.
    internal float spherecastRadius = 0.05f;
    internal float raycastDistance = 10;

    internal bool applyEasing;

    /// <summary>The mark lies on what is pointed at. Otherwise it faces the player.</summary>
    internal bool orientToSurface;

    internal bool flipSurfaceNormal;

    /// <summary>The mark looks as large from afar.</summary>
    internal bool scaleWithDistance;

    /// <summary>Where the ray begins and which way it goes; its own place, if not set.</summary>
    internal Transform _pointerSourceTransform = null!;

    protected RaycastHit _hit;
    protected bool _raycastIsHittingObject;

    /// <summary>Metres, while it eases.</summary>
    protected float _maxDistanceChangePerFrame = 100;

    int _interactorIndex = -1;
    float _defaultScale = 1;
    float _savedRaycastDistance, _savedLastDistance, _lastDistance;
    bool _raycastingActive = true;

    public Transform? GetReticleTransform() => reticleTransform;

    /// <summary>Metres from the source to the mark.</summary>
    public float GetLastDistance() => _lastDistance;

    public Transform GetPointerSourceTransform() => _pointerSourceTransform;

    public bool IsRaycastingActive() => _raycastingActive;

    public bool RaycastingIsPaused() => !_raycastingActive;

    public void SetIndexFromUIInputModule(int index) => _interactorIndex = index;

    /// <summary>A pointer has its turn whether it is active or not, and tells of the button when all is done.</summary>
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

    /// <summary>A paused pointer meets nothing.</summary>
    public virtual void SetRaycastingActive(bool active, bool showReticleArt)
    {
        if (active == _raycastingActive)
            return;

        if (active)
            (raycastDistance, _lastDistance) = (_savedRaycastDistance, _savedLastDistance);
        else
            (_savedRaycastDistance, _savedLastDistance, raycastDistance) = (raycastDistance, _lastDistance, 0);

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
        // Also a control that its own click has taken away.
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
        var distance = isOnCollider ? Vector3.Distance(source.Position, _hit.Point) : _raycastingActive ? _lastDistance : 0;
        var canvasDistance = raycastDistance + 1;
        var module = VXInputModule.instance;
        if (!HasSelectedInteractiveObject() && module is not null)
        {
            var isOnCanvas = module.allowReticleInteractions && module.IsPointingAtUIObject(_interactorIndex);
            canvasDistance = Vector3.Distance(source.Position, module.GetCursorPosition(_interactorIndex));
            // With nothing else in its way, the ray reaches a canvas at any distance.
            var isUnobstructed = !isOnCollider && _raycastingActive;
            SetHoveredUIObject(isOnCanvas && (isUnobstructed || canvasDistance < distance) ? module.GetHoveredObject(_interactorIndex) : null);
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
