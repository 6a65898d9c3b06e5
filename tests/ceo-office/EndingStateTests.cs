/// <summary>What the possession does to the office, and what of that lasts.</summary>
public sealed class EndingStateTests
{
    [Fact]
    public void The_storm_lasts_over_a_load_until_the_sun_rises()
    {
        using var walk = OfficeEndingVisit.StartAt("Desk");
        OfficeChannels.StormStart.Invoke();
        CEOCharacter.OnEndingScenarioStart.Run();
        walk.Visit.Wait(0.5f);
        AssertStorm();

        // The same checks run before and after the load, so whatever the storm has changed must be
        // restored and not just left over in the scene.
        walk.Visit.Reload("CEOOffice_Desk");
        AssertStorm();
        Assert.Equal((int)Teacup.State.Broken, walk.Visit.Find<Teacup>().CurrentStateIndex);

        OfficeChannels.ShowBookStand.Invoke();
        OfficeChannels.StormEnd.Invoke();
        walk.Visit.Wait(0.2f);
        // The reference is taken 0.2 seconds after the storm's end, when the sunrise has barely
        // begun. Seven seconds later the red of the sky has to be more than 0.1 higher.
        var nightLight = SceneLighting.SkyColor;
        walk.Visit.Wait(7);
        Assert.True(SceneLighting.SkyColor.R > nightLight.R + 0.1f, "it is light again");
        Assert.Equal("CEOOffice", LightingManager.GetCurrentConfig()!.Data!.Name);
        Assert.True(Visit.FindObject("evening").ActiveInHierarchy);
        // The negated "or" demands that both are gone; one of them still active fails the test.
        Assert.False(Visit.FindObject("vortex").ActiveInHierarchy || Visit.FindObject("Flying book").ActiveInHierarchy);
        walk.EndStep();

        static void AssertStorm()
        {
            Assert.Equal("CEOOffice_Storm", LightingManager.GetCurrentConfig()!.Data!.Name);
            Assert.True(Visit.FindObject("vortex").ActiveInHierarchy && Visit.FindObject("Flying book").ActiveInHierarchy);
            // The Y of the up vector is 1 for a throne that stands and about 0 for one that lies.
            Assert.True(Visit.FindObject("throne").Transform.Up.Y < 0.1f, "the throne is on its back");
        }
    }

    [Fact]
    public void Lightning_lights_the_room_and_leaves_it_as_it_is_lit_meanwhile()
    {
        using var walk = OfficeEndingVisit.StartAt("Table");
        walk.BeginStorm();
        UntilStruck();
        Assert.Contains("CEO_Thunder_Event", walk.Visit.PlayedSounds);
        // The comparison is exact: the flash must put back the very value of the current lighting,
        // with no remainder that could add up over many strikes.
        walk.Visit.Until(() => SceneLighting.AmbientIntensity == AppliedIntensity(), seconds: 2, "the flash has faded");

        // This time the lamps are switched while the flash is still on. The room must end at the
        // intensity of the dark lighting, not at the one that was valid when the lightning struck.
        UntilStruck();
        OfficeChannels.SwitchLamps.Invoke();
        walk.Visit.Wait(2);
        Assert.Equal("CEOOffice_Dark", LightingManager.GetCurrentConfig()!.Data!.Name);
        Assert.Equal(AppliedIntensity(), SceneLighting.AmbientIntensity);

        void UntilStruck() =>
            walk.Visit.Until(() => SceneLighting.AmbientIntensity > AppliedIntensity() + 0.2f, seconds: 16, "lightning strikes");

        // It is read anew on each call, because the current lighting changes in the course of the
        // test.
        static float AppliedIntensity() => LightingManager.GetCurrentConfig()!.EnvironmentSettings.ambientIntensity;
    }

    /// <summary>
    /// The battery returns in the first case alone, when the cheese is used up and Bud is back. In
    /// the second case the cheese is still there, and in the third Bud is still trapped.
    /// </summary>
    [Theory]
    [InlineData(true, true, true)]
    [InlineData(false, true, false)]
    [InlineData(true, false, false)]
    public void The_second_battery_comes_back_only_when_there_is_no_other_way_to_get_one(bool isCheeseUsed, bool isBudBack, bool comesBack)
    {
        using var walk = OfficeEndingVisit.StartAt("Desk");
        VXInstanceIDManager.GetObject(OfficeIds.Cheese)!.Object.ActiveSelf = !isCheeseUsed;
        CharacterManager.GetCharacter(OfficeCast.Bud)!.CurrentStateIndex = (int)(
            isBudBack ? TestSubjectCharacter.State.Released : TestSubjectCharacter.State.Trapped
        );
        var battery = VXInstanceIDManager.GetObject(OfficeIds.SecondBattery)!.Object;
        Assert.False(battery.ActiveSelf);

        // The component is added last, so that it finds the cheese and Bud as the case wants them.
        // As the battery was seen to be off just before, only this component can have switched it
        // on.
        new SceneObject("Repair").Add(
            new CEOOfficeSecondBatteryFix
            {
                _SecondBatteryID = OfficeIds.SecondBattery,
                _CheeseID = OfficeIds.Cheese,
                _BudCharacterData = OfficeCast.Bud,
            }
        );
        walk.Visit.Wait(0.4f);
        Assert.Equal(comesBack, battery.ActiveSelf);
    }

    [Fact]
    public void Each_step_of_the_ending_asks_for_a_save()
    {
        using var walk = OfficeEndingVisit.StartAt("Desk");
        var bud = CharacterManager.GetCharacter(OfficeCast.Bud)!;
        // Bud is trapped first so that his release below is a real change of state. The save which
        // that may ask for is carried out before counting starts.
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
            // Each step must lead to exactly one more save: 1 after Bud's release, 5 after the
            // console's power. A step that asks for none fails here with its own index.
            Assert.Equal(i + 1, saves);
        }
    }

    [Fact]
    public void The_elevators_doors_fly_off_once_the_player_comes_out_to_the_giant()
    {
        using var walk = Walkthrough.StartIn<Office>("Elevator", level: static () => Levels.OfficeEnding);
        walk.Visit.Find<CEOCharacter>().SetState((int)CEOCharacter.State.Giant);
        var doors = walk.Visit.Find<CEOOfficeElevatorController>();
        // With the giant already there, the doors must hold while the player is still in the
        // elevator. Stepping onto the carpet is what breaks them.
        Assert.False(doors.AreDoorsBroken);
        walk.Visit.StandAt("CEOOffice_Carpet");
        Assert.True(doors.AreDoorsBroken);
        Assert.True(ElevatorManager.ActiveElevator!.Doors.LeftDoorTransform.Position.Z > 0.3f, "the door lies in the room");
        Assert.Empty(walk.Visit.Errors);
    }
}
