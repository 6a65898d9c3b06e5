/// <summary>An object with levels of detail.</summary>
internal class VXLODObject : Component
{
    internal VXLODLevelDef _highDetail = new([]);

    public VXLODLevelDef HighDetail => _highDetail;

    /// <summary>The renderers of one level of detail.</summary>
    public readonly record struct VXLODLevelDef(MeshRenderer[] _renderers)
    {
        public MeshRenderer[] Renderers => _renderers;
    }
}
