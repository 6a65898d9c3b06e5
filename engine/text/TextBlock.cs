namespace Engine;

/// <summary>
/// Laid-out text, shared by world-space and canvas text. Layout and mesh are rebuilt only after a change. Single glyphs can be
/// hidden or moved, for typewriter and wiggle effects.
/// </summary>
public sealed class TextBlock
{
    readonly TextLayout _layout = new();
    string _content = "";
    Font? _font;
    float _size = 0.1f,
        _width,
        _lineSpacing = 1;
    TextAlign _align = TextAlign.Center;
    Color _textColor = Color.Hex("#2A2F4F");
    Shading _shading;
    int _visibleCharacters = int.MaxValue;
    Vector2[] _offsets = [];
    bool _isLaidOut,
        _hasOffsets;

    internal TextBlock() { }

    public string Content
    {
        get => _content;
        set
        {
            if (_content == value)
                return;

            _content = value ?? "";
            _hasOffsets = false;
            InvalidateLayout();
        }
    }

    public Font Font
    {
        get => _font ??= Font.Default;
        set => InvalidateLayout(ref _font, value);
    }

    /// <summary>Font size, from descender to ascender. Capitals take about two thirds of it.</summary>
    public float Size
    {
        get => _size;
        set => InvalidateLayout(ref _size, value);
    }

    /// <summary>The width at which lines wrap; 0 breaks only at newlines.</summary>
    public float Width
    {
        get => _width;
        set => InvalidateLayout(ref _width, value);
    }

    public float LineSpacing
    {
        get => _lineSpacing;
        set => InvalidateLayout(ref _lineSpacing, value);
    }

    public TextAlign Align
    {
        get => _align;
        set => InvalidateLayout(ref _align, value);
    }

    /// <summary>The colour of all text outside colour tags.</summary>
    public Color TextColor
    {
        get => _textColor;
        set => Change(ref _textColor, value);
    }

    public Shading Shading
    {
        get => _shading;
        set => Change(ref _shading, value);
    }

    /// <summary>Only this many characters are drawn, counted from the first. The layout is unaffected.</summary>
    public int VisibleCharacters
    {
        get => _visibleCharacters;
        set => Change(ref _visibleCharacters, value);
    }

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

    /// <summary>
    /// One writable offset per character, from its laid-out position.
    /// Changes show from the next frame on, and are reset when the content changes.
    /// </summary>
    public Span<Vector2> Offsets
    {
        get
        {
            var length = EnsureLayout().Length;
            if (!_hasOffsets)
            {
                if (_offsets.Length < length)
                    _offsets = new Vector2[length];

                Array.Clear(_offsets);
                _hasOffsets = true;
            }

            Version++;
            return _offsets.AsSpan(0, length);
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

    /// <summary>
    /// The preferred size with lines of about equal length: the narrowest that needs no extra line, or somewhat more if all
    /// lines end with a phrase then.
    /// </summary>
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
        var widest = Math.Min(enough * 1.3f, maxWidth);
        while (Width < widest && !EnsureLayout().BreaksBetweenPhrases)
            Width = Math.Min(Width * 1.04f, widest);

        if (!EnsureLayout().BreaksBetweenPhrases)
            Width = enough;

        var preferred = Extent;
        Width = width;
        return preferred;
    }

    /// <param name="upperLeft">The block's upper left corner, in the writer's plane.</param>
    internal void Write(ShapeBatcher writer, Vector2 upperLeft, float alpha = 1)
    {
        Color? lastColor = null;
        foreach (ref readonly var glyph in EnsureLayout().Glyphs)
        {
            if (glyph.Index >= _visibleCharacters || glyph.Typeface.GetGlyph(glyph.GlyphId) is not { IsEmpty: false } shape)
                continue;

            var color = glyph.Color ?? _textColor;
            color = color.WithAlpha(color.A * alpha);
            if (color != lastColor)
                writer.SetStyle(color, _shading);

            lastColor = color;
            var origin = upperLeft + glyph.Position + (_hasOffsets ? _offsets[glyph.Index] : Vector2.Zero);
            var scale = glyph.Size / shape.Scale;
            var (low, high) = (origin + shape.MinPixel * scale, origin + shape.MaxPixel * scale);
            writer.SetSource(shape, shape.MinPixel, shape.MaxPixel, low, high);
            writer.AddQuad(low, high);
        }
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
