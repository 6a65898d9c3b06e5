/// <summary>The teleport points of the roof.</summary>
internal static class RoofPlaces
{
    public static VXTeleportPointData Stairs => TeleportPoint("Roof_Stairs");

    /// <summary>One of the stops between the arrival and the stairs.</summary>
    /// <param name="number">From 1 on.</param>
    public static VXTeleportPointData Stop(int number) => TeleportPoint($"Roof_{number}");
}
