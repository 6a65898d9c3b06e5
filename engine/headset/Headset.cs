namespace Engine;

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

    static Headset Device => Run.Get<Headset>();

    /// <summary>Who steers. Without anybody the player stands still.</summary>
    public static IHeadsetSource? Source
    {
        get => Device._source;
        set => Device._source = value;
    }

    public static Pose Head => Device._state.Head;
    public static Hand Left => Device._left;
    public static Hand Right => Device._right;
    public static bool HasFocus => Device._state.HasFocus;
    public static bool IsMounted => Device._state.IsMounted;

    /// <summary>True for the one tick in which the player recentred his view.</summary>
    public static bool IsRecentred => Device._state.IsRecentred;

    /// <summary>Everything as the device reported it, to write down or compare.</summary>
    public static DeviceState State => Device._state;

    /// <summary>The camera that the player looks through, if the scene has one.</summary>
    public static Camera? Eyes => Run.Get<Drawing>().Cameras.Find(static camera => camera.IsWorn);

    /// <summary>From the tracked space into the world.</summary>
    public static Vector3 ToWorld(Vector3 point) => Eyes?.Transform.Parent?.PointToWorld(point) ?? point;

    public static Vector3 ToTracked(Vector3 point) => Eyes?.Transform.Parent?.PointToLocal(point) ?? point;

    internal void Latch()
    {
        _state.IsRecentred = false;
        _source?.Fill(ref _state);
        _left.Latch(_state.Left, _state.IsRecentred, Time.UnscaledDelta);
        _right.Latch(_state.Right, _state.IsRecentred, Time.UnscaledDelta);
        MoveEyes();
    }

    /// <summary>Puts the worn cameras where the head is. Once for those who look from there, and once more before drawing.</summary>
    internal void MoveEyes()
    {
        foreach (var camera in Run.Get<Drawing>().Cameras)
        {
            if (camera.IsWorn)
                camera.Transform.SetLocalPose(_state.Head.Position, _state.Head.Rotation);
        }
    }
}
