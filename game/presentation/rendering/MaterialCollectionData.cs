/// <summary>Materials that are used under the same global keywords, as input for a <see cref="ScriptableShaderCollectionBaker"/>.</summary>
internal sealed class MaterialCollectionData : DataAsset
{
    internal ShaderKeywordData? _keywordData;
    internal IReadOnlyList<Material> _materials = [];

    public ShaderKeywordData? KeywordData => _keywordData;

    public IReadOnlyList<Material> Materials => _materials;
}
