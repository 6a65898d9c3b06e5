/*
 * Runs the visit on which the CEO gets the cube, from the vote to Tammy's briefing. PlaceErrand
 * writes what he says and returns the sequence that CEOErrand.Build starts; its steps follow one
 * another and wait for channels that the vote, the watchers and the CEO himself raise.
 * PlaceRemarks covers the time before, when the player is sent away as long as a volunteer waits.
 * PlaceWayToBriefing sets up a short sequence of its own for a restored game.
 */
using static CEOGraph;
using static OfficeChannels;
using static OfficeSteps;

/// <summary>
/// The CEO has everybody vote for his spell, and casts it with the cube. It makes him a giant, and Tammy tells what can be done about that.
/// </summary>
internal sealed class CubeErrand(CEOOffice office, CEOCharacter ceo, PopcornMachine popcorn, CEOOfficeTrainerCharacter tammy)
    : CEOErrand(office, ceo, popcorn)
{
    const float WHITEOUT_FADE = 2; // seconds
    const float GIANT_TIME = 7; // seconds that the player has the giant to look at

    /// <summary>
    /// The base class measures items by this: others held to the CEO's hand earn a remark, and as
    /// it is not the key, he pleads with CubePlease.
    /// </summary>
    protected override ItemData Trophy => OfficeItems.Cube;

    protected override ScriptedSequence PlaceErrand(Speaker bubble)
    {
        PlaceWayToBriefing();
        var (voteCalled, handRaised, thumbShown) = PlaceVote();
        var (cubeOffered, handOffered) = (Channel("Office_CubeAtVote"), Channel("Office_HandAtVote"));
        // Growth jumps over Soon, which is reached through the aside below when the cube is shown
        // too early. Both meet again at Favour, the task that calls the vote; its twins answer a
        // wrong sign while it is pending.
        var vote = Tree("Vote")
            .Say("Wishes")
            .Gesturing("cheer")
            .Say("Growth", next: "Favour")
            .Say("Soon", next: "Favour")
            .Task("Favour", raises: voteCalled)
            .Gesturing("raise_hand", Row)
            .Twin("Thumb", thumbShown)
            .Twin("Cube", cubeOffered)
            .Twin("Higher", handOffered);
        // Raised at any time, unlike the hand below, because the channel serves both the aside
        // before the vote and the twin during it.
        PlaceWatcher("Cube at the vote", item => item?.Data == Trophy).Raise(cubeOffered);
        // An empty hand near his chest means something only while the vote is pending.
        PlaceWatcher("Hand at the vote", item => item is null && vote.IsTaskPending).Raise(handOffered);
        Place(
            "Cube before the vote",
            new TextTreeAside
            {
                _tree = vote,
                _lineToken = vote.TermOf("Soon"),
                _listener = cubeOffered,
            }
        );
        var carried = Tree("Carried").Say("Cube").Gesturing("nod");
        var spell = Tree("Spell").Say("Rule").Say("Please");
        // A no skips to Nothing. A yes runs on to Something, which has to end the tree there, or
        // Nothing would be said as well.
        var itch = Tree("Itch")
            .Ask("Hat", no: "Nothing")
            .Gesturing("feel_hat", Row)
            .Say("Something", next: TextTreeData.END_TOKEN)
            .Gesturing("nod")
            .Say("Nothing")
            .Gesturing("shrug");
        CEO.Speaks(bubble, vote, spell, itch);
        // Over his hat, clear of the player's raised hand.
        var overHat = Mark("CEO's bubble after the vote", new Vector3(0, 2.45f, 8));
        CEO.Speaks(bubble with { At = overHat, Tail = TextBoxLine.AnchorPosition.BottomCenter }, carried);

        var received = Happened(CubeReceived);
        // Raised through the CEO's delegate that CEOOnThrone sets. The cast state has no next
        // state and no length in CEOGraph, so the sequence waits for this and not for a number of
        // seconds.
        var hasBegun = Happened(EndingScenarioStart);
        // The order carries the scene. Taking the cube and the attempt last as long as their
        // clips, because a new trigger can enter its state from any other and would cut them off.
        // The trophy is turned in before SaveNow, so that the save contains it, and saving is
        // enabled before that. Tammy speaks only after the save, which is why a player can quit
        // during her briefing and need PlaceWayToBriefing.
        return Sequence(
            "Cube",
            Lock(),
            InConversation(true, OfficeCast.CEO),
            Instruct(OfficeCast.CEO, vote, Happened(handRaised)),
            Talk(OfficeCast.CEO, carried).InTurn(),
            HoldOutHand(received),
            Hold(),
            MovePlayerTo(OfficePlaces.Desk),
            Together(Call(TakeCube).Lasting(TAKE_CUBE_TIME), Raise(SpellCastAttempt)),
            Talk(OfficeCast.CEO, spell),
            Animate(OfficeCast.CEO, ATTEMPT).Lasting(ATTEMPT_TIME),
            Together(Raise(PerkCrawlsOutOfHair), Animate(OfficeCast.Perk, PerkGraph.PEER), Raise(PerkHearts, true)),
            Talk(OfficeCast.CEO, itch),
            Together(Animate(OfficeCast.CEO, CAST), WaitFor(hasBegun)),
            Together(
                Raise(PerkHearts, false),
                Raise(PerkHides, StormStart, BreakDoors, EnableProjectorButton),
                PlayMusic(OfficeMusic.Boss)
            ),
            WaitSeconds(0.5f),
            Together(new SetLevelMacGuffinTurnedIn { _levelData = Levels.Dozewell }, EnableSaving(), SaveNow()),
            FadeIn(WHITEOUT_FADE),
            WaitSeconds(GIANT_TIME),
            Talk(OfficeCast.Tammy, tammy._GameplayIntroController.TextTree).InTurn(),
            Free()
        );
    }

    protected override void PlaceRemarks(RemarkSpeaker speaker)
    {
        var (both, onlyKaren, onlyBud) = (speaker.Remarks("MeetVolunteers"), speaker.Remarks("MeetKaren"), speaker.Remarks("MeetBud"));
        ChannelRelay.On(AtDesk).Is(true).Where(_ => IsBusy()).After(0.5f).Call(_ => SendAway());
        // The player has been sent away on arrival, and may still be reading that.
        var (insisted, cubeShown) = (speaker.Remarks("Insisted", count: 2), speaker.Remarks("CubeShown"));
        // An empty hand has no data and so counts as insisting, like any item but the cube.
        PlaceWatcher("CEO tried", _ => IsBusy()).Call(item => (item?.Data == Trophy ? cubeShown : insisted)());

        void SendAway()
        {
            // IsBusy has let the call through, so at least one of the two waits: if Bud does not,
            // it is Karen who is left to meet.
            if (!IsWaiting(OfficeCast.Bud))
                onlyKaren();
            else if (!IsWaiting(OfficeCast.Karen))
                onlyBud();
            else
                both();
        }

        // Once the CEO has left his normal state he sends nobody away, whatever the volunteers do.
        bool IsBusy() => CEO.CurrentState == CEOCharacter.State.Normal && (IsWaiting(OfficeCast.Karen) || IsWaiting(OfficeCast.Bud));

        // The pattern also fails on null, so a volunteer who is not found counts as not waiting.
        static bool IsWaiting(CharacterData volunteer) =>
            CharacterManager.GetCharacter(volunteer) is { CurrentStateIndex: (int)TestSubjectCharacter.State.Waiting };
    }

    (BasicEventData Called, BasicEventData HandRaised, BasicEventData ThumbShown) PlaceVote()
    {
        var (called, handRaised, thumbShown) = (Channel("Office_VoteCalled"), Channel("Office_HandRaised"), Channel("Office_ThumbAtVote"));
        // Detection starts with the call, so a hand that was up earlier is no vote by itself. It
        // must stay 0.1 above the head for 0.5 seconds, which keeps a passing wave from counting;
        // handRaised then ends the Instruct step.
        Place(
            "Vote",
            new HandRaiseDetector
            {
                _distanceAboveHead = 0.1f,
                _holdDuration = 0.5f,
                _Listeners = { OnDetectionStart = called },
                _Delegates = { OnHandRaiseDetected = handRaised },
            }
        );
        var prompt = Place("Vote prompt", new KeyPrompt(KeyHint.Tap(DesktopAction.RaiseHand, "OfficeCEO_Prompt_Vote")));
        // Shown between the call and the raised hand only, so that the hint never stands there
        // without a vote.
        prompt.ActiveSelf = false;
        ChannelRelay.On(called).Call(() => prompt.ActiveSelf = true);
        ChannelRelay.On(handRaised).Call(() => prompt.ActiveSelf = false);
        // It is no vote, be it up or down.
        foreach (var sign in (VXCallback<VXInput.Controller>[])[PlayerHandSelfActions.OnThumbsUp, PlayerHandSelfActions.OnThumbsDown])
            ChannelRelay.On(sign).Raise(thumbShown);

        return (called, handRaised, thumbShown);
    }

    /// <summary>
    /// Ends the pose that HoldOutHand switched on, then has him take the cube. The step that calls
    /// this lasts TAKE_CUBE_TIME, so he does not speak before the clip is over.
    /// </summary>
    void TakeCube()
    {
        CEO.Anim.SetHoldingOutHand(false);
        CEO.Anim.TakePuzzleCube();
    }

    /// <summary>
    /// Has a player who comes back after quitting in the middle of Tammy's briefing brought to the desk, where she gives it again.
    /// </summary>
    void PlaceWayToBriefing()
    {
        // Raised once, when a restored game finds Tammy in her briefing and the player on the
        // carpet.
        var isDue = Channel("Office_BriefingIsDue");
        // In the course of play the desk is where the briefing finds the player.
        When(
                "Office_BriefingMissed",
                InState(tammy, CEOOfficeTrainerCharacter.State.GameplayIntro),
                PlayerAt(OfficePlaces.Carpet),
                Heard(LevelRestorer.Restored)
            )
            .Once()
            .Raises(isDue);
        // Teleporting is locked before the wait, so that the player cannot wander off in that
        // second, and is released once the desk is reached.
        Sequence("Office_WayToBriefing", LockTeleport(), WaitSeconds(1), MovePlayerTo(OfficePlaces.Desk), UnlockTeleport())
            .StartedBy(isDue);
    }
}
