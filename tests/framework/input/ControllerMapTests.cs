/*
 * Runs the shared input and controller base classes on a toy device whose raw state the tests
 * write themselves. ToyController declares which raw buttons feed which virtual ones, and ToyInput
 * answers the base class's Resolve calls from its Pressed, Pulls and Sticks collections while it
 * records axis reads and rumble calls. The constructor enters a scene before it initializes the
 * toy and subscribes it to updates, so a tick of the run reaches the toy too.
 */
using Vorlix.Input;
using static Vorlix.VXInput;
using Button = Vorlix.VXInput.Button;

/// <summary>Tests virtual button mapping with a fake one-handed controller.</summary>
public sealed class ControllerMapTests : IDisposable
{
    const Controller HAND = Controller.RHandController;

    readonly Run _run = new();
    readonly ToyInput _toy = new();

    public ControllerMapTests()
    {
        Log.IsSilent = true;
        TestScene.Enter("One");
        _toy.Initialize();
        // The pulse test depends on this: it clears Shaken and expects a plain tick to send the
        // rumble again.
        _toy.SubscribeToUpdates(true);
    }

    public void Dispose() => _run.Dispose();

    /// <summary>
    /// The order matters: the mapping test expects the raw buttons of Button.Any in the order of
    /// this enum, and GetDefaultDefs lists them the same way.
    /// </summary>
    internal enum ToyButton
    {
        Red,
        Blue,
        Pull,
        Lever,
        Ball,
        Wheel,
    }

    [Fact]
    public void Raw_and_virtual_buttons_map_many_to_many()
    {
        _toy.Pressed.Add(ToyButton.Blue);
        Assert.True(_toy.GetButton(Button.Action1, HAND));
        Assert.True(_toy.GetButton(Button.Action2, HAND));
        // Blue feeds both actions but Red only Action1, so swapping the one pressed button must
        // release Action2 and keep Action1.
        _toy.Pressed[0] = ToyButton.Red;
        Assert.True(_toy.GetButton(Button.Action1, HAND));
        Assert.False(_toy.GetButton(Button.Action2, HAND));
    }

    [Fact]
    public void The_largest_axis_deflection_wins()
    {
        (_toy.Pulls[ToyButton.Pull], _toy.Pulls[ToyButton.Lever]) = (-0.5f, 0.2f);
        // Pulls are compared by signed value and not by size: 0.2 beats -0.5, and with both below
        // zero the result stays at 0.
        Assert.Equal(0.2f, _toy.GetAxis1D(Button.PrimaryTrigger, HAND));
        _toy.Pulls[ToyButton.Lever] = -0.1f;
        Assert.Equal(0, _toy.GetAxis1D(Button.PrimaryTrigger, HAND));

        (_toy.Sticks[ToyButton.Ball], _toy.Sticks[ToyButton.Wheel]) = (new Vector2(0.3f, 0.4f), new Vector2(0.5f, 0));
        // Sticks are compared by length. Both are 0.5 long here, and Ball, which is listed first,
        // is returned; then Wheel wins with 0.6 and keeps its negative sign.
        Assert.Equal(new Vector2(0.3f, 0.4f), _toy.GetAxis2D(Button.Joystick, HAND));
        _toy.Sticks[ToyButton.Wheel] = new Vector2(-0.6f, 0);
        Assert.Equal(new Vector2(-0.6f, 0), _toy.GetAxis2D(Button.Joystick, HAND));
    }

    [Fact]
    public void A_finger_is_read_from_the_device_once_per_tick_even_by_late_readers()
    {
        _toy.Pulls[ToyButton.Pull] = 0.5f;
        Assert.Equal(0.5f, _toy.GetFinger(Finger.Index, HAND));
        _toy.Pulls[ToyButton.Pull] = 0.9f;
        // The second call in the same tick gets the remembered 0.5, although the device already
        // says 0.9, and Reads stays at 1.
        Assert.Equal(0.5f, _toy.GetFinger(Finger.Index, HAND));
        Assert.Equal(1, _toy.Reads);

        // LateReader asks during OnLate, while the pull is still 0.9. The 0.3 expected after the
        // tick shows that a value remembered that late isn't carried into the next reading.
        new SceneObject("Late").Add(new LateReader { Toy = _toy });
        _run.Tick();
        _toy.Pulls[ToyButton.Pull] = 0.3f;
        Assert.Equal(0.3f, _toy.GetFinger(Finger.Index, HAND));
    }

