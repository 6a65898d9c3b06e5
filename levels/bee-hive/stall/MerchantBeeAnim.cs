/// <summary>
/// Drives the merchant's animator and carries what its clips report back to MerchantBeeCharacter.
/// Calls on the anim class set parameters and triggers, which choose the clips. Events in those
/// clips then reach the character through MerchantBeeAnimEvents, so that each effect happens at the
/// right moment of the movement. Two state behaviours report the held-out item and the end of a
/// reaction in the same way. ReactToItem fades out the right arm's layer, and EndReaction has to
/// follow to bring it back.
/// </summary>
internal sealed class MerchantBeeAnim : BeeAnim
{
    const int SUNFLOWER = 1;
    const float ARM_FADE_TIME = 0.15f; // seconds

    [SoundName]
    const string REACH_SOUND = "Bee_Reach";

    /// <summary>
    /// Null until OnStart, and Say is silent until then.
    /// </summary>
    CharacterAnimEventsAudio? _audioEvents;

    protected override IEnumerable<int> RequiredParameters =>
        [
            .. base.RequiredParameters,
            AnimHashIDs.RECEIVED_ITEM_INDEX_INT,
            AnimHashIDs.FROG_STATE_INDEX_INT,
            AnimHashIDs.IS_HOLDING_OUT_HAND_BOOL,
            AnimHashIDs.IS_HOLDING_OBJECT_BOOL,
            AnimHashIDs.IS_VOMITING_BOOL,
            AnimHashIDs.IS_PLAYER_AT_MERCHANT_TABLE_BOOL,
            AnimHashIDs.REACT_TO_ITEM_TRIGGER,
            AnimHashIDs.HOLD_OUT_HAND_TRIGGER,
            AnimHashIDs.PLAYER_APPROACH_MERCHANT_TABLE_TRIGGER,
            AnimHashIDs.GIVE_PLAYER_GENERIC_ITEM_TRIGGER,
        ];

    /// <param name="index">The currency's index. A sunflower comes up again as honey; for the others something is handed over.</param>
    public void ReactToItem(int index)
    {
        // The index and the bool are set before the trigger, so that the transition it sets off
        // already sees them. Index 1 turns on vomiting; an index of 0 or 2 holds out the hand
        // instead.
        SetHeldCurrencyItemIndex(index);
        SetBool(index == SUNFLOWER ? AnimHashIDs.IS_VOMITING_BOOL : AnimHashIDs.IS_HOLDING_OUT_HAND_BOOL, true);
        SetTrigger(AnimHashIDs.REACT_TO_ITEM_TRIGGER);
        // The merchant's clips need both mittens.
        BlendLayerWeight(AnimHashIDs.Layers.ARM_RIGHT, 0, ARM_FADE_TIME);
    }

    public void EndReaction() => BlendLayerWeight(AnimHashIDs.Layers.ARM_RIGHT, 1, ARM_FADE_TIME);

    public void SetHeldCurrencyItemIndex(int index) => SetInteger(AnimHashIDs.RECEIVED_ITEM_INDEX_INT, index);

    public void HoldOutHand()
    {
        // Stays on after the trigger is used up, until SetIsHoldingOutHand(false) lowers the hand.
        SetIsHoldingOutHand(true);
        Say(REACH_SOUND);
        SetTrigger(AnimHashIDs.HOLD_OUT_HAND_TRIGGER);
    }

    public void SetIsHoldingOutHand(bool on) => SetBool(AnimHashIDs.IS_HOLDING_OUT_HAND_BOOL, on);

    public void SetIsHoldingObject(bool on) => SetBool(AnimHashIDs.IS_HOLDING_OBJECT_BOOL, on);

    public void SetPlayerAtMerchantTable(bool isThere)
    {
        SetBool(AnimHashIDs.IS_PLAYER_AT_MERCHANT_TABLE_BOOL, isThere);
        // Only arriving has a trigger; leaving just clears the bool. The reset keeps an unused
        // trigger from setting off the approach later.
        if (isThere)
            SetTriggerThenReset(AnimHashIDs.PLAYER_APPROACH_MERCHANT_TABLE_TRIGGER);
    }

    public void SetFrogStateIndex(int index) => SetInteger(AnimHashIDs.FROG_STATE_INDEX_INT, index);

    public void GivePlayerGenericItem() => SetTrigger(AnimHashIDs.GIVE_PLAYER_GENERIC_ITEM_TRIGGER);

    public void Say([SoundName] string sound) => _audioEvents?.PlayVO(sound);

    protected override void OnStart() => _audioEvents = GetAnimator()?.Object.Get<CharacterAnimEventsAudio>();
}

/// <summary>Receives the events of the merchant's clips.</summary>
internal sealed class MerchantBeeAnimEvents : CharacterAnimEventsBase<MerchantBeeCharacter>
{
    public void EatSunflower_AE() => _Character.EatSunflower();

    public void Vomit_AE() => _Character.Vomit();

    public void PutSeedInPocket_AE() => _Character.PutSeedInPocket();

    public void PullOutStinger_AE() => _Character.PullOutStinger();

    public void GrabZedAveve_AE() => _Character.GrabZedAveve();

    public void EatBreadChip_AE() => _Character.EatBreadChip();
}

/// <summary>The mitten is held out with something in it.</summary>
internal sealed class MerchantBeeHandPlayerItemSMB : OwnedSMB<MerchantBeeCharacter>
{
    protected override void OnAdvancedStateEnter(StateInfo state) => Owner?.HandItemToPlayer();
}

/// <summary>On the state group of the merchant's reactions. Leaving it means that the player has got what was paid for.</summary>
internal sealed class MerchantBeeItemReactionCompleteSMB : OwnedSMB<MerchantBeeCharacter>
{
    /// <summary>
    /// Listens to the group rather than a single state, so passing from one reaction clip to the
    /// next inside it doesn't count as the end.
    /// </summary>
    protected override void OnGroupExit(NameHash group) => Owner?.ReactToCurrencyItemComplete();
}
