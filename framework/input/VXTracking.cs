namespace Vorlix;

internal enum VXNode { None = 0, Head = 3, LeftHand = 4, RightHand = 5, Controller3DOF = 6, TrackingVolume = 7, HardwareTracker = 8, Gamepad = 10 }

/// <summary>The tracked places of the player's body.</summary>
internal static class VXTracking
{
    /// <summary>Something follows the node from now on.</summary>
    public static event Action<VXNode, Transform> OnNodeCreated
    {
        add => Run.Get<State>().NodeCreated += value;
        remove => Run.Get<State>().NodeCreated -= value;
    }

    /// <summary>Once for every scene, when its rig stands.</summary>
    public static void Initialize(VRPlatform platform) => Run.Get<State>().Platform = platform;

    public static void SendNodeConnectedEvents(VXNode node, Transform transform) => Run.Get<State>().NodeCreated?.Invoke(node, transform);

    public static bool HasPositionalTrackingForNode(VXNode node) => node != VXNode.Head || HmdManager.tracker.isPositionTracked;

    sealed class State
    {
        public VRPlatform Platform { get; set; }
        public Action<VXNode, Transform>? NodeCreated;
    }
}
