/*
 * Runs a countdown challenge on a toaster, from the time readout to the toast that completes it.
 * OnCreate makes the preset controls unselectable and shows the full time. When the challenge
 * becomes active, DiffuseBombRoutine takes over: it counts down with a ticking loop, locks the
 * controls, blinks the readout and plays the toast mechanism. The challenge is complete only after
 * that mechanism stops playing.
 */
using System.Text;

/// <summary>A toaster that counts down like a bomb. Whatever the player does to its controls, it ends in toast.</summary>
internal sealed class BombToaster : FirstShiftChallengeBase
{
    public const string TIME_FORMAT = "{0:D2}:{1:D2}:{2:D3}";

    const int BLINK_COUNT = 3;
    const float BLINK_TIME = 0.2f; // seconds

    [SoundName]
    const string TICK_SOUND = "Toaster_Tick_Loop";

    static readonly CompositeFormat _timeFormat = CompositeFormat.Parse(TIME_FORMAT);

    internal required Text _TimerText;
    internal required TriggeredObjectController _ToastTriggeredController;
    internal required float _timeToDiffuse; // seconds

    Voice? _ticking;

    public void SetTimeReadout(float seconds)
    {
        // Rounds to whole milliseconds before splitting, so that 59.9996 s carries over to
        // 01:00:000. Hours aren't shown: 3600 s reads as 00:00:000.
        var time = TimeSpan.FromMilliseconds(Math.Round(seconds * 1000.0));
        _TimerText.Content = string.Format(null, _timeFormat, time.Minutes, time.Seconds, time.Milliseconds);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        TogglePresetInteractiveObjectsSelectable(false);
        SetTimeReadout(_timeToDiffuse);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        // Silences a countdown that is cut short before the routine reaches its own Stop.
        _ticking?.Stop();
    }

    protected override void ChallengeActiveStatusUpdated(bool active)
    {
        if (active)
            StartRoutine(DiffuseBombRoutine());
    }

    IEnumerator DiffuseBombRoutine()
    {
        _ticking = VXAudioManager.PlaySound3DFollowTransform(TICK_SOUND, Transform);
        var clock = _timeToDiffuse;
        do
        {
            // Readout and pitch both follow the clock: the pitch is about 1.03 with 60 s left, 1.5
            // with 2 s left, and nears 2 at the end.
            SetTimeReadout(clock);
            // The ticking hurries towards the end.
            _ticking?.Pitch = 1 + 1 / (1 + clock / 2);
            yield return null;
            clock -= Time.Delta;
        } while (clock > 0);

        _ticking?.Stop();
        // The last frame usually takes the clock below zero, so the readout is set to zero by
        // hand.
        SetTimeReadout(0);
        ToggleAllInteractiveObjectsSelectable(false);
        yield return VXYielders.WaitForSeconds(BLINK_TIME);
        // An even number of flips, here six, leaves the text as visible as it was before.
        for (var i = 0; i < 2 * BLINK_COUNT; i++)
        {
            _TimerText.Enabled = !_TimerText.Enabled;
            yield return VXYielders.WaitForSeconds(BLINK_TIME);
        }

        _ToastTriggeredController.PlayForward();
        while (_ToastTriggeredController.IsPlaying)
            yield return null;

        SetChallengeComplete(true);
    }
}
