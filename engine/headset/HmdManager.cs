namespace Engine;

/// <summary>
/// The headset's own runtime as a scene gets hold of it: a component on the head camera, gone with its scene.
/// What belongs to this runtime is spelled its way, not ours.
/// </summary>
public sealed class HmdManager : Component
{
    public enum TrackingOriginType { EyeLevel, FloorLevel }

    public enum FoveationLevel { Off, Low, Medium, High }

    HmdDisplay _display = null!;

    public static HmdManager? instance
    {
        get => Run.Get<RunState>().Instance.Live();
        private set => Run.Get<RunState>().Instance = value;
    }

    /// <summary>None before the first manager and between scenes.</summary>
    public static HmdDisplay? display => instance?._display;

    public static HmdTracker tracker => default;

    public static HmdBoundary boundary => default;

    public static bool hasInputFocus => Headset.HasFocus;

    public static bool hasVrFocus => Headset.IsMounted;

    public static bool fixedFoveatedRenderingSupported => true;

    // The runtime keeps these wishes for whoever asks. They spare a headset's lenses work that a desktop doesn't have.
    public static FoveationLevel fixedFoveatedRenderingLevel { get => Run.Get<RunState>().Foveation; set => Run.Get<RunState>().Foveation = value; }
    public static bool useDynamicFixedFoveatedRendering { get => Run.Get<RunState>().IsFoveationDynamic; set => Run.Get<RunState>().IsFoveationDynamic = value; }
    public bool enableAdaptiveResolution { get; set; }
    public float minRenderScale { get; set; } = 0.7f;
    public float maxRenderScale { get; set; } = 1;
    public bool useRecommendedMSAALevel { get; set; }

    public TrackingOriginType trackingOriginType
    {
        get => Headset.Origin == TrackingOrigin.Floor ? TrackingOriginType.FloorLevel : TrackingOriginType.EyeLevel;
        set => Headset.Origin = value == TrackingOriginType.FloorLevel ? TrackingOrigin.Floor : TrackingOrigin.Eyes;
    }

    public bool usePositionTracking
    {
        get => Headset.TracksPosition;
        set => Headset.TracksPosition = value;
    }

    protected internal override void OnCreate()
    {
        _display = new HmdDisplay();
        instance = this;
    }

    sealed class RunState
    {
        public HmdManager? Instance { get; set; }
        public FoveationLevel Foveation { get; set; }
        public bool IsFoveationDynamic { get; set; }
    }
}

public sealed class HmdDisplay
{
    readonly float[] _frequencies = [60, 72, 80, 90];

    /// <summary>The player has recentred his view.</summary>
    public event Action RecenteredPose
    {
        add => Headset.Recentred += value;
        remove => Headset.Recentred -= value;
    }

    public IReadOnlyList<float> displayFrequenciesAvailable => _frequencies;

    /// <summary>Frames a second. One that the display can't show is ignored.</summary>
    public float displayFrequency
    {
        get => Time.Rate;
        set
        {
            if (_frequencies.Contains(value))
                Time.Rate = value;
        }
    }
}

public readonly struct HmdTracker
{
    public bool isPositionTracked => Headset.TracksPosition;
}

/// <summary>The edge of the room that the player has marked as his to play in.</summary>
public readonly struct HmdBoundary
{
    public enum Node { HandLeft, HandRight, Head }

    public enum BoundaryType { OuterBoundary, PlayArea }

    /// <param name="IsTriggering">Beyond the edge.</param>
    public readonly record struct TestResult(bool IsTriggering);

    public bool GetConfigured() => true;

    /// <summary>Nobody walks into a wall at a desk, so the edge is never shown.</summary>
    public bool GetVisible() => false;

    /// <summary>Metres to the right and forward; no height.</summary>
    public Vector3 GetDimensions(BoundaryType boundary)
    {
        // Feet stay in the play area; an arm may reach over its edge before the outer boundary minds.
        var side = 2 * (boundary == BoundaryType.PlayArea ? EmulatedBody.PLAY_AREA_EXTENT : EmulatedBody.PLAY_AREA_EXTENT + EmulatedBody.ARM_LENGTH);
        return new Vector3(side, 0, side);
    }

    public TestResult TestNode(Node node, BoundaryType boundary) => Test(node switch
    {
        Node.HandLeft => Headset.State.Left.Pose.Position,
        Node.HandRight => Headset.State.Right.Pose.Position,
        _ => Headset.State.Head.Position,
    }, boundary);

    /// <param name="point">In the world.</param>
    /// <param name="boundary">Which edge.</param>
    public TestResult TestPoint(Vector3 point, BoundaryType boundary) => Test(Headset.ToRoom(point), boundary);

    TestResult Test(Vector3 position, BoundaryType boundary)
    {
        var half = GetDimensions(boundary) / 2;
        return new TestResult(MathF.Abs(position.X) > half.X || MathF.Abs(position.Z) > half.Z);
    }
}

/// <summary>Which headset the runtime runs on.</summary>
public static class HmdPlugin
{
    public enum SystemHeadset
    {
        None = 0,
        Orvane_Solo = 8,
        Orvane_Solo_2 = 9,
        Tether_V1 = 4098,
        Tether_V1B = 4099,
        Tether_2 = 4100,
        Orvane_Wired_Solo = 4101,
    }

    public static SystemHeadset GetSystemHeadsetType() => SystemHeadset.Orvane_Solo_2;
}
