/// <summary>Lays out the two screens of a gate. A gate's own terms begin with its name.</summary>
internal static class GateScreens
{
    /// <summary>
    /// PlaceCanvas sets this as the canvas's scale, so sizes and positions below are in canvas
    /// units: the entry screen's 264 by 176 comes out 0.66 by 0.44, the progress screen's 432 by
    /// 288 comes out 1.08 by 0.72.
    /// </summary>
    const float UNIT = 0.0025f; // metres
    const float PROMPT_Y = -32;
    /// <summary>
    /// These terms are also search keys: WordsOf finds the welcome picture's texts by them, so the
    /// methods that reword the screen depend on both being placed under exactly these terms.
    /// </summary>
    const string WELCOME = "Gate_Welcome",
        THINGS_INSIDE = "Gate_WelcomeInside";

    // Stretched to the screen, which is half as wide again as it is high: its circles are narrow here.
    const string SHEET = "M3 0H97A3 4.5 0 0 1 100 4.5V95.5A3 4.5 0 0 1 97 100H3A3 4.5 0 0 1 0 95.5V4.5A3 4.5 0 0 1 3 0Z";
    const string REASON = "outlines never change, and each is traced only once";

    /// <summary>
    /// The progress size has to stay 3 to 2 for the sheets. On it their corners, 3 by 4.5 on the
    /// grid of 100, become 12.96 by 12.96, and the outer opening's radii of 30 and 45 become 129.6
    /// each. Another ratio would turn the round shapes into ovals.
    /// </summary>
    static readonly Vector2 _entrySize = new(264, 176),
        _progressSize = new(432, 288);

    [ProcessWide(REASON)]
    static readonly Sprite _halfSun = Sprite.FromPath(
            "Half sun",
            "M0 100A50 50 0 0 1 100 100H88A38 38 0 0 0 12 100Z M18 100A32 32 0 0 1 82 100Z"
        ),
        _creature = Sprite.FromPath(
            "Creature",
            "M50 34Q88 36 90 76Q90 98 50 98Q10 98 10 76Q12 36 50 34Z M36 60A5 7 0 0 0 36 74A5 7 0 0 0 36 60Z M64 60A5 7 0 0 0 64 74A5 7 0 0 0 64 60Z"
        ),
        _outerSheet = Sprite.FromPath("Outer sheet", SHEET + "M20 76H80A30 45 0 0 0 20 76Z"),
        _innerSheet = Sprite.FromPath("Inner sheet", SHEET + "M31 76H69A19 28.5 0 0 0 31 76Z"),
        _curl = Sprite.FromStroke("Curl", "M48 38Q40 10 58 7Q72 6 72 18", 6);

    static Color Ground => Color.Hex("#232843");

    static Color Rose => Color.Hex("#F2A08E");

    /// <summary>
    /// Stacks the prompts at one spot, all at alpha 0, and hands their groups to the
    /// LevelEntryScreen, which has to bring them into view. AddNotice can hang further prompts on
    /// the screen that this returns.
    /// </summary>
    public static LevelEntryScreen PlaceEntryScreen(string gate, Transform place, VXTeleportPointData point)
    {
        var canvas = PlaceCanvas($"{gate}_EntryScreen", place, _entrySize);
        var sign = new SceneObject("Name", canvas).Transform;
        Add(
            sign,
            new Image
            {
                Size = new Vector2(232, 52),
                Radius = Image.PILL,
                Color = Palette.Amber,
            }
        );
        AddWords(sign, $"{gate}_Name", Vector2.Zero, fontSize: 34, Ground, width: 400).Object.Get<LocalisedText>()!._maxWidth = 200;

        // Made ahead of the screen because the countdown label has to hang under it, and so
        // belongs to the same group. The words move 30 left and shrink to 170, so they end at x
        // 55. The number, 70 wide around 88, takes over there and ends at 123, within the canvas's
        // half width of 132.
        var counting = AddPrompt(canvas, "Gate_ResetProgress", Palette.Cream, new Vector2(-30, 0), width: 170);
        var screen = canvas.Object.Add(
            new LevelEntryScreen
            {
                _elevatorNameBlock = sign,
                _scannerPoint = point,
                _scanPromptGroup = AddPrompt(canvas, "Gate_Scan", Palette.Cream),
                _successGroup = AddPrompt(canvas, "Gate_Success", Color.Hex("#8FE8A8")),
                _failureGroup = AddPrompt(canvas, "Gate_Denied", Rose),
                _resetProgressGroup = counting,
                _resetProgressCancelGroup = AddPrompt(canvas, "Gate_ResetCanceled", Palette.Cream),
                _resetProgressConfirmGroup = AddPrompt(canvas, "Gate_ResetComplete", Color.Hex("#8FE8A8")),
                _countdownText = Add(counting.Transform, NewLabel(new Vector2(88, 0), fontSize: 84, Palette.Amber, width: 70)),
            }
        );

        var unseen = Add(canvas, NewLabel(new Vector2(0, PROMPT_Y), fontSize: 29, Palette.Amber, width: 200));
        unseen.Object.Add(new CanvasGroup { Alpha = 0 });
        canvas.Object.Add(
            new EntryScreenCaption
            {
                Screen = screen,
                Caption = unseen.Object.Add(
                    new Caption
                    {
                        Label = unseen,
                        Background = Ground,
                        Enabled = false,
                    }
                ),
            }
        );
        return screen;
    }

