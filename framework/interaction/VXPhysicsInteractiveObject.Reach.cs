namespace Vorlix.InteractionSystem;

// Where an item may lie, and when it counts as lost.
internal partial class VXPhysicsInteractiveObject
{
    // Distance in metres from a teleport point at which an item is out of reach: on the point's floor, and at any other height.
    const float MAX_DISTANCE_ON_FLOOR = 1;
    const float MAX_DISTANCE_BEFORE_REENTRY = 2.25f;

    const float FLOOR_TOLERANCE = 0.25f; // metres above or below the point
    const float REACH_CENTRE_HEIGHT = 1; // metres above the point
    const float EMERGENCY_DISTANCE = 5; // metres

    // Metres. An item this close to where the scene put it may be hidden on purpose.
    const float AUTHORED_POSITION_RADIUS = 0.25f;

    // Seconds after a release before an item can count as settled or lost.
    const float SETTLE_GRACE_TIME = 0.5f;
    const float LOST_GRACE_TIME = 4;

    const float SETTLED_SPEED = 0.05f; // metres per second

    /// <summary>Teleport points to which the item is never retrieved.</summary>
    internal IReadOnlyList<VXTeleportPointData> _bannedRetrievalPoints = [];

    /// <summary>Whether the item is retrieved when it ends up out of reach.</summary>
    internal bool _useItemRetrieval = true;

    IReadOnlyList<VXTeleportPointData> _defaultBannedRetrievalPoints = [];
    VXTeleportPointData? _retrievalOverridePoint;
    Vector3 _authoredPosition;

    /// <summary>Metres from the reference point, as last measured.</summary>
    float _reentryDistance;

    // The player's teleport point when they let go of the item, and where they stood, relative to it.
    VXTeleportPoint? _releasePoint;
    Vector3 _releaseOffset;

    /// <summary>Whether an item at rest at the position is near enough to the teleport point to be left there.</summary>
    public static bool IsWithinReach(VXTeleportPoint point, Vector3 position) => IsWithinReach(point.Transform.Position, position, out _);

    /// <summary>
    /// Whether a player at the teleport point can reach the item, perhaps with the step that they took there when they let go of it.
    /// </summary>
    public bool IsWithinReachFrom(VXTeleportPoint point) =>
        IsWithinReach(point, Transform.Position)
        || (point == _releasePoint && FindReleaseStance() is { } feet && IsWithinReach(feet, Transform.Position, out _));

    /// <summary>Uses this point for the reach check and as the recall target, until the item settles or is grabbed.</summary>
    public virtual void SetRetrievalPointOverride(VXTeleportPointData? pointData) => _retrievalOverridePoint = pointData;

    public virtual void SetBannedRetrievalPoints(IReadOnlyList<VXTeleportPointData> points) => _bannedRetrievalPoints = points;

    public virtual void ResetBannedRetrievalPoints() => _bannedRetrievalPoints = _defaultBannedRetrievalPoints;

    bool IsSettled() =>
        Time.SinceLoad - _lastGrabTime < SETTLE_GRACE_TIME
            ? !HasRigidbody
            : Rigidbody.velocity.LengthSquared() <= SETTLED_SPEED * SETTLED_SPEED;

    bool IsLost() => HasRigidbody && Time.SinceLoad - _lastGrabTime >= LOST_GRACE_TIME && NeedsReentry();

    /// <summary>Whether the item is out of the player's reach. False if there is no teleport point to recall it to.</summary>
    bool NeedsReentry()
    {
        var position = Transform.Position;
        var overridePoint = VXTeleportManager.GetPoint(_retrievalOverridePoint);
        var point = overridePoint ?? VXTeleportManager.GetNearestActiveTeleportPointToPosition(position, null, _bannedRetrievalPoints);
        if (point is null)
            return false;

        var isWithinReach = IsWithinReach(point.Transform.Position, position, out _reentryDistance);
        if (VXTeleportManager.GetCurrentRegion() is { } region && !region.IsValidSettleLocation(position))
            return true;

        var stance = overridePoint is null ? FindReleaseStance() : null;
        isWithinReach |= stance is { } feet && IsWithinReach(feet, position, out _);
        return !isWithinReach || IsOutOfSight(overridePoint, stance);
    }

    /// <param name="feet">Where the player stands.</param>
    static bool IsWithinReach(Vector3 feet, Vector3 position, out float distance)
    {
        var isOnFloor = MathF.Abs(position.Y - feet.Y) < FLOOR_TOLERANCE;
        distance = Vector3.Distance(position, isOnFloor ? feet : feet + REACH_CENTRE_HEIGHT * Vector3.UnitY);
        return distance < (isOnFloor ? MAX_DISTANCE_ON_FLOOR : MAX_DISTANCE_BEFORE_REENTRY);
    }

    /// <summary>
    /// Where the player stood when letting go of the item, perhaps a step away from their teleport point.
    /// Null if they can't stand there now.
    /// </summary>
    Vector3? FindReleaseStance() =>
        _releasePoint.Live() is { IsRetrievalTarget: true } point && !_bannedRetrievalPoints.Contains(point.Data)
            ? point.Transform.PointToWorld(_releaseOffset)
            : null;

    void RememberReleaseStance()
    {
        _releasePoint = VXTeleportManager.GetCurrentPoint();
        if (_releasePoint is not null)
            _releaseOffset = _releasePoint.Transform.PointToLocal(
                VXCameraRig.instance.GetCenter().Position with
                {
                    Y = _releasePoint.Transform.Position.Y,
                }
            );
    }

    /// <summary>
    /// Whether scenery hides the item from everywhere that it is within reach of: it lies behind a counter or under a sofa.
    /// </summary>
    bool IsOutOfSight(VXTeleportPoint? overridePoint, Vector3? stance)
    {
        var position = Transform.Position;
        if (Vector3.Distance(position, _authoredPosition) < AUTHORED_POSITION_RADIUS)
            return false;

        var bounds = GetColliderBounds(recalculateFirst: true);
        if (Sightlines.RestsOnMechanism(bounds) || (stance is { } feet && IsInSightFrom(feet)))
            return false;

        var points = VXTeleportManager.Points;
        for (var i = 0; i < points.Count; i++)
        {
            if ((points[i].IsRetrievalTarget || points[i] == overridePoint) && IsInSightFrom(points[i].Transform.Position))
                return false;
        }

        return true;

        bool IsInSightFrom(Vector3 feet) => IsWithinReach(feet, position, out _) && Sightlines.CanSee(feet, bounds);
    }
}
