/// <summary>Something that is drawn in less detail from afar.</summary>
internal class VXLODObject : Component
{
    internal VXLODLevelDef _highDetail = new([]);

    public VXLODLevelDef HighDetail => _highDetail;

    /// <summary>What is drawn at one level of detail.</summary>
    public readonly record struct VXLODLevelDef(MeshRenderer[] _renderers)
    {
        public MeshRenderer[] Renderers => _renderers;
    }
}
