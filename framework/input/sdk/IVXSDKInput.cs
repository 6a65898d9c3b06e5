using static Vorlix.VXInput;
using Button = Vorlix.VXInput.Button;

namespace Vorlix.Input;

/// <summary>A platform's input backend, queried by <see cref="VXInput"/>.</summary>
internal interface IVXSDKInput
{
    void Initialize();

    void Update();

    void FixedUpdate();

    /// <param name="needed">True when the game has regained focus, so device state may have changed.</param>
    void RefreshInput(bool needed);

    /// <summary>Subscribes the backend to the core's update events, or unsubscribes it.</summary>
    void SubscribeToUpdates(bool on);

    bool GetButton(Button button, Controller controller);

    bool GetButtonDown(Button button, Controller controller);

    bool GetButtonUp(Button button, Controller controller);

    bool GetTouch(Button button, Controller controller);

    bool GetTouchDown(Button button, Controller controller);

    bool GetTouchUp(Button button, Controller controller);

    float GetAxis1D(Button button, Controller controller);

    Vector2 GetAxis2D(Button button, Controller controller);

    /// <summary>Returns false if the controller can't rumble.</summary>
    bool SetRumble(Controller controller, float strength);

    bool SetRumble(Controller controller, float strength, float frequency);

    void StartRumblePulse(Controller controller, float strength, float length);

    Vector3 GetRawPosition(Controller controller);

    Quaternion GetRawRotation(Controller controller);

    Vector3 GetVelocity(Controller controller);

    Vector3 GetAngularVelocity(Controller controller);

    Vector3 GetAcceleration(Controller controller);

    float GetFinger(Finger finger, Controller controller);

    HandTrackingOffsets GetControllerTrackingOffsets(Controller controller);

    XrDevice GetEngineXRInputDevice(Controller controller);

    /// <param name="lastActive">The controller used last, which decides between the two hands.</param>
    Controller GetActiveController(Controller lastActive);

    string GetControllerName(Controller controller);

    VRController GetControllerModel(Controller controller);

    bool ControllerHasRumbleSupport(Controller controller);

    bool ControllerHasSkeletalSupport(Controller controller);

    bool SupportsButton(Button button, Controller controller);

    bool SupportsTouch(Button button, Controller controller);

    bool SupportsAxis1D(Button button, Controller controller);

    bool SupportsAxis2D(Button button, Controller controller);

    /// <summary>Whether the controller maps any raw button to the virtual button.</summary>
    bool SupportsInputType(Button button, Controller controller);

    bool SupportsFinger(Finger finger, Controller controller);

    Mobile3DOFHandedness Get3DOFHandedness();
}
