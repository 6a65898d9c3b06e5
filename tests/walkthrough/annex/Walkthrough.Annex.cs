using Vorlix;

// The Annex by day, as one run.
public sealed partial class Walkthrough
{
    string? _dataFolder;

    /// <summary>Each step begins and ends with empty hands, so that the game can be quit after any of them.</summary>
    Action[] FirstSteps => [ArriveInAnnex, TryArchWithMetal, FeedClerk, PostAlto, FetchCrank, InstallCrank];

    /// <summary>The first of three branches that can be played in any order: fire, and a drumstick that is a leg.</summary>
    Action[] FireSteps => [FetchMatches, WarmCaveman, FeedCaveman, PostBurble, FitRightLeg];

    /// <summary>The bathroom's window, the sunglasses behind it, and the dance floor beyond the rope.</summary>
    Action[] WindowSteps => [FetchRestroomKey, PostCorky, FreeWindow, LoseGlasses, FetchGlasses, JoinDancers, FetchCanister, PostFader];

    /// <summary>Slush for the bathroom's sink.</summary>
    Action[] PipeSteps => [FetchPipe, LayPipe];

    /// <summary>What needs all three branches, up to the key.</summary>
    Action[] LastSteps => [LeaveTapRunning, PostDunk, SeeOffGuard, FetchLeftLeg, FetchGoldTicket, OpenEgypt, FetchGear, InstallGear, BorrowCap, EnterStaffDoor, DisarmAlarm, LightPhoto, FetchBlueRecord, FetchPinkRecord, WinKey];

    Action[] OvertimeSteps => [PostGem, PostKite, BuryCapsule, FindEon, PostIcky, PostJammies];

    [Fact]
    public void The_Annex_by_day()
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

    /// <summary>The game is quit after each creature.</summary>
    [Fact]
    public void The_Annex_in_overtime()
    {
        StartWith(new("Training", levelCompleted: true, macGuffinTurnedIn: false), new("Annex", levelCompleted: true, macGuffinTurnedIn: true));
        HearOutHub();
        EnterOvertime();
        ArriveInOvertime();
        foreach (var play in OvertimeSteps[..^1])
        {
            play();
            SaveAndStartAgain();
            EnterOvertime();
        }

        PostJammies();
        ReturnFromOvertime("Annex_OvertimeOutro_Back");
        Assert.True(VXServiceManager.IsAchievementUnlocked("HVL_DUVUV_ANNEX"));
    }

    [Fact]
    public void The_Annex_with_the_game_quit_after_each_step()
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
        StartWith(new LevelSaveData("Training", levelCompleted: true, macGuffinTurnedIn: false));
        HearMessage();
    }

    void StartWith(params LevelSaveData[] progress)
    {
        _dataFolder = Directory.CreateTempSubdirectory("Havrel").FullName;
        File.WriteAllText(Path.Combine(_dataFolder, SaveManager.GetFileName(0)), RecordJson.Write(new SaveSlotData { slotInUse = true, levelSaveData = [.. progress] }));
        StartAgain();
    }

    /// <summary>A ride saves the game.</summary>
    void SaveAndStartAgain()
    {
        RideTo(Cabin.CurrentFloor!.Data.FloorNumber == 1 ? 3 : 1);
        StartAgain();
    }

    /// <summary>Quits, and goes on from the menu.</summary>
    /// <param name="level">Where that leads, if not to the hub.</param>
    void StartAgain(Func<LevelData>? level = null)
    {
        _window?.Dispose();
        _window = null;
        Visit?.Dispose();
        Begin(Visit.FromTheStart(_dataFolder));
        ChooseSlot(0);
        PushGo(level?.Invoke() ?? Levels.Hub);
    }

    /// <summary>She talks about the key, and the CEO sends another message.</summary>
    internal void HearOutHub()
    {
        const float PATIENCE = 40;      // seconds
        for (var end = Time.Now + PATIENCE; Time.Now < end; Visit.Wait(0.5f))
        {
            if (Visit.Bubbles.Count > 0)
                Player.Continue();
        }
    }

    /// <summary>After the last creature the operator sends the player home.</summary>
    void ReturnFromOvertime(string lastLine)
    {
        ListenUntil(lastLine);
        Player.Continue();
        UntilIn(Levels.Hub);
        EndStep();
    }

    void EnterOvertime()
    {
        RideTo(1);
        Player.TeleportTo("AnnexGate_Gate");
        ScanAndEnter("AnnexGate", "Overtime", Levels.AnnexOvertime);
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
        EnterOffice();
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

    // ---- creatures

    /// <summary>Carries the creature in the right hand to the cabin's chute.</summary>
    void Post(ZedAveveData creature)
    {
        EnterCabin();
        Player.Post();
        Assert.True(creature.IsCollected);
    }

    void PostAlto()
    {
        FindAlto();
        Post(Duvuvs.Alto);
    }

    void PostBurble()
    {
        FindBurble();
        Post(Duvuvs.Burble);
    }

    void PostCorky()
    {
        GoTo("DanceClub_Door");
        FindCorky();
    }

    void PostFader()
    {
        GoTo("DanceClub_Door");
        FindFader();
    }

    void PostDunk()
    {
        FindDunk();
        Post(Duvuvs.Dunk);
    }

    void PostGem()
    {
        TakeCodeRing();
        FindGem();
        Post(Duvuvs.Gem);
    }

    void PostKite()
    {
        TakeEgg();
        FindKite();
        Post(Duvuvs.Kite);
    }

    void PostIcky()
    {
        GoTo("DanceClub_Bar");
        Player.Grab("nappy_pin");
        PrickJacket();
        Player.Click(DesktopAction.Throw);
        FindIcky();
        Post(Duvuvs.Icky);
    }

    /// <summary>The milk is warmed at the caveman's fire.</summary>
    void PostJammies()
    {
        GoTo("DanceClub_Door");
        FillNightBottle();
        GoTo("Museum_Caveman");
        Player.LookAt("campfire");
        Player.Hold();
        Visit.Until(() => Visit.Find<NightBottle>().IsWarm, seconds: 6, "the milk is warm");
        Player.Release();
        GoTo("DanceClub_Door");
        FindJammies();
    }
}
