/*
 * Checks which gamepad questions an input class answers from its own controller and which it
 * leaves to the wrapper. Start writes a control settings file, redirects the settings asset to it,
 * enters a scene and initializes an EagerInput. That class reports everything as pressed, so a
 * positive answer proves that its own path was taken. ToyController supplies the name, rumble
 * support and the single button definition behind the capability questions.
 */
using Vorlix.Input;
using static Vorlix.VXInput;
using Button = Vorlix.VXInput.Button;

/// <summary>Tests who answers for a gamepad on a platform whose own SDK reads none.</summary>
public sealed class GamepadTests : IDisposable
{
    readonly Run _run = new();

    public GamepadTests() => Log.IsSilent = true;

    public void Dispose() => _run.Dispose();

    /// <summary>
    /// Only the combination of a supported gamepad and a question about the gamepad goes to the
    /// wrapper; the left hand, or a gamepad the settings don't support, is answered by the class
    /// itself.
    /// </summary>
    [Theory]
    [InlineData(true, Controller.Gamepad, false)]
    [InlineData(true, Controller.LHandController, true)]
    [InlineData(false, Controller.Gamepad, true)]
    internal void Only_a_supported_gamepad_is_left_to_the_wrapper(bool isSupported, Controller controller, bool isOwn)
    {
        var input = Start(isSupported);
        // Axis values and the name are compared with what EagerInput would give, so that the whole
        // list can be checked against one expected bool.
        bool[] answers =
        [
            input.GetButton(Button.Action1, controller),
            input.GetButtonDown(Button.Action1, controller),
            input.GetButtonUp(Button.Action1, controller),
            input.GetTouch(Button.Action1, controller),
            input.GetTouchDown(Button.Action1, controller),
            input.GetTouchUp(Button.Action1, controller),
            input.GetAxis1D(Button.Action1, controller) == 1,
            input.GetAxis2D(Button.Action1, controller) == Vector2.One,
            input.SupportsInputType(Button.Action1, controller),
            input.SupportsButton(Button.Action1, controller),
            input.SupportsTouch(Button.Action1, controller),
            input.SupportsAxis1D(Button.Action1, controller),
            input.SupportsAxis2D(Button.Action1, controller),
            input.ControllerHasRumbleSupport(controller),
            input.GetControllerName(controller) == "Toy",
        ];

        Assert.All(answers, answer => Assert.Equal(isOwn, answer));
        // The model is the same whoever answers, which is why it isn't in the list.
        Assert.Equal(VRController.XInputGamepad, input.GetControllerModel(controller));
    }

    [Fact]
    public void A_game_that_is_played_with_a_gamepad_asks_the_wrapper_for_the_active_controller()
    {
        var input = Start(supportsGamepad: true);
        SetActiveControlType(ControlType.Gamepad);
        // Active stands for the gamepad here; its own controller would have answered "Toy".
        Assert.Equal("Undefined", input.GetControllerName(Controller.Active));
    }

    static EagerInput Start(bool supportsGamepad)
    {
        var file = Path.Combine(Application.DataFolder, "controls.json");
        // With two dollar signs single braces are plain JSON and double ones interpolate. The bool
        // is spelled out because its ToString gives "True", which JSON doesn't accept.
        File.WriteAllText(file, $$"""{"supportsHandControllers":true,"supportsGamepad":{{(supportsGamepad ? "true" : "false")}}}""");
        // Must come before the scene is entered and the input is initialized, so that the settings
        // are read from the file.
        AssetFiles.Redirect($"texts/{VXSettings.settingsFolder}{VXSettings.controlSettingsFileName}.json", file);
        TestScene.Enter("One");
        var input = new EagerInput();
        input.Initialize();
        return input;
    }

    /// <summary>Has a controller of its own in each place, on which everything is pressed.</summary>
    sealed class EagerInput : VXSDKInputWithXInputBase<Button>
    {
        /// <summary>
        /// Both fields share one instance, so left hand and gamepad differ only in how the base
        /// class routes them.
        /// </summary>
        public EagerInput() => controller_LHand = controller_Gamepad = new ToyController();

        protected override bool ResolveButton(Button raw, Controller controller) => true;

        protected override bool ResolveButtonDown(Button raw, Controller controller) => true;

        protected override bool ResolveButtonUp(Button raw, Controller controller) => true;

        protected override bool ResolveTouch(Button raw, Controller controller) => true;

        protected override bool ResolveTouchDown(Button raw, Controller controller) => true;

        protected override bool ResolveTouchUp(Button raw, Controller controller) => true;

        protected override float ResolveAxis1D(Button raw, Controller controller) => 1;

        protected override Vector2 ResolveAxis2D(Button raw, Controller controller) => Vector2.One;
    }

    sealed class ToyController : VXControllerBase<Button>
    {
        public ToyController()
            : base("Toy", VRController.XInputGamepad, "Maps_Toy", Controller.Gamepad, supportsRumble: true) => Initialize();

        /// <summary>
        /// Action1 maps to itself with touch and both axes enabled, so the support questions can be
        /// answered with yes.
        /// </summary>
        public override List<ButtonDef<Button>> GetDefaultDefs() =>
            [
                new(Button.Action1, "A", Button.Action1)
                {
                    supportsTouch = true,
                    supportsAxis1D = true,
                    supportsAxis2D = true,
                },
            ];
    }
}
