/// <summary>
/// A window on which goo stays where it was drawn. Whatever is on the layer <see cref="GameLayers.GOO"/> draws into its picture: white adds
/// goo, black takes it away (see <see cref="Goo"/>). The picture is never cleared, and is drawn only while somebody has asked for it.
/// </summary>
internal sealed class GooWindow : StateMachine
{
    [SoundName]
    const string SPLATTER = "AlienPlant_Splatter";

    const float RUN_TIME = 1.1f; // seconds

    /// <summary>Looks straight at the window, and sees it and nothing else of the layer. It draws on request only.</summary>
    internal required Camera _Camera;

    /// <summary>The window as it is seen from the lab, and from the control room.</summary>
    internal required MeshRenderer _WindowInner,
        _WindowOutter;

    /// <summary>What the plant spits at the window.</summary>
    internal required ParticleSystem _GooParticles;

    /// <summary>The look in the state Goo as a brush, into which the splats run together.</summary>
    internal required SpriteRenderer _RunGoo;

    internal required ConditionChecker _PlayerInControlRoomCondition;

    /// <summary>The window's look after a load, in the states Goo and Wiped.</summary>
    internal required Texture _gooStateTex,
        _wipedStateTex;

    internal int _renderTextureWidth = 1024,
        _renderTextureHeight = 512;

    // The goo, in red.
    Texture _finalRT = null!;

    int _renderRequestCount;
    Routine? _renderRoutine;

    public enum State
    {
        Clean = 0,
        Goo = 1,
        Wiped = 2,
    }

    /// <summary>The window's object, for whoever looks it up.</summary>
    public static VXInstanceIDData InstanceID => NamedAssets.Asset<VXInstanceIDData>(nameof(GooWindow));

    public State CurrentState => (State)CurrentStateIndex;

    public bool HasGoo => CurrentState == State.Goo;

    /// <summary>Whether the astronaut has drawn on the window since its state last changed.</summary>
    public bool HasDrawings { get; set; }

    public bool IsRendering => _renderRequestCount > 0;

    /// <summary>Has the window drawn in every frame until the request is removed.</summary>
    public void AddRenderRequest()
    {
        _renderRequestCount++;
        StartOnce(ref _renderRoutine, RenderWhileRequested());
    }

    public void RemoveRenderRequest() => _renderRequestCount--;

    public override void SetState(int stateIndex)
    {
        base.SetState(stateIndex);
        HasDrawings = false;
    }

    public override void LoadIntoState(int stateIndex)
    {
        base.LoadIntoState(stateIndex);
        ShowStoredPicture();
    }

    public override void OverrideInitialState(int stateIndex)
    {
        base.OverrideInitialState(stateIndex);
        ShowStoredPicture();
    }

    protected override void SetType() => StateMachineType = Type.Generic;

    protected override void OnRegister() =>
        _finalRT = new Texture("Final RT", _renderTextureWidth, _renderTextureHeight) { Format = TextureFormat.R8 };

    protected override void OnCreate()
    {
        base.OnCreate();
        _GooParticles.Object.ActiveSelf = _RunGoo.Enabled = false;
        _Camera.Enabled = false;
        _Camera.Target = _finalRT;
        _Camera.ClearMode = ClearMode.Depth;
        _Camera.CullingMask = Layers.Mask(GameLayers.GOO);
        _WindowInner.Properties.Set(Goo.PICTURE, _finalRT);
        _WindowOutter.Properties.Set(Goo.PICTURE, _finalRT);
        _WindowOutter.Enabled = false;
    }

    protected override void OnEnable()
    {
        Hear(AlienPlant.OnGrow, OnPlantGrow);
        Hear(WindowDrawingAstronautBehavior.OnDrawingStart, AddRenderRequest);
        Hear(WindowDrawingAstronautBehavior.OnDrawingComplete, RemoveRenderRequest);
        Hear(WindshieldWiper.OnWipingStart, OnWipingStart);
        Hear(WindshieldWiper.OnWipingComplete, OnWipingComplete);
        Hear(_PlayerInControlRoomCondition.OnConditionsUpdated, OnPlayerInControlRoomUpdated);
    }

    protected override void OnStart()
    {
        base.OnStart();
        VXCameraRig.instance.cullingMask &= ~Layers.Mask(GameLayers.GOO);
    }

    void OnPlantGrow()
    {
        VXAudioManager.PlaySound3DAtTransform(SPLATTER, Transform);
        StartRoutine(SplatGoo());
        SetState((int)State.Goo);
    }

    void OnWipingStart()
    {
        AddRenderRequest();
        SetState((int)State.Wiped);
    }

    void OnWipingComplete()
    {
        RemoveRenderRequest();
        // The blade leaves a ragged edge, and nothing at all while the game's window is hidden: then no frame is drawn.
        ShowStoredPicture();
        // Strokes that were drawn during the wipe are gone too, and may be drawn again.
        HasDrawings = false;
    }

    void OnPlayerInControlRoomUpdated(bool isInControlRoom) =>
        (_WindowOutter.Enabled, _WindowInner.Enabled) = (isInControlRoom, !isInControlRoom);

    IEnumerator SplatGoo()
    {
        AddRenderRequest();
        _GooParticles.Object.ActiveSelf = true;
        _GooParticles.Play();
        yield return VXYielders.WaitForSeconds(_GooParticles.Duration);
        _RunGoo.Enabled = true;
        for (var left = RUN_TIME; left > 0 && HasGoo; left -= Time.Delta)
        {
            // Each tick draws over the last one. Together that blends evenly.
            _RunGoo.Color = Color.WHITE.WithAlpha(Math.Min(1, Time.Delta / left));
            yield return null;
        }

        RemoveRenderRequest();
        _GooParticles.Object.ActiveSelf = _RunGoo.Enabled = false;
        // While the game's window is hidden, no frame is drawn.
        if (HasGoo)
            ShowStoredPicture();
    }

    IEnumerator RenderWhileRequested()
    {
        while (IsRendering)
        {
            _Camera.RequestRender();
            yield return null;
        }
    }

    void ShowStoredPicture()
    {
        if (CurrentState == State.Clean)
            return;

        var stored = CurrentState == State.Goo ? _gooStateTex : _wipedStateTex;
        stored.Pixels.CopyTo(_finalRT.WritePixels());
    }
}

/// <summary>
/// Brushes for the <see cref="GooWindow"/>. They need no more than to move over the window, up to half a metre before or behind it.
/// </summary>
internal static class Goo
{
    public static readonly int PICTURE = ShaderProperty.Id("_RenderTexture");

    /// <summary>Adds a pen to an object: a finger that leaves a line of goo while the particle system plays.</summary>
    /// <param name="width">Of the line, in metres.</param>
    public static ParticleSystem AddPen(SceneObject brush, float width) =>
        AddBrush(
            brush,
            new ParticleSystem
            {
                Emitter = { Radius = 0 },
                PlaysOnEnable = false,
                IsLooping = true,
                // As many as there are ticks: a line of dots that touch.
                Rate = Time.Rate,
                Lifetime = 0.1f,
                Speed = 0,
                Size = width,
            }
        );

    /// <summary>Puts a renderer where only the window sees it.</summary>
    public static T AddBrush<T>(SceneObject brush, T renderer)
        where T : Renderer
    {
        brush.Layer = Layers.Find(GameLayers.GOO);
        return brush.Add(renderer);
    }
}
