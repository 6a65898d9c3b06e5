/*
 * Plays through the annex's bathroom, a room that turns to bring its tub, window, sink or toilet
 * deck down, and checks what is then heard, said, shown and saved. Tests begin with StartAt, act
 * through Player and Walk, and let time pass with Visit before they look at the result. What
 * happens in other rooms is often skipped by invoking AnnexChannels. RideTo turns the room by way
 * of the cabin, Room.Rotate does so directly. After QuitAndContinue, objects have to be looked up
 * again.
 */
using static Bathroom;

public sealed class BathroomTests : BathroomVisit
{
    /// <summary>
    /// Sent through FunnelWetted, this feeds the pipe, after which the taps run instead of spitting
    /// dust. Slushie has a colour of its own, by which the drops can be checked.
    /// </summary>
    static WetnessInfo Slush => new() { amount = 1, lastLiquidType = LiquidData.Type.Slushie };

    [Fact]
    public void Whoever_has_stepped_aside_arrives_on_the_next_mark_all_the_same()
    {
        using var walk = Walkthrough.StartIn<Annex>("Bathroom_Window");
        // Takes the player off the mark, so that the ride starts from beside it.
        walk.Player.Step(DesktopAction.Forward, seconds: 0.8f);
        walk.EnterCabin();
        // Compares the places on the floor only. The head is above the mark, so both heights are
        // set to 0.
        Assert.Near(
            Headset.HeadCamera!.Transform.Position with
            {
                Y = 0,
            },
            VXTeleportManager.GetCurrentPoint()!.Transform.Position with
            {
                Y = 0,
            },
            0.01f
        );
    }

    [Fact]
    public void The_window_is_unlocked_at_the_bar_and_drops_the_sunglasses_into_the_museum()
    {
        StartAt(Deck.Tub);
        Walk.UnlockWindow();

        // It stays docked only while somebody is at the bar to see it.
        Player.TeleportTo("DanceClub_Door");
        // From the door the room is found at its sink deck, and at the bar it is back at the tub,
        // both without a ride.
        Assert.Equal((int)Deck.Sink, Room.CurrentRotationIndex);
        Player.TeleportTo("DanceClub_Bar");
        Assert.Equal((int)Deck.Tub, Room.CurrentRotationIndex);

        RideTo(Deck.Window);
        Walk.DropGlasses();
        // Gives the glasses time to fall and come to rest before their place is measured.
        Visit.Wait(6);
        // Where the player will stand, they would be overlooked.
        var fromMark = Visit.FindObject("sunglasses").Transform.Position - Visit.Find<VXTeleportPoint>("Museum_Lobby").Transform.Position;
        // To the side of the mark, yet near enough that the player who arrives there can take
        // them, as the last step shows.
        Assert.InRange(fromMark.X, 0.7f, 1);
        Walk.RideTo(1);
        Player.Take("sunglasses");
    }

    /// <summary>The bang waits until the player is there to hear it.</summary>
    [Fact]
    public void The_wheel_opens_the_window_upwards_and_a_turn_of_the_room_slams_it()
    {
        StartAt(Deck.Window);
        AnnexChannels.WindowFree.Invoke();
        var sash = Visit.Find<AnchoredInteractiveObject>("sash");
        Player.LookAt("sash_handle");
        // The notch of -1 pushes the shut sash further down, where it can't go, so it stays at 0.
        // The notch of 1 opens it fully.
        foreach (var (notch, opening) in ((int, int)[])[(-1, 0), (1, 1)])
        {
            Player.Scroll(notch);
            Visit.Wait(1);
            Assert.Equal(opening, sash.NormalizedCurrentMovementAmount, tolerance: 0.01f);
        }

        RideTo(Deck.Sink);
        // The sound is awaited for up to three seconds after the ride, and the sash must be shut
        // by then.
        Visit.Until(() => Visit.PlayedSounds.Contains("Booth_Shutter_Complete"), seconds: 3);
        Assert.Equal(0, sash.NormalizedCurrentMovementAmount, tolerance: 0.01f);
    }

