/// <summary>Drives the mummy's animator.</summary>
internal sealed class MummyAnim : CharacterAnim
{
    /// <summary>
    /// After the base's own parameters comes each one that the methods below set or read, so a
    /// method that uses another needs its ID here too.
    /// </summary>
    protected override IEnumerable<int> RequiredParameters =>
        [
            .. base.RequiredParameters,
            AnimHashIDs.WAKE_UP_TRIGGER,
            AnimHashIDs.WALKING_BOOL,
            AnimHashIDs.START_DANCE_TRIGGER,
            AnimHashIDs.GO_TO_SLEEP_TRIGGER,
            AnimHashIDs.PLAYER_MATCHED_DANCE_MOVE_TRIGGER,
            AnimHashIDs.DANCE_MOVE_INDEX_INT,
            AnimHashIDs.MIRROR_DANCE_MOVE_BOOL,
            AnimHashIDs.TRANSITIONING_BOOL,
            AnimHashIDs.GIVE_MAC_GUFFIN_TRIGGER,
        ];

    public void WakeUp()
    {
        // Walking is already true when the wake-up trigger fires. MummyCharacter sets it back to
        // false once his slider has stopped on the dance floor.
        SetWalking(true);
        SetTrigger(AnimHashIDs.WAKE_UP_TRIGGER);
    }

    public void SetWalking(bool isWalking) => SetBool(AnimHashIDs.WALKING_BOOL, isWalking);

    /// <summary>
    /// Two triggers, not a bool: false sends him to sleep even if no dance was on, as ReturnToBed
    /// does whenever the music stops.
    /// </summary>
    public void SetDancingActive(bool isActive) => SetTrigger(isActive ? AnimHashIDs.START_DANCE_TRIGGER : AnimHashIDs.GO_TO_SLEEP_TRIGGER);

    public void PlayerMatchedDanceMove() => SetTriggerThenReset(AnimHashIDs.PLAYER_MATCHED_DANCE_MOVE_TRIGGER);

    public void SetDanceMoveIndex(int index) => SetInteger(AnimHashIDs.DANCE_MOVE_INDEX_INT, index);

    public void SetDanceMoveMirrored(bool isMirrored) => SetBool(AnimHashIDs.MIRROR_DANCE_MOVE_BOOL, isMirrored);

    /// <summary>
    /// Read back from the animator, where DanceTransitionAnimBehaviour sets it on entering a state
    /// and clears it on leaving.
    /// </summary>
    public bool IsTransitioningDanceMoves() => GetBool(AnimHashIDs.TRANSITIONING_BOOL);

    public void SetGiveMacGuffinTrigger() => SetTrigger(AnimHashIDs.GIVE_MAC_GUFFIN_TRIGGER);
}

/// <summary>What the mummy's clips call.</summary>
internal sealed class MummyAnimEvents : CharacterAnimEventsBase<MummyCharacter>
{
    /// <summary>
    /// The slider starts only at this event, not at WakeUp, so he doesn't glide away while still
    /// getting up.
    /// </summary>
    public void WokenUp() => _Character.WalkDownCatwalk();

    public void GrabKeyFromHat_AE()
    {
        if (_Character.GetBodyAttachPoint(CharacterBase.BodyPart.HandRight) is { } hand)
            _Character.MacGuffinKey?.ForceAttach(hand, forceDetachFirst: true);
    }

    /// <summary>
    /// Acts on whatever the right hand holds, so GrabKeyFromHat_AE must have run earlier for the
    /// key to be among it.
    /// </summary>
    public void GivePlayerMacGuffinKey_AE() =>
        _Character.GetBodyAttachPoint(CharacterBase.BodyPart.HandRight)?.SetAttachedObjectsSelectable(true);
}

/// <summary>Marks the states that carry the mummy from one move to the next, in which the player need not follow.</summary>
internal sealed class DanceTransitionAnimBehaviour : AdvancedSMB
{
    public override IEnumerable<string> FindProblems() => CheckParameter("transitioning", ParameterKind.Bool);

    protected override void OnAdvancedStateEnter(StateInfo state) => Animator.SetBool(AnimHashIDs.TRANSITIONING_BOOL, true);

    protected override void OnAdvancedStateExit(StateInfo state) => Animator.SetBool(AnimHashIDs.TRANSITIONING_BOOL, false);
}
