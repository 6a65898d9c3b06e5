/// <summary>Paints pictures with words in them, and paints them anew when the language changes.</summary>
internal sealed class LocalisedPaintings : Component
{
    readonly List<(Texture Texture, Func<Painting> Paint)> _pictures = [];

    /// <summary>The picture's texture, which stays the same one.</summary>
    public Texture Add(Func<Painting> paint)
    {
        using var painting = paint();
        var texture = painting.ToSprite().Texture!;
        _pictures.Add((texture, paint));
        return texture;
    }

    protected override void OnEnable() => Localisation.LanguageChanged += Repaint;

    protected override void OnDisable() => Localisation.LanguageChanged -= Repaint;

    void Repaint()
    {
        foreach (var (texture, paint) in _pictures)
        {
            using var painting = paint();
            painting.CopyTo(texture);
        }
    }
}
