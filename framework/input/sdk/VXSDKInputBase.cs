/*
 * Turns questions about virtual buttons, axes, fingers and rumble into reads of single raw SDK
 * buttons, which subclasses implement in the Resolve methods. A button or axis query first asks
 * RouteFor for another backend; without one it takes the controller's map from
 * GetControllerForType, looks up the mapped raw buttons and combines their readings. Initialize
 * lets the subclass load the maps that the settings allow, and SubscribeToUpdates connects the
 * work done per tick. Finger values are cached in the maps and cleared before rendering. Rumble
 * has to be requested again and again to last: the pulse routine does that, and UpdateRumbleState
 * stops what is no longer requested.
 */
using static Vorlix.VXInput;
using Button = Vorlix.VXInput.Button;

namespace Vorlix.Input;

/// <summary>
/// Base class of input backends: maps virtual buttons to raw buttons and reads those. A subclass supplies its controllers and reads
/// single raw buttons. A missing controller reports no input.
/// </summary>
/// <typeparam name="T">The SDK's raw button enum.</typeparam>
internal abstract class VXSDKInputBase<T> : IVXSDKInput
    where T : struct, Enum
{
    const float DEFAULT_FREQUENCY = 0.5f;

    // From this value up, a trigger's axis is the finger curl. It is also the curl of a mere touch.
    const float TRIGGER_THRESHOLD = 0.1f;

    /// <summary>
    /// These stay null until a subclass fills them from its Load methods. GetControllerForType
    /// passes the null on, and queries turn it into zero, false or a default.
    /// </summary>
    protected VXControllerBase<T>? controller_LHand,
        controller_RHand,
        controller_3DOF,
        controller_Gamepad,
        controller_ClickRemote;

    /// <summary>The active controller, for subclasses that want to track it. Queries don't use it.</summary>
    protected Controller _activeController;

    /// <summary>
    /// Stands in for the table of a controller without a map, so that a button lookup needs no null
    /// check on the table.
    /// </summary>
    readonly ButtonLookupTable<T> _emptyLookupTable = [];
    /// <summary>
    /// Kept so that a new pulse or refresh can stop the one before it.
    /// </summary>
    Routine? _leftRumbleRoutine,
        _rightRumbleRoutine,
        _refreshRoutine;
    bool _subscribedToUpdates;

    public virtual void Initialize()
    {
        // Runs before the maps are loaded, so an override of SetActiveController can't count on
        // them here. With hand controllers in use it receives None, because no last used hand is
        // known yet.
        SetActiveController(GetActiveController(Controller.None));
        LoadControllers();
        // OnDestroy removes this subscription again; the two have to stay in step.
        VXCore.Events.OnSystemMenu.Subscribe(RefreshInput);
    }

    public void SubscribeToUpdates(bool on)
    {
        // Makes repeated calls harmless: a second call with the same value would otherwise
        // subscribe the same handlers twice.
        if (on == _subscribedToUpdates)
            return;

        _subscribedToUpdates = on;
        if (on)
        {
            VXCore.OnFixedUpdate.Subscribe(FixedUpdate);
            VXCore.OnUpdate.Subscribe(Update);
            // GetFinger trusts a cached value until it is cleared, so without this subscription a
            // finger would keep its first reading.
            VXCore.OnBeforeRender.Subscribe(ClearFingerCaches);
        }
        else
        {
            VXCore.OnFixedUpdate.Unsubscribe(FixedUpdate);
            VXCore.OnUpdate.Unsubscribe(Update);
            VXCore.OnBeforeRender.Unsubscribe(ClearFingerCaches);
        }
    }

    public virtual void Update() { }

    public virtual void FixedUpdate() { }

    public void RefreshInput(bool needed)
    {
        if (!needed)
            return;

        // Stops an earlier refresh that may still be waiting for a hand, so that two routines
        // don't both raise the handedness event.
        _refreshRoutine?.Stop();
        _refreshRoutine = VXCore.instance.StartRoutine(RefreshInputRoutine());
    }

    // ---- controllers

    public Controller GetActiveController(Controller lastActive) =>
        GetActiveControlType() switch
        {
            ControlType.Gamepad => Controller.Gamepad,
            ControlType.HandControllers => lastActive,
            ControlType.Mobile3DOFController => Controller.Mobile3DOFController,
            ControlType.ClickRemote => Controller.ClickRemote,
            _ => Controller.None,
        };

    /// <summary>
    /// Falls through three sources: the routed backend, the loaded map, then a fixed text. A null
    /// name from the route also falls through to the map.
    /// </summary>
    public string GetControllerName(Controller controller) =>
        RouteFor(controller)?.GetControllerName(controller) ?? GetControllerForType(Resolve(controller))?.GetName() ?? "Undefined";

    /// <summary>
    /// Reads the map directly and doesn't ask RouteFor, so a routed controller without a map here
    /// gives None.
    /// </summary>
    public VRController GetControllerModel(Controller controller) =>
        GetControllerForType(Resolve(controller))?.GetModel() ?? VRController.None;

    /// <summary>
    /// The map is used only when there is no route: a route that answers false gives a non-null
    /// value, and ?? keeps it.
    /// </summary>
    public bool ControllerHasRumbleSupport(Controller controller) =>
        RouteFor(controller)?.ControllerHasRumbleSupport(controller) ?? GetControllerForType(controller)?.HasRumbleSupport() ?? false;

    public bool ControllerHasSkeletalSupport(Controller controller) =>
        GetControllerForType(controller)?.SupportsSkeletalTracking() ?? false;

    public HandTrackingOffsets GetControllerTrackingOffsets(Controller controller) =>
        GetControllerForType(Resolve(controller))?.GetTrackingOffsets() ?? default;

    /// <summary>
    /// Whatever doesn't resolve to a hand asks for the game controller node, and that includes
    /// None.
    /// </summary>
    public XrDevice GetEngineXRInputDevice(Controller controller) =>
        Xr.DeviceAt(
            Resolve(controller) switch
            {
                Controller.LHandController => XrNode.LeftHand,
                Controller.RHandController => XrNode.RightHand,
                _ => XrNode.GameController,
            }
        );

    /// <summary>
    /// Center also means "no hand reported" to RefreshInputRoutine, so a backend that keeps this
    /// default never gets the handedness event from there.
    /// </summary>
    public virtual Mobile3DOFHandedness Get3DOFHandedness() => Mobile3DOFHandedness.Center;

    // ---- virtual buttons

    public bool GetButton(Button button, Controller controller) =>
        RouteFor(controller)?.GetButton(button, controller)
        ?? AnyRawButton(button, controller, static (sdk, raw, controller) => sdk.ResolveButton(raw, controller));

    /// <summary>
    /// Only a missing route leads to the raw buttons. A route's false is a valid answer and ends
    /// the query, so the two sources are never mixed. The other queries built on AnyRawButton
    /// follow the same rule.
    /// </summary>
    public bool GetButtonDown(Button button, Controller controller) =>
        RouteFor(controller)?.GetButtonDown(button, controller)
        ?? AnyRawButton(button, controller, static (sdk, raw, controller) => sdk.ResolveButtonDown(raw, controller));

    public bool GetButtonUp(Button button, Controller controller) =>
        RouteFor(controller)?.GetButtonUp(button, controller)
        ?? AnyRawButton(button, controller, static (sdk, raw, controller) => sdk.ResolveButtonUp(raw, controller));

    public bool GetTouch(Button button, Controller controller) =>
        RouteFor(controller)?.GetTouch(button, controller)
        ?? AnyRawButton(button, controller, static (sdk, raw, controller) => sdk.ResolveTouch(raw, controller));

    public bool GetTouchDown(Button button, Controller controller) =>
        RouteFor(controller)?.GetTouchDown(button, controller)
        ?? AnyRawButton(button, controller, static (sdk, raw, controller) => sdk.ResolveTouchDown(raw, controller));

    public bool GetTouchUp(Button button, Controller controller) =>
        RouteFor(controller)?.GetTouchUp(button, controller)
        ?? AnyRawButton(button, controller, static (sdk, raw, controller) => sdk.ResolveTouchUp(raw, controller));

    /// <summary>If several triggers are mapped, returns the largest value.</summary>
    public float GetAxis1D(Button button, Controller controller)
    {
        if (RouteFor(controller) is { } route)
            return route.GetAxis1D(button, controller);

        // Starting from zero makes an unmapped button read as 0 and also hides negative readings:
        // raw values of -0.3 and 0.2 give 0.2, and -0.3 alone gives 0.
        var largest = 0f;
        foreach (var raw in GetButtonArray(button, controller) ?? [])
            largest = Math.Max(largest, ResolveAxis1D(raw, controller));

        return largest;
    }

    /// <summary>If several sticks are mapped, returns the largest deflection.</summary>
    public Vector2 GetAxis2D(Button button, Controller controller)
    {
        if (RouteFor(controller) is { } route)
            return route.GetAxis2D(button, controller);

        var largest = Vector2.Zero;
        foreach (var raw in GetButtonArray(button, controller) ?? [])
        {
            var reading = ResolveAxis2D(raw, controller);
            // Squared lengths give the same order as lengths without a square root. Whole readings
            // compete, not single axes: (0.6, 0.6) with 0.72 beats (0.8, 0) with 0.64. On a tie
            // the earlier stick stays.
            if (reading.LengthSquared() > largest.LengthSquared())
                largest = reading;
        }

        return largest;
    }

    /// <summary>
    /// Asks only whether the lookup gives an array, even an empty one. SupportsButton and the
    /// queries after it are stricter: at least one mapped raw button must have the ability.
    /// </summary>
    public bool SupportsInputType(Button button, Controller controller) =>
        RouteFor(controller)?.SupportsInputType(button, controller) ?? GetButtonArray(button, controller) is not null;

    public bool SupportsButton(Button button, Controller controller) =>
        RouteFor(controller)?.SupportsButton(button, controller)
        ?? AnyRawButton(button, controller, static (sdk, raw, controller) => sdk.SupportsRawButton(raw, controller));

    public bool SupportsTouch(Button button, Controller controller) =>
        RouteFor(controller)?.SupportsTouch(button, controller)
        ?? AnyRawButton(button, controller, static (sdk, raw, controller) => sdk.SupportsRawTouch(raw, controller));

    public bool SupportsAxis1D(Button button, Controller controller) =>
        RouteFor(controller)?.SupportsAxis1D(button, controller)
        ?? AnyRawButton(button, controller, static (sdk, raw, controller) => sdk.SupportsRawAxis1D(raw, controller));

    public bool SupportsAxis2D(Button button, Controller controller) =>
        RouteFor(controller)?.SupportsAxis2D(button, controller)
        ?? AnyRawButton(button, controller, static (sdk, raw, controller) => sdk.SupportsRawAxis2D(raw, controller));

    // ---- fingers

    /// <summary>Finger curl from 0 to 1. Cached, so the device is read once per tick.</summary>
    public float GetFinger(Finger finger, Controller controller)
    {
        // Resolved once at the top, so that the map and the raw reads below use the same
        // controller. Active resolves to None while hand controllers are in use, and the finger
        // then reads 0.
        controller = Resolve(controller);
        if (GetControllerForType(controller) is not { } map)
            return 0;

        var cached = map.GetCachedFingerValue(finger);
        // A negative value means that nothing is cached. Zero is a real reading, that of an open
        // finger.
        if (cached >= 0)
            return cached;

        var value = 0f;
        // Several raw buttons can belong to one finger, and the strongest curl wins: 0.1 from a
        // touch and 0.6 from a pull give 0.6.
        foreach (var raw in map.GetFingerButtons(finger) ?? [])
            value = Math.Max(value, GetCurl(raw, controller));

        // Zero is stored too, so an idle finger isn't read from the device again before the next
        // clearing.
        map.SetCachedFingerValue(finger, value);
        return value;
    }

    /// <summary>
    /// True if the map has a button list for the finger, whatever the finger is doing now.
    /// </summary>
    public bool SupportsFinger(Finger finger, Controller controller) =>
        GetControllerForType(Resolve(controller))?.GetFingerButtons(finger) is not null;

    // ---- poses and motion, in tracking space

    public virtual Vector3 GetRawPosition(Controller controller) => Vector3.Zero;

    public virtual Quaternion GetRawRotation(Controller controller) => Quaternion.Identity;

    /// <summary>
    /// Without an override, each call logs the message and reports a controller at rest. The two
    /// methods below do the same for their quantities.
    /// </summary>
    public virtual Vector3 GetVelocity(Controller controller)
    {
        Log.Info("Velocity check is not yet implemented for this platform.");
        return Vector3.Zero;
    }

    public virtual Vector3 GetAngularVelocity(Controller controller)
    {
        Log.Info("Angular velocity check is not yet implemented for this platform.");
        return Vector3.Zero;
    }

    public virtual Vector3 GetAcceleration(Controller controller)
    {
        Log.Info("Acceleration check is not yet implemented for this platform.");
        return Vector3.Zero;
    }

    // ---- rumble

    public bool SetRumble(Controller controller, float strength) => SetRumble(controller, strength, DEFAULT_FREQUENCY);

    /// <summary>
    /// The result tells whether the backend took the request. StartRumblePulse relies on it, so an
    /// override of ResolveRumble should return true only if it rumbles.
    /// </summary>
    public bool SetRumble(Controller controller, float strength, float frequency) => ResolveRumble(controller, strength, frequency);

    public void StartRumblePulse(Controller controller, float strength, float length)
    {
        // This request is the first frame of the pulse. If it is refused, the method leaves before
        // touching a pulse that is already running.
        if (!SetRumble(controller, strength))
            return;

        // Controllers other than hands share the left hand's routine.
        ref var routine = ref controller == Controller.RHandController ? ref _rightRumbleRoutine : ref _leftRumbleRoutine;
        // The newer pulse replaces the older one; otherwise both would keep setting their own
        // strength until they ran out.
        routine?.Stop();
        // Runs on the core, so that the pulse survives a scene change.
        routine = VXCore.instance.StartRoutine(RumblePulseRoutine(controller, strength, length));
    }

    /// <summary>
    /// Call every tick for each controller that can rumble: stops the rumble unless it was requested since the last call.
    /// </summary>
    protected void UpdateRumbleState(Controller controller)
    {
        if (GetControllerForType(controller) is not { } map)
            return;

        // The flag stands for a request since the last call. After one request, the first call
        // clears the flag and lets the rumble go on, and the second finds it clear and stops it.
        // This class only clears the flag.
        if (map.IsRumbling)
            map.SetRumbling(false);
        else
            StopRumbleInternal(controller);
    }

    /// <summary>
    /// Active isn't resolved here and gives null, like None. Callers that want the active
    /// controller's map pass the controller through Resolve first.
    /// </summary>
    protected VXControllerBase<T>? GetControllerForType(Controller controller) =>
        controller switch
        {
            Controller.LHandController => controller_LHand,
            Controller.RHandController => controller_RHand,
            Controller.ClickRemote => controller_ClickRemote,
            Controller.Mobile3DOFController => controller_3DOF,
            Controller.Gamepad => controller_Gamepad,
            _ => null,
        };

    /// <summary>Resolves the active controller. The last used hand isn't known here, so hand controllers resolve to none.</summary>
    protected Controller Resolve(Controller controller) =>
        controller == Controller.Active ? GetActiveController(Controller.None) : controller;

    // ---- platform overrides

    /// <summary>The backend that answers for a controller's name, buttons, axes and rumble support. Null if this one does.</summary>
    protected virtual IVXSDKInput? RouteFor(Controller controller) => null;

    /// <summary>Undoes <see cref="Initialize"/>, for a backend that is shut down while the game keeps running.</summary>
    protected virtual void OnDestroy() => VXCore.Events.OnSystemMenu.Unsubscribe(RefreshInput);

    protected virtual void SetActiveController(Controller controller) => _activeController = controller;

    /// <summary>
    /// A Load method runs only if the settings allow its kind of controller. An override assigns
    /// the matching controller field; as long as that is null, the controller counts as missing.
    /// </summary>
    protected virtual void LoadHandControllers() { }

    protected virtual void Load3DOFControllers() { }

    protected virtual void LoadClickRemotes() { }

    protected virtual void LoadGamepads() { }

    /// <summary>
    /// The Resolve methods answer for a single raw button, and the public queries combine the
    /// answers. The defaults report no input, so a backend overrides just what its SDK can read.
    /// </summary>
    protected virtual bool ResolveButton(T raw, Controller controller) => false;

    protected virtual bool ResolveButtonDown(T raw, Controller controller) => false;

    protected virtual bool ResolveButtonUp(T raw, Controller controller) => false;

    protected virtual bool ResolveTouch(T raw, Controller controller) => false;

    protected virtual bool ResolveTouchDown(T raw, Controller controller) => false;

    protected virtual bool ResolveTouchUp(T raw, Controller controller) => false;

    protected virtual float ResolveAxis1D(T raw, Controller controller) => 0;

    protected virtual Vector2 ResolveAxis2D(T raw, Controller controller) => Vector2.Zero;

    protected virtual Vector3 ResolveRawPosition(Controller controller) => Vector3.Zero;

    protected virtual Quaternion ResolveRawRotation(Controller controller) => Quaternion.Identity;

    /// <summary>
    /// The ability comes from the loaded definition, not from the device's present state. A raw
    /// button without a definition counts as unsupported.
    /// </summary>
    protected virtual bool SupportsRawButton(T raw, Controller controller) => FindDef(raw, controller)?.supportsButton ?? false;

    protected virtual bool SupportsRawTouch(T raw, Controller controller) => FindDef(raw, controller)?.supportsTouch ?? false;

    protected virtual bool SupportsRawAxis1D(T raw, Controller controller) => FindDef(raw, controller)?.supportsAxis1D ?? false;

    protected virtual bool SupportsRawAxis2D(T raw, Controller controller) => FindDef(raw, controller)?.supportsAxis2D ?? false;

    /// <summary>Rumbles the controller, or returns false if it can't.</summary>
    protected virtual bool ResolveRumble(Controller controller, float strength, float frequency) => false;

    /// <summary>
    /// UpdateRumbleState calls this whenever no request is pending, so an override must cope with a
    /// controller that is already still.
    /// </summary>
    protected virtual void StopRumbleInternal(Controller controller) { }

    /// <summary>
    /// Each kind is checked on its own, so several can be loaded side by side.
    /// </summary>
    void LoadControllers()
    {
        var settings = VXSettings.GetControlSettings();
        if (settings.supportsHandControllers)
            LoadHandControllers();
        if (settings.supports3DOFControllers)
            Load3DOFControllers();
        if (settings.supportsClickRemote)
            LoadClickRemotes();
        if (settings.supportsGamepad)
            LoadGamepads();
    }

    /// <summary>
    /// A null result means that the button isn't mapped. Reading queries replace it with an empty
    /// list, while SupportsInputType reports it.
    /// </summary>
    T[]? GetButtonArray(Button button, Controller controller) => GetRawButtons(button, GetButtonLookupTableForController(controller));

    ButtonLookupTable<T> GetButtonLookupTableForController(Controller controller) =>
        GetControllerForType(controller)?.GetLookupTable() ?? _emptyLookupTable;

    /// <summary>
    /// True if the predicate holds for at least one mapped raw button. The instance is passed in as
    /// an argument so that callers can use static lambdas, which capture nothing and cost no
    /// allocation per query.
    /// </summary>
    bool AnyRawButton(Button button, Controller controller, Func<VXSDKInputBase<T>, T, Controller, bool> predicate)
    {
        // No early exit: a backend may detect a press by comparing with its previous reading.
        var result = false;
        foreach (var raw in GetButtonArray(button, controller) ?? [])
            result |= predicate(this, raw, controller);

        return result;
    }

    /// <summary>Finds a raw button's definition. The controller must be loaded.</summary>
    ButtonDef<T>? FindDef(T raw, Controller controller)
    {
        // The queries here get this far only with a raw button out of the controller's own table,
        // so its map exists. A subclass that calls a Supports method directly must make sure of
        // that itself.
        foreach (var def in GetControllerForType(controller)!.GetLoadedButtonDefs())
        {
            // The operator == isn't available for a type parameter that is only known to be an
            // enum, and the default comparer does the job without boxing.
            if (EqualityComparer<T>.Default.Equals(def.rawButton, raw))
                return def;
        }

        return null;
    }

    /// <summary>
    /// The order of the checks decides. An axis of 0.6 gives 0.6 even if the button also reads as
    /// pressed. An axis of 0.05 is below the threshold, so a pressed button gives 1, a mere touch
    /// 0.1, and neither gives 0. Buttons without an axis thus still bend the finger.
    /// </summary>
    float GetCurl(T raw, Controller controller)
    {
        var pull = ResolveAxis1D(raw, controller);
        if (pull >= TRIGGER_THRESHOLD)
            return pull;

        if (ResolveButton(raw, controller))
            return 1;

        return ResolveTouch(raw, controller) ? TRIGGER_THRESHOLD : 0;
    }

    // Runs at the very end of the tick: late pose updates read fingers too, and their values must not carry over.
    void ClearFingerCaches()
    {
        controller_LHand?.ClearCachedFingerValues();
        controller_RHand?.ClearCachedFingerValues();
        controller_Gamepad?.ClearCachedFingerValues();
        controller_3DOF?.ClearCachedFingerValues();
        controller_ClickRemote?.ClearCachedFingerValues();
    }

    IEnumerator RumblePulseRoutine(Controller controller, float strength, float length)
    {
        // StartRumblePulse has already rumbled for this frame, so the repeats start with the next
        // one.
        yield return null;
        // Renews the request each frame and ends by no longer asking; UpdateRumbleState then stops
        // the motor. With a length of 0.05 and frames of 0.02 it repeats at 0, 0.02 and 0.04. A
        // length of zero or less adds no repeats. Unscaled time keeps the pulse's length
        // independent of the game's time scale.
        for (var elapsed = 0f; elapsed < length; elapsed += Time.UnscaledDelta)
        {
            SetRumble(controller, strength);
            yield return null;
        }
    }

    /// <summary>Raises the handedness event once the device reports a hand: the player may have changed it in the system menu.</summary>
    IEnumerator RefreshInputRoutine()
    {
        // Checked again every frame, so the wait also ends without an event when the player
        // changes to another kind of controller.
        while (GetActiveControlType() == ControlType.Mobile3DOFController)
        {
            var handedness = Get3DOFHandedness();
            if (handedness != Mobile3DOFHandedness.Center)
            {
                VXInput.Events.Internal.UpdateHandedness(handedness);
                yield break;
            }

            yield return null;
        }
    }
}
