namespace Vorlix.Locomotion;

/// <summary>
/// A place where the player can stand. He gets there by looking at it, if it is linked to the place where he stands and may be
/// entered at all. While he stands on it, it is inactive; what others make of it meanwhile counts once he has left.
/// </summary>
internal class VXTeleportPoint : VXObjectBase, ILoadable
{
    const float PLAYER_RADIUS = 0.25f;        // metres
    const string CONNECTION_NAME_FORMAT = "{0}_Connection";
    const float RETRIEVAL_CLEARANCE = 0.125f;      // metres around a spot that have to be free
    const float RETRIEVAL_LIFT = 0.2f;
    const float RETRIEVAL_DISTANCE = 0.25f;

    /// <summary>As much room as somebody takes who stands there.</summary>
    public static readonly Bounds DEFAULT_TRIGGER_BOUNDS = Bounds.FromCentre(new Vector3(0, 1.255592f, 0), new Vector3(1, 2.514956f, 1));

    internal required VXTeleportPointData _Data;

    /// <summary>Where lost things are put down.</summary>
    internal IReadOnlyList<ItemRetrievalPoint> _retrievalPoints = [];

    /// <summary>Aimed at as one box, from wherever. Otherwise as its data says for each side.</summary>
    internal bool _useSingleCollider = true;

    /// <summary>The player goes where the point goes, as in an elevator.</summary>
    internal bool _setAsPlayerParent;

    /// <summary>In the point's own space. Wider than the place itself: it is enough to look about there.</summary>
    internal Bounds _TriggerBounds = Bounds.FromCentre(DEFAULT_TRIGGER_BOUNDS.Centre, DEFAULT_TRIGGER_BOUNDS.Size + new Vector3(0.2f, 0, 0.2f));

    /// <summary>The one above it, if not set.</summary>
    internal VXTeleportRegion? _Region;

    readonly Item[] _nearItem = new Item[1];
    PointConnectionConfig[] _connectionConfigs = [];
    List<VXTeleportPointData> _linkedPoints = [];
    VXTeleportPointInteractiveObject? _interactiveObject;
    Accessibility _accessibility, _accessibilityBeforeTeleporting, _unappliedAccessibility;
    bool _accessibilityUpdatedButNotApplied;

    public enum Accessibility
    {
        Available = 0,

        /// <summary>It can be aimed at, and shows that nobody gets there.</summary>
        Blocked = 1,

        Hidden = 2,

        /// <summary>The player stands there.</summary>
        Inactive = 3,
    }

    static State RunState => Run.Get<State>();

    public static VXCallback<VXTeleportPoint> OnPointCreated => RunState.Created;

    public static VXCallback<VXTeleportPoint> OnPointDestroyed => RunState.Destroyed;

    public VXCallback<Accessibility> OnPointAccessibilityChanged { get; } = new();

    /// <summary>The player begins or stops aiming at it.</summary>
    public VXCallback<bool> OnPointFocusChanged { get; } = new();

    public VXCallback<VXTeleportRegion?> OnPointRegionChanged { get; } = new();
    public VXCallback OnPointEntered { get; } = new();
    public VXCallback OnPointExited { get; } = new();
    public VXCallback OnLinkedPointsChanged { get; } = new();

    public VXTeleportPointData Data => _Data;
    public VXTeleportRegion? Region => _Region.Live();
    public bool UseSingleCollider => _useSingleCollider;
    public bool SetAsPlayerParent => _setAsPlayerParent;

    public virtual bool IsSavable { get; set; }

    public virtual bool LoadedFromSave { get; set; }

    // ---- whether the player can get there

    public Accessibility GetAccessibility() => _accessibility;

    public bool IsBlocked() => _accessibility == Accessibility.Blocked;

    public void SetPointAccessibility(Accessibility accessibility)
    {
        if (accessibility == _accessibility)
            return;

        if (VXTeleportManager.GetCurrentPoint() == this)
        {
            (_unappliedAccessibility, _accessibilityUpdatedButNotApplied) = (accessibility, true);
            return;
        }

        _accessibilityUpdatedButNotApplied = false;
        _accessibility = accessibility;
        OnPointAccessibilityChanged.Run(accessibility);
        CheckForConnections();
    }

    /// <summary>Opens the way from there to here.</summary>
    public void AddLinkedPoint(VXTeleportPointData point)
    {
        if (_linkedPoints.Contains(point))
            return;

        _linkedPoints.Add(point);
        OnLinkedPointsChanged.Run();
        CheckForConnections();
    }

