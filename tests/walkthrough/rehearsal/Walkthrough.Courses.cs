// The levels for a player who begins with any step, and may quit in the middle of it.
internal sealed partial class Walkthrough
{
    /// <summary>Each level, both shifts, by name.</summary>
    internal static IReadOnlyDictionary<string, Course> Courses { get; } =
        new Dictionary<string, Course>
        {
            ["Ride"] = new(
                static () => Levels.Ride,
                Course.After(),
                static walk => [new(walk.TakeTheRide, static () => IsIn(Levels.Training))],
                Prepare: null,
                static walk => walk.Continue(Levels.Ride)
            ),
            ["Training"] = new(
                static () => Levels.Training,
                Course.After(new LevelSaveData("Ride", levelCompleted: true, macGuffinTurnedIn: false)),
                static walk =>
                    [
                        new(walk.AttendClass, static () => IsReached(TrainingGoals.Question)),
                        new(walk.SkipClass, static () => IsIn(Levels.Hub)),
                    ],
                Prepare: null,
                static walk => walk.Continue(Levels.Training)
            ),
            ["Hub"] = new(
                static () => Levels.Hub,
                File.ReadAllText(SavedGames.Of("Hub").Single(static file => Path.GetFileName(file) == "ClockOut.json")),
                static walk => walk.HubSteps,
                Prepare: null,
                static walk => walk.Continue(Levels.Hub)
            ),
            ["Annex"] = new(
                static () => Levels.Annex,
                Course.After(Completed("Training", isTurnedIn: false)),
                static walk => walk.AnnexSteps,
                static walk => walk.HearMessage(),
                static walk => walk.ContinueThrough(walk.EnterAnnex)
            ),
            ["AnnexOvertime"] = new(
                static () => Levels.AnnexOvertime,
                Course.After(Completed("Training", isTurnedIn: false), Completed("Annex")),
                static walk => [new(walk.ArriveInOvertime, static () => Here == "Museum_Lobby"), .. walk.AnnexOvertimeSteps],
                static walk => walk.HearOutHub(),
                static walk => walk.ContinueThrough(walk.EnterAnnexOvertime)
            ),
            ["Dozewell"] = new(
                static () => Levels.Dozewell,
                Course.After(Completed("Training", isTurnedIn: false), Completed("Annex")),
                static walk => walk.DozewellSteps,
                static walk => walk.HearOutHub(),
                static walk => walk.ContinueThrough(walk.EnterDozewell)
            ),
            ["DozewellOvertime"] = new(
                static () => Levels.DozewellOvertime,
                Course.After(Completed("Training", isTurnedIn: false), Completed("Annex"), Completed("Dozewell")),
                static walk => [new(walk.SeeNightsDrawings, static () => Here == "LivingRoom_Set"), .. walk.DozewellOvertimeSteps],
                static walk => walk.HearOutHub(),
                static walk => walk.ContinueThrough(walk.EnterDozewellOvertime)
            ),
            ["Office"] = new(
                static () => Levels.Office,
                Course.After(Completed("Training", isTurnedIn: false), Completed("Annex", isTurnedIn: false)),
                static walk => [new(walk.BringKey, static () => LevelManager.instance!.HasMacGuffinBeenTurnedIn(Levels.Annex))],
                static walk => walk.HearOutHub(),
                static walk => walk.ContinueThrough(() => walk.TakeGoldLift(Levels.Office))
            ),
            ["OfficeEnding"] = new(
                static () => Levels.OfficeEnding,
                Course.After(Completed("Training", isTurnedIn: false), Completed("Annex"), Completed("Dozewell", isTurnedIn: false)),
                static walk =>
                    [
                        new(() => walk.ArriveInOffice("Office_EndingIntro_Volunteers"), static () => Here == CARPET),
                        .. walk.EndingSteps[..^1],
                        new(walk.StartShow, static () => IsIn(Levels.Credits)),
                    ],
                static walk => walk.HearOutHub(),
                static walk => walk.Continue(Levels.OfficeEnding)
            ),
            ["Credits"] = new(
                static () => Levels.Credits,
                Course.After(
                    Completed("Training", isTurnedIn: false),
                    Completed("Annex"),
                    Completed("Dozewell"),
                    Completed("OfficeEnding")
                ),
                static walk => [new(walk.WalkOverRoof, static () => IsIn(Levels.Hub))],
                Prepare: null,
                static walk => walk.Continue(Levels.Hub)
            ),
        };

