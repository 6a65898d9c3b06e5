namespace Vorlix.InteractionSystem;

internal partial class VXPhysicsInteractiveObject
{
    const float THROW_SPEED = 7;              // metres a second
    const int VELOCITY_HISTORY_STEPS = 5;

    // After a release, in metres a second and seconds.
    const float FLYING_SPEED = 1.5f;
    const float REST_SPEED = 0.025f;
    const float MIN_FLIGHT_TIME = 0.2f;

    /// <summary>It flies faster than anything that is merely let go. Once for every time it was taken.</summary>
    public event InteractiveObjectEvent? OnObjectThrown;

    // Rings, empty where no step has written yet.
    readonly Vector3?[] _velocityHistory = new Vector3?[VELOCITY_HISTORY_STEPS];
    readonly Vector3?[] _angularVelocityHistory = new Vector3?[VELOCITY_HISTORY_STEPS];
    int _currentVelocityHistoryStep;

    Vector3 _lastPosition;
    Quaternion _lastRotation;
    Vector3 _externalVelocity, _externalAngularVelocity;
    bool _thrownEventCalled = true;
    string _throwMessage = "";
    SettleState _settleState;
    float _timeMoving, _settleDelay;

    enum SettleState { None, Released, WaitingForBody, Flying, Rolling }

    /// <summary>It has come to rest where it may stay.</summary>
    public VXCallback OnSettleComplete { get; } = new();

    /// <summary>Pushes it in the next step: half of this and half of how it moves by then.</summary>
    public void AddExternalVelocity(Vector3 velocity) => _externalVelocity = Blend(_externalVelocity, velocity);

    /// <inheritdoc cref="AddExternalVelocity"/>
    public void AddExternalAngularVelocity(Vector3 angularVelocity) => _externalAngularVelocity = Blend(_externalAngularVelocity, angularVelocity);

    public void SubscribeToThrowEvent(InteractiveObjectEvent callback) => OnObjectThrown += callback;

    public void UnsubscribeFromThrowEvent(InteractiveObjectEvent callback) => OnObjectThrown -= callback;

    protected override void OnTick() => UpdateSettling();

    protected override void OnHandDeselect(VXInteractorBase interactor)
    {
        base.OnHandDeselect(interactor);
        if (!physicsOptions.collideWithStaticGeoWhileHeld)
            DetachFromHand(interactor);

        (_attachedInteractor, _pickupTransform) = (null, null);
        (Rigidbody.drag, Rigidbody.angularDrag) = (_startingDrag, _startingAngularDrag);
        Rigidbody.useGravity |= _startingGravity || physicsOptions.enableGravityOnRelease;
        if (physicsOptions.enableKinematicOnRelease)
            Rigidbody.isKinematic = true;

        _lastGrabTime = Time.SinceLoad;
        ApplyVelocityHistory();
        ResetVelocityHistory();
        RenderSystem.UnmarkHeld(Transform);
        QueueSettleRoutine();
    }

    /// <summary>Falls out of a hand that has gone too far from it.</summary>
    protected virtual bool CheckForDrop()
    {
        if (_attachedInteractor is not { dropDistance: > 0 } interactor)
            return false;

        var hand = interactor.interactionCenter.Position;
        foreach (var ownCollider in Colliders)
        {
            if (Vector3.Distance(ownCollider.ClosestPoint(hand), hand) <= interactor.dropDistance)
                return false;
        }

        DroppedBecauseOfDistance();
        return true;
    }

    protected void DroppedBecauseOfDistance() => _attachedInteractor!.ForceDeselect();

    /// <summary>It leaves the hand as it has moved in the last few steps.</summary>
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

    /// <summary>Of those that are there; null if none is.</summary>
    protected static Vector3? GetMeanVector(Vector3?[] vectors)
    {
        var (sum, count) = (Vector3.Zero, 0);
        foreach (var entry in vectors)
        {
            if (entry is { } vector)
                (sum, count) = (sum + vector, count + 1);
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
        if (_thrownEventCalled || HasAttachedInteractor() || Rigidbody.isKinematic
            || Rigidbody.velocity.LengthSquared() <= THROW_SPEED * THROW_SPEED)
            return;

        _thrownEventCalled = true;
        Log.Info(_throwMessage, this);
        OnObjectThrown.Raise(this, null);
    }

    protected void QueueSettleRoutine()
    {
        if (Object.ActiveInHierarchy)
            _settleState = SettleState.Released;
    }

    /// <summary>Waits until it lies still after a release. Counted and not a routine: things are let go all the time.</summary>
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

            // Put straight on a seat, it comes to rest when it is off again. Caught by one later, it rests there.
            case SettleState.WaitingForBody when HasRigidbody:
                (_settleState, _timeMoving) = (SettleState.Flying, 0);
                UpdateSettling();
                break;

            case SettleState.Flying when speed > FLYING_SPEED:
                _timeMoving += Time.Delta;
                break;

            case SettleState.Flying:
                // Something set down gently may still be on its way.
                _settleDelay = _timeMoving < MIN_FLIGHT_TIME ? MIN_FLIGHT_TIME : 0;
                _settleState = SettleState.Rolling;
                break;

            case SettleState.Rolling when _settleDelay > 0:
                _settleDelay -= Time.Delta;
                break;

            case SettleState.Rolling when speed <= REST_SPEED:
                _settleState = SettleState.None;
                // What can't stay there is found by the recall manager.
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

    /// <summary>Hanging on the hand it could pass into things. It comes out of them before it moves by itself.</summary>
    void DetachFromHand(VXInteractorBase interactor)
    {
        // One that was still on its way into the hand would go on to its place there, which lies elsewhere by now.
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
        // Its way into the hand is no throw.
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
