namespace Vorlix;

/// <summary>Opens the curtain when its scene begins.</summary>
internal sealed class VXFadeAtStart : Component
{
    const float FADE_DELAY = 0.25f;

    /// <summary>Seconds.</summary>
    internal float fadeDuration = 0.5f;

    internal bool skipDelay;

    /// <summary>Fades also while time stands still.</summary>
    internal bool ignoreTimestep;

    // Not as late as the first frame: the scene may be drawn before that, and nobody shall see it flash.
    protected override void OnCreate() => VXFade.FadeIn(fadeDuration, ignoreTimestep, delay: skipDelay ? 0 : FADE_DELAY);

    protected override void OnStart() => VXSceneManager.OnNewSceneFadeIn.Run(fadeDuration);

    protected override void OnTick()
    {
        if (!VXFade.IsFading())
            Destroy();
    }
}
