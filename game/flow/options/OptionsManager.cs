/// <summary>What the player has chosen for his comfort. It is kept in the slot, and this is the slot's own record.</summary>
internal static class OptionsManager
{
    static State Shared => Run.Get<State>();

    /// <summary>How a stick turns the player.</summary>
    public enum VXTurningMode { None = 0, Snap = 1, Smooth = 2 }

    /// <summary>In degrees.</summary>
    public enum VXSnapMode { Snap15 = 15, Snap45 = 45, Snap90 = 90 }

    public static VXOptionsData Data
    {
        get
        {
            Initialize(force: false);
            return Shared.Data!;
        }
    }

    public static VXTurningMode TurningMode { get => Data.Movement.TurningMode; set => Data.Movement.TurningMode = value; }

    public static VXSnapMode SnapMode { get => Data.Movement.SnapMode; set => Data.Movement.SnapMode = value; }

    /// <summary>How quickly he turns smoothly, 0 to 1.</summary>
    public static float SmoothSensitivity { get => Data.Movement.SmoothSensitivity; set => Data.Movement.SmoothSensitivity = Math.Clamp(value, 0, 1); }

    /// <summary>He plays sitting down.</summary>
    public static bool SeatedMode { get => Data.Movement.SeatedMode; set => Data.Movement.SeatedMode = value; }

    /// <summary>Takes the options from the slot that is played.</summary>
    /// <param name="force">Also if there are some.</param>
    public static void Initialize(bool force)
    {
        if (Shared.Data is not null && !force)
            return;

        Shared.Data = SessionManager.instance?.GetSessionData().GetOptionsData() ?? GetDefaults();
        SaveOptionsData();
    }

    /// <summary>Puts them into the slot. Its file gets them with the next save.</summary>
    public static void SaveOptionsData()
    {
        if (Shared.Data is not null)
            SessionManager.instance?.RegisterOptionsData(Shared.Data);
    }

    public static VXOptionsData GetDefaults() => new() { Language = GetLanguage(Application.Language) };

    /// <summary>The same, if the game speaks it.</summary>
    public static SystemLanguage GetLanguage(SystemLanguage language) => language switch
    {
        SystemLanguage.French or SystemLanguage.German or SystemLanguage.Japanese or SystemLanguage.Korean or SystemLanguage.Spanish => language,
        _ => SystemLanguage.English,
    };

    internal sealed class VXOptionsData
    {
        public MovementOptions Movement = new();
        public AudioOptions Audio = new();
        public SystemLanguage Language = SystemLanguage.English;
    }

    internal struct MovementOptions()
    {
        /// <summary>The player is a giant.</summary>
        public bool CameraScaleBoost;

        public VXTurningMode TurningMode;
        public VXSnapMode SnapMode = VXSnapMode.Snap45;
        public float SmoothSensitivity = 0.5f;
        public bool SeatedMode;

        /// <summary>His hands press from afar.</summary>
        public bool StretchyPush;
    }

    internal struct AudioOptions()
    {
        public float MusicVolume = 1;
        public float SFXVolume = 1;
    }

    sealed class State
    {
        public VXOptionsData? Data { get; set; }
    }
}
