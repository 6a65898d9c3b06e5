using static VXLODObject;

/// <summary>Replaces the mesh renderers of an LOD object's levels by one combined renderer per material.</summary>
internal sealed class LODMeshCombineGroup : Component
{
    /// <summary>The tag of objects whose renderer stays apart, because it moves or has property overrides.</summary>
    public const string NO_COMBINE = "NoCombine";

    /// <summary>Defaults to the LOD object on the same scene object.</summary>
    internal VXLODObject? _lodObject;

    internal bool _combineHigh,
        _combineMid,
        _combineLow;

    public VXLODObject SetLODObject
    {
        set => _lodObject = value;
    }

    // The levels as handed to the LOD object; empty until this component has started.
    public VXLODLevelDef Low { get; private set; } = new();
    public VXLODLevelDef Mid { get; private set; } = new();
    public VXLODLevelDef High { get; private set; } = new();

    protected override void OnStart()
    {
        if ((_lodObject ?? Object.Get<VXLODObject>()) is not { } lod)
            return;

        Low = _combineLow ? GatherMeshesForGroup(lod.LowDetail) : lod.LowDetail;
        Mid = _combineMid ? GatherMeshesForGroup(lod.MidDetail) : lod.MidDetail;
        High = _combineHigh ? GatherMeshesForGroup(lod.HighDetail) : lod.HighDetail;
        lod.OverrideLODLevelDefs(Low, Mid, High);
    }

    VXLODLevelDef GatherMeshesForGroup(VXLODLevelDef entry)
    {
        var gathered = new List<Renderer>();
        var groups = entry
            .Renderers.Where(renderer => renderer is { IsDestroyed: false, Object.ActiveSelf: true })
            .GroupBy(renderer => renderer.Material);
        foreach (var group in groups)
        {
            var combinable = group.OfType<MeshRenderer>().Where(renderer => renderer.Object.Tag != NO_COMBINE).ToList();
            if (combinable.Count > 0)
                gathered.Add(RuntimeCombinedMeshInstance.Combine(Object, combinable));
            else
                Log.Info("No static renderers found in " + Object.Name, this);

            gathered.AddRange(group.Except(combinable));
        }

        return new VXLODLevelDef([.. gathered], entry.SceneObjects);
    }
}
