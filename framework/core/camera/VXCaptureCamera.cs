using System.Globalization;

namespace Vorlix.Marketing;

/// <summary>
/// Takes high-resolution screenshots of the player's view, for marketing. It destroys itself before its first frame; to use it, keep it
/// disabled and call its methods directly.
/// </summary>
internal sealed class VXCaptureCamera : Component
{
    const float DEFAULT_FOV = 60;
    const float PITCH = 5; // degrees downwards

    internal uint cameraMask = uint.MaxValue;

    // Screenshot size in pixels.
    internal int resWidth = 2560;
    internal int resHeight = 1440;

    /// <summary>The folder that screenshots are saved in.</summary>
    internal string savePath = "";

    /// <summary>File name prefix of the screenshots.</summary>
    internal string prefix = "";

    /// <summary>Opens each screenshot in the system's image viewer.</summary>
    internal bool openAfterSaving;

    /// <summary>Antialiases by rendering four times the pixels and downsampling.</summary>
    internal bool forceMSAA = true;

    [SoundName]
    internal string cameraSound = "";

    /// <summary>Optional target whose movement the camera can follow.</summary>
    internal Transform? _followTarget;

    /// <summary>What rendered the last camera of which <see cref="UpdateCamera"/> was told.</summary>
    internal RenderSystem? context;

    Camera? _cam;
    Texture? _renderTexture;
    Image? _preview;
    Transform? _cameraFollowTransform;
    Vector3 _lastFollowTargetPos;

    /// <summary>A transform at the player's eyes, for code that makes the camera follow them.</summary>
    public Transform? CameraFollowTransform => _cameraFollowTransform.Live();

    public bool HasFollowTarget() => _followTarget.Live() is not null;

    /// <summary>How far the follow target has moved since the previous call.</summary>
    public Vector3 GetFollowTargetOffset()
    {
        if (_followTarget.Live() is not { } target)
            return Vector3.Zero;

        var offset = target.Position - _lastFollowTargetPos;
        _lastFollowTargetPos = target.Position;
        return offset;
    }

    /// <summary>Parents the camera to the game root, so that it survives the scene change.</summary>
    public void BeforeSceneChange()
    {
        if (VXGameCore.instance?.Transform is not { } gameRoot)
            return;

        CameraFollowTransform?.MakeZeroedChildOf(gameRoot);
        Transform.MakeZeroedChildOf(gameRoot);
    }

    /// <summary>Places the camera at the player's eyes. Can be subscribed to <see cref="VXSceneManager.OnNewSceneFadeIn"/>.</summary>
    public void OnNewScene(float _ = 0)
    {
        var rig = VXCameraRig.instance;
        _cameraFollowTransform = CameraFollowTransform ?? new SceneObject("CameraFollowTransform").Transform;
        _cameraFollowTransform.MakeZeroedChildOf(rig.GetCenter());
        _cameraFollowTransform.LocalEuler = new Vector3(PITCH, 0, 0);

        if (_cam is null)
        {
            // Disabled, so that it renders only for a screenshot: the window shows the headset's view.
            _cam = Object.Add(new Camera { Enabled = false });
            Object.Add(new UpdateViewPosition()).SetCamera(_cam);
        }

        _cam.Depth = 1;
        _cam.FieldOfView = DEFAULT_FOV;
        _cam.Near = 0.1f;
        _cam.Far = 250;
        _cam.CullingMask = cameraMask;
        _cam.Background = rig.backgroundColor;
        Transform.MakeZeroedChildOf(rig.Transform);
        Transform.Position = rig.GetCenter().Position;
        rig.Object.Get<UpdateViewPosition>()?.Destroy();
    }

    /// <summary>To be called with each camera that begins to render.</summary>
    public void UpdateCamera(RenderSystem context, Camera _) => this.context = context;

    public void TakeScreenshot()
    {
        Log.Info("<color=yellow>Saving your screenshot...</color>");
        if (cameraSound.Length > 0)
            VXAudioManager.PlaySound3DAtTransform(cameraSound, Transform);

        // Keep laser pointers out of the screenshot.
        foreach (var laser in Scenes.FindAll<VXLaserPointer>())
            laser.Enabled = false;

        var scale = forceMSAA ? 2 : 1;
        _cam!.Target = _renderTexture ??= new Texture("Screenshot", resWidth * scale, resHeight * scale);
        _preview.Live()?.Enabled = false;
        var screenshot = RenderSystem.Capture(_cam);
        _cam.Target = null;
        if (screenshot is null)
        {
            Log.Error("Cannot take a screenshot without a window");
            return;
        }

        var path = string.Format(
            CultureInfo.InvariantCulture,
            "{0}/{1}_{2}x{3}_{4:dd-MMM_HH-mm-ss}.png",
            savePath,
            prefix,
            resWidth,
            resHeight,
            Application.Now
        );
        try
        {
            screenshot.Downscale(resWidth, resHeight).Save(path);
            Log.Info($"<color=green>Success!</color> Saved screenshot to: {path}");
            if (openAfterSaving)
                Application.Open(path);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The screenshot {path} could not be written: {exception.Message}");
        }
    }

    /// <summary>Shows the latest screenshot on screen as a preview.</summary>
    public IEnumerator Update60hzRoutine()
    {
        yield return null;
        while (_cam.Live() is not null)
        {
            ShowPreview();
            yield return VXYielders.WaitForRealSeconds(1 / 60f);
            Log.Info("Rendering");
        }

        _preview.Live()?.Enabled = false;
    }

    protected override void OnStart() => Destroy();

    protected override void OnDestroy() => _preview.Live()?.Canvas!.Object.Destroy();

    void ShowPreview()
    {
        if (_renderTexture is null)
            return;

        if (_preview.Live() is null)
        {
            var screen = new SceneObject("Last Screenshot");
            screen.Add(new Canvas());
            screen.Add(new ScreenOverlay());
            _preview = new SceneObject("Picture", screen.Transform).Add(new Image { Sprite = Sprite.FromTexture(_renderTexture) });
            _preview.Stretch();
        }

        _preview!.Enabled = true;
    }
}
