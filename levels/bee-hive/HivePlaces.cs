/// <summary>The teleport points of the bee hive.</summary>
internal static class HivePlaces
{
    /// <summary>
    /// Each read asks for the point by name again. Hive blocks and links Throne through separate
    /// reads, so they must reach one object.
    /// </summary>
    public static VXTeleportPointData Gate => TeleportPoint("Hive_Gate");
    public static VXTeleportPointData Panel => TeleportPoint("Hive_Panel");
    public static VXTeleportPointData Stall => TeleportPoint("Hive_Stall");
    public static VXTeleportPointData Hall => TeleportPoint("Hive_Hall");
    public static VXTeleportPointData Throne => TeleportPoint("Hive_Throne");
}
