/// <summary>The way to the options room and back, from the Workshop, with mouse and keys.</summary>
public sealed class OptionsRoomTests
{
    static Transform Eyes => Headset.HeadCamera!.Transform;

    /// <summary>
    /// Lists the cases for a theory. The list needs an initialised program, so it makes a run of
    /// its own and fills the data before that run is disposed of. Names are handed on instead of
    /// level objects, and the test looks each level up again in its own run.
    /// </summary>
    public static TheoryData<string> BuiltLevels()
    {
        using var run = new Run();
        Havrel.Initialize();
        return [.. DirectStart.AllLevels.Where(static level => level.IsBuilt).Select(static level => level.Name)];
    }

    [Fact]
    public void Quitting_in_the_instant_after_the_options_key_still_reaches_the_menu()
    {
        using var walk = Walkthrough.StartIn<Workshop>();
        walk.GoToOptions();
        walk.PushOnDrum("Options_Quit");

        // The toggle starts the way back, and the confirmation is pressed at once, with no wait
        // between them. The quit must win over a return that is already under way.
        OptionsLoader.instance!.ToggleOptions();
        walk.Visit.Find<PushButtonAdvanced>("Options_Quit_Yes").ForceActivate(instantly: true, sendActivationEvent: true);

        walk.UntilIn(Levels.Menu);
    }

    [Theory]
    [MemberData(nameof(BuiltLevels))]
    public void Every_level_but_menu_and_ride_has_the_room_and_builds_it_only_when_asked(string name)
    {
        using var visit = Visit.FromTheStart();
        var level = DirectStart.AllLevels.First(level => level.Name == name);
        DirectStart.Load(level.Scene, level);
        var player = new DeskPlayer(visit);
        visit.Wait(1);
        var (start, lighting) = (Walkthrough.Here, LightingManager.GetCurrentConfig());
        // The room's point must not be known before the first press. This is the half of the test
        // that shows the room is not built along with the level.
        Assert.Null(VXTeleportManager.GetPoint(OptionsPlaces.Drum));

        player.Click(DesktopAction.Menu);
        // In the menu and on the ride the same click must lead nowhere. The pattern gives false
        // both for a missing loader and for one whose player is not in the room, so neither case
        // needs its own check.
        Assert.Equal(level != Levels.Menu && level != Levels.Ride, OptionsLoader.instance is { IsPlayerInRoom: true });

        player.Click(DesktopAction.Menu);
        // The second click must restore the place and the lighting noted before the first. In the
        // menu and on the ride, where no room opened, the two clicks together must simply have
        // changed nothing.
        Assert.Equal(
            (start, lighting, false),
            (Walkthrough.Here, LightingManager.GetCurrentConfig(), OptionsLoader.instance is { IsPlayerInRoom: true })
        );
        Assert.Empty(visit.Errors);
    }

    [Fact]
    public void Each_visit_from_one_level_stops_time_and_returns_the_player_as_they_left()
    {
        using var walk = Walkthrough.StartIn<Workshop>("Gym_Pocket");
        walk.Player.Take("teapot");
        // Two rounds, because the second meets whatever the first left behind: the turned drum,
        // the emptied hand, the stopped clock and the changed music.
        for (var visit = 0; visit < 2; visit++)
        {
            walk.Player.Click(DesktopAction.Back);
            var (view, music) = (Eyes.Forward, VXMusicManager.ActiveMusicData);

            walk.GoToOptions();
            // The clock is read once the player is inside and compared for exact equality after a
            // picture and a turn of the page. A clock that merely ran slowly would fail.
            var (time, drum) = (Time.Now, walk.Visit.Find<OptionsMenuController>());
            // The teapot must be out of the hand inside the room, yet back in it after the return,
            // as the end of the round checks.
            Assert.Null(DeskPlayer.HeldBy());
            Assert.Equal((0, "Music_Options"), (drum.CurrentSection, Music.Song?.Name));
            Assert.Contains(Sound.Voices, static voice => voice.Group.Name == "Options_Ambience_Loop");
            walk.Picture("options");
            walk.TurnToPage(OptionsPage.Credits);
            Assert.Equal(time, Time.Now);

            // The second time by the key, which leaves the drum where it is.
            if (visit == 0)
                walk.ResumeFromOptions();
            else
                walk.Player.Click(DesktopAction.Menu);

            walk.Visit.Wait(2);
            Assert.Equal(("Gym_Pocket", music, 1), (Walkthrough.Here, VXMusicManager.ActiveMusicData, Time.Scale));
            Assert.InRange(Vectors.Angle(view, Eyes.Forward), 0, 1);
            Assert.Equal("teapot", DeskPlayer.HeldBy());
        }

        walk.GoToOptions();
        // The last round left by the key with the drum at the credits. Section 0 and a lever at 1
        // on this third entry show that entering resets both, and not just the way out through the
        // drum.
        Assert.Equal(0, walk.Visit.Find<OptionsMenuController>().CurrentSection);
        Assert.Equal(1, walk.Visit.Find<AnchoredLever>("page_lever").NormalizedCurrentMovementAmount);
        walk.EndStep();
    }

