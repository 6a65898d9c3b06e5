/// <summary>An object with levels of detail.</summary>
internal class VXLODObject : Component
{
    internal VXLODLevelDef _highDetail = new([]);

    public enum LODLevel { High = 1, Medium = 2, Low = 3, Hidden = 4 }

    public VXLODLevelDef HighDetail => _highDetail;

    /// <summary>The renderers of one level of detail.</summary>
    public readonly record struct VXLODLevelDef(MeshRenderer[] _renderers)
    {
        public MeshRenderer[] Renderers => _renderers;
    }
}
