/*
 * Tests the static VXInput interface on a fake headset with two hand controllers. For buttons,
 * axes and fingers a test sets the raw state of a hand, ticks the run so that it is sampled, and
 * queries virtual buttons through a single hand, both hands or the active one. Rumble flows the
 * other way: a test requests it from VXInput and reads it from Headset.Left and Headset.Right.
 * Entering the scene in the constructor sets up the input, and _events collects log entries or
 * raised events for comparison.
 */
using static Vorlix.VXInput;
using Button = Vorlix.VXInput.Button;

public sealed class InputTests : IDisposable
{
    readonly Run _run = new();
    readonly FakeHeadset _headset = new();
    readonly List<string> _events = [];

    public InputTests()
    {
        Log.IsSilent = true;
        TestScene.Enter("One");
    }

    public void Dispose() => _run.Dispose();

    [Fact]
    public void The_headset_reports_two_hand_controllers()
    {
        Assert.Equal("Orvane Wand V2/Solo (Left)", GetControllerName(Controller.LHandController));
        Assert.Equal(VRController.OrvaneSoloController, GetControllerModel(Controller.RHandController));
        Assert.True(ControllerHasRumbleSupport(Controller.LHandController));
        Assert.Equal(ControlType.HandControllers, GetActiveControlType());
        Assert.True(SupportsControlType(ControlType.HandControllers));
        Assert.False(SupportsControlType(ControlType.Gamepad));
        Assert.False(SupportsControlType(ControlType.None));

        Assert.True(SupportsVirtualButton(Button.Options, Controller.LHandController));
        // Only the left controller has an Options button, which is why the tests press Menu on the
        // left hand.
        Assert.False(SupportsVirtualButton(Button.Options, Controller.RHandController));
        Assert.True(SupportsTouch(Button.PrimaryTrigger, Controller.RHandController));
        Assert.False(SupportsTouch(Button.SecondaryTrigger, Controller.RHandController));
        Assert.True(SupportsAxis2D(Button.Joystick, Controller.AnyHandController));
        Assert.False(SupportsAxis1D(Button.Action1, Controller.AnyHandController));
    }

    [Theory]
    [InlineData(HandButtons.Primary, Button.Action1)]
    [InlineData(HandButtons.Secondary, Button.Action2)]
    [InlineData(HandButtons.Stick, Button.Joystick)]
    [InlineData(HandButtons.Menu, Button.Options)]
    internal void Each_raw_button_maps_to_its_own_virtual_button_and_no_other(HandButtons pressed, Button virtualButton)
    {
        _headset.State.Left.Pressed = pressed;
        _run.Tick();
        // Any press also counts as Button.Any, so two virtual buttons are expected for one raw
        // button.
        Assert.Equal([virtualButton, Button.Any], ButtonsWhere(button => GetButton(button, Controller.LHandController)));
        Assert.Equal([virtualButton, Button.Any], ButtonsWhere(button => GetButtonDown(button, Controller.AnyHandController)));
        Assert.Empty(ButtonsWhere(button => GetButton(button, Controller.RHandController)));

        _headset.State.Left.Pressed = HandButtons.None;
        _run.Tick();
        // The left hand stays the active controller after its release, so the release can still be
        // seen through Controller.Active.
        Assert.Equal([virtualButton, Button.Any], ButtonsWhere(button => GetButtonUp(button, Controller.Active)));
        Assert.Empty(ButtonsWhere(button => GetButton(button, Controller.Active)));
    }

    [Fact]
    public void An_undefined_virtual_button_is_never_pressed_and_logs_an_error()
    {
        _headset.State.Left.Pressed = HandButtons.Primary;
        _run.Tick();
        // Added after the tick, so that only entries caused by the queries below are collected.
        Log.Written.AddCallback(entry => _events.Add(entry.Text));
        // Action5 is known but no raw button feeds it, so it is quietly false. The combination of
        // two triggers below has no entry in the table at all, and that is what gets logged.
        Assert.False(GetButton(Button.Action5, Controller.LHandController));
        Assert.Empty(_events);

        Assert.False(GetButton(Button.PrimaryTrigger | Button.SecondaryTrigger, Controller.LHandController));
        Assert.Contains("isn't defined in the lookup table", Assert.Single(_events));
    }

