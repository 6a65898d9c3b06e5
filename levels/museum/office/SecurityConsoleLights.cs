/// <summary>The office's console: screens that show the cameras or that there is no signal, and a slider that lights a row of lamps one by one.</summary>
internal sealed class SecurityConsoleLights : Component
{
    const float DING_VOLUME = 0.2f;
    const float DING_PITCH_RANGE = 0.75f;

    internal required RendererPairs[] _lightRenderers;
    internal string _ColorProperty = "_EmissionColor";
    internal Color _onColor = Color.WHITE,
        _offColor = Color.WHITE;

    /// <summary>A light whose intensity follows the slider.</summary>
    internal Light? _light;

    [Hears]
    internal TwoFloatEventData? _movementEvent;

    [Hears]
    internal BasicEventData? _onSecurityEnabled,
        _onSecurityDisabled;

    [SoundName]
    internal string _audioLoop = "",
        _staticLoop = "",
        _dingSound = "";

    /// <summary>Where the console is heard.</summary>
    internal required VXTeleportPointData _point;

    internal Renderer?[] _tvs = [];
    internal required Material _noSignalMaterial;

    /// <summary>Chooses what the cameras show. Asked again whenever the player comes in.</summary>
    internal required Func<Material> _recording;

    /// <summary>Shown on the screens while there is no signal.</summary>
    internal SceneObject[] _bands = [];

    int _propID;
    bool _camerasActive = true;
    Voice? _audioLoopResult;
    VXTeleportPoint? _livePoint;

    public void OnSliderMove(float amount, float normalizedAmt)
    {
        foreach (var lamp in _lightRenderers)
        {
            var isLit = normalizedAmt >= lamp.threshold;
            if (isLit == lamp.off)
                continue;

            lamp.off = isLit;
            VXAudioManager.PlaySound3DAtTransform(
                _dingSound,
                lamp.meshRenderer.Transform,
                DING_VOLUME,
                1 - DING_PITCH_RANGE * (1 - normalizedAmt)
            );
            lamp.meshRenderer.SetInstancedProperty(_propID, isLit ? _onColor : _offColor);
        }

        _light?.Intensity = normalizedAmt;
    }

    public void OnSecurityEnabled() => ToggleCameras(true);

    public void OnSecurityDisabled() => ToggleCameras(false);

    protected override void OnCreate()
    {
        _propID = ShaderProperty.Id(_ColorProperty);
        _livePoint = VXTeleportManager.GetPoint(_point);
    }

    protected override void OnEnable()
    {
        Hear(_movementEvent, OnSliderMove);
        Hear(_onSecurityEnabled, OnSecurityEnabled);
        Hear(_onSecurityDisabled, OnSecurityDisabled);
        Hear(_livePoint?.OnPointEntered, ComeIn);
        Hear(_livePoint?.OnPointExited, StopLoop);
    }

    protected override void OnDisable()
    {
        StopLoop();
    }

    void ToggleCameras(bool active)
    {
        _camerasActive = active;
        ShowPictures();
        foreach (var band in _bands)
            band.ActiveSelf = !active;

        if (_livePoint is null || VXTeleportManager.GetCurrentPoint() != _livePoint)
            return;

        StopLoop();
        StartLoop();
    }

    void ComeIn()
    {
        ShowPictures();
        StartLoop();
    }

    void ShowPictures()
    {
        var picture = _camerasActive ? _recording() : _noSignalMaterial;
        foreach (var tv in _tvs)
            tv?.Material = picture;
    }

    void StartLoop() => _audioLoopResult ??= VXAudioManager.PlaySound3DAtTransform(_camerasActive ? _audioLoop : _staticLoop, Transform);

    void StopLoop()
    {
        _audioLoopResult?.Stop();
        _audioLoopResult = null;
    }

    internal sealed class RendererPairs
    {
        public required Renderer meshRenderer;

        /// <summary>The slider's share of its way, from 0 to 1, at which the lamp lights.</summary>
        public float threshold;

        /// <summary>True while the lamp shows the on colour.</summary>
        public bool off;
    }
}
