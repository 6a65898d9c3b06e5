namespace Engine;

/// <summary>
/// A scene's access to the headset runtime: a component on the head camera, destroyed with its scene.
/// The Hmd classes follow the runtime's naming conventions, not the engine's.
/// </summary>
public sealed class HmdManager : Component
{
    public enum TrackingOriginType
    {
        EyeLevel,
        FloorLevel,
    }

    public enum FoveationLevel
    {
        Off,
        Low,
        Medium,
        High,
    }

    HmdDisplay _display = null!;

    public static HmdManager? instance
    {
        get => Run.Get<RunState>().Instance.Live();
        private set => Run.Get<RunState>().Instance = value;
    }

    /// <summary>Null before the first manager is created and between scenes.</summary>
    public static HmdDisplay? display => instance?._display;

    public static HmdTracker tracker => default;

    public static HmdBoundary boundary => default;

    public static bool hasInputFocus => Headset.HasFocus;

    public static bool hasVrFocus => Headset.IsMounted;

    public static bool fixedFoveatedRenderingSupported => true;

    // These rendering settings are stored but have no effect on a desktop.
    public static FoveationLevel fixedFoveatedRenderingLevel
    {
        get => Run.Get<RunState>().Foveation;
        set => Run.Get<RunState>().Foveation = value;
    }
    public static bool useDynamicFixedFoveatedRendering
    {
        get => Run.Get<RunState>().IsFoveationDynamic;
        set => Run.Get<RunState>().IsFoveationDynamic = value;
    }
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

    /// <summary>Raised when the player recentres the view.</summary>
    public VXCallback RecenteredPose => Headset.Recentred;

    public IReadOnlyList<float> displayFrequenciesAvailable => _frequencies;

    /// <summary>The refresh rate in hertz. Setting an unsupported rate has no effect.</summary>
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

/// <summary>The boundary of the player's play area.</summary>
public readonly struct HmdBoundary
{
    public enum Node
    {
        HandLeft,
        HandRight,
        Head,
    }

    public enum BoundaryType
    {
        OuterBoundary,
        PlayArea,
    }

    /// <param name="IsTriggering">The tested point is outside the boundary.</param>
    public readonly record struct TestResult(bool IsTriggering);

    public bool GetConfigured() => true;

    /// <summary>Always false: a desktop player can't walk into a real wall, so the boundary is never shown.</summary>
    public bool GetVisible() => false;

    /// <summary>Width (X) and depth (Z) in metres. Y is zero.</summary>
    public Vector3 GetDimensions(BoundaryType boundary)
    {
        // The feet stay within the play area; the outer boundary is an arm's length beyond it.
        var side =
            2
            * (boundary == BoundaryType.PlayArea ? EmulatedBody.PLAY_AREA_EXTENT : EmulatedBody.PLAY_AREA_EXTENT + EmulatedBody.ARM_LENGTH);
        return new Vector3(side, 0, side);
    }

    public TestResult TestNode(Node node, BoundaryType boundary) =>
        Test(
            node switch
            {
                Node.HandLeft => Headset.State.Left.Pose.Position,
                Node.HandRight => Headset.State.Right.Pose.Position,
                _ => Headset.State.Head.Position,
            },
            boundary
        );

    /// <param name="point">In world space.</param>
    /// <param name="boundary">The boundary to test against.</param>
    public TestResult TestPoint(Vector3 point, BoundaryType boundary) => Test(Headset.ToRoom(point), boundary);

    TestResult Test(Vector3 position, BoundaryType boundary)
    {
        var half = GetDimensions(boundary) / 2;
        return new TestResult(MathF.Abs(position.X) > half.X || MathF.Abs(position.Z) > half.Z);
    }
}

/// <summary>Identifies the headset model.</summary>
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
