/// <summary>Drives the frog's animator, and passes on how far its curves let the tongue reach.</summary>
internal sealed class FrogAnim : CharacterAnim
{
    FrogCharacter _Frog = null!;
    Routine? _tongueIKWeightUpdate;
    /// <summary>
    /// Set on the first lick and not cleared again; from then on SetPlayerReachingForRadio returns
    /// early.
    /// </summary>
    bool _startedLickingHands;

    /// <summary>
    /// Each parameter that the methods below set or read is listed here. Add a new one to this list
    /// as well.
    /// </summary>
    protected override IEnumerable<int> RequiredParameters =>
        [
            .. base.RequiredParameters,
            AnimHashIDs.IS_AWAKE_BOOL,
            AnimHashIDs.WAKE_UP_TRIGGER,
            AnimHashIDs.IS_LICKING_PLAYER_HANDS_BOOL,
            AnimHashIDs.LICK_PLAYER_HANDS_TRIGGER,
            AnimHashIDs.IS_PLAYER_REACHING_FOR_RADIO_BOOL,
            AnimHashIDs.PLAYER_REACH_FOR_RADIO_TRIGGER,
            AnimHashIDs.JUMP_INTO_WATER_TRIGGER,
            AnimHashIDs.EAT_ZED_AVEVE_TRIGGER,
            AnimHashIDs.EAT_CARROT_TRIGGER,
            AnimHashIDs.IS_CARROT_ROTTEN_BOOL,
            AnimHashIDs.IS_BEING_PET_BOOL,
            AnimHashIDs.PET_START_TRIGGER,
            AnimHashIDs.TONGUE_IK_WEIGHT_FLOAT,
        ];

    /// <summary>
    /// The bool holds the state and the trigger marks the moment of waking. Falling asleep sets
    /// only the bool.
    /// </summary>
    public void SetAwake(bool isAwake)
    {
        SetBool(AnimHashIDs.IS_AWAKE_BOOL, isAwake);
        if (isAwake)
            SetTrigger(AnimHashIDs.WAKE_UP_TRIGGER);
    }

    public void SetLickingPlayerHands(bool isLicking)
    {
        SetBool(AnimHashIDs.IS_LICKING_PLAYER_HANDS_BOOL, isLicking);
        if (!isLicking)
            return;

        _startedLickingHands = true;
        SetTrigger(AnimHashIDs.LICK_PLAYER_HANDS_TRIGGER);
    }

    /// <summary>
    /// Stops the running routine before starting another, so that no two of them write the weight.
    /// On switching off, the weight is set to 0, as the tongue would otherwise keep the last value
    /// it was given.
    /// </summary>
    public void SetTongueIKWeightUpdating(bool isUpdating)
    {
        StopRoutine(_tongueIKWeightUpdate);
        _tongueIKWeightUpdate = isUpdating ? StartRoutine(UpdateTongueIKWeight()) : null;
        if (!isUpdating)
            _Frog.Tongue.SetIKWeight(0);
    }

    /// <summary>Ignored for good once the frog has begun to lick: then the radio is no longer in his hand.</summary>
    public void SetPlayerReachingForRadio(bool isReaching)
    {
        // Letting go is ignored too, so the bool keeps the value it had when the licking began.
        if (_startedLickingHands)
            return;

        SetBool(AnimHashIDs.IS_PLAYER_REACHING_FOR_RADIO_BOOL, isReaching);
        // A trigger that no transition uses up stays set and could fire much later. Reaching, like
        // petting, may be over before the animator reacts, so its trigger is reset.
        if (isReaching)
            SetTriggerThenReset(AnimHashIDs.PLAYER_REACH_FOR_RADIO_TRIGGER);
    }

    public void JumpIntoWater() => SetTrigger(AnimHashIDs.JUMP_INTO_WATER_TRIGGER);

    public void EatZedAveve() => SetTrigger(AnimHashIDs.EAT_ZED_AVEVE_TRIGGER);

    public void EatCarrot() => SetTrigger(AnimHashIDs.EAT_CARROT_TRIGGER);

    public void SetIsCarrotRotten(bool isRotten) => SetBool(AnimHashIDs.IS_CARROT_ROTTEN_BOOL, isRotten);

