/// <summary>Names a reflection probe, so that a lighting configuration can drive it from anywhere.</summary>
internal sealed class ReflectionProbeID : DataAsset;

/// <summary>Registers a probe under its id.</summary>
internal sealed class ReflectionProbeInterface : Component, IContentCheck
{
    internal required ReflectionProbeID _ID;
    internal required ReflectionProbe _Probe;

    public ReflectionProbeID ID => _ID;
    public float Intensity => _Probe.Intensity;

    public void SetIntensity(float intensity) => _Probe.Intensity = intensity;

    public void Toggle(bool enabled) => _Probe.Enabled = enabled;

    /// <summary>
    /// The lookup returns whichever probe registered first under the id, so of two that share one,
    /// the later is reported and the first is not.
    /// </summary>
    public IEnumerable<string> FindContentProblems() =>
        ReflectionProbeManager.GetReflectionProbe(_ID) == this ? [] : [$"shares {_ID} with another probe"];

    protected override void OnRegister() => ReflectionProbeManager.Register(this);

    protected override void OnDestroy() => ReflectionProbeManager.Unregister(this);
}

internal static class ReflectionProbeManager
{
    static Dictionary<ReflectionProbeID, ReflectionProbeInterface> Probes => Run.Get<State>().Probes;

    /// <summary>The first probe of an id is kept.</summary>
    public static void Register(ReflectionProbeInterface probe)
    {
        if (!Probes.TryAdd(probe.ID, probe))
            Log.Warning($"Another reflection probe has {probe.ID} already", probe);
    }

    public static void Unregister(ReflectionProbeInterface probe)
    {
        // A rejected duplicate carries the same id as the probe that was kept. Removing by id
        // alone would drop the kept probe when the duplicate is destroyed.
        if (GetReflectionProbe(probe.ID) == probe)
            Probes.Remove(probe.ID);
    }

    public static ReflectionProbeInterface? GetReflectionProbe(ReflectionProbeID id) => Probes.GetValueOrDefault(id);

    sealed class State
    {
        public Dictionary<ReflectionProbeID, ReflectionProbeInterface> Probes { get; } = [];
    }
}

/// <summary>A probe's intensity in one lighting configuration. It does nothing unless <see cref="Init"/> has found the probe.</summary>
internal sealed class ReflectionProbeDef(ReflectionProbeID probeID, float targetIntensity = 1)
{
    internal readonly ReflectionProbeID _ProbeID = probeID;
    internal readonly float _targetIntensity = targetIntensity;

    ReflectionProbeInterface? _ProbeInterface;
    float _startingBlendIntensity;

    /// <summary>
    /// Read afresh at each use, so the methods below do nothing when there is no live probe.
    /// </summary>
    ReflectionProbeInterface? Probe => _ProbeInterface.Live();

    /// <summary>
    /// Looks the probe up once and keeps the result, so it has to run after the probe has
    /// registered. Calling it again repeats the lookup.
    /// </summary>
    public void Init() => _ProbeInterface = ReflectionProbeManager.GetReflectionProbe(_ProbeID);

    public void Apply() => UpdateIntensity(_targetIntensity);

    public void UpdateIntensity(float value) => Probe?.SetIntensity(value);

    public void ToggleProbe(bool on) => Probe?.Toggle(on);

    public void Toggle(bool on)
    {
        ToggleProbe(on);
        // Switching off also leaves the intensity at 0, so a later ToggleProbe(true) alone enables
        // the probe without restoring its brightness; Toggle(true) or Apply does that.
        UpdateIntensity(on ? _targetIntensity : 0);
    }

    public void Fade(bool fadeIn, float time) => Probe?._Probe.Fade(fadeIn, _targetIntensity, time);

    /// <summary>
    /// Call it before a run of BlendIntensity calls, which measure from this stored value and not
    /// from the current one.
    /// </summary>
    public void StartBlend() => _startingBlendIntensity = Probe?.Intensity ?? 0;

    /// <summary>
    /// With a start of 0.4 and a target of 1, an amount of 0.25 gives 0.55. Amounts outside 0 to 1
    /// are clamped, so 1.5 gives the target.
    /// </summary>
    public void BlendIntensity(float blendAmount) =>
        UpdateIntensity(float.Lerp(_startingBlendIntensity, _targetIntensity, Math.Clamp(blendAmount, 0, 1)));
}

internal static class ReflectionProbeExtensions
{
    /// <summary>Enables the probe and fades it to an intensity, or fades it out and disables it. Replaces a running fade.</summary>
    public static void Fade(this ReflectionProbe probe, bool fadeIn, float intensity, float time)
    {
        // An earlier fade-out left running would write to the same intensity and disable the probe
        // at its end, even after a new fade-in.
        Tween.Kill(probe);
        var fade = Tween
            .Of(probe, static probe => probe.Intensity, static (probe, value) => probe.Intensity = value, fadeIn ? intensity : 0, time)
            .Ease(Ease.Linear);
        // The probe is enabled at once so that the rise can be seen, but disabled only on
        // completion so that the fall can be.
        if (fadeIn)
            probe.Enabled = true;
        else
            fade.OnComplete(() => probe.Enabled = false);
    }
}
