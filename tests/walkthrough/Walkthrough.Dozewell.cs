// Dozewell by day, as one run.
public sealed partial class Walkthrough
{
    List<Color> _recipe = [];

    /// <summary>The television works, and the fisherman's boat lies over the gator.</summary>
    Action[] BoatSteps => [MeetOtto, FetchAntenna, SeeShoeSnatched, TuneIn, PostRerun, FetchCabinKey, PostMinnow, ParkBoat, FetchSeed];

    /// <summary>Half power for the station, and an open charger.</summary>
    Action[] SunlightSteps => [FetchStinger, PostRinger, RidStationOfPlant, PostTuber, AimMirrors, FetchFlower, OpenCage];

    /// <summary>Lunch in the keeper's smoke, and the frog's big battery.</summary>
    Action[] SmokeSteps => [FetchEgg, ChargeEgg, BringSmoke, FetchHoney, WinBigBattery];

    /// <summary>Full power, the moon pushed away, and the shoe from below the boat.</summary>
    Action[] ReactorSteps => [ChargeReactorBattery, WipeWindow, LearnCode, PowerReactor, PushMoon];

    /// <summary>Shoe, medal and cube.</summary>
    Action[] CubeSteps => [FetchShoe, FreeThrone, WinMedal, ReturnBattery, PostLoafer, WinCube];

    [Fact]
    public void Dozewell_by_day()
    {
        Begin(Visit.To<Dozewell>());
        foreach (var play in (Action[])[.. BoatSteps, .. SunlightSteps, .. SmokeSteps, .. ReactorSteps, .. CubeSteps])
            play();
    }

    [Fact]
    public void Dozewell_with_the_game_quit_after_each_step()
    {
        StartWith(new("Training", levelCompleted: true, macGuffinTurnedIn: false), new("Annex", levelCompleted: true, macGuffinTurnedIn: true));
        HearOutReception();
        foreach (var play in (Action[])[.. BoatSteps, .. SunlightSteps, .. SmokeSteps, .. ReactorSteps, .. CubeSteps])
        {
            EnterDozewell();
            play();
            if (play != CubeSteps[^1])
                SaveAndStartAgain();
        }
    }

    /// <summary>Goes in through the hub's gate.</summary>
    void EnterDozewell()
    {
        RideTo(2);
        Player.TeleportTo("DozewellGate_Gate");
        ScanAndEnter("DozewellGate", "Day", Levels.Dozewell);
    }

    void FetchAntenna()
    {
        Satellite();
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
        Tuber();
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

    void FetchEgg()
    {
        SlapHen();
        Player.Pocket();
    }

    void ChargeEgg()
    {
        GoTo("SpaceStation_Control");
        Player.TakeFromPocket("small_battery");
        ChargeSmallBattery(_recipe);
        Player.Pocket();
    }

    void BringSmoke()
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

    /// <summary>Honey dries up when the game is quit, but the awning goes on dripping.</summary>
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

    void ChargeReactorBattery()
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

    /// <summary>Robs the queen of her shoe, and floods the swamp for the gator, who would give anything for it.</summary>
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

    /// <summary>Ends back in the hub.</summary>
    void WinCube()
    {
        // All that came before has completed its goal, on an earlier visit too.
        Assert.Equal(DozewellGoals.Airlock, GoalManager.GetNextGoal());
        GoTo(TRACTOR);
        Player.TakeFromPocket("queen_medal");
        OpenAirlock();
        TakeCube();
        UntilIn(Levels.Hub);
        Picture("back-in-the-hub");
    }

    /// <summary>Sets the television to a channel.</summary>
    void Watch(int channel)
    {
        GoTo("LivingRoom_Set");
        TurnDial(channel);
    }
}
