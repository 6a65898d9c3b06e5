/// <summary>A debug button that makes all teleport points available.</summary>
internal sealed class DebugUnlockAllTeleportPoints : DebugButtonBase
{
    protected override void OnButtonPushed() => VXTeleportManager.UnlockAllTeleportPoints_EDITOR();
}
