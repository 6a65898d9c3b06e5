// Dozewell by day, in the order of its steps. Each goes to its place, plays the step of that room, and puts what is won into the pack or
// the chute.
internal sealed partial class Walkthrough
{
    List<Color> _recipe = [];

    /// <summary>The television works, and the fisherman's boat lies over the gator.</summary>
    Step[] BoatSteps =>
        [
            new(MeetOtto, static () => Here == "LivingRoom_Set"),
            new(FetchAntenna, static () => IsInPack("rabbit_ears")),
            new(SeeShoeSnatched, () => Visit.Find<GatorCharacter>().CurrentState == GatorCharacter.State.Lounging),
            new(TuneIn, static () => IsReached(DozewellGoals.Television)),
            new(PostRerun, static () => Creatures.Rerun.IsCollected),
            new(FetchCabinKey, static () => IsInPack("cabin_key")),
            new(PostMinnow, static () => Creatures.Minnow.IsCollected),
            new(ParkBoat, static () => IsReached(DozewellGoals.Park)),
            new(FetchSeed, static () => IsInPack("sunflower_seed")),
        ];

    /// <summary>Half power for the station, and an open charger.</summary>
    Step[] SunlightSteps =>
        [
            new(FetchStinger, static () => IsInPack("bee_stinger") && IsInPack("sunflower_seed")),
            new(PostRinger, static () => Creatures.Ringer.IsCollected),
            new(RidStationOfPlant, static () => IsReached(DozewellGoals.Plant)),
            new(PostTuber, static () => Creatures.Tuber.IsCollected),
            new(AimMirrors, static () => IsReached(DozewellGoals.Sunlight)),
            new(FetchFlower, static () => IsInPack("sunflower")),
            new(OpenCage, static () => IsReached(DozewellGoals.Cage)),
        ];

    /// <summary>Lunch in the keeper's smoke, and the frog's big battery.</summary>
    Step[] SmokeSteps =>
        [
            new(FetchSmallBattery, static () => IsInPack("small_battery")),
            new(GetSmallBatteryCharged, static () => IsReached(DozewellGoals.Charge) && IsInPack("small_battery")),
            new(FetchBulb, static () => IsInPack("reactor_bulb")),
            new(FetchHoney, static () => IsReached(DozewellGoals.Honey)),
            new(WinBigBattery, static () => IsInPack("big_battery") && IsInPack("reactor_bulb")),
        ];

    /// <summary>Full power, the moon pushed away, and the shoe from below the boat.</summary>
    Step[] ReactorSteps =>
        [
            new(ChargeBigBattery, static () => IsReached(DozewellGoals.Formula) && IsInPack("big_battery")),
            new(WipeWindow, () => Visit.Find<GooWindow>().CurrentState == GooWindow.State.Wiped),
            new(LearnCode, static () => IsReached(DozewellGoals.Code)),
            new(PowerReactor, static () => IsReached(DozewellGoals.Tune)),
            new(PushMoon, static () => IsReached(DozewellGoals.Tide)),
        ];

    /// <summary>Shoe, medal and cube.</summary>
    Step[] CubeSteps =>
        [
            new(FetchShoe, static () => IsInPack("queen_shoe")),
            new(FreeThrone, static () => IsReached(DozewellGoals.Clog) && IsInPack("big_battery")),
            new(WinMedal, static () => IsInPack("queen_medal")),
            new(ReturnBattery, () => Visit.Find<SpaceStationPowerController>().CurrentStateIndex > 1),
            new(PostLoafer, static () => Creatures.Loafer.IsCollected),
            new(WinCube, static () => LevelManager.instance!.IsLevelCompleted(Levels.Dozewell)),
        ];

    Step[] DozewellSteps => [.. BoatSteps, .. SunlightSteps, .. SmokeSteps, .. ReactorSteps, .. CubeSteps];

    internal void WinDozewell()
    {
        Begin(Visit.To<Dozewell>());
        Play(DozewellSteps);
    }

    /// <summary>Switches the television's channels in between.</summary>
    internal void WinDozewellWithQuits()
    {
        StartFrom(
            new("Training", levelCompleted: true, macGuffinTurnedIn: false),
            new("Annex", levelCompleted: true, macGuffinTurnedIn: true)
        );
        HearOutHub();
        foreach (var step in DozewellSteps)
        {
            EnterDozewell();
            Play(step with { Play = InTwoGoes.GetValueOrDefault(step.Play, step.Play) });
            if (step.Play != WinCube)
                SaveAndStartAgain();
        }
    }

    void FetchAntenna()
    {
        TakeAntenna();
        Player.Pocket();
    }

    void PostRerun()
    {
        KnockRerunLoose();
        Post(Creatures.Rerun);
    }

    void FetchCabinKey()
    {
        Watch(2);
        GoTo("Swamp_Pier");
        CallBoat();
    }

    void PostMinnow()
    {
        TakeMinnow();
        EnterCabin();
        Player.TakeFromPocket(Creatures.Minnow.Name);
        Post(Creatures.Minnow);
    }

    void FetchSeed()
    {
        GoTo("Swamp_Door");
        Player.TakeFromPocket("cabin_key");
        OpenCabin();
    }

