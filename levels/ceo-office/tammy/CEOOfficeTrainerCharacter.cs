/// <summary>
/// Tammy, head of training. When growth breaks out, she explains what to do, and then cleans. Her hat goes once its balloons are popped,
/// and her sponge while a screech has her cover her ears.
/// </summary>
internal sealed class CEOOfficeTrainerCharacter : TalkingCharacter
{
    /// <summary>
    /// Equals the default _playerStopScrapingDelay of the anim, so the sponge is guarded again at
    /// about the time Tammy uncovers her ears.
    /// </summary>
    const float TRY_ACTIVATE_SPONGE_TRACKER_DELAY = 5; // seconds

    /// <summary>Where Tammy stands while she cleans.</summary>
    internal required VXInstanceIDData _CleanDeskLocationID;

    internal required VXInstanceIDData _HatThrowDestinationID;

    [RequiredField]
    internal ChalkboardScrapeReceiver _ChalkboardScrapeReceiver = null!;

    /// <summary>Plays Tammy's briefing, with which the ending begins.</summary>
    [RequiredField]
    internal TextTreeController _GameplayIntroController = null!;

    internal required ItemData _StrawHatData,
        _SpongeData;

    /// <summary>Met while the player reaches for Tammy's hat, or her sponge.</summary>
    internal required ConditionChecker _HatGrabChecker,
        _SpongeGrabChecker;

    internal required TextTreeData _TryTakeHatTextTree,
        _ThrowHatTextTree,
        _SpongeTextTree;

    /// <summary>For whoever has reached for the hat, or the sponge, a few times.</summary>
    internal required TextTreeData _HatAdviceTextTree,
        _SpongeAdviceTextTree;

    internal readonly Listeners _Listeners = new();

    /// <summary>
    /// Counted apart, so that reaching for the hat brings the advice about the sponge no nearer.
    /// </summary>
    readonly FailureCount _hatGrabs = new(),
        _spongeGrabs = new();

    Transform _CleanDeskLocation = null!,
        _HatThrowDestination = null!;
    StrawHat _StrawHat = null!;
    AttachableItem _Sponge = null!;

    /// <summary>
    /// LoadIntoState receives these as plain numbers, so renumbering them would change what a saved
    /// game means.
    /// </summary>
    public enum State
    {
        AtDesk = 0,
        GameplayIntro = 1,
        CleaningTable = 2,
        NoSponge = 3,
    }

    public CEOOfficeTrainerAnim Anim { get; private set; } = null!;

    public VXCallback OnThrowHat { get; } = new();

    public State CurrentState => (State)CurrentStateIndex;

    public ItemAttachPoint Head => GetBodyAttachPoint(BodyPart.Head)!;

    public ItemAttachPoint RightHand => GetBodyAttachPoint(BodyPart.HandRight)!;

    public ItemAttachPoint LeftHand => GetBodyAttachPoint(BodyPart.HandLeft)!;

    public override void SetState(int stateIndex)
    {
        base.SetState(stateIndex);
        // Removed on each change and added back only for CleaningTable, so a grab is heard once at
        // most, and only while she cleans. The grab itself sets NoSponge, which comes through here
        // again and removes the callback.
        _Sponge.InteractiveObject.OnSelectByInteractor.RemoveCallback(OnSpongeGrabbed);
        if (CurrentState != State.CleaningTable)
            return;

        _SpongeGrabChecker.SetActive(true);
        _Sponge.InteractiveObject.OnSelectByInteractor.AddCallback(OnSpongeGrabbed);
    }

    public override void LoadIntoState(int stateIndex)
    {
        base.LoadIntoState(stateIndex);
        // A game loaded in the middle of the briefing waits for the player to be at the desk
        // before the text is played again.
        if (CurrentState == State.GameplayIntro)
            _Listeners.OnPlayerAtCEODeskUpdated?.Subscribe(OnPlayerAtCEODeskUpdated);

        // In a running game OnEndingScenarioStart has moved her, but a load skips that method, so
        // her place is set here for the later states.
        if (CurrentState != State.AtDesk)
            GoToCleanDesk();
    }

    // ---- called by Tammy's clips

