using System.Text;

namespace Engine;

/// <summary>A font family: a regular and a bold typeface.</summary>
public sealed class Font : DataAsset
{
    Font(string name, Typeface? regular, Typeface? bold)
    {
        Name = name;
        Regular = regular ?? Typeface.Fallback;
        Bold = bold ?? Regular;
    }

    /// <summary>The game's font, with round geometric letters.</summary>
    public static Font Default => Run.Get<Registry>().Default;

    internal Typeface? Regular { get; }
    internal Typeface? Bold { get; }

    /// <summary>The font that was loaded under this name, or null.</summary>
    public static Font? Find(string name) => Run.Get<Registry>().Fonts.GetValueOrDefault(name);

    /// <summary>Loads a font from files in "fonts". The same name always gives the same instance.</summary>
    public static Font Load(string name, string regular, string? bold = null)
    {
        var fonts = Run.Get<Registry>().Fonts;
        if (!fonts.TryGetValue(name, out var font))
            fonts[name] = font = new Font(name, Typeface.Load($"fonts/{regular}"), bold is null ? null : Typeface.Load($"fonts/{bold}"));

        return font;
    }

    /// <summary>Whether the game ships a typeface that can show the character in this font.</summary>
    public bool CanShow(Rune character) =>
        Rune.IsControl(character) || Rune.IsWhiteSpace(character) || Regular?.For(character, Typeface.Fallback).HasGlyph(character) == true;

    sealed class Registry
    {
        Font? _default;

        public Dictionary<string, Font> Fonts { get; } = [];

        public Font Default => _default ??= Load("League Spartan", "LeagueSpartan-SemiBold.otf", "LeagueSpartan-Bold.otf");
    }
}
