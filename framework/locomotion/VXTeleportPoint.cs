namespace Vorlix.Locomotion;

/// <summary>
/// A point where the player can stand. It can be teleported to if it is available and linked to the current point. While the player
/// is on it, it is inactive, and accessibility changes are deferred until the player leaves.
/// </summary>
internal class VXTeleportPoint : VXObjectBase, ILoadable
{
    const float PLAYER_RADIUS = 0.25f; // metres
    const string CONNECTION_NAME_FORMAT = "{0}_Connection";
    const float RETRIEVAL_CLEARANCE = 0.125f; // free radius that a retrieval point needs, in metres
    const float RETRIEVAL_DISTANCE = 0.25f;
    const float MAX_RETRIEVAL_ANGLE = 75; // degrees from where the player looks

    /// <summary>Metres above its retrieval point at which an item appears.</summary>
    public const float RETRIEVAL_LIFT = 0.2f;

    /// <summary>Roughly the volume of a standing player.</summary>
    public static readonly Bounds DEFAULT_TRIGGER_BOUNDS = Bounds.FromCentre(new Vector3(0, 1.255592f, 0), new Vector3(1, 2.514956f, 1));

    internal required VXTeleportPointData _Data;

    /// <summary>Where retrieved items are placed.</summary>
    internal IReadOnlyList<ItemRetrievalPoint> _retrievalPoints = [];

    /// <summary>Whether one trigger serves all source points. Otherwise the data gives a trigger per connection.</summary>
    internal bool _useSingleCollider = true;

    /// <summary>Whether the rig is parented to the point and moves with it, as in the elevator cabin.</summary>
    internal bool _setAsPlayerParent;

    /// <summary>
    /// The aim trigger in local space, which needn't lie around the point: for a room behind a doorway, put it in the doorway.
    /// </summary>
    internal Bounds _TriggerBounds = DEFAULT_TRIGGER_BOUNDS;

    /// <summary>Defaults to the region on a parent object.</summary>
    internal VXTeleportRegion? _Region;

    readonly Item[] _nearItem = new Item[1];
    readonly Collider[] _obstacle = new Collider[1];
    PointConnectionConfig[] _connectionConfigs = [];
    List<VXTeleportPointData> _linkedPoints = [];
    VXTeleportPointInteractiveObject? _interactiveObject;
    Accessibility _accessibility,
        _accessibilityBeforeTeleporting,
        _unappliedAccessibility;
    bool _accessibilityUpdatedButNotApplied;

    public enum Accessibility
    {
        Available = 0,

        /// <summary>The point can be aimed at but not teleported to.</summary>
        Blocked = 1,

        Hidden = 2,

        /// <summary>The player is on the point.</summary>
        Inactive = 3,
    }

    static State RunState => Run.Get<State>();

    public static VXCallback<VXTeleportPoint> OnPointCreated => RunState.Created;

    public static VXCallback<VXTeleportPoint> OnPointDestroyed => RunState.Destroyed;

    public VXCallback<Accessibility> OnPointAccessibilityChanged { get; } = new();

    /// <summary>Runs when the player starts or stops aiming at the point.</summary>
    public VXCallback<bool> OnPointFocusChanged { get; } = new();

    public VXCallback<VXTeleportRegion?> OnPointRegionChanged { get; } = new();
    public VXCallback OnPointEntered { get; } = new();
    public VXCallback OnPointExited { get; } = new();
    public VXCallback OnLinkedPointsChanged { get; } = new();

    public VXTeleportPointData Data => _Data;
    public VXTeleportRegion? Region => _Region.Live();
    public bool UseSingleCollider => _useSingleCollider;
    public bool SetAsPlayerParent => _setAsPlayerParent;

    /// <summary>An elevator: a player who holds the aim button sees it through walls, and can go there by looking at it.</summary>
    public bool IsWayOut { get; private set; }

