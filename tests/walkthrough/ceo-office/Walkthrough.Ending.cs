using static TestSubjectCharacter.State;

// The visit with the cube, from the gold lift to the roof. Each step begins and ends with empty hands.
internal sealed partial class Walkthrough
{
    const string CARPET = "CEOOffice_Carpet",
        DESK = "CEOOffice_Desk",
        TABLE = "CEOOffice_Table",
        CONSOLE = "CEOOffice_Console";
    const string DISH = "CEOOffice_Ice",
        MACHINE = "CEOOffice_Popcorn",
        SIDEBOARD = "CEOOffice_Sideboard";
    const string FIRST_BATTERY = "Office_FirstBattery",
        SECOND_BATTERY = "Office_SecondBattery";

    /// <summary>
    /// Where the runner jumps from the middle of each stretch of green floor, in metres from the start of the video game.
    /// </summary>
    internal static readonly float[] VideoGameJumps = [10, 19, 29, 49, 58];

    /// <summary>Until Bud and Karen are free again.</summary>
    Step[] RescueSteps =>
        [
            new(MeetVolunteers, static () => IsReached(OfficeGoals.Volunteers)),
            new(GrantWishes, static () => IsReached(OfficeGoals.Cube)),
            new(ReadScroll),
            new(OpenSafe, static () => IsReached(OfficeGoals.Safe) && IsInPack("honey")),
            new(SummonFirstBattery, static () => IsReached(OfficeGoals.Battery) && IsInPack(FIRST_BATTERY)),
            new(PromoteBud, static () => IsReached(OfficeGoals.Game)),
            new(PopBalloons, static () => IsReached(OfficeGoals.Hat)),
            new(ThawKaren, static () => IsReached(OfficeGoals.Ice)),
        ];

    /// <summary>The popcorn, the way through the screen and the power, which can be won in any order.</summary>
    Step[][] LastBranches =>
        [
            [
                new(ScratchBoard, static () => IsReached(OfficeGoals.Scratch) && IsInPack("sponge")),
                new(GrowCorn, static () => IsInPack("corn")),
                new(FillDrum, static () => IsReached(OfficeGoals.Drum)),
            ],
            [new(BurnScreen, static () => IsReached(OfficeGoals.BurntScreen))],
            [
                new(DropCheese, static () => IsReached(OfficeGoals.Cheese) && IsInPack("cheese")),
                new(SummonSecondBattery, static () => IsInPack(SECOND_BATTERY)),
                new(PowerProjector, static () => IsReached(OfficeGoals.Power)),
            ],
        ];

    Step[] EndingSteps => [.. RescueSteps, .. LastBranches.SelectMany(static branch => branch)];

    /// <summary>From the reception to the roof.</summary>
    internal void PlayEndingFromHub()
    {
        StartWithCube();
        TakeGoldLift(Levels.OfficeEnding);
        PlayEnding(EndingSteps);
        WalkOverRoof();
    }

    /// <summary>The same in another order, with the game quit after each step.</summary>
    internal void PlayEndingWithQuits()
    {
        StartWithCube();
        TakeGoldLift(Levels.OfficeEnding);
        PlayEnding([.. RescueSteps, .. LastBranches.Reverse().SelectMany(static branch => branch)], afterEach: QuitInOffice);
    }

    void StartWithCube()
    {
        StartFrom(
            new("Training", levelCompleted: true, macGuffinTurnedIn: false),
            new("Annex", levelCompleted: true, macGuffinTurnedIn: true),
            new("Dozewell", levelCompleted: true, macGuffinTurnedIn: false)
        );
    }

    /// <summary>From anywhere in the hub, with a trophy in the pack.</summary>
    void TakeGoldLift(LevelData level)
    {
        if (Here != "Lobby_Counter")
        {
            RideTo(0);
            Player.TeleportTo("Lobby_Counter");
        }

        HearOutHub();
        Player.TeleportTo("Lobby_Lift");
        Visit.Wait(1.5f);
        Player.AimTeleport("Lobby_Office");
        UntilIn(level);
        EndStep();
    }

    /// <summary>The last step starts the last scene.</summary>
    void PlayEnding(Step[] steps, Action? afterEach = null)
    {
        ArriveInOffice("Office_EndingIntro_Volunteers");
        foreach (var step in steps)
        {
            Play(step);
            if (step != steps[^1])
                afterEach?.Invoke();
        }

        SeeSunRise();
    }

