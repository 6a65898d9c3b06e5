/// <summary>Carries one customer along the rail. Each request moves it one stop on: to the counter, to the door, and out.</summary>
internal sealed class StorefrontChair : VXObjectBase, IContentCheck
{
    /// <summary>Positions on the rail, which runs from 0 to 1.</summary>
    public const float COUNTER_LOCATION = 0.445f,
        TURN_START_LOCATION = 0.7f,
        DOOR_LOCATION = 0.793f;

    [SoundName]
    const string MOVE_SOUND = "Storefront_Rail_Move_Loop",
        STOP_SOUND = "Storefront_Rail_Stop",
        ZOOM_SOUND = "Storefront_Rail_Zoom";
    const float ZOOM_SOUND_DELAY = 0.35f; // seconds
    const float LOOP_FADE_TIME = 0.05f; // seconds

    /// <summary>The object that carries the rail's <see cref="Spline"/>.</summary>
    internal required VXInstanceIDData _SplineID;

    internal required CharacterData _CustomerData;

    /// <summary>Rail lengths a second.</summary>
    internal float _speed = 1;

    /// <summary>
    /// Relative to the chair itself, not to its seat: CustomerVisit adds the seat's local position
    /// and the boost into it.
    /// </summary>
    internal TransformSettings _customerOffset = new();
    internal readonly Delegates _Delegates = new();
    internal readonly Listeners _Listeners = new();

    Spline? _Spline;
    CustomerCharacter? _Customer;
    /// <summary>
    /// Null while no loop plays, which is what StartLoop goes by.
    /// </summary>
    Voice? _movementLoopSound;
    Quaternion _startRot,
        _endRot;
    /// <summary>
    /// At rest this is the stop where the chair stands; during a move it is the stop ahead. It
    /// begins as Start, the enum's zero.
    /// </summary>
    Location _currentDestination;
    float _currentSplineLocation;
    bool _moving;

    /// <summary>
    /// The values must follow the order of the stops on the rail, since OnMoveToNextLocation finds
    /// the next one by adding 1.
    /// </summary>
    public enum Location
    {
        Start = 0,
        Counter = 1,
        Door = 2,
        Exit = 3,
    }

    /// <summary>Runs for the arrivals of all chairs.</summary>
    public static VXCallback<Location> OnArrivedAtLocationStatic => Run.Get<State>().Arrived;

    /// <summary>
    /// Run with the stop being left, before the move begins.
    /// </summary>
    public VXCallback<Location> OnLeaveLocation { get; } = new();

    /// <summary>
    /// Run with the stop just reached, ahead of the callback that all chairs share.
    /// </summary>
    public VXCallback<Location> OnArrivedAtLocation { get; } = new();

    public static float GetDestinationFromLocation(Location location) =>
        location switch
        {
            Location.Counter => COUNTER_LOCATION,
            Location.Door => DOOR_LOCATION,
            Location.Exit => 1,
            _ => 0,
        };

    /// <summary>A request during a move is dropped, and so is one at the rail's end.</summary>
    public void OnMoveToNextLocation()
    {
        if (_currentDestination != Location.Exit)
            MoveToLocation(_currentDestination + 1, Ease.InSine);
    }

    /// <summary>
    /// The order matters: the announcement and OnLeaveLocation both need the stop being left, so
    /// _currentDestination changes after them. The tween comes last, because UpdatePosition and
    /// MoveComplete read the new value.
    /// </summary>
    public void MoveToLocation(Location location, Ease ease)
    {
        if (_moving)
            return;

        AnnounceDeparture(location);
        OnLeaveLocation.Run(_currentDestination);
        _currentDestination = location;
        MoveToSplineDestination(GetDestinationFromLocation(location), ease);
    }

    /// <summary>
    /// Leaves _currentDestination alone, so on completion the arrival is reported for whichever
    /// stop is recorded there.
    /// </summary>
    public void MoveToSplineDestination(float destination, Ease ease)
    {
        if (_moving)
            return;

        _moving = true;
        // _speed is a rate, not a duration. At the 0.15 that CustomerVisit sets, Start to Counter
        // covers 0.445 of the rail and takes about 3 seconds; Door to Exit covers 0.207 and takes
        // about 1.4.
        Tween
            .Value(_currentSplineLocation, destination, _speed, UpdatePosition)
            .SpeedBased()
            .Ease(ease)
            .Target(this)
            .OnComplete(MoveComplete);
    }

    /// <summary>
    /// Takes the customer along, who is a child of the chair. CustomerVisit raises the channel for
    /// this 2 seconds after the chair leaves the door, which outlasts the last ride.
    /// </summary>
    public void OnDisableObject() => Object.ActiveSelf = false;

    public void ToggleCustomer(bool active) => _Customer?.Object.ActiveSelf = active;

    public void ToggleCustomerOff() => ToggleCustomer(false);

    /// <summary>
    /// The two checks are independent, so one pass can report both problems.
    /// </summary>
    public IEnumerable<string> FindContentProblems()
    {
        if (VXInstanceIDManager.GetComponentOnObject<Spline>(_SplineID) is null)
            yield return $"No spline is registered as {_SplineID.ID}";
        if (CharacterManager.GetCharacter<CustomerCharacter>(_CustomerData) is null)
            yield return $"No customer is registered as {_CustomerData.Name}";
    }

