/// <summary>The hive's steps, played with mouse and keys. What other floors give is put into the player's hand or set by code.</summary>
public sealed class HiveTests : IDisposable
{
    readonly string _folder = Directory.CreateTempSubdirectory("Havrel").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void The_keeper_lifts_the_lid_and_harvests_the_comb() => Play(static game =>
    {
        game.Visit.TuneTelevision(1);
        game.MeetKeeper();
        Give(game, DozewellItems.SmallBattery);
        game.FillComb();
        game.SeeSmoke();
        game.TakeLunch();
    });

    [Fact]
    public void The_big_battery_tosses_the_bee_into_the_smoker() => Play(static game =>
    {
        game.Visit.TuneTelevision(1);
        game.MeetKeeper();
        Give(game, DozewellItems.BigBattery);
        game.ClogSmoker();
        game.SeeKeeperOff();
        game.GoTo("Hive_Hall");
        game.GoTo("Hive_Throne");
        game.EndStep();
    });

    /// <summary>Overdrive forgives a player who lets go of a lever half a second late and aims beside it.</summary>
    [Fact]
    public void A_slow_player_fills_the_comb_in_overdrive_and_clogs_the_smoker() => Play(static game =>
    {
        (game.ReactionTime, game.Player.AimError) = (0.5f, new Vector2(1.5f, -1));
        game.Visit.TuneTelevision(1);
        game.MeetKeeper();
        Give(game, DozewellItems.BigBattery);
        game.ClogSmoker();
    });

    /// <summary>In overdrive the lift knows only full speed, so how long a hand stays on the lever decides how far the bee goes.</summary>
    [Theory]
    [InlineData("one notch")]
    [InlineData("three notches")]
    [InlineData("short pull")]
    [InlineData("long pull")]
    public void A_push_in_overdrive_takes_the_bee_to_the_next_column(string push) => Play(game =>
    {
        Give(game, DozewellItems.BigBattery);
        game.PutBatteryInLift();
        var rail = game.Visit.Find<MechanicalScaffolding>().LateralMover;
        // From the middle to one end of the comb, to the other, and back.
        foreach (var (direction, column) in ((int, int)[])[(1, 3), (1, 4), (-1, 3), (-1, 2), (-1, 1), (-1, 0), (1, 1), (1, 2)])
        {
            if (push.EndsWith("pull"))
                game.PullLift(direction, seconds: push == "short pull" ? 0.6f : 1.7f);
            else
                game.ScrollLift(direction * (push == "one notch" ? 1 : 3));

            Assert.Equal(rail._SettleOptions.Locations[column], rail.CurrentMovementAmount, 0.01f);
        }
    });

    [Fact]
    public void A_pull_too_short_for_the_next_column_earns_advice() => Play(static game =>
    {
        Give(game, DozewellItems.SmallBattery);
        game.PutBatteryInLift();
        game.PullLift(1, seconds: 0.1f);
        game.Visit.UntilSaid("ConstructionBee_ShortPull_Line", seconds: 2);
        game.EndStep();
    });

    [Fact]
    public void The_lift_sets_off_without_a_shriek() => Play(static game =>
    {
        Give(game, DozewellItems.SmallBattery);
        game.PutBatteryInLift();
        var highest = 0f;
        game.Visit.Find<MechanicalScaffolding>().LateralMover._Delegates.OnMove!.Subscribe((_, _) =>
            highest = Math.Max(highest, Sound.Voices.FirstOrDefault(static voice => voice.Group.Name == "BeeLift_Move_Loop")?.Pitch ?? 0));
        game.PullLift(1, seconds: 0.5f);
        Assert.InRange(highest, 0.5f, 1.5f);
    });

    [Fact]
    public void A_small_battery_that_cannot_reach_the_smoker_is_told_from_the_big_one() => Play(static game =>
    {
        game.Visit.TuneTelevision(1);
        game.MeetKeeper();
        Give(game, DozewellItems.SmallBattery);
        game.FillComb();
        game.SeeSmoke();
        game.RaiseLift();
        game.Visit.UntilSaid("ConstructionBee_TooLow_Line", seconds: 2);
        game.EndStep();
    });

