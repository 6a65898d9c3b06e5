/// <summary>
/// A menu of debug buttons, which three presses of the left stick bring before the player's face. It removes itself from the game's scenes.
/// </summary>
internal sealed class DebugMenu : Component
{
    public const int BUTTON_PRESS_COUNT_REQUIREMENT = 3;
    public const float MAX_TIME_BETWEEN_BUTTON_PRESSES = 1; // seconds

    const float DISTANCE = 0.7f; // metres ahead of the head
    const float DROP = 0.1f; // metres below the head

    internal required SceneObject _MenuContainer;

    /// <summary>For a developers' scene: the menu doesn't remove itself.</summary>
    internal bool _isKept;

    bool _visible,
        _sequenceStarted;
    int _buttonPressCount;
    float _lastButtonPressTime;

    public void ToggleVisible() => SetVisibile(!_visible);

    public void SetVisibile(bool visible)
    {
        _visible = visible;
        if (visible)
        {
            var head = VXCameraRig.instance.GetCenter();
            var ahead = (head.Forward with { Y = 0 }).Normalized();
            var position = head.Position + DISTANCE * ahead - DROP * Vector3.UnitY;
            Transform.SetPose(position, Rotations.Look(position - head.Position));
        }

        _MenuContainer.ActiveSelf = visible;
    }

    public void SetButtonPressCount(int value)
    {
        (_buttonPressCount, _sequenceStarted) = (value, value > 0);
        if (value < BUTTON_PRESS_COUNT_REQUIREMENT)
            return;

        ToggleVisible();
        _buttonPressCount = 0;
    }

    protected override void OnCreate()
    {
        if (_isKept)
            return;

        _MenuContainer.Destroy();
        Destroy();
    }

    protected override void OnEnable() => Hear(VXTeleportManager.OnTeleportStart, OnTeleportStart);

    protected override void OnTick()
    {
        if (_sequenceStarted && Time.Now - _lastButtonPressTime > MAX_TIME_BETWEEN_BUTTON_PRESSES)
        {
            SetButtonPressCount(0);
        }
        else if (VXInput.GetButtonDown(VXInput.Button.Joystick, VXInput.Controller.LHandController))
        {
            _lastButtonPressTime = Time.Now;
            SetButtonPressCount(_buttonPressCount + 1);
        }
    }

    void OnTeleportStart(VXTeleportPoint? start, VXTeleportPoint destination)
    {
        if (_visible)
            SetVisibile(false);
    }
}
