namespace Vorlix.InteractionSystem;

internal partial class VXPhysicsInteractiveObject
{
    const float THROW_SPEED = 7; // metres per second
    const int VELOCITY_HISTORY_STEPS = 5;

    // Settling thresholds after a release: speeds in metres per second, time in seconds.
    const float FLYING_SPEED = 1.5f;
    const float REST_SPEED = 0.025f;
    const float MIN_FLIGHT_TIME = 0.2f;

    /// <summary>Raised when the released item exceeds the throw speed, at most once per grab.</summary>
    public InteractiveObjectEvent OnObjectThrown { get; } = new();

    // Ring buffers; null where no step has been recorded yet.
    readonly Vector3?[] _velocityHistory = new Vector3?[VELOCITY_HISTORY_STEPS];
    readonly Vector3?[] _angularVelocityHistory = new Vector3?[VELOCITY_HISTORY_STEPS];
    int _currentVelocityHistoryStep;

    Vector3 _lastPosition;
    Quaternion _lastRotation;
    Vector3 _externalVelocity,
        _externalAngularVelocity;
    bool _thrownEventCalled = true;
    string _throwMessage = "";
    SettleState _settleState;
    float _timeMoving,
        _settleDelay;

    enum SettleState
    {
        None,
        Released,
        WaitingForBody,
        Flying,
        Rolling,
    }

    /// <summary>Runs when the item has come to rest at a valid location.</summary>
    public VXCallback OnSettleComplete { get; } = new();

    /// <summary>Blends this velocity half and half with the body's own in the next physics step.</summary>
    public void AddExternalVelocity(Vector3 velocity) => _externalVelocity = Blend(_externalVelocity, velocity);

    /// <inheritdoc cref="AddExternalVelocity"/>
    public void AddExternalAngularVelocity(Vector3 angularVelocity) =>
        _externalAngularVelocity = Blend(_externalAngularVelocity, angularVelocity);

    public void SubscribeToThrowEvent(Action<VXInteractiveObjectBase, VXInteractorBase?> callback) => OnObjectThrown.Subscribe(callback);

    public void UnsubscribeFromThrowEvent(Action<VXInteractiveObjectBase, VXInteractorBase?> callback) =>
        OnObjectThrown.Unsubscribe(callback);

    protected override void OnTick()
    {
        UpdateSettling();
        UpdateRecall();
    }

    protected override void OnHandDeselect(VXInteractorBase interactor)
    {
        base.OnHandDeselect(interactor);
        if (!physicsOptions.collideWithStaticGeoWhileHeld)
            DetachFromHand(interactor);

        (_attachedInteractor, _pickupTransform) = (null, null);
        (Rigidbody.drag, Rigidbody.angularDrag) = (_startingDrag, _startingAngularDrag);
        Rigidbody.ResumeGravity();
        Rigidbody.useGravity |= physicsOptions.enableGravityOnRelease;
        if (physicsOptions.enableKinematicOnRelease)
            Rigidbody.isKinematic = true;

        _lastGrabTime = Time.SinceLoad;
        RememberReleaseStance();
        ApplyVelocityHistory();
        WasTossed = Rigidbody.velocity.LengthSquared() > TOSS_SPEED * TOSS_SPEED;
        ResetVelocityHistory();
        RenderSystem.UnmarkHeld(Transform);
        QueueSettleRoutine();
    }

    /// <summary>Drops the item if the hand is beyond the drop distance. Returns whether it was dropped.</summary>
    protected virtual bool CheckForDrop()
    {
        if (
            _attachedInteractor is not { dropDistance: > 0 } interactor
            || IsWithin(interactor.dropDistance, interactor.interactionCenter.Position)
        )
            return false;

        DroppedBecauseOfDistance();
        return true;
    }

    /// <summary>Whether the item's surface comes that near to a point.</summary>
    public bool IsWithin(float distance, Vector3 point)
    {
        foreach (var ownCollider in Colliders)
        {
            if (Vector3.Distance(ownCollider.ClosestPoint(point), point) <= distance)
                return true;
        }

        return false;
    }

    protected void DroppedBecauseOfDistance() => _attachedInteractor!.ForceDeselect();

    /// <summary>Sets the release velocities to the average of the last few steps.</summary>
    protected virtual void ApplyVelocityHistory()
    {
        if (GetMeanVector(_velocityHistory) is { } velocity)
            Rigidbody.velocity = velocity;
        if (GetMeanVector(_angularVelocityHistory) is { } angularVelocity)
            Rigidbody.angularVelocity = angularVelocity;
    }

    protected virtual void ResetVelocityHistory()
    {
        _currentVelocityHistoryStep = 0;
        Array.Clear(_velocityHistory);
        Array.Clear(_angularVelocityHistory);
    }