    /// <summary>The level's physics go on meanwhile, so it would fall for as long as the player stays.</summary>
    [Fact]
    public void A_carried_thing_is_in_the_hand_again_after_a_long_stay()
    {
        using var visit = Visit.To<Dozewell>("Swamp_Bed");
        var player = new DeskPlayer(visit);
        var key = player.Receive("cabin_key").Transform;
        player.Press(DesktopAction.Menu, thenWait: 0.5f);
        // Measured half a second after the press, so that only drift during the following four
        // seconds counts. At Earth's gravity a free fall of that length would cover about 78
        // metres, against the 0.01 allowed here.
        var place = key.Position;
        visit.Wait(4);
        Assert.Near(place, key.Position, 0.01f);

        player.Press(DesktopAction.Menu, thenWait: 1);
        Assert.Equal("cabin_key", DeskPlayer.HeldBy());
    }

    /// <summary>
    /// The first toggle enters and each later one reverses the direction. One wait, as in (0.1),
    /// makes two toggles and ends outside; two waits, as in (0.1, 0.05), make three and end in the
    /// room. A first wait of 1 second lets the entry finish, so that the way back is what gets
    /// interrupted.
    /// </summary>
    [Theory]
    [InlineData(false, 0.1f)]
    [InlineData(false, 0.3f)]
    [InlineData(true, 0.1f, 0.05f)]
    [InlineData(true, 1f, 0.1f)]
    [InlineData(true, 1f, 0.3f)]
    public void A_press_during_a_fade_turns_back(bool endsInRoom, params float[] secondsBetweenPresses)
    {
        using var visit = Visit.To<Workshop>("Workshop_Light");
        var (loader, lighting) = (OptionsLoader.instance!, LightingManager.GetCurrentConfig());
        loader.ToggleOptions();
        foreach (var seconds in secondsBetweenPresses)
        {
            visit.Wait(seconds);
            loader.ToggleOptions();
        }

        visit.Wait(1);
        // Time must stand still exactly when the player ends in the room, so one expected value
        // serves for both.
        Assert.Equal((endsInRoom, endsInRoom), (loader.IsPlayerInRoom, Time.Scale == 0));

        // Called in all cases, also when the toggles have already ended outside. There it must
        // change nothing, and the checks below are the same for both.
        loader.ResumeGame();
        visit.Wait(1);
        Assert.Equal(
            ("Workshop_Light", lighting, false),
            (Walkthrough.Here, LightingManager.GetCurrentConfig(), OptionsLoader.InsideOptionsRoutine)
        );
        // Fades were cut short on the way, so a screen left faded or the room's music left active
        // would be the likely remains.
        Assert.False(VXFade.screenFade!.Enabled);
        Assert.NotEqual("Music_Options", VXMusicManager.ActiveMusicData?.Name);
        Assert.Empty(visit.Errors);
    }

    /// <summary>Someone speaks behind closed doors. The room lies far from both.</summary>
    [Fact]
    public void Entered_in_the_operators_call_the_room_sounds_as_always_and_the_lift_keeps_its_time()
    {
        using var walk = Walkthrough.StartIn<Hub>();
        LevelManager.instance!.LoadLevel(Levels.Annex);
        walk.UntilIn(Levels.Annex);
        walk.Visit.UntilSaid("Annex_Intro_Lease", seconds: 5);
        walk.Visit.Wait(0.5f);
        OptionsLoader.instance!.ToggleOptions();
        walk.Visit.Wait(2.5f);
        // The loudness must equal the track's own volume. The operator is still in mid-call
        // outside, and that voice must not turn down the music in here.
        Assert.Equal(("Music_Options", VXMusicManager.ActiveMusicData!.Volume), (Music.Song?.Name, Music.Loudness));

        OptionsLoader.instance.ToggleOptions();
        walk.Visit.Wait(2);
        // No song plays right after the return. The elevator's music must then start by itself
        // within 8 seconds, which shows that the visit did not break the sequence leading up to
        // it.
        Assert.Null(Music.Song);
        walk.Visit.Until(() => Music.Song?.Name == "Music_Elevator", seconds: 8);
    }

