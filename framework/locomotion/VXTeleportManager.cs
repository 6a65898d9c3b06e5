namespace Vorlix.Locomotion;

/// <summary>
/// Teleports the player between points behind a screen fade, tracks the current and the focused point, and raises a callback for
/// each stage. The registry of points and regions works without a manager, since the manager changes with the scene.
/// </summary>
internal sealed class VXTeleportManager : VXGameManagerBase
{
    // Seconds.
    public const float TELEPORT_FADE_TIME = 0.2f;
    public const float TELEPORT_TRAVEL_TIME = 0.125f;

    internal VXTeleportAccessibilityData? _AccessibilityData;

    /// <summary>The layer that teleport points and their triggers are put on.</summary>
    internal int _TeleportPointLayer = Layers.DEFAULT;

    VXTeleportPoint? _previousTeleportPoint,
        _currentTeleportPoint,
        _focusedTeleportPoint;
    VXTeleportRegion? _currentTeleportRegion;
    readonly LockOwners _locks = new();
    bool _isFocusing,
        _isLocked,
        _isOnDetour;

    public enum MovementType
    {
        None = 0,
        Fade = 1,

        /// <summary>The rig glides to the destination without a fade.</summary>
        Smooth = 2,
    }

    static State RunState => Run.Get<State>();

    static VXTeleportManager? LiveInstance => RunState.Instance.Live();

    public static VXTeleportManager instance
    {
        get => LiveInstance ?? (VXGameCore.instance?.Object ?? new SceneObject(nameof(VXTeleportManager))).Add(new VXTeleportManager());
        set => RunState.Instance = value;
    }

    public static MovementType MOVEMENT_TYPE
    {
        get => RunState.Movement;
        set => RunState.Movement = value;
    }

    /// <summary>Whether the rig also takes the destination's rotation.</summary>
    public static bool USE_ROTATION_OVERRIDE
    {
        get => RunState.UsesRotation;
        set => RunState.UsesRotation = value;
    }

    /// <summary>Whether the rig is offset so that the head arrives within the point's boundaries, from anywhere in the play area.</summary>
    public static bool USE_POSITIONAL_CORRECTION
    {
        get => RunState.CorrectsPosition;
        set => RunState.CorrectsPosition = value;
    }

    // ---- teleport callbacks in firing order; most pass the previous point, if any, and the destination

    public static VXCallback<VXTeleportPoint?, VXTeleportPoint> OnTeleportStart => RunState.TeleportStart;

    /// <summary>Runs when the screen is black, before the player is moved. Only for teleports with a fade.</summary>
    public static VXCallback<VXTeleportPoint?, VXTeleportPoint> OnTeleportFadedToBlack => RunState.TeleportFadedToBlack;

    public static VXCallback<VXTeleportPoint> OnPlayerMoveStart => RunState.PlayerMoveStart;
    public static VXCallback<VXTeleportPoint> OnPlayerMoveEnd => RunState.PlayerMoveEnd;
    public static VXCallback<VXTeleportPoint> OnActivePointChanged => RunState.ActivePointChanged;
    public static VXCallback<VXTeleportRegion?, VXTeleportRegion?> OnRegionChanged => RunState.RegionChanged;
    public static VXCallback<VXTeleportPoint?, VXTeleportPoint> OnTeleportComplete => RunState.TeleportComplete;

    public static VXCallback<bool> OnMovementLocked => RunState.MovementLocked;

    /// <summary>
    /// Runs when a detour begins or ends, with the point that the player's body has come to.
    /// It is for what follows the body, such as ambience.
    /// </summary>
    public static VXCallback<VXTeleportPoint> OnDetour => RunState.Detour;

    public VXTeleportAccessibilityData? AccessibilityData => _AccessibilityData;

    /// <summary>True from the start of a teleport until it completes.</summary>
    public bool IsTeleporting { get; private set; }

    /// <summary>The most recently started teleport routine.</summary>
    public Routine? teleportRoutine { get; private set; }

    // ---- registry

