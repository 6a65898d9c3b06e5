/*
 * Builds the input test scene in code on top of a room model, whose named nodes say where things
 * stand and how large the canvases are. Populate places the room first, then a board for each
 * hand, the glove spawner, the controller selector and the key legend. The methods here only lay
 * out elements and attach components; the VXSample components receive the controller, labels,
 * images and sprites they work with. AddCanvas and AddElement carry all the layout: the first
 * turns a node into a canvas, the second hangs an element below a parent.
 */
using Vorlix.Input;
using Vorlix.Sample;
using static Vorlix.VXInput;
using Button = Vorlix.VXInput.Button;

/// <summary>
/// Developer scene that shows live controller input. A board for each hand lists its buttons,
/// and two large gloves mirror the player's fingers.
/// </summary>
internal sealed class InputTest : GameScene
{
    const float GLOVE_SIZE = 2.5f;

    // In canvas units. The row height is fixed by the input panel.
    const float BOARD_WIDTH = 215;

    static readonly Color _amber = Color.Hex("#FFC247"),
        _paper = Color.Hex("#F6EAD2"),
        _glove = Color.Hex("#8792FF"),
        _ink = Color.Hex("#232843");
    /// <summary>
    /// The field is the ground of the panels, and the track is the part of a gauge that amber has
    /// not filled.
    /// </summary>
    static readonly Color _field = Color.Hex("#33395F"),
        _track = Color.Hex("#545B88");

    /// <summary>The player starts far enough back that the hands don't cover the boards.</summary>
    protected override Pose SpawnPose => new(new Vector3(0, 0, -0.5f), Quaternion.Identity);

    /// <summary>
    /// The room must be placed before anything else, because Marker looks its nodes up in it. Both
    /// hands share one row template and one finger graph, so a change to either shows on both
    /// sides.
    /// </summary>
    protected override void Populate()
    {
        var room = Model.Load("input-test/input_test").Place();
        var row = new Template("Row", BuildRow);
        var fingers = CreateFingerGraph();
        PlaceBoard(Controller.LHandController, Marker("left_board_screen"), row);
        PlaceBoard(Controller.RHandController, Marker("right_board_screen"), row);
        // The gloves are passed as functions, so PlaceGlove and its marker lookup wait until a
        // template calls them. Each call wraps the shared graph in an Animator of its own.
        Place(
            "Gloves",
            new VXControllerSpawner
            {
                leftHandController = new Template("Left glove", () =>
                    PlaceGlove(Controller.LHandController, Marker("glove_left"), "rig_left", fingers)
                ),
                rightHandController = new Template("Right glove", () =>
                    PlaceGlove(Controller.RHandController, Marker("glove_right"), "rig_right", fingers)
                ),
            }
        );
        // Selector and legend stand on the same node and would cover each other if both were
        // shown. ShowForHandControllers keeps the legend off until hand controllers are the active
        // type.
        PlaceControllerSelector(Marker("choice"));
        PlaceKeyLegend(Marker("choice"));

        // The name matters twice for a canvas: it finds the part here, and AddCanvas uses the
        // object's name again to read the node's size.
        Transform Marker(string name) => room.Part(name).Transform;
    }

    static void PlaceBoard(Controller controller, Transform screen, Template row)
    {
        var board = AddCanvas(screen, BOARD_WIDTH);
        // A width of 207 on a canvas of 215 leaves 4 units at each side, the same as the gap
        // above.
        var panel = AddElement(
            board,
            new Image
            {
                Color = _field,
                Radius = 9,
                Anchor = new Vector2(0.5f, 1),
                Pivot = new Vector2(0.5f, 1),
                Position = new Vector2(0, -4),
                Size = new Vector2(207, 56),
            }
        );
        var title = AddElement(
            panel,
            new Label
            {
                FontSize = 10,
                Color = _amber,
                Anchor = new Vector2(0.5f, 1),
                Position = new Vector2(0, -15),
                Size = new Vector2(191, 14),
            }
        );
        // Both hands ask for the same buttons, although RightWand maps nothing to Options by
        // default.
        panel.Object.Add(
            new VXSampleInputPanel
            {
                controller = controller,
                buttons = [Button.Action1, Button.Action2, Button.Joystick, Button.PrimaryTrigger, Button.SecondaryTrigger, Button.Options],
                controllerLabel = title,
                rowTemplate = row,
            }
        );

        var hand = AddElement(
            board,
            new Image
            {
                Color = _field,
                Radius = 9,
                Anchor = new Vector2(0.5f, 0),
                Pivot = new Vector2(0.5f, 0),
                Position = new Vector2(0, 4),
                Size = new Vector2(207, 66),
            }
        );
        // The icon and the gauges are created while this initializer runs, so the display is
        // complete before it is added to the object. There is one gauge for the grip and none for
        // the middle, ring and little fingers, which follow it. The icon starts as the open hand,
        // to match the empty gauges.
        hand.Object.Add(
            new VXSampleFingerDisplay
            {
                controller = controller,
                _icon = AddElement(
                    hand,
                    new Image
                    {
                        Sprite = GestureIcons.OPEN,
                        Color = _glove,
                        Position = new Vector2(-70, 0),
                        Size = new Vector2(56),
                    }
                ),
                _thumb = AddGauge(hand, "Thumb", 20),
                _index = AddGauge(hand, "Index", 0),
                _grip = AddGauge(hand, "Grip", -20),
                open = GestureIcons.OPEN,
                thumbDown = GestureIcons.THUMB_DOWN,
                pointing = GestureIcons.POINTING,
                fingerGun = GestureIcons.FINGER_GUN,
                closedFist = GestureIcons.CLOSED_FIST,
                thumbsUp = GestureIcons.THUMBS_UP,
                pinch = GestureIcons.PINCH,
            }
        );
    }

