namespace Engine;

/// <summary>
/// A shader, found by name; materials supply its values. The engine's shader files are in engine/drawing/shaders,
/// the game's in assets/shaders.
/// </summary>
public sealed class Shader
{
    public const string LIT = "Lit";
    public const string UNLIT = "Unlit";
    internal const string BROKEN = "Broken";

    Shader(string name, ShaderSource source) => (Name, Source) = (name, source);

    public string Name { get; }

    /// <summary>Global shader values, used where neither the renderer nor its material sets one.</summary>
    public static PropertyBlock Globals => Run.Get<Registry>().Globals;

    internal ShaderSource Source { get; }

    /// <summary>A missing or malformed shader is logged and replaced by the unlit one.</summary>
    public static Shader Find(string name) => Run.Get<Registry>().Find(name);

    /// <summary>Sets a keyword globally, for all shaders that declare it.</summary>
    public static void SetKeyword(string keyword, bool isOn)
    {
        var registry = Run.Get<Registry>();
        if (isOn ? registry.Keywords.Add(keyword) : registry.Keywords.Remove(keyword))
            registry.KeywordVersion++;
    }

    public static bool HasKeyword(string keyword) => Run.Get<Registry>().Keywords.Contains(keyword);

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
            catch (Exception exception)
                when (exception
                        is AssetException
                            or FormatException
                            or IndexOutOfRangeException
                            or IOException
                            or UnauthorizedAccessException
                )
            {
                Log.Error($"The shader \"{name}\" can't be used: {exception.Message}");
            }

            return new Shader(name, ShaderSource.Find(UNLIT)!);
        }
    }
}
