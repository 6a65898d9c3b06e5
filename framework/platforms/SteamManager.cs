/// <summary>Placeholder for the service of a store that the game isn't sold in.</summary>
internal sealed class SteamManager : Component
{
    public bool Initialized => false;
}
