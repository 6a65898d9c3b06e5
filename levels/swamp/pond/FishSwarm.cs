/*
 * Shows a pooled particle effect with a splash that fades in on Spawn and out on Despawn. Despawn
 * only stops the particles; the return to the pool happens in OnParticleVisibilityUpdated, once
 * the controller reports that nothing is visible any more. Both fades target this object, so that
 * starting one, or hiding the splash at once, can kill the one before.
 */
using Vorlix.Pooling;

/// <summary>Fish that gather in a ring where bait has fallen into the pond.</summary>
internal sealed class FishSwarm : VXPoolableObject
{
    const float SPLASH_FADE_IN = 0.5f; // seconds

    internal required ParticleSystemController _ParticleController;
    internal required Renderer _SplashRenderer;

    public override void Spawn(Vector3 position, Quaternion rotation, bool applyInLocalSpace)
    {
        base.Spawn(position, rotation, applyInLocalSpace);
        _ParticleController.Play(withChildren: true);
        FadeSplash(0, 1, SPLASH_FADE_IN, Ease.Linear);
    }

    /// <summary>The swarm returns to its pool once its last fish has gone.</summary>
    public override void Despawn(bool immediately)
    {
        if (!IsSpawned)
            return;

        if (immediately)
        {
            // The fade must be killed first, or its next update would overwrite the zero.
            Tween.Kill(this);
            SetSplashVisibility(0);
        }
        else
        {
            // Lasts as long as the longest-lived particle: with a maximum lifetime of 2, the
            // splash fades over 2 seconds.
            FadeSplash(1, 0, _ParticleController.MainModule.Lifetime.Max, Ease.InSine);
        }

        _ParticleController.Stop(waitForAllParticlesToDieBeforeDisabling: !immediately);
    }

    public void SetSplashVisibility(float visibility) => _SplashRenderer.SetInstancedProperty(ShaderProps.VISIBILITY, visibility);

    /// <summary>
    /// Calls the base version, since this class's own Despawn would only stop the particles again.
    /// </summary>
    public void OnParticleVisibilityUpdated(bool visible)
    {
        if (!visible)
            base.Despawn(immediately: true);
    }

    protected override void OnCreate() => SetSplashVisibility(0);

    protected override void OnEnable()
    {
        base.OnEnable();
        Hear(_ParticleController.OnVisibilityUpdated, OnParticleVisibilityUpdated);
    }

    void FadeSplash(float from, float to, float seconds, Ease ease)
    {
        Tween.Kill(this);
        Tween.Value(from, to, seconds, SetSplashVisibility).Ease(ease).Target(this);
    }
}

/// <summary>The pond's swarms.</summary>
internal sealed class FishPool : VXObjectPool<FishSwarm>;
