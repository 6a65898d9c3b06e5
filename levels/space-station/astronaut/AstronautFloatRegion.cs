/// <summary>
/// The room that the astronaut has outside one window. It is active from the moment the player arrives at the window's teleport point.
/// </summary>
internal sealed class AstronautFloatRegion : Component
{
    internal required VXTeleportPointData _ActiveTeleportPointData;

    /// <summary>Farther points by the same window. They are reached through the first one, and count only where a level begins.</summary>
    internal IReadOnlyList<VXTeleportPointData> _farPoints = [];

    /// <summary>Where the astronaut appears when the region becomes active.</summary>
    internal required Transform _EntrancePoint;

    /// <summary>On the outer face of the glass, facing away from the station.</summary>
    internal required Transform _GlassSurfaceLocation;

    internal required RegionTag _regionTag;

    /// <summary>Metres. It turns with the region, but only by quarters: the box stays along the world's axes.</summary>
    internal Vector3 _size = Vector3.One;

    internal bool _startingRegion;

    VXTeleportPoint? _ActiveTeleportPoint;
    Bounds _bounds;

    public enum RegionTag
    {
        EntryRoom = 0,
        BotanyLab = 1,
        ControlRoom = 2,
    }

    public VXCallback<AstronautFloatRegion> OnRegionActivated { get; } = new();

    public Transform EntrancePoint => _EntrancePoint;

    public Transform GlassSurfaceLocation => _GlassSurfaceLocation;

    public RegionTag Region => _regionTag;

    public Vector3 GetClosestPointInRegion(Vector3 point) => _bounds.ClosestPoint(point);

    public Vector3 GetClosestPointInRegionToPlayer() =>
        GetClosestPointInRegion(Player.instance?.Head.Transform.Position ?? Transform.Position);

    protected override void OnCreate()
    {
        _ActiveTeleportPoint = VXTeleportManager.GetPoint(_ActiveTeleportPointData);
        _bounds = Bounds.FromCentre(Transform.Position, Vector3.Abs(Vector3.Transform(_size, Transform.Rotation)));
    }

    protected override void OnEnable() => Hear(_ActiveTeleportPoint?.OnPointEntered, Activate);

    protected override void OnStart()
    {
        // The player has been put there before anybody listened.
        if (
            _startingRegion
            || (VXTeleportManager.GetCurrentPoint()?.Data is { } start && (start == _ActiveTeleportPointData || _farPoints.Contains(start)))
        )
            Activate();
    }

    void Activate() => OnRegionActivated.Run(this);
}

/// <summary>Knows which of the regions below it in the hierarchy is active.</summary>
internal sealed class AstronautFloatRegionController : Component
{
    AstronautFloatRegion[] _allRegions = [];

    /// <summary>Null until the player's first arrival at a window, unless a region starts active.</summary>
    public static AstronautFloatRegion? ActiveRegion
    {
        get => Shared.Region.Live();
        private set => Shared.Region = value;
    }

    public static bool HasActiveRegion => ActiveRegion is not null;

    public static VXCallback<AstronautFloatRegion?> OnActiveRegionChanged => Shared.RegionChanged;

    static State Shared => Run.Get<State>();

    public static void SetActiveRegion(AstronautFloatRegion? region)
    {
        if (region == ActiveRegion)
            return;

        ActiveRegion = region;
        OnActiveRegionChanged.Run(region);
    }

    protected override void OnCreate() => _allRegions = [.. Object.GetAllInChildren<AstronautFloatRegion>()];

    protected override void OnEnable()
    {
        foreach (var region in _allRegions)
            Hear(region.OnRegionActivated, SetActiveRegion);
    }

    protected override void OnDestroy() => ActiveRegion = null;

    sealed class State
    {
        public AstronautFloatRegion? Region { get; set; }

        public VXCallback<AstronautFloatRegion?> RegionChanged { get; } = new();
    }
}
