/// <summary>
/// Why the player can't move the tractor beam's controls. A turn and a shot may overlap, and each lifts only its own lock.
/// </summary>
internal enum TractorBeamLock
{
    Turn,
    Shot,
}

/// <summary>
/// The handle that fires the tractor beam: towards the player it pulls, away from the player it pushes. It waits for each shot.
/// </summary>
internal sealed class TractorBeamControls : Component
{
    // Settle locations of the handle.
    public const int PULL = 0,
        REST = 1,
        PUSH = 2;

    internal required AnchoredInteractiveObject _Handle;
    internal readonly Listeners _Listeners = new();

    protected override void OnEnable()
    {
        Hear(_Handle.OnSettle, OnHandleSettle);
        Hear(_Listeners.OnObjectMoveComplete, OnObjectMoveComplete);
        Hear(_Listeners.OnTractorBeamOrientationChangeStart, OnTurnStarted);
        Hear(_Listeners.OnTractorBeamOrientationChangeComplete, OnTurnComplete);
    }

    void OnHandleSettle(int settleIndex)
    {
        if (settleIndex != REST)
            _Handle.LockSelection(TractorBeamLock.Shot);
    }

    void OnObjectMoveComplete()
    {
        _Handle.SettleIntoLockLocation(REST, instantly: false, speedMultiplier: 1);
        _Handle.UnlockSelection(TractorBeamLock.Shot);
    }

    void OnTurnStarted() => _Handle.LockSelection(TractorBeamLock.Turn);

    void OnTurnComplete() => _Handle.UnlockSelection(TractorBeamLock.Turn);

    internal sealed class Listeners
    {
        public BasicEventData? OnObjectMoveComplete,
            OnTractorBeamOrientationChangeStart,
            OnTractorBeamOrientationChangeComplete;
    }
}

/// <summary>The lever that turns the tractor beam's head. Without power it swings back to the satellite.</summary>
internal sealed class TractorBeamOrientationLever : Component, IPowerable
{
    const int SATELLITE = 0;

    /// <summary>Settles at 0 towards the satellite, and at 1 towards the moon.</summary>
    internal required AnchoredInteractiveObject _LeverInteractiveObject;

    internal readonly Delegates _Delegates = new();
    internal readonly Listeners _Listeners = new();

    public VXCallback? OnInteractionStart { get; set; } = new();

    public VXCallback? OnInteractionEnd { get; set; } = new();

    public bool IsPowered { get; set; }

    public void SetPowered(bool powered)
    {
        var isBack = powered && !IsPowered;
        IsPowered = powered;
        // The lever may have been moved meanwhile, and the beam couldn't follow.
        if (isBack && !LevelRestorer.IsRestoring)
            OnLeverSettle(_LeverInteractiveObject.GetNearestSettleLocation());
    }

    protected override void OnEnable()
    {
        Hear(_LeverInteractiveObject.OnSelectByInteractor, OnPlayerGrabLever);
        Hear(_LeverInteractiveObject.OnDeselectByInteractor, OnPlayerReleaseLever);
        Hear(_Listeners.OnLeverSettle, OnLeverSettle);
        Hear(_Listeners.OnTractorBeamOrientationChangeStart, OnTurnStarted);
        Hear(_Listeners.OnTractorBeamOrientationChangeComplete, OnTurnComplete);
        Hear(_Listeners.OnTractorBeamMovingObjectStart, OnShotStarted);
        Hear(_Listeners.OnTractorBeamMovingObjectComplete, OnShotComplete);
    }

    void OnLeverSettle(int settleIndex)
    {
        if (IsPowered)
            (settleIndex == SATELLITE ? _Delegates.OnLeverMoveTowardSatellite : _Delegates.OnLeverMoveTowardMoon)?.Invoke();
        else if (settleIndex != SATELLITE)
            _LeverInteractiveObject.SettleIntoLockLocation(SATELLITE, instantly: false, speedMultiplier: 1);
    }

    void OnPlayerGrabLever(VXInteractiveObjectBase obj, VXInteractorBase interactor) => OnInteractionStart?.Run();

    void OnPlayerReleaseLever(VXInteractiveObjectBase obj, VXInteractorBase interactor) => OnInteractionEnd?.Run();

    void OnTurnStarted() => _LeverInteractiveObject.LockSelection(TractorBeamLock.Turn);

    void OnTurnComplete() => _LeverInteractiveObject.UnlockSelection(TractorBeamLock.Turn);

    void OnShotStarted() => _LeverInteractiveObject.LockSelection(TractorBeamLock.Shot);

    void OnShotComplete() => _LeverInteractiveObject.UnlockSelection(TractorBeamLock.Shot);

    internal sealed class Delegates
    {
        public BasicEventData? OnLeverMoveTowardSatellite,
            OnLeverMoveTowardMoon;
    }

    internal sealed class Listeners
    {
        public IntEventData? OnLeverSettle;
        public BasicEventData? OnTractorBeamOrientationChangeStart,
            OnTractorBeamOrientationChangeComplete;
        public BasicEventData? OnTractorBeamMovingObjectStart,
            OnTractorBeamMovingObjectComplete;
    }
}
