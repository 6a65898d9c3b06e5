using Vorlix.Locomotion;

/// <summary>A button for those who make the game: every place can be gone to.</summary>
internal sealed class DebugUnlockAllTeleportPoints : DebugButtonBase
{
    protected override void OnButtonPushed() => VXTeleportManager.UnlockAllTeleportPoints_EDITOR();
}
