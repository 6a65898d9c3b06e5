/// <summary>Turns the cabinet's key in its lock, which then disappears.</summary>
internal sealed class BathroomCabinetKeyAttachReaction : AttachReactionBase
{
    // Seconds.
    const float TURN_TIME = 0.5f;
    const float POOF_TIME = 0.5f;
    const float KEY_TURN = -90; // degrees about the shaft

    internal AttachPointData _LockAttachPointData = AnnexItems.CabinetLock;

    /// <summary>
    /// Looked up in OnCreate and may be null, in which case ReactionComplete hides nothing.
    /// </summary>
    ItemAttachPoint? _LockAttachPoint;

    /// <summary>
    /// Makes an item the cabinet's key. Its shaft lies along Z. Call it before other attach points are added to the item.
    /// </summary>
    public static AttachableItem AddTo(Item key)
    {
        key.Object.Add(new BathroomCabinetKeyAttachReaction());
        return key.Fits(
            new AttachSettings
            {
                _AttachPoint = AnnexItems.CabinetLock,
                _finalAttachPoint = true,
                _overrideReactionRoutine = true,
                _ReactionRoutineOverride = nameof(BathroomCabinetLock),
            }
        );
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        _LockAttachPoint = AttachPointManager.GetAttachPoint(_LockAttachPointData);
    }

    /// <summary>
    /// AddTo puts this same name into the settings, which is how its key gets the routine below;
    /// other names go to the base class.
    /// </summary>
    protected override IEnumerator GetReactionRoutine(AttachSettings settings) =>
        settings.ReactionRoutine == nameof(BathroomCabinetLock) ? BathroomCabinetLock(settings) : base.GetReactionRoutine(settings);

    protected override void ReactionComplete()
    {
        base.ReactionComplete();
        // Only a final attachment hides the lock; one made with other settings leaves it in place.
        if (_currentAttachSettings.IsFinalAttachPoint)
            _LockAttachPoint?.Object.ActiveSelf = false;
    }

    IEnumerator BathroomCabinetLock(AttachSettings attachSettings)
    {
        var seat = attachSettings.TransformData;
        // Seats the key exactly first, because the turn below ends at an angle reckoned from the
        // seat, not from the key's pose on arrival.
        Transform.SetLocalPose(seat.Position, seat.Rotation);
        Transform.LocalScale = seat.Scale;
        VXAudioManager.PlaySound3DAtTransform("Bathroom_Lock_Unlock", Transform);
        // The turn is multiplied on the right, so it goes about the key's own Z, its shaft,
        // however the seat is tilted. With the wait after it, the routine takes 0.5 + 0.5 = 1
        // second.
        yield return Tween
            .LocalRotation(Transform, seat.Rotation * Rotations.AxisAngle(Vector3.UnitZ, KEY_TURN), TURN_TIME)
            .Ease(Ease.Linear);

        ItemEffects.Spawn(ItemEffects.Poof, Transform.Position);
        yield return VXYielders.WaitForSeconds(POOF_TIME);
    }
}
