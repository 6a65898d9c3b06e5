/*
 * Answers questions about controller input by passing them to one backend, chosen for the platform
 * in Initialize. Button queries go through QueryButton, which combines both hands for
 * AnyHandController and otherwise lets Resolve replace Active by the controller in use. Each tick
 * OnUpdate first raises the input events, if enabled, and then notes which controller was last
 * pressed, which in turn helps the backend decide what Active means. The backend, the active
 * control type and the supported controllers are kept in a State per run. Without a backend, the
 * queries return neutral values instead of failing.
 */
using Vorlix.Input;

namespace Vorlix;

/// <summary>
/// Platform-independent controller input. Callers name a virtual button, such as the primary trigger, and a controller; the platform's
/// backend maps that to raw buttons.
/// </summary>
internal static partial class VXInput
{
    public enum Controller
    {
        None = 0,
        LHandController = 1,
        RHandController = 2,
        ClickRemote = 3,
        Mobile3DOFController = 4,
        Gamepad = 5,

        /// <summary>The controller in use. With two hands, the one that last pressed a button.</summary>
        Active = 6,

        /// <summary>
        /// Both hands at once: a button counts if either hand has it, axes are added together, and
        /// rumble goes to both.
        /// </summary>
        AnyHandController = 7,
    }

    /// <summary>The kind of controller that the game is played with.</summary>
    public enum ControlType
    {
        None = 0,
        Gamepad = 1,
        HandControllers = 2,
        Mobile3DOFController = 3,
        ClickRemote = 4,
    }

    public enum Finger
    {
        Thumb = 0,
        Index = 1,
        Middle = 2,
        Ring = 3,
        Pinky = 4,
        Grip = 10,
    }

    /// <summary>The hand that holds a 3DOF (rotation-only) controller.</summary>
    public enum Mobile3DOFHandedness
    {
        Left = 0,
        Right = 1,
        Center = 2,
    }

    /// <summary>
    /// Fetched from the run at each access, so nothing is kept in static fields here.
    /// </summary>
    static State RunState => Run.Get<State>();

    /// <summary>Call once, after the settings are loaded.</summary>
    public static void Initialize(VRPlatform platform)
    {
        // Subscribed before the backend's update, so that input events see the state before that update.
        VXCore.OnUpdate.Subscribe(OnUpdate);
        var settings = VXSettings.GetControlSettings();
        // The order of registration matters, since OnUpdate checks controllers in this order: the
        // hands come first, left before right.
        RegisterControlType(
            settings.supportsHandControllers,
            ControlType.HandControllers,
            Controller.LHandController,
            Controller.RHandController
        );
        RegisterControlType(settings.supports3DOFControllers, ControlType.Mobile3DOFController, Controller.Mobile3DOFController);
        RegisterControlType(settings.supportsGamepad, ControlType.Gamepad, Controller.Gamepad);
        RegisterControlType(settings.supportsClickRemote, ControlType.ClickRemote, Controller.ClickRemote);

        // May be null for a platform without a backend. Startup then goes on, and the game runs
        // without input.
        var sdk = FindSDK(platform);
        sdk?.Initialize();
        sdk?.SubscribeToUpdates(true);
        // Set last, so the queries give neutral values until the backend is initialized.
        RunState._activeSDK = sdk;
    }

    public static ControlType GetActiveControlType() => RunState._activeControlType;

    public static void SetActiveControlType(ControlType controlType)
    {
        // Setting the same type again raises no event, so callers may report it as often as they
        // like.
        if (controlType == RunState._activeControlType)
            return;

        // Stored before the event is raised, so that listeners already read the new type.
        RunState._activeControlType = controlType;
        Events.Internal.UpdateControlType(controlType);
    }

    /// <summary>
    /// Tells what the settings allow, not what is connected. False for every type until Initialize
    /// has run.
    /// </summary>
    public static bool SupportsControlType(ControlType controlType) => RunState._supportedControllerTypes.Contains(controlType);

    /// <summary>
    /// The backend decides, with the last used controller as a hint, which it can use to choose
    /// between two hands.
    /// </summary>
    public static Controller GetActiveController() =>
        RunState._activeSDK?.GetActiveController(RunState._lastUsedController) ?? Controller.None;

    public static Controller GetLastUsedController() => RunState._lastUsedController;

    public static void SetLastUsedController(Controller controller)
    {
        // Keeps repeated presses on the same controller from filling the log and raising events.
        if (controller == RunState._lastUsedController)
            return;

        RunState._lastUsedController = controller;
        Log.Info("Last used controler: " + controller);
        Events.Internal.UpdateLastUsedController(controller);
    }

    // ---- buttons and axes

    public static bool GetButton(Button button, Controller controller) =>
        QueryButton(button, controller, static (sdk, button, controller) => sdk.GetButton(button, controller));

