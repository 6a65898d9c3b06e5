/// <summary>The only teleport point of the options room.</summary>
internal static class OptionsPlaces
{
    public static VXTeleportPointData Drum => TeleportPoint("Options_Drum");
}
