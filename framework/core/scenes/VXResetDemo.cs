namespace Vorlix;

/// <summary>Kiosk reset for exhibitions: holding a button restarts the game for the next visitor.</summary>
internal sealed class VXResetDemo : Component
{
    internal VXInput.Button button;
    internal VXInput.Controller controller;
    internal required string targetScene;

    /// <summary>Seconds that the button must be held.</summary>
    internal float buttonHoldTime;

    float _startTime;

    static bool IsResetting => Run.Get<State>().Resetting.Live() is not null;

    // A button still held from the last reset must be timed from now, not from program start.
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

        // Remove everything persistent except the core. The target scene recreates the managers.
        Music.Stop();
        foreach (var voice in Sound.Voices)
            voice.Stop();

        PoolManager.Instance?.Object.Destroy();
        VXGameCore.instance?.Object.Destroy();
        Scenes.Load(targetScene);
    }

    sealed class State
    {
        /// <summary>The component whose reset is in progress. It blocks other resets until its scene unloads.</summary>
        public VXResetDemo? Resetting { get; set; }
    }
}