    [Fact]
    public void The_bee_guards_its_lunch_and_not_the_lever_beside_it() => Play(static game =>
    {
        const string NOT_WHILE_AWAKE = "ConstructionBee_Lunch_Line";
        Give(game, DozewellItems.SmallBattery);
        game.PutBatteryInLift();
        // The lever reaches its stop, and the rest of the pull turns the head towards the lunchbox.
        game.Player.LookAt("Hive_LateralLever");
        game.Player.Hold();
        for (var i = 0; i < 3; i++)
            game.Player.MoveMouse(-100, 0);

        game.Player.Release();
        game.Visit.Wait(1);
        Assert.False(Visit.IsSaid(NOT_WHILE_AWAKE));

        game.Player.BringTo("Hive_LunchboxLid");
        game.Visit.UntilSaid(NOT_WHILE_AWAKE, seconds: 2);
    });

    [Fact]
    public void The_console_flashes_red_at_an_empty_battery() => Play(static game =>
    {
        Give(game, DozewellItems.SmallBattery, Battery.State.Empty);
        game.ReadHatch();
        game.Player.PutOn(DozewellItems.LiftSlot.Name);
        var lamp = Visit.FindObject("indicator").Get<Renderer>()!;
        game.Visit.Until(() => lamp.Properties.GetColor(ShaderProps.EMISSION_COLOR) is { R: > 0.5f, G: < 0.1f }, seconds: 1, "the lamp is red");
        game.EndStep();
    });

    [Fact]
    public void By_night_the_smoker_is_guarded_and_the_bulb_gone()
    {
        using var game = Walkthrough.StartIn<Dozewell>("Hive_Panel", level: static () => Levels.DozewellOvertime);
        game.Visit.TuneTelevision(1);
        game.MeetKeeper();
        Give(game, DozewellItems.SmallBattery);
        game.FillComb();
        game.SeeSmoke();
        game.Player.Drag("Hive_LunchboxLid", 0, -500, DesktopAction.LeftHand);
        game.Player.LookAt("lunch_note");
        game.Picture("Note");
        Assert.False(ItemManager.GetItem(DozewellItems.Bulb)?.Object.ActiveInHierarchy == true);
        game.EndStep();
    }

    /// <summary>The bee stays in the smoker and the keeper away, whatever the television shows.</summary>
    [Fact]
    public void A_clogged_smoker_stays_clogged()
    {
        using (var game = Load("Hive_Panel"))
        {
            game.Visit.TuneTelevision(1);
            game.MeetKeeper();
            Give(game, DozewellItems.BigBattery);
            game.ClogSmoker();
            game.SeeKeeperOff();
            game.EnterCabin();
            game.RideTo(1);
        }

        using (var game = Load("Hive_Gate"))
        {
            game.Visit.TuneTelevision(1);
            game.Visit.Wait(1);
            Assert.True(game.Visit.Find<ConstructionBeeCharacter>().IsStuckInSmoker);
            Assert.True(game.Visit.Find<BeeSmoker>().Object.ActiveInHierarchy, "the smoker hangs where the bee is stuck");
            Assert.False(game.Visit.Find<BeeKeeperCharacter>().IsVisible);
            Assert.True(game.Visit.Find<BeeHiveCeiling>().IsOpen);
            game.Player.LookAt(game.Visit.Find<BeeSmoker>().BeeAttachPoint.Position);
            game.Picture("Reloaded");
            game.GoTo("Hive_Hall");
            game.GoTo("Hive_Throne");
            game.EndStep();
        }
    }

    [Fact]
    public void A_visit_in_overdrive_begins_with_the_bee_in_its_seat() => Play(static game =>
    {
        Give(game, DozewellItems.BigBattery);
        game.PutBatteryInLift();
        game.Visit.Reload("Hive_Panel", seconds: 0.5f);
        Assert.True(game.Visit.Find<MechanicalScaffolding>().IsInOverdrive);
        Assert.False(game.Visit.Find<ConstructionBeeCharacter>().IsLaunching);
    });

