namespace Vorlix;

/// <summary>What the player prefers on this device, whichever of his games he plays. The games keep their own options.</summary>
internal static class VXGameSettings
{
    const string PLAYER_SETTINGS_FILE = "PlayerSettings.json";

    static State Own => Run.Get<State>();

    /// <summary>A copy of what the file says; read once, and all zero if there is none.</summary>
    public static VXPlayerSettings GetActivePlayerSettings()
    {
        if (!Own.IsInitialized)
            Initialize();

        return Own.PlayerSettings;
    }

    public static void Initialize()
    {
        Own.PlayerSettings = VXDataManager.DeserializeFromFile<VXPlayerSettings>(PLAYER_SETTINGS_FILE, VXDataManager.PathType.PersistentDataPath);
        Own.IsInitialized = true;
    }

    public static void SetLanguage(SystemLanguage language) => Own.PlayerSettings.language = language;

    public static void SetMusicVolume(float volume) => Own.PlayerSettings.musicVolume = volume;

    public static void SetSFXVolume(float volume) => Own.PlayerSettings.sfxVolume = volume;

    public static void SetRenderscale(float scale) => Xr.EyeTextureScale = Own.PlayerSettings.renderScale = Math.Min(scale, 2);

    public static void SetAntialiasing(int aa) => Quality.Now.Antialiasing = Own.PlayerSettings.antialiasing = aa;

    /// <summary>Puts the settings to use. Those of a player who has never set any become what his device suggests.</summary>
    public static void ReadPlayerSettings()
    {
        if (Own.PlayerSettings.language == SystemLanguage.Unset)
        {
            Own.PlayerSettings = CreateDefaultPlayerSettings();
        }
        else if (VXCore.GetActivePlatform() is VRPlatform.OrvanePC or VRPlatform.SteamVR)
        {
            Xr.EyeTextureScale = Own.PlayerSettings.renderScale;
            Quality.Now.Antialiasing = Own.PlayerSettings.antialiasing;
        }

        Own.IsInitialized = true;
    }

    public static void SaveSettings() =>
        VXDataManager.SerializeObjectToFile(Own.PlayerSettings, PLAYER_SETTINGS_FILE, VXDataManager.PathType.PersistentDataPath);

    static VXPlayerSettings CreateDefaultPlayerSettings() => new()
    {
        language = Application.Language,
        musicVolume = 1,
        voVolume = 1,
        sfxVolume = 1,
        renderScale = VXSettings.GetConfiguredRenderscale(),
        antialiasing = Quality.Now.Antialiasing,
    };

    /// <summary>The fields are the names that stand in the file.</summary>
    public struct VXPlayerSettings
    {
        public SystemLanguage language;

        // Volumes go from 0 to 1.
        public float musicVolume;
        public float voVolume;
        public float sfxVolume;

        /// <summary>Size of the picture for the eyes, as a share of the display's.</summary>
        public float renderScale;

        /// <summary>Samples for each pixel.</summary>
        public int antialiasing;
    }

    sealed class State
    {
        public VXPlayerSettings PlayerSettings;
        public bool IsInitialized;
    }
}
