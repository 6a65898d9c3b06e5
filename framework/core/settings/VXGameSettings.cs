namespace Vorlix;

/// <summary>What the player prefers on this device, whichever of his games he plays. The games keep their own options.</summary>
internal static class VXGameSettings
{
    public static string playerSettingsFilename => "PlayerSettings";

    static State RunState => Run.Get<State>();

    static string FileName => playerSettingsFilename + ".json";

    /// <summary>That platform lets nobody write such files.</summary>
    static bool UsesSettingsFile => VXCore.GetActivePlatform() != VRPlatform.PlayStationVR;

    /// <summary>A copy of what the file says; read once, and all zero if there is none.</summary>
    public static VXPlayerSettings GetActivePlayerSettings()
    {
        if (!RunState._initialized)
            Initialize();

        return RunState._playerSettings;
    }

    public static void Initialize()
    {
        if (UsesSettingsFile)
            RunState._playerSettings = VXDataManager.DeserializeFromFile<VXPlayerSettings>(FileName, VXDataManager.PathType.PersistentDataPath);

        RunState._initialized = true;
    }

    public static void SetLanguage(SystemLanguage language) => RunState._playerSettings.language = language;

    public static void SetMusicVolume(float volume) => RunState._playerSettings.musicVolume = volume;

    public static void SetSFXVolume(float volume) => RunState._playerSettings.sfxVolume = volume;

    public static void SetRenderscale(float scale) => Xr.EyeTextureScale = RunState._playerSettings.renderScale = Math.Min(scale, 2);

    public static void SetAntialiasing(int aa) => Quality.Current.Antialiasing = RunState._playerSettings.antialiasing = aa;

    /// <summary>
    /// Puts the kept settings to use, whichever are handed in. Those of a player who has never set any become what his device suggests.
    /// </summary>
    public static void ReadPlayerSettings(VXPlayerSettings _ = default)
    {
        if (RunState._playerSettings.language == SystemLanguage.Unset)
        {
            RunState._playerSettings = CreateDefaultPlayerSettings();
        }
        else if (VXCore.GetActivePlatform() is VRPlatform.OrvanePC or VRPlatform.SteamVR)
        {
            Xr.EyeTextureScale = RunState._playerSettings.renderScale;
            Quality.Current.Antialiasing = RunState._playerSettings.antialiasing;
        }

        RunState._initialized = true;
    }

    public static void SaveSettings()
    {
        if (UsesSettingsFile)
            VXDataManager.SerializeObjectToFile(RunState._playerSettings, FileName, VXDataManager.PathType.PersistentDataPath);
    }

    static VXPlayerSettings CreateDefaultPlayerSettings() => new()
    {
        language = Application.Language,
        musicVolume = 1,
        voVolume = 1,
        sfxVolume = 1,
        renderScale = VXSettings.GetConfiguredRenderscale(),
        antialiasing = Quality.Current.Antialiasing,
    };

    sealed class State
    {
        public VXPlayerSettings _playerSettings;
        public bool _initialized;
    }
}
