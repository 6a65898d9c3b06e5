/// <summary>Tests on the lists of regions and points by which things are culled. An empty list sets no condition.</summary>
internal static class TeleportLists
{
    public static bool AllowCurrentRegion(IReadOnlyList<VXTeleportRegionData> regions) =>
        regions.Count == 0 || (VXTeleportManager.GetCurrentRegion() is { } region && regions.Contains(region.Data));

    public static bool AllowCurrentPoint(IReadOnlyList<VXTeleportPointData> points) =>
        points.Count == 0 || (VXTeleportManager.GetCurrentPoint() is { } point && points.Contains(point.Data));

    /// <summary>One sentence for each listed region or point that no loaded scene has.</summary>
    public static IEnumerable<string> FindMissing(IEnumerable<VXTeleportRegionData> regions, IEnumerable<VXTeleportPointData> points) =>
        [
            .. regions
                .Where(region => VXTeleportManager.GetRegion(region) is null)
                .Select(region => $"There is no teleport region \"{region.Name}\"."),
            .. points
                .Where(point => VXTeleportManager.GetPoint(point) is null)
                .Select(point => $"There is no teleport point \"{point.Name}\"."),
        ];
}