    /// <summary>Each step aside saves the game. Whoever goes on comes back to the cabin.</summary>
    void QuitInOffice()
    {
        Player.TeleportTo(Here == MACHINE ? DISH : MACHINE);
        LoadHere();
        StartAgain(static () => Levels.OfficeEnding);
        Visit.Wait(3);
        Assert.Equal(FloorBuilder.CabinPoint.Name, Here);
        Player.TeleportTo(CARPET);
    }

    /// <summary>The vote, the spell, and what comes of it.</summary>
    void GrantWishes()
    {
        GoTo(DESK);
        PlayInTurn(Vote, BeginSpell, WatchPossession, HearBriefing);
    }

    void ReadScroll()
    {
        RaiseProjector();
        GoTo(TABLE);
        Player.Hold("pull");
        Player.MoveMouse(0, 400);
        Picture("recipes");
        Player.Release();
        EndStep();
    }

    internal void OpenSafe()
    {
        GoTo(TABLE);
        Player.LookAt("SafeDial");
        Player.Scroll(-1);
        Player.Drag("SafeLever", 300, 0);
        Visit.Wait(1.2f);
        TakeAlong("honey");
        EndStep();
    }

    void SummonFirstBattery()
    {
        GoTo(CONSOLE);
        TakeAlong("butter");
        Summon(FIRST_BATTERY, "honey", "butter");
        EndStep();
    }

    /// <summary>Wins the video game, which brings Bud back.</summary>
    void PromoteBud()
    {
        GoTo(CONSOLE);
        Player.TakeFromPocket(FIRST_BATTERY);
        Player.PutOn("GameConsoleBattery");
        var (game, runner) = (Visit.Find<VideoGame>(), Visit.Find<VideoGameCharacter>());
        Player.Push("Game button");
        Visit.Until(() => game.IsPlaying, seconds: 4);
        foreach (var jump in VideoGameJumps)
        {
            Visit.Until(() => runner.Transform.Position.X - game.Transform.Position.X >= jump, seconds: 8);
            Player.Click();
        }

        Visit.Until(() => Visit.Find<BudTestSubjectCharacter>().CurrentStateIndex == (int)Released, seconds: 6);
        ListenUntil("Bud_Back_Warm");
        Player.Continue();
        EndStep();
    }

    void PopBalloons()
    {
        GoTo(CONSOLE);
        Player.Take("Office_Stinger1");
        GoTo(SIDEBOARD);
        for (var i = 0; i < 3; i++)
            PopBalloon($"Balloon{i}");

        Player.Pocket();
        // She speaks, and the eyes come down from the balloons.
        Player.LookAt(Visit.Find<CEOOfficeTrainerCharacter>().BodyRefs._Head!.Position);
        Visit.Until(VXTeleportManager.CanTeleport, seconds: 8);
        EndStep();
    }

    /// <summary>A balloon bobs, so the first stab may miss.</summary>
    void PopBalloon(string balloon)
    {
        for (var stabs = 0; !Visit.Find<Balloon>(balloon).IsPopped; stabs++)
        {
            Assert.True(stabs < 3, $"{balloon} is out of reach");
            Player.BringTo(balloon);
        }
    }

    /// <summary>Lights Tammy's hat at Bud's hair, and melts Karen's ice with it.</summary>
    void ThawKaren()
    {
        GoTo(SIDEBOARD);
        Player.Take("straw_hat");
        LightHat();
        GoTo(DISH);
        Player.Hold("ice");
        Visit.Wait(3);
        // It has sunk, and the eyes follow it.
        Player.LookAt("ice");
        Visit.Until(() => Visit.Find<KarenTestSubjectCharacter>().CurrentStateIndex == (int)Released, seconds: 8);
        Player.Release();
        Player.PutOn(new Vector3(2.6f, 0, 3));
        EndStep();
    }

    /// <summary>Makes Tammy cover her ears, so that she drops her sponge.</summary>
    void ScratchBoard()
    {
        GoTo(CONSOLE);
        TakeAlong("Office_Stinger3");
        GoTo(DISH);
        Player.Take("chalkboard");
        GoTo(SIDEBOARD);
        Player.PutOn("Easel");
        Player.TakeFromPocket("Office_Stinger3");
        Player.BringTo("chalkboard", seconds: 1);
        Picture("covers-ears");
        Player.Pocket();
        TakeAlong("sponge");
        EndStep();
    }

