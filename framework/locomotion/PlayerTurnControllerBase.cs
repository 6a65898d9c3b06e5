/// <summary>
/// Base of snap and smooth turning, which rotate the camera rig around the player's head. A tracking reset undoes the rotation.
/// </summary>
internal abstract class PlayerTurnControllerBase : Component
{
    /// <summary>The sideways stick deflection, 0 to 1, above which a turn starts.</summary>
    public const float turnThreshhold = 0.8f;

    protected ControllerStick _LeftStick = null!,
        _RightStick = null!;

    public enum PressDirection
    {
        None = 0,
        Left = 1,
        Right = 2,
    }

    public enum InputType
    {
        Joystick = 0,
        Touchpad = 1,
        Buttons = 2,
    }

    protected static Transform CameraContainer => VXCameraRig.instance.GetTurnAssistContainer();

    protected override void OnCreate()
    {
        _LeftStick = new ControllerStick(VXInput.Controller.LHandController);
        _RightStick = new ControllerStick(VXInput.Controller.RHandController);
    }

    protected override void OnEnable()
    {
        Hear(VXCore.Events.OnTrackingReset, ResetOrientation);
        Hear(VXInput.Events.OnControllerConnected, OnControllerConnected);
    }

    protected override void OnTick()
    {
        TurnPlayer(_RightStick.GetPress());
        TurnPlayer(_LeftStick.GetPress());
    }

    protected virtual void TurnPlayer(PressDirection direction) { }

    protected virtual void ResetOrientation()
    {
        // No height for seated mode here: the tracking volume already has it.
        CameraContainer.SetLocalPose(Vector3.Zero, Quaternion.Identity);
        VXCameraRig.instance.GetTrackingVolume().LocalRotation = Quaternion.Identity;
    }

    protected virtual void OnControllerConnected(VXInput.ControlType type)
    {
        _LeftStick.SetController(VXInput.Controller.LHandController);
        _RightStick.SetController(VXInput.Controller.RHandController);
    }

    /// <summary>Rotates the rig around the head, so that the head keeps its position.</summary>
    protected static void Turn(float degrees) =>
        CameraContainer.RotateAround(VXCameraRig.instance.GetCenter().Position, Vector3.UnitY, degrees);

    /// <summary>One hand's turn input: its stick, or its touchpad if it has no stick.</summary>
    public sealed class ControllerStick
    {
        VXInput.Controller _Controller;
        InputType _InputType;
        PressDirection _LastPress;

        public ControllerStick(VXInput.Controller controller) => SetController(controller);

        public void SetController(VXInput.Controller controller)
        {
            _Controller = controller;
            _InputType = VXInput.SupportsVirtualButton(VXInput.Button.Joystick, controller) ? InputType.Joystick : InputType.Touchpad;
        }

        /// <summary>The sideways deflection, from -1 (left) to 1 (right).</summary>
        public float GetPressFloat() =>
            _InputType == InputType.Joystick ? VXInput.GetAxis2D(VXInput.Button.Joystick, _Controller).X : GetTouchpadVector();

        /// <summary>The direction on the tick it changes, otherwise <c>None</c>: a held stick turns once.</summary>
        public PressDirection GetPress()
        {
            var direction = GetPressFloat() switch
            {
                > turnThreshhold => PressDirection.Right,
                < -turnThreshhold => PressDirection.Left,
                _ => PressDirection.None,
            };
            if (direction == _LastPress)
                return PressDirection.None;

            _LastPress = direction;
            Log.Info("Press: " + direction);
            return direction;
        }

        public float GetTouchpadVector() =>
            VXInput.GetButton(VXInput.Button.Touchpad, VXInput.Controller.Active)
                ? VXInput.GetAxis2D(VXInput.Button.Touchpad, _Controller).X
                : 0;
    }
}
