namespace Engine;

/// <summary>
/// Laid-out text, shared by world-space and canvas text. Layout and mesh are rebuilt only after a change. Single glyphs can be
/// hidden or posed, for typewriter and wiggle effects.
/// </summary>
public sealed class TextBlock
{
    readonly TextLayout _layout = new();
    string _content = "";
    Font? _font;
    float _size = 0.1f, _width, _lineSpacing = 1;
    TextAlign _align = TextAlign.Center;
    Color _textColor = Color.Hex("#2A2F4F");
    Shading _shading;
    int _visibleCharacters = int.MaxValue;
    GlyphPose[] _poses = [];
    bool _isLaidOut, _isPosed;

    internal TextBlock() { }

    public string Content
    {
        get => _content;
        set
        {
            if (_content == value)
                return;

            _content = value ?? "";
            _isPosed = false;
            InvalidateLayout();
        }
    }

    public Font Font
    {
        get => _font ??= Font.Default;
        set => InvalidateLayout(ref _font, value);
    }

    /// <summary>Font size, from descender to ascender. Capitals take about two thirds of it.</summary>
    public float Size { get => _size; set => InvalidateLayout(ref _size, value); }

    /// <summary>The width at which lines wrap; 0 breaks only at newlines.</summary>
    public float Width { get => _width; set => InvalidateLayout(ref _width, value); }

    public float LineSpacing { get => _lineSpacing; set => InvalidateLayout(ref _lineSpacing, value); }

    public TextAlign Align { get => _align; set => InvalidateLayout(ref _align, value); }

    /// <summary>The colour of all text outside colour tags.</summary>
    public Color TextColor { get => _textColor; set => Change(ref _textColor, value); }

    public Shading Shading { get => _shading; set => Change(ref _shading, value); }

    /// <summary>Only this many characters are drawn, counted from the first. The layout is unaffected.</summary>
    public int VisibleCharacters { get => _visibleCharacters; set => Change(ref _visibleCharacters, value); }

    /// <summary>Number of characters, not counting tags.</summary>
    public int Length => EnsureLayout().Length;

    /// <summary>The content without its tags.</summary>
    public ReadOnlySpan<char> PlainText => EnsureLayout().PlainText;

    public int LineCount => EnsureLayout().LineCount;

    /// <summary>All glyphs in text order, including spaces and newlines.</summary>
    public ReadOnlySpan<Glyph> Glyphs => EnsureLayout().Glyphs;

    /// <summary>Width and height of the laid-out text.</summary>
    public Vector2 Extent => EnsureLayout().Size;

    /// <summary>Custom tags such as &lt;wiggle&gt;.</summary>
    public IReadOnlyList<TextEffect> Effects => EnsureLayout().Effects;

    /// <summary>One writable pose per character. Changes show from the next frame on, and are reset when the content changes.</summary>
    public Span<GlyphPose> Poses
    {
        get
        {
            var length = EnsureLayout().Length;
            if (!_isPosed)
            {
                if (_poses.Length < length)
                    _poses = new GlyphPose[length];

                Array.Fill(_poses, GlyphPose.IDENTITY);
                _isPosed = true;
            }

            Version++;
            return _poses.AsSpan(0, length);
        }
    }

    /// <summary>Incremented by every visible change.</summary>
    internal int Version { get; private set; } = 1;

    /// <summary>The text's preferred size within these limits.</summary>
    public Vector2 Measure(float maxWidth, float maxHeight = float.PositiveInfinity)
    {
        var width = Width;
        Width = maxWidth;
        var preferred = Extent;
        Width = width;
        return Vector2.Min(preferred, new Vector2(maxWidth, maxHeight));
    }

    /// <summary>The preferred size with lines of about equal length: the narrowest that needs no extra line.</summary>
    public Vector2 MeasureBalanced(float maxWidth)
    {
        var width = Width;
        Width = maxWidth;
        var lines = LineCount;
        var (tooNarrow, enough) = (0f, maxWidth);
        for (var i = 0; i < 7; i++)
        {
            Width = (tooNarrow + enough) / 2;
            (tooNarrow, enough) = LineCount > lines ? (Width, enough) : (tooNarrow, Width);
        }

        Width = enough;
        var preferred = Extent;
        Width = width;
        return preferred;
    }

    /// <param name="upperLeft">The block's upper left corner, in the writer's plane.</param>
    internal void Write(ShapeBatcher writer, Vector2 upperLeft, float alpha = 1)
    {
        var writerMatrix = writer.ToMesh;
        Color? lastColor = null;
        foreach (ref readonly var glyph in EnsureLayout().Glyphs)
        {
            if (glyph.Index >= _visibleCharacters || glyph.Typeface.GetGlyph(glyph.GlyphId) is not { IsEmpty: false } shape)
                continue;

            var pose = _isPosed ? _poses[glyph.Index] : GlyphPose.IDENTITY;
            var color = glyph.Color ?? _textColor;
            color = color.WithAlpha(color.A * alpha * pose.Alpha);
            if (color != lastColor)
                writer.SetStyle(color, _shading);

            lastColor = color;
            var origin = upperLeft + glyph.Position;
            var scale = glyph.Size / shape.Scale;
            var (low, high) = (origin + shape.MinPixel * scale, origin + shape.MaxPixel * scale);
            writer.ToMesh = _isPosed ? pose.ToMatrix((low + high) / 2) * writerMatrix : writerMatrix;
            writer.SetSource(shape, shape.MinPixel, shape.MaxPixel, low, high);
            writer.AddQuad(low, high);
        }

        writer.ToMesh = writerMatrix;
    }

    TextLayout EnsureLayout()
    {
        if (!_isLaidOut)
        {
            _isLaidOut = true;
            _layout.Build(_content, Font, _size, _width, _lineSpacing, _align);
        }

        return _layout;
    }

    void InvalidateLayout<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;

        field = value;
        InvalidateLayout();
    }

    void InvalidateLayout()
    {
        _isLaidOut = false;
        Version++;
    }

    void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;

        field = value;
        Version++;
    }
}

/// <summary>A glyph's offset, rotation, scale and opacity relative to its laid-out position.</summary>
/// <param name="Rotation">Degrees, counter-clockwise.</param>
public readonly record struct GlyphPose(Vector2 Offset, float Rotation = 0, float Scale = 1, float Alpha = 1)
{
    public static readonly GlyphPose IDENTITY = new(Vector2.Zero);

    internal Matrix4x4 ToMatrix(Vector2 centre) =>
        Matrix4x4.CreateScale(Scale, new Vector3(centre, 0)) * Matrix4x4.CreateRotationZ(float.DegreesToRadians(Rotation), new Vector3(centre, 0))
        * Matrix4x4.CreateTranslation(new Vector3(Offset, 0));
}
