/// <summary>The dance club's steps, played with mouse and keys. What other rooms give is put into the player's pocket by code.</summary>
public sealed class ClubTests
{
    [Fact]
    public void The_restroom_key_is_taken_at_the_bar()
    {
        // The walk is disposed at the end of the test, even when a step throws, so each test
        // starts its own level and leaves none behind.
        using var walk = Start("DanceClub_Door");
        walk.TakeRestroomKey();
    }

    [Fact]
    public void A_click_on_the_pins_stand_takes_the_pin()
    {
        using var walk = Start("DanceClub_Bar", atNight: true);
        // Aims 0.08 below the pin's own position, so that the click meets the stand rather than
        // the pin itself. The pin must come into the hand all the same.
        walk.Player.Grab(Visit.FindObject("nappy_pin").Transform.Position - 0.08f * Vector3.UnitY);
        Assert.Equal("nappy_pin", DeskPlayer.HeldBy());
    }

    [Fact]
    public void The_capsule_goes_back_to_the_coats_from_where_it_was_fetched()
    {
        using var walk = Start("DanceClub_Door", atNight: true);
        var (shelf, capsule) = (
            AttachPointManager.GetAttachPoint(AnnexItems.CloakroomShelf)!,
            ItemManager.GetItem(TimeCapsuleBuilder.Capsule)!.AttachableItem!
        );
        // The capsule may be attached elsewhere at the start, hence the forced detaching first.
        // The test needs it on the cloakroom shelf, from where the player then fetches it.
        capsule.ForceAttach(shelf, forceDetachFirst: true);
        walk.Visit.Wait(0.5f);
        walk.Player.Take("capsule");
        walk.Player.LookAt(shelf.Transform.Position);
        // The hint has to be there before the click, since it tells the player that a click at
        // this spot puts the capsule in rather than dropping it.
        Assert.True(walk.Player.Desk.Hints.Contains("Desk_PutIn"));
        walk.Player.Click();
        walk.Visit.Until(() => shelf.AttachedItem == capsule, seconds: 2);
    }

    [Fact]
    public void The_duck_dangles_upright_from_the_restroom_key()
    {
        using var walk = Start("DanceClub_Bar");
        var (key, duck) = (Visit.FindObject("restroom_key").Transform, walk.Visit.Find<ObjectFollower>().Transform);
        walk.Player.Grab("restroom_key");
        // Tilts the key, so that a duck which merely copied the key's rotation would be caught by
        // the checks below.
        walk.Player.TurnHand(0, 60);
        AssertDangles();

        walk.Player.Pocket();
        // In the pocket the duck is a child of the key and so goes wherever the key goes. The
        // second round of checks shows that it dangles freely again once the key is back in the
        // hand.
        Assert.Equal(key, duck.Parent);
        walk.Player.TakeFromPocket("restroom_key");
        AssertDangles();

        void AssertDangles()
        {
            walk.Player.LookAt("DanceClubRecordPlayer");
            // A precondition of the next check: below 0.8 the key leans by more than about 37
            // degrees. With an upright key, an upright duck would prove nothing.
            Assert.True(key.Up.Y < 0.8f, "The key isn't tilted");
            // The duck's up axis must stay vertical in the world. A tolerance of 0.001 allows a
            // lean of about 2.6 degrees.
            Assert.Equal(1, duck.Up.Y, 0.001f);
            // The position, unlike the rotation, is measured in the key's own space: the duck
            // stays at the same spot of the key however that is turned.
            Assert.Near(new Vector3(0, -0.005f, -0.095f), key.PointToLocal(duck.Position), 0.002f);
        }
    }

    [Fact]
    public void A_bottle_that_has_fallen_under_the_cot_comes_back_into_sight()
    {
        using var walk = Start("DanceClub_Fog", atNight: true);
        walk.Player.Grab("night_bottle");
        var bottle = AvatarHands.On(isRight: true)!.Held!;
        // The hand has to let go before the bottle is moved, or the bottle would still count as
        // held and would not be lying on the floor.
        bottle.Get<Item>()!.InteractiveObject.GetInteractor()!.ForceDeselect();
        // Keeps the holder's X and Z but sets the height to 0.05, then moves 0.15 along both axes.
        // The bottle so ends up about 0.21 to the side of the holder's centre, close to the floor.
        bottle.Transform.Position = Visit.FindObject("cot_holder").Transform.Position with { Y = 0.05f } + new Vector3(0.15f, 0, 0.15f);

        // Nothing is done during these seconds: the bottle has to come back by itself, and the
        // grab below then proves that it can be reached.
        walk.Visit.Wait(9);

        walk.Player.Grab("night_bottle");
        Assert.Equal("night_bottle", DeskPlayer.HeldBy());
    }

