/// <summary>A box in which items must not come to rest: behind a counter, inside a machine. The transform is its bottom centre.</summary>
internal sealed class VXInvalidSettleVolume : Component
{
    internal Vector3 _size = Vector3.One;

    /// <summary>Defaults to the region of the nearest teleport point.</summary>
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
