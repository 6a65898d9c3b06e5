namespace Vorlix;

/// <summary>For exhibitions: who holds a button long enough starts the game anew for the next visitor.</summary>
internal sealed class VXResetDemo : Component
{
    internal VXInput.Button button;
    internal VXInput.Controller controller;
    internal required string targetScene;

    /// <summary>Seconds.</summary>
    internal float buttonHoldTime;

    float _startTime;

    static bool IsResetting => Run.Get<State>().Resetting.Live() is not null;

    // A button that is still down from the last reset has not been held since the program began.
    protected override void OnEnable() => _startTime = Time.UnscaledNow;

    protected override void OnTick()
    {
        if (IsResetting || VXInput.GetButtonDown(button, controller))
            _startTime = Time.UnscaledNow;

        if (!IsResetting && VXInput.GetButton(button, controller) && Time.UnscaledNow - _startTime > buttonHoldTime)
            StartRoutine(Restart());
    }

    IEnumerator Restart()
    {
        Run.Get<State>().Resetting = this;
        yield return null;

        VXFade.FadeOut(1, ignoreTimestep: true);
        while (VXFade.IsFading())
            yield return null;

        // What outlives scenes ends here, all but the core. The target scene brings the game's managers anew.
        Music.Stop();
        foreach (var voice in Sound.Voices)
            voice.Stop();

        PoolManager.Instance?.Object.Destroy();
        VXGameCore.instance?.Object.Destroy();
        Scenes.Load(targetScene);
    }

    sealed class State
    {
        /// <summary>Nobody else begins until this one has gone with its scene.</summary>
        public VXResetDemo? Resetting { get; set; }
    }
}
