/*
 * Plays the input test scene and checks what its boards, finger displays, gloves and control type
 * selector show. The constructor loads the scene and ticks it until its objects are in place. A
 * test then changes the state of the fake headset, or replaces the source with a simulated mouse
 * and keyboard, ticks the run and reads fills, colours and positions back from the scene. The
 * helpers at the end find a board by its controller and its rows by index, and a state that was
 * set stays until a test changes it.
 */
using Vorlix.Sample;

/// <summary>Tests the input test scene.</summary>
public sealed class InputRoomTests : IDisposable
{
    readonly Run _run = new();
    readonly FakeHeadset _headset = new();

    public InputRoomTests()
    {
        Log.IsSilent = true;
        Havrel.Initialize();
        Enter();
    }

    public void Dispose() => _run.Dispose();

    [Fact]
    public void Each_hands_input_shows_on_its_own_board()
    {
        var (left, right) = (FindBoard(VXInput.Controller.LHandController), FindBoard(VXInput.Controller.RHandController));
        Assert.Equal(
            ["Action 1", "Action 2", "Joystick", "Primary Trigger", "Secondary Trigger", "Options"],
            Rows(left).Select(row => row._label.Content)
        );
        // The right hand has no Options row, yet its panel must keep the size of the left one.
        Assert.Equal(5, Rows(right).Count);
        Assert.Equal(Panel(left).Size, Panel(right).Size);

        _headset.State.Left = _headset.State.Left with { Trigger = 0.4f, Stick = new Vector2(0.5f, -1), Pressed = HandButtons.Secondary };
        _run.Tick();
        Assert.Equal(["Action 2"], PressedRows(left));
        Assert.Empty(PressedRows(right));
        Assert.Equal(0.4f, Find<VXSampleAxis1D>(left, 3).Object.Get<Image>()!.FillAmount);
        // A full deflection moves the dot by 8 units, so a stick at (0.5, -1) puts it at (4, -8).
        // The indices 3 and 2 are the Primary Trigger and Joystick rows in the label order above.
        Assert.Equal(new Vector3(4, -8, 0), Find<VXSampleAxis2D>(left, 2).Transform.LocalPosition);

        _headset.State.Left = DeviceState.Standing.Left;
        _run.Tick();
        Assert.Empty(PressedRows(left));
    }

