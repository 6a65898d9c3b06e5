namespace Engine;

public enum BlendMode
{
    None,
    Alpha,
    Add,
    Multiply,
    Subtract,
}

public enum CullMode
{
    Back,
    Front,
    None,
}

/// <summary>A shader with its values and render state. Shared by renderers; overrides go into <see cref="Renderer.Properties"/>.</summary>
public sealed class Material : DataAsset
{
    public const int OPAQUE_QUEUE = 2000;
    public const int TRANSPARENT_QUEUE = 3000;

    /// <summary>Queues from this one up are sorted back to front; lower ones are sorted for batching.</summary>
    public const int FIRST_SORTED_QUEUE = 2500;

    readonly List<string> _keywords = [];
    Dictionary<string, Material>? _sharedVariants;

    public Material(Shader shader) => Shader = shader;

    public Material(string shader)
        : this(Shader.Find(shader)) { }

    /// <summary>The default material, shared by the opaque parts of all models.</summary>
    public static Material Opaque => Run.Get<Defaults>().Opaque;

    /// <summary>The material shared by the transparent parts of all models.</summary>
    public static Material Transparent => Run.Get<Defaults>().Transparent;

    public Shader Shader
    {
        get;
        set => Change(ref field, value);
    }

    public PropertyBlock Properties { get; } = new();

    /// <summary>The enabled keywords, in the order they were enabled.</summary>
    public IReadOnlyList<string> Keywords => _keywords;

    /// <summary>Render queue: lower numbers are drawn first.</summary>
    public int Queue
    {
        get;
        set => Change(ref field, value);
    } = OPAQUE_QUEUE;

    /// <summary>False for glass, light and smoke, which leave in sight what is behind them.</summary>
    public bool IsOpaque => Queue < FIRST_SORTED_QUEUE;

    public BlendMode BlendMode
    {
        get;
        set => Change(ref field, value);
    }
    public CullMode CullMode
    {
        get;
        set => Change(ref field, value);
    }
    public bool WritesColor
    {
        get;
        set => Change(ref field, value);
    } = true;
    public bool WritesDepth
    {
        get;
        set => Change(ref field, value);
    } = true;
    public bool TestsDepth
    {
        get;
        set => Change(ref field, value);
    } = true;
    public Stencil Stencil
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>Polygon offset towards the camera, against z-fighting. 1 is enough for an overlay on the same mesh.</summary>
    public float DepthBias
    {
        get;
        set => Change(ref field, value);
    }

    public Color Color
    {
        get => Properties.Has(ShaderProperty.COLOR) ? Properties.GetColor(ShaderProperty.COLOR) : Color.WHITE;
        set => Properties.Set(ShaderProperty.COLOR, value);
    }

    /// <summary>Incremented by every change except those to <see cref="Properties"/>.</summary>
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

    /// <summary>A copy with these keywords on: <c>Material.Opaque.With(Surface.COAT)</c>.</summary>
    public Material With(params ReadOnlySpan<string> keywords)
    {
        var copy = Copy(string.Join(' ', [Name, .. keywords]));
        foreach (var keyword in keywords)
            copy.SetKeyword(keyword, true);

        return copy;
    }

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

    /// <summary>As <see cref="With"/>, but every call for the same keyword returns the same material.</summary>
    public Material SharedWith(string keyword)
    {
        if (HasKeyword(keyword))
            return this;

        _sharedVariants ??= [];
        return _sharedVariants.TryGetValue(keyword, out var variant) ? variant : _sharedVariants[keyword] = With(keyword);
    }

    void Change<T>(ref T field, T value)
    {
        field = value;
        Version++;
    }

    sealed class Defaults
    {
        public Material Opaque { get; } = new(Shader.LIT) { Name = "Solid" };

        public Material Transparent { get; } =
            new(Shader.LIT)
            {
                Name = "Clear",
                Queue = TRANSPARENT_QUEUE,
                BlendMode = BlendMode.Alpha,
                CullMode = CullMode.None,
                WritesDepth = false,
            };
    }
}

public enum StencilTest
{
    Always,
    Equal,
    NotEqual,
    Less,
    Greater,
}

/// <summary>A material's stencil test and stencil write.</summary>
/// <param name="Test">Compares the buffer's value (left) with <paramref name="Reference"/> (right).</param>
/// <param name="Writes">Writes the reference value to every pixel drawn.</param>
public readonly record struct Stencil(byte Reference, StencilTest Test = StencilTest.Always, bool Writes = false, byte Mask = 255);
