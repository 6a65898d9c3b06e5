/// <summary>Plays a particle system and keeps its object inactive while no particles are visible.</summary>
internal sealed class ParticleSystemController : Component
{
    /// <summary>Must be on another object than the controller: deactivating it would stop the controller's routines.</summary>
    internal required ParticleSystem _ParticleSystem;

    /// <summary>Whether the system's object starts active. Clear it for an effect that waits for its cue.</summary>
    internal bool _startEnabled = true;

    // Keeps a repeated Play from restarting the system.
    bool _isInPlayMode;

    bool _playsWhenEnabled;

    /// <summary>Raised with true when the particle object is activated, and with false when it is deactivated.</summary>
    public VXCallback<bool> OnVisibilityUpdated { get; } = new();

    /// <summary>Scales the emission rate. Its default is the rate at first use.</summary>
    public EmissionModule Emission => field ??= new(_ParticleSystem);

    /// <summary>Scales the emitter. Its default is the radius at first use.</summary>
    public ShapeModule Shape => field ??= new(_ParticleSystem.Emitter);

    /// <summary>The system, for its lifetime, speed, size and colour.</summary>
    public ParticleSystem MainModule => _ParticleSystem;

    public Transform SystemTransform => _ParticleSystem.Transform;

    public bool IsAlive => _ParticleSystem.IsAlive();

    public void Play() => Play(withChildren: true);

    public void Play(bool withChildren)
    {
        StopRoutines();
        Toggle(true);
        if (_isInPlayMode)
            return;

        _isInPlayMode = true;
        _ParticleSystem.Play(withChildren);
    }

    /// <param name="waitForAllParticlesToDieBeforeDisabling">Lets live particles finish their lifetime.</param>
    public void Stop(bool waitForAllParticlesToDieBeforeDisabling = true)
    {
        StopRoutines();
        _isInPlayMode = _playsWhenEnabled = false;
        _ParticleSystem.Stop();
        if (waitForAllParticlesToDieBeforeDisabling && Object.ActiveInHierarchy)
            StartRoutine(HideWhenFinished());
        else
            Toggle(false);
    }

    /// <summary>Emits for the given number of seconds, then lets live particles finish. The routine ends with the emission.</summary>
    public Routine PlayForDuration(float duration)
    {
        StopRoutines();
        return StartRoutine(Emit(duration));
    }

    /// <summary>Activates or deactivates the system's object. Deactivating removes its particles at once.</summary>
    public void Toggle(bool enabled)
    {
        if (_ParticleSystem.Object.ActiveSelf == enabled)
            return;

        if (!enabled)
        {
            StopRoutines();
            _isInPlayMode = false;
        }

        _ParticleSystem.Object.ActiveSelf = enabled;
        OnVisibilityUpdated.Run(enabled);
    }

    public void SetIsInPlayMode(bool isInPlayMode) => _isInPlayMode = isInPlayMode;

    public void SetPosition(Vector3 position) => SystemTransform.Position = position;

    public void SetPositionAndRotation(Vector3 position, Quaternion rotation) => SystemTransform.SetPose(position, rotation);

    protected override void OnCreate()
    {
        Toggle(_startEnabled);
        _isInPlayMode = _startEnabled && _ParticleSystem.PlaysOnEnable;
    }

    protected override void OnEnable()
    {
        if (_playsWhenEnabled)
            Play();
    }

    protected override void OnDisable()
    {
        // An effect without an end goes on afterwards. A burst is over.
        var isEndless = _isInPlayMode && _ParticleSystem.IsLooping;
        Stop(waitForAllParticlesToDieBeforeDisabling: false);
        _playsWhenEnabled = isEndless;
    }

    IEnumerator Emit(float duration)
    {
        Toggle(true);
        if (!_isInPlayMode)
            _ParticleSystem.Play();

        yield return VXYielders.WaitForSeconds(duration);
        Stop();
    }

    IEnumerator HideWhenFinished()
    {
        while (IsAlive)
            yield return null;

        Toggle(false);
    }

    internal sealed class EmissionModule(ParticleSystem system)
    {
        readonly float _defaultRate = system.Rate;

        /// <param name="value">Particles a second.</param>
        public void SetRateOverTimeMultiplier(float value) => system.Rate = value;

        /// <param name="scale">Relative to the authored rate.</param>
        public void SetRateOverTimeMultiplierScale(float scale) => system.Rate = _defaultRate * scale;

        public void ResetRateOverTimeMultiplier() => system.Rate = _defaultRate;
    }

    internal sealed class ShapeModule(Emitter emitter)
    {
        readonly float _defaultRadius = emitter.Radius;

        public void SetRadius(float radius) => emitter.Radius = radius;

        /// <param name="multiplier">Relative to the authored radius.</param>
        public void SetRadiusMultiplier(float multiplier) => emitter.Radius = _defaultRadius * multiplier;

        public void ResetRadius() => emitter.Radius = _defaultRadius;
    }
}
