using static VXLODObject;

/// <summary>
/// Levels of detail for a whole scene of live things that have no coarser models: below High, the renderers under this object are left
/// out where they would appear tiny, and larger ones are drawn coarser. It switches no renderer or object, so game logic keeps its own
/// switches, and a thing that comes close to the player is there again. Culling hides all but items, which may have been carried off.
/// </summary>
internal sealed class ApparentSizeLOD : VXLODObjectBase
{
    /// <summary>The least size over distance of a renderer that is drawn. 0.002 is about a pixel in a window 720 high.</summary>
    internal float _medium = 0.02f,
        _low = 0.035f;

    readonly List<Renderer> _renderers = [];

    public override void ToggleLODLevel(LODLevel level, bool forceUpdate = false)
    {
        if (level == Level && !forceUpdate)
            return;

        Level = level;
        Apply();
    }

    public override void ToggleCullingStatus(LODCullingStatus status)
    {
        CullingStatus = status;
        Apply();
    }

    void Apply()
    {
        // Renderers may have come and gone since the last change.
        foreach (var renderer in _renderers)
            renderer.MinApparentSize = 0;

        _renderers.Clear();
        Object.CollectInChildren(_renderers, includeInactive: true);
        var isHidden = !IsVisible || Level == LODLevel.Hidden;
        var size = Level switch
        {
            LODLevel.High => 0,
            LODLevel.Medium => _medium,
            _ => _low,
        };
        foreach (var renderer in _renderers)
            renderer.MinApparentSize = isHidden && renderer.Object.GetInParents<Item>() is null ? float.PositiveInfinity : size;
    }
}
