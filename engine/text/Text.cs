namespace Engine;

/// <summary>
/// World-space text, centred on its object and readable when looking along its forward. Supports rich text tags:
/// <c>Press the &lt;color=#FF6A2B&gt;&lt;b&gt;bell&lt;/b&gt;&lt;/color&gt;</c>.
/// </summary>
public sealed class Text : Renderer
{
    readonly ShapeBatcher _writer = new("Text");
    int _builtVersion;

    public Text() => Material = ShapeAtlas.Current.Material;

    /// <summary>The underlying text block, with its glyphs, lines and measurements.</summary>
    public TextBlock Block { get; } = new();

    public string Content
    {
        get => Block.Content;
        set => Block.Content = value;
    }

    /// <inheritdoc cref="TextBlock.Size"/>
    public float Size
    {
        get => Block.Size;
        set => Block.Size = value;
    }

    /// <inheritdoc cref="TextBlock.Width"/>
    public float Width
    {
        get => Block.Width;
        set => Block.Width = value;
    }

    public float LineSpacing
    {
        get => Block.LineSpacing;
        set => Block.LineSpacing = value;
    }

    public TextAlign Align
    {
        get => Block.Align;
        set => Block.Align = value;
    }

    /// <inheritdoc cref="TextBlock.TextColor"/>
    public Color TextColor
    {
        get => Block.TextColor;
        set => Block.TextColor = value;
    }

    /// <summary>The text's shading: lit and matt by default. Use <see cref="Shading.FLAT"/> or emission for displays.</summary>
    public Shading Shading
    {
        get => Block.Shading;
        set => Block.Shading = value;
    }

    protected internal override Mesh? CurrentMesh
    {
        get
        {
            if (_builtVersion != Block.Version)
                RebuildMesh();

            return _writer.Mesh.Vertices.Length > 0 ? _writer.Mesh : null;
        }
    }

    void RebuildMesh()
    {
        _builtVersion = Block.Version;
        var size = Block.Extent;
        if (Width > 0)
            size.X = Width;

        var upperLeft = new Vector2(-size.X, size.Y) / 2;
        _writer.Begin();
        Block.Write(_writer, upperLeft + new Vector2((size.X - Block.Extent.X) * Align.Fraction(), 0));
        _writer.End();
    }
}
