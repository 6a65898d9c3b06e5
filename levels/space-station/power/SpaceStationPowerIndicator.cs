/// <summary>
/// The small hologram beside a powered device. Its lamp is green while the device has power. Whoever tries the device without gets a panel
/// with a pip for each power level, on which the missing ones blink.
/// </summary>
internal sealed class SpaceStationPowerIndicator : Component
{
    const float BLINK_TIME = 0.4f; // seconds
    /// <summary>
    /// Each change of the panel's scale takes SHOW_TIME, also on the way out, so a closing panel is
    /// transparent after 0.2 seconds, before it has finished shrinking at 0.3.
    /// </summary>
    const float SHOW_TIME = 0.3f,
        HIDE_DELAY = 0.3f,
        HIDE_TIME = 0.2f;
    const float ANNOUNCE_TIME = 2.5f;
    const float STRETCH = 2; // of its height, with which the panel comes and goes

    [SoundName]
    const string APPEAR_SOUND = "PowerIndicator_Appear",
        FLASH_SOUND = "PowerIndicator_Flash",
        HIDE_SOUND = "PowerIndicator_Hide";

    /// <summary>The pips, one for each level.</summary>
    internal required Image[] _powerLevels;

    internal required Renderer _lightRenderer;
    internal required ParticleSystem _hologramParticles;
    internal required SpaceStationPowerReceiver _PowerReceiver;

    /// <summary>Tells whether a device that has a source of its own gets power from that, whatever the grid has.</summary>
    [Hears]
    internal BoolEventData? _OnOwnPowerUpdated;

    internal Color _poweredColor = new(0, 1, 0),
        _unpoweredColor = new(1, 0, 0);

    CanvasGroup _canvasGroup = null!;
    IPowerable? _powerable;
    /// <summary>
    /// _lightColor is what the lamp shows right now, kept at each step of a fade, so that the next
    /// fade starts from there without a jump.
    /// </summary>
    Color _fadeColor,
        _lightColor = Color.CLEAR;
    Vector3 _defaultScale;
    int _gridLevel,
        _currentLevel;
    bool _hasOwnPower;
    /// <summary>
    /// Holds the showing or the hiding, whichever started last, so that either can stop the other.
    /// </summary>
    Routine? _showRoutine;

    int RequiredLevel => (int)_PowerReceiver.MinPowerLevelRequired;

    /// <summary>Shows for a moment that power is missing, if it is.</summary>
    public void Announce()
    {
        // The pending hide of an earlier announcement would cut this one short.
        CancelCalls(HideIcons);
        ShowIcons();
        CallLater(HideIcons, ANNOUNCE_TIME);
    }

    protected override void OnCreate()
    {
        _canvasGroup = Object.GetInChildren<CanvasGroup>(includeInactive: true)!;
        _canvasGroup.Alpha = 0;
        _defaultScale = _canvasGroup.Transform.LocalScale;
        _hologramParticles.Stop();
        _powerable = _PowerReceiver.Object.Get<IPowerable>();
        // The first pip lends its colour to all of them, so there must be at least one.
        _fadeColor = _powerLevels[0].Color;
    }

    protected override void OnEnable()
    {
        Hear(_powerable?.OnInteractionStart, ShowIcons);
        Hear(_powerable?.OnInteractionEnd, HideIcons);
        Hear(SpaceStationPowerController.OnPowerLevelUpdated, OnPowerLevelUpdated);
        Hear(_OnOwnPowerUpdated, OnOwnPowerUpdated);
    }

    void OnPowerLevelUpdated(int level)
    {
        _gridLevel = level;
        ShowLevel();
    }

    void OnOwnPowerUpdated(bool hasPower)
    {
        _hasOwnPower = hasPower;
        ShowLevel();
    }

