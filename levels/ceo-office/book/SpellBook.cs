/// <summary>
/// The spell book. The key makes it hum from near by, and unlocks it; the CEO opens it. An animated copy stands in while it moves.
/// </summary>
internal sealed class SpellBook : StateMachine
{
    const float KEY_FIELD_RADIUS = 0.5f; // metres
    /// <summary>
    /// Counted from the trigger in Open. When it runs out, SetState replaces the moving copy with
    /// the opened book.
    /// </summary>
    const float OPENING_TIME = 1.5f; // seconds

    /// <summary>Starts shut, and goes one step further with each trigger. Must be on an object of its own.</summary>
    internal required Animator _Animator;

    /// <summary>
    /// Of these two and the animated copy, one is meant to show at a time. SetState picks between
    /// the two, and Unlock swaps in the copy without changing the state.
    /// </summary>
    internal required SceneObject _ClosedBook,
        _OpenedBook;

    /// <summary>The lock on the cover.</summary>
    internal required ItemAttachPoint _KeySlotAttachPoint;

    internal required Renderer _GlowRibbon;
    internal required ItemData _MagicKeyData;

    /// <summary>Its authored intensity is that of full glow.</summary>
    internal required Light _GlowLight;

    internal required ParticleSystemController _UnlockParticles;
    internal required VXInstanceIDData _MagicKeyID;
    internal float _glowRevealDuration = 1; // seconds
    internal readonly Delegates _Delegates = new();
    internal readonly Listeners _Listeners = new();

    /// <summary>
    /// Null if the lookup in OnCreate finds no key. The glow calls then skip it, and the ribbon and
    /// light run as usual.
    /// </summary>
    MagicKey? _MagicKey;
    float _maxGlowLightIntensity;

    public enum State
    {
        Closed = 0,
        Opened = 1,
    }

    /// <summary>Has the animated book go on to its next step.</summary>
    public void MoveToNextState() => _Animator.SetTrigger(AnimHashIDs.MOVE_TO_NEXT_STATE_TRIGGER);

    public void GoToOpenedState() => SetState((int)State.Opened);

    /// <summary>
    /// Ends any animated step by hiding the copy, then shows the still book that matches the index.
    /// </summary>
    public override void SetState(int stateIndex)
    {
        base.SetState(stateIndex);
        _Animator.Object.ActiveSelf = false;
        _OpenedBook.ActiveSelf = stateIndex == (int)State.Opened;
        _ClosedBook.ActiveSelf = stateIndex == (int)State.Closed;
    }

    protected override void SetType() => StateMachineType = Type.Generic;

    protected override void OnCreate()
    {
        base.OnCreate();
        _MagicKey = ItemManager.GetComponentOnItem<MagicKey>(_MagicKeyData);
        // The authored intensity has to be saved before the next line sets it to zero, since the
        // glow is scaled from it.
        _maxGlowLightIntensity = _GlowLight.Intensity;
        _GlowLight.Intensity = 0;
        ToggleGlowRibbon(false);
    }

    protected override void OnEnable()
    {
        Hear(_KeySlotAttachPoint.OnFinalItemAttached, OnKeyInserted);
        Hear(_Listeners.OnEnableKeyAttachPoint, EnableLock);
        Hear(_Listeners.OnOpenBook, Open);
    }

    /// <summary>
    /// Relies on Unlock having switched the animated copy on. The state stays Closed until the
    /// delayed call.
    /// </summary>
    void Open()
    {
        MoveToNextState();
        VXAudioManager.PlaySound3DAtTransform("Tome_Open", Transform);
        CallLater(GoToOpenedState, OPENING_TIME);
    }

    // ---- the lock

    void EnableLock()
    {
        _KeySlotAttachPoint.Activate();
        StartRoutine(HumNearKey());
        // Silences the music under this book's name. Unlock ends the interruption with the same
        // object, once the book is unlocked.
        VXMusicManager.Interrupt(this, data: null);
        VXMusicManager.FadeOut(2);
    }

