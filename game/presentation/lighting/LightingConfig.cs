/// <summary>The key under which a <see cref="LightingConfig"/> is registered.</summary>
internal sealed class LightingConfigData : DataAsset;

/// <summary>The background: a sky material, or without one a plain colour.</summary>
internal readonly record struct Sky(Color _skyColor, Material? _SkyboxMaterial = null)
{
    static readonly int _zenith = ShaderProperty.Id("_Sky"),
        _horizon = ShaderProperty.Id("_Horizon"),
        _ground = ShaderProperty.Id("_Ground");

    /// <summary>A sky that grows from the colour of the horizon, which is also below it, to that of the zenith.</summary>
    public static Sky Gradient(Color horizon, Color zenith)
    {
        var material = NewMaterial();
        SetColors(material, horizon, zenith);
        return new Sky(horizon, material);
    }

    /// <summary>Shows what lies between two gradients. Any other sky stays until the next one is applied.</summary>
    public static void Blend(Sky from, Sky to, float amount)
    {
        if (from._SkyboxMaterial?.Properties is not { } start || to._SkyboxMaterial?.Properties is not { } end)
            return;

        var blended = Run.Get<Blended>().Material;
        SetColors(
            blended,
            Color.Lerp(start.GetColor(_horizon), end.GetColor(_horizon), amount),
            Color.Lerp(start.GetColor(_zenith), end.GetColor(_zenith), amount)
        );
        SceneLighting.SkyMaterial = blended;
    }

    public void Apply()
    {
        SceneLighting.SkyMaterial = _SkyboxMaterial;
        if (_SkyboxMaterial is null)
            VXCameraRig.instance?.backgroundColor = _skyColor;
    }

    // After all that is opaque, so that it only fills what that leaves open.
    static Material NewMaterial() => new("Sky") { Queue = Material.FIRST_SORTED_QUEUE - 1 };

    static void SetColors(Material material, Color horizon, Color zenith)
    {
        material.Properties.Set(_zenith, zenith);
        material.Properties.Set(_horizon, horizon);
        material.Properties.Set(_ground, horizon);
    }

    sealed class Blended
    {
        public Material Material { get; } = NewMaterial();
    }
}

/// <summary>
/// How a place is lit: sky, environment, lamps and reflection probes. One configuration is current at a time, see
/// <see cref="LightingManager"/>.
/// <code>new LightingConfig().WithAmbient("#FFF4E0", "#EEDFD2", "#B08C86", 0.86f).WithKey("#FFE6C0", 0.42f).WithLinearFog("#F3DEC6", 7, 45)</code>
/// </summary>
internal sealed class LightingConfig
{
    internal LightingConfigData? _Data;

    /// <summary>Null shows the fog's colour, into which far things vanish.</summary>
    internal Sky? _Sky;

    internal VXEnvironmentSettings _EnvironmentSettings = new();

    /// <summary>Lights that are on only while this configuration is current.</summary>
    internal LightDef[] _MainLights = [];

    /// <summary>These keep their intensities until another configuration lists them.</summary>
    internal ReflectionProbeDef[] _ReflectionProbes = [];

    bool _initialized;

    public LightingConfigData? Data => _Data;
    public Sky Sky => _Sky ?? new Sky(_EnvironmentSettings.fogColor);
    public VXEnvironmentSettings EnvironmentSettings => _EnvironmentSettings;

    // Until Init, the entries don't know their values.
    LightDef[] Lights => _initialized ? _MainLights : [];
    ReflectionProbeDef[] Probes => _initialized ? _ReflectionProbes : [];

    public LightingConfig WithAmbient(string sky, string equator, string ground, float intensity)
    {
        var settings = _EnvironmentSettings;
        settings.ambientSkyColor = Color.Hex(sky);
        settings.ambientEquatorColor = Color.Hex(equator);
        settings.ambientGroundColor = Color.Hex(ground);
        settings.ambientIntensity = intensity;
        return this;
    }

    /// <param name="bounce">The share that comes back from the far side. The smaller, the clearer the light's direction.</param>
    /// <param name="from">Towards the light. By default <see cref="SceneLighting.DEFAULT_KEY_DIRECTION"/>.</param>
    public LightingConfig WithKey(string color, float intensity, float bounce = SceneLighting.DEFAULT_KEY_BOUNCE, Vector3? from = null)
    {
        var settings = _EnvironmentSettings;
        settings.keyColor = Color.Hex(color);
        settings.keyIntensity = intensity;
        settings.keyBounce = bounce;
        settings.keyDirection = from ?? settings.keyDirection;
        return this;
    }

    /// <summary>Fog from one distance to another, in metres. It can be faded, but neither blended nor thickened.</summary>
    public LightingConfig WithLinearFog(string color, float start, float end)
    {
        _EnvironmentSettings.fogEnd = end;
        return WithFog(color, start, FogKind.Linear);
    }

