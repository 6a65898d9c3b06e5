/// <summary>The padlock outside the window. Its key turns in it, and both vanish in a puff.</summary>
internal sealed class BathroomLock : StateMachine
{
    // Seconds.
    const float INSERT_TIME = 0.2f;
    const float TURN_TIME = 0.3f;
    const float POOF_TIME = 0.5f;
    const float KEY_TURN = -90; // degrees about the shaft

    internal required ItemAttachPoint _KeyAttachPoint;

    public enum State
    {
        Locked = 0,
        Unlocked = 1,
    }

    public override void LoadIntoState(int stateIndex)
    {
        base.LoadIntoState(stateIndex);
        // A lock loaded as unlocked vanishes at once, with no sound, turn or puff.
        if (stateIndex == (int)State.Unlocked)
            Object.ActiveSelf = false;
    }

    public override void OverrideInitialState(int stateIndex) => LoadIntoState(stateIndex);

    protected override void OnEnable() => Hear(_KeyAttachPoint.OnFinalItemAttached, OnKeyAttached);

    protected override void SetType() => StateMachineType = Type.Generic;

    void OnKeyAttached(AttachableItem attachableItem)
    {
        VXAudioManager.PlaySound3DAtTransform("Bathroom_Lock_InsertKey", Transform);
        // The state changes before the routine starts, so whoever reads it finds Unlocked while
        // the key is still turning, about a second before the lock is gone: 0.2 + 0.3 + 0.5.
        SetState((int)State.Unlocked);
        StartRoutine(UnlockRoutine(attachableItem));
    }

    IEnumerator UnlockRoutine(AttachableItem key)
    {
        yield return VXYielders.WaitForSeconds(INSERT_TIME);
        VXAudioManager.PlaySound3DAtTransform("Bathroom_Lock_Unlock", Transform);
        // Reckoned from the key's present local rotation: a key at 30 degrees about Z ends at -60.
        yield return Tween
            .LocalRotation(key.Transform, key.Transform.LocalRotation * Rotations.AxisAngle(Vector3.UnitZ, KEY_TURN), TURN_TIME)
            .Ease(Ease.Linear);

        VXAudioManager.PlaySound3DAtTransform("Bathroom_Lock_Poof", Transform);
        ItemEffects.Spawn(ItemEffects.Poof, key.Transform.Position);
        yield return VXYielders.WaitForSeconds(POOF_TIME);
        key.Object.ActiveSelf = false;
        // The lock goes last, since the routine was started on it and hiding it sooner could cut
        // off what remains.
        Object.ActiveSelf = false;
    }
}