    /// <summary>False for a point that has been switched off ever since its scene was loaded. It is registered all the same.</summary>
    public bool HasBeenActive { get; private set; }

    /// <summary>False for a point outside the level, from which an item would never come back.</summary>
    public bool TakesLostItems { get; set; } = true;

    /// <summary>Whether lost items may be recalled here: the player stands on the point, or could.</summary>
    public virtual bool IsRetrievalTarget =>
        TakesLostItems
        && (_accessibility == Accessibility.Available || VXTeleportManager.GetCurrentPoint() == this)
        && HasBeenActive
        && Region is not null;

    public virtual bool IsSavable { get; set; }

    public virtual bool LoadedFromSave { get; set; }

    // ---- accessibility and links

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

    /// <summary>Adds a one-way link from the given point to this one.</summary>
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

    /// <summary>Whether a link leads here from the player's current point, regardless of accessibility.</summary>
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

    // ---- focus

    public bool CanBeFocused() =>
        VXTeleportManager.GetCurrentPoint() == this
        || (
            Region is { } region
            && region == VXTeleportManager.GetCurrentRegion()
            && _accessibility is Accessibility.Available or Accessibility.Blocked
        );

    /// <summary>A tutorial points here, so a rough aim is enough.</summary>
    public bool IsSuggested { get; set; }

    /// <summary>The trigger by which the point is aimed at from the current point. Null if it is hidden, inactive or not linked.</summary>
    public Collider? AimTrigger
    {
        get
        {
            if (
                _accessibility is not (Accessibility.Available or Accessibility.Blocked)
                || !Object.ActiveInHierarchy
                || !IsLinkedToCurrentPoint()
            )
                return null;

            foreach (var config in _connectionConfigs)
            {
                if (config.Collider is { Enabled: true } trigger)
                    return trigger;
            }

            return _interactiveObject?.SingleTrigger;
        }
    }

    /// <summary>Refreshes whether the point can be focused. Call after moving the player without a teleport.</summary>
    public void UpdateInteractiveObject() => _interactiveObject?.Enabled = CanBeFocused();

    // ---- called by the manager

    public bool IsFocused() => VXTeleportManager.GetFocusedPoint() == this;

    public void SetFocusedInternal(bool focused)
    {
        if (focused != IsFocused())
            OnPointFocusChanged.Run(focused);
    }

    /// <summary>Does nothing: focus doesn't change the point. Listen to <see cref="OnPointFocusChanged"/> instead.</summary>
    public void OnFocus(bool _) { }

    /// <summary>Called when the player arrives, before this becomes the current point.</summary>
    public virtual void PointEntered()
    {
        OnPointEntered.Run();
        _accessibilityBeforeTeleporting = _accessibility;
        SetPointAccessibility(Accessibility.Inactive);
    }

    /// <summary>Called when the player has left, after another point has become the current one.</summary>
    public virtual void PointExited()
    {
        OnPointExited.Run();
        SetPointAccessibility(_accessibilityUpdatedButNotApplied ? _unappliedAccessibility : _accessibilityBeforeTeleporting);
    }

    // ---- positions

    /// <summary>The rig position that keeps the head within the point's boundaries. True if it differs from the point's position.</summary>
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

    /// <summary>With stick turning on, moves the turn pivot forward by the tracking volume's offset, and the volume back as far.</summary>
    public void SetCorrectedTrackingVolumeLocalPosition()
    {
        if (OptionsManager.TurningMode == OptionsManager.VXTurningMode.None)
            return;

        var rig = VXCameraRig.instance;
        var ahead = rig.GetTrackingVolume().LocalPosition.Length() * Vector3.UnitZ;
        rig.GetTurnAssistContainer().LocalPosition = ahead;
        rig.GetTrackingVolume().LocalPosition = -ahead;
    }