    [Fact]
    public void The_combined_axis_of_both_hands_is_clamped()
    {
        _headset.State.Left = _headset.State.Left with { Trigger = 0.7f, Grip = 0.2f, Stick = new Vector2(0.8f, -0.9f) };
        _headset.State.Right = _headset.State.Right with { Trigger = 0.7f, Stick = new Vector2(0.8f, -0.9f) };
        _run.Tick();
        Assert.Equal(0.7f, GetAxis1D(Button.PrimaryTrigger, Controller.RHandController));
        // The hands are added and then clamped: 0.7 + 0.7 = 1.4 becomes 1. The stick is clamped
        // per component, 1.6 to 1 and -1.8 to -1, so its length may exceed 1.
        Assert.Equal(1, GetAxis1D(Button.PrimaryTrigger, Controller.AnyHandController));
        Assert.Equal(0.2f, GetAxis1D(Button.SecondaryTrigger, Controller.AnyHandController));
        Assert.Equal(new Vector2(1, -1), GetAxis2D(Button.Joystick, Controller.AnyHandController));
        // The test sets no touch flag; the deflected stick alone has to count as touched.
        Assert.True(GetTouch(Button.Joystick, Controller.LHandController), "Nobody pushes a stick without a thumb on it");
    }

    [Fact]
    public void The_hand_that_pressed_last_is_the_active_one()
    {
        Events.OnLastUsedControllerChanged.Subscribe(controller => _events.Add($"{controller}"));
        Assert.Equal(Controller.None, GetActiveController());

        // When both hands press in the same tick, the left one becomes active and a single event
        // is raised.
        _headset.State.Left.Pressed = _headset.State.Right.Pressed = HandButtons.Secondary;
        _run.Tick();
        Assert.True(GetButton(Button.Action2, Controller.Active));
        _headset.State.Right.Pressed = HandButtons.None;
        _run.Tick();
        // Releasing a button didn't move the active role, but this new press does, although the
        // left hand still holds its own button.
        _headset.State.Right.Pressed = HandButtons.Primary;
        _run.Tick();
        Assert.Equal(["LHandController", "RHandController"], _events);
        Assert.True(GetButton(Button.Action1, Controller.Active));
        // The left hand still holds Action2, so this fails if Active looks at more than the hand
        // that pressed last.
        Assert.False(GetButton(Button.Action2, Controller.Active));
    }

    /// <summary>
    /// The columns are trigger, touched buttons and grip, then the expected index and thumb.
    /// Touching the trigger lifts the index to at least 0.1, so 0.05 becomes 0.1 while 0.6 stays. A
    /// thumb on a button or on its rest reads 0.1.
    /// </summary>
    [Theory]
    [InlineData(0, HandButtons.None, 0, 0, 0)]
    [InlineData(0.05f, HandButtons.Trigger, 0, 0.1f, 0)]
    [InlineData(0.6f, HandButtons.Trigger | HandButtons.Secondary, 0.3f, 0.6f, 0.1f)]
    [InlineData(1, HandButtons.Thumb, 1, 1, 0.1f)]
    internal void Finger_curls_follow_the_controllers_sensors(float trigger, HandButtons touched, float grip, float index, float thumb)
    {
        _headset.State.Right = _headset.State.Right with { Trigger = trigger, Grip = grip, Touched = touched };
        _run.Tick();
        Assert.Equal(
            (thumb, index),
            (GetFinger(Finger.Thumb, Controller.RHandController), GetFinger(Finger.Index, Controller.RHandController))
        );
        // The pinky and the grip as a whole are both read from the one grip sensor.
        Assert.Equal(
            (grip, grip),
            (GetFinger(Finger.Pinky, Controller.RHandController), GetFinger(Finger.Grip, Controller.RHandController))
        );
    }

