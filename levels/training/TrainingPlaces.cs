/// <summary>The teleport points of the classroom, and of the snack bar behind it.</summary>
internal static class TrainingPlaces
{
    /// <summary>
    /// Each of these properties looks its point up by name again whenever it is read, and nothing
    /// is stored. The names are plain strings, so the compiler won't notice a misspelt one.
    /// </summary>
    public static VXTeleportPointData Entrance => TeleportPoint("Training_Entrance");
    public static VXTeleportPointData Bench => TeleportPoint("Training_Bench");
    public static VXTeleportPointData Phone => TeleportPoint("Training_Phone");
    public static VXTeleportPointData Desk => TeleportPoint("Training_Desk");
    public static VXTeleportPointData Shelves => TeleportPoint("Training_Shelves");
    /// <summary>
    /// Standing here, once a hand has been raised, ends the last task of the class.
    /// </summary>
    public static VXTeleportPointData Snacks => TeleportPoint("Training_Snacks");
    public static VXTeleportPointData Till => TeleportPoint("Training_Till");
    public static VXTeleportPointData Slushie => TeleportPoint("Training_Slushie");
    public static VXTeleportPointData WayOut => TeleportPoint("Training_WayOut");
}
