/*
 * Turns a material into a block of floats for the shader and a numbered render state, so that
 * drawing need not look up properties again for each object. Refresh must run first, since Source
 * is null until then; it rebuilds everything when a version counter has moved. Write and
 * StateIdFor then lay a renderer's overrides over the cached result without changing it.
 * RenderStateRegistry hands out the numbers, and equal states share one.
 */
namespace Engine;

/// <summary>A material resolved into uniform rows and a render state. Cached until the material or the shader globals change.</summary>
internal sealed class CompiledMaterial(Material material)
{
    readonly Shader.Registry _shaders = Run.Get<Shader.Registry>();
    (int Material, int Values, int Globals, int Keywords) _versions = (-1, -1, -1, -1);
    float[] _rows = [];

    public Material Material { get; } = material;
    public RenderState State { get; private set; }

    /// <summary>The id of <see cref="State"/> in <see cref="RenderStateRegistry"/>.</summary>
    public int StateId { get; private set; }

    public ShaderSource Source { get; private set; } = null!;

    public void Refresh(RenderStateRegistry states)
    {
        // A change that moves none of these four counters goes unnoticed until one of them moves.
        var versions = (Material.Version, Material.Properties.Version, _shaders.Globals.Version, _shaders.KeywordVersion);
        if (versions == _versions)
            return;

        _versions = versions;
        Source = Material.Shader.Source;
        if (_rows.Length != Source.Rows * 4)
            _rows = new float[Source.Rows * 4];

        foreach (var input in Source.Inputs)
        {
            // The material wins over the globals, and the shader's default comes last. The second
            // lookup is skipped when the first succeeds, so it can't overwrite the value.
            if (!input.IsTexture)
                Write(_rows, input, Material.Properties.TryGet(input.Id, out var value) || _shaders.Globals.TryGet(input.Id, out value) ? value : input.Default);
        }

        var keywords = 0;
        for (var i = 0; i < Source.Keywords.Count; i++)
        {
            // Bit i stands for the keyword at index i: with the first and third switched on, the
            // result is 1 | 4 = 5.
            if (Material.HasKeyword(Source.Keywords[i]) || _shaders.Keywords.Contains(Source.Keywords[i]))
                keywords |= 1 << i;
        }

        var m = Material;
        // Globals fill the texture slots first and the material's textures then replace them,
        // which gives the same precedence as for values.
        State = new RenderState(m.Shader, keywords, m.BlendMode, m.CullMode, m.WritesDepth, m.TestsDepth, m.WritesColor, m.DepthBias, m.Stencil, FindTextures(Material.Properties, FindTextures(_shaders.Globals, default)));
        StateId = states.IdOf(State);
    }

    /// <summary>Writes one object's uniform rows: the material's values, then the renderer's overrides.</summary>
    public void Write(Span<float> rows, PropertyBlock overrides)
    {
        // The common rows are left as the caller has them. The span must be at least as long as
        // the cached rows, or the copy throws.
        _rows.AsSpan(ShaderSource.COMMON_ROWS * 4).CopyTo(rows[(ShaderSource.COMMON_ROWS * 4)..]);
        if (overrides.IsEmpty)
            return;

        foreach (var input in Source.Inputs)
        {
            if (!input.IsTexture && overrides.TryGet(input.Id, out var value))
                Write(rows, input, value);
        }
    }

    /// <summary>Id of the render state with the renderer's texture overrides applied.</summary>
    public int StateIdFor(PropertyBlock overrides, RenderStateRegistry states) =>
        overrides.HasTextures ? states.IdOf(State with { Textures = FindTextures(overrides, State.Textures) }) : StateId;

    public float GetVisibility(PropertyBlock overrides)
    {
        if (!Material.Shader.Has(ShaderProperty.VISIBILITY))
            return 1;

        // Unlike in Refresh, neither globals nor the shader's default are asked: if nobody set it,
        // the result is 1.
        return overrides.TryGet(ShaderProperty.VISIBILITY, out var value) || Material.Properties.TryGet(ShaderProperty.VISIBILITY, out value) ? value.X : 1;
    }

    static void Write(Span<float> rows, ShaderInput input, Vector4 value)
    {
        // Offset counts floats, not rows: 9 is the second number of row 2, counted from 0. A Float
        // writes one number and spares its neighbours in the row; other kinds write four.
        if (input.Kind == ShaderInputKind.Float)
            rows[input.Offset] = value.X;
        else
            (input.Kind == ShaderInputKind.Color ? Color.FromVector(value).ToLinear() : value).CopyTo(rows[input.Offset..]);
    }

    TextureSet FindTextures(PropertyBlock block, TextureSet textures)
    {
        for (var i = 0; i < Math.Min(Source.Textures.Count, TextureSet.CAPACITY); i++)
        {
            // A slot for which the block has no texture keeps what was passed in.
            if (block.GetTexture(Source.Textures[i].Id) is { } texture)
                textures = textures.With(i, texture);
        }

        return textures;
    }
}

/// <summary>Gives each distinct render state an integer id, for cheap sorting and comparing.</summary>
internal sealed class RenderStateRegistry
{
    /// <summary>
    /// An id is the state's index in the list. Nothing is ever removed, so ids stay valid as long
    /// as the registry.
    /// </summary>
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