    /// <summary>At the first turn of the model, and again to a player who goes on turning it instead of riding.</summary>
    [Fact]
    public void The_operator_says_that_the_room_turns_on_the_next_ride()
    {
        const string ADVICE = "Annex_RideToTurn_Line";
        StartAt(Deck.Tub);
        Walk.EnterCabin();
        Visit.Wait(2);
        // The first choice brings the advice, the second passes without it and the third brings it
        // again. At least 13 seconds lie between two choices.
        foreach (var (deck, isTold) in (ReadOnlySpan<(Deck, bool)>)[(Deck.Window, true), (Deck.Sink, false), (Deck.Toilet, true)])
        {
            AnnexChannels.OrientationChosen.Invoke((int)deck);
            Visit.Wait(5);
            Assert.Equal(isTold, Visit.IsSaid(ADVICE));
            Player.Continue();
            // The line has to be gone, or the next round could take it for a new one.
            Assert.False(Visit.IsSaid(ADVICE));
            Visit.Wait(8);
        }

        Walk.RideToDeck(Deck.Toilet);
        Walk.EnterCabin();
        // The room has been ridden to the chosen deck by now, so turning the model once more must
        // not bring the advice.
        AnnexChannels.OrientationChosen.Invoke((int)Deck.Tub);
        Visit.Wait(5);
        Assert.False(Visit.IsSaid(ADVICE));
    }

    [Fact]
    public void Whoever_reaches_up_the_walls_is_told_of_plan_A_back_in_the_cabin()
    {
        StartAt(Deck.Sink);
        // With the sink deck down, the toilet is up on a wall, so this click is the attempt that
        // the operator will speak of.
        Player.Click("toilet_water");
        Visit.Wait(1);
        Walk.EnterCabin();
        Walk.Picture("Plan A");
        Visit.UntilSaid("Annex_UpTheWalls_Line");
        Walk.Picture("Plan A told");
    }

    [Fact]
    public void Once_the_guard_has_broken_the_crank_the_operator_tells_why_the_room_turns_back()
    {
        StartAt(Deck.Window);
        RideTo(Deck.Window);
        Walk.RideTo(1);
        AnnexChannels.ElevatorStolen.Invoke();
        // The theft alone turns the room back to the sink. The player is in the museum then and
        // hears the reason only in the cabin.
        Assert.Equal((int)Deck.Sink, Room.CurrentRotationIndex);
        Walk.EnterCabin();
        Visit.UntilSaid("Annex_PlanABroke_Line");
        Walk.Picture("Plan A broke");
    }

    /// <summary>Lights, sprays and what is shown at one deck only.</summary>
    [Fact]
    public void Before_the_first_turn_the_room_is_as_it_is_after_one_and_back()
    {
        StartAt(Deck.Sink);
        // Inactive objects are listed too, with their state, because what belongs to one deck is
        // switched off at the others. For particle systems the angle is compared as well.
        var atStart = Describe();
        Room.Rotate((int)Deck.Window);
        // Proves that the description notices a turn at all. Otherwise the equality below would
        // mean nothing.
        Assert.NotEqual(atStart, Describe());
        Room.Rotate((int)Deck.Sink);
        Assert.Equal(atStart, Describe());

        static List<string> Describe() =>
            [
                .. Scenes.FindAll<Renderer>(includeInactive: true).Select(static it => $"{it.Object.Name} {it.Object.ActiveInHierarchy}"),
                .. Scenes.FindAll<Light>(includeInactive: true).Select(static it => $"{it.Object.Name} {it.Object.ActiveInHierarchy}"),
                .. Scenes.FindAll<ParticleSystem>(includeInactive: true).Select(static it => $"{it.Object.Name} {it.Emitter.Angle}"),
            ];
    }

    /// <summary>Also what is put down on the edge, where it would seem to hang in the air.</summary>
    [Theory]
    [InlineData(0, 3)]
    [InlineData(0, 2.5f)]
    [InlineData(-0.3f, 2.7f)]
    public void What_is_dropped_over_the_open_window_falls_at_the_guards_feet(float x, float z)
    {
        StartAt(Deck.Window);
        AnnexChannels.WindowFree.Invoke();
        Player.Drag("sash_handle", 600, 0);
        Visit.UntilSaid("Guard_Glasses_Line");
        Player.Receive(AnnexItems.Spoon.Name);
        // The x of a row is added to the spot under the window, whereas its z replaces that of the
        // spot.
        Player.Click(FloorUnder(Deck.Window) with { X = FloorUnder(Deck.Window).X + x, Z = z });
        Visit.Until(() => Visit.FindObject(AnnexItems.Spoon.Name).Transform.Position.Y < 1, seconds: 4, "the spoon falls into the museum");
        Visit.UntilSaid("Guard_Rain_Line");
    }

    [Fact]
    public void The_key_at_the_inside_of_the_glass_learns_where_the_padlock_is()
    {
        StartAt(Deck.Window);
        Player.Receive(AnnexItems.RestroomKey.Name);
        // From here the arm is long enough for it.
        Player.Step(DesktopAction.Forward, seconds: 0.3f);
        Player.LookAt("padlock");
        // The padlock is on the far side of the glass, so putting the key in isn't offered. The
        // click then explains where the padlock is.
        Assert.False(Player.Desk.Hints.Contains("Desk_PutIn"));

        Player.Click();
        Visit.Wait(0.5f);
        Assert.True(Player.Desk.Hints.Contains("Bathroom_PadlockOutside"));

        Visit.Wait(1.5f);
        // The failed attempt must leave the key in the hand.
        Assert.Equal(AnnexItems.RestroomKey.Name, DeskPlayer.HeldBy());
    }