    public static VXTeleportPoint? GetPoint(VXTeleportPointData? data) => data is null ? null : RunState._points.GetValueOrDefault(data);

    public static VXTeleportRegion? GetRegion(VXTeleportRegionData? data) =>
        data is null ? null : RunState._regions.GetValueOrDefault(data);

    /// <summary>The teleport points of all loaded scenes.</summary>
    public static IReadOnlyList<VXTeleportPoint> Points => RunState.PointList;

    /// <summary>A second point with the same data is ignored.</summary>
    public static void AddPoint(VXTeleportPoint point)
    {
        if (!RunState._points.TryAdd(point.Data, point))
            return;

        RunState.PointList.Add(point);
        ApplyLayer(point);
    }

    public static void RemovePoint(VXTeleportPoint point)
    {
        if (GetPoint(point.Data) != point)
            return;

        RunState._points.Remove(point.Data);
        RunState.PointList.Remove(point);
    }

    public static void AddRegion(VXTeleportRegion region) => RunState._regions.TryAdd(region.Data, region);

    public static void RemoveRegion(VXTeleportRegion region)
    {
        if (GetRegion(region.Data) == region)
            RunState._regions.Remove(region.Data);
    }

    /// <summary>Returns a shared buffer that is valid until the next call.</summary>
    public static VXTeleportPoint[] GetAllTeleportPointsInRegion(VXTeleportRegionData regionData, out int pointCount)
    {
        pointCount = 0;
        if (RunState._pointsInRegionBuffer.Length < RunState.PointList.Count)
            RunState._pointsInRegionBuffer = new VXTeleportPoint[RunState.PointList.Count];

        foreach (var point in RunState.PointList)
        {
            if (point.Region?.Data == regionData)
                RunState._pointsInRegionBuffer[pointCount++] = point;
        }

        return RunState._pointsInRegionBuffer;
    }

    /// <summary>The nearest point that is available or current, as a target for item retrieval.</summary>
    /// <param name="region">Limits the search to this region, if given.</param>
    public static VXTeleportPoint? GetNearestActiveTeleportPointToPosition(
        Vector3 position,
        VXTeleportRegion? region = null,
        IReadOnlyList<VXTeleportPointData>? bannedPoints = null
    )
    {
        var (nearest, minDistance) = (default(VXTeleportPoint), float.PositiveInfinity);
        var candidates = region?.GetPoints() ?? RunState.PointList;
        for (var i = 0; i < candidates.Count; i++)
        {
            var point = candidates[i];
            if (!point.IsRetrievalTarget || bannedPoints?.Contains(point.Data) == true)
                continue;

            var distance = Vector3.DistanceSquared(point.Transform.Position, position);
            if (distance < minDistance)
                (nearest, minDistance) = (point, distance);
        }

        return nearest;
    }

    /// <summary>A debug aid that makes every point available.</summary>
    public static void UnlockAllTeleportPoints_EDITOR()
    {
        foreach (var point in RunState.PointList)
            point.SetPointAccessibility(VXTeleportPoint.Accessibility.Available);
    }

    public static void CreateTwoWayLink(VXTeleportPoint point1, VXTeleportPoint point2)
    {
        point1.AddLinkedPoint(point2.Data);
        point2.AddLinkedPoint(point1.Data);
    }

    public static void DestroyTwoWayLink(VXTeleportPoint point1, VXTeleportPoint point2)
    {
        point1.RemoveLinkedPoint(point2.Data);
        point2.RemoveLinkedPoint(point1.Data);
    }

    // ---- current point and region

    public static VXTeleportPoint? GetCurrentPoint() => LiveInstance?._currentTeleportPoint.Live();

    public static VXTeleportRegion? GetCurrentRegion() => LiveInstance?._currentTeleportRegion.Live();

