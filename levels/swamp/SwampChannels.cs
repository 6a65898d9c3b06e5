/// <summary>The channels that pass between the swamp's pond, its boat, and whoever lives there.</summary>
internal static class SwampChannels
{
    /// <summary>An item has fallen into the pond at high water.</summary>
    public static ItemEventData ItemHitWater => Channel<ItemEventData>("Swamp_ItemHitWater");

    /// <summary>A worm has fallen on dry land.</summary>
    public static BasicEventData WormAshore => Channel("Swamp_WormAshore");

    /// <summary>Bait or a hand would have the boat come, but nobody is in it.</summary>
    public static BasicEventData EmptyBoatCalled => Channel("Swamp_EmptyBoatCalled");

    /// <summary>The water's level has changed, or has been restored: 0 is high, 1 is low.</summary>
    public static IntEventData Tide => Channel<IntEventData>("Swamp_Tide");

    /// <summary>Whether the player stands on the bottom of the pond.</summary>
    public static BoolEventData PlayerAtBottom => Channel<BoolEventData>("Swamp_PlayerAtBottom");
}
