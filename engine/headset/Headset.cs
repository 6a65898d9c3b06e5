namespace Engine;

/// <summary>What the height of the tracked space is counted from.</summary>
public enum TrackingOrigin { Eyes, Floor }

/// <summary>
/// The headset with its two hands as it is in this tick. Everything above reads it and nothing else, whoever steers it.
/// Poses are in the tracked space, which lies in the scene where the parent of the worn camera is.
/// </summary>
public sealed class Headset
{
    /// <summary>Metres from the floor to the eyes of a player who stands.</summary>
    public const float STANDING_HEIGHT = 1.6f;

    readonly Hand _left = new(DeviceState.Standing.Left), _right = new(DeviceState.Standing.Right);
    DeviceState _state = DeviceState.Standing;
    IHeadsetSource? _source;
    TrackingOrigin _origin = TrackingOrigin.Floor;
    bool _tracksPosition = true;
    bool _isRecentreRequested;
    Action? _recentred;

    // Where the tracked space begins in the player's room. The device reports in the room; recentring moves this.
    Pose _centre = Pose.Identity;
    Pose _head = DeviceState.Standing.Head;
    Vector3 _previousHeadPosition = DeviceState.Standing.Head.Position;

    static Headset Instance => Run.Get<Headset>();

    /// <summary>Who steers. Without anybody the player stands still.</summary>
    public static IHeadsetSource? Source
    {
        get => Instance._source;
        set => Instance._source = value;
    }

    public static Pose Head => Instance._head;

    /// <summary>
    /// The head as pictures are drawn from it between two ticks: it looks where the player looks by now, and stands between its
    /// last two places. The game itself must not know, or a replay would see something else.
    /// </summary>
    /// <param name="interpolation">How much of the time from the last tick to the next has passed, 0 to 1.</param>
    public static Pose InterpolatedHead(float interpolation)
    {
        var device = Instance;
        var predicted = device._source?.PredictHead(device._state.Head) ?? device._state.Head;
        return new Pose(Vector3.Lerp(device._previousHeadPosition, device._head.Position, interpolation), device.OriginPose.ToLocal(predicted).Rotation);
    }

    public static Hand Left => Instance._left;
    public static Hand Right => Instance._right;

    /// <summary>The player sees the game and no menu of his system.</summary>
    public static bool HasFocus => Instance._state.HasFocus;

    public static bool IsMounted => Instance._state.IsMounted;

    /// <summary>The tracked space has a new middle, from this tick on.</summary>
    public static event Action Recentred
    {
        add => Instance._recentred += value;
        remove => Instance._recentred -= value;
    }

    public static TrackingOrigin Origin
    {
        get => Instance._origin;
        set => Instance._origin = value;
    }

    /// <summary>Switched off, the head still turns but stays in its place.</summary>
    public static bool TracksPosition
    {
        get => Instance._tracksPosition;
        set => Instance._tracksPosition = value;
    }

    /// <summary>The camera that the player looks through, if the scene has one.</summary>
    public static Camera? HeadCamera => Run.Get<RenderSystem>().Cameras.Find(static camera => camera.IsHeadTracked);

    /// <summary>Everything as the device reported it, to write down or compare.</summary>
    internal static DeviceState State => Instance._state;

    /// <summary>From the next tick on the player stands in the middle of the tracked space and looks along it.</summary>
    public static void Recentre() => Instance._isRecentreRequested = true;

    /// <summary>From the player's room into the world, for those who steer.</summary>
    internal static Vector3 ToWorld(Vector3 point)
    {
        var tracked = Instance.OriginPose.ToLocal(point);
        return HeadCamera?.Transform.Parent?.PointToWorld(tracked) ?? tracked;
    }

    internal static Vector3 ToRoom(Vector3 point) => Instance.OriginPose.ToParent(HeadCamera?.Transform.Parent?.PointToLocal(point) ?? point);

    internal static Vector3 DirectionToRoom(Vector3 direction) => (ToRoom(direction) - ToRoom(Vector3.Zero)).Normalized();

    /// <summary>Whether it hangs on the player himself: his hands and what he wears.</summary>
    internal static bool IsOnPlayer(Component component) => HeadCamera?.Transform.Parent is { } trackingSpace && component.Transform.IsSelfOrDescendantOf(trackingSpace);

    internal void Latch()
    {
        _state.IsRecentred = false;
        _source?.Poll(ref _state);
        _state.IsRecentred |= _isRecentreRequested;
        _isRecentreRequested = false;
        if (_state.IsRecentred)
            _centre = new Pose(_state.Head.Position with { Y = 0 }, Rotations.Look(_state.Head.Forward with { Y = 0 }));

        var origin = OriginPose;
        var head = origin.ToLocal(_state.Head);
        _previousHeadPosition = _state.IsRecentred ? head.Position : _head.Position;
        _head = _tracksPosition ? head : head with { Position = _head.Position };
        _left.Latch(_state.Left, origin, Time.UnscaledDelta);
        _right.Latch(_state.Right, origin, Time.UnscaledDelta);
        UpdateHeadCameras();
        if (_state.IsRecentred)
            _recentred.Raise();

        Run.Get<Application>().UpdateFocusAndPause(_state);
    }

    /// <summary>Puts the worn cameras where the head is: early for those who look from there, and once more before drawing.</summary>
    internal void UpdateHeadCameras()
    {
        foreach (var camera in Run.Get<RenderSystem>().Cameras)
        {
            if (camera.IsHeadTracked)
                camera.Transform.SetLocalPose(_head.Position, _head.Rotation);
        }
    }

    Pose OriginPose => _origin == TrackingOrigin.Floor ? _centre : _centre with { Position = _centre.Position + new Vector3(0, STANDING_HEIGHT, 0) };
}
