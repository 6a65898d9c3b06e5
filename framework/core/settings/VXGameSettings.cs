namespace Vorlix;

/// <summary>Per-device player preferences, shared by all save slots. Each save also keeps options of its own.</summary>
internal static class VXGameSettings
{
    public static string playerSettingsFilename => "PlayerSettings";

    static State RunState => Run.Get<State>();

    static string FileName => playerSettingsFilename + ".json";

    /// <summary>False on the one platform that doesn't allow writing a settings file.</summary>
    static bool UsesSettingsFile => VXCore.GetActivePlatform() != VRPlatform.PlayStationVR;

    /// <summary>Returns a copy of the settings. The file is read once; without one, all fields are zero.</summary>
    public static VXPlayerSettings GetActivePlayerSettings()
    {
        if (!RunState._initialized)
            Initialize();

        return RunState._playerSettings;
    }

    public static void Initialize()
    {
        if (UsesSettingsFile)
            RunState._playerSettings = VXDataManager.DeserializeFromFile<VXPlayerSettings>(
                FileName,
                VXDataManager.PathType.PersistentDataPath
            );

        RunState._initialized = true;
    }

    public static void SetLanguage(SystemLanguage language) => RunState._playerSettings.language = language;

    public static void SetMusicVolume(float volume) => RunState._playerSettings.musicVolume = volume;

    public static void SetSFXVolume(float volume) => RunState._playerSettings.sfxVolume = volume;

    public static void SetRenderscale(float scale) => Xr.EyeTextureScale = RunState._playerSettings.renderScale = Math.Min(scale, 2);

    public static void SetAntialiasing(int aa) => Quality.Current.Antialiasing = RunState._playerSettings.antialiasing = aa;

    /// <summary>Applies the stored settings and ignores the argument. If none were ever set, they become the device's defaults.</summary>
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

    static VXPlayerSettings CreateDefaultPlayerSettings() =>
        new()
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
