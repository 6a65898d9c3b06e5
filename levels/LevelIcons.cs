/// <summary>
/// Places the completion icon of a level: the outline of its apron, key or cube, which is gilt once the level is complete.
/// </summary>
internal static class LevelIcons
{
    const string REASON = "outlines never change, and each is traced only once";
    const float OUTLINE_WIDTH = 4.5f;

    /// <summary>
    /// Mirrored about x = 50 (34 pairs with 66, 5 with 95), so a change on one side needs its twin
    /// on the other. Y grows downwards.
    /// </summary>
    const string APRON =
        "M34 30V21Q34 5 50 5Q66 5 66 21V30Q68 48 82 50L95 46V55L84 58L86 86Q86 95 77 95H23Q14 95 14 86L16 58L5 55V46L18 50Q32 48 34 30Z";
    /// <summary>
    /// The neck opening and a U-shaped band for the pocket. Both run anticlockwise against the
    /// clockwise APRON, so they are cut out under the nonzero fill rule as well as under even-odd.
    /// </summary>
    const string APRON_HOLES =
        "M41 29H59V21Q59 12 50 12Q41 12 41 21Z M34 62V72Q34 83 45 83H55Q66 83 66 72V62H61V72Q61 78 55 78H45Q39 78 39 72V62Z";
    /// <summary>
    /// The ends of each lobe lie about 26 apart, less than the diameter of 28, so the large-arc
    /// flag is what makes the lobes bulge outwards.
    /// </summary>
    const string KEY = "M37 21A14 14 0 1 1 63 21A14 14 0 1 1 57 46V64H72V74H57V80H76V90H57Q57 96 50 96Q43 96 43 90V46A14 14 0 1 1 37 21Z";
    const string KEY_HOLES = "M50 22A7 7 0 0 0 50 36A7 7 0 0 0 50 22Z";
    const string CUBE = "M46 5Q50 3 54 5L87 23Q91 25 91 30V70Q91 75 87 77L54 95Q50 97 46 95L13 77Q9 75 9 70V30Q9 25 13 23Z";
    /// <summary>
    /// A Y-shaped slit, 5 wide in its stem (47.5 to 52.5), and three oval pips. Each pip is two
    /// half arcs whose ends lie one full diameter apart.
    /// </summary>
    const string CUBE_HOLES =
        "M17 29L15 33L47.5 51V89H52.5V51L85 33L83 29L50 46.5Z M50 20A9 5 0 0 0 50 30A9 5 0 0 0 50 20Z M30 54A5 7 0 0 0 30 68A5 7 0 0 0 30 54Z M70 54A5 7 0 0 0 70 68A5 7 0 0 0 70 54Z";
    /// <summary>
    /// Follows the slit of CUBE_HOLES as bare lines for the stroked outline. Move both together, or
    /// the edges shift between outline and filled icon.
    /// </summary>
    const string CUBE_EDGES = "M12 28L50 49L88 28M50 49V94";

    /// <summary>
    /// Each constant begins with its own M, so paths can be joined without a separator.
    /// </summary>
    [ProcessWide(REASON)]
    static readonly Sprite _apronOutline = Sprite.FromStroke(
            "Apron outline",
            $"{APRON} M34 30H66 M37 64V72Q37 80 45 80H55Q63 80 63 72V64Z",
            OUTLINE_WIDTH
        ),
        _keyOutline = Sprite.FromStroke("Key outline", KEY + KEY_HOLES, OUTLINE_WIDTH),
        _cubeOutline = Sprite.FromStroke("Cube outline", CUBE + CUBE_EDGES, OUTLINE_WIDTH),
        _apron = Sprite.FromPath("Apron", APRON + APRON_HOLES),
        _key = Sprite.FromPath("Key", KEY + KEY_HOLES),
        _cube = Sprite.FromPath("Cube", CUBE + CUBE_HOLES);

    // Both tints are made for a dark ground.
    static Color Dim => Color.Hex("#8D86B0");

    static Color Gilt => Palette.Amber;

    /// <summary>
    /// Each entry gives the level, its outline and its filled shape, in that order. Overtime levels
    /// have no entry of their own.
    /// </summary>
    static LevelCompletionIconBase.IconSet[] Sets =>
        [new(Levels.Training, _apronOutline, _apron), new(Levels.Annex, _keyOutline, _key), new(Levels.Dozewell, _cubeOutline, _cube)];

    /// <summary>Places an icon in the world, read by looking along the parent's forward axis.</summary>
    /// <param name="size">Metres.</param>
    public static LevelCompletionIcon Place(LevelData level, Transform parent, float size)
    {
        var icon = new SceneObject($"Icon_{level.Name}", parent);
        var sprite = icon.Add(
            new SpriteRenderer
            {
                Sprite = Sprite.RING,
                Size = new Vector2(size),
                Shading = Shading.FLAT,
            }
        );
        // Added after the renderer, which it takes as its icon. PlaceOnCanvas passes the same sets
        // and tints, so change both together.
        return icon.Add(
            new LevelCompletionIcon
            {
                _levelToCheck = level,
                _icon = sprite,
                _sets = Sets,
                _lockedColor = Dim,
                _unlockedColor = Gilt,
            }
        );
    }

    /// <summary>Places an icon on a canvas. Position and size are in its units.</summary>
    public static LevelCompletionIconCanvas PlaceOnCanvas(LevelData level, Transform parent, Vector2 position, float size)
    {
        var icon = new SceneObject($"Icon_{level.Name}", parent);
        // Lets pointer rays pass through to whatever lies behind the icon.
        var image = icon.Add(
            new Image
            {
                Position = position,
                Size = new Vector2(size),
                BlocksRaycasts = false,
            }
        );
        return icon.Add(
            new LevelCompletionIconCanvas
            {
                _levelToCheck = level,
                _icon = image,
                _sets = Sets,
                _lockedColor = Dim,
                _unlockedColor = Gilt,
            }
        );
    }
}
