/// <summary>
/// A <see cref="Monkey"/> plays one level from a saved game on, and now and then quits and continues. Once it has let go of everything and
/// heard everybody out, nothing may be lost, locked or stuck.
/// </summary>
public sealed class SoakTest
{
    const float PATIENCE = 900; // seconds until a lock counts as left over
    const float CALM_TIME = 60; // seconds of that in which the monkey only lets go and listens
    const int ACTS_TO_BE_FREE = 10; // between two attempts to let go of everything
    const float RETRIEVAL_TIME = 20; // seconds until what was thrown away must be back

    readonly LevelData _level;
    readonly DesktopInput _desk = new();
    readonly Monkey _monkey;
    readonly Inspection _inspection;
    readonly List<string> _findings = [];

    SoakTest(Run run, string level, int seed)
    {
        _level = DirectStart.AllLevels.Single(known => known.Name == level);
        _monkey = new Monkey(_desk, run.Tick, seed);
        _inspection = new Inspection(
            (key, seconds) =>
            {
                _monkey.Press(key);
                _monkey.Wait(seconds);
            }
        );
        Headset.Source = new MouseAndKeyboard(_desk);
        Log.Written.AddCallback(entry =>
        {
            if (entry.Level == LogLevel.Error)
                AddError(entry.Format());
        });
    }

    public int Errors { get; private set; }

    public int ThingsLost { get; private set; }

    /// <summary>Locks on teleporting and on saving, and hands that can't be freed.</summary>
    public int LocksLeft { get; private set; }

    /// <summary>One line for each error, lost thing and lock.</summary>
    public IReadOnlyList<string> Findings => _findings;

    /// <summary>The monkey has found a way out, or the level has ended by itself.</summary>
    bool HasLeft => LevelManager.instance!.ActiveLevel != _level;

    bool IsBusy => Monkey.HasFullHand || Inspection.IsPackOpen || OptionsLoader.InsideOptionsRoutine || _inspection.IsLocked;

    /// <param name="level">The level's name.</param>
    /// <param name="save">A saved game's file.</param>
    /// <param name="seconds">Seconds of game time in each sitting.</param>
    public static SoakTest Play(string level, string save, int seed, float seconds, int sittings)
    {
        var folder = Directory.CreateTempSubdirectory().FullName;
        try
        {
            File.Copy(save, Path.Combine(folder, SaveManager.GetFileName(0)));
            using var run = Benchmark.StartRun();
            Application.DataFolder = folder;
            RandomSource.Gameplay.State = (ulong)seed;
            var test = new SoakTest(run, level, seed);
            test.Play(seconds, sittings);
            return test;
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    void Play(float seconds, int sittings)
    {
        Scenes.Load(nameof(Menu));
        _monkey.Wait(1);
        Enter();
        Rest(CALM_TIME);
        _inspection.Begin();
        for (var sitting = 0; sitting < sittings; sitting++)
        {
            for (var end = Time.UnscaledNow + seconds; Time.UnscaledNow < end; ReturnToLevel())
                _monkey.Act();

            // Every other sitting ends in the middle of whatever is going on.
            if (sitting % 2 == 1)
                Check();

            QuitAndContinue();
            Check();
        }
    }

    // ---- levels

    /// <summary>Enters the level as from the menu, with the game in the first slot.</summary>
    void Enter()
    {
        SessionManager.instance!.InitializeFromSlot(0);
        Load(_level);
        _monkey.Wait(2);
    }

    void QuitAndContinue()
    {
        _desk.ReleaseAll();
        SessionManager.instance!.RequestSave();
        SessionManager.instance.SaveBeforeLeaving();
        Load(Levels.Menu);
        Enter();
    }

    /// <summary>Comes back if the monkey has found a way out.</summary>
    void ReturnToLevel()
    {
        WaitWhileLoading();
        if (HasLeft)
            Enter();
    }

    void Load(LevelData level)
    {
        WaitWhileLoading();
        LevelManager.instance!.LoadLevel(level);
        WaitWhileLoading();
    }

    void WaitWhileLoading()
    {
        while (LevelManager.instance!.IsLoadingLevel() || VXSceneManager.instance.IsChangingScene)
            _monkey.Wait(0.1f);
    }

    /// <summary>
    /// Lets go of everything and hears everybody out. Where a scene goes on waiting for the player, or a head stays in an alarm's beam, the
    /// monkey plays on until it is free: a lock that is left over never opens.
    /// </summary>
    void Rest(float patience = PATIENCE)
    {
        _desk.ReleaseAll();
        _monkey.Wait(1);
        ReturnToLevel();
        for (var start = Time.UnscaledNow; IsBusy && Time.UnscaledNow < start + patience; ReturnToLevel())
        {
            for (var i = 0; i < ACTS_TO_BE_FREE && Time.UnscaledNow > start + CALM_TIME; i++)
                _monkey.Act();

            _monkey.Press(
                OptionsLoader.InsideOptionsRoutine ? DesktopAction.Menu
                : Inspection.IsPackOpen ? DesktopAction.Pack
                : Monkey.HasFullHand ? DesktopAction.Throw
                : DesktopAction.SecondaryButton
            );
            _monkey.Wait(1);
        }
    }

    // ---- checks

    void Check()
    {
        Rest();
        _monkey.Wait(RETRIEVAL_TIME);
        // Somebody may have begun to talk meanwhile.
        Rest();
        foreach (var (kind, what) in _inspection.Find())
        {
            if (kind == FindingKind.Error)
                Errors++;
            else if (kind == FindingKind.LostThing)
                ThingsLost++;
            else
                LocksLeft++;

            AddFinding(what);
        }
    }

    // ---- report

    void AddError(string what)
    {
        Errors++;
        AddFinding(what);
    }

    void AddFinding(string what)
    {
        var speech = string.Join(
            " | ",
            TextBoxManager.TextBoxes.Where(static bubble => bubble.IsShowing()).Select(static bubble => bubble.Text)
        );
        _findings.Add(
            FormattableString.Invariant(
                $"{what} (at {Time.UnscaledNow:0} s, {VXTeleportManager.GetCurrentPoint()?.Data.Name}, after {_monkey.LastKey}, while the bubbles say \"{speech}\")"
            )
        );
    }
}
