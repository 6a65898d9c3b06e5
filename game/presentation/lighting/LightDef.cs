/// <summary>A light with the settings that it has when on. It does nothing without a light, or once the light is destroyed.</summary>
internal sealed class LightDef(Light? light = null)
{
    internal Light? _Light = light;

    /// <summary><see cref="_settings"/> are authored. Otherwise <see cref="Init"/> takes them from the light.</summary>
    internal bool _overrideDefaultSettings;

    internal Settings _settings;

    bool _initialized;
    Settings _blendStartSettings;

    public Light? Light => _Light.Live();

    public void Init()
    {
        if (_initialized || Light is not { } light)
            return;

        _initialized = true;
        if (!_overrideDefaultSettings)
            _settings = new Settings(light);
    }

    /// <summary>Switches at once, and stops a fade.</summary>
    public void Toggle(bool on)
    {
        if (Light is not { } light)
            return;

        Init();
        Tween.Kill(light);
        (light.Intensity, light.Enabled) = (on ? _settings.Intensity : 0, on);
    }

    public void ToggleLightEnabled(bool on) => Light?.Enabled = on;

    public void SetColor(Color color) => Light?.Color = color;

    public void ApplySettings()
    {
        Init();
        Blend(_settings, _settings, 0);
        Toggle(_settings.Enabled);
    }

    /// <summary>Fades the intensity; a light that has faded out is disabled. Call <see cref="Init"/> first.</summary>
    public void Fade(bool fadeIn, float time, Ease ease)
    {
        if (Light is not { } light)
            return;

        Tween.Kill(light);
        var fade = Tween.Intensity(light, fadeIn ? _settings.Intensity : 0, time).Ease(ease);
        if (fadeIn)
            light.Enabled = true;
        else
            fade.OnComplete(Disable);
    }

    /// <summary>Takes the light's present values as the start of <see cref="ManualBlend"/>.</summary>
    public void StartManualBlend()
    {
        if (Light is not { } light)
            return;

        light.Enabled |= _settings.Enabled;
        _blendStartSettings = new Settings(light);
    }

    public void ManualBlend(float blendAmt) => Blend(_blendStartSettings, _settings, blendAmt);

    /// <summary>Neither enables nor disables the light.</summary>
    public void Blend(in Settings from, in Settings to, float blendAmt)
    {
        if (Light is not { } light)
            return;

        var t = Math.Clamp(blendAmt, 0, 1);
        (light.Color, light.Intensity) = (Color.Lerp(from.Color, to.Color, t), float.Lerp(from.Intensity, to.Intensity, t));
        if (!light.IsDirectional)
            light.Range = float.Lerp(from.Range, to.Range, t);

        if (light.IsSpot)
            (light.Angle, light.InnerAngle) = (
                float.Lerp(from.SpotAngle, to.SpotAngle, t),
                float.Lerp(from.InnerSpotAngle, to.InnerSpotAngle, t)
            );
    }

    public Tween TweenBlend(float duration, bool durationIsSpeed, Ease ease) =>
        Light is { } light ? TweenBlend(new Settings(light), duration, durationIsSpeed, ease) : default;

    /// <summary>Blends to the stored settings. If those are disabled, the light fades out and is disabled.</summary>
    public Tween TweenBlend(Settings from, float duration, bool durationIsSpeed, Ease ease)
    {
        if (Light is not { } light)
            return default;

        light.Enabled |= _settings.Enabled;
        var to = _settings.Enabled ? _settings : new Settings(light, 0);
        var blend = Tween.Value(0, 1, duration, amount => Blend(from, to, amount)).Ease(ease).SpeedBased(durationIsSpeed).Target(light);
        return _settings.Enabled ? blend : blend.OnComplete(Disable);
    }

    void Disable() => ToggleLightEnabled(false);

    /// <param name="Range">Metres.</param>
    /// <param name="SpotAngle">Degrees.</param>
    internal readonly record struct Settings(
        bool Enabled,
        Color Color,
        float Intensity,
        float Range,
        float SpotAngle = 0,
        float InnerSpotAngle = 0
    )
    {
        /// <summary>The light's present values. They count as enabled even if the light is not.</summary>
        public Settings(Light light)
            : this(light, light.Intensity) { }

        public Settings(Light light, float intensityOverride)
            : this(
                true,
                light.Color,
                intensityOverride,
                light.IsDirectional ? 0 : light.Range,
                light.IsSpot ? light.Angle : 0,
                light.IsSpot ? light.InnerAngle : 0
            ) { }
    }
}

internal static class LightDefExtensions
{
    public static void Init(this LightDef[] lights)
    {
        foreach (var light in lights)
            light.Init();
    }

    public static void Toggle(this LightDef[] lights, bool on)
    {
        foreach (var light in lights)
            light.Toggle(on);
    }

    public static void Fade(this LightDef[] lights, bool fadeIn, float time)
    {
        foreach (var light in lights)
            light.Fade(fadeIn, time, Ease.Linear);
    }
}