    /// <summary>By as much as lets the player see which way it goes.</summary>
    [Fact]
    public void A_tap_that_is_pulled_the_wrong_way_gives_a_little()
    {
        StartAt(Deck.Sink);
        var (tap, farthest) = (Visit.Find<AnchoredLever>("tap_cold"), 0f);
        // Keeps the largest share reached during the pull. The tap is back at 0 after the release,
        // so its final position would not tell that it gave at all.
        tap.OnMove.Subscribe((_, share) => farthest = Math.Max(farthest, share));
        Player.Hold("tap_cold");
        Player.MoveMouse(200, 0);
        Visit.Wait(0.6f);
        Player.Release();
        Assert.InRange(farthest, 0.03f, 0.15f);
        Assert.Equal(0, tap.NormalizedCurrentMovementAmount, tolerance: 0.01f);
    }

    /// <summary>Before anybody showers, too.</summary>
    [Fact]
    public void The_heaters_lever_colours_what_leaks_from_the_shower()
    {
        StartAt(Deck.Tub);
        // Of the particle systems at the shower head, the leak is the one that plays before
        // anybody showers. Its colour is read before the lever moves, for the comparison below.
        var leak = Visit.FindObject("shower_head").GetAllInChildren<ParticleSystem>().Find(static system => system.IsPlaying)!;
        var water = leak.StartColor;
        Player.Drag("heater_lever", 0, -300);
        Visit.Wait(0.3f);
        Walk.Picture("Honey leaks");
        Assert.NotEqual(water, leak.StartColor);
        Assert.Contains("Bathroom_Pipe_Knock", Visit.PlayedSounds);
    }

    [Fact]
    public void The_locked_window_stays_shut_and_says_why()
    {
        StartAt(Deck.Window);
        Player.Drag("sash_handle", 300, 0);

        // No tolerance here: unlike a tap that is pulled the wrong way, the locked sash must not
        // give at all.
        Assert.Equal(0, Visit.Find<AnchoredSlider>("sash").CurrentMovementAmount);
        Assert.Contains("Bathroom_Lock_Rattle", Visit.PlayedSounds);
        Assert.True(Player.Desk.Hints.Contains("Bathroom_PadlockOutside"));

        // The time for the first answer ends during the second attempt.
        Player.Drag("sash_handle", 300, 0);
        Assert.True(Player.Desk.Hints.Contains("Bathroom_PadlockOutside"));
    }

    /// <summary>
    /// The restroom key is the wrong one for the cabinet. At the sash it is the right one, but on
    /// the wrong side of the glass.
    /// </summary>
    [Theory]
    [InlineData((int)Deck.Sink, "cabinet_lock")]
    [InlineData((int)Deck.Window, "sash")]
    public void The_wrong_key_or_side_rattles_the_lock_each_time(int deck, string target)
    {
        StartAt((Deck)deck);
        Visit.StandAt("DanceClub_Bar");
        Player.Grab(AnnexItems.RestroomKey.Name);
        Visit.StandAt($"Bathroom_{(Deck)deck}");
        for (var attempt = 1; attempt <= 2; attempt++)
        {
            Player.BringTo(target);
            Visit.Wait(1);
            // The count must equal the attempt, so a lock that rattles only once, or twice at one
            // touch, fails.
            Assert.Equal(attempt, Visit.PlayedSounds.Count(static sound => sound == "Bathroom_Lock_Rattle"));
        }
    }

    [Fact]
    public void The_tap_spits_dust_until_the_club_feeds_it_and_then_soaks_the_museums_guard()
    {
        StartAt(Deck.Sink);
        Player.Drag("tap_hot", 200, 0);
        Assert.Contains("Sink_Air_Spit", Visit.PlayedSounds);
        Assert.False(Visit.Find<BathroomSink>().IsRunning);

        // Skips the steps that are done outside this room: slush in the funnel, the pipe in place
        // and the window free. From here on the tap has something to pour.
        AnnexChannels.FunnelWetted.Invoke(Slush);
        Visit.FindFlag(AnnexChannels.Piped).PlayForward();
        Visit.FindFlag(AnnexChannels.WindowFree).PlayForward();
        Walk.OpenTap();
        RideTo(Deck.Window);
        Walk.PourIntoMuseum();

        // Out of sight of the guard, nobody hears him.
        Walk.EnterCabin();
        Visit.Wait(2);
        Assert.Empty(Visit.Bubbles);

        Walk.RideTo(1);
        // The stream has been running onto the guard since the pouring, but his line is awaited
        // only now that the player is down in the museum.
        Visit.UntilSaid("Guard_Stream_Line");
        Walk.SoakGuard();
    }

