/*
 * Plays the InputTest scene with made-up hand input and reads the result back from labels, lamps,
 * fill amounts, stick knobs and finger bones. The constructor starts the game data and enters the
 * scene, so a test begins with the boards in place. A test then writes to the shared
 * _headset.State, or puts another source in its place, and ticks _run, because a new state shows
 * on the boards only after a tick. The helpers at the end find a board by its controller and its
 * rows by their index.
 */
using Vorlix;
using Vorlix.Sample;

/// <summary>Visits to the room where one sees what the controllers tell.</summary>
public sealed class InputRoomTests : IDisposable
{
    readonly Run _run = new();
    /// <summary>
    /// Must come after _run: field initializers run from top to bottom, and building the Puppet
    /// makes it the source of the headset's state for this run.
    /// </summary>
    readonly Puppet _headset = new();

    public InputRoomTests()
    {
        Log.IsSilent = true;
        Havrel.Begin();
        Enter();
    }

    public void Dispose() => _run.Dispose();

    [Fact]
    public void Whatever_a_hand_does_is_seen_on_its_own_board()
    {
        var (left, right) = (FindBoard(VXInput.Controller.LHandController), FindBoard(VXInput.Controller.RHandController));
        Assert.Equal(["Action 1", "Action 2", "Joystick", "Primary Trigger", "Secondary Trigger", "Options"], Rows(left).Select(row => row._label.Words));
        Assert.Equal(5, Rows(right).Count);
        // The right board has one row less (5 against 6) and still has to be as high as the left
        // one.
        Assert.Equal((186, 186), (Panel(left).Size.Y, Panel(right).Size.Y));

        // Rows count from 0, so row 3 is the Primary Trigger and row 2 the Joystick. The trigger's
        // 0.4 is expected unchanged as fill amount, while the stick is scaled by 8: (0.5, -1) puts
        // the knob at (4, -8).
        _headset.State.Left = _headset.State.Left with { Trigger = 0.4f, Stick = new Vector2(0.5f, -1), Pressed = HandButtons.Second };
        _run.Tick();
        Assert.Equal(["Action 2"], Lit(left));
        Assert.Empty(Lit(right));
        Assert.Equal(0.4f, Find<VXSampleAxis1D>(left, 3).Object.Get<Image>()!.FillAmount);
        Assert.Equal(new Vector3(4, -8, 0), Find<VXSampleAxis2D>(left, 2).Transform.LocalPosition);

        _headset.State.Left = DeviceState.Standing.Left;
        _run.Tick();
        Assert.Empty(Lit(left));
    }

    [Theory]
    [InlineData(Control.LeftHand, VXInput.Controller.LHandController)]
    [InlineData(Control.RightHand, VXInput.Controller.RHandController)]
    internal void With_mouse_and_keyboard_all_that_a_board_shows_can_be_made_to_move(Control hand, VXInput.Controller controller)
    {
        var desk = new Desk();
        // Takes the place of the Puppet from the constructor, so _headset.State has no effect in
        // this test.
        Headset.Source = new MouseAndKeyboard(desk);
        var board = FindBoard(controller);
        var fingers = Scenes.FindAll<VXSampleFingerDisplay>().Find(display => display.controller == controller)!;
        // Maps a name to a function that reads the current value, scaled so that 0 is empty and 1
        // is full. They are functions because Watch has to read them anew after every tick.
        var gauges = new Dictionary<string, Func<float>>
        {
            ["Thumb"] = () => fingers._thumb.FillAmount,
            ["Index"] = () => fingers._index.FillAmount,
            ["Grip"] = () => fingers._grip.FillAmount,
        };
        foreach (var row in Rows(board))
        {
            var name = row._label.Words;
            foreach (var lamp in row.Object.GetAllInChildren<Lamp>())
                gauges[$"{name} {lamp}"] = () => IsLit(lamp) ? 1 : 0;
            if (row.Object.GetInChildren<VXSampleAxis1D>() is { } pull)
                gauges[$"{name} pull"] = () => pull.Object.Get<Image>()!.FillAmount;
            if (row.Object.GetInChildren<VXSampleAxis2D>() is { } stick)
            {
                // The knob moves between -8 and 8, so dividing by 16 and adding 0.5 gives 0 to 1:
                // a knob at 4 reads 0.75. A stick at rest reads 0.5 and counts as neither empty
                // nor full until it is pushed both ways.
                gauges[$"{name} across"] = () => 0.5f + stick.Transform.LocalPosition.X / 16;
                gauges[$"{name} along"] = () => 0.5f + stick.Transform.LocalPosition.Y / 16;
            }
        }

        // Both sets begin with all names, and Watch strikes out what it has seen empty or full.
        // What is left at the end is a gauge that no key could move all the way.
        HashSet<string> neverEmpty = [.. gauges.Keys], neverFull = [.. gauges.Keys];
        foreach (var key in (Control[])[hand, Control.FirstButton, Control.SecondButton, Control.Menu, Control.Go, Control.StickUp, Control.StickDown, Control.StickLeft, Control.StickRight])
        {
            desk.Press(key);
            Watch();
            desk.Release(key);
            Watch();
        }

        // Guards the two checks below, which would also pass if gauges were missing. The left
        // board's additional row accounts for the one gauge more.
        Assert.Equal(controller == VXInput.Controller.LHandController ? 17 : 16, gauges.Count);
        Assert.Empty(neverEmpty);
        Assert.Empty(neverFull);

        void Watch()
        {
            // Looks after every tick and not just at the last, so a value that gets to its end
            // only for a moment is counted too. The margins of 0.01 allow for values that come
            // close to 0 or 1 without meeting them.
            for (var i = 0; i < 72; i++)
            {
                _run.Tick();
                neverEmpty.RemoveWhere(name => gauges[name]() < 0.01f);
                neverFull.RemoveWhere(name => gauges[name]() > 0.99f);
            }
        }
    }

