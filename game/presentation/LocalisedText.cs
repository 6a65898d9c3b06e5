/// <summary>Lettering in the world that shows a term, follows the language, and shrinks to fit its sign.</summary>
internal sealed class LocalisedText : Component
{
    [Term] internal required string _term;
    internal required Text _Text;

    /// <summary>The largest font size, and the width that the text must fit, in metres.</summary>
    internal float _size, _maxWidth;

    /// <param name="at">The reader looks along its Z axis.</param>
    public static Text Place(Transform at, string term, Color color, float size, float maxWidth)
    {
        var lettering = new SceneObject(term, at);
        var text = lettering.Add(new Text { TextColor = color, Shading = Shading.FLAT });
        lettering.Add(new LocalisedText { _term = term, _Text = text, _size = size, _maxWidth = maxWidth });
        return text;
    }

    protected override void OnEnable()
    {
        Localisation.LanguageChanged += Refresh;
        Refresh();
    }

    protected override void OnDisable() => Localisation.LanguageChanged -= Refresh;

    void Refresh()
    {
        (_Text.Content, _Text.Size) = (Localisation.Translate(_term), _size);
        _Text.Size *= Math.Min(1, _maxWidth / _Text.Block.Extent.X);
    }
}
