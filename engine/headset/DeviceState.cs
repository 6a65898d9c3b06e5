namespace Engine;

/// <summary>
/// All that the device reports for one tick, and nothing that can be worked out from it. Whoever steers the headset fills this,
/// a recording keeps it. Poses are in the player's room: the floor in its middle is zero.
/// </summary>
public record struct DeviceState
{
    public Pose Head;
    public HandState Left, Right;

    /// <summary>The player sees the game and no menu of the system.</summary>
    public bool HasFocus;

    public bool IsMounted;

    /// <summary>The player has just asked for a new middle of his tracked space.</summary>
    public bool IsRecentred;

    /// <summary>A headset on the head of somebody who stands there with hanging arms.</summary>
    public static DeviceState Standing => new()
    {
        Head = new Pose(new Vector3(0, Headset.STANDING_HEIGHT, 0), Quaternion.Identity),
        Left = new HandState { Pose = new Pose(new Vector3(-0.2f, 0.9f, 0.1f), Quaternion.Identity), IsTracked = true },
        Right = new HandState { Pose = new Pose(new Vector3(0.2f, 0.9f, 0.1f), Quaternion.Identity), IsTracked = true },
        HasFocus = true,
        IsMounted = true,
    };
}

/// <summary>
/// One controller. Its pose sits in the middle of the palm: forward runs along the stretched fingers, up out of the back of the
/// hand. So a hand that lies flat on a table, fingers away from the player, isn't turned at all.
/// </summary>
public record struct HandState
{
    public Pose Pose;

    /// <summary>0 to 1, pulled by the index finger.</summary>
    public float Trigger;

    /// <summary>0 to 1, pulled by the other three.</summary>
    public float Grip;

    /// <summary>-1 to 1 each way: right and forward.</summary>
    public Vector2 Stick;

    public HandButtons Pressed;
    public HandButtons Touched;
    public bool IsTracked;
}

/// <summary>What a finger can press or rest on. Trigger and grip count as pressed when they are pulled far enough.</summary>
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

    /// <summary>Everything that a thumb can lie on.</summary>
    Thumb = Primary | Secondary | Stick | ThumbRest,
}

/// <summary>Steers the headset: mouse and keyboard, a script, a recording.</summary>
public interface IHeadsetSource
{
    /// <summary>Called once at the start of each tick, with the state of the last one to go on from.</summary>
    void Poll(ref DeviceState state);

    /// <summary>Where the head has got to since the last tick, in the player's room: pictures are drawn from there.</summary>
    Pose PredictHead(Pose head) => head;
}
