using Vorlix.Locomotion;

/// <summary>The player begins at this point, unless somebody has sent him to another.</summary>
internal sealed class DefaultSpawnPoint : Component
{
    protected override void OnStart()
    {
        if (VXTeleportManager.GetCurrentPoint() is null)
            VXTeleportManager.TeleportToPoint(Object.Get<VXTeleportPoint>(), instantly: true);
    }
}
