namespace Vorlix.InteractionSystem;

/// <summary>
/// A box-shaped region of an object in which a hand is posed on the surface. On each axis the hand can snap to the box's
/// minimum, maximum or centre.
/// </summary>
internal sealed class VXHandPose : VXObjectBase
{
    const string NO_COLLISION_LAYER = "NoCollision";
    const float SPHERECAST_DIST = 0.2f; // metres
    const float SPHERECAST_RADIUS = 0.02f;
    const float RAYCAST_DIST = 0.5f; // metres, starting behind the palm

    /// <summary>The size of the box in metres.</summary>
    internal Vector3 _positionalRegion;

    internal SnapOption _xSnap,
        _ySnap,
        _zSnap;

    /// <summary>The surface. Defaults to the first collider on or below this object, or else to a box of the region's size.</summary>
    internal Collider[] _Colliders = [];

    internal enum SnapOption
    {
        None = 0,
        SnapMin = 1,
        SnapMax = 2,
        SnapCenter = 3,
    }

    public Vector3 PositionalRegion => _positionalRegion;

    /// <summary>Finds the surface point and normal at which to pose the holding hand.</summary>
    /// <returns>Whether the position was snapped on any axis.</returns>
    public bool GetHandPositioning(PlayerIKHand hand, out Vector3 worldPosition, out Vector3 hitNormal)
    {
        var extents = _positionalRegion / 2;
        var palm = hand.HandInteractor.GetWorldPalmDirection();
        var start = hand.HandInteractor.PalmLocation.Position;
        if (RaycastAgainstCollider(start - RAYCAST_DIST * palm, palm, RAYCAST_DIST, out var hit) && hit.Distance < RAYCAST_DIST)
            start = hit.Point;

        var origin = start - SPHERECAST_DIST / 2 * palm;
        var layer = 1u << _Colliders[0].Object.Layer;
        Vector3 local;
        if (
            Space.SphereCast(origin, SPHERECAST_RADIUS, palm, SPHERECAST_DIST, out hit, layer, TriggerMode.Ignore)
            && hit.Body == _Colliders[0].Body
        )
        {
            (worldPosition, hitNormal) = (hit.Point, hit.Normal);
            local = Transform.PointToLocal(worldPosition);
        }
        else if (_positionalRegion == Vector3.Zero)
        {
            // Without a region, the surface is wherever the colliders are nearest.
            worldPosition = ClosestPointOnCollider(origin);
            hitNormal = (origin - worldPosition).Normalized();
            local = Transform.PointToLocal(worldPosition);
        }
        else
        {
            local = Vector3.Clamp(hand.Transform.LocalPosition, -extents, extents);
            worldPosition = Transform.PointToWorld(local);
            hitNormal = (worldPosition - Transform.Position).Normalized();
            if (Space.SphereCast(origin, SPHERECAST_RADIUS, worldPosition - origin, SPHERECAST_DIST, out hit, layer, TriggerMode.Ignore))
            {
                (worldPosition, hitNormal) = (hit.Point, hit.Normal);
                local = Transform.PointToLocal(worldPosition);
            }
        }

        var isSnapped =
            Snap(_xSnap, extents.X, Transform.Right, ref local.X, ref hitNormal)
            | Snap(_ySnap, extents.Y, Transform.Up, ref local.Y, ref hitNormal)
            | Snap(_zSnap, extents.Z, Transform.Forward, ref local.Z, ref hitNormal);
        if (isSnapped)
            worldPosition = Transform.PointToWorld(local);

        return isSnapped;
    }

    public Vector3 ClosestPointOnCollider(Vector3 point)
    {
        var (closest, minDistance) = (Transform.Position, float.PositiveInfinity);
        foreach (var collider in _Colliders)
        {
            if (
                IsSolid(collider)
                && collider.ClosestPoint(point) is var candidate
                && Vector3.DistanceSquared(candidate, point) < minDistance
            )
                (closest, minDistance) = (candidate, Vector3.DistanceSquared(candidate, point));
        }

        return closest;
    }

    public bool RaycastAgainstCollider(Vector3 origin, Vector3 direction, float maxDistance, out RaycastHit hit)
    {
        hit = default;
        foreach (var collider in _Colliders)
        {
            if (IsSolid(collider) && collider.Raycast(origin, direction, maxDistance, out var nearer))
                (hit, maxDistance) = (nearer, nearer.Distance);
        }

        return hit.Collider is not null;
    }

    // Set before the interactive object gathers its colliders, so that it skips this one.
    protected override void OnRegister() => Object.Layer = Layers.Define(NO_COLLISION_LAYER);

    protected override void OnCreate()
    {
        _positionalRegion = Vector3.Abs(_positionalRegion);
        if (_Colliders.Length > 0)
            return;

        _Colliders = [Object.GetInChildren<Collider>() ?? Object.Add(new BoxCollider { Size = _positionalRegion })];
        _Colliders[0].IsTrigger = false;
    }

    static bool IsSolid(Collider collider) => collider is { IsDestroyed: false, IsTrigger: false, Object.ActiveInHierarchy: true };

    static bool Snap(SnapOption snap, float extent, Vector3 axis, ref float coordinate, ref Vector3 normal)
    {
        switch (snap)
        {
            case SnapOption.SnapMin:
                (coordinate, normal) = (-extent, -axis);
                break;
            case SnapOption.SnapMax:
                (coordinate, normal) = (extent, axis);
                break;
            case SnapOption.SnapCenter:
                coordinate = 0;
                break;
        }

        return snap != SnapOption.None;
    }
}

/// <summary>The hand poses of an interactive object.</summary>
internal sealed class VXHandPoseSettings : Component
{
    /// <summary>Must contain at least one pose.</summary>
    internal required VXHandPose[] _Poses;

    public VXHandPose GetClosestHandPose(Vector3 position)
    {
        var (closest, minDistance) = (_Poses[0], float.PositiveInfinity);
        if (_Poses.Length == 1)
            return closest;

        foreach (var pose in _Poses)
        {
            var distance = Vector3.DistanceSquared(pose.ClosestPointOnCollider(position), position);
            if (distance < minDistance)
                (closest, minDistance) = (pose, distance);
        }

        return closest;
    }
}
