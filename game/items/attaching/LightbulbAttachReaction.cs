/// <summary>Lights a bulb while it sits in a lamp post.</summary>
internal sealed class LightbulbAttachReaction : AttachReactionBase
{
    [SoundName]
    const string ATTACH_SOUND = "Lightbulb_Attach";

    internal required Lightbulb _Lightbulb;

    protected override IEnumerator GetReactionRoutine(AttachSettings settings) =>
        settings.ReactionRoutine == nameof(LampPost) ? LampPost() : base.GetReactionRoutine(settings);

    public override void OnItemDetached() => _Lightbulb.ToggleLightStandard(false);

    IEnumerator LampPost()
    {
        _Lightbulb.ToggleLightStandard(true);
        VXAudioManager.PlaySound3DAtTransform(ATTACH_SOUND, Transform);
        yield break;
    }
}
