using static Vorlix.VXInput;
using Button = Vorlix.VXInput.Button;

namespace Vorlix.Input;

/// <summary>
/// Finds out which buttons of a device play the role that somebody asks for, and asks the device for them. A platform says which
/// controllers it has and how a single button is read; what has no controller is never pressed, pulled or closed.
/// </summary>
/// <typeparam name="T">The buttons of the platform's SDK.</typeparam>
internal abstract class VXSDKInputBase<T> : IVXSDKInput where T : struct, Enum
{
    const float DEFAULT_FREQUENCY = 0.5f;

    // From here on a trigger tells by itself how far the finger is.
    const float TRIGGER_THRESHOLD = 0.1f;

    protected VXControllerBase<T>? controller_LHand, controller_RHand, controller_3DOF, controller_Gamepad, controller_ClickRemote;

    /// <summary>For platforms that want to remember which one was in use. Queries never go by it.</summary>
    protected Controller _activeController;

    readonly ButtonLookupTable<T> _emptyLookupTable = [];
    Routine? _leftRumbleRoutine, _rightRumbleRoutine, _refreshRoutine;
    bool _subscribedToUpdates;

    public virtual void Initialize()
    {
        SetActiveController(GetActiveController(Controller.None));
        LoadControllers();
        VXCore.Events.OnSystemMenu += RefreshInput;
    }

    public void SubscribeToUpdates(bool on)
    {
        if (on == _subscribedToUpdates)
            return;

        _subscribedToUpdates = on;
        if (on)
        {
            VXCore.OnFixedUpdate += FixedUpdate;
            VXCore.OnUpdate += Update;
            VXCore.OnBeforeRender += ClearFingerCaches;
        }
        else
        {
            VXCore.OnFixedUpdate -= FixedUpdate;
            VXCore.OnUpdate -= Update;
            VXCore.OnBeforeRender -= ClearFingerCaches;
        }
    }

    public virtual void Update() { }

    public virtual void FixedUpdate() { }

    public void RefreshInput(bool needed)
    {
        if (!needed)
            return;

        _refreshRoutine?.Stop();
        _refreshRoutine = VXCore.instance.StartRoutine(RefreshInputRoutine());
    }

    // ---- controllers

    public Controller GetActiveController(Controller lastActive) => GetActiveControlType() switch
    {
        ControlType.Gamepad => Controller.Gamepad,
        ControlType.HandControllers => lastActive,
        ControlType.Mobile3DOFController => Controller.Mobile3DOFController,
        ControlType.ClickRemote => Controller.ClickRemote,
        _ => Controller.None,
    };

    public virtual string GetControllerName(Controller controller) => GetControllerForType(Resolve(controller))?.GetName() ?? "Undefined";

    public VRController GetControllerModel(Controller controller) => GetControllerForType(Resolve(controller))?.GetModel() ?? VRController.None;

    public virtual bool ControllerHasRumbleSupport(Controller controller) => GetControllerForType(controller)?.HasRumbleSupport() ?? false;

    public bool ControllerHasSkeletalSupport(Controller controller) => GetControllerForType(controller)?.SupportsSkeletalTracking() ?? false;

    public HandTrackingOffsets GetControllerTrackingOffsets(Controller controller) => GetControllerForType(Resolve(controller))?.GetTrackingOffsets() ?? default;

    public XrDevice GetEngineXRInputDevice(Controller controller) => Xr.DeviceAt(Resolve(controller) switch
    {
        Controller.LHandController => XrNode.LeftHand,
        Controller.RHandController => XrNode.RightHand,
        _ => XrNode.GameController,
    });

    public virtual Mobile3DOFHandedness Get3DOFHandedness() => Mobile3DOFHandedness.Center;

    // ---- buttons by the role they play

    public virtual bool GetButton(Button button, Controller controller) =>
        AnyRawButton(button, controller, static (sdk, raw, controller) => sdk.ResolveButton(raw, controller));

    public virtual bool GetButtonDown(Button button, Controller controller) =>
        AnyRawButton(button, controller, static (sdk, raw, controller) => sdk.ResolveButtonDown(raw, controller));

