/// <summary>Turns the brass key in the cabin's lock.</summary>
internal sealed class CabinKeyAttachReaction : AttachReactionBase
{
    const float TURN_TIME = 0.5f; // seconds
    const float KEY_TURN = -90; // degrees about the shaft

    /// <summary>Makes an item the cabin's key. Its shaft lies along Z. Call it before other attach points are added to the item.</summary>
    public static AttachableItem AddTo(Item key)
    {
        key.Object.Add(new CabinKeyAttachReaction());
        return key.Fits(
            new AttachSettings
            {
                _AttachPoint = DozewellItems.CabinLock,
                _finalAttachPoint = true,
                _overrideReactionRoutine = true,
                _ReactionRoutineOverride = nameof(CabinLock),
                // The bow stays outside.
                _TransformData = new() { _position = new Vector3(0, 0, -0.085f) },
            }
        );
    }

    protected override IEnumerator GetReactionRoutine(AttachSettings settings) =>
        settings.ReactionRoutine == nameof(CabinLock) ? CabinLock(settings) : base.GetReactionRoutine(settings);

    IEnumerator CabinLock(AttachSettings settings)
    {
        var seat = settings.TransformData;
        Transform.SetLocalPose(seat.Position, Rotations.AxisAngle(Vector3.UnitZ, -KEY_TURN) * seat.Rotation);
        Transform.LocalScale = seat.Scale;
        VXAudioManager.PlaySound3DAtTransform("Porch_Lock_Turn", Transform);
        yield return Tween.LocalRotation(Transform, seat.Rotation, TURN_TIME).Ease(Ease.Linear);
    }
}
