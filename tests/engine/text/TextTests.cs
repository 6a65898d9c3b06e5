/// <summary>
/// Sets words and a width on a Text and checks what its Block makes of them: line breaks, sizes,
/// tags, effects, visible letters, glyph offsets and allocation. Lines and Letters read the layout
/// of the moment, and WidthOf replaces the content to measure it, so the order of statements
/// matters within a test. xUnit builds a new instance for each case, so no content or width carries
/// over.
/// </summary>
public sealed class TextTests : IDisposable
{
    readonly Run _run = new();
    readonly Text _text = new SceneObject("sign").Add(new Text { Size = 0.1f });

    public void Dispose() => _run.Dispose();

    /// <summary>
    /// A width of 0 sets no limit, so there only line feeds break. At 0.25 the single word offers
    /// no space to break at and is cut into 4, 4 and 3 letters.
    /// </summary>
    [Theory]
    [InlineData("Take the elevator, dear.", 0, "Take the elevator, dear.")]
    [InlineData("Take the elevator, dear.", 0.6f, "Take the|elevator,|dear.")]
    [InlineData("one\ntwo\n\nfour", 0, "one|two||four")]
    [InlineData("Unbreakable", 0.25f, "Unbr|eaka|ble")]
    [InlineData("a      b", 0.12f, "a|b")]
    [InlineData("", 1, "")]
    public void Lines_break_between_words_and_within_them_only_where_they_must(string words, float width, string lines)
    {
        (_text.Content, _text.Width) = (words, width);

        Assert.Equal(lines, string.Join("|", Lines()));
        // An empty text joins to an empty string from zero lines as well as from one; this count
        // is what demands one line.
        Assert.Equal(lines.Count(letter => letter == '|') + 1, _text.Block.LineCount);
    }

    [Theory]
    [InlineData("いらっしゃいませ。どうぞ", "いらっしゃいませ", "いらっしゃいま|せ。どうぞ")]
    [InlineData("とまった", "とま", "と|まっ|た")]
    [InlineData("はい「どうぞ」", "はい「", "はい|「どう|ぞ」")]
    [InlineData("엘리베이터를 타세요", "엘리베이터를 타", "엘리베이터를|타세요")]
    [InlineData("Oh, vraiment ?", "Oh, vraiment", "Oh,|vraiment ?")]
    [InlineData("Dites « oui »", "Dites « oui", "Dites|« oui »")]
    public void Lines_break_as_the_language_has_it(string words, string widest, string lines)
    {
        // The widest piece is measured before any width is set, then the full words must fit that
        // room. In the second case とま would fit, but っ may not begin a line, so ま moves down with
        // it and と stays alone.
        _text.Content = widest;
        _text.Width = _text.Block.Extent.X;
        _text.Content = words;

        Assert.Equal(lines, string.Join("|", Lines()));
    }

    [Theory]
    [InlineData("Elle est cassée. Je la regarde quand même.", "Elle est cassée.|Je la regarde quand même.")]
    [InlineData("Se croit hors de prix. À juste titre.", "Se croit hors de prix.|À juste titre.")]
    [InlineData("Pull the lever right down and hold it there", "Pull the lever right|down and hold it there")]
    public void Balanced_lines_break_where_a_phrase_ends(string words, string lines)
    {
        _text.Content = words;
        // Allowing 80 per cent of the one-line extent forces a second line; the extra 0.001 leaves
        // the widest line some slack against rounding.
        _text.Width = _text.Block.MeasureBalanced(_text.Block.Extent.X * 0.8f).X + 0.001f;

        Assert.Equal(lines, string.Join("|", Lines()));
    }

    [Fact]
    public void Figures_among_Japanese_letters_come_from_the_same_typeface()
    {
        // Subtracting 階 leaves what the figures add behind it, which must exceed their width on
        // their own by more than 5 per cent.
        Assert.True(WidthOf("階100") - WidthOf("階") > 1.05f * WidthOf("100"));
    }

    [Fact]
    public void A_soft_hyphen_shows_only_where_it_breaks_a_word_that_no_line_can_hold()
    {
        const string WORD = "Fahrstuhl\u00ADamt";
        Assert.Equal(WidthOf("Fahrstuhlamt"), WidthOf(WORD), 0.0001f);

        _text.Width = WidthOf("Fahrstuhl-");
        Assert.Equal(_text.Width, WidthOf(WORD), 0.0001f);
        Assert.Equal(["Fahrstuhl\u00AD", "amt"], Lines());

        // Lifts the limit first, or the whole word would be measured while broken into the narrow
        // lines.
        _text.Width = 0;
        _text.Width = WidthOf("Fahrstuhlamt");
        _text.Content = "ein " + WORD;
        Assert.Equal(["ein", WORD], Lines());
    }

