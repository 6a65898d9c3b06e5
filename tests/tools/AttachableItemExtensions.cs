internal static class AttachableItemExtensions
{
    /// <summary>What names the point that holds the item, or null if it is loose.</summary>
    public static AttachPointData? PointData(this AttachableItem item) => (item.AttachPoint as ItemAttachPoint)?.Data;
}
