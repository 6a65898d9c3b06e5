/// <summary>The detector's screen: the item that it objects to, or a sign that the way is clear.</summary>
internal sealed class MetalDetectorItemScreen : Component
{
    // Seconds.
    const float FADE_TIME = 0.5f,
        NEUTRAL_DELAY = 2;

    static readonly int BG_COLOR_PROP = ShaderProperty.Id("_BGColor");

    internal required Renderer _ScreenRenderer;
    internal Color _badItemBackgroundColor = new(1, 0, 0),
        _inTheClearBackgroundColor = new(0, 1, 0);
    internal required Texture _PassIcon;

    /// <summary>Shown while there is no picture.</summary>
    internal SceneObject? _idleSign;

    internal readonly Listeners _Listeners = new();

    Material _screenMat = null!;
    /// <summary>
    /// Read from the material at creation, this is the colour that the blend starts from at
    /// visibility 0.
    /// </summary>
    Color _defaultBackgroundColor;
    /// <summary>
    /// Runs from 0 to 1. It holds the last value applied, so a new fade goes on from wherever the
    /// one before it stopped.
    /// </summary>
    float _visibility;
    /// <summary>
    /// Stays as it is when the detector turns neutral, so the screen keeps its red or green while
    /// it fades out.
    /// </summary>
    bool _isBad;

    public void SetVisibility(float visibility)
    {
        _visibility = visibility;
        _idleSign?.ActiveSelf = visibility <= 0;
        // The sign stands on the board itself: a dark screen would be a square behind it.
        _ScreenRenderer.Enabled = visibility > 0;
        _screenMat.Properties.Set(ShaderProps.VISIBILITY, visibility);
        // At visibility 0.25 a bad item's background is a quarter of the way from the default
        // colour to red.
        _screenMat.Properties.Set(
            BG_COLOR_PROP,
            Color.Lerp(_defaultBackgroundColor, _isBad ? _badItemBackgroundColor : _inTheClearBackgroundColor, visibility)
        );
    }

    public void SetTexture(Texture? texture) => _screenMat.Properties.Set(ShaderProps.MAIN_TEX, texture);

    protected override void OnCreate()
    {
        _ScreenRenderer.Material = _screenMat = _ScreenRenderer.Material.Copy();
        // Must come before SetVisibility(0), which writes this same property from
        // _defaultBackgroundColor.
        _defaultBackgroundColor = _screenMat.Properties.GetColor(BG_COLOR_PROP);
        SetVisibility(0);
    }

    protected override void OnEnable()
    {
        Hear(_Listeners.OnMetalItemDetected, OnMetalItemDetected);
        Hear(_Listeners.OnMetalDetectorNeutral, OnMetalDetectorNeutral);
        Hear(_Listeners.OnNoMetalDetected, OnNoMetalDetected);
    }

    /// <summary>
    /// Without an item the picture is null, but the screen still turns red.
    /// </summary>
    void OnMetalItemDetected(Item? item) => Show(item?.Data.Icon, isBad: true);

    void OnNoMetalDetected() => Show(_PassIcon, isBad: false);

    void OnMetalDetectorNeutral() => Fade(0, FADE_TIME).Delay(NEUTRAL_DELAY);

    void Show(Texture? icon, bool isBad)
    {
        // A fade-out may still be waiting or under way, and would hide the new picture.
        Tween.Kill(this);
        _isBad = isBad;
        SetTexture(icon);
        // Appears in 0.125 seconds, four times as fast as it fades out.
        Fade(1, FADE_TIME / 4);
    }

    Tween Fade(float to, float seconds) =>
        Tween
            .Of(this, static screen => screen._visibility, static (screen, value) => screen.SetVisibility(value), to, seconds)
            .Ease(Ease.OutSine)
            .Target(this);

    internal sealed class Listeners
    {
        public ItemEventData? OnMetalItemDetected;
        public BasicEventData? OnMetalDetectorNeutral,
            OnNoMetalDetected;
    }
}