    [Fact]
    public void Each_tap_that_is_opened_while_dry_makes_the_pipe_cough()
    {
        StartAt(Deck.Sink);
        // The taps open in opposite directions, the hot one with a drag of 200 and the cold one
        // with -200.
        foreach (var (tap, way) in (ReadOnlySpan<(string, int)>)[("tap_hot", 200), ("tap_cold", -200)])
        {
            // Without this, the knocks of the first tap would count for the second.
            Visit.PlayedSounds.Clear();
            Player.Drag(tap, way, 0);
            Visit.Until(
                () => Visit.PlayedSounds.Count(static sound => sound == "Bathroom_Pipe_Knock") >= 3,
                seconds: 3,
                $"the pipe knocks for {tap}"
            );
            // Lets the pipe fall quiet, so that late knocks of this tap don't come after the list
            // is cleared for the next.
            Visit.Wait(6);
        }
    }

    [Fact]
    public void The_wheel_opens_a_tap_one_way_and_says_so_if_it_is_turned_the_other_way()
    {
        StartAt(Deck.Sink);
        Player.LookAtKnob(Visit.FindObject("tap_cold"));
        // The cold tap opens with negative notches. Two positive ones bring up the hint, two
        // negative ones take it away again, and the answer of the dry tap follows within a second.
        Player.Scroll(2);
        Walk.Picture("Wrong way");
        Assert.True(Player.Desk.Hints.Contains("Desk_OtherWay"));
        Player.Scroll(-2);
        Assert.False(Player.Desk.Hints.Contains("Desk_OtherWay"));
        Visit.Until(() => Player.Desk.Hints.Contains("Bathroom_TapDry"), seconds: 1);
        Walk.Picture("Dry");
    }

    [Fact]
    public void The_tap_over_the_cistern_joins_in_at_the_third_dry_flush()
    {
        StartAt(Deck.Toilet);
        for (var flush = 1; flush <= 3; flush++)
        {
            Player.Drag("toilet_handle", 0, 300);
            // Flushes 1 and 2 get the hint about the empty cistern. The third gets the one about
            // the tap above it, and only then does the tap spit.
            Assert.Contains(
                flush < 3 ? "Bathroom_CisternEmpty" : "Bathroom_CisternUnderTap",
                Player.Desk.Hints.All.ToArray().Select(static hint => hint.Term)
            );
            Visit.Wait(3);
            Assert.Equal(flush, Visit.PlayedSounds.Count(static sound => sound == "Toilet_Dry"));
            Assert.Equal(flush == 3, Visit.PlayedSounds.Contains("Sink_Air_Spit"));
        }
    }

    [Fact]
    public void A_toilet_on_the_wall_coughs_when_it_is_flushed_and_says_why()
    {
        StartAt(Deck.Sink);
        Player.LookAt("toilet_handle");
        // From where the player starts, the handle on the wall is too far away for a click.
        Player.Step(DesktopAction.Forward, seconds: 1);
        Player.Click("toilet_handle");
        Visit.Until(() => Player.Desk.Hints.Contains("Bathroom_FlushOnWall"), seconds: 1);
        Walk.Picture("flushed-on-wall");
        Assert.Contains("Toilet_Dry", Visit.PlayedSounds);
    }

    /// <summary>Over the shut window and the shut cistern.</summary>
    [Theory]
    [InlineData(2, "sash_puddle")]
    [InlineData(3, "lid_puddle")]
    public void A_tap_left_running_leaves_a_puddle_on_what_is_shut(int deck, string puddle)
    {
        StartAt((Deck)deck);
        AnnexChannels.FunnelWetted.Invoke(Slush);
        // Opens the tap without a hand. The slush has to be in the pipe before, or there would be
        // nothing to leave a puddle.
        Visit.Find<AnchoredLever>("tap_cold").SetCurrentMovementAmount(80);
        Visit.Wait(2);
        Assert.True(Visit.FindObject(puddle).Get<Renderer>()!.Enabled);
        var drops = Visit.Find<BathroomSink>()._LiquidParticles;
        Assert.True(drops.IsPlaying);
        // The colour shows that the slush from the funnel arrives, and not just some liquid.
        Assert.Equal(LiquidData.Standard.GetSettingsForType(LiquidData.Type.Slushie).Color, drops.StartColor);
    }

