namespace Vorlix;

/// <summary>Fades in when its scene starts.</summary>
internal sealed class VXFadeAtStart : Component
{
    const float FADE_DELAY = 0.25f;

    /// <summary>Length of the fade in seconds.</summary>
    internal float fadeDuration = 0.5f;

    internal bool skipDelay;

    /// <summary>Uses unscaled time, so the fade also runs while paused.</summary>
    internal bool ignoreTimestep;

    // Not in OnStart: the scene may be rendered before that, and would flash.
    protected override void OnCreate() => VXFade.FadeIn(fadeDuration, ignoreTimestep, delay: skipDelay ? 0 : FADE_DELAY);

    protected override void OnStart() => VXSceneManager.OnNewSceneFadeIn.Run(fadeDuration);

    protected override void OnTick()
    {
        if (!VXFade.IsFading())
            Destroy();
    }
}