    [Fact]
    public void A_ball_that_was_put_down_beside_the_cot_stays_in_view()
    {
        var place = new Vector3(578.5f, 0, 5.94f);
        using var walk = Start("DanceClub_Fog", atNight: true);
        Toys.Give(DesktopAction.RightHand);
        walk.Visit.Wait(0.5f);
        walk.Player.PutOn(place);
        walk.Visit.Wait(6);
        // The counterpart to the fallen bottle: a thing that lies in view must not be fetched
        // back. After six seconds it may have moved by no more than 0.05.
        Assert.Near(place, Visit.FindObject(Toys.NAME).Transform.Position, 0.05f);
    }

    [Fact]
    public void A_chili_that_was_laid_down_stays_a_while_and_goes_with_a_pop()
    {
        using var walk = Start("DanceClub_Bar");
        walk.Player.Grab("pepper");
        // Kept while the chili is still in the hand, because the hand no longer leads to it once
        // it is laid down.
        var chili = AvatarHands.On(isRight: true)!.Held!;
        walk.Player.PutOn(Visit.FindObject("peppers_place").Transform.Position - 0.25f * Vector3.UnitX);
        // Together with the wait below this sets the chili's time: it must still be there after 20
        // seconds and be gone before 32.
        walk.Visit.Wait(20);
        Assert.True(chili.ActiveInHierarchy);
        // Forgets what was heard so far, so that the pop can only come from the chili's
        // disappearance.
        walk.Visit.PlayedSounds.Clear();
        walk.Visit.Until(() => !chili.ActiveInHierarchy, seconds: 12);
        Assert.Contains("Pop", walk.Visit.PlayedSounds);
    }

    [Fact]
    public void Sunglasses_open_the_rope_for_good()
    {
        using var walk = Start("DanceClub_Door");
        Give(walk, AnnexItems.Sunglasses);
        walk.GetPastRope();

        // Its end is dropped, and the rest comes to lie on the floor.
        var (rope, floor) = (
            walk.Visit.Find<Rope>()._Tube._Filter,
            walk.Visit.Find<VXTeleportPoint>("DanceClub_Floor").Transform.Position.Y
        );
        // The lowest point of the rope may be up to 0.05 above the floor. A negative value would
        // mean that it hangs through the floor, a larger one that it still floats.
        Assert.InRange(rope.Bounds.Min.Y - floor, 0, 0.05f);
    }

    [Fact]
    public void The_sunglasses_rims_leave_the_view_and_return_when_the_bouncer_looks_at_them()
    {
        using var walk = Start("DanceClub_Door");
        var rims = Visit.FindObject("shades_rim");
        Give(walk, AnnexItems.Sunglasses);
        walk.Player.TakeFromPocket("sunglasses");
        walk.Player.Use();
        walk.Visit.Until(() => rims.ActiveSelf, seconds: 2, "the rims are seen");
        // The rims are only seen at first and must be gone by themselves after these four seconds.
        walk.Visit.Wait(4);
        Assert.False(rims.ActiveSelf);

        // Going elsewhere must not bring the rims back. Only the return to the bouncer at the door
        // does, which the next lines check.
        walk.Visit.StandAt("DanceClub_Bar");
        Assert.False(rims.ActiveSelf);
        walk.Visit.StandAt("DanceClub_Door");
        walk.Visit.Wait(1);
        Assert.True(rims.ActiveSelf);
        walk.Picture("Rims");

        // This time the glasses are used while the rims are in view, so the rims have to go at
        // once and not only by their own timing.
        walk.Player.Use();
        walk.Visit.Wait(1);
        Assert.False(rims.ActiveSelf);
    }