    [Fact]
    public void The_room_shows_every_trophy_that_the_lobby_shows()
    {
        using var walk = Walkthrough.StartIn<Hub>();
        // Several icons in the lobby may stand for one level, hence the Distinct. The room's list
        // gets none, so a trophy shown twice there fails. ToArray reads the lobby now, before the
        // room is entered.
        var framed = Scenes.FindAll<LevelCompletionIcon>().Select(static icon => icon._levelToCheck!.Name).Distinct().Order().ToArray();
        walk.GoToOptions();
        walk.Picture("House");
        var shown = walk.Visit.Find<ProgressOptionsMenu>()._globalUI.GetAllInChildren<LevelCompletionIconCanvas>();
        Assert.Equal(framed, shown.Select(static icon => icon._levelToCheck!.Name).Order());
    }

    /// <summary>Such as the earthquake under a giant who rises.</summary>
    [Fact]
    public void A_sound_without_a_place_waits_for_the_player()
    {
        using var visit = Visit.To<Workshop>("Workshop_Light");
        visit.Wait(0.5f);
        var rumble = Sound.Play("Spell_Earthquake")!;
        visit.Wait(1);
        OptionsLoader.instance!.ToggleOptions();
        visit.Wait(1);
        // Silence alone is not enough: the position in the sound must also stay the same over a
        // further second. A sound that was only muted would have played on and might be over by
        // the return.
        var played = rumble.Seconds;
        visit.Wait(1);
        Assert.Equal((0, played), (Sound.HeardGain(rumble), rumble.Seconds));

        OptionsLoader.instance.ToggleOptions();
        visit.Wait(1);
        Assert.True(Sound.HeardGain(rumble) > 0);
    }

    [Fact]
    public void A_stinger_is_not_heard_in_the_room_also_if_it_was_raised_twice()
    {
        using var visit = Visit.To<Workshop>("Workshop_Light");
        visit.Wait(5);
        var stinger = new SceneObject("Stinger").Add(new StingerEventTrigger());
        stinger.PlayStinger();
        visit.Wait(0.2f);
        // The same trigger fires again after 0.2 seconds and the toggle follows at once, so two
        // raises are pending or sounding as the player enters. Below, no stinger may remain among
        // the voices, not even a silent one.
        stinger.PlayStinger();
        OptionsLoader.instance!.ToggleOptions();
        visit.Wait(1);
        Assert.DoesNotContain(Sound.Voices, static voice => voice.Group.Name.StartsWith("Stinger_"));
    }

    [Theory]
    [InlineData(0.1f)]
    [InlineData(0.25f)]
    [InlineData(1)]
    public void A_script_that_teleports_the_player_meanwhile_is_obeyed_on_the_way_back(float after)
    {
        using var visit = Visit.To<Workshop>("Workshop_Light");
        var loader = OptionsLoader.instance!;
        loader.ToggleOptions();
        visit.Wait(after);
        // Depending on the case, this falls soon after the press or, at 1 second, when the player
        // already stands in the room. It is not instant, so it may ask for a fade of its own,
        // which must neither carry the player out nor stay on the screen.
        VXTeleportManager.TeleportToPoint(NamedAssets.Asset<VXTeleportPointData>("Workshop_Sink"), instantly: false);
        visit.Wait(2);
        Assert.Equal((true, false), (loader.IsPlayerInRoom, VXFade.screenFade!.Enabled));

        loader.ResumeGame();
        visit.Wait(1);
        // The way back leads to the script's target and not to Workshop_Light, where the player
        // was when the options were called.
        Assert.Equal(("Workshop_Sink", 1, true), (Walkthrough.Here, Time.Scale, VXTeleportManager.CanTeleport()));
    }

    [Fact]
    public void The_room_stays_shut_while_the_player_aims_a_teleport_or_leaves_the_level()
    {
        using var walk = Walkthrough.StartIn<Workshop>();
        walk.Player.Hold(DesktopAction.Teleport);
        walk.Player.Click(DesktopAction.Menu);
        // A held teleport refuses the press outright: not even the routine may have begun.
        Assert.False(OptionsLoader.InsideOptionsRoutine);
        walk.Player.Release(DesktopAction.Teleport);
        walk.Visit.Wait(1);

        OptionsLoader.instance!.ToggleOptions();
        // The level change is asked for while the entry has only just begun. It must go through,
        // and the time scale must be 1 afterwards, because a visit that never ended properly would
        // leave the next level frozen.
        LevelManager.instance!.LoadLevel(Levels.Menu);
        walk.UntilIn(Levels.Menu);
        Assert.Equal(1, Time.Scale);
    }