    protected override void OnCreate()
    {
        _Spline = VXInstanceIDManager.GetComponentOnObject<Spline>(_SplineID);
        _startRot = Transform.Rotation;
        // Both ends of the turn are fixed before the chair moves, so each frame blends between
        // constants and no error builds up.
        _endRot = Rotations.Euler(0, 180, 0) * _startRot;
    }

    protected override void OnEnable()
    {
        Hear(_Listeners.OnMoveToNextLocation, OnMoveToNextLocation);
        Hear(_Listeners.DisableObject, OnDisableObject);
    }

    protected override void OnStart() => InitCustomer();

    /// <summary>
    /// A chair can be disabled in mid-ride with its loop still playing. Clearing the field lets
    /// StartLoop begin a new one later.
    /// </summary>
    protected override void OnDisable()
    {
        _movementLoopSound?.FadeOut(LOOP_FADE_TIME);
        _movementLoopSound = null;
    }

    /// <summary>Without its customer the chair rides empty.</summary>
    void InitCustomer()
    {
        _Customer = CharacterManager.GetCharacter<CustomerCharacter>(_CustomerData);
        if (_Customer is null)
            return;

        _Customer.SetChairReference(this);
        _Customer.Transform.SetParent(Transform);
        // Set after the parenting, because the offset is meant in the chair's space.
        _Customer.Transform.SetLocalPose(_customerOffset.Position, _customerOffset.Rotation);
    }

    /// <summary>
    /// Chosen by the stop being left, which _currentDestination still holds. The loop begins on
    /// leaving Start for the counter and on leaving the counter; leaving the door adds the zoom to
    /// the loop that is already running.
    /// </summary>
    void AnnounceDeparture(Location destination)
    {
        switch (_currentDestination)
        {
            case Location.Start when destination == Location.Counter:
                _Customer?.ToggleVisibility(true);
                _Delegates.OnChairEnterStore?.Invoke();
                StartLoop();
                break;
            case Location.Counter:
                _Delegates.OnLeaveDesk?.Invoke();
                StartLoop();
                break;
            case Location.Door:
                VXAudioManager.PlaySound3DAtTransform(ZOOM_SOUND, Transform, delay: ZOOM_SOUND_DELAY);
                _Delegates.OnChairExitStore?.Invoke();
                break;
        }
    }

    void UpdatePosition(float t)
    {
        _currentSplineLocation = t;
        // The half turn belongs to the ride to the door: the blend is 0 at 0.7 and 1 at 0.793, so
        // at 0.7465 the chair has made a quarter turn. On the way out the rotation is left as it
        // is.
        if (_currentDestination == Location.Door)
            Transform.Rotation = Quaternion.Slerp(_startRot, _endRot, Scalars.InverseLerp(TURN_START_LOCATION, DOOR_LOCATION, t));
        if (_Spline is not null)
            Transform.Position = _Spline.GetPoint(t);
    }

    void MoveComplete()
    {
        // A listener may send the chair on at once, which starts the loop anew.
        var reached = _currentDestination;
        // Cleared before anyone is told, or a listener's request for the next stop would be
        // dropped as made during a move.
        _moving = false;
        // The door is left out, so the loop plays on through the pause there until the rail's end.
        // Stopping comes before the callbacks, so it can't cut off a loop that a listener has just
        // started.
        if (reached is Location.Counter or Location.Exit)
            StopLoop();

        _Delegates.OnArrivedAtDestination?.Invoke();
        OnArrivedAtLocation.Run(reached);
        OnArrivedAtLocationStatic.Run(reached);
        // The counter alone has a stop sound and an arrival event of its own, the one
        // CustomerVisit waits for before the talk begins.
        if (reached != Location.Counter)
            return;

        VXAudioManager.PlaySound3DAtTransform(STOP_SOUND, Transform);
        _Delegates.OnArrivedAtDesk?.Invoke();
    }

    /// <summary>
    /// Keeps a loop that is already playing, so two never overlap.
    /// </summary>
    void StartLoop() => _movementLoopSound ??= VXAudioManager.PlaySound3DFollowTransform(MOVE_SOUND, Transform, pitch: 1);

    void StopLoop()
    {
        _movementLoopSound?.Stop();
        _movementLoopSound = null;
    }

    internal sealed class Delegates
    {
        public BasicEventData? OnChairEnterStore,
            OnChairExitStore,
            OnArrivedAtDestination,
            OnArrivedAtDesk,
            OnLeaveDesk;
    }

    internal sealed class Listeners
    {
        public BasicEventData? OnMoveToNextLocation,
            DisableObject;
    }

    /// <summary>
    /// Chairs and their static listeners, such as StorefrontDoor, must get the same instance from
    /// Run.Get for an arrival to reach them.
    /// </summary>
    sealed class State
    {
        public VXCallback<Location> Arrived { get; } = new();
    }
}
