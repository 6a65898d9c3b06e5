using System.Collections.Immutable;
using System.ComponentModel.DataAnnotations;

/// <summary>The player's options. They are stored per save slot, and <see cref="Data"/> is the slot's own record, not a copy.</summary>
internal static class OptionsManager
{
    /// <summary>The languages that the game supports.</summary>
    public static readonly ImmutableArray<SystemLanguage> Languages =
    [
        SystemLanguage.English,
        SystemLanguage.French,
        SystemLanguage.German,
        SystemLanguage.Spanish,
        SystemLanguage.Japanese,
        SystemLanguage.Korean,
    ];

    static State Shared => Run.Get<State>();

    /// <summary>How the thumbstick turns the player.</summary>
    public enum VXTurningMode
    {
        None = 0,
        Snap = 1,
        Smooth = 2,
    }

    /// <summary>Snap turn angle; the values are degrees.</summary>
    public enum VXSnapMode
    {
        Snap15 = 15,
        Snap45 = 45,
        Snap90 = 90,
    }

    public static VXOptionsData Data
    {
        get
        {
            Initialize(force: false);
            return Shared.Data!;
        }
    }

    public static VXTurningMode TurningMode
    {
        get => Data.Movement.TurningMode;
        set => Data.Movement.TurningMode = value;
    }

    public static VXSnapMode SnapMode
    {
        get => Data.Movement.SnapMode;
        set => Data.Movement.SnapMode = value;
    }

    /// <summary>Smooth turn speed, 0 to 1.</summary>
    public static float SmoothSensitivity
    {
        get => Data.Movement.SmoothSensitivity;
        set => Data.Movement.SmoothSensitivity = Math.Clamp(value, 0, 1);
    }

    /// <summary>Texts, fonts and typing speed all follow this. An unsupported language becomes English.</summary>
    public static SystemLanguage Language
    {
        get => GetLanguage(Data.Language);
        set => Localisation.Language = Data.Language = GetLanguage(value);
    }

    /// <summary>0 to 1.</summary>
    public static float MusicVolume
    {
        get => Data.Audio.MusicVolume;
        set => Music.MasterVolume = Data.Audio.MusicVolume = Math.Clamp(value, 0, 1);
    }

    /// <summary>0 to 1.</summary>
    public static float SFXVolume
    {
        get => Data.Audio.SFXVolume;
        set => Sound.MasterVolume = Data.Audio.SFXVolume = Math.Clamp(value, 0, 1);
    }

    /// <summary>
    /// False in a menu, and after <see cref="SetOptionSceneAllowed"/> has said so. The level manager alone decides where the room exists.
    /// </summary>
    public static bool AllowOptionsScene => Shared.AllowsOptionsScene && LevelManager.instance?.IsInMenuScene() != true;

    /// <summary>Giant mode.</summary>
    public static bool CameraScaleBoost
    {
        get => Data.Movement.CameraScaleBoost;
        set
        {
            Data.Movement.CameraScaleBoost = value;
            OnGiantModeToggled.Run(value);
        }
    }

    public static bool SeatedMode
    {
        get => Data.Movement.SeatedMode;
        set
        {
            Data.Movement.SeatedMode = value;
            OnSeatedModeToggled.Run(value);
        }
    }

    public static VXCallback<bool> OnGiantModeToggled => Shared.GiantModeToggled;

    public static VXCallback<bool> OnSeatedModeToggled => Shared.SeatedModeToggled;

    /// <summary>Lets the hands press buttons from a distance.</summary>
    public static bool StretchyPush
    {
        get => Data.Movement.StretchyPush;
        set
        {
            Data.Movement.StretchyPush = value;
            VXInteractorManager.instance.SetDistancePush(value);
        }
    }

    public static void SetOptionSceneAllowed(bool on) => Shared.AllowsOptionsScene = on;

    /// <summary>
    /// Loads the options from the current save slot, and applies language and volumes. The player's rig reads the rest as it starts.
    /// </summary>
    /// <param name="force">Reloads even if options are already loaded.</param>
    public static void Initialize(bool force)
    {
        if (Shared.Data is not null && !force)
            return;

        var slot = SessionManager.instance?.GetSessionData();
        Shared.Data = slot?.GetOptionsData() ?? GetDefaults();
        // A game that has yet to begin takes the language that the menu speaks.
        if (slot is not { slotInUse: true })
            Shared.Data.Language = GetLanguage(Localisation.Language);

        Localisation.Language = Language;
        Music.MasterVolume = MusicVolume;
        Sound.MasterVolume = SFXVolume;
        SaveOptionsData();
    }

    /// <summary>Stores the options in the slot. They reach the file with the next save.</summary>
    public static void SaveOptionsData()
    {
        if (Shared.Data is not null)
            SessionManager.instance?.RegisterOptionsData(Shared.Data);
    }

    public static VXOptionsData GetDefaults() => new() { Language = GetLanguage(Application.Language) };

    /// <summary>Returns the given language if the game supports it, otherwise English.</summary>
    public static SystemLanguage GetLanguage(SystemLanguage language) => Languages.Contains(language) ? language : SystemLanguage.English;

    internal sealed class VXOptionsData : IPartialRecord
    {
        public MovementOptions Movement = new();
        public AudioOptions Audio = new();
        public SystemLanguage Language = SystemLanguage.English;
    }

    internal struct MovementOptions() : IPartialRecord
    {
        /// <summary>Scales the player up.</summary>
        public bool CameraScaleBoost;

        [EnumDataType(typeof(VXTurningMode))]
        public VXTurningMode TurningMode;

        [EnumDataType(typeof(VXSnapMode))]
        public VXSnapMode SnapMode = VXSnapMode.Snap45;

        [Range(0, 1.0)]
        public float SmoothSensitivity = 0.5f;
        public bool SeatedMode;

        /// <summary>Lets the hands press things from a distance.</summary>
        public bool StretchyPush;
    }

    internal struct AudioOptions() : IPartialRecord
    {
        [Range(0, 1.0)]
        public float MusicVolume = 1;

        [Range(0, 1.0)]
        public float SFXVolume = 1;
    }

    sealed class State
    {
        public VXOptionsData? Data { get; set; }
        public bool AllowsOptionsScene { get; set; } = true;
        public VXCallback<bool> GiantModeToggled { get; } = new();
        public VXCallback<bool> SeatedModeToggled { get; } = new();
    }
}