    public static bool GetButtonDown(Button button, Controller controller) =>
        QueryButton(button, controller, static (sdk, button, controller) => sdk.GetButtonDown(button, controller));

    public static bool GetButtonUp(Button button, Controller controller) =>
        QueryButton(button, controller, static (sdk, button, controller) => sdk.GetButtonUp(button, controller));

    public static bool GetTouch(Button button, Controller controller) =>
        QueryButton(button, controller, static (sdk, button, controller) => sdk.GetTouch(button, controller));

    public static bool GetTouchDown(Button button, Controller controller) =>
        QueryButton(button, controller, static (sdk, button, controller) => sdk.GetTouchDown(button, controller));

    public static bool GetTouchUp(Button button, Controller controller) =>
        QueryButton(button, controller, static (sdk, button, controller) => sdk.GetTouchUp(button, controller));

    /// <summary>Trigger value from 0 to 1. For any hand, the clamped sum of both.</summary>
    public static float GetAxis1D(Button button, Controller controller)
    {
        if (RunState._activeSDK is not { } sdk)
            return 0;

        // The clamp keeps the sum in range: 0.7 on the left and 0.6 on the right give 1, not 1.3.
        return controller == Controller.AnyHandController
            ? Math.Clamp(sdk.GetAxis1D(button, Controller.LHandController) + sdk.GetAxis1D(button, Controller.RHandController), 0, 1)
            : sdk.GetAxis1D(button, Resolve(controller));
    }

    /// <summary>Stick position, -1 to 1 on each axis. Positive is right and forward.</summary>
    public static Vector2 GetAxis2D(Button button, Controller controller)
    {
        if (RunState._activeSDK is not { } sdk)
            return Vector2.Zero;

        // Opposite directions cancel out: the left stick at (-1, 0) and the right at (1, 0) give
        // zero. Each axis is clamped by itself, so a diagonal can be longer than 1.
        return controller == Controller.AnyHandController
            ? Vector2.Clamp(
                sdk.GetAxis2D(button, Controller.LHandController) + sdk.GetAxis2D(button, Controller.RHandController),
                -Vector2.One,
                Vector2.One
            )
            : sdk.GetAxis2D(button, Resolve(controller));
    }

    // ---- controller capabilities

    public static bool SupportsButton(Button button, Controller controller) =>
        QueryButton(button, controller, static (sdk, button, controller) => sdk.SupportsButton(button, controller));

    public static bool SupportsTouch(Button button, Controller controller) =>
        QueryButton(button, controller, static (sdk, button, controller) => sdk.SupportsTouch(button, controller));

    public static bool SupportsAxis1D(Button button, Controller controller) =>
        QueryButton(button, controller, static (sdk, button, controller) => sdk.SupportsAxis1D(button, controller));

    public static bool SupportsAxis2D(Button button, Controller controller) =>
        QueryButton(button, controller, static (sdk, button, controller) => sdk.SupportsAxis2D(button, controller));

    /// <summary>Whether the controller maps anything to the virtual button: a press, a touch or an axis.</summary>
    public static bool SupportsVirtualButton(Button button, Controller controller) =>
        QueryButton(button, controller, static (sdk, button, controller) => sdk.SupportsInputType(button, controller));

    // ---- fingers, poses and device info: pass a specific hand, Controller.Active doesn't resolve to one here

    /// <summary>Finger curl, from 0 (extended) to 1 (closed).</summary>
    public static float GetFinger(Finger finger, Controller controller) => RunState._activeSDK?.GetFinger(finger, controller) ?? 0;

    /// <summary>
    /// The controller goes to the backend as given, without the handling of Active and
    /// AnyHandController that the button queries have.
    /// </summary>
    public static bool SupportsFinger(Finger finger, Controller controller) =>
        RunState._activeSDK?.SupportsFinger(finger, controller) ?? false;

    /// <summary>The controller's raw position in tracking space.</summary>
    public static Vector3 GetPosition(Controller controller) => RunState._activeSDK?.GetRawPosition(controller) ?? Vector3.Zero;

    /// <summary>
    /// Falls back to the identity, because a default quaternion is all zeros and isn't a valid
    /// rotation.
    /// </summary>
    public static Quaternion GetRotation(Controller controller) => RunState._activeSDK?.GetRawRotation(controller) ?? Quaternion.Identity;

    public static Vector3 GetVelocity(Controller controller) => RunState._activeSDK?.GetVelocity(controller) ?? Vector3.Zero;

    public static Vector3 GetAngularVelocity(Controller controller) => RunState._activeSDK?.GetAngularVelocity(controller) ?? Vector3.Zero;

    public static Vector3 GetAcceleration(Controller controller) => RunState._activeSDK?.GetAcceleration(controller) ?? Vector3.Zero;

