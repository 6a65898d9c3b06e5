using Vorlix.Locomotion;

namespace Vorlix.InteractionSystem;

internal partial class VXPhysicsInteractiveObject
{
    // Distance in metres from a teleport point at which an item is out of reach: on the point's floor, and at any other height.
    const float MAX_DISTANCE_ON_FLOOR = 1;
    const float MAX_DISTANCE_BEFORE_REENTRY = 2.25f;

    const float FLOOR_TOLERANCE = 0.25f;      // metres above or below the point
    const float REACH_CENTRE_HEIGHT = 1;          // metres above the point
    const float EMERGENCY_DISTANCE = 5;              // metres

    // Metres. An item this close to where the scene put it may be hidden on purpose.
    const float AUTHORED_POSITION_RADIUS = 0.25f;

    // Seconds after a release before an item can count as settled or lost.
    const float SETTLE_GRACE_TIME = 0.5f;
    const float LOST_GRACE_TIME = 4;

    const float SETTLED_SPEED = 0.05f;              // metres per second
    const float REENTRY_REST_SPEED = 0.02f;

    /// <summary>Teleport points to which the item is never retrieved.</summary>
    internal IReadOnlyList<VXTeleportPointData> _bannedRetrievalPoints = [];

    /// <summary>Whether the item is retrieved when it ends up out of reach.</summary>
    internal bool _useItemRetrieval = true;

    readonly List<Renderer> _hiddenRenderers = [];
    IReadOnlyList<VXTeleportPointData> _defaultBannedRetrievalPoints = [];
    VXTeleportPointData? _retrievalOverridePoint;
    ReentryType _ActiveReentryType;
    Routine? _reentryRoutine, _returnRoutine;
    VXObjectGhost? _returnGhost;
    bool _SuspiciousForReentry;
    float _reentryDistance;
    Vector3 _authoredPosition;

    internal enum ReentryType { None = 0, Normal = 1, Emergency = 2, Thrown = 3 }

    /// <summary>Where the item will appear, while it is on its way there.</summary>
    public Vector3? ReturnTarget { get; private set; }

    /// <summary>Starts a recall if the item is still flying far away, or two checks find it at rest out of reach.</summary>
    public void CheckPlayspaceReentry()
    {
        if (!_useItemRetrieval || _ActiveReentryType != ReentryType.None || HasAttachedInteractor() || Rigidbody.isKinematic)
            return;

        if (IsSettled())
        {
            var isOutOfReach = NeedsReentry();
            if (isOutOfReach && _SuspiciousForReentry)
                StartReentry(ReentryType.Normal);
            else
                _SuspiciousForReentry = isOutOfReach;
        }
        else if (IsLost())
        {
            if (_reentryDistance > EMERGENCY_DISTANCE)
                StartReentry(ReentryType.Emergency);
            else
                _lastGrabTime = Time.SinceLoad;
        }
    }

    /// <summary>Moves the item to the position immediately, with the retrieval sound and effect.</summary>
    public virtual void MoveWithinReach(Vector3 targetPosition)
    {
        Rigidbody.velocity = Vector3.Zero;
        Transform.Position = targetPosition;
        Transform.MarkTeleport();
        ItemRetrievalEffectManager.instance?.PlayItemRetrievalSound(Transform);
        ItemRetrievalEffectManager.SpawnEffect(ItemRetrievalEffectManager.ITEM_RETRIEVAL_VFX_NAME, targetPosition, Quaternion.Identity);
    }

    /// <summary>Recalls the item without delay or trail, wherever it lies and whether or not it is at rest.</summary>
    public void RecallNow()
    {
        StopReentry();
        if (GetTargetTeleportPosition(Transform, releaseOverride: false, region: null) is not { } target)
            return;

        ItemRetrievalEffectManager.SpawnEffect(ItemRetrievalEffectManager.ITEM_RETRIEVAL_VFX_NAME, Transform.Position, Quaternion.Identity);
        Rigidbody.angularVelocity = Vector3.Zero;
        MoveWithinReach(target);
    }

    /// <summary>Whether an item at rest at the position is near enough to the teleport point to be left there.</summary>
    public static bool IsWithinReach(VXTeleportPoint point, Vector3 position) => IsWithinReach(point, position, out _);

    /// <summary>Uses this point for the reach check and as the recall target, until the item settles or is grabbed.</summary>
    public virtual void SetRetrievalPointOverride(VXTeleportPointData? pointData) => _retrievalOverridePoint = pointData;

