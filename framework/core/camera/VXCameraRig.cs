namespace Vorlix;

/// <summary>
/// The player's place in a scene. Authors put it there with a placeholder camera and tune that one; when the core starts the rig,
/// the real camera takes over its settings and the rig builds what lies between the scene and the player's head:
/// turn assist, tracked space, head. Moving and turning the player means moving the rig, never the head.
/// </summary>
[Order(Order.RIG)]
internal sealed class VXCameraRig : Component
{
    Transform _turnAssistTransform = null!, _trackingVolume = null!, _centerEyeTransform = null!;
    Scene _homeScene = null!;
    Camera? _primaryCamera, _2DCamera;
    VXCameraBase? _baseCamera;
    SoundListener? _audioListener;
    float _startingScale = 1;
    bool _initialized;

    /// <summary>One camera for both eyes, or one for each.</summary>
    public enum CameraMode { Single = 0, Dual = 1 }

    static State RunState => Run.Get<State>();

    public static bool Exists => RunState.Instance.Live() is not null;

    /// <summary>The rig that was started last: that of the present scene.</summary>
    public static VXCameraRig instance => RunState.Instance.Live() ?? throw new InvalidOperationException("No VXCameraRig was started: every scene needs one");

    // ---- what the player's camera is set to; whoever changes it changes it here

    public ClearMode clearFlags { get; set => SetAndNotify(ref field, value, RunState.ClearFlagsChanged); }

    public uint cullingMask { get; set => SetAndNotify(ref field, value, RunState.CullingMaskChanged); }

    public Color backgroundColor { get; set => SetAndNotify(ref field, value, RunState.BackgroundColorChanged); }

    public float nearClipPlane { get; set => SetAndNotify(ref field, value, RunState.NearClipPlaneChanged); } = 1;

    public float farClipPlane { get; set => SetAndNotify(ref field, value, RunState.FarClipPlaneChanged); } = 250;

    public float depth { get; set => SetAndNotify(ref field, value, RunState.DepthChanged); } = -1;

    /// <summary>Leaves out what lies behind something else.</summary>
    public bool useOcclusionCulling { get; set => SetAndNotify(ref field, value, RunState.OcclusionCullingChanged); }

    /// <summary>Metres to where both eyes look.</summary>
    public float stereoConvergence { get; set => SetAndNotify(ref field, value, RunState.StereoConvergenceChanged); }

    /// <summary>Metres between the eyes.</summary>
    public float stereoSeparation { get; set => SetAndNotify(ref field, value, RunState.StereoSeparationChanged); }

    /// <summary>0 as the drawing likes it, 1 near things first, 2 in no order of distance.</summary>
    public int sortMode { get; set => SetAndNotify(ref field, value, RunState.SortModeChanged); }

    /// <summary>For flat cameras. Through a headset the player sees as wide as its lenses.</summary>
    public float fieldOfView { get; set => SetAndNotify(ref field, value, RunState.FOVChanged); }

    public CameraMode GetCameraMode() => CameraMode.Single;

    /// <summary>The camera that the player looks through.</summary>
    public Camera? GetCenterEyeCamera() => _primaryCamera ?? _2DCamera ?? Object.Get<Camera>();

    /// <summary>The player's head.</summary>
    public Transform GetCenter() => _centerEyeTransform;

    public Transform GetTrackingVolume() => _trackingVolume;

    public Transform GetTurnAssistContainer() => _turnAssistTransform;

    /// <summary>None if somebody else's listener was there first.</summary>
    public SoundListener? GetAudioListener() => _audioListener.Live();

    /// <summary>Leaves whatever carried the player, also if that belongs to a scene that was added to his own.</summary>
    public void Detach() => Object.MoveToScene(_homeScene);

    public void SetScale(float scale) => Transform.LocalScale = new Vector3(scale);

    public void ResetScale() => SetScale(_startingScale);

    public bool HasPositionalTracking() => _baseCamera?.HeadsetHasPositionTracking() ?? false;

    public bool HasUserPresence() => _baseCamera?.HasUserPresence() ?? false;

    public void SetTrackingOrigin(VXSettings.VXTrackingOrigin trackingOrigin) => _baseCamera?.SetTrackingOrigin(trackingOrigin);

    /// <summary>For rigs that can put a dark ball around the head. This one has none: <see cref="VXFade"/> covers the view.</summary>
    public void ToggleBlackoutSphere(bool _) { }

    /// <summary>Called by the core. A rig that began flat, before a headset was known, gets its headset camera at the next call.</summary>
    public void Initialize()
    {
        if (!_initialized)
            Build();
        else if (_baseCamera is null && ShouldCreateVRCamera())
            SwitchToVRCamera();
    }

    protected override void OnEnable()
    {
        Scenes.ActiveChanged += OnActiveSceneChanged;
        VXAudioListener.instance?.Enabled = true;
    }

    protected override void OnDisable()
    {
        Scenes.ActiveChanged -= OnActiveSceneChanged;
        VXAudioListener.instance?.Enabled = false;
    }

    static bool ShouldCreateVRCamera() =>
        (VXCore.UsingVRMode() && VXCore.GetActivePlatform() != VRPlatform.None) || VXCore.GetEmulatorMode() == EmulatorMode.EmulatorOnly;

    static void SetAndNotify<T>(ref T setting, T value, Action? changed)
    {
        setting = value;
        changed.Raise();
    }

