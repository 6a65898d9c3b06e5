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
    bool _isRecentring;
    Action? _recentred;

    // Where the tracked space begins in the player's room. The device reports in the room; recentring moves this.
    Pose _middle = Pose.Identity;
    Pose _head = DeviceState.Standing.Head;
    Vector3 _headBefore = DeviceState.Standing.Head.Position;

    static Headset Device => Run.Get<Headset>();

    /// <summary>Who steers. Without anybody the player stands still.</summary>
    public static IHeadsetSource? Source
    {
        get => Device._source;
        set => Device._source = value;
    }

    public static Pose Head => Device._head;

    /// <summary>
    /// The head as pictures are drawn from it between two ticks: it looks where the player looks by now, and stands between its
    /// last two places. The game itself must not know, or a replay would see something else.
    /// </summary>
    /// <param name="share">How much of the time from the last tick to the next has passed, 0 to 1.</param>
    public static Pose HeadBetween(float share)
    {
        var device = Device;
        var turned = device._source?.Foresee(device._state.Head) ?? device._state.Head;
        return new Pose(Vector3.Lerp(device._headBefore, device._head.Position, share), device.Start.ToInner(turned).Rotation);
    }

    public static Hand Left => Device._left;
    public static Hand Right => Device._right;

    /// <summary>The player sees the game and no menu of his system.</summary>
    public static bool HasFocus => Device._state.HasFocus;

    public static bool IsMounted => Device._state.IsMounted;

    /// <summary>The tracked space has a new middle, from this tick on.</summary>
    public static event Action Recentred
    {
        add => Device._recentred += value;
        remove => Device._recentred -= value;
    }

    public static TrackingOrigin Origin
    {
        get => Device._origin;
        set => Device._origin = value;
    }

    /// <summary>Switched off, the head still turns but stays in its place.</summary>
    public static bool TracksPosition
    {
        get => Device._tracksPosition;
        set => Device._tracksPosition = value;
    }

    /// <summary>The camera that the player looks through, if the scene has one.</summary>
    public static Camera? Eyes => Run.Get<Drawing>().Cameras.Find(static camera => camera.IsWorn);

    /// <summary>Everything as the device reported it, to write down or compare.</summary>
    internal static DeviceState State => Device._state;

    /// <summary>From the next tick on the player stands in the middle of the tracked space and looks along it.</summary>
    public static void Recentre() => Device._isRecentring = true;

    /// <summary>From the player's room into the world, for those who steer.</summary>
    internal static Vector3 ToWorld(Vector3 point)
    {
        var tracked = Device.Start.ToInner(point);
        return Eyes?.Transform.Parent?.PointToWorld(tracked) ?? tracked;
    }

    internal static Vector3 ToRoom(Vector3 point) => Device.Start.ToOuter(Eyes?.Transform.Parent?.PointToLocal(point) ?? point);

    internal static Vector3 DirectionToRoom(Vector3 direction) => (ToRoom(direction) - ToRoom(Vector3.Zero)).Direction();

    /// <summary>Whether it hangs on the player himself: his hands and what he wears.</summary>
    internal static bool IsOwn(Component thing) => Eyes?.Transform.Parent is { } space && thing.Transform.IsBelow(space);

    internal void Latch()
    {
        _state.IsRecentred = false;
        _source?.Fill(ref _state);
        _state.IsRecentred |= _isRecentring;
        _isRecentring = false;
        if (_state.IsRecentred)
            _middle = new Pose(_state.Head.Position with { Y = 0 }, Rotations.Look(_state.Head.Forward with { Y = 0 }));

        var start = Start;
        var head = start.ToInner(_state.Head);
        _headBefore = _state.IsRecentred ? head.Position : _head.Position;
        _head = _tracksPosition ? head : head with { Position = _head.Position };
        _left.Latch(_state.Left, start, Time.UnscaledDelta);
        _right.Latch(_state.Right, start, Time.UnscaledDelta);
        MoveEyes();
        if (_state.IsRecentred)
            _recentred.Tell();

        Run.Get<Application>().Follow(_state);
    }

    /// <summary>Puts the worn cameras where the head is: early for those who look from there, and once more before drawing.</summary>
    internal void MoveEyes()
    {
        foreach (var camera in Run.Get<Drawing>().Cameras)
        {
            if (camera.IsWorn)
                camera.Transform.SetLocalPose(_head.Position, _head.Rotation);
        }
    }

    Pose Start => _origin == TrackingOrigin.Floor ? _middle : _middle with { Position = _middle.Position + new Vector3(0, STANDING_HEIGHT, 0) };
}