    [Theory]
    [InlineData(Controller.None)]
    [InlineData(Controller.Active)]
    [InlineData(Controller.AnyHandController)]
    [InlineData(Controller.Gamepad)]
    internal void A_missing_controller_has_no_fingers_and_never_rumbles(Controller controller)
    {
        Assert.Equal(0, GetFinger(Finger.Index, controller));
        Assert.False(SupportsFinger(Finger.Index, controller));
        Assert.Equal("Undefined", GetControllerName(controller));
        Assert.Equal(default, GetControllerTrackingOffsets(controller));
        // Both hands together have no fingers or name of their own, but they do rumble, so a pulse
        // for them would rightly break the check below.
        if (controller != Controller.AnyHandController)
            StartRumblePulse(controller, RumblePulseStrength.High, RumblePusleLength.Long);

        Assert.Equal((0, 0), (Headset.Left.Rumble, Headset.Right.Rumble));
    }

    [Fact]
    public void Rumble_lasts_only_while_it_is_requested()
    {
        for (var i = 0; i < 10; i++)
        {
            SetRumble(Controller.LHandController, 0.5f, 0.8f);
            _run.Tick();
            Assert.Equal((0.5f, 0.8f), (Headset.Left.Rumble, Headset.Left.RumbleFrequency));
        }

        // One tick without a new request is enough to stop the rumble, so callers must repeat
        // SetRumble on every tick.
        _run.Tick();
        Assert.Equal((0, 0), (Headset.Left.Rumble, Headset.Right.Rumble));
    }

    [Fact]
    public void A_pulse_ends_by_itself_in_real_time_whatever_the_game_does_meanwhile()
    {
        StartRumblePulse(Controller.AnyHandController, RumblePulseStrength.High, RumblePusleLength.Long);
        // The pause and the scene change come after the pulse has started, and neither may stretch
        // or cut its 0.6 seconds.
        Time.Pause(this);
        TestScene.Enter("Two");
        Assert.Equal(0.6f, SecondsOf(Headset.Left), 0.05f);
        Assert.Equal(0, Headset.Right.Rumble);
    }

    [Fact]
    public void A_new_pulse_replaces_the_previous_one()
    {
        StartRumblePulse(Controller.RHandController, 0.2f, 5);
        _run.Tick();
        _run.Tick();
        StartRumblePulse(Controller.RHandController, RumblePulseStrength.Medium, RumblePusleLength.Medium);
        // No tick lies between the new pulse and this check, so its strength must apply at once.
        // The old pulse would have run for 5 seconds, which the duration below rules out.
        Assert.Equal(0.6f, Headset.Right.Rumble);
        Assert.Equal(0.3f, SecondsOf(Headset.Right), 0.05f);
    }

    [Fact]
    public void Button_events_are_raised_for_either_hand()
    {
        // The events come from polling in UpdateEvents, so the test hooks that to the update
        // itself.
        VXCore.OnUpdate.Subscribe(Events.UpdateEvents);
        Events.Button.OnAction1ButtonDown.Subscribe(() => _events.Add("down"));
        Events.Button.OnAction1ButtonUp.Subscribe(() => _events.Add("up"));
        Events.Touch.OnAction1TouchDown.Subscribe(() => _events.Add("touched"));
        Events.Button.OnOptionsButtonDown.Subscribe(() => _events.Add("menu"));

        _headset.State.Left.Pressed = _headset.State.Right.Pressed = HandButtons.Primary;
        _run.Tick();
        _run.Tick();
        _headset.State.Left.Pressed = HandButtons.Menu;
        _run.Tick();
        // In the first tick each hand raises its own events, buttons before touches. The second
        // tick only holds and adds nothing. In the third the left hand trades Primary for Menu,
        // which gives one "up", as the right hand still holds on.
        Assert.Equal(["down", "down", "touched", "touched", "up", "menu"], _events);
    }

