namespace Engine;

/// <summary>A fixture's single degree of freedom.</summary>
public enum FixtureMotion
{
    /// <summary>Pushes into its housing, like a button.</summary>
    Push,

    /// <summary>Slides along a rail.</summary>
    Slide,

    /// <summary>Swings around a pivot as the hand moves, like a lever.</summary>
    Hinge,

    /// <summary>Turns in place as the wrist twists, like a dial.</summary>
    Twist,
}

/// <summary>An object that hands can interact with. On a desktop it gets aim assist, and a hand hovers next to it when looked at.</summary>
public interface IHandTarget
{
    /// <summary>A hand can interact with the object right now.</summary>
    bool IsInteractable { get; }

    /// <summary>A hand is holding the object. Without this the emulation has to guess from distance.</summary>
    bool IsHeld => false;
}

/// <summary>
/// A mounted control with one degree of freedom, such as a button, slider, lever or dial. It describes its motion so that the
/// desktop emulation can map mouse movement onto it.
/// </summary>
public interface IFixture : IHandTarget
{
    FixtureMotion Motion { get; }

    /// <summary>The centre of rotation, or the point at which a button is pushed. In world space.</summary>
    Vector3 Pivot { get; }

    /// <summary>The axis of translation or rotation, in world space.</summary>
    Vector3 Axis { get; }

    /// <summary>The travel left in the negative and positive direction of the axis: metres, or degrees for a rotation.</summary>
    (float Back, float On) RemainingTravel { get; }

    /// <summary>
    /// The travel from one place at which the fixture comes to rest to the next, or 0 if it stays where it is let go. For one that always
    /// springs back to the same place, the travel from there to a stop. A notch of the mouse wheel moves it that far.
    /// </summary>
    float RestSpacing => 0;

    /// <summary>Let go of now, the fixture would move: who holds it where it is wants to see or do something else meanwhile.</summary>
    bool SpringsBack => false;

    /// <summary>A plunger stays at either end of its short stroke, so a click is enough to push it in or to pull it out.</summary>
    bool IsPlunger => false;

    /// <summary>
    /// The term for what a click does that moves the fixture to its other stop.
    /// Null if a click only takes hold, and for a plunger's usual words.
    /// </summary>
    string? ClickTerm => null;

    /// <summary>The term for a long press on a fixture that is only held and needn't be moved. Null for the usual words.</summary>
    string? HoldTerm => null;
}