    [Fact]
    public void The_bouncer_guards_his_own_sunglasses()
    {
        using var walk = Start("DanceClub_Door");
        // The bouncer's swaying must not count as a hand at the glasses.
        for (var i = 0; i < 5; i++)
        {
            walk.Visit.Wait(1.5f);
            Assert.False(Visit.IsSaid("Bouncer_Glasses_Line"));
        }

        // Holds the hand right at the bouncer's eyes, where his glasses are. That is the case
        // which the swaying above must not be mistaken for.
        walk.Player.Hold(walk.Visit.Find<BouncerCharacter>().Object.Part("eyes").Transform.Position);
        walk.Visit.UntilSaid("Bouncer_Glasses_Line", seconds: 2);
        walk.Picture("Prescription");
        walk.Player.Release();
    }

    [Fact]
    public void The_bouncer_never_stretches_his_mittens_over_his_hat()
    {
        const string STRETCH = "fidget_2";
        using var run = new Run();
        var bouncer = ClubCast.Bouncer.Model.Place();
        // Only the model and this one clip are needed, so no level is loaded and the bouncer can't
        // change to another animation in between.
        var player = bouncer.Add(new ClipPlayer([new CastGraph(ClubCast.Bouncer).Clip(STRETCH)]));
        player.Play(STRETCH);
        // Both hands are compared with the hat after each tick, since they could rise above it for
        // a few frames only. The tick in the message tells where in the clip that happened.
        for (var i = 0; i < 300; i++)
        {
            run.Tick();
            foreach (var hand in (string[])["hand.L", "hand.R"])
                Assert.True(bouncer.Part(hand).Transform.Position.Y < bouncer.Part("hat").Transform.Position.Y, $"{hand} after {i} ticks");
        }
    }

    [Fact]
    public void Without_its_canister_the_fog_machine_leaves_the_lasers_dark()
    {
        using var walk = Start("DanceClub_Door");
        Admit(walk);
        var puffs = walk.Visit.Find<FogMachine>()._FogParticles;
        // The fog and the beams must be there first, or the checks after the canister is taken
        // would pass without having shown anything.
        Assert.True(puffs.IsPlaying, "A game that begins in the club has no fog");
        var (fog, beam) = (Visit.FindObject("ground_fog").Get<Renderer>()!, walk.Visit.Find<ClubLaserArray>()._laserLineRenderers[0]);
        Assert.True(fog.Enabled && beam.Enabled);
        walk.TakeCanister();
        // The puffs stop at once, while the fog on the ground and the beam may take up to six
        // seconds to go.
        Assert.False(puffs.IsPlaying);
        walk.Visit.Until(() => !fog.Enabled && !beam.Enabled, seconds: 6);
    }

    [Fact]
    public void A_laser_never_ends_in_mid_air_also_while_it_swings()
    {
        const float LENGTH = 7; // metres of the longest beam
        using var walk = Start("DanceClub_Door");
        Admit(walk);
        // One slot is enough for the colliders met, as only their number being above zero matters.
        // The array is reused for each beam and tick.
        var (beams, met) = (walk.Visit.Find<ClubLaserArray>()._laserLineRenderers, new Collider[1]);
        // Checking on each tick catches the beams at every stage of their swing, which a look
        // before and after the wait would miss.
        walk.Visit.Ticked += () => Assert.All(beams, EndsOnSomething);
        walk.Visit.Wait(1.5f);

        void EndsOnSomething(Renderer beam)
        {
            // The beam's length lies in the scale of its transform: with a Z scale of 0.5, the
            // local point at 7 is 3.5 metres away in the world.
            var end = beam.Transform.PointToWorld(new Vector3(0, 0, LENGTH));
            // A beam may end for two reasons. Either it has its full length, as at 6.995 metres,
            // or there is scenery within 0.03 of its end. One of 4 metres with nothing there
            // fails. Triggers don't count as scenery.
            Assert.True(
                Vector3.Distance(beam.Transform.Position, end) > LENGTH - 0.01f
                    || Space.FindInSphere(end, 0.03f, met, GameLayers.Scenery, TriggerMode.Ignore) > 0,
                $"A beam ends at {end:0.00}"
            );
        }
    }

    [Fact]
    public void The_fountains_knob_is_said_to_be_only_for_show()
    {
        using var walk = Start("DanceClub_Bar");
        walk.Player.Receive("matchbox", DesktopAction.LeftHand);
        walk.Player.Click(Visit.FindObject("Fountain's knob").Transform.Position);
        walk.Visit.Until(() => walk.Player.Desk.Hints.Contains(ReachAnswer.FOR_SHOW), seconds: 1);
    }

