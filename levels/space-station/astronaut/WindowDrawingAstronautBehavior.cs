/// <summary>
/// The astronaut draws the keypad's code on the goo window, with a squeaking finger. He begins when somebody pushes a key while no drawing
/// is there, and waits with the first symbol until the player looks at him.
/// </summary>
internal sealed class WindowDrawingAstronautBehavior : AstronautBehaviorBase
{
    const float DISTANCE_FROM_REGION = 0.2f; // metres, away from the window
    const float ARM_BLEND_TIME = 0.15f; // seconds
    const float ARM_RELEASE_TIME = 0.25f; // seconds
    const float PAUSE_BEFORE_DRAWING = 0.25f; // seconds
    const float SQUEAK_FADE_TIME = 0.15f; // seconds
    const float LOOK_WEIGHT = 0.4f;
    const int STIFF_BONE = 2;

    [SoundName]
    const string TAP_SOUND = "Window_Tap",
        SQUEAK_SOUND = "WindowDrawing_Squeak_Loop";

    internal required CCDIKController _ArmIK;

    /// <summary>Where the squeaking comes from.</summary>
    internal required Transform _DrawingFinger;

    /// <summary>The pen, which the goo window sees.</summary>
    internal required ParticleSystem _DrawingParticles;

    internal required VXInstanceIDData _GooWindowData;

    GooWindow? _GooWindow;
    Routine? _squeakSoundRoutine;
    Voice? _fingerSqueakSound;
    bool _initialized,
        _isDrawing;

    /// <summary>The goo window keeps only what it sees being drawn, so it renders from here to <see cref="OnDrawingComplete"/>.</summary>
    public static VXCallback OnDrawingStart => Run.Get<State>().DrawingStart;

    public static VXCallback OnDrawingComplete => Run.Get<State>().DrawingComplete;

    /// <summary>Runs as he puts his finger to the window, and the player sees it.</summary>
    public static VXCallback OnFirstStroke => Run.Get<State>().FirstStroke;

    public override void Deactivate()
    {
        base.Deactivate();
        StopSqueaking();
        _Astronaut.LookAt?.ResetTarget();
        _Astronaut.PlayerGazeCondition.SetActive(false);
        _Astronaut.Anim.SetWindowDrawing(false);
        _ArmIK.BlendPositionWeight(0, ARM_RELEASE_TIME);
        _ArmIK.ResetAllBoneWeights();
        Tween.Kill(_DrawingParticles.Transform);
        _DrawingParticles.Stop();
        _DrawingParticles.Object.ActiveSelf = false;
        // An interrupted drawing is never completed, and the window would go on rendering.
        if (_isDrawing)
            _GooWindow?.RemoveRenderRequest();

        _isDrawing = false;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        _DrawingParticles.Object.ActiveSelf = false;
        _GooWindow = VXInstanceIDManager.GetComponentOnObject<GooWindow>(_GooWindowData);
    }

    protected override void OnEnable() => Hear(ReactorRoomAccessPanel.OnButtonPushed, OnButtonPushed);

    protected override void OnStart() => StartRoutine(InitializeLater());

    protected override IEnumerator BehaviorRoutine()
    {
        _isDrawing = true;
        OnDrawingStart.Run();
        _DrawingParticles.Object.ActiveSelf = true;
        _ArmIK.SetTarget(_DrawingParticles.Transform);
        _ArmIK.BlendBoneWeight(STIFF_BONE, 0, ARM_RELEASE_TIME);
        _Astronaut.PlayerGazeCondition.SetActive(true);
        var symbols = WindowSymbolController.SequenceSymbols;
        for (var i = 0; i < symbols.Length; i++)
        {
            _Astronaut.Anim.SetWindowSymbolIndex(i);
            _DrawingParticles.Stop();
            _ArmIK.BlendPositionWeight(0, ARM_BLEND_TIME);
            _Astronaut.LookAt?.SetLookingAtPlayer(false);
            _Astronaut.LookAt?.ResetTarget();
            yield return FloatTo(symbols[i]);

            _Astronaut.Anim.SetWindowDrawing(true);
            if (i == 0)
            {
                yield return WaitForPlayer();
                OnFirstStroke.Run();
            }

            _ArmIK.BlendPositionWeight(1, ARM_BLEND_TIME);
            _Astronaut.LookAt?.OverrideTarget(_DrawingParticles.Transform);
            _Astronaut.LookAt?.SetLookingAtPlayer(true, playerInPosition: true, LOOK_WEIGHT);
            StopSqueaking();
            _squeakSoundRoutine = StartRoutine(Squeak());
            yield return symbols[i].DrawRoutine(_DrawingParticles);
            StopSqueaking();
            _Astronaut.Anim.SetWindowDrawing(false);
        }

        _GooWindow?.HasDrawings = true;
        _isDrawing = false;
        OnDrawingComplete.Run();
    }

    IEnumerator FloatTo(WindowSymbol symbol)
    {
        if (AstronautFloatRegionController.ActiveRegion is { } region)
            yield return _Astronaut.FloatToPosition(
                region.GetClosestPointInRegion(symbol.Transform.Position) + DISTANCE_FROM_REGION * Vector3.UnitZ
            );
    }

    IEnumerator WaitForPlayer()
    {
        _Astronaut.LookAt?.SetLookingAtPlayer(true, playerInPosition: true);
        while (!_Astronaut.IsPlayerLooking)
            yield return null;

        yield return VXYielders.WaitForSeconds(PAUSE_BEFORE_DRAWING);
    }

    /// <summary>One tap and one squeak for each stroke.</summary>
    IEnumerator Squeak()
    {
        while (true)
        {
            while (!_DrawingParticles.IsPlaying)
                yield return null;

            VXAudioManager.PlaySound3DAtTransform(TAP_SOUND, _DrawingFinger);
            _fingerSqueakSound = VXAudioManager.PlaySound3DFollowTransform(SQUEAK_SOUND, _DrawingFinger, pitch: 1);
            while (_DrawingParticles.IsPlaying)
                yield return null;

            _fingerSqueakSound?.FadeOut(SQUEAK_FADE_TIME);
            _fingerSqueakSound = null;
        }
    }

    void StopSqueaking()
    {
        _squeakSoundRoutine?.Stop();
        _squeakSoundRoutine = null;
        _fingerSqueakSound?.FadeOut(SQUEAK_FADE_TIME);
        _fingerSqueakSound = null;
    }

    void OnButtonPushed(int button)
    {
        if (_initialized && _GooWindow is { HasDrawings: false })
            TryActivateBehavior();
    }

    IEnumerator InitializeLater()
    {
        yield return null;
        _initialized = true;
    }

    sealed class State
    {
        public VXCallback DrawingStart { get; } = new();

        public VXCallback DrawingComplete { get; } = new();

        public VXCallback FirstStroke { get; } = new();
    }
}
