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

    Action[] DaySteps => [.. BoatSteps, .. SunlightSteps, .. SmokeSteps, .. ReactorSteps, .. CubeSteps];

    /// <summary>What needs a channel can be left half done for another one, and finished later.</summary>
    Dictionary<Action, Action> InTwoGoes => new()
    {
        [FetchCabinKey] = FetchCabinKeyInTwoGoes,
        [PostMinnow] = PostMinnowInTwoGoes,
        [ParkBoat] = ParkBoatInTwoGoes,
        [OpenCage] = OpenCageInTwoGoes,
        [BringSmoke] = BringSmokeInTwoGoes,
        [ChargeReactorBattery] = ChargeReactorBatteryInTwoGoes,
        [LearnCode] = LearnCodeInTwoGoes,
        [FreeThrone] = FreeThroneInTwoGoes,
        [WinCube] = WinCubeInTwoGoes,
    };

    [Fact]
    public void Dozewell_by_day()
    {
        Begin(Visit.To<Dozewell>());
        foreach (var play in DaySteps)
            play();
    }

    [Fact]
    public void Dozewell_with_the_game_quit_after_each_step_and_the_channel_switched_within()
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

    // ---- the same steps, left for another channel and finished later

    /// <summary>The boat finishes its trip by itself.</summary>
    void FetchCabinKeyInTwoGoes()
    {
        Watch(2);
        GoTo("Swamp_Pier");
        ThrowWorm(_byPier);
        Visit.Wait(2);
        Watch(1);
        Watch(2);
        GoTo("Swamp_Pier");
        Player.Take("cabin_key");
        Player.Pocket();
    }

    void PostMinnowInTwoGoes()
    {
        GoTo("Swamp_Pier");
        HitFisherman();
        Visit.Wait(3);
        Watch(1);
        GoTo("Swamp_Pier");
        Player.Take(Duvuvs.Minnow.Name);
        Post(Duvuvs.Minnow);
        Watch(2);
    }

    /// <summary>Bait that nobody sees changes nothing.</summary>
    void ParkBoatInTwoGoes()
    {
        Watch(3);
        GoTo("Swamp_Pier");
        ThrowWorm(_byChimney);
        Visit.Wait(3);
        Watch(2);
        ParkBoat();
    }

    void OpenCageInTwoGoes()
    {
        GoTo("SpaceStation_Entry");
        RestHandOn(ENTRY_BALL, seconds: 0.6f);
        Watch(2);
        Watch(3);
        OpenCage();
    }

    /// <summary>Whoever leaves the smoke has to fill the comb again.</summary>
    void BringSmokeInTwoGoes()
    {
        Watch(1);
        MeetKeeper();
        GoTo(PANEL);
        Player.TakeFromPocket("small_battery");
        FillComb();
        SeeSmoke();
        Player.Take("small_battery");
        Player.Pocket();
        Watch(2);
        BringSmoke();
    }

    void ChargeReactorBatteryInTwoGoes()
    {
        Watch(3);
        GoTo("SpaceStation_Control");
        Player.TakeFromPocket("big_battery");
        Player.PutOn("charger_ring");
        Visit.Wait(4);
        Player.Take("big_battery");
        Player.Pocket();
        Watch(2);
        ChargeReactorBattery();
    }

    /// <summary>Four keys clear the readout again.</summary>
    void LearnCodeInTwoGoes()
    {
        GoTo("SpaceStation_Keypad");
        for (var key = 0; key < 4; key++)
            PushKey(key);

        Visit.Wait(3);
        Watch(2);
        Watch(3);
        LearnCode();
    }

    void FreeThroneInTwoGoes()
    {
        Watch(1);
        MeetKeeper();
        FillOneCell();
        Watch(2);
        FreeThrone();
    }

    /// <summary>The open door waits for an astronaut.</summary>
    void WinCubeInTwoGoes()
    {
        Watch(1);
        UnlockAirlock();
        Watch(3);
        ReceiveCube();
    }

    /// <summary>Sets the television to a channel.</summary>
    void Watch(int channel)
    {
        GoTo("LivingRoom_Set");
        TurnDial(channel);
    }
}
