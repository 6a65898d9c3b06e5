/// <summary>Marks a piece of a character for the <see cref="SkinnedMeshCombiner"/> above it.</summary>
internal sealed class CombinableSkinnedMesh : Component
{
    /// <summary>The base piece comes first in the merged mesh.</summary>
    internal bool _baseMesh;

    internal required SkinnedRenderer _Renderer;

    /// <summary>Defaults to the renderer's mesh as the only level.</summary>
    internal LODMeshDef? _LODMeshes;

    public bool IsBaseMesh => _baseMesh;

    public SkinnedRenderer Renderer => _Renderer;

    public Mesh? GetLODMesh(VXLODObject.LODLevel level)
    {
        _LODMeshes ??= new LODMeshDef(_Renderer.Mesh);
        return level switch
        {
            VXLODObject.LODLevel.High => _LODMeshes.HighDetail,
            VXLODObject.LODLevel.Medium => _LODMeshes.MediumDetail,
            VXLODObject.LODLevel.Low => _LODMeshes.LowDetail,
            _ => null,
        };
    }

    internal sealed record LODMeshDef(Mesh? HighDetail, Mesh? MediumDetail = null, Mesh? LowDetail = null);
}
