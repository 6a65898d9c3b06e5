namespace Vorlix.InteractionSystem;

/// <summary>
/// An item that a hand can grab, carry, throw and drop. While held it follows the hand by velocity, so that walls still stop it,
/// or is parented to the hand if its options say so.
/// </summary>
internal partial class VXPhysicsInteractiveObject : VXInteractiveObjectBase
{
    // Maximum change per step while following the hand, in metres per second and radians per second.
    const float MAX_VELOCITY_CHANGE = 10;
    const float MAX_ANGULAR_VELOCITY_CHANGE = 20;

    // Follow gains, multiplied by the step time: metres per second for each metre of error, and radians per second for each degree.
    const float VELOCITY_MAGIC = 6000;
    const float ANGULAR_VELOCITY_MAGIC = 50;

    // Drag would make a held item lag behind the hand.
    const float HELD_DRAG = 0;
    const float HELD_ANGULAR_DRAG = 0.05f;

    const float MAX_ANGULAR_VELOCITY = 100; // radians per second

    internal PhysicsOptions physicsOptions = new();

    protected Transform? _pickupTransform;
    protected bool _travellingToHand;

    VXInteractorBase? _attachedInteractor;
    float _startingDrag,
        _startingAngularDrag;
    Bounds _ColliderBounds;
    Vector3 _cachedVelocity,
        _cachedAngularVelocity;

    /// <summary>Level time of the last release, or of the last restart of the recall timers.</summary>
    float _lastGrabTime;

    public override void SetCanBeSelected(bool val)
    {
        base.SetCanBeSelected(val);
        if (physicsOptions.setKinematicIfCantBeSelected)
            SetKinematic(!IsSelectable, applyChachedVelocities: false);
    }

    /// <summary>Caches the velocities when turning kinematic, and optionally restores them when turning dynamic.</summary>
    public override void SetKinematic(bool kinematic, bool applyChachedVelocities)
    {
        // Whoever takes control of the body keeps the item: a seat, or a script that flies it.
        EndRecall();
        if (Rigidbody.isKinematic == kinematic)
            return;

        if (kinematic)
        {
            (_cachedVelocity, _cachedAngularVelocity) = (Rigidbody.velocity, Rigidbody.angularVelocity);
            base.SetKinematic(true, applyChachedVelocities);
            ResetVelocityHistory();
            return;
        }

        base.SetKinematic(false, applyChachedVelocities);
        _lastGrabTime = Time.SinceLoad;
        if (applyChachedVelocities)
            (Rigidbody.velocity, Rigidbody.angularVelocity) = (_cachedVelocity, _cachedAngularVelocity);
    }

    /// <summary>Only hands hover physics items; pointers are ignored.</summary>
    public override bool OnHoverEnter(Collider? c, VXInteractorBase interactor) =>
        interactor.GetInteractorType() == VXInteractorType.Hand && base.OnHoverEnter(c, interactor);

    /// <inheritdoc cref="OnHoverEnter"/>
    public override bool OnHoverExit(Collider? c, VXInteractorBase interactor) =>
        interactor.GetInteractorType() == VXInteractorType.Hand && base.OnHoverExit(c, interactor);

    /// <summary>Blocks or unblocks interaction with the child objects while this item is hovered.</summary>
    public virtual void SetChildInteractionHoverBlocker(bool on)
    {
        _childInteractionBlockedHover = on;
        foreach (var child in _ChildInteractiveObjects)
            child.Live()?.SetInteractionBlockedByParentHover(on);
    }

    public virtual bool IsHoveringOffGround() => false;

    /// <summary>The world bounds of all the item's colliders.</summary>
    /// <param name="recalculateFirst">False returns the bounds last calculated.</param>
    public Bounds GetColliderBounds(bool recalculateFirst)
    {
        if (!recalculateFirst)
            return _ColliderBounds;

        _ColliderBounds = new Bounds(Transform.Position, Transform.Position);
        foreach (var ownCollider in Colliders)
            _ColliderBounds = _ColliderBounds.Including(ownCollider.bounds);

        return _ColliderBounds;
    }

    protected override void SetInteractionType() => InteractionType = Type.Physics;

    protected override void OnCreate()
    {
        (_defaultBannedRetrievalPoints, _authoredPosition) = (_bannedRetrievalPoints, Transform.Position);
        base.OnCreate();
        _throwMessage = "Threw " + Object.Name;
        Rigidbody.maxAngularVelocity = MAX_ANGULAR_VELOCITY;
    }

    protected override void OnEnable() => RecallManager.RegisterItemPhysicsObject(this);

