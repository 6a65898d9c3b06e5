namespace Vorlix.InteractionSystem;

/// <summary>
/// A thing that a hand can take, carry, throw and drop. Held, it follows the hand by its own speed, so that walls still stop it, or
/// hangs on the hand where its options say so.
/// </summary>
internal partial class VXPhysicsInteractiveObject : VXInteractiveObjectBase
{
    // Metres a second and radians a second that following may change in one step.
    const float MAX_VELOCITY_CHANGE = 10;
    const float MAX_ANGULAR_VELOCITY_CHANGE = 20;

    // How quickly it follows: so many metres a second for each metre that it is off in a step of a second, and radians for each degree.
    const float VELOCITY_MAGIC = 6000;
    const float ANGULAR_VELOCITY_MAGIC = 50;

    // Nothing may slow down what the hand moves.
    const float HELD_DRAG = 0;
    const float HELD_ANGULAR_DRAG = 0.05f;

    const float MAX_ANGULAR_VELOCITY = 100;   // radians a second

    internal PhysicsOptions physicsOptions = new();

    protected Transform? _pickupTransform;
    protected bool _travellingToHand;

    VXInteractorBase? _attachedInteractor;
    float _startingDrag, _startingAngularDrag;
    bool _startingGravity;
    Bounds _ColliderBounds;
    Vector3 _cachedVelocity, _cachedAngularVelocity;

    /// <summary>Level clock of the last release, or of whatever else makes a fresh start.</summary>
    float _lastGrabTime;

    public override void SetCanBeSelected(bool val)
    {
        base.SetCanBeSelected(val);
        if (physicsOptions.setKinematicIfCantBeSelected)
            SetKinematic(!val, applyChachedVelocities: false);
    }

    /// <summary>Stops it where it is, or lets it move again, if told so as it did before.</summary>
    public override void SetKinematic(bool kinematic, bool applyChachedVelocities)
    {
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

    /// <summary>Pointers pass over things that only a hand can take.</summary>
    public override bool OnHoverEnter(Collider? c, VXInteractorBase interactor) =>
        interactor.GetInteractorType() == VXInteractorType.Hand && base.OnHoverEnter(c, interactor);

    /// <inheritdoc cref="OnHoverEnter"/>
    public override bool OnHoverExit(Collider? c, VXInteractorBase interactor) =>
        interactor.GetInteractorType() == VXInteractorType.Hand && base.OnHoverExit(c, interactor);

    /// <summary>Takes what is on it out of reach, for those who hover it.</summary>
    public virtual void SetChildInteractionHoverBlocker(bool on)
    {
        _childInteractionBlockedHover = on;
        foreach (var child in _ChildInteractiveObjects)
            child.Live()?.SetInteractionBlockedByParentHover(on);
    }

    public virtual bool IsHoveringOffGround() => false;

    /// <summary>The box around all its colliders in the world.</summary>
    /// <param name="recalculateFirst">Without this, the box as it was when somebody last asked.</param>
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
        _defaultBannedRetrievalPoints = _bannedRetrievalPoints;
        base.OnCreate();
        _throwMessage = "Threw " + Object.Name;
        Rigidbody.maxAngularVelocity = MAX_ANGULAR_VELOCITY;
    }

    protected override void OnEnable() => RecallManager.RegisterItemPhysicsObject(this);

    protected override void OnDisable()
    {
        base.OnDisable();
        RecallManager.DeregisterItemPhysicsObject(this);
        StopReentry();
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
        _thrownEventCalled = false;
        _settleState = SettleState.None;
        StopReentry();
        _retrievalOverridePoint = null;

        (_startingDrag, _startingAngularDrag, _startingGravity) = (Rigidbody.drag, Rigidbody.angularDrag, Rigidbody.useGravity);
        (Rigidbody.drag, Rigidbody.angularDrag) = (HELD_DRAG, HELD_ANGULAR_DRAG);
        // The hand carries its weight. It would hang a little lower otherwise, and fly a little higher.
        Rigidbody.useGravity = false;
        if (physicsOptions.disableKinematicOnGrab)
            Rigidbody.isKinematic = false;

        Tween.Kill(Transform);
        SetKinematic(false, applyChachedVelocities: false);
        _attachedInteractor = interactor;
        ObjectSelectionBehavior(interactor);
        ResetVelocityHistory();
        RenderSystem.MarkHeld(Transform);
    }

    /// <summary>Makes it follow the hand from where it is: however it was taken, it stays so.</summary>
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

    /// <summary>One step after the hand.</summary>
    protected virtual void UpdateVelocities()
    {
        CalculateVelocityDeltas(out var rotDelta, out var posDelta);
        var (axis, degrees) = Rotations.ToAxisAngle(rotDelta);
        Rigidbody.angularVelocity = Vectors.Towards(
            Rigidbody.angularVelocity, axis * (degrees * ANGULAR_VELOCITY_MAGIC * Time.Step), MAX_ANGULAR_VELOCITY_CHANGE);
        Rigidbody.velocity = Vectors.Towards(Rigidbody.velocity, posDelta * (VELOCITY_MAGIC * Time.Step), MAX_VELOCITY_CHANGE);
        AddToHistory(Rigidbody.velocity, Rigidbody.angularVelocity);
    }

    /// <summary>How far it is from where the hand wants it.</summary>
    protected virtual void CalculateVelocityDeltas(out Quaternion rotDelta, out Vector3 posDelta)
    {
        rotDelta = _pickupTransform!.Rotation * Quaternion.Conjugate(Rigidbody.rotation);
        posDelta = _pickupTransform.Position - Rigidbody.position;
    }

    protected bool HasAttachedInteractor() => _attachedInteractor is not null;

    /// <summary>On its way into the hand it passes through everything.</summary>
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

        /// <summary>Held, it still bumps into the world. Without this it hangs on the hand and passes through everything.</summary>
        public bool collideWithStaticGeoWhileHeld { get; init; } = true;

        /// <summary>It stands fast as long as nobody may take it.</summary>
        public bool setKinematicIfCantBeSelected { get; init; }
    }
}
