namespace Vorlix;

/// <summary>
/// The player's root in a scene. It is authored with a placeholder camera; on initialization the rig copies that camera's settings and
/// builds its hierarchy: turn assist, tracking volume, head. To move or turn the player, move the rig, never the head.
/// </summary>
[Order(Order.RIG)]
internal sealed class VXCameraRig : Component
{
    Transform _turnAssistTransform = null!,
        _trackingVolume = null!,
        _centerEyeTransform = null!;
    Scene _homeScene = null!;
    Camera? _primaryCamera,
        _2DCamera;
    VXCameraBase? _baseCamera;
    SoundListener? _audioListener;
    float _startingScale = 1;
    bool _initialized;

    /// <summary>One camera for both eyes, or one per eye.</summary>
    public enum CameraMode
    {
        Single = 0,
        Dual = 1,
    }

    static State RunState => Run.Get<State>();

    // Not annotated: every scene has a rig, so only code that can run before it starts or after it is gone has to check.
#nullable disable annotations
    /// <summary>The current scene's rig: the one initialized last. Null while there is none.</summary>
    public static VXCameraRig instance => RunState.Instance.Live();

#nullable restore annotations

    // ---- camera settings: change them here, not on the camera

    public ClearMode clearFlags
    {
        get;
        set => SetAndNotify(ref field, value, RunState.ClearFlagsChanged);
    }

    public uint cullingMask
    {
        get;
        set => SetAndNotify(ref field, value, RunState.CullingMaskChanged);
    }

    public Color backgroundColor
    {
        get;
        set => SetAndNotify(ref field, value, RunState.BackgroundColorChanged);
    }

    public float nearClipPlane
    {
        get;
        set => SetAndNotify(ref field, value, RunState.NearClipPlaneChanged);
    } = 1;

    public float farClipPlane
    {
        get;
        set => SetAndNotify(ref field, value, RunState.FarClipPlaneChanged);
    } = 250;

    public float depth
    {
        get;
        set => SetAndNotify(ref field, value, RunState.DepthChanged);
    } = -1;

    public bool useOcclusionCulling
    {
        get;
        set => SetAndNotify(ref field, value, RunState.OcclusionCullingChanged);
    }

    /// <summary>Distance in metres at which the eyes converge.</summary>
    public float stereoConvergence
    {
        get;
        set => SetAndNotify(ref field, value, RunState.StereoConvergenceChanged);
    }

    /// <summary>Distance between the eyes, in metres.</summary>
    public float stereoSeparation
    {
        get;
        set => SetAndNotify(ref field, value, RunState.StereoSeparationChanged);
    }

    /// <summary>Opaque sort mode: 0 the renderer's default, 1 front to back, 2 no distance sort.</summary>
    public int sortMode
    {
        get;
        set => SetAndNotify(ref field, value, RunState.SortModeChanged);
    }

    /// <summary>Applies to 2D cameras only. In a headset the lenses set the field of view.</summary>
    public float fieldOfView
    {
        get;
        set => SetAndNotify(ref field, value, RunState.FOVChanged);
    }

    public CameraMode GetCameraMode() => CameraMode.Single;

    /// <summary>The camera that the player looks through.</summary>
    public Camera? GetCenterEyeCamera() => _primaryCamera ?? _2DCamera ?? Object.Get<Camera>();

    /// <summary>The transform of the player's head.</summary>
    public Transform GetCenter() => _centerEyeTransform;

    public Transform GetTrackingVolume() => _trackingVolume;

    public Transform GetTurnAssistContainer() => _turnAssistTransform;

    /// <summary>Null if another audio listener already existed.</summary>
    public SoundListener? GetAudioListener() => _audioListener.Live();

    /// <summary>Unparents the rig and returns it to its own scene, even from a parent in an additively loaded scene.</summary>
    public void Detach() => Object.MoveToScene(_homeScene);

    public void SetScale(float scale) => Transform.LocalScale = new Vector3(scale);

    public void ResetScale() => SetScale(_startingScale);