    [Fact]
    public void A_ride_waits_for_the_player_and_keeps_its_music()
    {
        using var walk = Walkthrough.StartIn<Workshop>("Gym_Pocket");
        walk.Visit.StandAt(FloorBuilder.CabinPoint.Name);
        var cabin = ElevatorManager.ActiveElevator!;
        var (floor, position) = (cabin.CurrentFloor, cabin.Transform.Position);
        var hasDeparted = false;
        Elevator.OnDeparted.Subscribe(_ => hasDeparted = true);
        // This check runs inside the event, at whatever moment the cabin sets off. The ride may
        // not begin to move while the player is entering, inside or leaving the room.
        Elevator.OnMoveStart.Subscribe(static (_, _) => Assert.False(OptionsLoader.InsideOptionsRoutine));
        cabin.MoveToNextFloor(-1);
        walk.Visit.Until(() => hasDeparted, seconds: 5);

        // Each visit lets the ride run on through its fades, so that the travel time ends during one of them.
        for (var visit = 0; visit < 40 && cabin.Transform.Position == position; visit++)
        {
            OptionsLoader.instance!.ToggleOptions();
            walk.Visit.Wait(1);
            OptionsLoader.instance.ToggleOptions();
            walk.Visit.Until(() => !OptionsLoader.InsideOptionsRoutine, seconds: 1);
            Assert.Equal("Music_Elevator", VXMusicManager.ActiveMusicData?.Name);
            walk.Visit.Wait(0.02f);
        }

        walk.Visit.Until(VXTeleportManager.CanTeleport, seconds: 5);
        Assert.NotEqual(floor, cabin.CurrentFloor);
        // The eyes are 1 to 2 units from the cabin's origin, about head height, so the player has
        // travelled with the cabin and was not returned to the old floor.
        Assert.InRange(Vector3.Distance(Eyes.Position, cabin.Transform.Position), 1, 2);
        Assert.True(SessionManager.IsSavingEnabled);
        walk.EndStep();
    }

    [Fact]
    public void A_level_does_not_notice_the_visit_and_a_script_may_move_the_player_meanwhile()
    {
        using var visit = Visit.To<Workshop>("Workshop_Light");
        var loader = OptionsLoader.instance!;
        var heard = new List<string>();
        foreach (var point in VXTeleportManager.Points)
        {
            point.OnPointEntered.AddCallback(() => heard.Add($"to {point.Data.Name}"));
            point.OnPointExited.AddCallback(() => heard.Add($"from {point.Data.Name}"));
        }

        VXTeleportManager.OnRegionChanged.AddCallback((_, _) => heard.Add("region"));
        loader.ToggleOptions();
        visit.Wait(1);
        Assert.False(VXTeleportManager.CanTeleport());
        loader.ToggleOptions();
        visit.Wait(1);
        // A complete round trip raises no event at any point, although the player was moved away
        // and back.
        Assert.Empty(heard);

        loader.ToggleOptions();
        visit.Wait(1);
        VXTeleportManager.TeleportToPoint(NamedAssets.Asset<VXTeleportPointData>("Workshop_Centre"), instantly: false);
        visit.Wait(1);
        Assert.True(loader.IsPlayerInRoom);
        // The script has named a new place, but the player must still be in the room, which lies
        // around Z = -200.
        Assert.InRange(Eyes.Position.Z, -202, -198);
        loader.ToggleOptions();
        visit.Wait(1);
        // The exact list demands one arrival and one departure, in this order, and also rules out
        // a region event.
        Assert.Equal(["to Workshop_Centre", "from Workshop_Light"], heard);
        // Setting Y to 0 takes the height of the head out of the comparison, so that mainly the
        // place on the floor counts.
        Assert.Near(visit.Find<VXTeleportPoint>("Workshop_Centre").Transform.Position, Eyes.Position with { Y = 0 }, 0.3f);
    }

    [Fact]
    public void A_talk_hears_no_key_from_the_room_and_goes_on_afterwards()
    {
        using var walk = Walkthrough.StartIn<Workshop>("Workshop_Dialogue");
        walk.Player.Click(Visit.FindObject("survey_button").Transform.Position + new Vector3(0, 0.04f, 0));
        walk.Visit.UntilSaid("Dialogue_Survey_Hello");
        foreach (var line in (string[])["Dialogue_Survey_Hello", "Dialogue_Survey_Hear"])
        {
            walk.ListenUntil(line);
            walk.GoToOptions();
            // Both keys would move the talk on if it heard them. The line must still be the one
            // being said after the return, so neither may have reached it.
            walk.Player.Continue();
            walk.Player.Answer(yes: true);
            walk.Visit.Wait(2);
            walk.ResumeFromOptions();
            walk.Visit.Wait(1.5f);
            Assert.True(Visit.IsSaid(line), line);
        }

        // The same answer now works, which proves that the key is a valid one here and that it was
        // the room that kept it from the talk.
        walk.Player.Answer(yes: true);
        walk.Visit.UntilSaid("Dialogue_Survey_Clap");
        walk.EndStep();
    }
}
