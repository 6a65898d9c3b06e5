using Vorlix.Input;

namespace Vorlix;

/// <summary>A tracked point of the player's body or play space. Values match <see cref="XrNode"/> where both have the node.</summary>
internal enum VXNode
{
    None = 0,
    Head = 3,
    LeftHand = 4,
    RightHand = 5,
    Controller3DOF = 6,
    TrackingVolume = 7,
    HardwareTracker = 8,
    Gamepad = 10,
}

/// <summary>
/// Registry of the tracked nodes. Each scene has its own, under its camera rig. To attach to a node that doesn't exist yet, listen to
/// <see cref="OnNodeCreated"/>.
/// </summary>
internal static class VXTracking
{
    public sealed class NodeCreationEvent : VXEvent<VXNode, Transform>;

    const string NO_SDK =
        "Attempted to initialize VXInput without an active SDK in VXCore. This shouldn't happen if VXCore exists in your scene.";

    static State RunState => Run.Get<State>();

    /// <summary>Raised when a node's transform has been created.</summary>
    public static NodeCreationEvent OnNodeCreated => RunState.NodeCreated;

    /// <summary>Raised right after <see cref="OnNodeCreated"/>, with the engine's node type.</summary>
    public static VXEvent<XrNode, Transform> OnNodeConnected => RunState.NodeConnected;

    public static VXEvent<VXNode, bool> OnNodeTrackingChanged => RunState.NodeTrackingChanged;

    public static VXEvent<VXNode, bool> OnNodeWithinBoundsChanged => RunState.NodeWithinBoundsChanged;

    public static void Initialize() => Initialize(VXCore.GetActivePlatform());

    /// <summary>
    /// Called once per scene, after its rig is built. The rig owns the head and tracking volume; this creates the other nodes.
    /// </summary>
    public static void Initialize(VRPlatform platform)
    {
        // The previous scene's nodes were destroyed with its rig.
        RunState._nodes.Clear();
        RunState._activeSDK = GetSDKTracking(platform);
        if (RunState._activeSDK is not { } sdk)
        {
            Log.Error(NO_SDK);
            return;
        }

        var settings = VXSettings.GetControlSettings();
        if (settings.supportsHandControllers)
        {
            AddTrackedDeviceForNode(VXNode.RightHand);
            AddTrackedDeviceForNode(VXNode.LeftHand);
        }

        if (settings.supports3DOFControllers)
        {
            AddTrackedDeviceForNode(VXNode.Controller3DOF);
            if (sdk.SupportsNode(VXNode.Controller3DOF))
                VXCameraRig.instance.GetTrackingVolume().Object.Add(new VX3DOFArmModel()).Initialize();
        }

        if (settings.supportsGamepad)
            AddTrackedDeviceForNode(VXNode.Gamepad);

        sdk.SubscribeToUpdates(true);
    }

    public static IVXSDKTracking? GetSDKTracking(VRPlatform platform)
    {
        switch (platform)
        {
            case VRPlatform.OrvanePC or VRPlatform.OrvaneMobile:
                return VXOrvaneTracking.instance;
            case VRPlatform.SteamVR:
                return VXSteamVRTracking.instance;
            case VRPlatform.Daydream:
                return VXGoogleTracking.instance;
            case VRPlatform.WindowsMR:
                return VXWindowsMRTracking.instance;
            case VRPlatform.PlayStationVR:
                Log.Error("This game comes without tracking for PlayStation VR: its module has to be installed and enabled first.");
                return null;
            default:
                if (RunState._activeSDK is null)
                    Log.Error(NO_SDK);

                return null;
        }
    }

    /// <summary>Creates the node's tracked object, if the platform supports the node and it has none yet.</summary>
    public static void AddTrackedDeviceForNode(VXNode node)
    {
        if (GetNode(node) is null && RunState._activeSDK?.CreateNode(node) is { } tracked)
            RunState._nodes[node] = tracked;
    }