    /// <summary>Fog of a density per metre, for places whose light changes. Configurations that are blended need the same mode.</summary>
    public LightingConfig WithFog(string color, float density, FogKind mode = FogKind.Exponential)
    {
        var settings = _EnvironmentSettings;
        settings.useFog = true;
        settings.fogMode = mode;
        settings.fogColor = Color.Hex(color);
        settings.fogStartOrDensity = density;
        return this;
    }

    /// <summary>Binds the probes and stores the lights' settings, once.</summary>
    public void Init()
    {
        if (_initialized)
            return;

        _initialized = true;
        foreach (var probe in Probes)
            probe.Init();

        Lights.Init();
    }

    public void Apply()
    {
        ApplySky();
        ApplyAmbient();
        ApplyFog();
        ApplyReflectionProbes();
        ApplyLights();
        ApplyClippingDistance();
    }

    /// <summary>Switches the main lights off. Nothing else is undone.</summary>
    public void Unapply()
    {
        Init();
        ToggleLights(false);
    }

    /// <summary>Like <see cref="Unapply"/>, but spares the lights that the other configuration has too.</summary>
    public void UnapplyExcept(LightingConfig? other)
    {
        Init();
        foreach (var entry in Lights.Where(entry => other?.Lights.Any(shared => shared.Light == entry.Light) != true))
            entry.Toggle(false);
    }

    public void ApplySky() => Sky.Apply();

    public void ApplyAmbient() => _EnvironmentSettings.ApplyAmbient();

    public void ApplyFog() => _EnvironmentSettings.ApplyFog();

    public void ApplyClippingDistance() => _EnvironmentSettings.ApplyFarClip();

    public void ApplyReflectionProbes()
    {
        foreach (var probe in Probes)
            probe.Apply();
    }

    public void ApplyLights()
    {
        foreach (var light in Lights)
            light.ApplySettings();
    }

    public void ToggleLights(bool on) => Lights.Toggle(on);

    /// <summary>Takes the present values of this configuration's probes and lights as the start of a <see cref="Blend"/>.</summary>
    public void StartBlend()
    {
        foreach (var probe in Probes)
            probe.StartBlend();

        foreach (var light in Lights)
            light.StartManualBlend();
    }

    /// <summary>
    /// Blends from the current configuration to this one. The far clip and the other's lights wait for the apply.
    /// </summary>
    public void Blend(float blendAmount)
    {
        if (LightingManager.GetCurrentConfig() is not { } current)
        {
            Log.Warning($"Can't blend to {_Data}: no lighting configuration is current");
            return;
        }

        Sky.Blend(current.Sky, Sky, blendAmount);
        _EnvironmentSettings.BlendAmbient(current._EnvironmentSettings, blendAmount);
        _EnvironmentSettings.BlendFog(current._EnvironmentSettings, blendAmount);
        BlendReflectionProbes(blendAmount);
        BlendLights(blendAmount);
    }

    public void BlendReflectionProbes(float blendAmount)
    {
        foreach (var probe in Probes)
            probe.BlendIntensity(blendAmount);
    }

    public void BlendLights(float blendAmount)
    {
        foreach (var light in Lights)
            light.ManualBlend(blendAmount);
    }

    public void FadeAmbient(float time) => _EnvironmentSettings.FadeAmbientLighting(time);

    public void FadeFog(float time) => _EnvironmentSettings.FadeFog(time);

    public void FadeLights(bool fadeIn, float fadeTime) => Lights.Fade(fadeIn, fadeTime);

    /// <summary>Takes over each group of values whose flag is clear. Never the key, the main lights or the probes.</summary>
    public void CopyFrom(LightingConfig config, bool overrideSky, bool overrideFarClip, bool overrideAmbient, bool overrideFog)
    {
        var (from, to) = (config._EnvironmentSettings, _EnvironmentSettings);
        if (!overrideSky)
            _Sky = config.Sky;

        if (!overrideFarClip)
            to.farClip = from.farClip;

        if (!overrideAmbient)
        {
            to.ambientSkyColor = from.ambientSkyColor;
            to.ambientEquatorColor = from.ambientEquatorColor;
            to.ambientGroundColor = from.ambientGroundColor;
            to.ambientIntensity = from.ambientIntensity;
            to.reflectionIntensity = from.reflectionIntensity;
            to.keyColor = from.keyColor;
            to.keyIntensity = from.keyIntensity;
            (to.keyBounce, to.keyDirection) = (from.keyBounce, from.keyDirection);
        }

        if (!overrideFog)
        {
            to.useFog = from.useFog;
            to.fogColor = from.fogColor;
            to.fogGradient = from.fogGradient;
            to.fogMode = from.fogMode;
            to.fogStartOrDensity = from.fogStartOrDensity;
            to.fogEnd = from.fogEnd;
        }
    }
}
