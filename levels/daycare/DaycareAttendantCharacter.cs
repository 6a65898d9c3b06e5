using static DaycareController;

/// <summary>
/// The daycare's attendant. At the bell she sends in the waiting creatures and greets each by name, or describes a resident;
/// then she hands over the present that is due. The player can't teleport while she talks.
/// </summary>
internal sealed partial class DaycareAttendantCharacter : TalkingCharacter
{
    /// <summary>The send-in talk. It ends when the attendant stops it.</summary>
    [RequiredField]
    internal TextTreeController _ZedAveveIntroTextTree = null!;

    [RequiredField]
    internal TextTreeControllerParamInjector _IntroParamInjector = null!;

    [RequiredField]
    internal TextTreeControllerLineJump _IntroLineJump = null!;

    [RequiredField]
    internal DuvuvDescriptionsBuilder _descriptionsBuilder = null!;

    /// <summary>The line of the descriptions that asks whether to describe the new arrivals.</summary>
    [Term]
    internal string _offerToken = "";

    internal required HandSkinRoster _HandSkinRoster;

    /// <summary>The talk for the first present.</summary>
    [RequiredField]
    internal TextTreeController _HandPresentsIntroTextTree = null!;

    /// <summary>The line of that talk that tells what a cartridge is for.</summary>
    [Term]
    internal string _howToToken = "";

    /// <summary>Set once the player has heard that line.</summary>
    internal required ToggleTriggeredObject _HandPresentsExplained;

    [RequiredField]
    internal HandPresentsTextBuilder _handPresentsTextBuilder = null!;
    internal TextTreeController _FirstVisitTextTree = null!,
        _FoundAllDuvuvsTextTree = null!;
    internal readonly Listeners _Listeners = new();

    IReadOnlyList<DuvuvDataMap> _duvuvsAddedToDaycare = [];
    int _incomingDuvuvsIndex;

    public enum State
    {
        PlayerNotVisited = 0,
        PlayerVisited = 1,
        AllDuvuvsReturned = 2,
    }

    public DaycareAttendantAnim Anim { get; private set; } = null!;

    static DaycareController Daycare => instance!;

    protected override void InitAnimReferences() => Anim = (DaycareAttendantAnim)_Anim;

    protected override void OnEnable()
    {
        base.OnEnable();
        Hear(_Listeners.OnServiceBellRang, OnServiceBellRang);
        Hear(_Listeners.OnPlayerWantsMoreInfo, OnPlayerWantsMoreInfo);
        Hear(_Listeners.OnHandPresentsTeleportPointUnlocked, LetPlayerGo);
        Hear(OnDuvuvsDataAddedToDaycare, OnBatchSentIn);
        Hear(OnDuvuvsMovedToDaycareComplete, OnBatchArrived);
        Hear(ZedAveveTubeTraveller.OnDuvuvEnterAttendantRange, Greet);
        Hear(ZedAveveTubeTraveller.OnDuvuvExitAttendantRange, LookBackAtPlayer);
        Hear(_FirstVisitTextTree.OnTreeEnd, NoteFirstVisit);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        LetPlayerGo();
    }

    protected override void TextTreeQueueStart()
    {
        base.TextTreeQueueStart();
        VXTeleportManager.AddLock(this);
    }

    protected override void TextTreeQueueComplete()
    {
        base.TextTreeQueueComplete();
        LetPlayerGo();
    }

    void LetPlayerGo() => VXTeleportManager.RemoveLock(this);

    void OnServiceBellRang()
    {
        // The lock also covers the moment between two trees of the queue.
        if (IsTalking() || VXTeleportManager.IsLockedBy(this))
            return;

        switch ((State)CurrentStateIndex)
        {
            case State.PlayerNotVisited:
                AddQueuedTextTree(_FirstVisitTextTree);
                AddQueuedTextTree(_ZedAveveIntroTextTree);
                break;
            case State.PlayerVisited when Daycare.HasPendingDuvuvs:
                AddQueuedTextTree(_ZedAveveIntroTextTree);
                break;
            case State.PlayerVisited:
                if (_descriptionsBuilder.SetDuvuvs(Daycare.InDaycareDuvuvs))
                    AddQueuedTextTree(_descriptionsBuilder._TextTree, _descriptionsBuilder.BuildRandomDescription());

                QueuePresentTalk(TryUnlockHandPresents());
                break;
        }

        PlayQueuedTextTrees();
    }

