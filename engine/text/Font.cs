using System.Text;

namespace Engine;

/// <summary>The letters that a text is set in: one typeface, and a bolder one for what stands out.</summary>
public sealed class Font : DataAsset
{
    Font(string name, Face? regular, Face? bold)
    {
        Name = name;
        // Words in other letters are better than none.
        Regular = regular ?? Face.Substitute((Rune)'a');
        Bold = bold ?? Regular;
    }

    /// <summary>The game's own: round geometric letters.</summary>
    public static Font Standard => Run.Get<Known>().Standard;

    internal Face? Regular { get; }
    internal Face? Bold { get; }

    /// <summary>The font that was loaded under this name, or null.</summary>
    public static Font? Find(string name) => Run.Get<Known>().Fonts.GetValueOrDefault(name);

    /// <summary>From files in "fonts"; the same instance whenever asked again under this name.</summary>
    public static Font Load(string name, string regular, string? bold = null)
    {
        var fonts = Run.Get<Known>().Fonts;
        if (!fonts.TryGetValue(name, out var font))
            fonts[name] = font = new Font(name, Face.Load($"fonts/{regular}"), bold is null ? null : Face.Load($"fonts/{bold}"));

        return font;
    }

    sealed class Known
    {
        Font? _standard;

        public Dictionary<string, Font> Fonts { get; } = [];

        public Font Standard => _standard ??= Load("League Spartan", "LeagueSpartan-SemiBold.otf", "LeagueSpartan-Bold.otf");
    }
}