    public void SetBeingPet(bool isBeingPet)
    {
        SetBool(AnimHashIDs.IS_BEING_PET_BOOL, isBeingPet);
        if (isBeingPet)
            SetTriggerThenReset(AnimHashIDs.PET_START_TRIGGER);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        // Fails at creation rather than at the first use of the tongue, since the methods here use
        // _Frog without a null check.
        _Frog = Object.Get<FrogCharacter>() ?? throw new InvalidOperationException($"{Object.Name} has a frog's animator but is no frog");
        // Without an animator there are no state behaviours to link and no parameter to set.
        if (GetAnimator() is not { } animator)
            return;

        // Gives the behaviours in the animator their owner. Until then their Owner is null and
        // entering or leaving a group has no effect.
        FrogTongueIKLinkedSMB.Initialise(animator, this);
        FrogTryToCatchFliesLinkedSMB.Initialise(animator, _Frog);
        // The cast is awake by default.
        SetBool(AnimHashIDs.IS_AWAKE_BOOL, false);
    }

    /// <summary>
    /// Copies the animated float to the tongue once a frame: a curve at 0.4 gives a weight of 0.4.
    /// The loop has no end of its own; SetTongueIKWeightUpdating stops it. It needs an animator to
    /// read from.
    /// </summary>
    IEnumerator UpdateTongueIKWeight()
    {
        while (true)
        {
            _Frog.Tongue.SetIKWeight(GetAnimator()!.GetFloat(AnimHashIDs.TONGUE_IK_WEIGHT_FLOAT));
            yield return null;
        }
    }
}

/// <summary>While its group of states plays, the tongue follows the curve of their clips.</summary>
internal sealed class FrogTongueIKLinkedSMB : OwnedSMB<FrogAnim>
{
    /// <summary>
    /// Enter and exit work as a pair: the first starts the per-frame copying, the second ends it
    /// and puts the weight back to 0.
    /// </summary>
    protected override void OnGroupEnter(NameHash group) => Owner?.SetTongueIKWeightUpdating(true);

    protected override void OnGroupExit(NameHash group) => Owner?.SetTongueIKWeightUpdating(false);
}

/// <summary>While its group of states plays, the frog snaps at the flies round the lamp.</summary>
internal sealed class FrogTryToCatchFliesLinkedSMB : OwnedSMB<FrogCharacter>
{
    /// <summary>
    /// Hands the whole span of the group to the character as one on and one off call, so the
    /// catching lasts as long as the animator stays in the group.
    /// </summary>
    protected override void OnGroupEnter(NameHash group) => Owner?.TryToCatchFlies(true);

    protected override void OnGroupExit(NameHash group) => Owner?.TryToCatchFlies(false);
}

/// <summary>What the frog's clips call.</summary>
internal sealed class FrogAnimEvents : CharacterAnimEventsBase<FrogCharacter>
{
    internal readonly Delegates _Delegates = new();

    /// <summary>
    /// The methods from here on hold no state or checks of their own. The clip decides when a step
    /// happens, and the character or his tongue decides what it does.
    /// </summary>
    public void LickPlayerHand_AE() => _Character.Tongue.LickPlayerHand();

    public void EatFliesOnTongue_AE() => _Character.Tongue.EatFliesOnTongue();

    public void TryToJumpIntoWater_AE() => _Character.TryToJumpIntoWater();

    public void LeapOffChair_AE() => _Character.LeapOffChair();

    /// <summary>
    /// Goes to a delegate instead of the character, so whoever wants to react to the splash assigns
    /// OnSplash. With none assigned, nothing happens.
    /// </summary>
    public void Splashdown_AE() => _Delegates.OnSplash?.Invoke();

    /// <summary>
    /// The state changes at this point of the clip and not when the jump is triggered, so code that
    /// reads the state sees InWater only from here on.
    /// </summary>
    public void UnderWater_AE() => _Character.SetState(FrogCharacter.State.InWater);

    public void EatZedAveve_AE() => _Character.ToggleDuvuvVisibility(false);

    public void GrabCarrotWithTongue_AE() => _Character.GrabCarrotWithTongue();

    public void EatCarrot_AE() => _Character.EatCarrot();

    public void ReleaseZedAveve_AE() => _Character.ReleaseZedAveve();

    /// <summary>
    /// Starting and stopping are separate events on the same method, so a clip that fires this one
    /// also needs the one below.
    /// </summary>
    public void PlayVomitParticles_AE() => _Character.PlayVomitParticles(true);

    public void StopVomitParticles_AE() => _Character.PlayVomitParticles(false);

    internal sealed class Delegates
    {
        public BasicEventData? OnSplash;
    }
}