    void ShowLevel()
    {
        // A source of its own counts as exactly the required level, so the lamp turns green and no
        // pip is missing, even at grid level 0.
        _currentLevel = _hasOwnPower ? RequiredLevel : _gridLevel;
        foreach (var (i, pip) in _powerLevels.Index())
        {
            // One that has blinked may have ended dark.
            Tween.Kill(pip);
            (pip.Enabled, pip.Color) = (i <= RequiredLevel, _fadeColor);
        }

        FadeLight(_currentLevel >= RequiredLevel, flashing: false);
        // An open panel closes with each announcement, even of an unchanged level.
        HideIcons();
    }

    void FadeLight(bool powered, bool flashing)
    {
        // At rest without power the lamp is a dim red, (0.5, 0, 0) by default. It gets the full
        // red only while the panel is shown.
        var (from, to) = (
            _lightColor,
            powered ? _poweredColor
            : flashing ? _unpoweredColor
            : Color.FromVector(_unpoweredColor.ToVector() / 2)
        );
        Tween.Kill(_lightRenderer);
        Tween
            .Value(0, 1, BLINK_TIME, amount =>
            {
                _lightColor = Color.Lerp(from, to, amount);
                _lightRenderer.SetInstancedProperty(ShaderProps.EMISSION_COLOR, _lightColor);
            })
            .Target(_lightRenderer);
    }

    void ShowIcons()
    {
        if (_currentLevel >= RequiredLevel)
            return;

        // Ends a hide in progress, whose fade and scaling would work against the tweens that start
        // below.
        Tween.Kill(_canvasGroup);
        FadeLight(powered: false, flashing: true);
        // Only a fully hidden panel starts as a tall line without width. One caught while closing
        // grows back from the scale it has.
        if (_canvasGroup.Alpha == 0)
            _canvasGroup.Transform.LocalScale = new Vector3(0, STRETCH * _defaultScale.Y, 0);

        ScaleTo(_defaultScale);
        FadeTo(1, SHOW_TIME);
        Restart(ref _showRoutine, ShowRoutine());
    }

    void HideIcons()
    {
        _showRoutine?.Stop();
        // A panel that is already hidden is left alone, or each power announcement would play the
        // hide sound.
        if (_canvasGroup.Alpha > 0)
            _showRoutine = StartRoutine(HideRoutine());
    }

    IEnumerator ShowRoutine()
    {
        _hologramParticles.Play();
        for (var sound = APPEAR_SOUND; ; sound = FLASH_SOUND)
        {
            VXAudioManager.PlaySound3DAtTransform(sound, Transform);
            // At level None (0) with Full (2) required, pips 1 and 2 blink while pip 0 stays lit.
            for (var i = _currentLevel + 1; i <= RequiredLevel; i++)
                Blink(_powerLevels[i]);

            yield return VXYielders.WaitForSeconds(BLINK_TIME);
        }
    }

    IEnumerator HideRoutine()
    {
        // A ShowIcons within this delay stops the routine, and the panel stays open without a hide
        // sound.
        yield return VXYielders.WaitForSeconds(HIDE_DELAY);
        VXAudioManager.PlaySound3DAtTransform(HIDE_SOUND, Transform);
        _hologramParticles.Stop();
        Tween.Kill(_canvasGroup);
        FadeTo(0, HIDE_TIME);
        ScaleTo(new Vector3(0, STRETCH * _defaultScale.Y, _defaultScale.Z));
        FadeLight(_currentLevel >= RequiredLevel, flashing: false);
    }

    /// <summary>
    /// The fade is relative to the pip's own alpha: with 0.8 when lit, it has 0.4 at half. With the
    /// pip as target, ShowLevel can kill the blink.
    /// </summary>
    void Blink(Image pip) => Tween.Value(1, 0, BLINK_TIME, alpha => pip.Color = _fadeColor.WithAlpha(_fadeColor.A * alpha)).Target(pip);

    void FadeTo(float alpha, float time) => Tween.Alpha(_canvasGroup, alpha, time);

    void ScaleTo(Vector3 scale)
    {
        var panel = _canvasGroup.Transform;
        var from = panel.LocalScale;
        Tween
            .Value(0, 1, SHOW_TIME, amount => panel.LocalScale = Vector3.Lerp(from, scale, amount))
            .Ease(Ease.OutBounce)
            .Target(_canvasGroup);
    }
}
