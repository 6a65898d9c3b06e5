/// <summary>
/// Carries the player between floors. The cabin doesn't move continuously: the doors close, the readout counts, and the cabin is
/// then teleported with its contents. Each phase of a trip raises an event.
/// </summary>
internal sealed class Elevator : VXObjectBase
{
    public sealed class ElevatorEvent : VXEvent;

    public sealed class ElevatorMoveEventSimple : VXEvent<Floor>;

    /// <summary>Passes the floor that the elevator leaves, null at first, and the one it goes to.</summary>
    public sealed class ElevatorMoveEvent : VXEvent<FloorData?, FloorData>;

    public sealed class ElevatorMovementEvent : VXEvent<float>;

    public const string PLAYER_IN_ELEVATOR = "_PLAYER_IN_ELEVATOR";

    const float MIN_TRAVEL_TIME = 1.5f; // seconds
    const float TRAVEL_TIME_INVERSE_EXPONENT = 2;

    static readonly Wait _waitBeforeDoorsOpen = Wait.Seconds(0.75f);

    /// <summary>The teleport point inside the cabin.</summary>
    internal required VXTeleportPoint _TeleportPoint;

    internal required ElevatorData _Data;
    internal required ElevatorDoors _Doors;
    internal required FloorReadoutBase _FloorReadout;
    internal IReadOnlyList<Transform> _MusicLocations = [];

    /// <summary>Makes this the <see cref="ElevatorManager.ActiveElevator"/>. Set it on only one elevator per scene.</summary>
    internal bool _startAsActiveElevator = true;

    internal required FloorData _StartingFloor;

    /// <summary>The cabin's interior, relative to its position. Axis-aligned: the bounds don't rotate with the cabin.</summary>
    internal Bounds _InteriorBounds;

    Floor? _currentFloor;
    ElevatorIntro? _elevatorIntro;
    Routine? _MoveToFloorRoutine;
    float _movementAmount;
    bool _moving,
        _lockDoors,
        _playerInElevator;
    bool _isBetweenFloors,
        _isPlayerLeaving;

    static State Shared => Run.Get<State>();

    // ---- trip events, in the order they are raised

    /// <summary>Raised when the doors have closed and the trip begins.</summary>
    public static ElevatorMoveEventSimple OnDeparted => Shared.Departed;

    /// <summary>Raised just before the cabin is teleported, with the origin floor (null if none) and the destination.</summary>
    public static ElevatorMoveEvent OnMoveStart => Shared.MoveStart;

    /// <summary>Raised after the cabin has been teleported.</summary>
    public static ElevatorMoveEvent OnMoveComplete => Shared.MoveComplete;

    /// <summary>Raised at the end of every trip, including a cancelled one.</summary>
    public static ElevatorMoveEventSimple OnArrived => Shared.Arrived;

    /// <summary>Raised when a blocked doorway cancels the trip.</summary>
    public static ElevatorEvent OnTravelCanceled => Shared.TravelCanceled;

    /// <summary>Reports the cabin's position as a floor number, fractional during a trip.</summary>
    public ElevatorMovementEvent OnMovementUpdated { get; } = new();

    public ElevatorData Data => _Data;
    public Floor? CurrentFloor => _currentFloor.Live();
    public VXTeleportPoint TeleportPoint => _TeleportPoint;
    public IReadOnlyList<Transform> MusicLocations => _MusicLocations;
    public ElevatorDoors Doors => _Doors;
    public ElevatorIntro? Intro => _elevatorIntro;

    /// <summary>True from when the doors start closing until arrival.</summary>
    public bool IsMoving => _moving;

    /// <summary>True while a trip keeps the player from teleporting: until the doors start to open.</summary>
    public bool IsHoldingPlayer => VXTeleportManager.IsLockedBy(this);