    /// <summary>The mean of the non-null entries, or null if there are none.</summary>
    protected static Vector3? GetMeanVector(Vector3?[] vectors)
    {
        var (sum, count) = (Vector3.Zero, 0);
        foreach (var entry in vectors)
        {
            if (entry is { } vector)
            {
                sum += vector;
                count++;
            }
        }

        return count > 0 ? sum / count : null;
    }

    protected virtual void AddExternalVelocities()
    {
        if (_externalVelocity != Vector3.Zero)
            Rigidbody.velocity = Vector3.Lerp(Rigidbody.velocity, _externalVelocity, 0.5f);
        if (_externalAngularVelocity != Vector3.Zero)
            Rigidbody.angularVelocity = Vector3.Lerp(Rigidbody.angularVelocity, _externalAngularVelocity, 0.5f);

        _externalVelocity = _externalAngularVelocity = Vector3.Zero;
    }

    protected virtual void DetectThrow()
    {
        if (
            _thrownEventCalled
            || HasAttachedInteractor()
            || Rigidbody.isKinematic
            || Rigidbody.velocity.LengthSquared() <= THROW_SPEED * THROW_SPEED
        )
            return;

        _thrownEventCalled = true;
        Log.Info(_throwMessage, this);
        OnObjectThrown.Raise(this, null);
    }

    /// <summary>Watches for the item to come to rest. A release does this by itself; code that sets an item flying calls it.</summary>
    public void QueueSettleRoutine()
    {
        if (Object.ActiveInHierarchy)
            _settleState = SettleState.Released;
    }

    /// <summary>Waits for the item to come to rest after a release. A state machine, since a routine would allocate each time.</summary>
    void UpdateSettling()
    {
        if (_settleState == SettleState.None)
            return;

        var speed = Rigidbody.velocity.Length();
        switch (_settleState)
        {
            case SettleState.Released:
                _settleState = SettleState.WaitingForBody;
                break;

            // An item released straight into a socket has no body, and settles once detached. One caught in flight settles in the socket.
            case SettleState.WaitingForBody when HasRigidbody:
                (_settleState, _timeMoving) = (SettleState.Flying, 0);
                UpdateSettling();
                break;

            case SettleState.Flying when speed > FLYING_SPEED:
                _timeMoving += Time.Delta;
                break;

            case SettleState.Flying:
                // An item released gently may only be starting to fall.
                _settleDelay = _timeMoving < MIN_FLIGHT_TIME ? MIN_FLIGHT_TIME : 0;
                _settleState = SettleState.Rolling;
                break;

            case SettleState.Rolling when _settleDelay > 0:
                _settleDelay -= Time.Delta;
                break;

            case SettleState.Rolling when speed <= REST_SPEED:
                _settleState = SettleState.None;
                // Items at invalid locations are left to the recall manager.
                if (!_useItemRetrieval || !VXInteractorManager.instance.UsingItemRetrieval() || !NeedsReentry())
                    CompleteSettle();
                break;
        }
    }

    void CompleteSettle()
    {
        OnSettleComplete.Run();
        _retrievalOverridePoint = null;
    }

    /// <summary>Unparents the item, and pushes it out of any geometry that it entered while kinematic before physics resumes.</summary>
    void DetachFromHand(VXInteractorBase interactor)
    {
        // A running snap tween would carry on to a local position that means nothing once the item is unparented.
        Tween.Kill(Transform);
        Rigidbody.transform.SetParent(null);
        SetTravellingToHand(false);
        Rigidbody.position += Run.Get<DepenetrationSolver>().ComputeOffset(this, interactor);
        Rigidbody.isKinematic = false;
    }

    void RecordMotion()
    {
        var (position, rotation) = (Rigidbody.position, Rigidbody.rotation);
        var (axis, degrees) = Rotations.ToAxisAngle(rotation * Quaternion.Conjugate(_lastRotation));
        // The snap into the hand must not count as throw velocity.
        if (!_travellingToHand)
            AddToHistory((position - _lastPosition) / Time.Delta, axis * (float.DegreesToRadians(degrees) / Time.Delta));

        (_lastPosition, _lastRotation) = (position, rotation);
    }

    void AddToHistory(Vector3 velocity, Vector3 angularVelocity)
    {
        _currentVelocityHistoryStep = (_currentVelocityHistoryStep + 1) % VELOCITY_HISTORY_STEPS;
        _velocityHistory[_currentVelocityHistoryStep] = velocity;
        _angularVelocityHistory[_currentVelocityHistoryStep] = angularVelocity;
    }

    static Vector3 Blend(Vector3 pending, Vector3 push) => pending == Vector3.Zero ? push : Vector3.Lerp(pending, push, 0.5f);
}
