using Vorlix;
using Vorlix.InteractionSystem;
using Vorlix.Locomotion;
using Vorlix.Pooling;

/// <summary>What every run of the game starts with, whoever plays it: the window, a test or the benchmark.</summary>
public static class Havrel
{
    /// <summary>Where the player arrives after the splash.</summary>
    public const string FIRST_SCENE = nameof(Menu);

    /// <summary>In the order in which they need each other.</summary>
    internal static IReadOnlyList<Func<VXGameManagerBase>> Managers =>
    [
        () => new LevelManager { isSuperManager = true, _hubLevelData = Levels.Hub },
        () => new SaveManager { isSuperManager = true },
        () => new SessionManager { isSuperManager = true, _mainMenuLevelData = Levels.Menu },
        () => new PoolingManager { isSuperManager = true, _poolManagerObject = new() { Templates = [.. ItemRetrievalEffects.Templates, TrophyEffectTemplate.Template] } },
        () => new RecallManager(),
        () => new VXTeleportManager { _AccessibilityData = PlayerLocomotion.Accessibility, _TeleportPointLayer = Layers.Find(GameLayers.TELEPORT_POINT) },
        () => new VXHighlightManager { _HighlightMaterial = Run.Get<HighlightMaterials>().Highlight, _GhostMaterial = Run.Get<HighlightMaterials>().Ghost },
        () => new FocusManager { isSuperManager = true },
        ItemRetrievalEffects.MakeManager,
    ];

    /// <summary>Makes all scenes known. A player's game begins with the first of them; any other can be entered directly.</summary>
    public static void Initialize()
    {
        GameLayers.Define();
        Sound.AddPresets(SoundTable.ALL);
        Scenes.Add(new Splash(), new Loading(), new Menu(), new Hub(), new Training(), new InputTest());
    }
}