    public static void SetCurrentRegion(VXTeleportRegion? region)
    {
        var previous = GetCurrentRegion();
        if (region == previous)
            return;

        instance._currentTeleportRegion = region;
        OnRegionChanged.Run(previous, region);
        previous?.OnRegionExit.Run();
        if (region is null)
            return;

        Log.Info("On Region Entered! " + region.Data.Name, region);
        region.OnRegionEntered.Run();
    }

    // ---- aiming

    public static VXTeleportPoint? GetFocusedPoint() => LiveInstance?._focusedTeleportPoint.Live();

    /// <summary>Whether the player is aiming a teleport.</summary>
    public static bool IsFocusing() => LiveInstance?._isFocusing ?? false;

    public static void SetFocusing(bool on) => instance._isFocusing = on && (IsFocusing() || CanTeleport());

    /// <summary>Focuses a point, or none, and moves the beacon. The points are notified before the focused point changes.</summary>
    public static void SetFocusedPoint(VXTeleportPoint? point)
    {
        var focused = GetFocusedPoint();
        if (point == focused || (point is not null && instance.IsTeleporting))
            return;

        if (focused is not null || !CanTeleport())
        {
            focused?.SetFocusedInternal(false);
            VXTeleportBeacon.instance?.Hide(instantly: false);
        }

        if (point is not null)
        {
            VXTeleportBeacon.instance?.Show(point);
            point.SetFocusedInternal(true);
        }

        instance._focusedTeleportPoint = point;
    }

    /// <summary>While a lock is held, available points get the settings of blocked ones.</summary>
    public VXTeleportAccessibilityData.AccessibilitySettings? GetSettingsForAccessibility(VXTeleportPoint.Accessibility accessibility)
    {
        var showAsBlocked = accessibility == VXTeleportPoint.Accessibility.Available && GetLocked();
        return _AccessibilityData?.GetSettingsForAccessibility(showAsBlocked ? VXTeleportPoint.Accessibility.Blocked : accessibility);
    }

    // ---- locks

    /// <summary>
    /// Keeps the player here, also one who has just chosen to go: a teleport whose screen isn't black yet ends where it began. The lock lasts
    /// until its owner removes it or is destroyed. Routines have <see cref="RoutineLocks.WithoutTeleporting"/> for it.
    /// </summary>
    public static void AddLock(object owner)
    {
        if (instance._locks.Add(owner))
            SetFocusedPoint(null);
    }

    /// <summary>Ends the owner's lock, if there is one. Others' remain.</summary>
    public static void RemoveLock(object owner)
    {
        if (LiveInstance?._locks.Remove(owner) == true)
            ShowFocusedAccessibility();
    }

    public static void RemoveAllLocks()
    {
        LiveInstance?._locks.Clear();
        ShowFocusedAccessibility();
    }

    public static bool IsLockedBy(object owner) => LiveInstance?._locks.Contains(owner) == true;

    /// <summary>Whose locks they are, for the log.</summary>
    public static string DescribeLocks() => $"{LiveInstance?._locks}";

    public static bool GetLocked() => LiveInstance is { _locks.IsLocked: true };

    public static void SetMovementLocked(bool on)
    {
        if (LiveInstance is not { } manager || on == manager._isLocked)
            return;

        manager._isLocked = on;
        OnMovementLocked.Run(on);
    }

    /// <summary>Whether the player may start a teleport. Scripted teleports ignore this.</summary>
    public static bool CanTeleport() =>
        LiveInstance is not { } manager
        || (!manager.IsTeleporting && !manager._isLocked && !manager._locks.IsLocked && !manager._isOnDetour);

    // ---- teleporting

    /// <summary>The duration of a teleport with a fade, in seconds.</summary>
    public static float GetTeleportDuration() => 2 * TELEPORT_FADE_TIME + TELEPORT_TRAVEL_TIME;

    public static void TeleportToPoint(VXTeleportPointData? data, bool instantly) => TeleportToPoint(GetPoint(data), instantly);

