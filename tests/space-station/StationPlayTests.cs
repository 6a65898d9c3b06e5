/// <summary>The station's puzzles, each begun in the middle with what the player would have brought.</summary>
public sealed class StationPlayTests
{
    [Fact]
    public void The_satellite_can_be_pulled_in_without_power_and_its_antenna_plucked()
    {
        using var play = Walkthrough.StartIn<Dozewell>("SpaceStation_Tractor");
        play.TakeAntenna();
    }

    [Fact]
    public void The_bay_gives_back_what_is_thrown_out()
    {
        using var play = Walkthrough.StartIn<Dozewell>("SpaceStation_Tractor");
        var bulb = play.Player.Receive(DozewellItems.Bulb.Name);
        var bay = Scenes.FindFirst<Forcefield>()!.Transform;
        play.Player.LookAt(bay.Position);
        play.Player.Click(DesktopAction.Throw);
        play.Visit.Wait(2);
        Assert.InRange(bay.PointToLocal(bulb.Transform.Position).Z, -1.3f, -0.4f);
    }

    [Fact]
    public void Three_pricked_boils_send_the_plant_back_and_clear_the_beam()
    {
        using var play = Walkthrough.StartIn<Dozewell>("SpaceStation_Lab");
        play.Player.Receive(DozewellItems.Stinger.Name);
        var head = Visit.FindObject("plant").GetInChildren<StabbableProperty>()!;
        var isStabbed = false;
        head.OnStabbed.AddCallback((_, _) => isStabbed = true);
        play.Player.BringTo(head.Object.Name);
        Assert.True(isStabbed);
        Assert.Equal(AlienPlant.State.Grown, play.Visit.Find<AlienPlant>().CurrentState);
        play.PopPlant();
        play.AimMirrors();
    }

    [Fact]
    public void With_half_power_a_watered_seed_becomes_a_flower_and_the_window_is_wiped()
    {
        using var play = Walkthrough.StartIn<Dozewell>("SpaceStation_Lab");
        Power(play, 1);
        play.Player.Receive(DozewellItems.Seed.Name);
        play.GrowFlower();
        play.WipeWindow();
    }

    [Fact]
    public void The_station_says_that_the_planter_lacks_a_seed()
    {
        using var play = Walkthrough.StartIn<Dozewell>("SpaceStation_Lab");
        Power(play, 1);
        play.Visit.Find<AlienPlant>().SetState((int)AlienPlant.State.NotGrown);
        play.Visit.Wait(3);
        play.Player.Receive(DozewellItems.Stinger.Name);
        play.Player.PutOn(DozewellItems.Planter.Name);
        play.Player.BringTo("sprinkler_button");
        play.Visit.UntilSaid("Station_NothingPlanted_Line", seconds: 8);
        play.Picture("NothingPlanted");
    }

    [Fact]
    public void The_station_tells_whoever_guesses_at_the_keypad_who_knows_the_code()
    {
        using var play = Walkthrough.StartIn<Dozewell>("SpaceStation_Keypad");
        Power(play, 1);
        play.PushKey(0);
        play.Visit.UntilSaid("Station_CodeAway_Line");
        for (var key = 1; key < 4; key++)
            play.PushKey(key);

        play.Visit.UntilSaid("Station_CodeRefused_Line", seconds: 12);
        play.Visit.TuneTelevision(3);
        play.PushKey(0);
        play.Visit.UntilSaid("Station_CodeAtWindow_Line");
    }

    [Fact]
    public void With_full_power_the_moon_is_pushed_away()
    {
        using var play = Walkthrough.StartIn<Dozewell>("SpaceStation_Tractor");
        Power(play, 2);
        play.PushMoon();
    }

    [Fact]
    public void The_stinger_digs_up_the_creature_in_the_planter()
    {
        using var play = Walkthrough.StartIn<Dozewell>("SpaceStation_Lab");
        play.Player.Receive(DozewellItems.Stinger.Name);
        play.DigUpTuber();
    }

