using Vorlix.Sample;
using static Vorlix.VXInput;
using Button = Vorlix.VXInput.Button;

/// <summary>
/// For those who make the game: everything that the controllers tell, as it happens. A board for each hand lists its buttons,
/// and two large gloves close as the player's do.
/// </summary>
internal sealed class InputTest : GameScene
{
    const float GLOVE_SIZE = 2.5f;

    // Units from one side of a board to the other. The height of a row is given.
    const float BOARD_WIDTH = 215;

    static readonly Color _amber = Color.Hex("#FFC247"), _paper = Color.Hex("#F6EAD2"), _glove = Color.Hex("#8792FF"), _ink = Color.Hex("#232843");
    static readonly Color _field = Color.Hex("#33395F"), _groove = Color.Hex("#545B88");

    /// <summary>Far enough for the boards to stand clear of the player's own hands.</summary>
    protected override Pose Start => new(new Vector3(0, 0, -0.5f), Quaternion.Identity);

    protected override void Furnish()
    {
        var room = Model.Load("input_test").Place();
        var row = new Template("Row", BuildRow);
        var fingers = MakeFingers();
        PlaceBoard(Controller.LHandController, Spot("left_board_screen"), row);
        PlaceBoard(Controller.RHandController, Spot("right_board_screen"), row);
        PlaceGlove(Controller.LHandController, Spot("glove_left"), "rig_left", fingers);
        PlaceGlove(Controller.RHandController, Spot("glove_right"), "rig_right", fingers);
        PlaceChoice(Spot("choice"));
        PlaceKeys(Spot("choice"));

        Transform Spot(string name) => room.Part(name).Transform;
    }

    static void PlaceBoard(Controller controller, Transform screen, Template row)
    {
        var board = PutCanvas(screen, BOARD_WIDTH);
        var panel = Put(board, new Image { Color = _field, Radius = 9, Anchor = new Vector2(0.5f, 1), Pivot = new Vector2(0.5f, 1), Position = new Vector2(0, -4), Size = new Vector2(207, 56) });
        var title = Put(panel, new Label { LetterSize = 10, Color = _amber, Anchor = new Vector2(0.5f, 1), Position = new Vector2(0, -15), Size = new Vector2(191, 14) });
        panel.Object.Add(new VXSampleInputPanel
        {
            controller = controller,
            buttons = [Button.Action1, Button.Action2, Button.Joystick, Button.PrimaryTrigger, Button.SecondaryTrigger, Button.Options],
            controllerLabel = title,
            rowTemplate = row,
        });

        var hand = Put(board, new Image { Color = _field, Radius = 9, Anchor = new Vector2(0.5f, 0), Pivot = new Vector2(0.5f, 0), Position = new Vector2(0, 4), Size = new Vector2(207, 66) });
        hand.Object.Add(new VXSampleFingerDisplay
        {
            controller = controller,
            _icon = Put(hand, new Image { Sprite = HandSigns.OPEN, Color = _glove, Position = new Vector2(-70, 0), Size = new Vector2(56) }),
            _thumb = PutGauge(hand, "Thumb", 20),
            _index = PutGauge(hand, "Index", 0),
            _grip = PutGauge(hand, "Grip", -20),
            open = HandSigns.OPEN,
            thumbDown = HandSigns.THUMB_DOWN,
            pointing = HandSigns.POINTING,
            fingerGun = HandSigns.FINGER_GUN,
            closedFist = HandSigns.CLOSED_FIST,
            thumbsUp = HandSigns.THUMBS_UP,
            pinch = HandSigns.PINCH,
        });
    }

    /// <summary>The name on the left, then whether it is pressed and touched, then its axis.</summary>
    static SceneObject BuildRow()
    {
        var top = new SceneObject("Row");
        var row = top.Add(new Rectangle { Anchor = new Vector2(0.5f, 1), Size = new Vector2(207, 26) });
        var name = Put(row, new Label { LetterSize = 11, Color = _paper, Align = TextAlign.Left, Position = new Vector2(-44, 0), Size = new Vector2(103, 20) });
        top.Add(new VXSampleInputRow { _label = name });
        PutLamp("press", 23).Object.Add(new VXSamplePress());
        PutLamp("touch", 52).Object.Add(new VXSampleTouch());

        var groove = Put(row, new Image { Color = _groove, Radius = Image.PILL, Position = new Vector2(84, 0), Size = new Vector2(28, 9) });
        Fill(groove).Object.Add(new VXSampleAxis1D());
        var field = Put(row, new Image { Color = _groove, Sprite = Sprite.DISC, Position = new Vector2(84, 0), Size = new Vector2(24) });
        Put(field, new Image { Color = _amber, Sprite = Sprite.DISC, Size = new Vector2(9) }).Object.Add(new VXSampleAxis2D());
        return top;

        Image PutLamp(string word, float x)
        {
            var lamp = Put(row, new Image { Radius = Image.PILL, Position = new Vector2(x, 0), Size = new Vector2(27, 13) });
            Put(lamp, new Label { Words = word, LetterSize = 8.5f, Color = _ink, Align = TextAlign.Center, Size = new Vector2(27, 11) });
            return lamp;
        }
    }

    static Image PutGauge(Rectangle hand, string name, float y)
    {
        Put(hand, new Label { Words = name, LetterSize = 11, Color = _paper, Align = TextAlign.Left, Position = new Vector2(-12, y), Size = new Vector2(36, 14) });
        return Fill(Put(hand, new Image { Color = _groove, Radius = Image.PILL, Position = new Vector2(52, y), Size = new Vector2(90, 11) }));
    }