    public void RemoveLinkedPoint(VXTeleportPointData point)
    {
        if (!_linkedPoints.Remove(point))
            return;

        OnLinkedPointsChanged.Run();
        CheckForConnections();
    }

    public bool IsLinkedToPoint(VXTeleportPointData point) => _linkedPoints.Contains(point);

    /// <summary>Whether a way leads here from where the player stands. It may be closed.</summary>
    public bool IsLinkedToCurrentPoint() => VXTeleportManager.GetCurrentPoint() is { } current && IsLinkedToPoint(current.Data);

    public void SetRegion(VXTeleportRegion? region)
    {
        if (region == Region)
            return;

        Region?.RemoveTeleportPoint(this);
        _Region = region;
        region?.AddTeleportPoint(this);
        CheckForConnections();
        OnPointRegionChanged.Run(region);
    }

    // ---- whether it can be aimed at

    public bool CanBeFocused() =>
        VXTeleportManager.GetCurrentPoint() == this
        || (Region is { } region && region == VXTeleportManager.GetCurrentRegion() && _accessibility is Accessibility.Available or Accessibility.Blocked);

    /// <summary>For those who have moved the player by themselves.</summary>
    public void UpdateInteractiveObject() => _interactiveObject?.Enabled = CanBeFocused();

    // ---- what the manager tells it

    public bool IsFocused() => VXTeleportManager.GetFocusedPoint() == this;

    public void SetFocusedInternal(bool focused)
    {
        if (focused != IsFocused())
            OnPointFocusChanged.Run(focused);
    }

    /// <summary>Being aimed at changes nothing about the point. Who cares hears <see cref="OnPointFocusChanged"/>.</summary>
    public void OnFocus(bool _) { }

    /// <summary>The player arrives. It isn't the current point yet.</summary>
    public virtual void PointEntered()
    {
        OnPointEntered.Run();
        _accessibilityBeforeTeleporting = _accessibility;
        SetPointAccessibility(Accessibility.Inactive);
    }

    /// <summary>The player has left, and another point is the current one.</summary>
    public virtual void PointExited()
    {
        OnPointExited.Run();
        SetPointAccessibility(_accessibilityUpdatedButNotApplied ? _unappliedAccessibility : _accessibilityBeforeTeleporting);
    }

    // ---- places around it

    /// <summary>Where the player's space has to be so that his head stays within the boundaries. True if it isn't the point itself.</summary>
    public bool GetCorrectedRigPosition(out Vector3 rigPos, out Vector3 cameraPos)
    {
        var rig = VXCameraRig.instance;
        var position = Transform.Position;
        var headOffset = rig.GetCenter().Position - rig.Transform.Position;
        var maxOffset = Vector3.Max(Vector3.Zero, _Data.Boundaries / 2 - new Vector3(PLAYER_RADIUS));
        var excess = (headOffset - Vector3.Clamp(headOffset, -maxOffset, maxOffset)) with { Y = 0 };
        rigPos = position - excess;
        cameraPos = rigPos + headOffset;
        return excess != Vector3.Zero;
    }

    /// <inheritdoc cref="GetCorrectedRigPosition(out Vector3, out Vector3)"/>
    public Vector3 GetCorrectedRigPosition()
    {
        GetCorrectedRigPosition(out var rigPos, out _);
        return rigPos;
    }

    /// <summary>For those who are turned by a stick: what they turn about goes ahead by as much as their tracked space is off, and the space back.</summary>
    public void SetCorrectedTrackingVolumeLocalPosition()
    {
        if (OptionsManager.TurningMode == OptionsManager.VXTurningMode.None)
            return;

        var rig = VXCameraRig.instance;
        var ahead = rig.GetTrackingVolume().LocalPosition.Length() * Vector3.UnitZ;
        rig.GetTurnAssistContainer().LocalPosition = ahead;
        rig.GetTrackingVolume().LocalPosition = -ahead;
    }

