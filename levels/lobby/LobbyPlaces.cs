/// <summary>The teleport points of the lobby.</summary>
internal static class LobbyPlaces
{
    /// <summary>In front of the receptionist, where the hub starts.</summary>
    public static VXTeleportPointData Counter => TeleportPoint("Lobby_Counter");

    public static VXTeleportPointData Elevator => TeleportPoint("Lobby_Elevator");
    public static VXTeleportPointData Lounge => TeleportPoint("Lobby_Lounge");
    public static VXTeleportPointData Music => TeleportPoint("Lobby_Music");
    public static VXTeleportPointData Lift => TeleportPoint("Lobby_Lift");

    /// <summary>Inside the gold lift.</summary>
    public static VXTeleportPointData Office => TeleportPoint("Lobby_Office");
}
