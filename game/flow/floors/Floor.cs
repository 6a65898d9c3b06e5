/// <summary>
/// One floor of the building: its elevator stops, lighting and teleport region. When the elevator arrives or departs, the floor
/// creates or removes the teleport link to the cabin.
/// </summary>
internal sealed class Floor : Component
{
    public sealed class FloorEvent : VXEvent;

    internal required FloorData _Data;
    internal VXTeleportRegion? _Region;
    internal LightingApplicator? _LightingApplicator;

    /// <summary>The cabin's stops. A rotating floor has one for each orientation.</summary>
    internal IReadOnlyList<ElevatorLocationData> _ElevatorLocations = [];

    /// <summary>Bounds of the whole floor, in local space.</summary>
    internal Bounds _LocalBounds;

    internal int _activeLocationIndex;

    Bounds _runtimeBounds;
    Elevator? _Elevator;
    VXTeleportPoint? _ElevatorTeleportPoint;
    VXInstanceID? _VXInstanceID;
    bool _initialized,
        _subscribedToEvents;

    /// <summary>Raised when the cabin has arrived at this floor.</summary>
    public FloorEvent OnElevatorArrived { get; } = new();

    /// <summary>Raised when the cabin has left this floor.</summary>
    public FloorEvent OnElevatorDeparted { get; } = new();

    /// <summary>Raised when the cabin's doors start closing for a departure.</summary>
    public VXCallback OnElevatorDeparting { get; } = new();

    /// <summary>Raised on arrival; twice if the cabin is moved here instantly.</summary>
    public VXCallback OnElevatorArriving { get; } = new();

    public FloorData Data => _Data;
    public VXTeleportRegion? Region => _Region;
    public LightingApplicator? LightingApplicator => _LightingApplicator;
    public Bounds LocalBounds => _LocalBounds;

    /// <summary>Where the cabin stops. Null on a floor without an elevator.</summary>
    public ElevatorLocationData? ActiveLocation =>
        _activeLocationIndex < _ElevatorLocations.Count ? _ElevatorLocations[_activeLocationIndex] : null;

    /// <summary>Identifies the floor in saved games.</summary>
    public VXInstanceID? VXInstanceID => _VXInstanceID ??= Object.Get<VXInstanceID>();

    public bool Contains(Vector3 worldPos) => _runtimeBounds.Contains(worldPos);

    /// <summary>Selects where the cabin stops. Makes that stop's entry point available and hides the previous one.</summary>
    public void SetActiveLocation(int index)
    {
        if (_ElevatorLocations.Count == 0)
            return;

        ActiveLocation?.EntryTeleportPoint?.SetPointAccessibility(VXTeleportPoint.Accessibility.Hidden);
        _activeLocationIndex = Math.Clamp(index, 0, _ElevatorLocations.Count - 1);
        ActiveLocation?.EntryTeleportPoint?.SetPointAccessibility(VXTeleportPoint.Accessibility.Available);
    }

    /// <summary>Recomputes the world bounds. Call it after the floor has moved or rotated.</summary>
    public void UpdateBounds()
    {
        var centre = Transform.Position + Transform.DirectionToWorld(_LocalBounds.Centre);
        _runtimeBounds = Bounds.FromCentre(centre, Vector3.Abs(Transform.DirectionToWorld(_LocalBounds.Size)));
    }

    // ---- called by the elevator

    public void ElevatorDeparting() => OnElevatorDeparting.Run();

    public void ElevatorDeparted()
    {
        if (FindLinkEndpoints() is var (entry, cabin))
            VXTeleportManager.DestroyTwoWayLink(entry, cabin);

        OnElevatorDeparted.Raise();
    }

    public void ElevatorArriving() => OnElevatorArriving.Run();

    public void ElevatorArrived()
    {
        _LightingApplicator?.ApplyLightingConfig();
        if (_Region is not null)
            VXTeleportManager.SetCurrentRegion(_Region);

        ElevatorManager.ActiveElevator?.TeleportPoint.SetRegion(_Region);
        if (FindLinkEndpoints() is var (entry, cabin))
            VXTeleportManager.CreateTwoWayLink(entry, cabin);

        OnElevatorArrived.Raise();
        OnElevatorArriving.Run();
    }

