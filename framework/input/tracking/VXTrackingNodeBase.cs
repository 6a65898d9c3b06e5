namespace Vorlix;

/// <summary>
/// Follows one tracked device within the tracked space, in the late part of every tick and before anybody bends a body after it.
/// A hand can be made to stay with something else for a while: its place with a thing, its rotation as it is.
/// </summary>
[Order(Order.HANDS)]
internal class VXTrackingNodeBase : Component
{
    VXNode _node;
    Transform? _positionTarget;
    bool _overrideRotation;
    Vector3 _lastPosition;
    Quaternion _lastRotation = Quaternion.Identity;

    public bool IsTracking { get; private set; }

    public bool IsWithinBounds { get; private set; }

    public VXNode GetNodeType() => _node;

    /// <summary>Where the device is in the tracked space, whatever the node is made to do.</summary>
    public Vector3 GetRawTrackedPosition() => _lastPosition;

    public virtual void TrackNode(XrNode node) => TrackNode((VXNode)node);

    /// <summary>Says which device to follow. Whoever waits for it hears of it now.</summary>
    public virtual void TrackNode(VXNode node)
    {
        _node = node;
        Transform.MakeZeroedChildOf(VXCameraRig.instance.GetTrackingVolume());
        Transform.LocalScale = Vector3.One;
        VXTracking.SendNodeConnectedEvents(node, Transform);
    }

    /// <summary>Keeps the node at a target, or lets it go back to its device.</summary>
    /// <param name="on">Whether it is kept.</param>
    /// <param name="targetTransform">The camera rig, if not given.</param>
    public void TogglePositionOverride(bool on, Transform? targetTransform = null) =>
        _positionTarget = on ? targetTransform ?? VXCameraRig.instance.Transform : null;

    /// <summary>Keeps the rotation as it is within the tracked space.</summary>
    public void PauseRotationTracking(bool on) => _overrideRotation = on;

    public void SetTracking(bool isTracking)
    {
        if (isTracking == IsTracking)
            return;

        IsTracking = isTracking;
        VXTracking.RaiseTrackingChanged(_node, isTracking);
    }

    public void SetWithinBounds(bool isWithinBounds)
    {
        if (isWithinBounds == IsWithinBounds)
            return;

        IsWithinBounds = isWithinBounds;
        VXTracking.RaiseWithinBoundsChanged(_node, isWithinBounds);
    }

    /// <summary>Already before anything is pushed or carried: it would trail the hand by a tick.</summary>
    protected override void OnStep() => OnUpdatePoses();

    protected override void OnLate()
    {
        OnUpdatePoses();
        VXTracking.UpdateNodeState(this);
    }

    protected virtual void OnUpdatePoses()
    {
        UpdateNodeInternal();
        if (_positionTarget.Live() is { } target)
            Transform.Position = target.Position;
        else
            Transform.LocalPosition = _lastPosition;

        if (!_overrideRotation)
            Transform.LocalRotation = _lastRotation;
    }

    /// <summary>A device that is away leaves the node where it was.</summary>
    void UpdateNodeInternal()
    {
        var device = Xr.DeviceAt((XrNode)_node);
        if (device.TryGetPosition(out var position))
            _lastPosition = position;
        if (device.TryGetRotation(out var rotation))
            _lastRotation = rotation;
    }
}

/// <summary>On the headsets that the game is made for.</summary>
internal sealed class VXTrackingNodeOrvane : VXTrackingNodeBase
{
    /// <summary>What the headset's own runtime calls the device. A single pointer is in the hand that the player prefers.</summary>
    public HmdInput.Controller Controller => GetNodeType() switch
    {
        VXNode.LeftHand => HmdInput.Controller.LWand,
        VXNode.RightHand => HmdInput.Controller.RWand,
        VXNode.Controller3DOF when VXInput.Get3DOFHandedness() == VXInput.Mobile3DOFHandedness.Left => HmdInput.Controller.LWand,
        VXNode.Controller3DOF => HmdInput.Controller.RWand,
        _ => HmdInput.Controller.None,
    };
}

internal sealed class VXTrackingNodeGoogle : VXTrackingNodeBase;

/// <summary>Follows the hand of the arm model, for a device that can only be turned.</summary>
internal sealed class VXTrackingNode3DOF : VXTrackingNodeBase
{
    protected override void OnUpdatePoses()
    {
        if (VX3DOFArmModel.instance?.GetHandTransform() is { } hand)
            Transform.SetPose(hand.Position, hand.Rotation);
    }
}
