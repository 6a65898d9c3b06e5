/// <summary>Merges the shaders and keywords of material collections into one shader collection.</summary>
internal sealed class ScriptableShaderCollectionBaker
{
    internal required IReadOnlyList<MaterialCollectionData> _materialCollections;
    /// <summary>
    /// Empty until BakeCollection runs. Baking again adds to the same collection.
    /// </summary>
    internal ShaderCollectionData _resultCollection = new();

    public ShaderCollectionData ResultCollection => _resultCollection;

    /// <summary>Bakes the materials into a new collection.</summary>
    public static ShaderCollectionData Bake(IEnumerable<Material> materials)
    {
        // A single collection without keyword data, so all the materials fall into one group,
        // whose key is null.
        var baker = new ScriptableShaderCollectionBaker
        {
            _materialCollections = [new MaterialCollectionData { _materials = [.. materials] }],
        };
        baker.BakeCollection();
        return baker.ResultCollection;
    }

    public void BakeCollection()
    {
        // Distinct works within one keyword group. A material listed under two different keyword
        // data comes through twice, and AddVariant then doesn't add it again.
        var materials = _materialCollections
            .GroupBy(collection => collection.KeywordData)
            .SelectMany(group => group.SelectMany(collection => collection.Materials).Distinct());
        foreach (var material in materials)
        {
            Log.Info(string.Join(' ', [material.Shader.Name + ":", .. material.Keywords]));
            // Two materials with the same shader and the same keywords in the same order give one
            // variant with one group that holds both materials.
            _resultCollection.AddVariant(material.Shader, material.Keywords, material);
        }

        Log.Info("Shader Variant Baking is complete!");
    }
}
