/// <summary>Shows a term in the letters of an old game. In a language that has others, the game's own font stands in.</summary>
internal sealed class PixelText : Component
{
    const int LETTER_WIDTH = 5; // pixels
    const int LINE_HEIGHT = 10; // pixels
    const int MARGIN = 3; // pixels

    /// <summary>
    /// A letter's place in these strings picks its columns in the rows below, so a letter and its
    /// drawing are added or moved together. A sign in neither string, such as a digit, sends the
    /// whole text to the font.
    /// </summary>
    const string FIRST_LETTERS = "ABCDEFGHIJKLMNO",
        LAST_LETTERS = "PQRSTUVWXYZ!.?'";

    /// <summary>
    /// Seven rows to a letter, read by position. A letter takes five columns and a blank one, so
    /// fifteen letters make rows of 15 * 6 - 1 = 89 signs. A shorter row would make Print read past
    /// its end.
    /// </summary>
    const string FIRST_ROWS = """
        .###..####...###..####..#####.#####..###..#...#..###......#.#...#.#.....#...#.#...#..###.
        #...#.#...#.#...#.#...#.#.....#.....#...#.#...#...#.......#.#..#..#.....##.##.##..#.#...#
        #...#.#...#.#.....#...#.#.....#.....#.....#...#...#.......#.#.#...#.....#.#.#.#.#.#.#...#
        #####.####..#.....#...#.####..####..#..##.#####...#.......#.##....#.....#.#.#.#..##.#...#
        #...#.#...#.#.....#...#.#.....#.....#...#.#...#...#...#...#.#.#...#.....#...#.#...#.#...#
        #...#.#...#.#...#.#...#.#.....#.....#...#.#...#...#...#...#.#..#..#.....#...#.#...#.#...#
        #...#.####...###..####..#####.#......###..#...#..###...###..#...#.#####.#...#.#...#..###.
        """;

    const string LAST_ROWS = """
        ####...###..####...####.#####.#...#.#...#.#...#.#...#.#...#.#####...#..........###....#..
        #...#.#...#.#...#.#.......#...#...#.#...#.#...#..#.#..#...#.....#...#.........#...#...#..
        #...#.#...#.#...#.#.......#...#...#.#...#.#...#...#....#.#.....#....#.............#......
        ####..#...#.####...###....#...#...#.#...#.#.#.#...#.....#.....#.....#...........##.......
        #.....#.#.#.#.#.......#...#...#...#..#.#..#.#.#...#.....#....#......#...........#........
        #.....#..#..#..#......#...#...#...#..#.#..##.##..#.#....#...#.............##.............
        #......##.#.#...#.####....#....###....#...#...#.#...#...#...#####...#.....##....#........
        """;

    [Term]
    internal required string _term;
    internal Color _color;

    /// <summary>Colour of the panel behind the letters. Clear for none.</summary>
    internal Color _ground = Color.CLEAR;

    /// <summary>Metres.</summary>
    internal required float _pixelSize;

    /// <summary>
    /// Both are made when first needed and then kept, and Refresh enables one and disables the
    /// other.
    /// </summary>
    SpriteRenderer? _sprite;
    Text? _text;

    /// <param name="at">The middle of the text.</param>
    public static void Place(Transform at, PixelText text) => new SceneObject(text._term, at).Add(text);

    protected override void OnEnable()
    {
        // The event reports only later changes, so the present language needs the direct call that
        // follows.
        Hear(Localisation.LanguageChanged, Refresh);
        Refresh();
    }

    void Refresh()
    {
        var text = Localisation.Translate(_term).ToUpperInvariant();
        // One unknown sign is enough to give the whole text to the font, so the two styles don't
        // mix within a term. Upper case comes first because only capitals are drawn.
        var isKnown = text.All(static letter => letter is ' ' or '\n' || FIRST_LETTERS.Contains(letter) || LAST_LETTERS.Contains(letter));
        _sprite?.Enabled = isKnown;
        _text?.Enabled = !isKnown;
        if (!isKnown)
        {
            // Size and colour are set just once, here. Later calls change only the content.
            _text ??= Object.Add(
                new Text
                {
                    Size = LINE_HEIGHT * _pixelSize,
                    TextColor = _color,
                    Shading = Shading.FLAT,
                }
            );
            _text.Content = text;
            return;
        }

        var picture = Draw(text.Split('\n'));
        // The disc is replaced by the next statement, which also sizes the sprite so that one
        // pixel of the picture measures _pixelSize.
        _sprite ??= Object.Add(new SpriteRenderer { Sprite = Sprite.DISC, Shading = Shading.FLAT });
        (_sprite.Sprite, _sprite.Size) = (Sprite.FromTexture(picture), _pixelSize * new Vector2(picture.Width, picture.Height));
    }

    Texture Draw(string[] lines)
    {
        // Even numbers, so that the pixels lie on the same grid as those of everything else.
        var width = (lines.Max(static line => line.Length) * (LETTER_WIDTH + 1) + 2 * MARGIN) / 2 * 2;
        // "AB" gives a width of 2 * 6 + 2 * 3 = 18. One line is 12 high: 3 above, 7 for the
        // letters and 2 below. Point filtering keeps the pixels' edges hard.
        var picture = new Texture(_term, width, lines.Length * LINE_HEIGHT + 2) { IsPointFiltered = true };
        var pixels = picture.WritePixels();
        // The ground goes first and covers every pixel, since Print touches only those that belong
        // to a letter.
        for (var i = 0; i < pixels.Length / 4; i++)
            Paint(pixels, i, _ground);

        for (var i = 0; i < lines.Length; i++)
        {
            // Centres the line without the blank column after its last letter, hence the 1. In a
            // picture 18 wide, "AB" covers 11 pixels and starts at (18 + 1 - 12) / 2 = 3.
            var left = (width + 1 - lines[i].Length * (LETTER_WIDTH + 1)) / 2;
            for (var k = 0; k < lines[i].Length; k++)
                Print(pixels, (i * LINE_HEIGHT + MARGIN) * width + left + k * (LETTER_WIDTH + 1), width, lines[i][k]);
        }

        return picture;
    }

    /// <param name="corner">The index of the letter's upper left pixel.</param>
    void Print(Span<byte> pixels, int corner, int width, char letter)
    {
        var (letters, rows) = FIRST_LETTERS.Contains(letter) ? (FIRST_LETTERS, FIRST_ROWS) : (LAST_LETTERS, LAST_ROWS);
        // R is third among the last letters, so it starts at column 2 * 6 = 12. A space is in
        // neither string: its index of -1 gives -6, and nothing is drawn.
        var column = letters.IndexOf(letter) * (LETTER_WIDTH + 1);
        if (column < 0)
            return;

        var y = 0;
        foreach (var row in rows.EnumerateLines())
        {
            for (var x = 0; x < LETTER_WIDTH; x++)
            {
                if (row[column + x] == '#')
                    Paint(pixels, corner + y * width + x, _color);
            }

            y++;
        }
    }

    static void Paint(Span<byte> pixels, int index, Color color)
    {
        // Four bytes a pixel, alpha included, so a clear ground stays transparent. The colour
        // replaces what was there without blending, and fractions are cut off: 0.5 becomes 127.
        for (var channel = 0; channel < 4; channel++)
            pixels[4 * index + channel] = (byte)(255 * color.ToVector()[channel]);
    }
}