    /// <summary>Builds a button's row: name, press and touch lamps, then the axis display.</summary>
    static SceneObject BuildRow()
    {
        // The columns are placed by their centres and must fit in 207 units, 103.5 to each side.
        // The name ends at 7.5, the press lamp covers 9.5 to 36.5, the touch lamp 38.5 to 65.5,
        // and the axis display 70 to 98. Widening one means moving its neighbours.
        var root = new SceneObject("Row");
        var row = root.Add(new LayoutRect { Anchor = new Vector2(0.5f, 1), Size = new Vector2(207, 26) });
        var name = AddElement(
            row,
            new Label
            {
                FontSize = 11,
                Color = _paper,
                Align = TextAlign.Left,
                Position = new Vector2(-44, 0),
                Size = new Vector2(103, 20),
            }
        );
        root.Add(new VXSampleInputRow { _label = name });
        AddLamp("press", 23).Object.Add(new VXSamplePress());
        AddLamp("touch", 52).Object.Add(new VXSampleTouch());

        // The bar for one axis and the disc for two share the place at x = 84. In the wand layouts
        // no button has both kinds of axis.
        var track = AddElement(
            row,
            new Image
            {
                Color = _track,
                Radius = Image.PILL,
                Position = new Vector2(84, 0),
                Size = new Vector2(28, 9),
            }
        );
        // The component sits on the fill, not on the track behind it.
        AddFillBar(track).Object.Add(new VXSampleAxis1D());
        var field = AddElement(
            row,
            new Image
            {
                Color = _track,
                Sprite = Sprite.DISC,
                Position = new Vector2(84, 0),
                Size = new Vector2(24),
            }
        );
        // The component sits on the dot. A dot of 9 in a disc of 24 can move 7.5 units from the
        // centre before it crosses the edge.
        AddElement(
            field,
            new Image
            {
                Color = _amber,
                Sprite = Sprite.DISC,
                Size = new Vector2(9),
            }
        )
            .Object.Add(new VXSampleAxis2D());
        return root;

        Image AddLamp(string word, float x)
        {
            var lamp = AddElement(
                row,
                new Image
                {
                    Radius = Image.PILL,
                    Position = new Vector2(x, 0),
                    Size = new Vector2(27, 13),
                }
            );
            AddElement(
                lamp,
                new Label
                {
                    Content = word,
                    FontSize = 8.5f,
                    Color = _ink,
                    Align = TextAlign.Center,
                    Size = new Vector2(27, 11),
                }
            );
            return lamp;
        }
    }

    /// <summary>
    /// Returns the fill rather than the track, since that is what the finger display changes. The
    /// label covers x from -30 to 6 and the track from 7 to 97, which leaves the icon its place up
    /// to -42.
    /// </summary>
    static Image AddGauge(LayoutRect hand, string name, float y)
    {
        AddElement(
            hand,
            new Label
            {
                Content = name,
                FontSize = 11,
                Color = _paper,
                Align = TextAlign.Left,
                Position = new Vector2(-12, y),
                Size = new Vector2(36, 14),
            }
        );
        return AddFillBar(
            AddElement(
                hand,
                new Image
                {
                    Color = _track,
                    Radius = Image.PILL,
                    Position = new Vector2(52, y),
                    Size = new Vector2(90, 11),
                }
            )
        );
    }

