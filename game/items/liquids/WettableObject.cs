/// <summary>Shows a wettable's wetness as a coat on its renderers and as drips.</summary>
internal sealed class WettableObject : Component
{
    internal required WettableProperty _WettableProperty;

    /// <summary>Their materials need the surface shader's coat feature.</summary>
    internal Renderer[] _Renderers = [];

    /// <summary>Drips, each on an object of its own. The authored rate is the one when soaked.</summary>
    internal ParticleSystem[] _Particles = [];

    float[]? _defaultEmissionRates;
    bool _particlesOn;

    public void Init()
    {
        _defaultEmissionRates ??= [.. _Particles.Select(static system => system.Rate)];
        ToggleParticles(false);
    }

    public void OnWetnessUpdated(WetnessInfo info)
    {
        UpdateRenderers(info.color);
        UpdateParticles(info);
    }

    public void UpdateRenderers(Color color) => _Renderers.SetInstancedProperty(ShaderProps.WETNESS_COLOR, color);

    public void UpdateParticles(WetnessInfo info)
    {
        if (_particlesOn != info.amount > 0)
            ToggleParticles(info.amount > 0);

        for (var i = 0; i < _Particles.Length; i++)
            (_Particles[i].Rate, _Particles[i].StartColor) = (_defaultEmissionRates![i] * info.amount, info.color);
    }

    public void ToggleParticles(bool on)
    {
        _particlesOn = on;
        foreach (var system in _Particles)
        {
            system.Object.ActiveSelf = on;
            if (on)
                system.Play();
        }
    }

    protected override void OnCreate() => Init();

    protected override void OnEnable()
    {
        Hear(_WettableProperty.OnWetnessUpdated, OnWetnessUpdated);
        // The wetness may have been restored while this object was inactive.
        OnWetnessUpdated(_WettableProperty.WetnessInfo);
    }
}
