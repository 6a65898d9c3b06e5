/// <summary>The teleport points of the museum.</summary>
internal static class MuseumPlaces
{
    /// <summary>In front of the elevator, where the guard's detector sees who wants to go on.</summary>
    public static VXTeleportPointData Lobby => TeleportPoint("Museum_Lobby");

    public static VXTeleportPointData Hall => TeleportPoint("Museum_Hall");
    public static VXTeleportPointData Booth => TeleportPoint("Museum_Booth");
    public static VXTeleportPointData Staff => TeleportPoint("Museum_Staff");
    public static VXTeleportPointData Office => TeleportPoint("Museum_Office");
    public static VXTeleportPointData Dinosaur => TeleportPoint("Museum_Dinosaur");
    public static VXTeleportPointData Caveman => TeleportPoint("Museum_Caveman");
    public static VXTeleportPointData Case => TeleportPoint("Museum_Case");

    /// <summary>In Egypt, where the mummy dances.</summary>
    public static VXTeleportPointData Dance => TeleportPoint("Museum_Dance");
}
