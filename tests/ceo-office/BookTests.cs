using Vorlix;

/// <summary>The spell book, what it does to the room, and what of that lasts.</summary>
public sealed class BookTests
{
    const string HUM = "Tome_Key_Field_Loop";

    [Fact]
    public void The_key_hums_louder_the_nearer_it_comes_to_the_lock()
    {
        using var walk = Start(static () => Levels.Office);
        walk.Player.Receive("trophy_key");
        OfficeChannels.SpinBookToPlayer.Invoke();
        OfficeChannels.KeyTakenFromHand.Invoke();
        walk.Player.LookAt("desk_lamp_bulb");
        walk.Visit.Wait(1.5f);
        Assert.Equal(0, Hum().Volume);

        var unlocked = false;
        OfficeChannels.BookUnlocked.Subscribe(() => unlocked = true);
        walk.Player.LookAt(OfficeItems.BookLock.Name);
        walk.Player.Desk.Press(DesktopAction.RightHand);
        walk.Visit.Until(static () => Hum().Volume > 0.6f, seconds: 2);
        walk.Player.Release();
        walk.Visit.Until(() => unlocked, seconds: 7);
        Assert.DoesNotContain(Sound.Voices, static voice => voice.Group.Name == HUM);
        walk.EndStep();

        static Voice Hum() => Sound.Voices.First(static voice => voice.Group.Name == HUM);
    }

    [Fact]
    public void A_shackle_reaches_from_its_knob_to_the_hand_and_lets_go()
    {
        using var walk = Start(static () => Levels.OfficeEnding);
        var shackle = walk.Visit.Find<MagicShackle>("Magic shackle_left");
        var hand = CharacterManager.GetCharacter(OfficeCast.CEO)!.BodyRefs.GetBodyPart(BodyReferences.Part.HandLeft)!;
        OfficeChannels.ActivateShackleLeft.Invoke();
        walk.Visit.Wait(0.1f);
        Assert.True(Distance(shackle._LineRenderer.Points[0], hand.Position) > 0.2f, "the band grows");

        walk.Visit.Wait(0.6f);
        Assert.True(Distance(shackle._LineRenderer.Points[0], hand.Position) < 0.1f, "the band has reached the hand");
        Assert.True(Distance(shackle._LineRenderer.Points[^1], shackle.Transform.Position) < 0.001f, "and holds on to the knob");
        Assert.True(shackle._Particles.Object.ActiveInHierarchy);

        // Called off while it grows, it leaves nothing on the hand.
        shackle.Activate();
        shackle.Deactivate();
        walk.Visit.Wait(0.7f);
        Assert.False(shackle._LineRenderer.Enabled || shackle._Particles.Object.ActiveInHierarchy);
        walk.EndStep();
    }

    [Fact]
    public void The_storm_lasts_over_a_load_until_the_sun_rises()
    {
        using var walk = Start(static () => Levels.OfficeEnding);
        OfficeChannels.StormStart.Invoke();
        CEOCharacter.OnEndingScenarioStart.Run();
        walk.Visit.Wait(0.5f);
        AssertStorm();

        walk.Visit.Reload("CEOOffice_Desk");
        AssertStorm();
        Assert.Equal((int)Teacup.State.Broken, walk.Visit.Find<Teacup>().CurrentStateIndex);

        OfficeChannels.ShowBookStand.Invoke();
        OfficeChannels.StormEnd.Invoke();
        walk.Visit.Wait(0.2f);
        var nightLight = SceneLighting.SkyColor;
        walk.Visit.Wait(7);
        Assert.True(SceneLighting.SkyColor.R > nightLight.R + 0.2f, "it is light again");
        Assert.Equal("CEOOffice", LightingManager.GetCurrentConfig()!.Data!.Name);
        Assert.True(Visit.FindObject("evening").ActiveInHierarchy);
        Assert.False(Visit.FindObject("vortex").ActiveInHierarchy || Visit.FindObject("Flying book").ActiveInHierarchy);
        walk.EndStep();

        static void AssertStorm()
        {
            Assert.Equal("CEOOffice_Storm", LightingManager.GetCurrentConfig()!.Data!.Name);
            Assert.True(Visit.FindObject("vortex").ActiveInHierarchy && Visit.FindObject("Flying book").ActiveInHierarchy);
            Assert.True(Visit.FindObject("throne").Transform.Up.Y < 0.1f, "the throne is on its back");
        }
    }