    public bool HasPositionalTracking() => _baseCamera?.HeadsetHasPositionTracking() ?? false;

    public bool HasUserPresence() => _baseCamera?.HasUserPresence() ?? false;

    public void SetTrackingOrigin(VXSettings.VXTrackingOrigin trackingOrigin) => _baseCamera?.SetTrackingOrigin(trackingOrigin);

    /// <summary>Does nothing: this rig has no blackout sphere, <see cref="VXFade"/> covers the view instead.</summary>
    public void ToggleBlackoutSphere(bool _) { }

    /// <summary>
    /// Called by the core. A rig that started in 2D switches to the VR camera on the first call after a headset connects.
    /// </summary>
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
        if (fieldOfView > 0)
            _primaryCamera.FieldOfView = fieldOfView;

        _baseCamera = head.Add<VXCameraBase>(
            VXCore.GetActivePlatform() switch
            {
                VRPlatform.OrvanePC or VRPlatform.OrvaneMobile => new VXCameraOrvane(),
                VRPlatform.SteamVR => new VXSteamVRCamera(),
                VRPlatform.Daydream => new VXCameraGoogle(),
                _ => new VXCameraBase(),
            }
        );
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

    /// <summary>Raised whenever a camera setting is assigned, so that the active cameras can apply it.</summary>
    public static class Events
    {
        public static event CameraSettingChangeEvent OnBackgroundColorChanged
        {
            add => RunState.BackgroundColorChanged += value;
            remove => RunState.BackgroundColorChanged -= value;
        }

        public static event CameraSettingChangeEvent OnNearClipPlaneChanged
        {
            add => RunState.NearClipPlaneChanged += value;
            remove => RunState.NearClipPlaneChanged -= value;
        }

        public static event CameraSettingChangeEvent OnFarClipPlaneChanged
        {
            add => RunState.FarClipPlaneChanged += value;
            remove => RunState.FarClipPlaneChanged -= value;
        }

        public static event CameraSettingChangeEvent OnClearFlagsChanged
        {
            add => RunState.ClearFlagsChanged += value;
            remove => RunState.ClearFlagsChanged -= value;
        }

        public static event CameraSettingChangeEvent OnOcclusionCullingChanged
        {
            add => RunState.OcclusionCullingChanged += value;
            remove => RunState.OcclusionCullingChanged -= value;
        }

        public static event CameraSettingChangeEvent OnSortModeChanged
        {
            add => RunState.SortModeChanged += value;
            remove => RunState.SortModeChanged -= value;
        }

        public static event CameraSettingChangeEvent OnCullingMaskChanged
        {
            add => RunState.CullingMaskChanged += value;
            remove => RunState.CullingMaskChanged -= value;
        }

        public static event CameraSettingChangeEvent OnDepthChanged
        {
            add => RunState.DepthChanged += value;
            remove => RunState.DepthChanged -= value;
        }

        public static event CameraSettingChangeEvent OnStereoConvergenceChanged
        {
            add => RunState.StereoConvergenceChanged += value;
            remove => RunState.StereoConvergenceChanged -= value;
        }

        public static event CameraSettingChangeEvent OnStereoSeparationChanged
        {
            add => RunState.StereoSeparationChanged += value;
            remove => RunState.StereoSeparationChanged -= value;
        }

        public static event CameraSettingChangeEvent OnFOVChanged
        {
            add => RunState.FOVChanged += value;
            remove => RunState.FOVChanged -= value;
        }
    }

    sealed class State
    {
        public VXCameraRig? Instance { get; set; }
        public CameraSettingChangeEvent? ClearFlagsChanged,
            CullingMaskChanged,
            BackgroundColorChanged,
            NearClipPlaneChanged,
            FarClipPlaneChanged,
            DepthChanged,
            FOVChanged;
        public CameraSettingChangeEvent? OcclusionCullingChanged,
            SortModeChanged,
            StereoConvergenceChanged,
            StereoSeparationChanged;
    }
}
