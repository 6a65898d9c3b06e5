/// <summary>
/// The skeleton that misses both its thighs. Until both are on, its button shows where they belong, and the skeleton tries to walk without.
/// On two legs it roars, and lets go of the ticket in its jaw.
/// </summary>
internal sealed class DinoMuseumDiorama : MuseumDioramaBase
{
    const float ROAR_TIME = 5; // seconds
    const float FLASH_TIME = 1; // seconds, for all flashes
    /// <summary>
    /// One pass takes 1 / 5 = 0.2 seconds. The passes run 1 to 0 and back in turn, so an odd count
    /// leaves the outline dark.
    /// </summary>
    const int FLASH_COUNT = 5;
    const float SHOW_TIME = 0.5f; // seconds, of an outline
    const float HIDE_TIME = 2; // seconds, of an outline

    [SoundName]
    const string ATTACH_SOUND = "Dino_Bone_Attached",
        CHORD_SOUND = "Dino_Marimba_Chord",
        SINGLE_SOUND = "Dino_Marimba_Single",
        SUCCESS_SOUND = "Dino_Marimba_Success",
        MOVE_SOUND = "Dino_Move";

    static readonly Color _attachedColor = new(0, 1, 0);

    internal required ItemAttachPoint _LeftLegAttachPoint,
        _RightLegAttachPoint;

    /// <summary>The skeleton's own bones, shown in place of the attached items.</summary>
    internal required Renderer _LeftLegBone,
        _RightLegBone;

    /// <summary>The glowing outlines of missing bones.</summary>
    internal required Renderer _LeftLegBoneHighlight,
        _RightLegBoneHighlight;

    internal required Transform _headTransform;
    internal required ItemData _EgyptTicketData;

    /// <summary>
    /// BeforePlayRoutine picks the sound before it starts FlashingSounds, which reads it here.
    /// </summary>
    string _marimbaVal = "";
    Item? _EgyptTicket;
    /// <summary>
    /// UpdateState derives the state from these flags, so they must change together with the bones'
    /// visibility.
    /// </summary>
    bool _leftLegAttached,
        _rightLegAttached;
    Routine? _pointingOut;

    /// <summary>Named after the legs that are on.</summary>
    public enum State
    {
        /// <summary>
        /// The numbers are the indices passed to SetState and received back as stateIndex and
        /// animIndex, so they can't be reordered freely. Left is 1 and right is 2, which makes both
        /// 3.
        /// </summary>
        NoLegs = 0,
        LeftLeg = 1,
        RightLeg = 2,
        BothLegs = 3,
    }

    /// <summary>
    /// Sets flags, bones and outlines directly, without the pop, the sound or the fade that a newly
    /// attached leg gets.
    /// </summary>
    public override void LoadIntoState(int stateIndex)
    {
        base.LoadIntoState(stateIndex);
        ShowLegs((State)stateIndex);
    }

    public override void OverrideInitialState(int stateIndex) => LoadIntoState(stateIndex);

    /// <summary>
    /// Call it after a flag has changed. With the left leg on and the right one missing, (true,
    /// false) gives LeftLeg, so SetState gets 1.
    /// </summary>
    public void UpdateState()
    {
        var state = (_leftLegAttached, _rightLegAttached) switch
        {
            (true, true) => State.BothLegs,
            (true, false) => State.LeftLeg,
            (false, true) => State.RightLeg,
            _ => State.NoLegs,
        };
        SetState((int)state);
    }

    public void SetLeftHighlightVisibility(float visibility) =>
        _LeftLegBoneHighlight.SetInstancedProperty(ShaderProps.VISIBILITY, visibility);

    public void SetRightHighlightVisibility(float visibility) =>
        _RightLegBoneHighlight.SetInstancedProperty(ShaderProps.VISIBILITY, visibility);

