namespace Engine;

public enum BlendMode { None, Alpha, Add, Multiply, Subtract }

public enum CullMode { Back, Front, None }

/// <summary>A shader with its values. Renderers share it; what one of them wants of its own goes into that renderer's properties.</summary>
public sealed class Material : DataAsset
{
    public const int OPAQUE_QUEUE = 2000;
    public const int TRANSPARENT_QUEUE = 3000;

    /// <summary>From here on things are drawn back to front, before it in whatever order is quickest.</summary>
    public const int FIRST_SORTED_QUEUE = 2500;

    readonly List<string> _keywords = [];

    public Material(Shader shader) => Shader = shader;

    public Material(string shader) : this(Shader.Find(shader)) { }

    /// <summary>The one that all solid parts of models share.</summary>
    public static Material Opaque => Run.Get<Defaults>().Opaque;

    /// <summary>The one that all see-through parts of models share.</summary>
    public static Material Transparent => Run.Get<Defaults>().Transparent;

    public Shader Shader { get; set => Change(ref field, value); }

    public PropertyBlock Properties { get; } = new();

    /// <summary>In the order they were switched on.</summary>
    public IReadOnlyList<string> Keywords => _keywords;

    /// <summary>Low numbers are drawn first.</summary>
    public int Queue { get; set => Change(ref field, value); } = OPAQUE_QUEUE;

    public BlendMode BlendMode { get; set => Change(ref field, value); }
    public CullMode CullMode { get; set => Change(ref field, value); }
    public bool WritesColor { get; set => Change(ref field, value); } = true;
    public bool WritesDepth { get; set => Change(ref field, value); } = true;
    public bool TestsDepth { get; set => Change(ref field, value); } = true;
    public Stencil Stencil { get; set => Change(ref field, value); }

    /// <summary>Wins over what lies at the very same place: 1 is enough for a second skin around a thing.</summary>
    public float DepthBias { get; set => Change(ref field, value); }

    public Color Color
    {
        get => Properties.Has(ShaderProperty.COLOR) ? Properties.GetColor(ShaderProperty.COLOR) : Color.WHITE;
        set => Properties.Set(ShaderProperty.COLOR, value);
    }

    /// <summary>Grows with every change but those of the properties.</summary>
    internal int Version { get; private set; }

    internal CompiledMaterial Compiled => field ??= new CompiledMaterial(this);

    public void SetKeyword(string keyword, bool isOn)
    {
        if (isOn == _keywords.Contains(keyword))
            return;

        if (isOn)
            _keywords.Add(keyword);
        else
            _keywords.Remove(keyword);

        Version++;
    }

    public bool HasKeyword(string keyword) => _keywords.Contains(keyword);

    public Material Copy(string? name = null)
    {
        var copy = new Material(Shader)
        {
            Name = name ?? Name,
            Queue = Queue,
            BlendMode = BlendMode,
            CullMode = CullMode,
            WritesColor = WritesColor,
            WritesDepth = WritesDepth,
            TestsDepth = TestsDepth,
            Stencil = Stencil,
            DepthBias = DepthBias,
        };
        copy.Properties.CopyFrom(Properties);
        copy._keywords.AddRange(_keywords);
        return copy;
    }

    void Change<T>(ref T field, T value)
    {
        field = value;
        Version++;
    }

    sealed class Defaults
    {
        public Material Opaque { get; } = new(Shader.LIT) { Name = "Solid" };

        public Material Transparent { get; } = new(Shader.LIT)
        {
            Name = "Clear",
            Queue = TRANSPARENT_QUEUE,
            BlendMode = BlendMode.Alpha,
            CullMode = CullMode.None,
            WritesDepth = false,
        };
    }
}

public enum StencilTest { Always, Equal, NotEqual, Less, Greater }

/// <summary>Marks pixels with a number, or draws only where a number stands.</summary>
/// <param name="Test">How the number in the picture has to stand to <paramref name="Reference"/>.</param>
/// <param name="Writes">Puts the number where something is drawn.</param>
public readonly record struct Stencil(byte Reference, StencilTest Test = StencilTest.Always, bool Writes = false, byte Mask = 255);
