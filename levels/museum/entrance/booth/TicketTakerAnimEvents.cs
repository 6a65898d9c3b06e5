/// <summary>Receives the events of the clerk's clips: the ticket vanishes, a lever moves, a wing opens, the shutter comes down.</summary>
internal sealed class TicketTakerAnimEvents : CharacterAnimEventsBase<TicketTakerCharacter>
{
    [SoundName]
    const string SHUTTER_LOOP = "Booth_Shutter_Loop",
        SHUTTER_COMPLETE = "Booth_Shutter_Complete";

    const float SHUTTER_FADE_TIME = 0.1f; // seconds
    const float SHUTTER_START_PITCH = 0.25f;

    /// <summary>The booth's slot.</summary>
    internal required ItemAttachPoint _AttachPoint;

    internal required Transform _shutterTransform;
    internal readonly Delegates _Delegates = new();

    Voice? _shutterSound;

    /// <summary>
    /// The ticket stays in the slot, merely inactive, which is what ReachForTicketOnGround checks
    /// for. An empty slot does nothing.
    /// </summary>
    public void EatTicket() => _AttachPoint.AttachedItem?.Object.ActiveSelf = false;

    public void ReachForTicketOnGround() => _Character.Anim.ReachForTicketOnGround();

    /// <summary>
    /// Eating ends before the wing opens, so that high fives and leaning away work again for the
    /// rest of the clip. The index comes from the clip event: 0 for green, 1 for gold.
    /// </summary>
    public void OpenExhibit(int exhibitIndex)
    {
        EndEatingSequence();
        _Character.OpenExhibit(exhibitIndex);
    }

    /// <summary>
    /// "eat_gold" gets here twice, through OpenExhibit at 3.3 s and directly at 4.9 s. Clearing the
    /// bool again changes nothing.
    /// </summary>
    public void EndEatingSequence() => _Character.Anim.SetBool(AnimHashIDs.EATING_SEQUENCE_BOOL, false);

    public void EnableHighFiveTrigger() => _Character.HighFiveTrigger.Toggle(true);

    public void DisableHighFiveTrigger() => _Character.HighFiveTrigger.Toggle(false);

    /// <summary>
    /// 0 is the dinosaurs' lever. Any other number pulls Egypt's.
    /// </summary>
    public void PullLever(int leverInt) => (leverInt == 0 ? _Delegates.OnDinoLeverPulled : _Delegates.OnEgyptLeverPulled)?.Invoke();

    public void CloseShutter_AE() => _Delegates.OnCloseShutter?.Invoke();

    public void CloseShutterComplete_AE()
    {
        _Delegates.OnCloseShutterComplete?.Invoke();
        _shutterSound?.Stop();
        VXAudioManager.PlaySound3DFollowTransform(SHUTTER_COMPLETE, _shutterTransform);
    }

    /// <summary>
    /// "eat_gold" calls this at 5 s and again at 7 s. The old voice is stopped first, so that two
    /// loops don't overlap.
    /// </summary>
    public void ShutterResume()
    {
        _shutterSound?.Stop();
        _shutterSound = VXAudioManager.PlaySound3DFollowTransform(SHUTTER_LOOP, _shutterTransform);
        if (_shutterSound is null)
            return;

        // The motor seems to start up: the pitch climbs from 0.25 to 1 within 0.1 s.
        _shutterSound.Pitch = SHUTTER_START_PITCH;
        BlendPitch(_shutterSound, 1);
    }

    /// <summary>
    /// Pitch and volume sink together over 0.1 s. The field keeps the voice until ShutterResume
    /// replaces it.
    /// </summary>
    public void ShutterStopMid()
    {
        if (_shutterSound is null)
            return;

        BlendPitch(_shutterSound, 0);
        _shutterSound.FadeOut(SHUTTER_FADE_TIME);
    }

    /// <summary>
    /// The pitch tween has this component as its target, so killing by target ends the previous
    /// blend. Otherwise a rise and a fall could pull at the pitch together.
    /// </summary>
    void BlendPitch(Voice sound, float pitch)
    {
        Tween.Kill(this);
        Tween.Of(sound, static voice => voice.Pitch, static (voice, value) => voice.Pitch = value, pitch, SHUTTER_FADE_TIME).Target(this);
    }

    internal sealed class Delegates
    {
        public BasicEventData? OnDinoLeverPulled,
            OnEgyptLeverPulled,
            OnCloseShutter,
            OnCloseShutterComplete;
    }
}
