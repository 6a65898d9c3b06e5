namespace Vorlix.Input;

/// <summary>A platform's tracking backend: tracked nodes and play area.</summary>
internal interface IVXSDKTracking
{
    void SubscribeToUpdates(bool on);

    /// <summary>Creates an object that tracks the node, or returns null if the platform doesn't support it.</summary>
    VXTrackingNodeBase? CreateNode(VXNode node);

    bool SupportsNode(VXNode node);

    /// <summary>Whether the headset tracks position as well as rotation.</summary>
    bool SupportsHMDPositionalTracking();

    bool HasPositionalTrackingForNode(VXNode node);

    void UpdateNodeState(VXTrackingNodeBase node);

    /// <summary>Whether the player has set up a safety boundary.</summary>
    bool HasUserBoundarySystem();

    /// <summary>The play area's width and depth in metres, or zero if unknown.</summary>
    Vector2 GetPlayspaceDimensions();

    bool IsPointWithinPlayspace(Vector3 point);

    bool IsPointWithinUserBoundary(Vector3 point);

    bool TryToggleHeadTracking(bool on);
}

/// <summary>Default tracking backend, built on the engine's generic headset data. Platforms override what they add.</summary>
internal class VXSDKTrackingBase : IVXSDKTracking
{
    readonly List<XrNodeState> _nodeStates = [];
    bool _subscribed;

    public void SubscribeToUpdates(bool on)
    {
        if (on == _subscribed)
            return;

        _subscribed = on;
        if (on)
            VXCore.OnUpdate.Subscribe(Update);
        else
            VXCore.OnUpdate.Unsubscribe(Update);
    }

    public VXTrackingNodeBase? CreateNode(VXNode node) => SupportsNode(node) ? AddNode(node, new SceneObject($"{node}")) : null;

    public bool SupportsNode(VXNode node) =>
        node switch
        {
            VXNode.Head or VXNode.TrackingVolume => true,
            VXNode.LeftHand or VXNode.RightHand => SupportsHandControllers(),
            VXNode.Controller3DOF => Supports3DOFController(),
            VXNode.HardwareTracker => SupportsTracker(),
            VXNode.Gamepad => SupportsGamepad(),
            _ => false,
        };

    public virtual bool SupportsHMDPositionalTracking() => true;

    public bool HasPositionalTrackingForNode(VXNode node) => node == VXNode.Head ? SupportsHMDPositionalTracking() : SupportsNode(node);

    public virtual void UpdateNodeState(VXTrackingNodeBase node)
    {
        foreach (var state in _nodeStates)
        {
            if (state.Node != (XrNode)node.GetNodeType())
                continue;

            node.SetTracking(state.IsTracked);
            node.SetWithinBounds(true);
            return;
        }
    }

    public virtual bool HasUserBoundarySystem() => false;

    public virtual Vector2 GetPlayspaceDimensions() => Vector2.Zero;

    public virtual bool IsPointWithinPlayspace(Vector3 point) => true;

    public virtual bool IsPointWithinUserBoundary(Vector3 point) => true;

    public virtual bool TryToggleHeadTracking(bool on) => false;

    protected virtual void Update() => UpdateNodeStates();

    protected virtual void UpdateNodeStates() => Xr.GetNodeStates(_nodeStates);

    /// <summary>Adds the platform's tracking node component to the object.</summary>
    protected virtual VXTrackingNodeBase AddNode(VXNode node, SceneObject nodeObject) =>
        Bind(node, nodeObject.Add(new VXTrackingNodeBase()));

    protected virtual bool SupportsHandControllers() => false;

    protected virtual bool Supports3DOFController() => false;

    protected virtual bool SupportsGamepad() => false;

    protected virtual bool SupportsTracker() => false;

    protected static VXTrackingNodeBase Bind(VXNode node, VXTrackingNodeBase tracked)
    {
        tracked.TrackNode(node);
        return tracked;
    }
}