    [Fact]
    public void A_text_fits_its_measured_size()
    {
        _text.Content = "It gets lonely down here, you know.";
        foreach (var most in (float[])[0.4f, 0.7f, 1.1f, 5])
        {
            var room = _text.Block.Measure(most);
            _text.Width = room.X;

            Assert.InRange(room.X, 0.1f, most);
            Assert.Equal(room.Y, _text.Block.Extent.Y, 0.0001f);
        }

        Assert.Equal(0.1f, _text.Block.Measure(5, maxHeight: 0.1f).Y);
    }

    [Theory]
    [InlineData("plain", "plain")]
    [InlineData("a <color=#FF0000>red</color> <b>b</b> <size=50%>s</size>", "a red b s")]
    [InlineData("<color=orange>never ended", "never ended")]
    [InlineData("1 < 2 and 3 > 2", "1 < 2 and 3 > 2")]
    [InlineData("press <ENTER> or </b>", "press <ENTER> or </b>")]
    [InlineData("<color=nocolor>x</color>", "<color=nocolor>x</color>")]
    [InlineData("<", "<")]
    public void Only_real_tags_vanish_from_the_text(string words, string shown)
    {
        _text.Content = words;

        Assert.Equal(shown, string.Concat(Letters.Select(letter => letter.Character)));
    }

    [Fact]
    public void Tags_may_overlap_and_each_restores_only_its_own_attribute()
    {
        // Each digit stands for one state. The first closing colour tag leaves the double size on
        // 3, and the closing size tag leaves 5 white, so neither undoes the other's attribute.
        _text.Content = "0<color=#FF0000>1<size=200%>2</color>3<color=white>4</size>5</color>6";
        var red = Color.Hex("#FF0000");

        Assert.Equal([null, red, red, null, Color.WHITE, Color.WHITE, null], Letters.Select(letter => letter.Color));
        Assert.Equal([1, 1, 2, 2, 2, 1, 1], Letters.Select(letter => MathF.Round(letter.Size / 0.1f)));
    }

    [Fact]
    public void Bold_text_is_wider()
    {
        _text.Content = "lobby";
        var width = _text.Block.Extent.X;
        _text.Content = "<b>lobby</b>";

        Assert.True(_text.Block.Extent.X > width);
    }

    [Fact]
    public void Custom_tags_become_effects()
    {
        _text.Content = "<wiggle>Hello <shake=2>you</shake>!";

        // Ranges count shown letters and exclude their end: "you" covers 6 to 9 of "Hello you!".
        // The unclosed tag reaches to the end, 10.
        Assert.Equal([new TextEffect("wiggle", "", 0, 10), new TextEffect("shake", "2", 6, 9)], _text.Block.Effects);
    }

    [Fact]
    public void Typing_shows_one_letter_after_the_other_without_moving_any()
    {
        _text.Content = "So long";
        var whole = _text.Bounds;
        _text.Block.VisibleCharacters = 2;

        Assert.Equal(whole.Min.X, _text.Bounds.Min.X);
        Assert.True(_text.Bounds.Max.X < whole.Centre.X);

        _text.Block.VisibleCharacters = 0;
        Assert.True(_text.Bounds.IsEmpty);
    }

    [Fact]
    public void Moving_a_glyph_moves_no_other()
    {
        _text.Content = "wave";
        var before = _text.Bounds;
        _text.Block.Offsets[0] = new Vector2(-0.05f, 0);

        Assert.Equal(before.Min.X - 0.05f, _text.Bounds.Min.X, 0.0001f);
        Assert.Equal(before.Max, _text.Bounds.Max);

        // New content must drop the old offsets. The tolerance of 0.01 allows for the different
        // word but not for a leftover shift of 0.05.
        _text.Content = "wavy";
        Assert.Equal(before.Min.X, _text.Bounds.Min.X, 0.01f);
    }

    [Fact]
    public void An_unchanged_text_leaves_no_garbage()
    {
        _text.Content = "Nothing to see";
        // An equal string in a separate object, so that the content has to be compared by its
        // letters and not by reference.
        var words = new string("Nothing to see".AsSpan());
        Assert.Equal(
            0,
            Garbage.Of(() =>
            {
                _text.Content = words;
                _ = _text.Bounds;
            })
        );
    }

    Glyph[] Letters => _text.Block.Glyphs.ToArray();

    /// <summary>
    /// Leaves the words in the text and measures them at the current width, so a limit still set
    /// yields the widest broken line.
    /// </summary>
    float WidthOf(string words)
    {
        _text.Content = words;
        return _text.Block.Extent.X;
    }

    IEnumerable<string> Lines() =>
        Enumerable
            .Range(0, _text.Block.LineCount)
            .Select(line => string.Concat(Letters.Where(letter => letter.Line == line).Select(letter => letter.Character)).Trim());
}
