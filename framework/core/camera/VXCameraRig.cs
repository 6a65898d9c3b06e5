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

    // ---- what the game sets on the player's camera

    public Color backgroundColor
    {
        get => GetCenterEyeCamera()!.Background;
        set => GetCenterEyeCamera()!.Background = value;
    }

    public uint cullingMask
    {
        get => GetCenterEyeCamera()!.CullingMask;
        set => GetCenterEyeCamera()!.CullingMask = value;
    }

    public float nearClipPlane
    {
        get => GetCenterEyeCamera()!.Near;
        set => GetCenterEyeCamera()!.Near = value;
    }

    public float farClipPlane
    {
        get => GetCenterEyeCamera()!.Far;
        set => GetCenterEyeCamera()!.Far = value;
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
        _turnAssistTransform = new SceneObject("Turn Assist Container", Transform).Transform;
        _trackingVolume = new SceneObject("Tracking Volume", _turnAssistTransform).Transform;
        _centerEyeTransform = new SceneObject("Standard VR Camera", _trackingVolume).Transform;
        if (ShouldCreateVRCamera())
            SetupVRCamera(placeholder);
        else
            Setup2DCamera(placeholder);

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
        SetupVRCamera(_2DCamera);
        SetMainCamera(_primaryCamera!, true);
        SetMainCamera(_2DCamera!, false);
        _2DCamera!.Object.Destroy();
        _2DCamera = null;
    }

    /// <param name="model">Whose settings to copy. Null in a scene that was authored without a camera.</param>
    static Camera CreateCamera(Camera? model) =>
        model is null
            ? new Camera
            {
                Near = 1,
                Far = 250,
                Depth = -1,
            }
            : new Camera
            {
                ClearMode = model.ClearMode,
                Background = model.Background,
                CullingMask = model.CullingMask,
                UsesOcclusionCulling = model.UsesOcclusionCulling,
                Near = model.Near,
                Far = model.Far,
                Depth = model.Depth,
                FieldOfView = model.FieldOfView,
                StereoConvergence = model.StereoConvergence,
                StereoSeparation = model.StereoSeparation,
            };

    void SetupVRCamera(Camera? model)
    {
        var head = _centerEyeTransform.Object;
        var camera = CreateCamera(model);
        camera.IsHeadTracked = true;
        _primaryCamera = head.Add(camera);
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

    void Setup2DCamera(Camera? model)
    {
        var cameraObject = new SceneObject("2D Camera", _trackingVolume);
        _2DCamera = cameraObject.Add(CreateCamera(model));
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

    sealed class State
    {
        public VXCameraRig? Instance { get; set; }
    }
}
