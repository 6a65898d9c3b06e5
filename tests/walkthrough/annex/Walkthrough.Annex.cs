// The Annex in the order of its steps. Each goes to its place, plays the step of that room,
// and puts what is won into the pack or the chute.
internal sealed partial class Walkthrough
{
    /// <summary>
    /// The crank must be in before any branch: it is what turns the bathroom's model until the gear
    /// takes over, and VisitDeck relies on that. Conditions are lambdas, so they read the state of
    /// the game when they are called, not when the array is built. A step such as TryArchWithMetal
    /// has none.
    /// </summary>
    Step[] FirstSteps =>
        [
            new(ArriveInAnnex, static () => Here == "Museum_Lobby"),
            new(TryArchWithMetal),
            new(FeedClerk, static () => IsReached(AnnexGoals.Ticket)),
            new(PostAlto, static () => Creatures.Alto.IsCollected),
            new(FetchCrank, static () => IsInPack("museum_crank")),
            new(InstallCrank, static () => IsReached(AnnexGoals.Crank)),
        ];

    /// <summary>The caveman's fire, and the drumstick that fits the skeleton as a leg.</summary>
    Step[] FireSteps =>
        [
            new(FetchMatches, static () => IsInPack("matchbox")),
            new(WarmCaveman, static () => IsReached(AnnexGoals.Fire)),
            new(FeedCaveman, () => Visit.Find<Item>("drumstick").AttachableItem is { IsAttached: false }),
            new(PostBurble, static () => Creatures.Burble.IsCollected),
            new(FitRightLeg, static () => IsReached(AnnexGoals.RightLeg)),
        ];

    /// <summary>The bathroom's window, the sunglasses behind it, and the dance floor beyond the rope.</summary>
    Step[] WindowSteps =>
        [
            new(FetchRestroomKey, static () => IsInPack("restroom_key")),
            new(PostCorky, static () => Creatures.Corky.IsCollected),
            new(FreeWindow, static () => IsReached(AnnexGoals.Window)),
            new(LoseGlasses, () => Visit.Find<Item>("sunglasses").AttachableItem is { IsAttached: false }),
            new(FetchGlasses, static () => IsInPack("sunglasses")),
            new(JoinDancers, static () => IsReached(AnnexGoals.Rope)),
            new(FetchCanister, static () => IsInPack("smoke_canister")),
            new(PostFader, static () => Creatures.Fader.IsCollected),
        ];

    /// <summary>Slush for the bathroom's sink.</summary>
    Step[] PipeSteps => [new(FetchPipe, static () => IsInPack("teal_pipe")), new(LayPipe, static () => IsReached(AnnexGoals.Pipe))];

    /// <summary>
    /// They can be played in any order by whoever doesn't quit. The window comes last: with the canister in the pack, the guard lets
    /// nobody back into the museum.
    /// </summary>
    Step[][] AnnexBranches => [PipeSteps, FireSteps, WindowSteps];

    /// <summary>What needs all three branches, up to the key.</summary>
    Step[] LastSteps =>
        [
            new(LeaveTapRunning, () => Visit.Find<BathroomSink>().IsRunning),
            new(PostDunk, static () => Creatures.Dunk.IsCollected),
            new(SeeOffGuard, static () => IsReached(AnnexGoals.Guard)),
            new(FetchLeftLeg, static () => IsReached(AnnexGoals.LeftLeg)),
            new(FetchGoldTicket, static () => IsInPack("gold_ticket")),
            new(OpenEgypt, static () => IsReached(AnnexGoals.Egypt) && IsInPack("cabinet_key")),
            new(FetchGear, static () => IsInPack("elevator_gear")),
            new(InstallGear, static () => IsReached(AnnexGoals.Gear)),
            new(BorrowCap, static () => IsInPack("guard_cap")),
            new(EnterStaffDoor, static () => IsReached(AnnexGoals.Office)),
            new(DisarmAlarm, static () => IsReached(AnnexGoals.Alarm)),
            new(LightPhoto),
            new(FetchBlueRecord, static () => IsInPack("blue_record")),
            new(FetchPinkRecord, static () => IsReached(AnnexGoals.Swap) && IsInPack("pink_record")),
            new(WinKey, static () => LevelManager.instance!.IsLevelCompleted(Levels.Annex)),
        ];

