/// <summary>The teleport points of the dance club.</summary>
internal static class ClubPlaces
{
    /// <summary>
    /// Every access looks its point up by name, so a string here has to change together with the
    /// name of the point it finds.
    /// </summary>
    public static VXTeleportPointData Door => TeleportPoint("DanceClub_Door");
    public static VXTeleportPointData Bar => TeleportPoint("DanceClub_Bar");
    public static VXTeleportPointData Floor => TeleportPoint("DanceClub_Floor");
    public static VXTeleportPointData Deck => TeleportPoint("DanceClub_Deck");
    public static VXTeleportPointData Fog => TeleportPoint("DanceClub_Fog");
}
