/*
 * Checks what reaches the player's save slot and when. Each test opens a Day on a temporary
 * folder, changes the session's data, and then saves through day.Save, a requested save or the
 * black of a teleport. The outcome is read from the slot's file, from the session or from
 * SaveManager.instance, which the tests use only once a Day exists. The folder outlives a Day, so
 * a second Day on it plays the part of the next launch. A file that should be met at loading must
 * therefore be written before the Day is made.
 */
using Vorlix;

/// <summary>What the player has done gets into his slot at the right moments, and nobody else's.</summary>
public sealed class SessionTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance of the class for each test, so each has a folder of its own and
    /// no slot file passes from one test to another.
    /// </summary>
    readonly string _folder = Directory.CreateTempSubdirectory("Havrel").FullName;

    /// <summary>
    /// Slots count from zero, so this is the second of them. A Day made without a slot argument
    /// plays in it.
    /// </summary>
    string SlotFile => Path.Combine(_folder, "SaveData_Slot1.json");

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void A_new_player_finds_three_empty_slots()
    {
        // With null no slot is chosen, unlike in the other tests, which leave the argument out and
        // play in slot 1.
        using var day = new Day(_folder, slot: null);
        for (var slot = 0; slot < SaveManager.instance!.GetNumSlots(); slot++)
        {
            var data = SaveManager.instance.GetSaveDataFromSlot(slot);
            // An unused slot still carries today's date and a set of options, so whoever reads it
            // need not expect null there.
            Assert.Equal((false, DateTime.Now.ToLongDateString(), 1), (data.slotInUse, data.startDate, data.optionsData!.Audio.MusicVolume));
        }

        // Whoever plays without having chosen one takes nobody's place.
        day.Save();
        // ReadAllText throws if the file is missing, so this also asks that slot 0 has a file
        // before anyone has used it.
        Assert.Equal("", File.ReadAllText(Path.Combine(_folder, "SaveData_Slot0.json")));
        Assert.Empty(day.Errors);
    }

    [Fact]
    public void What_is_asked_for_is_written_once_and_only_when_nobody_sees_it()
    {
        using var day = new Day(_folder);
        // Nothing has been requested yet, so there is nothing to process and the answer is false.
        Assert.False(day.Session.ProcessRequestedSave());
        day.Session.RequestSave();
        // The second request joins the first: one write must use up both, as the last assertion
        // shows.
        day.Session.RequestSave();
        day.Play(1);
        Assert.Equal("", File.ReadAllText(SlotFile));

        // The callback is run by hand with null for both arguments, so whatever listens must do
        // without them. The comparisons before and after use the same text, which places the write
        // between them, at this call and not during the second of play.
        Vorlix.Locomotion.VXTeleportManager.OnTeleportFadedToBlack.Run(null, null!);
        Assert.NotEqual("", File.ReadAllText(SlotFile));
        // False because the fade has already processed the request. A true here would mean a
        // second write for the same request.
        Assert.False(day.Session.ProcessRequestedSave());
    }

    [Fact]
    public void What_could_not_be_written_is_written_as_soon_as_it_can_be()
    {
        using var day = new Day(_folder);
        // A directory with this name stands where the save wants to put its new file, so writing
        // fails although the slot's own file is free.
        var inTheWay = Directory.CreateDirectory(SlotFile + ".new");
        day.Session.RequestSave();
        Assert.False(day.Session.ProcessRequestedSave());
        // A save that failed must not be reported in the log as done.
        Assert.DoesNotContain("Session data saved.", day.Lines);

        // Delete without arguments removes only an empty directory, so it also shows that the
        // failed save left nothing inside.
        inTheWay.Delete();
        // No new request is made here. The save succeeds only because the failed one left its
        // request standing.
        Assert.True(day.Session.ProcessRequestedSave());
        Assert.NotEqual("", File.ReadAllText(SlotFile));
    }

    [Fact]
    public void The_time_between_saves_counts_also_while_the_game_stands_still()
    {
        using var day = new Day(_folder);
        // Reads the slot through SaveManager and not through the session, so that it sees what has
        // been booked to the slot.
        float TimeOf(int slot) => SaveManager.instance!.GetSaveDataFromSlot(slot).totalPlayTime;

        // The first save only starts the count, so the slot still stands at 0.
        day.Save();
        Assert.Equal(0, TimeOf(1));
        // Hold stops the game's time under this object's name, and Release must be given the same
        // object.
        Time.Hold(this);
        day.Play(5);
        Time.Release(this);
        // Saving this way leaves the slot's time at 0. The day.Save further down then brings in
        // both stretches, 5 seconds held and 5 running, which makes 10.
        day.Session.SaveSessionData();
        Assert.Equal(0, TimeOf(1));
        day.Play(5);
        day.Save();
        Assert.Equal(10, TimeOf(1), 0.05f);

        // The next player's time begins with his own first save.
        day.Play(5);
        // Five seconds have passed since the last save when the slot changes. They must not be
        // booked to slot 2, whose first save gives 0.
        day.Session.InitializeFromSlot(2);
        day.Save();
        Assert.Equal(0, TimeOf(2));
    }

    /// <summary>
    /// 3725 seconds are 1 hour, 2 minutes and 5 seconds: the seconds are dropped and the minutes
    /// padded to two digits, hence 1:02. 600 seconds stay below an hour and are given in words.
    /// </summary>
    [Theory]
    [InlineData(3725, "1:02")]
    [InlineData(3600, "0 minutes")]
    [InlineData(600, "10 minutes")]
    public void The_player_reads_how_long_he_has_played(float seconds, string text)
    {
        using var day = new Day(_folder);
        day.Session.GetSessionData().totalPlayTime = seconds;
        Assert.Equal(text, day.Session.GetHumanReadablePlaytime());
    }

    [Fact]
    public void A_creature_once_found_stays_found()
    {
        // The creature is known to the save data by the name in its _VXID, here Drop. The Day gets
        // a function, so that the creature is made as part of its scene.
        using var day = new Day(_folder, () => new SceneObject("Critter").Add(new Critter { _Data = new() { _VXID = new() { Name = "Drop" } } }));
        var critter = Day.Find<Critter>("Critter");
        // An update for a creature that was never registered is ignored and adds no entry.
        day.Session.UpdateZedAveveSaveData(critter);
        Assert.Null(day.Session.GetZedAveveSaveData("Drop"));

        day.Session.RegisterZedAveveSaveData(critter);
        // Registering twice must leave one entry, which Assert.Single checks at the end.
        day.Session.RegisterZedAveveSaveData(critter);
        // The state goes up to 2 and then down to 1. The saved index keeps the 2, so a later,
        // lower state doesn't take back what was reached.
        foreach (var state in (int[])[2, 1])
        {
            critter.SetState(state);
            day.Session.UpdateZedAveveSaveData(critter);
        }

        Assert.Equal(2, Assert.Single(day.Session.GetSessionData().zedAveveSaveData).stateIndex);
    }

    [Fact]
    public void Hands_are_remembered_but_not_those_worn_in_the_menu()
    {
        using var day = new Day(_folder);
        // Nobody calls RequestSave in this test. Applying the skin must itself ask for the save
        // that the next line processes.
        PlayerHandSkinManager.OnSkinApplied.Run(new HandSkinData { Name = "Frog" });
        Assert.True(day.Session.ProcessRequestedSave());
        // From here on the level counts as a menu, so the Default skin must neither replace Frog
        // in the session nor request a save.
        day.Level._isMenu = true;
        PlayerHandSkinManager.OnSkinApplied.Run(new HandSkinData { Name = "Default" });
        Assert.Equal(("Frog", "", false), (day.Session.GetSessionData().currentHandSkin, day.Session.GetSavedHandSkin(), day.Session.ProcessRequestedSave()));
    }

    [Fact]
    public void Whoever_empties_the_slot_that_he_plays_in_begins_anew()
    {
        // The first Day has to be disposed before the second opens the same folder. What the
        // second finds can then only come from the files.
        using (var day = new Day(_folder))
        {
            day.Session.GetSessionData().totalPlayTime = 500;
            day.Save();
            // Clearing goes through SaveManager, yet the session's own data must start afresh too:
            // 500 becomes 0. Otherwise the next save would bring the old game back.
            SaveManager.instance!.ClearSaveDataFromSlot(1);
            Assert.Equal(0, day.Session.GetSessionData().totalPlayTime);
            day.Session.GetSessionData().totalPlayTime = 7;
            day.Save();
        }

        // 7 and not 507 or 500: only what was done after the clearing has reached the file.
        using (var day = new Day(_folder))
            Assert.Equal((true, 7), (day.Session.GetSessionData().slotInUse, day.Session.GetSessionData().totalPlayTime));
    }

    [Fact]
    public void Back_in_the_menu_the_slots_are_what_their_files_say()
    {
        using var day = new Day(_folder);
        day.Save();
        day.Session.GetSessionData().currentHandSkin = "Never saved";
        day.Enter(Day.ATTIC);
        // Entering a level that isn't the main menu reads nothing anew: session and slot still
        // share one object, the unsaved skin included.
        Assert.Same(day.Session.GetSessionData(), SaveManager.instance!.GetSaveDataFromSlot(1));

        // Makes the current level count as the main menu, so entering the same scene again now
        // rereads the slots from their files.
        day.Session._mainMenuLevelData = day.Level;
        day.Enter(Day.ATTIC);
        // The slots have been read anew, so the session must choose its slot again to work on the
        // fresh data.
        day.Session.InitializeFromSlot(1);
        Assert.Equal((true, ""), (day.Session.GetSessionData().slotInUse, day.Session.GetSessionData().currentHandSkin));
    }

    [Fact]
    public void A_slot_that_cannot_be_read_is_empty_and_still_there_for_whoever_can_mend_it()
    {
        // Written before the Day exists, so that loading meets broken JSON.
        File.WriteAllText(SlotFile, "{ torn");
        using var day = new Day(_folder);
        Assert.False(day.Session.GetSessionData().slotInUse);
        Assert.Equal(2, day.Errors.Count);
        day.Save();
        // The torn text may lie under any name. What counts is that saving over the slot hasn't
        // destroyed it.
        Assert.Contains(Directory.GetFiles(_folder), file => File.ReadAllText(file) == "{ torn");
    }

    [Fact]
    public void Saved_games_keep_their_form()
    {
        using var run = new Run();
        // Fields left unset show up in the text with their defaults, and lists left unset as empty
        // arrays. The state machine with IsFilled set to false must not appear at all, which is
        // why stateMachines holds E alone.
        var level = new LevelSaveData("Hub", levelCompleted: true, macGuffinTurnedIn: false)
        {
            transforms = [new() { id = "A", gameObjectActive = true, position = new(1, 2, 3) }],
            attachables = [new() { id = "B", isAttached = true, attachPoint = "P", lastLocation = SavableAttachable.Location.Floor, currentFloor = "F" }],
            anchoredObjects = [new() { id = "C", currentMoveAmount = 0.5f, canMove = true }],
            wettables = [new() { id = "D", wetnessInfo = new() { amount = 0.25f, color = new Color(1, 0.5f, 0), lastLiquidType = LiquidData.Type.Honey } }],
            stateMachines = [new("E", StateMachine.Type.MacGuffin) { stateIndex = 2 }, new("never stored", StateMachine.Type.Generic) { IsFilled = false }],
            valueTrackers = [new() { id = "G", values = [new() { key = "k", ID = 7, boolValue = true }] }],
        };
        // The time is given as UTC so that the text is the same in every time zone. It is written
        // under the name lastSaveMoment.
        var slot = new SaveSlotData
        {
            slotInUse = true,
            startDate = "today",
            startTime = "now",
            optionsData = new() { Language = SystemLanguage.Japanese },
            lastSaveTime = new DateTime(2020, 1, 2, 3, 4, 5, DateTimeKind.Utc),
            levelSaveData = [level],
        };

        // The expected text is broken into lines only for reading, and ReplaceLineEndings joins
        // them again. Names, their order and the numbers of enum values are all part of the form:
        // Floor is 2, MacGuffin 6 and Japanese 22. Renaming a field or renumbering an enum fails
        // here before it can make existing saves unreadable.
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
            VXDataManager.SerializeString(slot));
        // Writing, reading and writing again must give the same text, so nothing that is written
        // gets lost in reading.
        Assert.Equal(VXDataManager.SerializeString(slot), VXDataManager.SerializeString(VXDataManager.DeserializeString<SaveSlotData>(VXDataManager.SerializeString(slot), "")));
    }

    sealed class Critter : ZedAveveBase;
}