    public virtual bool GetButtonUp(Button button, Controller controller) =>
        AnyRawButton(button, controller, static (sdk, raw, controller) => sdk.ResolveButtonUp(raw, controller));

    public virtual bool GetTouch(Button button, Controller controller) =>
        AnyRawButton(button, controller, static (sdk, raw, controller) => sdk.ResolveTouch(raw, controller));

    public virtual bool GetTouchDown(Button button, Controller controller) =>
        AnyRawButton(button, controller, static (sdk, raw, controller) => sdk.ResolveTouchDown(raw, controller));

    public virtual bool GetTouchUp(Button button, Controller controller) =>
        AnyRawButton(button, controller, static (sdk, raw, controller) => sdk.ResolveTouchUp(raw, controller));

    /// <summary>Of several triggers the one pulled farthest.</summary>
    public virtual float GetAxis1D(Button button, Controller controller)
    {
        var largest = 0f;
        foreach (var raw in GetButtonArray(button, controller) ?? [])
            largest = Math.Max(largest, ResolveAxis1D(raw, controller));

        return largest;
    }

    /// <summary>Of several sticks the one pushed farthest.</summary>
    public virtual Vector2 GetAxis2D(Button button, Controller controller)
    {
        var largest = Vector2.Zero;
        foreach (var raw in GetButtonArray(button, controller) ?? [])
        {
            var reading = ResolveAxis2D(raw, controller);
            if (reading.LengthSquared() > largest.LengthSquared())
                largest = reading;
        }

        return largest;
    }

    public virtual bool SupportsInputType(Button button, Controller controller) => GetButtonArray(button, controller) is not null;

    public virtual bool SupportsButton(Button button, Controller controller) =>
        AnyRawButton(button, controller, static (sdk, raw, controller) => sdk.SupportsRawButton(raw, controller));

    public virtual bool SupportsTouch(Button button, Controller controller) =>
        AnyRawButton(button, controller, static (sdk, raw, controller) => sdk.SupportsRawTouch(raw, controller));

    public virtual bool SupportsAxis1D(Button button, Controller controller) =>
        AnyRawButton(button, controller, static (sdk, raw, controller) => sdk.SupportsRawAxis1D(raw, controller));

    public virtual bool SupportsAxis2D(Button button, Controller controller) =>
        AnyRawButton(button, controller, static (sdk, raw, controller) => sdk.SupportsRawAxis2D(raw, controller));

    // ---- fingers

    /// <summary>Many ask for the same fingers in a tick; the device is asked once.</summary>
    public float GetFinger(Finger finger, Controller controller)
    {
        controller = Resolve(controller);
        if (GetControllerForType(controller) is not { } map)
            return 0;

        var cached = map.GetCachedFingerValue(finger);
        if (cached >= 0)
            return cached;

        var value = 0f;
        foreach (var raw in map.GetFingerButtons(finger) ?? [])
            value = Math.Max(value, GetCurl(raw, controller));

        map.SetCachedFingerValue(finger, value);
        return value;
    }

    public bool SupportsFinger(Finger finger, Controller controller) => GetControllerForType(Resolve(controller))?.GetFingerButtons(finger) is not null;

    // ---- poses and motion, in the tracked space

    public virtual Vector3 GetRawPosition(Controller controller) => Vector3.Zero;

    public virtual Quaternion GetRawRotation(Controller controller) => Quaternion.Identity;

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

    public bool SetRumble(Controller controller, float strength, float frequency) => ResolveRumble(controller, strength, frequency);

    public void StartRumblePulse(Controller controller, float strength, float length)
    {
        if (!SetRumble(controller, strength))
            return;

        // What is no hand shares the left one's place.
        ref var routine = ref controller == Controller.RHandController ? ref _rightRumbleRoutine : ref _leftRumbleRoutine;
        routine?.Stop();
        // On the core, so that it goes on where a scene ends.
        routine = VXCore.instance.StartRoutine(RumblePulseRoutine(controller, strength, length));
    }