    [Fact]
    public void The_shower_wets_what_lies_in_the_tub()
    {
        StartAt(Deck.Tub);
        // Hangs the item one unit below the shower head, in the way of the water.
        var sponge = PlaceLoose("egg", Visit.Find<ShowerHead>().Transform.Position - Vector3.UnitY);
        var wetness = sponge.Object.Add(new WettableProperty());
        Assert.Equal(0, wetness.WetnessInfo.amount);
        // Brings the guard, and with him the running shower. Until then the item's wetness stays
        // at 0, and 1.5 seconds later it is 1.
        ChaseGuardAway();
        Visit.Wait(1.5f);
        Assert.Equal(1, wetness.WetnessInfo.amount);
    }

    [Fact]
    public void The_shower_runs_what_the_lever_says_also_if_that_was_chosen_before_the_guard_came()
    {
        StartAt(Deck.Tub);
        // A drag of -300 chooses honey, one of 300 water. This one comes before the guard, and the
        // shower must start with honey all the same.
        Player.Drag("heater_lever", 0, -300);
        Visit.Find<GuardGoesToBathroom>().SetComplete(true);
        Visit.Wait(2);
        Walk.Picture("honey");
        AssertRuns(WaterHeater.HONEY, LiquidData.Type.Honey);

        Player.Drag("heater_lever", 0, 300);
        Visit.Wait(2);
        Walk.Picture("water");
        AssertRuns(WaterHeater.WATER, LiquidData.Type.Water);

        Player.Drag("heater_lever", 0, -300);
        // Honey was chosen last, but after the load the lever is back at water. What matters is
        // that lever and shower agree again.
        QuitAndContinue();
        RideTo(Deck.Tub);
        Walk.Picture("loaded");
        AssertRuns(WaterHeater.WATER, LiquidData.Type.Water);

        void AssertRuns(int choice, LiquidData.Type liquid)
        {
            var shower = Visit.Find<ShowerHead>();
            // Lever, liquid and the colour of the drops are compared together, because a change
            // that reaches only one of them would mislead the player.
            Assert.Equal(choice, Visit.Find<AnchoredLever>("heater_lever").SettleOptions.CurrentSettleLocationIndex);
            Assert.Equal(liquid, shower._WetAction.CurrentLiquidType);
            // The drops that leak out too.
            Assert.All(shower.Object.GetAllInChildren<ParticleSystem>(), drops =>
                Assert.Equal(LiquidData.Standard.GetSettingsForType(liquid).Color, drops.StartColor)
            );
        }
    }

    /// <summary>The cabinet's open door hangs beside the stream, not in it.</summary>
    [Theory]
    [InlineData("tap_cold", false)]
    [InlineData("tap_hot", true)]
    public void Filled_from_either_tap_the_toilet_flushes_its_lodger_out(string tap, bool isCabinetOpen)
    {
        StartAt(Deck.Toilet);
        if (isCabinetOpen)
            AnnexChannels.CabinetOpened.Invoke();

        // Shows that the toilet is dry at first, so that the flush which succeeds later is owed to
        // the tap.
        Player.Drag("toilet_handle", 0, 300);
        Assert.Contains("Toilet_Dry", Visit.PlayedSounds);

        AnnexChannels.FunnelWetted.Invoke(Slush);
        Visit.Find<AnchoredLever>(tap).SetCurrentMovementAmount(80);
        // Two seconds under the running tap must be enough to fill the toilet.
        Visit.Wait(2);
        Walk.FindDunk();
    }

    [Fact]
    public void The_pipe_can_be_taken_and_the_cap_only_once_the_guard_showers()
    {
        StartAt(Deck.Toilet);
        Walk.TakePipe();
        // Frees the hand for the cap, which is taken after the guard has come.
        Player.Pocket();
        ChaseGuardAway();
        RideTo(Deck.Tub);
        Walk.TakeCap();
    }

    [Fact]
    public void The_cabinets_key_gives_the_gear()
    {
        StartAt(Deck.Sink);
        // The reaction added below is what makes an item open the cabinet, not its model, so an
        // egg will do.
        var key = PlaceLoose("egg", FloorUnder(Deck.Sink) + new Vector3(-0.2f, 0.2f, 0.3f));
        BathroomCabinetKeyAttachReaction.AddTo(key);
        Player.Grab(key.Object.Name);
        Walk.OpenCabinet();
    }