    /// <summary>The only way to move the cabin. A call during a trip redirects it, starting from the floor on the readout.</summary>
    public void MoveToFloor(FloorData floorData, bool instantly)
    {
        if (_moving)
            _currentFloor = FloorManager.GetFloor(_FloorReadout.CurrentFloorNumber) ?? _currentFloor;

        var destination = FloorManager.GetFloor(floorData)
            ?? throw new ArgumentException($"The elevator can't go to {floorData}: there is no such floor in the scene");
        if (instantly)
        {
            MoveInstantly(destination);
            return;
        }

        Restart(ref _MoveToFloorRoutine, Travel(destination));
    }

    public bool IsInsideElevator(Vector3 worldPos) => _InteriorBounds.Contains(worldPos - Transform.Position);

    /// <summary>Sets the current floor without moving the cabin or raising events.</summary>
    public void SetCurrentFloor(Floor? f) => _currentFloor = f;

    /// <summary>Locked doors stay closed after a trip.</summary>
    public void SetDoorsLocked(bool locked) => _lockDoors = locked;

    public void SetMovementAmount(float movementAmount)
    {
        _movementAmount = movementAmount;
        OnMovementUpdated.Raise(movementAmount);
    }

    public void IncrementMovementAmount(float increment) => SetMovementAmount(_movementAmount + increment);

    public void SetPlayerInElevator(bool inElevator, bool checkIfValuesHaveChanged)
    {
        if (checkIfValuesHaveChanged && inElevator == _playerInElevator)
            return;

        _playerInElevator = inElevator;
        Shader.SetKeyword(PLAYER_IN_ELEVATOR, inElevator);
    }

    /// <summary>Trip duration in seconds. Each additional floor adds less than the one before.</summary>
    internal static float GetTravelTime(int floors)
    {
        var time = floors == 0 ? 0 : MIN_TRAVEL_TIME;
        for (var floor = 2; floor <= floors; floor++)
            time += MIN_TRAVEL_TIME / (floor * TRAVEL_TIME_INVERSE_EXPONENT);

        return time;
    }

    protected override void OnRegister() => ElevatorManager.Register(this);

    protected override void OnCreate()
    {
        if (_startAsActiveElevator)
            ElevatorManager.SetActiveElevator(this);

        _elevatorIntro = Object.Get<ElevatorIntro>();
    }

    protected override void OnEnable()
    {
        ElevatorManager.Register(this);
        Hear(VXTeleportManager.OnTeleportStart, OnTeleportStart);
        Hear(VXTeleportManager.OnTeleportFadedToBlack, OnTeleportFadedToBlack);
        Hear(VXTeleportManager.OnTeleportComplete, OnTeleportComplete);
    }

    protected override void OnStart() => StartRoutine(MoveToStartingFloor());

    protected override void OnDisable()
    {
        ElevatorManager.Unregister(this);
    }

    protected override void OnDestroy() => ElevatorManager.ClearActiveElevator(this);

    void OnTeleportStart(VXTeleportPoint? from, VXTeleportPoint to) => _isPlayerLeaving = from == _TeleportPoint;

    void OnTeleportFadedToBlack(VXTeleportPoint? from, VXTeleportPoint to) =>
        SetPlayerInElevator(to == _TeleportPoint, checkIfValuesHaveChanged: true);

    void OnTeleportComplete(VXTeleportPoint? from, VXTeleportPoint to) => _isPlayerLeaving = false;

    IEnumerator MoveToStartingFloor()
    {
        do yield return null;
        while (VXSceneManager.instance.IsChangingScene);

        MoveToFloor(_StartingFloor, instantly: true);
        SetPlayerInElevator(VXTeleportManager.GetCurrentPoint() == _TeleportPoint, checkIfValuesHaveChanged: false);
    }

    // ---- travel

    void MoveInstantly(Floor destination)
    {
        CurrentFloor?.ElevatorDeparting();
        Depart();
        var from = CurrentFloor?.Data;
        Shared.MoveStart.Raise(from, destination.Data);
        PlaceAtFloor(destination);
        Shared.MoveComplete.Raise(from, destination.Data);
        destination.ElevatorArriving();
        Arrive(destination);
        SetMovementAmount(destination.Data.FloorNumber);
    }