    public void TakeOffHat()
    {
        // The hat goes from head to hand, and as it leaves the head, OnHatRemoved turns that
        // attach point off.
        _StrawHat.AttachableItem.ForceAttach(RightHand, forceDetachFirst: true);
        // OnAllBalloonsPopped has turned the hat checker off, so the reaching pose is ended here
        // rather than left to an update from it.
        Anim.SetPlayerAttemptingToTakeHat(false);
    }

    public void ThrowHat()
    {
        _StrawHat.AttachableItem.ForceDetach(useAttachTimeout: true);
        _StrawHat.Launch(_HatThrowDestination);
        // OnAllBalloonsPopped turned this checker off for the length of the throw. It comes back
        // only while she still cleans; after NoSponge there is nothing left to guard.
        if (CurrentState == State.CleaningTable)
            _SpongeGrabChecker.SetActive(true);

        OnThrowHat.Run();
    }

    /// <summary>Once the player has had the sponge, Tammy leaves it alone.</summary>
    public void TryGrabSponge()
    {
        if (CurrentState != State.NoSponge)
            _Sponge.ForceAttach(LeftHand);
    }

    protected override void InitAnimReferences() => Anim = (CEOOfficeTrainerAnim)_Anim;

    /// <summary>
    /// The lookups must be done before OnEnable, which hears the straw hat, and before SetState,
    /// which touches the sponge. A missing sponge or location fails right here, but a missing hat
    /// only once it is first used.
    /// </summary>
    protected override void OnCreate()
    {
        base.OnCreate();
        _Sponge = ItemManager.GetItem(_SpongeData)!.AttachableItem!;
        _StrawHat = ItemManager.GetComponentOnItem<StrawHat>(_StrawHatData)!;
        _CleanDeskLocation = VXInstanceIDManager.GetObject(_CleanDeskLocationID)!.Transform;
        _HatThrowDestination = VXInstanceIDManager.GetObject(_HatThrowDestinationID)!.Transform;
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Hear(CEOCharacter.OnEndingScenarioStart, OnEndingScenarioStart);
        Hear(Head.OnItemDetached, OnHatRemoved);
        Hear(_StrawHat.OnAllBalloonsPopped, OnAllBalloonsPopped);
        Hear(_ChalkboardScrapeReceiver.OnNearbyScrapeStart, OnScrapeStart);
        Hear(_ChalkboardScrapeReceiver.OnNearbyScrapeEnd, OnScrapeEnd);
        Hear(_HatGrabChecker.OnConditionsUpdated, OnHatGrabUpdated);
        Hear(_SpongeGrabChecker.OnConditionsUpdated, OnSpongeGrabUpdated);
        Hear(_GameplayIntroController.OnTreeEnd, OnGameplayIntroEnd);
    }

    protected override void OnStart()
    {
        base.OnStart();
        StartRoutine(ResumeGuardingHat());
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        // Subscribed directly in LoadIntoState and not through Hear, so it is also given back
        // directly.
        _Listeners.OnPlayerAtCEODeskUpdated?.Unsubscribe(OnPlayerAtCEODeskUpdated);
    }

    void GoToCleanDesk() => Transform.SetPose(_CleanDeskLocation.Position, _CleanDeskLocation.Rotation);

    // ---- the briefing

    void OnEndingScenarioStart()
    {
        // Both objects are switched on before they are attached, as the hat starts disabled. The
        // state is set last, so whoever hears of it finds Tammy in place with hat and sponge.
        _Sponge.Object.ActiveSelf = true;
        _Sponge.ForceAttach(LeftHand);
        _StrawHat.Object.ActiveSelf = true;
        _StrawHat.AttachableItem.ForceAttach(Head);
        GoToCleanDesk();
        SetState((int)State.GameplayIntro);
    }

    /// <summary>The briefing of a game that was saved before it ended.</summary>
    void OnPlayerAtCEODeskUpdated(bool isAtDesk)
    {
        // The subscription outlasts the briefing, so without the check on the state each later
        // visit to the desk would start it again.
        if (isAtDesk && CurrentState == State.GameplayIntro)
            StartRoutine(StopPlayerToTalk(_GameplayIntroController.TextTree));
    }