    /// <summary>For a script that may be started over. Otherwise the player does as told, once.</summary>
    internal Func<Walkthrough, Visit, PersistentPlayer>? CreatePlayer { get; init; }

    /// <summary>Begins in a level, with a saved game.</summary>
    internal void Begin(Func<LevelData> level, string save)
    {
        // The folder is kept in a field because CloseWindow starts the game again on its path, and
        // SaveAndQuit and ReadSave read its file. Whoever calls one of these must have gone
        // through here first, or have set the field in another way.
        _saves = new SaveFolder();
        // The save has to lie in the folder before the visit to the menu is created on it, so that
        // the game finds it there when it starts.
        File.WriteAllText(_saves.File, save);
        Begin(Visit.To<Menu>(dataFolder: _saves.Path));
        // The level comes as a function and is asked for only now, with the game running. The
        // table of courses can therefore name its levels without looking up any of them while it
        // is being built.
        Visit.LoadGame(level());
    }

    /// <summary>Closes the window, and starts the game again.</summary>
    internal void CloseWindow()
    {
        // Quitting is announced while the visit still exists, so that whatever the game does on
        // quitting can still work on the running level. After the disposal it would come too late.
        Application.RaiseQuitting();
        Visit.Dispose();
        // The new visit starts on the same folder, so the player finds again what was saved up to
        // the quit, and nothing more. Handlers added to the old visit's Ticked don't carry over,
        // which is why RehearsedPlay.CloseWindow adds its own again after this call.
        Begin(Visit.FromTheStart(_saves!.Path));
    }

    /// <summary>Quits, with everything saved that can be.</summary>
    /// <returns>The saved game.</returns>
    internal string SaveAndQuit()
    {
        // The order matters: the save is requested first, then quitting gives the game its last
        // chance to write, and only then is the file read. The visit is not disposed here, so that
        // is still up to the owner of the walkthrough.
        SessionManager.instance!.RequestSave();
        Application.RaiseQuitting();
        // What is returned is the text of the file, in the form that Begin takes as its save.
        // RehearsedPlay reads it as SaveSlotData and compares it with the save of the rehearsal.
        return ReadSave();
    }

    /// <summary>The game as it was last saved.</summary>
    internal string ReadSave() => File.ReadAllText(_saves!.File);

    /// <summary>
    /// Turned in is the usual case. The course of the Office passes false for the Annex, because
    /// its only step counts as done once the MacGuffin of the Annex has been turned in; with true,
    /// it would be done before it began.
    /// </summary>
    static LevelSaveData Completed(string level, bool isTurnedIn = true) => new(level, levelCompleted: true, isTurnedIn);

    /// <summary>
    /// Serves as the result of steps that end by leaving the level, such as TakeTheRide, which is
    /// done when the Training is active. It needs a LevelManager, so it can be asked only while a
    /// game is running.
    /// </summary>
    static bool IsIn(LevelData level) => LevelManager.instance!.ActiveLevel == level;

    /// <summary>The show begins with the last step.</summary>
    void StartShow() => PlayInTurn(EndingSteps[^1].Play, SeeSunRise);

    /// <summary>Goes on with the first shift, which begins anew after a quit.</summary>
    void SkipClass()
    {
        // The step may be started over, and the player may then be at the till already. Only at
        // the entrance is there a question to answer; waiting for it anywhere else would be in
        // vain.
        if (Here == "Training_Entrance")
        {
            Visit.UntilSaid("Class_Again_FromTheTop");
            Player.Answer(yes: false);
            // Saying no brings the player to the till without a teleport of his own, so the script
            // waits until he is there before the shift goes on.
            Visit.Until(static () => Here == "Training_Till", seconds: 10);
        }

        WorkFirstShift();
        // Clocking out ends in the hub, which is just what the course of the Training checks to
        // see whether this step is done.
        ClockOut();
    }

    /// <summary>Goes on from the menu with the game in the first slot.</summary>
    void Continue(LevelData level)
    {
        // Slots are counted from 0. One has to be chosen before the button is pushed.
        ChooseSlot(0);
        PushGo(level);
    }

    /// <summary>The same, by a gate of the hub.</summary>
    void ContinueThrough(Action gate)
    {
        Continue(Levels.Hub);
        // The gate is passed as an action so that it runs only after the game has been continued
        // in the hub. The Office, for example, passes the ride in the gold lift, which can't start
        // from the menu.
        gate();
    }
}
