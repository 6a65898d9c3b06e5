namespace Vorlix.Locomotion;

/// <summary>A place where the player can stand.</summary>
internal sealed class VXTeleportPointData : DataAsset;

/// <summary>Some places that belong together.</summary>
internal sealed class VXTeleportRegionData : DataAsset;

/// <inheritdoc cref="VXTeleportPointData"/>
internal class VXTeleportPoint : VXObjectBase
{
    internal required VXTeleportPointData _Data;
    internal VXTeleportRegion? _Region;

    public VXTeleportPointData Data => _Data;

    public VXTeleportRegion? Region => _Region ??= Object.GetInParents<VXTeleportRegion>();

    /// <summary>Where something that has come from there is put down.</summary>
    public Vector3 GetItemRetrievalPoint(Vector3 itemStartPos) =>
        Transform.Position + 0.25f * (((itemStartPos - Transform.Position) with { Y = 0 }).Direction() + Vector3.UnitY);

    protected override void OnRegister() => VXTeleportManager.AddPoint(this);

    protected override void OnDestroy() => VXTeleportManager.RemovePoint(this);
}

/// <inheritdoc cref="VXTeleportRegionData"/>
internal sealed class VXTeleportRegion : Component
{
    readonly List<VXInvalidSettleVolume> _invalidSettleVolumes = [];

    internal required VXTeleportRegionData _Data;

    public VXTeleportRegionData Data => _Data;

    public void AddInvalidSettleVolume(VXInvalidSettleVolume volume) => _invalidSettleVolumes.Add(volume);

    public bool IsValidSettleLocation(Vector3 point) => !_invalidSettleVolumes.Exists(volume => volume.GetBounds().Contains(point));

    protected override void OnRegister() => VXTeleportManager.AddRegion(this);

    protected override void OnDestroy() => VXTeleportManager.RemoveRegion(this);
}

/// <summary>Knows where the player can go and where he is.</summary>
internal static class VXTeleportManager
{
    static State Own => Run.Get<State>();

    public static VXTeleportPoint? GetCurrentPoint() => Own.CurrentPoint.Live();

    public static VXTeleportRegion? GetCurrentRegion() => GetCurrentPoint()?.Region;

    public static VXTeleportPoint? GetPoint(VXTeleportPointData? data) => data is null ? null : Own.Points.GetValueOrDefault(data);

    public static VXTeleportRegion? GetRegion(VXTeleportRegionData? data) => data is null ? null : Own.Regions.GetValueOrDefault(data);

    public static VXTeleportPoint? GetNearestActiveTeleportPointToPosition(
        Vector3 position, VXTeleportRegion? region = null, IReadOnlyList<VXTeleportPointData>? bannedPoints = null)
    {
        var (nearest, least) = (default(VXTeleportPoint), float.PositiveInfinity);
        foreach (var point in Own.Points.Values)
        {
            var distance = Vector3.DistanceSquared(point.Transform.Position, position);
            if (distance < least && point.Region is { } own && (region is null || own == region) && bannedPoints?.Contains(point.Data) != true)
                (nearest, least) = (point, distance);
        }

        return nearest;
    }

    public static void AddPoint(VXTeleportPoint point) => Own.Points.TryAdd(point.Data, point);

    public static void RemovePoint(VXTeleportPoint point) => Own.Points.Remove(point.Data);

    public static void AddRegion(VXTeleportRegion region) => Own.Regions.TryAdd(region.Data, region);

    public static void RemoveRegion(VXTeleportRegion region) => Own.Regions.Remove(region.Data);

    /// <summary>The player stands there from now on.</summary>
    public static void TeleportToPoint(VXTeleportPoint destinationPoint)
    {
        VXCameraRig.instance.Transform.Position = destinationPoint.Transform.Position;
        Own.CurrentPoint = destinationPoint;
    }

    sealed class State
    {
        public Dictionary<VXTeleportPointData, VXTeleportPoint> Points { get; } = [];
        public Dictionary<VXTeleportRegionData, VXTeleportRegion> Regions { get; } = [];
        public VXTeleportPoint? CurrentPoint { get; set; }
    }
}