    [Theory]
    [InlineData(DesktopAction.LeftHand, VXInput.Controller.LHandController)]
    [InlineData(DesktopAction.RightHand, VXInput.Controller.RHandController)]
    internal void Mouse_and_keyboard_can_drive_every_indicator_on_a_board(DesktopAction hand, VXInput.Controller controller)
    {
        var desk = new DesktopInput();
        Headset.Source = new MouseAndKeyboard(desk);
        var board = FindBoard(controller);
        var fingers = Scenes.FindAll<VXSampleFingerDisplay>().Find(display => display.controller == controller)!;
        // Brings every indicator to a common scale from 0 to 1, so that one loop can check that
        // each reaches both ends. The functions read the scene anew on each call.
        var gauges = new Dictionary<string, Func<float>>
        {
            ["Thumb"] = () => fingers._thumb.FillAmount,
            ["Index"] = () => fingers._index.FillAmount,
            ["Grip"] = () => fingers._grip.FillAmount,
        };
        foreach (var row in Rows(board))
        {
            var name = row._label.Content;
            // The lamp is part of the key so that several lamps in a row get entries of their own.
            // Keys that collide would overwrite each other and fail the count below.
            foreach (var lamp in row.Object.GetAllInChildren<InputLamp>())
                gauges[$"{name} {lamp}"] = () => IsLit(lamp) ? 1 : 0;
            if (row.Object.GetInChildren<VXSampleAxis1D>() is { } pull)
                gauges[$"{name} pull"] = () => pull.Object.Get<Image>()!.FillAmount;
            if (row.Object.GetInChildren<VXSampleAxis2D>() is { } stick)
            {
                // Maps an offset from -8 to 8 onto 0 to 1. A centred stick reads 0.5, so it has to
                // be pushed both ways to count as both empty and full.
                gauges[$"{name} across"] = () => 0.5f + stick.Transform.LocalPosition.X / 16;
                gauges[$"{name} along"] = () => 0.5f + stick.Transform.LocalPosition.Y / 16;
            }
        }

        // Both sets start with all names and lose one when its gauge is seen at that end; a name
        // left over tells which indicator never got there.
        HashSet<string> neverEmpty = [.. gauges.Keys],
            neverFull = [.. gauges.Keys];
        DesktopAction[] keys =
        [
            hand,
            DesktopAction.PrimaryButton,
            DesktopAction.SecondaryButton,
            DesktopAction.Menu,
            DesktopAction.Teleport,
            DesktopAction.StickUp,
            DesktopAction.StickDown,
            DesktopAction.StickLeft,
            DesktopAction.StickRight,
        ];
        foreach (var key in keys)
        {
            desk.Press(key);
            Watch();
            desk.Release(key);
            Watch();
        }

        // The left board has one gauge more for its Options row. The count also keeps the two
        // checks below from passing merely because no gauges were found.
        Assert.Equal(controller == VXInput.Controller.LHandController ? 17 : 16, gauges.Count);
        Assert.Empty(neverEmpty);
        Assert.Empty(neverFull);

        // Ticks for about a second and looks after every tick, so a gauge that reaches an end only
        // briefly is caught as well.
        void Watch()
        {
            for (var i = 0; i < Time.Rate; i++)
            {
                _run.Tick();
                neverEmpty.RemoveWhere(name => gauges[name]() < 0.01f);
                neverFull.RemoveWhere(name => gauges[name]() > 0.99f);
            }
        }
    }

    /// <summary>
    /// Grip 0.6 and index 0.2 already count as curled, and a thumb counts as down when it touches a
    /// button. So grip and index without the thumb give "Thumbs up", and with it "Closed fist".
    /// </summary>
    [Theory]
    [InlineData(0, 0, HandButtons.None, "Open hand")]
    [InlineData(0, 0, HandButtons.Primary, "Thumb down")]
    [InlineData(0.6f, 0, HandButtons.Primary, "Pointing")]
    [InlineData(0.6f, 0, HandButtons.None, "Finger gun")]
    [InlineData(0.6f, 0.2f, HandButtons.None, "Thumbs up")]
    [InlineData(0.6f, 0.2f, HandButtons.Primary, "Closed fist")]
    public void Finger_curls_select_the_gesture_icon(float grip, float index, HandButtons thumb, string sign)
    {
        _headset.State.Right = _headset.State.Right with { Grip = grip, Trigger = index, Touched = thumb };
        _run.Tick();
        var display = Scenes.FindAll<VXSampleFingerDisplay>().Find(display => display.controller == VXInput.Controller.RHandController)!;
        Assert.Equal(sign, display._icon.Sprite!.Name);
        // The bars show the curls as they are, not rounded to the open or closed state that picks
        // the icon.
        Assert.Equal((grip, index), (display._grip.FillAmount, display._index.FillAmount));
    }

    [Fact]
    public void Large_gloves_close_as_the_players_hands_do()
    {
        var glove = Scenes.FindAll<VXSampleHandAnimation>().Find(glove => glove.controller == VXInput.Controller.LHandController)!.Object;
        var (index, pinky) = (glove.Find("index_2")!.Transform, glove.Find("pinky_2")!.Transform);
        var (openIndex, openPinky) = (index.LocalRotation, pinky.LocalRotation);
        _headset.State.Left.Trigger = 1;
        _run.Tick();
        Assert.True(Rotations.Angle(openIndex, index.LocalRotation) > 60);
        // Only the trigger was pulled, so the index finger bends while the pinky, which follows
        // the grip, must stay exactly as it was.
        Assert.Equal(openPinky, pinky.LocalRotation);
    }

