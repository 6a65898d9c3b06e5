/// <summary>The menu's side roads, and the ride for a player who does nothing.</summary>
public sealed class MenuTests : IDisposable
{
    /// <summary>
    /// xUnit builds a new instance of the class for each test case, so no two cases share a folder.
    /// Within one test the folder outlives the walk, which lets a second game start on what the
    /// first one left behind.
    /// </summary>
    readonly SaveFolder _saves = new();

    public void Dispose() => _saves.Dispose();

    [Fact]
    public void A_new_player_clocks_in_and_arrives()
    {
        using var walk = Walkthrough.StartGame(_saves.Path);
        walk.ClockIn();
        walk.TakeTheRide();
    }

    [Fact]
    public void The_studios_logo_pops_up_before_the_eyes_with_the_jingle()
    {
        using var visit = Visit.FromTheStart();
        visit.Wait(2);
        var logo = visit.Find<VorlixLogo>();

        // Two seconds after the start the parts must have reached full size. A pop that is still
        // growing, or that overshoots by more than 0.01 at this moment, fails here.
        Assert.All((Transform[])[logo.firstWord, logo.secondWord, logo.rays], static part => Assert.Equal(1, part.LocalScale.X, 0.01f));
        Assert.Equal(7, Vector3.Distance(logo.Transform.Position, Headset.HeadCamera!.Transform.Position), 0.05f);
        Assert.Contains("Jingle_Sunrise", visit.PlayedSounds);
    }

    [Fact]
    public void The_start_button_has_no_power_until_a_hand_has_stayed_for_the_whole_scan()
    {
        using var walk = Walkthrough.StartIn<Menu>();
        // A click is only a short touch, so the scan begins without being completed. The scan's
        // sound is checked further down, which proves that the scanner did notice the hand.
        walk.Player.Click("Scanner");
        walk.Visit.Wait(2);
        walk.Player.Click("start_button");
        walk.Visit.Wait(1);

        Assert.True(walk.Player.Desk.Hints.Contains("MainMenu_NoPower"));
        // The creature is clicked at the centre of its drawn bounds instead of by object name, so
        // the click lands on the visible body wherever it stands.
        walk.Player.Click(Renderer.BoundsOf(walk.Visit.Find<MainMenuZedAveve>().Object).Centre);
        walk.Visit.Wait(0.5f);
        Assert.True(walk.Player.Desk.Hints.Contains("MainMenu_Greeter"));
        Assert.Contains("HandScanner_Scan", walk.Visit.PlayedSounds);
        // Without power the slots must not even exist, so the search for their buttons has to come
        // back empty.
        Assert.Empty(Scenes.FindAll<SaveSlotButton>());
    }

    [Fact]
    public void Whoever_has_stepped_forward_steps_back_from_the_slots()
    {
        using var walk = Walkthrough.StartGame(_saves.Path);
        walk.Player.Step(DesktopAction.Forward, seconds: 0.8f);
        walk.ChooseSlot(0);
        // Setting the head's height to 0 gives the point on the floor beneath it. The rig must
        // stand there within 0.02, which means that the 0.8 seconds of walking no longer separate
        // the player from the rig's origin.
        Assert.Near(VXCameraRig.instance.Transform.Position, Headset.HeadCamera!.Transform.Position with { Y = 0 }, 0.02f);
    }

    /// <summary>The panel is built out of sight, as some boards are on other floors.</summary>
    [Fact]
    public void The_hand_that_grips_the_page_lever_is_seen_at_its_knob()
    {
        using var walk = Walkthrough.StartGame(_saves.Path);
        walk.ChooseSlot(0);
        walk.Player.Hold("page_lever");
        walk.Picture("gripped");
        Assert.Equal("page_lever", DeskPlayer.HeldBy());
        // Both hands are in the scene, so the right one is picked by its interactor. The drawn
        // hand and the interactor are separate objects, and the next check allows them to be at
        // most 0.1 apart.
        var hand = Scenes.FindAll<PlayerIKHand>().Find(static hand => hand.HandInteractor.IsRight)!;
        Assert.Near(hand.HandInteractor.Transform.Position, hand.Transform.Position, 0.1f);
    }

