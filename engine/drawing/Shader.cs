namespace Engine;

/// <summary>A way of drawing, known by its name. Materials say with which values.</summary>
public sealed class Shader
{
    public const string LIT = "Lit";
    public const string UNLIT = "Unlit";

    Shader(string name) => Name = name;

    public string Name { get; }

    public static Shader Find(string name) => Run.Get<Known>().Find(name);

    public override string ToString() => $"Shader \"{Name}\"";

    sealed class Known
    {
        readonly Dictionary<string, Shader> _shaders = [];

        public Shader Find(string name)
        {
            if (!_shaders.TryGetValue(name, out var shader))
                _shaders[name] = shader = new Shader(name);

            return shader;
        }
    }
}
