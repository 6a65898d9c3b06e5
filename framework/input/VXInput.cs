namespace Vorlix;

/// <summary>The player's controllers, whatever they are.</summary>
internal static class VXInput
{
    public enum ControlType { None = 0, Gamepad = 1, HandControllers = 2, Mobile3DOFController = 3, ClickRemote = 4 }

    public static void Initialize(VRPlatform platform) => Run.Get<State>().Platform = platform;

    public static ControlType GetActiveControlType() => Run.Get<State>().ControlType;

    public static void SetActiveControlType(ControlType controlType) => Run.Get<State>().ControlType = controlType;

    sealed class State
    {
        public VRPlatform Platform { get; set; }
        public ControlType ControlType { get; set; }
    }
}