    [Fact]
    public void Without_a_known_headset_nothing_is_ever_pressed()
    {
        // A second run starts afresh without entering a scene, so that Initialize can be called
        // here with a platform that has no known headset. The log is silenced again for it.
        using var run = new Run();
        Log.IsSilent = true;
        Log.Written.AddCallback(entry => _events.Add($"{entry.Level}"));
        VXInput.Initialize(VRPlatform.PlayStationVR);
        Assert.Equal("Error", Assert.Single(_events));
        Assert.False(GetButton(Button.Any, Controller.AnyHandController));
        Assert.Equal(
            (0, Vector2.Zero),
            (GetAxis1D(Button.PrimaryTrigger, Controller.Active), GetAxis2D(Button.Joystick, Controller.Active))
        );
        // The name is empty here, whereas a missing controller of a known headset is called
        // "Undefined".
        Assert.Equal(
            ("", VRController.None),
            (GetControllerName(Controller.LHandController), GetControllerModel(Controller.LHandController))
        );
        Assert.Equal(Mobile3DOFHandedness.Center, Get3DOFHandedness());
    }

    [Theory]
    [InlineData(ControlType.HandControllers, "Left Hand Controller, Right Hand Controller")]
    [InlineData(ControlType.Mobile3DOFController, "3DOF Controller")]
    [InlineData(ControlType.Gamepad, "")]
    internal void Controller_models_spawn_once_the_control_type_is_known(ControlType chosen, string names)
    {
        var made = new List<SceneObject>();
        // The template names its objects "Model", so the names expected below prove that the
        // spawner renames what it makes. The list shows how many were made and in which order.
        var model = new Template("Model", () =>
        {
            made.Add(new SceneObject("Model"));
            return made[^1];
        });
        // The scene has already selected the hand controllers, so the type is cleared before the
        // spawner exists; otherwise it could spawn on the first tick.
        SetActiveControlType(ControlType.None);
        new SceneObject("Spawner").Add(
            new Vorlix.Input.VXControllerSpawner
            {
                leftHandController = model,
                rightHandController = model,
                mobile3DOFController = model,
            }
        );
        _run.Tick();
        Assert.Empty(made);

        SetActiveControlType(chosen);
        _run.Tick();
        Assert.Equal(names, string.Join(", ", made.Select(thing => thing.Name)));
    }

    [Fact]
    public void Polling_input_leaves_no_garbage()
    {
        // The static lambda can't capture anything, so the polling code itself adds no closure to
        // the measured garbage.
        VXCore.OnUpdate.Subscribe(static () =>
        {
            GetButton(Button.PrimaryTrigger, Controller.AnyHandController);
            GetTouchDown(Button.Options, Controller.RHandController);
            GetAxis2D(Button.Joystick, Controller.Active);
            GetFinger(Finger.Ring, Controller.LHandController);
            SetRumble(Controller.AnyHandController, 0.1f);
            Events.UpdateEvents();
        });
        Assert.Equal(0, Garbage.Of(() => _run.Tick(100)));
    }

    /// <summary>
    /// Gives the matching buttons in ascending order of their values, so expected lists must name
    /// Any last. None is left out as it stands for no button.
    /// </summary>
    static IEnumerable<Button> ButtonsWhere(Func<Button, bool> predicate) =>
        Enum.GetValues<Button>().Where(button => button != Button.None && predicate(button));

    /// <summary>
    /// Ticks until the hand stops shaking and returns the unscaled seconds this took, or 0 if it
    /// was still at the start. The result is only as fine as one tick, hence the tolerance of the
    /// callers, and the limit of 5 seconds turns an endless rumble into a failure instead of a
    /// hang.
    /// </summary>
    float SecondsOf(Hand hand)
    {
        var start = Time.UnscaledNow;
        while (hand.Rumble > 0)
        {
            Assert.True(Time.UnscaledNow < start + 5, "It shakes for ever");
            _run.Tick();
        }

        return Time.UnscaledNow - start;
    }
}
