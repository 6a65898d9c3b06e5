using System.Globalization;

namespace Engine;

/// <summary>
/// Parses rich text into plain text and style runs, for the tags "color", "b" and "size". Any other lower-case tag becomes a
/// <see cref="TextEffect"/>; malformed tags stay in the text.
/// </summary>
internal sealed class Markup
{
    [ProcessWide("names of colours, which never change")]
    static readonly Dictionary<string, Color> _namedColors = new()
    {
        ["white"] = Color.WHITE,
        ["black"] = Color.BLACK,
        ["grey"] = Color.Hex("#808080"),
        ["red"] = Color.Hex("#FF0000"),
        ["green"] = Color.Hex("#008000"),
        ["blue"] = Color.Hex("#0000FF"),
        ["yellow"] = Color.Hex("#FFFF00"),
        ["orange"] = Color.Hex("#FFA500"),
        ["cyan"] = Color.Hex("#00FFFF"),
        ["magenta"] = Color.Hex("#FF00FF"),
        ["purple"] = Color.Hex("#800080"),
    };

    readonly List<char> _plainText = [];
    readonly List<StyleRun> _styles = [];
    readonly List<OpenTag> _openTags = [];

    /// <summary>The text without its tags.</summary>
    public ReadOnlySpan<char> PlainText => System.Runtime.InteropServices.CollectionsMarshal.AsSpan(_plainText);

    /// <summary>The style runs in text order; the first starts at 0.</summary>
    public IReadOnlyList<StyleRun> Styles => _styles;

    /// <summary>The effect tags, ordered by their start.</summary>
    public List<TextEffect> Effects { get; } = [];

    public void Parse(string text)
    {
        _plainText.Clear();
        _styles.Clear();
        _openTags.Clear();
        Effects.Clear();
        _styles.Add(new StyleRun(0, 1, false, null));

        var rest = text.AsSpan();
        while (rest.Length > 0)
        {
            var tagLength = rest[0] == '<' ? ReadTag(rest) : 0;
            if (tagLength == 0 && rest[0] != '\r')
                _plainText.Add(rest[0]);

            rest = rest[Math.Max(1, tagLength)..];
        }

        while (_openTags.Count > 0)
            Close(_openTags.Count - 1);
    }

    /// <summary>Applies the tag that the text begins with. Returns its length, or 0 if it is none.</summary>
    int ReadTag(ReadOnlySpan<char> text)
    {
        var end = text.IndexOf('>');
        if (end < 2)
            return 0;

        var tag = text[1..end];
        var isClosing = tag[0] == '/';
        if (isClosing)
            tag = tag[1..];

        var equalsIndex = tag.IndexOf('=');
        var name = equalsIndex < 0 ? tag : tag[..equalsIndex];
        var value = equalsIndex < 0 ? [] : tag[(equalsIndex + 1)..].Trim('"');
        if (name.IsEmpty || name.ContainsAnyExceptInRange('a', 'z'))
            return 0;

        return (isClosing ? TryClose(name) : TryOpen(name, value)) ? end + 1 : 0;
    }

    bool TryOpen(ReadOnlySpan<char> name, ReadOnlySpan<char> value)
    {
        var current = _styles[^1];
        var effect = -1;
        switch (name)
        {
            case "b":
                SetStyle(current with { IsBold = true });
                break;

            case "size":
                if (!value.EndsWith('%') || !float.TryParse(value[..^1], NumberStyles.Float, CultureInfo.InvariantCulture, out var percent))
                    return false;

                SetStyle(current with { Size = percent / 100 });
                break;

            case "color":
                if (ReadColor(value) is not { } color)
                    return false;

                SetStyle(current with { Color = color });
                break;

            default:
                effect = Effects.Count;
                Effects.Add(new TextEffect(name.ToString(), value.ToString(), _plainText.Count, int.MaxValue));
                break;
        }

        _openTags.Add(new OpenTag(name.ToString(), current, effect));
        return true;
    }

    bool TryClose(ReadOnlySpan<char> name)
    {
        for (var i = _openTags.Count - 1; i >= 0; i--)
        {
            if (!name.SequenceEqual(_openTags[i].Name))
                continue;

            Close(i);
            return true;
        }

        return false;
    }

    void Close(int index)
    {
        var tag = _openTags[index];
        _openTags.RemoveAt(index);
        if (tag.Effect >= 0)
            Effects[tag.Effect] = Effects[tag.Effect] with { End = _plainText.Count };
        else
            SetStyle(StyleWithout(tag));
    }

    // Tags may close out of order, so only the attribute that this tag set is restored.
    StyleRun StyleWithout(OpenTag tag)
    {
        var current = _styles[^1];
        return tag.Name switch
        {
            "b" => current with { IsBold = tag.Before.IsBold },
            "size" => current with { Size = tag.Before.Size },
            _ => current with { Color = tag.Before.Color },
        };
    }

    void SetStyle(StyleRun style)
    {
        style = style with { Start = _plainText.Count };
        if (_styles[^1].Start == style.Start)
            _styles[^1] = style;
        else
            _styles.Add(style);
    }

    static Color? ReadColor(ReadOnlySpan<char> value)
    {
        if (value.StartsWith('#') && value.Length is 7 or 9 && !value[1..].ContainsAnyExcept("0123456789abcdefABCDEF"))
            return Color.Hex(value.ToString());

        return _namedColors.TryGetValue(value.ToString(), out var color) ? color : null;
    }

    /// <param name="Start">Index of the run's first character.</param>
    /// <param name="Size">Multiplier on the font size.</param>
    /// <param name="Color">Null uses the text's default colour.</param>
    public readonly record struct StyleRun(int Start, float Size, bool IsBold, Color? Color);

    readonly record struct OpenTag(string Name, StyleRun Before, int Effect);
}

/// <summary>A custom tag such as &lt;wiggle&gt;. Layout ignores it; code that animates the glyphs reads it.</summary>
/// <param name="End">Index of the first character after the tagged range.</param>
public readonly record struct TextEffect(string Name, string Value, int Start, int End);
