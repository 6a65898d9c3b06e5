/// <summary>
/// Has shader collections compiled behind a fade or a loading screen, one combination per frame: each keyword group with each set
/// of fog and scene keywords, with and without lights, with and without instancing.
/// </summary>
internal sealed class ScriptableShaderWarmer : Component
{
    internal IReadOnlyList<ShaderCollectionData> _shaderCollections = [];

    /// <summary>Must hold at least one group, or nothing is warmed. Fog needs no keywords in the stock shaders.</summary>
    internal ShaderKeywordData _fogKeywordData = new() { _keywordGroups = [new()] };

    internal bool _includeNoLightsPass = true;

    Routine? _loadShadersRoutine;

    public bool ShadersLoaded { get; private set; }

    /// <summary>The fraction of keyword groups that are done, from 0 to 1.</summary>
    public float Progress { get; private set; }

    public static bool NeedsShaderWarming() => VXCore.GetActivePlatform() == VRPlatform.OrvaneMobile;

    /// <summary>Appends the entries that have a shader and aren't in the combined list yet, and returns that list.</summary>
    public static List<ShaderVariants> GetCombinedList(IEnumerable<ShaderVariants> sourceList, List<ShaderVariants> combinedList)
    {
        combinedList.AddRange([.. sourceList.Where(entry => entry.shader is not null).Except(combinedList)]);
        return combinedList;
    }

    /// <summary>Starts the warm-up. Later calls do nothing.</summary>
    public void LoadShaders() => _loadShadersRoutine ??= StartRoutine(Warm());

    static void SetGlobalKeywords(ShaderKeywordGroup group, bool isOn)
    {
        foreach (var keyword in group.keywords)
            Shader.SetKeyword(keyword, isOn);
    }

    static Material CreateMaterial(Shader shader, ShaderKeywordGroup group)
    {
        var material = new Material(shader);
        foreach (var keyword in group.keywords)
            material.SetKeyword(keyword, true);

        return material;
    }

    IEnumerator Warm()
    {
        yield return VXYielders.EndOfFrame;
        var groups = _shaderCollections
            .SelectMany(collection =>
                collection.Variants.SelectMany(variant => variant.group.Select(group => (collection.KeywordData, variant.shader, group)))
            )
            .ToList();
        for (var i = 0; i < groups.Count; i++)
        {
            var (sceneKeywords, shader, group) = groups[i];
            foreach (
                var wait in WarmGroup(group, group.materials.Count > 0 ? group.materials : [CreateMaterial(shader, group)], sceneKeywords)
            )
                yield return wait;

            Progress = (i + 1f) / groups.Count;
        }

        Log.Info("Shaders loaded!");
        (Progress, ShadersLoaded) = (1, true);
    }

    IEnumerable WarmGroup(ShaderKeywordGroup keywords, List<Material> materials, ShaderKeywordData? sceneKeywords)
    {
        var combinations =
            from fog in _fogKeywordData.KeywordGroups
            from scene in sceneKeywords is { KeywordGroups.Count: > 0 } ? sceneKeywords.KeywordGroups : [new()]
            from withLights in (bool[])[true, false]
            from path in (DrawPaths[])[DrawPaths.Streamed, DrawPaths.Instanced]
            where (withLights || _includeNoLightsPass) && (path == DrawPaths.Instanced ? keywords.instancing : keywords.noInstancing)
            select (fog, scene, withLights, path);

        foreach (var (fog, scene, withLights, path) in combinations)
        {
            SetGlobalKeywords(fog, true);
            SetGlobalKeywords(scene, true);
            foreach (var material in materials)
                ShaderWarmup.Add(material, path, withLights);

            SetGlobalKeywords(scene, false);
            SetGlobalKeywords(fog, false);
            yield return VXYielders.EndOfFrame;
        }
    }
}
