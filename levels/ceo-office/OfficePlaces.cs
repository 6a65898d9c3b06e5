/// <summary>The teleport points of the CEO's office.</summary>
internal static class OfficePlaces
{
    public static VXTeleportPointData Carpet => TeleportPoint("CEOOffice_Carpet");
    public static VXTeleportPointData Desk => TeleportPoint("CEOOffice_Desk");
    public static VXTeleportPointData Console => TeleportPoint("CEOOffice_Console");
    public static VXTeleportPointData Table => TeleportPoint("CEOOffice_Table");
    /// <summary>
    /// Hat, Ice and Scratch share one branch in OfficeGoals.Branches, which names both this point
    /// and Sideboard; each of the other five points belongs to a branch of its own.
    /// </summary>
    public static VXTeleportPointData Ice => TeleportPoint("CEOOffice_Ice");
    public static VXTeleportPointData Popcorn => TeleportPoint("CEOOffice_Popcorn");
    public static VXTeleportPointData Sideboard => TeleportPoint("CEOOffice_Sideboard");
}
