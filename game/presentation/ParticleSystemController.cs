using Vorlix;

/// <summary>Plays an effect, whose object is switched off whenever nothing of it is to be seen.</summary>
internal sealed class ParticleSystemController : Component
{
    /// <summary>On another object than this component, or the routine that plays it would end with it.</summary>
    internal required ParticleSystem _ParticleSystem;

    /// <summary>Told with true when it is switched on, and with false when it is over.</summary>
    public VXCallback<bool> OnVisibilityUpdated { get; } = new();

    public void Play()
    {
        StopRoutines();
        SetVisible(true);
        _ParticleSystem.Play();
    }

    /// <param name="waitForAllParticlesToDieBeforeDisabling">What flies goes on to its end.</param>
    public void Stop(bool waitForAllParticlesToDieBeforeDisabling = true)
    {
        StopRoutines();
        _ParticleSystem.Stop();
        if (waitForAllParticlesToDieBeforeDisabling)
            StartRoutine(HideWhenFinished());
        else
            SetVisible(false);
    }

    /// <summary>Plays for so many seconds. What flies by then goes on to its end.</summary>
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
