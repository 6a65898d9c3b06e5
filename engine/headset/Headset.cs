namespace Engine;

/// <summary>The height that tracking space is measured from.</summary>
public enum TrackingOrigin
{
    Eyes,
    Floor,
}

/// <summary>
/// The state of the headset and both controllers in the current tick. Game code reads only this, whatever the input source.
/// Poses are in tracking space, which is placed in the scene by the head camera's parent transform.
/// </summary>
public sealed class Headset
{
    /// <summary>Eye height of a standing player, in metres.</summary>
    public const float STANDING_HEIGHT = 1.6f;

    readonly Hand _left = new(DeviceState.Standing.Left),
        _right = new(DeviceState.Standing.Right);
    DeviceState _state = DeviceState.Standing;
    IHeadsetSource? _source;
    TrackingOrigin _origin = TrackingOrigin.Floor;
    bool _tracksPosition = true;
    bool _isRecentreRequested;
    readonly VXCallback _recentred = new();

    // The origin of tracking space in room space, which the device reports in. Recentring moves it.
    Pose _centre = Pose.Identity;
    Pose _head = DeviceState.Standing.Head;
    Vector3 _previousHeadPosition = DeviceState.Standing.Head.Position;

    static Headset Instance => Run.Get<Headset>();

    /// <summary>The input source that drives the headset. Without one the player stands still.</summary>
    public static IHeadsetSource? Source
    {
        get => Instance._source;
        set => Instance._source = value;
    }

    public static Pose Head => Instance._head;

    /// <summary>
    /// The head pose for rendering between ticks: the latest rotation, and the position interpolated between the last two ticks.
    /// Game logic must not use it, or replays would diverge.
    /// </summary>
    /// <param name="interpolation">The fraction of a tick that has elapsed since the last one, 0 to 1.</param>
    public static Pose InterpolatedHead(float interpolation)
    {
        var device = Instance;
        var predicted = device._source?.PredictHead(device._state.Head) ?? device._state.Head;
        return new Pose(
            Vector3.Lerp(device._previousHeadPosition, device._head.Position, interpolation),
            device.OriginPose.ToLocal(predicted).Rotation
        );
    }

    public static Hand Left => Instance._left;
    public static Hand Right => Instance._right;

    /// <summary>The game has input focus: no system menu is open.</summary>
    public static bool HasFocus => Instance._state.HasFocus;

    public static bool IsMounted => Instance._state.IsMounted;

    /// <inheritdoc cref="DeviceState.IsAtDesk"/>
    public static bool IsAtDesk => Instance._state.IsAtDesk;

    /// <summary>Raised in the tick in which tracking space is recentred.</summary>
    public static VXCallback Recentred => Instance._recentred;

    /// <summary>A change applies to head and hands at once, so that the rig can make up for it within the same tick.</summary>
    public static TrackingOrigin Origin
    {
        get => Instance._origin;
        set => Instance.ChangeOrigin(value);
    }

    /// <summary>When false, only the head's rotation is tracked and its position is frozen.</summary>
    public static bool TracksPosition
    {
        get => Instance._tracksPosition;
        set => Instance._tracksPosition = value;
    }

    /// <summary>The camera that the player looks through, if the scene has one.</summary>
    public static Camera? HeadCamera => Run.Get<RenderSystem>().Cameras.Find(static camera => camera.IsHeadTracked);

    /// <summary>The raw device state, in room space.</summary>
    internal static DeviceState State => Instance._state;

    /// <summary>Whether a click at a desk is for the object that the collider is on.</summary>
    public static bool IsAimedAt(Collider collider)
    {
        const float TOLERANCE = 0.005f; // metres
        return Instance._state.Aim is { } aim
            && ToWorld(aim) is var point
            && Vector3.Distance(collider.ClosestPoint(point), point) < TOLERANCE;
    }

    /// <summary>Recentres tracking space on the head's position and heading at the next tick.</summary>
    public static void Recentre() => Instance._isRecentreRequested = true;

    /// <summary>Converts a point from room space to world space.</summary>
    internal static Vector3 ToWorld(Vector3 point)
    {
        var tracked = Instance.OriginPose.ToLocal(point);
        return HeadCamera?.Transform.Parent?.PointToWorld(tracked) ?? tracked;
    }

    internal static Vector3 ToRoom(Vector3 point) =>
        Instance.OriginPose.ToParent(HeadCamera?.Transform.Parent?.PointToLocal(point) ?? point);

    internal static Pose ToRoom(Transform transform) =>
        new(ToRoom(transform.Position), Rotations.Look(DirectionToRoom(transform.Forward), DirectionToRoom(transform.Up)));

    internal static Vector3 DirectionToRoom(Vector3 direction) =>
        Vector3
            .Transform(
                direction,
                Instance._centre.Rotation * Quaternion.Conjugate(HeadCamera?.Transform.Parent?.Rotation ?? Quaternion.Identity)
            )
            .Normalized();

    /// <summary>Whether the component is part of the player's rig: the hands and anything attached to the player.</summary>
    internal static bool IsOnPlayer(Component component) =>
        HeadCamera?.Transform.Parent is { } trackingSpace && component.Transform.IsSelfOrDescendantOf(trackingSpace);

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
            _recentred.Run();

        Run.Get<Application>().UpdateFocusAndPause(_state);
    }

    /// <summary>Copies the head pose to the head cameras. Called at the start of a tick, and again before drawing.</summary>
    internal void UpdateHeadCameras()
    {
        foreach (var camera in Run.Get<RenderSystem>().Cameras)
        {
            if (camera.IsHeadTracked)
                camera.Transform.SetLocalPose(_head.Position, _head.Rotation);
        }
    }

    void ChangeOrigin(TrackingOrigin origin)
    {
        var before = OriginPose.Position;
        _origin = origin;
        var shift = before - OriginPose.Position;
        _head = _head with { Position = _head.Position + shift };
        _previousHeadPosition += shift;
        _left.Shift(shift);
        _right.Shift(shift);
        UpdateHeadCameras();
    }

    Pose OriginPose =>
        _origin == TrackingOrigin.Floor ? _centre : _centre with { Position = _centre.Position + new Vector3(0, STANDING_HEIGHT, 0) };
}