    [Fact]
    public void A_pulse_ends_that_of_a_controller_that_shares_its_place()
    {
        _toy.StartRumblePulse(Controller.LHandController, strength: 1, length: 5);
        _toy.StartRumblePulse(Controller.Gamepad, strength: 1, length: 5);
        _run.Tick(2);
        // Drops what the first two ticks recorded, so the list shows only who still shakes: the
        // gamepad, whose pulse started last.
        _toy.Shaken.Clear();
        _run.Tick();
        Assert.Equal([Controller.Gamepad], _toy.Shaken);
    }

    [Fact]
    public void A_mapping_file_remaps_the_listed_buttons_and_leaves_the_rest()
    {
        // The fake controller's mapping file, covering the first two of its six buttons.
        var name = $"Maps_Toy_{Guid.NewGuid()}";
        // The file lies among the program's own texts, so its name is unique to this run and the
        // finally block removes it even when an assertion fails.
        var file = AssetFiles.PathOf($"texts/VorlixSettings/{name}.json");
        File.WriteAllText(file, """{"Items":[{"virtualButtons":[512, 7, -1]},{}]}""");
        try
        {
            var defs = LoadButtonDefs(new ToyController().GetDefaultDefs(), name);
            var table = NewLookupTableFromDefs(defs);
            Assert.Equal([ToyButton.Red], GetRawButtons(Button.Action2, table)!);
            // The empty second item strips Blue of its default buttons, and Red moved away from
            // Action1, so nothing is left there. The lookup then gives null and not an empty list.
            Assert.Null(GetRawButtons(Button.Action1, table));
            Assert.Equal([ToyButton.Pull, ToyButton.Lever], GetRawButtons(Button.PrimaryTrigger, table)!);
            // Blue still counts towards Any, although its item in the file names no virtual
            // button.
            Assert.Equal(Enum.GetValues<ToyButton>(), GetRawButtons(Button.Any, table)!);
        }
        finally
        {
            File.Delete(file);
        }
    }

    sealed class ToyController : VXControllerBase<ToyButton>
    {
        public ToyController()
            : base("Toy", VRController.None, "Maps_Toy", HAND, supportsRumble: false) => Initialize();

        /// <summary>
        /// Items of a mapping file are matched to this list by position, so moving an entry changes
        /// which button a file remaps. Two raw buttons share each axis to let the tests make them
        /// compete.
        /// </summary>
        public override List<ButtonDef<ToyButton>> GetDefaultDefs() =>
            [
                new(ToyButton.Red, "Red", Button.Action1),
                new(ToyButton.Blue, "Blue", Button.Action1, Button.Action2),
                new(ToyButton.Pull, "Pull", Button.PrimaryTrigger) { supportsAxis1D = true },
                new(ToyButton.Lever, "Lever", Button.PrimaryTrigger) { supportsAxis1D = true },
                new(ToyButton.Ball, "Ball", Button.Joystick) { supportsAxis2D = true },
                new(ToyButton.Wheel, "Wheel", Button.Joystick) { supportsAxis2D = true },
            ];

        protected override void SetFingerPoseButtons() => indexPoseButtons = [ToyButton.Pull];
    }

    sealed class ToyInput : VXSDKInputBase<ToyButton>
    {
        public List<ToyButton> Pressed { get; } = [];
        public Dictionary<ToyButton, float> Pulls { get; } = [];
        public Dictionary<ToyButton, Vector2> Sticks { get; } = [];
        public int Reads { get; private set; }
        public List<Controller> Shaken { get; } = [];

        protected override void LoadHandControllers() => controller_RHand = new ToyController();

        /// <summary>
        /// The controller is ignored here and in the axis methods: the toy has a single state,
        /// whichever hand is asked for.
        /// </summary>
        protected override bool ResolveButton(ToyButton raw, Controller controller) => Pressed.Contains(raw);

        protected override bool ResolveRumble(Controller controller, float strength, float frequency)
        {
            Shaken.Add(controller);
            return true;
        }

        /// <summary>
        /// Counts each call, which is how the finger test tells a fresh read from a remembered one.
        /// A button without an entry reads as 0.
        /// </summary>
        protected override float ResolveAxis1D(ToyButton raw, Controller controller)
        {
            Reads++;
            return Pulls.GetValueOrDefault(raw);
        }

        protected override Vector2 ResolveAxis2D(ToyButton raw, Controller controller) => Sticks.GetValueOrDefault(raw);
    }

    sealed class LateReader : Component
    {
        public required ToyInput Toy { get; init; }

        protected override void OnLate() => Toy.GetFinger(Finger.Index, HAND);
    }
}
