namespace Engine;

/// <summary>
/// Words in their lines, whoever shows them. Nothing is set or written again until something changes. Single letters can be
/// held back or moved: that is what typing and wiggling texts are made of.
/// </summary>
public sealed class TextBlock
{
    readonly TextLayout _layout = new();
    string _words = "";
    Font? _font;
    float _size = 0.1f, _width, _lineSpacing = 1;
    TextAlign _align = TextAlign.Center;
    Color _ink = Color.Hex("#2A2F4F");
    Look _look;
    int _shownCharacters = int.MaxValue;
    LetterPose[] _poses = [];
    bool _isSet, _isPosed;

    internal TextBlock() { }

    public string Words
    {
        get => _words;
        set
        {
            if (_words == value)
                return;

            _words = value ?? "";
            _isPosed = false;
            Reset();
        }
    }

    public Font Font
    {
        get => _font ??= Font.Standard;
        set => Reset(ref _font, value);
    }

    /// <summary>Height of the letters from the lowest tip to the highest; capitals take two thirds of it.</summary>
    public float Size { get => _size; set => Reset(ref _size, value); }

    /// <summary>Lines break at this; 0 for only where the words say so.</summary>
    public float Width { get => _width; set => Reset(ref _width, value); }

    public float LineSpacing { get => _lineSpacing; set => Reset(ref _lineSpacing, value); }

    public TextAlign Align { get => _align; set => Reset(ref _align, value); }

    /// <summary>The colour of all letters that no tag colours.</summary>
    public Color Ink { get => _ink; set => Change(ref _ink, value); }

    public Look Look { get => _look; set => Change(ref _look, value); }

    /// <summary>How many characters show, counted from the first; the lines stay as they are.</summary>
    public int ShownCharacters { get => _shownCharacters; set => Change(ref _shownCharacters, value); }

    /// <summary>Characters without tags.</summary>
    public int Length => Set().Length;

    public int LineCount => Set().LineCount;

    /// <summary>All letters in the order of the words, blanks and ends of lines too.</summary>
    public ReadOnlySpan<Letter> Letters => Set().Letters;

    /// <summary>Around all lines.</summary>
    public Vector2 Extent => Set().Size;

    /// <summary>Tags that mean something to others, such as &lt;wiggle&gt;.</summary>
    public IReadOnlyList<TextEffect> Effects => Set().Effects;

    /// <summary>One for every character, to be moved as you like; they count from the next picture on and go with the words.</summary>
    public Span<LetterPose> Poses
    {
        get
        {
            var length = Set().Length;
            if (!_isPosed)
            {
                if (_poses.Length < length)
                    _poses = new LetterPose[length];

                Array.Fill(_poses, LetterPose.STILL);
                _isPosed = true;
            }

            Version++;
            return _poses.AsSpan(0, length);
        }
    }

    /// <summary>Grows with every change that shows.</summary>
    internal int Version { get; private set; } = 1;

    /// <summary>The room that the words would like within these limits.</summary>
    public Vector2 Measure(float maxWidth, float maxHeight = float.PositiveInfinity)
    {
        var width = Width;
        Width = maxWidth;
        var wanted = Extent;
        Width = width;
        return Vector2.Min(wanted, new Vector2(maxWidth, maxHeight));
    }

    /// <summary>The same, with all lines about equally long: as narrow as their number allows.</summary>
    public Vector2 MeasureEven(float maxWidth)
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
        var wanted = Extent;
        Width = width;
        return wanted;
    }

    /// <param name="upperLeft">Of the block, in the writer's plane.</param>
    internal void Write(ShapeWriter writer, Vector2 upperLeft, float alpha = 1)
    {
        var place = writer.Place;
        Color? used = null;
        foreach (ref readonly var letter in Set().Letters)
        {
            if (letter.Index >= _shownCharacters || letter.Face.Draw(letter.Glyph) is not { IsEmpty: false } shape)
                continue;

            var pose = _isPosed ? _poses[letter.Index] : LetterPose.STILL;
            var color = letter.Color ?? _ink;
            color = color.WithAlpha(color.A * alpha * pose.Alpha);
            if (color != used)
                writer.Use(color, _look);

            used = color;
            var foot = upperLeft + letter.Position;
            var scale = letter.Size / shape.Scale;
            var (low, high) = (foot + shape.LowPixel * scale, foot + shape.HighPixel * scale);
            writer.Place = _isPosed ? pose.About((low + high) / 2) * place : place;
            writer.Show(shape, shape.LowPixel, shape.HighPixel, low, high);
            writer.Box(low, high);
        }

        writer.Place = place;
    }

    TextLayout Set()
    {
        if (!_isSet)
        {
            _isSet = true;
            _layout.Set(_words, Font, _size, _width, _lineSpacing, _align);
        }

        return _layout;
    }

    void Reset<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;

        field = value;
        Reset();
    }

    void Reset()
    {
        _isSet = false;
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

/// <summary>How one letter stands apart from its place in the line.</summary>
/// <param name="Turn">Degrees, to the left.</param>
public readonly record struct LetterPose(Vector2 Shift, float Turn = 0, float Scale = 1, float Alpha = 1)
{
    public static readonly LetterPose STILL = new(Vector2.Zero);

    internal Matrix4x4 About(Vector2 centre) =>
        Matrix4x4.CreateScale(Scale, new Vector3(centre, 0)) * Matrix4x4.CreateRotationZ(float.DegreesToRadians(Turn), new Vector3(centre, 0))
        * Matrix4x4.CreateTranslation(new Vector3(Shift, 0));
}
