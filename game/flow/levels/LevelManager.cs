/// <summary>Loads and pauses levels, and tracks the active level and the player's progress in each.</summary>
internal sealed class LevelManager : VXGameManagerBase
{
    const float FADE_TIME = 0.5f; // seconds

    /// <summary>The options scene, loaded additively with every level. Empty for none.</summary>
    internal string _OptionsSceneName = "";

    internal LevelData? _hubLevelData;

    /// <summary>Levels without the options scene.</summary>
    internal IReadOnlyList<LevelData> _noOptionsLevels = [];

    SceneLoad? _OptionsScene;
    LevelData? _activeLevel,
        _previousLevel;
    VXTeleportPointData? _startingPoint;
    Routine? _loadLevelRoutine,
        _physicsUpdateRoutine;

    public static LevelManager? instance => Run.Get<State>().Instance.Live();

    /// <summary>Null until the first level is loaded.</summary>
    public LevelData? ActiveLevel => _activeLevel;

    public LevelData? PreviousLevel => _previousLevel;

    /// <summary>The teleport point at which the player starts the active level.</summary>
    public VXTeleportPointData? StartingPoint => _startingPoint;

    public Scene? OptionsScene => _OptionsScene?.Scene;

    public LevelData? GetHubLevelData() => _hubLevelData;

    public bool IsLoadingLevel() => _loadLevelRoutine is { IsRunning: true };

    public bool IsInMenuScene() => ActiveLevel is { IsMenu: true };

    // ---- loading

    /// <summary>The way out of a level, wherever it leads: saves all that the player has done, and loads another level.</summary>
    /// <param name="startingPoint">Defaults to the new level's starting point for arrivals from the active level.</param>
    public void LoadLevel(LevelData data, VXTeleportPointData? startingPoint = null)
    {
        if (data == ActiveLevel)
        {
            Log.Info($"Level load for {data.Name} requested but level is already active.");
            return;
        }

        if (IsLoadingLevel() || VXSceneManager.instance.IsChangingScene)
        {
            Log.Error($"Aborted load of level {data.Name} because another load was in progress.");
            return;
        }

        if (!data.IsBuilt)
        {
            Log.Error($"Level {data.Name} can't be loaded: there is no scene \"{data.Scene}\"");
            return;
        }

        _startingPoint = startingPoint ?? data.GetStartingPoint(ActiveLevel);
        _loadLevelRoutine = StartRoutine(Load(data));
    }

    /// <summary>Sets the active level for a scene that was loaded directly, not through <see cref="LoadLevel"/>.</summary>
    public void OverrideLevelData(LevelData level)
    {
        _activeLevel = level;
        _startingPoint = level.DefaultStartingPoint;
        InitializeGoalSetForLevel(level);
        TryAddOptionsScene();
    }

    public void InitializeGoalSetForLevel(LevelData level) => level.GoalSet?.InitializeSet();

    /// <summary>Loads the options scene additively. Returns false if the active level has none.</summary>
    public bool TryAddOptionsScene()
    {
        if (_OptionsSceneName.Length == 0 || (ActiveLevel is { } level && _noOptionsLevels.Contains(level)))
            return false;

        _OptionsScene = Scenes.LoadAdditive(_OptionsSceneName);
        return true;
    }

    // ---- progress; only levels that the player has visited have any

    public bool IsLevelCompleted(LevelData level) => GetLevelSaveData(level)?.levelCompleted ?? false;

    public bool HasMacGuffinBeenTurnedIn(LevelData level) => GetLevelSaveData(level)?.macGuffinTurnedIn ?? false;

    public void SetLevelComplete(LevelData level, bool complete) => GetLevelSaveData(level)?.SetLevelComplete(complete);

    public void SetActiveLevelComplete(bool complete)
    {
        if (ActiveLevel is { } level)
            SetLevelComplete(level, complete);
    }

    public void SetLevelMacGuffinTurnedIn(LevelData level, bool turnedIn) => GetLevelSaveData(level)?.SetMacGuffinTurnedIn(turnedIn);

    // ---- pausing for the options room

    /// <summary>Stops game time but keeps stepping physics, so that controls can still be pushed and pulled.</summary>
    public void PauseLevel()
    {
        Time.Pause(this);
        StartOnce(ref _physicsUpdateRoutine, StepPhysics());
        VXInteractorManager.instance.ForceDeselectAll();
    }

    public void UnpauseLevel()
    {
        _physicsUpdateRoutine?.Stop();
        Time.Resume(this);
        Time.BaseScale = 1;
        VXInteractorManager.instance.ForceDeselectAll();
    }

    protected override void Initialize() => Run.Get<State>().Instance = this;

    static LevelSaveData? GetLevelSaveData(LevelData level) => SessionManager.instance?.GetSessionData().GetSaveDataByLevel(level);

    static IEnumerator StepPhysics()
    {
        for (var accumulator = 0f; ; accumulator += Time.UnscaledDelta)
        {
            // The tolerance keeps rounding from delaying a step by a whole tick.
            for (; accumulator > 0.99f * Time.Step; accumulator -= Time.Step)
                Space.Step(Time.Step);

            yield return null;
        }
    }

    IEnumerator Load(LevelData data)
    {
        SessionManager.instance?.SaveBeforeLeaving();
        // Nothing that happens while the scene fades out is saved any more. The new scene ends this pause.
        SessionManager.SetSavingEnabled(false, this);
        _previousLevel = _activeLevel;
        _activeLevel = data;
        InitializeGoalSetForLevel(data);
        VXSceneManager.instance.ChangeScene(data.Scene, FADE_TIME);
        UnpauseLevel();
        VXInteractorManager.instance.SetInteractionEnabled(false);
        VXTeleportManager.RemoveAllLocks();
        while (VXSceneManager.instance.IsChangingScene)
            yield return null;

        TryAddOptionsScene();
        VXInteractorManager.instance.SetInteractionEnabled(true);
        StartRoutine(UnloadUnusedAssets());
    }

    /// <summary>Once the options scene is there too, and before the new level fades in.</summary>
    static IEnumerator UnloadUnusedAssets()
    {
        yield return null;
        Scenes.UnloadUnusedAssets();
    }

    sealed class State
    {
        public LevelManager? Instance { get; set; }
    }
}