    /// <summary>Overload for the engine's node type, whose game controller stands for both the gamepad and the 3DOF controller.</summary>
    public static void AddTrackedDeviceForNode(XrNode node)
    {
        if (node is XrNode.LeftHand or XrNode.RightHand)
        {
            AddTrackedDeviceForNode((VXNode)node);
        }
        else if (node == XrNode.GameController)
        {
            AddTrackedDeviceForNode(VXNode.Gamepad);
            AddTrackedDeviceForNode(VXNode.Controller3DOF);
        }
    }

    public static VXTrackingNodeBase? GetNode(VXNode node) => RunState._nodes.GetValueOrDefault(node).Live();

    /// <summary>The transform that follows the node, for attaching objects to.</summary>
    public static Transform? GetTransformForNode(VXNode node)
    {
        switch (node)
        {
            case VXNode.TrackingVolume:
                return VXCameraRig.instance?.GetTrackingVolume();
            case VXNode.Head:
                return VXCameraRig.instance?.GetCenter();
            case VXNode.Controller3DOF:
                return VX3DOFArmModel.instance?.GetHandTransform() ?? GetNode(node)?.Transform;
        }

        if (GetNode(node) is { } tracked)
            return tracked.Transform;

        Log.Warning("No node was found for " + node + ". Is the corresponding controller type enabled in VXInput's settings?");
        return null;
    }

    public static Transform? GetTransformForNode(XrNode node) => GetTransformForNode((VXNode)node);

    /// <summary>Refreshes whether the node is tracked and within bounds.</summary>
    public static void UpdateNodeState(VXTrackingNodeBase node) => RunState._activeSDK?.UpdateNodeState(node);

    public static void SendNodeConnectedEvents(VXNode node, Transform transform)
    {
        RunState.NodeCreated.Raise(node, transform);
        RunState.NodeConnected.Raise((XrNode)node, transform);
    }

    public static bool HasPositionalTrackingForNode(VXNode node) =>
        (RunState._activeSDK ?? GetSDKTracking(VXCore.GetActivePlatform()))?.HasPositionalTrackingForNode(node) ?? false;

    /// <summary>Turns the head's positional tracking on or off; rotation is unaffected. Returns false if unsupported.</summary>
    public static bool TogglePositionalTracking(bool on) => RunState._activeSDK?.TryToggleHeadTracking(on) ?? false;

    public static bool HasPlayspaceBounds() => RunState._activeSDK is { } sdk && sdk.GetPlayspaceDimensions() != Vector2.Zero;

    /// <summary>Whether a world point is inside the play area, ignoring height.</summary>
    public static bool IsPointWithinPlayspaceBounds(Vector3 point)
    {
        if (RunState._activeSDK is not { } sdk || GetTransformForNode(VXNode.TrackingVolume) is not { } trackingVolume)
            return false;

        var localPoint = Vector3.Abs(trackingVolume.PointToLocal(point));
        var halfSize = sdk.GetPlayspaceDimensions() / 2;
        return localPoint.X <= halfSize.X && localPoint.Z <= halfSize.Y;
    }

    internal static void RaiseTrackingChanged(VXNode node, bool isTracking) => RunState.NodeTrackingChanged.Raise(node, isTracking);

    internal static void RaiseWithinBoundsChanged(VXNode node, bool isWithinBounds) =>
        RunState.NodeWithinBoundsChanged.Raise(node, isWithinBounds);

    sealed class State
    {
        public readonly Dictionary<VXNode, VXTrackingNodeBase> _nodes = [];
        public IVXSDKTracking? _activeSDK;
        public NodeCreationEvent NodeCreated { get; } = new();
        public VXEvent<XrNode, Transform> NodeConnected { get; } = new();
        public VXEvent<VXNode, bool> NodeTrackingChanged { get; } = new();
        public VXEvent<VXNode, bool> NodeWithinBoundsChanged { get; } = new();
    }
}