    [Fact]
    public void What_was_done_and_what_was_not_are_there_after_a_load()
    {
        StartAt(Deck.Tub);
        Walk.UnlockWindow();
        QuitAndContinue();

        RideTo(Deck.Window);
        Walk.DropGlasses();
        QuitAndContinue();
        // The sash was left open with the window deck down, and the load has to keep it so.
        Assert.Equal(1, Visit.Find<AnchoredSlider>("sash").NormalizedCurrentMovementAmount, 0.01f);
        RideTo(Deck.Toilet);
        QuitAndContinue();

        // The sash has shut as the room turned, the glasses stay on the doormat, and everything else still hangs where it is to be found.
        Assert.Equal(0, Visit.Find<AnchoredSlider>("sash").CurrentMovementAmount);
        Player.Take("sunglasses");
        // Puts the sunglasses down again, so that the hand is free for the pipe.
        Player.Put();
        RideTo(Deck.Toilet);
        Walk.TakePipe();
        Player.Pocket();
        ChaseGuardAway();
        RideTo(Deck.Tub);
        QuitAndContinue();
        ChaseGuardAway();
        RideTo(Deck.Tub);
        Walk.TakeCap();
    }

    [Fact]
    public void In_overtime_there_is_an_egg_and_honey_brings_out_the_showers_lodger()
    {
        StartAt(Deck.Toilet, static () => Levels.AnnexOvertime);
        Walk.TakeEgg();
        Player.Put();

        // The pin is the club's.
        RideTo(Deck.Tub);
        var pin = PlaceLoose("egg", FloorUnder(Deck.Tub) + new Vector3(0.2f, 0.2f, 0.3f));
        // StabAction is what lets an item prick the jacket, whatever it looks like.
        pin.Object.Add(new StabAction());
        Player.Grab(pin.Object.Name);
        Walk.PrickJacket();
        Player.Put();
        Walk.FindIcky();
    }

    [Fact]
    public void The_creature_at_the_shower_head_answers_for_itself()
    {
        StartAt(Deck.Tub, static () => Levels.AnnexOvertime);
        Visit.Wait(8);
        Player.LookAt(Visit.Find<ZedAveveBase>("Icky")._BodyCenter.Position);
        // The creature can't be stroked here. A click gets a giggle and the hint that it stays,
        // but not the line of the shower's guard.
        Assert.False(Player.Desk.Hints.Contains("Desk_Stroke"));
        Player.Click();
        Visit.Wait(2);
        Walk.Picture("Tried");
        Assert.Contains("zedAveve_giggle", Visit.PlayedSounds);
        Assert.False(Visit.IsSaid("ShowerGuard_Tried1_Line"));
        Assert.True(Player.Desk.Hints.Contains("Bathroom_IckyStays"));

        // Beside it hangs the curtain.
        Visit.Ticked += () => Assert.False(Player.Desk.Hints.Contains(ReachAnswer.FOR_SHOW));
        // Points just beside the creature's middle. The check subscribed above runs at each tick,
        // so a wrong hint fails the test even if it shows only for a moment.
        foreach (var (x, y) in (ReadOnlySpan<(float, float)>)[(-0.1f, 0), (0.1f, 0), (-0.1f, -0.08f)])
        {
            Player.LookAt(Visit.Find<ZedAveveBase>("Icky")._BodyCenter.Position + new Vector3(x, y, 0));
            Player.Click();
            Visit.Wait(5);
        }
    }

    [Fact]
    public void Whoever_answers_from_the_tub_is_not_called_a_thing_for_show()
    {
        StartAt(Deck.Tub, static () => Levels.AnnexOvertime);
        Visit.Wait(16);
        Player.Click(Visit.Find<ShowerCharacter>().Object.Part("eyes").Transform.Position);
        Visit.UntilSaid("ShowerGuard_Tried1_Line");
        // Subscribed once the first answer is there, and in force until the second click has had
        // its two seconds.
        Visit.Ticked += () => Assert.False(Player.Desk.Hints.Contains(ReachAnswer.FOR_SHOW));
        Visit.Wait(2);
        Player.Continue();
        Player.Click();
        Visit.Wait(2);
    }

    [Theory]
    [InlineData("Dunk", false)]
    [InlineData("Icky", true)]
    public void A_creature_looks_where_it_flies_and_comes_to_rest_on_its_feet(string name, bool isOvertime)
    {
        // Dunk comes out of the toilet, Icky out of the shower in overtime. With null the choice
        // of the level is left to StartAt.
        StartAt(isOvertime ? Deck.Tub : Deck.Toilet, isOvertime ? static () => Levels.AnnexOvertime : null);
        var creature = Visit.Find<ZedAveveBase>(name);
        creature.Reveal(revealer: null);
        Visit.Wait(0.1f);
        // The body is kinematic as long as the creature flies along its path. When it is handed
        // over to physics, the flight is over and the loop ends.
        while (creature.Item.Object.Get<Body>()!.IsKinematic)
        {
            // Place and gaze are taken before the tick, so the angle lies between where the
            // creature looked and where it then went.
            var (place, gaze) = (creature.Transform.Position, creature.Transform.Forward);
            Visit.Wait(1 / 72f);
            // It turns by some degrees from one tick to the next, and has no way to go in the last one.
            if (creature.Transform.Position != place)
                Assert.True(Vectors.Angle(gaze, creature.Transform.Position - place) < 20);
        }

        Visit.Wait(2);
        // Allows it to lean by about 18 degrees, whose cosine is 0.95.
        Assert.True(creature.Transform.Up.Y > 0.95f);
    }

