/// <summary>Paints slides with words on them, and paints them anew when the language changes.</summary>
internal sealed class LocalisedSlides : Component
{
    public const string PAPER = "#FFF4DC";

    const float PIXELS_PER_UNIT = 4;

    readonly List<(Texture Texture, Action<Painting> Motif)> _slides = [];
    SystemLanguage _language;

    /// <summary>Width and height of the paper, in the units of the motifs.</summary>
    public required Vector2 Size { get; init; }

    /// <summary>Returns the slide's texture, which shows the new language after a change.</summary>
    public Texture Add(Action<Painting> motif)
    {
        using var painting = Paint(motif);
        var texture = painting.ToSprite().Texture!;
        _slides.Add((texture, motif));
        _language = Localisation.Language;
        return texture;
    }

    protected override void OnEnable()
    {
        Hear(Localisation.LanguageChanged, Repaint);
        if (_language != Localisation.Language)
            Repaint();
    }

    Painting Paint(Action<Painting> motif)
    {
        var slide = new Painting(motif.Method.Name, Size, PIXELS_PER_UNIT);
        motif(slide.Box(PAPER, Size.X / 2, Size.Y / 2, Size.X, Size.Y, 5));
        return slide;
    }

    void Repaint()
    {
        _language = Localisation.Language;
        foreach (var (texture, motif) in _slides)
        {
            using var painting = Paint(motif);
            painting.CopyTo(texture);
        }
    }
}