    /// <summary>
    /// The fill is stretched over the whole track, so FillAmount alone sets its length: 0.5 on a
    /// finger gauge of 90 units lights the left 45. It starts empty.
    /// </summary>
    static Image AddFillBar(LayoutRect track)
    {
        var fill = AddElement(
            track,
            new Image
            {
                Color = _amber,
                Radius = Image.PILL,
                Fill = FillMode.FromLeft,
                FillAmount = 0,
            }
        );
        fill.Stretch();
        return fill;
    }

    /// <summary>
    /// The rig name picks one hand from the model that both gloves share. The rig is placed below
    /// the glove object, so it takes on that object's scale.
    /// </summary>
    static SceneObject PlaceGlove(Controller controller, Transform marker, string rig, AnimatorGraph fingers)
    {
        var glove = Place("Glove", marker, new Animator(fingers), new VXSampleHandAnimation { controller = controller });
        glove.Transform.LocalScale = new Vector3(GLOVE_SIZE);
        Model.Load("common/gloves").Place(rig, glove.Transform);
        return glove;
    }

    /// <summary>
    /// Thumb and index have their own layers; the other fingers follow the grip. Touching a button already lowers the thumb.
    /// </summary>
    static AnimatorGraph CreateFingerGraph()
    {
        var clips = Model.Load("common/gloves").Clips;
        // The blend trees find these parameters by name, so a new name has to be changed in both
        // places.
        var graph = new AnimatorGraph().Float("Grip").Float("Index").Float("Thumb");
        // This layer names no part of the hand, while the two after it are given index_1 and
        // thumb_1.
        graph.Layer("Grip").State("Closing", Curl("Grip"));
        graph.Layer("Index", 1, "index_1").State("Closing", Curl("Index"));
        // The extra step at 0.1 makes the thumb drop early. A value of 0.1 already gives the whole
        // relaxed pose, and 0.55 lies halfway between relaxed and fist.
        graph
            .Layer("Thumb", 1, "thumb_1")
            .State("Closing", BlendTree.Blend1D("Thumb", (0, clips["open"]), (0.1f, clips["relaxed"]), (1, clips["fist"])));
        return graph;

        // With only two clips the curl is even: 0.25 is three parts open hand and one part fist.
        BlendTree Curl(string finger) => BlendTree.Blend1D(finger, (0, clips["open"]), (1, clips["fist"]));
    }

    /// <summary>Places the controller selector, which is visible until a control type is chosen.</summary>
    static void PlaceControllerSelector(Transform marker)
    {
        var selector = AddCanvas(marker, 280);
        selector.Object.Add(new VXSampleControllerSelectorContainer());
        AddElement(
            selector,
            new Label
            {
                Content = "Hold any button on what you play with",
                FontSize = 13,
                Color = _ink,
                Align = TextAlign.Center,
                Position = new Vector2(0, 43),
                Size = new Vector2(280, 16),
            }
        );
        // The centres are 70 units apart and a tile is 64 wide, which leaves gaps of 6. The outer
        // tiles end at 137 of the 140 units to each side, so a fifth needs a wider canvas or
        // narrower tiles.
        AddTile(ControlType.HandControllers, "Hands", -105);
        AddTile(ControlType.Mobile3DOFController, "Pointer", -35);
        AddTile(ControlType.Gamepad, "Gamepad", 35);
        AddTile(ControlType.ClickRemote, "Remote", 105);

        void AddTile(ControlType type, string name, float x)
        {
            var tile = AddElement(
                selector,
                new Image
                {
                    Color = _paper,
                    Radius = 10,
                    Position = new Vector2(x, 0),
                    Size = new Vector2(64, 58),
                }
            );
            // Starts empty and fills from the bottom as the selector component raises its
            // FillAmount.
            var fill = AddElement(
                tile,
                new Image
                {
                    Color = _amber,
                    Radius = 10,
                    Fill = FillMode.FromBottom,
                    FillAmount = 0,
                }
            );
            fill.Stretch();
            AddElement(
                tile,
                new Label
                {
                    Content = name,
                    Align = TextAlign.Center,
                    Size = new Vector2(64, 20),
                }
            );
            // Added after the fill and the name, so that this veil lies over both. At 0.6 alpha
            // they still show through.
            var cover = AddElement(tile, new Image { Color = _ink.WithAlpha(0.6f), Radius = 10 });
            cover.Stretch();
            tile.Object.Add(
                new VXSampleControllerSelector
                {
                    controlType = type,
                    fillImage = fill,
                    disabledImage = cover,
                }
            );
        }
    }