    /// <summary>It used to be in a basket above the player's eyes, and the guard spoke of the jacket's hook after the jacket was gone.</summary>
    [Fact]
    public void Honey_brings_the_creature_into_the_view_of_whoever_pulls_the_lever()
    {
        StartAt(Deck.Tub, static () => Levels.AnnexOvertime);
        Player.BringTo("jacket");
        Visit.UntilSaid("ShowerGuard_Jacket1_Line");
        Player.LookAt("Icky");
        Visit.Wait(0.5f);
        // The guard's words appear beside the board on the far door.
        var eyes = Headset.HeadCamera!.Transform;
        var board = ViewArea.Of(Visit.FindObject("board"), eyes, [])!.Value;
        // Seen from the player's eyes, the bubble must not hide any part of the board.
        Assert.Equal(0, board.ShareCoveredBy(BubbleMonitor.AreaOf(Visit.Bubbles[0], eyes)!.Value));
        Player.Receive("nappy_pin");
        Player.BringTo("jacket");
        Visit.Wait(1.5f);
        Assert.False(Visit.IsSaid("ShowerGuard_Jacket2_Line"));
        // Gets rid of the pin, so that the hand is free for the lever and then for Icky.
        Player.Click(DesktopAction.Throw);

        Player.Drag("heater_lever", 0, -300);
        // Out of reach, it would be recalled to elsewhere.
        Visit.Wait(6);
        Walk.Picture("Landed");
        // 0.8 is the cosine of about 37 degrees, the farthest it may lean.
        Assert.True(Visit.FindObject("Icky").Transform.Up.Y > 0.8f, "Icky stands on its head");
        // The qualifier is needed because Player alone means the desk player of these tests here.
        var view = global::Player.instance!.Head.Transform;
        Assert.True(Vectors.Angle(view.Forward, Visit.FindObject("Icky").Transform.Position - view.Position) < 30);
        Player.Take("Icky");
    }

    /// <summary>The match box lies loose in the room, which then turns. The game is quit there, and goes on in the museum.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Loose_things_fall_to_the_deck_that_is_down_and_are_there_after_a_load(int orientation)
    {
        var deck = (Deck)orientation;
        // Starts at another deck than the one to be tested, so that a ride is part of each case.
        // For the sink, the ride comes before the box is put down. For the other decks, it comes
        // after, with the box lying loose on the floor.
        StartAt(deck == Deck.Sink ? Deck.Window : Deck.Sink);
        var box = Visit.FindObject("matchbox");
        if (deck == Deck.Sink)
            RideTo(Deck.Sink);

        Player.Grab("matchbox");
        Player.PutOn(FloorUnder(Deck.Sink) + new Vector3(0.4f, 0, 0.3f));
        if (deck != Deck.Sink)
            RideTo(deck);

        Visit.Wait(1);
        // The turn holds loose things for a while. By now it must have let go of them, or the box
        // would hang where it was instead of falling.
        Assert.Equal(0, Visit.Find<BathroomRotation>().HeldCount);
        Assert.False(box.Get<Body>()!.IsKinematic);
        AssertLiesOnDeck();
        // The gear is noted as well, to show that a load doesn't shift what nobody has touched.
        var (place, gear) = (box.Transform.Position, Visit.FindObject("elevator_gear").Transform.Position);

        QuitAndContinue();

        Assert.Equal((int)deck, Room.CurrentRotationIndex);
        Assert.Near(place, Visit.FindObject("matchbox").Transform.Position, 0.05f);
        Assert.Near(gear, Visit.FindObject("elevator_gear").Transform.Position, 0.01f);
        AssertLiesOnDeck();

        // The next ride obeys the cabin's model again.
        RideTo(Deck.Sink);
        AssertLiesOnDeck();

        void AssertLiesOnDeck()
        {
            // The offset is measured along the axes of the world, so the same limits serve for
            // whichever deck is down: the box has to be in the lower part of the room.
            var offset = Visit.FindObject("matchbox").Transform.Position - Room.Transform.Position;
            Assert.True(offset is { X: > -1.8f and < 1.8f, Y: > -2.25f and < -0.9f, Z: > 0 and < 5 }, $"The match box is at {offset}");
        }
    }

