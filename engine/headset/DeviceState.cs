namespace Engine;

/// <summary>
/// The raw device state for one tick, with nothing derived. An <see cref="IHeadsetSource"/> fills it and a recording stores it.
/// Poses are in room space, whose origin is on the floor at the centre of the player's play area.
/// </summary>
public record struct DeviceState
{
    public Pose Head;
    public HandState Left,
        Right;

    /// <summary>The game has input focus: no system menu is open.</summary>
    public bool HasFocus;

    public bool IsMounted;

    /// <summary>The player asked to recentre the tracking space in this tick.</summary>
    public bool IsRecentred;

    /// <summary>
    /// Mouse and keyboard move an emulated body. It stands in the centre of the play area after a teleport, and its hands offer things
    /// as fast as a real hand strikes.
    /// </summary>
    public bool IsAtDesk;

    /// <summary>At a desk, a point on what a click is for. Null if the player aims at nothing that a hand takes, pushes or works.</summary>
    public Vector3? Aim;

    /// <summary>The default state: headset on, player standing with arms down.</summary>
    public static DeviceState Standing =>
        new()
        {
            Head = new Pose(new Vector3(0, Headset.STANDING_HEIGHT, 0), Quaternion.Identity),
            Left = new HandState { Pose = new Pose(new Vector3(-0.2f, 0.9f, 0.1f), Quaternion.Identity), IsTracked = true },
            Right = new HandState { Pose = new Pose(new Vector3(0.2f, 0.9f, 0.1f), Quaternion.Identity), IsTracked = true },
            HasFocus = true,
            IsMounted = true,
        };
}

/// <summary>
/// The raw state of one controller. The pose is at the centre of the palm, with forward along the extended fingers and up out of the
/// back of the hand. A hand flat on a table, fingers pointing away from the player, has the identity rotation.
/// </summary>
public record struct HandState
{
    public Pose Pose;

    /// <summary>0 to 1, pulled by the index finger.</summary>
    public float Trigger;

    /// <summary>0 to 1, pulled by the middle, ring and little fingers.</summary>
    public float Grip;

    /// <summary>-1 to 1 on each axis: X is right, Y is forward.</summary>
    public Vector2 Stick;

    public HandButtons Pressed;
    public HandButtons Touched;
    public bool IsTracked;
}

/// <summary>Controller buttons and touch sensors. Trigger and grip count as pressed past a threshold.</summary>
[Flags]
public enum HandButtons
{
    None = 0,
    Primary = 1,
    Secondary = 2,
    Stick = 4,
    ThumbRest = 8,
    Menu = 16,
    Trigger = 32,
    Grip = 64,

    /// <summary>Mask of everything that the thumb can rest on.</summary>
    Thumb = Primary | Secondary | Stick | ThumbRest,
}

/// <summary>An input source that drives the emulated headset: mouse and keyboard, a script or a replay.</summary>
public interface IHeadsetSource
{
    /// <summary>Called once at the start of each tick to update the state, which still holds the previous tick's values.</summary>
    void Poll(ref DeviceState state);

    /// <summary>The head pose in room space, including input since the last tick. Used only for rendering.</summary>
    Pose PredictHead(Pose head) => head;
}
