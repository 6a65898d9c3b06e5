/// <summary>Starts a particle effect when played forward, and stops it in reverse.</summary>
internal sealed class ParticleSystemTriggeredObject : TriggeredObjectBase, IContentCheck
{
    /// <summary>Which of the two references is used.</summary>
    internal ParticleType _type;

    internal ParticleSystem? _ParticleSystem;
    internal ParticleSystemController? _ParticleController;

    /// <summary>
    /// Seconds of a burst, which is over after a restore. Negative for an effect that goes on. A bare system ends its burst itself.
    /// </summary>
    internal float _playDuration = -1;

    internal bool _waitForParticleDeathBeforeDisable = true;

    public enum ParticleType
    {
        ParticleSystem = 0,
        ParticleController = 1,
    }

    ParticleSystem? System => _type == ParticleType.ParticleSystem ? _ParticleSystem : null;

    ParticleSystemController? Controller => _type == ParticleType.ParticleController ? _ParticleController : null;

    public IEnumerable<string> FindContentProblems() => System is null && Controller is null ? [$"is of type {_type}, and has none"] : [];

    protected override IEnumerator PlayForwardRoutine()
    {
        StartEffect();
        if (_playDuration > 0)
            yield return VXYielders.WaitForSeconds(_playDuration);
    }

    protected override IEnumerator PlayReverseRoutine()
    {
        Controller?.Stop(_waitForParticleDeathBeforeDisable);
        System?.Stop();
        while (_waitForParticleDeathBeforeDisable && (Controller?.IsAlive ?? System?.IsAlive() ?? false))
            yield return null;

        System?.Object.ActiveSelf = false;
    }

    protected override void GoToForwardState()
    {
        if (_playDuration < 0)
            StartEffect();
        else
            GoToReverseState();
    }

    protected override void GoToReverseState()
    {
        Controller?.Toggle(false);
        System?.Object.ActiveSelf = false;
    }

    void StartEffect()
    {
        if (_playDuration > 0)
            Controller?.PlayForDuration(_playDuration);
        else
            Controller?.Play();

        System?.Object.ActiveSelf = true;
        System?.Play();
    }
}