    public static void TeleportToPoint(VXTeleportPoint? destinationPoint, bool instantly)
    {
        if (destinationPoint == GetCurrentPoint())
        {
            Log.Warning("Attempted to teleport, but the destination point is the same as the current point.", destinationPoint);
            return;
        }

        if (destinationPoint is null)
        {
            Log.Warning("The player was to teleport to a point that isn't there");
            return;
        }

        VXTeleportBeacon.instance?.Hide(instantly: false);
        instance.Teleport(destinationPoint, instantly, isChosen: false);
    }

    /// <summary>Takes the player to a point of their own choice, unless somebody locks teleporting before the screen is black.</summary>
    public static void TeleportToChosenPoint(VXTeleportPoint destinationPoint)
    {
        VXTeleportBeacon.instance?.Hide(instantly: false);
        instance.Teleport(destinationPoint, instantly: false, isChosen: true);
    }

    /// <summary>
    /// Takes the player out of the level for a while, as into a pause room. For the level they stay where they are: the current point is
    /// the same, and only <see cref="OnDetour"/> tells of it. Where a script teleports them meanwhile is where they come back to.
    /// </summary>
    public static void BeginDetour(VXTeleportPointData data)
    {
        if (GetPoint(data) is not { } point)
            return;

        instance._isOnDetour = true;
        SetFocusedPoint(null);
        MoveCameraRigToPoint(point);
        OnDetour.Run(point);
    }

    public static void EndDetour()
    {
        if (LiveInstance is not { _isOnDetour: true } manager)
            return;

        manager._isOnDetour = false;
        if (GetCurrentPoint() is not { } point)
            return;

        MoveCameraRigToPoint(point);
        OnDetour.Run(point);
    }

    /// <summary>
    /// Puts a point and its children on the teleport layer. Repeated, since triggers and manager may be created after it.
    /// </summary>
    internal static void ApplyLayer(VXTeleportPoint point)
    {
        if (LiveInstance is not { } manager || GetPoint(point.Data) != point)
            return;

        point.Object.Layer = manager._TeleportPointLayer;
        foreach (var child in point.Transform.Children)
            child.Object.Layer = manager._TeleportPointLayer;
    }

    protected override void Initialize()
    {
        RunState.Instance = this;
        foreach (var point in RunState.PointList)
            ApplyLayer(point);
    }

    /// <summary>The focused point was shown as blocked while a lock was held.</summary>
    static void ShowFocusedAccessibility()
    {
        if (GetFocusedPoint() is { } focused)
            VXTeleportBeacon.instance?.SetColorForAccessibility(focused.GetAccessibility());
    }

    void Teleport(VXTeleportPoint destination, bool instantly, bool isChosen)
    {
        if (instantly || _isOnDetour)
        {
            BeginTeleport(destination);
            if (!_isOnDetour)
                MoveCameraRigToPoint(destination);

            ChangePointInternal(destination);
            CompleteTeleport(destination);
        }
        else if (MOVEMENT_TYPE == MovementType.Fade)
        {
            teleportRoutine = StartRoutine(DoFadeTeleport(destination, TELEPORT_FADE_TIME, TELEPORT_TRAVEL_TIME, isChosen));
        }
        else if (MOVEMENT_TYPE == MovementType.Smooth)
        {
            teleportRoutine = StartRoutine(DoSmoothTeleport(destination, TELEPORT_TRAVEL_TIME));
        }
    }

    IEnumerator DoFadeTeleport(VXTeleportPoint destination, float fadeTime, float travelTime, bool isChosen)
    {
        BeginTeleport(destination);
        VXFade.FadeOut(fadeTime, ignoreTimestep: true);
        while (VXFade.IsFading())
            yield return null;

        yield return null;
        var here = GetCurrentPoint();
        if (isChosen && here is not null && GetLocked())
            _previousTeleportPoint = destination = here;

        OnTeleportFadedToBlack.Run(here, destination);
        // The destination may have been destroyed during the fade; the screen must still fade back in.
        if (destination != here && !destination.IsDestroyed)
        {
            MoveCameraRigToPoint(destination);
            ChangePointInternal(destination);
        }

        yield return VXYielders.WaitForSeconds(travelTime);
        // A scene change that has begun meanwhile needs the screen to stay black.
        if (!VXSceneManager.instance.IsChangingScene)
            VXFade.FadeIn(fadeTime, ignoreTimestep: true);

        while (VXFade.IsFading())
            yield return null;

        CompleteTeleport(destination);
    }

