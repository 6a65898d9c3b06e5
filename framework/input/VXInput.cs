namespace Vorlix;

/// <summary>The player's controllers, whatever they are.</summary>
internal static class VXInput
{
    public enum ControlType { None = 0, Gamepad = 1, HandControllers = 2, Mobile3DOFController = 3, ClickRemote = 4 }

    public enum Controller
    {
        None = 0,
        LHandController = 1,
        RHandController = 2,
        ClickRemote = 3,
        Mobile3DOFController = 4,
        Gamepad = 5,
        Active = 6,
        AnyHandController = 7,
    }

    public enum Button { None = 0, PrimaryTrigger = 1, SecondaryTrigger = 2, Action1 = 256, Action2 = 512 }

    public static void Initialize(VRPlatform platform) => Run.Get<State>().Platform = platform;

    public static ControlType GetActiveControlType() => Run.Get<State>().ControlType;

    public static void SetActiveControlType(ControlType controlType) => Run.Get<State>().ControlType = controlType;

    public static bool GetButton(Button button, Controller controller) => HmdInput.Get(RawButtonOf(button, controller), DeviceOf(controller));

    public static bool GetButtonDown(Button button, Controller controller) => HmdInput.GetDown(RawButtonOf(button, controller), DeviceOf(controller));

    static HmdInput.Controller DeviceOf(Controller controller) => controller switch
    {
        Controller.LHandController => HmdInput.Controller.LWand,
        Controller.RHandController => HmdInput.Controller.RWand,
        _ => HmdInput.Controller.None,
    };

    static HmdInput.RawButton RawButtonOf(Button button, Controller controller)
    {
        var isLeft = controller == Controller.LHandController;
        return button switch
        {
            Button.PrimaryTrigger => isLeft ? HmdInput.RawButton.LIndexTrigger : HmdInput.RawButton.RIndexTrigger,
            Button.SecondaryTrigger => isLeft ? HmdInput.RawButton.LHandTrigger : HmdInput.RawButton.RHandTrigger,
            Button.Action1 => isLeft ? HmdInput.RawButton.X : HmdInput.RawButton.A,
            Button.Action2 => isLeft ? HmdInput.RawButton.Y : HmdInput.RawButton.B,
            _ => HmdInput.RawButton.None,
        };
    }

    sealed class State
    {
        public VRPlatform Platform { get; set; }
        public ControlType ControlType { get; set; }
    }
}
