namespace Engine;

public enum Blending { None, Alpha, Add, Multiply }

public enum Culling { Back, Front, None }

/// <summary>A shader with its values. Renderers share it; what one of them wants of its own goes into that renderer's properties.</summary>
public sealed class Material : DataAsset
{
    public const int OPAQUE_QUEUE = 2000;
    public const int CLEAR_QUEUE = 3000;

    public Material(Shader shader) => Shader = shader;

    public Material(string shader) : this(Shader.Find(shader)) { }

    /// <summary>The one that all solid parts of models share.</summary>
    public static Material Solid => Run.Get<Standard>().Solid;

    /// <summary>The one that all see-through parts of models share.</summary>
    public static Material Clear => Run.Get<Standard>().Clear;

    public Shader Shader { get; set; }

    public PropertyBlock Properties { get; } = new();

    /// <summary>Low numbers are drawn first. From 2500 on things are drawn back to front, below that in whatever order is quickest.</summary>
    public int Queue { get; set; } = OPAQUE_QUEUE;

    public Blending Blending { get; set; }
    public Culling Culling { get; set; }
    public bool WritesDepth { get; set; } = true;
    public bool TestsDepth { get; set; } = true;
    public Stencil Stencil { get; set; }

    public Color Color
    {
        get => Properties.Has(ShaderProperty.COLOR) ? Properties.GetColor(ShaderProperty.COLOR) : Color.WHITE;
        set => Properties.Set(ShaderProperty.COLOR, value);
    }

    public Material Copy(string? name = null)
    {
        var copy = new Material(Shader)
        {
            Name = name ?? Name,
            Queue = Queue,
            Blending = Blending,
            Culling = Culling,
            WritesDepth = WritesDepth,
            TestsDepth = TestsDepth,
            Stencil = Stencil,
        };
        copy.Properties.CopyFrom(Properties);
        return copy;
    }

    sealed class Standard
    {
        public Material Solid { get; } = new(Shader.LIT) { Name = "Solid" };
        public Material Clear { get; } = new(Shader.LIT) { Name = "Clear", Queue = CLEAR_QUEUE, Blending = Blending.Alpha, WritesDepth = false };
    }
}

public enum StencilTest { Always, Equal, NotEqual, Less, Greater }

/// <summary>Marks pixels with a number, or draws only where a number stands.</summary>
/// <param name="Test">How the number in the picture has to stand to <paramref name="Number"/>.</param>
/// <param name="Writes">Puts the number where something is drawn.</param>
public readonly record struct Stencil(byte Number, StencilTest Test = StencilTest.Always, bool Writes = false, byte Mask = 255);