    /// <summary>Where something that was lost is put down: at a free spot or, without any spots, on the side that it comes from.</summary>
    public Vector3 GetItemRetrievalPoint(Vector3 itemStartPos)
    {
        foreach (var spot in _retrievalPoints)
        {
            if (ItemManager.GetItemsWithinRadius(spot.transform.Position, RETRIEVAL_CLEARANCE, _nearItem) == 0)
                return spot.transform.Position + RETRIEVAL_LIFT * Vector3.UnitY;
        }

        if (_retrievalPoints.Count > 0)
            return _retrievalPoints[0].transform.Position;

        var direction = ((itemStartPos - Transform.Position) with { Y = 0 }).Normalized();
        return Transform.Position + RETRIEVAL_DISTANCE * (direction + Vector3.UnitY);
    }

    // ---- its life

    protected override void OnRegister()
    {
        VXTeleportManager.AddPoint(this);
        _linkedPoints = _Data.GetDefaultLinkedPoints();
        _accessibility = _accessibilityBeforeTeleporting = _Data.GetDefaultAccessibilityState();
        if (_Region is null)
            SetRegion(Object.GetInParents<VXTeleportRegion>());
        else
            _Region.AddTeleportPoint(this);

        OnPointCreated.Run(this);
    }

    protected override void OnCreate()
    {
        if (!_useSingleCollider)
            PlaceConnectionTriggers();

        _interactiveObject = AddInteractiveObject();
        if (_useSingleCollider)
            _interactiveObject.AdjustCollider(_TriggerBounds);

        VXTeleportManager.ApplyLayer(this);
    }

    protected override void OnEnable()
    {
        VXTeleportManager.OnTeleportComplete.AddCallback(CheckForConnections);
        CheckForConnections();
    }

    protected override void OnDisable()
    {
        VXTeleportManager.OnTeleportComplete.RemoveCallback(CheckForConnections);
        if (IsFocused())
            VXTeleportManager.SetFocusedPoint(null);
    }

    protected override void OnStart() => StartRoutine(ApplyLevelOverride());

    protected override void OnDestroy()
    {
        VXTeleportManager.RemovePoint(this);
        Region?.RemoveTeleportPoint(this);
        OnPointDestroyed.Run(this);
    }

    /// <summary>Gives it what the player aims at.</summary>
    protected virtual VXTeleportPointInteractiveObject AddInteractiveObject() => Object.Add(new VXTeleportPointInteractiveObject());

    /// <summary>What a saved game says counts more.</summary>
    IEnumerator ApplyLevelOverride()
    {
        yield return null;
        if (!LoadedFromSave && _Data.HasDefaultAccessibilityOverride(out var accessibility))
            SetPointAccessibility(accessibility);
    }

    void PlaceConnectionTriggers()
    {
        // Copies: the data outlives the scene and its triggers.
        _connectionConfigs = [.. _Data.AllPossibleConnectionConfigs];
        foreach (ref var config in _connectionConfigs.AsSpan())
        {
            var box = config.TriggerSettings;
            var trigger = new SceneObject(string.Format(null, CONNECTION_NAME_FORMAT, config.FromPoint.Name));
            trigger.Transform.SetPose(Transform.Position + Vector3.Transform(box.Position, Transform.Rotation), Transform.Rotation * box.Rotation);
            trigger.Transform.SetParent(Transform);
            config.Init(trigger.Add(new BoxCollider { Size = box.Scale, IsTrigger = true }));
        }
    }

    // ---- from where it can be aimed at

    void CheckForConnections(VXTeleportPoint? start, VXTeleportPoint destination) => CheckForConnections();

    /// <summary>
    /// The player can aim at it only from where it is linked to. What he can't aim at is out of the way, or it would stand before
    /// the next one.
    /// </summary>
    void CheckForConnections()
    {
        if (_interactiveObject is not null && VXTeleportManager.GetCurrentPoint() is { } current && current != this)
            CheckForConnectionsToPoint(current, _interactiveObject);
    }

    void CheckForConnectionsToPoint(VXTeleportPoint point, VXTeleportPointInteractiveObject target)
    {
        var canBeAimedAt = _accessibility is Accessibility.Available or Accessibility.Blocked && IsLinkedToPoint(point.Data);
        if (_useSingleCollider || !canBeAimedAt)
        {
            target.ToggleColliders(canBeAimedAt);
            return;
        }

        foreach (var config in _connectionConfigs)
            config.ToggleCollider(config.FromPoint == point.Data);
    }

    public readonly record struct ItemRetrievalPoint(Transform transform);

    sealed class State
    {
        public VXCallback<VXTeleportPoint> Created { get; } = new();
        public VXCallback<VXTeleportPoint> Destroyed { get; } = new();
    }
}
