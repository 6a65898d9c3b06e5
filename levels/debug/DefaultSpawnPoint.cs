/// <summary>Starts the player at this teleport point, unless another has already been chosen.</summary>
internal sealed class DefaultSpawnPoint : Component
{
    protected override void OnStart()
    {
        if (VXTeleportManager.GetCurrentPoint() is null)
            VXTeleportManager.TeleportToPoint(Object.Get<VXTeleportPoint>(), instantly: true);
    }
}
