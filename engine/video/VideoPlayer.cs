namespace Engine;

/// <summary>
/// Plays a <see cref="VideoClip"/> into a <see cref="Texture"/>. Time and frames advance with the ticks, whether or not anything is drawn.
/// </summary>
public sealed class VideoPlayer : Component
{
    // Metres. Stages stand in a row far below the scene, out of every other camera's reach.
    const float STAGE_DEPTH = 600,
        STAGE_SPACING = 20,
        CAMERA_DISTANCE = 20,
        HALF_HEIGHT = 1.5f;
    const int STAGE_COUNT = 64;

    static readonly int _mainTex = ShaderProperty.Id("_MainTex");

    Camera? _camera;
    Action<float>? _pose;
    double _seconds;

    /// <summary>Raised in the tick in which the set has been posed for a new frame.</summary>
    public VXCallback<VideoPlayer, int> FrameReady { get; } = new();

    /// <summary>Setting it stops the player.</summary>
    public VideoClip? Clip
    {
        get;
        set
        {
            Stop();
            if (field != value)
                RemoveStage();

            field = value;
        }
    }

    public Texture Texture { get; } = new("Video", VideoClip.WIDTH, VideoClip.HEIGHT) { HasMipmaps = true };

    /// <summary>
    /// Gets <see cref="Texture"/> as its <c>_MainTex</c> with every new frame, so that several players can take turns on one screen.
    /// </summary>
    public Renderer? TargetRenderer
    {
        get => field.Live();
        set;
    }

    public bool IsLooping { get; set; }
    public bool PlaysOnStart { get; set; }
    public bool IsPlaying { get; private set; }

    /// <summary>The playback position. Setting it seeks.</summary>
    public float Seconds
    {
        get => (float)_seconds;
        set => _seconds = Math.Clamp(value, 0, Clip?.Length ?? 0);
    }

    /// <summary>The frame that is shown; -1 from a stop until the tick after <see cref="Play"/>.</summary>
    public int Frame { get; private set; } = -1;

    public int FrameCount => Clip?.FrameCount ?? 0;

    public void Play() => IsPlaying = Clip is not null;

    public void Pause() => IsPlaying = false;

    /// <summary>Rewinds. The texture keeps the last picture.</summary>
    public void Stop()
    {
        IsPlaying = false;
        _seconds = 0;
        Frame = -1;
    }

    /// <summary>For tools: draws the present frame and reads it back. Null if there is none, or if the run has never been drawn.</summary>
    public Bitmap? ReadFrame() => Frame < 0 || _camera is null ? null : RenderSystem.Capture(_camera);

    protected internal override void OnStart()
    {
        if (PlaysOnStart)
            Play();
    }

    protected internal override void OnTick()
    {
        if (!IsPlaying || Clip is not { } clip)
            return;

        if (_seconds >= clip.Length)
        {
            _seconds %= clip.Length;
            IsPlaying = IsLooping;
            if (!IsLooping)
                return;
        }

        var frame = Math.Min((int)(_seconds * VideoClip.FRAME_RATE), FrameCount - 1);
        _seconds += Time.Delta;
        if (frame != Frame)
            Show(clip, frame);
    }

    protected internal override void OnDestroy() => RemoveStage();

    void Show(VideoClip clip, int frame)
    {
        if (_camera.Live() is null)
            BuildStage(clip);

        Frame = frame;
        _pose!(frame / (float)VideoClip.FRAME_RATE);
        _camera!.RequestRender();
        TargetRenderer?.Properties.Set(_mainTex, Texture);
        FrameReady.Run(this, frame);
    }

    void BuildStage(VideoClip clip)
    {
        var stage = new SceneObject($"Stage of {clip.Name}").Transform;
        stage.Position = new Vector3(Run.Get<Stages>().Built++ % STAGE_COUNT * STAGE_SPACING, -STAGE_DEPTH, 0);
        _camera = new SceneObject("Camera", stage).Add(
            new Camera
            {
                Enabled = false,
                Target = Texture,
                Background = clip.Background,
                FieldOfView = float.RadiansToDegrees(2 * MathF.Atan(HALF_HEIGHT / CAMERA_DISTANCE)),
                Near = CAMERA_DISTANCE / 2,
                Far = CAMERA_DISTANCE * 1.5f,
                UsesOcclusionCulling = false,
            }
        );
        _camera.Transform.LocalPosition = new Vector3(0, 0, -CAMERA_DISTANCE);
        _pose = clip.BuildSet(stage);
    }

    void RemoveStage()
    {
        _camera.Live()?.Transform.Parent!.Object.Destroy();
        (_camera, _pose) = (null, null);
    }

    sealed class Stages
    {
        public int Built { get; set; }
    }
}