    /// <summary>Gives an entry screen one more prompt, which it shows on a channel.</summary>
    public static void AddNotice(LevelEntryScreen screen, string term, BasicEventData shown)
    {
        // The screen component sits on the canvas object, so its transform is the canvas itself
        // and the notice lands where the other prompts are. It stays at alpha 0 until the channel
        // has the screen show it.
        var prompt = AddPrompt(screen.Transform, term, Palette.Amber);
        ChannelRelay.On(shown).Call(() => screen.Show(prompt));
    }

    /// <param name="overtime">Counted on the picture for a completed level.</param>
    public static LevelProgressScreen PlaceProgressScreen(
        string gate,
        Transform place,
        VXTeleportPointData point,
        LevelData level,
        LevelData? overtime
    )
    {
        var canvas = PlaceCanvas($"{gate}_ProgressScreen", place, _progressSize);
        // The half sun's flat side is the lower edge of its square: 24 minus half of 336 is -144,
        // which is just the lower edge of a canvas 288 high.
        var sun = Add(
            canvas,
            new Image
            {
                Sprite = _halfSun,
                Position = new Vector2(-40, 24),
                Size = new Vector2(336),
                Color = Color.Hex("#353B66"),
            }
        );

        var poster = AddPicture("Poster");
        LevelIcons.PlaceOnCanvas(level, poster.Transform, new Vector2(0, 62), size: 120);
        AddWords(poster.Transform, $"{gate}_Poster", new Vector2(0, -66), fontSize: 42, Palette.Cream, width: 400);

        var welcome = AddPicture("Welcome");
        AddWords(welcome.Transform, WELCOME, new Vector2(0, 62), fontSize: 50, Palette.Amber, width: 420);
        AddWords(welcome.Transform, THINGS_INSIDE, new Vector2(0, -40), fontSize: 42, Palette.Cream, width: 380);

        // Both pictures count the main level, and only the second can count overtime too. Without
        // overtime it also gets null and holds a single centred counter.
        var (single, both) = (AddProgress("Single", null), AddProgress("Double", overtime));
        // Together they show the house's half sun, each through an opening in the next.
        var bars = Array.ConvertAll<(Sprite?, string), Image>(
            [(null, "#FFE2A0"), (_innerSheet, "#E08C74"), (_outerSheet, "#2F6B6B")],
            AddBar
        );
        // The order of the list matters: a later bar lies over an earlier one, so the sheet with
        // the wider opening has to come last. All of them start switched off.
        foreach (var bar in bars)
            bar.Object.ActiveSelf = false;

        return canvas.Object.Add(
            new LevelProgressScreen
            {
                _welcomeScreen = welcome,
                _ambientScreen = poster,
                _singleProgressScreen = single,
                _doubleProgressScreen = both,
                _backgroundImage = sun,
                _primaryLevel = level,
                _altLevel = overtime,
                _screenWipe = canvas.Object.Add(new LevelProgressScreenWipe { _WipeGraphics = bars }),
                _monitoredPoint = point,
            }
        );

        Image AddBar((Sprite? Sheet, string Color) bar) =>
            Add(
                canvas,
                new Image
                {
                    Sprite = bar.Sheet,
                    Position = new Vector2(0, -_progressSize.Y / 2),
                    Size = _progressSize,
                    Radius = 12,
                    Color = Color.Hex(bar.Color),
                }
            );

        CanvasGroup AddPicture(string name) => new SceneObject(name, canvas).Add(new CanvasGroup());

        CanvasGroup AddProgress(string name, LevelData? second)
        {
            var picture = AddPicture(name);
            LevelIcons.PlaceOnCanvas(level, picture.Transform, new Vector2(-122, 0), size: 150);
            AddCounter(picture.Transform, level, "Gate_Day", second is null ? 0 : 68);
            if (second is not null)
                AddCounter(picture.Transform, second, "Gate_Overtime", -68);

            return picture;
        }
    }

    /// <summary>Has a progress screen say that overtime isn't open yet, in place of a count.</summary>
    public static void HideCounterUntil(BasicEventData opened, LevelProgressScreen screen, LevelData overtime)
    {
        // The counter is found by the name that CounterOf makes, so overtime must be the level
        // that the screen was placed with. The main level's counter is in both pictures, but
        // overtime's is only in the Double one.
        var counter = screen.Object.Part(CounterOf(overtime));
        var place = counter.Transform.LocalPosition;
        var notYet = AddWords(
            counter.Transform.Parent!,
            "Gate_DustSheet",
            new Vector2(place.X, place.Y),
            fontSize: 36,
            Palette.Cream,
            width: 230
        );
        // The notice has the counter's parent and position, so the two trade places: the notice
        // shows first, the counter once the channel is raised. A second raise changes nothing.
        counter.ActiveSelf = false;
        ChannelRelay.On(opened).Call(() => (counter.ActiveSelf, notYet.Object.ActiveSelf) = (true, false));
    }