    /// <summary>
    /// Flattened in the order pipe, fire, window, so that the canister is won after the other
    /// branches' trips into the museum. Within a branch the order is fixed as well, since one step
    /// pockets what a later one takes out.
    /// </summary>
    Step[] AnnexSteps => [.. FirstSteps, .. AnnexBranches.SelectMany(static branch => branch), .. LastSteps];

    /// <summary>
    /// The position of the last step matters: CompleteAnnexWithQuits splits it off with [^1] and
    /// goes from there straight to the outro, so a step added at the end takes over that role.
    /// </summary>
    Step[] AnnexOvertimeSteps =>
        [
            new(PostGem, static () => Creatures.Gem.IsCollected),
            new(PostKite, static () => Creatures.Kite.IsCollected),
            new(BuryCapsule, () => Visit.Find<TimeCapsule>().CurrentStateIndex < TimeCapsuleBuilder.YEARS),
            new(FindEon, static () => Creatures.Eon.IsCollected),
            new(PostIcky, static () => Creatures.Icky.IsCollected),
            new(PostJammies, static () => Creatures.Jammies.IsCollected),
        ];

    /// <summary>
    /// Plays the level in two visits without quitting, then resets it and checks that it is as it
    /// was on the first visit, while the creatures found stay collected.
    /// </summary>
    internal void WinAnnexAndResetIt()
    {
        StartTrained();
        EnterAnnex();
        // Taken before the first step, as the measure for the level after its reset.
        var fresh = DescribeLevel();
        // The pipe comes last here.
        Step[][] branches = [.. AnnexBranches[1..], AnnexBranches[0]];
        // [1..] gives fire and window, and [0] the pipe. The pipe can follow the canister because
        // its two steps need only the bathroom and the club's bar, not the museum.
        Play([.. FirstSteps, .. branches.SelectMany(static branch => branch)]);
        // The last steps begin on a new visit, so what the branches achieved has to outlast
        // leaving the level.
        LeaveByLobby();
        EnterAnnex();
        Play(LastSteps);

        // WinKey, the last of the steps, returns only once the hub is reached, so this can follow
        // at once.
        HearOutHub();
        ResetAnnex();
        EnterAnnex();
        // The lists are compared entry by entry, so the order in which objects are found counts
        // too. Positions are written with one decimal, which hides tiny shifts of loose items. The
        // key's state is left out of the description, because it differs from a fresh level's and
        // is checked on its own below.
        Assert.Equal(fresh, DescribeLevel());
        Assert.Equal((int)MacGuffin.State.Ghost, Visit.Find<MacGuffin>().CurrentStateIndex);
        Assert.All((ZedAveveData[])[Creatures.Alto, Creatures.Burble, Creatures.Corky, Creatures.Dunk, Creatures.Fader], static creature =>
            Assert.True(creature.IsCollected)
        );
    }

    /// <summary>
    /// Plays overtime with a restart after each step but the last. With six steps, five are
    /// followed by a restart, and the sixth leads into the outro and the achievement.
    /// </summary>
    internal void CompleteAnnexWithQuits()
    {
        // Overtime is reached from a save in which the Annex is won and its key turned in, so the
        // level itself need not be played first.
        StartFrom(
            new("Training", levelCompleted: true, macGuffinTurnedIn: false),
            new("Annex", levelCompleted: true, macGuffinTurnedIn: true)
        );
        HearOutHub();
        EnterAnnexOvertime();
        ArriveInOvertime();
        // ArriveInOvertime has run once, before the loop, and isn't repeated after a restart. Each
        // later step must therefore find its own way from where a visit begins.
        foreach (var step in AnnexOvertimeSteps[..^1])
        {
            Play(step);
            SaveAndStartAgain();
            EnterAnnexOvertime();
        }

        Play(AnnexOvertimeSteps[^1]);
        ReturnFromOvertime("Annex_OvertimeOutro_Back");
        Assert.True(VXServiceManager.IsAchievementUnlocked("HVL_DUVUV_ANNEX"));
    }

