/*
 * Turns each refusal that TeleportAim raises into a key prompt, which lasts until its time runs
 * out or the player aims again, and keeps the shared TeleportCue's IsRefusalShown in step with it.
 */
using static TeleportAim;

/// <summary>Tells the player why a teleport was refused, with a soft sound and a few words on the line of keys.</summary>
internal sealed class TeleportRefusalNotice : Component
{
    const float SHOW_TIME = 2.5f; // seconds

    internal required TeleportAim Aim;

    /// <summary>
    /// Needs an entry for every Refusal, as the lookup in Show throws on a missing key.
    /// </summary>
    [Term]
    readonly Dictionary<Refusal, string> _terms = new()
    {
        [Refusal.NothingThatWay] = "Teleport_NothingThatWay",
        [Refusal.Blocked] = "Teleport_Blocked",
        [Refusal.Talk] = "Teleport_Talk",
        [Refusal.Ride] = "Teleport_Ride",
        [Refusal.Locked] = "Teleport_Locked",
    };

    KeyPrompt? _prompt;
    float _hideTime;

    protected override void OnEnable() => Hear(Aim.Refused, Show);

    protected override void OnTick()
    {
        // Stays true in every tick after the time has passed, so Hide must bear being repeated
        // with no prompt.
        if (Time.UnscaledNow > _hideTime || Aim.IsRaycastingActive())
            Hide();
    }

    void Show(Refusal reason)
    {
        // Must come first: it destroys an earlier prompt before _prompt is overwritten, and clears
        // the flag that is set below.
        Hide();
        _prompt = Object.Add(new KeyPrompt(new KeyHint(_terms[reason], HintIcon.None)));
        _hideTime = Time.UnscaledNow + SHOW_TIME;
        TeleportCue.Current.IsRefusalShown = true;
        VXAudioManager.PlaySound3DAtTransform("Teleport_Refused", VXCameraRig.instance.GetCenter(), 0.5f);
    }

    void Hide()
    {
        _prompt?.Destroy();
        _prompt = null;
        TeleportCue.Current.IsRefusalShown = false;
    }
}
