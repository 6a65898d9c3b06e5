using Vorlix;

/// <summary>Lights a bulb while it sits in a lamp post.</summary>
internal sealed class LightbulbAttachReaction : AttachReactionBase
{
    [SoundName]
    const string ATTACH_SOUND = "Lightbulb_Attach";

    internal required Lightbulb _Lightbulb;

    protected override IEnumerator GetReactionRoutine(AttachSettings settings) =>
        settings.ReactionRoutine == nameof(LampPost) ? LampPost() : base.GetReactionRoutine(settings);

    // Not in OnEnable: the item also detaches when it is deactivated.
    protected override void OnRegister() => AttachableItem.OnDetached.AddCallback(OnDetached);

    protected override void OnDestroy() => AttachableItem.OnDetached.RemoveCallback(OnDetached);

    IEnumerator LampPost()
    {
        _Lightbulb.ToggleLightStandard(true);
        VXAudioManager.PlaySound3DAtTransform(ATTACH_SOUND, Transform);
        yield break;
    }

    void OnDetached() => _Lightbulb.ToggleLightStandard(false);
}
