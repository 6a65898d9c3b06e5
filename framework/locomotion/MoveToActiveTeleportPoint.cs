using Vorlix.Locomotion;

/// <summary>Goes with the player from point to point, while nobody sees it.</summary>
internal sealed class MoveToActiveTeleportPoint : Component
{
    protected override void OnEnable() => VXTeleportManager.OnTeleportFadedToBlack.AddCallback(Follow);

    protected override void OnDisable() => VXTeleportManager.OnTeleportFadedToBlack.RemoveCallback(Follow);

    void Follow(VXTeleportPoint? start, VXTeleportPoint end)
    {
        Transform.Position = end.Transform.Position;
        Transform.MarkTeleport();
    }
}
