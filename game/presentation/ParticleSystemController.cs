using Vorlix;

/// <summary>Plays an effect, whose object is switched off whenever nothing of it is to be seen.</summary>
internal sealed class ParticleSystemController : Component
{
    /// <summary>On another object than this component, or the routine that plays it would end with it.</summary>
    internal required Particles _ParticleSystem;

    /// <summary>Told with true when it is switched on, and with false when it is over.</summary>
    public VXCallback<bool> OnVisibilityUpdated { get; } = new();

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