    [Theory]
    [InlineData(0, 0, HandButtons.None, "Open hand")]
    [InlineData(0, 0, HandButtons.First, "Thumb down")]
    [InlineData(0.6f, 0, HandButtons.First, "Pointing")]
    [InlineData(0.6f, 0, HandButtons.None, "Finger gun")]
    [InlineData(0.6f, 0.2f, HandButtons.None, "Thumbs up")]
    [InlineData(0.6f, 0.2f, HandButtons.First, "Closed fist")]
    public void Fingers_make_signs(float grip, float index, HandButtons thumb, string sign)
    {
        // The thumb is read from Touched, not Pressed: resting it on a button is enough to put it
        // down. With grip 0.6 and index 0 that alone decides between "Pointing" and "Finger gun",
        // and an index of 0.2 already counts as bent.
        _headset.State.Right = _headset.State.Right with { Grip = grip, Trigger = index, Touched = thumb };
        _run.Tick();
        var display = Scenes.FindAll<VXSampleFingerDisplay>().Find(display => display.controller == VXInput.Controller.RHandController)!;
        Assert.Equal(sign, display._icon.Sprite!.Name);
        Assert.Equal((grip, index), (display._grip.FillAmount, display._index.FillAmount));
    }

    [Fact]
    public void Large_gloves_close_as_the_players_hands_do()
    {
        var glove = Scenes.FindAll<VXSampleHandAnimation>().Find(glove => glove.controller == VXInput.Controller.LHandController)!.Object;
        var (index, pinky) = (glove.Find("index_2")!.Transform, glove.Find("pinky_2")!.Transform);
        // Taken before the trigger is pulled, as the test compares against the open hand. The
        // trigger may bend the index finger only, so the pinky has to keep exactly this rotation.
        var (openIndex, openPinky) = (index.LocalRotation, pinky.LocalRotation);
        _headset.State.Left.Trigger = 1;
        _run.Tick();
        Assert.True(Rotations.Angle(openIndex, index.LocalRotation) > 60);
        Assert.Equal(openPinky, pinky.LocalRotation);
    }

    [Fact]
    public void Who_holds_a_button_for_a_second_chooses_his_controllers()
    {
        // The control type has to be cleared before the scene is entered again, because the choice
        // is offered, and the boards are hidden, only while none is set.
        VXInput.SetActiveControlType(VXInput.ControlType.None);
        Enter();
        Assert.False(Panel(FindBoard(VXInput.Controller.LHandController)).Canvas!.Enabled);

        // Letting go takes time back instead of starting from zero. At an even pace 0.6 - 0.3 +
        // 0.6 gives 0.9, just short of a second, and the 0.2 below makes it 1.1. A count that only
        // grew would be done at 1.2 here, and one that began anew would still be at 0.8 after the
        // last hold.
        Hold(HandButtons.First, 0.6f);
        Hold(HandButtons.None, 0.3f);
        Hold(HandButtons.First, 0.6f);
        Assert.Equal(VXInput.ControlType.None, VXInput.GetActiveControlType());

        Hold(HandButtons.First, 0.2f);
        Assert.Equal(VXInput.ControlType.HandControllers, VXInput.GetActiveControlType());
        Assert.True(Panel(FindBoard(VXInput.Controller.LHandController)).Canvas!.Enabled);
        Assert.Empty(Scenes.FindAll<VXSampleControllerSelector>());
    }

    [Fact]
    public void The_boards_leave_no_garbage()
    {
        // Lets the scene run for two seconds first, so that what is allocated once at the
        // beginning does not count as garbage of the steady state.
        Hold(HandButtons.None, 2);
        Assert.Equal(0, Garbage.Of(() => Hold(HandButtons.None, 1)));
    }

    void Enter()
    {
        Scenes.Load(nameof(InputTest));
        _run.Tick();
        _run.Tick();
    }

    void Hold(HandButtons buttons, float seconds)
    {
        // The buttons stay as they are when the method returns. Two calls with the same button are
        // therefore one long press, and a release needs a call with None.
        _headset.State.Left.Pressed = buttons;
        // Stops at 0.001 rather than 0, because rounding in the repeated subtraction could
        // otherwise leave a tiny rest and cost one tick more.
        for (var left = seconds; left > 0.001f; left -= Time.UnscaledDelta)
            _run.Tick();
    }

    static VXSampleInputPanel FindBoard(VXInput.Controller controller) => Scenes.FindAll<VXSampleInputPanel>().Find(panel => panel.controller == controller)!;

    static Rectangle Panel(VXSampleInputPanel panel) => panel.Object.Get<Rectangle>()!;

    static List<VXSampleInputRow> Rows(VXSampleInputPanel panel) => panel.Object.GetAllInChildren<VXSampleInputRow>();

    static T Find<T>(VXSampleInputPanel panel, int row) where T : class => Rows(panel)[row].Object.GetInChildren<T>()!;

    /// <summary>The rows that say they are pressed.</summary>
    static IEnumerable<string> Lit(VXSampleInputPanel panel) =>
        Rows(panel).Where(row => IsLit(row.Object.GetInChildren<VXSamplePress>()!)).Select(row => row._label.Words);

    /// <summary>
    /// A lamp counts as lit when its colour has more green than blue. White and grey have equal
    /// parts of both and so count as unlit.
    /// </summary>
    static bool IsLit(Lamp lamp) => lamp.Object.Get<Image>()!.Color is var color && color.G > color.B;
}