    void GrowCorn()
    {
        GoTo(DISH);
        Player.TakeFromPocket("sponge");
        Player.BringTo("dish", seconds: 1);
        Visit.Expect(Visit.Find<Sponge>().IsWet);
        Player.Pocket();
        GoTo(SIDEBOARD);
        Player.Take("chalkboard");
        GoTo(TABLE);
        Player.PutOn("SummoningIngredient_1");
        Summon("corn", "sponge");
        EndStep();
    }

    void FillDrum()
    {
        GoTo(MACHINE);
        Player.TakeFromPocket("corn");
        Player.PutOn("PopcornHopper");
        Visit.Until(() => Visit.Find<PopcornMachine>().HasCorn, seconds: 5);
        RaiseProjector();
        Player.Take("drum");
        GoTo(MACHINE);
        Player.PutOn("shelf_ring");
        Player.Push("drum_button");
        Player.Push("popcorn_button");
        Visit.Expect(Visit.Find<CEOProjectorCartridge>().HasPopcorn);
        Player.Take("drum");
        RaiseProjector();
        Player.PutOn("ProjectorDrum");
        EndStep();
    }

    void DropCheese()
    {
        GoTo(CARPET);
        Player.TakeFromPocket("Office_Stinger1");
        Player.ThrowAt("Balloon3");
        Visit.Until(() => Visit.Find<Balloon>("Balloon3").IsPopped, seconds: 3);
        Visit.Wait(4);
        FetchLost("Office_Stinger1");
        FetchLost("cheese");
        EndStep();
    }

    void SummonSecondBattery()
    {
        GoTo(CONSOLE);
        TakeAlong("Office_Stinger2");
        Summon(SECOND_BATTERY, "cheese", "Office_Stinger2");
        EndStep();
    }

    void PowerProjector()
    {
        GoTo(CONSOLE);
        TakeAlong(FIRST_BATTERY);
        RaiseProjector();
        Player.TakeFromPocket(FIRST_BATTERY);
        Player.PutOn("ProjectorBattery_1");
        Player.TakeFromPocket(SECOND_BATTERY);
        Player.PutOn("ProjectorBattery_2");
        Visit.Expect(Visit.Find<CEOOfficeProjector>().IsPowered);
        EndStep();
    }

    void BurnScreen()
    {
        GoTo(DISH);
        Player.Take("straw_hat");
        LightHat();
        RaiseProjector();
        Player.ThrowAt(new Vector3(0, 3.2f, 10));
        Visit.Until(() => Visit.Find<CEOOfficeProjectorScreen>().IsBurned, seconds: 3);
        // The fire has to be seen.
        Visit.Wait(0.7f);
        EndStep();
    }

    /// <summary>From Perk's jump to the roof.</summary>
    void SeeSunRise()
    {
        // Where the arrow points.
        Player.LookAt(new Vector3(0, 2.85f, 10.4f));
        ListenUntil("OfficeCEO_Again_Shut");
        Player.Click("Open book");
        ListenUntil("OfficeCEO_Review_Monday", seconds: 120);
        Player.Answer(yes: true);
        ListenUntil("OfficeCEO_Review_Lights");
        Player.Click(DesktopAction.Clap);
        Visit.Wait(0.8f);
        Player.Click(DesktopAction.Clap);
        ListenUntil("Tammy_Stairs_Down");
        Player.Continue();
        UntilIn(Levels.Credits);
        EndStep();
    }

    void RaiseProjector()
    {
        GoTo(DESK);
        if (!Visit.Find<CEOOfficeProjector>().IsActive)
            Player.Push("projector_button_cap");

        Visit.Wait(2);
        Visit.Expect(Visit.Find<CEOOfficeProjector>().IsActive);
    }

    void LightHat()
    {
        GoTo(CONSOLE);
        Player.BringTo("Quiff");
        Visit.Expect(Visit.Find<StrawHat>().IsOnFire);
    }

    /// <summary>Lays the ingredients from the pack on the free sockets, keeps a hand on the ball, and pockets what has appeared.</summary>
    void Summon(string result, params string[] ingredients)
    {
        GoTo(TABLE);
        foreach (var (index, ingredient) in ingredients.Index())
        {
            Player.TakeFromPocket(ingredient);
            Player.PutOn($"SummoningIngredient_{index + 3 - ingredients.Length}");
        }

        Player.BringTo("ball", SummoningTable.SUMMON_TIME);
        Picture(result);
        TakeAlong(result);
    }

    /// <summary>What fell where nobody can reach it has come back to one of the tables.</summary>
    void FetchLost(string item)
    {
        GoNear(item);
        TakeAlong(item);
    }

    void TakeAlong(string item)
    {
        Player.Take(item);
        Player.Pocket();
    }
}