    IEnumerator Travel(Floor destination)
    {
        _moving = true;
        // What lies in a moving cabin would be saved halfway up the shaft. A quit during the ride goes back to this moment.
        SessionManager.StoreObjects();
        SessionManager.SetSavingEnabled(false, this);
        _FloorReadout.SetFloorInfo(CurrentFloor ?? destination, destination);
        CurrentFloor?.ElevatorDeparting();
        VXTeleportManager.AddLock(this);

        var closing = _Doors.Close(instantly: false);
        var isBlocked = IsDoorwayBlocked();
        yield return null;
        while (closing.MoveNext() && !isBlocked)
        {
            isBlocked = IsDoorwayBlocked();
            yield return null;
        }

        if (isBlocked)
        {
            Shared.TravelCanceled.Raise();
            Arrive(CurrentFloor);
        }
        else
        {
            Depart();
            // Stepped inline: a separate routine would keep running when a new destination stops this one.
            for (var ride = Ride(destination); ride.MoveNext(); )
                yield return ride.Current;

            Arrive(destination);
        }

        _moving = false;
        SessionManager.SetSavingEnabled(true, this);
        if (!isBlocked)
            yield return _waitBeforeDoorsOpen;

        VXTeleportManager.RemoveLock(this);
        if (!_lockDoors)
            yield return _Doors.Open(instantly: false);
    }

    /// <summary>
    /// A player teleporting out also blocks the doorway, since the cabin couldn't be called back. Between floors nothing blocks it:
    /// the doors must stay closed.
    /// </summary>
    bool IsDoorwayBlocked() => !_isBetweenFloors && (_isPlayerLeaving || _Doors.AnythingBlockingDoors());

    /// <summary>The part of a trip during which the doors are closed.</summary>
    IEnumerator Ride(Floor destination)
    {
        var from = CurrentFloor?.Data;
        var (start, end) = (from?.FloorNumber ?? destination.Data.FloorNumber, destination.Data.FloorNumber);
        var (startTime, duration) = (Time.Now, GetTravelTime(Math.Abs(end - start)));
        while (Time.Now < startTime + duration)
        {
            var progress = (Time.Now - startTime) / duration;
            _FloorReadout.UpdateProgress(progress);
            SetMovementAmount(float.Lerp(start, end, progress));
            yield return null;
        }

        SetMovementAmount(end);
        _FloorReadout.UpdateProgress(1);
        while (OptionsLoader.InsideOptionsRoutine)
            yield return null;

        Shared.MoveStart.Raise(from, destination.Data);
        PlaceAtFloor(destination);
        // Rigid bodies in the cabin catch up only on the next physics step, and must not be released before that.
        yield return VXYielders.FixedUpdate;
        Shared.MoveComplete.Raise(from, destination.Data);
    }

    void PlaceAtFloor(Floor floor)
    {
        var location = floor.ActiveLocation?.ElevatorLocation ?? floor.Transform;
        Transform.SetPose(location.Position, location.Rotation);
        Transform.MarkTeleport();
    }

    void Depart()
    {
        _isBetweenFloors = true;
        if (CurrentFloor is not { } floor)
            return;

        Shared.Departed.Raise(floor);
        floor.ElevatorDeparted();
    }

    void Arrive(Floor? floor)
    {
        (_currentFloor, _isBetweenFloors) = (floor, false);
        if (floor is null)
            return;

        Shared.Arrived.Raise(floor);
        floor.ElevatorArrived();
        _FloorReadout.SetCurrentFloor(floor);
    }

    sealed class State
    {
        public ElevatorMoveEventSimple Departed { get; } = new();
        public ElevatorMoveEventSimple Arrived { get; } = new();
        public ElevatorMoveEvent MoveStart { get; } = new();
        public ElevatorMoveEvent MoveComplete { get; } = new();
        public ElevatorEvent TravelCanceled { get; } = new();
    }
}
