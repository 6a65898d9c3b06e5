/// <summary>Progress is written at the right moments, and only to the player's own save slot.</summary>
[Collection("Pictures")]
public sealed class SessionTests : IDisposable
{
    readonly string _folder = Directory.CreateTempSubdirectory("Havrel").FullName;

    /// <summary>
    /// The file of slot 1, which the fixture uses unless a test names another slot.
    /// </summary>
    string SlotFile => Path.Combine(_folder, SaveManager.GetFileName(1));

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void A_new_player_finds_three_empty_slots()
    {
        using var game = new SaveFixture(_folder, slot: null);
        for (var slot = 0; slot < SaveManager.instance!.GetNumSlots(); slot++)
        {
            var data = SaveManager.instance.GetSaveDataFromSlot(slot);
            Assert.Equal((false, 1), (data.slotInUse, data.optionsData!.Audio.MusicVolume));
        }

        // Playing without choosing a slot must not overwrite one.
        game.Save();
        // The file exists but is empty, since ReadAllText would throw on a missing one. Other
        // tests here likewise take an empty file to mean that nothing has been saved.
        Assert.Equal("", File.ReadAllText(Path.Combine(_folder, SaveManager.GetFileName(0))));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_new_game_is_dated_today()
    {
        using var run = new Run();
        // The date comes from the game's own clock, which a test can set, and is taken when the
        // data object is constructed.
        Application.Now = new DateTime(2027, 7, 3);
        Assert.Equal("Saturday, 03 July 2027", new SaveSlotData().startDate);
    }

    /// <summary>
    /// Two requests lead to one write. It is held back during a second of ordinary play and happens
    /// when a teleport has faded the view to black. Nothing is left to process after that.
    /// </summary>
    [Fact]
    public void A_requested_save_is_written_once_and_only_when_the_player_cannot_notice()
    {
        using var game = new SaveFixture(_folder);
        Assert.False(game.Session.ProcessRequestedSave());
        game.Session.RequestSave();
        game.Session.RequestSave();
        game.Play(1);
        Assert.Equal("", File.ReadAllText(SlotFile));

        Vorlix.Locomotion.VXTeleportManager.OnTeleportFadedToBlack.Run(null, null!);
        Assert.NotEqual("", File.ReadAllText(SlotFile));
        Assert.False(game.Session.ProcessRequestedSave());
    }

    /// <summary>
    /// No save is requested anywhere in this test. The click only marks the application as
    /// quitting, and the file is written while the game loop runs to its end.
    /// </summary>
    [Fact]
    public void Quitting_saves_also_what_nobody_has_asked_to_save()
    {
        using var game = new SaveFixture(_folder);
        using var window = new Window("Quit", 320, 180, isHidden: true);
        game.Play(1);

        window.Menu.Toggle();
        window.Menu.Click("Headset_Quit");
        Assert.True(Application.IsQuitting);
        new GameLoop(Run.Current, window).RunUntilQuit();

        Assert.NotEqual("", File.ReadAllText(SlotFile));
    }

    [Fact]
    public void An_achievement_that_waits_for_its_file_is_stored_when_the_player_quits()
    {
        var achievements = Path.Combine(_folder, "Achievements.json");
        // One achievement is stored beforehand, so the final check also shows that a late write
        // adds to the list and does not replace it.
        File.WriteAllText(achievements, """{"unlocked":["HVL_SLAP"]}""");
        using var game = new SaveFixture(_folder);
        VXCore.instance.Object.Add(new VXServiceManager());
        // An open handle that shares nothing keeps the game from using the file while the
        // achievement is unlocked and for some play after that.
        using (new FileStream(achievements, FileMode.Open, FileAccess.Read, FileShare.None))
        {
            game.Play(0.1f);
            VXServiceManager.UnlockAchievement("HVL_BATHROOM");
            game.Play(0.1f);
        }

        using var window = new Window("Quit", 320, 180, isHidden: true);
        // No play comes between the release of the file and the quit, so the waiting achievement
        // can only be written on the way out.
        Application.Quit();
        new GameLoop(Run.Current, window).RunUntilQuit();
        Assert.Equal("""{"unlocked":["HVL_SLAP","HVL_BATHROOM"]}""", File.ReadAllText(achievements));
    }

    [Fact]
    public void A_failed_save_is_shown_to_the_player_and_retried_as_soon_as_possible()
    {
        using var game = new SaveFixture(_folder);
        // A directory with the slot file's name plus ".new" makes the write fail, and deleting it
        // lets the write through. Other tests here use the same means to refuse a save.
        var inTheWay = Directory.CreateDirectory(SlotFile + ".new");
        game.Session.RequestSave();
        Assert.False(game.Session.ProcessRequestedSave());
        Assert.DoesNotContain("Session data saved.", game.LogLines);
        using var window = new Window("Notice", 640, 360, isHidden: true);
        // The notice must outlast a change of scene, because the save is still outstanding.
        game.LoadScene("Hall");
        Assert.True(IsNoticeDrawn());
        // Refreshing from disk must not replace the newer data in memory with the older file while
        // a write is still owed.
        SaveManager.instance!.RefreshAllSavesFromData();
        Assert.True(SaveManager.instance.GetSaveDataFromSlot(1).slotInUse, "The menu would offer the older file");

        inTheWay.Delete();
        // Nothing has requested a save since the failure, so this shows that the refused one
        // stayed pending. Success also takes the notice away.
        Assert.True(game.Session.ProcessRequestedSave());
        Assert.False(IsNoticeDrawn());
        Assert.NotEqual("", File.ReadAllText(SlotFile));

        // Judges the notice by a single pixel of a screenshot, halfway across the 640 wide window
        // and 13 pixels from its edge. Strong red with little blue counts as drawn, so the probe
        // depends on the notice's place and colour.
        bool IsNoticeDrawn()
        {
            var file = Path.Combine(_folder, "notice.png");
            window.SaveScreenshot(file, withOverlay: true);
            return Bitmap.Load(file)[320, 13] is { R: > 0.9f, B: < 0.4f };
        }
    }

    [Fact]
    public void A_player_whose_folder_cannot_be_made_is_told_at_the_first_save()
    {
        using var game = new SaveFixture(_folder);
        var file = Path.Combine(_folder, "file");
        File.WriteAllText(file, "");
        // A directory cannot be made beneath an ordinary file, so setting the folder throws. The
        // game goes on regardless, and the player learns of the problem at the first save.
        Assert.ThrowsAny<IOException>(() => Application.DataFolder = Path.Combine(file, "Havrel"));

        game.Session.RequestSave();
        Assert.False(game.Session.ProcessRequestedSave());
        Assert.Equal("Save_Refused", Notice.Latest?.Term);
    }

    [Fact]
    public void Whoever_quits_is_asked_if_the_disk_refuses_what_was_done_since_the_last_save()
    {
        using var game = new SaveFixture(_folder);
        Havrel.Initialize();
        game.Save();
        var inTheWay = Directory.CreateDirectory(SlotFile + ".new");
        // The progress is the same in both checks, and only the obstacle differs. The answer
        // therefore depends on whether the disk takes the data at the moment of asking.
        Assert.True(Application.HasUnsavedProgress());

        inTheWay.Delete();
        Assert.False(Application.HasUnsavedProgress());
    }

    [Fact]
    public void A_folder_that_vanishes_during_play_is_made_again()
    {
        using var game = new SaveFixture(_folder);
        game.Save();
        // The slots are refreshed while the folder is missing, which must cause no error, and the
        // next save has to create it again. Dispose needs that too, since deleting a missing
        // directory throws.
        Directory.Delete(_folder, recursive: true);
        SaveManager.instance!.RefreshAllSavesFromData();
        game.Save();

        Assert.NotEqual("", File.ReadAllText(SlotFile));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_request_and_a_refused_write_belong_to_their_own_slot()
    {
        using var game = new SaveFixture(_folder);
        // Marks the first slot's data, so that the last check can tell whose data was written and
        // whether any play time was added to it.
        game.Session.GetSessionData().totalPlayTime = 60;
        var inTheWay = Directory.CreateDirectory(SlotFile + ".new");
        game.Save();
        game.Session.RequestSave();

        // An empty slot that the player only looks at stays empty.
        game.Session.InitializeFromSlot(2);
        // The request made for slot 1 must not turn into a save of slot 2, which would mark an
        // empty slot as used.
        Assert.False(game.Session.ProcessRequestedSave());
        Assert.False(game.Session.GetSessionData().slotInUse);

        // The first slot is written as soon as the disk lets it.
        inTheWay.Delete();
        // Play goes on in slot 2 for a minute, during which the refused write is tried again. The
        // file must still say 60 and not 120, as this minute does not belong to slot 1.
        game.Play(60);
        Assert.Equal(60, RecordJson.Read<SaveSlotData>(File.ReadAllText(SlotFile)).totalPlayTime);
    }

    [Fact]
    public void Play_time_between_saves_also_counts_while_paused()
    {
        using var game = new SaveFixture(_folder);
        float TimeOf(int slot) => SaveManager.instance!.GetSaveDataFromSlot(slot).totalPlayTime;

        game.Save();
        Assert.Equal(0, TimeOf(1));
        Time.Pause(this);
        game.Play(5);
        Time.Resume(this);
        // Saving the session directly leaves the total at 0. The 5 paused seconds are counted by
        // the later Save, together with 5 more seconds of play, which makes 10.
        game.Session.SaveSessionData();
        Assert.Equal(0, TimeOf(1));
        game.Play(5);
        game.Save();
        Assert.Equal(10, TimeOf(1), 0.05f);

        // The next player's time starts at that player's first save.
        game.Play(5);
        // The 5 seconds since the last save are not credited to slot 2, whose total is 0 after its
        // own first save.
        game.Session.InitializeFromSlot(2);
        game.Save();
        Assert.Equal(0, TimeOf(2));
    }

    /// <summary>
    /// 3725 seconds are 1 hour, 2 minutes and 5 seconds, and the seconds are dropped. 90060 seconds
    /// show as 25:01, so hours run on past a day. Below one hour the text gives minutes in words.
    /// </summary>
    [Theory]
    [InlineData(3725, "1:02")]
    [InlineData(3600, "1:00")]
    [InlineData(90060, "25:01")]
    [InlineData(600, "10 minutes")]
    public void Play_time_is_formatted_for_display(float seconds, string text)
    {
        using var game = new SaveFixture(_folder);
        game.Session.GetSessionData().totalPlayTime = seconds;
        Assert.Equal(text, game.Session.GetHumanReadablePlaytime());
    }

    /// <summary>
    /// One moment for all cases. The languages differ in the order of time and date, in the
    /// separators and in whether day and month are padded: 3 Jul in English, 03.07. in German, 7.
    /// 3. in Korean.
    /// </summary>
    [Theory]
    [InlineData(SystemLanguage.English, "09:05 3 Jul 2027")]
    [InlineData(SystemLanguage.German, "09:05 03.07.2027")]
    [InlineData(SystemLanguage.French, "09:05 03/07/2027")]
    [InlineData(SystemLanguage.Spanish, "09:05 03/07/2027")]
    [InlineData(SystemLanguage.Japanese, "2027/07/03 09:05")]
    [InlineData(SystemLanguage.Korean, "2027. 7. 3. 09:05")]
    public void The_time_of_the_last_save_is_written_as_the_language_does(SystemLanguage language, string text)
    {
        using var game = new SaveFixture(_folder);
        Localisation.Language = language;
        game.Session.GetSessionData().lastSaveTime = new DateTime(2027, 7, 3, 9, 5, 0);
        Assert.Equal(text, game.Session.GetHumanReadableLastSaveTime());
    }

    [Fact]
    public void The_players_hands_are_saved_but_not_those_worn_in_the_menu()
    {
        using var game = new SaveFixture(_folder);
        // Applying a skin outside the menu stores its name and also requests a save, with no call
        // to RequestSave.
        PlayerHandSkinManager.OnSkinApplied.Run(new HandSkinData { Name = "Frog" });
        Assert.True(game.Session.ProcessRequestedSave());
        game.Level._isMenu = true;
        PlayerHandSkinManager.OnSkinApplied.Run(new HandSkinData { Name = "Default" });
        // In the menu the stored name stays Frog, the saved skin is reported as empty, and no save
        // is requested.
        Assert.Equal(
            ("Frog", "", false),
            (game.Session.GetSessionData().currentHandSkin, game.Session.GetSavedHandSkin(), game.Session.ProcessRequestedSave())
        );
    }

    [Fact]
    public void Clearing_the_active_slot_starts_a_new_game()
    {
        using (var game = new SaveFixture(_folder))
        {
            game.Session.GetSessionData().totalPlayTime = 500;
            game.Save();
            SaveManager.instance!.ClearSaveDataFromSlot(1);
            // The session must drop the old record at once, without being initialised again.
            // Otherwise the next save would bring the cleared progress back.
            Assert.Equal(0, game.Session.GetSessionData().totalPlayTime);
            // A new value on the cleared record has to reach the file, which shows that session
            // and slot still share the same data.
            game.Session.GetSessionData().totalPlayTime = 7;
            game.Save();
        }

        using (var game = new SaveFixture(_folder))
            Assert.Equal((true, 7), (game.Session.GetSessionData().slotInUse, game.Session.GetSessionData().totalPlayTime));
    }

    [Fact]
    public void Returning_to_the_menu_reloads_the_slots_from_disk()
    {
        using var game = new SaveFixture(_folder);
        game.Save();
        game.Session.GetSessionData().currentHandSkin = "Never saved";
        game.LoadScene(SaveFixture.ATTIC);
        // Entering an ordinary level keeps the very same data object, so unsaved progress survives
        // a change of level.
        Assert.Same(game.Session.GetSessionData(), SaveManager.instance!.GetSaveDataFromSlot(1));

        // Makes the current level count as the main menu, so the next scene load reads the slots
        // from disk again and the unsaved skin name is lost.
        game.Session._mainMenuLevelData = game.Level;
        game.LoadScene(SaveFixture.ATTIC);
        game.Session.InitializeFromSlot(1);
        Assert.Equal((true, ""), (game.Session.GetSessionData().slotInUse, game.Session.GetSessionData().currentHandSkin));
    }

    [Fact]
    public void An_unreadable_slot_shows_as_empty_and_its_file_is_kept()
    {
        // Written before the fixture exists, so that the game meets the broken file when it first
        // loads its slots.
        File.WriteAllText(SlotFile, "{ torn");
        using var game = new SaveFixture(_folder);
        Assert.False(game.Session.GetSessionData().slotInUse);
        Assert.Equal(2, game.Errors.Count);
        game.Save();
        // Looks through the folder by content, because the save has taken over the slot's own name
        // and the old text must live on under some other one.
        Assert.Contains(Directory.GetFiles(_folder), file => File.ReadAllText(file) == "{ torn");
    }

    /// <summary>
    /// Files of existing players depend on this text. Field names, their order, defaults and the
    /// numbers behind enum values are all fixed by it, so a failure means that the format has
    /// changed and not merely a test's expectation.
    /// </summary>
    [Fact]
    public void The_save_file_format_is_stable()
    {
        using var run = new Run();
        var level = new LevelSaveData("Hub", levelCompleted: true, macGuffinTurnedIn: false)
        {
            transforms =
            [
                new()
                {
                    // Rotation and scale are left out on purpose of the check: they must be
                    // written as identity and as 1, not as zeros.
                    id = "A",
                    gameObjectActive = true,
                    position = new(1, 2, 3),
                },
            ],
            attachables =
            [
                new()
                {
                    id = "B",
                    isAttached = true,
                    attachPoint = "P",
                    lastLocation = SavableAttachable.Location.Floor,
                    currentFloor = "F",
                },
            ],
            anchoredObjects =
            [
                new()
                {
                    id = "C",
                    currentMoveAmount = 0.5f,
                    canMove = true,
                },
            ],
            wettables =
            [
                new()
                {
                    id = "D",
                    wetnessInfo = new()
                    {
                        amount = 0.25f,
                        color = new Color(1, 0.5f, 0),
                        lastLiquidType = LiquidData.Type.Honey,
                    },
                },
            ],
            stateMachines =
            [
                new("E", StateMachine.Type.MacGuffin) { stateIndex = 2 },
                new("never stored", StateMachine.Type.Generic) { IsFilled = false },
            ],
            valueTrackers =
            [
                new()
                {
                    id = "G",
                    values =
                    [
                        new()
                        {
                            key = "k",
                            ID = 7,
                            boolValue = true,
                        },
                    ],
                },
            ],
        };
        var slot = new SaveSlotData
        {
            slotInUse = true,
            startDate = "today",
            startTime = "now",
            optionsData = new() { Language = SystemLanguage.Japanese },
            lastSaveTime = new DateTime(2020, 1, 2, 3, 4, 5, DateTimeKind.Utc),
            levelSaveData = [level],
        };

        // Removing the line endings joins the literal into the single line that the serialiser
        // writes, so its breaks serve reading only. The state machine that is not filled must be
        // missing from the text, and lastSaveTime appears as lastSaveMoment in UTC.
        Assert.Equal(
            """
            {"slotInUse":true,"startDate":"today","startTime":"now","criticalPathPlayTime":0,"totalPlayTime":0,"currentHandSkin":"",
            "optionsData":{"Movement":{"CameraScaleBoost":false,"TurningMode":0,"SnapMode":45,"SmoothSensitivity":0.5,"SeatedMode":false,"StretchyPush":false},
            "Audio":{"MusicVolume":1,"SFXVolume":1},"Language":22},"zedAveveSaveData":[],
            "levelSaveData":[{"levelName":"Hub","levelCompleted":true,"levelStarted":false,"macGuffinTurnedIn":false,
            "transforms":[{"id":"A","gameObjectActive":true,"position":{"x":1,"y":2,"z":3},"rotation":{"x":0,"y":0,"z":0,"w":1},"scale":{"x":1,"y":1,"z":1}}],
            "items":[],
            "attachables":[{"id":"B","gameObjectActive":false,"isAttached":true,"attachPoint":"P","isSelectable":false,"lastLocation":2,"currentFloor":"F",
            "position":{"x":0,"y":0,"z":0},"rotation":{"x":0,"y":0,"z":0,"w":1}}],
            "anchoredObjects":[{"id":"C","gameObjectActive":false,"currentMoveAmount":0.5,"canBeSelected":false,"canMove":true}],
            "wettables":[{"id":"D","gameObjectActive":false,"wetnessInfo":{"amount":0.25,"change":0,"color":{"r":1,"g":0.5,"b":0,"a":1},"lastLiquidType":2}}],
            "gameObjects":[],
            "stateMachines":[{"id":"E","gameObjectActive":false,"stateMachineType":6,"stateIndex":2}],
            "connectedObjects":[],
            "valueTrackers":[{"id":"G","gameObjectActive":false,"values":[{"key":"k","ID":7,"boolValue":true,"intValue":0,"floatValue":0}]}]}],
            "lastSaveMoment":"2020-01-02T03:04:05.0000000Z"}
            """.ReplaceLineEndings(""),
            VXDataManager.SerializeString(slot)
        );
        // Reading the text and writing it again must give the same text. This covers what is
        // written, and says nothing of fields that are left out.
        Assert.Equal(
            VXDataManager.SerializeString(slot),
            VXDataManager.SerializeString(VXDataManager.DeserializeString<SaveSlotData>(VXDataManager.SerializeString(slot), ""))
        );
    }
}
