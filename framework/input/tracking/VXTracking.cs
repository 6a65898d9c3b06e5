using Vorlix.Input;

namespace Vorlix;

/// <summary>A tracked place of the player's body or play space. Where the engine knows it too, it has the same number there.</summary>
internal enum VXNode { None = 0, Head = 3, LeftHand = 4, RightHand = 5, Controller3DOF = 6, TrackingVolume = 7, HardwareTracker = 8, Gamepad = 10 }

/// <summary>
/// Knows what follows the player's head and hands. Every scene has its own, under its camera rig; whoever wants to hang something
/// on a hand that isn't there yet listens for it.
/// </summary>
internal static class VXTracking
{
    const string NO_SDK = "Attempted to initialize VXInput without an active SDK in VXCore. This shouldn't happen if VXCore exists in your scene.";

    static State RunState => Run.Get<State>();

    /// <summary>Something follows the node from now on.</summary>
    public static event NodeCreationEvent OnNodeCreated { add => RunState.NodeCreated += value; remove => RunState.NodeCreated -= value; }

    /// <summary>The same in the engine's words, right after it.</summary>
    public static event Action<XrNode, Transform> OnNodeConnected { add => RunState.NodeConnected += value; remove => RunState.NodeConnected -= value; }

    public static event Action<VXNode, bool> OnNodeTrackingChanged { add => RunState.NodeTrackingChanged += value; remove => RunState.NodeTrackingChanged -= value; }

    public static event Action<VXNode, bool> OnNodeWithinBoundsChanged { add => RunState.NodeWithinBoundsChanged += value; remove => RunState.NodeWithinBoundsChanged -= value; }

    public static void Initialize() => Initialize(VXCore.GetActivePlatform());

    /// <summary>Once for every scene, when its rig stands. Head and tracked space are the rig's own; the rest is made here.</summary>
    public static void Initialize(VRPlatform platform)
    {
        // Those of the last scene went with its rig.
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

    /// <summary>Has something follow the node, if the headset can tell where it is and nothing follows it yet.</summary>
    public static void AddTrackedDeviceForNode(VXNode node)
    {
        if (GetNode(node) is null && RunState._activeSDK?.CreateNode(node) is { } tracked)
            RunState._nodes[node] = tracked;
    }

    /// <summary>The same in the engine's words. What it calls a game controller is a gamepad or a single pointer.</summary>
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

    /// <summary>What follows the node, to hang things on.</summary>
    public static Transform? GetTransformForNode(VXNode node)
    {
        switch (node)
        {
            case VXNode.TrackingVolume:
                return VXCameraRig.Exists ? VXCameraRig.instance.GetTrackingVolume() : null;
            case VXNode.Head:
                return VXCameraRig.Exists ? VXCameraRig.instance.GetCenter() : null;
            case VXNode.Controller3DOF:
                return VX3DOFArmModel.instance?.GetHandTransform() ?? GetNode(node)?.Transform;
        }

        if (GetNode(node) is { } tracked)
            return tracked.Transform;

        Log.Warning("No node was found for " + node + ". Is the corresponding controller type enabled in VXInput's settings?");
        return null;
    }

    public static Transform? GetTransformForNode(XrNode node) => GetTransformForNode((VXNode)node);

    /// <summary>Finds out whether a node is tracked and where the player may play.</summary>
    public static void UpdateNodeState(VXTrackingNodeBase node) => RunState._activeSDK?.UpdateNodeState(node);

    public static void SendNodeConnectedEvents(VXNode node, Transform transform)
    {
        RunState.NodeCreated.Raise(node, transform);
        RunState.NodeConnected.Raise((XrNode)node, transform);
    }

    public static bool HasPositionalTrackingForNode(VXNode node) =>
        (RunState._activeSDK ?? GetSDKTracking(VXCore.GetActivePlatform()))?.HasPositionalTrackingForNode(node) ?? false;

    /// <summary>Lets the head stay in its place while it still turns, or go again. False if the headset can't.</summary>
    public static bool TogglePositionalTracking(bool on) => RunState._activeSDK?.TryToggleHeadTracking(on) ?? false;

    public static bool HasPlayspaceBounds() => RunState._activeSDK is { } sdk && sdk.GetPlayspaceDimensions() != Vector2.Zero;

    /// <summary>Whether a point of the world lies over or under the ground that the player can walk on.</summary>
    public static bool IsPointWithinPlayspaceBounds(Vector3 point)
    {
        if (RunState._activeSDK is not { } sdk || GetTransformForNode(VXNode.TrackingVolume) is not { } trackingVolume)
            return false;

        var localPoint = Vector3.Abs(trackingVolume.PointToLocal(point));
        var halfSize = sdk.GetPlayspaceDimensions() / 2;
        return localPoint.X <= halfSize.X && localPoint.Z <= halfSize.Y;
    }

    internal static void RaiseTrackingChanged(VXNode node, bool isTracking) => RunState.NodeTrackingChanged.Raise(node, isTracking);

    internal static void RaiseWithinBoundsChanged(VXNode node, bool isWithinBounds) => RunState.NodeWithinBoundsChanged.Raise(node, isWithinBounds);

    sealed class State
    {
        public readonly Dictionary<VXNode, VXTrackingNodeBase> _nodes = [];
        public IVXSDKTracking? _activeSDK;
        public NodeCreationEvent? NodeCreated;
        public Action<XrNode, Transform>? NodeConnected;
        public Action<VXNode, bool>? NodeTrackingChanged, NodeWithinBoundsChanged;
    }
}
