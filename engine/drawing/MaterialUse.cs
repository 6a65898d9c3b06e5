/*
 * Turns a material into what a draw needs: rows of four floats with its values, and a numbered
 * style of shader, keywords, render state and textures. Refresh has to run first, because it fills
 * Source, the rows and the style, and it returns early while four version counters stand still.
 * Write and StyleFor then lay one renderer's property block over that result without changing it.
 * Styles gives equal styles the same number, even when they come from different materials.
 */
namespace Engine;

/// <summary>A material made ready for drawing: its values as rows of numbers, everything else as a style. Kept until something changes.</summary>
internal sealed class MaterialUse(Material material)
{
    readonly Shader.Known _shaders = Run.Get<Shader.Known>();
    (int Material, int Values, int Globals, int Keywords) _versions = (-1, -1, -1, -1);
    float[] _rows = [];

    public Material Material { get; } = material;
    public Style Style { get; private set; }

    /// <summary>The number of the style among those seen so far.</summary>
    public int StyleNumber { get; private set; }

    public ShaderSource Source { get; private set; } = null!;

    public void Refresh(Styles styles)
    {
        // Material.Version starts at 0, so the initial -1 lets the first call through.
        var versions = (Material.Version, Material.Properties.Version, _shaders.Globals.Version, _shaders.KeywordVersion);
        if (versions == _versions)
            return;

        _versions = versions;
        Source = Material.Shader.Source;
        if (_rows.Length != Source.Rows * 4)
            _rows = new float[Source.Rows * 4];

        foreach (var input in Source.Inputs)
        {
            // The material's value wins over a global one; the input's default comes last.
            if (!input.IsTexture)
                Write(_rows, input, Material.Properties.TryGet(input.Id, out var value) || _shaders.Globals.TryGet(input.Id, out value) ? value : input.Default);
        }

        // Bit i stands for Source.Keywords[i]: with the first and third on, 1 | 4 = 5. Keywords
        // that the shader doesn't list are dropped, so they can't split styles.
        var keywords = 0;
        for (var i = 0; i < Source.Keywords.Count; i++)
        {
            if (Material.HasKeyword(Source.Keywords[i]) || _shaders.Keywords.Contains(Source.Keywords[i]))
                keywords |= 1 << i;
        }

        var m = Material;
        Style = new Style(m.Shader, keywords, m.Blending, m.Culling, m.WritesDepth, m.TestsDepth, m.WritesColor, m.Lift, m.Stencil, FindTextures(Material.Properties, FindTextures(_shaders.Globals, default)));
        // The number is kept until a version changes, so pass the same Styles each time.
        StyleNumber = styles.NumberOf(Style);
    }

    /// <summary>The numbers of one object: the material's, with what the renderer wants different.</summary>
    public void Write(Span<float> rows, PropertyBlock own)
    {
        // The common rows at the start of the target are left as they are.
        _rows.AsSpan(ShaderSource.COMMON_ROWS * 4).CopyTo(rows[(ShaderSource.COMMON_ROWS * 4)..]);
        if (own.IsEmpty)
            return;

        foreach (var input in Source.Inputs)
        {
            if (!input.IsTexture && own.TryGet(input.Id, out var value))
                Write(rows, input, value);
        }
    }

    /// <summary>The style with the renderer's own textures in it.</summary>
    public int StyleFor(PropertyBlock own, Styles styles) =>
        own.HasTextures ? styles.NumberOf(Style with { Textures = FindTextures(own, Style.Textures) }) : StyleNumber;

    /// <summary>
    /// Unlike the rows, this ignores global values.
    /// </summary>
    public float Visibility(PropertyBlock own)
    {
        if (!Material.Shader.Has(ShaderProperty.VISIBILITY))
            return 1;

        return own.TryGet(ShaderProperty.VISIBILITY, out var value) || Material.Properties.TryGet(ShaderProperty.VISIBILITY, out value) ? value.X : 1;
    }

    static void Write(Span<float> rows, ShaderInput input, Vector4 value)
    {
        // A float fills one place and leaves its neighbours alone; other kinds fill four.
        if (input.Kind == ShaderValue.Float)
            rows[input.Place] = value.X;
        else
            (input.Kind == ShaderValue.Color ? Color.FromVector(value).ToLinear() : value).CopyTo(rows[input.Place..]);
    }

    TextureSet FindTextures(PropertyBlock block, TextureSet textures)
    {
        // Textures past the set's capacity are ignored, and a slot that the block lacks keeps its
        // earlier texture.
        for (var i = 0; i < Math.Min(Source.Textures.Count, TextureSet.MOST); i++)
        {
            if (block.GetTexture(Source.Textures[i].Id) is { } texture)
                textures = textures.With(i, texture);
        }

        return textures;
    }
}

/// <summary>Numbers for the styles seen so far, so that sorting compares numbers.</summary>
internal sealed class Styles
{
    readonly Dictionary<Style, int> _numbers = [];
    readonly List<Style> _all = [];

    public Style this[int number] => _all[number];

    public int NumberOf(in Style style)
    {
        if (_numbers.TryGetValue(style, out var number))
            return number;

        // The number is the list index, so the third distinct style gets 2. Nothing is removed, so
        // numbers stay valid.
        _all.Add(style);
        return _numbers[style] = _all.Count - 1;
    }
}