    /// <summary>
    /// Plays each step in a session of its own. Only what the save keeps reaches the next step,
    /// which is why steps stow their finds in the pack: FetchCrank pockets the crank, and
    /// InstallCrank takes it out after a restart.
    /// </summary>
    internal void WinAnnexWithQuits()
    {
        StartTrained();
        foreach (var step in AnnexSteps)
        {
            EnterAnnex();
            var key = ItemManager.GetItem(NamedAssets.ItemKind("trophy_key"))!;
            // Checked before each step, WinKey included, so a step that frees the key too early is
            // caught at the start of the next one, whose name the message gives.
            Assert.True(
                key.AttachableItem!.IsAttached && !key.InteractiveObject.CanBeSelected(),
                $"The key hangs out of reach before {step.Name}"
            );
            Play(step);
            SaveAndStartAgain();
        }

        // WinKey is followed by a restart like the others, so the completed level is read after
        // the game has started again.
        Assert.True(LevelManager.instance!.IsLevelCompleted(Levels.Annex));
    }

    /// <summary>Where each item is, whether it can be taken, and the state of everything that has one, but for the key.</summary>
    static List<string> DescribeLevel() =>
        [
            .. Scenes
                .FindAll<Item>(includeInactive: true)
                .Select(static item =>
                    $"{item.Object.Name} {item.Object.ActiveInHierarchy} {item.InteractiveObject.CanBeSelected()} {item.AttachableItem?.AttachPoint?.Object.Name ?? $"{item.Transform.Position:0.0}"}"
                ),
            .. Scenes
                .FindAll<StateMachine>(includeInactive: true)
                .Where(static machine => machine is not MacGuffin)
                .Select(static machine => $"{machine.Object.Name} {machine.CurrentStateIndex}"),
        ];

    /// <summary>Begins in the hub, with the training passed and the CEO's message heard.</summary>
    void StartTrained()
    {
        StartFrom(new LevelSaveData("Training", levelCompleted: true, macGuffinTurnedIn: false));
        HearMessage();
    }

    void FeedClerk()
    {
        GoTo("Museum_Lobby");
        FeedGreenTicket();
    }

    void FetchCrank()
    {
        TakeCrank();
        Player.Pocket();
    }

    void InstallCrank()
    {
        EnterCabin();
        Player.TakeFromPocket(AnnexItems.Crank.Name);
        FitCrank();
    }

    /// <summary>
    /// VisitDeck turns the bathroom and rides there in any case. StandOn, which TakeMatches calls
    /// first, then finds the player at Bathroom_Sink and doesn't ride a second time.
    /// </summary>
    void FetchMatches()
    {
        VisitDeck(Bathroom.Deck.Sink);
        TakeMatches();
        Player.Pocket();
    }

    void WarmCaveman()
    {
        GoTo("Museum_Caveman");
        Player.TakeFromPocket("matchbox");
        LightFire();
    }

    /// <summary>
    /// TakeRestroomKey pockets the key itself, so no Pocket follows here, unlike in FetchCrank.
    /// </summary>
    void FetchRestroomKey()
    {
        GoTo("DanceClub_Bar");
        TakeRestroomKey();
    }

    /// <summary>
    /// The key is already in the hand when UnlockWindow rides to the club, so its TakeOut returns
    /// at once and the padlock gets the key from there.
    /// </summary>
    void FreeWindow()
    {
        VisitDeck(Bathroom.Deck.Tub);
        Player.TakeFromPocket("restroom_key");
        UnlockWindow();
    }

    /// <summary>
    /// Needs the padlock gone, so it follows FreeWindow. The glasses fall to the museum's floor,
    /// where FetchGlasses picks them up.
    /// </summary>
    void LoseGlasses()
    {
        VisitDeck(Bathroom.Deck.Window);
        DropGlasses();
    }

    void FetchGlasses()
    {
        GoTo("Museum_Lobby");
        Player.Grab("sunglasses");
        Player.Pocket();
    }

    void JoinDancers()
    {
        GoTo("DanceClub_Door");
        GetPastRope();
    }

    void FetchCanister()
    {
        GoTo("DanceClub_Fog");
        TakeCanister();
    }

