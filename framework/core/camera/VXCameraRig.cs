namespace Vorlix;

/// <summary>
/// The player's root in a scene. It is authored with a placeholder camera; on initialization the rig copies that camera's settings and
/// builds its hierarchy: turn assist, tracking volume, head. To move or turn the player, move the rig, never the head.
/// </summary>
[Order(Order.RIG)]
internal sealed class VXCameraRig : Component
{
    public sealed class CameraSettingChangeEvent : VXEvent;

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

    /// <summary>Raised each time that a camera setting is set, on any scene's rig.</summary>
    public static SettingEvents Events => Run.Get<SettingEvents>();

    // ---- camera settings: change them here, not on the camera

    public ClearMode clearFlags
    {
        get;
        set => Set(out field, value, Events.OnClearFlagsChanged);
    }
    public uint cullingMask
    {
        get;
        set => Set(out field, value, Events.OnCullingMaskChanged);
    }
    public Color backgroundColor
    {
        get;
        set => Set(out field, value, Events.OnBackgroundColorChanged);
    }
    public float nearClipPlane
    {
        get;
        set => Set(out field, value, Events.OnNearClipPlaneChanged);
    } = 1;
    public float farClipPlane
    {
        get;
        set => Set(out field, value, Events.OnFarClipPlaneChanged);
    } = 250;
    public bool useOcclusionCulling
    {
        get;
        set => Set(out field, value, Events.OnOcclusionCullingChanged);
    }
    public float depth
    {
        get;
        set => Set(out field, value, Events.OnDepthChanged);
    } = -1;

    /// <summary>Distance in metres at which the eyes converge.</summary>
    public float stereoConvergence
    {
        get;
        set => Set(out field, value, Events.OnStereoConvergenceChanged);
    }

    /// <summary>Distance between the eyes, in metres.</summary>
    public float stereoSeparation
    {
        get;
        set => Set(out field, value, Events.OnStereoSeparationChanged);
    }

    /// <summary>How opaque things are sorted: 0 the renderer's default, 1 front to back, 2 not by distance.</summary>
    public int sortMode
    {
        get;
        set => Set(out field, value, Events.OnSortModeChanged);
    }

    /// <summary>In degrees. Followed by 2D cameras only: in a headset, the lenses decide.</summary>
    public float fieldOfView
    {
        get;
        set => Set(out field, value, Events.OnFOVChanged);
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
        Scenes.ActiveChanged.AddCallback(OnActiveSceneChanged);
        VXAudioListener.instance?.Enabled = true;
    }

    protected override void OnDisable()
    {
        Scenes.ActiveChanged.RemoveCallback(OnActiveSceneChanged);
        VXAudioListener.instance?.Enabled = false;
    }

    static bool ShouldCreateVRCamera() =>
        (VXCore.UsingVRMode() && VXCore.GetActivePlatform() != VRPlatform.None) || VXCore.GetEmulatorMode() == EmulatorMode.EmulatorOnly;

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

    // Followers are told whenever a setting is set, even to the same value.
    static void Set<T>(out T setting, T value, CameraSettingChangeEvent changed)
    {
        setting = value;
        changed.Raise();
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
        // A window has no lenses: it shows what the scene's author saw.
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

    public sealed class SettingEvents
    {
        public CameraSettingChangeEvent OnBackgroundColorChanged { get; } = new();
        public CameraSettingChangeEvent OnNearClipPlaneChanged { get; } = new();
        public CameraSettingChangeEvent OnFarClipPlaneChanged { get; } = new();
        public CameraSettingChangeEvent OnClearFlagsChanged { get; } = new();
        public CameraSettingChangeEvent OnOcclusionCullingChanged { get; } = new();
        public CameraSettingChangeEvent OnSortModeChanged { get; } = new();
        public CameraSettingChangeEvent OnCullingMaskChanged { get; } = new();
        public CameraSettingChangeEvent OnDepthChanged { get; } = new();
        public CameraSettingChangeEvent OnStereoConvergenceChanged { get; } = new();
        public CameraSettingChangeEvent OnStereoSeparationChanged { get; } = new();
        public CameraSettingChangeEvent OnFOVChanged { get; } = new();
    }

    sealed class State
    {
        public VXCameraRig? Instance { get; set; }
    }
}
