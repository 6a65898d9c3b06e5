/// <summary>The place of another store's service. The game isn't sold there.</summary>
internal sealed class SteamManager : Component
{
    public bool Initialized => false;
}
