namespace Vorlix;

/// <summary>What the player prefers on this device, whichever of his games he plays. The games keep their own options.</summary>
internal static class VXGameSettings
{
    public static string playerSettingsFilename => "PlayerSettings";

    static State Own => Run.Get<State>();

    static string File => playerSettingsFilename + ".json";

    /// <summary>That platform lets nobody write such files.</summary>
    static bool HasFile => VXCore.GetActivePlatform() != VRPlatform.PlayStationVR;

    /// <summary>A copy of what the file says; read once, and all zero if there is none.</summary>
    public static VXPlayerSettings GetActivePlayerSettings()
    {
        if (!Own._initialized)
            Initialize();

        return Own._playerSettings;
    }

    public static void Initialize()
    {
        if (HasFile)
            Own._playerSettings = VXDataManager.DeserializeFromFile<VXPlayerSettings>(File, VXDataManager.PathType.PersistentDataPath);

        Own._initialized = true;
    }

    public static void SetLanguage(SystemLanguage language) => Own._playerSettings.language = language;

    public static void SetMusicVolume(float volume) => Own._playerSettings.musicVolume = volume;

    public static void SetSFXVolume(float volume) => Own._playerSettings.sfxVolume = volume;

    public static void SetRenderscale(float scale) => Xr.EyeTextureScale = Own._playerSettings.renderScale = Math.Min(scale, 2);

    public static void SetAntialiasing(int aa) => Quality.Now.Antialiasing = Own._playerSettings.antialiasing = aa;

    /// <summary>
    /// Puts the kept settings to use, whichever are handed in. Those of a player who has never set any become what his device suggests.
    /// </summary>
    public static void ReadPlayerSettings(VXPlayerSettings _ = default)
    {
        if (Own._playerSettings.language == SystemLanguage.Unset)
        {
            Own._playerSettings = CreateDefaultPlayerSettings();
        }
        else if (VXCore.GetActivePlatform() is VRPlatform.OrvanePC or VRPlatform.SteamVR)
        {
            Xr.EyeTextureScale = Own._playerSettings.renderScale;
            Quality.Now.Antialiasing = Own._playerSettings.antialiasing;
        }

        Own._initialized = true;
    }

    public static void SaveSettings()
    {
        if (HasFile)
            VXDataManager.SerializeObjectToFile(Own._playerSettings, File, VXDataManager.PathType.PersistentDataPath);
    }

    static VXPlayerSettings CreateDefaultPlayerSettings() => new()
    {
        language = Application.Language,
        musicVolume = 1,
        voVolume = 1,
        sfxVolume = 1,
        renderScale = VXSettings.GetConfiguredRenderscale(),
        antialiasing = Quality.Now.Antialiasing,
    };

    sealed class State
    {
        public VXPlayerSettings _playerSettings;
        public bool _initialized;
    }
}
