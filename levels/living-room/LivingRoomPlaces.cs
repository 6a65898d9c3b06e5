/// <summary>The teleport points of the living room.</summary>
internal static class LivingRoomPlaces
{
    public static VXTeleportPointData Rug => TeleportPoint("LivingRoom_Rug");

    /// <summary>In front of the television.</summary>
    public static VXTeleportPointData Set => TeleportPoint("LivingRoom_Set");

    public static VXTeleportPointData Sideboard => TeleportPoint("LivingRoom_Sideboard");

    /// <summary>Only there at night.</summary>
    public static VXTeleportPointData Dust => TeleportPoint("LivingRoom_Dust");
}