    /// <summary>The comb begins anew, and the lift still knows what drives it.</summary>
    [Fact]
    public void A_half_filled_comb_can_be_left_for_another_day()
    {
        using (var game = Load("Hive_Panel"))
        {
            Give(game, DozewellItems.BigBattery);
            game.FillOneCell();
            game.RideTo(1);
        }

        using (var game = Load("Hive_Panel"))
            Assert.True(MechanicalScaffoldingControlPanel.IsPowered, "a visit that begins at the console has power");

        using (var game = Load("Hive_Gate"))
        {
            Assert.Equal(3, game.Visit.Find<HoneycombWall>()._PotentialEmptyHexes.Count(static cell => !cell.IsFull));
            game.GoTo("Hive_Panel");
            Assert.True(MechanicalScaffoldingControlPanel.IsPowered && game.Visit.Find<MechanicalScaffolding>().IsInOverdrive, "the lift runs on the full battery");
            game.FillComb();
        }
    }

    /// <summary>The game saves as the smoke begins. A load in it starts with clear air and an empty comb, and the lunch can still be had.</summary>
    [Fact]
    public void A_visit_that_was_saved_in_the_smoke_begins_in_clear_air() => Play(static game =>
    {
        game.Visit.TuneTelevision(1);
        game.MeetKeeper();
        Give(game, DozewellItems.SmallBattery);
        game.FillComb();
        game.SeeSmoke();
        game.Visit.Reload("Hive_Gate");
        Assert.False(game.Visit.Find<ConstructionBeeCharacter>().IsHigh);
        game.Picture("Reloaded");
        game.Visit.Until(() => game.Visit.Find<BeeHiveCeiling>().IsOpen, seconds: 9, "the lid is open");
        game.FillComb();
        game.SeeSmoke();
        game.TakeLunch();
    });

    /// <summary>Riding off in the smoke ends the harvest, and channel 1 can be left and come back to.</summary>
    [Fact]
    public void A_harvest_that_the_player_leaves_can_be_repeated() => Play(static game =>
    {
        game.Visit.TuneTelevision(1);
        game.MeetKeeper();
        Give(game, DozewellItems.SmallBattery);
        game.FillComb();
        var (bee, comb, ceiling) = (game.Visit.Find<ConstructionBeeCharacter>(), game.Visit.Find<HoneycombWall>(), game.Visit.Find<BeeHiveCeiling>());
        var place = comb.Transform.Position;
        game.Visit.Until(() => bee.IsHigh && comb.Transform.Position != place, seconds: 9, "the comb is in his hand");
        game.RideTo(1);
        Assert.True(!bee.IsHigh && !comb.IsFull && comb.Transform.Position == place, "all is as before the harvest");
        Assert.True(Visit.FindObject("sand_glass").Transform.Up.Y > 0.9f, "the sand glass has turned back");

        game.Visit.TuneTelevision(2);
        Assert.False(ceiling.IsOpen);
        game.GoTo("Hive_Panel");
        game.FillComb();
        Assert.False(bee.IsHigh);

        // A comb that was filled while the keeper was away waits for the keeper.
        game.RideTo(1);
        game.Visit.TuneTelevision(1);
        game.MeetKeeper();
        game.Visit.Until(() => bee.IsHigh, seconds: 9);
        game.EndStep();
    });

    static void Give(Walkthrough game, ItemData battery, Battery.State charge = Battery.State.Full) => game.Player.Receive(battery.Name).Object.Get<Battery>()!.SetState(charge);

    Walkthrough Load(string place)
    {
        var game = Walkthrough.StartIn<Menu>(dataFolder: _folder);
        if (!File.Exists(Path.Combine(_folder, SaveManager.GetFileName(0))))
            File.WriteAllText(Path.Combine(_folder, SaveManager.GetFileName(0)), RecordJson.Write(new SaveSlotData { slotInUse = true, startDate = "Monday", startTime = "10:15:00" }));

        game.Visit.LoadGame(Levels.Dozewell, place);
        return game;
    }

    static void Play(Action<Walkthrough> steps, string place = "Hive_Panel")
    {
        using var game = Walkthrough.StartIn<Dozewell>(place);
        steps(game);
    }
}
