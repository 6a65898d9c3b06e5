/// <summary>
/// A robot arm that the player steers by turning the power glove. It is awake while the glove is worn. Its tip swings after the
/// glove's rotation on a slow spring, and each joint nearer the base makes a smaller share of that turn.
/// </summary>
internal sealed class RoboHand : Component
{
    const float SPRING_DAMPING = 1;
    const float SPRING_FREQUENCY = 1; // radians per second

    internal required VXInteractorHand _Hand;

    /// <summary>From base to tip. They become a hierarchy on creation.</summary>
    internal required ArmJoint[] _ArmJoints;

    /// <summary>Is kept ahead of the last joint, looking back at it upside down.</summary>
    internal required Transform _WristJoint;

    internal required AttachPointData _PlayerHandAttachPointData;
    internal required ItemData _PowerGloveItemData;

    readonly HarmonicMotion.SpringSettings _springSettings = new();
    ItemAttachPoint? _PlayerHandAttachPoint;
    Routine? _following;
    float _wristDistance;
    Vector3 _currentForward,
        _currentUp,
        _forwardVel,
        _upVel;

    Transform LastJoint => _ArmJoints[^1].Joint;

    protected override void OnCreate()
    {
        _PlayerHandAttachPoint = AttachPointManager.GetAttachPoint(_PlayerHandAttachPointData);
        _springSettings.UpdateSettings(SPRING_DAMPING, SPRING_FREQUENCY);
        InitJoints();
        _wristDistance = Vector3.Distance(_WristJoint.Position, LastJoint.Position);
        // The spring starts at the rest pose, or the arm would jump when the glove is first put on.
        (_currentForward, _currentUp) = (LastJoint.Forward, LastJoint.Up);
    }

    protected override void OnEnable()
    {
        Hear(_PlayerHandAttachPoint?.OnItemAttached, OnPowerGloveAttached);
        Hear(_PlayerHandAttachPoint?.OnItemDetached, OnPowerGloveDetached);
        // The glove may have been put on or taken off while the robot's floor was switched off.
        if (_PlayerHandAttachPoint?.AttachedItem is { } worn)
            OnPowerGloveAttached(worn);
    }

    protected override void OnDisable()
    {
        SwitchOff();
    }

    void InitJoints()
    {
        for (var i = 0; i < _ArmJoints.Length; i++)
        {
            _ArmJoints[i].Init(influence: (i + 1f) / _ArmJoints.Length);
            if (i > 0)
                _ArmJoints[i].Joint.SetParent(_ArmJoints[i - 1].Joint);
        }
    }

    void OnPowerGloveAttached(AttachableItem item)
    {
        if (item.Item.Data != _PowerGloveItemData)
            return;

        _Hand.SetActive(true);
        Restart(ref _following, MoveWithPlayerHandRoutine(item.Transform));
    }

    void OnPowerGloveDetached(AttachableItem item)
    {
        if (item.Item.Data == _PowerGloveItemData)
            SwitchOff();
    }

    void SwitchOff()
    {
        // An inactive hand misses the button's release, and would keep its load for good.
        _Hand.ForceDeselect();
        _Hand.SetActive(false);
    }

    IEnumerator MoveWithPlayerHandRoutine(Transform glove)
    {
        yield return VXYielders.EndOfFrame;
        while (_Hand.IsActive)
        {
            Follow(glove);
            yield return VXYielders.EndOfFrame;
        }
    }

    void Follow(Transform glove)
    {
        var rotation = HarmonicMotion.CalculateRot(
            ref _currentForward,
            ref _forwardVel,
            glove.Forward,
            ref _currentUp,
            ref _upVel,
            glove.Up,
            _springSettings.MotionParams
        );
        foreach (var joint in _ArmJoints)
            joint.Update(rotation);

        var last = LastJoint;
        _WristJoint.SetPose(last.Position + last.Forward * _wristDistance, Rotations.Look(-last.Forward, -last.Up));

        var swing = Math.Min(1, _upVel.Length() + _forwardVel.Length());
        VXInput.SetRumble(VXInput.Controller.LHandController, swing * swing);
    }

    internal sealed class ArmJoint(Transform joint)
    {
        float _influenceAmount;
        Quaternion _startingRot;

        public Transform Joint => joint;

        /// <param name="influence">The share of the hand's turn that this joint makes, 0 to 1.</param>
        public void Init(float influence) => (_influenceAmount, _startingRot) = (influence, joint.Rotation);

        public void Update(Quaternion handRotation) => joint.Rotation = Quaternion.Slerp(_startingRot, handRotation, _influenceAmount);
    }
}

/// <summary>Marks the item that steers a <see cref="RoboHand"/>.</summary>
internal sealed class PowerGlove : Component;
