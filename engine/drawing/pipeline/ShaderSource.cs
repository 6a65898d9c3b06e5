using System.Collections.Concurrent;
using System.Globalization;
using System.Reflection;
using System.Text;

namespace Engine;

/// <summary><see cref="Keyword"/> is a float that is 1 while the keyword of that name is on: a switch that needs no variant.</summary>
internal enum ShaderInputKind
{
    Float,
    Vector,
    Color,
    Texture,
    TextureNoMipmaps,
    Keyword,
}

/// <summary>What a <c>_Visibility</c> below 1 does to an object.</summary>
internal enum VisibilityMode
{
    /// <summary>At 0 the object is not drawn.</summary>
    Hides,

    /// <summary>As <see cref="Hides"/>, and below 1 an opaque object is drawn as transparent.</summary>
    Fades,

    /// <summary>The object is drawn as usual: the value is the shader's business.</summary>
    Custom,
}

/// <summary>Render state that a shader needs, whatever its material says.</summary>
[Flags]
internal enum ShaderState
{
    None = 0,
    TwoSided = 1,
    Blended = 2,
    Additive = 4,
    ReadsStencil = 8,
    WritesStencil = 16,
}

/// <param name="Ids">The property's id, then those of its aliases.</param>
/// <param name="Default">The default as written in the shader file; colours are sRGB.</param>
internal sealed record ShaderInput(string Name, int[] Ids, ShaderInputKind Kind, Vector4 Default)
{
    public bool IsTexture => Kind is ShaderInputKind.Texture or ShaderInputKind.TextureNoMipmaps;

    /// <summary>Offset in floats into an object's uniform rows.</summary>
    public int Offset { get; set; }

    public bool TryRead(PropertyBlock block, out Vector4 value)
    {
        foreach (var id in Ids)
        {
            if (block.TryGet(id, out value))
                return true;
        }

        value = default;
        return false;
    }
}

/// <summary>
/// A shader file, parsed for one set of keywords: GLSL plus these directives.
/// <c>#property KIND NAME|ALIAS DEFAULT</c> a value that materials and renderers set, see <see cref="ShaderInputKind"/>. The kind
/// decides the colour space: a color is written in sRGB by everybody, and converted to linear on its way to the shader;
/// <c>#include NAME</c> inserts another shader file;
/// <c>#vertex</c>, <c>#fragment</c> what follows belongs to that stage;
/// <c>#keyword NAME IMPLIED</c> declares a keyword, which may turn on another. <c>#ifdef</c> on a keyword also applies to directives;
/// <c>#feature NAME FILE</c> declares a keyword and includes the file while it is on;
/// <c>#visibility MODE SYMBOL</c> see <see cref="VisibilityMode"/>; the last one holds, and only its symbol is defined;
/// <c>#state STATE</c> see <see cref="ShaderState"/>;
/// <c>#moves PROPERTY</c> vertices leave their places, by that many metres at most;
/// <c>#antialiased</c> the shader antialiases its own edges, so post-process antialiasing skips them.
/// </summary>
internal sealed class ShaderSource
{
    const string RESOURCE_PREFIX = "Engine.Shaders.";

    [ProcessWide("files that come with the program")]
    static readonly ConcurrentDictionary<(string Name, long Keywords), ShaderSource?> _cache = new();

    /// <summary>Uniform rows that every object has: three for its world matrix, one for mesh flags and reflection intensity.</summary>
    public const int COMMON_ROWS = 4;

    readonly string _name;
    readonly long _enabledKeywords;
    readonly List<string> _keywords = [];
    readonly Dictionary<string, string> _impliedKeywords = [];
    readonly HashSet<string> _included = [];
    readonly StringBuilder _vertex = new();
    readonly StringBuilder _fragment = new();
    ShaderInput[] _inputs = [];
    ShaderInput[] _paddings = [];
    string? _visibilitySymbol;