    [Fact]
    public void A_match_box_that_has_run_out_shows_no_matches()
    {
        StartAt(Deck.Sink);
        var box = Visit.Find<MatchBox>();
        Player.LookAt("matchbox");
        Walk.Picture("full");
        // With the campfire lit and the last match gone, the box has to change to its empty look.
        AnnexChannels.CampfireToggled.Invoke(true);
        box._AttachPoint.AttachedItem!.Object.ActiveSelf = false;
        Visit.Until(() => box._EmptyRibbon.ActiveInHierarchy, seconds: 3);
        Visit.Wait(0.5f);
        Walk.Picture("empty");
        Assert.False(box._Stock.ActiveInHierarchy);
        QuitAndContinue();
        // The load has built the scene anew, so the box from before can't be asked any more.
        box = Visit.Find<MatchBox>();
        Assert.Equal((true, false), (box._EmptyRibbon.ActiveInHierarchy, box._Stock.ActiveInHierarchy));
    }

    /// <summary>By night the campfire burns from the start, and the box gets no more matches.</summary>
    [Fact]
    public void The_last_match_is_in_its_box_on_each_visit_until_it_is_taken()
    {
        StartAt(Deck.Sink, static () => Levels.AnnexOvertime);
        for (var visit = 0; visit < 3; visit++)
        {
            // In the order of Describe: the match is in the box, the box isn't called empty, and
            // its stock is shown. Three visits in a row must find it so.
            Assert.Equal((true, false, true), Describe());
            Visit.Reload("Bathroom_Sink");
        }

        Player.Take("matchbox", DesktopAction.LeftHand);
        // Draws the match from the box in the left hand into the other one.
        Player.Use();
        Assert.Equal("match", DeskPlayer.HeldBy());
        Visit.Wait(2);
        Player.Put(DesktopAction.LeftHand);
        for (var visit = 0; visit < 2; visit++)
        {
            // All three values are reversed once the match is taken, and they must stay so after a
            // reload.
            Assert.Equal((false, true, false), Describe());
            Visit.Reload("Bathroom_Sink");
        }

        (bool HasMatch, bool IsCalledEmpty, bool HasStock) Describe()
        {
            var box = Visit.Find<MatchBox>();
            return (box._AttachPoint.AttachedItem is not null, box._EmptyRibbon.ActiveInHierarchy, box._Stock.ActiveInHierarchy);
        }
    }

    [Fact]
    public void A_second_turn_extends_the_hold_and_takes_nothing_out_of_a_hand()
    {
        StartAt(Deck.Sink);
        var rotation = Visit.Find<BathroomRotation>();
        Player.Grab("matchbox");
        Player.PutOn(FloorUnder(Deck.Sink) + new Vector3(-0.5f, 0, 0.4f));
        var carried = PlaceLoose("egg", FloorUnder(Deck.Sink) + new Vector3(0.3f, 0.2f, 0.4f));
        Player.Grab(carried.Object.Name);
        var box = Visit.FindObject("matchbox").Get<Body>()!;

        Room.Rotate((int)Deck.Tub);
        Visit.Wait(0.2f);
        // Comes 0.2 seconds into the first hold and has to start it afresh. 0.4 seconds later, 0.6
        // after the first turn, the box is still held, and 0.2 seconds after that it is free.
        Room.Rotate((int)Deck.Toilet);
        // The one thing held is the match box. The item in the hand is not counted and stays where
        // it is.
        Assert.Equal((1, true, carried.Object.Name), (rotation.HeldCount, box.IsKinematic, DeskPlayer.HeldBy()));
        Visit.Wait(0.4f);
        Assert.True(box.IsKinematic);
        Visit.Wait(0.2f);
        Assert.Equal((0, false, carried.Object.Name), (rotation.HeldCount, box.IsKinematic, DeskPlayer.HeldBy()));
    }

    /// <summary>
    /// Gives the item a name of its own, loose_egg for egg, by which Player.Grab finds it even
    /// where the level has an egg too. The half second lets an item that is placed above the floor
    /// come to rest.
    /// </summary>
    Item PlaceLoose(string node, Vector3 position)
    {
        var item = LooseItems.Place("bathroom/things", node, locator: null, mass: 0.2f, fitsPocket: false, kind: $"loose_{node}");
        item.Object.Name = $"loose_{node}";
        item.Transform.Position = position;
        Visit.Wait(0.5f);
        return item;
    }
}
