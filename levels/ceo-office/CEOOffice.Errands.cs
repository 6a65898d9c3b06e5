/*
 * Scripts the CEO's part of a visit as one of two sequences: the key errand on an ordinary visit,
 * the cube errand in the ending. Both open alike: the player is locked in place, the CEO talks,
 * holds out a hand and waits for the item, and the player is then held and moved to the desk.
 * Channels tie the steps to the props, which raise or hear them. Remarks for a player who comes
 * too early, or touches the wrong thing, run beside the sequence on relays and watchers of their
 * own.
 */
using Vorlix;
using static NamedAssets;
using static OfficeChannels;
using static Script;

// What the CEO does with the key, and with the cube.
internal sealed partial class CEOOffice
{
    const float WHITEOUT_FADE = 2;              // seconds
    const float GIANT_TIME = 7;                 // seconds that the player has the giant to look at

    /// <summary>
    /// Shared by the errands and the remarks. PlaceErrand must set it before it builds either,
    /// since both take it at once.
    /// </summary>
    Speaker _ceoBubble = null!;

    /// <summary>
    /// Needs the CEO, Perk, the key, the book's place and Tammy to be placed already, as far as the
    /// visit uses them: the sequences and watchers take hold of them while they are built, not when
    /// they run.
    /// </summary>
    void PlaceErrand()
    {
        _ceoBubble = new Speaker(Mark("CEO's bubble", new Vector3(0.8f, 1.85f, 8))) { Scale = 0.9f };

        // The CEO is ready each time the player comes to the desk, and an errand begins once.
        var begun = Channel("Office_ErrandBegun");
        When("Office_ErrandReady", Heard(TestReady)).Once().Raises(begun);
        (OfficeVisits.IsEnding ? PlaceCubeErrand() : PlaceKeyErrand()).StartedBy(begun);
        PlaceCEORemarks();
    }

    ScriptedSequence PlaceKeyErrand()
    {
        var welcome = Tree("Welcome").Say("NewHire").Gesturing("wave").Say("Volunteers").Gesturing("present", CEOGraph.Row).Say("Walk").Gesturing("explain");
        var locked = Tree("Lock").Say("Perk").Say("Cover").Say("You");
        // The line turns the book, not the gesture: a quick click may cut that short.
        var read = Tree("Read").Say("Granted").Gesturing("read", CEOGraph.Row).Say("Cube", raises: SpinBookToPlayer).Gesturing("turn_book", CEOGraph.Row).Say("Dozewell").Gesturing("wave");
        _ceo.Speaks(_ceoBubble, welcome);
        // Beside the book, which the player looks at by then.
        _ceo.Speaks(new Speaker(Mark("CEO's bubble over the book", new Vector3(-0.72f, 1.46f, 7.6f))) { Scale = 0.7f }, locked, read);

        var received = Happened(KeyReceived);
        var unlocked = Happened(BookUnlocked);
        // The hand sinks when the key leaves it, while the sequence moves on at KeyReceived. They
        // are separate channels, so this can't be a step of the sequence.
        ChannelRelay.On(KeyTakenFromHand).Call(() => _ceo.Anim.SetHoldingOutHand(false));
        // Teleport is unlocked while the hand is out, so that the player can bring the key, and
        // held again once it is received. Perk starts to dangle at 1.05 seconds and is moved from
        // 1.1 to 1.3. The key is put away only after the book is unlocked, because the player
        // needs it for that. The level is completed before the save, and the hub is loaded last.
        return Sequence("Key",
            Lock(),
            InConversation(true, OfficeCast.CEO),
            Talk(OfficeCast.CEO, welcome).InTurn(),
            Together(UnlockTeleport(), Raise(HandOpens), Call(() => _ceo.Anim.SetHoldingOutHand(true)), WaitFor(received)),
            Hold(),
            MovePlayerTo(PointData(DESK)),
            Together(Animate(OfficeCast.CEO, CEOGraph.CLEAR).Lasting(CEOGraph.CLEAR_TIME), Animate(OfficeCast.Perk, PerkGraph.DANGLE).Delayed(1.05f), Call(HangPerk).Delayed(1.1f)),
            Talk(OfficeCast.CEO, locked),
            Together(Raise(KeyOfferedBack), WaitFor(unlocked)),
            Deactivate(_key.Object),
            Animate(OfficeCast.CEO, CEOGraph.OPEN).Lasting(CEOGraph.OPEN_TIME),
            Talk(OfficeCast.CEO, read),
            Together(new SetLevelMacGuffinTurnedIn { _levelData = Levels.Annex }, CompleteLevel(), EnableSaving(), SaveNow()),
            UnlockTeleport(),
            LoadLevel(Levels.Hub));
    }