    [Fact]
    public void The_pipe_carries_slush_to_the_funnel()
    {
        using var walk = Start("DanceClub_Bar");
        Give(walk, AnnexItems.Pipe);
        walk.FitPipe();
    }

    [Fact]
    public void The_quiet_club_keeps_the_player_until_a_record_plays()
    {
        using var walk = Start("DanceClub_Floor");
        Admit(walk);
        Give(walk, AnnexItems.SleepyRecord);
        walk.SwapRecords();
    }

    [Fact]
    public void While_it_is_quiet_no_point_behind_the_rope_leads_to_the_elevator()
    {
        using var walk = Start("DanceClub_Floor");
        Admit(walk);
        var cabin = ElevatorManager.ActiveElevator!.TeleportPoint;
        // The first round runs with music. The record is ejected at its end, which makes the
        // second round the quiet one.
        foreach (var isQuiet in (bool[])[false, true])
        {
            foreach (var place in (string[])["DanceClub_Floor", "DanceClub_Deck", "DanceClub_Fog"])
            {
                walk.Visit.StandAt(place);
                // The elevator's point can be aimed at exactly while music plays, so its trigger
                // is null only in the quiet round. The place stands on both sides merely to be
                // named when the check fails.
                Assert.Equal((place, isQuiet), (place, cabin.AimTrigger is null));
            }

            // The eject button is pressed from the deck, so the player has to stand there whatever
            // place was checked last.
            walk.Visit.StandAt("DanceClub_Deck");
            walk.Player.Click("eject_place");
            walk.Visit.Wait(1.5f);
        }
    }

    [Fact]
    public void Every_record_has_its_beat_and_an_empty_turntable_none()
    {
        using var walk = Start("DanceClub_Deck");
        // Shared by the subscription, which counts up, and by AssertBeats, which sets it back to
        // zero before each measurement.
        var beats = 0;
        ClubChannels.Beat.Subscribe(_ => beats++);
        // Goes into the pocket now and is taken out as the blue record for the last measurement.
        // The first one is of the record that plays from the start.
        Give(walk, AnnexItems.SleepyRecord);
        AssertBeats(perMinute: 128);
        walk.Player.Click("eject_place");
        walk.Visit.Wait(1.5f);
        walk.Player.LookAt("Dancer2");
        walk.Picture("Glares");
        AssertBeats(perMinute: 0);

        // The ejected record is pocketed to free the hand for the other one.
        walk.Player.Grab("pink_record");
        walk.Player.Pocket();
        walk.Player.TakeFromPocket("blue_record");
        walk.Player.PutOn("DanceClubRecordPlayer");
        walk.Visit.Wait(2);
        AssertBeats(perMinute: 64);

        void AssertBeats(int perMinute)
        {
            const int SECONDS = 15;
            beats = 0;
            walk.Visit.Wait(SECONDS);
            // Multiplying before dividing keeps the integers exact: 128 beats a minute give 32 in
            // 15 seconds, and 64 give 16. One more or less is allowed, as the measurement may
            // begin anywhere between two beats.
            Assert.InRange(beats, perMinute * SECONDS / 60 - 1, perMinute * SECONDS / 60 + 1);
        }
    }

    [Fact]
    public void Every_speaker_has_its_cones()
    {
        using var walk = Start("DanceClub_Floor");
        Assert.All(walk.Visit.Find<DanceClubSpeakerThumper>()._Renderers, static cone => Assert.True(cone.IsActive));
    }

    [Fact]
    public void A_record_that_is_ejected_while_it_sinks_in_does_not_count()
    {
        using var walk = Start("DanceClub_Deck");
        // Clears the turntable through the channel, without a click, so that the record can be
        // picked up and put on afresh.
        ClubChannels.Ejected.Invoke();
        walk.Visit.Wait(1);
        walk.Player.Grab("pink_record");
        walk.Player.Click("DanceClubRecordPlayer");
        var turntable = AttachPointManager.GetAttachPoint(AnnexItems.Turntable)!;
        // From here on the record is attached but has not yet sunk in. The eject has to fall into
        // this gap, before the disc is announced as inserted.
        walk.Visit.Until(() => turntable.AttachedItem is not null, seconds: 2);
        var discs = 0;
        ClubChannels.DiscInserted.Subscribe(() => discs++);
        ClubChannels.Ejected.Invoke();
        walk.Visit.Wait(2);

        // Otherwise the bouncer would let the player out, and the record could be lost outside.
        Assert.Equal(0, discs);
        // The record must also be within reach again, not stuck in the turntable.
        walk.Player.Take("pink_record");
    }

