using System.Runtime.InteropServices;
using System.Text;

namespace Engine;

public enum TextAlign
{
    Left,
    Center,
    Right,
}

internal static class TextAlignExtensions
{
    /// <summary>The fraction of a line's spare width that lies to the left of the text.</summary>
    public static float Fraction(this TextAlign align) => (int)align / 2f;
}

/// <summary>
/// Shapes text, breaks it into lines and positions its glyphs. Coordinates are in the text's local space, from its upper left
/// corner, with Y up. Buffers are reused, so a new layout allocates next to nothing.
/// </summary>
internal sealed class TextLayout
{
    const float LINE_HEIGHT = 1.2f;

    const char SOFT_HYPHEN = '\u00AD';

    // From kana, or the radicals before them, to the last Korean syllable.
    const char FIRST_EAST_ASIAN = '\u2E80',
        LAST_EAST_ASIAN = '\uD7A3';

    // Chinese and Japanese lines may break between any two characters, but must not begin or end with some of them.
    const string NEVER_FIRST =
        "、。，．・：；？！‼⁇⁈⁉％℃°ー〜～）］｝」』】〕〉》〟”’々ゝゞヽヾ…‥\u3000ぁぃぅぇぉっゃゅょゎゕゖァィゥェォッャュョヮヵヶ,.:;?!%)]}";
    const string NEVER_LAST = "（［｛「『【〔〈《〝“‘([{";

    // French sets a space before these, and after «.
    const string SPACED_MARKS = ":;!?»";

    // A phrase that has only just begun where its line ends, at less than this part of the width, begins the next line instead.
    const string PHRASE_ENDS = ".,:;!?…。、！？";
    const float SHORT_BEGINNING = 0.33f;

    readonly Markup _markup = new();
    readonly List<Glyph> _glyphs = [];
    readonly List<Line> _lines = [];

    public ReadOnlySpan<Glyph> Glyphs => CollectionsMarshal.AsSpan(_glyphs);
    public int LineCount => _lines.Count;
    public List<TextEffect> Effects => _markup.Effects;

    public ReadOnlySpan<char> PlainText => _markup.PlainText;

    /// <summary>Number of characters, not counting tags.</summary>
    public int Length => _markup.PlainText.Length;

    /// <summary>Whether no line breaks within a phrase, but where the text itself has a newline.</summary>
    public bool BreaksBetweenPhrases
    {
        get
        {
            for (var i = 0; i < _lines.Count - 1; i++)
                if (_glyphs[_lines[i].End].Character != '\n' && !IsPhraseEnd(_lines[i].End))
                    return false;

            return true;
        }
    }

    /// <summary>Width of the longest line, and height of all lines.</summary>
    public Vector2 Size { get; private set; }

    /// <param name="width">The width at which lines wrap; 0 breaks only at newlines.</param>
    public void Build(string text, Font font, float size, float width, float lineSpacing, TextAlign align)
    {
        _markup.Parse(text);
        _glyphs.Clear();
        Shape(font, size);
        BreakLines(width > 0 ? width : float.PositiveInfinity);
        PositionGlyphs(font, size, lineSpacing, align);
    }

    // ---- shaping

    void Shape(Font font, float size)
    {
        if (font.Regular is not { } regular || font.Bold is not { } bold)
            return;

        var plain = _markup.PlainText;
        var isEastAsian = Typeface.Fallback is not null && plain.ContainsAnyInRange(FIRST_EAST_ASIAN, LAST_EAST_ASIAN);
        for (var i = 0; i < _markup.Styles.Count; i++)
        {
            var style = _markup.Styles[i];
            var end = i + 1 < _markup.Styles.Count ? _markup.Styles[i + 1].Start : plain.Length;
            // Among Japanese and Korean letters, the figures and Latin letters of the font's own typeface look small and thin.
            var own = style.IsBold ? bold : regular;
            var (preferred, other) = isEastAsian ? (Typeface.Fallback!, own) : (own, Typeface.Fallback);
            for (var start = style.Start; start < end; )
            {
                var (face, count) = NextRun(plain[start..end], preferred, other);
                Shape(plain, start, count, face, style, size * style.Size);
                start += count;
            }
        }
    }

