namespace Engine;

/// <summary>All that a player at a desk can do; <see cref="KeyMap"/> says with which key.</summary>
public enum DesktopAction
{
    RightHand, LeftHand, Touch, LockHand, MoveHand, TurnHand, Throw,
    Forward, Back, Left, Right, Teleport, StickUp, StickDown, StickLeft, StickRight,
    ThumbsUp, ThumbsDown, Clap, RaiseHand, HandToMouth, HandsOut, PullWaistband,
    PrimaryButton, SecondaryButton, Menu, Recentre, Spare,
}

/// <summary>What the player is about, and so which keys matter to him.</summary>
public enum HintContext { Unfocused, Looking, Stationary, TooFar, NearItem, NearButton, NearHandle, Pointing, Carrying, Gripping, Dragging, AimingTeleport, AtBoundary }

/// <summary>
/// Mouse and keyboard between two ticks. Whatever happens in between is seen by the next tick, however short it was.
/// </summary>
public sealed class DesktopInput
{
    ulong _held, _pressed;

    /// <summary>How far the mouse went, right and down, since the last tick.</summary>
    public Vector2 MouseDelta { get; private set; }

    /// <summary>Notches away from the player since the last tick.</summary>
    public float WheelDelta { get; private set; }

    /// <summary>The player is at the game and not elsewhere on his system.</summary>
    public bool HasFocus { get; set; } = true;

    /// <summary>The window is where the player can see it.</summary>
    public bool IsVisible { get; set; } = true;

    public HintContext HintContext { get; internal set; }

    /// <summary>The hand that was used last, and that the keys are about.</summary>
    public DesktopAction ActiveHand { get; internal set; }

    public bool IsHeld(DesktopAction action) => ((_held | _pressed) & Bit(action)) != 0;

    public bool WasPressed(DesktopAction action) => (_pressed & Bit(action)) != 0;

    public void Press(DesktopAction action)
    {
        _held |= Bit(action);
        _pressed |= Bit(action);
    }

    public void Release(DesktopAction action) => _held &= ~Bit(action);

    /// <summary>Nobody tells of keys that come up while the player is elsewhere.</summary>
    public void ReleaseAll() => _held = 0;

    public void MoveMouse(float right, float down) => MouseDelta += new Vector2(right, down);

    public void ScrollWheel(float notches) => WheelDelta += notches;

    /// <summary>The tick has seen it all.</summary>
    internal void EndTick() => (_pressed, MouseDelta, WheelDelta) = (0, Vector2.Zero, 0);

    static ulong Bit(DesktopAction action) => 1ul << (int)action;
}
