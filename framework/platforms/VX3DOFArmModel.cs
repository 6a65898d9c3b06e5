namespace Vorlix;

/// <summary>
/// Estimates a position for a rotation-only controller: a virtual arm hangs beside the head, the controller rotates the elbow, and the
/// hand is at the end of the forearm.
/// </summary>
internal sealed class VX3DOFArmModel : Component
{
    // Offsets in metres: shoulder from head, elbow from shoulder, hand from elbow.
    internal Vector3 shoulderPosition = new(0.22f, 0, 0);
    internal Vector3 elbowPosition = new(0, -0.4f, 0.025f);
    internal Vector3 handPosition = new(0, 0, 0.2f);

    /// <summary>The pointer's downward pitch from the hand, in degrees.</summary>
    internal float _pointerSourceAngle = 20;

    Transform _shoulderTransform = null!,
        _elbowTransform = null!,
        _handTransform = null!,
        _pointerSourceTransform = null!;
    float _shoulderPositionX;
    bool _centered;

    public static VX3DOFArmModel? instance => Run.Get<State>().Instance.Live();

    /// <summary>Builds the arm. Called right after the component is added, so that objects can attach to the hand at once.</summary>
    public void Initialize()
    {
        Run.Get<State>().Instance = this;
        _shoulderPositionX = shoulderPosition.X;
        _shoulderTransform = CreateJoint("Shoulder", VXCameraRig.instance.Transform, shoulderPosition);
        _elbowTransform = CreateJoint("Elbow", _shoulderTransform, elbowPosition);
        _handTransform = CreateJoint("Hand", _elbowTransform, handPosition);
        _pointerSourceTransform = CreateJoint("Pointer Source", _handTransform, Vector3.Zero);
        SetPointerSourceRotation();
    }

    public void SetPointerSourceRotation() => _pointerSourceTransform.LocalRotation = Rotations.Euler(_pointerSourceAngle, 0, 0);

    public Transform GetHandTransform() => _handTransform;

    public Transform GetPointerSourceTransform() => _pointerSourceTransform;

    /// <summary>Centres the arm regardless of handedness, or returns it to the player's side.</summary>
    public void ToggleCenteredAlignment(bool on)
    {
        _centered = on;
        if (on)
        {
            shoulderPosition.X = 0;
            _shoulderTransform.LocalPosition = shoulderPosition;
        }
        else
        {
            OnHandednessChanged(VXInput.Get3DOFHandedness());
        }
    }

    protected override void OnEnable() => Hear(VXInput.Events.OnHandednessChanged, OnHandednessChanged);

    // The head has no tracked pose before OnStart.
    protected override void OnStart() => OnHandednessChanged(VXInput.Get3DOFHandedness());

    protected override void OnTick()
    {
        _elbowTransform.LocalRotation = VXInput.GetRotation(VXInput.Controller.Mobile3DOFController);

        // The shoulder follows the head when the arm swings, not when the player merely looks around.
        var acceleration = VXInput.GetAcceleration(VXInput.Controller.Mobile3DOFController).Length();
        var blend = Math.Min(1, acceleration * Time.UnscaledDelta);
        _shoulderTransform.Position = Vector3.Lerp(_shoulderTransform.Position, GetTargetPosition(), blend);
    }

    static Transform CreateJoint(string name, Transform parent, Vector3 position)
    {
        var joint = new SceneObject(name, parent).Transform;
        joint.LocalPosition = position;
        return joint;
    }

    void OnHandednessChanged(VXInput.Mobile3DOFHandedness handedness)
    {
        if (_centered)
            return;

        shoulderPosition.X = handedness == VXInput.Mobile3DOFHandedness.Left ? -_shoulderPositionX : _shoulderPositionX;
        Log.Info("Arm model updated handedness to " + handedness);
        _shoulderTransform.Position = GetTargetPosition();
    }

    Vector3 GetTargetPosition()
    {
        var head = VXCameraRig.instance.GetCenter();
        return head.Position + head.Right * shoulderPosition.X;
    }

    sealed class State
    {
        public VX3DOFArmModel? Instance { get; set; }
    }
}
