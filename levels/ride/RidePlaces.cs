/// <summary>The only teleport point of the ride.</summary>
internal static class RidePlaces
{
    public static VXTeleportPointData Seat => TeleportPoint("Ride_Seat");
}
