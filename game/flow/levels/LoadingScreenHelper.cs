/*
 * Covers shader warm-up with a screen that fades in, animates and reports progress. Enabling the
 * component starts one routine, which turns positional tracking off, lets the warmer start when
 * the fade-in completes, and then polls its Progress once a frame until it reaches 1. Each poll
 * feeds the progress image and UpdateMessage, while ShowNextSprite advances on a timer of its own.
 * Tracking returns after the fade-out.
 */
using System.Globalization;

/// <summary>Shows the loading screen, with progress and messages, during shader warm-up.</summary>
internal sealed class LoadingScreenHelper : Component
{
    const float DISTANCE = 2.5f; // metres
    const float SECONDS_PER_SPRITE = 0.1f;
    const int MESSAGE_VARIANTS = 2;

    /// <summary>The progress at which each message step ends.</summary>
    static readonly float[] _stepThresholds = [0.16f, 0.32f, 0.5f, 0.66f, 0.82f, 0.97f];

    internal required ScriptableShaderWarmer _warmer;

    /// <summary>Frames of the loading animation.</summary>
    internal IReadOnlyList<Sprite> _loadingSprites = [];

    internal required Image _loadingImage,
        _progressImage;
    internal required Label _text;

    /// <summary>Whether the loading animation plays.</summary>
    internal bool _climb = true;

    LoadingMessageStep _step;
    int _loadingSpriteIndex;

    public enum LoadingMessageStep
    {
        None = 0,
        Step1 = 1,
        Step2 = 2,
        Step3 = 3,
        Step4 = 4,
        Step5 = 5,
        Complete = 6,
    }

    protected override void OnEnable() => StartRoutine(RunLoadingScreen(Object.GetInChildren<CanvasGroup>()!));

    /// <summary>Restores positional tracking however the loading screen ends.</summary>
    protected override void OnDisable() => VXTracking.TogglePositionalTracking(true);

    IEnumerator RunLoadingScreen(CanvasGroup canvas)
    {
        VXTracking.TogglePositionalTracking(false);
        _warmer.Transform.Position = VXCameraRig.instance.GetTrackingVolume().Forward * DISTANCE;
        // Shader loading starts only when the fade-in has completed, so the screen is already
        // visible when the work begins.
        Tween.Alpha(canvas, 1, 0.5f).OnComplete(_warmer.LoadShaders);
        ShowNextSprite();
        _text.Content = Localisation.Translate("MainMenu_Loading");

        var lastChange = Time.SinceLoad;
        while (_warmer.Progress < 1)
        {
            _progressImage.FillAmount = _warmer.Progress;
            UpdateMessage(_warmer.Progress);
            if (Time.SinceLoad - lastChange > SECONDS_PER_SPRITE)
            {
                ShowNextSprite();
                lastChange = Time.SinceLoad;
            }

            yield return null;
        }

        Tween.Alpha(canvas, 0, 0.3f).OnComplete(() => VXTracking.TogglePositionalTracking(true));
    }

    void ShowNextSprite()
    {
        // An empty list would otherwise fail at the index and at the modulo by zero below.
        if (!_climb || _loadingSprites.Count == 0)
            return;

        _loadingImage.Sprite = _loadingSprites[_loadingSpriteIndex];
        _loadingSpriteIndex = (_loadingSpriteIndex + 1) % _loadingSprites.Count;
    }

    void UpdateMessage(float progress)
    {
        var step = LoadingMessageStep.None;
        // Climbs from None while the current step's threshold is reached: 0.4 passes 0.16 and 0.32
        // but not 0.5, which gives Step2. The test against Complete comes first and keeps the
        // index within the six thresholds.
        while (step < LoadingMessageStep.Complete && progress >= _stepThresholds[(int)step])
            step++;

        // Without this, a new random variant could replace the text every frame within one step.
        if (step == _step)
            return;

        _step = step;
        var variant = RandomSource.Cosmetic.Range(1, MESSAGE_VARIANTS + 1);
        _text.Content = Localisation.Translate(
            step switch
            {
                LoadingMessageStep.None => "MainMenu_Loading",
                LoadingMessageStep.Complete => $"LoadingMessage_Complete_0{variant}",
                _ => string.Create(CultureInfo.InvariantCulture, $"LoadingMessage_0{(int)step}_0{variant}"),
            }
        );
    }
}
