/// <summary>What bubbles and tutorial graphics look like. Sizes are in canvas units: centimetres, at a skin's scale of 1.</summary>
internal static class TextBoxTemplates
{
    /// <summary>
    /// Full size belongs to the two answer icons. The continue icon takes three quarters of it,
    /// which is 9.75.
    /// </summary>
    const float ICON_SIZE = 13;

    /// <summary>How far the icons hang down from the bubble.</summary>
    public const float ICON_DROP = 10;

    // Metres. A bubble that is farther away belongs to another room or floor.
    public const float EARSHOT = 12;

    /// <summary>
    /// The manager asks an instance's root for its TextBox or TutorialGraphicBox, so both builders
    /// must put that component on the object they return. The default skin must hold real numbers,
    /// since the negative ones of other skins fall back to it. Artwork for a further controller
    /// model needs its own set in this list.
    /// </summary>
    public static TextBoxManager MakeManager() =>
        new()
        {
            _textBoxPrefab = new Template("Speech bubble", CreateBubble),
            _tutorialBoxPrefab = new Template("Tutorial graphic", CreateTutorialBox),
            _defaultSkin = TextBoxSkinData.Standard(),
            _tutorialGraphicSets = [new(VRController.OrvaneWandV2, DeskArtwork.Create())],
        };

    /// <summary>
    /// Whatever must follow the bubble's edges hangs under Background, which the sizer fits to the
    /// text: the icons, the tutorial anchor and the tail. The text is a sibling instead, because it
    /// takes its final size at once while the background may still be growing towards it.
    /// </summary>
    static SceneObject CreateBubble()
    {
        // At zero scale and with its canvas disabled, a new bubble shows nothing until both are
        // changed.
        var root = new SceneObject("Speech bubble");
        root.Transform.LocalScale = Vector3.Zero;
        // Over the pins of teleport points, a tutorial's arrow with its outline, hair, lamps and hands, which would cover words.
        var canvas = root.Add(
            new Canvas
            {
                SortingOrder = TeleportMarkers.SORTING_ORDER + 4,
                IsInFront = true,
                Enabled = false,
            }
        );
        var group = root.Add(new CanvasGroup());
        var background = Child(root, "Background", new Image { Radius = 10, BlocksRaycasts = false });
        var text = Child(root, "Text", new Label());
        // The box and the babble voice share this one typewriter, so both go by the same typing.
        var typewriter = text.Object.Add(new Typewriter(text.Block));
        // A rectangle without size, pinned to a corner of the background: the icons stay 10 in
        // from the side and 4 down, however wide the text makes the bubble.
        var icons = Child(
            background.Object,
            "Icons",
            new LayoutRect
            {
                Anchor = new(1, 0),
                Position = new(-10, -4),
                Size = Vector2.Zero,
            }
        ).Object;
        // With this padding and minimum, even a one-letter line gets a background of 45 by 18.
        // Continue and No share the place at x 0, so they would overlap if shown together, while
        // Yes stands 25 to the left to leave room for the keycap of No.
        root.Add(
            new TextBox
            {
                _canvas = canvas,
                _textBubble = background,
                _text = text,
                _caption = text.Object.Add(
                    new Caption
                    {
                        Label = text,
                        Bubble = group,
                        Range = EARSHOT,
                        Enabled = false,
                    }
                ),
                _question = root.Add(new UnfinishedQuestion { Enabled = false }),
                _textPlayer = typewriter,
                _localizer = text.Object.Add(new FontLocalizer()),
                _sizer = background.Object.Add(
                    new TextBoxSizer
                    {
                        Text = text,
                        Padding = new(15, 10),
                        MinSize = new(30, 8),
                    }
                ),
                _voice = root.Add(new BabbleVoice { _Typewriter = typewriter }),
                _iconOffsetTransform = icons.Transform,
                _continueIcon = CreateIcon(
                    icons,
                    TextBoxIcon.IconType.Continue,
                    x: 0,
                    KeyHint.Tap(DesktopAction.SecondaryButton, "Prompt_Next"),
                    "Selection_Continue"
                ),
                _thumbsUpIcon = CreateIcon(
                    icons,
                    TextBoxIcon.IconType.Yes,
                    x: -25,
                    KeyHint.Tap(DesktopAction.ThumbsUp, "Prompt_Yes"),
                    "Selection_Yes"
                ),
                _thumbsDownIcon = CreateIcon(
                    icons,
                    TextBoxIcon.IconType.No,
                    x: 0,
                    KeyHint.Tap(DesktopAction.ThumbsDown, "Prompt_No"),
                    "Selection_No"
                ),
                _tutorialAnchorTransform = Child(
                    background.Object,
                    "Tutorial",
                    new LayoutRect
                    {
                        Anchor = new(1, 0.5f),
                        Position = new(13, 3),
                        Size = Vector2.Zero,
                    }
                ).Transform,
                _textBoxLine = root.Add(
                    new TextBoxLine
                    {
                        _background = background,
                        _anchor = Child(background.Object, "Tail", new LayoutRect { Anchor = new(0.2f, 0.2f), Size = Vector2.Zero }),
                        _line = BezierMesh.Create(root, 0.003f, 0.04f, Mesh.Tube(Shading.FLAT)),
                        _bubble = group,
                        _minStartEndRadius = new(0.003f, 0.03f),
                        _maxStartEndRadius = new(0.003f, 0.04f),
                    }
                ),
            }
        );
        return root;
    }

