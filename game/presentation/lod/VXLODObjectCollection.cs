/// <summary>
/// Takes over the levels of other LOD objects, so that one controller switches them all. Their own controllers are removed.
/// </summary>
internal sealed class VXLODObjectCollection : VXLODObject
{
    internal IReadOnlyList<VXLODObject> _lodObjects = [];

    protected override void OnCreate()
    {
        foreach (var member in _lodObjects)
        {
            member.Object.Get<VXLODControllerBase>()?.Destroy();
            member.Enabled = false;
        }

        OverrideLODLevelDefs(Collect(LODLevel.Low), Collect(LODLevel.Medium), Collect(LODLevel.High), merge: true);
    }

    VXLODLevelDef Collect(LODLevel level)
    {
        var entries = _lodObjects.Select(member => member.GetLODGroup(level)).ToList();
        return new VXLODLevelDef(
            [
                .. entries
                    .SelectMany(entry => entry.Renderers)
                    .Where(renderer => renderer is { IsDestroyed: false, Object.ActiveSelf: true }),
            ],
            [.. entries.SelectMany(entry => entry.SceneObjects).Where(sceneObject => !sceneObject.IsDestroyed)]
        );
    }
}
