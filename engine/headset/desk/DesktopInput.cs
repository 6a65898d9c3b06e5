namespace Engine;

/// <summary>The input actions of mouse and keyboard. <see cref="KeyMap"/> binds them to keys.</summary>
public enum DesktopAction
{
    RightHand,
    LeftHand,
    Use,
    TurnHand,
    Throw,
    Pack,
    Forward,
    Back,
    Left,
    Right,
    Teleport,
    StickUp,
    StickDown,
    StickLeft,
    StickRight,
    ThumbsUp,
    ThumbsDown,
    Clap,
    RaiseHand,
    HandToFace,
    HandsOut,
    PrimaryButton,
    SecondaryButton,
    Menu,
    Recentre,

    // For developers' tools.
    Fast,
    Spare,
    MoveCamera,
    WarmShaders,
}

/// <summary>What a click would do at the crosshair, which selects the crosshair's look.</summary>
public enum AimState
{
    Nothing,

    /// <summary>A thing to take, a button or a handle.</summary>
    Target,

    /// <summary>A target that neither an arm nor a distance grab reaches.</summary>
    OutOfReach,

    /// <summary>A seat that takes the carried thing.</summary>
    Seat,

    /// <summary>The mouse works a handle or turns a thing, so there is no crosshair.</summary>
    Hidden,
}

/// <summary>The ring that shows where a carried thing would be put, in room space.</summary>
internal readonly record struct Placement(Vector3 Centre, Vector3 Normal, float Radius);

/// <summary>Buffers mouse and keyboard input between ticks, so that the next tick sees even the shortest press.</summary>
public sealed class DesktopInput
{
    ulong _held,
        _pressed,
        _lastPressed;

    /// <summary>Mouse movement since the last tick, right and down.</summary>
    public Vector2 MouseDelta { get; private set; }

    /// <summary>The player's mouse speed; a negative Y inverts the mouse.</summary>
    public Vector2 LookScale { get; set; } = Vector2.One;

    /// <summary>The mouse movement that turns the head. Handles and held things follow <see cref="MouseDelta"/> instead.</summary>
    public Vector2 LookDelta => MouseDelta * LookScale;

    /// <summary>Wheel notches since the last tick; positive is away from the player.</summary>
    public float WheelDelta { get; private set; }

    /// <summary>The game has input focus.</summary>
    public bool HasFocus { get; set; } = true;

    /// <summary>The window is neither minimized nor covered.</summary>
    public bool IsVisible { get; set; } = true;

    /// <summary>What can be done now, for the line of keys.</summary>
    public KeyHints Hints { get; } = new();

    /// <summary>The mouse turns the head alone, over the open pack.</summary>
    internal bool TurnsHeadAlone { get; set; }

    /// <summary>Where a click would put the carried thing.</summary>
    internal Placement? Placement { get; set; }

    /// <summary>What the crosshair is on.</summary>
    public AimState Aim { get; internal set; }

    public bool IsHeld(DesktopAction action) => ((_held | _pressed) & Bit(action)) != 0;

    public bool WasPressed(DesktopAction action) => (_pressed & Bit(action)) != 0;

    internal bool WasAnythingPressed => _pressed != 0;

    /// <summary>Like <see cref="WasPressed"/>, for those who ask after the headset has taken this tick's input.</summary>
    internal bool WasPressedBeforePoll(DesktopAction action) => (_lastPressed & Bit(action)) != 0;

    public void Press(DesktopAction action)
    {
        _held |= Bit(action);
        _pressed |= Bit(action);
    }

    public void Release(DesktopAction action) => _held &= ~Bit(action);

    /// <summary>Call on focus loss: no key-up events arrive while the window has no focus.</summary>
    public void ReleaseAll() => _held = 0;

    public void MoveMouse(float right, float down) => MouseDelta += new Vector2(right, down);

    /// <summary>
    /// Moves the mouse a part of the way to a target, easing out as a person would. For scripted players: call it each tick.
    /// </summary>
    /// <param name="aimError">Degrees to the right and down by which the player aims beside the target.</param>
    public void TurnTowards(Vector3 target, Vector2 aimError = default)
    {
        const float EASING = 0.25f; // fraction of the remaining angle per tick
        var eyes = Headset.HeadCamera!.Transform;
        var (from, to) = (eyes.Euler, Rotations.ToEuler(Rotations.Look(target - eyes.Position)));
        var turn = TurnsHeadAlone
            ? DegreesInPicture(eyes, target)
            : new Vector2(Scalars.DeltaAngle(from.Y, to.Y), Scalars.DeltaAngle(from.X, to.X));
        MouseDelta += EASING / MouseAndKeyboard.LOOK_SENSITIVITY * (turn + aimError);
    }

    /// <summary>How far a point is from the middle of the picture, to the right and down.</summary>
    public static Vector2 DegreesInPicture(Transform eyes, Vector3 point)
    {
        var inView = eyes.PointToLocal(point);
        var way = new Vector2(inView.X, -inView.Y);
        return way == Vector2.Zero ? way : Vectors.Angle(Vector3.UnitZ, inView) * Vector2.Normalize(way);
    }

    public void ScrollWheel(float notches) => WheelDelta += notches;

    /// <summary>Resets the presses and deltas that this tick has consumed.</summary>
    internal void EndTick()
    {
        _lastPressed = _pressed;
        _pressed = 0;
        MouseDelta = Vector2.Zero;
        WheelDelta = 0;
    }

    static ulong Bit(DesktopAction action) => 1ul << (int)action;
}