    /// <summary>The pointing creature stands behind the lever, and answers whoever is after itself.</summary>
    [Fact]
    public void The_wheel_turns_the_pages_both_ways_and_nothing_else_answers()
    {
        using var walk = Walkthrough.StartGame(_saves.Path);
        walk.ChooseSlot(0);
        walk.Player.LookAtKnob(Visit.FindObject("page_lever"));
        List<float> pages = [];
        // One notch moves the lever by 14 between the stops 0 and 28. The first notch ends at 28,
        // two back give 14 and 0, two forward give 14 and 28, and the last one finds the lever at
        // its stop and leaves it at 28.
        foreach (var notches in (int[])[1, -1, -1, 1, 1, 1])
        {
            walk.Player.Scroll(notches);
            // The lever needs time to settle before its amount is read. Rounding then removes the
            // small remainder that would spoil the comparison as text.
            walk.Visit.Wait(2.5f);
            pages.Add(MathF.Round(walk.Visit.Find<AnchoredInteractiveObject>("page_lever").CurrentMovementAmount));
            Assert.False(walk.Player.Desk.Hints.Contains("MainMenu_Greeter"), $"after {pages.Count} notches");
        }

        Assert.Equal("28 14 0 14 28 28", string.Join(' ', pages));
    }

    [Fact]
    public void A_hand_on_its_way_back_from_the_start_button_chooses_no_slot()
    {
        using var walk = Walkthrough.StartGame(_saves.Path);
        walk.UntilIn(Levels.Menu);
        // The walk forward and to the right takes place before the slots appear, so they come up
        // around a player who already stands close to them.
        walk.Player.Step(DesktopAction.Forward, seconds: 2);
        walk.Player.Step(DesktopAction.Right, seconds: 0.5f);
        walk.ShowSlots();
        walk.Visit.Wait(3);
        // Three seconds after their appearance the three slot buttons must still be there, which
        // shows that none was pushed by the nearby hand.
        Assert.Equal(3, Scenes.FindAll<SaveSlotButton>().Count);
    }

