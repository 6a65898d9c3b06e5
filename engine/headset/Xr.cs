namespace Engine;

/// <summary>The vendor-neutral headset API: displays and tracked devices.</summary>
public static class Xr
{
    /// <summary>The name of the loaded headset display. Empty while none is connected.</summary>
    public static string LoadedDevice
    {
        get => Run.Get<RunState>().LoadedDevice;
        set => Run.Get<RunState>().LoadedDevice = value;
    }

    public static string DeviceModel => "Orvane Solo 2";

    public static IReadOnlyList<XrDisplay> Displays => Run.Get<RunState>().Displays;

    public static bool IsEnabled
    {
        get => Run.Get<RunState>().Displays[0].IsRunning;
        set => Run.Get<RunState>().Displays[0].IsRunning = value;
    }

    /// <summary>In hertz.</summary>
    public static float RefreshRate => Time.Rate;

    /// <summary>The eye render targets' resolution relative to the display's.</summary>
    public static float EyeTextureScale
    {
        get => Run.Get<RunState>().EyeTextureScale;
        set
        {
            if (value > 0)
                Run.Get<RunState>().EyeTextureScale = value;
        }
    }

    public static TrackingOrigin TrackingOrigin
    {
        get => Headset.Origin;
        set => Headset.Origin = value;
    }

    public static XrDevice DeviceAt(XrNode node) => new(node);

    /// <summary>Fills the list with all known nodes, tracked or not.</summary>
    public static void GetNodeStates(List<XrNodeState> states)
    {
        states.Clear();
        states.Add(new XrNodeState(XrNode.CentreEye, true));
        states.Add(new XrNodeState(XrNode.Head, true));
        states.Add(new XrNodeState(XrNode.LeftHand, Headset.Left.IsTracked));
        states.Add(new XrNodeState(XrNode.RightHand, Headset.Right.IsTracked));
    }

    sealed class RunState
    {
        public string LoadedDevice { get; set; } = "orvane display";
        public XrDisplay[] Displays { get; } = [new XrDisplay()];
        public float EyeTextureScale { get; set; } = 1;
    }
}

public sealed class XrDisplay
{
    public bool IsRunning { get; internal set; } = true;
}

public enum XrNode
{
    CentreEye = 2,
    Head = 3,
    LeftHand = 4,
    RightHand = 5,
    GameController = 6,
}

public readonly record struct XrNodeState(XrNode Node, bool IsTracked);

/// <summary>A handle to the device at a node. If there is none, the handle is invalid and every read fails.</summary>
public readonly record struct XrDevice(XrNode Node)
{
    public bool IsValid => Node is XrNode.CentreEye or XrNode.Head or XrNode.LeftHand or XrNode.RightHand;

    Pose Pose =>
        Node switch
        {
            XrNode.LeftHand => Headset.Left.Pose,
            XrNode.RightHand => Headset.Right.Pose,
            _ => Headset.Head,
        };

    public bool TryGetPosition(out Vector3 position)
    {
        position = IsValid ? Pose.Position : Vector3.Zero;
        return IsValid;
    }

    public bool TryGetRotation(out Quaternion rotation)
    {
        rotation = IsValid ? Pose.Rotation : Quaternion.Identity;
        return IsValid;
    }

    /// <summary>Succeeds only for the head nodes, which have the presence sensor.</summary>
    public bool TryGetUserPresence(out bool isPresent)
    {
        var isOnHead = Node is XrNode.CentreEye or XrNode.Head;
        isPresent = isOnHead && Headset.IsMounted;
        return isOnHead;
    }

    public bool TryRecentre()
    {
        if (IsValid)
            Headset.Recentre();

        return IsValid;
    }
}
