using Vorlix.Locomotion;

/// <summary>A box, standing on its place, in which nothing may be left lying: behind a counter, inside a machine.</summary>
internal sealed class VXInvalidSettleVolume : Component
{
    internal Vector3 _size = Vector3.One;

    /// <summary>That of the nearest teleport point, if not set.</summary>
    internal VXTeleportRegionData? _region;

    Bounds _bounds;

    public Bounds GetBounds() => _bounds;

    protected override void OnCreate() => _bounds = Bounds.FromCentre(Transform.Position + new Vector3(0, _size.Y / 2, 0), _size);

    protected override void OnStart() => StartRoutine(JoinRegion());

    IEnumerator JoinRegion()
    {
        yield return null;
        _region ??= VXTeleportManager.GetNearestActiveTeleportPointToPosition(Transform.Position)?.Region?.Data;
        VXTeleportManager.GetRegion(_region)?.AddInvalidSettleVolume(this);
    }
}
