/// <summary>The teleport points of the space station.</summary>
internal static class StationPlaces
{
    /// <summary>
    /// Each read calls TeleportPoint again instead of keeping a result, so nothing is looked up
    /// until a caller asks. The string is the key: a property can be renamed freely, its string
    /// cannot.
    /// </summary>
    public static VXTeleportPointData Entry => TeleportPoint("SpaceStation_Entry");
    public static VXTeleportPointData Mirrors => TeleportPoint("SpaceStation_Mirrors");
    public static VXTeleportPointData Lab => TeleportPoint("SpaceStation_Lab");
    public static VXTeleportPointData Keypad => TeleportPoint("SpaceStation_Keypad");
    public static VXTeleportPointData Reactor => TeleportPoint("SpaceStation_Reactor");
    public static VXTeleportPointData Control => TeleportPoint("SpaceStation_Control");
    public static VXTeleportPointData Tractor => TeleportPoint("SpaceStation_Tractor");
}
