using static Vorlix.VXSettings;

namespace Vorlix;

/// <summary>
/// The root of the framework. Every scene has one beside its camera rig. The first core detects the headset, initializes settings,
/// input, rig and tracking, and persists for the whole run; later ones raise <see cref="OnNewScene"/> and destroy themselves. The core
/// also raises the update events, for code without component hooks of its own.
/// </summary>
[Order(Order.CORE)]
internal sealed class VXCore : Component
{
    public sealed class VXCoreEvent : VXEvent;

    public sealed class VXCoreSystemEvent : VXEvent<bool>;

    Routine? _waitForRig,
        _waitForHMD;

    static State RunState => Run.Get<State>();

    public static bool Exists => RunState.Instance.Live() is not null;

    public static VXCore instance =>
        RunState.Instance.Live() ?? throw new InvalidOperationException("No VXCore is alive: every scene needs one");

    /// <summary>Raised for every scene after the first, before its rig is initialized.</summary>
    public static VXCoreEvent OnNewScene => RunState.NewScene;

    public static VXCoreEvent OnUpdate => RunState.Update;

    /// <summary>Raised in every physics step, before anything moves.</summary>
    public static VXCoreEvent OnFixedUpdate => RunState.FixedUpdate;

    /// <summary>Raised late in every tick, after the player's hands and everything that follows them have been posed.</summary>
    public static VXCoreEvent OnLateUpdate => RunState.LateUpdate;

    /// <summary>Raised at the very end of every tick, whether or not a frame is rendered.</summary>
    public static VXCoreEvent OnBeforeRender => RunState.BeforeRender;

    public static VRPlatform GetActivePlatform() => RunState._activePlatform;

    public static VRHeadset GetActiveHeadset() => VXSettings.GetActiveHeadset();

    public static VRFamily GetActiveHeadsetFamily() => VXSettings.GetHeadsetFamily();

    /// <summary>Normally <see cref="EmulatorMode.Headset"/>: a missing headset is emulated by the engine, below the framework.</summary>
    public static EmulatorMode GetEmulatorMode() => RunState._activeMode;

    public static bool CanUseEmulator() => false;

    public static bool UsingEditorMode() => false;

    /// <summary>Always true: the game calls the headset's runtime directly.</summary>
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

    /// <summary>Requests VR mode on or off. Does nothing if VR mode is already active.</summary>
    public void ToggleVRMode(bool on)
    {
        if (!UsingVRMode())
            RunState.VRModeEnabled.Raise(on);
    }

    /// <summary>True once settings, input, rig and tracking are initialized, or after <see cref="ForceInit"/>.</summary>
    public static bool IsInitialized => RunState._initialized;

    public void ForceInit() => RunState._initialized = true;

    /// <summary>Initializes the framework as soon as a headset connects. Does nothing if one is already known.</summary>
    public void StartCheckingForHMD()
    {
        if (GetActivePlatform() == VRPlatform.None)
            Restart(ref _waitForHMD, WaitForHMDConnection());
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
        Hear(Application.FocusChanged, OnFocusChanged);
        Hear(Application.PauseChanged, OnPauseChanged);
    }

    protected override void OnTick() => RunState.Update.Raise();

    protected override void OnStep()
    {
        RunState.FixedUpdate.Raise();
        VXSettings.ValidateTimestep();
    }

    /// <summary>A headset is active, or the game is set to run without one.</summary>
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
        // The previous scene may still be waiting for a rig.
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
        do yield return null;
        while ((rig = Scenes.FindFirst<VXCameraRig>()) is null);

        InitializeCameraAndTracking(rig);
    }

    static IEnumerator WaitForHMDConnection()
    {
        // Render with the 2D camera until a headset connects.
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

    /// <summary>Headset and application lifecycle events.</summary>
    public static class Events
    {
        public static VXCoreSystemEvent OnHMDConnected => RunState.HmdConnected;

        /// <summary>Raised with true when the game regains focus, and with false when the system menu takes it.</summary>
        public static VXCoreSystemEvent OnSystemMenu => RunState.SystemMenu;

        public static VXCoreSystemEvent OnHMDMounted => RunState.HmdMounted;

        public static VXCoreSystemEvent OnVRModeEnabled => RunState.VRModeEnabled;

        public static VXCoreEvent OnSystemSuspend => RunState.SystemSuspend;

        public static VXCoreEvent OnSystemResume => RunState.SystemResume;

        /// <summary>Raised when tracking has been recentred.</summary>
        public static VXCoreEvent OnTrackingReset => RunState.TrackingReset;

        /// <summary>Never raised: the engine emulates the headset below the framework.</summary>
        public static VXCoreSystemEvent OnEmulatorToggled => RunState.EmulatorToggled;

        /// <summary>Raised just before the physics step is adjusted to a new refresh rate.</summary>
        public static VXCoreEvent OnRefreshRateChanged => RunState.RefreshRateChanged;
    }

    /// <summary>Entry points for the framework code that detects and raises the core's events.</summary>
    public static class Internal
    {
        /// <summary>Initializes settings, input, rig and tracking, in this order. Without a headset, starts waiting for one.</summary>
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

        /// <summary>Whether the build's configuration can run the framework. True for every build of this game.</summary>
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

    /// <summary>Raises the late update once the player's body is posed. The core itself runs too early in the order for that.</summary>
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
        public VXCoreEvent NewScene { get; } = new();
        public VXCoreEvent Update { get; } = new();
        public VXCoreEvent FixedUpdate { get; } = new();
        public VXCoreEvent LateUpdate { get; } = new();
        public VXCoreEvent BeforeRender { get; } = new();
        public VXCoreEvent SystemSuspend { get; } = new();
        public VXCoreEvent SystemResume { get; } = new();
        public VXCoreEvent TrackingReset { get; } = new();
        public VXCoreEvent RefreshRateChanged { get; } = new();
        public VXCoreSystemEvent HmdConnected { get; } = new();
        public VXCoreSystemEvent HmdMounted { get; } = new();
        public VXCoreSystemEvent SystemMenu { get; } = new();
        public VXCoreSystemEvent VRModeEnabled { get; } = new();
        public VXCoreSystemEvent EmulatorToggled { get; } = new();
    }
}