    /// <summary>Spends the seed, and gets it back as change.</summary>
    void FetchStinger()
    {
        GoTo("Hive_Stall");
        Player.TakeFromPocket("sunflower_seed");
        BuyStinger();
        Player.Pocket();
        _recipe = ReadHatch();
    }

    /// <summary>The candle on the game's button wants a pepper from Otto's tree.</summary>
    void PostRinger()
    {
        ShakePepper();
        GoTo("Hive_Stall");
        Player.TakeFromPocket("pepper 1");
        MeltCandle();
        FindRinger();
        Post(Creatures.Ringer);
    }

    void RidStationOfPlant()
    {
        Watch(3);
        GoTo(LAB);
        Player.TakeFromPocket("bee_stinger");
        PopPlant();
        Player.Pocket();
    }

    void PostTuber()
    {
        GoTo(LAB);
        Player.TakeFromPocket("bee_stinger");
        DigUpTuber();
        Post(Creatures.Tuber);
    }

    void FetchFlower()
    {
        GoTo(LAB);
        Player.TakeFromPocket("sunflower_seed");
        GrowFlower();
        Player.Pocket();
    }

    void OpenCage()
    {
        GoTo("SpaceStation_Entry");
        HoldHands();
    }

    void FetchSmallBattery()
    {
        SlapHen();
        Player.Pocket();
    }

    /// <summary>Looks into the hatch again if the recipe is forgotten.</summary>
    void GetSmallBatteryCharged()
    {
        if (_recipe is [])
            _recipe = ReadHatch();

        GoTo("SpaceStation_Control");
        Player.TakeFromPocket("small_battery");
        ChargeSmallBattery(_recipe);
        Player.Pocket();
    }

    void FetchBulb()
    {
        Watch(1);
        MeetKeeper();
        GoTo(PANEL);
        Player.TakeFromPocket("small_battery");
        FillComb();
        SeeSmoke();
        TakeLunch();
        Player.Pocket();
    }

    void FetchHoney()
    {
        GoTo("Hive_Stall");
        Player.TakeFromPocket("sunflower");
        GetHoney();
    }

    /// <summary>The honey on the hand is gone after a quit, but the stall's awning still drips.</summary>
    void WinBigBattery()
    {
        if (!IsHoneyed())
        {
            GoTo("Hive_Stall");
            Player.BringTo("bowl_place", seconds: 3);
            Visit.Expect(IsHoneyed(), "the awning drips honey");
        }

        GoTo("Swamp_Porch");
        Player.TakeFromPocket("reactor_bulb");
        LightLamp();
        FeedFrog();
        Player.Pocket();
        Player.Take("reactor_bulb");
        Player.Pocket();
    }

    void ChargeBigBattery()
    {
        Watch(3);
        GoTo("SpaceStation_Control");
        Player.TakeFromPocket("big_battery");
        FollowCharades();
        Player.Pocket();
    }

    void LearnCode()
    {
        GoTo("SpaceStation_Keypad");
        ReadCode();
    }

    void PowerReactor()
    {
        GoTo("SpaceStation_Reactor");
        Player.TakeFromPocket("big_battery");
        StartReactor();
        Player.TakeFromPocket("reactor_bulb");
        TuneReactor();
    }

    void FetchShoe()
    {
        GoTo("Swamp_Pier");
        TakeShoe();
        Player.Pocket();
    }

    /// <summary>Borrows the reactor's battery for the bees' lift.</summary>
    void FreeThrone()
    {
        if (!IsReached(DozewellGoals.Clog))
        {
            GoTo("SpaceStation_Reactor");
            Player.Take("big_battery");
            Player.Pocket();
            Watch(1);
            MeetKeeper();
            GoTo(PANEL);
            OpenHatch();
            Player.Take("small_battery");
            Player.Pocket();
            Player.TakeFromPocket("big_battery");
            ClogSmoker();
            SeeKeeperOff();
        }

        GoTo(PANEL);
        OpenHatch();
        Player.Take("big_battery");
        Player.Pocket();
    }

    void WinMedal()
    {
        GoTo("Hive_Throne");
        Player.TakeFromPocket("queen_shoe");
        FitShoe();
        Player.Pocket();
    }

    void ReturnBattery()
    {
        GoTo("SpaceStation_Reactor");
        Player.TakeFromPocket("big_battery");
        StartReactor();
    }

    /// <summary>Takes the shoe off the queen again, pulls the moon back for high tide, and throws the shoe to the gator.</summary>
    void PostLoafer()
    {
        GoTo("Hive_Throne");
        Player.Drag("worn_shoe", 0, 400);
        Player.Take("queen_shoe");
        Player.Pocket();
        PullMoon();
        GoTo("Swamp_Pier");
        Player.TakeFromPocket("queen_shoe");
        FindLoafer();
        Post(Creatures.Loafer);
    }

    void UnlockAirlock()
    {
        // All that came before has completed its goal, on an earlier visit too.
        Visit.Expect(GoalManager.GetNextGoal() == DozewellGoals.Airlock);
        GoTo(TRACTOR);
        Player.TakeFromPocket("queen_medal");
        OpenAirlock();
    }

    void WinCube()
    {
        UnlockAirlock();
        ReceiveCube();
    }

    /// <summary>Ends back in the hub.</summary>
    void ReceiveCube()
    {
        GoTo(TRACTOR);
        TakeCube();
        UntilIn(Levels.Hub);
        Picture("back-in-the-hub");
    }
}