    /// <summary>
    /// Places the keyboard legend, which replaces the selector. The game uses few of these buttons and explains them nowhere else.
    /// </summary>
    static void PlaceKeyLegend(Transform marker)
    {
        (string Key, string Does)[] keys =
        [
            ("Left, right click", "Right, left fist"),
            ($"Long press, {KeyNames.Of(DesktopAction.ThumbsUp)}", "Open hand, thumb up"),
            ($"{KeyNames.Of(DesktopAction.PrimaryButton)}, {KeyNames.Of(DesktopAction.SecondaryButton)}", "Action 1, Action 2"),
            ($"Arrows, {KeyNames.Of(DesktopAction.Teleport)}", "Joystick"),
            (KeyNames.Of(DesktopAction.Menu), "Options"),
        ];
        const float LINE_HEIGHT = 16;
        var sign = AddCanvas(marker, 280);
        sign.Object.Add(new ShowForHandControllers());
        // The height allows one line for each pair, one for the closing sentence, and 7 units of
        // padding above and below: 16 * 6 + 14 = 110 for five pairs.
        var card = AddElement(
            sign,
            new Image
            {
                Color = _field,
                Radius = 9,
                Position = new Vector2(0, -22),
                Size = new Vector2(250, LINE_HEIGHT * (keys.Length + 1) + 14),
            }
        );
        // Centres the lines on the card. Five pairs start at 40 and go down by 16 to -24, and the
        // closing sentence follows at -40, as far below the middle as the first is above it.
        var y = LINE_HEIGHT * keys.Length / 2;
        foreach (var (key, action) in keys)
        {
            // The key column covers x from -115 to -9 and the action column from -9 to 121. They
            // touch without overlapping, inside the card's 125 to each side.
            AddElement(
                card,
                new Label
                {
                    Content = key,
                    FontSize = 13,
                    Color = _amber,
                    Align = TextAlign.Left,
                    Position = new Vector2(-62, y),
                    Size = new Vector2(106, LINE_HEIGHT),
                }
            );
            AddElement(
                card,
                new Label
                {
                    Content = action,
                    FontSize = 13,
                    Color = _paper,
                    Align = TextAlign.Left,
                    Position = new Vector2(56, y),
                    Size = new Vector2(130, LINE_HEIGHT),
                }
            );
            y -= LINE_HEIGHT;
        }

        // After the loop y is already one line below the last pair, so the sentence moves down by
        // itself when a pair is added.
        AddElement(
            card,
            new Label
            {
                Content = "Keys go to the hand that clicked last",
                FontSize = 12,
                Color = _glove,
                Align = TextAlign.Center,
                Position = new Vector2(0, y),
                Size = new Vector2(240, LINE_HEIGHT),
            }
        );
    }

    /// <param name="marker">The model node whose properties give the width and height.</param>
    /// <param name="width">Width in canvas units.</param>
    static LayoutRect AddCanvas(Transform marker, float width)
    {
        // The part that was placed gives the position, while the size is read from the model's
        // node of the same name. Dividing the node's width by the canvas width gives the size of
        // one canvas unit: 0.86 over 215 units is 0.004, and a height of 0.6 then becomes 150
        // units. A node without a width counts as 1 wide.
        var node = Model.Load("input-test/input_test").Node(marker.Object.Name);
        var unit = node.Number("width", otherwise: 1) / width;
        var canvas = Place("Canvas", marker, new Canvas { Size = new Vector2(width, node.Number("height") / unit) });
        // The canvas was sized in canvas units, and this scale brings it back to the size of the
        // node.
        canvas.Transform.LocalScale = new Vector3(unit);
        // Callers get this stretched root instead of the canvas, so they can anchor elements to
        // its edges and attach components to its object.
        var root = new SceneObject("All", canvas.Transform).Add(new LayoutRect());
        root.Stretch();
        return root;
    }

    /// <summary>
    /// Gives the element an object of its own, named after its type, and returns it as T, so that a
    /// call can go straight on to its Object or use it as a parent.
    /// </summary>
    static T AddElement<T>(LayoutRect parent, T element)
        where T : LayoutRect => new SceneObject(typeof(T).Name, parent.Transform).Add(element);

    /// <summary>
    /// Must sit on an object with a LayoutRect inside a canvas, such as the root from AddCanvas. It
    /// switches the canvas and not its own object, so it keeps ticking while hidden and can show
    /// the legend again when the control type changes.
    /// </summary>
    sealed class ShowForHandControllers : Component
    {
        protected override void OnTick() =>
            Object.Get<LayoutRect>()!.Canvas!.Enabled = GetActiveControlType() == ControlType.HandControllers;
    }
}
