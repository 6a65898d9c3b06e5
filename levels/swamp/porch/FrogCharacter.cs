/// <summary>
/// The frog in the rocking chair. A bulb in the lamp wakes him, and brings flies that are too quick for him. Those that stick to the
/// player's honeyed hands he licks off, and then he leaps into the pond. In overtime he swallows a creature, and a rotten carrot brings it
/// up again.
/// </summary>
internal sealed class FrogCharacter : CharacterBase
{
    const int HANDS_COUNT = 2;

    [SoundName]
    const string LICKING_SOUND = "Frog_Eat_Loop";
    const float MIN_LICKING_VOLUME = 0.5f;
    const float LICKING_FADE_TIME = 0.1f; // seconds
    const float WET_TONGUE_WEIGHT = 0.85f; // above this the tongue lies on the hand
    const float CARROT_WAIT = 0.5f; // seconds in which the frog looks after a carrot that is no longer held

    /// <summary>The lamp's bulb socket.</summary>
    internal required AttachPointReference _LampAttachPointRef;

    internal ItemData _LightbulbData = DozewellItems.Bulb;

    internal required ConditionChecker _PlayerHandsCondition,
        _PlayerOnFrogTPCondition,
        _PlayerGazeCondition,
        _PlayerReachForRadioCondition;
    internal required ConditionChecker _PlayerLookingAtZedAveveCondition,
        _PlayerPetCondition;
    internal required ItemTriggerCondition _PlayerOfferCarrotCondition;

    [RequiredField]
    internal FrogTongueController _Tongue = null!;

    /// <summary>Wets what the tongue licks.</summary>
    [RequiredField]
    internal WetAction _WetAction = null!;

    /// <summary>Where the tongue aims when it snaps at the flies round the lamp.</summary>
    internal required Transform _LanternTongueTarget;

    [RequiredField]
    internal Transform _ZedAveveAttachLocation = null!;
    internal ZedAveveRevealer? _DuvuvRevealer;

    [RequiredField]
    internal EatAction _EatAction = null!;

    [RequiredField]
    internal ParticleSystemController _VomitParticles = null!;
    internal readonly Delegates _Delegates = new();

    readonly HavrelHand?[] _Hands = new HavrelHand?[HANDS_COUNT];
    ActionPayload _wetActionPayload;
    Item? _offeredCarrot;
    Voice? _lickingLoop;
    bool _isLickingPlayerHands,
        _isAwake,
        _handsInitialized,
        _subscribedToHandEvents,
        _hasEatenFlies,
        _isPlayerNearby,
        _playerHandsHaveFlies;

    public enum State
    {
        Asleep = 0,
        Awake = 1,
        InWater = 2,
        HoldingDuvuv = 3,
        DuvuvEaten = 4,
        DuvuvReleased = 5,
    }

    /// <summary>The hand being licked.</summary>
    public HavrelHand? ClosestPlayerHand { get; private set; }

    public State CurrentState => (State)CurrentStateIndex;

    /// <summary>The frog is awake, and there are flies on a hand of the player's.</summary>
    public bool WantsToLick => _playerHandsHaveFlies && _isAwake && !_hasEatenFlies;

    public FrogAnim Anim { get; private set; } = null!;

    public FrogTongueController Tongue => _Tongue;

    public Transform ZedAveveAttachLocation => _ZedAveveAttachLocation;

    Transform Head => BodyRefs.GetBodyPart(BodyReferences.Part.Head)!;

    public void SetState(State state) => SetState((int)state);

    public override void SetState(int stateIndex)
    {
        base.SetState(stateIndex);
        LookAt?.SetCanLookAtPlayer(CurrentState is not (State.Asleep or State.InWater));
        if (CurrentState == State.InWater)
            Object.ActiveSelf = false;
    }

    public override void LoadIntoState(int stateIndex)
    {
        base.LoadIntoState(stateIndex);
        ShowRestoredState();
    }

    public override void OverrideInitialState(int stateIndex)
    {
        base.OverrideInitialState(stateIndex);
        ShowRestoredState();
    }

    // ---- awake or asleep

    public void SetAwake(bool isAwake)
    {
        if (isAwake == _isAwake)
            return;

        _isAwake = isAwake;
        Anim.SetAwake(isAwake);
        SetState(isAwake ? State.Awake : State.Asleep);
        if (!isAwake)
            VXTeleportManager.RemoveLock(this);
    }

