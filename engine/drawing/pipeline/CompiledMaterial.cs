namespace Engine;

/// <summary>A material resolved into uniform rows and a render state. Cached until the material or the shader globals change.</summary>
internal sealed class CompiledMaterial(Material material)
{
    const int STENCIL_WRITER_QUEUE = 1000;

    static readonly int STENCIL_REF = ShaderProperty.Id("_StencilRef"),
        STENCIL_READ_MASK = ShaderProperty.Id("_StencilReadMask");

    readonly Shader.Registry _shaders = Run.Get<Shader.Registry>();
    (int Material, int Keywords, int Values, int Globals) _versions = (-1, -1, -1, -1);
    float[] _rows = [];
    ShaderInput? _visibility;

    public Material Material { get; } = material;
    public RenderState State { get; private set; }

    /// <summary>The id of <see cref="State"/> in <see cref="RenderStateRegistry"/>.</summary>
    public int StateId { get; private set; }

    /// <summary>The material's render queue, unless a feature of its shader needs another.</summary>
    public int Queue { get; private set; }

    /// <summary>The shader's variant for the keywords that are on.</summary>
    public ShaderSource Source { get; private set; } = null!;

    public void Refresh(RenderStateRegistry states)
    {
        var versions = (Material.Version, _shaders.KeywordVersion, Material.Properties.Version, _shaders.Globals.Version);
        if (versions == _versions)
            return;

        if ((Material.Version, _shaders.KeywordVersion) != (_versions.Material, _versions.Keywords))
        {
            Source = Material.Shader.Source.VariantFor(Material, _shaders.Keywords);
            _visibility = Source.Visibility == VisibilityMode.Custom ? null : Source.FindInput(ShaderProperty.VISIBILITY);
            Array.Resize(ref _rows, Source.Rows * 4);
        }

        _versions = versions;
        foreach (var input in Source.Inputs)
        {
            if (!input.IsTexture)
                Write(_rows, input, Read(input));
        }

        (State, Queue) = ResolveState();
        StateId = states.IdOf(State);
    }

    /// <summary>Writes one object's uniform rows: the material's values, then the renderer's overrides.</summary>
    public void Write(Span<float> rows, PropertyBlock overrides)
    {
        _rows.AsSpan(ShaderSource.COMMON_ROWS * 4).CopyTo(rows[(ShaderSource.COMMON_ROWS * 4)..]);
        if (overrides.IsEmpty)
            return;

        foreach (var input in Source.Inputs)
        {
            if (!input.IsTexture && input.TryRead(overrides, out var value))
                Write(rows, input, value);
        }
    }

    /// <summary>Id of the render state with the renderer's texture overrides applied.</summary>
    public int StateIdFor(PropertyBlock overrides, RenderStateRegistry states) =>
        overrides.HasTextures ? states.IdOf(State with { Textures = FindTextures(overrides, State.Textures) }) : StateId;

    /// <summary>1 if the shader has no visibility, or a use of its own for it.</summary>
    public float GetVisibility(PropertyBlock overrides) => _visibility is null ? 1 : GetFloat(_visibility, overrides);

    /// <summary>The farthest that the shader moves a vertex, in metres.</summary>
    public float GetBoundsPadding(PropertyBlock overrides)
    {
        var padding = 0f;
        foreach (var input in Source.Paddings)
            padding += MathF.Abs(GetFloat(input, overrides));

        return padding;
    }

    float GetFloat(ShaderInput input, PropertyBlock overrides) => input.TryRead(overrides, out var value) ? value.X : _rows[input.Offset];

    Vector4 Read(ShaderInput input)
    {
        if (input.Kind == ShaderInputKind.Keyword)
            return Material.HasKeyword(input.Name) || _shaders.Keywords.Contains(input.Name) ? Vector4.One : Vector4.Zero;

        return input.TryRead(Material.Properties, out var value) || input.TryRead(_shaders.Globals, out value) ? value : input.Default;
    }

    /// <summary>The material's render state and queue, with what the shader's features need laid over them.</summary>
    (RenderState, int Queue) ResolveState()
    {
        var (m, queue) = (Material, Material.Queue);
        var textures = FindTextures(m.Properties, FindTextures(_shaders.Globals, default));
        var state = new RenderState(
            m.Shader,
            Source,
            m.BlendMode,
            m.CullMode,
            m.WritesDepth,
            m.TestsDepth,
            m.WritesColor,
            m.DepthBias,
            m.Stencil,
            IsInFront: false,
            textures
        );
        if (Needs(ShaderState.TwoSided))
            state = state with { CullMode = CullMode.None };

        if (Needs(ShaderState.Blended | ShaderState.Additive))
        {
            state = state with { BlendMode = Needs(ShaderState.Additive) ? BlendMode.Add : BlendMode.Alpha, WritesDepth = false };
            queue = Math.Max(queue, Material.TRANSPARENT_QUEUE);
        }

        if (Needs(ShaderState.ReadsStencil))
            state = state with { Stencil = new Stencil(ReadByte(STENCIL_REF), StencilTest.Equal, Mask: ReadByte(STENCIL_READ_MASK)) };

        if (Needs(ShaderState.WritesStencil))
        {
            state = state with { Stencil = new Stencil(ReadByte(STENCIL_REF), Writes: true), WritesColor = false, WritesDepth = false };
            queue = STENCIL_WRITER_QUEUE;
        }

        return (state, queue);
    }

    bool Needs(ShaderState state) => (Source.State & state) != 0;

    byte ReadByte(int id) => (byte)Read(Source.FindInput(id)!).X;

    static void Write(Span<float> rows, ShaderInput input, Vector4 value)
    {
        if (input.Kind is ShaderInputKind.Float or ShaderInputKind.Keyword)
            rows[input.Offset] = value.X;
        else
            (input.Kind == ShaderInputKind.Color ? Color.FromVector(value).ToLinear() : value).CopyTo(rows[input.Offset..]);
    }

    TextureSet FindTextures(PropertyBlock block, TextureSet textures)
    {
        for (var i = 0; i < Math.Min(Source.Textures.Count, TextureSet.CAPACITY); i++)
        {
            if (block.GetTexture(Source.Textures[i].Ids[0]) is { } texture)
                textures = textures.With(i, texture);
        }

        return textures;
    }
}

/// <summary>Gives each distinct render state an integer id, for cheap sorting and comparing.</summary>
internal sealed class RenderStateRegistry
{
    readonly Dictionary<RenderState, int> _ids = [];
    readonly List<RenderState> _states = [];

    public RenderState this[int id] => _states[id];

    public int IdOf(in RenderState state)
    {
        if (_ids.TryGetValue(state, out var id))
            return id;

        _states.Add(state);
        return _ids[state] = _states.Count - 1;
    }
}