    ShaderSource(string name, long enabledKeywords, string text)
    {
        (_name, _enabledKeywords) = (name, enabledKeywords);
        // A feature may ask for a keyword that is declared after it.
        if (enabledKeywords != 0)
            _keywords.AddRange(Find(name)!._keywords);

        Parse(name, text, stage: null);
        AssignOffsets();
        UsesLights = (Vertex + Fragment).Contains("LIGHT_COUNT", StringComparison.Ordinal);
    }

    public ReadOnlySpan<ShaderInput> Inputs => _inputs;
    public IReadOnlyList<ShaderInput> Textures { get; private set; } = [];

    /// <summary>Uniform rows (vec4) per object.</summary>
    public int Rows { get; private set; } = COMMON_ROWS;

    /// <summary>All keywords that the shader declares, on or off.</summary>
    public IReadOnlyList<string> Keywords => _keywords;

    /// <summary>The preprocessor symbols to compile this variant with.</summary>
    public IEnumerable<string> Symbols => _keywords.Where(IsEnabled).Concat(_visibilitySymbol is null ? [] : [_visibilitySymbol]);

    public VisibilityMode Visibility { get; private set; }
    public ShaderState State { get; private set; }
    public bool UsesLights { get; }
    public bool MovesVertices { get; private set; }

    /// <summary>The properties whose sum is the farthest that a vertex moves.</summary>
    public ReadOnlySpan<ShaderInput> Paddings => _paddings;

    public bool IsAntialiased { get; private set; }
    public string Vertex => _vertex.ToString();
    public string Fragment => _fragment.ToString();

    /// <summary>Looks in the engine's embedded shaders, then in assets/shaders. Null if there is no such file.</summary>
    /// <param name="keywords">One bit for each of <see cref="Keywords"/>.</param>
    public static ShaderSource? Find(string name, long keywords = 0) =>
        _cache.GetOrAdd((name, keywords), static key =>
            ReadFile(key.Name) is { } text ? new ShaderSource(key.Name, key.Keywords, text) : null
        );

    /// <summary>The variant for the keywords that the material has, or that are on globally.</summary>
    public ShaderSource VariantFor(Material material, HashSet<string> globalKeywords)
    {
        var enabled = 0L;
        foreach (var keyword in _keywords)
        {
            if (material.HasKeyword(keyword) || globalKeywords.Contains(keyword))
                enabled |= BitOf(keyword) | BitOf(_impliedKeywords.GetValueOrDefault(keyword, keyword));
        }

        return Find(_name, enabled)!;
    }

    public ShaderInput? FindInput(int id)
    {
        foreach (var input in _inputs)
        {
            if (input.Ids.Contains(id))
                return input;
        }

        return null;
    }

    long BitOf(string keyword) => 1L << _keywords.IndexOf(keyword);

    bool IsEnabled(string keyword) => (_enabledKeywords & BitOf(keyword)) != 0;

    void Parse(string name, string text, StringBuilder? stage)
    {
        // The open conditionals: whether each holds, or null for one that is left to the GLSL compiler.
        var conditions = new Stack<bool?>();
        foreach (var line in text.Split('\n'))
        {
            var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
            if (words is [] or ["//", ..] || ResolveCondition(words, conditions) || conditions.Contains(false))
                continue;

            if (words[0] is "#vertex" or "#fragment")
                stage = words[0] == "#vertex" ? _vertex : _fragment;
            else if (!ApplyDirective(name, words, stage))
                stage?.Append(line).Append('\n');
        }
    }

    /// <summary>Keeps track of conditionals. True if the line belongs to one on a keyword.</summary>
    bool ResolveCondition(string[] words, Stack<bool?> conditions)
    {
        switch (words[0])
        {
            case "#ifdef" or "#ifndef" when _keywords.Contains(words[1]):
                conditions.Push(IsEnabled(words[1]) == (words[0] == "#ifdef"));
                return true;
            case "#if" or "#ifdef" or "#ifndef":
                conditions.Push(null);
                return false;
            case "#else" when conditions.TryPop(out var holds):
                conditions.Push(!holds);
                return holds is not null;
            case "#endif" when conditions.TryPop(out var holds):
                return holds is not null;
            default:
                return false;
        }
    }