    /// <summary>Wakes the frog, or lets him sleep, as the lamp says. A saved game may have caught him in between.</summary>
    public void FollowLamp()
    {
        var isLit = _LampAttachPointRef.Component?.AttachedItem?.Item.Data == _LightbulbData;
        if (CurrentState != (isLit ? State.Asleep : State.Awake))
            return;

        _isAwake = !isLit;
        SetAwake(isLit);
    }

    public void OnBulbAttached(AttachableItem item)
    {
        if (item.Item.Data != _LightbulbData)
            return;

        SetAwake(true);
        TryToStartLickingPlayerHands();
    }

    public void OnBulbDetached(AttachableItem item) => SetAwake(false);

    // ---- flies

    public void OnHandFollowedUpdated(bool isFollowed)
    {
        _playerHandsHaveFlies = Array.Exists(_Hands, static hand => hand?.FollowTarget is { IsFollowed: true });
        TryToStartLickingPlayerHands();
    }

    /// <summary>The hand with flies; of two, the nearer one, and the left one if both are equally near.</summary>
    public HavrelHand? GetClosestHandWithFliesToPoint(Vector3 point)
    {
        HavrelHand? closest = null;
        foreach (var hand in _Hands)
        {
            if (hand?.FollowTarget is not { IsFollowed: true })
                continue;

            if (
                closest is null
                || Vector3.DistanceSquared(hand.Transform.Position, point) < Vector3.DistanceSquared(closest.Transform.Position, point)
            )
                closest = hand;
        }

        return closest;
    }

    public void TryToStartLickingPlayerHands()
    {
        if (
            !_isLickingPlayerHands
            && !_hasEatenFlies
            && _playerHandsHaveFlies
            && _PlayerHandsCondition.AllConditionsMet
            && _isAwake
            && _isPlayerNearby
        )
            StartRoutine(LickPlayerHands().WithoutTeleporting());
    }

    public void TryToCatchFlies(bool isTrying)
    {
        if (isTrying)
        {
            _Tongue.SetTarget(_LanternTongueTarget);
            LookAt?.OverrideTarget(_LanternTongueTarget);
            LookAt?.SetLookingAtPlayer(true, playerInPosition: true);
        }
        else
        {
            RestTongueAndLook();
        }
    }

    /// <summary>The frog leaps as soon as the player is there to see it.</summary>
    public void TryToJumpIntoWater()
    {
        if (_hasEatenFlies)
            StartRoutine(JumpIntoWater());
    }

    public void LeapOffChair() => _Delegates.OnLeapOffChair?.Invoke();

    // ---- the radio, and petting

    public void OnPlayerReachForRadioConditionUpdated(bool isReaching)
    {
        if (CurrentState == State.HoldingDuvuv)
        {
            TryEatZedAveve();
            return;
        }

        isReaching &= !_isLickingPlayerHands;
        if (isReaching)
        {
            LookAt?.SetLookingAtPlayer(false);
            LookAt?.ResetTarget();
            _Delegates.OnRadioGuarded?.Invoke();
        }

        Anim.SetPlayerReachingForRadio(isReaching);
    }

    public void OnPlayerPetUpdated(bool isPetting)
    {
        var enjoysIt = isPetting && CurrentState == State.Asleep;
        if (enjoysIt)
            _Delegates.OnPlayerPet?.Invoke();

        Anim.SetBeingPet(enjoysIt);
    }

    public void OnPlayerInFrontOfFrogUpdated(bool isInFront)
    {
        SetPlayerNearby(isInFront);
        if (!isInFront)
            return;

        if (CurrentState is State.Asleep or State.Awake)
            TryToStartLickingPlayerHands();
        else if (CurrentState == State.HoldingDuvuv)
            TryEatZedAveve();
    }

    public void SetPlayerNearby(bool isNearby)
    {
        if (isNearby == _isPlayerNearby)
            return;

        _isPlayerNearby = isNearby;
        LookAt?.SetPlayerInPositionForLookAt(isNearby);
    }

    // ---- the creature and the carrot

    public void TryEatZedAveve()
    {
        if (CurrentState != State.HoldingDuvuv || !_isPlayerNearby || !_PlayerLookingAtZedAveveCondition.AllConditionsMet)
            return;

        Anim.EatZedAveve();
        SetState(State.DuvuvEaten);
    }

