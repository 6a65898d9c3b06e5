using Vorlix;
using Vorlix.Locomotion;

/// <summary>
/// The cabin that carries the player from floor to floor. It never glides: the doors shut, the readout counts, and then it stands at
/// the other floor with all that is in it. Who has to do with a trip hears of each part of it here.
/// </summary>
internal sealed class Elevator : VXObjectBase
{
    public const string PLAYER_IN_ELEVATOR = "_PLAYER_IN_ELEVATOR";

    const float MIN_TRAVEL_TIME = 1.5f;       // seconds
    const float TRAVEL_TIME_INVERSE_EXPONENT = 2;

    static readonly Wait _waitBeforeDoorsOpen = Wait.Seconds(0.75f);

    /// <summary>The place inside.</summary>
    internal required VXTeleportPoint _TeleportPoint;

    internal required ElevatorData _Data;
    internal required ElevatorDoors _Doors;
    internal required FloorReadoutBase _FloorReadout;
    internal IReadOnlyList<Transform> _MusicLocations = [];

    /// <summary>The one that everybody means; a scene has only one of those.</summary>
    internal bool _startAsActiveElevator = true;

    internal required FloorData _StartingFloor;

    /// <summary>Its inside, seen from where it stands. It doesn't turn with the cabin.</summary>
    internal Bounds _InteriorBounds;

    Floor? _currentFloor;
    ElevatorIntro? _elevatorIntro;
    Routine? _MoveToFloorRoutine;
    float _movementAmount;
    bool _moving, _lockDoors, _lockTeleport, _playerInElevator;
    bool _isBetweenFloors, _isPlayerLeaving;

    static State Shared => Run.Get<State>();

    // ---- what everybody can hear of a trip, in this order

    /// <summary>The doors are shut and it is on its way.</summary>
    public static event ElevatorMoveEventSimple OnDeparted { add => Shared.Departed += value; remove => Shared.Departed -= value; }

    /// <summary>The cabin is about to leave this floor, or none, and to stand at that one.</summary>
    public static event ElevatorMoveEvent OnMoveStart { add => Shared.MoveStart += value; remove => Shared.MoveStart -= value; }

    /// <summary>It stands there.</summary>
    public static event ElevatorMoveEvent OnMoveComplete { add => Shared.MoveComplete += value; remove => Shared.MoveComplete -= value; }

    /// <summary>Also after a trip that came to nothing.</summary>
    public static event ElevatorMoveEventSimple OnArrived { add => Shared.Arrived += value; remove => Shared.Arrived -= value; }

    /// <summary>Something was in the doorway.</summary>
    public static event ElevatorEvent OnTravelCanceled { add => Shared.TravelCanceled += value; remove => Shared.TravelCanceled -= value; }

    /// <summary>Where it is, in floors; between two of them during a trip.</summary>
    public event ElevatorMovementEvent? OnMovementUpdated;

    public ElevatorData Data => _Data;
    public Floor? CurrentFloor => _currentFloor.Live();
    public VXTeleportPoint TeleportPoint => _TeleportPoint;
    public IReadOnlyList<Transform> MusicLocations => _MusicLocations;
    public ElevatorDoors Doors => _Doors;
    public ElevatorIntro? Intro => _elevatorIntro;

    /// <summary>From when the doors begin to shut until it has arrived.</summary>
    public bool IsMoving => _moving;

    /// <summary>The only way to move the cabin. A new goal counts at once, from the floor that the readout shows.</summary>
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

        _MoveToFloorRoutine?.Stop();
        _MoveToFloorRoutine = StartRoutine(Travel(destination));
    }

    /// <summary>For a lever or a crank. It doesn't interrupt a trip, and does nothing where there is no further floor.</summary>
    /// <param name="direction">1 up, -1 down.</param>
    public void MoveToNextFloor(int direction)
    {
        if (!_moving && CurrentFloor is { } floor && FloorManager.GetNextFloor(floor, direction) is { } next)
            MoveToFloor(next.Data, instantly: false);
    }

    public bool IsInsideElevator(Vector3 worldPos) => _InteriorBounds.Contains(worldPos - Transform.Position);

    /// <summary>Nobody is told.</summary>
    public void SetCurrentFloor(Floor? f) => _currentFloor = f;

    /// <summary>Locked, they stay shut after a trip.</summary>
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

    /// <summary>Each further floor adds less.</summary>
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
        VXTeleportManager.OnTeleportStart.AddCallback(OnTeleportStart);
        VXTeleportManager.OnTeleportFadedToBlack.AddCallback(OnTeleportFadedToBlack);
        VXTeleportManager.OnTeleportComplete.AddCallback(OnTeleportComplete);
    }

    protected override void OnStart() => StartRoutine(MoveToStartingFloor());

    protected override void OnDisable()
    {
        ElevatorManager.Unregister(this);
        VXTeleportManager.OnTeleportStart.RemoveCallback(OnTeleportStart);
        VXTeleportManager.OnTeleportFadedToBlack.RemoveCallback(OnTeleportFadedToBlack);
        VXTeleportManager.OnTeleportComplete.RemoveCallback(OnTeleportComplete);
    }

    void OnTeleportStart(VXTeleportPoint? from, VXTeleportPoint to) => _isPlayerLeaving = from == _TeleportPoint;

    void OnTeleportFadedToBlack(VXTeleportPoint? from, VXTeleportPoint to) => SetPlayerInElevator(to == _TeleportPoint, checkIfValuesHaveChanged: true);

    void OnTeleportComplete(VXTeleportPoint? from, VXTeleportPoint to) => _isPlayerLeaving = false;

    IEnumerator MoveToStartingFloor()
    {
        do
            yield return null;
        while (VXSceneManager.instance.IsChangingScene);

        MoveToFloor(_StartingFloor, instantly: true);
        SetPlayerInElevator(VXTeleportManager.GetCurrentPoint() == _TeleportPoint, checkIfValuesHaveChanged: false);
    }

    // ---- a trip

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
        _FloorReadout.SetFloorInfo(CurrentFloor ?? destination, destination);
        CurrentFloor?.ElevatorDeparting();
        LockTeleport();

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
            // Not as a routine of its own: that would go on when a new goal ends this one.
            for (var ride = Ride(destination); ride.MoveNext();)
                yield return ride.Current;

            Arrive(destination);
        }

        _moving = false;
        if (!isBlocked)
            yield return _waitBeforeDoorsOpen;

        UnlockTeleport();
        if (!_lockDoors)
            yield return _Doors.Open(instantly: false);
    }

    /// <summary>
    /// A player on his way out is in the doorway too: nobody could call the cabin back to him. Between two floors the doors have to stay
    /// shut, whatever leans against them.
    /// </summary>
    bool IsDoorwayBlocked() => !_isBetweenFloors && (_isPlayerLeaving || _Doors.AnythingBlockingDoors());

    /// <summary>From the shut doors at one floor to those at the other.</summary>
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
        // What lies in the cabin has to be there too before it is let go, and bodies only come along with the next physics step.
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

    void LockTeleport()
    {
        if (!_lockTeleport)
            VXTeleportManager.AddLock();

        _lockTeleport = true;
    }

    void UnlockTeleport()
    {
        if (_lockTeleport)
            VXTeleportManager.RemoveLock();

        _lockTeleport = false;
    }

    sealed class State
    {
        public ElevatorMoveEventSimple? Departed, Arrived;
        public ElevatorMoveEvent? MoveStart, MoveComplete;
        public ElevatorEvent? TravelCanceled;
    }
}
