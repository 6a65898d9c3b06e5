using System.Collections.Concurrent;
using System.Globalization;
using System.Reflection;
using System.Text;

namespace Engine;

internal enum ShaderInputKind { Float, Vector, Color, Texture, TextureNoMipmaps }

/// <param name="Default">The default as written in the shader file; colours are sRGB.</param>
internal sealed record ShaderInput(string Name, int Id, ShaderInputKind Kind, Vector4 Default)
{
    public bool IsTexture => Kind is ShaderInputKind.Texture or ShaderInputKind.TextureNoMipmaps;

    /// <summary>Offset in floats into an object's uniform rows.</summary>
    public int Offset { get; set; }
}

/// <summary>
/// A parsed shader file: GLSL plus these directives.
/// <c>#property KIND NAME DEFAULT</c> a value that materials and renderers set: float, vector, color, texture or textureNoMipmaps;
/// <c>#include NAME</c> inserts another shader file;
/// <c>#vertex</c>, <c>#fragment</c> what follows belongs to that stage;
/// <c>#keyword NAME</c> compiles a variant with NAME defined when the keyword is enabled;
/// <c>#fades</c> objects with a <c>_Visibility</c> below 1 are drawn as transparent;
/// <c>#smooth</c> the shader antialiases its own edges, so post-process antialiasing skips them.
/// </summary>
internal sealed class ShaderSource
{
    const string RESOURCE_PREFIX = "Engine.Shaders.";

    [ProcessWide("files that come with the program")]
    static readonly ConcurrentDictionary<string, ShaderSource?> _cache = new();

    /// <summary>Uniform rows that every object has: three for its world matrix, one for mesh flags and reflection intensity.</summary>
    public const int COMMON_ROWS = 4;

    ShaderInput[] _inputs = [];
    readonly List<string> _keywords = [];
    readonly HashSet<string> _included = [];
    readonly StringBuilder _vertex = new();
    readonly StringBuilder _fragment = new();

    public ReadOnlySpan<ShaderInput> Inputs => _inputs;
    public IReadOnlyList<ShaderInput> Textures { get; private set; } = [];

    /// <summary>Uniform rows (vec4) per object.</summary>
    public int Rows { get; private set; } = COMMON_ROWS;

    public IReadOnlyList<string> Keywords => _keywords;
    public bool Fades { get; private set; }
    public bool IsAntialiased { get; private set; }
    public string Vertex => _vertex.ToString();
    public string Fragment => _fragment.ToString();

    /// <summary>Looks in the engine's embedded shaders, then in assets/shaders. Null if there is no such file.</summary>
    public static ShaderSource? Find(string name) => _cache.GetOrAdd(name, static name =>
    {
        if (ReadFile(name) is not { } text)
            return null;

        var source = new ShaderSource();
        source.Parse(name, text, stage: null);
        source.AssignOffsets();
        return source;
    });

    void Parse(string name, string text, StringBuilder? stage)
    {
        var number = 0;
        foreach (var line in text.Split('\n'))
        {
            number++;
            var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
            switch (words.FirstOrDefault())
            {
                case "#property":
                    _inputs = [.. _inputs, ParseInput(name, words)];
                    break;
                case "#keyword":
                    _keywords.Add(words[1]);
                    break;
                case "#fades":
                    Fades = true;
                    break;
                case "#smooth":
                    IsAntialiased = true;
                    break;
                case "#vertex":
                    stage = _vertex;
                    break;
                case "#fragment":
                    stage = _fragment;
                    break;
                case "#include":
                    // A file is included at most once per stage.
                    if (_included.Add($"{(stage == _vertex ? "vertex" : stage == _fragment ? "fragment" : "both")} {words[1]}"))
                        Parse(words[1], ReadFile(words[1]) ?? throw new AssetException($"The shader {name} includes {words[1]}, which doesn't exist"), stage);
                    break;
                default:
                    stage?.Append(line).Append('\n');
                    break;
            }
        }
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
            if (input.Kind == ShaderInputKind.Float)
                input.Offset = Rows * 4 + floats++;
        }

        Rows += (floats + 3) / 4;
        Textures = Array.FindAll(_inputs, static input => input.IsTexture);
    }

    static ShaderInput ParseInput(string shader, string[] words)
    {
        if (words.Length < 3 || !Enum.TryParse<ShaderInputKind>(words[1], ignoreCase: true, out var kind))
            throw new AssetException($"The shader {shader} has a property that can't be read: {string.Join(' ', words)}");

        var numbers = words[3..].Select(word => float.Parse(word, CultureInfo.InvariantCulture)).Concat([0, 0, 0, 0]).ToArray();
        return new ShaderInput(words[2], ShaderProperty.Id(words[2]), kind, new Vector4(numbers.AsSpan(0, 4)));
    }

    static string? ReadFile(string name)
    {
        using var embedded = Assembly.GetExecutingAssembly().GetManifestResourceStream($"{RESOURCE_PREFIX}{name}.glsl");
        if (embedded is not null)
            return new StreamReader(embedded).ReadToEnd();

        var path = AssetFiles.PathOf($"shaders/{name}.glsl");
        return File.Exists(path) ? File.ReadAllText(path) : null;
    }
}