    /// <summary>Until the key is in the lock, it hums and trembles in the hand, the more the nearer it is.</summary>
    IEnumerator HumNearKey()
    {
        // Without a key object there is nothing to hum, but the lock is already active and still
        // takes an item.
        if (VXInstanceIDManager.GetComponentOnObject<VXInteractiveObjectBase>(_MagicKeyID) is not { } key)
            yield break;

        var hum = VXAudioManager.PlaySound3DFollowTransform("Tome_Key_Field_Loop", key.Transform, volumePercentage: 0);
        while (_KeySlotAttachPoint.AttachedItem is null)
        {
            if (key.GetInteractor() is { } hand)
            {
                var distance = Vector3.Distance(key.Transform.Position, _KeySlotAttachPoint.Transform.Position);
                // Runs from 0 at the edge of the field to 1 at the lock: 0.25 m gives 0.5 and 0.1
                // m gives 0.8. The Min holds greater distances at 0 instead of letting them go
                // negative.
                var nearness = 1 - Math.Min(distance, KEY_FIELD_RADIUS) / KEY_FIELD_RADIUS;
                hum?.Volume = nearness;
                VXInput.SetRumble(hand.controller, nearness);
            }
            else
            {
                // Out of the hand, the hum dies away by a share of what is left: a frame of 0.02 s
                // takes off a tenth. The cap at 1 keeps a frame longer than 0.2 s from
                // overshooting below zero.
                hum?.Volume = float.Lerp(hum.Volume, 0, Math.Min(1, Time.Delta * 5));
            }

            yield return null;
        }

        hum?.FadeOut(0.1f);
    }

    void OnKeyInserted(AttachableItem key)
    {
        StartRoutine(Unlock());
        VXAudioManager.PlaySound3DAtTransform("Tome_Key_Insert", Transform);
    }

    /// <summary>
    /// Plays its steps strictly one after another. With _glowRevealDuration at 1, the glow takes
    /// 3.5 s before the animated copy appears, and OnBookUnlocked follows 1.5 s after that.
    /// </summary>
    IEnumerator Unlock()
    {
        VXAudioManager.PlaySound3DAtTransform("Tome_Rune", Transform);
        yield return Tween.Value(0, 1, 0.5f, SetKeyGlow).Ease(Ease.InSine);

        // Progress and visibility are reset while the ribbon is still off, so it doesn't flash up
        // with old values.
        SetGlowProgress(0);
        _GlowRibbon.SetInstancedProperty(ShaderProps.VISIBILITY, 1f);
        ToggleGlowRibbon(true);
        yield return Tween.Value(0, 1, _glowRevealDuration, SetGlowProgress).Ease(Ease.InSine);
        // Ribbon and light flare to three times their full value, but SetGlowAmount clamps the key
        // at 1.
        yield return Tween.Value(1, 3, 0.5f, SetGlowVisibility).Ease(Ease.OutSine);
        // Holds the flare for a second, then fades. The key starts to dim only when the value
        // drops below 1, in the last third of the fade.
        yield return Tween.Value(3, 0, 0.5f, SetGlowVisibility).Ease(Ease.Linear).Delay(1);

        ToggleGlowRibbon(false);
        // The closed book gives way to the copy, which is active before it gets its trigger.
        // SetState isn't used, as it would hide the copy again.
        _ClosedBook.ActiveSelf = false;
        _Animator.Object.ActiveSelf = true;
        MoveToNextState();
        _UnlockParticles.PlayForDuration(1);
        VXAudioManager.PlaySound3DAtTransform("Tome_Unlock", Transform);
        yield return VXYielders.WaitForSeconds(1.5f);

        VXMusicManager.EndInterruption(this);
        _Delegates.OnBookUnlocked?.Invoke();
    }

    void SetKeyGlow(float amount) => _MagicKey?.SetGlowAmount(amount);

    void SetGlowProgress(float progress)
    {
        _GlowRibbon.SetInstancedProperty(ShaderProps.PROGRESS, progress);
        _GlowLight.Intensity = _maxGlowLightIntensity * progress;
    }

    /// <param name="visibility">Above 1, the light shines brighter than its authored maximum.</param>
    void SetGlowVisibility(float visibility)
    {
        _GlowRibbon.SetInstancedProperty(ShaderProps.VISIBILITY, visibility);
        SetKeyGlow(visibility);
        _GlowLight.Intensity = _maxGlowLightIntensity * visibility;
    }

    void ToggleGlowRibbon(bool on) => _GlowRibbon.Object.ActiveSelf = _GlowLight.Enabled = on;

    internal sealed class Delegates
    {
        public BasicEventData? OnBookUnlocked;
    }

    internal sealed class Listeners
    {
        public BasicEventData? OnEnableKeyAttachPoint,
            OnOpenBook;
    }
}
