using static VXLODObject;

/// <summary>Picks the level of the LOD object on the same scene object.</summary>
internal abstract class VXLODControllerBase : Component, IContentCheck
{
    protected VXLODObjectBase? LODObject { get; private set; }

    public virtual void SetLevel(LODLevel level, bool forceUpdate = false) =>
        LODObject?.ToggleLODLevel(VXLODManager.GetAdjustedLevel(level), forceUpdate);

    public virtual IEnumerable<string> FindContentProblems() =>
        Object.Get<VXLODObjectBase>() is null ? ["There is no LOD object beside the controller."] : [];

    protected override void OnCreate() => LODObject = Object.Get<VXLODObjectBase>();
}

/// <summary>Keeps an object at one level, as for scenery that is always far away.</summary>
internal sealed class VXLODStaticController : VXLODControllerBase
{
    internal LODLevel _level = LODLevel.High;

    protected override void OnStart() => StartRoutine(SetLevelWhenReady());

    IEnumerator SetLevelWhenReady()
    {
        do yield return null;
        while (LODObject.Live() is VXLODObject { Initialized: false });

        SetLevel(_level, forceUpdate: true);
    }
}