    [Fact]
    public void A_night_that_begins_in_the_nursery_has_its_music()
    {
        using var walk = Start("DanceClub_Fog", atNight: true);
        // The name alone isn't enough: a song could be set and yet be slowed down or silent, so
        // the pitch and the volume are compared as well.
        Assert.Equal(("Music_Club_Nursery", 1, true), (Music.Song?.Name, Music.Voice!.Pitch, Music.Volume > 0));
    }

    [Fact]
    public void What_was_done_in_the_club_is_done_on_the_next_visit()
    {
        using var walk = Start("DanceClub_Floor");
        Admit(walk);
        Give(walk, AnnexItems.SleepyRecord);
        walk.SwapRecords();
        walk.TakeCanister();
        // The game comes back in the lobby, outside the club, so the club has to restore its
        // music, fog and rope from what was saved and not from what is still running.
        walk.Visit.Reload("Museum_Lobby");
        walk.Visit.StandAt("DanceClub_Door");
        walk.Visit.Wait(1.5f);
        Assert.Equal(("Music_Record_Sleepy", 1), (Music.Song?.Name, Music.Voice!.Pitch));
        Assert.False(Visit.FindObject("ground_fog").Get<Renderer>()!.Enabled);
        Assert.Equal(VXTeleportPoint.Accessibility.Available, walk.Visit.Find<VXTeleportPoint>("DanceClub_Floor").GetAccessibility());
        Assert.True(Inventory.Contains(AnnexItems.DanceRecord) && Inventory.Contains(AnnexItems.Canister));
    }

    [Fact]
    public void A_bottle_that_is_knocked_over_sets_Corky_free()
    {
        using var walk = Start("DanceClub_Bar");
        walk.FindCorky();
    }

    [Fact]
    public void A_coaster_at_the_laptop_sends_Fader_to_the_dance_floor()
    {
        using var walk = Start("DanceClub_Door");
        Admit(walk);
        walk.FindFader();
    }

    [Fact]
    public void Whatever_is_thrown_at_the_DJ_Fader_is_sent_to_the_dance_floor()
    {
        using var walk = Start("DanceClub_Door");
        Admit(walk);
        BallThrower.Place(walk.Visit.Find<DJCharacter>());
        walk.FindFader();
    }

    [Fact]
    public void The_nodding_DJ_does_not_wake_Fader()
    {
        using var walk = Start("DanceClub_Floor");
        // Tells of the sleepy music through the channel, with no record being handled. Nothing has
        // hit the laptop, so Fader must still be hidden after ten seconds.
        ClubChannels.MusicChanged.Invoke((int)DanceClubRecordPlayer.MusicType.Sleepy);
        walk.Visit.Wait(10);
        Assert.Equal((int)ZedAveveBase.State.Hidden, walk.Visit.Find<DanceClubDJZedAveve>().CurrentStateIndex);
    }

    [Fact]
    public void Fader_is_not_left_on_the_turntable_if_the_music_stops()
    {
        using var walk = Start("DanceClub_Floor");
        var hasLanded = false;
        // Subscribed before the laptop is hit, so that the landing can't be missed.
        ClubChannels.FaderLanded.Subscribe(() => hasLanded = true);
        ClubChannels.LaptopHit.Invoke();
        walk.Visit.Until(() => hasLanded, seconds: 3);
        walk.Visit.Wait(0.4f);
        // Stops the music shortly after the landing. Fader must then become selectable without it,
        // or the player could never pick him up.
        ClubChannels.Ejected.Invoke();
        walk.Visit.Until(walk.Visit.Find<DanceClubDJZedAveve>().Item.InteractiveObject.CanBeSelected, seconds: 5, "Fader can be taken");
    }

    /// <summary>It used to mean the elevator behind the foyer.</summary>
    [Theory]
    [InlineData("DanceClub_Fog")]
    [InlineData("DanceClub_Deck")]
    public void At_night_a_look_at_the_foyers_floor_leads_there(string place)
    {
        using var walk = Start(place, atNight: true);
        var door = walk.Visit.Find<VXTeleportPoint>("DanceClub_Door");
        // Aims half a metre beside the point's centre, as a player who looks roughly at the floor
        // would.
        walk.Player.LookAt(door.Transform.Position + 0.5f * Vector3.UnitZ);
        Assert.Equal(door, walk.Visit.Find<TeleportAim>().Marked);
    }

