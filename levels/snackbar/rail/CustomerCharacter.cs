/// <summary>A customer who rides a <see cref="StorefrontChair"/>: hidden until it sets off, and swaying with its motion.</summary>
internal abstract class CustomerCharacter : TalkingCharacter
{
    const float SPRING_START_DELAY = 0.25f; // seconds

    /// <summary>
    /// Damping below 1 lets the spring overshoot, so the customer rocks past upright before coming
    /// to rest.
    /// </summary>
    internal HarmonicMotion.SpringSettings _movementSpringSettings = new() { _dampingRatio = 0.3f, _frequency = 10 };
    internal readonly CustomerDelegates _CustomerDelegates = new();

    CustomerAnim? _CustomerAnim;
    StorefrontChair? _Chair;
    /// <summary>
    /// The spring's own position and velocity in world space, carried from frame to frame by ref.
    /// The position trails the customer's, and the gap between the two is the lean.
    /// </summary>
    Vector3 _currentState,
        _currentVelocity;
    bool _subscribedToChairEvents;

    /// <summary>
    /// The chair calls this from its OnStart, when OnEnable may already have run without a chair to
    /// subscribe to. Subscribing here as well covers that order.
    /// </summary>
    public void SetChairReference(StorefrontChair chair)
    {
        _Chair = chair;
        SubscribeToChairEvents(true);
    }

    protected override void OnCreate()
    {
        _CustomerAnim = Object.Get<CustomerAnim>();
        base.OnCreate();
        // Just the renderers go off. The object stays active, so it can still hear the chair leave
        // Start and show itself then.
        ToggleRenderers(false);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        SubscribeToChairEvents(true);
    }

    protected override void OnStart()
    {
        base.OnStart();
        CallLater(CalculateSpringSettings, SPRING_START_DELAY);
    }

    protected override void OnLate()
    {
        // Until the settings are calculated, _currentState is still the zero vector, and the gap
        // to it would read as a huge lean.
        if (!_movementSpringSettings.IsInitialized)
            return;

        var position = Transform.Position;
        HarmonicMotion.Calculate(ref _currentState, ref _currentVelocity, position, _movementSpringSettings.MotionParams);
        _CustomerAnim?.SetMovement(Transform.DirectionToWorld(position - _currentState), _currentVelocity.LengthSquared());
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        SubscribeToChairEvents(false);
    }

    /// <summary>By now the chair has seated the customer, so the spring starts at rest.</summary>
    void CalculateSpringSettings()
    {
        _currentState = Transform.Position;
        _movementSpringSettings.Calculate();
    }

    /// <summary>
    /// Adds or removes both callbacks together. The flag lets OnEnable and SetChairReference both
    /// ask, in either order, without a callback being added twice.
    /// </summary>
    void SubscribeToChairEvents(bool subscribe)
    {
        if (_Chair is null || _subscribedToChairEvents == subscribe)
            return;

        _subscribedToChairEvents = subscribe;
        if (subscribe)
        {
            _Chair.OnLeaveLocation.AddCallback(OnChairLeaveLocation);
            _Chair.OnArrivedAtLocation.AddCallback(OnChairArriveAtLocation);
        }
        else
        {
            _Chair.OnLeaveLocation.RemoveCallback(OnChairLeaveLocation);
            _Chair.OnArrivedAtLocation.RemoveCallback(OnChairArriveAtLocation);
        }
    }

    void OnChairLeaveLocation(StorefrontChair.Location location)
    {
        if (location == StorefrontChair.Location.Start)
            ToggleRenderers(true);
    }

    /// <summary>
    /// With OnExitStore set, hiding the customer is left to whoever listens, as
    /// StorefrontCharacterExit does when it swaps in its double.
    /// </summary>
    void OnChairArriveAtLocation(StorefrontChair.Location location)
    {
        if (location != StorefrontChair.Location.Door)
            return;

        if (_CustomerDelegates.OnExitStore is { } exit)
            exit.Invoke();
        else
            Object.ActiveSelf = false;
    }

    internal sealed class CustomerDelegates
    {
        /// <summary>Raised at the door. Without it the customer vanishes there.</summary>
        public BasicEventData? OnExitStore;
    }
}
