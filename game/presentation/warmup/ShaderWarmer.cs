/// <summary>
/// A developers' tool that compiles a list of shaders, one step a frame, when the key L is pressed. The log names each, so that a shader
/// with an error or a slow driver shows. The game itself uses <see cref="ScriptableShaderWarmer"/>.
/// </summary>
internal sealed class ShaderWarmer : Component
{
    /// <summary>Each shader is compiled with the blending and the keywords of each of these.</summary>
    internal required IReadOnlyList<Material> _sourceMaterials;

    /// <summary>The second list is compiled under every set of cabin keywords, the first under the first set only.</summary>
    internal IReadOnlyList<Shader> _shaders = [],
        _elevatorShaders = [];

    /// <summary>Sets of global keywords. Neither list may be empty.</summary>
    internal IReadOnlyList<KeywordGroups> _elevatorKeywords = [new()],
        _fogKeywords = [new()];

    /// <summary>Otherwise only the first set of fog keywords counts.</summary>
    internal bool _loadFogVariants;

    /// <summary>Gives the instanced variants a frame of their own.</summary>
    internal bool _spreadOutInstancing = true;

    Routine? _loadShadersRoutine;

    public bool ShadersLoaded { get; private set; }

    /// <summary>The fraction of shaders that are done, from 0 to 1.</summary>
    public float Progress { get; private set; }

    /// <summary>Starts the warm-up. Later calls do nothing.</summary>
    public void LoadShaders()
    {
        if (!ShadersLoaded)
            _loadShadersRoutine ??= StartRoutine(Warm());
    }

    protected override void OnCreate()
    {
        if (_shaders.Count > 0)
            return;

        Log.Info("No shaders to prewarm!");
        (Progress, ShadersLoaded) = (1, true);
    }

    protected override void OnTick()
    {
        if (MouseAndKeyboard.WasPressed(DesktopAction.WarmShaders))
            LoadShaders();
    }

    IEnumerator Warm()
    {
        var completed = 0f;
        var fogGroups = _loadFogVariants ? _fogKeywords : _fogKeywords.Take(1);
        foreach (var shader in _shaders.Concat(_elevatorShaders))
        {
            var cabinGroups = completed < _shaders.Count ? _elevatorKeywords.Take(1) : _elevatorKeywords;
            var combinations = cabinGroups.SelectMany(_ => fogGroups, static (cabin, fog) => cabin.keywords.Concat(fog.keywords).ToArray());
            foreach (var keywords in combinations)
            {
                Apply(shader, keywords, _spreadOutInstancing ? DrawPaths.Streamed : DrawPaths.Streamed | DrawPaths.Instanced);
                yield return VXYielders.EndOfFrame;
                if (!_spreadOutInstancing)
                    continue;

                Apply(shader, keywords, DrawPaths.Instanced);
                yield return VXYielders.EndOfFrame;
            }

            Progress = ++completed / (_shaders.Count + _elevatorShaders.Count);
        }

        Log.Info("Shaders loaded!");
        (Progress, ShadersLoaded) = (1, true);
    }

    void Apply(Shader shader, string[] keywords, DrawPaths paths)
    {
        // Those that are on already belong to the scene.
        var added = Array.FindAll(keywords, static keyword => !Shader.HasKeyword(keyword));
        Array.ForEach(added, static keyword => Shader.SetKeyword(keyword, true));
        foreach (var source in _sourceMaterials)
        {
            Log.Info($"Applying shader: {shader}", this);
            var material = source.Copy();
            material.Shader = shader;
            ShaderWarmup.Add(material, paths, withLights: false);
            ShaderWarmup.Add(material, paths, withLights: true);
        }

        Array.ForEach(added, static keyword => Shader.SetKeyword(keyword, false));
    }

    internal sealed class KeywordGroups(params string[] keywords)
    {
        internal readonly string[] keywords = keywords;
    }
}
