/// <summary>The hive's steps, played with mouse and keys. What other floors give is put into the player's hand or set by code.</summary>
public sealed class HiveTests : IDisposable
{
    /// <summary>
    /// Shared by the visits that one test opens through Load, so a later visit finds what an
    /// earlier one saved. xUnit creates the class anew for each test case, which keeps the saves of
    /// different tests apart.
    /// </summary>
    readonly SaveFolder _saves = new();

    public void Dispose() => _saves.Dispose();

    [Fact]
    public void The_keeper_lifts_the_lid_and_harvests_the_comb()
    {
        using var walk = Start();
        Harvest(walk);
        // The lunch comes last because the bee guards it while awake; the smoke at the end of the
        // harvest clears the way.
        walk.TakeLunch();
    }

    [Fact]
    public void Smoke_makes_the_music_dizzy_also_if_it_clears_while_the_player_is_elsewhere()
    {
        using var walk = Start();
        AssertHeard("Music_Hive");
        HiveChannels.SmokeStart.Invoke();
        AssertHeard("Music_Hive_Dizzy");

        // The smoke has to stop while another floor's music plays. On the return the hive must
        // choose its song by the present air and not by the air in which the player left.
        walk.RideTo(2);
        HiveChannels.SmokeStop.Invoke();
        AssertHeard("Music_Swamp");
        walk.RideTo(3);
        AssertHeard("Music_Hive");

        // Gives a change of song a second and a half before comparing. If no song plays, the name
        // is null and the check fails.
        void AssertHeard(string song)
        {
            walk.Visit.Wait(1.5f);
            Assert.Equal(song, Music.Song?.Name);
        }
    }

    /// <summary>From the lift one doesn't see the hook, so the smoker would hang in the air.</summary>
    [Fact]
    public void Throughout_the_harvest_the_keeper_has_a_hand_on_the_smoker()
    {
        using var walk = Start();
        walk.Visit.TuneTelevision(1);
        walk.MeetKeeper();
        const float REACH = 1.3f; // metres from a wrist
        var (hands, smoker) = (walk.Visit.Find<BeeKeeperCharacter>().BodyRefs, Visit.FindObject("smoker"));
        // Counts the ticks in which the smoker was visible. Without it the test could pass
        // although the smoker never appeared and no distance was ever measured.
        var seen = 0;
        // Subscribed before the comb is filled, so the first tick with the smoker in view is
        // checked too. One near hand is enough: 0.8 m from the left and 2 m from the right passes,
        // 1.4 m from both fails.
        walk.Visit.Ticked += () =>
        {
            if (!smoker.ActiveInHierarchy)
                return;

            seen++;
            var place = smoker.Transform.Position;
            var (left, right) = (Vector3.Distance(place, hands._HandLeft!.Position), Vector3.Distance(place, hands._HandRight!.Position));
            Assert.True(
                Math.Min(left, right) < REACH,
                $"the smoker is {left:0.0} m from the left hand and {right:0.0} m from the right one"
            );
        };
        // Filling the comb by code starts the harvest without battery or lift, which this test
        // isn't about.
        walk.Visit.Find<HoneycombWall>().SetIsFull(true);
        walk.Visit.Until(() => seen > 0, seconds: 2, "the keeper has brought the smoker");
        walk.Visit.Until(() => !smoker.ActiveInHierarchy, seconds: 100, "the keeper has put the smoker away");
    }

