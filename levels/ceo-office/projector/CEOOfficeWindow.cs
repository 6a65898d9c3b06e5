/// <summary>
/// The round window, on which the projector's slide shows until the screen has come down, and again once that has burnt. There the giant
/// outside sees it.
/// </summary>
internal sealed class CEOOfficeWindow : Component
{
    const float PROJECTOR_HEIGHT_MIN = -4; // metres
    const float FADE_SPEED = 1; // per second
    const float BURN_SPEED = 0.4f; // per second

    /// <summary>The screen's lower edge when it is down and when it is up, in metres above the world's ground.</summary>
    const float SCREEN_HEIGHT_MIN = 1.68f,
        SCREEN_HEIGHT_MAX = 5.15f;

    internal required MeshRenderer _WindowRenderer;
    internal required VXInstanceIDData _ProjectorID,
        _ProjectorScreenID;
    internal required CEOOfficeProjectorSlidesData _Slides;

    /// <summary>On the outside of the glass, facing out.</summary>
    internal required Transform _OutterWindowLocation;

    internal required Transform _ZedAveveJumpDestination;
    internal readonly Listeners _Listeners = new();

    CEOOfficeProjector _Projector = null!;
    CEOOfficeProjectorScreen _ProjectorScreen = null!;
    float _currentVisibility;

    public Transform OutterWindowLocation => _OutterWindowLocation;

    /// <summary>Where the giant pet lands on the glass.</summary>
    public Transform ZedAveveJumpDestination => _ZedAveveJumpDestination;

    PropertyBlock Glass => _WindowRenderer.Material.Properties;

    protected override void OnCreate()
    {
        _Projector = VXInstanceIDManager.GetComponentOnObject<CEOOfficeProjector>(_ProjectorID)!;
        _ProjectorScreen = VXInstanceIDManager.GetComponentOnObject<CEOOfficeProjectorScreen>(_ProjectorScreenID)!;
        _WindowRenderer.Material = _WindowRenderer.Material.Copy();
        Glass.Set(ShaderProps.SLIDE_END_HEIGHT, SCREEN_HEIGHT_MIN);
        SetVisibility(0);
    }

    protected override void OnEnable()
    {
        Hear(_Listeners.OnProjectorMovementUpdated, OnProjectorMoved);
        Hear(_Projector.OnPowerUpdated, OnProjectorPowerUpdated);
        Hear(_Projector.OnSlideUpdated, OnSlideUpdated);
        Hear(_ProjectorScreen.Mover.OnMovementUpdated, OnScreenMoved);
        Hear(_ProjectorScreen.OnBurn, OnScreenBurned);
    }

    protected override void OnStart() => StartRoutine(ShowWholeSlideIfBurned());

    /// <summary>A restored screen is known to have burnt a frame after the start.</summary>
    IEnumerator ShowWholeSlideIfBurned()
    {
        yield return null;
        if (_ProjectorScreen.IsBurned)
            SetMaxSlideHeight(SCREEN_HEIGHT_MAX);
    }

    void OnProjectorPowerUpdated(bool isPowered) => FadeTo(isPowered ? 1 : 0, FADE_SPEED, Ease.OutSine);

    void OnProjectorMoved(float amount) => Glass.Set(ShaderProps.SLIDE_VERTICAL_OFFSET, float.Lerp(PROJECTOR_HEIGHT_MIN, 0, amount));

    void OnSlideUpdated(int index) => Glass.Set(ShaderProps.PROJECTOR_SLIDE, _Slides.GetSlide(index)._texture);

    void OnScreenMoved(float amount)
    {
        if (!_ProjectorScreen.IsBurned)
            SetMaxSlideHeight(float.Lerp(SCREEN_HEIGHT_MAX, SCREEN_HEIGHT_MIN, amount));
    }

    void OnScreenBurned()
    {
        SetMaxSlideHeight(SCREEN_HEIGHT_MAX);
        if (!_Projector.IsPowered)
            return;

        // While the screen burns, its lower edge still hangs before the window, and a second picture would begin below it.
        SetVisibility(0);
        FadeTo(1, BURN_SPEED, Ease.InQuad);
    }

    void FadeTo(float visibility, float speed, Ease ease)
    {
        Tween.Kill(this);
        Tween
            .Of(this, static window => window._currentVisibility, static (window, value) => window.SetVisibility(value), visibility, speed)
            .SpeedBased()
            .Ease(ease);
    }

    void SetVisibility(float visibility)
    {
        _currentVisibility = visibility;
        Glass.Set(ShaderProps.VISIBILITY, visibility);
        // The pane fills much of the view, and without a slide nobody sees it.
        _WindowRenderer.Enabled = visibility > 0;
    }

    void SetMaxSlideHeight(float height) => Glass.Set(ShaderProps.MAX_SLIDE_WORLD_POS, height);

    internal sealed class Listeners
    {
        public FloatEventData? OnProjectorMovementUpdated;
    }
}