    public virtual void SetBannedRetrievalPoints(IReadOnlyList<VXTeleportPointData> points) => _bannedRetrievalPoints = points;

    public virtual void ResetBannedRetrievalPoints() => _bannedRetrievalPoints = _defaultBannedRetrievalPoints;

    /// <summary>The position to recall the item to, or null if no teleport point qualifies.</summary>
    /// <param name="trackingTransform">The teleport point nearest to this transform is used.</param>
    /// <param name="region">Limits the search to this region, if given.</param>
    protected Vector3? GetTargetTeleportPosition(Transform trackingTransform, bool releaseOverride, VXTeleportRegion? region)
    {
        var point = VXTeleportManager.GetPoint(_retrievalOverridePoint)
            ?? VXTeleportManager.GetNearestActiveTeleportPointToPosition(trackingTransform.Position, region, _bannedRetrievalPoints);
        if (releaseOverride)
            _retrievalOverridePoint = null;

        return point?.GetItemRetrievalPoint(Transform.Position);
    }

    bool IsSettled() =>
        Time.SinceLoad - _lastGrabTime < SETTLE_GRACE_TIME ? !HasRigidbody : Rigidbody.velocity.LengthSquared() <= SETTLED_SPEED * SETTLED_SPEED;

    bool IsLost() => HasRigidbody && Time.SinceLoad - _lastGrabTime >= LOST_GRACE_TIME && NeedsReentry();

    /// <summary>Whether the item is out of the player's reach. False if there is no teleport point to recall it to.</summary>
    bool NeedsReentry()
    {
        var position = Transform.Position;
        var point = VXTeleportManager.GetPoint(_retrievalOverridePoint)
            ?? VXTeleportManager.GetNearestActiveTeleportPointToPosition(position, null, _bannedRetrievalPoints);
        if (point is null)
            return false;

        if (VXTeleportManager.GetCurrentRegion() is { } region && !region.IsValidSettleLocation(position))
            return true;

        return !IsWithinReach(point, position, out _reentryDistance) || IsOutOfSight();
    }

    static bool IsWithinReach(VXTeleportPoint point, Vector3 position, out float distance)
    {
        var pointPosition = point.Transform.Position;
        var isOnFloor = MathF.Abs(position.Y - pointPosition.Y) < FLOOR_TOLERANCE;
        distance = Vector3.Distance(position, isOnFloor ? pointPosition : pointPosition + REACH_CENTRE_HEIGHT * Vector3.UnitY);
        return distance < (isOnFloor ? MAX_DISTANCE_ON_FLOOR : MAX_DISTANCE_BEFORE_REENTRY);
    }

    /// <summary>Whether scenery hides the item from every teleport point that it is near: it lies behind a counter or under a sofa.</summary>
    bool IsOutOfSight()
    {
        var position = Transform.Position;
        if (Vector3.Distance(position, _authoredPosition) < AUTHORED_POSITION_RADIUS)
            return false;

        var bounds = GetColliderBounds(recalculateFirst: true);
        var points = VXTeleportManager.Points;
        for (var i = 0; i < points.Count; i++)
        {
            if (points[i].IsRetrievalTarget && IsWithinReach(points[i], position) && points[i].CanSee(bounds))
                return false;
        }

        return !Sightlines.RestsOnMechanism(bounds);
    }

    void StartReentry(ReentryType kind)
    {
        StopReentry();
        _ActiveReentryType = kind;
        if (kind == ReentryType.Emergency)
        {
            Log.Warning("Object " + Object.Name + " seems lost. Beginning emergency recall.", this);
            _reentryRoutine = StartRoutine(EmergencyReentry());
            return;
        }

        _SuspiciousForReentry = false;
        Log.Warning("Object " + Object.Name + " is too far from the playspace...beginning a normal recall.", this);
        _reentryRoutine = StartRoutine(NormalReentry());
    }

    /// <summary>Cancels a recall at any stage and shows the item again if it was hidden.</summary>
    void StopReentry()
    {
        // An emergency recall makes the body kinematic for one frame.
        if (_ActiveReentryType == ReentryType.Emergency && _returnRoutine is null)
            Rigidbody.isKinematic = false;

        _reentryRoutine?.Stop();
        _returnRoutine?.Stop();
        RestoreRenderers();
        EndReentry();
    }

