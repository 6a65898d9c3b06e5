/// <summary>The teleport points of the daycare.</summary>
internal static class DaycarePlaces
{
    /// <summary>
    /// Nothing is stored here: each read of these properties calls TeleportPoint again with the
    /// point's name as its key.
    /// </summary>
    public static VXTeleportPointData Elevator => TeleportPoint("Daycare_Elevator");
    public static VXTeleportPointData Bell => TeleportPoint("Daycare_Bell");
    public static VXTeleportPointData Pen => TeleportPoint("Daycare_Pen");
    public static VXTeleportPointData Presents => TeleportPoint("Daycare_Presents");
}
