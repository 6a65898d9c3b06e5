/// <summary>A set of keywords, and the draw paths to warm it on.</summary>
internal sealed class ShaderKeywordGroup
{
    internal IReadOnlyList<string> keywords = [];
    internal bool noInstancing,
        instancing;

    /// <summary>
    /// Materials that use these keywords. Blending is compiled in too, so they are what is warmed; if there is none, an opaque one is made.
    /// </summary>
    internal readonly List<Material> materials = [];
}

/// <summary>A shader and the keyword sets that are used with it.</summary>
internal readonly record struct ShaderVariants(Shader shader, List<ShaderKeywordGroup> group);

/// <summary>Sets of global keywords, each of which is combined with the materials' own.</summary>
internal sealed class ShaderKeywordData : DataAsset
{
    internal IReadOnlyList<ShaderKeywordGroup> _keywordGroups = [];

    public IReadOnlyList<ShaderKeywordGroup> KeywordGroups => _keywordGroups;
}

/// <summary>Shader variants for a <see cref="ScriptableShaderWarmer"/>.</summary>
internal sealed class ShaderCollectionData : DataAsset
{
    internal ShaderKeywordData? _keywordData;

    readonly List<ShaderVariants> _variants = [];

    public ShaderKeywordData? KeywordData => _keywordData;

    public IReadOnlyList<ShaderVariants> Variants => _variants;

    public static ShaderKeywordGroup CreateGroupForKeyword(IReadOnlyList<string> keywords, bool instancing) =>
        new()
        {
            keywords = [.. keywords],
            instancing = instancing,
            noInstancing = !instancing,
        };

    /// <summary>Keywords in another order make another group.</summary>
    public void AddVariant(Shader shader, IReadOnlyList<string> keywords, Material material)
    {
        if (!_variants.Exists(variant => variant.shader == shader))
            _variants.Add(new ShaderVariants(shader, []));

        var groups = _variants.Find(variant => variant.shader == shader).group;
        if (groups.Find(group => group.keywords.SequenceEqual(keywords)) is not { } found)
            groups.Add(found = CreateGroupForKeyword(keywords, instancing: true));

        // The renderer instances or streams by the size of the mesh, so any material may be drawn both ways.
        found.instancing = found.noInstancing = true;
        if (!found.materials.Contains(material))
            found.materials.Add(material);
    }

    public void ClearVariants() => _variants.Clear();
}
