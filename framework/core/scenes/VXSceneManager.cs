using System.Diagnostics;

namespace Vorlix;

/// <summary>
/// Changes scenes: closes the curtain, loads, and tells everybody. The new scene opens the curtain itself. Lives on the core.
/// </summary>
internal sealed class VXSceneManager : Component
{
    const string LOADING_SCENE = "Loading";
    const string SPLASH_NAME_MARKER = "Splash-";
    const string MENU_PATH_MARKER = "menu";

    SceneLoad? _asyncLoad;
    bool _freezeLevelLoad;

    // Of the scene that was announced last. Nobody announces the first one of a run: it counts as one of the game.
    bool _isSplashScreen, _loading, _isMenuScene;

    string _previousScene = "", _nextScene = "";

    static State RunState => Run.Get<State>();

    public static VXSceneManager instance => RunState.Instance.Live() ?? (RunState.Instance = VXCore.instance.Object.Add(new VXSceneManager()));

    /// <summary>Everything is covered and the old scene is about to go.</summary>
    public static VXCallback OnRightBeforeSceneChange => RunState.RightBeforeSceneChange;

    /// <summary>The curtain closes, in this many seconds.</summary>
    public static VXCallback<float> OnSceneFadeOut => RunState.SceneFadeOut;

    /// <summary>The new scene opens the curtain, in this many seconds.</summary>
    public static VXCallback<float> OnNewSceneFadeIn => RunState.NewSceneFadeIn;

    /// <summary>
    /// Raised twice for every change: when the old scene has been left but still stands, and when the new one begins.
    /// Whoever sets something up by the kind of scene is right after the second time.
    /// </summary>
    public static event SceneEvent OnEnterNewScene { add => RunState.EnterNewScene += value; remove => RunState.EnterNewScene -= value; }

    public static event SceneEvent OnLoadStart { add => RunState.LoadStart += value; remove => RunState.LoadStart -= value; }

    public static event SceneEvent OnLoadingFadedOut { add => RunState.LoadingFadedOut += value; remove => RunState.LoadingFadedOut -= value; }

    /// <summary>From the request until the old scene is left.</summary>
    public bool IsChangingScene { get; private set; }

    public bool IsSplashScreen() => _isSplashScreen;

    public bool IsLoadingScreen() => _loading;

    public bool IsMenuScene() => _isMenuScene;

    public string GetPreviousSceneName() => _previousScene;

    /// <summary>Where the loading scene leads to.</summary>
    public string GetNextScene() => _nextScene;

    /// <summary>Holds the next change behind the closed curtain until it is taken back.</summary>
    public static void SetLevelLoadingFrozen(bool on) => instance._freezeLevelLoad = on;

    /// <param name="fadeDuration">Seconds.</param>
    /// <param name="useLoadingScene">Goes by way of the loading scene, which knows from <see cref="GetNextScene"/> how to go on.</param>
    /// <param name="asyncLoading">Prepares the new scene before the curtain closes.</param>
    public void ChangeScene(string sceneName, float fadeDuration, bool useLoadingScene = false, bool asyncLoading = false)
    {
        if (IsChangingScene)
        {
            Log.Warning("Attempted to change scene during a scene change. This is noooooo good, so the request was ignored.");
            return;
        }

        // Found out behind the curtain, it would leave the player in the dark for ever.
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

    protected override void OnEnable() => VXCore.OnNewScene += OnNewLevelStart;

    protected override void OnDisable() => VXCore.OnNewScene -= OnNewLevelStart;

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
        yield return null;

        Tween.KillAll();
        OnRightBeforeSceneChange.Run();
        while (_freezeLevelLoad)
            yield return null;

        if (_asyncLoad is not null)
        {
            _asyncLoad.MayActivate = true;
            while (!IsFocused())
                yield return null;
        }
        else
        {
            // Nothing moves while the player looks at a menu of his system. A pause holds time for reasons of its own.
            Time.Pause(this);
            Log.Info("Unloading scene " + Scenes.Active.Name);
            while (!IsFocused())
                yield return null;

            Scenes.Load(sceneName);
            Log.Info("New scene is " + sceneName);
            Time.BaseScale = 1;
            Time.Resume(this);
        }

        OnNewLevelStart();

        // The old scene stands until this tick is over, and most of the time goes by then.
        yield return null;
        Log.Info("New active scene is " + Scenes.Active.Name);
        Log.Info(FormattableString.Invariant($"Finished scene load in {Stopwatch.GetElapsedTime(start).TotalSeconds:0.###}"));
    }

    static bool IsFocused() =>
        VXCore.GetActivePlatform() is not (VRPlatform.OrvanePC or VRPlatform.OrvaneMobile) || FocusManager.IsApplicationFocused();

    sealed class State
    {
        public VXSceneManager? Instance { get; set; }
        public VXCallback RightBeforeSceneChange { get; } = new();
        public VXCallback<float> SceneFadeOut { get; } = new();
        public VXCallback<float> NewSceneFadeIn { get; } = new();
        public SceneEvent? EnterNewScene, LoadStart, LoadingFadedOut;
    }
}
