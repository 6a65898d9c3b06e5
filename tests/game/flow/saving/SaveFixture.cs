/// <summary>
/// One launch of the game in an empty room: a fresh run that loads whatever earlier launches saved in the same folder.
/// </summary>
internal sealed class SaveFixture : IDisposable
{
    public const string ATTIC = "Attic";

    readonly Run _run = new();

    /// <param name="populate">Adds objects to the level's scene.</param>
    /// <param name="slot">The save slot, or null if the player hasn't chosen one.</param>
    public SaveFixture(string folder, Action? populate = null, int? slot = 1, string level = ATTIC)
    {
        Log.IsSilent = true;
        // Subscribed before any scene loads, so messages from loading the slot are caught too.
        // LogLines takes every level, Errors only errors.
        Log.Written.AddCallback(entry =>
        {
            LogLines.Add(entry.Text);
            if (entry.Level == LogLevel.Error)
                Errors.Add(entry.Text);
        });
        Application.DataFolder = folder;
        Level = new LevelData { Name = level, _scene = level };
        Scenes.Add(
            new TestScene("Hall", () =>
                new SceneObject("Game").Add(
                    new VXGameCore
                    {
                        presetManagers =
                        [
                            () => new LevelManager { isSuperManager = true },
                            () => new SaveManager { isSuperManager = true },
                            () => new SessionManager { isSuperManager = true },
                        ],
                    }
                )
            )
        );
        Scenes.Add(new TestScene(level, () =>
            {
                new SceneObject("Level").Add(new LevelRestorer());
                populate?.Invoke();
            }));
        // Hall brings in the managers, and the ticks let them start, before Session and
        // LevelManager.instance are used below. The slot is chosen before the level loads, so that
        // its records are there to restore from.
        Scenes.Load("Hall");
        Tick(2);
        // Only null skips this; 0 counts as a chosen slot.
        if (slot is { } chosen)
            Session.InitializeFromSlot(chosen);

        LevelManager.instance!.OverrideLevelData(Level);
        LoadScene(level);
    }

    public LevelData Level { get; }

    public List<string> LogLines { get; } = [];
    public List<string> Errors { get; } = [];

    public SessionManager Session => SessionManager.instance!;

    /// <summary>
    /// Null as long as the session holds no record for Level.
    /// </summary>
    public LevelSaveData? LevelRecord => Session.GetSessionData().GetSaveDataByLevel(Level);

    public static T Find<T>(string name)
        where T : Component => Scenes.FindObject(name)!.Get<T>()!;

    public void LoadScene(string scene)
    {
        Scenes.Load(scene);
        // Not enough to end the restoring: LevelRestorer.IsRestoring can still be true afterwards,
        // and a test that needs it over calls Play.
        Tick(4);
    }

    public void Save()
    {
        // Requesting and processing in one go has the save done on return, so a test can read the
        // slot file or dispose the launch straight away.
        Session.RequestSave();
        Session.ProcessRequestedSave();
    }

    public void Tick(int count = 1) => _run.Tick(count);

    public void Play(float seconds) => _run.Play(seconds);

    public void Dispose() => _run.Dispose();
}