    public void ToggleDuvuvVisibility(bool isVisible) => _DuvuvRevealer?.ZedAveve?.ToggleVisibility(isVisible);

    public void ReleaseZedAveve() => _DuvuvRevealer?.RevealZedAveve();

    public void PlayVomitParticles(bool isPlaying)
    {
        if (isPlaying)
            _VomitParticles.Play();
        else
            _VomitParticles.Stop();
    }

    public void OnPlayerOfferCarrot(Item carrot)
    {
        // The frog is still chewing on the last one.
        if (_offeredCarrot is not null)
            return;

        _offeredCarrot = carrot;
        Anim.EatCarrot();
        StartRoutine(FollowCarrot(carrot.Transform).WithoutTeleporting());
    }

    public void GrabCarrotWithTongue()
    {
        // While the frog was still chewing on another one, the player may have eaten this one or put it away.
        if (_offeredCarrot.Live() is not { Object.ActiveInHierarchy: true } carrot)
        {
            _offeredCarrot = null;
            return;
        }

        carrot.InteractiveObject.GetInteractor()?.ForceDeselect();
        carrot.AttachableItem?.ForceDetach(useAttachTimeout: true);
        StartRoutine(Digest().WithoutSaving());
        carrot.InteractiveObject.LockSelection(this);
        carrot.InteractiveObject.SetKinematic(true, applyChachedVelocities: false);
        _Tongue.AttachObjectToTongue(carrot.Transform, useClosestPointForAttach: true);
    }

    public void EatCarrot()
    {
        if (_offeredCarrot.Live() is not { } carrot)
            return;

        // Eating switches it off where it is, and the next one grows in the planter.
        carrot.Transform.SetParent(null);
        carrot.InteractiveObject.UnlockSelection(this);
        _offeredCarrot = null;
        _EatAction.TriggerAction(carrot.Object, null);
    }

    public void OnObjectEaten(EdibleProperty edible)
    {
        switch (edible.EdibleType)
        {
            case EdibleProperty.Type.Rotten:
                Anim.SetIsCarrotRotten(true);
                SetState(State.DuvuvReleased);
                break;
            case EdibleProperty.Type.None:
                Anim.SetIsCarrotRotten(false);
                break;
        }
    }

    // ---- life

    protected override void InitAnimReferences() => Anim = (FrogAnim)_Anim;

    protected override void OnCreate()
    {
        base.OnCreate();
        _LampAttachPointRef.CacheComponentReference();
        _wetActionPayload = new ActionPayload(_WetAction);
    }

    protected override void OnEnable()
    {
        Hear(_LampAttachPointRef.Component?.OnItemAttached, OnBulbAttached);
        Hear(_LampAttachPointRef.Component?.OnItemDetached, OnBulbDetached);
        Hear(_PlayerHandsCondition.OnConditionsUpdated, OnPlayerHandsConditionUpdated);
        Hear(_PlayerOnFrogTPCondition.OnConditionsUpdated, OnPlayerInFrontOfFrogUpdated);
        Hear(_PlayerReachForRadioCondition.OnConditionsUpdated, OnPlayerReachForRadioConditionUpdated);
        Hear(_PlayerLookingAtZedAveveCondition.OnConditionsUpdated, OnPlayerLookAtZedAveveUpdated);
        Hear(_PlayerPetCondition.OnConditionsUpdated, OnPlayerPetUpdated);
        Hear(_PlayerOfferCarrotCondition.OnItemIntersect, OnPlayerOfferCarrot);
        Hear(_EatAction.OnObjectEaten, OnObjectEaten);
        SubscribeToHandEvents(true);
    }

    protected override void OnStart()
    {
        base.OnStart();
        InitHands();
    }

    protected override void OnDisable()
    {
        SubscribeToHandEvents(false);
        VXTeleportManager.RemoveLock(this);
    }

    void ShowRestoredState()
    {
        if (CurrentState is State.DuvuvEaten or State.DuvuvReleased)
            ToggleDuvuvVisibility(CurrentState == State.DuvuvReleased);
        else if (CurrentState == State.InWater)
            Object.ActiveSelf = false;
    }

    void InitHands()
    {
        _Hands[0] = HandWatcher.FindHand(VXInput.Controller.LHandController) as HavrelHand;
        _Hands[1] = HandWatcher.FindHand(VXInput.Controller.RHandController) as HavrelHand;
        _handsInitialized = true;
        SubscribeToHandEvents(true);
    }