    [Fact]
    public void Holding_a_button_for_a_second_selects_the_control_type()
    {
        // The avatar selects the hand controllers a frame after it starts: let this one do so, and keep the next from starting.
        Hold(HandButtons.None, 0.1f);
        VXInput.SetActiveControlType(VXInput.ControlType.None);
        Scenes.Load(nameof(InputTest));
        _run.Tick();
        Player.instance!.Enabled = false;
        _run.Tick();
        Assert.False(Panel(FindBoard(VXInput.Controller.LHandController)).Canvas!.Enabled);

        // Letting go takes back progress at the rate at which holding adds it: 0.6 - 0.3 + 0.6 =
        // 0.9 stays below the second needed, and 0.2 more makes 1.1. With a full reset only 0.8
        // would be reached, and without any loss the choice would already be made here.
        Hold(HandButtons.Primary, 0.6f);
        Hold(HandButtons.None, 0.3f);
        Hold(HandButtons.Primary, 0.6f);
        Assert.Equal(VXInput.ControlType.None, VXInput.GetActiveControlType());

        Hold(HandButtons.Primary, 0.2f);
        Assert.Equal(VXInput.ControlType.HandControllers, VXInput.GetActiveControlType());
        Assert.True(Panel(FindBoard(VXInput.Controller.LHandController)).Canvas!.Enabled);
        Assert.Empty(Scenes.FindAll<VXSampleControllerSelector>());
    }

    [Fact]
    public void The_boards_leave_no_garbage()
    {
        // Two seconds of play come first so that what the scene allocates while starting isn't
        // measured.
        Hold(HandButtons.None, 2);
        Assert.Equal(0, Garbage.Of(() => Hold(HandButtons.None, 1)));
    }

    void Enter()
    {
        Scenes.Load(nameof(InputTest));
        _run.Tick();
        _run.Tick();
        // The gloves appear once the scene has started, and are posed a tick later.
        _run.Tick();
    }

    /// <summary>
    /// Sets the left hand's buttons and plays for the given time. The buttons stay pressed on
    /// return, so a second call with the same button continues the hold. The margin of 0.001 keeps
    /// a rounding remainder from adding a tick.
    /// </summary>
    void Hold(HandButtons buttons, float seconds)
    {
        _headset.State.Left.Pressed = buttons;
        for (var left = seconds; left > 0.001f; left -= Time.UnscaledDelta)
            _run.Tick();
    }

    static VXSampleInputPanel FindBoard(VXInput.Controller controller) =>
        Scenes.FindAll<VXSampleInputPanel>().Find(panel => panel.controller == controller)!;

    static LayoutRect Panel(VXSampleInputPanel panel) => panel.Object.Get<LayoutRect>()!;

    static List<VXSampleInputRow> Rows(VXSampleInputPanel panel) => panel.Object.GetAllInChildren<VXSampleInputRow>();

    /// <summary>
    /// The row index counts from 0 in board order, and the first match in that row is returned.
    /// </summary>
    static T Find<T>(VXSampleInputPanel panel, int row)
        where T : class => Rows(panel)[row].Object.GetInChildren<T>()!;

    /// <summary>The rows whose press lamp is lit.</summary>
    static IEnumerable<string> PressedRows(VXSampleInputPanel panel) =>
        Rows(panel).Where(row => IsLit(row.Object.GetInChildren<VXSamplePress>()!)).Select(row => row._label.Content);

    /// <summary>
    /// A lamp counts as lit when its colour has more green than blue, so a change to the lamps'
    /// colours can break the tests that use this.
    /// </summary>
    static bool IsLit(InputLamp lamp) => lamp.Object.Get<Image>()!.Color is var color && color.G > color.B;
}