    void Build()
    {
        _initialized = true;
        RunState.Instance = this;
        _homeScene = Object.Scene;
        _startingScale = Transform.LocalScale.X;
        var placeholder = Object.Get<Camera>();
        if (placeholder is not null)
            CopySettingsFrom(placeholder);

        _turnAssistTransform = new SceneObject("Turn Assist Container", Transform).Transform;
        _trackingVolume = new SceneObject("Tracking Volume", _turnAssistTransform).Transform;
        _centerEyeTransform = new SceneObject("Standard VR Camera", _trackingVolume).Transform;
        if (ShouldCreateVRCamera())
            SetupVRCamera();
        else
            Setup2DCamera();

        SetMainCamera(_primaryCamera ?? _2DCamera!, true);
        if (Object.Tag == SceneObject.MAIN_CAMERA)
            Object.Tag = SceneObject.UNTAGGED;

        Object.Get<SoundListener>()?.Destroy();
        placeholder?.Enabled = false;
        placeholder?.Destroy();
        CreateAudioListener();
        VXTracking.SendNodeConnectedEvents(VXNode.Head, _centerEyeTransform);
        VXTracking.SendNodeConnectedEvents(VXNode.TrackingVolume, _trackingVolume);
    }

    static void SetMainCamera(Camera camera, bool on)
    {
        camera.Enabled = on;
        camera.Object.Tag = on ? SceneObject.MAIN_CAMERA : SceneObject.UNTAGGED;
    }

    void SwitchToVRCamera()
    {
        SetupVRCamera();
        SetMainCamera(_primaryCamera!, true);
        SetMainCamera(_2DCamera!, false);
        _2DCamera!.Object.Destroy();
        _2DCamera = null;
    }

    void CopySettingsFrom(Camera camera)
    {
        clearFlags = camera.ClearMode;
        cullingMask = camera.CullingMask;
        backgroundColor = camera.Background;
        nearClipPlane = camera.Near;
        farClipPlane = camera.Far;
        useOcclusionCulling = camera.UsesOcclusionCulling;
        depth = camera.Depth;
        stereoConvergence = camera.StereoConvergence;
        stereoSeparation = camera.StereoSeparation;
        fieldOfView = camera.FieldOfView;
    }

    void SetupVRCamera()
    {
        var head = _centerEyeTransform.Object;
        _primaryCamera = head.Add(new Camera { IsHeadTracked = true });
        _baseCamera = head.Add<VXCameraBase>(VXCore.GetActivePlatform() switch
        {
            VRPlatform.OrvanePC or VRPlatform.OrvaneMobile => new VXCameraOrvane(),
            VRPlatform.SteamVR => new VXSteamVRCamera(),
            VRPlatform.Daydream => new VXCameraGoogle(),
            _ => new VXCameraBase(),
        });
        _baseCamera.Initialize();
    }

    void Setup2DCamera()
    {
        var cameraObject = new SceneObject("2D Camera", _trackingVolume);
        _2DCamera = cameraObject.Add(new Camera());
        cameraObject.Add(new VXCamera2D()).Initialize();
    }

    void OnActiveSceneChanged(Scene newScene)
    {
        if (_initialized)
            CreateAudioListener();
    }

    void CreateAudioListener()
    {
        if (Scenes.FindFirst<VXAudioListener>() is not null)
            return;

        var listenerObject = new SceneObject("AudioListener");
        _audioListener = listenerObject.Add(new SoundListener());
        listenerObject.Add(new VXAudioListener());
        if (Object.Scene != Scenes.Active)
            listenerObject.MakePersistent();
    }

    /// <summary>Raised after every set of a camera setting. The live cameras follow.</summary>
    public static class Events
    {
        public static event CameraSettingChangeEvent OnBackgroundColorChanged { add => RunState.BackgroundColorChanged += value; remove => RunState.BackgroundColorChanged -= value; }

        public static event CameraSettingChangeEvent OnNearClipPlaneChanged { add => RunState.NearClipPlaneChanged += value; remove => RunState.NearClipPlaneChanged -= value; }

        public static event CameraSettingChangeEvent OnFarClipPlaneChanged { add => RunState.FarClipPlaneChanged += value; remove => RunState.FarClipPlaneChanged -= value; }

        public static event CameraSettingChangeEvent OnClearFlagsChanged { add => RunState.ClearFlagsChanged += value; remove => RunState.ClearFlagsChanged -= value; }

        public static event CameraSettingChangeEvent OnOcclusionCullingChanged { add => RunState.OcclusionCullingChanged += value; remove => RunState.OcclusionCullingChanged -= value; }

        public static event CameraSettingChangeEvent OnSortModeChanged { add => RunState.SortModeChanged += value; remove => RunState.SortModeChanged -= value; }

        public static event CameraSettingChangeEvent OnCullingMaskChanged { add => RunState.CullingMaskChanged += value; remove => RunState.CullingMaskChanged -= value; }

        public static event CameraSettingChangeEvent OnDepthChanged { add => RunState.DepthChanged += value; remove => RunState.DepthChanged -= value; }

        public static event CameraSettingChangeEvent OnStereoConvergenceChanged { add => RunState.StereoConvergenceChanged += value; remove => RunState.StereoConvergenceChanged -= value; }

        public static event CameraSettingChangeEvent OnStereoSeparationChanged { add => RunState.StereoSeparationChanged += value; remove => RunState.StereoSeparationChanged -= value; }

        public static event CameraSettingChangeEvent OnFOVChanged { add => RunState.FOVChanged += value; remove => RunState.FOVChanged -= value; }
    }

    sealed class State
    {
        public VXCameraRig? Instance { get; set; }
        public CameraSettingChangeEvent? ClearFlagsChanged, CullingMaskChanged, BackgroundColorChanged, NearClipPlaneChanged, FarClipPlaneChanged, DepthChanged, FOVChanged;
        public CameraSettingChangeEvent? OcclusionCullingChanged, SortModeChanged, StereoConvergenceChanged, StereoSeparationChanged;
    }
}
