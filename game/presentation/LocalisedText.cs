/// <summary>Shows a term in the <see cref="Text"/> or <see cref="Label"/> on its object, follows the language, and shrinks to fit its sign.</summary>
internal sealed class LocalisedText : Component
{
    [Term] internal required string _term;

    /// <summary>The width that the text must fit, in its own units. Leave it for a label, which wraps instead.</summary>
    internal float _maxWidth = float.PositiveInfinity;

    TextBlock _block = null!;
    float _fullSize;

    /// <summary>Places lettering in the world. Size and width are in metres.</summary>
    /// <param name="at">The reader looks along its Z axis.</param>
    public static Text Place(Transform at, string term, Color color, float size, float maxWidth)
    {
        var lettering = new SceneObject(term, at);
        var text = lettering.Add(new Text { Size = size, TextColor = color, Shading = Shading.FLAT });
        lettering.Add(new LocalisedText { _term = term, _maxWidth = maxWidth });
        return text;
    }

    protected override void OnCreate()
    {
        _block = Object.Get<Text>()?.Block ?? Object.Get<Label>()!.Block;
        _fullSize = _block.Size;
    }

    protected override void OnEnable()
    {
        Localisation.LanguageChanged += Refresh;
        Refresh();
    }

    protected override void OnDisable() => Localisation.LanguageChanged -= Refresh;

    void Refresh()
    {
        (_block.Content, _block.Size) = (Localisation.Translate(_term), _fullSize);
        if (float.IsFinite(_maxWidth))
            _block.Size *= Math.Min(1, _maxWidth / _block.Extent.X);
    }
}
