/// <summary>
/// Switches between two lighting configurations. A floor applies its own again whenever the elevator arrives, also after a load: for a
/// change that lasts, give the floor a <see cref="MultiConfigLightingApplicator"/> and use a <see cref="LightingBlenderTriggeredObject"/>.
/// </summary>
internal sealed class LightingTriggeredObject : SwitchTriggeredObject, IContentCheck
{
    internal required LightingConfigData _ForwardConfigData,
        _ReverseConfigData;

    /// <summary>The only point that is lit by this, as other points have light of their own. Null if it is the whole floor.</summary>
    internal VXTeleportPointData? _onlyPoint;

    protected override bool TakesOneFrame => true;

    public IEnumerable<string> FindContentProblems() => LightingManager.FindUnknownKeys(_ForwardConfigData, _ReverseConfigData);

    protected override void Switch(bool forward)
    {
        if (_onlyPoint is null || VXTeleportManager.GetCurrentPoint()?.Data == _onlyPoint)
            LightingManager.SetCurrentConfigAndApply(forward ? _ForwardConfigData : _ReverseConfigData);
    }
}

/// <summary>
/// Blends between two of an applicator's configurations. Its end poses only choose one: the applicator's next apply shows it.
/// </summary>
internal sealed class LightingBlenderTriggeredObject : TriggeredObjectBase, IContentCheck
{
    internal required MultiConfigLightingApplicator _MultiConfigLightingApplicator;
    internal Settings _forwardSettings = new(),
        _reverseSettings = new();

    public IEnumerable<string> FindContentProblems() =>
        new[] { _forwardSettings.TargetConfigIndex, _reverseSettings.TargetConfigIndex }
            .Where(index => (uint)index >= _MultiConfigLightingApplicator._LightingConfigDatas.Length)
            .Select(static index => $"blends to configuration {index}, which its applicator doesn't have");

    protected override IEnumerator PlayForwardRoutine() => Blend(_forwardSettings);

    protected override IEnumerator PlayReverseRoutine() => Blend(_reverseSettings);

    protected override void GoToForwardState() => _MultiConfigLightingApplicator.SetLightingConfig(_forwardSettings.TargetConfigIndex);

    protected override void GoToReverseState() => _MultiConfigLightingApplicator.SetLightingConfig(_reverseSettings.TargetConfigIndex);

    // The tween is the applicator's, so cancelling the prop doesn't stop it.
    IEnumerator Blend(Settings settings)
    {
        yield return _MultiConfigLightingApplicator.TweenToConfig(
            settings.TargetConfigIndex,
            settings.Duration,
            settings.DurationIsSpeed,
            settings.EaseType
        );
    }

    internal sealed class Settings : BlendTiming
    {
        internal int _targetConfigIndex;

        public int TargetConfigIndex => _targetConfigIndex;
    }
}

/// <summary>Blends the intensity of a reflection probe, and with it the shine of everything inside.</summary>
internal sealed class ReflectionProbeIntensityTriggeredObject : BlenderTriggeredObject
{
    internal required ReflectionProbe _Probe;
    internal IntensityTweenSettings _forwardTween = new(),
        _reverseTween = new();

    public void UpdateIntensity(float value) => SetProgress(value);

    protected override IEnumerator PlayForwardRoutine() =>
        BlendTo(1, _forwardTween.Duration, _forwardTween.DurationIsSpeed, _forwardTween.EaseType);

    protected override IEnumerator PlayReverseRoutine() =>
        BlendTo(0, _reverseTween.Duration, _reverseTween.DurationIsSpeed, _reverseTween.EaseType);

    protected override void ApplyProgress(float progress) =>
        _Probe.Intensity = float.Lerp(_reverseTween.Intensity, _forwardTween.Intensity, Math.Clamp(progress, 0, 1));

    internal sealed class IntensityTweenSettings : BlendTiming
    {
        internal float _intensity;

        public float Intensity => _intensity;
    }
}
