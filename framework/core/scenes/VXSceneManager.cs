using System.Diagnostics;

namespace Vorlix;

/// <summary>Changes scenes: fades out, loads and raises the events. The new scene fades itself in. Lives on the core's object.</summary>
internal sealed class VXSceneManager : Component
{
    public sealed class SceneEvent : VXEvent;

    const string LOADING_SCENE = "Loading";
    const string SPLASH_NAME_MARKER = "Splash-";
    const string MENU_PATH_MARKER = "menu";

    [Term]
    const string LOADING_TERM = "MainMenu_Loading";

    // Seconds of black before the window gives a reason.
    const float NOTICE_DELAY = 1;

    SceneLoad? _asyncLoad;
    bool _freezeLevelLoad;

    // Set by OnNewLevelStart. It isn't called for a run's first scene, which therefore counts as a game scene.
    bool _isSplashScreen,
        _loading,
        _isMenuScene;

    string _previousScene = "",
        _nextScene = "";

    static State RunState => Run.Get<State>();

    public static VXSceneManager instance =>
        RunState.Instance.Live() ?? (RunState.Instance = VXCore.instance.Object.Add(new VXSceneManager()));

    /// <summary>Raised after the fade-out, just before the old scene unloads.</summary>
    public static VXCallback OnRightBeforeSceneChange => RunState.RightBeforeSceneChange;

    /// <summary>Raised when the fade-out starts, with its duration in seconds.</summary>
    public static VXCallback<float> OnSceneFadeOut => RunState.SceneFadeOut;

    /// <summary>Raised when the new scene's fade-in starts, with its duration in seconds.</summary>
    public static VXCallback<float> OnNewSceneFadeIn => RunState.NewSceneFadeIn;

    /// <summary>
    /// Raised twice per change: after the load is issued, while the old scene still exists, and again when the new scene starts. The
    /// scene type is only correct the second time.
    /// </summary>
    public static SceneEvent OnEnterNewScene => RunState.EnterNewScene;

    public static SceneEvent OnLoadStart => RunState.LoadStart;

    public static SceneEvent OnLoadingFadedOut => RunState.LoadingFadedOut;

    /// <summary>Nothing can be played yet: the scene changes, or it only bridges the time until the next one.</summary>
    public static bool IsLoading =>
        RunState.Instance.Live() is { IsChangingScene: true }
        || Scenes.Active.Name.Contains(SPLASH_NAME_MARKER)
        || Scenes.Active.Name.Contains(LOADING_SCENE);

    /// <summary>True from the change request until the old scene is left.</summary>
    public bool IsChangingScene { get; private set; }

    public bool IsSplashScreen() => _isSplashScreen;

    public bool IsLoadingScreen() => _loading;

    public bool IsMenuScene() => _isMenuScene;

    public string GetPreviousSceneName() => _previousScene;

    /// <summary>The scene that the loading scene should load next.</summary>
    public string GetNextScene() => _nextScene;

    /// <summary>While on, a scene change waits after its fade-out.</summary>
    public static void SetLevelLoadingFrozen(bool on) => instance._freezeLevelLoad = on;

    /// <param name="fadeDuration">Length of the fade-out in seconds.</param>
    /// <param name="useLoadingScene">Goes through the loading scene, which reads the destination from <see cref="GetNextScene"/>.</param>
    /// <param name="asyncLoading">Preloads the new scene before the fade-out.</param>
    public void ChangeScene(string sceneName, float fadeDuration, bool useLoadingScene = false, bool asyncLoading = false)
    {
        if (IsChangingScene)
        {
            Log.Warning("Attempted to change scene during a scene change. This is noooooo good, so the request was ignored.");
            return;
        }

        // Checked before the fade-out: failing after it would leave the screen black for good.
        var firstScene = useLoadingScene ? LOADING_SCENE : sceneName;
        if (!Scenes.Has(sceneName) || !Scenes.Has(firstScene))
        {
            Log.Error($"There is no scene \"{(Scenes.Has(sceneName) ? firstScene : sceneName)}\" to change to");
            return;
        }

        _nextScene = useLoadingScene ? sceneName : "";
        _previousScene = Scenes.Active.Name;
        StartRoutine(Load(firstScene, fadeDuration, asyncLoading && !useLoadingScene));
    }

    public float GetLoadingProgress()
    {
        if (_asyncLoad is not null)
            return _asyncLoad.Progress;

        Log.Warning("Attempting to check the loading progress of a scene load, but no scene load currently exists.");
        return 1;
    }

    public void OnNewLevelStart()
    {
        IsChangingScene = false;
        _isMenuScene = Scenes.Active.Path.Contains(MENU_PATH_MARKER, StringComparison.OrdinalIgnoreCase);
        _isSplashScreen = Scenes.Active.Name.Contains(SPLASH_NAME_MARKER);
        _loading = Scenes.Active.Name.Contains(LOADING_SCENE);
        RunState.EnterNewScene.Raise();
    }

    protected override void OnEnable() => Hear(VXCore.OnNewScene, OnNewLevelStart);

    IEnumerator Load(string sceneName, float fadeDuration, bool isAsync)
    {
        Log.Info("Starting scene load...");
        var start = Stopwatch.GetTimestamp();
        IsChangingScene = true;
        RunState.LoadStart.Raise();

        _asyncLoad = isAsync ? Scenes.LoadDeferred(sceneName) : null;
        while (_asyncLoad is { Progress: < 0.9f })
            yield return VXYielders.EndOfFrame;

        VXFade.FadeOut(fadeDuration, ignoreTimestep: true);
        OnSceneFadeOut.Run(fadeDuration);
        while (VXFade.IsFading())
            yield return VXYielders.EndOfFrame;

        RunState.LoadingFadedOut.Raise();
        var notice = Object.Add(new Notice(LOADING_TERM, NOTICE_DELAY));
        yield return null;

        Tween.KillAll();
        OnRightBeforeSceneChange.Run();
        while (_freezeLevelLoad)
            yield return null;

        // Freeze time while waiting for focus. A system pause has its own, separate hold.
        Time.Pause(this);
        Log.Info("Unloading scene " + Scenes.Active.Name);
        while (!IsFocused())
            yield return null;

        if (_asyncLoad is not null)
            _asyncLoad.MayActivate = true;
        else
            Scenes.Load(sceneName);

        Log.Info("New scene is " + sceneName);
        Time.BaseScale = 1;
        Time.Resume(this);
        OnNewLevelStart();

        // The load happens at the end of this tick, so wait a frame to include it in the logged time.
        yield return null;
        Log.Info("New active scene is " + Scenes.Active.Name);
        Log.Info(FormattableString.Invariant($"Finished scene load in {Stopwatch.GetElapsedTime(start).TotalSeconds:0.###}"));

        // Once it is shown, it stays until there is something else to see.
        do yield return VXYielders.EndOfFrame;
        while (Notice.Latest == notice && Screen.IsCovered && Time.Scale > 0);
        notice.Destroy();
    }

    static bool IsFocused() =>
        VXCore.GetActivePlatform() is not (VRPlatform.OrvanePC or VRPlatform.OrvaneMobile) || FocusManager.IsApplicationFocused();

    sealed class State
    {
        public VXSceneManager? Instance { get; set; }
        public VXCallback RightBeforeSceneChange { get; } = new();
        public VXCallback<float> SceneFadeOut { get; } = new();
        public VXCallback<float> NewSceneFadeIn { get; } = new();
        public SceneEvent EnterNewScene { get; } = new();
        public SceneEvent LoadStart { get; } = new();
        public SceneEvent LoadingFadedOut { get; } = new();
    }
}