    static Image Fill(Rectangle groove)
    {
        var filling = Put(groove, new Image { Color = _amber, Radius = Image.PILL, Fill = FillKind.FromLeft, FillAmount = 0 });
        filling.Stretch();
        return filling;
    }

    static void PlaceGlove(Controller controller, Transform spot, string rig, AnimatorGraph fingers)
    {
        var glove = Place("Glove", spot, new Animator(fingers), new VXSampleHandAnimation { controller = controller });
        glove.Transform.LocalScale = new Vector3(GLOVE_SIZE);
        Model.Load("gloves").Place(rig, glove.Transform);
    }

    /// <summary>Thumb and index each go their own way, the others follow the grip. A thumb that rests on a button lies down already.</summary>
    static AnimatorGraph MakeFingers()
    {
        var clips = Model.Load("gloves").Clips;
        var graph = new AnimatorGraph().Float("Grip").Float("Index").Float("Thumb");
        graph.Layer("Grip").State("Closing", Close("Grip"));
        graph.Layer("Index", 1, "index_1").State("Closing", Close("Index"));
        graph.Layer("Thumb", 1, "thumb_1").State("Closing", ClipBlend.Along("Thumb", (0, clips["open"]), (0.1f, clips["relaxed"]), (1, clips["fist"])));
        return graph;

        ClipBlend Close(string finger) => ClipBlend.Along(finger, (0, clips["open"]), (1, clips["fist"]));
    }

    /// <summary>Seen only as long as nobody has said which controllers he plays with.</summary>
    static void PlaceChoice(Transform place)
    {
        var choice = PutCanvas(place, 280);
        choice.Object.Add(new VXSampleControllerSelectorContainer());
        Put(choice, new Label { Words = "Hold any button on what you play with", LetterSize = 13, Color = _ink, Align = TextAlign.Center, Position = new Vector2(0, 43), Size = new Vector2(280, 16) });
        PutTile(ControlType.HandControllers, "Hands", -105);
        PutTile(ControlType.Mobile3DOFController, "Pointer", -35);
        PutTile(ControlType.Gamepad, "Gamepad", 35);
        PutTile(ControlType.ClickRemote, "Remote", 105);

        void PutTile(ControlType type, string name, float x)
        {
            var tile = Put(choice, new Image { Color = _paper, Radius = 10, Position = new Vector2(x, 0), Size = new Vector2(64, 58) });
            var filling = Put(tile, new Image { Color = _amber, Radius = 10, Fill = FillKind.FromBottom, FillAmount = 0 });
            filling.Stretch();
            Put(tile, new Label { Words = name, Align = TextAlign.Center, Size = new Vector2(64, 20) });
            var cover = Put(tile, new Image { Color = _ink.WithAlpha(0.6f), Radius = 10 });
            cover.Stretch();
            tile.Object.Add(new VXSampleControllerSelector { controlType = type, fillImage = filling, disabledImage = cover });
        }
    }

    /// <summary>The game itself needs few of these buttons, so nothing else tells where they are on a desk. It takes the choice's place.</summary>
    static void PlaceKeys(Transform place)
    {
        (string Key, string Does)[] keys =
        [
            ("Left, right click", "Right, left fist"),
            ("Shift + click, 1", "Open hand, thumb up"),
            ("X, C", "Action 1, Action 2"),
            ("Arrows, Space", "Joystick"),
            ("M", "Options"),
        ];
        const float LINE = 16;
        var sign = PutCanvas(place, 280);
        sign.Object.Add(new ShownOnceChosen());
        var card = Put(sign, new Image { Color = _field, Radius = 9, Position = new Vector2(0, -22), Size = new Vector2(250, LINE * (keys.Length + 1) + 14) });
        var y = LINE * keys.Length / 2;
        foreach (var (key, does) in keys)
        {
            Put(card, new Label { Words = key, LetterSize = 13, Color = _amber, Align = TextAlign.Left, Position = new Vector2(-62, y), Size = new Vector2(106, LINE) });
            Put(card, new Label { Words = does, LetterSize = 13, Color = _paper, Align = TextAlign.Left, Position = new Vector2(56, y), Size = new Vector2(130, LINE) });
            y -= LINE;
        }

        Put(card, new Label { Words = "Keys go to the hand that clicked last", LetterSize = 12, Color = _glove, Align = TextAlign.Center, Position = new Vector2(0, y), Size = new Vector2(240, LINE) });
    }

    /// <param name="place">Says how wide and high it is.</param>
    /// <param name="width">In units of the canvas.</param>
    static Rectangle PutCanvas(Transform place, float width)
    {
        var facts = Model.Load("input_test").Node(place.Object.Name);
        var unit = facts.Number("width", otherwise: 1) / width;
        var canvas = Place("Canvas", place, new Canvas { Size = new Vector2(width, facts.Number("height") / unit) });
        canvas.Transform.LocalScale = new Vector3(unit);
        var all = new SceneObject("All", canvas.Transform).Add(new Rectangle());
        all.Stretch();
        return all;
    }

    static T Put<T>(Rectangle on, T what) where T : Rectangle => new SceneObject(typeof(T).Name, on.Transform).Add(what);

    sealed class ShownOnceChosen : Component
    {
        protected override void OnTick() => Object.Get<Rectangle>()!.Canvas!.Enabled = GetActiveControlType() == ControlType.HandControllers;
    }
}
