namespace Vorlix;

/// <summary>
/// Follows one tracked device in tracking space. It updates late in every tick, before anything that is posed from it. Its position can
/// be pinned to a target and its rotation frozen.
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

    /// <summary>The device's position in tracking space, ignoring any override.</summary>
    public Vector3 GetRawTrackedPosition() => _lastPosition;

    /// <summary>The device's rotation in tracking space, ignoring any override.</summary>
    public Quaternion GetRawTrackedRotation() => _lastRotation;

    public virtual void TrackNode(XrNode node) => TrackNode((VXNode)node);

    /// <summary>Binds this component to a device and raises the node-created events.</summary>
    public virtual void TrackNode(VXNode node)
    {
        _node = node;
        Transform.MakeZeroedChildOf(VXCameraRig.instance.GetTrackingVolume());
        Transform.LocalScale = Vector3.One;
        VXTracking.SendNodeConnectedEvents(node, Transform);
    }

    /// <summary>Pins the node's position to a target, or returns it to its device.</summary>
    /// <param name="on">True to pin, false to release.</param>
    /// <param name="targetTransform">Defaults to the camera rig.</param>
    public void TogglePositionOverride(bool on, Transform? targetTransform = null) =>
        _positionTarget = on ? targetTransform ?? VXCameraRig.instance.Transform : null;

    /// <summary>Freezes the node's rotation in tracking space.</summary>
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

    /// <summary>Also updates before each physics step, or held and pushed objects would lag the hand by a tick.</summary>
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

    /// <summary>Reads the device's pose. Without a device, the last pose is kept.</summary>
    void UpdateNodeInternal()
    {
        var device = Xr.DeviceAt((XrNode)_node);
        if (device.TryGetPosition(out var position))
            _lastPosition = position;
        if (device.TryGetRotation(out var rotation))
            _lastRotation = rotation;
    }
}

/// <summary>A tracked node on Orvane headsets.</summary>
internal sealed class VXTrackingNodeOrvane : VXTrackingNodeBase
{
    /// <summary>The runtime's id for the device. A 3DOF controller maps to the player's preferred hand.</summary>
    public HmdInput.Controller Controller =>
        GetNodeType() switch
        {
            VXNode.LeftHand => HmdInput.Controller.LWand,
            VXNode.RightHand => HmdInput.Controller.RWand,
            VXNode.Controller3DOF when VXInput.Get3DOFHandedness() == VXInput.Mobile3DOFHandedness.Left => HmdInput.Controller.LWand,
            VXNode.Controller3DOF => HmdInput.Controller.RWand,
            _ => HmdInput.Controller.None,
        };
}
