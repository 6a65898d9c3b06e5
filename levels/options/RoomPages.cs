/// <summary>The drum's pages that only the options room has: the progress with RESUME and QUIT, and the question before quitting.</summary>
internal static class RoomPages
{
    const float CARD_X = -140;

    /// <summary>
    /// A level added here is also counted on the progress page, because LevelsWithCreatures spreads
    /// this list, and it is passed to the menu as a bonus level.
    /// </summary>
    static LevelData[] Overtimes => [Levels.AnnexOvertime, Levels.DozewellOvertime];

    static LevelData[] LevelsWithCreatures => [Levels.Training, Levels.Annex, Levels.Dozewell, .. Overtimes];

    public static void PlaceProgress(DrumFace face)
    {
        face.Title("Options_Title_Break");
        face.Card(new(CARD_X, 0), new(540, 240), Palette.Ink);
        face.Button("Options_Resume", new(280, 60))._EventDelegates.OnActivate = OptionsDrum.Resume;
        // Only asks. The drum's controller listens to this channel and turns to the face that
        // PlaceQuit fills.
        face.Button("Options_Quit", new(280, -55))._EventDelegates.OnActivate = OptionsDrum.AskAgain;

        // The two groups share the card: one has the mode and count of the active level, the other
        // the count over all listed levels and their icons.
        var (local, global) = (face.Group("This level"), face.Group("All levels"));
        PlaceCounter(face, local, y: -55, levels: []);
        PlaceCounter(face, global, y: 15, LevelsWithCreatures);
        LevelIcons.PlaceOnCanvas(Levels.Training, global, new(CARD_X - 110, -65), size: 80);
        LevelIcons.PlaceOnCanvas(Levels.Annex, global, new(CARD_X, -65), size: 80);
        LevelIcons.PlaceOnCanvas(Levels.Dozewell, global, new(CARD_X + 110, -65), size: 80);
        // The level's name and the save notice hang on the canvas itself, so switching either
        // group off leaves them visible. The mode goes with the local group.
        face.Object.Add(
            new ProgressOptionsMenu
            {
                _localUILevels = LevelsWithCreatures,
                _bonusLevels = Overtimes,
                _trainingLevel = Levels.Training,
                _localUI = local.Object,
                _globalUI = global.Object,
                _levelName = face.Words("", new(CARD_X, 78), 48, Palette.Amber),
                _levelMode = face.Words("", new(CARD_X, 25), 30, Palette.Cream, parent: local),
                _saveDataNotice = face.Words("", new(0, -154), 25),
            }
        );
    }

    public static void PlaceQuit(DrumFace face)
    {
        face.Words("Options_Quit_Question", new(0, 95), 72, DrumFace.Teal);
        face.Words("Options_Quit_Line", new(0, 5), 30);
        face.Object.Add(
            new QuitOptionsMenu
            {
                _mainMenuLevel = Levels.Menu,
                _quitButton = face.MenuButton("Options_Quit_Yes", new(-150, -125)),
                _backButton = face.MenuButton("Options_Quit_No", new(150, -125)),
            }
        );
    }

    /// <param name="levels">Empty for the active level.</param>
    static void PlaceCounter(DrumFace face, Transform parent, float y, LevelData[] levels)
    {
        var row = face.Group("Duvuvs", parent);
        face.Words("Options_Duvuvs", new(CARD_X - 85, y), 32, Palette.Cream, width: 290, parent: row);
        // Set as plain content, since an empty term adds no LocalisedText. The collected number is
        // right-aligned and ends 15 before the slash, and the total is left-aligned and starts 15
        // after it, so longer numbers grow away from it.
        face.Words("", new(CARD_X + 135, y), 42, Palette.Cream, parent: row).Content = "/";
        // Sits on the parent, not on the row it gets as its container, so the row can be switched
        // off without disabling the counter.
        parent.Object.Add(
            new ZedAveveCounterCanvas
            {
                _container = row.Object,
                _roster = Creatures.Roster,
                levelsToCount = levels,
                _collectedText = face.Words("", new(CARD_X + 80, y), 42, Palette.Amber, width: 80, TextAlign.Right, row),
                _totalText = face.Words("", new(CARD_X + 190, y), 42, Palette.Cream, width: 80, TextAlign.Left, row),
            }
        );
    }
}