    IEnumerator DoSmoothTeleport(VXTeleportPoint destination, float travelTime)
    {
        BeginTeleport(destination);
        var (rig, target) = (VXCameraRig.instance.Transform, destination.Transform);
        if (USE_ROTATION_OVERRIDE)
            Tween.Rotation(rig, target.Rotation, travelTime).Ease(Ease.Linear);

        yield return Tween.Position(rig, target.Position, travelTime).Ease(Ease.Linear);
        ChangePointInternal(destination);
        CompleteTeleport(destination);
    }

    void BeginTeleport(VXTeleportPoint destination)
    {
        IsTeleporting = true;
        OnTeleportStart.Run(GetCurrentPoint(), destination);
    }

    void CompleteTeleport(VXTeleportPoint destination)
    {
        IsTeleporting = false;
        OnTeleportComplete.Run(_previousTeleportPoint.Live(), destination);
    }

    static void MoveCameraRigToPoint(VXTeleportPoint destination)
    {
        OnPlayerMoveStart.Run(destination);
        var (rig, target) = (VXCameraRig.instance.Transform, destination.Transform);
        var keepsHeadInside =
            USE_POSITIONAL_CORRECTION && !Headset.IsAtDesk && OptionsManager.TurningMode == OptionsManager.VXTurningMode.None;
        if (USE_ROTATION_OVERRIDE)
            rig.SetPose(target.Position, target.Rotation);
        else
            rig.Position = keepsHeadInside ? destination.GetCorrectedRigPosition() : target.Position;

        if (destination.SetAsPlayerParent)
            rig.SetParent(target);
        else
            VXCameraRig.instance.Detach();

        rig.MarkTeleport();
        OnPlayerMoveEnd.Run(destination);
    }

    void ChangePointInternal(VXTeleportPoint destination)
    {
        var previous = GetCurrentPoint();
        // Two overlapping teleports may have the same destination.
        if (destination == previous)
            return;

        destination.PointEntered();
        _currentTeleportPoint = destination;
        OnActivePointChanged.Run(destination);
        _previousTeleportPoint = previous;
        previous?.PointExited();
        SetCurrentRegion(destination.Region);
    }

    sealed class State
    {
        public VXTeleportManager? Instance { get; set; }

        public readonly Dictionary<VXTeleportPointData, VXTeleportPoint> _points = [];

        /// <summary>The registered points in registration order.</summary>
        public List<VXTeleportPoint> PointList { get; } = [];

        public readonly Dictionary<VXTeleportRegionData, VXTeleportRegion> _regions = [];
        public VXTeleportPoint[] _pointsInRegionBuffer = new VXTeleportPoint[50];

        public MovementType Movement { get; set; } = MovementType.Fade;
        public bool UsesRotation { get; set; }
        public bool CorrectsPosition { get; set; } = true;

        public VXCallback<VXTeleportPoint?, VXTeleportPoint> TeleportStart { get; } = new();
        public VXCallback<VXTeleportPoint?, VXTeleportPoint> TeleportFadedToBlack { get; } = new();
        public VXCallback<VXTeleportPoint?, VXTeleportPoint> TeleportComplete { get; } = new();
        public VXCallback<VXTeleportPoint> PlayerMoveStart { get; } = new();
        public VXCallback<VXTeleportPoint> PlayerMoveEnd { get; } = new();
        public VXCallback<VXTeleportPoint> ActivePointChanged { get; } = new();
        public VXCallback<VXTeleportRegion?, VXTeleportRegion?> RegionChanged { get; } = new();
        public VXCallback<bool> MovementLocked { get; } = new();
        public VXCallback<VXTeleportPoint> Detour { get; } = new();
    }
}
