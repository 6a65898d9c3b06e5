// Dozewell by day, in the order of its steps. Each goes to its place, plays the step of that room, and puts what is won into the pack or the chute.
public sealed partial class Walkthrough
{
    List<Color> _recipe = [];

    /// <summary>The television works, and the fisherman's boat lies over the gator.</summary>
    Action[] BoatSteps => [MeetOtto, FetchAntenna, SeeShoeSnatched, TuneIn, PostRerun, FetchCabinKey, PostMinnow, ParkBoat, FetchSeed];

    /// <summary>Half power for the station, and an open charger.</summary>
    Action[] SunlightSteps => [FetchStinger, PostRinger, RidStationOfPlant, PostTuber, AimMirrors, FetchFlower, OpenCage];

    /// <summary>Lunch in the keeper's smoke, and the frog's big battery.</summary>
    Action[] SmokeSteps => [FetchSmallBattery, GetSmallBatteryCharged, FetchBulb, FetchHoney, WinBigBattery];

    /// <summary>Full power, the moon pushed away, and the shoe from below the boat.</summary>
    Action[] ReactorSteps => [ChargeBigBattery, WipeWindow, LearnCode, PowerReactor, PushMoon];

    /// <summary>Shoe, medal and cube.</summary>
    Action[] CubeSteps => [FetchShoe, FreeThrone, WinMedal, ReturnBattery, PostLoafer, WinCube];

    Action[] DaySteps => [.. BoatSteps, .. SunlightSteps, .. SmokeSteps, .. ReactorSteps, .. CubeSteps];

    [Fact]
    public void Dozewell_can_be_won_by_day()
    {
        Begin(Visit.To<Dozewell>());
        foreach (var play in DaySteps)
            play();
    }

    [Fact]
    public void Dozewell_can_be_won_with_a_quit_after_each_step_and_channels_switched_in_between()
    {
        StartFrom(new("Training", levelCompleted: true, macGuffinTurnedIn: false), new("Annex", levelCompleted: true, macGuffinTurnedIn: true));
        HearOutHub();
        foreach (var play in DaySteps)
        {
            EnterDozewell();
            InTwoGoes.GetValueOrDefault(play, play)();
            if (play != CubeSteps[^1])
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
        Post(Duvuvs.Rerun);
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
        Player.TakeFromPocket(Duvuvs.Minnow.Name);
        Post(Duvuvs.Minnow);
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
        Post(Duvuvs.Ringer);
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
        Post(Duvuvs.Tuber);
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

    void GetSmallBatteryCharged()
    {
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
            Assert.True(IsHoneyed(), "the awning drips honey");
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
        Post(Duvuvs.Loafer);
    }

    void UnlockAirlock()
    {
        // All that came before has completed its goal, on an earlier visit too.
        Assert.Equal(DozewellGoals.Airlock, GoalManager.GetNextGoal());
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
