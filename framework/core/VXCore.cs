using static Vorlix.VXSettings;

namespace Vorlix;

/// <summary>
/// The root of the framework. Every scene has one beside its camera rig. The first one finds the headset, starts settings, input,
/// rig and tracking, and stays for the whole run; those of later scenes announce their scene and go. It is also the framework's
/// clock: whoever wants a turn in every tick without a hook of his own listens to its events.
/// </summary>
[Order(Order.CORE)]
internal sealed class VXCore : Component
{
    Routine? _waitForRig, _waitForHMD;

    static State RunState => Run.Get<State>();

    public static bool Exists => RunState.Instance.Live() is not null;

    public static VXCore instance => RunState.Instance.Live() ?? throw new InvalidOperationException("No VXCore is alive: every scene needs one");

    /// <summary>A scene has come that was loaded later. Its rig isn't set up yet.</summary>
    public static event VXCoreEvent OnNewScene { add => RunState.NewScene += value; remove => RunState.NewScene -= value; }

    public static event VXCoreEvent OnUpdate { add => RunState.Update += value; remove => RunState.Update -= value; }

    /// <summary>In every physics step, before anything moves.</summary>
    public static event VXCoreEvent OnFixedUpdate { add => RunState.FixedUpdate += value; remove => RunState.FixedUpdate -= value; }

    /// <summary>
    /// After every tick, when the player's body stands: his hands, and all that bends after them, have had their turn by the order
    /// of their classes.
    /// </summary>
    public static event VXCoreEvent OnLateUpdate { add => RunState.LateUpdate += value; remove => RunState.LateUpdate -= value; }

    /// <summary>Once a tick, when everything is in its place, whether a picture is drawn or not.</summary>
    public static event VXCoreEvent OnBeforeRender { add => RunState.BeforeRender += value; remove => RunState.BeforeRender -= value; }

    public static VRPlatform GetActivePlatform() => RunState._activePlatform;

    public static VRHeadset GetActiveHeadset() => VXSettings.GetActiveHeadset();

    public static VRFamily GetActiveHeadsetFamily() => VXSettings.GetHeadsetFamily();

    /// <summary>The game always sees a headset. Where there is none, it is emulated below the framework.</summary>
    public static EmulatorMode GetEmulatorMode() => RunState._activeMode;

    public static bool CanUseEmulator() => false;

    public static bool UsingEditorMode() => false;

    /// <summary>The game talks to the headset's own runtime, with nothing in between.</summary>
    public static bool IsNativeIntegration() => true;

    public static bool UsingVRMode() => (UsingXRManagement && RunningVRSubsystem()) || Xr.IsEnabled;

    public static bool UsingXRManagement => Xr.Displays.Count > 0;

    public static bool RunningVRSubsystem()
    {
        foreach (var display in Xr.Displays)
        {
            if (display.IsRunning)
                return true;
        }

        return false;
    }

    /// <summary>Asks for a headset, or for none. Where one is worn already nothing changes.</summary>
    public void ToggleVRMode(bool on)
    {
        if (!UsingVRMode())
            RunState.VRModeEnabled.Raise(on);
    }

    /// <summary>Settings, input, rig and tracking have begun, or somebody has decided that they needn't.</summary>
    public static bool IsInitialized => RunState._initialized;

    public void ForceInit() => RunState._initialized = true;

    /// <summary>Starts the framework as soon as a headset is there. Once one is known there is nothing to wait for.</summary>
    public void StartCheckingForHMD()
    {
        if (GetActivePlatform() != VRPlatform.None)
            return;

        _waitForHMD?.Stop();
        _waitForHMD = StartRoutine(WaitForHMDConnection());
    }

    protected override void OnCreate()
    {
        if (Exists)
        {
            Object.Destroy();
            RunState.NewScene.Raise();
            instance.InitializePerScene();
            return;
        }

        RunState.Instance = this;
        Object.Add(new LateUpdateDriver());
        Object.Add(new BeforeRenderDriver());
        SetActivePlatform();
        Internal.InitializeStartup();
    }