    /// <summary>Flashes the outlines of the missing legs, without the attempt to walk.</summary>
    public void PointOutMissingLegs()
    {
        // A running sequence does its own flashing through BeforePlayRoutine, so a request during
        // one is dropped.
        if (!IsSequencePlaying)
            StartOnce(ref _pointingOut, PointOut(CurrentStateIndex));

        IEnumerator PointOut(int state)
        {
            yield return StartRoutine(BeforePlayRoutine(state));
            // The flashes take a second, in which a sequence may have started. If none has, the
            // outlines, dark after the last flash, are faded in again.
            if (!IsSequencePlaying)
                AnimationComplete(state);
        }
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        _EgyptTicket = ItemManager.GetItem(_EgyptTicketData);
        // On a fresh start no leg is on. After a load the bones are left alone, as ShowLegs sets
        // them from the state.
        if (!LoadedFromSave)
            (_LeftLegBone.Enabled, _RightLegBone.Enabled) = (false, false);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Hear(_LeftLegAttachPoint.OnFinalItemAttached, LeftLegAttached);
        Hear(_RightLegAttachPoint.OnFinalItemAttached, RightLegAttached);
    }

    protected override IEnumerator BeforePlayRoutine(int animIndex)
    {
        var state = (State)animIndex;
        // With both legs on there is nothing to point out, so the routine ends without a delay.
        if (state == State.BothLegs)
            yield break;

        _marimbaVal = state == State.NoLegs ? CHORD_SOUND : SINGLE_SOUND;
        // The state names the leg that is on, so LeftLeg flashes the right outline. NoLegs passes
        // both checks and flashes the two together.
        if (state is State.NoLegs or State.LeftLeg)
            FlashLegHighlight(FLASH_TIME, FLASH_COUNT, SetRightHighlightVisibility);

        if (state is State.NoLegs or State.RightLeg)
            FlashLegHighlight(FLASH_TIME, FLASH_COUNT, SetLeftHighlightVisibility);

        // The sounds last as long as the flashes, so waiting for them also holds back whatever
        // follows until the flashing is over.
        yield return StartRoutine(FlashingSounds(FLASH_TIME, FLASH_COUNT));
    }

    protected override void AnimationStart(int animIndex)
    {
        if (animIndex != (int)State.BothLegs)
            return;

        VXAudioManager.PlaySound3DAtTransform(SUCCESS_SOUND, Transform);
        VXAudioManager.PlaySound3DFollowTransform(MOVE_SOUND, _headTransform);
        // The ticket may be gone by now, in which case Live gives null and the call is skipped.
        _EgyptTicket.Live()?.InteractiveObject.SetCanBeSelected(true);
        StartRoutine(WaitToCompleteRoar());
    }

    /// <summary>
    /// Goes by the flags and not by animIndex, so a leg that was attached in the meantime doesn't
    /// get its outline back.
    /// </summary>
    protected override void AnimationComplete(int animIndex)
    {
        if (!_leftLegAttached)
            Show(SetLeftHighlightVisibility);

        if (!_rightLegAttached)
            Show(SetRightHighlightVisibility);

        void Show(Action<float> setVisibility) => Tween.Value(0, 1, SHOW_TIME, setVisibility).Ease(Ease.OutSine).Target(this);
    }

    void FlashLegHighlight(float totalDuration, int loopCount, Action<float> setVisibility) =>
        Tween.Value(1, 0, totalDuration / loopCount, setVisibility).Ease(Ease.InOutSine).Loops(loopCount, LoopKind.Yoyo).Target(this);

    IEnumerator FlashingSounds(float flashDuration, float flashCount)
    {
        // Both pitches are drawn once a run, so the notes vary between runs but alternate evenly
        // within one.
        var (low, high) = (RandomSource.Cosmetic.Range(0.9f, 0.99f), RandomSource.Cosmetic.Range(1.01f, 1.1f));
        var isLow = false;
        // With 5 flashes, high and low notes alternate at 0.2, 0.4, 0.6 and 0.8 seconds. The fifth
        // round waits without a note, which keeps the total at one second.
        for (var i = 0; i < flashCount; i++)
        {
            yield return VXYielders.WaitForSeconds(flashDuration / flashCount);
            // An odd count would end on the high note.
            if (flashCount % 2 != 0 && i == (int)flashCount - 1)
                continue;

            VXAudioManager.PlaySound3DAtTransform(_marimbaVal, Transform, pitch: isLow ? low : high);
            isLow = !isLow;
        }
    }

