namespace Engine;

public enum Blending { None, Alpha, Add, Multiply, Subtract }

public enum Culling { Back, Front, None }

/// <summary>A shader with its values. Renderers share it; what one of them wants of its own goes into that renderer's properties.</summary>
public sealed class Material : DataAsset
{
    public const int OPAQUE_QUEUE = 2000;
    public const int CLEAR_QUEUE = 3000;

    /// <summary>From here on things are drawn back to front, before it in whatever order is quickest.</summary>
    public const int FIRST_SORTED_QUEUE = 2500;

    readonly List<string> _keywords = [];

    public Material(Shader shader) => Shader = shader;

    public Material(string shader) : this(Shader.Find(shader)) { }

    /// <summary>The one that all solid parts of models share.</summary>
    public static Material Solid => Run.Get<Standard>().Solid;

    /// <summary>The one that all see-through parts of models share.</summary>
    public static Material Clear => Run.Get<Standard>().Clear;

    public Shader Shader { get; set => Change(ref field, value); }

    public PropertyBlock Properties { get; } = new();

    /// <summary>In the order they were switched on.</summary>
    public IReadOnlyList<string> Keywords => _keywords;

    /// <summary>Low numbers are drawn first.</summary>
    public int Queue { get; set => Change(ref field, value); } = OPAQUE_QUEUE;

    public Blending Blending { get; set => Change(ref field, value); }
    public Culling Culling { get; set => Change(ref field, value); }
    public bool WritesColor { get; set => Change(ref field, value); } = true;
    public bool WritesDepth { get; set => Change(ref field, value); } = true;
    public bool TestsDepth { get; set => Change(ref field, value); } = true;
    public Stencil Stencil { get; set => Change(ref field, value); }

    /// <summary>Wins over what lies at the very same place: 1 is enough for a second skin around a thing.</summary>
    public float Lift { get; set => Change(ref field, value); }

    public Color Color
    {
        get => Properties.Has(ShaderProperty.COLOR) ? Properties.GetColor(ShaderProperty.COLOR) : Color.WHITE;
        set => Properties.Set(ShaderProperty.COLOR, value);
    }

    /// <summary>Grows with every change but those of the properties.</summary>
    internal int Version { get; private set; }

    internal MaterialUse Use => field ??= new MaterialUse(this);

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
            Blending = Blending,
            Culling = Culling,
            WritesColor = WritesColor,
            WritesDepth = WritesDepth,
            TestsDepth = TestsDepth,
            Stencil = Stencil,
            Lift = Lift,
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

    sealed class Standard
    {
        public Material Solid { get; } = new(Shader.LIT) { Name = "Solid" };

        public Material Clear { get; } = new(Shader.LIT)
        {
            Name = "Clear",
            Queue = CLEAR_QUEUE,
            Blending = Blending.Alpha,
            Culling = Culling.None,
            WritesDepth = false,
        };
    }
}

public enum StencilTest { Always, Equal, NotEqual, Less, Greater }

/// <summary>Marks pixels with a number, or draws only where a number stands.</summary>
/// <param name="Test">How the number in the picture has to stand to <paramref name="Number"/>.</param>
/// <param name="Writes">Puts the number where something is drawn.</param>
public readonly record struct Stencil(byte Number, StencilTest Test = StencilTest.Always, bool Writes = false, byte Mask = 255);
