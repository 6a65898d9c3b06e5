/// <summary>The channels of the gator and his shoe.</summary>
internal static class GatorChannels
{
    /// <summary>Whether the player has an eye on the shoe on the gator's nose.</summary>
    public static BoolEventData PlayerReachingForShoe => Channel<BoolEventData>("Gator_PlayerReachingForShoe");

    /// <summary>The gator takes his shoe and dives.</summary>
    public static BasicEventData ShoeStolen => Channel("Gator_ShoeStolen");

    /// <summary>Whether the boat lies on the gator.</summary>
    public static BoolEventData PinnedByBoat => Channel<BoolEventData>("Gator_PinnedByBoat");

    /// <summary>The gator's tail has struck the stump.</summary>
    public static BasicEventData CreatureFlicked => Channel("Gator_CreatureFlicked");

    public static BasicEventData SplashIn => Channel("Gator_SplashIn");
    public static BasicEventData SplashOut => Channel("Gator_SplashOut");

    /// <summary>The gator wades into mud.</summary>
    public static BasicEventData MudIn => Channel("Gator_MudIn");

    public static BasicEventData MudOut => Channel("Gator_MudOut");
}
