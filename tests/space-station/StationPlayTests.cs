/// <summary>The station's puzzles, each begun in the middle with what the player would have brought.</summary>
public sealed class StationPlayTests
{
    /// <summary>
    /// No `Power` call comes before the antenna is taken, so the step has to succeed at the power
    /// level the station starts with.
    /// </summary>
    [Fact]
    public void The_satellite_can_be_pulled_in_without_power_and_its_antenna_plucked()
    {
        using var walk = Walkthrough.StartIn<Dozewell>("SpaceStation_Tractor");
        walk.TakeAntenna();
    }

    [Fact]
    public void The_bay_gives_back_what_is_thrown_out()
    {
        using var walk = Walkthrough.StartIn<Dozewell>("SpaceStation_Tractor");
        var bulb = walk.Player.Receive(DozewellItems.Bulb.Name);
        var bay = Scenes.FindFirst<Forcefield>()!.Transform;
        walk.Player.ThrowAt(bay.Position);
        walk.Visit.Wait(2);
        // The bulb's place is read in the forcefield's own space, so the check holds wherever the
        // bay stands or faces. The sign of Z tells the side of the field: the bulb must lie 0.4 to
        // 1.3 units on the negative side, and one still beyond the field would give a positive Z.
        Assert.InRange(bay.PointToLocal(bulb.Transform.Position).Z, -1.3f, -0.4f);
    }

    [Fact]
    public void Three_pricked_boils_send_the_plant_back_and_clear_the_beam()
    {
        using var walk = Walkthrough.StartIn<Dozewell>("SpaceStation_Lab");
        walk.Player.Receive(DozewellItems.Stinger.Name);
        var head = Visit.FindObject("plant").GetInChildren<StabbableProperty>()!;
        var isStabbed = false;
        // The callback is added before the stinger is brought near, because the stab happens
        // during `BringTo` and would otherwise go unnoticed.
        head.OnStabbed.AddCallback((_, _) => isStabbed = true);
        walk.Player.BringTo(head.Object.Name);
        Assert.True(isStabbed);
        // One stab at the head must not be enough: the plant is still grown and its curled form
        // hidden. Only `PopPlant` brings the change that the later assertion sees, and
        // `AimMirrors` then needs the way free.
        Assert.Equal(AlienPlant.State.Grown, walk.Visit.Find<AlienPlant>().CurrentState);
        Assert.False(Visit.FindObject("Curled plant").ActiveInHierarchy);
        walk.PopPlant();
        Assert.True(Visit.FindObject("Curled plant").ActiveInHierarchy);
        walk.AimMirrors();
    }

    /// <summary>The stem is drawn as far as it has grown, and what sits on it goes by the spline. Apart, they would show the stem's cut.</summary>
    [Fact]
    public void The_plants_stem_ends_where_its_bud_is()
    {
        using var visit = Visit.To<Dozewell>("SpaceStation_Lab");
        var plant = visit.Find<AlienPlant>();
        // The vertices are copied to an array once, since each of the four growths searches all of
        // them.
        var stem = plant.Object.Get<MeshRenderer>()!.Mesh!.Vertices.ToArray();
        foreach (var growth in (float[])[0.2f, 0.4f, 0.6f, 0.8f])
        {
            // The spline's point is turned into the plant's local space, where the mesh's vertices
            // are given. Without that the distances would compare two different spaces.
            var bud = plant.Transform.PointToLocal(plant._Splines[0].GetPoint(growth));
            // The vertex nearest to the bud carries in Uv.X how far along the stem it lies. At a
            // growth of 0.4 that value must be between 0.37 and 0.43.
            Assert.Equal(growth, stem.MinBy(vertex => Vector3.Distance(vertex.Position, bud)).Uv.X, tolerance: 0.03f);
        }
    }

    [Fact]
    public void A_boil_bursts_once_however_the_stinger_shakes()
    {
        using var visit = Visit.To<Dozewell>("SpaceStation_Lab");
        var boil = Scenes.FindAll<AlienPlantBoil>()[0];
        // The stabs are run directly on the event, 0.1 seconds apart, so that all three fall
        // within about 0.3 seconds as from a shaking hand. A boil that answered each of them would
        // put its pop into `PlayedSounds` three times, and `Assert.Single` accepts exactly one.
        for (var stab = 0; stab < 3; stab++)
        {
            boil._StabbableProp.OnStabbed.Run(new ActionPayload(), null);
            visit.Wait(0.1f);
        }

        Assert.Single(visit.PlayedSounds, "AlienPlant_Pop");
    }