    /// <summary>It is wider than the way from its place to the wall behind it.</summary>
    [Fact]
    public void The_comb_clears_the_hives_wall_on_its_way_to_the_keeper_and_back()
    {
        const float WALL_HEIGHT = 6, // metres
            TOLERANCE = 0.05f; // metres
        using var walk = Start();
        walk.Visit.TuneTelevision(1);
        walk.MeetKeeper();
        var comb = walk.Visit.Find<HoneycombWall>();
        var mesh = comb.Object.Get<MeshRenderer>()!.Mesh!.Bounds;
        // The limit comes from the comb at rest, so this must run before it moves. If its lowest
        // corner lies at X 2.00, the limit is 1.95: a corner at X 1.90 fails when it is 5 m high,
        // but passes at 6.5 m, above the wall.
        var wall = FindEnds().Min(static end => end.X) - TOLERANCE;
        var way = 0f;
        var place = comb.Transform.Position;
        walk.Visit.Ticked += () =>
        {
            // Keeps the farthest distance reached, as the present distance is near zero both
            // before the journey and after it.
            way = Math.Max(way, Vector3.Distance(comb.Transform.Position, place));
            Assert.All(FindEnds(), end =>
                Assert.True(end.Y > WALL_HEIGHT || end.X > wall, $"an end of the comb is {wall - end.X:0.00} m in the wall")
            );
        };
        comb.SetIsFull(true);
        // Both conditions are needed. The comb starts at its place, so the second one alone would
        // hold at once and end the test before anything moved.
        walk.Visit.Until(
            () => way > 5 && Vector3.Distance(comb.Transform.Position, place) < 0.01f,
            seconds: 110,
            "the comb has been with the keeper and is back"
        );

        // Yields the eight corners of the mesh's bounds in world space. The bounds are local and
        // stay the same, but the query runs anew at each call and so follows the comb as it moves
        // and turns.
        IEnumerable<Vector3> FindEnds() =>
            from x in (float[])[mesh.Min.X, mesh.Max.X]
            from y in (float[])[mesh.Min.Y, mesh.Max.Y]
            from z in (float[])[mesh.Min.Z, mesh.Max.Z]
            select comb.Transform.PointToWorld(new Vector3(x, y, z));
    }

