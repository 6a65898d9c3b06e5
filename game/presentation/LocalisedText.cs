/// <summary>Shows a term in the <see cref="Text"/> or <see cref="Label"/> on its object, follows the language, and shrinks to fit its sign.</summary>
internal sealed class LocalisedText : Component
{
    /// <summary>May be empty. Set <see cref="Term"/> to change it.</summary>
    [Term] internal required string _term;

    /// <summary>The width that the text must fit, in its own units. Without it the text wraps, and must fit the height of the English one.</summary>
    internal float _maxWidth = float.PositiveInfinity;

    TextBlock? _block;
    float _fullSize;

    public string Term
    {
        get => _term;
        set
        {
            _term = value;
            Refresh();
        }
    }

    /// <summary>Places lettering in the world. Size and width are in metres.</summary>
    /// <param name="at">The reader looks along its Z axis.</param>
    public static Text Place(Transform at, string term, Color color, float size, float maxWidth)
    {
        var lettering = new SceneObject(term, at);
        var text = lettering.Add(new Text { Size = size, TextColor = color, Shading = Shading.FLAT });
        lettering.Add(new LocalisedText { _term = term, _maxWidth = maxWidth });
        return text;
    }

    /// <summary>Writes the text of a language, and returns its letters' size as a share of the intended one.</summary>
    public float Show(SystemLanguage language)
    {
        var label = Object.Get<Label>();
        if (_block is null)
        {
            _block = label?.Block ?? Object.Get<Text>()!.Block;
            _fullSize = _block.Size;
        }

        _block.Size = _fullSize;
        if (float.IsFinite(_maxWidth))
        {
            _block.Content = Localisation.Translate(_term, language);
            _block.Size *= Math.Min(1, _maxWidth / _block.Extent.X);
            return _block.Size / _fullSize;
        }

        _block.Width = label?.Size.X ?? _block.Width;
        _block.Content = Localisation.Translate(_term, SystemLanguage.English);
        var height = Math.Max(label?.Size.Y ?? 0, _block.Extent.Y);
        _block.Content = Localisation.Translate(_term, language);
        while (_block.Extent.Y > height)
            _block.Size *= 0.97f;

        return _block.Size / _fullSize;
    }

    protected override void OnEnable()
    {
        Localisation.LanguageChanged += Refresh;
        Refresh();
    }

    protected override void OnDisable() => Localisation.LanguageChanged -= Refresh;

    void Refresh() => Show(Localisation.Language);
}