    [Fact]
    public void The_back_button_leads_to_the_slots_again_and_the_panel_names_the_next_choice()
    {
        // The saved game has to be on disk before the game starts. Slot numbers count from 0, so
        // this is the one that the panel calls "Slot 3".
        SaveSlot(2, static _ => { });
        using var walk = Walkthrough.StartGame(_saves.Path);
        walk.ChooseSlot(0);
        walk.PushOnDrum("Options_Back");
        walk.Visit.Wait(3.2f);
        // The buttons are sorted by slot number because the order in which the scene search
        // returns them is not relied on. Only the last slot has a file, hence "New", "New", "Go
        // on".
        Assert.Equal(
            ["New", "New", "Go on"],
            Scenes.FindAll<SaveSlotButton>().OrderBy(static slot => slot._slotNumber).Select(static slot => slot._progressLabel.Content)
        );

        walk.PushSlot(2);
        Assert.Equal("Slot 3", walk.Visit.Find<MainMenu>()._optionsHeader.Content);
        walk.PushGo(Levels.Ride);
        // Reading throws if the file is missing, so this asks for a file that exists and is empty.
        Assert.Equal("", File.ReadAllText(_saves.File));
        Assert.Empty(walk.Visit.Errors);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_language_chosen_on_a_slots_panel_is_kept_without_a_start(bool hasGame)
    {
        if (hasGame)
            SaveSlot(0, static _ => { });

        // The block ends the first game before the second one starts on the same folder. What the
        // second game knows of the language can therefore only come from disk.
        using (var walk = Walkthrough.StartGame(_saves.Path))
        {
            walk.ChooseSlot(0);
            walk.TurnToPage(OptionsPage.Language);
            walk.PushOnDrum("Options_Language_German");
            walk.TurnToPage(OptionsPage.First);
            walk.PushOnDrum("Options_Back");
            walk.Visit.Wait(3.2f);
            // Opening another slot's panel must not bring back the old language. No game is
            // started from either panel, so the choice has to be kept without the go button.
            walk.PushSlot(1);
            Assert.Equal(SystemLanguage.German, Localisation.Language);
        }

        using var next = Walkthrough.StartGame(_saves.Path);
        next.UntilIn(Levels.Menu);
        // The language is checked at three moments that could each replace it: on arrival in the
        // menu, after the choice of the slot on whose panel it was set, and after the ride has
        // loaded.
        Assert.Equal(SystemLanguage.German, Localisation.Language);
        next.ChooseSlot(0);
        Assert.Equal(SystemLanguage.German, Localisation.Language);
        next.PushGo(Levels.Ride);
        Assert.Equal(SystemLanguage.German, Localisation.Language);
        // The framework's settings are not the game's to write.
        Assert.Equal("", File.ReadAllText(Path.Combine(_saves.Path, "PlayerSettings.json")));
    }

    [Fact]
    public void A_slot_whose_file_is_no_saved_game_says_so_until_a_new_one_is_saved_there()
    {
        File.WriteAllText(Path.Combine(_saves.Path, SaveManager.GetFileName(1)), "The dog ate it");
        SaveSlot(2, static _ => { });
        using var walk = Walkthrough.StartGame(_saves.Path);
        walk.ShowSlots();
        // Slot 0 has no file, slot 1 holds text that is no record, and slot 2 holds a proper one.
        // Only the middle one counts as unreadable, so a missing file is not mistaken for a broken
        // one.
        Assert.Equal([false, true, false], AreUnreadable());
        walk.Picture("Unreadable");

        // Saving from slot 1 replaces the broken file with a readable one. The buttons are then
        // refreshed explicitly, before their labels are read again.
        SessionManager.instance!.InitializeFromSlot(1);
        SessionManager.instance.SaveSessionData();
        Scenes.FindAll<SaveSlotButton>().ForEach(static slot => slot.Refresh());
        Assert.Equal([false, false, false], AreUnreadable());

        // The search runs anew on each call, so the second comparison sees the labels as they are
        // after the refresh.
        static IEnumerable<bool> AreUnreadable() =>
            Scenes
                .FindAll<SaveSlotButton>()
                .OrderBy(static slot => slot._slotNumber)
                .Select(static slot => slot._unreadableLabel.Object.ActiveSelf);
    }

    [Fact]
    public void A_button_on_the_panel_stays_where_it_appears()
    {
        using var walk = Walkthrough.StartIn<Menu>();
        walk.ShowSlots();
        walk.Player.Click("slot_button_1");
        var button = walk.Visit.Find<PushButtonAdvanced>("Options_Go").Object;
        // The button has to be active and drawn more than 0.1 wide before its place is noted.
        // Noting it earlier would measure a button that the player cannot see yet.
        walk.Visit.Until(
            () => button.ActiveInHierarchy && button.Get<Renderer>()!.Bounds.Size.X > 0.1f,
            seconds: 5,
            "the button can be seen"
        );
        var place = button.Transform.Position;
        walk.Visit.Wait(2);
        Assert.Near(place, button.Transform.Position, 0.02f);
    }

    [Theory]
    [InlineData(0.4f)]
    [InlineData(1)]
    public void A_push_on_a_slot_that_is_already_sinking_changes_nothing(float delay)
    {
        using var walk = Walkthrough.StartIn<Menu>();
        walk.ShowSlots();
        // The slots' channels are invoked directly, because a hand might not reach the second
        // button in time. The second push comes 0.4 or 1 second after the first, while the chosen
        // slot is still on its way down.
        NamedAssets.Channel("Menu_Slot0").Invoke();
        walk.Visit.Wait(delay);
        NamedAssets.Channel("Menu_Slot1").Invoke();
        walk.Visit.Wait(4);

        // The session and the panel must agree on the first push: slot number 0 and the header
        // "Slot 1". Had the second push counted, they would show 1 and "Slot 2".
        Assert.Equal((0, "Slot 1"), (SessionManager.instance!.GetSlotNumber(), walk.Visit.Find<MainMenu>()._optionsHeader.Content));
        // The right door must have slid more than 0.7 to the side. The text is what a failure
        // reports, not what is expected.
        Assert.True(Visit.FindObject("trap_right").Transform.LocalPosition.X > 0.7f, "The drum stands in a shut trap door");
    }

    [Theory]
    [InlineData(false, "Training")]
    [InlineData(true, "Hub")]
    public void The_go_button_leads_to_the_level_where_the_game_goes_on(bool isTrained, string level)
    {
        // The record of the training level carries one object, "Left over", as a marker. Whether
        // the marker survives shows if the game kept the level's record or began the level afresh.
        SaveSlot(1, slot =>
            slot.levelSaveData.Add(
                new LevelSaveData("Training", isTrained, macGuffinTurnedIn: false) { gameObjects = [new() { id = "Left over" }] }
            )
        );
        using var walk = Walkthrough.StartGame(_saves.Path);
        walk.ChooseSlot(1);
        walk.PushGo(DirectStart.AllLevels.Single(known => known.Name == level));

        // An unfinished training is started again and loses its marker, while a finished one keeps
        // it. The expected value is therefore the same flag that chose between "Training" and
        // "Hub".
        Assert.Equal(
            isTrained,
            SessionManager
                .instance!.GetSessionData()
                .GetSaveDataByLevel(Levels.Training)!
                .gameObjects.Exists(static record => record.id == "Left over")
        );
    }

    [Fact]
    public void Whoever_leaves_the_window_after_the_first_GO_finds_the_level_loaded()
    {
        using var walk = Walkthrough.StartGame(_saves.Path);
        walk.ChooseSlot(0);
        walk.PushOnDrum("Options_Go");
        // Focus is lost directly after the push, so the whole change of level has to happen
        // without it. On arrival time must stand still, as the player is not there to see the
        // ride.
        walk.Player.Desk.HasFocus = false;
        walk.UntilIn(Levels.Ride);
        Assert.Equal(0, Time.Scale);
    }

    [Fact]
    public void The_ride_has_no_options_room_and_ends_by_itself()
    {
        using var walk = Walkthrough.StartIn<Ride>();
        walk.Player.Click(DesktopAction.Menu);
        walk.Player.LookAt("exit_button");
        // The dark button must offer neither a touch nor a push. The click that follows must have
        // no effect either, which the check of the place further down confirms.
        Assert.DoesNotContain(walk.Player.Desk.Hints.All.ToArray(), static hint => hint.Term is "Desk_Touch" or "Desk_Push");
        walk.Picture("dark button");
        walk.Player.Click();
        walk.Visit.Wait(19);
        // The airbag pops once by itself within 19 seconds. The player's own click then brings the
        // count to two, so a sound that repeats without cause would be noticed.
        Assert.Single(walk.Visit.PlayedSounds, "Airbag_Pop");
        walk.Player.Click("airbag");
        walk.Visit.Wait(1);
        Assert.Equal(2, walk.Visit.PlayedSounds.Count(static sound => sound == "Airbag_Pop"));
        walk.Visit.Wait(5);
        Assert.Equal(("Ride_Seat", false), (Walkthrough.Here, OptionsManager.AllowOptionsScene));

        // No more input is given from here on, so the change to the training level comes from the
        // ride itself. The options room is allowed again there, and the session holds a record of
        // the ride.
        walk.UntilIn(Levels.Training);
        Assert.True(OptionsManager.AllowOptionsScene);
        Assert.NotNull(SessionManager.instance!.GetSessionData().GetSaveDataByLevel(Levels.Ride));
        Assert.Empty(walk.Visit.Errors);
    }

    [Theory]
    [InlineData(DesktopAction.RightHand)]
    [InlineData(DesktopAction.LeftHand)]
    public void A_player_who_sounds_the_horn_of_the_wreck_is_not_sent_on(DesktopAction hand)
    {
        using var walk = Walkthrough.StartIn<Ride>();
        var exit = walk.Visit.Find<PushButtonAdvanced>("exit_button");
        // The exit button becomes selectable only when the ride has come to its end, so the wait
        // is for the wreck, with 40 seconds as the limit.
        walk.Visit.Until(exit.CanBeSelected, seconds: 40);
        // Each round lasts about 10 seconds, 9 before the click and 1 after it, so three rounds
        // keep the player in the wreck for some 30 seconds. The count of horns must equal the
        // round, one sound for each click.
        for (var honks = 1; honks < 4; honks++)
        {
            walk.Visit.Wait(9);
            walk.Player.Click("wheel", hand);
            walk.Visit.Wait(1);
            Assert.Equal(honks, walk.Visit.PlayedSounds.Count(static sound => sound == "Car_Horn"));
            Assert.Equal("Ride_Seat", Walkthrough.Here);
        }
    }

    /// <summary>
    /// Writes the slot's file straight to disk, without a running game, so it has to be called
    /// before the game starts. The slot is marked as in use first, and the caller's action can then
    /// add records or change that mark.
    /// </summary>
    void SaveSlot(int number, Action<SaveSlotData> prepare)
    {
        var slot = new SaveSlotData { slotInUse = true };
        prepare(slot);
        File.WriteAllText(Path.Combine(_saves.Path, SaveManager.GetFileName(number)), RecordJson.Write(slot));
    }
}