    ScriptedSequence PlaceCubeErrand()
    {
        // The line "Favour" raises voteCalled, which starts the detector and shows the prompt. The
        // detector then raises handRaised, which hides the prompt and lets the line go on to
        // "Carried".
        var (voteCalled, handRaised) = (Channel("Office_VoteCalled"), Channel("Office_HandRaised"));
        Place("Vote", new HandRaiseDetector
        {
            _distanceAboveHead = 0.1f,
            _holdDuration = 0.5f,
            _Listeners = { OnDetectionStart = voteCalled },
            _Delegates = { OnHandRaiseDetected = handRaised },
        });
        var prompt = Place("Vote prompt", new KeyPrompt(KeyHint.Tap(DesktopAction.RaiseHand, "OfficeCEO_Prompt_Vote")));
        prompt.ActiveSelf = false;
        ChannelRelay.On(voteCalled).Call(() => prompt.ActiveSelf = true);
        ChannelRelay.On(handRaised).Call(() => prompt.ActiveSelf = false);

        var vote = Tree("Vote").Say("Wishes").Gesturing("cheer").Say("Growth").Hold("Favour", until: handRaised, raises: voteCalled).Gesturing("raise_hand", CEOGraph.Row).Say("Carried").Gesturing("nod");
        var spell = Tree("Spell").Say("Rule").Say("Please");
        var itch = Tree("Itch").Say("Hat").Gesturing("feel_hat", CEOGraph.Row);
        _ceo.Speaks(_ceoBubble, vote, spell, itch);

        var received = Happened(CubeReceived);
        // This sequence doesn't raise EndingScenarioStart itself: after the cast it stands still
        // until that channel is raised elsewhere.
        var hasBegun = Happened(EndingScenarioStart);
        // Saving waits until the storm has started and the doors are told to break, so a game left
        // earlier has no save from this sequence. Unlike the key errand, this one loads no level
        // but ends by freeing the player, once Tammy has spoken.
        return Sequence("Cube",
            Lock(),
            InConversation(true, OfficeCast.CEO),
            Talk(OfficeCast.CEO, vote).InTurn(),
            Together(UnlockTeleport(), Raise(HandOpens), Call(() => _ceo.Anim.SetHoldingOutHand(true)), WaitFor(received)),
            Hold(),
            MovePlayerTo(PointData(DESK)),
            Together(Call(TakeCube).Lasting(CEOGraph.TAKE_CUBE_TIME), Raise(SpellCastAttempt)),
            Talk(OfficeCast.CEO, spell),
            Animate(OfficeCast.CEO, CEOGraph.ATTEMPT).Lasting(CEOGraph.ATTEMPT_TIME),
            Together(Raise(PerkCrawlsOutOfHair), Animate(OfficeCast.Perk, PerkGraph.PEER), Raise(PerkHearts, true)),
            Talk(OfficeCast.CEO, itch),
            Together(Animate(OfficeCast.CEO, CEOGraph.CAST), WaitFor(hasBegun)),
            Together(Raise(PerkHearts, false), Raise(PerkHides, StormStart, BreakDoors, EnableProjectorButton), PlayMusic(OfficeMusic.Boss)),
            WaitSeconds(0.5f),
            Together(new SetLevelMacGuffinTurnedIn { _levelData = Levels.Dozewell }, EnableSaving(), SaveNow()),
            FadeIn(WHITEOUT_FADE),
            WaitSeconds(GIANT_TIME),
            Talk(OfficeCast.Tammy, _tammy._GameplayIntroController.TextTree).InTurn(),
            Free());
    }