    /// <summary>
    /// SetState starts guarding the sponge, but the hat's checker has to be turned on here. After a
    /// load, ResumeGuardingHat does that instead.
    /// </summary>
    void OnGameplayIntroEnd()
    {
        SetState((int)State.CleaningTable);
        _HatGrabChecker.SetActive(true);
        LookAt?.SetLookingAtPlayer(false, targetLookWeight: 1);
    }

    // ---- the hat

    IEnumerator ResumeGuardingHat()
    {
        // The checks below read the state and whether the hat is on her head, so a load must have
        // restored both by then.
        yield return null;
        yield return null;
        if (CurrentState is State.CleaningTable or State.NoSponge)
            LookAt?.SetLookingAtPlayer(false);

        // Before the ending there is no hat to guard, and an empty head means that it has already
        // been thrown or taken off.
        if (CurrentState == State.AtDesk || !Head.HasMaxObjectsAttached)
            yield break;

        // The game may have been saved between the last pop and the throw.
        if (_StrawHat.AreAllBalloonsPopped)
            OnAllBalloonsPopped();
        else
            _HatGrabChecker.SetActive(true);
    }

    void OnHatRemoved(AttachableItem hat) => Head.Deactivate();

    void OnAllBalloonsPopped()
    {
        // Both checkers go off before the line starts, because a grab would reach Answer, which
        // cancels all text, this line included.
        _HatGrabChecker.SetActive(false);
        _SpongeGrabChecker.SetActive(false);
        CancelAllTextTrees();
        PlayTextTree(_ThrowHatTextTree);
    }

    void OnHatGrabUpdated(bool isGrabbing)
    {
        Anim.SetPlayerAttemptingToTakeHat(isGrabbing);
        Answer(isGrabbing, _hatGrabs, _TryTakeHatTextTree, _HatAdviceTextTree);
    }

    // ---- the sponge

    void OnSpongeGrabUpdated(bool isGrabbing) => Answer(isGrabbing, _spongeGrabs, _SpongeTextTree, _SpongeAdviceTextTree);

    void OnSpongeGrabbed(VXInteractiveObjectBase obj, VXInteractorBase interactor) => SetState((int)State.NoSponge);

    /// <summary>Tammy drops the sponge to cover her ears.</summary>
    void OnScrapeStart()
    {
        // A new scrape within the 5 seconds would otherwise have the sponge guarded again while
        // her ears are covered.
        CancelCalls(TryActivateSpongeTracker);
        // The hand is empty if an earlier scrape made her drop the sponge or the player has it. If
        // she holds it, it is let go and made selectable, which gives the player the chance to
        // take it.
        if (LeftHand.AttachedItem is { } item)
        {
            item.ForceDetach(useAttachTimeout: true);
            item.SetCanBeSelected(true);
        }

        Anim.SetPlayerScrapingChalkboard(true);
        _SpongeGrabChecker.SetActive(false);
    }

    void OnScrapeEnd()
    {
        Anim.SetPlayerScrapingChalkboard(false);
        // Leaves one pending call however many ends arrive: with ends at 0 s and 3 s, the guard
        // returns at 8 s and not already at 5 s.
        CancelCalls(TryActivateSpongeTracker);
        CallLater(TryActivateSpongeTracker, TRY_ACTIVATE_SPONGE_TRACKER_DELAY);
    }

    void TryActivateSpongeTracker()
    {
        // The sponge may have been grabbed during the delay, and the state is then NoSponge.
        if (CurrentState == State.CleaningTable)
            _SpongeGrabChecker.SetActive(true);
    }

    /// <summary>
    /// Shared by hat and sponge, each with its own count and texts. Letting go cancels just the two
    /// texts of that item, so a line about something else plays on. Only a reach is counted, and
    /// the count's answer chooses between refusal and advice.
    /// </summary>
    void Answer(bool isGrabbing, FailureCount grabs, TextTreeData refusal, TextTreeData advice)
    {
        if (!isGrabbing)
        {
            CancelTextTree(refusal);
            CancelTextTree(advice);
            return;
        }

        // Whoever reaches for the hat and then for the sponge hears about both.
        CancelAllTextTrees();
        PlayTextTree(grabs.Add() ? advice : refusal);
    }

    internal sealed class Listeners
    {
        public BoolEventData? OnPlayerAtCEODeskUpdated;
    }
}
