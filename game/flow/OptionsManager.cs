/// <summary>What the player has chosen for his comfort.</summary>
internal static class OptionsManager
{
    static State Own => Run.Get<State>();

    /// <summary>How a stick turns the player.</summary>
    public enum VXTurningMode { None = 0, Snap = 1, Smooth = 2 }

    /// <summary>In degrees.</summary>
    public enum VXSnapMode { Snap15 = 15, Snap45 = 45, Snap90 = 90 }

    public static VXTurningMode TurningMode { get => Own.TurningMode; set => Own.TurningMode = value; }

    public static VXSnapMode SnapMode { get => Own.SnapMode; set => Own.SnapMode = value; }

    /// <summary>How quickly he turns smoothly, 0 to 1.</summary>
    public static float SmoothSensitivity { get => Own.SmoothSensitivity; set => Own.SmoothSensitivity = Math.Clamp(value, 0, 1); }

    /// <summary>He plays sitting down.</summary>
    public static bool SeatedMode { get => Own.SeatedMode; set => Own.SeatedMode = value; }

    sealed class State
    {
        public VXTurningMode TurningMode { get; set; }
        public VXSnapMode SnapMode { get; set; } = VXSnapMode.Snap45;
        public float SmoothSensitivity { get; set; } = 0.5f;
        public bool SeatedMode { get; set; }
    }
}