    /// <summary>
    /// A disc with a ring that fills, and beside it the key that works it. While it is shown, the line of keys names that too.
    /// </summary>
    static TextBoxIcon CreateIcon(SceneObject icons, TextBoxIcon.IconType type, float x, KeyHint hint, string sound)
    {
        var isAnswer = type != TextBoxIcon.IconType.Continue;
        var size = isAnswer ? ICON_SIZE : 0.75f * ICON_SIZE;
        // An answer's centre lies 2 lower because its disc is larger: the tops then nearly agree,
        // at 4.5 for an answer and 4.875 for continue.
        var icon = Child(icons, type.ToString(), new LayoutRect { Position = new(x, isAnswer ? -2 : 0), Size = new(size) }).Object;
        icon.ActiveSelf = false;
        // The prompt sits on the icon's own object, so switching that object on or off takes the
        // prompt along. Its range equals that of the caption.
        icon.Add(new KeyPrompt(hint) { Range = EARSHOT });

        // Reaches from the disc's centre to 7.5 beyond its left edge. For an answer of size 13
        // that is a width of 14 centred at -7, so from -14 to 0. The disc, added later, covers the
        // inner part.
        var keycap = Child(
            icon,
            "Key",
            new Image
            {
                Color = Palette.Ink,
                Radius = 2.4f,
                Size = new(size / 2 + 7.5f, 7.4f),
                Position = new(-size / 4 - 3.75f, 0),
            }
        ).Object;
        // Centred on the 7.5 that stick out, not on the whole keycap, then nudged by 0.3 to the
        // right and down.
        Child(
            keycap,
            "Name",
            new Label
            {
                Content = KeyNames.Of(hint.Action),
                Color = Palette.Cream,
                FontSize = 6.4f,
                Size = new(7.5f, 7.4f),
                Position = new(-size / 4 + 0.3f, -0.3f),
            }
        );
        Child(
            icon,
            "Disc",
            new Image
            {
                Sprite = Sprite.DISC,
                Color = Palette.Ink,
                Size = new(size),
            }
        );
        // Starts empty and is 1.5 larger than the disc, so the ring stands out by 0.75 all round.
        var fill = Child(
            icon,
            "Fill",
            new Image
            {
                Sprite = Sprite.RING,
                Color = Palette.Player,
                Size = new(size + 1.5f),
                Fill = FillMode.Clockwise,
                FillAmount = 0,
            }
        );
        var symbol = Child(
            icon,
            "Symbol",
            new Image
            {
                Sprite = isAnswer ? DeskArtwork.THUMB : Sprite.ARROW,
                Color = Palette.Player,
                Size = new((isAnswer ? 0.62f : 0.5f) * size),
            }
        );
        // Both answers use the same thumb, which half a turn makes into a No.
        symbol.Transform.LocalEuler = new Vector3(
            0,
            0,
            type switch
            {
                TextBoxIcon.IconType.Yes => 0,
                TextBoxIcon.IconType.No => 180,
                _ => -90,
            }
        );
        return icon.Add(
            new TextBoxIcon
            {
                _iconType = type,
                _fillImage = fill,
                _iconImage = symbol,
                _selectionSound = sound,
            }
        );
    }

    static SceneObject CreateTutorialBox()
    {
        var root = new SceneObject("Tutorial graphic");
        // Initialisers run in the order written, and later siblings are drawn over earlier ones,
        // so moving these lines changes what covers what. The three upper images share one size
        // and centre, which keeps a button in register with its controller.
        root.Add(
            new TutorialGraphicBox
            {
                _backgroundSprite = Child(root, "Background", new Image { Sprite = DeskArtwork.ROSETTE, Size = new(26) }),
                _controllerSprite = Child(root, "Controller", new Image { Color = Palette.Ink, Size = new(15) }),
                _restingButtonSprite = Child(root, "Resting button", new Image { Color = Palette.Ink, Size = new(15) }),
                _buttonSprite = Child(root, "Button", new Image { Color = Palette.Touch, Size = new(15) }),
            }
        );
        return root;
    }

    /// <summary>
    /// Returns the component rather than its new object, hence the .Object where callers go on to
    /// add children.
    /// </summary>
    static T Child<T>(SceneObject parent, string name, T rect)
        where T : LayoutRect => new SceneObject(name, parent.Transform).Add(rect);
}