    /// <summary>Called in every tick for whatever can shake: it stops unless somebody has asked for it since the last time.</summary>
    protected void UpdateRumbleState(Controller controller)
    {
        if (GetControllerForType(controller) is not { } map)
            return;

        if (map.IsRumbling)
            map.SetRumbling(false);
        else
            StopRumbleInternal(controller);
    }

    protected VXControllerBase<T>? GetControllerForType(Controller controller) => controller switch
    {
        Controller.LHandController => controller_LHand,
        Controller.RHandController => controller_RHand,
        Controller.ClickRemote => controller_ClickRemote,
        Controller.Mobile3DOFController => controller_3DOF,
        Controller.Gamepad => controller_Gamepad,
        _ => null,
    };

    /// <summary>Here the last used hand isn't known: of two hands none is the active one.</summary>
    protected Controller Resolve(Controller controller) => controller == Controller.Active ? GetActiveController(Controller.None) : controller;

    // ---- for the platforms

    /// <summary>Undoes <see cref="Initialize"/>, for a platform that is left while the game goes on.</summary>
    protected virtual void OnDestroy() => VXCore.Events.OnSystemMenu -= RefreshInput;

    protected virtual void SetActiveController(Controller controller) => _activeController = controller;

    protected virtual void LoadHandControllers() { }

    protected virtual void Load3DOFControllers() { }

    protected virtual void LoadClickRemotes() { }

    protected virtual void LoadGamepads() { }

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

    protected virtual bool SupportsRawButton(T raw, Controller controller) => FindDef(raw, controller)?.supportsButton ?? false;

    protected virtual bool SupportsRawTouch(T raw, Controller controller) => FindDef(raw, controller)?.supportsTouch ?? false;

    protected virtual bool SupportsRawAxis1D(T raw, Controller controller) => FindDef(raw, controller)?.supportsAxis1D ?? false;

    protected virtual bool SupportsRawAxis2D(T raw, Controller controller) => FindDef(raw, controller)?.supportsAxis2D ?? false;

    /// <summary>Shakes the controller, or says that it can't.</summary>
    protected virtual bool ResolveRumble(Controller controller, float strength, float frequency) => false;

    protected virtual void StopRumbleInternal(Controller controller) { }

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

    T[]? GetButtonArray(Button button, Controller controller) =>
        GetRawButtons(button, GetButtonLookupTableForController(controller));

    ButtonLookupTable<T> GetButtonLookupTableForController(Controller controller) => GetControllerForType(controller)?.GetLookupTable() ?? _emptyLookupTable;

    bool AnyRawButton(Button button, Controller controller, Func<VXSDKInputBase<T>, T, Controller, bool> predicate)
    {
        // All are asked: a platform may find out that a button went down by comparing with the last time.
        var result = false;
        foreach (var raw in GetButtonArray(button, controller) ?? [])
            result |= predicate(this, raw, controller);

        return result;
    }

    /// <summary>For a button that the controller has.</summary>
    ButtonDef<T>? FindDef(T raw, Controller controller)
    {
        foreach (var def in GetControllerForType(controller)!.GetLoadedButtonDefs())
        {
            if (EqualityComparer<T>.Default.Equals(def.rawButton, raw))
                return def;
        }

        return null;
    }

    float GetCurl(T raw, Controller controller)
    {
        var pull = ResolveAxis1D(raw, controller);
        if (pull >= TRIGGER_THRESHOLD)
            return pull;

        if (ResolveButton(raw, controller))
            return 1;

        return ResolveTouch(raw, controller) ? TRIGGER_THRESHOLD : 0;
    }

    // At the very end of the tick: what bends last asks for fingers too, and the next tick must not find its answers.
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
        yield return null;
        for (var elapsed = 0f; elapsed < length; elapsed += Time.UnscaledDelta)
        {
            SetRumble(controller, strength);
            yield return null;
        }
    }

    /// <summary>The player may have changed hands in his system's menu. The device needs a moment to know.</summary>
    IEnumerator RefreshInputRoutine()
    {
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
