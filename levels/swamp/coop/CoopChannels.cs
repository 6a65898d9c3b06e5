internal static class CoopChannels
{
    /// <summary>The egg of the night has hatched, thirty years from now.</summary>
    public static BasicEventData Hatched => Channel("Coop_Hatched");

    /// <summary>The sad hen begins to breathe in.</summary>
    public static BasicEventData SighBegun => Channel("Coop_SighBegun");
}
