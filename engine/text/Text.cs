namespace Engine;

/// <summary>
/// World-space text, readable when looking along the object's forward. Supports rich text tags:
/// <c>Press the &lt;color=#FF6A2B&gt;&lt;b&gt;bell&lt;/b&gt;&lt;/color&gt;</c>.
/// </summary>
public sealed class Text : Renderer
{
    readonly ShapeBatcher _writer = new("Text");
    Vector2 _pivot = new(0.5f, 0.5f);
    int _builtVersion;

    public Text() => Material = ShapeAtlas.Current.Material;

    /// <summary>The underlying text block, with its glyphs, lines and measurements.</summary>
    public TextBlock Block { get; } = new();

    public string Content { get => Block.Content; set => Block.Content = value; }

    public Font Font { get => Block.Font; set => Block.Font = value; }

    /// <inheritdoc cref="TextBlock.Size"/>
    public float Size { get => Block.Size; set => Block.Size = value; }

    /// <inheritdoc cref="TextBlock.Width"/>
    public float Width { get => Block.Width; set => Block.Width = value; }

    public float LineSpacing { get => Block.LineSpacing; set => Block.LineSpacing = value; }

    public TextAlign Align { get => Block.Align; set => Block.Align = value; }

    /// <inheritdoc cref="TextBlock.TextColor"/>
    public Color TextColor { get => Block.TextColor; set => Block.TextColor = value; }

    /// <summary>The text's shading: lit and matt by default. Use <see cref="Shading.FLAT"/> or emission for displays.</summary>
    public Shading Shading { get => Block.Shading; set => Block.Shading = value; }

    /// <summary>The point of the text at the object's origin: (0, 0) is its lower left corner, (1, 1) its upper right.</summary>
    public Vector2 Pivot
    {
        get => _pivot;
        set
        {
            _pivot = value;
            _builtVersion = 0;
        }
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

        var upperLeft = new Vector2(-_pivot.X * size.X, (1 - _pivot.Y) * size.Y);
        _writer.Begin();
        Block.Write(_writer, upperLeft + new Vector2((size.X - Block.Extent.X) * Align.Fraction(), 0));
        _writer.End();
    }
}
