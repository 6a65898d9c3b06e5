using Vorlix;
using Vorlix.Locomotion;

/// <summary>
/// One floor of the building: where the cabin can stand, what light there is, which places belong to it. The elevator tells it of its
/// coming and going, and the floor opens and shuts the way between the two.
/// </summary>
internal sealed class Floor : Component
{
    internal required FloorData _Data;
    internal VXTeleportRegion? _Region;
    internal LightingApplicator? _LightingApplicator;

    /// <summary>A floor that turns has one for each way it can face.</summary>
    internal IReadOnlyList<ElevatorLocationData> _ElevatorLocations = [];

    /// <summary>All of the floor, in its own space.</summary>
    internal Bounds _LocalBounds;

    internal int _activeLocationIndex;

    Bounds _runtimeBounds;
    Elevator? _Elevator;
    VXTeleportPoint? _ElevatorTeleportPoint;
    VXInstanceID? _VXInstanceID;
    bool _initialized, _subscribedToEvents;

    /// <summary>The cabin stands here.</summary>
    public event FloorEvent? OnElevatorArrived;

    /// <summary>The cabin is gone.</summary>
    public event FloorEvent? OnElevatorDeparted;

    /// <summary>The cabin is about to leave: its doors begin to shut.</summary>
    public VXCallback OnElevatorDeparting { get; } = new();

    /// <summary>Run a second time if the cabin comes without a trip.</summary>
    public VXCallback OnElevatorArriving { get; } = new();

    public FloorData Data => _Data;
    public VXTeleportRegion? Region => _Region;
    public LightingApplicator? LightingApplicator => _LightingApplicator;
    public Bounds LocalBounds => _LocalBounds;

    /// <summary>Where the cabin stops. None on a floor without an elevator.</summary>
    public ElevatorLocationData? ActiveLocation => _activeLocationIndex < _ElevatorLocations.Count ? _ElevatorLocations[_activeLocationIndex] : null;

    /// <summary>By which saved games know it.</summary>
    public VXInstanceID? VXInstanceID => _VXInstanceID ??= Object.Get<VXInstanceID>();

    public bool Contains(Vector3 worldPos) => _runtimeBounds.Contains(worldPos);

    /// <summary>From now on the cabin stops there, and the place before its doors is the one that can be entered.</summary>
    public void SetActiveLocation(int index)
    {
        if (_ElevatorLocations.Count == 0)
            return;

        ActiveLocation?.EntryTeleportPoint?.SetPointAccessibility(VXTeleportPoint.Accessibility.Hidden);
        _activeLocationIndex = Math.Clamp(index, 0, _ElevatorLocations.Count - 1);
        ActiveLocation?.EntryTeleportPoint?.SetPointAccessibility(VXTeleportPoint.Accessibility.Available);
    }

    /// <summary>For a floor that has moved or turned.</summary>
    public void UpdateBounds()
    {
        var centre = Transform.Position + Transform.DirectionToWorld(_LocalBounds.Centre);
        _runtimeBounds = Bounds.FromCentre(centre, Vector3.Abs(Transform.DirectionToWorld(_LocalBounds.Size)));
    }

    // ---- what the elevator tells it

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

    // ---- its life

    protected override void OnRegister() => FloorManager.Register(this);

    protected override void OnCreate()
    {
        UpdateBounds();
        foreach (var location in _ElevatorLocations)
            location.FindEntryPoint()?.SetPointAccessibility(VXTeleportPoint.Accessibility.Hidden);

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

    /// <summary>In the cabin there is the light of the floor where it stands.</summary>
    void OnPlayerEnteredElevator()
    {
        if (_Elevator.Live()?.CurrentFloor?.Data.FloorNumber == _Data.FloorNumber)
            _LightingApplicator?.ApplyLightingConfig();
    }

    /// <summary>The place before the doors and the one behind them.</summary>
    (VXTeleportPoint Entry, VXTeleportPoint Cabin)? FindLinkEndpoints() =>
        ActiveLocation?.EntryTeleportPoint is { } entry && ElevatorManager.ActiveElevator?.TeleportPoint is { } cabin ? (entry, cabin) : null;

    /// <summary>A place where the cabin can stand.</summary>
    /// <param name="_ElevatorLocation">Its pose is the cabin's.</param>
    /// <param name="_EntryTeleportPointData">Where the player stands before the doors.</param>
    public sealed record ElevatorLocationData(Transform _ElevatorLocation, VXTeleportPointData? _EntryTeleportPointData)
    {
        VXTeleportPoint? _EntryTeleportPoint;

        public Transform ElevatorLocation => _ElevatorLocation;
        public VXTeleportPoint? EntryTeleportPoint => _EntryTeleportPoint;

        internal VXTeleportPoint? FindEntryPoint() => _EntryTeleportPoint = VXTeleportManager.GetPoint(_EntryTeleportPointData);
    }

    /// <summary>Puts a floor's reflections out, and remembers how strong they were meant to be.</summary>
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
        public void Fade(bool fadeIn, float time)
        {
            Tween.Kill(_Probe);
            var fade = Tween.Of(_Probe, static probe => probe.Intensity, static (probe, value) => probe.Intensity = value, fadeIn ? _startingIntensity : 0, time).Ease(Ease.Linear);
            if (fadeIn)
                ToggleProbe(true);
            else
                fade.OnComplete(() => ToggleProbe(false));
        }
    }
}