    protected override void OnDisable()
    {
        base.OnDisable();
        RecallManager.DeregisterItemPhysicsObject(this);
        EndRecall();
        if (!Object.ActiveInHierarchy)
            _settleState = SettleState.None;
    }

    protected override void OnStep() => OnFixedUpdate();

    protected virtual void OnFixedUpdate()
    {
        if (!HasRigidbody)
            return;

        if (_attachedInteractor is { IsDestroyed: true } destroyed)
            OnDeselect(destroyed);

        if (HasAttachedInteractor() && (_travellingToHand || !CheckForDrop()))
            FollowHand();

        AddExternalVelocities();
        DetectThrow();
    }

    protected override void OnHandSelect(VXInteractorBase interactor)
    {
        base.OnHandSelect(interactor);
        _wasHeld = true;
        _thrownEventCalled = false;
        _settleState = SettleState.None;
        EndRecall();
        _retrievalOverridePoint = null;

        (_startingDrag, _startingAngularDrag) = (Rigidbody.drag, Rigidbody.angularDrag);
        (Rigidbody.drag, Rigidbody.angularDrag) = (HELD_DRAG, HELD_ANGULAR_DRAG);
        // With gravity on, a held item would sag below the hand and be thrown slightly high.
        Rigidbody.SuspendGravity();
        if (physicsOptions.disableKinematicOnGrab)
            Rigidbody.isKinematic = false;

        Tween.Kill(Transform);
        SetKinematic(false, applyChachedVelocities: false);
        _attachedInteractor = interactor;
        ObjectSelectionBehavior(interactor);
        ResetVelocityHistory();
        RenderSystem.MarkHeld(Transform);
    }

    /// <summary>Attaches the item to the hand, keeping the relative pose in which it was grabbed.</summary>
    protected virtual void ObjectSelectionBehavior(VXInteractorBase interactor)
    {
        if (physicsOptions.collideWithStaticGeoWhileHeld)
            AnchorToHand(interactor);
        else
            ParentToHand(interactor);
    }

    protected void AnchorToHand(VXInteractorBase interactor)
    {
        _pickupTransform = interactor.GetPickupTransform();
        interactor.SetPickupTransformPosAndRot(Rigidbody.position, Rigidbody.rotation);
    }

    protected void ParentToHand(VXInteractorBase interactor)
    {
        Rigidbody.isKinematic = true;
        Rigidbody.transform.SetParent(interactor.Transform);
        (_lastPosition, _lastRotation) = (Rigidbody.position, Rigidbody.rotation);
    }

    /// <summary>Sets the velocities that move the item towards the hand in this step.</summary>
    protected virtual void UpdateVelocities()
    {
        CalculateVelocityDeltas(out var rotDelta, out var posDelta);
        var (axis, degrees) = Rotations.ToAxisAngle(rotDelta);
        Rigidbody.angularVelocity = Vectors.Towards(
            Rigidbody.angularVelocity,
            axis * (degrees * ANGULAR_VELOCITY_MAGIC * Time.Step),
            MAX_ANGULAR_VELOCITY_CHANGE
        );
        Rigidbody.velocity = Vectors.Towards(Rigidbody.velocity, posDelta * (VELOCITY_MAGIC * Time.Step), MAX_VELOCITY_CHANGE);
        AddToHistory(Rigidbody.velocity, Rigidbody.angularVelocity);
    }

    /// <summary>The rotation and position error between the item and its target pose in the hand.</summary>
    protected virtual void CalculateVelocityDeltas(out Quaternion rotDelta, out Vector3 posDelta)
    {
        rotDelta = _pickupTransform!.Rotation * Quaternion.Conjugate(Rigidbody.rotation);
        posDelta = _pickupTransform.Position - Rigidbody.position;
    }

    protected bool HasAttachedInteractor() => _attachedInteractor is not null;

    /// <summary>The item's colliders are off while it snaps into the hand.</summary>
    protected void SetTravellingToHand(bool val)
    {
        _travellingToHand = val;
        ToggleColliders(!val);
    }

    void FollowHand()
    {
        if (physicsOptions.collideWithStaticGeoWhileHeld)
            UpdateVelocities();
        else
            RecordMotion();
    }

    internal sealed record PhysicsOptions
    {
        public bool disableKinematicOnGrab { get; init; } = true;

        public bool enableKinematicOnRelease { get; init; }

        public bool enableGravityOnRelease { get; init; } = true;

        /// <summary>
        /// Whether the held item collides with the world. If false, it is parented to the hand and passes through geometry.
        /// </summary>
        public bool collideWithStaticGeoWhileHeld { get; init; } = true;

        /// <summary>Whether the item is kinematic while it can't be selected.</summary>
        public bool setKinematicIfCantBeSelected { get; init; }
    }
}
