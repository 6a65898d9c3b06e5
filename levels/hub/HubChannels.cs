/// <summary>The channels that pass between the hub's floors.</summary>
internal static class HubChannels
{
    /// <summary>The CEO's message has ended, and the Annex may be entered.</summary>
    public static BasicEventData AnnexOpen => Channel("Hub_AnnexOpen");

    /// <summary>The key is in the player's pack, and is still to be handed in.</summary>
    public static BasicEventData KeyWon => Channel("Hub_KeyWon");

    /// <summary>The cube is in the player's pack, and is still to be handed in.</summary>
    public static BasicEventData CubeWon => Channel("Hub_CubeWon");

    /// <summary>Raised by the Annex's gate at the start of each visit, once the key has been handed in.</summary>
    public static BasicEventData KeyHandedIn => Channel("Hub_KeyHandedIn");

    /// <summary>Raised by Dozewell's gate at the start of each visit, once the cube has been handed in.</summary>
    public static BasicEventData CubeHandedIn => Channel("Hub_CubeHandedIn");
}