    [Fact]
    public void The_station_says_what_airlock_and_moon_still_want()
    {
        using var play = Walkthrough.StartIn<Dozewell>("SpaceStation_Tractor");
        Power(play, 1);
        play.Visit.Wait(6);
        play.Player.Drag("airlock_slider", 0, -260);
        play.Visit.UntilSaid("Station_AirlockRefused_Line");
        play.Picture("refused");

        play.Player.Drag("aim_lever", -300, 0);
        play.Visit.UntilSaid("Station_BoatAstray_Line");
        play.Visit.Wait(4);
        play.Player.Drag("pull_push_handle", 0, -300);
        play.Visit.UntilSaid("Station_MoonRefused_Line");
        play.EndStep("moon");
    }

    /// <summary>The astronaut, whom the player meets later, is not talked over.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Without_power_the_station_greets_a_newcomer_once(bool isAstronautThere)
    {
        const string GREETING = "Station_NoPower_Line";
        using var play = Walkthrough.StartIn<Dozewell>("SpaceStation_Control");
        if (isAstronautThere)
            play.Visit.TuneTelevision(3);

        play.Player.TeleportTo("SpaceStation_Entry");
        if (!isAstronautThere)
        {
            play.Visit.UntilSaid(GREETING);
            play.EndStep("greeting");
            play.Visit.Wait(12);
            play.Player.TeleportTo("SpaceStation_Control");
            play.Player.TeleportTo("SpaceStation_Entry");
        }

        play.Visit.Wait(3);
        Assert.False(Visit.IsSaid(GREETING));
    }

    [Fact]
    public void Whoever_turns_the_mirrors_too_early_is_told_of_the_plant()
    {
        using var play = Walkthrough.StartIn<Dozewell>("SpaceStation_Mirrors");
        var selector = play.Visit.Find<AnchoredSpinner>("mirror_selector");
        play.Player.LookAt("mirror_selector");
        foreach (var mirror in (int[])[1, 0, 2, 1])
        {
            play.Player.Scroll(mirror - selector.SettleOptions.CurrentSettleLocationIndex);
            play.Visit.Until(() => selector.SettleOptions.CurrentSettleLocationIndex == mirror, seconds: 2, $"the mouse wheel has chosen mirror {mirror}, one notch a mirror");
        }

        play.Visit.UntilSaid("Station_PlantInLight_Line");
        play.EndStep("not yet");
    }

    [Fact]
    public void Sprinklers_and_wiper_ask_for_power_and_a_plant_that_is_out_keeps_the_lid_open()
    {
        using var play = Walkthrough.StartIn<Dozewell>("SpaceStation_Lab");
        AskForPower("sprinkler_button", plate: "button_power");

        var lever = Visit.FindObject("lid_lever").Get<AnchoredLever>()!;
        var open = lever.Transform.LocalRotation;
        play.Player.Drag("lid_lever", 0, 300);
        play.Visit.Until(() => play.Visit.PlayedSounds.Contains("AlienPlant_Squeak"), seconds: 1, "the lid hits the plant");
        play.Visit.Wait(2);
        Assert.InRange(Rotations.Angle(open, lever.Transform.LocalRotation), 0, 1);
        Assert.Equal((int)AlienPlantContainer.State.Opened, play.Visit.Find<AlienPlantContainer>().CurrentStateIndex);

        play.Player.LookAt("wiper_arm");
        play.Player.Hold(DesktopAction.Forward);
        play.Player.Release(DesktopAction.Forward);
        AskForPower("wiper_arm", plate: "Wiper's power");
        play.EndStep("wiper");

        void AskForPower(string part, string plate)
        {
            play.Player.BringTo(part);
            var needsPower = Visit.FindObject(plate).GetInChildren<CanvasGroup>()!;
            play.Visit.Until(() => needsPower.Alpha == 1, seconds: 1, $"{part} asks for power");
        }
    }

    [Theory]
    [InlineData("Keypad", "BotanyLab")]
    [InlineData("Control", "ControlRoom")]
    [InlineData("Tractor", "ControlRoom")]
    public void The_astronaut_is_at_the_window_by_which_the_level_begins(string point, string region)
    {
        using var play = Walkthrough.StartIn<Dozewell>($"SpaceStation_{point}");
        Assert.Equal(region, AstronautFloatRegionController.ActiveRegion?.Region.ToString());
    }

    static void Power(Walkthrough play, int level) => play.Visit.Find<SpaceStationPowerController>().SetState(level);
}
