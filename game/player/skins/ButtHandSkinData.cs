/*
 * Grabs, claps and slaps all end in PlayFart, because the base class routes the feedback of claps
 * and slaps through PlayClapHaptics, once for each hand that feels them. Each hand keeps its own
 * rumble routine, so one hand's toot doesn't cut off the other's.
 */
using static Vorlix.VXInput;

/// <summary>Hands that toot when they close, clap or are slapped. The toot is the grab sound.</summary>
internal sealed class ButtHandSkinData : HandSkinData
{
    const float RUMBLE_TIME = 0.2f; // seconds
    /// <summary>
    /// Over RUMBLE_TIME the strength climbs to about 0.7 × 0.2 = 0.14.
    /// </summary>
    const float RUMBLE_RISE = 0.7f; // strength per second

    Routine? _leftRumbleRoutine,
        _rightRumbleRoutine;

    public override void OnGrabButtonDown(Controller controller, Transform handTransform) => PlayFart(controller);

    public override void PlayClapHaptics(Controller controller) => PlayFart(controller);

    public void PlayFart(Controller controller)
    {
        if (HandOf(controller) is not { } id || PlayerHandSkinManager.instance is not { } manager)
            return;

        var hand = id == HandID.Right ? manager.RightHand : manager.LeftHand;
        ref var rumble = ref id == HandID.Right ? ref _rightRumbleRoutine : ref _leftRumbleRoutine;
        rumble?.Stop();
        rumble = hand.StartRoutine(Rumble(controller));
        hand.Anim?.Toot();
        // Must go to base: this class's override would call PlayFart again, without end.
        base.OnGrabButtonDown(controller, hand.Transform);
    }

    static IEnumerator Rumble(Controller controller)
    {
        for (var elapsed = 0f; elapsed < RUMBLE_TIME; )
        {
            elapsed += Time.Delta;
            SetRumble(controller, RUMBLE_RISE * elapsed, frequency: 0);
            yield return null;
        }
    }
}