    void SubscribeToHandEvents(bool subscribe)
    {
        if (!_handsInitialized || subscribe == _subscribedToHandEvents)
            return;

        _subscribedToHandEvents = subscribe;
        foreach (var hand in _Hands)
        {
            if (subscribe)
                hand?.FollowTarget?.OnFollowedUpdated.AddCallback(OnHandFollowedUpdated);
            else
                hand?.FollowTarget?.OnFollowedUpdated.RemoveCallback(OnHandFollowedUpdated);
        }
    }

    void OnPlayerHandsConditionUpdated(bool isMet)
    {
        if (isMet)
            TryToStartLickingPlayerHands();
    }

    void OnPlayerLookAtZedAveveUpdated(bool isLooking) => TryEatZedAveve();

    void SetIsLickingPlayerHands(bool isLicking)
    {
        if (isLicking == _isLickingPlayerHands)
            return;

        _isLickingPlayerHands = isLicking;
        Anim.SetLickingPlayerHands(isLicking);
    }

    IEnumerator LickPlayerHands()
    {
        _lickingLoop = VXAudioManager.PlaySound3DFollowTransform(LICKING_SOUND, _Tongue.Transform, MIN_LICKING_VOLUME);
        SetIsLickingPlayerHands(true);
        LookAt?.SetLookingAtPlayer(true, targetLookWeight: 1);
        while (_playerHandsHaveFlies && _isPlayerNearby)
        {
            if (GetClosestHandWithFliesToPoint(Head.Position) is { } hand)
                FollowHand(hand);

            yield return null;
        }

        RestTongueAndLook();
        ClosestPlayerHand = null;
        _lickingLoop?.FadeOut(LICKING_FADE_TIME);
        _lickingLoop = null;
        // Before the listeners hear of it: one of them may switch the frog off.
        SetHasEatenFlies();
        _Delegates.OnLickingPlayerHandsComplete?.Invoke();
        SetIsLickingPlayerHands(false);
    }

    void FollowHand(HavrelHand hand)
    {
        ClosestPlayerHand = hand;
        var art = hand.HandArtContainer ?? hand.Transform;
        _Tongue.SetTarget(art);
        LookAt?.OverrideTarget(art);
        _lickingLoop?.Volume = Math.Clamp(_Tongue.IKWeight, MIN_LICKING_VOLUME, 1);
        // The glove's wetness is the hand's.
        if (_Tongue.IKWeight > WET_TONGUE_WEIGHT)
            _WetAction.TriggerAction(_wetActionPayload, hand.Object, null);
    }

    void SetHasEatenFlies()
    {
        if (_hasEatenFlies)
            return;

        _hasEatenFlies = true;
        // Until the leap, which nobody should miss.
        VXTeleportManager.AddLock(this);
    }

    IEnumerator JumpIntoWater()
    {
        while (!_isPlayerNearby && !_PlayerGazeCondition.AllConditionsMet)
            yield return null;

        Anim.JumpIntoWater();
        VXTeleportManager.RemoveLock(this);
    }

    IEnumerator FollowCarrot(Transform carrot)
    {
        _Tongue.SetTarget(carrot);
        LookAt?.OverrideTarget(carrot);
        LookAt?.SetLookingAtPlayer(true, playerInPosition: true);
        while (_offeredCarrot.Live() is { } offered && offered.InteractiveObject.HasInteractor())
            yield return null;

        yield return VXYielders.WaitForSeconds(CARROT_WAIT);
        RestTongueAndLook();
    }

    /// <summary>
    /// Lasts until the carrot is eaten, and what a rotten one brings up is out: a save in between would have the carrot on the tongue, or
    /// lose the creature.
    /// </summary>
    IEnumerator Digest()
    {
        while (_offeredCarrot is not null || (CurrentState == State.DuvuvReleased && _DuvuvRevealer is { IsComplete: false }))
            yield return null;
    }

    void RestTongueAndLook()
    {
        _Tongue.SetTarget(null);
        LookAt?.ResetTarget();
        LookAt?.SetLookingAtPlayer(false, targetLookWeight: 1);
    }

    internal sealed class Delegates
    {
        public BasicEventData? OnLickingPlayerHandsComplete,
            OnLeapOffChair,
            OnPlayerPet;

        /// <summary>A hand has come too near to the frog's radio.</summary>
        public BasicEventData? OnRadioGuarded;
    }
}
