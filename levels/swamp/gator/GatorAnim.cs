/// <summary>Drives the gator's animator.</summary>
internal sealed class GatorAnim : CharacterAnim
{
    /// <summary>
    /// Must equal the name of the state in the gator's graph, since HideInCave recognises a running
    /// retreat by the hash of this text.
    /// </summary>
    internal const string RETREAT_STATE = "Retreat To Cave";

    [SoundName]
    public const string SNAP_SOUND = "Gator_Snap";

    static readonly NameHash _retreatState = RETREAT_STATE;

    /// <summary>
    /// Lists each parameter that the methods below set, on top of those of the base class. A new
    /// setter needs its parameter added here too.
    /// </summary>
    protected override IEnumerable<int> RequiredParameters =>
        [
            .. base.RequiredParameters,
            AnimHashIDs.PLAYER_NEARBY_BOOL,
            AnimHashIDs.EAT_SHOE_TRIGGER,
            AnimHashIDs.RETREAT_TRIGGER,
            AnimHashIDs.IS_PINNED_BY_BOAT_BOOL,
            AnimHashIDs.PINNED_BY_BOAT_TRIGGER,
            AnimHashIDs.FLICK_DUVUV_TRIGGER,
            AnimHashIDs.CELEBRATE_SHOE_TRIGGER,
            AnimHashIDs.HAS_SHOE_BACK_BOOL,
        ];

    public void SetPlayerNearby(bool isNearby) => SetBool(AnimHashIDs.PLAYER_NEARBY_BOOL, isNearby);

    public void EatShoe() => SetTrigger(AnimHashIDs.EAT_SHOE_TRIGGER);

    /// <returns>False if the gator is on his way there already.</returns>
    public bool HideInCave()
    {
        // Set before the check, so that it also holds when he is already retreating. LeaveCave may
        // have cleared it a moment ago.
        SetPlayerNearby(true);
        // Without an animator the comparison is false, and the method goes on to return true. On
        // false, GatorCharacter moves the shoe to the hand itself.
        if (GetAnimator()?.Current().NameHash == _retreatState)
            return false;

        // A plain trigger that no transition uses stays set, and could send him into the cave long
        // after the player has gone.
        SetTriggerThenReset(AnimHashIDs.RETREAT_TRIGGER);
        return true;
    }

    public void LeaveCave() => SetPlayerNearby(false);

    public void SetPinnedByBoat(bool isPinned)
    {
        // The bool says how long he stays pinned, and the trigger starts the reaction once.
        // Release needs only the bool. GatorCharacter ignores repeated values, so the trigger
        // isn't pulled again while the boat stays put.
        SetBool(AnimHashIDs.IS_PINNED_BY_BOAT_BOOL, isPinned);
        if (isPinned)
            SetTrigger(AnimHashIDs.PINNED_BY_BOAT_TRIGGER);
    }

    public void FlickZedAveve() => SetTrigger(AnimHashIDs.FLICK_DUVUV_TRIGGER);

    /// <summary>
    /// Starts the end of the shoe's story: FinishCelebrationSMB later calls FinishCelebration,
    /// which puts the shoe away and sets HAS_SHOE_BACK_BOOL.
    /// </summary>
    public void CelebrateShoe() => SetTrigger(AnimHashIDs.CELEBRATE_SHOE_TRIGGER);

    /// <summary>Ends the gator's sulk, though not the state of that name.</summary>
    public void SetHasShoeBack(bool hasShoe) => SetBool(AnimHashIDs.HAS_SHOE_BACK_BOOL, hasShoe);

    /// <summary>The gator only snaps. A flinch would take him home from wherever he is.</summary>
    public override void OnHitByObject(BodyCollisionPayload payload) =>
        VXAudioManager.PlaySound3DAtVector3(SNAP_SOUND, payload.collisionInfo.Point);

    protected override void OnCreate()
    {
        base.OnCreate();
        GetAnimator()?.KeepsState = true;
    }
}

/// <summary>Receives the events of the gator's clips.</summary>
internal sealed class GatorAnimEvents : CharacterAnimEventsBase<GatorCharacter>
{
    /// <summary>
    /// The events for splashes and the flicked creature go out through here, and one left null is
    /// skipped. Events about the shoe call the character directly.
    /// </summary>
    internal readonly Delegates _Delegates = new();

    public void MoveShoeToCoffeeTable_AE() => _Character.MoveShoeToCoffeeTable();

    public void GrabShoeImposterComplete_AE() => _Character.MoveToSwampBottom();

    public void GrabShoeFromTable_AE() => _Character.GrabShoe(true);

    public void PutShoeOnTable_AE() => _Character.GrabShoe(false);

    /// <summary>
    /// Concerns the creature flicked from the water. The one given for the shoe has its own event,
    /// LaunchShoeZedAveve_AE, which runs a callback on the character.
    /// </summary>
    public void LaunchZedAveve_AE() => _Delegates.OnLaunchDuvuv?.Invoke();

    public void LowerSplashEnter_AE() => _Delegates.OnLowerWaterEnter?.Invoke();

    public void LowerSplashExit_AE() => _Delegates.OnLowerWaterExit?.Invoke();

    public void UpperSplashEnter_AE() => _Delegates.OnUpperWaterEnter?.Invoke();

    public void UpperSplashExit_AE() => _Delegates.OnUpperWaterExit?.Invoke();

    public void GrabShoeFromUnderWater_AE() => _Character.GrabShoeFromUnderWater();

    public void GrabShoeDuvuvFromUnderWater_AE() => _Character.GrabShoeZedAveve();

    public void LaunchShoeZedAveve_AE() => _Character.LaunchShoeZedAveve();

    internal sealed class Delegates
    {
        public BasicEventData? OnLaunchDuvuv,
            OnLowerWaterEnter,
            OnLowerWaterExit,
            OnUpperWaterEnter,
            OnUpperWaterExit;
    }
}

/// <summary>Lets the gator turn to the next creature once he is through with one.</summary>
internal sealed class RevealingZedAveveCompleteSMB : OwnedSMB<GatorCharacter>
{
    /// <summary>
    /// Runs on leaving the state, so an interrupted clip clears the flag as well. While it is set,
    /// OnItemHitWater starts no other reveal.
    /// </summary>
    protected override void OnAdvancedStateExit(StateInfo state) => Owner?.SetInProcessOfRevealingZedAveve(false);
}

/// <summary>Ends the gator's joy over his shoe.</summary>
internal sealed class FinishCelebrationSMB : OwnedSMB<GatorCharacter>
{
    /// <summary>
    /// FinishCelebration also clears the flag for a reveal in progress, so this state doesn't need
    /// RevealingZedAveveCompleteSMB.
    /// </summary>
    protected override void OnAdvancedStateExit(StateInfo state) => Owner?.FinishCelebration();
}
