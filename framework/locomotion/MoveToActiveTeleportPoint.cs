/// <summary>Moves its object to the destination of each teleport while the screen is black.</summary>
internal sealed class MoveToActiveTeleportPoint : Component
{
    protected override void OnEnable() => Hear(VXTeleportManager.OnTeleportFadedToBlack, Follow);

    void Follow(VXTeleportPoint? start, VXTeleportPoint end)
    {
        Transform.Position = end.Transform.Position;
        Transform.MarkTeleport();
    }
}
