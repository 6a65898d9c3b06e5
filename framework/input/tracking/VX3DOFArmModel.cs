namespace Vorlix;

/// <summary>
/// Gives a controller that only knows how it is turned a believable place: a forearm hangs beside the player's head, the controller
/// turns the elbow, and the hand is at its end.
/// </summary>
internal sealed class VX3DOFArmModel : Component
{
    // Metres: the shoulder from the head, the elbow from the shoulder, the hand from the elbow.
    internal Vector3 shoulderPosition = new(0.22f, 0, 0);
    internal Vector3 elbowPosition = new(0, -0.4f, 0.025f);
    internal Vector3 handPosition = new(0, 0, 0.2f);

    /// <summary>Degrees that a pointer looks down from the hand.</summary>
    internal float _pointerSourceAngle = 20;

    Transform _shoulderTransform = null!, _elbowTransform = null!, _handTransform = null!, _pointerSourceTransform = null!;
    float _shoulderPositionX;
    bool _centered;

    public static VX3DOFArmModel? instance => Run.Get<State>().Instance.Live();

    /// <summary>Builds the arm. Called as soon as it stands on its object, so that things can be hung on its hand at once.</summary>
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

    /// <summary>Hangs the arm in the middle, whichever hand the player uses.</summary>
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

    protected override void OnEnable() => VXInput.Events.OnHandednessChanged += OnHandednessChanged;

    // Only now the head is where the player's is.
    protected override void OnStart() => OnHandednessChanged(VXInput.Get3DOFHandedness());

    protected override void OnDisable() => VXInput.Events.OnHandednessChanged -= OnHandednessChanged;

    protected override void OnTick()
    {
        _elbowTransform.LocalRotation = VXInput.GetRotation(VXInput.Controller.Mobile3DOFController);

        // The body comes after the head when the arm swings, and not when somebody only looks around.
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