    public static HandTrackingOffsets GetControllerTrackingOffsets(Controller controller) =>
        RunState._activeSDK?.GetControllerTrackingOffsets(controller) ?? default;

    /// <summary>
    /// Empty rather than null without a backend, so callers can show or join it without a check.
    /// </summary>
    public static string GetControllerName(Controller controller) => RunState._activeSDK?.GetControllerName(controller) ?? "";

    public static VRController GetControllerModel(Controller controller) =>
        RunState._activeSDK?.GetControllerModel(controller) ?? VRController.None;

    public static bool ControllerHasRumbleSupport(Controller controller) =>
        RunState._activeSDK?.ControllerHasRumbleSupport(controller) ?? false;

    public static bool ControllerHasSkeletalTracking(Controller controller) =>
        RunState._activeSDK?.ControllerHasSkeletalSupport(controller) ?? false;

    /// <summary>
    /// Center stands for no particular hand when there is no backend to ask.
    /// </summary>
    public static Mobile3DOFHandedness Get3DOFHandedness() => RunState._activeSDK?.Get3DOFHandedness() ?? Mobile3DOFHandedness.Center;

    /// <summary>
    /// Types and controllers are added to the lists with no check for duplicates, which is one
    /// reason to call Initialize just once.
    /// </summary>
    static void RegisterControlType(bool isSupported, ControlType type, params ReadOnlySpan<Controller> controllers)
    {
        if (!isSupported)
            return;

        RunState._supportedControllerTypes.Add(type);
        RunState._supportedControllers.AddRange(controllers);
    }

    /// <summary>
    /// Returns null, after logging an error, for platforms that have no backend here.
    /// </summary>
    static IVXSDKInput? FindSDK(VRPlatform platform)
    {
        switch (platform)
        {
            // The PC and mobile headsets share one backend.
            case VRPlatform.OrvanePC or VRPlatform.OrvaneMobile:
                return VXInputOrvane.instance;
            case VRPlatform.SteamVR:
                return VXInputSteamVR.instance;
            case VRPlatform.Daydream:
                return VXInputGoogle.instance;
            case VRPlatform.WindowsMR:
                return VXWindowsMRInput.instance;
            case VRPlatform.PlayStationVR:
                Log.Error("This game comes without input for PlayStation VR: its module has to be installed and enabled first.");
                return null;
            default:
                Log.Error(
                    "Attempted to initialize VXInput without an active SDK in VXCore. This shouldn't happen if VXCore exists in your scene."
                );
                return null;
        }
    }

    /// <summary>
    /// Events are raised before the last used controller is updated, so a handler that asks for it
    /// during a press still gets the one from before.
    /// </summary>
    static void OnUpdate()
    {
        if (VXSettings.GetControlSettings().useInputEvents)
            Events.UpdateEvents();

        // If both hands press in the same tick, the left one wins.
        foreach (var controller in RunState._supportedControllers)
        {
            // Any matches whichever button is mapped on the controller, so every mapped button can
            // make it the last used one.
            if (!GetButtonDown(Button.Any, controller))
                continue;

            SetLastUsedController(controller);
            return;
        }
    }

    /// <summary>
    /// Replaces Active and passes every other value through. Callers have to deal with
    /// AnyHandController first. Without a backend, Active becomes None.
    /// </summary>
    static Controller Resolve(Controller controller) => controller == Controller.Active ? GetActiveController() : controller;

    /// <summary>
    /// The shared path of the yes or no queries. The callers pass static lambdas, which capture
    /// nothing and so cost no allocation per call.
    /// </summary>
    static bool QueryButton(Button button, Controller controller, Func<IVXSDKInput, Button, Controller, bool> query)
    {
        if (RunState._activeSDK is not { } sdk)
            return false;

        // The right hand isn't asked if the left one already answers yes.
        return controller == Controller.AnyHandController
            ? query(sdk, button, Controller.LHandController) || query(sdk, button, Controller.RHandController)
            : query(sdk, button, Resolve(controller));
    }

    sealed class State
    {
        /// <summary>Null on platforms without an input backend, where nothing is ever pressed.</summary>
        public IVXSDKInput? _activeSDK;

        /// <summary>
        /// Starts as None and stays so until SetActiveControlType is called, which
        /// VXControllerSpawner waits for.
        /// </summary>
        public ControlType _activeControlType;
        /// <summary>
        /// None until a press is seen or SetLastUsedController is called.
        /// </summary>
        public Controller _lastUsedController;
        public readonly List<ControlType> _supportedControllerTypes = [];
        /// <summary>
        /// In order of registration, which decides who wins when several are pressed in one tick.
        /// </summary>
        public readonly List<Controller> _supportedControllers = [];
    }
}