    [Fact]
    public void With_half_power_a_watered_seed_becomes_a_flower_and_the_window_is_wiped()
    {
        using var walk = Walkthrough.StartIn<Dozewell>("SpaceStation_Lab");
        // Level 1 is the half power of the test's name. It is set before the seed is handed over,
        // so that both steps below run with it.
        Power(walk, 1);
        walk.Player.Receive(DozewellItems.Seed.Name);
        walk.GrowFlower();
        walk.WipeWindow();
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_planter_takes_the_stinger_only_for_digging(bool isNight)
    {
        // The two cases differ in what the stinger may do first. In the ordinary level it is
        // accepted once, for digging, and refused only after that. In the overtime level the
        // digging is skipped and the first try must already be refused.
        using var walk = Walkthrough.StartIn<Dozewell>("SpaceStation_Lab", level: () =>
            isNight ? Levels.DozewellOvertime : Levels.Dozewell
        );
        walk.Visit.Find<AlienPlant>().LoadIntoState((int)AlienPlant.State.NotGrown);
        var planter = AttachPointManager.GetAttachPoint(DozewellItems.Planter)!;
        if (!isNight)
        {
            walk.Player.Receive(DozewellItems.Stinger.Name);
            walk.Player.PutOn(DozewellItems.Planter.Name);
            // This shows that the planter does take the stinger while there is something to dig
            // up. Without it, the null at the end could also come from a planter that takes
            // nothing.
            Assert.NotNull(planter.AttachedItem);
            walk.Visit.Wait(5);
            walk.Visit.Reload("SpaceStation_Lab");
            // The attach point is looked up again after the reload, so that the last assertion
            // reads the planter of the reloaded scene and not the one found before.
            planter = AttachPointManager.GetAttachPoint(DozewellItems.Planter)!;
        }

        walk.Player.Receive(DozewellItems.Stinger.Name);
        // The stinger is only held near for a second, because the hint has to appear while it is
        // still in the hand. Letting go of it over the planter is tried afterwards.
        walk.Player.BringTo(DozewellItems.Planter.Name, seconds: 1);
        walk.Picture("misfit");
        Assert.True(walk.Player.Desk.Hints.Contains("Attach_Misfit"));
        walk.Player.PutOn(DozewellItems.Planter.Name);
        walk.Visit.Wait(1);
        Assert.Null(planter.AttachedItem);
    }

    [Theory]
    [InlineData("socket_bulb")]
    [InlineData("compartment_battery")]
    public void What_does_not_fit_a_socket_of_the_reactor_stays_in_the_hand(string socket)
    {
        using var walk = Walkthrough.StartIn<Dozewell>("SpaceStation_Reactor");
        walk.Player.Receive(DozewellItems.SmallBattery.Name);
        // The position is read once, before the step forward, so that looking and putting aim at
        // the same point although the player has moved in between.
        var place = Visit.FindObject(socket).Transform.Position;
        walk.Player.LookAt(place);
        walk.Player.Press(DesktopAction.Forward, thenWait: 0.3f);
        walk.Visit.Wait(0.7f);
        walk.Player.PutOn(place);
        // Both halves matter: the battery must still be in the hand, and the player must be told
        // why.
        Assert.Equal(DozewellItems.SmallBattery.Name, DeskPlayer.HeldBy());
        Assert.True(walk.Player.Desk.Hints.Contains("Desk_DoesNotFit"));
    }

    [Fact]
    public void The_handles_plate_is_green_whenever_the_handle_moves()
    {
        using var walk = Walkthrough.StartIn<Dozewell>("SpaceStation_Keypad", level: () => Levels.DozewellOvertime);
        // The code's channel is raised directly instead of pushing keys, because this test is only
        // about what follows once the code has been entered.
        ReactorChannels.CodeEntered.Invoke();
        walk.Visit.Wait(2);
        walk.Player.TeleportTo("SpaceStation_Reactor");
        // Full power is ruled out first, so that the green plate can't be put down to it. Taking
        // the big battery must then turn the green off, which ties the plate to that battery.
        Assert.NotEqual(SpaceStationPowerController.Power.Full, walk.Visit.Find<SpaceStationPowerController>().CurrentPowerLevel);
        Assert.True(IsGreen());
        walk.Picture("fed");
        walk.Player.Take(DozewellItems.BigBattery.Name);
        walk.Visit.Wait(1);
        Assert.False(IsGreen());

        // Green needs a strong G and a weak R together. White (1, 1, 1) fails by its red, and a
        // dim green with G at 0.5 fails by its green.
        static bool IsGreen() =>
            Visit
                .FindObject("Handle's power")
                .GetInChildren<SpaceStationPowerIndicator>()!
                ._lightRenderer.Properties.GetColor(ShaderProps.EMISSION_COLOR)
                is { G: > 0.6f, R: < 0.5f };
    }

    [Fact]
    public void The_station_says_that_the_planter_lacks_a_seed()
    {
        using var walk = Walkthrough.StartIn<Dozewell>("SpaceStation_Lab");
        Power(walk, 1);
        // The plant is put away and the planter dug out with the stinger, but no seed is handed
        // over. The button is therefore tried with power there and nothing planted, which is the
        // one thing the station should complain about.
        walk.Visit.Find<AlienPlant>().SetState((int)AlienPlant.State.NotGrown);
        walk.Visit.Wait(3);
        walk.Player.Receive(DozewellItems.Stinger.Name);
        walk.Player.PutOn(DozewellItems.Planter.Name);
        walk.Player.BringTo("sprinkler_button");
        walk.Visit.UntilSaid("Station_NothingPlanted_Line", seconds: 8);
        walk.Picture("NothingPlanted");
    }

    [Fact]
    public void The_station_tells_whoever_guesses_at_the_keypad_who_knows_the_code()
    {
        using var walk = Walkthrough.StartIn<Dozewell>("SpaceStation_Keypad");
        Power(walk, 1);
        // Each round enters the code 0, 1, 2, 3. The first key draws the answer listed here and
        // the fourth draws the refusal. Rounds one and two sound alike, while the third gives
        // another answer and a refusal with advice.
        foreach (var answer in (string[])["Station_CodeWanted_Line", "Station_CodeWanted_Line", "Station_CodeAway_Line"])
        {
            walk.PushKey(0);
            walk.Visit.UntilSaid(answer);
            for (var key = 1; key < 4; key++)
                walk.PushKey(key);

            walk.Visit.UntilSaid(
                answer == "Station_CodeAway_Line" ? "Station_CodeRefusedAdvice_Line" : "Station_CodeRefused_Line",
                seconds: 12
            );
            // The pause lets the refusal end before the next round's first key, so that the lines
            // of two rounds don't meet.
            walk.Visit.Wait(6);
        }

        // With the astronaut tuned in, the same first key must draw a different line, one that
        // points to the window.
        walk.Visit.TuneTelevision(3);
        walk.PushKey(0);
        walk.Visit.UntilSaid("Station_CodeAtWindow_Line");
    }

    [Fact]
    public void The_keypad_forgets_an_unfinished_code()
    {
        using var walk = Walkthrough.StartIn<Dozewell>("SpaceStation_Keypad");
        var panel = walk.Visit.Find<ReactorRoomAccessPanel>();
        walk.PushKey(0);
        walk.PushKey(1);
        Assert.Equal(2, panel.EnteredCount);
        // Nothing is pushed for 13 seconds, after which both keys must be forgotten. Entering the
        // whole sequence then shows that the panel starts again from its first key.
        walk.Visit.Wait(13);
        Assert.Equal(0, panel.EnteredCount);
        walk.EnterReactorRoom(panel.Sequence);
    }

    /// <summary>The key that asks for the code is no part of it.</summary>
    [Fact]
    public void The_code_can_be_entered_as_the_astronaut_draws_it()
    {
        using var walk = Walkthrough.StartIn<Dozewell>("SpaceStation_Keypad");
        walk.Visit.TuneTelevision(3);
        walk.Visit.Wait(3);
        var (panel, window) = (walk.Visit.Find<ReactorRoomAccessPanel>(), walk.Visit.Find<GooWindow>());
        var pen = walk.Visit.Find<WindowDrawingAstronautBehavior>()._DrawingParticles;
        // The last key of the code is used to ask, so it can't pass for the first. With a code a,
        // b, c, d the pushes are d, a, b, c, d, and only the last four may count.
        walk.PushKey(panel.Sequence[^1]);
        walk.Player.LookAt(walk.Visit.Find<AstronautCharacter>().AlignmentReferencePoint.Position);
        walk.Visit.Until(() => pen.IsPlaying, seconds: 9, "the astronaut draws");
        // The first key is pushed as soon as the pen starts, while the window has no finished
        // drawing yet. It must count all the same.
        walk.PushKey(panel.Sequence[0]);
        Assert.False(window.HasDrawings);
        walk.Visit.Wait(20);
        // A count of 1 means that the asking key was left out and the one pushed during the
        // drawing kept. It also outlasts these 20 seconds, although
        // `The_keypad_forgets_an_unfinished_code` sees a code dropped after 13. Comparing a pair
        // shows both values when it fails.
        Assert.Equal((true, 1), (window.HasDrawings, panel.EnteredCount));
        foreach (var key in panel.Sequence[1..])
            walk.PushKey(key);

        Assert.Equal((int)ReactorRoomAccessPanel.State.Unlocked, panel.CurrentStateIndex);
    }

    /// <summary>Before, two tries have been answered, and the third is due for advice.</summary>
    [Theory]
    [InlineData("waits")]
    [InlineData("enters it")]
    [InlineData("tries the door", "Station_CodeAtWindow_Line")]
    public void The_station_asks_for_no_code_that_is_being_drawn(string player, params string[] answers)
    {
        using var walk = Walkthrough.StartIn<Dozewell>("SpaceStation_Keypad");
        var (code, door) = (walk.Visit.Find<ReactorRoomAccessPanel>().Sequence, Visit.FindObject("Reactor's door").Transform.Position);
        // The door is tried before the power is set, so this try belongs to the preparation and
        // not to what is listened for later.
        walk.Player.Hold(door);
        Power(walk, 1);
        walk.Visit.Find<GooWindow>().SetState((int)GooWindow.State.Wiped);
        walk.Visit.TuneTelevision(3);
        walk.Visit.Wait(10);
        // Going to the lab and back makes the player arrive at the keypad anew, with power on, the
        // window wiped and the astronaut already there.
        walk.Player.TeleportTo("SpaceStation_Lab");
        walk.Player.TeleportTo("SpaceStation_Keypad");
        walk.Visit.Wait(1.5f);
        walk.PushKey(code[^1]);
        walk.Player.LookAt(walk.Visit.Find<AstronautCharacter>().AlignmentReferencePoint.Position);
        var pen = walk.Visit.Find<WindowDrawingAstronautBehavior>()._DrawingParticles;
        walk.Visit.Until(() => pen.IsPlaying, seconds: 9, "the astronaut draws");

        // Collecting starts only once the pen is moving, so whatever was said before doesn't
        // count. Looking at every tick catches a line that ends within the 8 seconds, and the set
        // keeps it once however many ticks it lasts.
        var said = new HashSet<string>();
        walk.Visit.Ticked += () =>
            said.UnionWith(
                ((string[])["Station_CodeWanted_Line", "Station_CodeAnyKey_Line", "Station_CodeAtWindow_Line"]).Where(Visit.IsSaid)
            );
        if (player == "enters it")
            walk.PushKey(code[0]);
        else if (player == "tries the door")
            walk.Player.Hold(door);

        walk.Visit.Wait(8);
        // The first two cases pass no answers, so `answers` is empty and any of the three lines
        // fails them. No case expects more than one line, so the order within the set doesn't
        // matter.
        Assert.Equal(answers, said);
    }

    [Fact]
    public void With_full_power_the_moon_is_pushed_away()
    {
        using var walk = Walkthrough.StartIn<Dozewell>("SpaceStation_Tractor");
        Power(walk, 2);
        walk.PushMoon();
    }

    [Fact]
    public void The_stations_words_leave_the_beams_monitor_clear()
    {
        using var walk = Walkthrough.StartIn<Dozewell>("SpaceStation_Tractor");
        Power(walk, 2);
        // The beam is aimed and given three seconds to turn before the handle is dragged.
        // `The_tractor_beams_controls_wait_for_the_turn_even_if_a_shot_is_over_before` shows that
        // the handle is locked during a turn.
        walk.Player.Drag("aim_lever", -300, 0);
        walk.Visit.Wait(3);
        walk.Player.Drag("pull_push_handle", 0, -300);
        // The test keeps its own layout and drives it at every tick for a window of 1280 by 720.
        // It has to be running before the line is spoken, or it would miss the start.
        var captions = new CaptionLayout();
        walk.Visit.Ticked += () => captions.Update(new Vector2(1280, 720), Time.UnscaledDelta);
        walk.Visit.UntilSaid("Station_MoonFiled_Line");
        walk.Visit.Until(() => captions.IsShown, seconds: 3, "the window repeats what the station says");
        walk.Visit.Wait(1);
        // The monitor's area is taken as the head camera sees it, to be comparable with the
        // captions' area. The monitor has to be in view here: without an area, `Value` throws.
        var monitor = ViewArea.Of(Visit.FindObject("Monitor"), Headset.HeadCamera!.Transform, [])!.Value;
        Assert.Equal(0, monitor.ShareCoveredBy(captions.Area));
    }

    /// <summary>With a hand on each, the beam can be aimed and fired at a time.</summary>
    [Fact]
    public void The_tractor_beams_controls_wait_for_the_turn_even_if_a_shot_is_over_before()
    {
        using var visit = Visit.To<Dozewell>("SpaceStation_Tractor");
        visit.Find<SpaceStationPowerController>().SetState(2);
        var (lever, handle) = (
            visit.Find<TractorBeamOrientationLever>()._LeverInteractiveObject,
            visit.Find<TractorBeamControls>()._Handle
        );
        var isTurning = false;
        // Both subscriptions are made before the lever moves, because the turn starts within the
        // calls below and not at a later tick.
        TractorBeamChannels.TurnStarted.Subscribe(() => isTurning = true);
        TractorBeamChannels.TurnComplete.Subscribe(() => isTurning = false);
        // The lever and the handle are settled one right after the other without a tick between
        // them, as two hands would do it at once.
        lever.SettleIntoLockLocation(1, instantly: true, speedMultiplier: 1);
        handle.SettleIntoLockLocation(TractorBeamControls.PULL, instantly: true, speedMultiplier: 1);
        Assert.True(isTurning);
        // The wait ends at the first moment when both can be grasped again. If the end of the shot
        // released them early, `isTurning` would still be true then.
        visit.Until(() => lever.CanBeSelected() && handle.CanBeSelected(), seconds: 4);
        Assert.False(isTurning);
    }

    [Fact]
    public void Two_sprinklers_make_the_plant_grow_once()
    {
        using var visit = Visit.To<Dozewell>("SpaceStation_Lab");
        // Shrinking and opening are done instantly, so the plant is small and uncovered before the
        // sprinkling is raised. Growth begun twice would put its starting sound into the list
        // twice.
        visit.Find<AlienPlant>().Shrink(instantly: true);
        visit.Find<AlienPlantContainer>().ToggleLidOpen(true, instantly: true, delay: -1);
        BotanyChannels.Sprinkle.Invoke();
        visit.Wait(1);
        Assert.Single(visit.PlayedSounds, "AlienPlant_Grow_Start");
    }

    [Fact]
    public void The_stinger_digs_up_the_creature_in_the_planter()
    {
        using var walk = Walkthrough.StartIn<Dozewell>("SpaceStation_Lab");
        walk.Player.Receive(DozewellItems.Stinger.Name);
        walk.DigUpTuber();
        // It isn't caught on its tip between the planter and the button beside it.
        Assert.InRange(Visit.FindObject(DozewellItems.Stinger.Name).Transform.Forward.Y, -0.2f, 0.2f);
    }

    [Fact]
    public void The_toys_mirror_still_turns_the_windmill_after_a_load()
    {
        using var walk = Walkthrough.StartIn<Dozewell>("SpaceStation_Entry");
        Assert.False(IsTurning());
        walk.Player.Take("hand_mirror");
        walk.Player.PutOn("HandMirrorClip");
        walk.Visit.Wait(1);
        Assert.True(IsTurning());
        walk.Visit.Reload("SpaceStation_Entry");
        // This is checked right after the reload with no wait, so the windmill must be turning
        // from the state that was loaded, not from a new touch of the mirror.
        Assert.True(IsTurning());

        static bool IsTurning() => Visit.FindObject("windmill").Get<LoopingSpinner>()!.Enabled;
    }

    /// <summary>Nobody sees in a window how far away a beam is, so it is enough to hold the mirror beside it.</summary>
    [Fact]
    public void The_sunlight_meets_the_toys_mirror_in_a_hand()
    {
        using var walk = Walkthrough.StartIn<Dozewell>("SpaceStation_Entry");
        var (sun, mirror) = (Visit.FindObject("Sunlight_Entry").Transform, Visit.FindObject("hand_mirror").Get<BeamReflector>()!);
        Assert.False(mirror.IsLit);
        walk.Player.Take("hand_mirror");
        // The notches add up: after 0, 3 and -6 the mirror stands at 0, +3 and -3 from where it
        // was taken. Each stand is tried at three distances along the sunlight's own Z axis.
        foreach (var notches in (int[])[0, 3, -6])
        {
            walk.Player.Scroll(notches);
            foreach (var metres in (float[])[1.5f, 2.5f, 3.5f])
            {
                walk.Player.LookAt(sun.PointToWorld(metres * Vector3.UnitZ));
                walk.Visit.Wait(1);
                // Notches and metres are equal on both sides on purpose. They are only there to
                // name the failing combination in the message.
                Assert.Equal((notches, metres, true), (notches, metres, mirror.IsLit));
            }
        }
    }

    [Fact]
    public void The_station_says_what_airlock_and_moon_still_want()
    {
        using var walk = Walkthrough.StartIn<Dozewell>("SpaceStation_Tractor");
        // At half power the same drags that send the moon away at level 2 must be refused, each
        // with a line of its own. The beam is aimed before the handle is pulled, so that the last
        // refusal concerns the moon.
        Power(walk, 1);
        walk.Visit.Wait(6);
        walk.Player.Drag("airlock_slider", 0, -260);
        walk.Visit.UntilSaid("Station_AirlockRefused_Line");
        walk.Picture("refused");

        walk.Player.Drag("aim_lever", -300, 0);
        walk.Visit.UntilSaid("Station_BoatAstray_Line");
        walk.Visit.Wait(4);
        walk.Player.Drag("pull_push_handle", 0, -300);
        walk.Visit.UntilSaid("Station_MoonRefused_Line");
        walk.EndStep("moon");
    }

    /// <summary>The astronaut, whom the player meets later, is not talked over.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Without_power_the_station_greets_a_newcomer_once(bool isAstronautThere)
    {
        const string GREETING = "Station_NoPower_Line";
        using var walk = Walkthrough.StartIn<Dozewell>("SpaceStation_Control");
        if (isAstronautThere)
            walk.Visit.TuneTelevision(3);

        walk.Player.TeleportTo("SpaceStation_Entry");
        // Only here is the greeting heard. The 12 seconds let it end, and leaving and coming back
        // then gives it the chance to be repeated. In the other case the single arrival above is
        // the one that must stay silent.
        if (!isAstronautThere)
        {
            walk.Visit.UntilSaid(GREETING);
            walk.EndStep("greeting");
            walk.Visit.Wait(12);
            walk.Player.TeleportTo("SpaceStation_Control");
            walk.Player.TeleportTo("SpaceStation_Entry");
        }

        walk.Visit.Wait(3);
        // `IsSaid` is about the present: in the first case the greeting has already been spoken
        // earlier in this walk.
        Assert.False(Visit.IsSaid(GREETING));
    }

    [Fact]
    public void Whoever_turns_the_mirrors_too_early_a_third_time_is_told_of_the_plant()
    {
        using var walk = Walkthrough.StartIn<Dozewell>("SpaceStation_Mirrors");
        var selector = walk.Visit.Find<AnchoredSpinner>("mirror_selector");
        walk.Player.LookAt("mirror_selector");
        foreach (var mirror in (int[])[1, 0, 2, 1])
        {
            // The scroll is the difference between the wanted and the current mirror, so going
            // from 0 to 2 takes two notches and from 2 to 1 one notch back.
            walk.Player.Scroll(mirror - selector.SettleOptions.CurrentSettleLocationIndex);
            walk.Visit.Until(
                () => selector.SettleOptions.CurrentSettleLocationIndex == mirror,
                seconds: 2,
                $"the mouse wheel has chosen mirror {mirror}, one notch a mirror"
            );
        }

        // The beam isn't near the plant yet.
        walk.Visit.Wait(2);
        Assert.False(Visit.IsSaid("Station_PlantInLight_Line"));
        // Raising the channel by hand stands for a beam that ends at the plant. The four turns
        // before it must not be counted, or the line would come before the third turn below.
        BeamChannels.LastRayHit.Invoke(walk.Visit.Find<AlienPlant>()._SolarPanelBlocker);
        foreach (var way in (int[])[1, -1, 1])
        {
            // Checked before each turn, this shows that neither the first nor the second is
            // enough. After the third turn the loop ends and the line is awaited.
            Assert.False(Visit.IsSaid("Station_PlantInLight_Line"));
            walk.Player.Scroll(way);
            walk.Visit.Wait(1.5f);
        }

        walk.Visit.UntilSaid("Station_PlantInLight_Line");
        walk.EndStep("not yet");
    }

    [Fact]
    public void Whoever_turns_the_light_on_the_plant_hears_once_who_has_it_and_the_third_time_what_that_fears()
    {
        using var walk = Walkthrough.StartIn<Dozewell>("SpaceStation_Mirrors");
        walk.Visit.Wait(3);
        // One entry for each time the light falls on the plant, null meaning silence: the first
        // time it is told who has the light, the third time what helps, the second and fourth
        // times nothing.
        foreach (var answer in (string?[])["Station_PlantSunlit_Line", null, "Station_PlantAdvice_Line", null])
        {
            BeamChannels.LastRayHit.Invoke(walk.Visit.Find<AlienPlant>()._SolarPanelBlocker);
            walk.Visit.Wait(3);
            Assert.Equal(answer is null ? [] : [answer], Said());
            // A hit on nothing ends the present one, so that the next round counts as a new one.
            // The 12 seconds let the line end before that.
            BeamChannels.LastRayHit.Invoke(null!);
            walk.Visit.Wait(12);
        }

        static IEnumerable<string> Said() => ((string[])["Station_PlantSunlit_Line", "Station_PlantAdvice_Line"]).Where(Visit.IsSaid);
    }

    /// <summary>
    /// The toy's light reaches through the doorway, but gives no power there: neither on the panel nor on the sun at the last mirror's back.
    /// </summary>
    [Theory]
    [InlineData("solar_panel", -1)]
    [InlineData("mirror", 2)]
    public void The_station_says_whose_the_mirror_is_that_lights_its_panel_or_a_mirror(string name, int index)
    {
        using var walk = Walkthrough.StartIn<Dozewell>("SpaceStation_Entry");
        // The name alone isn't enough to pick the reflector, so its index is compared too.
        var panel = Scenes.FindAll<BeamReflector>().Find(link => link.Object.Name == name && link._reflectorIndex == index)!.Object;
        var mirror = Visit.FindObject("hand_mirror").Get<BeamReflector>()!;
        var isTold = false;
        // The line may come and go while the hand is still turning, so it is noted at every tick
        // and never cleared.
        walk.Visit.Ticked += () => isTold |= Visit.IsSaid("Station_ToyMirror_Line");
        walk.Player.Take("hand_mirror");
        walk.Player.LookAt(Visit.FindObject("Sunlight_Entry").Transform.PointToWorld(2.5f * Vector3.UnitZ));
        walk.Visit.Wait(1);
        // The hand feels its way to the target. It keeps its step while the angle shrinks and
        // otherwise turns the step by 90 degrees and shortens it to 0.8: (60, 0), (0, 48), (-38.4,
        // 0), (0, -30.7). It stops when the mirror lights the target or after 80 tries.
        var (step, error) = (new Vector2(60, 0), Error());
        for (var tries = 0; tries < 80 && !mirror.Lights(panel); tries++)
        {
            walk.Player.TurnHand(step.X, step.Y);
            var last = error;
            error = Error();
            // Back, and on at a right angle in smaller steps.
            if (error > last)
                step = 0.8f * new Vector2(-step.Y, step.X);
        }

        walk.Picture("lit");
        walk.Visit.Until(() => isTold, seconds: 3);

        // The angle between the beam and the line from mirror to target is worked out anew at each
        // call, because every turn of the hand changes it.
        float Error() => Vectors.Angle(mirror.BeamDirection, panel.Transform.Position - mirror.Transform.Position);
    }

    [Fact]
    public void The_toys_mirror_goes_back_from_the_mirrors_desk()
    {
        using var walk = Walkthrough.StartIn<Dozewell>("SpaceStation_Entry");
        walk.Player.Take("hand_mirror");
        walk.Player.TeleportTo("SpaceStation_Mirrors");
        walk.Player.PutOn("selector_place");
        walk.Visit.UntilSaid("Station_ToyMirrorBack_Line", seconds: 15);
        walk.Player.TeleportTo("SpaceStation_Entry");
        // Taking the mirror at the entry is itself the check that it has come back there.
        walk.Player.Take("hand_mirror");
    }

    [Fact]
    public void The_station_notices_that_the_plant_is_gone()
    {
        using var walk = Walkthrough.StartIn<Dozewell>("SpaceStation_Lab");
        walk.Visit.Wait(4);
        // The bursts are raised on their channels without any stabbing, since only the station's
        // answer to the missing plant is tested.
        for (var i = 0; i < BotanyChannels.BOIL_COUNT; i++)
            BotanyChannels.BoilBurst(i).Invoke();

        walk.Visit.UntilSaid("Station_PlantGone_Line");
    }

    /// <summary>An attach point's ring shrinks from what doesn't fit, and its ghost from an empty hand.</summary>
    [Fact]
    public void Rings_and_ghosts_answer_a_try()
    {
        using var walk = Walkthrough.StartIn<Dozewell>("SpaceStation_Reactor");
        // The ghost is tried first, while the hand is still empty. Once the seed is received, only
        // the ring can be tested.
        ExpectShrinking("compartment_ghost", () => walk.Player.Click("compartment_ghost"));
        walk.Player.Receive(DozewellItems.Seed.Name);
        ExpectShrinking("compartment_ring", () => walk.Player.Hold("compartment_ring"));

        // Measures at every tick while the attempt runs, because the shrinking is over by the end.
        // At a size of 1 the smallest value must be below 0.9 and the last between 0.99 and 1.01.
        // As a named function, `Measure` can be unsubscribed, so the second call isn't measured by
        // the first one's handler.
        void ExpectShrinking(string name, Action attempt)
        {
            var shown = Visit.FindObject(name).Transform;
            var (size, smallest) = (shown.LocalScale.X, shown.LocalScale.X);
            void Measure() => smallest = Math.Min(smallest, shown.LocalScale.X);
            walk.Visit.Ticked += Measure;
            attempt();
            walk.Visit.Wait(1);
            walk.Visit.Ticked -= Measure;
            Assert.True(smallest < 0.9f * size, $"{name} shrinks");
            Assert.Equal(size, shown.LocalScale.X, tolerance: 0.01f);
        }
    }

    [Fact]
    public void Sprinklers_and_wiper_ask_for_power_and_a_plant_that_is_out_keeps_the_lid_open()
    {
        using var walk = Walkthrough.StartIn<Dozewell>("SpaceStation_Lab");
        AskForPower("sprinkler_button", plate: "button_power");

        var lever = Visit.FindObject("lid_lever").Get<AnchoredLever>()!;
        // The lever's open position is noted before the drag. After the lid has hit the plant, the
        // lever must be back within one degree of it and the container must still count as opened.
        var open = lever.Transform.LocalRotation;
        walk.Player.Drag("lid_lever", 0, 300);
        walk.Visit.Until(() => walk.Visit.PlayedSounds.Contains("AlienPlant_Squeak"), seconds: 1, "the lid hits the plant");
        walk.Visit.Wait(2);
        Assert.InRange(Rotations.Angle(open, lever.Transform.LocalRotation), 0, 1);
        Assert.Equal((int)AlienPlantContainer.State.Opened, walk.Visit.Find<AlienPlantContainer>().CurrentStateIndex);

        walk.Player.LookAt("wiper_arm");
        walk.Player.Step(DesktopAction.Forward, seconds: 1);
        AskForPower("wiper_arm", plate: "Wiper's power");
        walk.EndStep("wiper");

        // Bringing the hand to the part is enough, with no press, and the plate must be fully
        // visible (alpha 1) within a second.
        void AskForPower(string part, string plate)
        {
            walk.Player.BringTo(part);
            var needsPower = Visit.FindObject(plate).GetInChildren<CanvasGroup>()!;
            walk.Visit.Until(() => needsPower.Alpha == 1, seconds: 1, $"{part} asks for power");
        }
    }

    [Fact]
    public void Once_the_plant_is_back_the_lid_that_has_clapped_against_it_covers_the_jar()
    {
        using var walk = Walkthrough.StartIn<Dozewell>("SpaceStation_Lab");
        // The lid is first made to clap against the plant, since a lid left askew by that is what
        // this test would catch once the plant is gone.
        walk.Player.Drag("lid_lever", 0, 300);
        walk.Visit.Wait(2);
        for (var i = 0; i < BotanyChannels.BOIL_COUNT; i++)
            BotanyChannels.BoilBurst(i).Invoke();

        walk.Visit.Wait(5);
        var (jar, lid) = (
            Visit.FindObject("jar").Get<Renderer>()!.Bounds.Centre,
            Visit.FindObject("jar_lid").Get<Renderer>()!.Bounds.Centre
        );
        // The jar's centre is lifted to the lid's height, so only the sideways offset counts. With
        // the jar at (1, 1, 0) and the lid at (1.01, 2, 0) the distance is 0.01, which passes.
        Assert.InRange(Vector3.Distance(lid, jar with { Y = lid.Y }), 0, 0.02f);
    }

    [Theory]
    [InlineData("Reactor", "reactor_handle", "Handle's power")]
    [InlineData("Tractor", "aim_lever", "Aim's power")]
    public void A_lever_asks_for_the_power_that_it_lacks(string place, string lever, string plate)
    {
        using var walk = Walkthrough.StartIn<Dozewell>($"SpaceStation_{place}");
        Power(walk, 1);
        walk.Player.Hold(lever);
        var needsPower = Visit.FindObject(plate).GetInChildren<CanvasGroup>()!;
        walk.Visit.Until(() => needsPower.Alpha == 1, seconds: 1, $"{lever} asks for power");
        walk.EndStep(lever);
    }

    [Fact]
    public void The_beam_fires_while_the_player_still_holds_on()
    {
        using var walk = Walkthrough.StartIn<Dozewell>("SpaceStation_Tractor");
        Power(walk, 2);
        walk.Player.Drag("aim_lever", -300, 0);
        walk.Visit.Wait(3);
        // The handle is held and the mouse moved in two separate calls, with no release in
        // between, so the moon has to leave while the hand is still on the handle.
        walk.Player.Hold("pull_push_handle");
        walk.Player.MoveMouse(0, -300);
        walk.Visit.Until(
            () => walk.Visit.Find<TractorBeamTarget>("moon").CurrentState == TractorBeamTarget.State.Far,
            seconds: 1,
            "the moon leaves"
        );
        walk.EndStep("held");
    }

    [Theory]
    [InlineData("Keypad", "BotanyLab")]
    [InlineData("Control", "ControlRoom")]
    [InlineData("Tractor", "ControlRoom")]
    public void The_astronaut_is_at_the_window_by_which_the_level_begins(string point, string region)
    {
        using var walk = Walkthrough.StartIn<Dozewell>($"SpaceStation_{point}");
        // There is no wait before this, so the region must be right from the start. With no active
        // region the left side is null and the assertion fails instead of throwing.
        Assert.Equal(region, AstronautFloatRegionController.ActiveRegion?.Region.ToString());
    }

    /// <summary>Until then the hand covers it.</summary>
    [Theory]
    [InlineData("Lab", "boil_1", "Skin")]
    [InlineData("Control", "charger_cage")]
    [InlineData("Tractor", "satellite")]
    public void What_a_hand_tries_in_vain_still_moves_when_the_hand_is_drawn_back(string place, string thing, string? movingPart = null)
    {
        using var visit = Visit.To<Dozewell>($"SpaceStation_{place}");
        // The satellite is brought close in all three cases, though only the one at the tractor
        // beam touches it.
        Visit.FindObject("satellite").Get<TractorBeamTarget>()!.LoadIntoState((int)TractorBeamTarget.State.Close);
        var moving = Visit.FindObject(thing);
        if (movingPart is not null)
            moving = moving.Part(movingPart);

        var player = new DeskPlayer(visit);
        player.LookAt(moving.Transform.Position);
        // The part must be at rest before the click, or its later movement would prove nothing.
        Assert.False(Moves());
        player.Click();
        visit.Wait(0.8f);
        Assert.True(Moves());

        // Compares two moments 0.1 seconds apart by rotation and scale only. A part that merely
        // changed its position would count as still.
        bool Moves()
        {
            var before = (moving.Transform.Rotation, moving.Transform.Scale);
            visit.Wait(0.1f);
            return before != (moving.Transform.Rotation, moving.Transform.Scale);
        }
    }

    /// <summary>
    /// The level is passed on as the controller's state. The tests use 1 for half and 2 for full
    /// power, and one that never calls this keeps the level it starts with.
    /// </summary>
    static void Power(Walkthrough walk, int level) => walk.Visit.Find<SpaceStationPowerController>().SetState(level);
}