    /// <summary>
    /// Has a progress screen welcome a winner with the way to reception. Others learn that their things are still inside.
    /// </summary>
    public static void SendFindsToReception(BasicEventData won, LevelProgressScreen screen)
    {
        // Looked up now and not in the callback, because the search goes by term and the callback
        // gives the text another one.
        var words = WordsOf(screen, THINGS_INSIDE);
        ChannelRelay.On(won).Call(() => words.Term = "Gate_WelcomeFinds");
    }

    /// <summary>Has a progress screen thank a player who has found all of overtime's creatures.</summary>
    public static void PraiseOvertime(BasicEventData done, LevelProgressScreen screen)
    {
        // The second text is the one that SendFindsToReception changes too. With both on one
        // screen, the channel raised last decides what it says.
        var (heading, words) = (WordsOf(screen, WELCOME), WordsOf(screen, THINGS_INSIDE));
        ChannelRelay.On(done).Call(() => (heading.Term, words.Term) = ("Gate_AllFound", "Gate_OvertimeOver"));
    }

    /// <summary>
    /// Single throws unless exactly one text has the term, so a missing or doubled term shows up
    /// while the screen is being set up.
    /// </summary>
    static LocalisedText WordsOf(LevelProgressScreen screen, string term) =>
        screen.Object.GetAllInChildren<LocalisedText>().Single(text => text._term == term);

    static string CounterOf(LevelData level) => $"Counter_{level.Name}";

    static void AddCounter(Transform picture, LevelData level, string heading, float y)
    {
        // The component sits on the outer object and its container is the Row beneath, so the
        // container can be switched off while the component stays on. HideCounterUntil turns off
        // the outer object, and the whole counter goes with it.
        var counter = new SceneObject(CounterOf(level), picture);
        counter.Transform.LocalPosition = new Vector3(84, y, 0);
        var row = new SceneObject("Row", counter.Transform).Transform;
        AddWords(row, heading, new Vector2(0, 38), fontSize: 36, Palette.Cream, width: 230);
        // Body and curl share one position and size because their outlines are drawn on the same
        // grid. The curl ends at (72, 18), which at size 66 is about (-55.5, 5) in the row; the
        // disc below sits at (-55, 2) and covers that end.
        foreach (var sprite in (Sprite[])[_creature, _curl])
            Add(
                row,
                new Image
                {
                    Sprite = sprite,
                    Position = new Vector2(-70, -16),
                    Size = new Vector2(66),
                    Color = Rose,
                }
            );

        Add(
            row,
            new Image
            {
                Sprite = Sprite.DISC,
                Position = new Vector2(-55, 2),
                Size = new Vector2(12),
                Color = Color.Hex("#FFF07A"),
            }
        );
        Add(row, NewLabel(new Vector2(36, -22), fontSize: 60, Palette.Cream, width: 40)).Content = "/";
        counter.Add(
            new ZedAveveCounterCanvas
            {
                _roster = Creatures.Roster,
                levelsToCount = [level],
                _container = row.Object,
                _collectedText = Add(row, NewLabel(new Vector2(-2, -22), fontSize: 72, Palette.Amber, width: 60)),
                _totalText = Add(row, NewLabel(new Vector2(74, -22), fontSize: 72, Palette.Cream, width: 60)),
            }
        );
    }

    static CanvasGroup AddPrompt(Transform canvas, string term, Color color, Vector2 position = default, float width = 250)
    {
        var prompt = new SceneObject(term, canvas);
        prompt.Transform.LocalPosition = new Vector3(0, PROMPT_Y, 0);
        AddWords(prompt.Transform, term, position, fontSize: 29, color, width);
        return prompt.Add(new CanvasGroup { Alpha = 0 });
    }

    static Transform PlaceCanvas(string name, Transform place, Vector2 size)
    {
        var canvas = new SceneObject(name, place).Add(new Canvas { Size = size }).Transform;
        canvas.LocalScale = new Vector3(UNIT);
        return canvas;
    }

    static Label AddWords(Transform parent, string term, Vector2 position, float fontSize, Color color, float width)
    {
        var label = Add(parent, NewLabel(position, fontSize, color, width));
        label.Object.Add(new LocalisedText { _term = term });
        return label;
    }

    static Label NewLabel(Vector2 position, float fontSize, Color color, float width) =>
        new()
        {
            Position = position,
            Size = new Vector2(width, fontSize),
            FontSize = fontSize,
            Align = TextAlign.Center,
            Color = color,
        };

    /// <summary>
    /// Every graphic gets an object named after its type, so many siblings share a name. What has
    /// to be found by name, such as a counter, gets an object of its own instead.
    /// </summary>
    static T Add<T>(Transform parent, T graphic)
        where T : Graphic => new SceneObject(typeof(T).Name, parent).Add(graphic);
}
