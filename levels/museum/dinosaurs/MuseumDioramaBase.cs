/// <summary>
/// An animated exhibit with a push button. The puzzle around it changes its state, and the button plays that state's animation.
/// A press during an animation is ignored.
/// </summary>
internal abstract class MuseumDioramaBase : StateMachine
{
    internal required AnimBase _Anim;

    /// <summary>Where the figure's sounds come from.</summary>
    internal required BodyReferences _BodyRefs;

    internal readonly Listeners _Listeners = new();
    internal readonly Delegates _Delegates = new();

    bool _sequencePlaying;

    public BodyReferences BodyRefs => _BodyRefs;

    public bool IsSequencePlaying => _sequencePlaying;

    public override void SetState(int stateIndex)
    {
        base.SetState(stateIndex);
        _Anim.SetInteger(AnimHashIDs.DIORAMA_STATE_INDEX_INT, stateIndex);
    }

    /// <summary>Clearing it ends the animation for the diorama, whether or not the clip goes on.</summary>
    public void SetSequencePlaying(bool playing)
    {
        _sequencePlaying = playing;
        _Anim.SetBool(AnimHashIDs.SEQUENCE_PLAYING_BOOL, playing);
    }

    public int DetermineAnimationToPlay() => CurrentStateIndex;

    protected override void SetType() => StateMachineType = Type.Generic;

    protected override void OnEnable() => Hear(_Listeners.OnButtonPushed, OnButtonPushed);

    /// <param name="animIndex">The state whose animation plays.</param>
    protected abstract void AnimationStart(int animIndex);

    /// <inheritdoc cref="AnimationStart"/>
    protected abstract void AnimationComplete(int animIndex);

    /// <summary>Awaited before the animation starts.</summary>
    /// <param name="animIndex">The state when the button was pushed.</param>
    protected virtual IEnumerator BeforePlayRoutine(int animIndex)
    {
        yield return null;
    }

    void OnButtonPushed()
    {
        if (!_sequencePlaying)
            StartRoutine(Play());
    }

    IEnumerator Play()
    {
        SetSequencePlaying(true);
        yield return StartRoutine(BeforePlayRoutine(DetermineAnimationToPlay()));

        // The player may have solved the puzzle meanwhile, and the animator plays the state that it finds now.
        var animIndex = DetermineAnimationToPlay();
        AnimationStart(animIndex);
        _Anim.SetTrigger(AnimHashIDs.BUTTON_PUSHED_TRIGGER);
        while (_sequencePlaying)
            yield return null;

        _Delegates.OnAnimationComplete?.Invoke();
        AnimationComplete(animIndex);
    }

    internal sealed class Listeners
    {
        public BasicEventData? OnButtonPushed;
    }

    internal sealed class Delegates
    {
        public BasicEventData? OnAnimationComplete;
    }
}

/// <summary>Receives the events of a diorama's clips. Add it beside the animator.</summary>
internal class MuseumDioramaAnimEvents : Component
{
    [RequiredField]
    internal MuseumDioramaBase _Diorama = null!;

    /// <summary>Ends the animation that the button has started. Each clip calls it once.</summary>
    public void SetSequenceComplete() => _Diorama.SetSequencePlaying(false);

    /// <param name="clipEvent">Its text names the sound, its number the <see cref="BodyReferences.Part"/>.</param>
    public virtual void PlaySoundAtBodyPart([SoundName] ClipEvent clipEvent)
    {
        if (_Diorama.BodyRefs.GetBodyPart((BodyReferences.Part)clipEvent.Int) is { } part)
            VXAudioManager.PlaySound3DFollowTransform(clipEvent.Text, part);
    }

    /// <param name="clipEvent">Its amount is the chance that the sound plays, 0 to 1.</param>
    public virtual void PlaySoundAtBodyPartRandomChance([SoundName] ClipEvent clipEvent)
    {
        if (RandomSource.Cosmetic.Value < clipEvent.Float)
            PlaySoundAtBodyPart(clipEvent);
    }
}
