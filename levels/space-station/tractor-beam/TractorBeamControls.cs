using Vorlix;
using Vorlix.InteractionSystem;

/// <summary>The handle that fires the tractor beam: towards the player it pulls, away from the player it pushes. It waits for each shot.</summary>
internal sealed class TractorBeamControls : Component
{
    public const int PULL = 0, REST = 1, PUSH = 2;         // settle locations of the handle

    internal required AnchoredInteractiveObject _Handle;
    internal readonly Listeners _Listeners = new();

    protected override void OnEnable()
    {
        _Handle.OnSettle += OnHandleSettle;
        _Listeners.OnObjectMoveComplete?.Subscribe(OnObjectMoveComplete);
        _Listeners.OnTractorBeamOrientationChangeStart?.Subscribe(Lock);
        _Listeners.OnTractorBeamOrientationChangeComplete?.Subscribe(Unlock);
    }

    protected override void OnDisable()
    {
        _Handle.OnSettle -= OnHandleSettle;
        _Listeners.OnObjectMoveComplete?.Unsubscribe(OnObjectMoveComplete);
        _Listeners.OnTractorBeamOrientationChangeStart?.Unsubscribe(Lock);
        _Listeners.OnTractorBeamOrientationChangeComplete?.Unsubscribe(Unlock);
    }

    void OnHandleSettle(int settleIndex)
    {
        if (settleIndex != REST)
            Lock();
    }

    void OnObjectMoveComplete()
    {
        _Handle.SettleIntoLockLocation(REST, instantly: false, speedMultiplier: 1);
        Unlock();
    }

    void Lock() => _Handle.LockSelection(this);

    void Unlock() => _Handle.UnlockSelection(this);

    internal sealed class Listeners
    {
        public BasicEventData? OnObjectMoveComplete, OnTractorBeamOrientationChangeStart, OnTractorBeamOrientationChangeComplete;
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
        _LeverInteractiveObject.OnSelectByInteractor.AddCallback(OnPlayerGrabLever);
        _LeverInteractiveObject.OnDeselectByInteractor.AddCallback(OnPlayerReleaseLever);
        _Listeners.OnLeverSettle?.Subscribe(OnLeverSettle);
        _Listeners.OnTractorBeamOrientationChangeStart?.Subscribe(Lock);
        _Listeners.OnTractorBeamOrientationChangeComplete?.Subscribe(Unlock);
        _Listeners.OnTractorBeamMovingObjectStart?.Subscribe(Lock);
        _Listeners.OnTractorBeamMovingObjectComplete?.Subscribe(Unlock);
    }

    protected override void OnDisable()
    {
        _LeverInteractiveObject.OnSelectByInteractor.RemoveCallback(OnPlayerGrabLever);
        _LeverInteractiveObject.OnDeselectByInteractor.RemoveCallback(OnPlayerReleaseLever);
        _Listeners.OnLeverSettle?.Unsubscribe(OnLeverSettle);
        _Listeners.OnTractorBeamOrientationChangeStart?.Unsubscribe(Lock);
        _Listeners.OnTractorBeamOrientationChangeComplete?.Unsubscribe(Unlock);
        _Listeners.OnTractorBeamMovingObjectStart?.Unsubscribe(Lock);
        _Listeners.OnTractorBeamMovingObjectComplete?.Unsubscribe(Unlock);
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

    void Lock() => _LeverInteractiveObject.LockSelection(this);

    void Unlock() => _LeverInteractiveObject.UnlockSelection(this);

    internal sealed class Delegates
    {
        public BasicEventData? OnLeverMoveTowardSatellite, OnLeverMoveTowardMoon;
    }

    internal sealed class Listeners
    {
        public IntEventData? OnLeverSettle;
        public BasicEventData? OnTractorBeamOrientationChangeStart, OnTractorBeamOrientationChangeComplete;
        public BasicEventData? OnTractorBeamMovingObjectStart, OnTractorBeamMovingObjectComplete;
    }
}
