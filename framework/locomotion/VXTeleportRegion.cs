/*
 * Holds the points and no-settle volumes of one region and answers whether a position lies clear
 * of those volumes. A region adds itself to VXTeleportManager on registering and removes itself on
 * destruction, and each time then runs a callback shared by all regions. The entered and exit
 * callbacks are only exposed here; this class doesn't run them.
 */
namespace Vorlix.Locomotion;

/// <summary>A group of teleport points, such as a floor or a room, with callbacks for the player entering and leaving.</summary>
internal sealed class VXTeleportRegion : Component
{
    readonly List<VXTeleportPoint> _teleportPoints = [];
    readonly List<VXInvalidSettleVolume> _invalidSettleVolumes = [];

    internal required VXTeleportRegionData _Data;

    static State RunState => Run.Get<State>();

    public static VXCallback<VXTeleportRegion> OnRegionCreated => RunState.Created;

    public static VXCallback<VXTeleportRegion> OnRegionDestroyed => RunState.Destroyed;

    public VXCallback OnRegionEntered { get; } = new();

    public VXCallback OnRegionExit { get; } = new();

    public VXTeleportRegionData Data => _Data;

    public IReadOnlyList<VXTeleportPoint> GetPoints() => _teleportPoints;

    /// <summary>
    /// Doesn't check for duplicates: a point added twice is listed twice, and one removal takes out
    /// one entry.
    /// </summary>
    public void AddTeleportPoint(VXTeleportPoint point) => _teleportPoints.Add(point);

    public void RemoveTeleportPoint(VXTeleportPoint point) => _teleportPoints.Remove(point);

    public void AddInvalidSettleVolume(VXInvalidSettleVolume volume)
    {
        if (!_invalidSettleVolumes.Contains(volume))
            _invalidSettleVolumes.Add(volume);
    }

    /// <summary>Whether an item may come to rest at this position.</summary>
    public bool IsValidSettleLocation(Vector3 point)
    {
        foreach (var volume in _invalidSettleVolumes)
        {
            // Destroyed volumes stay in the list, so they must be skipped before their bounds are
            // read.
            if (!volume.IsDestroyed && volume.GetBounds().Contains(point))
                return false;
        }

        return true;
    }

    protected override void OnRegister()
    {
        VXTeleportManager.AddRegion(this);
        OnRegionCreated.Run(this);
    }

    protected override void OnDestroy()
    {
        VXTeleportManager.RemoveRegion(this);
        OnRegionDestroyed.Run(this);
    }

    sealed class State
    {
        public VXCallback<VXTeleportRegion> Created { get; } = new();
        public VXCallback<VXTeleportRegion> Destroyed { get; } = new();
    }
}