    void EndReentry()
    {
        (_reentryRoutine, _returnRoutine, ReturnTarget) = (null, null, null);
        _ActiveReentryType = ReentryType.None;
    }

    IEnumerator NormalReentry()
    {
        yield return null;
        while (!HasRigidbody || Rigidbody.velocity.LengthSquared() > FLYING_SPEED * FLYING_SPEED)
            yield return null;

        if (Time.SinceLoad - _lastGrabTime < MIN_FLIGHT_TIME)
            yield return VXYielders.WaitForSeconds(MIN_FLIGHT_TIME);
        while (Rigidbody.velocity.LengthSquared() > REENTRY_REST_SPEED * REENTRY_REST_SPEED)
            yield return null;

        if (!NeedsReentry())
        {
            EndReentry();
            CompleteSettle();
            yield break;
        }

        if (ItemRetrievalEffectManager.USE_RETRIEVAL_WOBBLE)
        {
            ItemRetrievalEffectManager.SpawnEffect(ItemRetrievalEffectManager.ITEM_RETRIEVAL_AURA_NAME, Transform.Position, Rotations.Euler(-90, 0, 0));
            ItemRetrievalEffectManager.instance?.PlayItemRetrievalAuraSound(Transform);
            yield return VXYielders.WaitForSeconds(VXInteractorManager.instance.GetItemRetrievalCooldown() / 2);
        }

        if (GetTargetTeleportPosition(Transform, releaseOverride: false, region: null) is { } target)
            yield return _returnRoutine = StartRoutine(MoveWithinReachRoutine(target, isEmergency: false));
        else
            EndReentry();
    }

    IEnumerator EmergencyReentry()
    {
        _settleState = SettleState.None;
        Log.Warning("Object " + Object.Name + " may be out of bounds! Rescuing...", this);
        Rigidbody.isKinematic = true;
        yield return null;
        Rigidbody.isKinematic = false;
        var head = VXCameraRig.instance.GetCenter();
        // Fall back to any region, or the item would fall forever.
        var position = GetTargetTeleportPosition(head, releaseOverride: false, VXTeleportManager.GetCurrentRegion())
            ?? GetTargetTeleportPosition(head, releaseOverride: false, region: null);
        if (position is not { } target)
        {
            EndReentry();
            yield break;
        }

        yield return _returnRoutine = StartRoutine(MoveWithinReachRoutine(target, isEmergency: true));
        Log.Warning("Object " + Object.Name + " Rescued!", this);
    }

    /// <summary>Moves the item to the target. Except in an emergency, it first fades out and a trail flies there.</summary>
    protected IEnumerator MoveWithinReachRoutine(Vector3 targetPosition, bool isEmergency)
    {
        ReturnTarget = targetPosition;
        if (!isEmergency)
        {
            var start = Transform.Position;
            _returnGhost = _Highlight?.ShowGhostWithTransformSettings(
                start, Transform.Rotation, Transform.LocalScale, ItemRetrievalEffectManager.instance?.HighlightMaterial);
            if (_returnGhost is not null)
                yield return _returnGhost.Fade(fadeIn: true, 0.3f, Ease.Linear);

            HideRenderers();
            _returnGhost?.Fade(fadeIn: false, 0.5f, Ease.Linear);
            // Spawn the trail only now: it returns to the pool only at the end of its flight.
            if (ItemRetrievalEffectManager.instance?.SpawnTrail(start, Quaternion.Identity) is { } trail)
                yield return trail.TravelToPositionRoutine(start, targetPosition);
        }

        MoveWithinReach(targetPosition);
        RestoreRenderers();
        yield return null;
        OnSettleComplete.Run();
        EndReentry();
    }

    void HideRenderers()
    {
        Object.CollectInChildren(_hiddenRenderers);
        foreach (var child in _ChildInteractiveObjects)
            child.Live()?.Object.CollectInChildren(_hiddenRenderers);

        _hiddenRenderers.RemoveAll(static renderer => !renderer.Enabled);
        foreach (var renderer in _hiddenRenderers)
            renderer.Enabled = false;
    }

    void RestoreRenderers()
    {
        foreach (var renderer in _hiddenRenderers)
            renderer.Enabled = true;

        _hiddenRenderers.Clear();
        if (_returnGhost is not null)
            _Highlight?.HideGhost();

        _returnGhost = null;
    }
}