    // ---- lifecycle

    protected override void OnRegister() => FloorManager.Register(this);

    protected override void OnCreate()
    {
        UpdateBounds();
        foreach (var location in _ElevatorLocations)
        {
            var entry = location.FindEntryPoint();
            entry?.SetPointAccessibility(VXTeleportPoint.Accessibility.Hidden);
            entry?.Object.Get<Outlook>()?.IsPassage = true;
        }

        SetActiveLocation(_activeLocationIndex);
    }

    protected override void OnEnable() => SubscribeToEvents(true);

    protected override void OnStart() => StartRoutine(BindToElevator());

    protected override void OnDisable() => SubscribeToEvents(false);

    protected override void OnDestroy() => FloorManager.Unregister(this);

    IEnumerator BindToElevator()
    {
        yield return null;
        _Elevator = ElevatorManager.ActiveElevator;
        _ElevatorTeleportPoint = _Elevator?.TeleportPoint;
        if (_Elevator is null && _Data.IsOnlyFloorInScene)
            _LightingApplicator?.ApplyLightingConfig();

        _initialized = true;
        SubscribeToEvents(Enabled);
    }

    void SubscribeToEvents(bool subscribe)
    {
        if (!_initialized || _ElevatorTeleportPoint is null || subscribe == _subscribedToEvents)
            return;

        _subscribedToEvents = subscribe;
        if (subscribe)
            _ElevatorTeleportPoint.OnPointEntered.AddCallback(OnPlayerEnteredElevator);
        else
            _ElevatorTeleportPoint.OnPointEntered.RemoveCallback(OnPlayerEnteredElevator);
    }

    /// <summary>The cabin uses the lighting of the floor it is on.</summary>
    void OnPlayerEnteredElevator()
    {
        if (_Elevator.Live()?.CurrentFloor?.Data.FloorNumber == _Data.FloorNumber)
            _LightingApplicator?.ApplyLightingConfig();
    }

    /// <summary>The teleport points outside and inside the cabin's doors.</summary>
    (VXTeleportPoint Entry, VXTeleportPoint Cabin)? FindLinkEndpoints() =>
        ActiveLocation?.EntryTeleportPoint is { } entry && ElevatorManager.ActiveElevator?.TeleportPoint is { } cabin
            ? (entry, cabin)
            : null;

    /// <summary>One stop of the cabin on a floor.</summary>
    /// <param name="_ElevatorLocation">The cabin's pose at this stop.</param>
    /// <param name="_EntryTeleportPointData">The teleport point in front of the doors.</param>
    public sealed record ElevatorLocationData(Transform _ElevatorLocation, VXTeleportPointData? _EntryTeleportPointData)
    {
        VXTeleportPoint? _EntryTeleportPoint;

        public Transform ElevatorLocation => _ElevatorLocation;
        public VXTeleportPoint? EntryTeleportPoint => _EntryTeleportPoint;

        internal VXTeleportPoint? FindEntryPoint() => _EntryTeleportPoint = VXTeleportManager.GetPoint(_EntryTeleportPointData);
    }

    /// <summary>Switches or fades a reflection probe and remembers its authored intensity. The probe starts off.</summary>
    public sealed class ReflectionProbeDef
    {
        readonly ReflectionProbe _Probe;
        readonly float _startingIntensity;

        public ReflectionProbeDef(ReflectionProbe probe)
        {
            (_Probe, _startingIntensity) = (probe, probe.Intensity);
            Toggle(false);
        }

        public void UpdateIntensity(float value) => _Probe.Intensity = value;

        public void ToggleProbe(bool on) => _Probe.Enabled = on;

        public void Toggle(bool on)
        {
            ToggleProbe(on);
            UpdateIntensity(on ? _startingIntensity : 0);
        }

        /// <param name="time">Seconds.</param>
        public void Fade(bool fadeIn, float time) => _Probe.Fade(fadeIn, _startingIntensity, time);
    }
}