    /// <summary>The longest run at the start of the text that one typeface covers.</summary>
    static (Typeface Typeface, int Count) NextRun(ReadOnlySpan<char> text, Typeface preferred, Typeface? other)
    {
        Typeface? face = null;
        var count = 0;
        while (count < text.Length)
        {
            Rune.DecodeFromUtf16(text[count..], out var character, out var length);
            var isNeutral = Rune.IsControl(character) || Rune.IsWhiteSpace(character);
            var needed = isNeutral ? face ?? preferred : preferred.For(character, other);
            if (face is not null && needed != face)
                break;

            face = needed;
            count += length;
        }

        return (face ?? preferred, count);
    }

    void Shape(ReadOnlySpan<char> plain, int start, int count, Typeface face, Markup.StyleRun style, float size)
    {
        var buffer = Run.Get<ShapingBuffer>().Buffer;
        buffer.ClearContents();
        buffer.AddUtf16(plain, start, count);
        buffer.GuessSegmentProperties();
        face.Shaper.Shape(buffer);

        var scale = size / Typeface.UNITS_PER_EM;
        var infos = buffer.GetGlyphInfoSpan();
        var positions = buffer.GetGlyphPositionSpan();
        for (var i = 0; i < infos.Length; i++)
        {
            var index = (int)infos[i].Cluster;
            _glyphs.Add(
                new Glyph
                {
                    Typeface = face,
                    GlyphId = (ushort)infos[i].Codepoint,
                    Index = index,
                    Character = plain[index],
                    Size = size,
                    Color = style.Color,
                    Advance = char.IsControl(plain[index]) ? 0 : positions[i].XAdvance * scale,
                    Position = new Vector2(positions[i].XOffset, positions[i].YOffset) * scale,
                }
            );
        }
    }

    // ---- lines

    void BreakLines(float width)
    {
        // Tolerance for rounding: a text must fit into its own measured width.
        width *= 1.0001f;
        _lines.Clear();
        var glyphs = CollectionsMarshal.AsSpan(_glyphs);
        var (start, lastBreak, lastPhrase, lastHyphen) = (0, 0, 0, 0);
        var (length, lengthAtBreak, lengthAtPhrase) = (0f, 0f, 0f);
        for (var i = 0; i < glyphs.Length; i++)
        {
            ref readonly var glyph = ref glyphs[i];
            if (glyph.Character == '\n')
            {
                EndLine(start, i);
                start = lastBreak = i + 1;
                length = 0;
                continue;
            }

            if (i > start && MayBreak(i))
            {
                (lastBreak, lengthAtBreak) = (i, length);
                if (IsPhraseEnd(i))
                    (lastPhrase, lengthAtPhrase) = (i, length);
            }

            if (i > start && glyphs[i - 1].Character is '-' or SOFT_HYPHEN && length + HyphenAdvance(glyphs[i - 1]) <= width)
                lastHyphen = i;

            length += glyph.Advance;
            if (length <= width || glyph.Character == ' ' || i == start)
                continue;

            // Only a word longer than the line is broken: at a hyphen, or else anywhere.
            var next =
                lastPhrase > start && lengthAtBreak - lengthAtPhrase < SHORT_BEGINNING * width ? lastPhrase
                : lastBreak > start ? lastBreak
                : lastHyphen > start ? lastHyphen
                : i;
            if (next == lastHyphen)
                (glyphs[next - 1].GlyphId, glyphs[next - 1].Advance) = (glyphs[next - 1].Typeface.Hyphen, HyphenAdvance(glyphs[next - 1]));

            EndLine(start, next);
            start = lastBreak = next;
            i = next - 1;
            length = 0;
        }

        EndLine(start, glyphs.Length);
    }