    /// <summary>
    /// Where to place a retrieved item: at a free retrieval point, at best one in view, or, if none are set, on the side the item comes from.
    /// </summary>
    public Vector3 GetItemRetrievalPoint(Vector3 itemStartPos)
    {
        Vector3? behind = null,
            obstructed = null;
        for (var i = 0; i < _retrievalPoints.Count; i++)
        {
            var spot = _retrievalPoints[i];
            var target = spot.transform.Position + RETRIEVAL_LIFT * Vector3.UnitY;
            if (
                ItemManager.GetItemsWithinRadius(spot.transform.Position, RETRIEVAL_CLEARANCE, _nearItem) > 0
                || RecallManager.IsItemExpected(target, RETRIEVAL_CLEARANCE)
            )
                continue;

            // Nobody looks for a lost item behind their own back, nor behind what has been pulled out in front of it.
            if (!RetrievalPointFinder.IsFree(spot.transform.Position, _obstacle))
                obstructed ??= target;
            else if (IsAhead(target))
                return target;
            else
                behind ??= target;
        }

        if ((behind ?? obstructed) is { } fallback)
            return fallback;

        if (_retrievalPoints.Count > 0)
            return _retrievalPoints[0].transform.Position;

        var direction = ((itemStartPos - Transform.Position) with { Y = 0 }).Normalized();
        return Transform.Position + RETRIEVAL_DISTANCE * (direction + Vector3.UnitY);
    }

    /// <summary>Whether the position is before the player. From anywhere else, such as the floor above, all are alike.</summary>
    bool IsAhead(Vector3 position) =>
        VXTeleportManager.GetCurrentPoint() != this
        || Headset.HeadCamera?.Transform is not { } head
        || Vectors.Angle(head.Forward with { Y = 0 }, (position - head.Position) with { Y = 0 }) < MAX_RETRIEVAL_ANGLE;

    // ---- lifecycle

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
        IsWayOut = Object.Get<Outlook>() is { IsWayOut: true };
        if (!_useSingleCollider)
            PlaceConnectionTriggers();

        _interactiveObject = AddInteractiveObject();
        if (_useSingleCollider)
            _interactiveObject.AdjustCollider(_TriggerBounds);

        VXTeleportManager.ApplyLayer(this);
    }

    protected override void OnEnable()
    {
        HasBeenActive = true;
        Hear(VXTeleportManager.OnTeleportComplete, CheckForConnections);
        CheckForConnections();
    }

    protected override void OnDisable()
    {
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

    /// <summary>Adds the interactive object that the gaze pointer hits.</summary>
    protected virtual VXTeleportPointInteractiveObject AddInteractiveObject() => Object.Add(new VXTeleportPointInteractiveObject());

    /// <summary>Applies the level's accessibility override, unless the point was loaded from a save.</summary>
    IEnumerator ApplyLevelOverride()
    {
        yield return null;
        if (!LoadedFromSave && _Data.HasDefaultAccessibilityOverride(out var accessibility))
            SetPointAccessibility(accessibility);
    }

    void PlaceConnectionTriggers()
    {
        // Copy the configs: the data asset outlives the scene and its triggers.
        _connectionConfigs = [.. _Data.AllPossibleConnectionConfigs];
        foreach (ref var config in _connectionConfigs.AsSpan())
        {
            var box = config.TriggerSettings;
            var trigger = new SceneObject(string.Format(null, CONNECTION_NAME_FORMAT, config.FromPoint.Name));
            trigger.Transform.SetPose(
                Transform.Position + Vector3.Transform(box.Position, Transform.Rotation),
                Transform.Rotation * box.Rotation
            );
            trigger.Transform.SetParent(Transform);
            config.Init(trigger.Add(new BoxCollider { Size = box.Scale, IsTrigger = true }));
        }
    }

    // ---- connections

    void CheckForConnections(VXTeleportPoint? start, VXTeleportPoint destination) => CheckForConnections();

    /// <summary>
    /// Enables the point's trigger only if the current point is linked to it. An unreachable point's trigger would block the gaze ray
    /// to points behind it.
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