    protected override void OnEnable()
    {
        Application.FocusChanged += OnFocusChanged;
        Application.PauseChanged += OnPauseChanged;
    }

    protected override void OnDisable()
    {
        Application.FocusChanged -= OnFocusChanged;
        Application.PauseChanged -= OnPauseChanged;
    }

    protected override void OnTick() => RunState.Update.Raise();

    protected override void OnStep()
    {
        RunState.FixedUpdate.Raise();
        VXSettings.ValidateTimestep();
    }

    /// <summary>Somebody can play: with a headset, or without one where that is wanted.</summary>
    static bool HasHeadsetOrEmulator => GetActivePlatform() != VRPlatform.None || GetEmulatorMode() == EmulatorMode.EmulatorOnly;

    static void SetActivePlatform()
    {
        if (!UsingVRMode())
        {
            RunState._activePlatform = VRPlatform.None;
            return;
        }

        var device = Xr.LoadedDevice;
        RunState._activePlatform = PlatformOf(device);
        if (RunState._activePlatform != VRPlatform.None)
            return;

        Xr.IsEnabled = false;
        if (device.Length > 0 && RunState.UnknownDevices.Add(device))
        {
            Log.Error("Detected " + device);
            Log.Error("The current HMD / SDK pairing doesn't match any known Vorlix preset! VXCore initialization failed.");
        }
    }

    static VRPlatform PlatformOf(string device)
    {
        if (device == VRDeviceNames.Orvane || device == XRPluginManagementNames.Orvane)
            return Application.IsMobilePlatform ? VRPlatform.OrvaneMobile : VRPlatform.OrvanePC;
        if (device == VRDeviceNames.SteamVR)
            return VRPlatform.OrvanePC;
        if (device == VRDeviceNames.Daydream)
            return VRPlatform.Daydream;
        if (device == VRDeviceNames.PlayStationVR)
            return VRPlatform.PlayStationVR;

        return device == VRDeviceNames.WindowsMR ? VRPlatform.WindowsMR : VRPlatform.None;
    }

    static bool IsAnyDeviceLoaded() => Xr.LoadedDevice != VRDeviceNames.None && Xr.LoadedDevice != "None";

    void InitializePerScene()
    {
        // The last scene may never have got one.
        _waitForRig?.Stop();
        if (HasHeadsetOrEmulator)
            InitializeCameraAndTracking(Scenes.FindFirst<VXCameraRig>());
    }

    void InitializeCameraAndTracking(VXCameraRig? rig)
    {
        if (rig is null)
        {
            _waitForRig = StartRoutine(WaitForCameraRig());
            return;
        }

        rig.Initialize();
        VXTracking.Initialize(GetActivePlatform());
    }

    IEnumerator WaitForCameraRig()
    {
        VXCameraRig? rig;
        do
            yield return null;
        while ((rig = Scenes.FindFirst<VXCameraRig>()) is null);

        InitializeCameraAndTracking(rig);
    }

    static IEnumerator WaitForHMDConnection()
    {
        // The player sees something while he looks for his headset.
        Scenes.FindFirst<VXCameraRig>()?.Initialize();
        while (true)
        {
            if (IsAnyDeviceLoaded())
                SetActivePlatform();
            if (GetActivePlatform() != VRPlatform.None)
                break;

            yield return null;
        }

        Internal.InitializeStartup();
    }

    void OnFocusChanged(bool hasFocus) => StartRoutine(RaiseSystemMenuNextFrame(hasFocus));

    static IEnumerator RaiseSystemMenuNextFrame(bool hasFocus)
    {
        yield return null;
        Internal.SetSystemMenu(hasFocus);
    }

    static void OnPauseChanged(bool isPaused)
    {
        if (isPaused)
            Internal.SetSystemSuspend();
        else
            Internal.SetSystemResume();
    }

    /// <summary>What happens to the headset and to the application on it.</summary>
    public static class Events
    {
        public static event VXCoreSystemEvent OnHMDConnected { add => RunState.HmdConnected += value; remove => RunState.HmdConnected -= value; }

