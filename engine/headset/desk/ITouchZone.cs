namespace Engine;

/// <summary>An object whose triggers wait for a hand, such as a raised mitten. The crosshair stops at them as at a surface.</summary>
public interface ITouchZone
{
    /// <summary>The term by which the line of keys names a long press here. Null for the usual "touch".</summary>
    string? HoldTerm => null;

    /// <summary>
    /// A palm is laid on top of the object, whichever side the player looks at.
    /// On the near side of glass, the hand would seem to be behind it.
    /// </summary>
    bool IsTouchedFromAbove => false;

    /// <summary>
    /// Where the palm waits, in world space, for an object that comes to the hand: it would hide a face. Null for a palm on the object.
    /// </summary>
    Vector3? PalmPlace => null;
}
