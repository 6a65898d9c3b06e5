/// <summary>The teleport points of the swamp.</summary>
internal static class SwampPlaces
{
    public static VXTeleportPointData Landing => TeleportPoint("Swamp_Landing");
    public static VXTeleportPointData Coop => TeleportPoint("Swamp_Coop");
    public static VXTeleportPointData Pier => TeleportPoint("Swamp_Pier");
    public static VXTeleportPointData Door => TeleportPoint("Swamp_Door");
    public static VXTeleportPointData Porch => TeleportPoint("Swamp_Porch");

    /// <summary>The bottom of the pond, which is dry at low tide.</summary>
    public static VXTeleportPointData Bed => TeleportPoint("Swamp_Bed");
}