        /// <summary>The game has the player's eyes again (true), or a menu of his system has them.</summary>
        public static event VXCoreSystemEvent OnSystemMenu { add => RunState.SystemMenu += value; remove => RunState.SystemMenu -= value; }

        public static event VXCoreSystemEvent OnHMDMounted { add => RunState.HmdMounted += value; remove => RunState.HmdMounted -= value; }

        public static event VXCoreSystemEvent OnVRModeEnabled { add => RunState.VRModeEnabled += value; remove => RunState.VRModeEnabled -= value; }

        public static event VXCoreEvent OnSystemSuspend { add => RunState.SystemSuspend += value; remove => RunState.SystemSuspend -= value; }

        public static event VXCoreEvent OnSystemResume { add => RunState.SystemResume += value; remove => RunState.SystemResume -= value; }

        /// <summary>The player has a new middle of his tracked space.</summary>
        public static event VXCoreEvent OnTrackingReset { add => RunState.TrackingReset += value; remove => RunState.TrackingReset -= value; }

        /// <summary>For a framework with an emulator of its own. This one never says it: ours lies below the headset.</summary>
        public static event VXCoreSystemEvent OnEmulatorToggled { add => RunState.EmulatorToggled += value; remove => RunState.EmulatorToggled -= value; }

        /// <summary>The physics step is about to follow the display.</summary>
        public static event VXCoreEvent OnRefreshRateChanged { add => RunState.RefreshRateChanged += value; remove => RunState.RefreshRateChanged -= value; }
    }

    /// <summary>For the parts of the framework that notice these things first.</summary>
    public static class Internal
    {
        /// <summary>Settings, input, rig and tracking, in this order; or, without a headset, the wait for one.</summary>
        public static void InitializeStartup()
        {
            if (!HasHeadsetOrEmulator)
            {
                instance.StartCheckingForHMD();
                return;
            }

            VXSettings.Initialize();
            VXInput.Initialize(GetActivePlatform());
            instance.InitializePerScene();
            instance.Object.MakePersistent();
            RunState._initialized = true;
        }

        /// <summary>Whether the framework can run as it was built. Every build of this game can.</summary>
        public static bool IsValidSetup() => true;

        public static void ResetTracking()
        {
            if (GetActivePlatform() != VRPlatform.None)
                Xr.DeviceAt(XrNode.Head).TryRecentre();
        }

        public static void SetHMDConnected(bool on) => RunState.HmdConnected.Raise(on);

        public static void SetSystemMenu(bool on) => RunState.SystemMenu.Raise(on);

        public static void SetHMDMounted(bool on) => RunState.HmdMounted.Raise(on);

        public static void SetSystemSuspend() => RunState.SystemSuspend.Raise();

        public static void SetSystemResume() => RunState.SystemResume.Raise();

        public static void SetTrackingReset() => RunState.TrackingReset.Raise();

        public static void SetRefreshRateChanged() => RunState.RefreshRateChanged.Raise();
    }

    /// <summary>The core has its own turn before everybody; this one comes when the player's body is posed.</summary>
    [Order(Order.DEFAULT - 1)]
    sealed class LateUpdateDriver : Component
    {
        protected override void OnLate() => RunState.LateUpdate.Raise();
    }

    [Order(int.MaxValue)]
    sealed class BeforeRenderDriver : Component
    {
        protected override void OnLate() => RunState.BeforeRender.Raise();
    }

    internal sealed class State
    {
        public VXCore? Instance { get; set; }
        public VRPlatform _activePlatform;
        public EmulatorMode _activeMode = EmulatorMode.Headset;
        public bool _initialized;
        public HashSet<string> UnknownDevices { get; } = [];
        public VXCoreEvent? NewScene, Update, FixedUpdate, LateUpdate, BeforeRender;
        public VXCoreEvent? SystemSuspend, SystemResume, TrackingReset, RefreshRateChanged;
        public VXCoreSystemEvent? HmdConnected, HmdMounted, SystemMenu, VRModeEnabled, EmulatorToggled;
    }
}