    /// <summary>False if the line is plain GLSL.</summary>
    bool ApplyDirective(string file, string[] words, StringBuilder? stage)
    {
        switch (words[0])
        {
            case "#property":
                // Features may share a property.
                var input = ParseInput(file, words);
                if (!_inputs.Any(other => other.Name == input.Name))
                    _inputs = [.. _inputs, input];
                break;
            case "#keyword":
                Declare(words[1]);
                if (words.Length > 2)
                    _impliedKeywords[words[1]] = words[2];
                break;
            case "#feature":
                Declare(words[1]);
                if (IsEnabled(words[1]))
                    Include(file, words[2], stage);
                break;
            case "#include":
                Include(file, words[1], stage);
                break;
            case "#visibility":
                (Visibility, _visibilitySymbol) = (ParseName<VisibilityMode>(file, words[1]), words[2]);
                break;
            case "#state":
                State |= ParseName<ShaderState>(file, words[1]);
                break;
            case "#moves":
                MovesVertices = true;
                _paddings = [.. _paddings, .. _inputs.Where(padding => words.Contains(padding.Name))];
                break;
            case "#antialiased":
                IsAntialiased = true;
                break;
            default:
                return false;
        }

        return true;
    }

    void Declare(string keyword)
    {
        if (!_keywords.Contains(keyword))
            _keywords.Add(keyword);
    }

    /// <summary>A file is included at most once per stage.</summary>
    void Include(string from, string file, StringBuilder? stage)
    {
        if (_included.Add($"{(stage == _vertex ? "vertex" : stage == _fragment ? "fragment" : "both")} {file}"))
            Parse(file, ReadFile(file) ?? throw new AssetException($"The shader {from} includes {file}, which doesn't exist"), stage);
    }

    /// <summary>Lays the properties out in an object's uniform rows. Floats are packed four to a row.</summary>
    void AssignOffsets()
    {
        var floats = 0;
        foreach (var input in _inputs)
        {
            if (input.Kind is ShaderInputKind.Color or ShaderInputKind.Vector)
                input.Offset = Rows++ * 4;
        }

        foreach (var input in _inputs)
        {
            if (input.Kind is ShaderInputKind.Float or ShaderInputKind.Keyword)
                input.Offset = Rows * 4 + floats++;
        }

        Rows += (floats + 3) / 4;
        Textures = Array.FindAll(_inputs, static input => input.IsTexture);
    }

    static ShaderInput ParseInput(string shader, string[] words)
    {
        if (words.Length < 3)
            throw new AssetException($"The shader {shader} has a property that can't be read: {string.Join(' ', words)}");

        var names = words[2].Split('|');
        var numbers = words[3..].Select(word => float.Parse(word, CultureInfo.InvariantCulture)).Concat([0, 0, 0, 0]).ToArray();
        return new ShaderInput(
            names[0],
            [.. names.Select(ShaderProperty.Id)],
            ParseName<ShaderInputKind>(shader, words[1]),
            new Vector4(numbers.AsSpan(0, 4))
        );
    }

    static T ParseName<T>(string shader, string word)
        where T : struct, Enum =>
        Enum.TryParse<T>(word, ignoreCase: true, out var value)
            ? value
            : throw new AssetException($"The shader {shader} says \"{word}\", expected one of {string.Join(", ", Enum.GetNames<T>())}");

    static string? ReadFile(string name)
    {
        using var embedded = Assembly.GetExecutingAssembly().GetManifestResourceStream($"{RESOURCE_PREFIX}{name}.glsl");
        if (embedded is not null)
            return new StreamReader(embedded).ReadToEnd();

        var path = AssetFiles.PathOf($"shaders/{name}.glsl");
        return File.Exists(path) ? File.ReadAllText(path) : null;
    }
}