    [Fact]
    public void Marks_for_teleport_points_lie_on_the_tiles()
    {
        using var walk = Start("DanceClub_Floor");
        var point = walk.Visit.Find<VXTeleportPoint>("DanceClub_Deck");
        // The mark must lie between 0.017 and 0.021 above the point itself. Any lower and it would
        // sink into the tiles.
        Assert.Equal(0.019f, TeleportMarkers.OnGround(point).Y - point.Transform.Position.Y, 0.002f);
    }

    [Fact]
    public void Warm_milk_folds_back_the_hood_and_cold_milk_does_not()
    {
        using var walk = Start("DanceClub_Fog", atNight: true);
        walk.FillNightBottle();
        walk.Visit.StandAt("DanceClub_Fog");
        // The milk is full but has not been warmed, so the sleeper must refuse it.
        walk.Player.BringTo("cot_bed", seconds: 1);
        walk.Visit.UntilSaid("SleepingDuvuv_Cold_Line");
        walk.Picture("too-cold");
        walk.Player.PutOn("cot_holder");
        Assert.Contains("Cot_Raspberry", walk.Visit.PlayedSounds);
        walk.Player.Grab("night_bottle");

        // The fire is in the museum.
        walk.Visit.Find<CookableProperty>("night_bottle").SetCookedAmount(1);
        walk.FindJammies();
    }

    /// <summary>After a load it used to look full.</summary>
    [Fact]
    public void The_night_bottle_shows_whether_it_is_full_and_may_be_warmed_first()
    {
        using var walk = Start("DanceClub_Fog", atNight: true);
        walk.Visit.Reload("DanceClub_Fog");
        // Without milk the liquid's renderer has to be off, also right after a load.
        Assert.False(Milk().Enabled);

        // Warms the bottle while it is still empty. Filling must keep that warmth, or the last
        // step would fail for cold milk.
        walk.Visit.Find<CookableProperty>("night_bottle").SetCookedAmount(1);
        walk.FillNightBottle();
        Assert.True(Milk().Enabled);
        walk.FindJammies();

        // Looks the renderer up on each call, because a reload replaces the objects and an older
        // reference would be stale.
        static Renderer Milk() => Visit.FindObject("night_bottle_liquid").Get<Renderer>()!;
    }

    [Fact]
    public void What_is_set_down_at_the_edge_of_the_record_player_stays_there()
    {
        using var walk = Start("DanceClub_Deck", atNight: true);
        var capsule = walk.Player.Receive(TimeCapsuleBuilder.Capsule.Name);
        var platter = Visit.FindObject("platter").Transform.Position;
        // Offsets of 0.07 along both axes put the capsule about 0.1 from the platter's centre,
        // just above its surface.
        walk.Player.PutOn(platter + new Vector3(0.07f, 0.02f, 0.07f));
        walk.Visit.Wait(6);
        // Had it slipped off, it would be lower than the platter after six seconds.
        Assert.InRange(capsule.Transform.Position.Y - platter.Y, 0, 0.05f);
    }

    [Fact]
    public void A_bottle_that_is_set_down_at_the_edge_of_its_stand_is_filled()
    {
        using var walk = Start("DanceClub_Bar", atNight: true);
        walk.Player.Receive(AnnexItems.NightBottle.Name);
        walk.Player.PutOn(Visit.FindObject("bottle_stand_top").Transform.Position + new Vector3(0.05f, 0, 0));
        walk.Visit.Until(() => walk.Visit.Find<NightBottle>().IsFull, seconds: 6, "the bottle is full");
        walk.Picture("Full");
        walk.Player.Take(AnnexItems.NightBottle.Name);
    }

    [Fact]
    public void The_sleeper_wants_nothing_but_milk()
    {
        using var walk = Start("DanceClub_Bar", atNight: true);
        // Stands for anything that isn't the bottle. It is taken at the bar and then carried to
        // the cot.
        walk.Player.Take("nappy_pin");
        walk.Visit.StandAt("DanceClub_Fog");
        walk.Player.BringTo("cot_bed", seconds: 1);
        walk.Visit.UntilSaid("SleepingDuvuv_NoMilk_Line");
    }

