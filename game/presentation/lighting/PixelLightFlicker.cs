/// <summary>Makes the light on this object swell and sink, or jump like a fire.</summary>
internal sealed class PixelLightFlicker : Component, IContentCheck
{
    const int STEPS_PER_JUMP = 3;

    internal FlickerType _flickerType;
    /// <summary>
    /// X is where the smooth swell starts and Y where it turns back.
    /// </summary>
    internal Vector2 _intensityRange = new(0.5f, 1);

    /// <summary>Seconds from one end of the range to the other.</summary>
    internal float _smoothDuration = 2;

    Light? _light;

    public enum FlickerType
    {
        Smooth = 0,
        Erratic = 1,
    }

    public void FlickerRandom() => _light?.Intensity = RandomSource.Cosmetic.Range(_intensityRange.X, _intensityRange.Y);

    /// <summary>
    /// Looks the light up itself, so the check doesn't depend on OnCreate having run.
    /// </summary>
    public IEnumerable<string> FindContentProblems() => Object.Get<Light>() is null ? ["has no light on its object"] : [];

    protected override void OnCreate() => _light = Object.Get<Light>();

    protected override void OnEnable()
    {
        if (_light is null)
            return;

        if (_flickerType == FlickerType.Erratic)
        {
            FlickerRandom();
            // The first jump has just been made, hence the delay. With a step of 0.02 seconds, the
            // light jumps every 0.06.
            CallEvery(FlickerRandom, STEPS_PER_JUMP * Time.Step, initialDelay: STEPS_PER_JUMP * Time.Step);
            return;
        }

        // Yoyo returns to the value the tween starts from, so this sets the lower end. At 2
        // seconds each way, a full cycle takes 4.
        _light.Intensity = _intensityRange.X;
        Tween.Intensity(_light, _intensityRange.Y, _smoothDuration).Ease(Ease.Linear).Loops(Tween.INFINITE, LoopKind.Yoyo);
    }

    protected override void OnDisable()
    {
        // The type picks what to stop, so it must not change while the component is enabled. The
        // tween is found through its light, as no handle is kept.
        if (_flickerType == FlickerType.Erratic)
            CancelCalls();
        else if (_light is not null)
            Tween.Kill(_light);
    }
}