    [Fact]
    public void The_book_that_has_come_down_can_be_slapped_shut()
    {
        using var walk = Start(static () => Levels.OfficeEnding);
        CEOCharacter.OnEndingScenarioStart.Run();
        OfficeChannels.ShowBookStand.Invoke();
        walk.Visit.Wait(1.5f);
        var book = walk.Visit.Find<SpellBook>();
        walk.Player.Click("opened_touch");
        walk.Visit.Wait(0.5f);
        Assert.Equal((int)SpellBook.State.Opened, book.CurrentStateIndex);

        OfficeChannels.BookMayBeShut.Invoke();
        walk.Visit.Wait(0.2f);
        walk.Player.Click();
        walk.Visit.Until(() => book.CurrentStateIndex == (int)SpellBook.State.Closed, seconds: 1);
        walk.EndStep();
    }

    [Theory]
    [InlineData(true, true, true)]
    [InlineData(false, true, false)]
    [InlineData(true, false, false)]
    public void The_second_battery_comes_back_only_when_there_is_no_other_way_to_get_one(bool isCheeseUsed, bool isBudBack, bool comesBack)
    {
        using var walk = Start(static () => Levels.OfficeEnding);
        VXInstanceIDManager.GetObject(OfficeIds.Cheese)!.Object.ActiveSelf = !isCheeseUsed;
        CharacterManager.GetCharacter(OfficeCast.Bud)!.CurrentStateIndex = (int)(isBudBack ? TestSubjectCharacter.State.Released : TestSubjectCharacter.State.Trapped);
        var battery = VXInstanceIDManager.GetObject(OfficeIds.SecondBattery)!.Object;
        Assert.False(battery.ActiveSelf);

        new SceneObject("Repair").Add(new CEOOfficeSecondBatteryFix { _SecondBatteryID = OfficeIds.SecondBattery, _CheeseID = OfficeIds.Cheese, _BudCharacterData = OfficeCast.Bud });
        walk.Visit.Wait(0.4f);
        Assert.Equal(comesBack, battery.ActiveSelf);
    }

    [Fact]
    public void Each_step_of_the_ending_asks_for_a_save()
    {
        using var walk = Start(static () => Levels.OfficeEnding);
        var bud = CharacterManager.GetCharacter(OfficeCast.Bud)!;
        bud.SetState((int)TestSubjectCharacter.State.Trapped);
        SessionManager.instance!.ProcessRequestedSave();
        var saves = 0;
        SessionManager.OnSaveStart.AddCallback(() => saves++);
        Action[] steps =
        [
            () => bud.SetState((int)TestSubjectCharacter.State.Released),
            static () => VXInstanceIDManager.GetComponentOnObject<Balloon>(OfficeIds.Balloon(3))!.SetState((int)Balloon.State.Popped),
            static () => VXInstanceIDManager.GetComponentOnObject<PopcornMachine>(OfficeIds.PopcornMachine)!.SetState(0),
            static () => SummoningResult.OnItemSummoned.Run(),
            static () => OfficeChannels.ConsolePowerUpdated.Invoke(false),
        ];
        for (var i = 0; i < steps.Length; i++)
        {
            steps[i]();
            SessionManager.instance.ProcessRequestedSave();
            Assert.Equal(i + 1, saves);
        }
    }

    [Fact]
    public void After_a_load_the_doors_fly_off_once_the_player_comes_out()
    {
        using var walk = Walkthrough.StartIn<Office>("Elevator", level: static () => Levels.OfficeEnding);
        walk.Visit.Find<CEOCharacter>().SetState((int)CEOCharacter.State.Giant);
        var doors = walk.Visit.Find<CEOOfficeElevatorController>();
        Assert.False(doors.AreDoorsBroken);
        walk.Visit.StandAt("CEOOffice_Carpet");
        Assert.True(doors.AreDoorsBroken);
        Assert.True(ElevatorManager.ActiveElevator!.Doors.LeftDoorTransform.Position.Z > 0.3f, "the door lies in the room");
        Assert.Empty(walk.Visit.Errors);
    }

    static Walkthrough Start(Func<LevelData> level) => Walkthrough.StartIn<Office>("CEOOffice_Desk", level: level);

    static float Distance(Vector3 a, Vector3 b) => Vector3.Distance(a, b);
}
