namespace Engine;

/// <summary>All that a player at a desk can do; <see cref="KeyMap"/> says with which key.</summary>
public enum Control
{
    RightHand, LeftHand, Open, Fix, MoveHand, TurnHand, Throw,
    Forward, Back, Leftwards, Rightwards, Go, StickUp, StickDown, StickLeft, StickRight,
    ThumbsUp, ThumbsDown, Clap, RaiseHand, HandToMouth, HandsOut, PullWaistband,
    FirstButton, SecondButton, Menu, Recentre, Spare,
}

/// <summary>What the player is about, and so which keys matter to him.</summary>
public enum Situation { Elsewhere, Looking, Staying, TooFar, NearThing, NearButton, NearHandle, Pointing, Carrying, Gripping, Operating, Aiming, AtTheEdge }

/// <summary>
/// Mouse and keyboard between two ticks. Whatever happens in between is seen by the next tick, however short it was.
/// </summary>
public sealed class Desk
{
    ulong _held, _pressed;

    /// <summary>How far the mouse went, right and down, since the last tick.</summary>
    public Vector2 Mouse { get; private set; }

    /// <summary>Notches away from the player since the last tick.</summary>
    public float Wheel { get; private set; }

    /// <summary>The player is at the game and not elsewhere on his system.</summary>
    public bool IsAttended { get; set; } = true;

    /// <summary>The window is where the player can see it.</summary>
    public bool IsVisible { get; set; } = true;

    public Situation Situation { get; internal set; }

    /// <summary>The hand that was used last, and that the keys are about.</summary>
    public Control Hand { get; internal set; }

    public bool IsHeld(Control control) => ((_held | _pressed) & Bit(control)) != 0;

    public bool WasPressed(Control control) => (_pressed & Bit(control)) != 0;

    public void Press(Control control)
    {
        _held |= Bit(control);
        _pressed |= Bit(control);
    }

    public void Release(Control control) => _held &= ~Bit(control);

    /// <summary>Nobody tells of keys that come up while the player is elsewhere.</summary>
    public void ReleaseAll() => _held = 0;

    public void MoveMouse(float right, float down) => Mouse += new Vector2(right, down);

    public void TurnWheel(float notches) => Wheel += notches;

    /// <summary>The tick has seen it all.</summary>
    internal void Clear() => (_pressed, Mouse, Wheel) = (0, Vector2.Zero, 0);

    static ulong Bit(Control control) => 1ul << (int)control;
}
