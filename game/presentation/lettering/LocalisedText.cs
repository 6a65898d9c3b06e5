/// <summary>
/// Shows a term in the <see cref="Text"/> or <see cref="Label"/> on its object, follows the language, and shrinks to fit its sign.
/// </summary>
internal sealed class LocalisedText : Component
{
    /// <summary>May be empty. Set <see cref="Term"/> to change it.</summary>
    [Term]
    internal required string _term;

    /// <summary>The width that the text must fit, in its own units. Leave it for a label, which wraps instead.</summary>
    internal float _maxWidth = float.PositiveInfinity;

    TextBlock? _block;
    float _fullSize;

    /// <summary>The room of the sign: that of the highest English text it has shown.</summary>
    float _height;
    int _lines;

    public string Term
    {
        get => _term;
        set
        {
            // The sign was made for its first text, whose room counts even if it has never been seen.
            if (_block is null)
                Refresh();

            _term = value;
            Refresh();
        }
    }

    /// <summary>Places lettering in the world. Size and width are in metres.</summary>
    /// <param name="at">The reader looks along its Z axis.</param>
    public static Text Place(Transform at, string term, Color color, float size, float maxWidth)
    {
        var lettering = new SceneObject(term, at);
        var text = lettering.Add(
            new Text
            {
                Size = size,
                TextColor = color,
                Shading = Shading.FLAT,
            }
        );
        lettering.Add(new LocalisedText { _term = term, _maxWidth = maxWidth });
        lettering.Add(new KeepClear());
        return text;
    }

    /// <summary>Writes the text of a language. If it has more lines than the sign has in English, it keeps to the height of those.</summary>
    /// <returns>The size of its letters, as a share of the intended one.</returns>
    public float Show(SystemLanguage language)
    {
        var label = Object.Get<Label>();
        if (_block is null)
        {
            _block = label?.Block ?? Object.Get<Text>()!.Block;
            _fullSize = _block.Size;
        }

        _block.Width = label?.Size.X ?? _block.Width;
        Write(SystemLanguage.English);
        _lines = Math.Max(_lines, _block.LineCount);
        _height = Math.Max(_height, Math.Max(label?.Size.Y ?? 0, _block.Extent.Y));
        Write(language);
        while (_block.LineCount > _lines && _block.Extent.Y > _height)
            _block.Size *= 0.97f;

        return _block.Size / _fullSize;

        void Write(SystemLanguage of)
        {
            (_block.Content, _block.Size) = (Localisation.Translate(_term, of), _fullSize);
            if (float.IsFinite(_maxWidth))
                _block.Size *= Math.Min(1, _maxWidth / _block.Extent.X);
        }
    }

    protected override void OnEnable()
    {
        Hear(Localisation.LanguageChanged, Refresh);
        Refresh();
    }

    void Refresh() => Show(Localisation.Language);
}