    static float HyphenAdvance(in Glyph glyph) =>
        glyph.Typeface.Shaper.GetHorizontalGlyphAdvance(glyph.Typeface.Hyphen) * glyph.Size / Typeface.UNITS_PER_EM;

    /// <summary>Whether a line may begin with the glyph of this index.</summary>
    bool MayBreak(int index)
    {
        var (before, after) = (_glyphs[index - 1].Character, _glyphs[index].Character);
        return (before, after) switch
        {
            (_, ' ') => false,
            (' ', _) => !SPACED_MARKS.Contains(after) && (index < 2 || _glyphs[index - 2].Character != '«'),
            _ => (IsEastAsian(before) || IsEastAsian(after)) && !NEVER_FIRST.Contains(after) && !NEVER_LAST.Contains(before),
        };
    }

    bool IsPhraseEnd(int index) =>
        PHRASE_ENDS.Contains(_glyphs[index - 1].Character)
        || (index > 1 && _glyphs[index - 1].Character == ' ' && PHRASE_ENDS.Contains(_glyphs[index - 2].Character));

    static bool IsEastAsian(char character) =>
        character is (>= '\u2E80' and <= '\u9FFF') or (>= '\uF900' and <= '\uFAFF') or (>= '\uFF00' and <= '\uFFEF');

    void EndLine(int start, int end)
    {
        var glyphs = Glyphs;
        var trimmedEnd = end;
        while (trimmedEnd > start && glyphs[trimmedEnd - 1].Character == ' ')
            trimmedEnd--;

        var width = 0f;
        var height = 0f;
        for (var i = start; i < end; i++)
        {
            height = Math.Max(height, glyphs[i].Size);
            if (i < trimmedEnd)
                width += glyphs[i].Advance;
        }

        _lines.Add(new Line(start, end, width, height));
    }

    void PositionGlyphs(Font font, float size, float lineSpacing, TextAlign align)
    {
        var glyphs = CollectionsMarshal.AsSpan(_glyphs);
        var width = 0f;
        foreach (var line in _lines)
            width = Math.Max(width, line.Width);

        var top = 0f;
        for (var i = 0; i < _lines.Count; i++)
        {
            var line = _lines[i];
            var fontSize = line.FontSize > 0 ? line.FontSize : size;
            var height = fontSize * LINE_HEIGHT * (i == 0 ? 1 : lineSpacing);
            // Capitals are centred vertically in their line, so that a word sits well in a button or label.
            var baseline = top - height + (fontSize * LINE_HEIGHT - fontSize * (font.Regular?.CapHeight ?? 0)) / 2;
            top -= height;

            var x = (width - line.Width) * align.Fraction();
            for (var j = line.Start; j < line.End; j++)
            {
                glyphs[j].Position += new Vector2(x, baseline);
                glyphs[j].Line = i;
                x += glyphs[j].Advance;
            }
        }

        Size = new Vector2(width, -top);
    }

    readonly record struct Line(int Start, int End, float Width, float FontSize);

    sealed class ShapingBuffer : IDisposable
    {
        public HarfBuzzSharp.Buffer Buffer { get; } = new();

        public void Dispose() => Buffer.Dispose();
    }
}

/// <summary>A laid-out glyph. Lengths are in the text's local space.</summary>
public struct Glyph
{
    internal Typeface Typeface;
    internal ushort GlyphId;
    internal float Advance;

    /// <summary>Index of the glyph's character in the text without tags; for a ligature, of its first character.</summary>
    public int Index { get; internal init; }
    public char Character { get; internal init; }
    public int Line { get; internal set; }

    /// <summary>The glyph's origin on the baseline, relative to the text's upper left corner.</summary>
    public Vector2 Position { get; internal set; }

    public float Size { get; internal init; }

    /// <summary>Null uses the text's default colour.</summary>
    public Color? Color { get; internal init; }
}