    void FetchPipe()
    {
        VisitDeck(Bathroom.Deck.Toilet);
        TakePipe();
        Player.Pocket();
    }

    /// <summary>
    /// FitPipe takes the pipe out of the pocket itself, once the cap is out of the way, so it has
    /// to stay in the pack until then.
    /// </summary>
    void LayPipe()
    {
        GoTo("DanceClub_Bar");
        FitPipe();
    }

    /// <summary>
    /// Needs the pipe laid, since the sink runs on its slush. PostDunk and SeeOffGuard in turn need
    /// the tap running.
    /// </summary>
    void LeaveTapRunning()
    {
        VisitDeck(Bathroom.Deck.Sink);
        OpenTap();
        GoTo("Museum_Lobby");
    }

    /// <summary>The window shuts when the game is loaded, so it is opened in the same step.</summary>
    void SeeOffGuard()
    {
        VisitDeck(Bathroom.Deck.Window);
        PourIntoMuseum();
        GoTo("Museum_Lobby");
        SoakGuard();
        Player.Click(DesktopAction.Throw);
    }

    void FetchLeftLeg()
    {
        GoTo("Museum_Case");
        Player.TakeFromPocket(AnnexItems.Canister.Name);
        Player.Use();
        BeatLasers();
        GoTo("Museum_Dinosaur");
        // The leg goes on from the left hand, because the right one took out the canister. That is
        // pocketed afterwards, and the check makes sure the right hand is free for the gold
        // ticket.
        Player.PutOn("SkeletonLeftLeg", DesktopAction.LeftHand);
        Player.Pocket();
        Visit.Expect(DeskPlayer.HeldBy() is null);
    }

    void FetchGoldTicket()
    {
        TakeGoldTicket();
        Player.Pocket();
    }

    void OpenEgypt()
    {
        GoTo("Museum_Booth");
        Player.TakeFromPocket(AnnexItems.EgyptTicket.Name);
        FeedGoldTicket();
        // Stows the cabinet's key, which the step's condition wants in the pack and FetchGear
        // takes out.
        Player.Pocket();
    }

    void FetchGear()
    {
        GoTo("Bathroom_Sink");
        Player.TakeFromPocket(AnnexItems.CabinetKey.Name);
        OpenCabinet();
        Player.Pocket();
    }

    void InstallGear()
    {
        EnterCabin();
        Player.TakeFromPocket(AnnexItems.Gear.Name);
        FitGear();
    }

    /// <summary>
    /// Comes after SeeOffGuard, as the cap can be had only while the guard showers. ChooseDeck
    /// turns the model by the gear here if the crank is no longer whole.
    /// </summary>
    void BorrowCap()
    {
        VisitDeck(Bathroom.Deck.Tub);
        TakeCap();
        Player.Pocket();
    }

    void EnterStaffDoor()
    {
        GoTo("Museum_Hall");
        Player.TakeFromPocket(AnnexItems.Cap.Name);
        // The cap has to be worn before the staff door is tried.
        Player.Use();
        EnterSecurityOffice();
    }

    void DisarmAlarm()
    {
        GoTo("Museum_Office");
        SwitchAlarmOff();
    }

    void LightPhoto()
    {
        GoTo("Museum_Office");
        SeePhoto();
    }

    /// <summary>
    /// The blue record must be in the pocket before FetchPinkRecord, where SwapRecords puts it on
    /// in place of the pink one.
    /// </summary>
    void FetchBlueRecord()
    {
        GoTo("Museum_Dance");
        SolveArtifact();
        Player.Pocket();
    }

    void FetchPinkRecord()
    {
        GoTo("DanceClub_Deck");
        SwapRecords();
    }

    /// <summary>Ends back in the hub.</summary>
    void WinKey()
    {
        // All that came before has completed its goal, on an earlier visit too.
        Visit.Expect(GoalManager.GetNextGoal() == AnnexGoals.Dance);
        GoTo("Museum_Dance");
        Player.TakeFromPocket(AnnexItems.DanceRecord.Name);
        Dance();
        UntilIn(Levels.Hub);
        Picture("back-in-the-hub");
    }
}
