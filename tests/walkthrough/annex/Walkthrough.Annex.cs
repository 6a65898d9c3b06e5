using Vorlix;

// The Annex in the order of its steps. Each goes to its place, plays the step of that room, and puts what is won into the pack or the chute.
public sealed partial class Walkthrough
{
    /// <summary>Each step begins and ends with empty hands, so that the game can be quit after any of them.</summary>
    Action[] FirstSteps => [ArriveInAnnex, TryArchWithMetal, FeedClerk, PostAlto, FetchCrank, InstallCrank];

    /// <summary>The first of three branches that can be played in any order: the caveman's fire, and the drumstick that fits the skeleton as a leg.</summary>
    Action[] FireSteps => [FetchMatches, WarmCaveman, FeedCaveman, PostBurble, FitRightLeg];

    /// <summary>The bathroom's window, the sunglasses behind it, and the dance floor beyond the rope.</summary>
    Action[] WindowSteps => [FetchRestroomKey, PostCorky, FreeWindow, LoseGlasses, FetchGlasses, JoinDancers, FetchCanister, PostFader];

    /// <summary>Slush for the bathroom's sink.</summary>
    Action[] PipeSteps => [FetchPipe, LayPipe];

    /// <summary>What needs all three branches, up to the key.</summary>
    Action[] LastSteps => [LeaveTapRunning, PostDunk, SeeOffGuard, FetchLeftLeg, FetchGoldTicket, OpenEgypt, FetchGear, InstallGear, BorrowCap, EnterStaffDoor, DisarmAlarm, LightPhoto, FetchBlueRecord, FetchPinkRecord, WinKey];

    Action[] OvertimeSteps => [PostGem, PostKite, BuryCapsule, FindEon, PostIcky, PostJammies];

    [Fact]
    public void The_Annex_can_be_won_by_day_and_begins_anew_after_a_reset()
    {
        StartTrained();
        EnterAnnex();
        var fresh = DescribeLevel();
        foreach (var play in (Action[])[.. FirstSteps, .. FireSteps, .. WindowSteps, .. PipeSteps, LeaveByLobby, EnterAnnex, .. LastSteps])
            play();

        HearOutHub();
        ResetAnnex();
        EnterAnnex();
        Assert.Equal(fresh, DescribeLevel());
        Assert.Equal((int)MacGuffin.State.Ghost, Visit.Find<MacGuffin>().CurrentStateIndex);
        Assert.All((ZedAveveData[])[Duvuvs.Alto, Duvuvs.Burble, Duvuvs.Corky, Duvuvs.Dunk, Duvuvs.Fader], static creature => Assert.True(creature.IsCollected));
    }

    [Fact]
    public void The_Annex_can_be_completed_in_overtime_with_a_quit_after_each_creature()
    {
        StartFrom(new("Training", levelCompleted: true, macGuffinTurnedIn: false), new("Annex", levelCompleted: true, macGuffinTurnedIn: true));
        HearOutHub();
        EnterAnnexOvertime();
        ArriveInOvertime();
        foreach (var play in OvertimeSteps[..^1])
        {
            play();
            SaveAndStartAgain();
            EnterAnnexOvertime();
        }

        PostJammies();
        ReturnFromOvertime("Annex_OvertimeOutro_Back");
        Assert.True(VXServiceManager.IsAchievementUnlocked("HVL_DUVUV_ANNEX"));
    }

    [Fact]
    public void The_Annex_can_be_won_with_a_quit_after_each_step()
    {
        StartTrained();
        // The window comes last: with the canister in the pack, the guard lets nobody back into the museum.
        foreach (var play in (Action[])[.. FirstSteps, .. PipeSteps, .. FireSteps, .. WindowSteps, .. LastSteps])
        {
            EnterAnnex();
            var key = ItemManager.GetItem(NamedAssets.ItemKind("trophy_key"))!;
            Assert.True(key.AttachableItem!.IsAttached && !key.InteractiveObject.CanBeSelected(), $"The key hangs out of reach before {play.Method.Name}");
            play();
            SaveAndStartAgain();
        }

        Assert.True(LevelManager.instance!.IsLevelCompleted(Levels.Annex));
    }

    /// <summary>Where each item is, whether it can be taken, and the state of everything that has one, but for the key.</summary>
    static List<string> DescribeLevel() =>
    [
        .. Scenes.FindAll<Item>(includeInactive: true).Select(static item =>
            $"{item.Object.Name} {item.Object.ActiveInHierarchy} {item.InteractiveObject.CanBeSelected()} {item.AttachableItem?.AttachPoint?.Object.Name ?? $"{item.Transform.Position:0.0}"}"),
        .. Scenes.FindAll<StateMachine>(includeInactive: true).Where(static machine => machine is not MacGuffin).Select(static machine => $"{machine.Object.Name} {machine.CurrentStateIndex}"),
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

    void FetchMatches()
    {
        GoTo("Bathroom_Sink");
        TakeMatches();
        Player.Pocket();
    }

    void WarmCaveman()
    {
        GoTo("Museum_Caveman");
        Player.TakeFromPocket("matchbox");
        LightFire();
    }

    void FetchRestroomKey()
    {
        GoTo("DanceClub_Bar");
        TakeRestroomKey();
    }

    void FreeWindow()
    {
        VisitDeck(Bathroom.Deck.Tub);
        Player.TakeFromPocket("restroom_key");
        UnlockWindow();
    }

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

    void LayPipe()
    {
        GoTo("DanceClub_Bar");
        FitPipe();
    }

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
        Player.PutOn("SkeletonLeftLeg", DesktopAction.LeftHand);
        // Only an empty hand can open the pack.
        Player.Pocket();
        Assert.Null(DeskPlayer.HeldBy());
    }

    void FetchGoldTicket()
    {
        TakeGoldTicket();
        Player.Pocket();
    }

    void OpenEgypt()
    {
        GoTo("Museum_Booth");
        Player.TakeFromPocket(AnnexItems.GoldTicket.Name);
        FeedGoldTicket();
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
        Assert.Equal(AnnexGoals.Dance, GoalManager.GetNextGoal());
        GoTo("Museum_Dance");
        Player.TakeFromPocket(AnnexItems.PinkRecord.Name);
        Dance();
        UntilIn(Levels.Hub);
        Picture("back-in-the-hub");
    }
}
