/// <summary>
/// Gives the text on its object the font of the current language. The term that is called like a font names its replacement.
/// </summary>
internal sealed class FontLocalizer : Component
{
    TextBlock? _block;
    Font? _fontAsset;

    /// <summary>Sets the font whose replacement is looked up.</summary>
    public void SetFont(Font font)
    {
        _fontAsset = font;
        _block?.Font = font;
        UpdateFont();
    }

    public void UpdateFont()
    {
        if (_block is null || _fontAsset is null || !Localisation.HasTerm(_fontAsset.Name))
            return;

        Log.Info($"Localizing font for {_block.Font.Name}", this);
        var name = Localisation.Translate(_fontAsset.Name);
        Log.Info($"Localized font name is {name}", this);
        if (name == "")
            Log.Warning($"Localized font for {Object.Name} is null or empty.", this);
        else if ((Localisation.FindAsset<Font>(name) ?? Font.Find(name)) is { } font)
            _block.Font = font;
        else
            Log.Warning($"Localized font asset {name} is missing.", this);
    }

    protected override void OnCreate()
    {
        _block = Object.Get<Label>()?.Block ?? Object.Get<Text>()?.Block;
        _fontAsset ??= _block?.Font;
        if (_block is not null)
        {
            Log.Info($"Font asset name is {_fontAsset?.Name}", this);
            return;
        }

        Log.Warning($"{Object.Name} did not find a text mesh to localize font.", this);
        Destroy();
    }

    protected override void OnEnable()
    {
        Hear(Localisation.LanguageChanged, UpdateFont);
        UpdateFont();
    }
}
