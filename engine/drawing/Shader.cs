namespace Engine;

/// <summary>
/// A way of drawing, known by its name. Materials say with which values. Each is a small file: those of the engine in
/// engine/drawing/shaders, those of the game in assets/shaders.
/// </summary>
public sealed class Shader
{
    public const string LIT = "Lit";
    public const string UNLIT = "Unlit";
    internal const string BROKEN = "Broken";

    Shader(string name, ShaderSource source) => (Name, Source) = (name, source);

    public string Name { get; }

    /// <summary>Values for all shaders: what neither a renderer nor its material sets is looked up here.</summary>
    public static PropertyBlock Globals => Run.Get<Registry>().Globals;

    internal ShaderSource Source { get; }

    /// <summary>One that is missing or damaged gets a line in the log, and shows things in plain colours.</summary>
    public static Shader Find(string name) => Run.Get<Registry>().Find(name);

    /// <summary>Switches a keyword for all shaders that know it.</summary>
    public static void SetKeyword(string keyword, bool isOn)
    {
        var registry = Run.Get<Registry>();
        if (isOn ? registry.Keywords.Add(keyword) : registry.Keywords.Remove(keyword))
            registry.KeywordVersion++;
    }

    public static bool HasKeyword(string keyword) => Run.Get<Registry>().Keywords.Contains(keyword);

    /// <summary>Whether the shader knows a value of this name.</summary>
    public bool Has(int id)
    {
        foreach (var input in Source.Inputs)
        {
            if (input.Id == id)
                return true;
        }

        return false;
    }

    public override string ToString() => $"Shader \"{Name}\"";

    internal sealed class Registry
    {
        readonly Dictionary<string, Shader> _shaders = [];

        public PropertyBlock Globals { get; } = new();
        public HashSet<string> Keywords { get; } = [];
        public int KeywordVersion { get; set; }

        public Shader Find(string name)
        {
            if (!_shaders.TryGetValue(name, out var shader))
                _shaders[name] = shader = Load(name);

            return shader;
        }

        static Shader Load(string name)
        {
            try
            {
                if (ShaderSource.Find(name) is { } source)
                    return new Shader(name, source);

                Log.Error($"There is no shader \"{name}\"");
            }
            catch (Exception exception) when (exception is AssetException or FormatException or IndexOutOfRangeException or IOException or UnauthorizedAccessException)
            {
                Log.Error($"The shader \"{name}\" can't be used: {exception.Message}");
            }

            return new Shader(name, ShaderSource.Find(UNLIT)!);
        }
    }
}
