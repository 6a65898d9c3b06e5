/// <summary>The channels that pass between the parts of the lobby.</summary>
internal static class LobbyChannels
{
    public static BoolEventData AtCounter => Channel<BoolEventData>("Lobby_AtCounter");

    public static BasicEventData BellRung => Channel("Lobby_BellRung");

    /// <summary>Something from the counter is on its way to the floor.</summary>
    public static BasicEventData Incident => Channel("Lobby_Incident");

    public static BasicEventData KeyTalkEnded => Channel("Lobby_KeyTalkEnded");

    public static BasicEventData CubeTalkEnded => Channel("Lobby_CubeTalkEnded");

    /// <summary>The receptionist says that the player has passed the fern.</summary>
    public static BasicEventData FernPassed => Channel("Lobby_FernPassed");
}