    [Fact]
    public void Warm_milk_can_be_held_to_the_creatures_mouth()
    {
        using var walk = Start("DanceClub_Fog", atNight: true);
        walk.FillNightBottle();
        walk.Visit.Find<CookableProperty>("night_bottle").SetCookedAmount(1);
        walk.Visit.StandAt("DanceClub_Fog");
        // Shows that the creature can't be taken before it is fed, so that the same check at the
        // end has a meaning.
        Assert.False(walk.Visit.Find<NightcapZedAveve>().Item.InteractiveObject.CanBeSelected());

        walk.Player.BringTo("cot_bed");
        walk.Picture("Fed");
        Assert.True(walk.Visit.Find<NightcapZedAveve>().Item.InteractiveObject.CanBeSelected());
    }

    /// <summary>On arrival the carried bottle is near the cot, which used to be enough while the view was still dark.</summary>
    [Fact]
    public void The_sleeper_drinks_before_the_players_eyes_and_wakes_up()
    {
        using var walk = Start("DanceClub_Floor", atNight: true);
        walk.Player.Receive("night_bottle");
        // Full and warm are both set by code, so the bottle is ready to be drunk from before the
        // player arrives at the cot.
        walk.Visit.Find<FillableProperty>("night_bottle").SetCurrentFillAmount(1);
        walk.Visit.Find<CookableProperty>("night_bottle").SetCookedAmount(1);
        // Teleports as a player would, with the darkened view, where StandAt would leave that out.
        // The drinking must not have begun on arrival.
        walk.Player.TeleportTo("DanceClub_Fog");
        var jammies = walk.Visit.Find<NightcapZedAveve>();
        Assert.False(jammies.Item.InteractiveObject.CanBeSelected());

        walk.Player.PutOn("cot_bed");
        walk.Picture("Drinking");
        walk.Visit.Until(() => jammies.CurrentStateIndex == (int)ZedAveveBase.State.Revealed, seconds: 2, "Jammies is awake");
        // The milk is used up once Jammies is awake.
        Assert.False(walk.Visit.Find<NightBottle>()._Liquid.Enabled);
        walk.Visit.Wait(0.5f);
        walk.Picture("Awake");
        walk.Player.Take("Jammies");
    }

    [Fact]
    public void The_night_bottle_is_as_full_and_warm_after_a_load_as_before()
    {
        using var walk = Start("DanceClub_Fog", atNight: true);
        // Loads once with nothing done, to show that an untouched bottle is empty and cold.
        // Otherwise the second load would not prove that the values were kept.
        walk.Visit.Reload("DanceClub_Fog");
        AssertBottle(isReady: false);
        walk.Visit.Find<FillableProperty>("night_bottle").SetCurrentFillAmount(1);
        walk.Visit.Find<CookableProperty>("night_bottle").SetCookedAmount(1);
        walk.Visit.Reload("DanceClub_Fog");
        AssertBottle(isReady: true);

        void AssertBottle(bool isReady)
        {
            // Found anew each time, as the bottle from before a reload is gone.
            var bottle = walk.Visit.Find<NightBottle>();
            Assert.Equal((isReady, isReady, isReady), (bottle.IsFull, bottle.IsWarm, bottle._Liquid.Enabled));
        }
    }

    /// <summary>
    /// Starts in the annex at the named point. By night the overtime level is passed as a function,
    /// so it is looked up only when the walk asks for it; by day null leaves the choice to the
    /// walk.
    /// </summary>
    static Walkthrough Start(string place, bool atNight = false) =>
        Walkthrough.StartIn<Annex>(place, level: atNight ? static () => Levels.AnnexOvertime : null);

    /// <summary>
    /// Opens the club through the flag that says the player was admitted, without glasses or
    /// bouncer. It moves nobody: the player stays at the current point. The short wait lets what
    /// depends on the flag react.
    /// </summary>
    static void Admit(Walkthrough walk)
    {
        walk.Visit.FindFlag(AnnexChannels.Admitted).PlayForward();
        walk.Visit.Wait(0.2f);
    }

    /// <summary>
    /// Puts the item into the hand first and from there into the pocket, so the hand has to be free
    /// before the call and is free again after it.
    /// </summary>
    static void Give(Walkthrough walk, ItemData kind)
    {
        walk.Player.Receive(kind.Name);
        walk.Player.Pocket();
    }
}
