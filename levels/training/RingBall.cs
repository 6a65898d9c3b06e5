/// <summary>
/// The ball that clicks home in its ring on the bench. A plain attachable would stick to every attach point that it touches.
/// </summary>
internal sealed class RingBall : AttachableProperty
{
    const float SETTLE_TIME = 0.15f; // seconds

    [SoundName]
    const string CLICK = "Attach_Seat";

    internal required AttachAction _Ring;

    protected override void TriggerReaction(ActionPayload payload, Contact? contact)
    {
        if (payload.action != _Ring || IsAttached || !CanAttach)
            return;

        InteractiveObject.GetInteractor()?.ForceDeselect();
        base.TriggerReaction(payload, contact);
        VXAudioManager.PlaySound3DFollowTransform(CLICK, Transform, delay: SETTLE_TIME);
        Tween.LocalPosition(Transform, Vector3.Zero, SETTLE_TIME).Ease(Ease.OutSine);
        Tween.LocalRotation(Transform, Quaternion.Identity, SETTLE_TIME).Ease(Ease.OutSine);
    }
}
