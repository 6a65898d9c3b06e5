/*
 * Works the options drum by mouse and keys, and compares what it shows with what is in force:
 * volumes, eye height, turning, language, credits and save slots. The save folder belongs to the
 * test and outlives a walk, so disposing the walk and starting another on the same folder acts as
 * a restart of the game. StartSavedGame and OpenPage both replace `_walk`, so a test that calls
 * them a second time has to dispose the old walk first. Dispose finally fails any test whose last
 * walk logged errors.
 */
using static OptionsManager;

/// <summary>The pages of the options drum, worked with mouse and keys.</summary>
public sealed class OptionsPagesTests : IDisposable
{
    readonly SaveFolder _saves = new();
    /// <summary>
    /// Has no value until a test starts a walk, and Dispose relies on there being one.
    /// </summary>
    Walkthrough _walk = null!;

    static float Heading => Headset.HeadCamera!.Transform.Euler.Y;

    static float EyeHeight => Headset.HeadCamera!.Transform.Position.Y;

    public void Dispose()
    {
        // Read while the walk is still there, but asserted last, so that a failure can't keep the
        // walk and the folder from being disposed.
        var errors = _walk.Visit.Errors;
        _walk.Dispose();
        _saves.Dispose();
        Assert.Empty(errors);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Options_are_in_force_after_a_restart_without_a_visit_to_their_room(bool quits)
    {
        StartSavedGame();
        // The teapot has nothing to do with options. It shows after the restart that the rest of
        // the save came through as well.
        Player.instance!._FannyPack!.AddItem(Visit.FindObject("teapot").Get<AttachableItem>()!);
        _walk.GoToOptions();
        _walk.TurnToPage(OptionsPage.Volume);
        _walk.SetOnDrum("Options_Music_Slider", 0.25f);
        _walk.SetOnDrum("Options_Effects_Slider", 0.6f);
        Assert.Contains("25%", PrintedWords());
        _walk.TurnToPage(OptionsPage.Comfort);
        _walk.SetOnDrum("Options_Turning_Dial", 0.5f);
        _walk.SetOnDrum("Options_Snap_Slider", 1);
        _walk.PushOnDrum("Options_LongArms");
        _walk.PushOnDrum("Options_Tall");
        _walk.Picture("tall");
        // Both ways out of the room have to store the settings.
        if (quits)
            _walk.QuitFromOptions();
        else
            _walk.ResumeFromOptions();

        // Time has to run normally again once the options are left.
        Assert.Equal(1, Time.Scale);
        _walk.Dispose();

        StartSavedGame();
        AssertInForce();
        // The snap slider at its end, 1, means 90 degrees for a press. Another test covers the
        // other end, with 15.
        Assert.Equal(90, TurnByArrowKey(), tolerance: 0.1f);
        Assert.Contains(Player.instance!._FannyPack!.Slots, static slot => slot.Item?.Object.Name == "teapot");

        // The controls show it all, and change nothing by doing so.
        _walk.GoToOptions();
        AssertInForce();
        Assert.Equal((true, false, true), Switches());
        Assert.Equal(VXSnapMode.Snap90, SnapMode);
        // The sounds belong to the new walk, so a click here would mean that a control was pushed
        // while it was being set to the stored value.
        Assert.DoesNotContain("Button_Decompress_Fat", _walk.Visit.PlayedSounds);

        static void AssertInForce()
        {
            Assert.Equal(0.25f, Music.MasterVolume, tolerance: 0.01f);
            Assert.Equal(0.6f, Sound.MasterVolume, tolerance: 0.01f);
            Assert.Equal(2, EyeHeight, tolerance: 0.02f);
            Assert.True(VXInteractorManager.instance.UsingDistancePush());
        }
    }

    [Fact]
    public void A_click_on_a_pages_name_calls_the_lever_there()
    {
        OpenPage(OptionsPage.First);
        var drum = _walk.Visit.Find<OptionsMenuController>();
        // The order jumps forwards and backwards and never names the page the lever is already on.
        // Each click must bring both the drum's section and the lever itself to the new stop.
        foreach (var page in (int[])[4, 1, 3, 2, 0])
        {
            _walk.Player.Click($"stop_{page}");
            _walk.Visit.Wait(1);
            Assert.Equal((page, page), (drum.CurrentSection, drum._sectionSlider.GetNearestSettleLocation()));
        }
    }

    [Fact]
    public void A_tap_on_a_modes_name_turns_the_dial_there()
    {
        OpenPage(OptionsPage.Comfort);
        // Off comes last because a new game starts with it, and its check would pass without any
        // click if it came first.
        foreach (var mode in (string[])["Smooth", "Steps", "Off"])
        {
            _walk.Player.Click($"Options_Turning_{mode}_Stop");
            _walk.Visit.Wait(1);
            Assert.Equal((mode == "Steps", mode == "Smooth"), (IsShown("Options_Snap_Slider"), IsShown("Options_Smooth_Slider")));
        }
    }

    [Fact]
    public void The_dial_chooses_what_the_arrow_keys_do_and_shows_that_modes_slider()
    {
        OpenPage(OptionsPage.Comfort);
        // This is the starting state: no mode is chosen, neither slider shows, and the arrow key
        // turns nothing.
        Assert.Equal((false, false, 0), (IsShown("Options_Snap_Slider"), IsShown("Options_Smooth_Slider"), TurnByArrowKey()));

        _walk.SetOnDrum("Options_Turning_Dial", 0.5f);
        _walk.SetOnDrum("Options_Snap_Slider", 0);
        Assert.Equal((true, false), (IsShown("Options_Snap_Slider"), IsShown("Options_Smooth_Slider")));
        Assert.Equal(15, TurnByArrowKey(), tolerance: 0.1f);
        Assert.Contains("Button_Decompress_Fat", _walk.Visit.PlayedSounds);

        _walk.SetOnDrum("Options_Turning_Dial", 1);
        Assert.Equal((false, true), (IsShown("Options_Snap_Slider"), IsShown("Options_Smooth_Slider")));
        _walk.Picture("smooth");
        // The smooth slider hasn't been touched yet. The key is held equally long both times, so
        // the angles compare the speeds: at 0 the player turns a fifth as far, for example 20
        // degrees where it was 100.
        var atHalf = TurnByArrowKey();
        _walk.SetOnDrum("Options_Smooth_Slider", 0);
        Assert.InRange(atHalf, 20, 180);
        Assert.Equal(atHalf / 5, TurnByArrowKey(), tolerance: 1);
    }

    [Fact]
    public void Tall_and_seated_exclude_each_other_and_seated_keeps_the_long_arms()
    {
        OpenPage(OptionsPage.Comfort);
        (string Button, (bool Tall, bool Seated, bool LongArms) Then)[] pushes =
        [
            ("Tall", (true, false, false)),
            ("Seated", (false, true, true)),
            ("LongArms", (false, true, true)),
            ("Tall", (true, false, false)),
            ("Tall", (false, false, false)),
            ("LongArms", (false, false, true)),
            ("LongArms", (false, false, false)),
            ("Seated", (false, true, true)),
            ("Seated", (false, false, false)),
        ];
        // The pushes build on one another, so their order matters. Seated, pushed while tall,
        // clears tall and brings the long arms along. LongArms then changes nothing, and Tall
        // clears both. In the last two rows the arms come and go with Seated.
        foreach (var (button, expected) in pushes)
        {
            _walk.PushOnDrum($"Options_{button}");
            // The stored settings and the buttons on the drum are compared separately, so a button
            // that shows the wrong state is caught too.
            Assert.Equal(expected, (CameraScaleBoost, SeatedMode, StretchyPush));
            Assert.Equal(expected, Switches());
            Assert.Equal(expected.Tall ? 2 : 1.6f, EyeHeight, tolerance: 0.02f);
        }
    }

    [Fact]
    public void Long_arms_push_a_button_that_is_out_of_reach()
    {
        OpenPage(OptionsPage.Comfort);
        foreach (var hasLongArms in (bool[])[false, true])
        {
            if (hasLongArms)
                _walk.PushOnDrum("Options_LongArms");

            _walk.TurnToPage(OptionsPage.First);
            var drum = _walk.Visit.Find<OptionsMenuController>();
            // Moves the drum one unit away, out of reach of the bare hand. The quit button then
            // opens the confirmation only in the second pass, and without long arms the drum stays
            // at section 0.
            drum.Transform.Position += Vector3.UnitZ;
            _walk.PushOnDrum("Options_Quit");
            _walk.Visit.Wait(1);
            Assert.Equal(hasLongArms ? OptionsMenuController.CONFIRMATION_SECTION : 0, drum.CurrentSection);
            // Has to be undone before the pages are turned again, since the second pass still
            // needs the long arms button.
            drum.Transform.Position -= Vector3.UnitZ;
            _walk.TurnToPage(OptionsPage.Comfort);
        }
    }

    [Fact]
    public void A_language_can_be_chosen_once_the_game_has_texts_in_it()
    {
        OpenPage(OptionsPage.Language);
        _walk.PushOnDrum("Options_Language_ChineseSimplified");
        // There are no Chinese texts, so the push has no effect and the language stays English.
        Assert.Equal(SystemLanguage.English, Localisation.Language);
        Assert.DoesNotContain("Options_Language_ChineseSimplified", LanguageButtons(static button => button.CanBeSelected()));
        _walk.ResumeFromOptions();

        // Two Japanese terms are enough to make the language selectable. The sources are refreshed
        // and the room is entered again before the button is tried.
        Localisation.AddSource(
            new LanguageSource("Fixture")
                .Set("Options_Resume", "SAIKAI", SystemLanguage.Japanese)
                .Set("Options_Page_Language", "GENGO", SystemLanguage.Japanese)
        );
        Localisation.RefreshSources();
        _walk.GoToOptions();
        _walk.TurnToPage(OptionsPage.Language);
        _walk.PushOnDrum("Options_Language_Japanese");
        // The factor for the text speed goes with the language: 2 for Japanese, 1 for English.
        Assert.Equal((SystemLanguage.Japanese, 2), (Localisation.Language, TextBoxSkinData.GetLocalizationSpeedFactor()));
        Assert.Contains("GENGO", PrintedWords());
        Assert.Equal(["Options_Language_Japanese"], LanguageButtons(static button => button.IsActivated));

        _walk.ResumeFromOptions();
        _walk.Dispose();
        _walk = Walkthrough.StartIn<Menu>(dataFolder: _saves.Path);
        // The choice must already hold in the menu, before any game is loaded, and then again in
        // the loaded game below.
        Assert.Equal(SystemLanguage.Japanese, Localisation.Language);

        _walk.Dispose();
        OpenPage(OptionsPage.Language);
        Assert.Equal(SystemLanguage.Japanese, Localisation.Language);

        _walk.PushOnDrum("Options_Language_English");
        Assert.Equal((SystemLanguage.English, 1), (Localisation.Language, TextBoxSkinData.GetLocalizationSpeedFactor()));
        // Setting the property directly, past the buttons, doesn't get an unavailable language
        // into the stored data either.
        Language = SystemLanguage.Russian;
        Assert.Equal(SystemLanguage.English, Data.Language);

        IEnumerable<string> LanguageButtons(Func<PushButtonAdvanced, bool> which) =>
            _walk
                .Visit.Find<LanguageOptionsMenu>()
                .Object.GetAllInChildren<PushButtonAdvanced>()
                .Where(which)
                .Select(static button => button.Object.Name);
    }

    [Fact]
    public void The_credits_loop_one_panel_at_a_time_and_begin_anew_with_the_page()
    {
        OpenPage(OptionsPage.Credits);
        var panels = _walk.Visit.Find<CreditsSequenceController>().creditsPanels;
        foreach (var next in (int[])[0, 1, 2, 0, 1])
        {
            // The last name of the last listing appears when a panel is complete, and by then no
            // other panel may still be showing. After index 2 the sequence goes back to 0.
            _walk.Visit.Until(() => panels[next].creditsListings[^1].names[^1].IsActive, seconds: 12);
            Assert.Single(panels, static panel => panel.IsActive);
        }

        _walk.TurnToPage(OptionsPage.Language);
        Assert.DoesNotContain(panels, static panel => panel.IsActive);
        _walk.TurnToPage(OptionsPage.Credits);
        // The credits were at the second panel when the page was left, so this shows that they
        // start over and don't resume.
        Assert.Same(panels[0], Assert.Single(panels, static panel => panel.IsActive));
    }

    [Fact]
    public void The_first_page_tells_the_progress_and_whether_it_is_saved()
    {
        _walk = Walkthrough.StartIn<Training>();
        foreach (var isSaving in (bool[])[false, true])
        {
            // Busy stands for progress that can't be saved at the moment, so the notice has to
            // change between the two passes.
            TrainingChannels.Busy.Invoke(!isSaving);
            Assert.Equal(!isSaving, Application.HasUnsavedProgress());
            _walk.GoToOptions();
            Assert.Contains(Localisation.Translate(isSaving ? "Options_SaveNotice" : "Options_TrainingNotice"), PrintedWords());
            // The first argument is the superset: every expected text must be a whole label of its
            // own on the drum, beside any others.
            Assert.Subset(PrintedWords(), new HashSet<string> { Localisation.Translate("Level_Training"), "Day shift", "0", "2" });
            Assert.DoesNotContain("22", PrintedWords());
            _walk.Picture("progress");
            _walk.ResumeFromOptions();
        }
    }

    [Fact]
    public void An_empty_slot_cannot_be_deleted()
    {
        _walk = Walkthrough.StartIn<Menu>(dataFolder: _saves.Path);
        _walk.ChooseSlot(2);
        _walk.Player.LookAt("Options_Go");
        _walk.Picture("empty");
        Assert.False(Visit.FindObject("Options_Delete").Get<PushButtonAdvanced>()!.CanBeSelected());
    }

    [Fact]
    public void The_drum_in_the_menu_deletes_a_slot_only_once_the_slider_is_at_its_end()
    {
        _walk = Walkthrough.StartIn<Menu>(dataFolder: _saves.Path);
        var session = SessionManager.instance!;
        // Fills the slot that the menu has active with a changed volume and 750 seconds of play,
        // which the drum shows as 12 whole minutes.
        session.InitializeFromSlot(_walk.Visit.Find<MainMenu>().activeSlot);
        Initialize(force: true);
        (MusicVolume, session.GetSessionData().totalPlayTime) = (0.5f, 750);
        session.SaveSessionData();
        _walk.ChooseSlot(2);
        Assert.Contains("12 minutes", PrintedWords());

        _walk.Player.LookAt("Options_Go");
        _walk.Picture("start");
        _walk.PushOnDrum("Options_Delete");
        // The slider is pulled to its end and then refused with No. The second attempt stops at
        // 0.4, so Yes must do nothing, and the earlier full pull may not count.
        _walk.SetOnDrum("Options_Delete_Slider", 1);
        _walk.PushOnDrum("Options_Delete_No");
        _walk.PushOnDrum("Options_Delete");
        _walk.SetOnDrum("Options_Delete_Slider", 0.4f);
        _walk.PushOnDrum("Options_Delete_Yes");
        _walk.Visit.Wait(2);
        _walk.Picture("delete");
        Assert.True(session.GetSessionData().slotInUse);

        _walk.SetOnDrum("Options_Delete_Slider", 1);
        _walk.PushOnDrum("Options_Delete_Yes");
        _walk.Visit.Wait(3);
        Assert.Equal(["New", "New", "New"], Scenes.FindAll<SaveSlotButton>().Select(static slot => slot._progressLabel.Content));
        // Reads the slot again, so that the checks below cover the stored data as well as the
        // session. The volume must be back at 1 from the 0.5 set above.
        SaveManager.instance!.InitializeFromData(session.GetSlotNumber());
        Assert.Equal(
            (false, false, 1),
            (
                SaveManager.instance.GetSaveDataFromSlot(session.GetSlotNumber()).slotInUse,
                session.GetSessionData().slotInUse,
                Music.MasterVolume
            )
        );
    }

    /// <summary>
    /// Gathers the text of each label under the drum. The tests therefore match whole labels, and
    /// equal texts count once.
    /// </summary>
    static HashSet<string> PrintedWords() =>
        [.. Scenes.FindFirst<OptionsMenuController>()!.Object.GetAllInChildren<Label>().Select(static label => label.Content)];

    void StartSavedGame()
    {
        _walk = Walkthrough.StartIn<Menu>(dataFolder: _saves.Path);
        _walk.Visit.LoadGame(Levels.Workshop);
    }

    void OpenPage(OptionsPage page)
    {
        StartSavedGame();
        _walk.GoToOptions();
        _walk.TurnToPage(page);
    }

    (bool Tall, bool Seated, bool LongArms) Switches() => (IsDown("Options_Tall"), IsDown("Options_Seated"), IsDown("Options_LongArms"));

    bool IsShown(string slider) => _walk.Visit.Find<AnchoredSlider>(slider).IsActive;

    bool IsDown(string button) => _walk.Visit.Find<PushButtonAdvanced>(button).IsActivated;

    /// <summary>Holds the right arrow key for a moment, and returns the degrees turned.</summary>
    float TurnByArrowKey()
    {
        var before = Heading;
        _walk.Player.Hold(DesktopAction.StickRight);
        _walk.Player.Release(DesktopAction.StickRight);
        // Takes the signed difference the short way round, so crossing north does no harm: from
        // 350 to 5 is 15. Turns beyond 180 degrees would come out wrong, so the key may be held
        // only briefly.
        return Scalars.DeltaAngle(before, Heading);
    }
}