    /// <summary>Once the introduction has been heard out: whoever quits in its middle hears it again.</summary>
    void NoteFirstVisit()
    {
        SetState((int)State.PlayerVisited);
        SessionManager.instance?.RequestSave();
    }

    void OnPlayerWantsMoreInfo(bool wantsMore)
    {
        if (wantsMore)
            _descriptionsBuilder.BuildDescriptions();
    }

    void OnBatchSentIn(IReadOnlyList<DuvuvDataMap> batch) => (_duvuvsAddedToDaycare, _incomingDuvuvsIndex) = (batch, 0);

    void Greet(ZedAveveTubeTraveller traveller)
    {
        LookAt?.OverrideTarget(traveller.Transform);
        LookAt?.SetLookingAtPlayer(true, playerInPosition: true);
        if (_duvuvsAddedToDaycare.ElementAtOrDefault(_incomingDuvuvsIndex++).zedAveveData is not { } duvuv)
            return;

        _IntroParamInjector.OverrideParam(duvuv._nameToken);
        _IntroParamInjector.InjectParams();
        _IntroLineJump.JumpToLine();
    }

    void LookBackAtPlayer(ZedAveveTubeTraveller traveller) => LookAt?.ResetTarget();

    /// <summary>The queue has been running since the bell, and goes on with these trees once the send-in talk has closed.</summary>
    void OnBatchArrived()
    {
        var present = TryUnlockHandPresents();
        if (!IsFirstPresent(present) && _descriptionsBuilder.SetDuvuvs(_duvuvsAddedToDaycare))
            AddQueuedTextTree(_descriptionsBuilder._TextTree, _descriptionsBuilder._TextTree.TextTree.GetIndexOfToken(_offerToken));

        QueuePresentTalk(present);
        _ZedAveveIntroTextTree.StopTextBox();
    }

    /// <summary>Unlocks the present that is due, if any, and puts its cartridge into the attendant's pocket.</summary>
    HandSkinData? TryUnlockHandPresents()
    {
        if (Daycare.GetNextHandPresent() is not { } present)
            return null;

        if (HandPresentsCartridgeManager.GetCartridge(present.CartridgeItemData) is { } cartridge)
        {
            Inventory?.AddItemToInventory(cartridge.Item, putInPocket: true);
            cartridge.PrepForPlayerHandoff();
        }
        else
        {
            Log.Error("Something went wrong and the cartridge could not be found with the manager.", this);
        }

        return present;
    }

    void QueuePresentTalk(HandSkinData? present)
    {
        if (IsFirstPresent(present))
        {
            AddQueuedTextTree(_HandPresentsIntroTextTree);
            return;
        }

        if (_handPresentsTextBuilder.BuildText(present) is { } startingLine)
            AddQueuedTextTree(_handPresentsTextBuilder._TextTree, startingLine);
        if (present is not null && Daycare.HasUnlockedAllPresents())
            AddQueuedTextTree(_FoundAllDuvuvsTextTree);

        // A player who quit before the first present's talk has found its cartridge on the rack. Last, since the player is free to go from
        // here on.
        if (Daycare.GetNumUnlockedPresents() > 1 && _HandPresentsExplained.CurrentStateIndex == (int)TriggeredObjectBase.State.Reverse)
            AddQueuedTextTree(_HandPresentsIntroTextTree, _HandPresentsIntroTextTree.TextTree.GetIndexOfToken(_howToToken));
    }

    bool IsFirstPresent(HandSkinData? present) => present == _HandSkinRoster.GetFirstUnlockableHandSkin().SkinData;

    internal sealed class Listeners
    {
        public BasicEventData? OnServiceBellRang,
            OnHandPresentsTeleportPointUnlocked;
        public BoolEventData? OnPlayerWantsMoreInfo;
    }
}

internal sealed class DaycareAttendantAnim : TalkingCharacterAnim;

internal sealed class DaycareAttendantAnimEvents : CharacterAnimEventsBase<DaycareAttendantCharacter>
{
    [RequiredField]
    internal SceneObject _CellPhone = null!;

    public void ToggleCellPhone_AE(int on) => _CellPhone.ActiveSelf = on > 0;
}