    /// <summary>
    /// The roar has a fixed length here. Until it is over and the sequence is marked as ended,
    /// PointOutMissingLegs does nothing.
    /// </summary>
    IEnumerator WaitToCompleteRoar()
    {
        yield return VXYielders.WaitForSeconds(ROAR_TIME);
        VXAudioManager.PlaySound3DFollowTransform(MOVE_SOUND, _headTransform);
        SetSequencePlaying(false);
    }

    /// <summary>
    /// The flag must be set before CelebrateLeg, which calls UpdateState and would otherwise report
    /// the old state.
    /// </summary>
    void LeftLegAttached(AttachableItem bone)
    {
        (_leftLegAttached, _LeftLegBone.Enabled) = (true, true);
        CelebrateLeg(bone, _LeftLegBoneHighlight, SetLeftHighlightVisibility);
    }

    void RightLegAttached(AttachableItem bone)
    {
        (_rightLegAttached, _RightLegBone.Enabled) = (true, true);
        CelebrateLeg(bone, _RightLegBoneHighlight, SetRightHighlightVisibility);
    }

    void CelebrateLeg(AttachableItem bone, Renderer highlight, Action<float> setVisibility)
    {
        UpdateState();
        ItemEffects.Spawn(DinosaurEffects.CartoonyPop, bone.Transform.Position);
        VXAudioManager.PlaySound3DAtVector3(ATTACH_SOUND, bone.Transform.Position);
        highlight.SetInstancedProperty(ShaderProps.COLOR, _attachedColor);
        // The outline's object is switched off only after the fade, as it would otherwise vanish
        // at once instead of glowing green for up to 2 seconds.
        Tween.Value(1, 0, HIDE_TIME, setVisibility).Ease(Ease.OutSine).Target(this).OnComplete(() => highlight.Object.ActiveSelf = false);
    }

    void ShowLegs(State state)
    {
        // For LeftLeg, the left bone shows and its outline is off, while the right bone is hidden
        // and its outline's object is active. How bright that outline is depends on its visibility
        // property, which isn't touched here.
        _leftLegAttached = _LeftLegBone.Enabled = state is State.LeftLeg or State.BothLegs;
        _rightLegAttached = _RightLegBone.Enabled = state is State.RightLeg or State.BothLegs;
        _LeftLegBoneHighlight.Object.ActiveSelf = !_leftLegAttached;
        _RightLegBoneHighlight.Object.ActiveSelf = !_rightLegAttached;
    }
}

/// <summary>Receives the sounds and effects of the skeleton's clips.</summary>
internal sealed class DinoMuseumDioramaAnimEvents : CharacterAnimEventsAudio
{
    internal required ParticleSystem _groundPoof,
        _boneDust;

    [SoundName]
    internal string _crashSound = "Dino_Crash",
        _rebuildSound = "Dino_Rebuild",
        _shakeSound = "Dino_Shake",
        _marimbaSound = "Dino_Crash_Marimba";

    public void OnShake()
    {
        // Without a step source of its own, the sound comes from this component's transform. The
        // voice source below has the same fallback.
        VXAudioManager.PlaySound3DAtTransform(_shakeSound, _stepSource ?? Transform);
        _boneDust.Play();
    }

    public void OnCrash()
    {
        VXAudioManager.PlaySound3DAtTransform(_crashSound, _voiceSource ?? Transform);
        // Crash and marimba start together but may come from different places, the voice source
        // and the step source.
        VXAudioManager.PlaySound3DAtTransform(_marimbaSound, _stepSource ?? Transform);
    }

    public void OnGroundPoof() => _groundPoof.Play();

    public void OnRebuild() => VXAudioManager.PlaySound3DAtTransform(_rebuildSound, _voiceSource ?? Transform);
}

/// <summary>Hides the bone item once it is on for good: the skeleton then shows its own.</summary>
internal sealed class DinoBoneAttachReaction : AttachReactionBase
{
    protected override void ReactionComplete()
    {
        base.ReactionComplete();
        // At an attach point that isn't final the item stays visible, since no bone of the
        // skeleton takes its place.
        if (_currentAttachSettings.IsFinalAttachPoint)
            Object.ActiveSelf = false;
    }
}
