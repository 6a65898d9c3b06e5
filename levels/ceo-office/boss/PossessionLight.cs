/// <summary>
/// The room's part in the possession. It grows dark but for a light that swells with the CEO's power; halfway the spell bursts, and shakes
/// the lamps. What comes after the whiteout has a light of its own.
/// </summary>
internal sealed class PossessionLight : Component
{
    // Seconds from when the spell takes hold.
    const float BURST = 1.7f,
        WHITEOUT = 9.5f;

    const float GLOOM_TIME = 3; // seconds

    internal required Light _Light;
    internal required ParticleSystemController _Burst;
    internal required VXEnvironmentSettings _Gloom;
    internal Transform[] _Lamps = [];

    /// <summary>What the sun paints in the room. It fades with the room's light.</summary>
    internal required Renderer _SunlightRenderer;

    internal float _glow = 0.9f,
        _burstGlow = 2.4f,
        _whiteoutGlow = 3;

    protected override void OnCreate() => SetGlow(0);

    protected override void OnEnable()
    {
        Hear(CEOCharacter.OnTransformationBegin, Begin);
        Hear(CEOCharacter.OnEndingScenarioStart, End);
    }

    void Begin() => StartRoutine(Play());

    IEnumerator Play()
    {
        AmbientManager.FadeLighting(GLOOM_TIME, _Gloom);
        Tween
            .Value(1, 0, GLOOM_TIME, visibility => _SunlightRenderer.SetInstancedProperty(ShaderProps.VISIBILITY, visibility))
            .Target(this);
        yield return Tween.Value(0, _glow, BURST, SetGlow).Ease(Ease.InSine).Target(this);

        _Burst.PlayForDuration(0.3f);
        foreach (var lamp in _Lamps)
            Tween.PunchRotation(lamp, new Vector3(9, 0, 5), 2.5f, vibrato: 3);

        foreach (var hand in (ReadOnlySpan<VXInput.Controller>)[VXInput.Controller.LHandController, VXInput.Controller.RHandController])
            VXInput.StartRumblePulse(hand, VXInput.RumblePulseStrength.High, VXInput.RumblePusleLength.Medium);

        yield return Tween.Value(_burstGlow, _glow, 0.7f, SetGlow).Ease(Ease.OutQuad).Target(this);
        yield return Tween.Value(_glow, _whiteoutGlow, WHITEOUT - BURST - 0.7f, SetGlow).Ease(Ease.InQuad).Target(this);
    }

    void End()
    {
        StopRoutines();
        Tween.Kill(this);
        SetGlow(0);
    }

    void SetGlow(float intensity) => (_Light.Intensity, _Light.Enabled) = (intensity, intensity > 0);
}
