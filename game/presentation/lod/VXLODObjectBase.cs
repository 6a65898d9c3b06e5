using static VXLODObject;

/// <summary>
/// Something with levels of detail. A controller on the same object picks the level, and a <see cref="VXLODCullingGroup"/> may hide it
/// whole. The two are independent: a culled object remembers its level. Nothing is switched until one of them asks.
/// </summary>
internal abstract class VXLODObjectBase : Component
{
    public LODLevel Level { get; protected set; } = LODLevel.High;

    public LODCullingStatus CullingStatus { get; protected set; } = LODCullingStatus.Visible;

    protected bool IsVisible => CullingStatus == LODCullingStatus.Visible;

    /// <summary>Applies the current level again.</summary>
    public virtual void ForceRefresh() => ToggleLODLevel(Level, forceUpdate: true);

    /// <param name="forceUpdate">Applies the level even if it is the current one.</param>
    public abstract void ToggleLODLevel(LODLevel level, bool forceUpdate = false);

    public abstract void ToggleCullingStatus(LODCullingStatus status);
}
