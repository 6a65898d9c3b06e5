/*
 * Prepares what a run needs before its first scene is built, and lists the manager factories that
 * GameScene hands to the game core. Initialize registers layers, sound settings and scenes, then
 * gives the application callbacks for its questions about options, unsaved progress and loading.
 * It has to run before the factories do, since the teleport manager's factory looks up a layer by
 * name.
 */
using Vorlix.Pooling;

/// <summary>Start-up shared by every run of the game: the window, tests and the benchmark.</summary>
public static class Havrel
{
    /// <summary>The scene loaded after the splash screen.</summary>
    public const string FIRST_SCENE = nameof(Menu);

    /// <summary>Factories for the game's managers, in dependency order.</summary>
    internal static IReadOnlyList<Func<VXGameManagerBase>> Managers =>
        [
            () => new VXAudioManager { isSuperManager = true, _globalSoundGroups = [CommonMix.GlobalSounds] },
            () => new VXMusicManager { isSuperManager = true },
            () =>
                new LevelManager
                {
                    isSuperManager = true,
                    _hubLevelData = Levels.Hub,
                    _OptionsSceneName = nameof(OptionsScene),
                    _noOptionsLevels = [Levels.Menu, Levels.Ride],
                },
            () => new SaveManager { isSuperManager = true },
            () => new SessionManager { isSuperManager = true, _mainMenuLevelData = Levels.Menu },
            () =>
                new PoolingManager
                {
                    isSuperManager = true,
                    _poolManagerObject = new()
                    {
                        Templates =
                        [
                            .. ItemRetrievalEffects.Templates,
                            .. new ClapEffects().Templates,
                            TrophyEffectTemplate.Template,
                            TeleportHighlightTemplate.Template,
                            SparkFX.Template,
                            InteractiveLiquidSurface.Droplets,
                            InteractiveLiquidSurface.BigSplash,
                        ],
                    },
                },
            () => new RecallManager(),
            () => new Inventory(),
            () =>
                new VXTeleportManager
                {
                    _AccessibilityData = PlayerLocomotion.Accessibility,
                    _TeleportPointLayer = Layers.Find(GameLayers.TELEPORT_POINT),
                },
            () =>
                new VXHighlightManager
                {
                    _HighlightMaterial = Run.Get<HighlightMaterials>().Highlight,
                    _GhostMaterial = Run.Get<HighlightMaterials>().Ghost,
                },
            () => new FocusManager { isSuperManager = true },
            () => new QualityLevelLoader { isSuperManager = true, _level = VXSettings.VXQualityLevel.Medium },
            () => new VXLODManager { isSuperManager = true },
            () => new VXCullingManager(),
            TextBoxTemplates.MakeManager,
            () => new LightingManager { isSuperManager = true },
            ItemRetrievalEffects.MakeManager,
        ];

    /// <summary>
    /// Registers layers, sound settings and scenes. The game starts in the first scene; any other can be loaded directly.
    /// </summary>
    public static void Initialize()
    {
        // Layers are defined before anything looks them up: scenes and managers find them by name.
        GameLayers.Define();
        MixTable.RegisterAll();
        // Splash has to stay first, as the game starts there. The order of the rest can matter
        // too, because VXWaitForPlatform without an override loads the entry after the active
        // scene.
        Scenes.Add(
            new Splash(),
            new Loading(),
            new Menu(),
            new Ride(),
            new Hub(),
            new Training(),
            new Annex(),
            new Dozewell(),
            new Office(),
            new Workshop(),
            new InputTest(),
            new DebugTools()
        );
        Scenes.Add(new Credits(), new OptionsScene());
        // These callbacks look up the current instance at each call, so they can be set before any
        // manager exists. A null OptionsLoader fails the pattern and gives false, as does a
        // disabled one.
        Application.HasOptions = static () => OptionsLoader.instance is { Enabled: true };
        Application.HasUnsavedProgress = HasUnsavedProgress;
        // Either loader being busy counts as loading.
        Application.IsLoading = static () => VXSceneManager.IsLoading || MainMenu.IsLoading;
    }

    /// <summary>Saves first: that the disk refuses it must come out while the player can still stay.</summary>
    static bool HasUnsavedProgress()
    {
        // Must come before the check below, which reads what the attempt left unwritten. Without a
        // session manager, the save is skipped.
        SessionManager.instance?.SaveBeforeLeaving();
        // True if a slot is still unwritten, or if an options loader exists while saving is
        // disabled. Unlike HasOptions, this test ignores whether the loader is enabled. With
        // neither a save manager nor an options loader, the answer is false.
        return SaveManager.instance is { HasUnwrittenSlot: true }
            || (OptionsLoader.instance is not null && !SessionManager.IsSavingEnabled);
    }
}