    /// <summary>Once the CEO has picked it up, the pet hangs by its curl.</summary>
    void HangPerk()
    {
        // The local pose of dangle_place is used as Perk's own, which only fits while both have
        // the same parent.
        var (perk, place) = (_perk.Transform, _ceo.Object.Part("dangle_place").Transform);
        Tween.LocalPosition(perk, place.LocalPosition, 0.2f);
        Tween.LocalRotation(perk, place.LocalRotation, 0.2f);
    }

    void TakeCube()
    {
        // No relay lowers the hand in this errand, as KeyTakenFromHand does for the key, so it
        // happens here.
        _ceo.Anim.SetHoldingOutHand(false);
        _ceo.Anim.TakePuzzleCube();
    }

    void PlaceCEORemarks()
    {
        var speaker = RemarkSpeaker.Place(_ceo, CEOGraph.Row, _ceoBubble);
        if (OfficeVisits.IsEnding)
        {
            // One set of remarks serves two triggers, coming to the desk and reaching for the
            // CEO's chest.
            var refuse = speaker.Remarks("MeetVolunteers");
            ChannelRelay.On(AtDesk).Is(true).Where(_ => IsBusy()).After(0.5f).Call(refuse);
            // He is shown the cube all the same.
            ReachWatcher.Place("CEO tried", Mark("CEO's chest", new Vector3(0, 0.6f, 0), parent: _ceo.Transform), size: 0.4f).Where(_ => IsBusy()).Call(_ => refuse());
        }
        else
        {
            AnswerForBook(speaker);
        }

        // The pattern also fails when no machine is found, so the CEO then says nothing.
        ChannelRelay.On(PopcornButtonPushed).Where(_ => _ceo.IsVisible && Scenes.FindFirst<PopcornMachine>() is { HasCorn: false }).After(1.2f)
            .Call(speaker.Remarks("Popcorn", at: Mark("CEO's bubble at the popcorn", new Vector3(4.3f, 1.9f, 5.6f))));

        // With Karen released and Bud still waiting, the CEO is busy; once neither waits, or the
        // CEO is no longer in the Normal state, the refusals stop.
        bool IsBusy() => _ceo.CurrentState == CEOCharacter.State.Normal && IsAnyVolunteerWaiting();

        // A volunteer who isn't found gives null, which doesn't match the pattern and so counts as
        // not waiting.
        static bool IsAnyVolunteerWaiting() => Array.Exists((CharacterData[])[OfficeCast.Karen, OfficeCast.Bud],
            static volunteer => CharacterManager.GetCharacter(volunteer) is { CurrentStateIndex: (int)TestSubjectCharacter.State.Waiting });
    }

    /// <summary>Until the CEO has read the cover out, nobody else gets at the book, nor wakes Perk on it.</summary>
    void AnswerForBook(RemarkSpeaker speaker)
    {
        const float SIZE = 0.2f;            // metres
        // Turns true at KeyOfferedBack and never back, which silences the book's watcher for the
        // rest of the visit.
        var isKeyBack = false;
        ChannelRelay.On(KeyOfferedBack).Call(() => isKeyBack = true);
        var (touched, tooSoon) = (speaker.Remarks("BookTouched"), speaker.Remarks("BookTooSoon"));
        // The item is null for an empty hand, which gets "BookTouched"; a hand that holds
        // something, such as the key, gets "BookTooSoon".
        ReachWatcher.Place("Book tried", _bookPlace, SIZE).Where(_ => !isKeyBack).Call(item => (item is null ? touched : tooSoon)());
        // Only an empty hand makes Perk purr, and this doesn't depend on isKeyBack.
        ReachWatcher.Place("Perk tried", _perk.Transform, SIZE).Where(static item => item is null).Call(_ => VXAudioManager.PlaySound3DFollowTransform("ZedAveve_Window_Purr", _perk.Transform));
    }

    /// <summary>
    /// Puts the CEO's row name before each tree's name, so "Lock" becomes that name followed by
    /// "_Lock".
    /// </summary>
    static TextTreeData Tree(string name) => new() { Name = $"{CEOGraph.Row.Name}_{name}" };
}
