/// <summary>A hole in the air through which the CEO comes back.</summary>
internal sealed class CEOOfficePortal : Component
{
    const float ELASTIC_OVERSHOOT_AMT = 0.0405138f;

    /// <summary>Its system's object is scaled, with all that hangs on it.</summary>
    internal required ParticleSystemController _ParticleController;

    internal required Light _Light;
    internal float _appearDuration = 0.5f; // seconds
    internal float _disappearDuration = 0.5f; // seconds
    internal readonly Listeners _Listeners = new();

    /// <summary>
    /// The light's intensity as it was built, which stands for size 1.
    /// </summary>
    float _defaultLightIntensity;
    Voice? _portalLoop;
    bool _isVisible;

    public void ToggleVisibility_CONTEXT()
    {
        if (_isVisible)
            Hide();
        else
            Show();
    }

    /// <summary>
    /// The intensity must be read before it is set to 0, or the portal would never shine. It starts
    /// dark and is lit by Show.
    /// </summary>
    protected override void OnCreate()
    {
        _defaultLightIntensity = _Light.Intensity;
        (_Light.Intensity, _Light.Enabled) = (0, false);
    }

    protected override void OnEnable()
    {
        Hear(_Listeners.OnAppear, Show);
        Hear(_Listeners.OnDisappear, Hide);
    }

    /// <summary>
    /// The light is enabled before the growth starts, though its intensity begins at 0 and rises
    /// with the size. The loop's voice is kept so that Hide can fade it out.
    /// </summary>
    void Show()
    {
        _isVisible = true;
        _Light.Enabled = true;
        Grow(0, 1, _appearDuration, Ease.OutElastic, ELASTIC_OVERSHOOT_AMT);
        _ParticleController.Play();
        VXAudioManager.PlaySound3DAtTransform("CEO_Portal_Open", Transform);
        _portalLoop = VXAudioManager.PlaySound3DAtTransform("CEO_Portal_Loop", Transform, volumePercentage: 0.5f);
    }

    void Hide()
    {
        _isVisible = false;
        _portalLoop?.FadeOut(0.1f);
        VXAudioManager.PlaySound3DAtTransform("CEO_Portal_Close", Transform);
        // Particles and light stay on while the portal shrinks, and Close turns them off once it
        // is gone.
        Grow(1, 0, _disappearDuration, Ease.InBack).OnComplete(Close);
    }

    /// <summary>Scales the portal, and its light's intensity with it.</summary>
    Tween Grow(float from, float to, float seconds, Ease ease, float overshoot = 0)
    {
        // Ends a growth or shrinking that is still running, so that two tweens never set the size
        // in turn.
        Tween.Kill(this);
        SetSize(from);
        return Tween.Value(from, to, seconds, SetSize).Ease(ease, overshoot).Target(this);
    }

    /// <summary>
    /// At size 0.5 the light has half its usual intensity. The elastic ease runs past 1 for a
    /// moment, and the light gets brighter with it.
    /// </summary>
    void SetSize(float size)
    {
        _ParticleController.SystemTransform.LocalScale = new Vector3(size);
        _Light.Intensity = _defaultLightIntensity * size;
    }

    void Close()
    {
        _ParticleController.Stop();
        _Light.Enabled = false;
    }

    internal sealed class Listeners
    {
        public BasicEventData? OnAppear,
            OnDisappear;
    }
}
