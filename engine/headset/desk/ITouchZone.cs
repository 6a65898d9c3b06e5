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
}
