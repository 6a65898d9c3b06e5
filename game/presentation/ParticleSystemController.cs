using Vorlix;

/// <summary>Plays a particle system and keeps its object inactive while no particles are visible.</summary>
internal sealed class ParticleSystemController : Component
{
    /// <summary>Must be on another object than the controller: deactivating it would stop the controller's routines.</summary>
    internal required ParticleSystem _ParticleSystem;

    /// <summary>Raised with true when the particle object is activated, and with false when it is deactivated.</summary>
    public VXCallback<bool> OnVisibilityUpdated { get; } = new();

    public void Play()
    {
        StopRoutines();
        SetVisible(true);
        _ParticleSystem.Play();
    }

    /// <param name="waitForAllParticlesToDieBeforeDisabling">Lets live particles finish their lifetime.</param>
    public void Stop(bool waitForAllParticlesToDieBeforeDisabling = true)
    {
        StopRoutines();
        _ParticleSystem.Stop();
        if (waitForAllParticlesToDieBeforeDisabling)
            StartRoutine(HideWhenFinished());
        else
            SetVisible(false);
    }

    /// <summary>Emits for the given number of seconds, then lets live particles finish.</summary>
    public Routine PlayForDuration(float duration)
    {
        StopRoutines();
        return StartRoutine(Play(duration));
    }

    protected override void OnCreate() => _ParticleSystem.Object.ActiveSelf = false;

    IEnumerator Play(float duration)
    {
        SetVisible(true);
        _ParticleSystem.Play();
        yield return VXYielders.WaitForSeconds(duration);
        _ParticleSystem.Stop();
        yield return HideWhenFinished();
    }

    IEnumerator HideWhenFinished()
    {
        while (_ParticleSystem.IsAlive())
            yield return null;

        SetVisible(false);
    }

    void SetVisible(bool isVisible)
    {
        if (_ParticleSystem.Object.ActiveSelf == isVisible)
            return;

        _ParticleSystem.Object.ActiveSelf = isVisible;
        OnVisibilityUpdated.Run(isVisible);
    }
}