    [Fact]
    public void Whatever_is_thrown_at_the_keeper_he_harvests()
    {
        using var walk = Start();
        BallThrower.Place(walk.Visit.Find<BeeKeeperCharacter>());
        Harvest(walk);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_big_battery_tosses_the_bee_into_the_smoker(bool fromTop)
    {
        using var walk = Start();
        // Both watchers are attached before the first step, so they look on during the whole
        // course, up to the throne.
        walk.Visit.Ticked += new BubbleMonitor(walk.Visit).Look;
        walk.Visit.Ticked += CheckChase;
        MeetKeeperWith(walk, DozewellItems.BigBattery);
        walk.ClogSmoker(fromTop);
        walk.SeeKeeperOff();
        walk.GoTo("Hive_Hall");
        walk.GoTo("Hive_Throne");
        walk.EndStep();

        // Runs at each tick and checks only while one of the two lines is being said. The range
        // has no lower end: the comb may hang at any height up to 3 when the keeper cries out.
        void CheckChase()
        {
            if (Visit.IsSaid("Knight2_Attack_Line"))
                Assert.False(Visit.IsSaid("ConstructionBee_Stuck_Line"), "out of view, only the latest of two lines can be read");
            if (Visit.IsSaid("BeeKeeper_Attacked_Line"))
                Assert.InRange(walk.Visit.Find<HoneycombWall>().Transform.Position.Y, float.NegativeInfinity, 3); // behind the hive's wall
        }
    }

    [Fact]
    public void A_second_push_of_the_honey_button_does_not_keep_the_bee_retching()
    {
        using var walk = Start();
        Give(walk, DozewellItems.SmallBattery);
        walk.PutBatteryInLift();
        var bee = walk.Visit.Find<ConstructionBeeCharacter>();
        // Invokes the listener directly, three times at 0.6 seconds' distance. Only the end
        // counts: 8 seconds later neither the looping sound nor the particles may be left over
        // from any of the pushes.
        for (var push = 0; push < 3; push++)
        {
            bee._Listeners.OnVomit!.Invoke();
            walk.Visit.Wait(0.6f);
        }

        walk.Visit.Wait(8);
        Assert.DoesNotContain(Sound.Voices, static voice => voice.Group.Name == "Bee_Barf_Loop");
        Assert.False(bee._honeyVomitParticles.Object.ActiveSelf);
    }

    /// <summary>Overdrive forgives a player who lets go of a lever half a second late and aims beside it.</summary>
    [Fact]
    public void A_slow_player_fills_the_comb_in_overdrive_and_clogs_the_smoker()
    {
        using var walk = Start();
        (walk.ReactionTime, walk.Player.AimError) = (0.5f, new Vector2(1.5f, -1));
        // The delay and the aiming error are set before this, so they apply to every step of the
        // play and not just to the throw at the smoker.
        MeetKeeperWith(walk, DozewellItems.BigBattery);
        walk.ClogSmoker();
    }

    /// <summary>In overdrive the lift knows only full speed, so how long a hand stays on the lever decides how far the bee goes.</summary>
    [Theory]
    [InlineData("one notch")]
    [InlineData("three notches")]
    [InlineData("short pull")]
    [InlineData("long pull")]
    public void A_push_in_overdrive_takes_the_bee_to_the_next_column(string push)
    {
        using var walk = Start();
        Give(walk, DozewellItems.BigBattery);
        walk.PutBatteryInLift();
        // Columns count from 0 to 4, and the lift begins at 2. The list goes up to 4, down to 0
        // and back to 2, so both ends and both directions are covered. Each push starts where the
        // last one ended, so one miss shifts all that follow.
        var rail = walk.Visit.Find<MechanicalScaffolding>().LateralMover;
        // From the middle to one end of the comb, to the other, and back.
        foreach (var (direction, column) in ((int, int)[])[(1, 3), (1, 4), (-1, 3), (-1, 2), (-1, 1), (-1, 0), (1, 1), (1, 2)])
        {
            // A pull holds the lever for 0.6 or 1.7 seconds, and a scroll turns the wheel by one
            // notch or three. In direction -1, three notches become -3. All four must move the
            // lift by exactly one column.
            if (push.EndsWith("pull"))
                walk.PullLift(direction, seconds: push == "short pull" ? 0.6f : 1.7f);
            else
                walk.ScrollLift(direction * (push == "one notch" ? 1 : 3));

            // Compares with the column's own place on the rail, to within 0.01, so a lift that
            // halts between two columns fails.
            Assert.Equal(rail._SettleOptions.Locations[column], rail.CurrentMovementAmount, 0.01f);
        }
    }

    [Fact]
    public void A_pull_too_short_for_the_next_column_earns_advice()
    {
        using var walk = Start();
        Give(walk, DozewellItems.SmallBattery);
        walk.PutBatteryInLift();
        // A tenth of a second is too short to reach the next column; elsewhere the pulls last half
        // a second or more.
        walk.PullLift(1, seconds: 0.1f);
        walk.Visit.UntilSaid("ConstructionBee_ShortPull_Line", seconds: 2);
        walk.EndStep();
    }

    [Fact]
    public void One_notch_of_the_wheel_takes_the_bee_to_the_next_column()
    {
        using var walk = Start();
        Give(walk, DozewellItems.SmallBattery);
        walk.PutBatteryInLift();
        var rail = walk.Visit.Find<MechanicalScaffolding>().LateralMover;
        // From column 2 to 3, back to 2 and on to 1. The second step turns round, so a notch must
        // also count in full against the direction of the one before.
        foreach (var (direction, column) in ((int, int)[])[(1, 3), (-1, 2), (-1, 1)])
        {
            walk.ScrollLift(direction);
            Assert.Equal(rail._SettleOptions.Locations[column], rail.CurrentMovementAmount, 0.01f);
        }
    }

    /// <summary>The lift slides on to a column after the lever is let go.</summary>
    [Fact]
    public void The_marked_cell_is_the_one_before_which_the_lift_comes_to_rest()
    {
        using var walk = Start();
        Give(walk, DozewellItems.SmallBattery);
        walk.PutBatteryInLift();
        var mark = Visit.FindObject("Cell mark").Transform;
        // Takes the lift to one end first, which leaves the twelve pulls the other way room to
        // travel.
        walk.PullLift(-1, seconds: 5);
        for (var pull = 0; pull < 12; pull++)
        {
            walk.Player.Hold("Hive_LateralLever");
            walk.Player.MoveMouse(400, 0);
            // Holds the lever from 0.2 seconds in the first round to 1.08 in the twelfth, so that
            // the release falls at many different points between two columns.
            walk.Visit.Wait(0.2f + 0.08f * pull);
            // Read while the lever is still held. After the release the lift slides on for up to
            // 1.2 seconds, and the mark must not have moved, which means it foretold the resting
            // place.
            var marked = mark.Position;
            walk.Player.Release();
            walk.Visit.Wait(1.2f);
            Assert.Equal(marked, mark.Position);
        }
    }

    /// <summary>Its head bobs, and in overdrive a ride up tosses it.</summary>
    [Fact]
    public void The_marked_cell_is_the_one_that_honey_would_fill_however_the_bee_moves()
    {
        using var walk = Start();
        Give(walk, DozewellItems.BigBattery);
        walk.PutBatteryInLift();
        var (bee, lift, light) = (
            walk.Visit.Find<ConstructionBeeCharacter>(),
            walk.Visit.Find<MechanicalScaffolding>(),
            Visit.FindObject("Cell mark").Get<SpriteRenderer>()!
        );
        // Of the cells still to be filled the topmost, so that the ride up to it is long enough to
        // toss the bee.
        var highest = walk
            .Visit.Find<HoneycombWall>()
            ._PotentialEmptyHexes.Where(static cell => !cell.IsFull)
            .MaxBy(static cell => cell.Center.Position.Y)!;
        // Sets the rail to the distance in Z between cell and bee: with the cell at 2.4 and the
        // bee at 2.0 it becomes 0.4. That brings the bee beneath the cell without a pull at the
        // lateral lever.
        lift.LateralMover.SetCurrentMovementAmount(highest.Center.Position.Z - bee.Transform.Position.Z);
        walk.Player.Hold("Hive_VerticalLever");
        walk.Player.MoveMouse(0, -300);
        // The lever stays pulled until the toss has begun and half a second beyond. The 3 seconds
        // after the release let the bee come down before the mark is judged at rest.
        walk.Visit.Until(() => bee.IsLaunching, seconds: 5, "the bee is tossed");
        walk.Visit.Wait(0.5f);
        walk.Player.Release();
        walk.Visit.Wait(3);
        Assert.True(IsMarkRight());

        // Gathers the heights at which the mark was wrong instead of failing at the first, so a
        // failure shows the whole range. As a set it holds a height once, however many ticks the
        // lift stands there.
        var wrong = new HashSet<float>();
        walk.Visit.Ticked += () =>
        {
            if (!IsMarkRight())
                wrong.Add(lift.VerticalMover.CurrentMovementAmount);
        };
        // Downwards, where nothing tosses the bee.
        for (var height = 1.7f; height > 0; height -= 0.03f)
        {
            lift.VerticalMover.SetCurrentMovementAmount(height);
            walk.Visit.Wait(0.7f);
        }

        Assert.Empty(wrong);

        // Asks the bee itself which cell honey would fill. If there is one, the mark must be lit
        // and within 0.2 of its centre; if there is none, the mark must be dark, so a light left
        // on counts as wrong too.
        bool IsMarkRight() =>
            bee.FindCellToFill()?.Center.Position is { } cell
                ? light.Enabled && Vector3.Distance(light.Transform.Position, cell) < 0.2f
                : !light.Enabled;
    }

    [Fact]
    public void The_marked_cells_outline_lies_over_it_wherever_the_player_stands()
    {
        using var walk = Start();
        Give(walk, DozewellItems.SmallBattery);
        walk.PutBatteryInLift();
        var mark = Visit.FindObject("Cell mark").Transform;
        // The steps add up: the second view is from the left and further back. The lift stays
        // where it is, so only the eyes move.
        foreach (var way in (DesktopAction[])[DesktopAction.Left, DesktopAction.Back])
        {
            walk.Player.Step(way, seconds: 0.5f);
            var eyes = Headset.HeadCamera!.Transform.Position;
            // Measures the angle at the eyes between the mark and its outline, which shows how far
            // apart they look and not how far apart they are. Single also demands that the mark
            // has exactly one child.
            Assert.InRange(Vectors.Angle(mark.Position - eyes, mark.Children.Single().Position - eyes), 0, 0.2f);
        }
    }

    [Fact]
    public void The_lifts_sound_begins_at_a_normal_pitch()
    {
        using var walk = Start();
        Give(walk, DozewellItems.SmallBattery);
        walk.PutBatteryInLift();
        var highest = 0f;
        // Listens before the pull, so the very first movement counts. A missing voice gives 0, and
        // the lower bound of 0.5 thereby also proves that the sound was heard at all.
        walk.Visit.Find<MechanicalScaffolding>()
            .LateralMover._Delegates.OnMove!.Subscribe(
                (_, _) =>
                    highest = Math.Max(
                        highest,
                        Sound.Voices.FirstOrDefault(static voice => voice.Group.Name == "BeeLift_Move_Loop")?.Pitch ?? 0
                    )
            );
        walk.PullLift(1, seconds: 0.5f);
        Assert.InRange(highest, 0.5f, 1.5f);
    }

    [Fact]
    public void The_bee_says_that_what_is_thrown_at_the_smoker_is_too_small()
    {
        using var walk = Start();
        Harvest(walk);
        walk.Player.Receive(DozewellItems.Seed.Name);
        walk.Player.ThrowAt(Visit.FindObject("smoker").Part("mouth").Transform.Position);
        walk.Visit.UntilSaid("ConstructionBee_Pelted_Line", seconds: 6);
    }

    [Fact]
    public void The_bee_says_that_the_small_battery_is_too_weak_for_the_smoker()
    {
        using var walk = Start();
        Harvest(walk);
        walk.RaiseLift();
        // RaiseLift rides with the small battery that the harvest left in the lift, which can't
        // toss the bee as the big one does.
        walk.Visit.UntilSaid("ConstructionBee_TooLow_Line", seconds: 2);
        walk.EndStep();
    }

    [Fact]
    public void The_bee_guards_its_lunch_and_not_the_lever_beside_it()
    {
        using var walk = Start();
        const string NOT_WHILE_AWAKE = "ConstructionBee_Lunch_Line";
        Give(walk, DozewellItems.SmallBattery);
        walk.PutBatteryInLift();
        // The lever reaches its stop, and the rest of the pull turns the head towards the lunchbox.
        walk.Player.Hold("Hive_LateralLever");
        for (var i = 0; i < 3; i++)
            walk.Player.MoveMouse(-100, 0);

        walk.Player.Release();
        walk.Visit.Wait(1);
        // First the line must be absent after the pull at the lever, then present once the hand
        // comes to the lid. The second half shows that the bee was able to say it all along.
        Assert.False(Visit.IsSaid(NOT_WHILE_AWAKE));

        walk.Player.BringTo("Hive_LunchboxLid");
        walk.Visit.UntilSaid(NOT_WHILE_AWAKE, seconds: 2);
    }

    /// <summary>Not only at its lid.</summary>
    [Fact]
    public void The_lunchbox_answers_a_click_at_either_end_of_its_front()
    {
        using var walk = Start();
        var box = Visit.FindObject("lunchbox").Transform;
        walk.Visit.Wait(10);
        // The point is given in the box's own space, so it stays on the box wherever that stands.
        // The two clicks differ only in X, -0.13 and 0.13. The first, with the bee awake, earns
        // the warning; the second comes after the harvest.
        walk.Player.Click(box.PointToWorld(new Vector3(-0.13f, 0.05f, -0.12f)));
        walk.Visit.UntilSaid("ConstructionBee_Lunch_Line", seconds: 2);
        Harvest(walk);
        walk.GoTo("Hive_Panel");
        walk.Player.Click(box.PointToWorld(new Vector3(0.13f, 0.05f, -0.12f)));
        walk.Visit.Wait(1);
        // Taking the bulb is the proof that the click at the other end has opened the box.
        walk.Player.Take(DozewellItems.Bulb.Name);
        walk.EndStep();
    }

    /// <summary>However little of it is seen from the panel.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(-120)]
    [InlineData(-400)]
    public void The_batterys_hatch_opens_at_a_click_and_at_any_pull(float mouse)
    {
        using var walk = Start();
        var hatch = Visit.FindObject("Hive_Hatch").Get<AnchoredLever>()!;
        // A mouse way of 0 stands for a plain click. The other cases pull by 120 or 400, and even
        // the short one must end with the hatch fully open, at exactly 1.
        if (mouse == 0)
            walk.Player.Click("Hive_Hatch");
        else
            walk.Player.Drag("Hive_Hatch", 0, mouse);

        walk.Visit.Until(() => hatch.NormalizedCurrentMovementAmount == 1, seconds: 2, "the hatch is open");
    }

    [Fact]
    public void The_open_hatch_shuts_before_the_ride_and_the_bee_says_which_cell_is_full()
    {
        using var walk = Start();
        Give(walk, DozewellItems.SmallBattery, Battery.State.Full);
        walk.PutBatteryInLift();
        walk.Player.Click("honey_button");
        walk.Visit.UntilSaid("ConstructionBee_FullCell_Line");
        var hatch = Visit.FindObject("Hive_Hatch").Get<AnchoredLever>()!;
        // The battery was put in and the hatch left open. This makes the 0 after the ride
        // meaningful, as the hatch must have shut in between without the player touching it.
        Assert.Equal(1, hatch.NormalizedCurrentMovementAmount);
        walk.Visit.Wait(6);
        walk.PullLift(direction: -1, seconds: 0.7f);
        Assert.Equal(0, hatch.NormalizedCurrentMovementAmount);
    }

    [Fact]
    public void The_console_flashes_red_at_an_empty_battery()
    {
        using var walk = Start();
        Give(walk, DozewellItems.SmallBattery, Battery.State.Empty);
        walk.ReadHatch();
        walk.Player.PutOn(DozewellItems.LiftSlot.Name);
        var lamp = Visit.FindObject("indicator").Get<Renderer>()!;
        // Red means a strong red part and almost no green; blue isn't looked at. The lamp flashes,
        // so the test waits for a moment in which it is lit instead of reading it once.
        walk.Visit.Until(
            () => lamp.Properties.GetColor(ShaderProps.EMISSION_COLOR) is { R: > 0.5f, G: < 0.1f },
            seconds: 1,
            "the lamp is red"
        );
        walk.EndStep();
    }

    [Fact]
    public void A_battery_behind_the_open_hatch_can_still_be_taken_after_a_load()
    {
        using var walk = Start();
        Give(walk, DozewellItems.SmallBattery, Battery.State.Empty);
        walk.ReadHatch();
        walk.Player.PutOn(DozewellItems.LiftSlot.Name);
        // Remembers where reading the hatch has led the player, so that the load returns to the
        // same spot and the battery is tried from there.
        var place = Walkthrough.Here!;
        walk.Visit.Reload(place);
        walk.Picture("Hatch");
        walk.Player.Take(DozewellItems.SmallBattery.Name);
    }

    [Fact]
    public void The_console_clicks_once_at_a_lever_without_power_and_ticks_softly_with_each_flash()
    {
        using var walk = Start();
        var (clicks, ticks) = (0, 0);
        walk.Visit.Ticked += () =>
        {
            foreach (var voice in Sound.Voices.Where(static voice => voice.Group.Name.StartsWith("BeeConsole_Light")))
            {
                // A voice is looked at on many ticks, but counts only in its first 0.02 seconds:
                // at 0.016 it is counted, at 0.032 no longer. Its gain then tells a click, above
                // 0.02, from a soft tick.
                if (voice.SecondsPlayed is > 0 and < 0.02f)
                    _ = Sound.HeardGain(voice) > 0.02f ? clicks++ : ticks++;
            }
        };
        // No battery has been given, so the lever has no power.
        walk.Player.Drag("Hive_VerticalLever", 0, -100);
        walk.Visit.Wait(0.5f);
        Assert.Equal(1, clicks);
        Assert.InRange(ticks, 5, 15);
    }

    [Fact]
    public void By_night_the_smoker_is_guarded_and_the_bulb_gone()
    {
        using var walk = Walkthrough.StartIn<Dozewell>("Hive_Panel", level: static () => Levels.DozewellOvertime);
        Harvest(walk);
        walk.Player.Drag("Hive_LunchboxLid", 0, -500, DesktopAction.LeftHand);
        walk.Player.LookAt("lunch_note");
        walk.Picture("Note");
        // Passes both when there is no bulb at all, which gives null, and when there is one that
        // isn't active.
        Assert.False(ItemManager.GetItem(DozewellItems.Bulb)?.Object.ActiveInHierarchy == true);
        walk.EndStep();
    }

    /// <summary>The bee stays in the smoker and the keeper away, whatever the television shows.</summary>
    [Fact]
    public void A_clogged_smoker_stays_clogged()
    {
        using (var walk = Load("Hive_Panel"))
        {
            MeetKeeperWith(walk, DozewellItems.BigBattery);
            walk.ClogSmoker();
            walk.SeeKeeperOff();
            walk.EnterCabin();
            // The block ends after this ride, so the first walkthrough is disposed before the next
            // one opens the same save folder.
            walk.RideTo(1);
        }

        using (var walk = Load("Hive_Gate"))
        {
            // On this channel the other tests meet the keeper, so his absence below is due to the
            // clogged smoker and not to the television.
            walk.Visit.TuneTelevision(1);
            walk.Visit.Wait(1);
            Assert.True(walk.Visit.Find<ConstructionBeeCharacter>().IsStuckInSmoker);
            Assert.True(walk.Visit.Find<BeeSmoker>().Object.ActiveInHierarchy, "the smoker hangs where the bee is stuck");
            Assert.False(walk.Visit.Find<BeeKeeperCharacter>().IsVisible);
            Assert.True(walk.Visit.Find<BeeHiveCeiling>().IsOpen);
            walk.Player.LookAt(walk.Visit.Find<BeeSmoker>().BeeAttachPoint.Position);
            walk.Picture("Reloaded");
            walk.GoTo("Hive_Hall");
            walk.GoTo("Hive_Throne");
            walk.EndStep();
        }
    }

    [Fact]
    public void A_visit_in_overdrive_begins_with_the_bee_in_its_seat()
    {
        using var walk = Start();
        Give(walk, DozewellItems.BigBattery);
        walk.PutBatteryInLift();
        walk.Visit.Reload("Hive_Panel", seconds: 0.5f);
        // Shows that the battery's effect outlasted the load. Otherwise a bee at rest would prove
        // nothing, as the lift might merely have lost its overdrive.
        Assert.True(walk.Visit.Find<MechanicalScaffolding>().IsInOverdrive);
        Assert.False(walk.Visit.Find<ConstructionBeeCharacter>().IsLaunching);
    }

    /// <summary>The comb begins anew, and the lift still knows what drives it.</summary>
    [Fact]
    public void A_half_filled_comb_can_be_left_for_another_day()
    {
        using (var walk = Load("Hive_Panel"))
        {
            Give(walk, DozewellItems.BigBattery);
            walk.FillOneCell();
            walk.RideTo(1);
        }

        // Begins at the console itself, while the next visit walks there from the gate; power must
        // be there on both ways.
        using (var walk = Load("Hive_Panel"))
            Assert.True(MechanicalScaffoldingControlPanel.IsPowered, "a visit that begins at the console has power");

        using (var walk = Load("Hive_Gate"))
        {
            // One cell was filled in the first visit. Had it been kept, only two would be open
            // here.
            Assert.Equal(3, walk.Visit.Find<HoneycombWall>()._PotentialEmptyHexes.Count(static cell => !cell.IsFull));
            walk.GoTo("Hive_Panel");
            Assert.True(
                MechanicalScaffoldingControlPanel.IsPowered && walk.Visit.Find<MechanicalScaffolding>().IsInOverdrive,
                "the lift runs on the full battery"
            );
            walk.FillComb();
        }
    }

    /// <summary>
    /// The game saves as the smoke begins. A load in it starts with clear air and an empty comb, and the lunch can still be had.
    /// </summary>
    [Fact]
    public void A_visit_that_was_saved_in_the_smoke_begins_in_clear_air()
    {
        using var walk = Start();
        Harvest(walk);
        walk.Visit.Reload("Hive_Gate");
        Assert.False(walk.Visit.Find<ConstructionBeeCharacter>().IsHigh);
        walk.Picture("Reloaded");
        walk.Visit.Until(() => walk.Visit.Find<BeeHiveCeiling>().IsOpen, seconds: 9, "the lid is open");
        // No battery is given again after the load, so the one already in the lift has to drive
        // it.
        walk.FillComb();
        walk.SeeSmoke();
        walk.TakeLunch();
    }

    /// <summary>Riding off in the smoke ends the harvest, and channel 1 can be left and come back to.</summary>
    [Fact]
    public void A_harvest_that_the_player_leaves_can_be_repeated()
    {
        using var walk = Start();
        MeetKeeperWith(walk, DozewellItems.SmallBattery);
        walk.FillComb();
        var (bee, comb, ceiling) = (
            walk.Visit.Find<ConstructionBeeCharacter>(),
            walk.Visit.Find<HoneycombWall>(),
            walk.Visit.Find<BeeHiveCeiling>()
        );
        // Taken before the keeper touches the comb, as the later checks compare with it exactly.
        var place = comb.Transform.Position;
        // Waits for the smoke and for the comb's first movement, so that the ride away interrupts
        // a harvest that is truly under way.
        walk.Visit.Until(() => bee.IsHigh && comb.Transform.Position != place, seconds: 9, "the keeper has taken the comb");
        walk.RideTo(1);
        Assert.True(!bee.IsHigh && !comb.IsFull && comb.Transform.Position == place, "all is as before the harvest");
        Assert.True(Visit.FindObject("sand_glass").Transform.Up.Y > 0.9f, "the sand glass has turned back");

        // Another channel shuts the ceiling. The comb filled next therefore has no keeper to take
        // it, and no smoke may begin.
        walk.Visit.TuneTelevision(2);
        Assert.False(ceiling.IsOpen);
        walk.GoTo("Hive_Panel");
        walk.FillComb();
        Assert.False(bee.IsHigh);

        // A comb that was filled while the keeper was away waits for the keeper.
        walk.RideTo(1);
        walk.Visit.TuneTelevision(1);
        walk.GoTo("Hive_Gate");
        walk.Visit.UntilSaid("BeeKeeper_FullComb_Line", seconds: 9);
        walk.Picture("FullComb");
        walk.Visit.Until(() => bee.IsHigh, seconds: 9);
        walk.EndStep();
    }

    /// <summary>Has the keeper above the hive, and a charged battery in the player's hand.</summary>
    static void MeetKeeperWith(Walkthrough walk, ItemData battery)
    {
        // The keeper is met before the battery is handed over, so he is there by the time a comb
        // can be filled.
        walk.Visit.TuneTelevision(1);
        walk.MeetKeeper();
        Give(walk, battery);
    }

    /// <summary>Fills the comb with the small battery, up to the smoke in which the keeper takes it.</summary>
    static void Harvest(Walkthrough walk)
    {
        MeetKeeperWith(walk, DozewellItems.SmallBattery);
        walk.FillComb();
        walk.SeeSmoke();
    }

    /// <summary>
    /// Sets the charge after the item is received, so a test doesn't depend on the charge it came
    /// with. The item must carry a Battery; any other fails here.
    /// </summary>
    static void Give(Walkthrough walk, ItemData battery, Battery.State charge = Battery.State.Full) =>
        walk.Player.Receive(battery.Name).Object.Get<Battery>()!.SetState(charge);

    /// <summary>
    /// Enters through the menu with this test's own save folder. The first call finds no save file
    /// and starts a game; later calls find it and continue from what was saved. Tests that need
    /// just one visit use Start instead.
    /// </summary>
    Walkthrough Load(string place)
    {
        var walk = Walkthrough.StartIn<Menu>(dataFolder: _saves.Path);
        if (!File.Exists(_saves.File))
            _saves.StartGame();

        walk.Visit.LoadGame(Levels.Dozewell, place);
        return walk;
    }

    static Walkthrough Start() => Walkthrough.StartIn<Dozewell>("Hive_Panel");
}
